// What the forms share that show a list or a table of the machine.

#include "pf/record_layout.h"
#include "pf/refresh_bracket.h"
#include "pf/state_rows.h"

#include "foundation/values.h"
#include "support/test_form.h"
#include "support/test_runtime.h"
#include "support/test_socket.h"

#include <gtest/gtest.h>

TEST(RecordLayout, TakesFieldsFromAConfiguration)
{
    Mrcrd record;
    EXPECT_TRUE(SetRecordLayout(record, {{"Item", "string"}, {"Place", "dpnt"}}));
    mrcrd_resize(&record, 1);
    const dpnt place{1.5, 2};
    // Returns 0 when the field exists with this type, which shows that "dpnt" was turned into the
    // right class.
    EXPECT_EQ(mrcrd_set(&record, 0, class_dbDpnt, "Place", &place), 0);

    // "dpmt" is not a known type. The layout is refused as a whole, and the record keeps its
    // fields and the row with its value.
    EXPECT_FALSE(SetRecordLayout(record, {{"Item", "string"}, {"Place", "dpmt"}}));
    dpnt kept{};
    EXPECT_EQ(mrcrdrep_getvalue(&record, 0, class_dbDpnt, "Place", &kept), 0);
    EXPECT_EQ(kept.x, 1.5);

    // An empty layout is valid, unlike a wrong one, and leaves no rows behind.
    EXPECT_TRUE(SetRecordLayout(record, {}));
    EXPECT_EQ(record.count(), 0);
}

TEST(StateRows, HandOutNameAndState)
{
    Mrcrd record;
    SetStateLayout(record);
    EXPECT_TRUE(GetStateRows(record).empty());
    // The state is a set of bits: 1 means selected and 2 disabled. 7 has both and one more, which
    // must not disturb them.
    const struct
    {
        const char* name;
        std::int16_t state;
        bool selected, disabled;
    } cases[] = {
        {"a", 0, false, false}, {"b.1", 1, true, false}, {"c", 2, false, true}, {"d", 7, true, true}};
    for (const auto& row : cases) {
        const Str name(row.name);
        mrcrd_resize(&record, record.count() + 1);
        mrcrd_set(&record, record.count() - 1, class_dbString, "ItemName", &name);
        mrcrd_set(&record, record.count() - 1, class_dbInt16, "ItemState", &row.state);
    }
    // Enlarged without setting its fields: the fifth row must come out with an empty name and
    // state 0, and must not be dropped.
    mrcrd_resize(&record, 5); // a row that the machine left empty

    const auto rows = GetStateRows(record);
    ASSERT_EQ(rows.size(), 5u);
    for (std::size_t i = 0; i < std::size(cases); ++i) {
        EXPECT_EQ(rows[i].name, cases[i].name);
        EXPECT_EQ(rows[i].IsSelected(), cases[i].selected) << rows[i].name;
        EXPECT_EQ(rows[i].IsDisabled(), cases[i].disabled) << rows[i].name;
    }
    EXPECT_EQ(rows[4].name, "");
    EXPECT_EQ(rows[4].state, 0);
}

TEST(RefreshBracket, EndsWithItsScope)
{
    struct Form : TestForm
    {
        using TestForm::TestForm;
        // Public here, so that the test can give the form its table and pass the holder to a
        // bracket.
        SocketHolder table{this};
    };
    Protocol told;
    TestRuntime runtime;
    TestSocket table(runtime, "table");
    Form form(&runtime, nullptr, "form");
    {
        // The holder has no table yet, so nothing may be told.
        const RefreshBracket none(form.table, "AN_REFRESH");
    }
    form.table.Take(&table);
    {
        // Both brackets need a name, as a temporary would end in its own line, before the filling.
        // The one without an attribute stays silent at both ends.
        const RefreshBracket bracket(form.table, "AN_REFRESH");
        const RefreshBracket unnamed(form.table, "");
        Protocol::Add("filled");
    }
    EXPECT_EQ(told.Take(), "table.AN_REFRESH=S_NO;filled;table.AN_REFRESH=S_YES;");
}
