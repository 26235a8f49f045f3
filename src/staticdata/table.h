#pragma once
#include <functional>
#include <map>
#include <memory>
#include <ranges>
#include <span>
#include <tuple>
#include <unordered_map>

#include "engine/log.h"
#include "engine/object.h"
#include "engine/unique_name.h"
#include "staticdata/columns.h"

// A static table is a plain struct, with the columns in their order and the key first, and two lines:

// A row of a table, or an empty reference.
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

namespace Table {
template <class T>
consteval bool KeyIsInt() {
  using First = boost::pfr::tuple_element_t<0, T>;
  if constexpr (isCell<First>)
    return std::is_same_v<First, int> || (std::is_enum_v<First> && sizeof(First) == sizeof(int));
  else
    return KeyIsInt<First>();
}

// A table, independent of the type of its rows.
struct Store {
  std::string name;  // for example HeroTemplateVO
  Layout (*describe)() = nullptr;
  Layout layout;  // created when it is first needed
  std::shared_ptr<void> (*make)(size_t count) = nullptr;
  size_t rowSize = 0;
  bool keysRepeat = false;

  const char* rows = nullptr;
  size_t count = 0;
  std::unordered_map<int, const void*> index;
  std::vector<int> lines;                   // the line of each row in its file
  std::vector<std::shared_ptr<void>> kept;  // the rows, including those of earlier loads
  int load = 0;

  const void* Find(int id, bool must) const;
};
std::map<std::string, Store*, std::less<>>& All();

template <class T>
Store& StoreOf() {
  static Store store;
  return store;
}
template <class T>
bool Enter(const char* name) {
  static_assert(KeyIsInt<T>(), "the first column is the key, a number");
  auto& store = StoreOf<T>();
  store.name = name;
  store.describe = &LayoutOf<T>;
  store.make = [](size_t count) { return std::shared_ptr<void>(std::shared_ptr<T[]>(new T[count])); };
  store.rowSize = sizeof(T);
  store.keysRepeat = requires { T::keysRepeat; };
  return All().emplace(name, &store).second;
}

// A column that holds keys of another table. See REFERENCE.
struct Reference {
  std::string table, column, other;
  std::span<const int> (*keys)(const void* row);
};
bool EnterReference(Reference reference);
inline std::span<const int> KeysIn(const int& id) { return {&id, 1}; }
inline std::span<const int> KeysIn(std::span<const int> ids) { return ids; }

// Fills a table from comma-separated text. The first line names the columns. Errors are logged with file, line and column; valid
// rows are kept.
void LoadCsv(const std::string& table, std::string_view text);

// Fills all tables and checks their references. A table without a file stays empty.
struct File {
  std::string name;  // for example HeroTemplateVO
  std::string text;
};
void Load(const std::vector<File>& files);
bool AtLoad(void (*run)());               // calls `run` after each load, before the references are checked
void LoadAll(const std::string& folder);  // from the .csv files of a folder
}  // namespace Table

template <class T>
class StaticTable {
 public:
  // All rows in the order of the file, including those with a repeated key: for (auto* row : Rows()).
  static auto Rows() {
    auto* first = reinterpret_cast<const T*>(Data().rows);
    return std::views::iota(first, first + Data().count);
  }
  static Row<T> GetTemplateVO(int id, bool must = false) { return static_cast<const T*>(Data().Find(id, must)); }
  static bool CheckHasID(int id) { return Data().index.contains(id); }
  // The first row for which the test is true. For a search by columns see RowsBy.
  static Row<T> First(auto&& test) {
    for (auto* row : Rows())
      if (test(*row)) return row;
    return {};
  }
  // Adds a row made by code, which can only be found by its id. Does nothing if the id exists.
  static void AddTemplateVO(int id, T row) {
    if (!CheckHasID(id)) Data().index[id] = Data().kept.emplace_back(std::make_shared<T>(std::move(row))).get();
  }
  // Changes with each load, so that data built from the rows can be built again.
  static int LoadNumber() { return Data().load; }

 private:
  static Table::Store& Data() { return Table::StoreOf<T>(); }
};

// Finds rows by columns other than the key, without searching the whole table. The rows are in the order of the table.
//   RowsBy<&GMTemplateVO::wave>::All(10101)
//   RowsBy<&RefineTemplateVO::grade, &RefineTemplateVO::refineLv>::First(2, 10)
template <auto... Columns>
class RowsBy {
  template <class T, class C>
  static T RowOf(C T::*);
  template <class T, class C>
  static C CellOf(C T::*);
  using T = std::tuple_element_t<0, std::tuple<decltype(RowOf(Columns))...>>;
  using Cells = std::tuple<decltype(CellOf(Columns))...>;

 public:
  // Valid until the next load.
  static const std::vector<Row<T>>& All(decltype(CellOf(Columns))... cells) {
    static const std::vector<Row<T>> none;
    auto& index = Index();
    auto at = index.find(Cells(cells...));
    return at == index.end() ? none : at->second;
  }
  static Row<T> First(decltype(CellOf(Columns))... cells) {
    auto& all = All(cells...);
    return all.empty() ? Row<T>() : all[0];
  }

 private:
  static auto& Index() {
    static std::map<Cells, std::vector<Row<T>>> index;
    static int load = 0;
    if (load != StaticTable<T>::LoadNumber()) {
      load = StaticTable<T>::LoadNumber();
      index.clear();
      for (auto* row : StaticTable<T>::Rows()) index[Cells(row->*Columns...)].push_back(row);
    }
    return index;
  }
};

// If keys of a table may repeat, its row type declares `static constexpr bool keysRepeat = true;`. For other tables loading
// reports repeated keys.
#define TABLE(T) [[maybe_unused]] static const bool table_##T = Table::Enter<T>(#T)

// Declares that a column holds keys of another table: REFERENCE(HeroTemplateVO, skill, HeroSkillTemplateVO). Loading reports rows
// whose key doesn't exist there; 0 and negative numbers mean none. The column may hold one number or several, and may belong to a
// nested struct: gift.itemID.
#define REFERENCE(T, column, Other)                                                         \
  [[maybe_unused]] static const bool UNIQUE_NAME(reference_##T##_) = Table::EnterReference( \
      {#T, #column, #Other, [](const void* row) { return Table::KeysIn(static_cast<const T*>(row)->column); }})
