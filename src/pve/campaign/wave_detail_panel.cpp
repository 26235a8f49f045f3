/*
 * Runs the screen over a level's map: the wave whose buttons are shown, the stars, the idle store
 * and the list of chapters. Entering a level stores it and forgets the wave; SetLevelInfo then
 * picks a wave and redraws everything, and it runs again whenever followed data changes. While
 * newly won stars fly to their bar, the star display and the offers wait, and routines catch up
 * afterwards. Other panels reach the open screen through instance, which is null while it is
 * closed.
 */
#include "pve/campaign/wave_detail_panel.h"

#include <cmath>

#include "core/analytics.h"
#include "core/localization.h"
#include "core/player_prefer_entries.h"
#include "core/text.h"
#include "net/server_time.h"
#include "player/functions.h"
#include "player/ids.h"
#include "player/new_offers.h"
#include "pve/campaign/hang_up_data_center.h"
#include "pve/campaign/wave_entry.h"
#include "pve/levelmap/level_map_panel.h"
#include "scene/guide_event.h"
#include "scene/ids.h"
#include "staticdata/shared/function_ids.h"
#include "staticdata/static_data_center.h"
#include "ui/anim_center.h"
#include "ui/ask_until_told.h"
#include "ui/keep_playing.h"
#include "ui/money_bar.h"
#include "ui/red_points.h"

using namespace BattleFieldDataCenter;
using FbLevelMapView::view;
using NorvikLocalization::Get;

COMPONENT(FbIdleCorner, Component, OnGetHangAward);
COMPONENT(FbWaveDetailPanel, UIPanelCtrlBase, OnReturnMap, SetWaveMap, OnNextChapterClick, OnPreChapterClick, OnBtnFightClicked,
          OnBtnSaoDangClicked, OnBtnSaoDang5TimesClicked, OnPTResetBtnClicked, OnBuZhengBtnClicked, OnHeroBtnClicked, OnStarAward,
          OnItemAward, OnFormationClicked, OnFirstRechargeClicked, OnSelectLevel, OnEnterMap);
PANEL(FbWaveDetailPanel, UIPanelDefine::FbWaveDetailPanel);

namespace {
// Key under which the device counts the collections. OnGetHangAward raises the count and
// IsTimeToCollect reads it.
constexpr const char* fbWaveHangResGetTimes = "fbWaveHangResGetTimes";

// The more often the player has collected, the later the red dot appears.
bool IsTimeToCollect() {
  auto& constants = StaticDataCenter::GetConstVO()->campaign;
  int times = std::min(PlayerPreferEntries::GetInt(fbWaveHangResGetTimes, 0), constants.idleTimeRedPointDMax);
  // The wait is times to the power A, times B, limited to CMax. If A were 2 and B 600, three
  // collections would give 9 * 600 = 5400. The cast drops the fraction before multiplying, and
  // with a positive A a player who has never collected waits 0.
  auto wait = static_cast<int64_t>(std::pow(times, constants.idleTimeRedPointA)) * constants.idleTimeRedPointB;
  return SystemDataCenter::Now() - HangUpDataCenter::hangUp->told.beginTime >=
         std::min<int64_t>(wait, constants.idleTimeRedPointCMax);
}
bool HasBoughtNothing() { return FbWaveDetailPanel::firstChargeStatus() == 0; }
}  // namespace

