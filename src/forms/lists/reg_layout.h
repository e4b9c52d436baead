#pragma once

#include <string>
#include <vector>

#include "zeq/geometry.h"

struct mrcrd;

// The register marks of one answer of the machine.
struct RegMarks
{
    struct Mark
    {
        std::string id, label, color;
        dpnt pos;
        int type, form;
        bool isCompare, isSelected;
    };
    enum Kind { Whole, Nothing, Update };

    std::string id, name;
    int count = 0; // as the machine gives it
    bool isMirrored = false;
    int kind = Nothing;
    std::vector<Mark> marks;
};

void SetRegMarksLayout(mrcrd& record);
RegMarks ReadRegMarks(const mrcrd& record); // the first row tells about the register

// Where the marks are shown: close ones of one height apart, and without long empty stretches.
void PlaceRegMarks(RegMarks& marks);

std::string GetRegisterText(const RegMarks& marks); // as a register field takes it
