#pragma once
#include <array>
#include <charconv>
#include <functional>
#include <map>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "core/names.h"
#include "engine/log.h"
#include "engine/object.h"

// A static table is a plain struct, its columns in authored order and the key first, and two lines:
//   using HeroTemplateVODataCenter = StaticTable<HeroTemplateVO>;   // in the header
//   TABLE(HeroTemplateVO);                                          // in the .cpp
// Rows are read-only and live as long as the process: a reload retires the old ones.

// A row of a table, or none.
template <class T>
struct Row {
  const T* row = nullptr;
  Row() = default;
  Row(const T* row) : row(row) {}
  explicit operator bool() const { return row; }
  const T* operator->() const { return row ? row : throw EmptyUse("empty Row"); }
  const T& operator*() const { return *operator->(); }
  bool operator==(const Row&) const = default;
};

// A column that names a text of the language files.
using TextKey = std::string;

// A text that a template parameter can hold.
template <size_t N>
struct ColumnName {
  char text[N]{};
  constexpr ColumnName(const char (&from)[N]) { std::copy_n(from, N, text); }
};
// Columns that repeat as a group: Slots<RewardSlot, 6, "rewardType#", "rewardId#", "rewardNum#"> reads rewardType1, rewardId1, ...
// Each name fills the cell of T at its place, also in a record inside T; # stands for the number, which counts from 1.
template <class T, size_t N, ColumnName... Names>
struct Slots : std::array<T, N> {
  constexpr Slots() : std::array<T, N>{} {}  // g++ 12 breaks down over a group with texts without it
};

namespace Table {
// Where a column lies in a row, and how its text is read; false when the text is no such value.
struct Column {
  std::string name;
  size_t offset;
  bool (*read)(void* place, std::string_view text);
};

template <class T>
constexpr bool isSlots = false;
template <class T, size_t N, ColumnName... Names>
constexpr bool isSlots<Slots<T, N, Names...>> = true;

template <class T>
constexpr bool isList = false;
template <class T>
constexpr bool isList<std::vector<T>> = true;

// Lists are written 1|2|3, lists of records 8,50001,2|1,0,100.
template <class T>
bool ReadText(void* place, std::string_view text) {
  T& to = *static_cast<T*>(place);
  if constexpr (std::is_same_v<T, std::string>) return to = text, true;
  else if constexpr (std::is_same_v<T, bool>) return to = text == "1" || text == "true", to || text == "0" || text == "false";
  else if constexpr (std::is_enum_v<T>) {
    std::underlying_type_t<T> number{};
    return ReadText<std::underlying_type_t<T>>(&number, text) && (to = static_cast<T>(number), true);
  } else if constexpr (std::is_arithmetic_v<T>) {
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), to);
    return error == std::errc() && end == text.data() + text.size();
  } else if constexpr (isList<T>) {
    to.clear();
    while (!text.empty()) {
      auto bar = text.find('|');
      typename T::value_type element{};
      if (!ReadText<typename T::value_type>(&element, text.substr(0, bar))) return false;
      to.push_back(std::move(element));
      text = bar == text.npos ? std::string_view() : text.substr(bar + 1);
    }
    return true;
  } else {
    bool good = true;
    boost::pfr::for_each_field(to, [&](auto& member) {
      auto comma = text.find(',');
      good = good && ReadText<std::decay_t<decltype(member)>>(&member, text.substr(0, comma));
      text = comma == text.npos ? std::string_view() : text.substr(comma + 1);
    });
    return good && text.empty();
  }
}

template <class T>
constexpr bool isCell = std::is_arithmetic_v<T> || std::is_enum_v<T> || std::is_same_v<T, std::string> || isList<T>;
template <class T, class F>
void EachCell(const T& record, F&& tell) {
  if constexpr (isCell<T>) tell(record);
  else boost::pfr::for_each_field(record, [&](const auto& member) { EachCell(member, tell); });
}
template <class T>
constexpr size_t cellCount = [] {
  if constexpr (isCell<T>) return size_t{1};
  else return []<size_t... I>(std::index_sequence<I...>) {
    return (cellCount<boost::pfr::tuple_element_t<I, T>> + ...);
  }(std::make_index_sequence<boost::pfr::tuple_size_v<T>>{});
}();

template <class T>
void Describe(const T& record, const char* base, std::vector<Column>& columns);

template <class T, size_t N, ColumnName... Names>
void DescribeSlots(const Slots<T, N, Names...>& slots, const char* base, std::vector<Column>& columns) {
  static_assert(sizeof...(Names) == cellCount<T>, "a name for each cell of the group");
  constexpr std::array<std::string_view, sizeof...(Names)> names{Names.text...};
  for (size_t i = 0; i < N; ++i) {
    size_t cell = 0;
    EachCell(slots[i], [&](const auto& place) {
      std::string name(names[cell++]);
      if (auto at = name.find('#'); at != name.npos) name.replace(at, 1, std::to_string(i + 1));
      columns.push_back({name, static_cast<size_t>(reinterpret_cast<const char*>(&place) - base), &ReadText<std::decay_t<decltype(place)>>});
    });
  }
}

