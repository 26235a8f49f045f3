#include <gtest/gtest.h>

#include "engine/enum_names.h"
#include "staticdata/shared/functions.h"

// Who asks for a function by its name must mean what the table's row of that number tells the player.
TEST(FunctionNames, AreThoseOfTheTable) {
  auto& names = EnumNames::Names<EmFunctionID, 700>();
  Table::LoadAll("sample/tables");
  for (auto* row : NewFunctionTemplateVODataCenter::Rows()) EXPECT_EQ(row->functionName, names.at(row->ID)) << row->ID;
}
