#include "servers/json.h"

#include <nlohmann/json.hpp>

using Value = nlohmann::ordered_json;

namespace {
const Value& In(const void* at) {
  if (!at) throw BadData("a value is missing");
  return *static_cast<const Value*>(at);
}
template <class F>
auto Checked(F&& read) {
  try {
    return read();
  } catch (const Value::exception& error) { throw BadData(error.what()); }
}
}  // namespace

JsonDocument::JsonDocument(std::string_view text)
    : held_(Checked([&] { return std::make_shared<Value>(Value::parse(text, nullptr, true, true)); })) {}

int64_t JsonValue::Whole() const {
  return Checked([&] { return In(at_).is_boolean() ? In(at_).get<bool>() : In(at_).get<int64_t>(); });
}
double JsonValue::Fraction() const {
  return Checked([&] { return In(at_).get<double>(); });
}
std::string JsonValue::Text() const {
  return Checked([&] { return In(at_).get<std::string>(); });
}
bool JsonValue::IsText() const { return In(at_).is_string(); }
bool JsonValue::IsList() const { return In(at_).is_array(); }
bool JsonValue::IsRecord() const { return In(at_).is_object(); }
std::string JsonValue::Json() const { return In(at_).dump(); }

void JsonValue::Each(const std::function<void(const std::string&, JsonValue)>& visit) const {
  if (!IsList() && !IsRecord()) throw BadData("a list or a record was expected: " + Json());
  for (auto& [name, value] : In(at_).items()) visit(name, JsonValue(&value));
}
JsonValue JsonValue::Member(std::string_view name) const {
  if (!IsRecord()) throw BadData("a record was expected: " + Json());
  auto found = In(at_).find(name);
  return JsonValue(found == In(at_).end() ? nullptr : &*found);
}

void Json::WriteText(std::string& to, std::string_view text) { to += Value(Wire::Utf8(text)).dump(); }
