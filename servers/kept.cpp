#include "servers/kept.h"

#include "engine/files.h"
#include "engine/log.h"

Kept::Kept(std::vector<std::string> files) {
  if (files.empty()) return;
  file_ = files[0];
  for (auto& file : files)
    if (auto text = Files::Read(file)) {
      JsonDocument(*text).Root().Each([&](auto& name, JsonValue value) { records_[name].json = value.Json(); });
      break;
    }
}

std::vector<std::string> Kept::Commit() {
  std::vector<std::string> changed;
  for (auto& [name, record] : records_) {
    if (!std::exchange(record.used, false)) continue;
    std::string json;
    record.write(json, record.value.get());
    if (json == record.json) continue;
    record.json = std::move(json);
    changed.push_back(name);
  }
  if (!changed.empty() && !file_.empty()) {
    std::string text;
    for (auto& [name, record] : records_) text += Str(text.empty() ? "{\n" : ",\n", '"', name, "\": ", record.json);
    Files::Write(file_, text + "\n}\n");
  }
  return changed;
}
void Kept::Undo() {
  for (auto& [name, record] : records_)
    if (std::exchange(record.used, false)) record.value = nullptr;
}
