/*
 * Holds three screens around one outpost: its details, the contents of its box and the reports of
 * notable victories. Each is opened with the outpost's id. The details and rewards read the shared
 * hymn record, while the reports are requested from the server each time and arrive with an event.
 * Opening a box changes nothing here by itself: the request goes out, the answer updates the
 * record, and the update event redraws the box.
 */
#include "battle/duel/pvp_data_center.h"
#include "core/localization.h"
#include "core/text.h"
#include "core/time.h"
#include "hero/hero_skill_views.h"
#include "net/data_bus.h"
#include "pve/elegy/ids.h"
#include "pve/elegy/lost_battle_hymn.h"
#include "show/display_model_manager.h"
#include "ui/ask_until_told.h"
#include "ui/awards.h"
#include "ui/head_icons.h"
#include "ui/ids.h"
#include "ui/panel.h"
#include "ui/particle_effects.h"

using namespace LostBattleHymnDataCenter;
using NorvikLocalization::Get;

// The details of an outpost: its defender with his skills, the button to fight him, and the box that he guards. Opened with the
// outpost's id.
class LostBattleHymnLevelDetailPanel : public UIPanelCtrlBase {
 public:
  CHILD(UITextureCtrl, bgTextureCtrl);
  CHILD(Label, levelName);
  CHILD(Label, descriptionLabel);
  CHILD(HeroModelView, heroModel);
  CHILDREN(UIHeroSkillShowItem, heroSkillList, 3);
  CHILD(SceneObject, fightBtn);
  CHILD(SceneObject, rewardTipGo);
  CHILD(SceneObject, boxCanReward);
  CHILD(SceneObject, boxAlreadyReward);
  CHILD(SceneObject, NotOpen);
  CHILD(SceneObject, redPoint);
  CHILD(UIParticleEffect, boxOpenEffect);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    // For an unknown id the screen stops here and follows no updates, so ShowBox isn't called
    // without an outpost.
    outpost_ = elegyOutpostTemplateVODataCenter::GetTemplateVO(args.Get<int>(0), true);
    if (!outpost_) return;
    Follow(EmDataType::LostBattleHymnUpdateData, &LostBattleHymnLevelDetailPanel::ShowBox, false);
    auto [hero, level] = DefenderOf(*outpost_);
    heroModel->Owner().SetActive(static_cast<bool>(hero));
    if (hero) heroModel->Show(hero, 0, EmModelDisplayType::LostBattleHymnDetail);
    constexpr int firstOfDuels = 4;
    // The three places show the skills numbered 4, 5 and 6. Without a hero each gets empty data,
    // which replaces whatever an earlier outpost left there.
    for (int i = 0; i < std::ssize(heroSkillList); ++i) {
      auto& skill = *heroSkillList[i];
      auto info = hero ? HeroSkillInfo::Of(hero->heroID, level, firstOfDuels + i) : HeroSkillInfo();
      info.IsHideSkillLevel = true;
      skill.SetData(info);
      // It tells when the player's own heroes get the skill.
      if (skill.skillOpenConditionsText) skill.skillOpenConditionsText->Owner().SetActive(false);
    }
    bool isWon = StandingOf(*outpost_) == Standing::Won;
    bgTextureCtrl->SetTexture(outpost_->outpostResources);
    levelName->SetText(Get(outpost_->outpostName));
    // The flag serves as an index: 0 is the text before the victory, 1 the text after it.
    descriptionLabel->SetText(Get(outpost_->describe[isWon]));
    fightBtn->SetActive(!isWon);
    rewardTipGo->SetActive(!isWon);
    ShowBox();
  }
  // A box that was touched is opened also when the player closes the screen before its animation ends.
  void _OnClose() override {
    if (IsCallPending(&LostBattleHymnLevelDetailPanel::OpenBox)) {
      // The waiting call is cancelled first; otherwise the box could be requested a second time.
      CancelCalls();
      OpenBox();
    }
    UIPanelCtrlBase::_OnClose();
  }
  void OnFightBtnClicked() { Fight(outpost_->ID); }
  void OnBoxClicked() {
    constexpr float opening = 1.4f;
    // A box that isn't won yet or is already empty can't be opened, so a tap on it lists its
    // rewards instead.
    if (!HasBox(outpost_->ID)) {
      OpenPanel(UIPanelDefine::UILostBattleHymnRewardPanel, outpost_->ID);
      return;
    }
    // The box still counts as waiting until the server answers, so HasBox alone wouldn't stop a
    // second tap during the 1.4 s of the animation.
    if (IsCallPending(&LostBattleHymnLevelDetailPanel::OpenBox)) return;
    boxOpenEffect->Play();
    CallLater(&LostBattleHymnLevelDetailPanel::OpenBox, opening);
  }
  // Reached through the delayed call or directly from _OnClose. The new state comes back as an
  // update that runs ShowBox.
  void OpenBox() { ElegyCGMessage::CG_Request_Elegy(ElegyCGMessage::OpenBox, outpost_->ID); }
  void OnReportsBtnClicked() { OpenPanel(UIPanelDefine::UILostBattleHymnBattlefieldReportPanel, outpost_->ID); }

 private:
  void ShowBox() {
    auto* won = GetLevelRewardData(outpost_->ID);
    bool waits = HasBox(outpost_->ID), isTaken = won && won->state == ElegyHistoryBean::Taken;
    boxCanReward->SetActive(waits);
    boxAlreadyReward->SetActive(isTaken);
    // Exactly one of the three marks is shown: an outpost without a victory has no entry in the
    // history, so neither of the other two applies and the box counts as closed.
    NotOpen->SetActive(!waits && !isTaken);
    redPoint->SetActive(waits);
    // The red dot is published again here, so that it goes out once the server has confirmed that
    // the box was taken.
    TellBox(*outpost_);
  }
  Outpost outpost_;
};
COMPONENT(LostBattleHymnLevelDetailPanel, UIPanelCtrlBase, OnFightBtnClicked, OnBoxClicked, OpenBox, OnReportsBtnClicked);
PANEL(LostBattleHymnLevelDetailPanel, UIPanelDefine::UILostBattleHymnDetailPanel);

