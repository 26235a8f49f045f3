#include "tests/fuzz/targets.h"

#include <nlohmann/json.hpp>

#include "app/download_manager.h"
#include "app/login/level_manager_login.h"
#include "core/per_player.h"
#include "engine/assets/assets.h"
#include "engine/assets/templates.h"
#include "engine/files.h"
#include "engine/frame.h"
#include "engine/log.h"
#include "engine/preferences.h"
#include "engine/scene_object.h"
#include "net/data_helper.h"
#include "net/messages.h"
#include "net/reply.h"
#include "resources/resource_manager.h"
#include "staticdata/table.h"
#include "ui/panel.h"

namespace {
void Reply(std::string_view bytes) {
  Guard("reply", [&] {
    DataHelper helper;
    if (auto body = DataHelper::uncompress(helper.Decode(bytes))) ReceiveMessage::ReadBlocks(*body);
  });
  Guard("blocks", [&] { ReceiveMessage::ReadBlocks(bytes); });
}

// The client as it is before a login, renewed now and then.
void Prepare() {
  static const bool started = [] {
    Table::LoadAll("sample/tables");
    Assets::Mount("sample/templates", "PanelPrefab");
    return true;
  }();
  static int count = 0;
  if (!started || count++ % 50 != 0) return;
  Scene::Clear();
  Session::Leave();
  SceneObject::Create("Global")->Add<UIPanelManagerGlobal>();
  SceneObject::Create("Local")->Add<UIPanelManagerLocal>();
}

// Two bytes name a message, or the next one that there is; the rest is what a successful reply says. Where it ends early it goes
// on with zeros: empty lists, nothing more.
void Message(std::string_view bytes) {
  if (bytes.size() < 2) return;
  Prepare();
  static const std::map<int32_t, GCMessage::Reader> readers(GCMessage::GetObservers().begin(), GCMessage::GetObservers().end());
  auto named = readers.lower_bound(static_cast<uint8_t>(bytes[0]) << 8 | static_cast<uint8_t>(bytes[1]));
  auto& [id, handle] = named == readers.end() ? *readers.begin() : *named;
  constexpr std::string_view success("\0\0\x03\xe8", 4);
  auto content = std::string(success) + std::string(bytes.substr(2)) + std::string(2000, '\0');
  Guard(Str("message ", id), [&] {
    MsgReader from(content);
    handle.read(from);
  });
  Frame::Step(0.03);
}

void Template(std::string_view bytes) {
  auto written = nlohmann::ordered_json::parse(bytes, nullptr, false);
  if (written.is_discarded()) return;
  static int count = 0;
  Templates::Instantiate("fuzz" + std::to_string(count++), written, nullptr, false);
  Frame::Step(0.03);
  Scene::Clear();
}

void Bundle(std::string_view bytes) {
  auto path = Files::Data() + "/fuzz.zip";
  Files::Write(path, bytes);
  if (auto bundle = FileSource::Open(path))
    for (auto& name : bundle->Names()) bundle->Read(name);
}

void Tables(std::string_view bytes) {
  static const std::string names[] = {"HeroTemplateVO", "BattleNormalSetVO", "constantTemplateVO", "SkillEffectTemplateVO",
                                      "TaskTemplateVO"};
  if (!bytes.empty()) Table::Load({{names[static_cast<uint8_t>(bytes[0]) % std::size(names)], std::string(bytes.substr(1))}});
}

void Kept(std::string_view bytes) {
  Files::Write(Files::Data() + "/preferences.json", bytes);
  Preferences::Reload();
  Preferences::GetInt("a");
  Preferences::GetString("a");
  Preferences::GetFloat("a");
  LevelManagerLogin::GetPlayerPrefs();
}

// Texts of the centre server, the login centre and the resource server.
void Texts(std::string_view bytes) {
  if (bytes.empty()) return;
  Prepare();
  std::string text(bytes.substr(1));
  Guard("text", [&] {
    switch (bytes[0]) {
      case 'c':
        DownloadManager::SetServerInfos(&text);
        return;
      case 'g':
        LevelManagerLogin::SetGameServerInfoByStr(&text);
        return;
      case 'l':
        return LevelManagerLogin::GetLoginResult(LoginAttempt::Begin(), &text);
      default:
        VersionList::Read(VersionList::Read(text).Text());
    }
  });
  Frame::Step(0.03);
}
}  // namespace

const std::map<std::string, FuzzTarget>& FuzzTargets() {
  static const std::map<std::string, FuzzTarget> targets{{"reply", Reply},   {"message", Message}, {"template", Template},
                                                         {"bundle", Bundle}, {"table", Tables},    {"preferences", Kept},
                                                         {"text", Texts}};
  return targets;
}
