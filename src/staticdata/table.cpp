/*
 * Fills the registered tables from comma-separated text and logs what doesn't fit. A full load
 * clears the stores, parses each file into a new block of rows by means of the table's layout,
 * runs the registered callbacks and then compares references with the finished indexes. Clearing
 * keeps the old blocks and raises the load number, so row pointers from earlier loads still point
 * to existing rows, while data derived from them can tell that it is out of date. A bad cell or
 * row is reported with its line, and reading goes on.
 */
#include "staticdata/table.h"

#include <algorithm>
#include <filesystem>
#include <fstream>

namespace Table {
namespace {
// A static inside a function, because REFERENCE registers from static initializers, whose order
// across source files isn't fixed. The first call creates the list.
std::vector<Reference>& References() {
  static std::vector<Reference> all;
  return all;
}

std::vector<void (*)()>& AtLoads() {
  static std::vector<void (*)()> all;
  return all;
}

// Splits comma-separated text into records.
struct Records {
  // A UTF-8 byte order mark would otherwise become part of the first column's name, which would
  // then match nothing.
  explicit Records(std::string_view text) : text(text.starts_with("\xEF\xBB\xBF") ? text.substr(3) : text) {}

  std::string_view text;                // the text that hasn't been read yet
  int line = 1;                         // the line where that text begins
  std::vector<std::string_view> cells;  // cells of the last record
  std::deque<std::string> undone;       // cells with doubled quotes, after the quotes were replaced

  // Reads the next record. False if text follows a closing quote; then only this line is skipped.
  bool Take() {
    cells.clear();
    undone.clear();
    size_t at = 0;
    int lines = 1;
    // Each pass reads one cell, and ++at steps over the comma, so "a," yields a second, empty
    // cell. The step also happens after the last cell, hence at - 1 below.
    for (bool more = true; more; ++at) {
      if (at < text.size() && text[at] == '"') {
        auto close = CellInQuotes(at);
        if (close == text.npos) {
          Skip(text.find('\n'));
          ++line;
          return false;
        }
        // Quoted cells may contain line breaks. Counting them keeps the line numbers of later
        // records right.
        lines += static_cast<int>(std::count(text.begin() + at, text.begin() + close, '\n'));
        at = text.substr(close + 1).starts_with('\r') ? close + 2 : close + 1;
      } else {
        auto start = at;
        while (at < text.size() && text[at] != ',' && text[at] != '\n') ++at;
        bool returned = at > start && text[at - 1] == '\r' && (at == text.size() || text[at] == '\n');
        cells.push_back(text.substr(start, at - start - returned));
      }
      more = at < text.size() && text[at] == ',';
    }
    Skip(at - 1);
    line += lines;
    return true;
  }

 private:
  // A lone \r counts only at the very end of the text; before more text it needs a \n. So "ab"c is
  // refused.
  static bool MayEndCell(std::string_view after) {
    return after.empty() || after == "\r" || after[0] == ',' || after[0] == '\n' || after.starts_with("\r\n");
  }
  void Skip(size_t end) { text.remove_prefix(end >= text.size() ? text.size() : end + 1); }

