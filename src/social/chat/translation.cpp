#include "social/chat/translation.h"

#include "core/localization.h"
#include "core/text.h"
#include "net/data_bus.h"
#include "net/service.h"
#include "net/system_module.h"
#include "player/functions.h"
#include "social/chat/ids.h"
#include "social/login_centre.h"
#include "staticdata/shared/function_ids.h"

namespace {
struct Translation {
  std::string token;
  bool isAsked = false;
};
PerPlayer<Translation> translation;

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
  return code == codes.end() ? "en" : code->second;
}
}  // namespace

WHEN_OPENED(Functions::Translate, RtmTool::StartRtm());
[[maybe_unused]] static const bool takesToken = (
    SystemGCHandler::ServerBack =
        [](const std::string& token) {
          translation->token = token;
          translation->isAsked = !token.empty();
        },
    true);

void RtmTool::StartRtm() {
  if (!translation->isAsked) {
    translation->isAsked = true;
    SystemCGMessage::CG_Client_GetToken(false);
  }
}

void RtmTool::TranslateHorn(const std::string& text, int32_t hornId, EmTalkMsgType talkType) {
  auto tell = [hornId, talkType](const std::string& translated) {
    DynamicDataCenter::ReceiveData(EmDataType::UseHornContentTranslated, translated, hornId, talkType);
  };
  if (translation->token.empty()) {
    StartRtm();
    return tell("");
  }
  NetService::StartNewCoroutine(Str(LoginCentre::address(), "translate.py?token=", MUtils::UrlEncode(translation->token),
                                    "&to=", DestLanguage(), "&text=", MUtils::UrlEncode(text)),
                                [tell](const std::string* answer) {
                                  if (!answer) {
                                    *translation = {};
                                    StartRtm();
                                  }  // the token may be out of date
                                  tell(answer ? *answer : "");
                                });
}
