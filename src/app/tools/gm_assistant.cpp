/*
 * Turns named switches into text commands and sends them to the game server in order. Turn notes a
 * switch; Step takes the first noted one in the order of the table, and its function either queues
 * commands through Say or acts at once. Step then sends the front of cmdQueue unless an answer is
 * still awaited, and OnSeverHandled removes that command and frees the way for the next. The front
 * must stay in place until then, because the answer is matched to it by position alone.
 */
#include <deque>

#include "app/tools/gm_command.h"
#include "battle/war_messages.h"
#include "core/notices.h"
#include "core/text.h"
#include "engine/component.h"
#include "engine/preferences.h"
#include "guidance/guide/beginners_guide.h"
#include "hero/hero_data_center.h"
#include "player/bag_data_center.h"
#include "staticdata/gear/items.h"
#include "staticdata/gear/ornaments.h"

// Gives developers items and heroes for testing. Each switch runs its command once, with the values beside it, and switches
// itself off. The commands are sent one after another.
class GMAssistant : public Component {
 public:
  // doCmd queues this text unchanged, so it must be a whole command, such as "!addGold 5000".
  SETTING(std::string, cmd, "");
  SETTING(int, gold, 0);
  SETTING(int, diamond, 0);
  SETTING(int, roleExp, 0);
  SETTING(int, roleLv, 0);
  SETTING(int, heroSoul, 0);
  SETTING(int, exploit, 0);
  SETTING(int, vipLv, 0);
  SETTING(int, vipScore, 0);
  // heroExp and heroLv go to the one hero in heroId, whereas allHeroLv goes to every hero that
  // GetHeroData(0) returns.
  SETTING(int, heroExp, 0);
  SETTING(int, heroLv, 0);
  SETTING(int, allHeroLv, 0);
  SETTING(int, heroDebrisID, 0);
  // Goes with heroDebrisID. The ids in heroDebrisIDList all share heroDebrisCountList instead.
  SETTING(int, heroDebrisCount, 0);
  SETTING(int, heroDebrisCountList, 0);
  // This count and equipmentLevel apply to each id in equipmentIdList, not to the list as a whole.
  SETTING(int, equipmentCount, 1);
  SETTING(int, equipmentLevel, 1);
  SETTING(int, equipmentGradeXCount, 1);
  SETTING(int, equipmentGradeXLv, 1);
  SETTING(int, ornamentCount, 1);
  // Used by the switches that add a whole grade; ornamentCount is for the ids in ornamentIdList.
  SETTING(int, ornamentGradeXCount, 1);
  // Starts at 0, unlike the counts for gear, ornaments, artifacts and flags, so it has to be set
  // before addItem is of use.
  SETTING(int, itemCount, 0);
  SETTING(int, artifactCount, 1);
  SETTING(int, flagCountX, 1);
  SETTING(int, waveID, 0);
  // Used by enterWave, which starts the fight through WarCGMessage; waveID is for the command of
  // openWave.
  SETTING(int, enterWaveID, 0);
  // setGuide and openGuide share this group and the step below.
  SETTING(int, guideGroupID, 0);
  SETTING(int, guideStepID, 0);
  SETTING(std::string, heroId, "");
  // Lists of ids, one a line. The default texts say what the lists are for.
  SETTING(std::string, heroIDList, "英雄ID列表");
  SETTING(std::string, heroDebrisIDList, "英雄碎片列表");
  SETTING(std::string, equipmentIdList, "");
  SETTING(std::string, ornamentIdList, "");
  SETTING(std::string, itemIdList, "物品id列表");
  SETTING(std::string, artifactIdList, "");
  SETTING(std::string, flagIDList, "战旗id列表");

  // A switch turned on twice before it has run still runs once, since the set holds each name
  // once. A name that isn't in the table stays in the set without effect.
  void Turn(const std::string& name) { on_.insert(name); }
  void Step() override;

 private:
  using Act = void (*)(GMAssistant&);
  // The order of the table is the order of precedence, whatever the order in which the switches
  // were turned on.
  static const std::vector<std::pair<const char*, Act>> triggers;

