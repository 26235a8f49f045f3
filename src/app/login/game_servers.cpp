/*
 * Reads the list of game servers, keeps it in the static data of LevelManagerLogin and decides
 * which server the next login goes to. SetGameServerInfoByStr parses the answer, replaces the list
 * and then informs the panel. SetServersPlayed looks up the ids of the account's roles in that
 * list, so the list must have been loaded before. The choice made by the player, the server played
 * last and the end of the list are tried in this order wherever a server is needed.
 */
#include "app/login/game_servers.h"

#include "app/download_manager.h"
#include "app/login/choose_server_panel.h"
#include "app/login/level_manager_login.h"
#include "core/localization.h"
#include "core/td_debug.h"
#include "core/text.h"
#include "pvp/allstar/allstar.h"
#include "staticdata/static_data_center.h"

using NorvikLocalization::GetGULK;

namespace {
// Reads a record like "3,Midgard,127.0.0.1,7704,1,0,3,3,0,host". Null: the record is damaged.
Ptr<GameServerVO> ReadServer(std::string_view record) {
  auto fields = MUtils::Split(record, ",");
  auto number = [&](size_t at, int32_t otherwise) {
    return at < fields.size() ? MUtils::Parse<int32_t>(fields[at]).value_or(otherwise) : otherwise;
  };
  int32_t id = number(0, -1);
  if (fields.size() < 5 || id < 0) return {};
  auto server = Make<GameServerVO>();
  server->serverID = id;
  server->serverName = fields[1];
  server->port = fields[3];
  server->serverState = server->serverWorking = number(4, 0);
  server->showServerID = number(6, id);
  server->linkServerId = number(7, id);
  if (fields.size() > 9) {
    server->isHttps = number(8, 0);
    server->httpsServerAddress = fields[9];
  }
  server->url = server->isHttps > 0 ? "https://" + server->httpsServerAddress : "http://" + std::string(fields[2]);
  return server;
}

void Tell(const std::string& why) { DownloadManager::TellFailure(why, DownloadManager::STATE_REQUEST_GAME_SERVER); }
void TellWhyNone(int code) {
  struct Refusal {
    const char *log, *notice;
  };
  static const std::map<int, Refusal> refusals{{201, {"客户端批次号无效", "ClientBatchInvalid"}},
                                               {202, {"无效参数", "ClientBatchParamInvalid"}},
                                               {203, {"没有对应服务器列表", "ClientBatchInvalid_noserverlist"}}};
  auto refusal = refusals.find(code);
  bool isKnown = refusal != refusals.end();
  // The entry may be read only if the code was found. An unknown code, say 500, is put into the
  // log and at the end of the player's message instead.
  Log::Error("请求中心服反馈:" + (isKnown ? refusal->second.log : Str("其他错误", code)));
  Tell(isKnown ? GetGULK(refusal->second.notice) : GetGULK("ClientBatchInvalid_other") + std::to_string(code));
}
}  // namespace

bool LevelManagerLogin::SetGameServerInfoByStr(const std::string* strResponse) {
  TDDebug::LogLogin(Str("SetGameServerInfoByStr =", strResponse ? *strResponse : ""));
  if (!strResponse || strResponse->empty()) {
    Log::Error("下载游戏服列表时发生网络连接错误,请检查您的网络设置");
    Tell(GetGULK("DownLoadServerInfoListError"));
    return false;
  }
  auto records = MUtils::Split(*strResponse, ";");
  // The first record is the status, as in "200;3,Midgard,...;4,...", so the servers start at index
  // 1. An unreadable status becomes 0 and is reported as an unknown refusal.
  int code = MUtils::Parse<int>(records[0]).value_or(0);
  if (code != 200) {
    TellWhyNone(code);
    return false;
  }

  std::vector<Ptr<GameServerVO>> servers;
  for (size_t i = 1; i < records.size(); ++i)
    if (auto server = ReadServer(records[i])) servers.push_back(server);
  Main::SetGameServerData(std::move(servers));
  // An earlier selection stays. Otherwise the last server of the list is taken, and an empty list
  // leaves the selection null.
  if (!curSlectedGameServer && !gameServersDataAll.empty()) curSlectedGameServer = gameServersDataAll.back();
  UIChooseServerPanel::ServersChanged();
  return true;
}

