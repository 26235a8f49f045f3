#pragma once
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

// The small facts that the device keeps of each player on each server: tips that were shown, first visits, chosen speeds. They
// need a chosen server and a loaded role. What holds for the whole device stands in Preferences under a plain key.
namespace PlayerPreferEntries {
int32_t GetInt(std::string_view intKey, int32_t defaultValue);
void SetInt(std::string_view intKey, int32_t value);
std::string GetString(std::string_view intKey, const std::string& defaultValue = "");
void SetString(std::string_view intKey, const std::string& value);

bool hasEnteredClub();
void setEnteredClub();
bool hasScanWave(int levelId);  // whether the player has looked over its battlefield
void setScanWave(int levelId, bool scaned);
bool getAlreadyPlayedLevel(int levelID);
bool getAlreadyPlayedChapter(int chapterID);
bool getNotFullStarTipsShown();
void setNotFullStarTipsShown();
int32_t getMineralHelp();
void setMineralHelp();
bool getFisrtLimitActivityNew();
void setFisrtLimitActivityNew(int32_t val);
int32_t GetLimitPanelAutoOpenTimes();
void SetLimitPanelAutoOpenTimes(int32_t val);
int32_t GetLimitPanelAutoOpenThisApproch();
void SetLimitPanelAutoOpenThisApproch(int32_t val);
int32_t GetShowInHangupOnce();
void SetShowInHangupOnce(int32_t val);
float GetBattleGameSpeed(bool isPve);  // 0: none was chosen
void SetBattleGameSpeed(float speed, bool isPve);

// The greeting that goes with a friend request, so that it stays the same; 0 for none.
int32_t GetApplyFriendTextID(int64_t UID);
void SetApplyFriendTextID(int64_t UID, int32_t val);
void DeleteApplyFriendTextID(int64_t UID);

std::vector<int64_t> getAlreadyHadHeadIcon();  // the heroes whose head icons were seen
void setAlreadyHadHeadIcon(const std::vector<int64_t>& heroes);
std::vector<int64_t> LoadPlayedArtifactSlotEffect();
void SavePlayedArtifactSlotEffect(const std::vector<int64_t>& slots);
// The heroes on the towers of each level, as the campaign writes them.
std::string GetNormalBattleTowerHero();
void SetNormalBattleTowerHero(const std::string& json);
}  // namespace PlayerPreferEntries
