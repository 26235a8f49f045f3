#pragma once
#include <functional>

// The player's settings. They hold for the device, whichever account plays on it.
enum class GameGraphicsType { HIGH, LOW };
enum class ShowBattleNumberType { NOSHOW, SHOW };
enum class PushMessageStatus { DISABLE, ENABLE };

namespace GameSettingData {
inline GameGraphicsType gameGraphicsType = GameGraphicsType::HIGH;  // LOW: fewer particles
inline ShowBattleNumberType showBattleNumberType = ShowBattleNumberType::SHOW;
inline PushMessageStatus enablePushMessage = PushMessageStatus::ENABLE;

void LoadData();
// Each of these takes effect at once, and saves the setting if it has changed.
void SetGraphicsType(GameGraphicsType graphics);
void SetBattleNumberType(ShowBattleNumberType battleNumberType);
void SetPushMesageType(PushMessageStatus type);
void SaveData();
// `act` is called after each change, for what has to follow a setting.
void AtChange(std::function<void()> act);

inline int limitProcessorCount = 2, limitMemory = 600;  // what the game needs, in megabytes
bool CheckDevicesSupport();                             // whether this device has it
void PrintSystemInfo();                                 // to the log
}  // namespace GameSettingData
