#pragma once
#include "servers/json.h"

// The stored records of one player, or those shared by all. Records can have any type and are found by it. They are stored as
// JSON in one file, so a restart doesn't lose them. A change is valid only after Commit.
class Kept {
 public:
  Kept() = default;
  // Loads the records from the files; those in an earlier file replace those in a later one. Changes are stored in the first
  // file. Without files nothing is stored. Throws if a file can't be read.
  explicit Kept(const std::vector<std::string>& files);

  template <class T>
  T& Get() {
    auto& record = records_[std::string(NameOf<T>())];
    if (!record.value) {
      auto value = std::make_shared<T>();
      if (!record.json.empty())
        Json::Read(JsonDocument(record.json).Root(), *value);
      else
        Json::Write(record.json, *value);
      record.value = value;
      record.type = &typeid(T);
      record.write = [](std::string& to, const void* from) { Json::Write(to, *static_cast<const T*>(from)); };
    }
    if (*record.type != typeid(T)) throw std::logic_error("two records have one name: " + std::string(NameOf<T>()));
    record.used = true;
    return *static_cast<T*>(record.value.get());
  }

  // The names of the records that have changed since the last call. Throws if a record is larger than `most` bytes.
  std::vector<std::string> Changed(size_t most = std::numeric_limits<size_t>::max());
  void Undo();             // returns to the last committed state
  void Commit();           // makes the changes valid
  bool IsToWrite() const;  // there are committed changes that aren't in the file yet
  const std::string& File() const { return file_; }
  std::string Text() const;  // the text of the file after the next commit
  void OwnAll();             // from the next commit on, records from the other files are stored in the first one too

  // The name of a record's type, without its namespaces.
  template <class T>
  static constexpr std::string_view NameOf() {
    std::string_view text = __PRETTY_FUNCTION__;  // the compiler's text ends with "[with T = {anonymous}::RecruitState; ...]"
    text.remove_prefix(text.find("T = ") + 4);
    text = text.substr(0, text.find_first_of(";]"));
    return text.substr(text.rfind(':') + 1);
  }

 private:
  struct Record {
    std::string json;  // the committed state
    std::string next;  // the new state; empty: it hasn't changed
    std::shared_ptr<void> value;
    const std::type_info* type = nullptr;
    void (*write)(std::string& to, const void* from) = nullptr;
    bool used = false;  // was used since the last Changed or Undo
    bool own = false;   // is stored in the first file
  };
  std::string file_;
  std::map<std::string, Record> records_;
};
