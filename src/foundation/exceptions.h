#pragma once

#include <string>
#include <utility>

// Root of the failures that abandon a whole operation. Whoever runs the operation catches it by reference,
// prints it and gives up that step. Every other failure is a line in the error log and a result.
class FatalException
{
public:
    virtual ~FatalException() = default;
    virtual void Print() const = 0; // one line on the standard error stream

    // The end of that line: " in state machine ->press<-". The first call counts, as it comes from where it
    // happened.
    void SetPlace(const std::string& place)
    {
        if (m_place.empty())
            m_place = place;
    }

protected:
    std::string m_place;
};

// What went wrong, whatever the module.
class ExTypes
{
public:
    void PrintType(const char* module = "", const std::string& place = "") const;

protected:
    explicit ExTypes(std::string text) : m_text(std::move(text)) {}

private:
    std::string m_text;
};

struct ExNoMem : ExTypes
{
    explicit ExNoMem(const std::string& function) : ExTypes("Out of Mem in ->" + function + "<-") {}
};

struct ExMismatch : ExTypes
{
    ExMismatch(const std::string& what, const std::string& name, const std::string& value)
        : ExTypes(what + " " + name + " - " + value)
    {
    }
};

struct ExMissing : ExTypes
{
    ExMissing(const std::string& what, const std::string& name) : ExTypes(what + " " + name + " missing") {}
};

struct ExText : ExTypes
{
    explicit ExText(std::string text) : ExTypes(std::move(text)) {}
};

struct ExTextVal : ExTypes
{
    ExTextVal(const std::string& what, const std::string& value) : ExTypes(what + " " + value) {}
};

struct ExSyntax : ExTypes
{
    ExSyntax(int line, int column, const std::string& file, const std::string& message)
        : ExTypes("Syntax error -" + message + "- in file ->" + file + "<- Line " + std::to_string(line) +
                  " Col " + std::to_string(column))
    {
    }
};

struct ExFileOpen : ExTypes
{
    explicit ExFileOpen(const std::string& file) : ExTypes("File ->" + file + "<- open failed") {}
};

// The modules. Failures are caught by module, so each is a type of its own.
struct ExCfgRdr : FatalException
{
    static constexpr char kModule[] = "ConfigReader: ";
};

struct ExCfgWrt : FatalException
{
    static constexpr char kModule[] = "ConfigWriter: ";
};

struct ExAction : FatalException
{
    static constexpr char kModule[] = "Action: ";
};

struct ExTxtMng : FatalException
{
    static constexpr char kModule[] = "TextManager: ";
};

struct ExStateMachine : FatalException
{
    static constexpr char kModule[] = "StateMachine: ";
};

struct ExSw : FatalException
{
    static constexpr char kModule[] = "ShadeWindow: ";
};

template <class Module, class Kind>
class ModuleException : public Module, public Kind
{
public:
    using Kind::Kind;
    void Print() const override { this->PrintType(Module::kModule, this->m_place); }
};

using ExCfgRdrSyntax = ModuleException<ExCfgRdr, ExSyntax>;
using ExCfgRdrFileOpen = ModuleException<ExCfgRdr, ExFileOpen>;
using ExCfgWrtFileOpen = ModuleException<ExCfgWrt, ExFileOpen>;
using ExActionTextVal = ModuleException<ExAction, ExTextVal>;
using ExTxtMngNoMem = ModuleException<ExTxtMng, ExNoMem>;
using ExSmMismatch = ModuleException<ExStateMachine, ExMismatch>;
using ExSmMissing = ModuleException<ExStateMachine, ExMissing>;
using ExSmText = ModuleException<ExStateMachine, ExText>;
using ExSwNoMem = ModuleException<ExSw, ExNoMem>;
