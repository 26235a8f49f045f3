/*
 * Translates chat lines into the player's language. The game server supplies a token, the token
 * creates a client that logs in, and lines are sent to the service only while that login holds.
 * Each result is written into its chat line and announced by an event, where an empty text stands
 * for failure. The flags, the client and the waiting lines are kept together for each player, and
 * a lost connection or a refused token leads back to the start of this path.
 */
#include "social/chat/translation.h"

#include "core/keys.h"
#include "core/localization.h"
#include "core/text.h"
#include "engine/log.h"
#include "engine/routine.h"
#include "net/data_bus.h"
#include "net/system_module.h"
#include "player/functions.h"
#include "social/chat/ids.h"
#include "social/chat/rtm_client.h"
#include "social/login_centre.h"
#include "staticdata/shared/function_ids.h"

namespace {
// Names a line by id and channel instead of holding it, so TellTranslated looks it up again when
// the result comes.
struct TranslateHornMsg {
  int32_t hornId = 0;
  EmTalkMsgType type{};
};
struct Rtm {
  std::unique_ptr<RtmClient> client;
  std::string destLanguage;
  bool inited = false;                          // a token was requested
  bool connect = false;                         // the player is logged in to the service
  std::vector<TranslateHornMsg> translateList;  // lines that are being translated
  float pause = 0;                              // seconds until another token is asked for
};
PerPlayer<Rtm> rtm;

std::string DestLanguage() {
  static const std::map<std::string, const char*> codes = {{"Arabic", "ar"},
                                                           {"Chinese", "zh-CN"},
                                                           {"ChineseSimplified", "zh-CN"},
                                                           {"ChineseTraditional", "zh-TW"},
                                                           {"Dutch", "nl"},
                                                           {"French", "fr"},
                                                           {"German", "de"},
                                                           {"Greek", "el"},
                                                           {"Indonesian", "id"},
                                                           {"Italian", "it"},
                                                           {"Japanese", "ja"},
                                                           {"Korean", "ko"},
                                                           {"Norwegian", "no"},
                                                           {"Polish", "pl"},
                                                           {"Portuguese", "pt"},
                                                           {"Russian", "ru"},
                                                           {"Spanish", "es"},
                                                           {"Swedish", "sv"},
                                                           {"Thai", "th"},
                                                           {"Turkish", "tr"},
                                                           {"Vietnamese", "vi"}};
  auto code = codes.find(NorvikLocalization::curLanguage);
  // A language without an entry, English among them, is translated to "en".
  return code == codes.end() ? "en" : code->second;
}

// The first new attempt follows at once, later ones after longer and longer pauses. Some servers never have a token, and the
// service refuses some players for good.
Routine AskForAnotherToken() {
  constexpr float least = 5, most = 300;
  Log::Warning("the translation service needs a new token");
  // Uses the stored pause and stores the next one. From 0 the waits are 0, 5, 10, 20, 40, 80, 160
  // and then 300 seconds each time, until a successful login sets the pause back to 0.
  float pause = std::exchange(rtm->pause, std::clamp(2 * rtm->pause, least, most));
  // Cleared before the wait, so a horn may ask for a token in the meantime. StartRtm then does
  // nothing after the pause while that request still counts.
  rtm->inited = false;
  co_await NextFrame();
  co_await RealSeconds(pause);
  if (Session::roleKey != 0) RtmTool::StartRtm();
}
// Stores the text in the line itself, because the screen only gets the last of several events that come together.
void TellTranslated(const TranslateHornMsg& line, const std::string& text) {
  for (auto& one : SystemDataCenter::chat->lists.at(static_cast<size_t>(line.type)))
    if (one->worldOutId == line.hornId) one->translated = text;
  // The event goes out even if the line has left its list by now.
  DynamicDataCenter::ReceiveData(EmDataType::UseHornContentTranslated, text, line.hornId, line.type);
}
void OnLogin(const std::string& fault) {
  rtm->connect = fault.empty();
  if (fault.empty()) rtm->pause = 0;
  if (fault.empty()) return;
  Log::Warning("the translation service refuses the login: " + fault);
  // Lets the next horn ask for a token through StartRtm. Only a fault that contains both "token"
  // and "error" does so without waiting for a horn; RtmClient itself repeats logins that got no
  // answer.
  rtm->inited = false;
  if (fault.find("token") != fault.npos && fault.find("error") != fault.npos) AskForAnotherToken();
}
void OnClose() {
  Log::Warning("the connection to the translation service is lost");
  rtm->connect = false;
  // The list is emptied before the events go out, so that the loop runs over its own copy. It goes
  // from the newest line to the oldest, which makes the oldest the last one told.
  auto waiting = std::exchange(rtm->translateList, {});
  for (auto line = waiting.rbegin(); line != waiting.rend(); ++line) TellTranslated(*line, "");
}
}  // namespace