// The idle wave's store.
void FbIdleCorner::Refresh() {
  auto earned = HangUpDataCenter::AwardRes();
  // Slots beyond the earned rewards are hidden; rewards beyond the number of slots aren't shown.
  for (size_t i = 0; i < awardCtrlArray.size(); ++i) {
    awardCtrlArray[i]->Owner().SetActive(i < earned.size());
    if (i < earned.size()) awardCtrlArray[i]->SetInfo(earned[i].rewardId, earned[i].rewardKind, earned[i].rewardCount);
  }
  float full = HangUpDataCenter::CurrentPercent();
  rising_ = Rise(full);
  KeepPlaying(*idleFullWater, full >= 1);
  // The dot needs both something to collect and enough time since the idle period began.
  hasResRedpoint->SetActive(HangUpDataCenter::HasRes() && IsTimeToCollect());
}
Routine FbIdleCorner::Rise(float to) {
  constexpr float seconds = 1;
  // Starts from the level on display, not from zero, so a refresh during a rise doesn't make the
  // water jump back. From 0.2 to 0.6, it stands at 0.4 after half a second. Equal values skip the
  // loop.
  float from = idleWater->value;
  for (float time = 0; time < seconds && from != to; time += Clock::DeltaTime()) {
    idleWater->value = glm::mix(from, to, time / seconds);
    co_await NextFrame();
  }
  // The loop ends without having drawn the exact target, so it is set here.
  idleWater->value = to;
}
void FbIdleCorner::OnGetHangAward() {
  HangUpDataCenter::GetRes();
  hasResRedpoint->SetActive(false);
  int most = StaticDataCenter::GetConstVO()->campaign.idleTimeRedPointDMax;
  // Stops counting at the limit. IsTimeToCollect caps the count again, which matters if the
  // constant has become smaller since it was saved.
  PlayerPreferEntries::SetInt(fbWaveHangResGetTimes, std::min(PlayerPreferEntries::GetInt(fbWaveHangResGetTimes, 0) + 1, most));
}

// The panel.
void FbWaveDetailPanel::_OnOpen(const Args& args) {
  UIPanelCtrlBase::_OnOpen(args);
  instance = this;
  OnEnterLevel(args.Get<int>(0));
  for (auto type : {EmDataType::BATTLE_FIELD_LEVEL_INFO, EmDataType::BATTLE_FIELD_WAR_INFO, EmDataType::PLAYER_STRENGTH_ENERY,
                    EmDataType::PLAYERINFO, EmDataType::HangUpWaveUpdate, EmDataType::HangUpRefresh,
                    EmDataType::FIRST_RECHARGE_DATA, EmDataType::NEW_FUNCTION_OPEN})
    Follow(type, &FbWaveDetailPanel::SetLevelInfo);
  Follow(EmDataType::OnFinishStepGuide, &FbWaveDetailPanel::ShowImportentItem);
  AskUntilTold(*this, [] { return WarCGMessage::CG_On_Hook_Info(true); });
  SivaroSDK::SendAnalyticsEvt(SivaroSDK::WaveDetail);
  SetLevelInfo();
  offering_ = Offer();
  replayGuideEvents();
}
void FbWaveDetailPanel::_OnClose() {
  // Stopped first, so that no offer pops up for a panel that is already closed.
  offering_.Stop();
  instance = nullptr;
  UIPanelCtrlBase::_OnClose();
  TellGuide(EmGuideEvent::ClosePanelViaClickScreenBlank);
}
void FbWaveDetailPanel::CloseClick() {  // closes the map below it as well
  if (UIFbLevelPanel::instance)
    UIFbLevelPanel::instance->CloseClick();
  else
    UIPanelCtrlBase::CloseClick();
}

