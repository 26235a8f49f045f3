#pragma once
#include "engine/hook.h"
#include "hero/lineup/choose_hero_item.h"
#include "hero/lineup/common_formation.h"
#include "hero/lineup/lineup_messages.h"
#include "ui/awards.h"
#include "ui/panel.h"
#include "ui/particle_effects.h"

class CommonFormationPanel;

// Lets a hero's card be dragged onto another one of the panel. Along a list that scrolls it moves the list instead.
class HeroDragItem : public Component {
 public:
  void OnDragStart();
  void OnDrag(glm::vec2 units);
  void OnDragEnd();
  void OnDrop(SceneObject* dragged);
  void OnDisabled() override { OnDragEnd(); }

 private:
  CommonFormationPanel* Formation() const;
  Handle<ScrollView> scrolls_;
  bool hasBegun_ = false;
};

// Where the player arranges the heroes for a kind of battle: its slots above, all heroes below. A tap moves a hero in or out, and
// heroes can be dragged. CommonFormation::Edit opens it.
class CommonFormationPanel : public UIPanelCtrlBase {
 public:
  CHILD(UISuperGrid, upFormationGrid);
  TEMPLATE(UIChooseHeroItem, upItem);
  CHILD(UISuperGrid, downFormationGrid);
  TEMPLATE(UIChooseHeroItem, downItem);
  CHILD(HeroPortraitCtrl, dragCopy);
  CHILD(Label, playerNameLbl);
  CHILD(Label, totalPowerLbl);
  CHILD(Sprite, myAuroraSp);
  CHILD(UIParticleEffect, myAuroraEffect);  // while there is a halo
  CHILD(SceneObject, awardTrans);           // the reward for the first win of the wave
  CHILD(AwardGridCtrl, rewardRes);
  CHILD(SceneObject, readyGet);  // shown when that reward was won already
  CHILD(SceneObject, opponentRoot);
  CHILD(UIImageCtrl, opponentHeadIcon);
  CHILD(UIImageCtrl, opponentHeadIconFrame);
  CHILD(Label, opponentNameLbl);
  CHILD(Label, opponentPowerLbl);
  CHILD(Sprite, enemyPowerfulBg);
  CHILD(Sprite, oppoAuroraSp);
  CHILD(SceneObject, opponentHeroes);
  CHILD(UISuperGrid, opponentFormationGrid);
  TEMPLATE(UIChooseHeroItem, opponentItem);
  CHILD(SceneObject, fightFomationBtn);
  CHILD(SceneObject, saveFomationBtn);
  CHILD(SceneObject, gotoChoukaBtn);

  void _OnOpen(const Args& args) override;  // tag, what to do after a save, wave or opponent, whether saving closes it
  void _OnClose() override;
  void OnFormationUpClicked(UIChooseHeroItem* item);
  void OnFormationDownClicked(UIChooseHeroItem* item);
  void OnSaveFormation();
  void OnGoToChouKa();
  void ShowMyAuroraPanel();
  void ShowOppoAuroraPanel();
  void OnOffensive(Button* button);

  bool DragHero(const UIChooseHeroItem& item);  // false: there is nothing to drag
  void MoveDraggedHero();
  void DropHero(const UIChooseHeroItem& from, const UIChooseHeroItem& onto);

  // Installed by higher floors.
  static inline Hook<bool(int waveID)> isWaveWon;
  static inline Hook<void()> mineDefenceSaved;

 private:
  void UpdateData(bool init);
  void LimitSlots();
  ItemInfo LockedSlot(bool isFirst) const;
  static void ShowHalo(Sprite& sprite, const std::vector<int>& heroIds, int side);
  void SetFirstWinRewardInfo(int waveID);
  void ShowOpponent();
  bool IsInLineup(int64_t heroKey) const;

  std::string functionTag;
  std::function<void()> callBack;
  bool saveFormationClosePanel = true;
  CommonFormation::HeroKeys tempFormation;
  CommonFormation::HeroKeys beyond_;  // heroes of the main line-up in slots that this fight lacks; saving keeps them there
  int limitNum = 0, maxNum = 0;       // open slots, and shown slots
  std::string nextOpenWaveDesc;       // the wave that opens the next one
  int64_t totalPower = 0;
  Ptr<MineralMaster> mm;
};
