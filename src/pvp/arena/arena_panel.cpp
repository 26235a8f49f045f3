/*
 * Draws the arena screen: the player's own rank and rewards, a list of players to fight or
 * worship, two countdowns and pending news. The data lives in the shared arena object; its data
 * event leads to Refresh, which fills the panel and the grid and may scroll to the player, while a
 * change of the player's own data goes through ShowMyself, which doesn't scroll by itself. Step
 * then keeps up what depends on time or scrolling: countdowns, edge marks and news. ShowNews
 * clears each piece of news in the shared object as it opens it, because it would otherwise open
 * again on a later step.
 */
#include "pvp/arena/arena_panel.h"

#include "core/localization.h"
#include "core/text.h"
#include "core/time.h"
#include "engine/clock.h"
#include "net/name_lines.h"
#include "player/functions.h"
#include "player/membership_badge.h"
#include "player/role_data_center.h"
#include "player/shops/combine_shops.h"
#include "pvp/arena/ids.h"
#include "pvp/ids.h"
#include "scene/game_state.h"
#include "scene/guide_event.h"
#include "scene/loading_manager.h"
#include "staticdata/shared/function_ids.h"
#include "staticdata/static_data_center.h"
#include "staticdata/world/arena.h"
#include "ui/anim_center.h"
#include "ui/audio_mgr.h"
#include "ui/ids.h"
#include "ui/money_bar.h"
#include "ui/panel_gate.h"

COMPONENT(ArenaPlayerListItem, UISuperGridItemCtrl, OnChallengeClicked, OnFiveTimesClicked, OnWorshipClicked, OnViewClicked,
          OnHeroClicked);
COMPONENT(ArenaBreakRecordTip, Component, OnClick);
COMPONENT(ArenaPanel, UIPanelCtrlBase, OnRefreshClicked, OnLineUpClicked, OnShopClicked, OnRankingClicked, OnHigherArenaClicked,
          OnWorshipAllClicked);
PANEL(ArenaPanel, UIPanelDefine::ArenaPanel);
BELONGS_TO(UIPanelDefine::ArenaPanel, Functions::Arena);

using NorvikLocalization::Get;
using namespace ArenaDataCenter;

void ArenaPlayerListItem::Show() {
  constexpr int podium = 3, silver = 11, farBelow = 20;
  bool isBest = data.rank <= bestRanks;
  // A name is shown literally, so characters in it that look like markup don't change the label.
  labelName->markup = false;
  labelName->SetText(SystemDataCenter::ClubAboveName(data.name, data.clubFlag));
  UIBlueDiamondCtrl::ShowBefore(*labelName, MemberOf(data));
  labelLevel->SetText(Str("Lv.", data.lv));
  labelPower->SetText(data.fightPower);
  MUtils::SetHeadIcon(data.image, headIcon);
  headFrameCtrl->SetHeadIconFrame(data.roleKey);
  beastIcon->SetIcon(data.godBeast);
  auto hero = data.arenaHeroList.empty() ? nullptr : HeroTemplateVODataCenter::GetTemplateVO(data.arenaHeroList[0].heroId);
  // The hero is null both for an empty hero list and for a hero without a template; the portrait
  // is hidden in either case.
  heroPortrait->Owner().SetActive(hero.operator bool());
  if (hero) {
    auto& shown = data.arenaHeroList[0];
    heroPortrait->SetPortrait(hero, shown.skinList, shown.fightPower, 0, shown.lv);
    if (heroPortrait->heroStar) heroPortrait->heroStar->SetStar(shown.traitLv);
  }
  // Ranks 1 to 3 get the gold card, 4 to 11 card_on, and 12 onwards the plain one.
  itemBg->spriteName = data.rank <= podium ? "card_gold" : data.rank <= silver ? "card_on" : "card";
  rankIcon->Show(data.rank);
  // This label is needed only for the best players below the podium: for them the value field
  // further down holds the worship count, while for the others it already holds the rank.
  labelRank->Owner().SetActive(data.rank > podium && isBest);
  labelRank->SetText(data.rank);
  valueTitle->SetText(Get(isBest ? "Arena_lable_worship" : "Arena_lable_Ranking"));
  value->SetText(isBest ? data.worshipNum : data.rank);

  int mine = GetMyRank();
  // Worship takes the place of the challenge for the best players once the player's own rank is 21
  // or worse. At rank 20 the same entry can still be challenged.
  bool isMe = data.roleKey == Session::roleKey, isWorshipped = !isMe && isBest && mine > farBelow;
  selfMark->SetActive(isMe);
  worshipBtn->Owner().SetActive(isWorshipped);
  worshipBtn->SetState(CanWorship(data.rank));
  // A better-ranked player gets the one big button, a worse-ranked one the pair with five fights.
  // With an own rank of 50, rank 40 shows the big button and rank 60 the pair.
  bigChallengeBtn->SetActive(!isMe && !isWorshipped && data.rank < mine);
  for (auto* button : {challengeBtn.Get(), fiveTimesBtn.Get()}) button->SetActive(!isMe && !isWorshipped && data.rank > mine);
}
void ArenaPlayerListItem::OnChallengeClicked() { Challenge(data); }
void ArenaPlayerListItem::OnHeroClicked() {
  // Without a hero the id is 0.
  OtherPlayerDataCenter::RequireOtherPlayInfo(data.roleKey, data.arenaHeroList.empty() ? 0 : data.arenaHeroList[0].heroId);
}

