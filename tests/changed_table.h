#pragma once
#include <gtest/gtest.h>

#include "engine/files.h"
#include "staticdata/table.h"

// A table of the sample world in which some texts are others, each where it stands first.
inline void LoadChanged(const std::string& table, std::initializer_list<std::pair<std::string, std::string>> changes) {
  auto text = Files::Read("sample/tables/" + table + ".csv").value_or("");
  for (auto& [from, to] : changes) {
    auto at = text.find(from);
    ASSERT_NE(at, text.npos) << from;
    text.replace(at, from.size(), to);
  }
  Table::LoadCsv(table, text);
}
