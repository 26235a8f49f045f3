/*
 * Shows one elite or nightmare wave with its rewards, stars and remaining fights, and starts
 * fights, sweeps and resets from there. Opening looks up the wave's row and lists its possible
 * rewards once. What can change while the panel is open, such as stars, fights left and the
 * rewards that depend on the player's level, is redrawn by UpdatewaveStateInfo, on opening and
 * after each of three data events. The buttons hand the same row, kept in wave_, to the shared
 * campaign helpers.
 */
#include "core/localization.h"
#include "core/notices.h"
#include "core/text.h"
#include "hero/hero_portrait.h"
#include "player/ids.h"
#include "player/role_data_center.h"
#include "pve/campaign/ids.h"
#include "pve/campaign/wave_entry.h"
#include "pve/ids.h"
#include "pve/levelmap/level_map_panel.h"
#include "staticdata/static_data_center.h"
#include "ui/ids.h"

using namespace BattleFieldDataCenter;
using NorvikLocalization::Get;

// The details of an elite or nightmare wave, over its map. Opened with whether it is a duel, the level and the wave.
class FbSpecialWaveDetailPanel : public UIPanelCtrlBase {
 public:
  CHILD(Label, lblName);
  CHILD(HeroStarQualityCtrl, waveStarsCtrl);
  CHILDREN(UIIconCtrl, awardCtrlArray, 3);
  CHILD(AwardGridCtrl, awardGrid);
  CHILD(SceneObject, goResume);  // the stamina that an elite wave costs
  CHILD(Label, lblResumeTili);
  CHILD(SceneObject, goNightmarePrompt);
  CHILD(Label, lblJYAlreadyFightTimes);
  CHILD(SceneObject, jyChallengeBtn);
  CHILD(SceneObject, btnSaoDangTimes);
  CHILD(SceneObject, btnSaoDangManyTimes);
  CHILD(Label, lblBtnSaoDangTimes);
  CHILD(SceneObject, resetBtn);
  CHILD(SceneObject, stationBtn);  // shown at a nightmare that was won: heroes can be sent there

  void _OnOpen(const Args& args) override {
    wave_ = BattleNormalSetVODataCenter::GetTemplateVO(args.Get<int>(2), true);
    // Without a row no event is followed, so UpdatewaveStateInfo, which reads wave_ unchecked, is
    // not called for an unknown wave.
    if (!wave_) return;
    ShowRewards();
    for (auto type : {EmDataType::BATTLE_FIELD_LEVEL_INFO, EmDataType::PLAYER_STRENGTH_ENERY, EmDataType::PLAYERINFO})
      Follow(type, &FbSpecialWaveDetailPanel::UpdatewaveStateInfo);
    UpdatewaveStateInfo();
  }
  void _OnClose() override {}
  void CloseClick() override {
    // While a level panel exists the close is passed on to it; this panel closes itself only when
    // there is none.
    if (UIFbLevelPanel::instance)
      UIFbLevelPanel::instance->CloseClick();
    else
      UIPanelCtrlBase::CloseClick();
  }

  void OnBtnFightClicked() {
    if (!wave_) return;
    // A wave that can't be entered yet starts no fight; its conditions are told at the challenge
    // button instead.
    if (!CanEnter(*wave_)) return TellConditions(*wave_, jyChallengeBtn);
    OnFight(*wave_);
  }
  void OnBtnSaoDangClicked() { SaoDang(*wave_, 1, false); }
  void OnBtnSaoDang5TimesClicked() { SaoDang(*wave_, SaoDangTimes(*wave_), true); }
  void OnJYResetBtnClicked() { OpenReset(*wave_); }
  void OnBuZhengBtnClicked() { OpenPanel(UIPanelDefine::ArenaLineUpPanel); }
  void OnStationClicked() { OpenPanel(UIPanelDefine::FbNightmareWaveUIpanel, wave_->waveID); }

