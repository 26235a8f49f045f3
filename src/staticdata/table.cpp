#include "staticdata/table.h"

std::map<std::string, Table::Entry>& Table::All() {
  static std::map<std::string, Entry> all;
  return all;
}
bool Table::Enter(Entry entry) {
  auto name = entry.name;
  return All().try_emplace(name, std::move(entry)).second;
}
std::vector<Table::Reference>& Table::References() {
  static std::vector<Reference> all;
  return all;
}
bool Table::EnterReference(Reference reference) { return References().push_back(std::move(reference)), true; }

namespace {
// The cells of one record, quotes undone; moves `text` behind it. Lines inside quotes belong to their cell.
std::vector<std::string> TakeRecord(std::string_view& text, int& line) {
  std::vector<std::string> cells(1);
  bool quoted = false;
  size_t i = 0;
  for (; i < text.size(); ++i) {
    char c = text[i];
    if (c == '\n') ++line;
    if (quoted) {
      if (c != '"') cells.back() += c;
      else if (i + 1 < text.size() && text[i + 1] == '"') cells.back() += text[++i];
      else quoted = false;
    } else if (c == '"') quoted = true;
    else if (c == ',') cells.emplace_back();
    else if (c == '\n') break;
    else if (c != '\r') cells.back() += c;
  }
  text.remove_prefix(std::min(i + 1, text.size()));
  return cells;
}
}  // namespace

void Table::LoadCsv(const std::string& table, std::string_view text) {
  auto at = All().find(table);
  if (at == All().end()) return Log::Error(Str(table, ".csv: there is no such table"));
  auto& entry = at->second;
  auto& columns = entry.columns();
  int line = 1;
  std::vector<const Column*> order;
  std::set<const Column*> missing;
  for (auto& column : columns) missing.insert(&column);
  for (auto& name : TakeRecord(text, line)) {
    auto found = std::find_if(columns.begin(), columns.end(), [&](auto& column) { return column.name == name; });
    order.push_back(found == columns.end() ? nullptr : &*found);
    if (!order.back()) Log::Warning(Str(table, ".csv: unknown column ", name));
    missing.erase(order.back());
  }
  for (auto* column : missing) Log::Error(Str(table, ".csv: column ", column->name, " is missing"));
  entry.begin();
  while (!text.empty()) {
    int at = line;
    auto cells = TakeRecord(text, line);
    if (cells.size() == 1 && cells[0].empty()) continue;
    if (cells.size() != order.size()) {
      Log::Error(Str(table, ".csv:", at, ": ", cells.size(), " cells for ", order.size(), " columns; the row is left out"));
      continue;
    }
    auto* row = static_cast<char*>(entry.addRow());
    for (size_t i = 0; i < cells.size(); ++i)
      if (order[i] && !cells[i].empty() && !order[i]->read(row + order[i]->offset, cells[i]))
        Log::Error(Str(table, ".csv:", at, ": ", order[i]->name, " can't be \"", cells[i], "\""));
  }
  entry.init();
}
