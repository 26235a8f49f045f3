/*
 * Chooses which waves the campaign's map shows and keeps the map, labels, buttons and dots in step
 * with that choice. The choice lives in the shared view: opening the panel or changing the
 * difficulty first writes it there, then RefreshData draws from it and OpenWaveDetailPanel puts
 * the fitting wave screen over the map. RefreshData also runs whenever the followed data changes.
 * Progress() without an argument reads the present difficulty, so the difficulty has to be set
 * before anything is derived from progress.
 */
#include "pve/levelmap/level_map_panel.h"

#include "core/localization.h"
#include "core/notices.h"
#include "core/player_prefer_entries.h"
#include "core/text.h"
#include "player/functions.h"
#include "player/ids.h"
#include "player/shops/shop_data_center.h"
#include "player/stamina.h"
#include "player/vip_privileges.h"
#include "pve/campaign/hang_up_data_center.h"
#include "pve/campaign/ids.h"
#include "pve/campaign/wave_detail_panel.h"
#include "pve/campaign/wave_entry.h"
#include "pve/ids.h"
#include "pve/levelmap/ids.h"
#include "scene/game_state.h"
#include "scene/ids.h"
#include "staticdata/shared/function_ids.h"
#include "staticdata/static_data_center.h"
#include "ui/help_panel.h"

using namespace BattleFieldDataCenter;
using namespace FbLevelMapView;
using NorvikLocalization::Get;

COMPONENT(FbLevelSwithDifficultyCtrl, Component, CheckTabCanSelected, OnTabSelected, OnBtnGoToNormalClicked,
          OnBtnGoToSpecialClicked, OnBtnGoToNightmareClicked);
COMPONENT(UIFbLevelPanel, UIPanelCtrlBase, RefreshData, OnClickBack, OnBtnCloseClicked, OnBtnNextUnitClicked, OnBtnPreUnitClicked,
          OnOpenHeroPanel, OnTaskBtnClicked, OnStrengthClick, OnOpenRank, OnEmHelpBtnClicked, OnNightmareAllGetClick,
          OnOneKeySendHeroBtnClick, OnSpecialWaveClicked, OnJYOrEMBuyFightTimesBtnClicked);
PANEL(UIFbLevelPanel, UIPanelDefine::UIFbLevelPanel);

namespace {
// Ids are made of chapter, level and wave: 10101 is chapter 1, level 101, wave 1, and a level's
// first wave is level * 100 + 1.
constexpr int firstWave = 10101;

EmFbDifficulty DifficultyOf(const BattleNormalSetVO& wave) {
  return EnumCollection::IsElite(wave)       ? EmFbDifficulty::Elite
         : EnumCollection::IsNightmare(wave) ? EmFbDifficulty::Nightmare
                                             : EmFbDifficulty::Normal;
}
std::string LevelName(int level) {
  auto row = BattleLevelInfoVODataCenter::GetTemplateVO(level, true);
  return row ? Get(row->levelInfoName) : "";
}
// Tells the player what has to be won before a chapter shows its elite or nightmare waves.
void TellWhatComesFirst(EmFbDifficulty difficulty) {
  // For nightmares the level of the furthest elite wave is passed on; while no elite wave is open,
  // and for elite waves themselves, it is the furthest normal level.
  int elite = difficulty == EmFbDifficulty::Nightmare ? Progress(EmFbDifficulty::Elite) : 0;  // 0: none is open yet
  UIPopTipsManager::PopText(WhatComesFirst(difficulty, LevelOf(elite > 0 ? elite : Progress(EmFbDifficulty::Normal))));
}
// The last chapter that the player has reached doesn't show its elite waves before one of them is open.
bool IsEliteTooFar() {
  // With 4 as the last normal chapter and elite progress in chapter 3, this holds for chapter 4
  // but not for chapter 3, whose elite waves can be shown.
  return view->curChapterID == view->maxChapterID && ChapterOf(Progress(EmFbDifficulty::Elite)) < view->curChapterID;
}
// The furthest open wave of a chapter; its first wave if the player hasn't been there.
int FurthestWaveIn(int chapter) {
  // The tables may lack chapters that the server knows: then take the last chapter that they have.
  for (int at = chapter; at > 0 && !isNormal(); --at) {
    auto waves =
        isElite() ? StaticDataCenter::GetBattleSpecialsInChapter(at) : StaticDataCenter::GetBattleNightmaresInChapter(at);
    // Needs the waves in rising order. It finds the first wave beyond the progress, so the one
    // before it is the furthest open; if even the first is beyond, the first is taken.
    auto open = std::ranges::upper_bound(waves, Progress());
    if (!waves.empty()) return open == waves.begin() ? waves.front() : *std::prev(open);
  }
  if (chapter == ChapterOf(Progress())) return Progress();
  auto levels = GetLevelByChapterID(chapter);
  // A chapter not yet reached starts at its first level: 301 gives wave 30101. Without levels in
  // the tables, the player's own progress has to do.
  if (levels.empty() || ChapterOf(Progress()) < chapter) return levels.empty() ? Progress() : levels.front() * 100 + 1;
  // The progress lies beyond this chapter, so its last level counts. Numbers above NORMAL_WAVE_MAX
  // are skipped, or they would win as the greatest.
  int furthest = levels.back() * 100 + 1;
  for (int wave : StaticDataCenter::GetBattleNormalsInLevel(levels.back()))
    if (wave % 100 <= NORMAL_WAVE_MAX) furthest = std::max(furthest, wave);
  return furthest;
}
// The order matters: isNormal() and Progress() in the second statement already read the new
// difficulty.
void SetDifficulty(EmFbDifficulty difficulty) {
  view->curDifficulty = difficulty;
  view->maxChapterID = isNormal() ? UIFbLevelPanel::GetMaxNormalChapterID() : ChapterOf(Progress());
}
}  // namespace

