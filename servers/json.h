#pragma once
#include <charconv>
#include <functional>
#include <map>
#include <set>

#include "core/names.h"
#include "net/wire.h"

// Records as JSON, members by name: how the servers keep what they know. What a text lacks keeps its value, so a record may grow;
// what doesn't travel isn't kept.

// A value of a parsed text, or none.
class JsonValue {
 public:
  explicit JsonValue(const void* at = nullptr) : at_(at) {}
  explicit operator bool() const { return at_; }
  // These throw BadData when the value is of another kind.
  int64_t Whole() const;
  double Fraction() const;
  std::string Text() const;
  bool IsText() const;
  bool IsList() const;
  bool IsRecord() const;
  // Of a list or a record, in order; the elements of a list have no names.
  void Each(const std::function<void(const std::string& name, JsonValue value)>& visit) const;
  JsonValue Member(std::string_view name) const;
  std::string Json() const;  // as it would stand in a file

 private:
  const void* at_;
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

template <class T>
void Write(std::string& to, const T& from) {
  auto list = [&](char open, char close, auto& elements, auto write) {
    to += open;
    for (auto& element : elements) {
      write(element);
      to += ',';
    }
    if (to.back() == ',') to.pop_back();
    to += close;
  };
  if constexpr (std::is_same_v<T, bool>)
    to += from ? "true" : "false";
  else if constexpr (std::is_enum_v<T>)
    Write(to, static_cast<std::underlying_type_t<T>>(from));
  else if constexpr (std::is_arithmetic_v<T>) {
    char digits[32];
    to.append(digits, std::to_chars(digits, std::end(digits), from).ptr);
  } else if constexpr (std::is_same_v<T, std::string>)
    WriteText(to, from);
  else if constexpr (Wire::isPtr<T>)
    Write(to, *from);
  else if constexpr (isMap<T>)
    list('{', '}', from, [&](auto& pair) {
      if constexpr (std::is_same_v<typename T::key_type, std::string>)
        WriteText(to, pair.first);
      else
        WriteText(to, std::to_string(pair.first));
      to += ':';
      Write(to, pair.second);
    });
  else if constexpr (requires { from.begin(); })
    list('[', ']', from, [&](auto& element) { Write(to, element); });
  else {
    size_t i = 0;
    to += '{';
    boost::pfr::for_each_field(from, [&](auto& member) {
      using M = std::decay_t<decltype(member)>;
      auto name = Members::names<T>[i++];
      if constexpr (!Wire::isLocal<M> && !std::is_same_v<M, Extension>) {
        WriteText(to, name);
        to += ':';
        Write(to, member);
        to += ',';
      }
    });
    if (to.back() == ',') to.pop_back();
    to += '}';
  }
}

// A record may also be written as a list: its members in order.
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
  else if constexpr (Wire::isPtr<T>)
    Read(from, *(to = Make<typename T::element_type>()));
  else if constexpr (isMap<T>) {
    to.clear();
    from.Each([&](const std::string& name, JsonValue value) {
      if constexpr (std::is_same_v<typename T::key_type, std::string>)
        Read(value, to[name]);
      else
        Read(value, to[static_cast<typename T::key_type>(std::stoll(name))]);
    });
  } else if constexpr (isArray<T>) {
    size_t i = 0;
    from.Each([&](auto&, JsonValue value) { Read(value, to.at(i++)); });
  } else if constexpr (requires { to.begin(); }) {
    to.clear();
    from.Each([&](auto&, JsonValue value) {
      typename T::value_type element{};
      Read(value, element);
      to.insert(to.end(), std::move(element));
    });
  } else {
    std::vector<JsonValue> inOrder;
    if (from.IsList()) from.Each([&](auto&, JsonValue value) { inOrder.push_back(value); });
    size_t i = 0;
    boost::pfr::for_each_field(to, [&](auto& member) {
      using M = std::decay_t<decltype(member)>;
      size_t at = i++;
      if constexpr (!Wire::isLocal<M> && !std::is_same_v<M, Extension>) {
        auto value = !from.IsList() ? from.Member(Members::names<T>[at]) : at < inOrder.size() ? inOrder[at] : JsonValue();
        if (value) Read(value, member);
      }
    });
  }
}
}  // namespace Json
