#pragma once
#include <gtest/gtest.h>

#include <filesystem>

#include "engine/files.h"
#include "staticdata/table.h"

using TableChanges = std::initializer_list<std::pair<std::string, std::string>>;

// A table of the sample world in which some texts are others, each where it stands first.
inline std::string ChangedTable(const std::string& table, TableChanges changes) {
  auto text = Files::Read("sample/tables/" + table + ".csv").value_or("");
  for (auto& [from, to] : changes) {
    auto at = text.find(from);
    if (at == text.npos) throw std::invalid_argument(table + " has no " + from);
    text.replace(at, from.size(), to);
  }
  return text;
}
inline void LoadChanged(const std::string& table, TableChanges changes) { Table::LoadCsv(table, ChangedTable(table, changes)); }
// With all others, as the game's start reads them: constants are looked up only then.
inline void LoadAllWithChanged(const std::string& table, TableChanges changes) {
  std::vector<Table::File> files;
  for (auto& entry : std::filesystem::directory_iterator("sample/tables"))
    if (entry.path().stem() != table) files.push_back({entry.path().stem(), Files::Read(entry.path()).value_or("")});
  files.push_back({table, ChangedTable(table, changes)});
  Table::Load(files);
}
