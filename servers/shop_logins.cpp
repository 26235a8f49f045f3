// Logins of shops and publishers with their own players. These test versions accept every player and every payment.
#include "core/keys.h"
#include "core/text.h"
#include "player/membership_badge.h"
#include "player/role_records.h"
#include "servers/accounts.h"
#include "servers/commerce/activities.h"
#include "servers/commerce/payments.h"
#include "servers/game.h"

// The account is named after the page and the player's name there, for example "loginVQ.py 42". So
// the same name at two shops means two accounts, and ComesFromHall can tell the hall's players by
// the beginning. A wrong signature is refused before any account is touched.
static WebReply Vouch(const WebRequest& request, std::initializer_list<const char*> isSigned, const char* who = "sdkUin") {
  return IsSigned(request, isSigned) ? WelcomeFrom(request.page + ' ' + request[who]) : Refuse(1207);
}
PAGE(Login, "loginVQ.py", const WebRequest& request) { return Vouch(request, {"sdkUin", "sdkToken", "gameCode"}); }
// The signed parameters contain no sdkUin, so the token names the player. The same token leads to
// the same account again.
PAGE(Login, "loginRuvel.py", const WebRequest& request) {
  return Vouch(request, {"sdkToken", "sdkAppId", "gameCode"}, "sdkToken");
}
PAGE(Login, "loginAndroidgoogle.py", const WebRequest& request) { return Vouch(request, {"sdkToken", "gameCode"}, "sdkToken"); }
PAGE(Login, "loginFaceBookyx.py", const WebRequest& request) {
  return Vouch(request, {"sdkAppId", "gameCode", "sdkToken"}, "sdkToken");
}
PAGE(Login, "loginDouble2.py", const WebRequest& request) {
  return Vouch(request, {"sdkUin", "sdkToken", "gameCode", "sdkAppId"});
}
PAGE(Login, "loginSivaro.py", const WebRequest& request) {
  return Vouch(request, {"sdkUin", "sdkToken", "gameCode", "sdkAppId"});
}
PAGE(Login, "loginAndroidRealMi.py", const WebRequest& request) { return Vouch(request, {"sdkUin", "sdkToken", "gameCode"}); }
PAGE(Login, "loginCorvaleSdk.py", const WebRequest& request) {
  return Vouch(request, {"sdkUin", "sdkToken", "channelType", "gameCode"});
}
PAGE(Login, "loginEaTN.py", const WebRequest& request) { return Vouch(request, {"sdkUin", "sdkToken", "serviceId", "gameCode"}); }
PAGE(Login, "loginAndroidTnNew.py", const WebRequest& request) {
  return Vouch(request, {"sdkUin", "sdkToken", "serviceId", "gameCode"});
}

// The game hall. Here all players have both memberships, and the blue one ends soon.
constexpr auto hallLogin = "loginQQGame.py";
// The page name must stay equal to hallLogin, or ComesFromHall no longer recognizes these players.
PAGE(Login, "loginQQGame.py", const WebRequest& request) {
  // This page has its own proof: name, game code and token are joined in this order and compared
  // with safeMd5, without IsSigned.
  auto proof = Keys::Sign(request["sdkUin"] + Keys::gameCode + request["sdkToken"], false);
  return request["safeMd5"] == proof ? WelcomeFrom(request.page + ' ' + request["sdkUin"]) : Refuse(1207);
}
PAGE(Login, "qqGameBlueVip.py", const WebRequest& request) {
  if (!IsSigned(request, {"passportId", "sdkToken", "sdkAppId", "pf", "renewState", "gameCode"})) return Refuse(1207);
  // Now() counts milliseconds, the reply seconds. If it is 1,700,000,000,500, the server time is
  // 1,700,000,000 and the membership ends a day later, at 1,700,086,400.
  return {Str(R"({"isBlueVip": 1, "vipValidTime": )", Now() / 1000 + 86'400, R"(, "serverTime": )", Now() / 1000, "}")};
}
PAGE(Login, "qqGameToken.py", const WebRequest& request) {
  bool isSigned =
      IsSigned(request, {"passportId", "sdkToken", "sdkAppId", "serverId", "pf", "discountid", "tokentype", "gameCode"});
  // A success carries the token behind the code, separated by &; a refusal is the code alone.
  return {isSigned ? "20300&" + Token() : "20310"};
}
// False too for a player whose account isn't found.
bool ComesFromHall(Player& player) {
  auto* account = Shared<Accounts>()->Find(&Account::id, player.Get<Admission>().account);
  return account && account->device.starts_with(hallLogin);
}
// Set again at each login. The chat copies these fields into the lines that the player writes.
AT_LOGIN(Player& player, RoleInfoBean& role) {
  if (!ComesFromHall(player)) return;
  role.showBuleVipLevel = 3;
  role.showBuleVipState = HallMember::Luxury | HallMember::Year;
  role.showYellowVipLevel = 2;
  role.showYellowVipState = HallMember::Year | HallMember::Grey;
}

// For pages that sign the same five parameters. Their accounts still differ, since Vouch puts the
// page into the name.
static WebReply VouchForOneOfMany(const WebRequest& request) {
  return Vouch(request, {"sdkUin", "sdkToken", "channelType", "sdkAppId", "gameCode"});
}
PAGE(Login, "loginQuickSdk.py", const WebRequest& request) { return VouchForOneOfMany(request); }
PAGE(Login, "loginIosQuickSdk.py", const WebRequest& request) { return VouchForOneOfMany(request); }
PAGE(Login, "loginXmlyIosSdk.py", const WebRequest& request) { return VouchForOneOfMany(request); }
PAGE(Login, "loginYiJieSdk.py", const WebRequest& request) { return VouchForOneOfMany(request); }

static bool IsOrdered(const std::string& number) {
  // A text that is no number is looked up as 0.
  return std::ranges::count(Shared<Orders>()->all, MUtils::Parse<int>(number).value_or(0), &Orders::One::number) > 0;
}
// Only tells whether an order with this number exists; it neither pays nor changes the order.
PAGE(Login, "chargeAndroidgoogle.py", const WebRequest& request) {
  return {IsOrdered(request["transactionid"]) ? "8900" : "8903"};
}
PAGE(Login, "chargeAppstore.py", const WebRequest& request) { return {IsOrdered(request["orderId"]) ? "6200" : "6205"}; }

// This shop only accepts payments that the login centre has signed.
PAGE(Login, "juHeAndroidSignature.py", const WebRequest& request) {
  return {IsSigned(request, {"appId", "gameCode"}) ? "6500&" + Token() : "6505"};
}
PAGE(Login, "juHeIosSignature.py", const WebRequest& request) {
  return {IsSigned(request, {"appId", "gameCode"}) ? "7400&" + Token() : "7405"};
}
