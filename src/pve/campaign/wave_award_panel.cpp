/*
 * Shows what idle heroes would earn on one wave, with a small battle playing on it, and moves them
 * there on request. Opening looks up the wave and its earnings row, and either may be absent,
 * which leaves the fields empty. Confirming sends the wave to HangUpDataCenter, then brings the
 * open detail and map panels in line before closing.
 */
#include "core/localization.h"
#include "core/notices.h"
#include "hero/lineup/common_formation.h"
#include "pve/campaign/hang_up_data_center.h"
#include "pve/campaign/idle_earnings.h"
#include "pve/campaign/wave_detail_panel.h"
#include "pve/ids.h"
#include "pve/levelmap/idle_battle.h"
#include "pve/levelmap/level_map_panel.h"
#include "staticdata/static_data_center.h"

using NorvikLocalization::Get;

// What heroes earn on a wave, and the button that sends them there. Opened with the wave.
class FbWaveDetailAwardPanel : public UIPanelCtrlBase {
 public:
  CHILDREN(UIIconCtrl, getReward, 3);
  CHILDREN(Label, perHour, 3);
  CHILD(AwardGridCtrl, awardGrid);
  CHILD(SceneObject, hangUpBtn);
  CHILD(Label, title);
  CHILD(FbModelDisplayManager, idleBattle);

  void _OnOpen(const Args& args) override {
    wave_ = BattleNormalSetVODataCenter::GetTemplateVO(args.Get<int>(0), true);
    auto row = wave_ ? IdleearnTemplateVODataCenter::GetTemplateVO(wave_->IdleID, true) : nullptr;
    title->SetText(wave_ ? Get("LevelidelInfo_title") + " " + Get(wave_->levelInfoName) : "");
    // The size of getReward drives the loop, so perHour and the row's fixed rewards must have at
    // least as many entries. An empty slot hides its icon and clears its text.
    for (size_t i = 0; i < getReward.size(); ++i) {
      auto slot = row ? row->fixed[i] : RewardSlot();
      getReward[i]->Owner().SetActive(bool(slot));
      if (slot) getReward[i]->SetInfo(slot.id, slot.kind);
      perHour[i]->SetText(slot ? Str('+', IdleEarnings::PerHour(slot.count), " /H") : "");
    }
    // The row's single itemDrop is added first and therefore precedes its other drops.
    Rewards drops;
    if (row) drops.AddItem(row->itemDrop.kind, row->itemDrop.id, row->itemDrop.count);
    for (auto& drop : row ? row->drops : decltype(row->drops)()) drops.AddItem(drop.item.kind, drop.item.id, drop.item.count);
    awardGrid->ShowAwards(drops);
    ShowBattle();
  }
  void _OnClose() override {
    idleBattle->Release();
    UIPanelCtrlBase::_OnClose();
  }
  void OnLineUp() {
    // Runs after the line-up was edited. The old battle is released first because it was begun
    // with the former heroes.
    auto then = Bound(this, [this] {
      idleBattle->Release();
      ShowBattle();
    });
    CommonFormation::Edit(CommonFormation::HangUpFormationTag, then);
  }
  void OnHangUp() {
    // Without a wave there is nowhere to send the heroes, so the panel stays open with a tip.
    if (!wave_) return Tip("LevelError");
    HangUpDataCenter::ChangeHangId(wave_->waveID);
    // The screen over a map keeps a wave of that map, wherever the heroes go.
    bool isShown = FbLevelMap::instance && FbLevelMap::instance->GetWaveItem(wave_->waveID);
    if (FbWaveDetailPanel::instance && isShown) FbWaveDetailPanel::instance->ChangeHangUpWave(wave_);
    // The map moves to the wave only if it is the player's furthest one.
    if (UIFbLevelPanel::instance && isShown && wave_->waveID == RoleDataCenter::War().maxWave)
      UIFbLevelPanel::instance->ScanWave(wave_->waveID);
    CloseClick();
  }

 private:
  void ShowBattle() {
    if (wave_) idleBattle->BeginBattle(*wave_);
  }
  Row<BattleNormalSetVO> wave_;
};
COMPONENT(FbWaveDetailAwardPanel, UIPanelCtrlBase, OnLineUp, OnHangUp);
PANEL(FbWaveDetailAwardPanel, UIPanelDefine::FbWaveDetailAwardpanel);
