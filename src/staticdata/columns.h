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
// member that is itself a struct (a base class, or columns that belong together) adds its own members as columns. Cells hold an
// enumeration's number, or its name if `constexpr bool IsWrittenByName(EffectPoint)` returns true.

// A column with the key of a text in the language files.
struct TextKey : std::string {
  using std::string::string;
};

// A text that can be a template argument.
template <size_t N>
struct ColumnName {
  char text[N]{};
  constexpr ColumnName(const char (&from)[N]) { std::copy_n(from, N, text); }
};
// Repeated columns: Slots<RewardSlot, 6, "rewardType#", "rewardId#", "rewardNum#"> reads rewardType1, rewardId1 and so on. #
// stands for the number, counted from 1. The names belong to the members of T in their order, also to those of structs inside T.
template <class T, size_t N, ColumnName... Names>
struct Slots : std::array<T, N> {
  constexpr Slots() : std::array<T, N>{} {}  // g++ 12 crashes without it when T holds texts
};

// Columns that belong together and have names of their own: Columns<RewardSlot, "sellType", "sellID", "price"> is a RewardSlot.
template <class T, ColumnName... Names>
struct Columns : T {};

// A number that the code divides by. Loading reports a 0 and keeps the default.
template <class T, T Default>
struct Divisor {
  T value = Default;
  operator T() const { return value; }
};

namespace Table {
// A reference to the row `id` of another table. If a struct has `Table::Target Target() const`, loading checks that the row
// exists; for single columns use REFERENCE. An empty table name, or an id of 0 or less, means no reference.
struct Target {
  std::string_view table;
  int id = 0;
};

// A column's position in the row type, and the function that reads a cell. The function returns false if the text is invalid.
struct Column {
  std::string name;
  size_t offset;
  bool (*read)(void* place, std::string_view text);
  bool isTextKey;
};
struct Link {
  size_t column;  // the struct's first column
  size_t offset;
  Target (*target)(const void* place);
};
struct Layout {
  std::vector<Column> columns;
  std::vector<Link> links;

  // Used while the layout is built:
  const char* base = nullptr;
  const std::string_view* names = nullptr;  // names of the following columns, if Slots or Columns sets them
  int number = 0;                           // the number that replaces #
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

// Lists of numbers are separated by | , or ; and lists of texts by |. Lists of structs or lists are separated by | or ; with
// commas inside: 8,50001,2|1,0,100. An empty part keeps its default, like an empty cell.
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

// Adds a struct's columns to the layout, including those of nested structs.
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
