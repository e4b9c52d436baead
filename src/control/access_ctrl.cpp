#include "control/access_ctrl.h"

#include "control/access_login.h"
#include "control/section_file.h"
#include "foundation/cfg_sections.h"
#include "foundation/data_typ.h"
#include "foundation/logger.h"
#include "foundation/names.h"
#include "foundation/utils.h"
#include "pf/key_table.h"

#include <algorithm>
#include <utility>

namespace {

constexpr char kFile[] = "acc_ctrl.txt";
constexpr char nOperator[] = "AN_OPERATOR";
constexpr char kNoRights[] = "0,0";
constexpr CtrlNames kNames = {{nOperator}, {}, {nEvAccLevelChg}};

// "AREA,RIGHT" or "AREA,RIGHT,RIGHT". Of a longer entry the first right counts.
void AddArea(AccessControl::Operator& account, const std::string& entry)
{
    std::vector<std::string> pieces;
    GetValueFromList(entry, pieces, cValListSep);
    if (pieces.size() < 2)
        return;
    const auto has = [&](const char* right) {
        return pieces[1] == right || (pieces.size() == 3 && pieces[2] == right);
    };
    account.addArea(pieces[0], has("S_ACC_READ"), has("S_ACC_WRITE"));
}

} // namespace

AccessControl::AccessControl(CtrlRuntimeIf* runtime, NamedObj* owner, const std::string& name)
    : ListedCtrl(kNames, runtime, owner, name), m_login(std::make_unique<CtrlPf>(this, runtime, owner, name))
{
    DbgLog() << "AccessControl[]::AccessControl(" << name << ")" << endl;
}

AccessControl::~AccessControl() = default;

bool AccessControl::PropSet(const std::string& key, const std::string& value)
{
    DbgLog() << "AccessControl[]::PropSet(" << key << " " << value << ")" << endl;
    if (key == nOperator)
        return m_login->ChooseOperator(value);
    m_login->SetAttr(key, value);
    return true;
}

bool AccessControl::PropGet(const std::string& attribute, std::string& value)
{
    if (attribute != nOperator)
        return false;
    const Operator* const account = m_login->GetCurrentOperator();
    value = account ? account->name : std::string();
    return true;
}

// A name that stands twice leaves the panel without accounts to choose from: nobody could tell whose rights
// hold.
void AccessControl::InitComplete()
{
    const auto readSection = [this](ConfigReader& reader, const std::string& section,
                                    const std::string& value) { return ReadSection(reader, section, value); };
    if (ReadSectionFile(*GetRuntime(), kFile, readSection))
        m_login->ConfigEnd();
}

bool AccessControl::ReadSection(ConfigReader& reader, const std::string& section, const std::string& value)
{
    if (section == "PASSWD_SALT")
        m_login->SetSalt(value);
    if (section != "OPERATOR")
        return true;
    auto added = std::make_unique<Operator>(m_login.get(), value, std::string());
    Operator& account = *added;
    if (!m_login->AddOperator(std::move(added))) {
        ErrLog() << "AddOperator(" << value << ") failed - Name exists" << endl;
        return false;
    }
    ReadEntries(reader, [&](const std::string& key, const std::string& text) {
        SetKey({}, key, text,
               {{"passwd", account.passwd},
                {"auto_text", account.text},
                {"color", account.color},
                {"precision", [&](auto& count) { DtInt::StrToValue(count, account.precision); }},
                {"add_area", [&](auto& area) { AddArea(account, area); }}});
    });
    return true;
}

bool AccessControl::Ask(const std::string& question, const std::string& argument, std::string& answer)
{
    if (question != "Q_ACCESS")
        return false;
    answer = CheckAccess(argument);
    return true;
}

std::string AccessControl::CheckAccess(const std::string& area) const
{
    const Operator* const account = m_login->GetCurrentOperator();
    return account ? account->getPermission(area) : kNoRights;
}

void AccessControl::Operator::addArea(const std::string& area, bool read, bool write)
{
    if (std::ranges::count(m_areas, area, &Area::name)) {
        ErrLog() << "AccessControl::Operator::addArea(" << area << ") failed- area exists" << endl;
        return;
    }
    m_areas.push_back({area, read, write});
}

std::string AccessControl::Operator::getPermission(const std::string& area) const
{
    const auto found = std::ranges::find(m_areas, area, &Area::name);
    return found == m_areas.end() ? kNoRights : Dt2Ints::ValueToStr(found->read, found->write);
}
