/*
 * Builds preference keys out of a name and the present server and role, and reads and writes small
 * values under them. Readers go through Key::Stored, which falls back to the key of earlier
 * clients, while writers use the new key, so a value moves over at its first write. Flags are
 * whole numbers of which 1 means yes, and lists are kept as one string.
 */
#include "core/player_prefer_entries.h"

#include "core/per_player.h"
#include "core/text.h"
#include "engine/preferences.h"

namespace {
// Earlier clients put the numbers of a key together without a mark between them, so that two players could share one. Their
// values are still read.
struct Key {
  // With server 3, role 12 and level 5, ScanWave gives the text ScanWave_3_12_5 and the earlier
  // ScanWave3125. Server 31 with role 2 and level 5 gives the same earlier key.
  std::string text, earlier;

  Key(std::string_view name, std::initializer_list<int64_t> numbers) : text(name), earlier(name) {
    for (int64_t number : numbers) {
      text += '_' + std::to_string(number);
      earlier += std::to_string(number);
    }
  }
  // The new key wins as soon as it exists, even if it holds 0. When neither exists, the read ends
  // in the caller's default.
  const std::string& Stored() const { return Preferences::Has(text) ? text : earlier; }
};
// Session is read at the moment of the call: after Session::Leave the role is 0, and the same name
// leads to another entry.
Key OfPlayer(std::string_view name) { return {name, {Session::serverID, Session::roleKey}}; }
Key OfPlayer(std::string_view name, int64_t id) { return {name, {Session::serverID, Session::roleKey, id}}; }

int32_t Whole(const Key& key, int32_t defaultValue = 0) { return Preferences::GetInt(key.Stored(), defaultValue); }
bool IsSet(const Key& key) { return Whole(key) == 1; }

// Lists are kept as JSON: [1,2,3].
std::vector<int64_t> ReadList(std::string_view name) {
  std::vector<int64_t> numbers;
  auto text = PlayerPreferEntries::GetString(name);
  // What doesn't parse as a number is passed over, so a missing entry or [] gives an empty list.
  for (auto piece : MUtils::Split(text, "[,]"))
    if (auto number = MUtils::Parse<int64_t>(piece)) numbers.push_back(*number);
  return numbers;
}
void WriteList(std::string_view name, const std::vector<int64_t>& numbers) {
  std::string text;
  // The comma goes before each number but the first, which finds the text still empty: 4 and 7
  // become 4,7. An empty list is stored as [] and replaces the former one.
  for (int64_t number : numbers) text += (text.empty() ? "" : ",") + std::to_string(number);
  PlayerPreferEntries::SetString(name, "[" + text + "]");
}
}  // namespace

namespace PlayerPreferEntries {
int32_t GetInt(std::string_view intKey, int32_t defaultValue) { return Whole(OfPlayer(intKey), defaultValue); }
void SetInt(std::string_view intKey, int32_t value) { Preferences::SetInt(OfPlayer(intKey).text, value); }
std::string GetString(std::string_view intKey, const std::string& defaultValue) {
  return Preferences::GetString(OfPlayer(intKey).Stored(), defaultValue);
}
void SetString(std::string_view intKey, const std::string& value) { Preferences::SetString(OfPlayer(intKey).text, value); }

bool hasEnteredClub() { return IsSet(OfPlayer("HasEnteredClub")); }
void setEnteredClub() { SetInt("HasEnteredClub", 1); }
bool hasScanWave(int levelId) { return IsSet(OfPlayer("ScanWave", levelId)); }
// False is stored as 0 rather than deleted; otherwise Stored would fall back to the earlier key,
// which may still hold 1.
void setScanWave(int levelId, bool scaned) { Preferences::SetInt(OfPlayer("ScanWave", levelId).text, scaned); }
bool getAlreadyPlayedLevel(int levelID) { return IsSet(OfPlayer("AlreadyPlayedLevel", levelID)); }
bool getAlreadyPlayedChapter(int chapterID) { return IsSet(OfPlayer("AlreadyPlayedChapter", chapterID)); }
bool getNotFullStarTipsShown() { return IsSet(OfPlayer("NotFullStarTipsShown")); }
void setNotFullStarTipsShown() { SetInt("NotFullStarTipsShown", 1); }
int32_t getMineralHelp() { return GetInt("MineralHelp", 0); }
void setMineralHelp() { SetInt("MineralHelp", 1); }
bool getFisrtLimitActivityNew() { return IsSet(OfPlayer("FisrtLimitActivityNew")); }
void setFisrtLimitActivityNew(int32_t val) { SetInt("FisrtLimitActivityNew", val); }
int32_t GetLimitPanelAutoOpenTimes() { return GetInt("LimitPanelAutoOpenTimes", 0); }
void SetLimitPanelAutoOpenTimes(int32_t val) { SetInt("LimitPanelAutoOpenTimes", val); }
int32_t GetLimitPanelAutoOpenThisApproch() { return GetInt("LimitPanelAutoOpenThisApproch", 0); }
void SetLimitPanelAutoOpenThisApproch(int32_t val) { SetInt("LimitPanelAutoOpenThisApproch", val); }
int32_t GetShowInHangupOnce() { return GetInt("ShowInHangupOnce", 0); }
void SetShowInHangupOnce(int32_t val) { SetInt("ShowInHangupOnce", val); }
float GetBattleGameSpeed(bool isPve) {
  return Preferences::GetFloat(OfPlayer(isPve ? "BattleSpeedPVE" : "BattleSpeedPVP").Stored());
}
void SetBattleGameSpeed(float speed, bool isPve) {
  Preferences::SetFloat(OfPlayer(isPve ? "BattleSpeedPVE" : "BattleSpeedPVP").text, speed);
}

// The key holds the server and the UID but not the role that plays, unlike those of OfPlayer.
static Key OfRequest(int64_t UID) { return {"ApplyFriendTextID", {Session::serverID, UID}}; }
int32_t GetApplyFriendTextID(int64_t UID) { return Whole(OfRequest(UID)); }
void SetApplyFriendTextID(int64_t UID, int32_t val) { Preferences::SetInt(OfRequest(UID).text, val); }
void DeleteApplyFriendTextID(int64_t UID) {
  // Both go, because with only the new one deleted Stored would bring the earlier value back.
  Preferences::Delete(OfRequest(UID).text);
  Preferences::Delete(OfRequest(UID).earlier);
}

std::vector<int64_t> getAlreadyHadHeadIcon() { return ReadList("AlreadyHadHeadIcon"); }
void setAlreadyHadHeadIcon(const std::vector<int64_t>& heroes) { WriteList("AlreadyHadHeadIcon", heroes); }
std::vector<int64_t> LoadPlayedArtifactSlotEffect() { return ReadList("PlayedArtifactSlotEffect"); }
void SavePlayedArtifactSlotEffect(const std::vector<int64_t>& slots) { WriteList("PlayedArtifactSlotEffect", slots); }
std::string GetNormalBattleTowerHero() { return GetString("NormalBattleTowerHero"); }
void SetNormalBattleTowerHero(const std::string& json) { SetString("NormalBattleTowerHero", json); }
}  // namespace PlayerPreferEntries