// Grey is only a look; CheckTabCanSelected does the refusing. Index 0 is skipped because normal
// waves need no function, and the smaller size keeps the loop inside a shorter tab list.
void FbLevelSwithDifficultyCtrl::ShowOpen() {
  std::array functions{0, int{Functions::EliteWave}, int{Functions::NightmareWave}};
  for (size_t i = 1; i < std::min(functions.size(), uiTabCtrl->cellList.size()); ++i)
    for (auto* sprite : uiTabCtrl->cellList[i]->Owner().AllBelow<Sprite>())
      sprite->grey = !RoleDataCenter::IsFunctionOpened(functions[i]);
}
// Tabs count from 0 and difficulties from 1, so the elite difficulty, 2, selects tab 1.
// OnTabSelected adds the 1 again.
void FbLevelSwithDifficultyCtrl::Init(EmFbDifficulty difficulty) {
  ShowOpen();
  uiTabCtrl->SelectTab(static_cast<int>(difficulty) - 1);
}
void FbLevelSwithDifficultyCtrl::CheckTabCanSelected(int index) {
  int function = index == 1 ? Functions::EliteWave : index == 2 ? Functions::NightmareWave : 0;
  if (function == 0 || RoleDataCenter::IsFunctionOpenedAndShowTips(function)) uiTabCtrl->SelectTab(index);
}
// Ignoring the present difficulty lets the panel call Init after a change or a refusal without
// starting another change. The buttons come here directly, past CheckTabCanSelected, so the panel
// checks the progress itself.
void FbLevelSwithDifficultyCtrl::OnTabSelected(int index) {
  auto difficulty = static_cast<EmFbDifficulty>(index + 1);
  if (UIFbLevelPanel::instance && difficulty != view->curDifficulty)
    UIFbLevelPanel::instance->OnSelectedDifficultyChanged(difficulty);
}

std::string UIFbLevelPanel::GetChapterNumber(int number) { return Get(Str("Id_General_", number)); }
// One more than the chapter of the furthest wave if that wave is won and the next lies in another
// chapter. When 10510 is won and 20101 follows, the result is 1 + 1 = 2; without a star it stays
// 1.
int UIFbLevelPanel::GetMaxNormalChapterID() {
  int reached = Progress(EmFbDifficulty::Normal);
  auto row = BattleNormalSetVODataCenter::GetTemplateVO(reached);
  auto* info = row ? GetWaveStateInfo(reached) : nullptr;
  bool isNextOpen = info && info->star > 0 && row->nextWaveID > 0 && ChapterOf(row->nextWaveID) != ChapterOf(reached);
  return ChapterOf(reached) + isNextOpen;
}

