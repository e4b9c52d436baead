#include "shell/class_list.h"

#include "widget/widget_fact.h"

#include <gtest/gtest.h>

#include <memory>

// A host may take one interface down while another one runs.
TEST(ClassList, StandsUntilItsLastUserHasGone)
{
    {
        const ClassList first;
        std::make_unique<ClassList>().reset();
        EXPECT_NE(pTheWidgetFactory, nullptr);
    }
    EXPECT_EQ(pTheWidgetFactory, nullptr);
}
