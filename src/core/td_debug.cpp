/*
 * Writes debug messages that pass the setting of their subject, appends reports to files and
 * gathers texts for a language file. The subjects' functions lead through LogLevel or LogSwitch to
 * Log, which adds title and game time. The gathering has an order: ReadAllLine starts the list,
 * WriteLine adds to it and SaveFile writes it out, and all three do nothing unless
 * writeMutilanguageFile is on.
 */
#include "core/td_debug.h"

#include <filesystem>
#include <fstream>

#include "core/notices.h"
#include "core/text.h"
#include "engine/clock.h"
#include "engine/files.h"
#include "engine/ui/widgets.h"

COMPONENT(TDDebug, Component);

namespace {
constexpr uintmax_t largestReport = 1 << 20;

void LogLevel(const char* title, DebugLevel TDDebug::*setting, std::string_view text, DebugLevel level) {
  // A lower level is more serious, so a setting of 1 lets errors (0) and warnings (1) through and
  // holds back 2.
  if (TDDebug::Settings().*setting >= level) TDDebug::Log(title, text, level);
}
void LogSwitch(const char* title, bool on, std::string_view text, DebugLevel level = DebugLevel::Info) {
  if (on) TDDebug::Log(title, text, level);
}
}  // namespace

const TDDebug& TDDebug::Settings() {
  // Serves while instance is not set, so that messages can be logged without the component. It is
  // never deleted and so is still there while the program ends.
  static auto* defaults = new TDDebug;  // on no object
  return instance ? *instance : *defaults;
}

void TDDebug::LogT(std::string_view text, DebugLevel level) { LogLevel("T", &TDDebug::debugT, text, level); }
void TDDebug::LogNet(std::string_view text, DebugLevel level) { LogLevel("NET", &TDDebug::debugNet, text, level); }
void TDDebug::LogAI(std::string_view text, DebugLevel level) { LogLevel("AI", &TDDebug::debugAI, text, level); }
void TDDebug::LogAnim(std::string_view text, DebugLevel level) { LogLevel("Anim", &TDDebug::debugAI, text, level); }
void TDDebug::LogPVP(std::string_view text, DebugLevel level) { LogLevel("PVP", &TDDebug::debugPVP, text, level); }
void TDDebug::LogCompetition(std::string_view text, DebugLevel level) {
  LogLevel("Competition", &TDDebug::debugCompetition, text, level);
}
void TDDebug::LogNewGuide(std::string_view text, DebugLevel level) { LogLevel("Guide", &TDDebug::debugNewGuide, text, level); }
void TDDebug::LogLoad(std::string_view text, DebugLevel level) { LogLevel("Load", &TDDebug::debugLoad, text, level); }
void TDDebug::LogPath(std::string_view text, DebugLevel level) { LogLevel("Path", &TDDebug::debugPath, text, level); }
void TDDebug::LogUI(std::string_view text) { LogSwitch("UI", debugUI, text); }
void TDDebug::LogAttack(std::string_view text) { LogSwitch("Attack", debugAttack, text); }
void TDDebug::LogSkill(std::string_view text) { LogSwitch("Skill", debugSkill, text); }
void TDDebug::LogEffect(std::string_view text) { LogSwitch("Effect", debugEffect, text); }
void TDDebug::LogTask(std::string_view text) { LogSwitch("Task", debugTask, text); }
void TDDebug::LogXcode(std::string_view text) { LogSwitch("Xcode", debugXcode, text); }
void TDDebug::LogClub(std::string_view text) { LogSwitch("CLUB", debugClub, text); }
void TDDebug::LogLogin(std::string_view text) { LogSwitch("Login", debugLogin, text); }
void TDDebug::LogXiaoLaba(std::string_view text, DebugLevel) { LogSwitch("XiaoLaBa", debugXiaoLaBa, text); }
void TDDebug::LogDebugCharge(std::string_view text, DebugLevel level) { LogSwitch("Charge ", debugCharge, text, level); }

void TDDebug::Log(std::string_view title, std::string_view text, DebugLevel level) {
  // The level is the index, so it must lie from 0 to 3; 2 and 3 are both written as Info.
  constexpr Severity severities[] = {Severity::Error, Severity::Warning, Severity::Info, Severity::Info};
  ::Log::Write(severities[static_cast<int>(level)], MUtils::Format("[{0}]  {1,6:N2}  {2}", title, Clock::GameTime(), text));
}

bool TDDebug::WriteFile(std::string_view line, const std::string& name) {
  auto path = Files::Data() + "/" + name;
  std::error_code error;
  std::filesystem::create_directories(Files::Data(), error);
  auto size = std::filesystem::file_size(path, error);
  // A missing file sets the error and is then created by appending. One of exactly 1048576 bytes
  // still grows; above that the next line replaces all that was in it.
  bool full = !error && size > largestReport;
  std::ofstream file(path, full ? std::ios::trunc : std::ios::app);
  file << line << '\n' << std::flush;
  // A directory that couldn't be made shows only here: the file then doesn't open, and the result
  // is false.
  return file.good();
}

void TDDebug::ReadAllLine(const std::string& filePath) {
  if (!Settings().writeMutilanguageFile) return;
  // Drops what an earlier read gathered. The list exists from here on even if the file is missing,
  // and WriteLine and SaveFile depend on that.
  allLine.emplace();
  auto file = Files::Read(Files::Data() + "/" + filePath).value_or("");
  for (auto line : MUtils::Split(file, "\n"))
    if (!line.empty()) allLine->emplace_back(line);
}
void TDDebug::WriteLine(std::string_view content) {
  if (!Settings().writeMutilanguageFile || !allLine) return;
  std::string line(content);  // on one line, as in a language file
  // Each line break becomes a backslash and an n, or ReadAllLine would later take one text for
  // two. The search goes on at the backslash, which can't match again.
  for (size_t at = 0; (at = line.find('\n', at)) != line.npos;) line.replace(at, 1, "\\n");
  // New lines go to the end, so those that were read keep their order.
  if (std::ranges::count(*allLine, line) == 0) allLine->push_back(std::move(line));
}
void TDDebug::SaveFile(const std::string& filePath) {
  if (!Settings().writeMutilanguageFile || !allLine) return;
  std::string text;
  for (auto& line : *allLine) text += line + '\n';
  auto path = Files::Data() + "/" + filePath;
  // A failed write ends without a message; the list stays in memory, so a later call can try
  // again.
  if (!Files::Write(path, text)) return;
  ::Log::Info("多语言文本已保存: " + path);
  UIPopTipsManager::PopText("多语言文本已保存: " + path);
}

void TDDebug::OnEnabled() {
  // Set before the check below, so that the settings count even where no button is made. The child
  // is looked up by name because a second enabling would otherwise add another button.
  instance = this;
  if (!writeMutilanguageFile || Owner().Child("TestHttps")) return;
  // A plain button in the corner saves them.
  auto* button = SceneObject::Create("TestHttps", &Owner(), true);
  button->Add<Panel>()->depth = 1000;
  button->Add<Touchable>();
  auto* label = button->Add<Label>();
  label->text = button->name;
  label->anchor = "left 100, top 100";
  button->Add<Button>()->clicked = Bound(this, &TDDebug::SaveTexts);
  button->SetActive(true);
}
