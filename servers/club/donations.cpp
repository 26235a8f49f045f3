/*
 * Keeps the open requests for hero fragments and a log of gifts in one shared store, and daily
 * counters and unread thanks with the player. There is no timer: when a member asks for the list,
 * LetOthersAct works out from the time passed what residents have given, clears finished requests
 * and opens new ones. A player's request normally gathers givers until it is complete, is paid out
 * by CG_Show_GetChipData, and is removed by CG_Acknowledge. Pointers from RequestOf lead into the
 * shared vector and die when it grows or shrinks.
 */
#include "club/donation/donation.h"

#include "core/text.h"
#include "servers/club/clubs.h"
#include "servers/hero/fragments.h"
#include "servers/player/bag.h"
#include "servers/realm.h"
#include "servers/refused.h"
#include "servers/social/chat.h"
#include "staticdata/battle/heroes.h"
#include "staticdata/static_data_center.h"

// Members ask for hero fragments and donate them. Residents do the same.

namespace {
constexpr int32_t requestsADay = 2, giftsADay = 5;
constexpr int64_t apart = 4 * 3'600'000;  // time between two requests
// One store for all clubs, so code that means a single club has to compare `club`. A player has at
// most one request in a club; RequestOf relies on that when it returns the first match.
struct Donations {
  struct Request {
    int32_t club = 0, chip = 0;
    int64_t uid = 0, at = 0;
    std::string words;
    // One entry per fragment, so the size is the amount donated. A resident can appear more than
    // once.
    std::vector<int64_t> givers;  // in the order of their gifts
    int32_t helped = 0;           // number of gifts from residents
    bool isPaid = false;          // the player who asked has received the fragments
  };
  std::vector<Request> requests;
  std::map<int32_t, std::vector<DonateInfo>> log;  // by club, newest last
};
struct DonationDeeds {
  int32_t asked = 0, gave = 0;  // today
  int64_t askedAt = 0;
  std::vector<int64_t> thanks;  // players whose thanks he hasn't read yet
};
using Request = Donations::Request;

Player& PlayerOf(int64_t uid) { return Players().at(uid); }
std::string NameOf(int64_t uid) { return Role(PlayerOf(uid)).name; }
int32_t Wanted(const Request& request) { return HeroFragmentTemplateVODataCenter::GetTemplateVO(request.chip, true)->Donation; }
bool IsComplete(const Request& request) { return std::ssize(request.givers) >= Wanted(request); }

// The caller has to make sure that the request isn't complete and, for a player, that the fragment
// is already paid.
void Enter(Donations& all, Request& request, int64_t giver) {
  constexpr size_t kept = 20;
  request.givers.push_back(giver);
  auto& log = all.log[request.club];
  log.push_back({.chipId = request.chip,
                 .chipNum = 1,
                 .donateTime = static_cast<int32_t>(Now() / 1000),
                 .donateName = NameOf(giver),
                 .requestName = NameOf(request.uid),
                 .donatelUid = giver,
                 .requestUid = request.uid});
  if (log.size() > kept) log.erase(log.begin());
}
// The set reduces repeated givers to one, and the count keeps a uid from standing in `thanks`
// twice, so a second call for the same request changes nothing.
void Thank(const Request& request) {
  for (int64_t giver : std::set(request.givers.begin(), request.givers.end())) {
    if (LivesHere(PlayerOf(giver))) continue;
    auto& thanks = PlayerOf(giver).Get<DonationDeeds>().thanks;
    if (std::ranges::count(thanks, request.uid) == 0) thanks.push_back(request.uid);
  }
}
Request* RequestOf(Donations& all, const Club& club, int64_t uid) {
  auto found = std::ranges::find_if(all.requests, [&](auto& one) { return one.club == club.id && one.uid == uid; });
  return found == all.requests.end() ? nullptr : &*found;
}
// Ends a request. The player gets what was donated so far, since a small club may never donate everything.
void End(Donations& all, const Request& request) {
  // GiveAndShow names no receiver, so this has to run for the player who asked. Both callers pass
  // a request of Me().
  auto given = static_cast<int32_t>(request.givers.size());
  if (!request.isPaid && given > 0) GiveAndShow({{ItemKinds::HeroDebris, request.chip, given}});
  Thank(request);
  // The address minus the start of the vector is the index, so `request` must be an element of the
  // vector, not a copy. It is dead afterwards; payment and thanks come first.
  all.requests.erase(all.requests.begin() + (&request - all.requests.data()));
}
// Calculates what residents have done since somebody last looked.
void LetOthersAct(Donations& all, const Club& club) {
  constexpr int64_t pause = 30'000;
  constexpr int openAtOnce = 2;
  std::vector<Player*> residents;
  for (auto* member : MembersOf(club))
    if (LivesHere(*member)) residents.push_back(member);
  // A request earns one turn of a resident per 30 seconds. After 95 seconds `due` is 95,000 /
  // 30,000 = 3, so with `helped` at 1 two more turns follow now. Without residents `due` is 0,
  // which also prevents a division by zero below.
  for (auto& request : all.requests)
    for (int64_t due = residents.empty() ? 0 : (Now() - request.at) / pause;
         request.club == club.id && request.helped < due && !IsComplete(request);) {
      // With 3 residents, turns 0 to 4 fall to 0, 1, 2, 0, 1. A turn counts even if it falls to
      // the resident who asked and gives nothing, so the loop moves on.
      auto giver = residents[static_cast<size_t>(request.helped++) % residents.size()]->id;
      if (giver != request.uid) Enter(all, request, giver);
    }
  // A player's complete request waits until it is paid; a resident's goes at once. Requests whose
  // owner is no longer in this club go too.
  std::erase_if(all.requests, [&](auto& request) {
    // The player thanks the donors when he closes the message about the fragments, or with his next request for news.
    bool isDone = IsComplete(request) && (request.isPaid || LivesHere(PlayerOf(request.uid)));
    if (isDone) Thank(request);
    return isDone || (request.club == club.id && ClubOf(PlayerOf(request.uid)) != &club);
  });
  // Residents ask for fragments that the player owns.
  std::vector<int32_t> chips;
  for (auto* row : HeroFragmentTemplateVODataCenter::Rows())
    if (row->Donation > 0 && FragmentCount(row->heroID) > 0) chips.push_back(row->heroID);
  // `open` is counted anew for each resident and includes players' requests. With one open, the
  // first resident who has none adds a second, and the others add nothing.
  for (auto* one : residents)
    if (auto open = std::ranges::count(all.requests, club.id, &Request::club);
        !chips.empty() && open < openAtOnce && !RequestOf(all, club, one->id))
      all.requests.push_back({.club = club.id,
                              .chip = chips[static_cast<size_t>(Roll(0, static_cast<int>(chips.size()) - 1))],
                              .uid = one->id,
                              .at = Now(),
                              .words = "One would help me already!"});
}
int64_t RestOf(const DonationDeeds& deeds) {  // time until he can ask again
  // The longer of two waits wins. One hour after the first request 3 hours remain; after the
  // second, at least the time until the next day. An `askedAt` of 0 means no wait.
  int64_t left = deeds.askedAt ? std::max<int64_t>(deeds.askedAt + apart - Now(), 0) : 0;
  return deeds.asked < requestsADay ? left : std::max(left, Realm::Running().UntilNextDay());
}

GC_Show_DonateData_Msg Told(Donations& all, const Club& club) {
  LetOthersAct(all, club);
  auto& deeds = Me().Get<DonationDeeds>();
  // During the wait `requestNum` is 0 even if a request is left today. The wait is rounded up to
  // seconds: 1 ms becomes 1, so 0 means that he can ask now.
  GC_Show_DonateData_Msg told{.requestNum = RestOf(deeds) > 0 ? 0 : requestsADay - deeds.asked,
                              .donateNum = giftsADay - deeds.gave,
                              .lastTime = static_cast<int32_t>((RestOf(deeds) + 999) / 1000),
                              .uidList = deeds.thanks,
                              .infoList = all.log[club.id]};
  for (int64_t uid : deeds.thanks) told.nameList.push_back(NameOf(uid));
  for (auto& one : all.requests)
    if (one.club == club.id)
      told.requestList.push_back({.status = one.isPaid || std::ranges::count(one.givers, Me().id) > 0,
                                  .chipId = one.chip,
                                  .donate = static_cast<int32_t>(one.givers.size()),
                                  .chipNum = FragmentCount(one.chip),
                                  .requestTime = static_cast<int32_t>(one.at / 1000),
                                  .requestUid = one.uid,
                                  .requestName = NameOf(one.uid),
                                  .message = one.words});
  return told;
}
}  // namespace

