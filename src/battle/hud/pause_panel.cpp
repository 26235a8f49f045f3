// The menu of a paused fight.
#include "battle/hud/battle_panel.h"
#include "battle/hud/ids.h"
#include "battle/level/level_manager_battle.h"
#include "core/localization.h"
#include "player/stamina.h"
#include "staticdata/static_data_center.h"
#include "ui/audio_mgr.h"
#include "ui/ids.h"
#include "ui/images.h"
#include "ui/panel.h"

namespace {
class UIBattlePausePanel : public UIPanelCtrlBase {
 public:
  CHILD(Toggle, musicOnMark);
  CHILD(Toggle, soundOnMark);
  CHILD(SceneObject, cityBtn);
  void _OnOpen(const Args&) override {
    // The pause is tied to the panel, so the fight goes on when the panel closes.
    WhileOpen(Main::Pause());
    cityBtn->SetActive(Main::waveID != LevelManagerBattle::newbieWave);  // the guide only continues when this fight is over
    // The marks are set from the stored settings on every opening, as these may have been changed
    // elsewhere.
    musicOnMark->Set(AudioMgr::GetMusicOnOff());
    soundOnMark->Set(AudioMgr::GetVoiceOnOff());
  }
  void OnMusicBtnClicked(bool on) { AudioMgr::SetMusicOnOff(on); }
  void OnSoundBtnClicked(bool on) { AudioMgr::SetVoiceOnOff(on); }
  // Starting again costs nothing, but the player must have half of the level's stamina.
  void OnRestartGame() {
    auto wave = StaticDataCenter::GetBattleNormalTemplate(Main::waveID);
    constexpr int stamina = 5;
    // The half is rounded down: for a level that costs 15, 7 stamina are enough.
    if (RoleDataCenter::GetStrength().value < wave->powerCast / 2) {
      // The pause menu stays open behind the purchase, so the player can press restart again
      // afterwards.
      OpenPanel(UIPanelDefine::StrengthEnergyBuyPanel, stamina);
      return;
    }
    // The menu is closed first, which ends its pause before the level starts again.
    CloseClick();
    LevelManagerBattle::instance->Restart();
  }
  void OnBackMainCity() {
    // This panel only closes itself; the way back to the city is left to the battle panel.
    ClosePanel();
    UIBattlePanel::instance->OnBackMainCity();
  }
  void OnClick() { CloseClick(); }
};
COMPONENT(UIBattlePausePanel, UIPanelCtrlBase, OnMusicBtnClicked, OnSoundBtnClicked, OnRestartGame, OnBackMainCity, OnClick);
PANEL(UIBattlePausePanel, UIPanelDefine::UIBattlePausePanel);

// Explains the three professions.
class PVEPanel_CampTip : public UIPanelCtrlBase {
 public:
  CHILD(Label, uiTitle);
  CHILDREN(UITextureCtrl, texture, 3);
  CHILDREN(Label, topdes, 3);
  CHILDREN(Label, des, 3);
  void _OnOpen(const Args&) override {
    WhileOpen(Main::Pause());
    // One row holds the title and the entries for the whole panel. Without it the panel opens with
    // its texts and pictures untouched.
    auto row = BattleProfessionTemplateVODataCenter::GetTemplateVO(1);
    if (!row) return;
    uiTitle->SetText(NorvikLocalization::Get(row->titleDesKey));
    // Entry i fills the picture, heading and text at place i. Entries beyond the three places are
    // ignored, and places without an entry keep what they show.
    for (size_t i = 0; i < row->entries.size() && i < des.size(); ++i) {
      texture[i]->SetTexture(row->entries[i].pictureID);
      topdes[i]->SetText(NorvikLocalization::Get(row->entries[i].professionName));
      des[i]->SetText(NorvikLocalization::Get(row->entries[i].professionDescribe));
    }
  }
};
COMPONENT(PVEPanel_CampTip, UIPanelCtrlBase);
PANEL(PVEPanel_CampTip, UIPanelDefine::PvePanelCampTip);
}  // namespace