void ArenaBreakRecordTip::SetData(const GC_Arena_History_Msg& msg) {
  constexpr int lastWithAward = 5000;
  Owner().SetActive(true);
  // Besides placing the tip, this resets what OnClick reads: a height above 0 means that the tip
  // is already leaving.
  Owner().position = {};
  labelNewRank->SetText(Get("Arena_BreakRecordNewRank", msg.rank));
  labelUpRank->SetText(Get("Arena_BreakRecordUpRank", msg.upRank));
  labelDiamondCount->SetText(msg.diamond);
  // Rank 5000 itself still has the award; from 5001 on the other group is shown and the effect is
  // left out.
  getAward->SetActive(msg.rank <= lastWithAward);
  noAward->SetActive(msg.rank > lastWithAward);
  if (msg.rank <= lastWithAward) UIMoneyPanel::PlayYuanBaoEffect();
  AudioMgr::PlaySound(AudioMgr::AUDIOID_ARENA_RUNK_BREAK);
}
void ArenaBreakRecordTip::OnClick() {
  if (Owner().position.y > 0) return;  // it is already fading away
  PlayAnimaton();
}
void ArenaBreakRecordTip::PlayAnimaton() {
  // Both animations last moveTime, and only the fade carries the callback, so OnGone runs once for
  // the pair.
  UIAnimCenter::StartAnim(this, &Owner(), {0, moveDist, 0}, CurveMethod::Pos_Linear, moveTime);
  UIAnimCenter::StartAnim(&Owner(), &Owner(), 1, 0, CurveMethod::Alpha_Linear, moveTime,
                          Bound(this, &ArenaBreakRecordTip::OnGone));
}
void ArenaBreakRecordTip::OnGone() { TellGuide(EmGuideEvent::ClosePanelViaClickScreenBlank); }

