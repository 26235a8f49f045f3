/*
 * Keeps named records as JSON text in memory, each with an optional live object made on demand by
 * Get. Changed writes out the records used since the last call and holds the differing ones as
 * pending text; Commit turns that text into the committed state, and Undo drops it together with
 * the live objects. Nothing here writes to disk.
 */
#include "servers/kept.h"

#include <algorithm>

#include "engine/files.h"
#include "engine/log.h"

Kept::Kept(const std::vector<std::string>& files) : file_(files.at(0)) {
  // Runs from the last file to the first, so a name found in both ends up with the first file's
  // JSON and own set to true.
  for (size_t i = files.size(); i--;) {
    auto text = Files::Read(files[i]);
    if (!text) continue;
    try {
      JsonDocument document(*text);
      for (auto& [name, value] : document.Root().Parts()) {
        auto& record = records_[std::string(name)];
        record.json = value.Json();
        record.own = i == 0;
      }
    } catch (const BadData& error) { throw BadData(files[i] + ": " + error.what()); }
  }
}

std::vector<std::string> Kept::Changed(size_t most) {
  std::vector<std::string> names;
  for (auto& [name, record] : records_) {
    if (!record.used) continue;
    record.used = false;
    std::string json;
    record.write(json, record.value.get());
    // Compares with the pending text if there is one, so a second call before Commit reports only
    // newer changes.
    if (json == (record.next.empty() ? record.json : record.next)) continue;
    if (json.size() > most) throw std::length_error(name + " would grow too large");
    record.next = std::move(json);
    names.push_back(name);
  }
  return names;
}
void Kept::Undo() {
  for (auto& [name, record] : records_) {
    if (!record.used && record.next.empty()) continue;
    // The next Get builds the object again from the committed JSON. References that Get returned
    // earlier are invalid from here on.
    record.value = nullptr;
    record.used = false;
    record.next.clear();
  }
}
void Kept::Commit() {
  for (auto& [name, record] : records_) {
    if (record.next.empty()) continue;
    // Empties next, because an empty next is what marks a record as unchanged.
    record.json = std::exchange(record.next, "");
    record.own = true;
  }
}
bool Kept::IsToWrite() const {
  return !file_.empty() && std::any_of(records_.begin(), records_.end(), [](auto& entry) { return !entry.second.next.empty(); });
}
std::string Kept::Text() const {
  std::string text;
  // Records that came only from later files and haven't changed are left out.
  for (auto& [name, record] : records_)
    if (record.own || !record.next.empty())
      text += Str(text.empty() ? "{\n" : ",\n", '"', name, "\": ", record.next.empty() ? record.json : record.next);
  return text + "\n}\n";
}
void Kept::OwnAll() {
  for (auto& [name, record] : records_) record.own = true;
}
