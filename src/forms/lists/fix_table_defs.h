#pragma once

#include <initializer_list>
#include <list>
#include <string>
#include <vector>

#include "foundation/names.h"
#include "foundation/rcrd_rdr.h"
#include "foundation/values.h"
#include "pf/limit_texts.h"
#include "pf/rule_defs.h"

// What a section defines for an editable table: its columns, the keyboards that edit them, and the rules of
// both. The entries may come in any order: they are read by Complete.
class FixTableDefs
{
public:
    struct Kbd
    {
        std::string name;
        std::string socket;
        RuleBase* rule;       // for the value; these two may be null
        RuleBase* detailRule; // for the line's name, which the headline shows
        std::string params{}; // "CN_KBD_INIT"
    };

    class Column
    {
    public:
        const std::string& GetName() const { return m_values[Name]; } // also that of the field in the machine
        const std::string& GetType() const { return m_values[Type]; }
        bool IsEdited() const { return m_values[Edited] == nYes; }
        const Kbd* GetKeyboard() const { return m_keyboard; } // null: the column has none

        // Texts for the table. Those of cells follow the name of a line.
        std::string GetColumnDef() const { return Join({Name, Flag, Width, TextColor, FillColor, Font}); }
        std::string GetHeadlineData() const { return Join({Name, HeadText, HeadIcon}); }
        std::string GetHeadlineLook(bool isSelected) const
        {
            return Join({Name, HeadTextColor, isSelected ? HeadSelectedColor : HeadFillColor, HeadFont});
        }
        std::string GetColumnLook(bool isSelected) const
        {
            return Join({Name, TextColor, isSelected ? SelectedColor : FillColor, Font});
        }
        std::string GetData(const mrcrd& values, int row) const;

    private:
        friend class FixTableDefs;
        enum Value {
            Name,
            Type,
            Width,
            TextColor,
            SelectedColor,
            FillColor,
            Font,
            HeadTextColor,
            HeadSelectedColor,
            HeadFillColor,
            HeadFont,
            HeadText,
            HeadIcon,
            Flag,
            Edited,
            IsIcon,
            Keyboard,
            Rule
        };

        std::string Join(std::initializer_list<Value> values) const;

        std::vector<std::string> m_values;
        Str m_field;
        const MrcrdReader* m_reader = nullptr;
        RuleBase* m_rule = nullptr;
        const Kbd* m_keyboard = nullptr;
    };

    explicit FixTableDefs(RuntimeIf* runtime) : rules(runtime, RuleDefs::AtEnd, "PfFixTable") {}

    // False at the first faulty entry, which has its error line. What stands before it is kept.
    bool Complete();

    const std::list<Column>& GetColumns() const { return m_columns; }
    const Column* FindColumn(const std::string& name) const; // null when there is none
    LimitTexts GetLimits(const std::string& info) const
    {
        return GetLimitTexts(info, m_decimals, m_width, nullptr);
    }

    // The entries
    RuleDefs rules;
    std::vector<std::string> keyboards, keyboardParams, columns;

private:
    bool CreateKbd(const std::string& def);
    bool ConfigureKbd(const std::string& param);
    bool CreateColumn(const std::string& def);
    Kbd* FindKbd(const std::string& name);

    std::list<Kbd> m_keyboards;
    std::list<Column> m_columns;
    // Of the limits. The last mask counts for all keyboards.
    int m_decimals = 2;
    int m_width = 8;
};
