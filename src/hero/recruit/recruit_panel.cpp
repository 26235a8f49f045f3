/*
 * Runs the recruit screen: three recruit controls, a hero on display and a bar for the points
 * collected. Opening it asks the server for the recruit state and follows the data that prices
 * depend on, so that each change leads to Refresh. When a control starts its draw effect it calls
 * PlayDrawEffect here, which blocks touches until _OnResume clears the effects again.
 */
#include "core/localization.h"
#include "engine/random.h"
#include "hero/recruit/ids.h"
#include "hero/recruit/recruit_item.h"
#include "hero/recruit/recruit_runes.h"
#include "net/system_module.h"
#include "player/functions.h"
#include "player/ids.h"
#include "player/role_data_center.h"
#include "scene/guide_event.h"
#include "show/display_model_manager.h"
#include "staticdata/shared/function_ids.h"
#include "ui/ask_until_told.h"
#include "ui/audio_mgr.h"
#include "ui/help_panel.h"
#include "ui/ids.h"
#include "ui/panel.h"
#include "ui/panel_gate.h"

// Where heroes are recruited, in three ways.
class UIRecruitPanel : public UIPanelCtrlBase {
 public:
  CHILD(UIRecruitItemCtrl, juniorRecruit);
  CHILD(UIRecruitItemCtrl, seniorRecruit);
  CHILD(UIRecruitItemCtrl, friendRecruit);
  CHILD(UIRecruitRunes, runes);
  CHILD(HeroModelView, stage);             // one of the heroes that can be drawn
  CHILD(UIParticleEffect, effectJuguang);  // plays while the heroes are awaited
  CHILD(UIParticleEffect, effectChufa);    // plays before they appear
  CHILD(SceneObject, inputReject);         // blocks touches during these effects
  CHILD(ProgressBar, pubScore);
  CHILD(Label, lblScore);
  CHILD(SceneObject, reach);  // there are enough points
  CHILD(SceneObject, unReach);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    SystemCGMessage::CG_OpenPanle(1, false);
    runes->RandomLightRunes();
    ShowSomebody();
    AskUntilTold(*this, [] { return RecruitCGMessage::CG_Show_Recruit(true); });
    for (auto type : {EmDataType::PLAYERINFO, EmDataType::ITEM_IN_SLOT, EmDataType::RECRUIT_SHOW})
      Follow(type, &UIRecruitPanel::Refresh, false);
    // Fills the screen from what is already known, without waiting for the first of the followed
    // data to change.
    Refresh();
  }
  // Undoes PlayDrawEffect when the player returns to this screen. Without it inputReject would
  // stay active and CloseClick would go on refusing.
  void _OnResume() override {
    effectJuguang->Stop();
    effectChufa->Stop();
    inputReject->SetActive(false);
  }
  void CloseClick() override {
    // The screen can't be closed while a draw effect runs, so its heroes still have a screen to
    // return to.
    if (!inputReject->ActiveSelf()) UIPanelCtrlBase::CloseClick();
  }
  void _OnClose() override {
    UIPanelCtrlBase::_OnClose();
    TellGuide(EmGuideEvent::ClosePanelViaClickScreenBlank);
  }
  // Reached by name from the recruit controls, so it has to stay in the COMPONENT list below under
  // the same name.
  void PlayDrawEffect() {
    effectJuguang->Play();
    effectChufa->Play(1);
    inputReject->SetActive(true);
    AudioMgr::PlaySound(AudioMgr::AUDIOID_RECRUIT_ANIMATION);
    runes->LightRunes();
  }
  void OnPreviewClick() { OpenPanel(UIPanelDefine::RecruitPreviewPanel, 0); }
  void OnHelpClick() { UIHelpPanel::Show(NorvikLocalization::Get("Help_RecruitPanel")); }
  void OnRechargeClick() {
    if (RoleDataCenter::IsFunctionOpenedAndShowTips(Functions::Recharge)) OpenPanel(UIPanelDefine::UIRechargePanel);
  }

 private:
  void ShowSomebody() {
    auto all = RecruityPreviewTemplateVODataCenter::Rows();
    // An empty table offers no index to pick, so the stage is left as it is.
    if (all.empty()) return;
    auto* one = all[static_cast<size_t>(Random::Seen().Whole(0, static_cast<int>(all.size())))];
    stage->Show(HeroTemplateVODataCenter::GetTemplateVO(one->heroId, true), 0, EmModelDisplayType::HeroRecruitPanel);
  }
  void Refresh() {
    // The controls come first, so a missing row for the score draw only leaves the points bar
    // unchanged and not the prices.
    for (auto* kind : {&juniorRecruit, &seniorRecruit, &friendRecruit}) (*kind)->SetData();
    constexpr int scoreDraw = 11;
    auto row = PubFreeTemplateVODataCenter::GetTemplateVO(scoreDraw, true);
    // The count is the number of points needed, and it is the divisor below, so zero has to be
    // turned away here.
    if (!row || row->item.count <= 0) return;
    int score = RoleDataCenter::Resources().pubscore;
    // 30 points of 40 fill the bar to 0.75. 50 of 40 stop at 1, while the label still reads 50/40.
    pubScore->value = std::clamp(static_cast<float>(score) / static_cast<float>(row->item.count), 0.f, 1.f);
    lblScore->SetText(Str(score, "/", row->item.count));
    reach->SetActive(score >= row->item.count);
    unReach->SetActive(score < row->item.count);
  }
};
COMPONENT(UIRecruitPanel, UIPanelCtrlBase, PlayDrawEffect, OnPreviewClick, OnHelpClick, OnRechargeClick);
PANEL(UIRecruitPanel, UIPanelDefine::RecruitPanel);
BELONGS_TO(UIPanelDefine::RecruitPanel, Functions::Recruit);
