/*
 * Splits a text at its first "@" and lets the caller's reader fetch what the rest names; anything
 * before the "@" is dropped.
 */
#include "shell/component.h"

#include "foundation/log_value.h"
#include "foundation/logger.h"
#include "foundation/utils.h"

std::string TakeValue(const std::string& text,
                      const std::function<bool(const std::string& path, std::string& value)>& read,
                      const char* owner, const char* failure)
{
    // If a failed read leaves this alone, the caller gets the whole text, "@" included.
    std::string value = text;
    if (const std::size_t take = text.find(cTakeValue); take != std::string::npos) {
        const std::string path = text.substr(take + 1);
        if (HoldsTyping(path))
            ValuePassing::GivesSecret(); // also under the name of the attribute that gets it
        if (!read(path, value))
            ErrLog() << owner << "::PropGet(" << path << ") " << failure << endl;
    }
    return value;
}
