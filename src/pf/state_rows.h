#pragma once

#include <string>
#include <vector>

struct mrcrd;

// What the machine says of one item, or of a part of it.
struct StateRow
{
    std::string name;
    int state;

    bool IsSelected() const { return state & 1; }
    bool IsDisabled() const { return state & 2; }
};

void SetStateLayout(mrcrd& record); // of the answers to a query for states

// The rows of such an answer. A copy: whoever is told of one may bring about the next query.
std::vector<StateRow> GetStateRows(const mrcrd& record);