// Shows the map of a level, or the chapters with their levels.
void FbWaveDetailPanel::OpenWaveMap(bool isMap) {
  waveMap->SetActive(isMap);
  chapterView->Owner().SetActive(!isMap);
  auto* map = UIFbLevelPanel::instance.Get();
  if (map) isMap ? UIMoneyPanel::ShowMoney(map) : UIMoneyPanel::HideMoney(map);
  if (!isMap) chapterView->Show();
  OnSelectLevel(0);
}
void FbWaveDetailPanel::ShowChapter() {
  chapterView->Show();
  OnSelectLevel(0);  // the chosen level belongs to the chapter shown before
}
void FbWaveDetailPanel::OnReturnMap() {
  // The button does nothing while the map has a wave to scan.
  if (view->scanWaveID == 0) OpenWaveMap(false);
}
void FbWaveDetailPanel::PlayAnim(bool comes) {
  constexpr float sliding = 0.3f, depth = 400;
  // Remembered on the first call only. Read again after the view has slid out, it would be 400 too
  // low, and each further slide would sink it more.
  if (!restingPlace_) restingPlace_ = downMapAnim->position;
  auto below = *restingPlace_ - glm::vec3(0, depth, 0);
  UIAnimCenter::StartAnim(this, downMapAnim, comes ? below : *restingPlace_, comes ? *restingPlace_ : below,
                          CurveMethod::Pos_EaseOut, sliding);
}
// Level 0 stands for no choice: it clears the description and hides the enter button.
void FbWaveDetailPanel::OnSelectLevel(int level) {
  selectedLevel_ = level;
  auto row = level ? BattleLevelInfoVODataCenter::GetTemplateVO(level) : nullptr;
  chapterView->selectDes->SetText(row ? Get("FbWaveDetailPanel_map_tip01", Get(row->levelInfoName)) : "");
  chapterView->enterBtn->SetActive(bool(row));
}
void FbWaveDetailPanel::OnEnterMap() {
  // Both values are read before SetWaveMap, which overwrites level_. The choice is used up, so a
  // second click does nothing.
  int level = std::exchange(selectedLevel_, 0), before = level_;
  if (!level) return;
  SetWaveMap(level);
  // Sends the idle heroes to the level's first wave, for level 203 wave 20301. Entering the level
  // already shown leaves them where they are.
  if (level != before) HangUpDataCenter::ChangeHangId(level * 100 + 1);
}
// Wave IDs are the level times 100 plus a number, so level 203 counts as open from 20300 on. The
// caller must run SetLevelInfo afterwards, since no wave is chosen here.
void FbWaveDetailPanel::OnEnterLevel(int level) {
  // The level is shown all the same, with closed waves.
  if (RoleDataCenter::War().maxWave < level * 100) Log::Error("Level is not open");
  level_ = level;
  curWaveTmpl_ = nullptr;
  getMoreStarAnima->Stop();  // the flying stars belong to the level shown before
  IsExistLevelInfo(level);   // asks for the level if it isn't known
  OpenWaveMap(true);
}
void FbWaveDetailPanel::SetWaveMap(int level) {
  OnEnterLevel(level);
  if (UIFbLevelPanel::instance) UIFbLevelPanel::instance->ChangeWaveMap(level);
  SetLevelInfo();
}
void FbWaveDetailPanel::OnNextChapterClick() {
  if (UIFbLevelPanel::instance) UIFbLevelPanel::instance->OnBtnNextUnitClicked();
}
void FbWaveDetailPanel::OnPreChapterClick() {
  if (UIFbLevelPanel::instance) UIFbLevelPanel::instance->OnBtnPreUnitClicked();
}