void ArenaPanel::_OnOpen(const Args& args) {
  UIPanelCtrlBase::_OnOpen(args);
  // Forgetting the place makes the first Refresh with data scroll to the player, even if his rank
  // is the same as at the last opening.
  place_ = {};
  recordTip->Owner().SetActive(false);
  UpdateMyArenaInfo();
  // Shows data that is already there. If there is none, Refresh returns at once and the ARENA_DATA
  // event fills the panel later.
  Refresh();
  Follow(EmDataType::ARENA_DATA, &ArenaPanel::Refresh, false);
  Follow(EmDataType::PLAYERINFO, &ArenaPanel::ShowMyself, false);
}
void ArenaPanel::CloseClick() {
  UIPanelCtrlBase::CloseClick();
  Main::StartCityScene();
}
void ArenaPanel::Refresh() {
  if (!HasArenaInfo()) return;
  SetData();
  auto& list = arena->arenaInfoList;
  playerGrid->SetInfoList(list, playerItem);
  auto mine = std::ranges::find(list, Session::roleKey, &ArenaInfo::roleKey);
  // The list is scrolled only when the arena or the rank differs from the last time. Going from
  // rank 50 to 40 scrolls; a new list at rank 50 leaves the player where he was looking.
  std::pair place(arena->arenaLv, GetMyRank());
  bool isElsewhere = place_ != place;
  place_ = place;
  // With the player at index 3 of 10 entries, index 4 is selected; at index 9 the minimum keeps it
  // at 9, the last one.
  if (isElsewhere && mine != list.end())  // scrolls to the player's own place and the one behind it
    playerGrid->SelectItem(static_cast<int>(std::min(mine - list.begin() + 1, std::ssize(list) - 1)), false, true, false);
}
void ArenaPanel::ShowMyself() {
  if (!HasArenaInfo()) return;
  // The own entry must be updated first, since the panel and the grid are both filled from the
  // arena data afterwards.
  UpdateMyArenaInfo();
  SetData();
  playerGrid->SetInfoList(arena->arenaInfoList, playerItem);
}
void ArenaPanel::SetData() {
  // A missing row yields empty slots, which hide their icons, so rewards from an earlier rank
  // don't stay visible.
  auto show = [](auto& icons, const Row<ArenaRewardTemplateVO>& row) {
    for (size_t i = 0; i < icons.size(); ++i) {
      auto reward = row ? row->rewards[i] : RewardSlot();
      icons[i]->Owner().SetActive(static_cast<bool>(reward));
      if (reward) icons[i]->SetInfo(reward.id, reward.kind, reward.count);
    }
  };
  int rank = GetMyRank();
  honourLabel->SetText(RoleDataCenter::role->roleInfoData.roleResBean.exploit);
  rankLabel->SetText(rank);
  auto row = GetArenaAwardTemplateByRank(rank);
  // The rewards for the rank before those that share the player's rewards.
  auto next = row ? GetArenaAwardTemplateByRank(row->rankedCap - 1) : nullptr;
  show(awards, row);
  show(nextAwards, next);
  if (row) UIMoneyPanel::ShowMoney(this, row->rewards[0].kind);  // each arena has an honour of its own
  // rankedCap is the best rank of the player's reward group. If it is 11, the next rewards are
  // those for rank 10, and 10 is the rank shown.
  if (next) nextRankLabel->SetText(row->rankedCap - 1);
  nextGroup->SetActive(next && rank > 1);
  firstMark->SetActive(rank == 1);
  auto level = ArenaLvTemplateVO::OfLevel(arena->arenaLv);
  arenaNameLabel->SetText(level ? Get(level->arenaNameId) : "");
  constexpr int first = 11;
  // The key has two digits counted from level 11: level 11 gives D_Function_Arena_00, level 13
  // gives D_Function_Arena_02.
  titleLabel->SetText(Get(MUtils::Format("D_Function_Arena_{0:00}", arena->arenaLv - first)));
  worshipLabel->SetText(StaticDataCenter::GetConstVO()->world.worshipReward);
  // Declining doesn't take the button away, so the player can still change his mind.
  higherBtn->SetActive(arena->appleStatus == CanApply || arena->appleStatus == Declined);
  applyTip->SetActive(arena->appleStatus == Applied);
  worshipAllBtn->Owner().SetActive(false);
  worshipAllBtn->SetState(!IsAllWarship());
  // No countdown is remembered as shown, so ShowWaits writes its labels again at the next step.
  shownSeconds_ = {-1, -1};
}
// Shows the arena's news one at a time. They wait until a duel has been watched, and until dialogues and other news are closed.
void ArenaPanel::ShowNews() {
  if (LoadingManager::IsLoading() || Main::IsInPvpBattle()) return;
  if (uimgr->IsPanelOpen(UIPanelDefine::ArenaGoInHigherArenaPanel) || uimgr->IsPanelOpen(UIPanelDefine::ArenaRankUpPanel)) return;
  for (auto* first : {UIPanelDefine::CommonRewardPanel, UIPanelDefine::DialoguePanel})
    if (UIPanelManagerGlobal::instance->IsPanelOpen(first)) return;
  // At most one screen opens per step, and the checks above hold back the rest while it is open.
  // The rank-up comes first because its panel takes breakRecordAward itself; the tip at the end is
  // for a record without one.
  if (arena->rankUp >= 1) {
    OpenPanel(UIPanelDefine::ArenaRankUpPanel, std::exchange(arena->rankUp, 0));
  } else if (arena->isNewEnter == 1) {
    arena->isNewEnter = 0;
    OpenPanel(UIPanelDefine::ArenaGoInHigherArenaPanel, FIRST_TIME_IN);
  } else if (arena->isOffered) {
    arena->isOffered = false;
    OpenPanel(UIPanelDefine::ArenaGoInHigherArenaPanel, ASK_GO_TO);
  } else if (arena->breakRecordAward && !arena->news.IsOpen()) {  // if the rank is better, another screen tells the record
    recordTip->SetData(*std::exchange(arena->breakRecordAward, {}));
  }
}
void ArenaPanel::Step() {
  if (!isUIActive()) return;
  ShowWaits();
  ShowEnds();
  ShowNews();
}
void ArenaPanel::ShowEnds() {
  constexpr float almost = 20;  // less than a card and more than the gap behind it
  // The offset is negated so that it grows as the list moves on. At x = -150 it is 150, so the
  // left mark shows; if the farthest offset is 160, the right mark is hidden, as 150 isn't below
  // 140.
  float offset = -playerGrid->Owner().GetInParents<ScrollView>()->offset.x;
  leftMark->SetActive(offset > almost);
  rightMark->SetActive(offset < playerGrid->FarthestOffset() - almost);
}
void ArenaPanel::ShowWaits() {
  constexpr int64_t second = 1000;
  int64_t lose = LoseCdLeft(), wait = RefreshCdLeft();
  // Rounding up makes the last change fall on the true end: 1 ms left still counts as 1, and only
  // 0 gives 0. So the refresh button, set only when a number changes, opens exactly when the wait
  // is over.
  std::pair seconds{(lose + second - 1) / second, (wait + second - 1) / second};
  if (shownSeconds_ == seconds) return;
  shownSeconds_ = seconds;
  loseCdLabel->Owner().SetActive(lose > 0);
  loseCdLabel->SetText(MUtils::GetMinuteSecondString(lose));
  refreshCdLabel->SetText(wait > 0 ? Str(wait / second, Get("Id_General_Time_Sceond")) : "");
  refreshBtn->SetState(wait <= 0);
}
void ArenaPanel::OnRefreshClicked() {
  // The player asked for a new list, so it scrolls to him again even at an unchanged rank.
  place_ = {};
  ArenaDataCenter::Refresh();
}
void ArenaPanel::OnShopClicked() { OpenShop(CombineShopType::ARENASHOP); }
void ArenaPanel::OnRankingClicked() {
  if (RoleDataCenter::IsFunctionOpenedAndShowTips(Functions::Ranking)) OpenPanel("City/TotalRankingPanel");
}
void ArenaPanel::OnHigherArenaClicked() { OpenPanel(UIPanelDefine::ArenaGoInHigherArenaPanel, ASK_GO_TO); }
