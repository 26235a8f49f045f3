#pragma once
#include "pve/elite/elite_cards.h"
#include "pve/tower/next_rewards.h"
#include "ui/panel.h"
#include "ui/particle_effects.h"
#include "ui/text_effects.h"

// What a character says to the player on this screen. The first tap completes the text, the next one goes on.
class EliteCopyGuideDialogue : public Component {
 public:
  CHILD(TypewriterEffectEx, words);
  void ShowContent(const std::string& text, VoidDelegate goOn);
  void OnClick();

 private:
  VoidDelegate goOn_;
};

// The fight behind a card: the opponent, the rewards, and the button that starts it.
class EliteFightPreview : public Component {
 public:
  CHILD(EliteCopyCardsCtrl, bossShowCard);
  CHILD(Label, bossShowTitleText);
  CHILD(Sprite, bossShowBattleType);
  OPTIONAL_CHILD(Label, tuiJianZhanLiText);  // the power that the fight takes; unknown for a duel
  CHILD(Label, tileAward);                   // the stamina that a victory gives back
  CHILD(AwardGridCtrl, bossShowAwardTable);
  CHILD(SceneObject, noRewardLineObj);
  void Show(const CheckpointBoxBean& card);
};

// The board of the elite copy.
class EliteCopyPanel : public UIPanelCtrlBase {
 public:
  static constexpr size_t mostTili = 10;
  CHILD(SceneObject, contentRoot);
  CHILD(SceneObject, cardSpGrid);  // holds a card for each place of the board
  CHILDREN(UIButtonOnOff, tileChiObjs, mostTili);
  CHILD(UIParticleEffect, getTiliEffect);
  CHILD(UIParticleEffect, lostTiliEffect);
  CHILD(Label, tiliText);
  CHILD(Label, keysText);
  CHILD(Label, keysGragmentText);
  CHILD(SceneObject, haveKeyEffect);
  CHILD(Label, levelText);
  CHILD(Label, progressText);
  CHILD(UISetWidgetsColorCtrl, nextCopyObj);
  CHILD(Label, nextCopyText);
  CHILD(SceneObject, ClickMask);  // blocks touches while cards move
  CHILD(SceneObject, rankingBtnObj);
  CHILD(EliteFightPreview, bossShowObj);
  CHILD(NextRewardsCtrl, rewardObj);
  CHILD(EliteCopyGuideDialogue, guideDialogue);

  void _OnOpen(const Args& args) override;
  void _OnClose() override {}  // without the base's guide events, as in _OnOpen
  void CloseClick() override;
  void OnCloseClick() { CloseClick(); }
  void OnClickTipBtn();
  void OnClickRankBtn();
  void OnClickOpenBox();
  void RequestNextCopy();  // goes to the next board, if there is one
  void SendElisitcopyNextMsg();
  void OnClickCard(EliteCopyCardsCtrl* card);
  void OnClickBossInfoSure();
  void OnClickBossInfoBg();

  void ShowDialogue(const std::string& text, VoidDelegate goOn) { guideDialogue->ShowContent(text, std::move(goOn)); }
  void HideDialogue() { guideDialogue->Owner().SetActive(false); }

 private:
  void OnReceiveEliteCopyInfoData(const Args& args);
  void OnReceiveEliteOpen(const Args& args);
  void OnReveiveOpenBox() { SetUIContent(); }
  void ShowDungeon();
  void SetUIContent();
  void ShowTili(bool withEffect);
  void InitCopyCard();
  Routine CollectAndDeal();
  Routine Deal();
  void Turn(EliteCopyCardsCtrl& card);
  void EndTurn(EliteCopyCardsCtrl& card);
  Routine RevealRest(std::vector<CheckpointBoxBean> turned);

  EliteCopyCardsCtrl* PlaceOf(int32_t boxId) const;  // null when the board is too small
  std::vector<Handle<EliteCopyCardsCtrl>> cards_;
  bool isOpeningCard_ = false;  // a card is being turned or looked at
  int checkpoint_ = 0;          // the checkpoint whose cards lie on the board
  CheckpointBoxBean fight_;     // the fight that the player looks at
  Routine moving_;
};