// The rewards that an outpost's box holds, or may hold. Opened with the outpost's id.
class LostBattleHymnRewardPanel : public UIPanelCtrlBase {
 public:
  CHILD(AwardGridCtrl, awardCtrl);
  CHILD(Label, labelTipText);
  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    auto outpost = elegyOutpostTemplateVODataCenter::GetTemplateVO(args.Get<int>(0), true);
    if (!outpost) return;
    // GetRewardData makes its choice by the same test, so the text fits the list: the actual
    // contents after a victory, the possible ones before it.
    labelTipText->SetText(Get(GetLevelRewardData(outpost->ID) ? "elegyBoxWas" : "elegyProbabilisticDescription"));
    awardCtrl->ShowAwards(GetRewardData(*outpost));
  }
};
COMPONENT(LostBattleHymnRewardPanel, UIPanelCtrlBase);
PANEL(LostBattleHymnRewardPanel, UIPanelDefine::UILostBattleHymnRewardPanel);

// A player who has won the outpost, with the time or the power of that victory.
class LostBattleHymnBattlefieldReportlItem : public Component {
 public:
  CHILD(UIImageCtrl, headCtrl);
  CHILD(UIImageCtrl, headFrameCtrl);
  CHILD(Label, nameLabel);
  CHILD(Label, timeOrPowerLabel);

  void Show(const ElegyVideoBean& report, int outpost, const std::string& about) {
    // The replay button is pressed long after the message was handled, so the item keeps its own
    // copy of the report together with the outpost.
    report_ = report;
    outpost_ = outpost;
    // A roleId of 0 means that there is no such victory, and the item is hidden.
    Owner().SetActive(report.roleId > 0);
    MUtils::SetHeadIcon(report.headIcon, headCtrl, true);
    MUtils::SetHeadIconFrame(report.headframeId, headFrameCtrl);
    // The name is another player's text. With markup off, characters that look like formatting are
    // shown as they were typed.
    nameLabel->markup = false;
    nameLabel->SetText(report.name);
    timeOrPowerLabel->SetText(about);
  }
  void OnReplayBtnClicked() { Watch(report_, outpost_); }

 private:
  ElegyVideoBean report_;
  int outpost_ = 0;
};
COMPONENT(LostBattleHymnBattlefieldReportlItem, Component, OnReplayBtnClicked);

// The first victory over an outpost and the one with the least power. Opened with the outpost's id.
class LostBattleHymnBattlefieldReportPanel : public UIPanelCtrlBase {
 public:
  CHILD(LostBattleHymnBattlefieldReportlItem, fastestPassLevel);
  CHILD(LostBattleHymnBattlefieldReportlItem, lowestPower);
  CHILD(SceneObject, tipLabel);  // shown when nobody has won the outpost

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    // An empty report hides both items, so nothing of an outpost viewed earlier remains. It also
    // switches on the tip that nobody has won, which the next line takes back, because that isn't
    // known until the answer arrives.
    Show({});
    tipLabel->SetActive(false);
    // The mark of an earlier report, perhaps about another outpost, is removed before the new one
    // is followed and requested.
    DynamicDataCenter::RemoveDataMark(EmDataType::LostBattleHymnBattlefieldReport);
    Follow(EmDataType::LostBattleHymnBattlefieldReport, &LostBattleHymnBattlefieldReportPanel::ReceiveReport, false);
    // The id is captured by value, because the request may be made again after this method and its
    // arguments are gone.
    AskUntilTold(*this,
                 [outpost = args.Get<int>(0)] { return ElegyCGMessage::CG_Request_Elegy(ElegyCGMessage::ShowReport, outpost); });
  }

 private:
  void ReceiveReport(const Args& args) { Show(args.Get<GC_Elegy_Report_Msg>(0)); }
  // Both items get the outpost's id from the message, since a replay needs it to lead the player
  // back.
  void Show(const GC_Elegy_Report_Msg& told) {
    auto time = MUtils::GetDateTimeByJAVALong(told.fastVideo.passTime).Text("yyyy-MM-dd HH:mm:ss");
    fastestPassLevel->Show(told.fastVideo, told.passId, Get("RankingNew_Detial_TaskTime", time));
    lowestPower->Show(told.lowFightVideo, told.passId, std::to_string(told.lowFightVideo.fight));
    // The tip uses the same limit as the items, so it appears only when both of them are hidden.
    tipLabel->SetActive(told.fastVideo.roleId <= 0 && told.lowFightVideo.roleId <= 0);
  }
};
COMPONENT(LostBattleHymnBattlefieldReportPanel, UIPanelCtrlBase);
PANEL(LostBattleHymnBattlefieldReportPanel, UIPanelDefine::UILostBattleHymnBattlefieldReportPanel);
