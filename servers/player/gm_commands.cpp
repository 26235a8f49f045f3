/*
 * Lets a tester change his own role with a text command sent to a web page. The page finds the
 * player whose session matches the request, checks that he is a tester and runs Obey for him. Obey
 * sets the level or the VIP level directly and turns the other commands into a Give by way of the
 * grants table. The answer is OK with 200 if the command was obeyed, otherwise an empty text with
 * 400.
 */
#include "core/text.h"
#include "player/role_records.h"
#include "servers/accounts.h"
#include "servers/commerce/payments.h"
#include "servers/realm.h"

// Commands for testers: "!addGold 5000", "!giveItem 50001 10".
namespace {
struct Grant {
  ItemKinds::EItemType kind;
  // Whether the first word after the command is an id, which moves the amount one word further.
  bool hasId;
};
const std::map<std::string, Grant, std::less<>> grants{{"!addGold", {ItemKinds::Silver, false}},
                                                       {"!addDiamond", {ItemKinds::Diamond, false}},
                                                       {"!addRoleExp", {ItemKinds::PlayerExp, false}},
                                                       {"!addHeroSoul", {ItemKinds::herosoul, false}},
                                                       {"!addExploit", {ItemKinds::Honor, false}},
                                                       {"!addVipFen", {ItemKinds::vipnumber, false}},
                                                       {"!addHero", {ItemKinds::Hero, true}},
                                                       {"!addHeroFragment", {ItemKinds::HeroDebris, true}},
                                                       {"!giveItem", {ItemKinds::NormalItem, true}},
                                                       {"!addEquip", {ItemKinds::EquipmentAndDebris, true}},
                                                       {"!addOrnaments", {ItemKinds::ornaments, true}},
                                                       {"!addArtifact", {ItemKinds::Artifact, true}},
                                                       {"!addFlag", {ItemKinds::flag, true}}};

void Obey(const std::string& command) {
  auto words = MUtils::Split(command, " ");
  // A missing word, or one that isn't a number, gives the fallback value.
  auto number = [&](size_t at, int otherwise) {
    return at < words.size() ? MUtils::Parse<int>(words[at]).value_or(otherwise) : otherwise;
  };
  auto& role = Me().Get<RoleInfoBean>();
  if (words[0] == "!addRoleLevel") {
    role.lv = number(1, role.lv);
    return;
  }
  if (words[0] == "!changeVip") {
    role.vipLv = number(1, role.vipLv);
    return;
  }
  auto grant = grants.find(words[0]);
  if (grant == grants.end()) throw BadData("there is no command " + command);
  auto [kind, hasId] = grant->second;
  // hasId counts as 0 or 1 here: "!addGold 5000" reads the amount from word 1, "!giveItem 50001
  // 10" from word 2. Without an amount, one is given.
  Give({kind, hasId ? number(1, 0) : 0, number(1 + hasId, 1)});
}

PAGE(Game, "gmCommand", const WebRequest& request) {
  auto& realm = Realm::Running();
  auto found = std::ranges::find_if(realm.players, [&](auto& entry) {
    auto& session = entry.second.template Get<Admission>();
    // Without the test for an empty cookie, a request that has none could match a player whose
    // session has none.
    return !session.cookie.empty() && session.cookie == request.cookie && std::to_string(session.account) == request["uid"];
  });
  bool isAllowed = found != realm.players.end() && found->second.Get<Tester>().isKnown;
  // Run gets the player who was found, because Obey and Give work on Me().
  bool obeyed = isAllowed && realm.Run("gmCommand", &found->second, [&] { Obey(request["command"]); });
  return {obeyed ? "OK" : "", obeyed ? 200 : 400};
}
}  // namespace