  // Adds the quoted cell that begins at `open`, and returns the position of its closing quote.
  size_t CellInQuotes(size_t open) {
    auto start = open + 1;
    std::string* parts = nullptr;
    for (size_t at = start;; at = start) {
      at = text.find('"', at);
      if (at == text.npos) return at;
      bool doubled = at + 1 < text.size() && text[at + 1] == '"';
      // Only cells with doubled quotes are copied: "a""b" is appended as a" and then b. The other
      // cells are views into the text. Growing a deque doesn't move its strings, so views of
      // earlier copies stay valid until the next Take.
      if (doubled && !parts) parts = &undone.emplace_back();
      if (parts) parts->append(text, start, at - start + doubled);
      if (!doubled && !MayEndCell(text.substr(at + 1))) return text.npos;
      if (!doubled) {
        cells.push_back(parts ? *parts : text.substr(start, at - start));
        return at;
      }
      start = at + 2;
    }
  }
};

template <class Names>
std::string Joined(const Names& names) {
  std::string all;
  for (auto& name : names) (all += all.empty() ? "" : ", ") += name;
  return all;
}

// Leaves kept alone, since a Row may still point there. Rows from AddTemplateVO leave the index
// too. The new load number makes RowsBy build its index again.
void Clear(Store& store) {
  store.rows = nullptr;
  store.count = 0;
  store.index.clear();
  store.lines.clear();
  ++store.load;
}

const Layout& LayoutOf(Store& store) {
  if (store.layout.columns.empty()) store.layout = store.describe();
  return store.layout;
}

// Searches the index, so rows added by AddTemplateVO count as existing. If the other table isn't
// registered, each positive id is reported.
void CheckTargets(const Store& store, size_t row, const std::string& column, std::string_view other, std::span<const int> ids) {
  auto at = All().find(other);
  for (int id : ids)
    if (id > 0 && (at == All().end() || !at->second->index.contains(id)))
      Log::Error(Str(store.name, ".csv:", store.lines[row], ": ", column, ": there is no ", id, " in ", other));
}
void CheckReferences() {
  for (auto& reference : References()) {
    // Throws if the referring table was never registered with TABLE.
    auto& store = *All().at(reference.table);
    for (size_t i = 0; i < store.count; ++i)
      CheckTargets(store, i, reference.column, reference.other, reference.keys(store.rows + i * store.rowSize));
  }
  // Here the row's own values decide which table is meant; an empty table name means there is
  // nothing to check.
  for (auto& [name, store] : All())
    for (auto& link : LayoutOf(*store).links)
      for (size_t i = 0; i < store->count; ++i)
        if (auto target = link.target(store->rows + i * store->rowSize + link.offset); !target.table.empty())
          CheckTargets(*store, i, LayoutOf(*store).columns[link.column].name, target.table, {&target.id, 1});
}
}  // namespace

std::map<std::string, Store*, std::less<>>& All() {
  static std::map<std::string, Store*, std::less<>> all;
  return all;
}
void Layout::Add(std::string_view name, const void* place, bool (*read)(void*, std::string_view), bool isTextKey) {
  std::string column(names ? *names++ : name);
  // With number 3, itemID# becomes itemID3.
  if (auto at = column.find('#'); names && at != column.npos) column.replace(at, 1, std::to_string(number));
  columns.push_back({std::move(column), static_cast<size_t>(static_cast<const char*>(place) - base), read, isTextKey});
}
void Layout::Add(const void* group, Target (*target)(const void*)) {
  // columns.size() is the index of the column added next, so errors name the first column that
  // follows this call.
  links.push_back({columns.size(), static_cast<size_t>(static_cast<const char*>(group) - base), target});
}

bool EnterReference(Reference reference) {
  References().push_back(std::move(reference));
  return true;
}

bool AtLoad(void (*run)()) {
  AtLoads().push_back(run);
  return true;
}

const void* Store::Find(int id, bool must) const {
  if (auto at = index.find(id); at != index.end()) return at->second;
  // Before the first load a missing row isn't logged.
  if (must && load) Log::Error(Str("Id=", id, " isn't found in ", name));
  return nullptr;
}

// Some tables separate the numbers of a list by #, like 0#1.
static bool Read(const Column& column, void* place, std::string_view cell) {
  // The cell is tried unchanged first, so a column that accepts # keeps it.
  if (column.read(place, cell)) return true;
  std::string usual(cell);
  std::ranges::replace(usual, '#', '|');
  return usual != cell && column.read(place, usual);
}
// Reads the valid parts of a list. The others become 0, so that positions stay: 1|x|3 is read as 1|0|3.
static void ReadRest(const Column& column, void* place, std::string_view cell) {
  // For 1|x|3 this becomes 1||3: the bad piece is dropped but its separator stays.
  std::string rest;
  for (size_t at = 0, end = 0; end != cell.npos; at = end + 1) {
    end = cell.find('|', at);
    auto piece = cell.substr(at, end - at);
    if (column.read(place, piece)) rest += piece;
    if (end != cell.npos) rest += '|';
  }
  // The trials above wrote single pieces to the same place, so the whole list has to be read last.
  column.read(place, rest);
}

void LoadCsv(const std::string& table, std::string_view text) {
  auto found = All().find(table);
  if (found == All().end()) return Log::Error(Str(table, ".csv: there is no such table"));
  auto& store = *found->second;
  Clear(store);

  auto& columns = LayoutOf(store).columns;
  Records records(text);
  records.Take();
  // Maps positions in the file to columns of the layout, so files may order their columns freely.
  // Null marks a column to skip.
  std::vector<const Column*> order;
  std::set<std::string_view> missing, unread;
  for (auto& column : columns) missing.insert(column.name);
  for (auto name : records.cells) {
    auto at = std::find_if(columns.begin(), columns.end(), [&](auto& column) { return column.name == name; });
    order.push_back(at == columns.end() ? nullptr : &*at);
    if (!missing.erase(name)) unread.insert(name);
  }
  if (!missing.empty()) Log::Error(Str(table, ".csv:1: missing columns: ", Joined(missing)));
  if (!unread.empty()) Log::Info(Str(table, ".csv:1: columns that nothing reads: ", Joined(unread)));

  // An upper bound: each record but the last uses up at least one line break. The block never
  // grows, so pointers to its rows stay valid.
  auto& rows = store.kept.emplace_back(store.make(std::count(records.text.begin(), records.text.end(), '\n') + 1));
  store.rows = static_cast<char*>(rows.get());
  while (!records.text.empty()) {
    // Taken before Take, which moves on to the line after the record.
    int line = records.line;
    auto report = [&](auto... what) { Log::Error(Str(table, ".csv:", line, ": ", what...)); };
    if (!records.Take()) {
      report("a quote isn't closed; the row is left out");
      continue;
    }
    auto& cells = records.cells;
    if (cells.size() == 1 && cells[0].empty()) continue;
    if (cells.size() != order.size()) {
      report(cells.size(), " cells for ", order.size(), " columns; the row is left out");
      continue;
    }
    // A row is claimed only after the cell count fits, so rejected records leave no gaps and lines
    // stays parallel to the rows.
    auto* row = static_cast<char*>(rows.get()) + store.count++ * store.rowSize;
    // An empty cell keeps the default from the row's struct.
    for (size_t i = 0; i < cells.size(); ++i)
      if (order[i] && !cells[i].empty() && !Read(*order[i], row + order[i]->offset, cells[i])) {
        report(order[i]->name, " can't be \"", cells[i], "\"");
        if (cells[i].find('|') != cells[i].npos) ReadRest(*order[i], row + order[i]->offset, cells[i]);
      }
    store.lines.push_back(line);
    int key;
    std::memcpy(&key, row + columns[0].offset, sizeof key);
    // The first row with a key stays in the index; later ones can be reached only through Rows and
    // RowsBy.
    if (!store.index.try_emplace(key, row).second && !store.keysRepeat) report(table, " 出现重复的ID ", key);
  }
}

void Load(const std::vector<File>& files) {
  // Otherwise a table whose file is gone would keep the rows of the previous load.
  for (auto& [name, store] : All()) Clear(*store);
  for (auto& file : files) LoadCsv(file.name, file.text);
  // Runs before the check, so that rows added by the callbacks can be targets of references.
  for (auto* run : AtLoads()) run();
  CheckReferences();
  size_t tables = 0, rows = 0;
  for (auto& [name, store] : All()) {
    tables += store->count > 0;
    rows += store->count;
  }
  Log::Info(Str("static data: ", rows, " rows in ", tables, " of ", All().size(), " tables"));
}

void LoadAll(const std::string& folder) {
  std::vector<File> files;
  std::error_code error;
  for (auto& entry : std::filesystem::directory_iterator(folder, error))
    if (entry.path().extension() == ".csv") {
      std::ifstream in(entry.path(), std::ios::binary);
      files.push_back({entry.path().stem(), {std::istreambuf_iterator<char>(in), {}}});
    }
  if (error) Log::Error(Str(folder, ": ", error.message()));
  // Directory order is unspecified; sorting makes the order of the messages repeatable.
  std::sort(files.begin(), files.end(), [](auto& a, auto& b) { return a.name < b.name; });
  Load(files);
}
}  // namespace Table
