/*
 * Combines the player's friends in the social network with what the login centre knows about them,
 * and keeps the result per player in `facebook`. Requests to the login centre go out through Ask,
 * and FBGetResultFromServer turns the answers into changes of that state and then sends an event.
 * The device supplies the full list of friends, which FilterFriendList reduces to those who can be
 * invited. A name has to be bound first, since FBFriendFromServer asks for nothing before that.
 * Stamina waiting for the player takes another path: messages of the game server, handled in
 * FriendGCHandler.
 */
#include "social/facebook/facebook_friends.h"

#include <nlohmann/json.hpp>

#include "core/keys.h"
#include "core/localization.h"
#include "core/text.h"
#include "net/data_bus.h"
#include "net/server_time.h"
#include "net/service.h"
#include "social/facebook/facebook_util.h"
#include "social/facebook/ids.h"
#include "social/login_centre.h"
#include "staticdata/shared/new_day.h"
#include "staticdata/shared/social.h"

FETCH(FBInvitation_CanGetPhysicFriendList, FriendCGMessage::CG_Show_Draw_Data(true));

namespace FBInviteDataCenter {
PerPlayer<State> facebook;

namespace {
using Names = std::vector<std::string>;

Row<FBInvitationTemplateVO> Rules() { return FBInvitationTemplateVODataCenter::GetTemplateVO(1, true); }
// Empty parts are skipped, so an empty text gives no names and "Anna||Ben" gives two.
Names SplitNames(std::string_view text) {
  Names names;
  for (auto name : MUtils::Split(text, "|"))
    if (!name.empty()) names.emplace_back(name);
  return names;
}
bool Has(const Names& names, const std::string& name) { return std::count(names.begin(), names.end(), name) > 0; }
// A name can contain the bar that separates names. So each name is encoded for itself, and then again for the address.
std::string Join(const Names& names) {
  std::string text;
  // The separating bar stays plain, while a bar inside a name becomes %7C and then %257C. The
  // names "A|B" and "Cleo" thus give "A%257CB|Cleo".
  for (auto& name : names) text += (text.empty() ? "" : "|") + MUtils::UrlEncode(MUtils::UrlEncode(name));
  return text;
}

// Leaves out friends who were invited or who play already, and stops at friendMaxNum entries. With
// a limit of 2 and the friends Anna, Ben, Cleo and Dora, of whom Ben plays, the list becomes Anna
// and Cleo. Friends are compared by name, as the login centre's lists hold no ids.
void FilterFriendList() {
  auto& state = *facebook;
  auto plays = [&](const std::string& name) {
    auto& all = state.fbFriendPhysicalSendList;
    return std::any_of(all.begin(), all.end(), [&](auto& one) { return one.fbName == name; });
  };
  // The old list is set aside because an answer can arrive while the player is choosing. Marks are
  // carried over by id, and a friend who wasn't in the old list starts unmarked.
  auto before = std::exchange(state.fbInviteNoList, {});
  for (auto& one : state.fbInviteAllList)
    if (std::ssize(state.fbInviteNoList) < Rules()->friendMaxNum && !Has(state.fbInviteHasList, one.fbName) &&
        !plays(one.fbName)) {
      state.fbInviteNoList.push_back(one);
      state.fbInviteNoList.back().isCheck =
          std::ranges::any_of(before, [&](auto& other) { return other.fbId == one.fbId && other.isCheck; });
    }
}
// `names` is the full list of receivers, so a friend who isn't in it loses the mark. The sum is
// counted from zero, so the same list told twice doesn't double it: two friends found and a
// oneGiveNum of 5 give 10 both times. Names missing from fbFriendPhysicalSendList add nothing, so
// that list must be filled before.
void MarkSent(const Names& names) {
  facebook->sentAt = SystemDataCenter::GetServerTime();
  facebook->physicalSend = 0;
  for (auto& one : facebook->fbFriendPhysicalSendList) {
    one.isComplete = Has(names, one.fbName);
    if (one.isComplete) facebook->physicalSend += Rules()->oneGiveNum;
  }
}

// `text` looks like "20700;invited friends;friends who play;friends who got stamina today", with bars between the names.
void FBGetResultFromServer(const std::string* text) {
  enum { Bound = 20500, Invited = 20600, Friends = 20700, Checked = 20800, Sent = 20900 };
  if (!text || text->empty()) return;
  auto fields = MUtils::Split(*text, ";");
  auto has = [&](size_t at) { return at < fields.size(); };  // a missing field changes nothing
  // A first field that isn't a number becomes -1 and ends in the default branch, without an event.
  switch (MUtils::Parse<int>(fields[0]).value_or(-1)) {
    case Bound:
      facebook->isBind = true;
      FBFriendFromServer();
      break;
    case Checked:
      if (!has(1)) return;
      // An empty field or the word "null" means that no name is bound. fbName then keeps its
      // value.
      facebook->isBind = !fields[1].empty() && fields[1] != "null";
      if (facebook->isBind) facebook->fbName = fields[1];
      FBFriendFromServer();
      break;
    case Invited:
      facebook->fbInviteHasList = has(1) ? SplitNames(fields[1]) : Names();
      if (!has(1)) return;
      FilterFriendList();
      break;
    case Friends:
      if (has(1)) facebook->fbInviteHasList = SplitNames(fields[1]);
      if (has(2)) {
        // The new entries start without a mark, so MarkSent has to come after them.
        // FilterFriendList comes last because it reads both the invited and the playing friends.
        facebook->fbFriendPhysicalSendList.clear();
        for (auto& name : SplitNames(fields[2])) facebook->fbFriendPhysicalSendList.push_back({name});
      }
      if (has(3) && (!fields[3].empty() || MUtils::IsNewDay(facebook->sentAt))) MarkSent(SplitNames(fields[3]));
      FilterFriendList();
      break;
    case Sent:
      if (has(3)) MarkSent(SplitNames(fields[3]));
      break;
    default:
      return;
  }
  DynamicDataCenter::ReceiveData(EmDataType::FBInvitation_GameFriendList);
}
// `names` must come from Join, as it enters the address unchanged. The signature covers the
// passport, the player's plain name, the encoded names and the game code, in this order. With
// `withName` off, the name is left out of both the address and the signature, so that the two
// agree.
void Ask(const char* page, const std::string& names = "", bool withName = true) {
  auto passport = LoginCentre::userID();
  auto& name = facebook->fbName;
  auto address = Str(LoginCentre::address(), page, "?passportId=", passport);
  if (withName) address += "&fbName=" + MUtils::UrlEncode(MUtils::UrlEncode(name));
  if (!names.empty()) address += "&fbFriendNames=" + names;
  address +=
      Str("&gameCode=", Keys::gameCode, "&safeMd5=", Keys::Sign(passport + (withName ? name : "") + names + Keys::gameCode));
  NetService::StartNewCoroutine(address, [player = Session::roleKey](const std::string* text) {
    if (player == Session::roleKey) FBGetResultFromServer(text);  // another player may have logged in meanwhile
  });
}
}  // namespace

namespace {
// An answer with both fields shows that the application is there; from "1,Anna" the name Anna is
// taken. isBind isn't set here, so the player counts as unbound until the login centre has
// confirmed the name.
void TellMe(const std::string& info, bool binds) {  // `info` is "id,name"
  auto fields = MUtils::Split(info, ",");
  if (fields.size() < 2) return;
  facebook->isSupported = true;
  if (binds) {
    facebook->fbName = fields[1];
    Ask("buildFaceBook.py");
  }
  DynamicDataCenter::ReceiveData(EmDataType::FBInvitation_GameFriendList);
}
void FBFriendListFromSDKCallback(const std::string& text) {  // {"friends": "id,name,picture;id,name,picture"}
  // With `false` as the last argument, broken JSON gives a discarded value instead of an
  // exception. That value isn't an object, so it ends in the warning below.
  auto told = nlohmann::json::parse(text, nullptr, false);
  auto friends = told.is_object() ? told.find("friends") : told.end();
  facebook->fbInviteAllList.clear();
  if (friends == told.end() || !friends->is_string()) return Log::Warning("the friends of the social network can't be read");
  auto list = friends->get<std::string>();
  for (auto entry : MUtils::Split(list, ";"))
    if (auto fields = MUtils::Split(entry, ","); fields.size() >= 2)
      facebook->fbInviteAllList.push_back({std::string(fields[0]), std::string(fields[1])});
  // FilterFriendList runs only on answers of the login centre, so another request is needed to
  // bring the device's new list into fbInviteNoList.
  Ask("sendFaceBookFriend.py");
}
// Drops the answer if another player has logged in meanwhile.
FaceBookUtil::TextCallback Mine(FaceBookUtil::TextCallback callback) {
  // The player's key is stored when the request is made and compared when the answer comes.
  return [callback, player = Session::roleKey](const std::string& text) {
    if (player == Session::roleKey) callback(text);
  };
}
}  // namespace

void LookForNetwork() {
  FaceBookUtil::FaceBookGetMyInfo(Mine([](auto& info) { TellMe(info, false); }));
}
void CheckFaceBook() { Ask("checkFaceBook.py", "", false); }
void FBBind() {
  FaceBookUtil::FaceBookGetMyInfo(Mine([](auto& info) { TellMe(info, true); }));
}
// Without a bound name this only sends the event. Otherwise the login centre is asked without
// waiting for the device, so its lists can arrive even if the device never answers.
void FBFriendFromServer() {
  if (!facebook->isBind) return DynamicDataCenter::ReceiveData(EmDataType::FBInvitation_GameFriendList);
  Ask("sendFaceBookFriend.py");
  FaceBookUtil::FaceBookGetFriendList(Mine(FBFriendListFromSDKCallback));
}
// The device gets the ids, the login centre the names. The names are copied into the callback
// because the list can be rebuilt or cleared before the device answers. Until that answer comes,
// the login centre isn't told of the invitation.
void FaceBookInvite() {
  std::string ids;
  Names names;
  for (auto& one : facebook->fbInviteNoList)
    if (one.isCheck) {
      ids += (ids.empty() ? "" : "|") + one.fbId;
      names.push_back(one.fbName);
    }
  if (ids.empty()) return;
  FaceBookUtil::FaceBookFriendInvite(ids, NorvikLocalization::Get("FBInvite_SDK_Title"),
                                     NorvikLocalization::Get("FBInvite_SDK_Message"),
                                     Mine([names](auto&) { Ask("addFaceBookFriend.py", Join(names)); }));
}
void ClearFBInviteList() {
  facebook->fbInviteAllList.clear();
  facebook->fbInviteNoList.clear();
  facebook->fbInviteHasList.clear();
}
// Friends already marked are left out, and no request goes out if none remain. The marks
// themselves change only when the login centre answers.
void FBPhysicalSendAll() {
  Names names;
  for (auto& one : facebook->fbFriendPhysicalSendList)
    if (!one.isComplete) names.push_back(one.fbName);
  if (!names.empty()) Ask("sendFaceBookVim.py", Join(names));
}
void FBPhysicalGet() {
  Names names;
  int asked = 0;  // counts only this request; the server also knows what the player took earlier today, and keeps to the limit
  for (auto& one : facebook->fbFriendPhysicalGetList)
    if (!one.isComplete && asked <= Rules()->dayMaxNum) {
      names.push_back(one.fbName);
      asked += Rules()->oneGiveNum;
    }
  if (!names.empty()) FriendCGMessage::CG_Do_Draw(names, true);
}
}  // namespace FBInviteDataCenter

namespace FriendGCHandler {
using FBInviteDataCenter::facebook;
static void Publish(int taken) {
  facebook->physicalGet = taken;
  DynamicDataCenter::ReceiveData(EmDataType::FBInvitation_CanGetPhysicFriendList);
}
static void GC_Show_Draw_Data(const GC_Show_Draw_Data_Msg& msg) {
  facebook->fbFriendPhysicalGetList.clear();
  for (auto& name : msg.nameList) facebook->fbFriendPhysicalGetList.push_back({name});
  Publish(msg.draw);
}
static void GC_Do_Draw(const GC_Do_Draw_Msg& msg) {
  // The names are those whose stamina was taken. The entries stay in the list, so these friends
  // remain visible with their mark.
  for (auto& one : facebook->fbFriendPhysicalGetList) one.isComplete = FBInviteDataCenter::Has(msg.nameList, one.fbName);
  Publish(msg.draw);
}
}  // namespace FriendGCHandler
MESSAGES(FriendGCMessage);
void FriendGCMessage::CollectObservers() {
  On(FriendGCHandler::GC_Show_Draw_Data);
  On(FriendGCHandler::GC_Do_Draw);
}
