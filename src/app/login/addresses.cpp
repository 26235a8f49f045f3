/*
 * Builds the addresses for reporting the start, logging in, registering, requesting codes and
 * entering the game server. GetUrl checks the number of arguments and fills a template; the two
 * long addresses come from their own functions through GetLongUrl. Values are signed raw and
 * encoded afterwards, so signing has to come before Fill. The game server's address uses the user
 * ID and code from the login centre's reply, so it is useful only after that login. An empty
 * string means that no address could be made.
 */
#include "app/download_manager.h"
#include "app/login/level_manager_login.h"
#include "core/localization.h"
#include "core/text.h"
#include "core/time.h"
#include "host/android_intraction.h"
#include "host/device.h"
#include "host/language.h"
#include "platform/platform_manager.h"

using namespace PlatformManager;
using AndroidIntraction::getIMEI, AndroidIntraction::getMacAddress;

namespace {
using Texts = LevelManagerLogin::Texts;
const std::string system_ = "android";  // the system that this client reports to the servers

// The texts are joined without separators, so their order is part of the signature: "ab" and "c"
// are signed as "abc". Changing the order at a call changes the result.
std::string Sign(const Texts& texts, bool upperCase = true) {  // signs the texts before they are encoded for the address
  std::string all;
  for (auto& text : texts) all += text;
  return DownloadManager::Sign(all, upperCase);
}

// Placeholder {n} takes the value at index n, so a template and its list must be changed together.
// The values are encoded in this function's own copy.
std::string Fill(std::string_view address, Texts values) {
  for (auto& value : values) value = MUtils::UrlEncode(value);
  return MUtils::Format(address, values);
}

// Removes spaces before signing, so that the signed text and the sent one agree: "Model 7 Pro"
// becomes "Model7Pro".
Texts WithoutBlanks(Texts texts) {
  for (auto& text : texts) std::erase(text, ' ');
  return texts;
}

std::string StartReport() {
  // Thirteen values fill {0} to {12} in this order, and the signature over all of them is appended
  // as {13}. A new value goes before the signature and moves its number.
  auto values = WithoutBlanks({DownloadManager::gameCode, DownloadManager::AppId, std::to_string(platformType), GetADChannelID(),
                               LevelManagerLogin::GetEffectServerId(), system_, Host::DeviceId(), Host::DeviceId(), getIMEI(),
                               getMacAddress(), Host::DeviceModel(), Host::OperatingSystem(), Main::BundleVersion});
  values.push_back(Sign(values));
  return DownloadManager::loginServerInfo +
         Fill(
             "activeIDFA.py?gameCode={0}&appId={1}&sdkEnum={2}&adSpreadChannel={3}&serverId={4}&appType={5}&deviceIDFA={6}"
             "&deviceIDFV={7}&deviceIMEI={8}&deviceMac={9}&deviceModel={10}&deviceOS={11}&clientVersion={12}&safeMd5={13}",
             values);
}

// Signed with the code that the login centre gave the player.
std::string GameLogin() {
  auto server = LevelManagerLogin::GetEffectServerInfo();
  // No server is chosen or known, so the caller gets an empty address.
  if (!server) return {};
  // Nineteen values for {0} to {18}. The user code takes the place of a signature here. {2} and
  // {14} are filled from two different server IDs, so they can't be swapped.
  auto values = WithoutBlanks({LevelManagerLogin::userID, LevelManagerLogin::userCode, GetServerID(), DownloadManager::AppId,
                               std::to_string(platformType), GetADChannelID(), system_, Host::DeviceId(), Host::DeviceId(),
                               getIMEI(), getMacAddress(), Host::DeviceModel(), Host::OperatingSystem(), Main::BundleVersion,
                               LevelManagerLogin::GetEffectServerId(), Main::GetSpreadID(), MUtils::GetTimeZone(),
                               GetServiceCode(), std::to_string(Host::LanguageCode(NorvikLocalization::curLanguage))});
  return Str(server->url, ':', server->port) +
         Fill(
             "/checkLogin?uid={0}&usercode={1}&serviceId={2}&appId={3}&sdkEnum={4}&adSpreadChannel={5}&appType={6}&deviceIDFA={7}"
             "&deviceIDFV={8}&deviceIMEI={9}&deviceMac={10}&deviceModel={11}&deviceOS={12}&clientVersion={13}&serverId={14}"
             "&spreadPakageId={15}&timeZone={16}&serviceCode={17}&language={18}",
             values);
}
}  // namespace

