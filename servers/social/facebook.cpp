/*
 * Answers the login centre's pages about a player's social friends, and gives out daily stamina
 * gifts inside the game. Each page passes its request to Who, which checks the signature, finds
 * the account's record in the shared FacebookPeople and begins its day; the page then reads or
 * changes that record and answers with it. Invitations stay in the record and are rewarded when
 * they are added, while sentTo is emptied on a new day. The gifts inside the game use
 * FacebookGifts and the two neighbours, not these records.
 */
#include "core/keys.h"
#include "core/text.h"
#include "servers/accounts.h"
#include "servers/player/bag.h"
#include "servers/realm.h"
#include "social/facebook/facebook_friends.h"
#include "staticdata/shared/social.h"

// The login centre's data about players' friends in the social network. Two residents are such friends and send stamina every
// day.

namespace {
using Names = std::vector<std::string>;
struct FacebookPeople {
  struct One {
    std::string name;
    Names invited, sentTo;
    int64_t day = 0;  // the last day on which stamina was sent
  };
  std::map<std::string, One> byAccount;
};
struct FacebookGifts {
  Names taken;  // today
};
const Names neighbours = {"Mirelda Voss", "Yrsa Holt"};

// Turns a percent code into one byte, so "%41" becomes "A". A percent sign with fewer than two
// characters after it is copied as it stands, but "%zz" makes std::stoi throw.
std::string Decoded(std::string_view text) {
  std::string plain;
  for (size_t i = 0; i < text.size(); ++i)
    if (text[i] == '%' && i + 2 < text.size()) {
      plain += static_cast<char>(std::stoi(std::string(text.substr(i + 1, 2)), nullptr, 16));
      i += 2;
    } else
      plain += text[i];
  return plain;
}
// Names are encoded twice, so that a separator in a name does no harm. The signature is that of the encoded list.
Names NamesIn(const WebRequest& request) {
  Names names;
  auto list = request["fbFriendNames"];
  for (auto name : MUtils::Split(list, "|"))
    if (!name.empty()) names.push_back(Decoded(name));
  return names;
}
std::string Joined(const Names& names) {
  std::string text;
  for (auto& name : names) text += (text.empty() ? "" : "|") + name;
  return text;
}
// The reference points into the map, so it may be used only while the caller holds the shared
// data.
FacebookPeople::One& Who(const WebRequest& request, FacebookPeople& people) {
  std::string names;
  for (auto& name : NamesIn(request)) names += (names.empty() ? "" : "|") + MUtils::UrlEncode(MUtils::UrlEncode(name));
  if (request["safeMd5"] != Keys::Sign(request["passportId"] + Decoded(request["fbName"]) + names + Keys::gameCode))
    throw BadData("it isn't signed");
  // This has to follow the signature check, because operator[] creates a record for an account
  // that has none.
  auto& one = people.byAccount[request["passportId"]];
  if (int64_t today = Realm::Running().Day(); one.day != today) {
    one.day = today;
    one.sentTo.clear();
  }
  return one;
}
// Gives stamina for each invitation, to the account's last played role.
void ThankForInvitations(std::string_view account, int count) {
  // An account may have several roles. The latest login wins, and without any role nothing is
  // given.
  Player* role = nullptr;
  for (auto& [id, player] : Players()) {
    auto& session = player.Get<Admission>();
    if (std::to_string(session.account) == account && (!role || session.login > role->Get<Admission>().login)) role = &player;
  }
  if (!role || count < 1) return;
  // GiveAndShow takes no player, so the role is set before the call.
  AskingAs as(*role);
  GiveAndShow({{ItemKinds::Strength, 0, count * FBInvitationTemplateVODataCenter::GetTemplateVO(1)->oneInvitationGiveNum}});
}
WebReply State(int code, const FacebookPeople::One& one) {
  return {Str(code, ';', Joined(one.invited), ';', Joined(neighbours), ';', Joined(one.sentTo))};
}
}  // namespace

void KeepInvitations(int64_t guest, int64_t account) {
  Shared<FacebookPeople> people;
  // Moves the whole record to the new key without copying it. If the account already has a record,
  // insert keeps that one and the guest's is dropped.
  auto known = people->byAccount.extract(std::to_string(guest));
  if (known.empty()) return;
  known.key() = std::to_string(account);
  people->byAccount.insert(std::move(known));
}

PAGE(Login, "buildFaceBook.py", const WebRequest& request) {
  Shared<FacebookPeople> people;
  Who(request, *people).name = Decoded(request["fbName"]);
  return {"20500"};
}
PAGE(Login, "checkFaceBook.py", const WebRequest& request) {
  Shared<FacebookPeople> people;
  return {"20800;" + Who(request, *people).name};
}
PAGE(Login, "sendFaceBookFriend.py", const WebRequest& request) {
  Shared<FacebookPeople> people;
  return State(20700, Who(request, *people));
}
PAGE(Login, "addFaceBookFriend.py", const WebRequest& request) {
  Shared<FacebookPeople> people;
  auto& one = Who(request, *people);
  // The size is taken before the loop, so that the difference afterwards counts just the new
  // names. With three invited, two new names and one repeated, 5 - 3 = 2 are rewarded.
  auto before = one.invited.size(), most = static_cast<size_t>(FBInvitationTemplateVODataCenter::GetTemplateVO(1)->friendMaxNum);
  for (auto& name : NamesIn(request))
    if (one.invited.size() < most && std::ranges::count(one.invited, name) == 0) one.invited.push_back(name);
  ThankForInvitations(request["passportId"], static_cast<int>(one.invited.size() - before));
  return State(20600, one);
}
PAGE(Login, "sendFaceBookVim.py", const WebRequest& request) {
  Shared<FacebookPeople> people;
  auto& one = Who(request, *people);
  for (auto& name : NamesIn(request))
    if (std::count(one.sentTo.begin(), one.sentTo.end(), name) == 0) one.sentTo.push_back(name);
  return State(20900, one);
}

EVERY_DAY(FacebookGifts& gifts) { gifts.taken.clear(); }
ON(FriendCGMessage::CG_Show_Draw_Data, FacebookGifts& gifts) {
  GC_Show_Draw_Data_Msg told{.draw = static_cast<int32_t>(gifts.taken.size()) *
                                     FBInvitationTemplateVODataCenter::GetTemplateVO(1)->oneGiveNum};
  for (auto& name : neighbours)
    if (std::count(gifts.taken.begin(), gifts.taken.end(), name) == 0) told.nameList.push_back(name);
  Reply(told);
}
ON(FriendCGMessage::CG_Do_Draw, FacebookGifts& gifts, std::vector<std::string> names) {
  auto rules = FBInvitationTemplateVODataCenter::GetTemplateVO(1);
  for (auto& name : names) {
    bool waits = std::count(neighbours.begin(), neighbours.end(), name) > 0 &&
                 std::count(gifts.taken.begin(), gifts.taken.end(), name) == 0;
    // The sum for the day must not pass dayMaxNum. If one gift were 5 and the maximum 8, the first
    // would fit, but the second would make 10 and be skipped. A name repeated in the request is
    // skipped too, because it's in `taken` by then.
    if (!waits || static_cast<int>(gifts.taken.size() + 1) * rules->oneGiveNum > rules->dayMaxNum) continue;
    gifts.taken.push_back(name);
    Give({ItemKinds::Strength, 0, rules->oneGiveNum});
  }
  // The answer covers the whole day, not just this request.
  auto draw = static_cast<int32_t>(gifts.taken.size()) * rules->oneGiveNum;
  Reply(GC_Do_Draw_Msg{.draw = draw, .nameList = gifts.taken});
}
