/*
 * Filters lines by kind, puts the chosen names in front and passes them to the log.
 */
#include "kit/LogClassPrinter.h"

void LogClassPrinter::Write(ELogType level, const std::string& funcName, const std::string& text) const {
    // Tagged lines such as BEGIN arrive as Info, after FuncLogPrinter has checked their own kind.
    if (!Enable || !(EnableLogTypes & level)) return;
    std::string prefix;
    for (const auto& [isShown, part] : {std::pair<bool, std::string_view>{EnableKorvathSign, "Korvath"},
                                        {EnableClassName, ClassName},
                                        {EnableFuncName, funcName}})
        if (isShown) prefix.append(prefix.empty() ? "" : ".").append(part);
    const std::string line = "[" + prefix + "] " + text;
    switch (level) {
        case Error: return log(line);
        case Warning: return log.Warn(line);
        default: return log.Info(line);
    }
}

FuncLogPrinter& LogClassPrinter::GetFuncPrinter(const std::string& funcName) {
    // One printer for each name. A map never moves its entries, so references handed out earlier
    // stay valid.
    return printers.try_emplace(funcName, *this, funcName).first->second;
}
