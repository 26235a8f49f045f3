#pragma once
#include <functional>

// What the player sets for this device, whoever plays on it. Whoever draws or notifies reads it here.
enum class GameGraphicsType { HIGH, LOW };
enum class ShowBattleNumberType { NOSHOW, SHOW };
enum class PushMessageStatus { DISABLE, ENABLE };

namespace GameSettingData {
inline GameGraphicsType gameGraphicsType = GameGraphicsType::HIGH;  // LOW: fewer particles
inline ShowBattleNumberType showBattleNumberType = ShowBattleNumberType::SHOW;
inline PushMessageStatus enablePushMessage = PushMessageStatus::ENABLE;

void LoadData();
// Each takes effect at once and is kept when it is another than before.
void SetGraphicsType(GameGraphicsType graphics);
void SetBattleNumberType(ShowBattleNumberType battleNumberType);
void SetPushMesageType(PushMessageStatus type);
void SaveData();
// Who has to act on them: called after each of these.
void AtChange(std::function<void()> act);

inline int limitProcessorCount = 2, limitMemory = 600;  // what the game needs, in megabytes
bool CheckDevicesSupport();                             // whether this device has it
void PrintSystemInfo();                                 // to the log
}  // namespace GameSettingData
