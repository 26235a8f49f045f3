#pragma once
#include "servers/json.h"

// What the servers remember of one player, or of all together: records of any kind, each found by its type. They lie as JSON in
// one file, so that a restart remembers; a change counts only once it is committed.
class Kept {
 public:
  Kept() = default;
  // Begins with what the files say, the first one over the others, and keeps its changes in the first. Empty: it ends with the
  // object. Throws when one can't be read.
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

  // The names of the records that have changed since the last call. Throws when one of them takes more than `most` bytes.
  std::vector<std::string> Changed(size_t most = std::numeric_limits<size_t>::max());
  void Undo();             // back to what was committed last
  void Commit();           // what has changed counts
  bool IsToWrite() const;  // whether there are changes that its file lacks
  const std::string& File() const { return file_; }
  std::string Text() const;  // what stands in the file after the next commit
  void OwnAll();             // the records of the other files are ours from the next commit on, whatever becomes of those

  // RecruitState, wherever it is declared.
  template <class T>
  static constexpr std::string_view NameOf() {
    std::string_view text = __PRETTY_FUNCTION__;  // ... [with T = {anonymous}::RecruitState; ...]
    text.remove_prefix(text.find("T = ") + 4);
    text = text.substr(0, text.find_first_of(";]"));
    return text.substr(text.rfind(':') + 1);
  }

 private:
  struct Record {
    std::string json;  // as it was committed
    std::string next;  // as it will be; empty: it hasn't changed
    std::shared_ptr<void> value;
    const std::type_info* type = nullptr;
    void (*write)(std::string& to, const void* from) = nullptr;
    bool used = false;  // since Changed or Undo
    bool own = false;   // stands in our own file
  };
  std::string file_;
  std::map<std::string, Record> records_;
};
