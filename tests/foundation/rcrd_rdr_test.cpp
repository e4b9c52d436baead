/*
 * Writes a text into a record field of each type and checks that the reader for this type gives
 * the same text back. A layout is made from a list of names and types, a record is made from the
 * layout and sized, and then it is filled and read. The readers come from a factory by the type
 * word.
 */
#include "foundation/rcrd_rdr.h"

#include <gtest/gtest.h>

TEST(MrcrdReader, GivesTheTextOfEachTypeOfField)
{
    const struct
    {
        const char *type, *text;
    } cases[] = {
        {"string", "Job, 1"},      {"int16", "-5"},
        {"int32", "-70000"},       {"double", "100000.25"},
        {"uint32", "4000000000"},  {"bool", "1"},
        {"strpair", "a,b"},        {"rgb24", "0x302010"},
        {"lpnt", "3,4"},           {"lrect", "1,2,3,4"},
        {"dpnt", "0.5,4"},         {"drect", "0.5,2,3,4"},
        {"ymddate", "2024-03-05"}, {"hmstime", "07:05:09"},
        {"mstr", "a,b,c"},         {"mstrpair", "Name:string,Rect:drect"},
    };
    for (const auto& [type, text] : cases) {
        SCOPED_TRACE(type);
        // The pair of null pointers ends the list. Unset has the same type but gets no value.
        const rcrdattrdef fields[] = {{"Value", type}, {"Unset", type}, {nullptr, nullptr}};
        rcrddscr layout;
        ASSERT_EQ(rcrddef_dscr_init(&layout, fields), 0);
        Mrcrd record(layout);
        // Two rows, 0 and 1; the value goes into the second, so a reader that ignores the row
        // would be noticed.
        ASSERT_EQ(mrcrd_resize(&record, 2), 0);
        const Str value = text;
        ASSERT_EQ(mrcrd_settext(&record, 1, "Value", &value), 0);

        const MrcrdReader* reader = MrcrdReaderFactory::GetReader(type);
        ASSERT_TRUE(reader);
        EXPECT_EQ(reader->Read(record, 1, "Value"), text);
        // An unset field, an unknown name and a row beyond the end, even the largest unsigned
        // number, all give an empty text.
        EXPECT_EQ(reader->Read(record, 1, "Unset"), "");
        EXPECT_EQ(reader->Read(record, 1, "Absent"), "");
        EXPECT_EQ(reader->Read(record, 2, "Value"), "");
        EXPECT_EQ(reader->Read(record, ~0u, "Value"), "");

        // Picks a reader of another type than the field has; it must give nothing rather than
        // misread the value.
        const MrcrdReader* other =
            MrcrdReaderFactory::GetReader(type == std::string("int16") ? "int32" : "int16");
        EXPECT_EQ(other->Read(record, 1, "Value"), "");
    }
}

TEST(MrcrdReader, GivesTheSizeOfAnImage)
{
    const rcrdattrdef fields[] = {{"Sheet", "image"}, {nullptr, nullptr}};
    rcrddscr layout;
    ASSERT_EQ(rcrddef_dscr_init(&layout, fields), 0);
    Mrcrd record(layout);
    ASSERT_EQ(mrcrd_resize(&record, 1), 0);

    const MrcrdReader* reader = MrcrdReaderFactory::GetReader("image");
    ASSERT_TRUE(reader);
    // Without an image the text has its fixed part but no numbers.
    EXPECT_EQ(reader->Read(record, 0, "Sheet"), "**image** size= ");
    Image sheet;
    image_redef(&sheet, 3, 20, 10);
    ASSERT_EQ(mrcrd_set(&record, 0, class_dbImage, "Sheet", &sheet), 0);
    EXPECT_EQ(reader->Read(record, 0, "Sheet"), "**image** size= 20,10");
}

TEST(MrcrdReader, HasNoneForOtherTypeWords)
{
    // The type word must match exactly: case, a shortened word and a blank at the end all count.
    for (const char* type : {"", "Int16", "int", "int16 "})
        EXPECT_FALSE(MrcrdReaderFactory::GetReader(type)) << type;
}