std::string LevelManagerLogin::GetLongUrl(EURLTYPE type) {
  return type == E_URL_AWAKEGAME ? StartReport() : type == E_URL_GAMESERVER ? GameLogin() : "";
}
std::string LevelManagerLogin::GetUrl(EURLTYPE type, const Texts& args) {
  // The number of arguments for each type. The check protects the args[n] accesses below: a
  // registration with two arguments instead of three returns an empty address rather than reading
  // past the end. A new type needs an entry here as well as a case.
  static const std::map<EURLTYPE, size_t> needed{
      {E_URL_GUESTLOGINCENTER, 0},  {E_URL_AWAKEGAME, 0},        {E_URL_SDKLOGINCENTER, 3},
      {E_URL_NORMALREGISTER, 3},    {E_URL_NEWPHONEREGISTER, 3}, {E_URL_PHONEVARIFYCODE, 1},
      {E_URL_NORMALLOGINCENTER, 2}, {E_URL_FINDPASSWARD, 3},     {E_URL_GAMESERVER, 0}};
  auto count = needed.find(type);
  if (count == needed.end() || count->second != args.size()) return {};
  auto& game = DownloadManager::gameCode;
  auto ask = [](std::string_view address, const Texts& values) {
    return DownloadManager::loginServerInfo + Fill(address, values);
  };
  switch (type) {
    case E_URL_AWAKEGAME:
    case E_URL_GAMESERVER:
      return GetLongUrl(type);
    case E_URL_GUESTLOGINCENTER:
      // The signature covers only the device ID and the game code; the empty second value keeps
      // the numbering in step with the template.
      return ask("newQuickerData.py?IDFA={0}&IDFV={1}&gameCode={2}&safeMd5={3}&serverShowEnum=2",
                 {Host::DeviceId(), "", game, Sign({Host::DeviceId(), game})});
    case E_URL_SDKLOGINCENTER:
      // The login method names the script itself. The signature differs from the others: the game
      // code stands between user and token, and upper case is switched off.
      return ask("{0}?sdkUin={1}&sdkToken={2}&gameCode={3}%20&safeMd5={4}&serverShowEnum=2",
                 {args[0], args[1], args[2], game, Sign({args[1], game, args[2]}, false)});
    case E_URL_NORMALREGISTER:
      // The password fills two fields from {1} and is therefore also signed twice. The e-mail
      // address is {5}, although it stands last in the template, and isn't part of the signature.
      return ask(
          "/registered.py?userName={0}&passWord={1}&confirmPassWord={1}&gameCode={2}&safeMd5={3}&bindPhone=&serverShowEnum=2"
          "&appType={4}&deviceIDFA=&deviceIDFV=&deviceIMEI={6}&deviceMac={7}&bindKind=2&bindEmail={5}",
          {args[0], args[1], game, Sign({args[0], args[1], args[1], game}), system_, args[2], getIMEI(), getMacAddress()});
    case E_URL_NEWPHONEREGISTER:
      return ask(
          "/newPhoneRegister.py?bindPhone={0}&passWord={1}&identifyCode={2}&gameCode={3}&safeMd5={4}&serverShowEnum=2&appType={5}"
          "&deviceIDFA=&deviceIDFV=&deviceIMEI={6}&deviceMac={7}",
          {args[0], args[1], args[2], game, Sign({args[0], args[1], args[2], game}), system_, getIMEI(), getMacAddress()});
    case E_URL_PHONEVARIFYCODE:
      // The e-mail address travels in the bindPhone field, as it does in the registration above.
      return ask("/registerFetchIdentifyCode.py?bindPhone={0}&gameCode={1}&safeMd5={2}", {args[0], game, Sign({args[0], game})});
    case E_URL_NORMALLOGINCENTER:
      return ask("/login.py?userName={0}&passWord={1}&gameCode={2}&safeMd5={3}&serverShowEnum=2",
                 {args[0], args[1], game, Sign({args[0], args[1], game})});
    case E_URL_FINDPASSWARD:
      // The arguments come as account, e-mail address, code. The signature keeps that order, while
      // the template takes the code as {1} and the address as {4}.
      return ask("/findPassWord.py?userName={0}&bindPhone=&identifyCode={1}&gameCode={2}&safeMd5={3}&bindKind=2&bindEmail={4}",
                 {args[0], args[2], game, Sign({args[0], args[1], args[2], game}), args[1]});
    default:
      return {};
  }
}