// A member that is itself a record (a base, a group of columns) stands for its own columns.
template <class T>
void Describe(const T& record, const char* base, std::vector<Column>& columns) {
  size_t i = 0;
  boost::pfr::for_each_field(record, [&](const auto& member) {
    using M = std::decay_t<decltype(member)>;
    std::string_view name = Members::names<T>[i++];
    auto offset = static_cast<size_t>(reinterpret_cast<const char*>(&member) - base);
    if constexpr (isCell<M>) columns.push_back({std::string(name), offset, &ReadText<M>});
    else if constexpr (isSlots<M>) DescribeSlots(member, base, columns);
    else Describe(member, base, columns);
  });
}
template <class T>
const std::vector<Column>& ColumnsOf() {
  static const std::vector<Column> columns = [] {
    std::vector<Column> all;
    auto sample = std::make_unique<T>();
    Describe(*sample, reinterpret_cast<const char*>(sample.get()), all);
    return all;
  }();
  return columns;
}

template <class T>
int KeyOf(const T& record) {
  auto& first = boost::pfr::get<0>(record);
  if constexpr (std::is_arithmetic_v<std::decay_t<decltype(first)>>) return first;
  else return KeyOf(first);
}

// What the loader needs of a table.
struct Entry {
  std::string name;  // HeroTemplateVO
  const std::vector<Column>& (*columns)();
  void* (*addRow)();  // of the load that Begin started
  void (*begin)();
  void (*init)();
};
std::map<std::string, Entry>& All();
bool Enter(Entry entry);

struct Reference {
  std::string table, column, other;
  void (*walk)(std::function<void(int key, std::span<const int> ids)> tell);
  bool (*exists)(int id);
};
std::vector<Reference>& References();
bool EnterReference(Reference reference);
inline std::span<const int> KeysIn(const int& id) { return {&id, 1}; }
inline std::span<const int> KeysIn(const std::vector<int>& ids) { return ids; }

// Fills a table from comma-separated text whose first line names the columns. What is wrong is logged with file, line and column;
// good rows stay.
void LoadCsv(const std::string& table, std::string_view text);
}  // namespace Table

template <class T>
class StaticTable {
 public:
  // Every row in authored order, also those whose key repeats an earlier one.
  static std::span<const T* const> Rows() { return {rows_.data(), rows_.size()}; }

  static Row<T> GetTemplateVO(int id, bool must = false) {
    if (auto at = index_.find(id); at != index_.end()) return at->second;
    if (must && loaded_) Log::Error(Str("Id=", id, " isn't found in ", name_));
    return {};
  }
  static bool CheckHasID(int id) { return index_.contains(id); }
  // The first row in authored order that passes the test.
  static Row<T> First(auto&& test) {
    auto at = std::find_if(rows_.begin(), rows_.end(), [&](const T* row) { return test(*row); });
    return at == rows_.end() ? nullptr : *at;
  }
  // Enters a row that code made; nothing happens when the id is taken.
  static void AddTemplateVO(int id, T row) {
    if (!CheckHasID(id)) index_[id] = kept_.emplace_back(std::make_unique<T>(std::move(row))).get();
  }

  static Table::Entry Describe(const char* name) {
    name_ = name;
    return {name, &Table::ColumnsOf<T>, []() -> void* {
              kept_.push_back(std::make_unique<T>());
              rows_.push_back(kept_.back().get());
              return kept_.back().get();
            },
            [] { rows_.clear(), index_.clear(), loaded_ = false; }, &Init};
  }

 private:
  static void Init() {
    index_.reserve(rows_.size());
    for (auto* row : rows_)
      if (!index_.try_emplace(Table::KeyOf(*row), row).second)
        Log::Error(Str(name_, " 出现重复的ID ", Table::KeyOf(*row)));
    loaded_ = true;
  }
  static inline const char* name_ = "";  // constant: TABLE may run before other statics
  static inline std::vector<std::unique_ptr<T>> kept_;  // those of earlier loads too
  static inline std::vector<const T*> rows_;
  static inline std::unordered_map<int, const T*> index_;
  static inline bool loaded_ = false;
};

#define TABLE(T) [[maybe_unused]] static const bool table_##T = Table::Enter(StaticTable<T>::Describe(#T))

// Says that a column holds keys of another table: REFERENCE(HeroTemplateVO, skill, HeroSkillTemplateVO). The load names each row
// whose key isn't there; 0 and less mean none. The column is a number or a list of them, also one inside a group: gift.itemID.
#define REFERENCE(T, column, Other)                                                                        \
  [[maybe_unused]] static const bool UNIQUE_NAME(reference_##T##_) = Table::EnterReference(                \
      {#T, #column, #Other, [](auto tell) {                                                                \
         for (auto* row : StaticTable<T>::Rows()) tell(Table::KeyOf(*row), Table::KeysIn(row->column));    \
       }, [](int id) { return StaticTable<Other>::CheckHasID(id); }})
#define UNIQUE_NAME(name) UNIQUE_NAME_(name, __COUNTER__)
#define UNIQUE_NAME_(name, number) UNIQUE_NAME__(name, number)
#define UNIQUE_NAME__(name, number) name##number
