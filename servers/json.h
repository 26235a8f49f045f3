#pragma once
#include <charconv>
#include <map>
#include <set>

#include "core/names.h"
#include "net/wire.h"

// Reads and writes records as JSON, with their members by name. This is how the servers store their data. Members that a text
// lacks keep their value, so records can get new ones. Members that aren't sent in messages aren't stored.

// A value in a parsed text, or an empty one.
struct JsonPart;
class JsonValue {
 public:
  explicit JsonValue(const void* at = nullptr) : at_(at) {}
  explicit operator bool() const { return at_; }
  // These functions throw BadData if the value has another type.
  int64_t Whole() const;
  double Fraction() const;
  std::string Text() const;
  bool IsText() const;
  bool IsList() const;
  bool IsRecord() const;
  std::vector<JsonPart> Parts() const;  // the elements of a list or a record, in order
  JsonValue Member(std::string_view name) const;
  std::string Json() const;  // the value as JSON text

 private:
  const void* at_;
};
struct JsonPart {
  std::string_view name;  // empty in lists
  JsonValue value;
};

class JsonDocument {
 public:
  explicit JsonDocument(std::string_view text);  // throws BadData
  JsonValue Root() const { return JsonValue(held_.get()); }

 private:
  std::shared_ptr<void> held_;
};

namespace Json {
template <class T>
constexpr bool isMap = false;
template <class K, class V>
constexpr bool isMap<std::map<K, V>> = true;
template <class T>
constexpr bool isArray = false;
template <class T, size_t N>
constexpr bool isArray<std::array<T, N>> = true;

void WriteText(std::string& to, std::string_view text);
void Close(std::string& to, char with);  // ends a list or a record; `to` has a comma after each element

// A member of a record. All records share the code for reading and writing; the compiler only creates this list for each type.
struct Member {
  std::string_view name;
  size_t offset;
  void (*write)(std::string& to, const void* member);
  void (*read)(JsonValue from, void* member);  // null: it isn't stored
};
void WriteRecord(std::string& to, const void* record, const std::vector<Member>& members);
void ReadRecord(JsonValue from, void* record, const std::vector<Member>& members);
template <class T>
const std::vector<Member>& MembersOf();

template <class T>
void Write(std::string& to, const T& from) {
  if constexpr (std::is_same_v<T, bool>)
    to += from ? "true" : "false";
  else if constexpr (std::is_enum_v<T>)
    Write(to, static_cast<std::underlying_type_t<T>>(from));
  else if constexpr (std::is_arithmetic_v<T>) {
    char digits[32];
    to.append(digits, std::to_chars(digits, std::end(digits), from).ptr);
  } else if constexpr (std::is_same_v<T, std::string>)
    WriteText(to, from);
  else if constexpr (Wire::isRunningTime<T>)
    Write(to, from.told);
  else if constexpr (Wire::isPtr<T>)
    Write(to, *from);
  else if constexpr (isMap<T>) {
    to += '{';
    for (auto& [key, value] : from) {
      if constexpr (std::is_same_v<typename T::key_type, std::string>)
        WriteText(to, key);
      else
        WriteText(to, std::to_string(key));
      to += ':';
      Write(to, value);
      to += ',';
    }
    Close(to, '}');
  } else if constexpr (requires { from.begin(); }) {
    to += '[';
    for (auto& element : from) {
      Write(to, element);
      to += ',';
    }
    Close(to, ']');
  } else
    WriteRecord(to, &from, MembersOf<T>());
}

// Reads a record. It may also be written as a list of its members.
template <class T>
void Read(JsonValue from, T& to) {
  if constexpr (std::is_floating_point_v<T>)
    to = static_cast<T>(from.Fraction());
  else if constexpr (std::is_arithmetic_v<T> || std::is_enum_v<T>) {
    int64_t whole = from.Whole();
    to = static_cast<T>(whole);
    if (static_cast<int64_t>(to) != whole) throw BadData("a number is too large for its place");
  } else if constexpr (std::is_same_v<T, std::string>)
    to = from.Text();
  else if constexpr (Wire::isRunningTime<T>)
    to = T(from.Whole());
  else if constexpr (Wire::isPtr<T>)
    Read(from, *(to = Make<typename T::element_type>()));
  else if constexpr (isMap<T>) {
    to.clear();
    for (auto& [name, value] : from.Parts())
      if constexpr (std::is_same_v<typename T::key_type, std::string>)
        Read(value, to[std::string(name)]);
      else
        Read(value, to[static_cast<typename T::key_type>(std::stoll(std::string(name)))]);
  } else if constexpr (isArray<T>) {
    size_t i = 0;
    for (auto& part : from.Parts()) Read(part.value, to.at(i++));
  } else if constexpr (requires { to.begin(); }) {
    to.clear();
    for (auto& part : from.Parts()) {
      typename T::value_type element{};
      Read(part.value, element);
      to.insert(to.end(), std::move(element));
    }
  } else
    ReadRecord(from, &to, MembersOf<T>());
}

template <class M>
Member MemberOf(std::string_view name, size_t offset) {
  if constexpr (Wire::isLocal<M> || std::is_same_v<M, Extension>)
    return {name, offset, nullptr, nullptr};
  else
    return {name, offset, [](std::string& to, const void* member) { Write(to, *static_cast<const M*>(member)); },
            [](JsonValue from, void* member) { Read(from, *static_cast<M*>(member)); }};
}
template <class T>
const std::vector<Member>& MembersOf() {
  static const auto members = [] {
    std::vector<Member> members;
    members.reserve(boost::pfr::tuple_size_v<T>);
    auto record = std::make_unique<T>();  // an object, from which the members' offsets are calculated
    boost::pfr::for_each_field(*record, [&](auto& member) {
      size_t offset = reinterpret_cast<char*>(&member) - reinterpret_cast<char*>(record.get());
      members.push_back(MemberOf<std::decay_t<decltype(member)>>(Members::Names<T>()[members.size()], offset));
    });
    return members;
  }();
  return members;
}
}  // namespace Json
