#pragma once
#include "hero/hero_portrait.h"
#include "hero/lineup/ids.h"
#include "hero/opponents/opponent.h"
#include "player/pet_icon.h"
#include "pvp/arena/arena_data_center.h"
#include "ui/buttons.h"
#include "ui/head_icons.h"
#include "ui/item_icon.h"
#include "ui/medal.h"
#include "ui/panel.h"
#include "ui/super_grid.h"

// A player in the arena's list. The best are worshipped by players far below them, others can be challenged.
class ArenaPlayerListItem : public UISuperGridCell<ArenaInfo> {
 public:
  CHILD(Label, labelLevel);
  CHILD(Label, labelName);
  CHILD(Label, labelPower);
  CHILD(UIImageCtrl, headIcon);
  CHILD(HeadIconFrameCtrl, headFrameCtrl);
  CHILD(BeastIconCtrl, beastIcon);
  CHILD(HeroPortraitCtrl, heroPortrait);
  CHILD(Sprite, itemBg);
  CHILD(RankMedal, rankIcon);
  CHILD(Label, labelRank);
  CHILD(Label, valueTitle);
  CHILD(Label, value);
  CHILD(SceneObject, selfMark);
  CHILD(SceneObject, challengeBtn);
  CHILD(SceneObject, bigChallengeBtn);
  CHILD(SceneObject, fiveTimesBtn);
  CHILD(UIButton3, worshipBtn);
  void Show() override;
  void OnChallengeClicked();
  void OnFiveTimesClicked() { ArenaDataCenter::ChallengeFiveTimes(data); }
  void OnWorshipClicked() { ArenaDataCenter::Worship(data.rank); }
  void OnViewClicked() { OtherPlayerDataCenter::RequireOtherPlayInfo(data.roleKey); }
  void OnHeroClicked();  // shows the player's card, with this hero first
};

// Tells the player once that he has reached a better rank than ever.
class ArenaBreakRecordTip : public Component {
 public:
  CHILD(Label, labelNewRank);
  CHILD(Label, labelUpRank);
  CHILD(Label, labelDiamondCount);
  CHILD(SceneObject, getAward);
  CHILD(SceneObject, noAward);
  SETTING(float, moveDist, 120);   // how far it rises
  SETTING(float, moveTime, 0.5f);  // seconds for which it rises and fades
  void SetData(const GC_Arena_History_Msg& msg);
  void OnClick();
  void PlayAnimaton();  // lets the window rise and fade

 private:
  void OnGone();
};

// The old arena.
class ArenaPanel : public UIPanelCtrlBase {
 public:
  CHILD(Label, titleLabel);
  CHILD(Label, arenaNameLabel);
  CHILD(Label, honourLabel);
  CHILD(Label, rankLabel);
  CHILDREN(UIIconCtrl, awards, 2);
  CHILD(SceneObject, nextGroup);  // the rewards for the next better ranks
  CHILD(Label, nextRankLabel);
  CHILDREN(UIIconCtrl, nextAwards, 2);
  CHILD(SceneObject, firstMark);
  CHILD(Label, loseCdLabel);
  CHILD(Label, refreshCdLabel);
  CHILD(UIButton3, refreshBtn);
  CHILD(SceneObject, higherBtn);
  CHILD(SceneObject, applyTip);
  CHILD(Label, worshipLabel);
  CHILD(UIButton3, worshipAllBtn);
  CHILD(UISuperGrid, playerGrid);
  CHILD(SceneObject, leftMark);  // shown when more players follow on this side
  CHILD(SceneObject, rightMark);
  TEMPLATE(ArenaPlayerListItem, playerItem);
  CHILD(ArenaBreakRecordTip, recordTip);

  void _OnOpen(const Args& args) override;
  void CloseClick() override;
  void Step() override;
  void OnRefreshClicked();
  void OnWorshipAllClicked() { ArenaDataCenter::Worship(0); }
  void OnLineUpClicked() { OpenPanel(UIPanelDefine::FormationPanel); }
  void OnShopClicked();
  void OnRankingClicked();
  void OnHigherArenaClicked();

 private:
  void Refresh();
  void ShowMyself();  // called when the player's own entry has changed
  void SetData();
  void ShowNews();
  void ShowWaits();
  void ShowEnds();
  std::pair<int64_t, int64_t> shownSeconds_{-1, -1};  // the seconds that both waits show, rounded up
  std::pair<int, int> place_;                         // the arena and the rank to which the list was scrolled
};
