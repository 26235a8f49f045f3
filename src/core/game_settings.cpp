/*
 * Loads and saves the player's settings and tells the rest of the game when to follow them. The
 * settings are global variables that anyone can read, but a change should go through the setters,
 * which also save it and run the functions registered with AtChange. LoadData runs those functions
 * too, so what was registered before it follows the loaded values.
 */
#include "core/game_settings.h"

#include <vector>

#include "engine/log.h"
#include "engine/preferences.h"
#include "host/device.h"

namespace GameSettingData {
namespace {
std::vector<std::function<void()>>& Actors() {
  static std::vector<std::function<void()>> actors;
  return actors;
}
void Act() {
  for (auto& act : Actors()) Guard("game settings", act);
}

template <class T>
void Set(T& setting, T value) {
  // The new value must be in place first, because SaveData and the registered functions read the
  // variable. Those functions run even if the value is the same as before.
  T before = std::exchange(setting, value);
  if (before != value) SaveData();
  Act();
}
constexpr const char *graphicsKey = "GameGraphicsType", *numbersKey = "ShowBattleNumberType", *pushKey = "PushMessageStatus";
}  // namespace

void LoadData() {
  auto read = [](auto& setting, const char* key, auto otherwise) {
    // Settings are stored as the numbers of their enumerators, so reordering an enum would change
    // the meaning of what devices have saved.
    setting = static_cast<std::decay_t<decltype(setting)>>(Preferences::GetInt(key, static_cast<int>(otherwise)));
  };
  read(gameGraphicsType, graphicsKey, GameGraphicsType::HIGH);
  read(showBattleNumberType, numbersKey, ShowBattleNumberType::SHOW);
  read(enablePushMessage, pushKey, PushMessageStatus::ENABLE);
  Act();
}
void SaveData() {
  auto write = [](const char* key, auto setting) { Preferences::SetInt(key, static_cast<int>(setting)); };
  write(graphicsKey, gameGraphicsType);
  write(numbersKey, showBattleNumberType);
  write(pushKey, enablePushMessage);
  Preferences::Save();
}
void SetGraphicsType(GameGraphicsType graphics) { Set(gameGraphicsType, graphics); }
void SetBattleNumberType(ShowBattleNumberType battleNumberType) { Set(showBattleNumberType, battleNumberType); }
void SetPushMesageType(PushMessageStatus type) { Set(enablePushMessage, type); }
// Doesn't call `act` yet, and nothing removes it later, so whatever it refers to must live on.
void AtChange(std::function<void()> act) { Actors().push_back(std::move(act)); }

bool CheckDevicesSupport() {
  auto device = Host::GetHardware();
  return device.processors >= limitProcessorCount && device.megabytes >= limitMemory;
}
void PrintSystemInfo() {
  auto device = Host::GetHardware();
  Log::Info(Str("[System Info]\n  deviceModel=", Host::DeviceModel(), "\n  operatingSystem=", Host::OperatingSystem(),
                "\n  processorCount=", device.processors, "\n  systemMemorySize=", device.megabytes));
}
}  // namespace GameSettingData