// ChooseWave must fill view before the tabs, the map and the wave screen read it. TellOfMarket
// comes last because it looks for the wave screen just opened; its routine is kept so that
// _OnClose can stop it.
void UIFbLevelPanel::_OnOpen(const Args& args) {
  UIPanelCtrlBase::_OnOpen(args);
  instance = this;
  ChooseWave(args);
  switchDifficultyCtrl->Init(view->curDifficulty);
  IsExistLevelInfo(view->curLevelID);  // asks for the level if it isn't known
  for (auto type : {EmDataType::BATTLE_FIELD_WAR_INFO, EmDataType::BATTLE_FIELD_LEVEL_INFO, EmDataType::PLAYERINFO,
                    EmDataType::PLAYER_STRENGTH_ENERY, EmDataType::HangUpWaveUpdate})
    Follow(type, &UIFbLevelPanel::RefreshData);
  Follow(EmDataType::NEW_FUNCTION_OPEN, &UIFbLevelPanel::ShowOpenFunctions);
  ShowOpenFunctions();
  RefreshData();
  OpenWaveDetailPanel();
  telling_ = TellOfMarket();
}
// The last fight may have opened the black market. The notice waits until the new stars have flown to the bar.
Routine UIFbLevelPanel::TellOfMarket() {
  while (FbWaveDetailPanel::instance && FbWaveDetailPanel::instance->getMoreStarAnima->IsPlaying()) co_await NextFrame();
  ShopDataCenter::CheckIsShowBlackMarket();
}
void UIFbLevelPanel::ChooseWave(const Args& args) {
  int wanted = args.empty() ? Progress(EmFbDifficulty::Normal) : args.Get<int>(0);
  int arrow = args.size() > 1 ? args.Get<int>(1) : 0;
  auto row = BattleNormalSetVODataCenter::GetTemplateVO(wanted);
  if (row && !EnumCollection::IsNormal(*row) && Progress(DifficultyOf(*row)) == 0) {  // a link may lead there too early
    TellWhatComesFirst(DifficultyOf(*row));
    wanted = arrow = Progress(EmFbDifficulty::Normal);
    row = BattleNormalSetVODataCenter::GetTemplateVO(wanted);
  }
  // Falls back in steps when the tables lack the wanted wave: to the first wave if the idle data
  // is known, else to the furthest normal wave, and to the first again if that has no row either.
  if (!row) {
    bool isKnown = HangUpDataCenter::hangUp->isInit;  // otherwise heroes may already earn somewhere
    if (isKnown) HangUpDataCenter::SendFirst(firstWave);
    row = BattleNormalSetVODataCenter::GetTemplateVO(wanted = isKnown ? firstWave : Progress(EmFbDifficulty::Normal));
    if (!row) row = BattleNormalSetVODataCenter::GetTemplateVO(wanted = firstWave, true);
  }
  SetDifficulty(row ? DifficultyOf(*row) : EmFbDifficulty::Normal);
  // Progress() now means the difficulty set above. A normal map has at least its first wave open,
  // even while the progress is 0.
  int most = std::max(Progress(), isNormal() ? firstWave : 0);
  if (row && EnumCollection::IsBox(*row))  // the fight for a box: show the furthest open wave of its level
    for (int wave : StaticDataCenter::GetBattleNormalsInLevel(row->levelID))
      if (auto normal = BattleNormalSetVODataCenter::GetTemplateVO(wave);
          wave <= most && normal && EnumCollection::IsNormalWithout(*normal))
        wanted = wave;
  // A wave beyond the progress is pulled back: 10305 with only 10302 open gives 10302. An arrow of
  // 0 means that none was asked for, and the furthest wave gets it.
  view->curWaveID = std::min(wanted, most);
  view->curShowArrowWaveID = arrow > 0 ? std::min(arrow, most) : most;
  view->curLevelID = LevelOf(view->curWaveID);
  view->curChapterID = ChapterOf(view->curWaveID);
}
// The routine is stopped first, as it may still be waiting for an animation. Clearing instance
// makes the tabs and the map's camera leave the closed panel alone.
void UIFbLevelPanel::_OnClose() {
  telling_.Stop();
  levelMap->Close();
  instance = nullptr;
  UIPanelCtrlBase::_OnClose();
}
void UIFbLevelPanel::CloseClick() {
  if (Main::IsInLevelMap()) return Main::StartCityScene();
  UIPanelCtrlBase::CloseClick();
}

