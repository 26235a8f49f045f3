#include <gtest/gtest.h>

#include "engine/enum_names.h"
#include "staticdata/shared/functions.h"

// Who asks for a function by its name must mean what the table's row of that number tells the player.
TEST(FunctionNames, AreThoseOfTheTable) {
  constexpr int highest = 700;
  constexpr auto names = []<int... I>(std::integer_sequence<int, I...>) {
    return std::array<std::string_view, highest>{EnumNames::NameOf<static_cast<EmFunctionID>(I)>()...};
  }
  (std::make_integer_sequence<int, highest>{});
  Table::LoadAll("sample/tables");
  for (auto* row : NewFunctionTemplateVODataCenter::Rows()) EXPECT_EQ(row->functionName, names.at(row->ID)) << row->ID;
}