  template <class... T>
  void Say(const T&... words) {
    // Only queues; sending is left to Step. With gold = 500, the words "!addGold " and 500 become
    // "!addGold 500".
    cmdQueue.push_back(Str(words...));
  }
  // Works on a copy, so the setting keeps its text. Carriage returns are removed before the split:
  // "101\r\n102" gives "101" and "102", and no id carries a stray character into its command.
  void ForEach(const std::string& ids, auto say) {
    std::string lines = ids;
    std::erase(lines, '\r');
    for (auto line : MUtils::Split(lines, "\n")) say(line);
  }
  // No table tells the grade of a piece of gear.
  static std::vector<int> GetEquipmentIDsByGrade(int) { return {}; }
  void AddEquipmentByGrade(int grade) {
    for (int id : GetEquipmentIDsByGrade(grade)) Say("!addEquip ", id, ' ', equipmentGradeXCount, ' ', equipmentGradeXLv);
  }
  // Queues one command for each row of the grade whose fragment is 1, so three such rows give
  // three commands.
  void AddOrnamentByGrade(int grade) {
    for (auto* row : OrnamentsTemplateVODataCenter::Rows())
      if (row->grade == grade && row->fragment == 1) Say("!addOrnaments ", row->ornamentsID, ' ', ornamentGradeXCount);
  }
  // Writes to the local log and sends nothing. An item without a row in the table is still listed,
  // with an empty name.
  void ShowAllBagItems() {
    Log::Info(std::string(48, '='));
    for (auto& item : BagDataCenter::GetItemsInBag()) {
      auto row = ItemTemplateVODataCenter::GetTemplateVO(item->itemBagInfo.itemId, true);
      Log::Info(Str("id = ", item->itemBagInfo.itemId, ", name = ", row ? row->name : "", ", count = ", item->itemBagInfo.count));
    }
  }
  void OnSeverHandled(bool succeed);

  std::set<std::string> on_;
  // Commands that are waiting, with the one under way at the front.
  std::deque<std::string> cmdQueue;
  // True from just before a command is sent until its answer has been handled.
  bool waitForSvr = false;
};
COMPONENT(GMAssistant, Component, Turn);

