#include "zeq/image.h"
#include "zeq/record.h"
#include "zeq/texts.h"

#include <gtest/gtest.h>

#include <climits>

namespace {

constexpr rcrdattrdef kJob[] = {
    {"Name", "string"},   {"Copies", "int16"},  {"Area", "lrect"}, {"Tags", "mstr"},
    {"Picture", "image"}, {"Copies", "double"}, {"", "bool"},      {nullptr, nullptr},
};

class Record : public testing::Test
{
protected:
    Record()
    {
        rcrddscr layout;
        EXPECT_EQ(rcrddef_dscr_init(&layout, kJob), 0);
        EXPECT_EQ(mrcrd_redef(&rows, &layout), 0);
        EXPECT_EQ(mrcrd_resize(&rows, 3), 0);
    }

    mrcrd rows;
};

} // namespace

TEST_F(Record, AFailedReadLeavesTheVariable)
{
    const std::int16_t copies = 5;
    ASSERT_EQ(mrcrd_set(&rows, 1, class_dbInt16, "Copies", &copies), 0);
    const struct
    {
        const char* what;
        int row;
        const char* field;
    } cases[] = {
        {"unset", 0, "Copies"},         {"past the end", 3, "Copies"}, {"negative", -1, "Copies"},
        {"missing field", 1, "copies"}, {"other type", 1, "Name"},     {"no name", 1, nullptr},
    };
    std::int16_t out = 77;
    for (const auto& [what, row, field] : cases) {
        SCOPED_TRACE(what);
        EXPECT_LT(mrcrdrep_getvalue(&rows, row, class_dbInt16, field, &out), 0);
        EXPECT_EQ(out, 77);
    }
    EXPECT_EQ(mrcrdrep_getvalue(&rows, 1, class_dbInt16, "Copies", &out), 0);
    EXPECT_EQ(out, 5);

    const double real = 1;
    EXPECT_LT(mrcrd_set(&rows, 1, class_dbDouble, "Copies", &real), 0); // the first field of a name counts
    EXPECT_LT(mrcrd_set(&rows, 3, class_dbInt16, "Copies", &copies), 0);
    const bool on = true;
    EXPECT_EQ(mrcrd_set(&rows, 2, class_dbBool, "", &on), 0);
}

TEST_F(Record, CopiesAreIndependent)
{
    Text name("a");
    const List tags("x,y");
    image picture;
    image_redef(&picture, 3, 2, 1);
    EXPECT_EQ(mrcrd_set(&rows, 0, class_dbString, "Name", &name), 0);
    EXPECT_EQ(mrcrd_set(&rows, 0, class_dbMstr, "Tags", &tags), 0);
    EXPECT_EQ(mrcrd_set(&rows, 0, class_dbImage, "Picture", &picture), 0);
    str_assign(&name, "changed");

    mrcrd copy = rows;
    mrcrd_clear(&rows);
    EXPECT_EQ(rows.count(), 0);
    EXPECT_EQ(copy.count(), 3);
    EXPECT_EQ(mrcrdrep_getvalue(&copy, 0, class_dbString, "Name", &name), 0);
    EXPECT_EQ(std::string(name), "a");
    List read("old");
    EXPECT_EQ(mrcrdrep_getvalue(&copy, 0, class_dbMstr, "Tags", &read), 0);
    EXPECT_EQ(std::string(read), "x,y");
    image_clear(&picture);
    EXPECT_EQ(mrcrdrep_getvalue(&copy, 0, class_dbImage, "Picture", &picture), 0);
    EXPECT_EQ(picture.width, 2);

    rows = std::move(copy);
    EXPECT_EQ(rows.count(), 3);
    EXPECT_EQ(mrcrd_redef(&rows, &rows.layout), 0);
    EXPECT_EQ(rows.count(), 0);
    EXPECT_EQ(rows.layout.fields.size(), 7u);
}

TEST_F(Record, FindsFromARowOn)
{
    const Text a("a"), b("b");
    mrcrd_set(&rows, 0, class_dbString, "Name", &a);
    mrcrd_set(&rows, 2, class_dbString, "Name", &a); // row 1 stays unset
    EXPECT_EQ(mrcrdrep_find(&rows, -5, class_dbString, "Name", &a), 0);
    EXPECT_EQ(mrcrdrep_find(&rows, 1, class_dbString, "Name", &a), 2);
    EXPECT_EQ(mrcrdrep_find(&rows, 0, class_dbString, "Name", &b), 3);
    EXPECT_EQ(mrcrdrep_find(&rows, INT_MAX, class_dbString, "Name", &a), 3);
    EXPECT_EQ(mrcrdrep_find(&rows, 0, class_dbString, "Missing", &a), 3);

    const lrect area = {1, 2, 3, 4};
    mrcrd_set(&rows, 1, class_dbLrect, "Area", &area);
    EXPECT_EQ(mrcrdrep_find(&rows, 0, class_dbLrect, "Area", &area), 1);
}

TEST_F(Record, ResizingKeepsRowsAndAddsUnsetOnes)
{
    const std::int16_t copies = 5;
    mrcrd_set(&rows, 0, class_dbInt16, "Copies", &copies);
    EXPECT_LT(mrcrd_resize(&rows, -1), 0);
    EXPECT_EQ(mrcrd_resize(&rows, 1), 0);
    EXPECT_EQ(mrcrd_resize(&rows, 2), 0);
    std::int16_t out = 0;
    EXPECT_EQ(mrcrdrep_getvalue(&rows, 0, class_dbInt16, "Copies", &out), 0);
    EXPECT_LT(mrcrdrep_getvalue(&rows, 1, class_dbInt16, "Copies", &out), 0);
}

TEST(RecordLayout, AnUnknownTypeLeavesNoFields)
{
    const struct
    {
        const char* fields;
        int result;
        std::size_t count;
    } cases[] = {{"A:string,B:dpnt", 0, 2}, {"A:string,B:String", -1, 0}, {"A", -1, 0}, {"", 0, 0}};
    mstrpair fields;
    mstrpair_init(&fields);
    rcrddscr layout;
    for (const auto& [joined, result, count] : cases) {
        SCOPED_TRACE(joined);
        const Text text(joined);
        mstrpair_from_str(&fields, &text);
        EXPECT_EQ(rcrddscr_set(&layout, &fields), result);
        EXPECT_EQ(layout.fields.size(), count);
    }
    mstrpair_term(&fields);
}
