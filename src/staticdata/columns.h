#pragma once
#include <array>
#include <boost/pfr.hpp>
#include <charconv>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "core/names.h"
#include "engine/enum_names.h"

// The columns of a static table are the members of its row type: numbers, enumerations, texts, lists, and the types below. A
// member that is itself a record (a base, columns that belong together) stands for its own columns. An enumeration is written as
// a number, or by name where `constexpr bool IsWrittenByName(EffectPoint)` says so.

// A column that names a text of the language files.
struct TextKey : std::string {
  using std::string::string;
};

// A text that a template parameter can hold.
template <size_t N>
struct ColumnName {
  char text[N]{};
  constexpr ColumnName(const char (&from)[N]) { std::copy_n(from, N, text); }
};
// Columns that repeat: Slots<RewardSlot, 6, "rewardType#", "rewardId#", "rewardNum#"> reads rewardType1, rewardId1, ... Each name
// fills the cell of T at its place, also in a record inside T; # stands for the number, which counts from 1.
template <class T, size_t N, ColumnName... Names>
struct Slots : std::array<T, N> {
  constexpr Slots() : std::array<T, N>{} {}  // g++ 12 breaks down over a group with texts without it
};

// Columns that belong together, named like those of Slots: Columns<RewardSlot, "sellType", "sellID", "price"> is a RewardSlot.
template <class T, ColumnName... Names>
struct Columns : T {};

// A number that code divides by: the load refuses 0, and the default stays.
template <class T, T Default>
struct Divisor {
  T value = Default;
  operator T() const { return value; }
};

namespace Table {
// What a record names: the row `id` of another table. A group of columns with `Table::Target Target() const` is checked at the
// load wherever it stands; for single columns see REFERENCE. No table, or an id of 0 and less, means none.
struct Target {
  std::string_view table;
  int id = 0;
};

// Where a column lies in a row, and how its text is read; false when the text is no such value.
struct Column {
  std::string name;
  size_t offset;
  bool (*read)(void* place, std::string_view text);
  bool isTextKey;
};
struct Link {
  size_t column;  // the group's first
  size_t offset;
  Target (*target)(const void* place);
};
struct Layout {
  std::vector<Column> columns;
  std::vector<Link> links;

  // While it is made from a row
  const char* base = nullptr;
  const std::string_view* names = nullptr;  // of the next cells, where their group names them itself,
  int number = 0;                           // with # for this
  void Add(std::string_view name, const void* place, bool (*read)(void*, std::string_view), bool isTextKey);
  void Add(const void* group, Target (*target)(const void*));
};

template <class T>
constexpr bool isDivisor = false;
template <class T, T Default>
constexpr bool isDivisor<Divisor<T, Default>> = true;
template <class T>
constexpr bool isList = false;
template <class T>
constexpr bool isList<std::vector<T>> = true;
template <class T>
constexpr bool isText = std::is_base_of_v<std::string, T>;
template <class T>
constexpr bool isCell = std::is_arithmetic_v<T> || std::is_enum_v<T> || isText<T> || isList<T> || isDivisor<T>;

// Numbers in a list stand between | , or ; and texts between |. Records and lists in a list stand between | or ; and have commas
// inside: 8,50001,2|1,0,100. A part that is left empty keeps its default, as an empty cell does.
template <class T>
bool ReadText(void* place, std::string_view text) {
  T& to = *static_cast<T*>(place);
  if constexpr (isText<T>) {
    to.assign(text);
    return true;
  } else if constexpr (std::is_same_v<T, bool>) {
    to = text == "1" || text == "true";
    return to || text == "0" || text == "false";
  } else if constexpr (requires { IsWrittenByName(T()); })
    return EnumNames::Find(text, to);
  else if constexpr (std::is_enum_v<T>) {
    std::underlying_type_t<T> number{};
    return ReadText<std::underlying_type_t<T>>(&number, text) && (to = static_cast<T>(number), true);
  } else if constexpr (std::is_arithmetic_v<T>) {
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), to);
    return error == std::errc() && end == text.data() + text.size();
  } else if constexpr (isDivisor<T>) {
    decltype(to.value) number = 0;
    return ReadText<decltype(number)>(&number, text) && number != 0 && (to.value = number, true);
  } else if constexpr (isList<T>) {
    using Part = typename T::value_type;
    const char* separators = isText<Part> ? "|" : std::is_arithmetic_v<Part> || std::is_enum_v<Part> ? "|,;" : "|;";
    to.clear();
    for (size_t at = 0, end = 0; end != text.npos; at = end + 1) {
      end = text.find_first_of(separators, at);
      Part part{};
      if (auto piece = text.substr(at, end - at); !piece.empty() && !ReadText<Part>(&part, piece)) return false;
      to.push_back(std::move(part));
    }
    return true;
  } else {
    bool good = std::count(text.begin(), text.end(), ',') + 1 == boost::pfr::tuple_size_v<T>;
    boost::pfr::for_each_field(to, [&](auto& member) {
      auto piece = text.substr(0, text.find(','));
      good = good && (piece.empty() || ReadText<std::decay_t<decltype(member)>>(&member, piece));
      text.remove_prefix(std::min(piece.size() + 1, text.size()));
    });
    return good;
  }
}

template <class T>
constexpr size_t cellCount = [] {
  if constexpr (isCell<T>)
    return size_t{1};
  else
    return []<size_t... I>(std::index_sequence<I...>) { return (cellCount<boost::pfr::tuple_element_t<I, T>> + ...); }
  (std::make_index_sequence<boost::pfr::tuple_size_v<T>>{});
}();

// Adds the columns of a record to the layout, those of its groups among them.
template <class T>
void Describe(const T& record, Layout& layout) {
  if constexpr (requires { record.Target(); })
    layout.Add(&record, [](const void* place) { return static_cast<const T*>(place)->Target(); });
  size_t i = 0;
  boost::pfr::for_each_field(record, [&](const auto& member) { DescribeMember(Members::Names<T>()[i++], member, layout); });
}
template <class T>
void DescribeMember(std::string_view name, const T& member, Layout& layout) {
  if constexpr (isCell<T>)
    layout.Add(name, &member, &ReadText<T>, std::is_same_v<T, TextKey>);
  else
    Describe(member, layout);
}
template <ColumnName... Names, class T>
void DescribeNamed(const T& group, int number, Layout& layout) {
  static_assert(sizeof...(Names) == cellCount<T>, "a name for each cell of the group");
  static constexpr std::string_view names[] = {Names.text...};
  layout.names = names;
  layout.number = number;
  DescribeMember("", group, layout);
  layout.names = nullptr;
}
template <class T, size_t N, ColumnName... Names>
void DescribeMember(std::string_view, const Slots<T, N, Names...>& slots, Layout& layout) {
  for (size_t i = 0; i < N; ++i) DescribeNamed<Names...>(slots[i], static_cast<int>(i) + 1, layout);
}
template <class T, ColumnName... Names>
void DescribeMember(std::string_view, const Columns<T, Names...>& columns, Layout& layout) {
  DescribeNamed<Names...>(static_cast<const T&>(columns), 0, layout);
}
template <class T>
Layout LayoutOf() {
  auto sample = std::make_unique<T>();
  Layout layout;
  layout.base = reinterpret_cast<const char*>(sample.get());
  Describe(*sample, layout);
  return layout;
}
}  // namespace Table