// Only the first switch that is on runs in a frame.
const std::vector<std::pair<const char*, GMAssistant::Act>> GMAssistant::triggers{
    {"doCmd",
     [](auto& a) {
       // With an empty text the switch goes off and nothing is queued.
       if (!a.cmd.empty()) a.Say(a.cmd);
     }},
    {"addGold", [](auto& a) { a.Say("!addGold ", a.gold); }},
    {"addGold10W", [](auto& a) { a.Say("!addGold 100000"); }},
    {"addGold100W", [](auto& a) { a.Say("!addGold 1000000"); }},
    {"addGold1000W", [](auto& a) { a.Say("!addGold 10000000"); }},
    {"addDiamond", [](auto& a) { a.Say("!addDiamond ", a.diamond); }},
    {"addDiamond10W", [](auto& a) { a.Say("!addDiamond 100000"); }},
    {"addRoleExp", [](auto& a) { a.Say("!addRoleExp ", a.roleExp); }},
    {"setRoleLv", [](auto& a) { a.Say("!addRoleLevel ", a.roleLv); }},
    {"addHeroSoul", [](auto& a) { a.Say("!addHeroSoul ", a.heroSoul); }},
    {"addExploit", [](auto& a) { a.Say("!addExploit ", a.exploit); }},
    {"addHero",
     [](auto& a) {
       // An empty piece of the list gives no command.
       a.ForEach(a.heroIDList, [&](auto id) {
         if (!id.empty()) a.Say("!addHero ", id);
       });
     }},
    {"addHeroExp", [](auto& a) { a.Say("!addHeroExp ", a.heroId, ' ', a.heroExp); }},
    {"setHeroLv", [](auto& a) { a.Say("!addHeroLevel ", a.heroId, ' ', a.heroLv); }},
    {"setAllHeroLv",
     [](auto& a) {
       // Each hero takes a command of his own, so 30 heroes need 30 answers, one after another.
       for (auto& hero : HeroDataCenter::GetHeroData(0)) a.Say("!addHeroLevel ", hero->heroServerData->heroId, ' ', a.allHeroLv);
     }},
    {"addHeroDebris", [](auto& a) { a.Say("!addHeroFragment ", a.heroDebrisID, ' ', a.heroDebrisCount); }},
    {"addHeroDebrisList",
     [](auto& a) {
       a.ForEach(a.heroDebrisIDList, [&](auto id) { a.Say("!addHeroFragment ", id, ' ', a.heroDebrisCountList); });
     }},
    {"addEquipment",
     [](auto& a) {
       a.ForEach(a.equipmentIdList, [&](auto id) { a.Say("!addEquip ", id, ' ', a.equipmentCount, ' ', a.equipmentLevel); });
     }},
    {"addEquipmentGrade1", [](auto& a) { a.AddEquipmentByGrade(1); }},
    {"addEquipmentGrade2", [](auto& a) { a.AddEquipmentByGrade(2); }},
    {"addEquipmentGrade3", [](auto& a) { a.AddEquipmentByGrade(3); }},
    {"addEquipmentGrade4", [](auto& a) { a.AddEquipmentByGrade(4); }},
    {"addOrnament",
     [](auto& a) { a.ForEach(a.ornamentIdList, [&](auto id) { a.Say("!addOrnaments ", id, ' ', a.ornamentCount); }); }},
    {"addOrnamentGrade2", [](auto& a) { a.AddOrnamentByGrade(2); }},
    {"addOrnamentGrade3", [](auto& a) { a.AddOrnamentByGrade(3); }},
    {"addOrnamentGrade4", [](auto& a) { a.AddOrnamentByGrade(4); }},
    {"addItem", [](auto& a) { a.ForEach(a.itemIdList, [&](auto id) { a.Say("!giveItem ", id, ' ', a.itemCount); }); }},
    {"addArtifact",
     [](auto& a) { a.ForEach(a.artifactIdList, [&](auto id) { a.Say("!addArtifact ", id, ' ', a.artifactCount); }); }},
    {"showAllItems", [](auto& a) { a.ShowAllBagItems(); }},
    {"addFlag", [](auto& a) { a.ForEach(a.flagIDList, [&](auto id) { a.Say("!addFlag ", id, ' ', a.flagCountX); }); }},
    {"addVipLv", [](auto& a) { a.Say("!changeVip ", a.vipLv); }},
    {"addVipScore", [](auto& a) { a.Say("!addVipFen ", a.vipScore); }},
    {"setGuide",
     [](auto& a) {
       // Doesn't pass through cmdQueue, so it may overtake commands that are still waiting there.
       BeginnersGuideLogic::SetCurGuideStatusOnSvr(a.guideGroupID, a.guideStepID);
       UIPopTipsManager::PopText(MUtils::Format("set guide: groupID = {0}, stepID = {1}", a.guideGroupID, a.guideStepID));
     }},
    {"openGuide", [](auto& a) { BeginnersGuideLogic::TestOpenAGuide(a.guideGroupID, a.guideStepID); }},
    {"skipGuide", [](auto&) { BeginnersGuideLogic::WaitGuideMountNotappeared(); }},
    {"openWave", [](auto& a) { a.Say("!openAllWave ", a.waveID); }},
    {"enterWave", [](auto& a) { WarCGMessage::CG_War_Start(0, a.enterWaveID, 1, true); }},
    {"resetInfiniteTower", [](auto& a) { a.Say("!resetClimb"); }},
    {"resetBetting", [](auto& a) { a.Say("!resetMammon"); }},
    {"openAllFunction", [](auto& a) { a.Say("!openAllFunction"); }},
    {"resetDailyInstance", [](auto& a) { a.Say("!reSetWarDaily"); }},
    {"clearLocalCache", [](auto&) { Preferences::DeleteAll(); }}};

// Erasing the name both tests the switch and turns it off. If addGold and addFlag are on together,
// addGold runs in this frame and addFlag in the next, even while an answer is awaited.
void GMAssistant::Step() {
  for (auto& [name, act] : triggers)
    if (on_.erase(name)) {
      act(*this);
      break;
    }
  // Comes after the switches, so a command queued in this frame can leave in the same frame if the
  // queue was empty.
  if (cmdQueue.empty() || waitForSvr) return;
  // Must be set before Send, which answers within the call when no game server is known. Set
  // afterwards, it would overwrite the false from OnSeverHandled, and the queue would stand still
  // for good.
  waitForSvr = true;
  Log::Info("Send command: " + cmdQueue.front());
  GMCommand::Send(cmdQueue.front(), Bound(this, [this](bool arrived) { OnSeverHandled(arrived); }));
}
// Drops the command whether or not it arrived. A failed one is logged as an error and not
// repeated, so it can't hold up those behind it.
void GMAssistant::OnSeverHandled(bool succeed) {
  // A copy, since pop_front destroys the string and the messages below still need it.
  auto command = cmdQueue.front();
  cmdQueue.pop_front();
  waitForSvr = false;
  auto said = Str("command: ", command, succeed ? " is" : " is not", " arrived at server, RemainCount = ", cmdQueue.size());
  succeed ? Log::Info(said) : Log::Error(said);
  UIPopTipsManager::PopText("执行命令：" + command);
}
