#pragma once
#include <filesystem>
#include <random>
#include <sstream>

#include "engine/files.h"
#include "staticdata/table.h"

// The sample world's tables with one cell in `odds` changed to what stands in its column elsewhere, or to nothing: other servers'
// tables say what these never do. Keys stay, and so do the game's constants and what opens when.
inline void LoadVariedTables(uint32_t seed, unsigned odds) {
  std::mt19937 chance(seed);
  std::vector<Table::File> files;
  std::set<std::filesystem::path> all;
  for (auto& entry : std::filesystem::directory_iterator("sample/tables")) all.insert(entry.path());
  for (auto& path : all) {
    auto text = Files::Read(path).value_or("");
    files.push_back({path.stem(), text});
    auto name = path.stem().string();
    if (name.find("onstant") != name.npos || name.find("Function") != name.npos) continue;
    std::vector<std::vector<std::string>> rows;
    std::istringstream in(text);
    for (std::string line; std::getline(in, line);) {
      auto& row = rows.emplace_back();
      bool isQuoted = false;  // what stands in quotes may hold commas
      row.emplace_back();
      for (char sign : line) {
        isQuoted ^= sign == '"';
        sign == ',' && !isQuoted ? void(row.emplace_back()) : row.back().push_back(sign);
      }
    }
    std::string varied;
    for (size_t i = 0; i < rows.size(); ++i)
      for (size_t column = 0; column < rows[i].size(); ++column) {
        auto cell = rows[i][column];
        if (i > 0 && column > 0 && chance() % odds == 0) {
          auto& other = rows[1 + chance() % (rows.size() - 1)];
          cell = chance() % 3 == 0 || other.size() <= column ? "" : other[column];
        }
        varied += cell + (column + 1 < rows[i].size() ? "," : "\n");
      }
    files.back().text = varied;
  }
  Table::Load(files);
}