// `askedAt` stays, so a new day doesn't shorten the 4 hours. Unread thanks stay too.
EVERY_DAY(DonationDeeds& deeds) { deeds.asked = deeds.gave = 0; }
CHANGED(RoleInfoBean& role) {
  Shared<Donations> all;
  // A player who leaves the club keeps what was donated there. LetOthersAct drops the requests of
  // residents who have left.
  auto left = std::ranges::find_if(all->requests, [&](auto& one) { return one.uid == Me().id && one.club != role.clubId; });
  if (left != all->requests.end() && !LivesHere(Me())) End(*all, *left);
}
ON(ClubDonationCGMessage::CG_Show_DonateData, Shared<Donations> all) {
  AnswerMember(nullptr, [&](Club& club) { return Told(*all, club); });
}
ON(ClubDonationCGMessage::CG_Show_ChipData) {
  GC_Show_ChipData_Msg told;
  for (auto* row : HeroFragmentTemplateVODataCenter::Rows())
    if (row->Donation > 0) told.chipList.push_back({.itemId = row->heroID, .count = FragmentCount(row->heroID)});
  Reply(told);
}
ON(ClubDonationCGMessage::CG_Request_Donate, DonationDeeds& deeds, Shared<Donations> all, int32_t chip, std::string words) {
  AnswerMember(nullptr, [&](Club& club) -> GC_Request_Donate_Msg {
    auto row = HeroFragmentTemplateVODataCenter::GetTemplateVO(chip);
    if (!row || row->Donation < 1 || RestOf(deeds) > 0 ||
        MUtils::GetCharactorCount(words) > StaticDataCenter::GetClubConstVO()->donationMessageNum)
      return {NotNow};
    // Must come before the push_back: it pays out what the old request gathered and keeps him at
    // one request per club.
    if (auto* earlier = RequestOf(*all, club, Me().id)) End(*all, *earlier);
    ++deeds.asked;
    deeds.askedAt = Now();
    all->requests.push_back({.club = club.id, .chip = chip, .uid = Me().id, .at = Now(), .words = words});
    PostDonation(chip);
    return {};
  });
}
ON(ClubDonationCGMessage::CG_Answer_Donate, DonationDeeds& deeds, ClubDeeds& clubDeeds, Shared<Donations> all, int64_t uid) {
  AnswerMember(nullptr, [&](Club& club) -> GC_Answer_Donate_Msg {
    // His own request counts as none, so he can't donate to himself.
    auto* request = uid == Me().id ? nullptr : RequestOf(*all, club, uid);
    if (!request || IsComplete(*request)) {
      constexpr int32_t somebodyWasFaster = -51801;
      return {.feedback = somebodyWasFaster};
    }
    if (std::ranges::count(request->givers, Me().id) > 0 || deeds.gave >= giftsADay) return {.feedback = NotNow};
    // Pay comes last among the checks because it takes the fragment. Nothing after it can refuse.
    if (!Pay({ItemKinds::HeroDebris, request->chip, 1})) return {.feedback = Refused::ItemMissing};
    ++deeds.gave;
    ++clubDeeds.donated;
    Give(HeroFragmentTemplateVODataCenter::GetTemplateVO(request->chip, true)->donorReward);
    Enter(*all, *request, Me().id);
    return {.chipId = request->chip};
  });
}
ON(ClubDonationCGMessage::CG_Show_GetChipData, Shared<Donations> all) {
  AnswerMember(nullptr, [&](Club& club) -> GC_Show_GetChipData_Msg {
    auto* request = RequestOf(*all, club, Me().id);
    if (!request || !IsComplete(*request)) return {};
    int32_t wanted = Wanted(*request);
    // std::exchange returns the old value, so the fragments are given once, and asking again just
    // repeats the message. The request stays because its givers must still be thanked.
    if (!std::exchange(request->isPaid, true)) Give({ItemKinds::HeroDebris, request->chip, wanted});
    GC_Show_GetChipData_Msg told{.chipId = request->chip, .chipNum = FragmentCount(request->chip), .donate = wanted};
    for (int64_t giver : std::set(request->givers.begin(), request->givers.end())) told.nameList.push_back(NameOf(giver));
    return told;
  });
}
ON(ClubDonationCGMessage::CG_Acknowledge, Shared<Donations> all) {
  auto isDone = [](auto& one) { return one.uid == Me().id && one.isPaid; };
  for (auto& one : all->requests)
    if (isDone(one)) Thank(one);
  std::erase_if(all->requests, isDone);
  Reply(GC_Acknowledge_Msg{});
}
ON(ClubDonationCGMessage::CG_Close_Acknowledge, DonationDeeds& deeds, std::vector<int64_t> read) {
  // Removes just what the client has shown. Thanks that arrived since then wait for the next list.
  std::erase_if(deeds.thanks, [&](int64_t uid) { return std::ranges::count(read, uid) > 0; });
  Reply(GC_Close_Acknowledge_Msg{});
}
