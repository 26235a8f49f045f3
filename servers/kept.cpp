#include "servers/kept.h"

#include "engine/files.h"
#include "engine/log.h"

Kept::Kept(const std::vector<std::string>& files) : file_(files.at(0)) {
  for (size_t i = files.size(); i--;) {
    auto text = Files::Read(files[i]);
    if (!text) continue;
    try {
      JsonDocument(*text).Root().Each(
          [&](auto& name, JsonValue value) { records_[name].json = value.Json(), records_[name].own = i == 0; });
    } catch (const BadData& error) { throw BadData(files[i] + ": " + error.what()); }
  }
}

std::vector<std::string> Kept::Commit() {
  std::vector<std::string> changed;
  for (auto& [name, record] : records_) {
    if (!std::exchange(record.used, false)) continue;
    std::string json;
    record.write(json, record.value.get());
    if (json == record.json) continue;
    record.json = std::move(json), record.own = true;
    changed.push_back(name);
  }
  if (!changed.empty() && !file_.empty()) {
    std::string text;
    for (auto& [name, record] : records_)
      if (record.own) text += Str(text.empty() ? "{\n" : ",\n", '"', name, "\": ", record.json);
    Files::Write(file_, text + "\n}\n");
  }
  return changed;
}
void Kept::Undo() {
  for (auto& [name, record] : records_)
    if (std::exchange(record.used, false)) record.value = nullptr;
}
