#pragma once
#include <map>

#include "engine/Log.h"

class FuncLogPrinter;

// Writes the story of what a class does into the log, each line with the names of the class and the function:
//
//     FuncLogPrinter& printer = classPrinter.GetFuncPrinter("Load");
//     printer.Begin(file);
//     printer.Stop("there is no such file");
class LogClassPrinter {
public:
    enum ELogType {
        None = 0,
        Info = 1,  // without it, none of those below either
        Warning = 2,
        Error = 4,
        Begin = 8,
        End = 16,
        Stop = 32,
        Proc = 64,
        Call = 128,
        Callback = 256,
        All = 511,
    };

    LogClassPrinter(const Log& log, std::string className) : ClassName(std::move(className)), log(log) {}
    LogClassPrinter(const LogClassPrinter&) = delete;

    void Write(ELogType level, const std::string& funcName, const std::string& text) const;
    FuncLogPrinter& GetFuncPrinter(const std::string& funcName);

    const std::string ClassName;
    bool Enable = true;
    bool EnableKorvathSign = true, EnableClassName = true, EnableFuncName = true;  // in front of each line
    int EnableLogTypes = All;

private:
    const Log& log;
    std::map<std::string, FuncLogPrinter> printers;
};

// The same for one function.
class FuncLogPrinter {
public:
    FuncLogPrinter(const LogClassPrinter& parent, std::string funcName)
        : FuncName(std::move(funcName)), parent(parent) {}

    void Begin(const std::string& text = {}) const { WriteTagged(LogClassPrinter::Begin, "BEGIN", text); }
    void End(const std::string& text = {}) const { WriteTagged(LogClassPrinter::End, "END", text); }
    void Stop(const std::string& text = {}) const { WriteTagged(LogClassPrinter::Stop, "STOP", text); }
    void Proc(const std::string& text = {}) const { WriteTagged(LogClassPrinter::Proc, "PROC", text); }

    // What it is about to start, and what has just answered.
    void Call(const std::string& called, const std::string& text = {}) const {
        WriteTagged(LogClassPrinter::Call, "CALL | " + called, text);
    }
    void Callback(const std::string& called, const std::string& text = {}) const {
        WriteTagged(LogClassPrinter::Callback, "CALLBACK | " + called, text);
    }

    void Info(const std::string& text) const { parent.Write(LogClassPrinter::Info, FuncName, text); }
    void Warning(const std::string& text) const { parent.Write(LogClassPrinter::Warning, FuncName, text); }
    void Error(const std::string& text) const { parent.Write(LogClassPrinter::Error, FuncName, text); }

    const std::string FuncName;

private:
    void WriteTagged(LogClassPrinter::ELogType type, const std::string& tag, const std::string& text) const {
        if (parent.EnableLogTypes & type) Info(text.empty() ? tag : tag + " | " + text);
    }
    const LogClassPrinter& parent;
};
