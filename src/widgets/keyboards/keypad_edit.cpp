/*
 * Translates one key of the numeric keypad into settings for the display, without touching the
 * display itself. EditNumber builds an Editor over the field and the limits, and the method for
 * the key returns a list that has to be carried out in its order; an empty list refuses the key.
 * Positions count from the start of the whole text, sign included, while the digit limits count
 * from behind the sign.
 */
#include "widgets/keyboards/keypad_edit.h"

#include "foundation/names.h"
#include "foundation/utils.h"
#include "widgets/class_table.h"
#include "widgets/key_names.h"

#include <algorithm>
#include <initializer_list>

namespace {

struct Editor
{
    const NumberField& field;
    const NumberLimits& limits;
    const std::string& text = field.text;
    const int size = static_cast<int>(text.size());
    const int start = text.starts_with('-') ? 1 : 0; // of the digits
    // The operator can put it in front of the sign with his finger. What he types belongs behind.
    const int cursor = std::clamp(field.cursor, start, size);
    const int point = Find(text, '.');

    static int Find(const std::string& text, char c)
    {
        // Without a hit the result is the size of the text, so a number without a point counts as
        // integer digits throughout.
        return static_cast<int>(std::min(text.find(c), text.size()));
    }

    DisplaySettings Type(std::initializer_list<const char*> keys) const
    {
        DisplaySettings settings;
        if (field.cursor < cursor && !field.isAllSelected)
            settings.emplace_back(nDisplayCursorPos, std::to_string(cursor));
        for (const char* key : keys)
            settings.emplace_back(nCommDisplayKeyText, key);
        return settings;
    }

    DisplaySettings Digit(const std::string& digit) const
    {
        if (field.isAllSelected)
            return Type({digit.c_str()});

        const bool isBehindZero = !field.isMasked && cursor == start + 1 && text[start] == '0';
        const bool isZero = !field.isMasked && digit == "0";
        // Refuses zeros that would lead the number, as in "05", but lets one in front of a bare
        // point: ".5" becomes "0.5".
        if (isZero && (isBehindZero || (cursor == start && start < size && point != start)))
            return {};
        if (!isBehindZero)
            return HasRoom(text, cursor) ? Type({digit.c_str()}) : DisplaySettings();

        // A 7 typed behind the zero of "-0.5" replaces it: the rest is "-.5", the cursor goes to
        // 1, and the digit makes "-7.5". Room is measured on the rest, so the zero doesn't use up
        // a digit.
        std::string rest = text;
        rest.erase(start, 1);
        if (!HasRoom(rest, start))
            return {};
        return {{nCommAutoText, Literal(rest)},
                {nDisplayCursorPos, std::to_string(start)},
                {nCommDisplayKeyText, digit}};
    }

    bool HasRoom(const std::string& number, int position) const
    {
        const int length = static_cast<int>(number.size());
        const int end = Find(number, '.');
        // With 3 integer and 2 fractional digits, "123.4" takes one more digit at position 5 (1 <
        // 2) but none at position 3 (3 < 3 fails).
        const bool fits =
            position > end ? length - 1 - end < limits.fracDigits : end - start < limits.intDigits;
        return fits && length < kKeypadCharacters;
    }

    DisplaySettings Point() const
    {
        const bool hasPoint = point < size;
        const bool isFirst = hasPoint || cursor == start;
        const int added = isFirst && !field.isAllSelected ? 2 : 1;
        if ((hasPoint && !field.isAllSelected) || size + added > kKeypadCharacters)
            return {};
        return isFirst ? Type({"0", kPointKey}) : Type({kPointKey});
    }

    DisplaySettings Sign() const
    {
        const std::string changed = start ? text.substr(1) : field.isAllSelected ? kSignKey : kSignKey + text;
        const int moved = std::clamp(field.cursor + (start ? -1 : 1), 0, static_cast<int>(changed.size()));
        return {
            {nCommAutoText, Literal(changed)}, {nSelectAll, nNo}, {nDisplayCursorPos, std::to_string(moved)}};
    }

    DisplaySettings Backspace() const
    {
        if (field.isAllSelected)
            return {{nCommDisplayClear, nYes}};
        if (cursor == start)
            return {};
        // Deleting the point of "12.34" would join the parts to "1234", which may exceed the
        // integer digits, so the cursor steps over it. A point at the end is deleted.
        const bool isBehindPoint = cursor == point + 1 && cursor < size;
        return Type({isBehindPoint ? nKeyCursorLeft : nKeyBackspace});
    }

    DisplaySettings Left() const
    {
        if (field.isAllSelected)
            return {{nSelectAll, nNo}};
        return cursor == start ? DisplaySettings() : Type({nKeyCursorLeft});
    }
};

} // namespace

NumberLimits NumberLimits::FromMask(const std::string& mask)
{
    NumberLimits limits;
    limits.hasSign = mask.starts_with('-');
    const int start = limits.hasSign ? 1 : 0;
    const int length = static_cast<int>(mask.size()) - start;
    const int point = Editor::Find(mask, '.') - start;
    // "-###.##" gives length 6 and point 3, hence 3 integer digits and 6 - 1 - 3 = 2 fractional
    // ones. The upper bound of the fraction leaves one character for the point.
    if (point < length) {
        limits.intDigits = std::clamp(point, 1, kKeypadCharacters);
        limits.fracDigits =
            std::clamp(length - 1 - point, 0, std::max(kKeypadCharacters - 1 - limits.intDigits, 0));
    } else {
        limits.intDigits = std::min(length, kKeypadCharacters);
    }
    limits.hasPoint = limits.fracDigits > 0;
    return limits;
}

DisplaySettings EditNumber(const std::string& key, const NumberField& field, const NumberLimits& limits)
{
    const Editor editor{field, limits};
    if (key == nKeyCursorEnd || key == nKeyCursorRight)
        return {{nCommDisplayKeyText, key}};
    if (key == kClearKey)
        return {{nCommDisplayClear, nYes}};
    if (key == nKeyBackspace)
        return editor.Backspace();
    if (key == nKeyCursorLeft)
        return editor.Left();
    if (key == kSignKey)
        return editor.Sign();
    // Whatever is left counts as a digit, so an empty key or an unknown name must not get here.
    return key == kPointKey ? editor.Point() : editor.Digit(key);
}
