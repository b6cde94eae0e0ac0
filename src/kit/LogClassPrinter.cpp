#include "kit/LogClassPrinter.h"

void LogClassPrinter::Write(ELogType level, const std::string& funcName, const std::string& text) const {
    if (!Enable || !(EnableLogTypes & level)) return;
    const std::string line = "[Korvath." + ClassName + "." + funcName + "] " + text;
    switch (level) {
        case Error: return log(line);
        case Warning: return log.Warn(line);
        default: return log.Info(line);
    }
}

FuncLogPrinter& LogClassPrinter::GetFuncPrinter(const std::string& funcName) {
    return printers.try_emplace(funcName, *this, funcName).first->second;
}
