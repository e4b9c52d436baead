#include "forms/lists/reg_layout.h"

#include "foundation/data_typ.h"
#include "foundation/utils.h"
#include "foundation/values.h"
#include "pf/record_layout.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr double kLongestStep = 1200; // in height, from one mark to the next

template <class T>
T Read(const mrcrd& record, int row, dbfield<T> type, const char* field)
{
    T value{};
    mrcrdrep_getvalue(&record, row, type, field, &value);
    return value;
}

// A text for the operator. It becomes a field of a list, which a "," would end.
std::string ReadText(const mrcrd& record, int row, const char* field)
{
    return ReplaceAll(ReadString(record, row, field), ",", ";");
}

} // namespace

void SetRegMarksLayout(mrcrd& record)
{
    SetRecordLayout(record, {{"RegId", "string"},
                             {"RegName", "string"},
                             {"MarkCount", "int16"},
                             {"ItemId", "string"},
                             {"ItemName", "string"},
                             {"ItemPos", "dpnt"},
                             {"ItemColor", "string"},
                             {"ItemTyp", "int16"},
                             {"ItemForm", "int16"},
                             {"Compare", "bool"},
                             {"Select", "bool"},
                             {"Direction", "bool"},
                             {"RegState", "int16"}});
}

RegMarks ReadRegMarks(const mrcrd& record)
{
    RegMarks read;
    if (record.count() == 0)
        return read;
    read.id = ReadString(record, 0, "RegId");
    read.name = ReadText(record, 0, "RegName");
    read.count = Read(record, 0, class_dbInt16, "MarkCount");
    read.isMirrored = Read(record, 0, class_dbBool, "Direction");
    read.kind = Read(record, 0, class_dbInt16, "RegState");
    for (int row = 0; row < record.count(); ++row)
        read.marks.push_back(
            {ReadString(record, row, "ItemId"), ReadText(record, row, "ItemName"),
             ReadString(record, row, "ItemColor"), Read(record, row, class_dbDpnt, "ItemPos"),
             Read(record, row, class_dbInt16, "ItemTyp"), Read(record, row, class_dbInt16, "ItemForm"),
             Read(record, row, class_dbBool, "Compare"), Read(record, row, class_dbBool, "Select")});
    return read;
}

void PlaceRegMarks(RegMarks& marks)
{
    std::vector<dpnt> received;
    drect extent{}; // always holds the corner 0,0
    for (const RegMarks::Mark& mark : marks.marks) {
        received.push_back(mark.pos);
        extent.left = std::min(extent.left, mark.pos.x);
        extent.right = std::max(extent.right, mark.pos.x);
        extent.top = std::min(extent.top, mark.pos.y);
        extent.bottom = std::max(extent.bottom, mark.pos.y);
    }
    const double width = extent.right - extent.left, height = extent.bottom - extent.top;
    const bool isTall = height > width;
    const double closest = isTall ? (height > 5000 ? 800 : 450) : (width >= 6000 ? 450 : 200);

    double cutOut = 0;
    for (std::size_t i = 1; i < received.size(); ++i) {
        RegMarks::Mark& mark = marks.marks[i];
        const double dx = received[i].x - received[i - 1].x, dy = received[i].y - received[i - 1].y;
        if (dy == 0 && std::abs(dx) < closest) {
            const double shift = (closest - dx) / 2;
            mark.pos.x += shift;
            std::ranges::find(marks.marks, marks.marks[i - 1].id, &RegMarks::Mark::id)->pos.x -= shift;
        }
        cutOut += dy - std::clamp(dy, -kLongestStep, kLongestStep);
        mark.pos.y -= cutOut;
    }
    if (!marks.isMirrored)
        return;
    for (RegMarks::Mark& mark : marks.marks)
        mark.pos = {extent.right - mark.pos.x, extent.bottom - (isTall ? cutOut : 0) - mark.pos.y};
}

std::string GetRegisterText(const RegMarks& marks)
{
    std::string text;
    const auto add = [&text](const std::string& field) { text += field + cValListSep; };
    add(marks.id);
    add(Literal(marks.name));
    add(std::to_string(marks.count));
    for (const RegMarks::Mark& mark : marks.marks) {
        add(mark.id);
        add(Literal(mark.label));
        add(DtDouble::ValueToStr(mark.pos.x));
        add(DtDouble::ValueToStr(mark.pos.y));
        add(mark.color == "-1,-1,-1" ? "150,150,150" : mark.color); // it has none yet
        for (const int field : {mark.type, mark.form, int{mark.isCompare}, int{mark.isSelected}})
            add(std::to_string(field));
    }
    return text;
}