// Redraws the whole panel and may run at any time, as each followed change leads here. The wave
// must be settled before ShowWave.
void FbWaveDetailPanel::SetLevelInfo() {
  auto idle = BattleNormalSetVODataCenter::GetTemplateVO(HangUpDataCenter::WaveId());
  // The idle wave takes precedence if it lies on this level. Otherwise the wave chosen earlier
  // stays, and the search below runs only if there is none.
  if (idle && idle->levelID == level_) curWaveTmpl_ = idle;
  if (!curWaveTmpl_)  // the heroes earn on another level: take the furthest open wave of this one
    for (int wave : StaticDataCenter::GetBattleNormalsInLevel(level_))
      if (wave <= RoleDataCenter::War().maxWave && wave % 100 < ELITE_WAVE_ID)
        curWaveTmpl_ = BattleNormalSetVODataCenter::GetTemplateVO(wave);
  ShowWave();
  ShowStars();
  ShowImportentItem();
  idleCorner->Refresh();
  // The way back to the chapters glows only if something new waits elsewhere; a new chapter or
  // level that is already on screen doesn't count by itself.
  returnMapEffect->SetActive((HasNewNormalChapter() && !IsNewNormalChapter(level_ / 100)) ||
                             (HasNewNormalLevel() && !IsNewNormalLevel(level_)));
  firstRechargeBtn->SetActive(
      !FunctionOpenMgr::hideInReview && HasBoughtNothing() && RoleDataCenter::IsFunctionOpened(Functions::FirstRecharge) &&
      RoleDataCenter::War().maxTongguanWave >= StaticDataCenter::GetConstVO()->guide.idelFirstRechargeShow);
  chapterView->ShowWays();
  if (FbLevelMap::instance) FbLevelMap::instance->MoveIdleMark();
  // During the flight this is skipped; LookAgain calls SetLevelInfo once the stars have landed.
  if (!getMoreStarAnima->IsPlaying()) OfferFirstGift();
}
// Shows the wave to which the buttons belong.
void FbWaveDetailPanel::ShowWave() {
  btnCenterGroup->SetActive(bool(curWaveTmpl_));
  if (!curWaveTmpl_) return;
  auto& wave = *curWaveTmpl_;
  auto* info = GetWaveStateInfo(wave.waveID);  // null until the server has told how the level stands
  // With 5 tries and 2 used, 3 are left. While the state is unknown, left is 0, which hides the
  // fight and sweep buttons until the server has answered.
  int left = info ? wave.rePlayTimes - info->num : 0, times = SaoDangTimes(wave);
  bool isPassed = IsPassed(wave);
  lblWaveName->SetText(Get(wave.levelInfoName));
  objPTPVP->SetActive(IsGuarded(wave) || wave.gameMode == EBattleGameMode::PVP);
  lblCanFightTimes->SetText(info ? Str(left, " / ", wave.rePlayTimes) : "");
  enterBattleBtn->SetActive(left > 0 && !isPassed);
  alreadyPassBtn->SetActive(isPassed);
  bool canSweep = left > 0 && RoleDataCenter::IsFunctionOpened(sweeping);
  btnSaoDangTimes->SetActive(canSweep);
  btnSaoDang5Times->SetActive(canSweep && !FunctionOpenMgr::hideInReview);
  // The number comes from SaoDangTimes, which the button's click uses too, so the label matches
  // the sweeps requested.
  lblSaoDang5Times->SetText(Get("Fb_SaoDangTimes", times));
  // Zero tries alone isn't enough: without info it would only mean that the state is unknown.
  btnPTReset->SetActive(info && left < 1);
  // Comes after the buttons have been switched on or off, since the layout depends on which are
  // visible.
  waveButtons->Reposition();
}
void FbWaveDetailPanel::ShowStars() {
  if (getMoreStarAnima->IsPlaying()) return;
  int stars = GetNormalStarTotalNumberByLevelID(level_);
  starBoxes->Show(EmFbDifficulty::Normal, level_);
  starBoxes->Bounce(HasStarReward(level_));
  allStarRedPoint->SetActive(HasStarReward(level_) && RedPointManager::IsShowRedPoint());
  // Asks without a level, unlike the boxes and the red dot above, which concern only level_.
  KeepPlaying(*starEffect, HasStarReward());
  // A negative starNumBefore means that no fight is waiting to be celebrated. The fight must also
  // belong to the level shown, and that level's state must be known.
  if (campaign->starNumBefore < 0 || LevelOf(campaign->waveIdBefore) != level_ || !campaign->levels.contains(level_)) return;
  if (stars <= campaign->starNumBefore) return;  // the result of the fight may not be here yet
  // Setting it to -1 makes the animation play once. With 12 stars before and 15 now, it plays from
  // 12 to 15, and the next call returns above.
  int before = std::exchange(campaign->starNumBefore, -1);
  auto* fought = FbLevelMap::instance ? FbLevelMap::instance->GetWaveItem(campaign->waveIdBefore) : nullptr;
  if (!fought) return;
  getMoreStarAnima->Play(fought->Owner().WorldPosition(), *starBoxes, before, stars);
  looking_ = LookAgain();
}
// Makes up for what ShowStars and SetLevelInfo leave out while the stars fly.
Routine FbWaveDetailPanel::LookAgain() {
  while (getMoreStarAnima->IsPlaying()) co_await NextFrame();
  SetLevelInfo();  // the rewards for the stars may have been taken meanwhile
}
// Once the stars have flown, the player goes on to the level of the next wave.
void FbWaveDetailPanel::OnGetMoreStarAnimaPlayEnd() {
  constexpr int firstLevel = 101;  // where the beginners' guide leads the player
  auto wave = BattleNormalSetVODataCenter::GetTemplateVO(campaign->getMoreStarWaveID);
  // Stays here if the next wave is on the same level. If wave 10210 is followed by 10301, the
  // level changes from 102 to 103 and the player moves on, provided that wave is open.
  if (!wave || LevelOf(wave->nextWaveID) == wave->levelID || wave->levelID == firstLevel) return;
  if (RoleDataCenter::War().maxWave < wave->nextWaveID) return Log::Info("next wave is not open");
  uimgr->ClosePanel(UIPanelDefine::FbWaveDetailPanel);
  OpenPanel(UIPanelDefine::UIFbLevelPanel, wave->nextWaveID, wave->nextWaveID, true);
}
// Shows the reward for this level's stars that the tables mark as important, until it is taken.
void FbWaveDetailPanel::ShowImportentItem() {
  auto& taken = campaign->starRewardGotIds;
  auto& rows = RowsBy<&BattleStarRewardTemplateVO::levelID>::All(level_);
  // Only the first marked row counts: once its reward is taken, a later marked row isn't shown in
  // its place.
  auto row = std::ranges::find_if(rows, [](auto& reward) { return reward->waveShowID > 0; });
  bool isOpen = row != rows.end() && std::ranges::find(taken, (*row)->ID) == taken.end() && FbWaveImportentItem::IsTime();
  importentItem->SetData(isOpen ? (*row)->waveShowID : 0);
}
// Offers open only after the new stars have flown to the bar, so as not to cover them.
Routine FbWaveDetailPanel::Offer() {
  while (getMoreStarAnima->IsPlaying()) co_await NextFrame();
  showNewOffers();
}
// Opens the limited offers once, after the wave that the constants name.
void FbWaveDetailPanel::OfferFirstGift() {
  int reached = RoleDataCenter::War().maxTongguanWave;
  // The wave just fought must be both the furthest one passed and the one in the constants, so
  // fighting an older wave again doesn't bring the offer.
  if (campaign->waveIdBefore != reached || reached != StaticDataCenter::GetConstVO()->guide.firstGift_PopUp) return;
  // Checked before the flag is saved, so a function that is still closed doesn't use up the single
  // chance. A player with status 2 does use it up, without seeing the panel.
  if (!RoleDataCenter::IsFunctionOpened(Functions::LimitActivity) || PlayerPreferEntries::GetShowInHangupOnce()) return;
  PlayerPreferEntries::SetShowInHangupOnce(1);
  constexpr int taken = 2;
  if (firstChargeStatus() != taken) OpenPanel(UIPanelDefine::OperationLimitActivityPanel);
}

