/*
 * Looks up keys in a JSON file and signs texts with one of them. Number and Text share one
 * template, which reports a missing or mistyped key and returns an empty value.
 */
#include "core/keys.h"

#include <nlohmann/json.hpp>

#include "core/text.h"
#include "engine/files.h"
#include "engine/log.h"

template <class T>
static T Get(const std::string& name) {
  // Read once for each type that is asked for; later changes of the file go unnoticed.
  static const auto file = Files::Read(Files::Package() + "/settings/keys.json").value_or("");
  // Broken JSON doesn't throw here but gives a value that is no object, so each key counts as
  // missing.
  static const auto all = nlohmann::json::parse(file, nullptr, false);
  auto at = all.is_object() ? all.find(name) : all.end();
  T value{};
  if (at == all.end() || !Guard("settings/keys.json", [&] { at->get_to(value); })) Log::Error(Str("no usable key ", name));
  return value;
}

int32_t Keys::Number(const std::string& name) { return Get<int32_t>(name); }
std::string Keys::Text(const std::string& name) { return Get<std::string>(name); }

std::string Keys::Sign(const std::string& text, bool upperCase) {
  auto digits = MUtils::Get16Md5Str(text + Text("signingKey"));
  if (upperCase)
    for (auto& digit : digits) digit = static_cast<char>(std::toupper(digit));
  return digits;
}