// A record like "3|Sigrid|12|1001" holds the server's id, and the name, level and picture of the role there.
void LevelManagerLogin::SetServersPlayed(const Texts& records) {
  currentServerList.clear();
  everLoginedServerList.clear();
  lastLoginGameServer = curSlectedGameServer = nullptr;
  for (auto& text : records) {
    auto parts = MUtils::Split(text, "|");
    // Pads a short record with empty fields, so "3|Sigrid" is read with level 0 and picture 0.
    parts.resize(4);
    auto server = GetGameServers(MUtils::Parse<int32_t>(parts[0]).value_or(-1));
    // Servers that are no longer in the list are skipped. Each added one moves to the front, so
    // the records must come with the latest last: ids 3, then 5, end as 5, 3 with 5 as the last
    // login.
    if (server) AddServerPlayed({server, MUtils::PraseInt(parts[2], 0), MUtils::PraseInt(parts[3], 0), std::string(parts[1])});
  }
  // The selection was cleared above, so this yields the server played last or, without any role,
  // the last one of the list.
  curSlectedGameServer = GetEffectServerInfo();
}
void LevelManagerLogin::AddServerPlayed(const GameServerEverLogedVO& played) {
  lastLoginGameServer = played.serverVOInfo;
  auto id = lastLoginGameServer->serverID;
  // Drops the earlier entry for this server, so a server played again moves to the front instead
  // of appearing twice.
  std::erase_if(everLoginedServerList, [id](auto& known) { return known->serverVOInfo->serverID == id; });
  everLoginedServerList.insert(everLoginedServerList.begin(), Make<GameServerEverLogedVO>(played));
  currentServerList.remove(std::to_string(id));
  currentServerList.push_back(std::to_string(id));
}

void Main::SetGameServerData(std::vector<Ptr<GameServerVO>> list) { LevelManagerLogin::gameServersDataAll = std::move(list); }
Ptr<GameServerVO> Main::GetGameServerDataByID(int32_t serverID) { return LevelManagerLogin::GetGameServers(serverID); }
ANSWERS(AllStarDataCenter::serverOfPlayers, [](int32_t serverID) {
  auto server = Main::GetGameServerDataByID(serverID);
  return server ? Str(server->showServerID, " ", server->serverName) : "";
});

Ptr<GameServerVO> LevelManagerLogin::GetGameServers(int32_t ID) {
  for (auto& server : gameServersDataAll)
    if (server->serverID == ID) return server;
  return {};
}
Ptr<GameServerVO> LevelManagerLogin::GetEffectServerInfo() {
  if (curSlectedGameServer) return curSlectedGameServer;
  if (lastLoginGameServer) return lastLoginGameServer;
  // Null is returned only if nothing is selected, nothing was played and the list is empty, so
  // callers have to check.
  return gameServersDataAll.empty() ? nullptr : gameServersDataAll.back();
}
std::string LevelManagerLogin::GetEffectServerId() {
  auto server = GetEffectServerInfo();
  return server && server->serverID > 0 ? std::to_string(server->serverID) : "";
}
Ptr<GameServerEverLogedVO> LevelManagerLogin::GetEverLogined(int32_t servId) {
  for (auto& played : everLoginedServerList)
    if (played->serverVOInfo->serverID == servId) return played;
  return {};
}

std::string LevelManagerLogin::StateSprite(int32_t serverState) {
  static constexpr const char* imageStatus[] = {"BQ_WEIHU", "BQ_NEW", "BQ_HOT"};
  // Any other number gives an empty name instead of reading past the array.
  return serverState >= 0 && serverState < 3 ? imageStatus[serverState] : "";
}
std::string LevelManagerLogin::GetLastServerStatus() {
  if (!lastLoginGameServer) return "";
  // Looks the server up again by its id, because the remembered object may come from an older list
  // with an outdated state. A server that has left the list is shown as state 0.
  auto now = GetGameServers(lastLoginGameServer->serverID);
  return StateSprite(now ? now->serverState : 0);
}
bool LevelManagerLogin::IsIOSAuditServer() {
  auto server = GetEffectServerInfo();
  auto row = StaticDataCenter::GetConstVO();
  if (!server || !row) return false;
  auto& reviewed = row->role.auditServiceID_IOS;
  return std::find(reviewed.begin(), reviewed.end(), server->serverID) != reviewed.end();
}