 private:
  bool IsElite() const { return EnumCollection::IsElite(*wave_); }
  // A wave without a stored state counts as not fought. With 3 replays allowed and 1 used, 2 are
  // left. The result isn't clamped here, so the label that shows it clamps it to 0.
  int Left() const {
    auto* info = GetWaveState(*wave_);
    return wave_->rePlayTimes - (info ? info->num : 0);
  }
  void ShowRewards() {
    auto& wave = *wave_;
    auto level = BattleLevelInfoVODataCenter::GetTemplateVO(wave.levelID, true);
    lblName->SetText((level ? Get(level->levelInfoName) + " · " : "") + Get(wave.levelInfoName));
    goResume->SetActive(IsElite());
    goNightmarePrompt->SetActive(!IsElite());
    lblResumeTili->SetText(wave.powerCast);
    // Several spoils tables can name the same item. The first entry for a kind and id is kept and
    // later ones are dropped, not added up: counts of 2 and then 5 show as 2. Elite waves pass a
    // count of 0 whatever the table says.
    Rewards may;
    for (int id : wave.spoils)
      if (auto spoils = BattleSpoilsTemplateVODataCenter::GetTemplateVO(id))
        for (auto& spoil : spoils->spoils) {
          bool isKnown = std::ranges::any_of(
              may, [&](auto& known) { return known.rewardKind == spoil.item.kind && known.rewardId == spoil.item.id; });
          if (!isKnown) may.NewItem(spoil.item.kind, spoil.item.id, IsElite() ? 0 : spoil.item.count);
        }
    awardGrid->ShowAwards(may);
  }
  void ShowSureRewards() {  // they grow with the player's level
    auto& wave = *wave_;
    int lv = RoleDataCenter::Info().lv;
    // At level 30, a powerCast of 6 gives 180 player experience and a material of 10 gives 300
    // hero experience. Silver doesn't depend on the level.
    Rewards sure{{ItemKinds::Silver, 0, wave.money},
                 {ItemKinds::PlayerExp, 0, lv * wave.powerCast},
                 {ItemKinds::HeroExp, 0, wave.material * lv}};
    // Empty rewards go before the cells are filled, so the remaining ones move up without a gap
    // and the spare cells at the end are hidden.
    std::erase_if(sure, [](auto& reward) { return reward.rewardCount == 0; });
    for (size_t i = 0; i < awardCtrlArray.size(); ++i) {
      awardCtrlArray[i]->Owner().SetActive(i < sure.size());
      if (i < sure.size()) awardCtrlArray[i]->SetInfo(sure[i].rewardId, sure[i].rewardKind, sure[i].rewardCount);
    }
  }
  void UpdatewaveStateInfo() {
    ShowSureRewards();
    auto* info = GetWaveState(*wave_);
    int left = Left();
    // The number of fights left limits elite waves only; a nightmare wave can be fought again here
    // at any count.
    bool canFight = !IsElite() || left > 0;
    constexpr int aStar = 10000;  // one star in the numbers that SetStar takes
    waveStarsCtrl->SetStar(info ? info->star * aStar : 0);
    lblJYAlreadyFightTimes->SetText(IsElite() ? Str(std::max(left, 0), " / ", wave_->rePlayTimes) : "");
    // This button and the reset button depend on opposite conditions, so exactly one of them is
    // shown.
    jyChallengeBtn->SetActive(canFight);
    btnSaoDangTimes->SetActive(IsElite() && canFight);
    btnSaoDangManyTimes->SetActive(IsElite() && canFight && SaoDangTimes(*wave_) > 0);
    resetBtn->SetActive(!canFight);
    stationBtn->SetActive(!IsElite() && info && info->star >= mostStars);
    lblBtnSaoDangTimes->SetText(Get("Fb_SaoDangTimes", SaoDangTimes(*wave_)));
  }
  Row<BattleNormalSetVO> wave_;
};
COMPONENT(FbSpecialWaveDetailPanel, UIPanelCtrlBase, OnBtnFightClicked, OnBtnSaoDangClicked, OnBtnSaoDang5TimesClicked,
          OnJYResetBtnClicked, OnBuZhengBtnClicked, OnStationClicked);
PANEL(FbSpecialWaveDetailPanel, UIPanelDefine::FbSpecialWaveDetailUIpanel);
