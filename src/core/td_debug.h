#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/component.h"

enum class DebugLevel { Error, Warning, Info, Detail };

// The log by category. The logger lasts from the start, and its settings say how much each category tells: a level writes itself
// and what is graver, so errors are always written. While there is none, the settings below hold.
class TDDebug : public Component {
 public:
  SETTING(DebugLevel, debugT, DebugLevel::Info);
  SETTING(DebugLevel, debugNet, DebugLevel::Error);
  SETTING(DebugLevel, debugAI, DebugLevel::Error);  // of animations too
  SETTING(DebugLevel, debugPVP, DebugLevel::Error);
  SETTING(DebugLevel, debugCompetition, DebugLevel::Error);
  SETTING(DebugLevel, debugNewGuide, DebugLevel::Error);
  SETTING(DebugLevel, debugLoad, DebugLevel::Error);
  SETTING(DebugLevel, debugPath, DebugLevel::Error);
  SETTING(bool, writeMutilanguageFile, false);  // collects the texts that are looked up

  // These categories are on or off.
  static inline bool debugUI = false, debugAttack = false, debugSkill = false, debugEffect = false, debugTask = false,
                     debugXcode = false, debugClub = false, debugLogin = false, debugCharge = false, debugXiaoLaBa = false;

  static const TDDebug& Settings();
  // Playing without asking the resource server is off in this client.
  static constexpr bool DonotCheckRes_WorkOffline = false;

  static void LogT(std::string_view text, DebugLevel level = DebugLevel::Info);
  static void LogNet(std::string_view text, DebugLevel level = DebugLevel::Info);
  static void LogAI(std::string_view text, DebugLevel level = DebugLevel::Info);
  static void LogAnim(std::string_view text, DebugLevel level = DebugLevel::Info);
  static void LogPVP(std::string_view text, DebugLevel level = DebugLevel::Info);
  static void LogCompetition(std::string_view text, DebugLevel level = DebugLevel::Info);
  static void LogNewGuide(std::string_view text, DebugLevel level = DebugLevel::Info);
  static void LogLoad(std::string_view text, DebugLevel level = DebugLevel::Info);
  static void LogPath(std::string_view text, DebugLevel level = DebugLevel::Info);
  static void LogUI(std::string_view text);
  static void LogAttack(std::string_view text);
  static void LogSkill(std::string_view text);
  static void LogEffect(std::string_view text);
  static void LogTask(std::string_view text);
  static void LogXcode(std::string_view text);
  static void LogClub(std::string_view text);
  static void LogLogin(std::string_view text);
  static void LogXiaoLaba(std::string_view text, DebugLevel level = DebugLevel::Info);  // always at the level Info
  static void LogDebugCharge(std::string_view text, DebugLevel level = DebugLevel::Info);

  static void Log(std::string_view title, std::string_view text, DebugLevel level);

  // Adds a line to a file of the data folder, which begins anew when it has grown too large. Never logs, for it serves the log.
  static bool WriteFile(std::string_view line, const std::string& name);

  // The texts that were looked up, each once and in the order of their first use, for those who translate them: they follow the
  // lines of earlier runs. Nothing happens without writeMutilanguageFile.
  static inline const std::string lookedUp = "MutiLanguageLog.txt";
  static void ReadAllLine(const std::string& filePath);
  static void WriteLine(std::string_view content);  // does nothing before ReadAllLine
  static void SaveFile(const std::string& filePath);

  void OnEnabled() override;
  void SaveTexts() { SaveFile(lookedUp); }

 private:
  static inline Handle<TDDebug> instance;
  static inline std::optional<std::vector<std::string>> allLine;
};