// Functions may open while the map is shown, by what the heroes have earned.
void UIFbLevelPanel::ShowOpenFunctions() {
  rankBtn->SetActive(RoleDataCenter::IsFunctionOpened(Functions::Ranking));
  heroBtn->SetActive(RoleDataCenter::IsFunctionOpened(Functions::Hero));
  taskBtn->SetActive(RoleDataCenter::IsFunctionOpened(Functions::Task));
  switchDifficultyCtrl->ShowOpen();
}
// maxChapterID is renewed early because a win may have opened a chapter, and the elite dot further
// down depends on it. TellNewWaves needs the marks of the present map, so it has to follow
// levelMap->Open.
void UIFbLevelPanel::RefreshData() {
  IsExistLevelInfo(LevelOf(Progress(EmFbDifficulty::Normal)));  // asks for the furthest level, to know what is new there
  if (isNormal()) view->maxChapterID = GetMaxNormalChapterID();
  levelMap->Open(isNormal() ? view->curLevelID : view->curChapterID, view->curDifficulty);
  auto chapter = Chapter();
  lblBattleNumber->SetText(Get("chapterNumber{0}", GetChapterNumber(view->curChapterID)));
  lblName->SetText(isNormal() ? LevelName(view->curLevelID) : chapter ? Get(chapter->chapterInfoName) : "");
  auto stamina = RoleDataCenter::GetStrength();
  lblStrength->SetText(Str(stamina.value, " / ", stamina.cap));
  eliteDot->SetActive(!IsEliteTooFar());
  starBoxes->Owner().SetActive(!isNormal());
  if (!isNormal()) starBoxes->Show(view->curDifficulty, view->curChapterID);
  ShowFightTimes();
  btnPreUnit->Owner().SetActive(!isNormal() && view->curChapterID > 1);
  btnNextUnit->Owner().SetActive(!isNormal() && view->curChapterID < view->maxChapterID);
  // The shown chapter is left out: in chapter 3 of 5 the ranges are 1 to 2 and 4 to 5. In chapter
  // 1 the first range is empty.
  preBoxDot->SetActive(!isNormal() && HasBoxAmong(view->curDifficulty, 1, view->curChapterID - 1));
  nextBoxDot->SetActive(!isNormal() && HasBoxAmong(view->curDifficulty, view->curChapterID + 1, view->maxChapterID));
  for (auto* button : {&emHelpBtnObj, &btnNightmareAllGet, &btnNightmareSendHero}) (*button)->SetActive(isNightmare());
  TellNewWaves();
}
// Shows once how a new wave opens, on the map where it is.
void UIFbLevelPanel::TellNewWaves() {
  // The device remembers what the player has seen: elite and nightmare waves open by fights on other maps.
  auto kept = Str("SeenWave", static_cast<int>(view->curDifficulty));
  int seen = PlayerPreferEntries::GetInt(kept, 0);
  // Null while the wave is on another map. Then nothing is stored, and the wave stays new until
  // its own map is shown.
  auto* furthest = levelMap->GetWaveItem(Progress());
  if (seen < Progress() && furthest && furthest->IsOpen()) {
    // Stored before the road lights up, so that a refresh in the meantime doesn't start it again.
    PlayerPreferEntries::SetInt(kept, Progress());
    auto* info = GetWaveState(*BattleNormalSetVODataCenter::GetTemplateVO(Progress()));
    bool isWon = info && info->star > 0;  // the player has won it on another device
    if (!isWon) view->curShowArrowWaveID = Progress();
    // If nothing is stored for normal waves, the device hasn't shown this map before: the arrow is
    // set, but the road isn't played.
    if (!isWon && (seen > 0 || !isNormal())) levelMap->OpenLevelStart(Progress());
  }
  // Reading the mark also clears it, so the tip comes once although refreshes are frequent.
  bool isEliteNew = std::exchange(RoleDataCenter::role->isNewSpecialWaveOpened, false);
  auto elite = isEliteNew ? BattleNormalSetVODataCenter::GetTemplateVO(Progress(EmFbDifficulty::Elite)) : nullptr;
  if (elite) Tip("New_SpecialWave_Opened", LevelName(elite->levelID), Get(elite->levelInfoName));
}
// Whether the fights of an elite wave can still be reset on its own screen. Until then, no single fights are sold.
static bool CanBeginAnew(const WaveInfo* elite) {
  // A wave without a record counts as never reset. With 2 resets allowed, 1 used gives true and 2
  // used give false.
  auto vip = RoleDataCenter::GetVipPrivilegeTemplateVo();
  return vip && vip->replicaReset3 > (elite ? elite->resetTimes : 0);
}
// Sells more fights when those of the furthest elite wave, or those that all nightmares share, are used up.
void UIFbLevelPanel::ShowFightTimes() {
  auto wave = isNormal() ? nullptr : BattleNormalSetVODataCenter::GetTemplateVO(Progress());
  if (!wave) return totalFightTimesObj->SetActive(false);
  auto* info = GetWaveState(*wave);
  // Nightmares share one limit, while an elite wave has its own: 3 fights allowed and 2 done leave
  // 1. The lower bound of 0 keeps the label from turning negative.
  int most = isNightmare() ? StaticDataCenter::GetConstVO()->campaign.hardBattle : wave->rePlayTimes;
  int left = std::max(isNightmare() ? GetWaveRemainTimes(*wave, 0) : most - (info ? info->num : 0), 0);
  totalFightTimesObj->SetActive(left < 1 && (isNightmare() || (view->curWaveID == Progress() && !CanBeginAnew(info))));
  labelTotalFightTimes->SetText(Str(left, " / ", most));
}
void UIFbLevelPanel::OnJYOrEMBuyFightTimesBtnClicked() { OpenPanel(UIPanelDefine::FbResetUIPanel, view->curDifficulty, 0); }
void UIFbLevelPanel::ScanWave(int wave) {
  view->scanWaveID = wave;
  RefreshData();
}
void UIFbLevelPanel::ChangeWaveMap(int level) {
  view->curLevelID = level;
  view->curChapterID = level / 100;
  RefreshData();
}