// Shows the new idle wave at once, without waiting for the data to change. Only the wave's part is
// redrawn.
void FbWaveDetailPanel::ChangeHangUpWave(Row<BattleNormalSetVO> wave) {
  curWaveTmpl_ = wave;
  ShowWave();
}
void FbWaveDetailPanel::PlayResGainEffect() {
  if (instance) instance->idleCorner->awardEffect->Play();
}
void FbWaveDetailPanel::PlayRaiseUpInTime(float delay) {
  if (instance) instance->idleCorner->awardRaiseUp->Play(delay);
}
void FbWaveDetailPanel::OnBtnFightClicked() {
  if (!curWaveTmpl_) return;
  // The conditions are shown at the wave's place on the map, or at the panel itself if the map or
  // the wave isn't there.
  auto* place = FbLevelMap::instance ? FbLevelMap::instance->GetWaveItem(curWaveTmpl_->waveID) : nullptr;
  CanEnter(*curWaveTmpl_) ? OnFight(*curWaveTmpl_) : TellConditions(*curWaveTmpl_, place ? &place->Owner() : &Owner());
}
void FbWaveDetailPanel::OnBtnSaoDangClicked() {
  if (curWaveTmpl_) SaoDang(*curWaveTmpl_, 1, false);
}
void FbWaveDetailPanel::OnBtnSaoDang5TimesClicked() {
  if (curWaveTmpl_) SaoDang(*curWaveTmpl_, SaoDangTimes(*curWaveTmpl_), true);
}
void FbWaveDetailPanel::OnPTResetBtnClicked() {
  if (curWaveTmpl_) OpenReset(*curWaveTmpl_);
}
void FbWaveDetailPanel::OnFormationClicked() {
  int wave = HangUpDataCenter::WaveId();
  if (wave == 0 && curWaveTmpl_) wave = curWaveTmpl_->waveID;  // no heroes earn yet: offer the wave that is shown
  if (wave) OpenPanel(UIPanelDefine::FbWaveDetailAwardpanel, wave);
}
