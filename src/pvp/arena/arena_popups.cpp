// Announcements of the arena.
#include "battle/duel/pvp_data_center.h"
#include "core/localization.h"
#include "core/notices.h"
#include "core/text.h"
#include "engine/clock.h"
#include "player/functions.h"
#include "player/role_data_center.h"
#include "player/shops/shop_data_center.h"
#include "pvp/arena/arena_panel.h"
#include "pvp/arena/ids.h"
#include "pvp/ids.h"
#include "pvp/rank_up_panel.h"
#include "staticdata/battle/flip_cards.h"
#include "staticdata/shared/function_ids.h"
#include "staticdata/world/arena.h"
#include "ui/anim_center.h"
#include "ui/audio_mgr.h"
#include "ui/awards.h"
#include "ui/head_icons.h"
#include "ui/reward_panel.h"

using NorvikLocalization::Get;
using namespace ArenaDataCenter;

namespace {
// Announces a better rank, and the diamonds if it is better than ever. Opened with the number of ranks gained.
class ArenaRankUpPanel : public RankUpPanel {
 public:
  // Takes the rival and the record out of the shared arena data, so that neither a later opening
  // nor the tip in ArenaPanel shows them again. Without a record only the change of rank is shown.
  void _OnOpen(const Args& args) override {
    RankUpPanel::_OnOpen(args);
    ShowExchange(GetMyRank(), args.Get<int>(0), std::exchange(arena->rival, {}));
    record_ = std::exchange(arena->breakRecordAward, {});
    if (!record_) return;
    TellNewGoods(*record_);
    // The routine is kept so that _OnClose can stop it; otherwise it could go on writing to the
    // labels of a closed panel.
    telling_ = TellRecord(record_->diamond);
  }
  void _OnClose() override {
    RankUpPanel::_OnClose();
    telling_.Stop();
    // The record is emptied as it is taken, so closing a second time doesn't show the diamonds
    // again. They are shown here and not on opening, so that they don't cover the announcement.
    auto award = std::exchange(record_, {});
    if (award && award->diamond > 0)
      ShowRewards({MUtils::MakeRewardData(ItemKinds::Diamond, ItemKinds::Diamond, award->diamond)});
  }

 private:
  // Some goods of the arena's shops need a rank. Tells the player if the new rank opens any.
  static void TellNewGoods(const GC_Arena_History_Msg& record) {
    if (!RoleDataCenter::IsFunctionOpened(Functions::Arena)) return;
    for (auto shop :
         {ShopTypes::REWARD_SHOP, ShopTypes::ARENA_JUNIOR_SHOP, ShopTypes::ARENA_SENIOR_SHOP, ShopTypes::ARENA_TOP_SHOP})
      for (auto& good : ShopDataCenter::GetShopList(shop))
        if (good->tmpl->ranking >= record.rank && good->tmpl->ranking < record.rank + record.upRank && good->GetCanBuyNum() != 0)
          return Tip("RewardShopCanBuy_tip");
  }
  Routine TellRecord(int diamond) {
    constexpr float before = 1, bursting = 0.3f, untilLight = 0.2f, light = 0.6f, apart = 0.1f;
    co_await Seconds(before);
    breakOutObj->SetActive(true);
    UIAnimCenter::StartAnim(this, breakOutObj, glm::vec3(10), glm::vec3(1), CurveMethod::Scale_EastIn, bursting);
    rankBreakEffect->Play(light, nullptr, untilLight);
    // Waits 0.8 seconds, longer than the 0.3 seconds of the burst, so the text starts after the
    // picture has settled.
    co_await Seconds(untilLight + light);
    // A record without diamonds ends here, with the picture but no text.
    if (diamond <= 0) co_return;
    auto text = Get("ArenabreakRecordAwardTips", diamond);
    for (size_t end = 0; end < text.size();) {
      // Moves on by one whole UTF-8 character. Bytes of the form 10xxxxxx continue a character, so
      // the loop runs past them: for a character of three bytes, end grows by 3. Cutting between
      // them would give the label invalid text.
      do ++end;
      while (end < text.size() && (text[end] & 0xC0) == 0x80);
      // The label gets the whole beginning of the text each time, one character longer every 0.1
      // seconds; 20 characters take 2 seconds.
      labeltitle->SetText(text.substr(0, end));
      co_await Seconds(apart);
    }
  }
  std::optional<GC_Arena_History_Msg> record_;  // the new best rank that the screen tells
  Routine telling_;
};
COMPONENT(ArenaRankUpPanel, RankUpPanel);
PANEL(ArenaRankUpPanel, UIPanelDefine::ArenaRankUpPanel);

// Welcomes the player to a new arena, or offers the next higher one. Opened with an ArenaOffer.
class ArenaGoInHigherArenaPanel : public UIPanelCtrlBase {
 public:
  CHILD(Label, tipText);
  CHILD(Label, arenaName);
  CHILD(SceneObject, firstTimeInGroup);
  CHILD(Label, firstTimeInRankLabel);
  CHILD(SceneObject, askGoToGroup);
  CHILD(AwardGridCtrl, awardCtrl);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    isFirstTimeIn_ = args.Get<int>(0) == FIRST_TIME_IN;
    // The bool counts as 0 or 1. At level 12 the welcome reads the row of level 12, the offer that
    // of level 13. Without such a row the name is empty and no items are shown.
    auto row = ArenaLvTemplateVO::OfLevel(arena->arenaLv + !isFirstTimeIn_);
    auto name = row ? Get(row->arenaNameId) : "";
    tipText->SetText(Get(isFirstTimeIn_ ? "Arena_GoInHigherLvArena" : "ArenaGoInHigherArenaPanel_Tip2", name));
    arenaName->SetText(name);
    firstTimeInGroup->SetActive(isFirstTimeIn_);
    askGoToGroup->SetActive(!isFirstTimeIn_);
    firstTimeInRankLabel->SetText(GetMyRank());
    Rewards shown;
    // Entries without a positive kind are left out. The others get a kind and an id but no count.
    if (row)
      for (auto& item : row->showItems)
        if (item.kind > 0) shown.push_back(RewardData{.rewardKind = item.kind, .rewardId = item.id});
    awardCtrl->ShowAwards(shown);
  }
  void OnEnterClicked() {
    // The list is requested from the callback, so that the request follows the application. The
    // callback captures nothing and therefore doesn't depend on this panel, which closes right
    // away.
    ArenaCGMessage::CG_Arena_Apply(true).Then([] { AskForList(true); });
    CloseClick();
  }
  void OnLeaveClicked() {
    // The higher arena button also opens this panel after the player has declined; leaving it then
    // sends no second refusal.
    if (arena->appleStatus != Declined) ArenaCGMessage::CG_Arena_Not_Apply(true);
    CloseClick();
  }
  void _OnClose() override {
    UIPanelCtrlBase::_OnClose();
    // A list that came meanwhile doesn't know yet that the player has seen this.
    if (!isFirstTimeIn_) {
      arena->isOffered = false;
      return;
    }
    isFirstTimeIn_ = false;  // the end of the scene may close the panel once more
    // Only the welcome is reported as seen to the server. The flag is cleared here as well as in
    // ShowNews, as a list may have set it again while the panel was open.
    arena->isNewEnter = 0;
    ArenaCGMessage::CG_Arena_Enter_New(true);
  }

