#pragma once

#include <map>
#include <set>
#include <string>
#include <utility>
#include <vector>

#include "forms/paging/pf_LB_Paged.h"
#include "pf/rule_defs.h"
#include "zeq/image.h"

// The base of the forms that show printed sheets: each item with its text, its marks and its pictures. The
// property "AN_THUMBMODE" says whether the pictures or the marks are seen.
class Pf_LB_PosdispBase : public Pf_LB_Paged
{
public:
    bool CbExists(const std::string&) override { return false; }

protected:
    Pf_LB_PosdispBase(const char* className, int bufferLines, RuntimeIf* runtime, NamedObj* owner,
                      const std::string& name);

    void OnSetAttr(const std::string& key, const std::string& value) override;
    virtual bool SetOwnAttr(const std::string& key, const std::string& value) = 0; // false: unknown
    void OnAttachCallbacks() override;
    void OnCreateTables() override;
    void ShowStates(const mrcrd& states) override;
    virtual void ShowState(PfSocketIf& widget, const std::string& item, int state);

    std::string m_SelStateProp, m_SelStateVal, m_LastSelStateVal, m_DeselStateVal;
    // Up to three pictures with faults, in place of one sheet with its marks on both sides
    bool m_ExtendedMode = false;
    mrcrd m_StateBuf;

private:
    struct PfInfoDef
    {
        std::string m_AttrName, m_RuleName;
        RuleBase* m_pRule = nullptr;
    };
    // As the widget knows it: its identifier, and what follows that in the command.
    struct Mark
    {
        std::string name, look;
        bool operator==(const Mark&) const = default;
    };
    using Marks = std::vector<Mark>;
    using TwoStrings_t = std::pair<std::string, std::string>;

    std::vector<Query> GetQueries() override;
    bool HasRow(const mrcrd& rows, const Str& item) const override;
    void ShowValues(const Job_t& job) override;
    void OnWidgetGone(const std::string& item) override;

    void UpdateItems();
    void SetInfo(const Mstrpair& info, PfSocketIf& widget);
    void UpdateRect(const ItemInslist& items);
    Mark ReadMark(int row, const Marks& before) const;
    void ShowMarks(const std::string& item, const Marks& marks);
    void UpdateImage(const ItemInslist& items);
    void ShowPictures(const Str& name);
    image ConvImage(const image& thumbnail);
    void SetThumbMode(const std::string& isOn);
    void ChangeThumbmode();

    mrcrd m_ItemBuf, m_RectBuf, m_ImgBuf;
    bool m_ThumbMode = true;
    bool m_GammaActive = true;
    std::vector<TwoStrings_t> m_TypeColorAss, m_SideBorderAss;
    std::map<std::string, PfInfoDef> m_InfoAss;
    RuleDefs m_rules;
    NameMap<Marks> m_marks;           // that the items' widgets have
    std::set<std::string> m_pictured; // items whose widgets have pictures
};
