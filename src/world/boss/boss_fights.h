#pragma once
#include "player/rank_row.h"
#include "staticdata/world/world_boss.h"
#include "ui/awards.h"
#include "ui/buttons.h"
#include "ui/message_box.h"

class FbJieSuanWinAwardGridAnimation;
class FbJieSuanWinBtnAnimation;
class FbJieSuanWinTitleAnimation;

// Shared by the bosses that each player fights alone, and whose players are ranked by damage.

struct BossRole {
  int64_t rolekey = 0;
  std::string nickname;
  int32_t ranking = 0;
  int64_t hurt = 0;
  int32_t image = 0, lv = 0, vip = 0;
  std::string clubFlag;
  int32_t showBuleVipState = 0, showBuleVipLevel = 0, showYellowVipState = 0, showYellowVipLevel = 0;
  Extension extension;
};
std::vector<RankRow> RankRowsOf(std::vector<BossRole> roles);  // sorted by rank
std::string BossPlace(int ranking);  // the text for the player's own rank; beyond the first hundred it isn't a number

// The rewards for a range of ranks.
class WorldBossAwardItemCtrl : public UISuperGridCell<BossRankReward> {
 public:
  CHILD(Label, lblRank);
  CHILD(AwardGridCtrl, awardGrid);
  CHILDREN(SceneObject, medal, 3);
  void Show() override;
};
template <class Table>
std::vector<BossRankReward> RankRewardsOf() {
  std::vector<BossRankReward> rewards;
  for (auto* row : Table::Rows()) rewards.push_back(row->ranks);
  return rewards;
}

// The number of fights left, or the price of another one, with buttons to fight and to buy.
class BossFightsCtrl : public Component {
 public:
  struct Offer {
    bool isOpen = false;  // whether the boss can be fought now
    int left = 0, daily = 0;
    int purchases = 0, mostPurchases = 0;  // fights that can still be bought today, and how many a day
    int price = -1;                        // price of the next fight in diamonds; -1: none can be bought
    EMPTYPROMPTTYPE reminder{};            // the kind of question before a purchase, which the player can switch off
    void (*fight)() = nullptr;
    void (*buy)() = nullptr;
  };
  CHILD(Label, lblLeftFightTimes);
  CHILD(UIButton3, fightBtn);
  CHILD(Label, lblLeftBuyTimes);
  CHILD(UIButton3, buyBtn);
  CHILD(Label, lblBuyFightTimesCostDiamond);
  void Show(const Offer& offer);
  void OnFightBtnClicked();
  void OnBtnBuyFightTimesClicked();

 private:
  Offer offer_;
};

// The result of a fight: the rewards, a button to see the fight again, and possibly one for the next fight.
class BossResultPanel : public UIPanelCtrlBase {
 public:
  CHILD(FbJieSuanWinTitleAnimation, titleAnimation);  // played first
  CHILD(SceneObject, awardRoot);
  CHILD(AwardGridCtrl, awardGrid);
  CHILD(FbJieSuanWinAwardGridAnimation, awardGridAnimation);
  CHILD(Label, lblHarm);
  CHILD(FbJieSuanWinBtnAnimation, okBtnAnimation);
  CHILD(FbJieSuanWinBtnAnimation, replayBtnAnimation);
  CHILD(BossFightsCtrl, fights);

  void _OnOpen(const Args& args) override;
  void CloseClick() override {}  // only the buttons leave the panel, because they change the scene
  void OnBtnReplayClicked();
  virtual void OnBtnOKClicked() {}

 protected:
  void ShowResult(const Rewards& rewards, const std::string& harm);
  virtual void ShowFights() {}  // called when the rewards are shown
  static void BackTo(const char* panelId);

 private:
  void ShowAwardGrid();
  void ShowLogicBtn();
  Rewards rewards_;
};