WHEN_OPENED(Functions::Translate, RtmTool::StartRtm());
ANSWERS(SystemGCHandler::ServerBack, [](auto& token) { RtmTool::ConnectRtm(Session::roleKey, token); });
AT_START { NorvikLocalization::AtChange(RtmTool::SwichLanguage); }

void RtmTool::StartRtm() {
  if (!rtm->inited) RequestRtmToken();
}
void RtmTool::RequestRtmToken() {
  // Set before the request, so that horns arriving before the answer don't ask again. A refusal
  // clears it to allow another attempt.
  rtm->inited = true;
  SystemCGMessage::CG_Client_GetToken(false).IfRefused([] { rtm->inited = false; });
}
void RtmTool::ConnectRtm(int64_t uid, const std::string& token) {
  if (token.empty()) {
    AskForAnotherToken();
    return;
  }
  rtm->destLanguage = DestLanguage();
  rtm->client = std::make_unique<RtmClient>(
      RtmClient::Settings{.gate = MUtils::Format(Keys::Text("translator.gate"), LoginCentre::address()),
                          .project = Keys::Number("translator.project"),
                          .uid = uid,
                          .token = token,
                          .language = rtm->destLanguage},
      RtmClient::Listener{OnLogin, OnClose});
  rtm->client->Login();
}
void RtmTool::SwichLanguage() {
  // Affects later translations only; the client keeps the language it logged in with. Without a
  // client nothing is needed, as ConnectRtm sets the language.
  if (rtm->client) rtm->destLanguage = DestLanguage();
}

// The callback gets null on failure, at once if there is no client. It never runs if the client is
// destroyed before the reply.
void RtmTool::Translate(const std::string& srcMessage, TextCallback callback, const std::string& srcLanguage) {
  if (!rtm->client) return callback(nullptr);
  rtm->client->Translate({.words = srcMessage, .source = srcLanguage, .target = rtm->destLanguage},
                         [callback](const std::string* text, const std::string& fault) {
                           if (!text) Log::Warning("[ERR] Translate: " + fault);
                           callback(text);
                         });
}
void RtmTool::TranslateHorn(const std::string& srcMessage, int32_t hornId, EmTalkMsgType talkType) {
  TranslateHornMsg line{hornId, talkType};
  // Having a client isn't enough, as it exists before its login has succeeded.
  if (!rtm->connect) {
    StartRtm();  // so that the next line can be translated
    return TellTranslated(line, "");
  }
  // Added before the request, so that OnClose can report the line as failed if the connection is
  // lost first.
  rtm->translateList.push_back(line);
  Translate(srcMessage, [line](const std::string* text) {
    std::erase_if(rtm->translateList, [&](auto& one) { return one.hornId == line.hornId; });
    TellTranslated(line, text ? *text : "");
  });
}

void RtmTool::StopRtm() { rtm->client = nullptr; }
// Unlike StopRtm, this also resets the flags, the waiting lines and the pause, so the next
// StartRtm asks for a token.
void RtmTool::CloseRtm() { *rtm = {}; }
void RtmTool::TestTranslate() {
  Translate("hello world", [](const std::string* text) { Log::Info("TestTranslate: " + (text ? *text : "it failed")); });
}
