/*
 * Keeps the settings as one JSON object in memory, which the first use reads from preferences.json
 * in the data folder. Getters answer from memory and check the kind of the stored value; setters
 * change memory and note the time. A hook given to Frame::AtEnd writes the file once the oldest
 * unsaved change is a second old, and the store's destructor writes what is left.
 */
#include "engine/preferences.h"

#include <filesystem>
#include <nlohmann/json.hpp>

#include "engine/clock.h"
#include "engine/files.h"
#include "engine/frame.h"
#include "engine/hook.h"
#include "engine/log.h"

using Json = nlohmann::json;

namespace {
constexpr double secondsUntilSaved = 1;
constexpr double secondsUntilRoom = 60;  // on a full disk, the next attempt comes after this time

class Store {
 public:
  Store() { Load(); }
  ~Store() { Save(); }

  // Also serves Reload: the path is built anew, and changes that weren't saved are dropped.
  void Load() {
    path_ = Files::Data() + "/preferences.json";
    values_ = Json::object();
    unsaved_ = false;
    auto text = Files::Read(path_);
    if (!text) return;
    // Broken text gives a discarded value instead of an exception. It isn't an object, so it
    // counts as damaged, like a JSON list.
    auto read = Json::parse(*text, nullptr, false);
    if (read.is_object()) {
      values_ = std::move(read);
      return;
    }
    // Moved aside, because the next save would overwrite it.
    std::error_code error;
    std::filesystem::rename(path_, path_ + ".damaged", error);
    Log::Error(Str("the preferences were damaged; they start anew, and the old file is ", path_, ".damaged"));
  }
  void Save() {
    if (!unsaved_) return;
    unsaved_ = !Files::Write(path_, values_.dump(1, '\t', false, Json::error_handler_t::replace));
    // Matters only after a failure: one at second 100 sets 160, so SaveWhenDue tries again at 161.
    changed_ = Clock::RealTime() + secondsUntilRoom;
  }
  void SaveWhenDue() {
    if (unsaved_ && Clock::RealTime() >= changed_ + secondsUntilSaved) Save();
  }

  template <class T>
  T Get(const std::string& key, bool (Json::*isKind)() const noexcept, const T& defaultValue) const {
    auto at = values_.find(key);
    return at != values_.end() && ((*at).*isKind)() ? at->template get<T>() : defaultValue;
  }
  void Set(const std::string& key, Json value) {
    auto& place = values_[key];
    // The JSON numbers 1 and 1.0 are equal, but GetInt reads only the first and GetFloat only the
    // second, so a change of type counts too.
    if (place == value && place.type() == value.type()) return;
    place = std::move(value);
    Changed();
  }
  void Delete(const std::string& key) {
    if (values_.erase(key)) Changed();
  }
  void DeleteAll() {
    values_ = Json::object();
    Changed();
  }
  bool Has(const std::string& key) const { return values_.contains(key); }

 private:
  void Changed() {
    // Later changes don't move the time, so a value that changes in each frame can't put off the
    // save forever.
    if (!unsaved_) changed_ = Clock::RealTime();
    unsaved_ = true;
  }
  std::string path_;
  Json values_;
  bool unsaved_ = false;
  double changed_ = 0;
};

Store& State() {
  static Store store;
  return store;
}
AT_START {
  Frame::AtEnd([] { State().SaveWhenDue(); });
}
}  // namespace

namespace Preferences {
int32_t GetInt(const std::string& key, int32_t defaultValue) {
  return State().Get<int32_t>(key, &Json::is_number_integer, defaultValue);
}
float GetFloat(const std::string& key, float defaultValue) {
  return State().Get<float>(key, &Json::is_number_float, defaultValue);
}
std::string GetString(const std::string& key, const std::string& defaultValue) {
  return State().Get<std::string>(key, &Json::is_string, defaultValue);
}
bool Has(const std::string& key) { return State().Has(key); }
void SetInt(const std::string& key, int32_t value) { State().Set(key, value); }
void SetFloat(const std::string& key, float value) { State().Set(key, value); }
void SetString(const std::string& key, const std::string& value) { State().Set(key, value); }
void Delete(const std::string& key) { State().Delete(key); }
void DeleteAll() { State().DeleteAll(); }
void Save() { State().Save(); }
void Reload() { State().Load(); }
}  // namespace Preferences
