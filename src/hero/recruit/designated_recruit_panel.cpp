/*
 * Lets the player pick one of three camps and points the shared recruit control at that camp's
 * single and tenfold draws. The control does the drawing, while the panel plays the camp's effect
 * under a touch cover and refreshes on news about items, the player or recruiting. While a draw is
 * waiting, the panel can be neither closed by touch nor exchanged for the trading screen.
 */
#include "core/localization.h"
#include "hero/ids.h"
#include "hero/recruit/ids.h"
#include "hero/recruit/recruit_camps.h"
#include "hero/recruit/recruit_item.h"
#include "player/ids.h"
#include "ui/help_panel.h"
#include "ui/ids.h"
#include "ui/panel.h"
#include "ui/particle_effects.h"

// Recruits heroes of the camp that the player chooses.
class UIDesignatedRecruitPanel : public UIPanelCtrlBase {
 public:
  CHILDREN(RecruitFactionItem, factions, 3);
  CHILD(UIRecruitItemCtrl, recruit);
  CHILDREN(UIParticleEffect, recruitEffect, 3);  // one for each camp
  CHILD(UIIconCtrl, money2);                     // the item for trading heroes
  CHILD(SceneObject, zheZhao);                   // blocks touches while the effect of a draw plays

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    // Sets a camp before anything is drawn, since curFaction starts at 0, which is no camp.
    OnFactionPicClick(3);
    for (auto type : {EmDataType::ITEM_IN_SLOT, EmDataType::PLAYERINFO, EmDataType::RECRUIT_SHOW})
      Follow(type, &UIDesignatedRecruitPanel::Refresh);
  }
  void _OnResume() override {
    // An effect interrupted by another screen must not leave the cover up and the panel blocked.
    Uncover();
    for (auto& effect : recruitEffect) effect->Stop();
  }
  void _OnClose() override {
    recruit->Cancel();
    UIPanelCtrlBase::_OnClose();
  }
  void CloseClick() override {
    if (!recruit->IsWaiting()) UIPanelCtrlBase::CloseClick();
  }
  void OnFactionPicClick(int faction) {
    curFaction = faction;
    for (auto& one : factions) one->SetSelect(one->faction == faction);
    // The draws of the camps have consecutive ids, so camp 2 uses DirectionRecruitA + 1 and
    // DirectionRecruitA10 + 1.
    recruit->recruitOnceID = RecruitTypes::DirectionRecruitA + faction - 1;
    recruit->recruitTenTimesID = RecruitTypes::DirectionRecruitA10 + faction - 1;
    Refresh();
  }
  void PlayDrawEffect() {
    zheZhao->SetActive(true);
    // Camps count from 1, effects from 0.
    recruitEffect[static_cast<size_t>(curFaction - 1)]->Play();
    CallLater(&UIDesignatedRecruitPanel::Uncover, recruit->effectBefore);
  }
  void OnZhiHuanBtnClick() {
    if (recruit->IsWaiting()) return;
    UIPanelCtrlBase::CloseClick();
    OpenPanel(UIPanelDefine::SubstitutionRecruitPanel);
  }
  void OnHelpBtnClick() { UIHelpPanel::Show(NorvikLocalization::Get("Help_DirectionalRecruitEntranceUIpanel01")); }

 private:
  void Uncover() { zheZhao->SetActive(false); }
  void Refresh() {
    recruit->SetData();
    RecruitDataCenter::ShowOwned(RecruitTypes::firstTrade, *money2);
  }
  int curFaction = 0;
};
COMPONENT(UIDesignatedRecruitPanel, UIPanelCtrlBase, OnFactionPicClick, PlayDrawEffect, OnZhiHuanBtnClick, OnHelpBtnClick);
PANEL(UIDesignatedRecruitPanel, UIPanelDefine::DirectionalRecruitPanel);