 private:
  bool isFirstTimeIn_ = false;
};
COMPONENT(ArenaGoInHigherArenaPanel, UIPanelCtrlBase, OnEnterClicked, OnLeaveClicked);
PANEL(ArenaGoInHigherArenaPanel, UIPanelDefine::ArenaGoInHigherArenaPanel);

// The results of five fights together.
class ArenaChallenge5TimesResultpanel : public UIPanelCtrlBase {
 public:
  CHILD(UIIconCtrl, rewardExp);
  CHILD(UIIconCtrl, rewardMoney);
  CHILD(UIIconCtrl, rewardHonor);
  CHILD(Label, labelResult);
  CHILD(AwardGridCtrl, gridAward);

  void _OnOpen(const Args& args) override {
    using namespace ItemKinds;
    UIPanelCtrlBase::_OnOpen(args);
    auto msg = args.Get<GC_Grab_Result_Msg>(0);
    // The kinds are set beforehand, so an icon still has its kind, with a count of 0, if the
    // fights brought nothing of it.
    RewardData money{.rewardKind = Silver}, exp{.rewardKind = PlayerExp}, honor{.rewardKind = Honor};
    Rewards cards;
    for (auto& fight : msg.rewardsList) {
      for (auto& reward : fight.rewardDataList) {
        // Several kinds share one icon: silver and diamonds the money icon, the three honours the
        // honour icon. Rewards of other kinds aren't summed up.
        auto* sum = reward.rewardKind == Silver || reward.rewardKind == Diamond ? &money
                    : reward.rewardKind == PlayerExp                            ? &exp
                    : reward.rewardKind == Honor || reward.rewardKind == MiddleHonor || reward.rewardKind == AdvanceHonor
                        ? &honor
                        : nullptr;
        if (sum) {
          // Counts are added while kind and id are overwritten, so the last reward decides the
          // icon. Two fights with 100 silver each show 200 silver.
          sum->rewardKind = reward.rewardKind;
          sum->rewardId = reward.rewardId;
          sum->rewardCount += reward.rewardCount;
        }
      }
      // A fight adds a card only if its cardId isn't 0 and a template exists for it.
      if (auto card = fight.cardId != 0 ? CardTemplateVODataCenter::GetTemplateVO(fight.cardId, true) : nullptr)
        cards.NewItem(card->item.kind, card->item.id, card->item.count);
    }
    for (auto& [icon, sum] : {std::pair(rewardMoney.Get(), money), {rewardExp.Get(), exp}, {rewardHonor.Get(), honor}})
      icon->SetInfo(sum.rewardId, sum.rewardKind, sum.rewardCount);
    constexpr int all = 5, part = 100;
    // The result packs two numbers: 302 means 3 won and 2 lost, which makes five and takes the
    // first text. 201 means 2 won and 1 lost, so the second text also names the total of 3.
    int won = msg.result / part, lost = msg.result % part;
    labelResult->SetText(won + lost >= all ? Get("Arena_Challenge5TimesResult1", won, lost)
                                           : Get("Arena_Challenge5TimesResult2", won + lost, won, lost));
    gridAward->ShowAwards(cards);
  }
};
COMPONENT(ArenaChallenge5TimesResultpanel, UIPanelCtrlBase);
PANEL(ArenaChallenge5TimesResultpanel, UIPanelDefine::ArenaChallenge5TimesResultpanel);
constexpr int fiveFights = 3;
// Registered at the start of the program under the key 3, so the results open without a call from
// ArenaPanel. The message is passed on as the argument that _OnOpen reads.
AT_START {
  PvpDataCenter::toldResults.emplace(
      fiveFights, [](const GC_Grab_Result_Msg& msg) { OpenPanel(UIPanelDefine::ArenaChallenge5TimesResultpanel, msg); });
}
}  // namespace
