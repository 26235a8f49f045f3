/*
 * Wraps the JSON library, so that the rest of the program sees untyped pointers and BadData
 * instead of its types and exceptions. A JsonValue points into the tree that its JsonDocument
 * holds, and mustn't outlive it. Records are written and read through lists of members with their
 * offsets.
 */
#include "servers/json.h"

#include <nlohmann/json.hpp>

using Parsed = nlohmann::ordered_json;

namespace {
const Parsed& In(const void* at) {
  if (!at) throw BadData("a value is missing");
  return *static_cast<const Parsed*>(at);
}
template <class F>
auto Checked(F&& read) {
  try {
    return read();
  } catch (const Parsed::exception& error) { throw BadData(error.what()); }
}
}  // namespace

// The last two arguments make the parser throw on errors and skip comments in the text.
JsonDocument::JsonDocument(std::string_view text)
    : held_(Checked([&] { return std::make_shared<Parsed>(Parsed::parse(text, nullptr, true, true)); })) {}

int64_t JsonValue::Whole() const {
  // The library doesn't convert a boolean to this integer type, so true and false are turned into
  // 1 and 0 here.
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

std::vector<JsonPart> JsonValue::Parts() const {
  std::vector<JsonPart> parts;
  if (IsList())
    for (auto& value : In(at_)) parts.push_back({"", JsonValue(&value)});
  else if (IsRecord())
    for (auto& [name, value] : In(at_).items()) parts.push_back({name, JsonValue(&value)});
  else
    throw BadData("a list or a record was expected: " + Json());
  return parts;
}
// A missing member gives an empty value, not an error. A member that is null in the text does
// exist, so its value isn't empty.
JsonValue JsonValue::Member(std::string_view name) const {
  if (!IsRecord()) throw BadData("a record was expected: " + Json());
  auto found = In(at_).find(name);
  return JsonValue(found == In(at_).end() ? nullptr : &*found);
}

// The library throws when it writes invalid UTF-8, so the text goes through Wire::Utf8 first.
void Json::WriteText(std::string& to, std::string_view text) { to += Parsed(Wire::Utf8(text)).dump(); }
// Turns "[1,2," into "[1,2]". An empty list has no comma to replace, so "[" becomes "[]".
void Json::Close(std::string& to, char with) {
  if (to.back() == ',')
    to.back() = with;
  else
    to += with;
}

void Json::WriteRecord(std::string& to, const void* record, const std::vector<Member>& members) {
  to += '{';
  for (auto& member : members) {
    if (!member.write) continue;
    WriteText(to, member.name);
    to += ':';
    member.write(to, static_cast<const char*>(record) + member.offset);
    to += ',';
  }
  Close(to, '}');
}

// In a list, positions count all members, even those that aren't stored. If the second of three
// isn't stored, [5,0,7] gives 5 to the first and 7 to the third.
void Json::ReadRecord(JsonValue from, void* record, const std::vector<Member>& members) {
  std::vector<JsonPart> inOrder;
  if (from.IsList()) inOrder = from.Parts();
  for (size_t i = 0; i < members.size(); ++i) {
    auto& member = members[i];
    if (!member.read) continue;
    auto value = !from.IsList() ? from.Member(member.name) : i < inOrder.size() ? inOrder[i].value : JsonValue();
    if (value) member.read(value, static_cast<char*>(record) + member.offset);
  }
}