// Closes the screen of the other kind first, or it would stay open after a change between normal
// and elite or nightmare waves.
void UIFbLevelPanel::OpenWaveDetailPanel() {
  uimgr->ClosePanel(isNormal() ? UIPanelDefine::FbSpecialWaveDetailUIpanel : UIPanelDefine::FbWaveDetailPanel);
  if (isNormal()) {
    OpenPanel(UIPanelDefine::FbWaveDetailPanel, view->curLevelID, view->curWaveID);
    return;
  }
  auto wave = BattleNormalSetVODataCenter::GetTemplateVO(view->curWaveID);
  bool isDuel = wave && wave->gameMode == EBattleGameMode::PVP;
  OpenPanel(UIPanelDefine::FbSpecialWaveDetailUIpanel, isDuel, view->curLevelID, view->curWaveID);
}
// The wave is set before both calls, since the screen is opened with it and ShowFightTimes
// compares it with the progress. The chapter isn't set here; StepChapter does that before it
// calls.
void UIFbLevelPanel::OnSpecialWaveClicked(int wave) {
  view->curWaveID = wave;
  view->curLevelID = LevelOf(wave);
  OpenWaveDetailPanel();
  RefreshData();
}
void UIFbLevelPanel::OnSelectedDifficultyChanged(EmFbDifficulty difficulty) {
  int furthest = ChapterOf(Progress(difficulty));
  // Has to be tested before view changes: on a refusal, Init puts the tab back to the difficulty
  // that is still shown.
  if (furthest < 1 || (difficulty == EmFbDifficulty::Elite && IsEliteTooFar())) {
    TellWhatComesFirst(difficulty);
    return switchDifficultyCtrl->Init(view->curDifficulty);
  }
  SetDifficulty(difficulty);
  // Keeps the chapter where possible: from normal chapter 5 to elite waves that reach chapter 3,
  // it becomes 3. For normal waves maxChapterID may be one more than the chapter of the progress,
  // hence the greater of both.
  view->curChapterID = std::min(view->curChapterID, std::max(furthest, view->maxChapterID));
  view->curWaveID = FurthestWaveIn(view->curChapterID);
  view->curShowArrowWaveID = Progress();
  view->curLevelID = LevelOf(view->curWaveID);
  IsExistLevelInfo(view->curLevelID);
  switchDifficultyCtrl->Init(difficulty);
  RefreshData();
  OpenWaveDetailPanel();
}
void UIFbLevelPanel::StepChapter(int by) {
  int count = std::max(view->maxChapterID, 1);
  // Goes round in a ring. With 5 chapters, back from 1 gives (1 - 1 - 1 + 5) % 5 + 1 = 5, and on
  // from 5 gives 1. Adding count keeps the remainder from being negative.
  view->curChapterID = (view->curChapterID - 1 + by + count) % count + 1;
  if (!isNormal()) return OnSpecialWaveClicked(FurthestWaveIn(view->curChapterID));
  if (FbWaveDetailPanel::instance) FbWaveDetailPanel::instance->ShowChapter();
}

// The button appears with Functions::Ranking, but the list needs Functions::LevelMapRanking; until
// that is open, a click only brings a tip.
void UIFbLevelPanel::OnOpenRank() {
  if (RoleDataCenter::IsFunctionOpenedAndShowTips(Functions::LevelMapRanking)) OpenPanel(UIPanelDefine::FbRankPanel);
}
void UIFbLevelPanel::OnEmHelpBtnClicked() { UIHelpPanel::Show(Get("Help_FbWaveDetailPanel")); }
