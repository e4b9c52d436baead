#pragma once

#include "zeq/interactor.h"

// How requests are taken and answered. For the machine layer's own files.
namespace zeq {

/// What a client asks for: the operation's name, which is a lasting text, and its arguments.
struct Question
{
    std::string_view operation;
    std::vector<std::string> arguments{};
    std::vector<Row> update{}; ///< of `updatevalue`
    mrcrd* rows = nullptr;     ///< to be filled by a query
};

/// Takes a request, which the respond callback will answer; negative: the port isn't open or of another kind.
int Ask(const char* kind, const cltpspec* spec, void* object, Question question);

void Cancel(const Connection& client); ///< its requests: not carried out, no response

void Hold(Interactor& iact);
void AnswerOldest(InteractorPtr iact, std::int16_t code); ///< harmless when none waits
void Free(InteractorPtr iact);

} // namespace zeq
