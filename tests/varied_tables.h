#pragma once
#include <filesystem>
#include <random>
#include <sstream>

#include "engine/files.h"
#include "staticdata/table.h"

inline uint32_t Hash(std::string_view text) {  // the same on each machine
  uint32_t hash = 2166136261;
  for (unsigned char sign : text) hash = (hash ^ sign) * 16777619;
  return hash;
}
// The sample world's tables with one cell in `odds` changed to what stands in its column elsewhere, or to nothing: other servers'
// tables say what these never do. Keys stay, and so do the game's constants and what opens when. Each cell has luck of its own,
// by its row's key, so a new row leaves nearly all others as they were.
inline void LoadVariedTables(uint32_t seed, unsigned odds) {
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
        std::seed_seq place{seed, Hash(name), Hash(rows[i][0]), static_cast<uint32_t>(column)};
        std::minstd_rand chance(place);
        if (i > 0 && column > 0 && chance() % odds == 0) {
          auto luck = [pick = chance()](auto& row) { return Hash(row[0]) * (2 * pick + 1); };
          auto& other = *std::ranges::max_element(rows.begin() + 1, rows.end(), {}, luck);
          cell = chance() % 3 == 0 || other.size() <= column ? "" : other[column];
        }
        varied += cell + (column + 1 < rows[i].size() ? "," : "\n");
      }
    files.back().text = varied;
  }
  Table::Load(files);
}
