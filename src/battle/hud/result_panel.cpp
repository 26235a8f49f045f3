/*
 * Fills the panel at the end of a fight and leads the player out of it. Opening it picks the half
 * for victory or defeat, hands it its data and then clears the field. The victory half waits for
 * the stars to call back and then runs a coroutine that reveals rewards, new heroes and buttons
 * step by step. The defeat half counts the defeats of the wave in the player's preferences, and
 * this count helps to choose the hints that the player can page through. Both halves read the wave
 * and the kind of battle from Main, so these must still describe the finished fight while the
 * panel is open.
 */
#include "battle/hud/result_panel.h"

#include "battle/hud/ids.h"
#include "battle/ids.h"
#include "battle/level/level_manager_battle.h"
#include "core/localization.h"
#include "core/notices.h"
#include "core/player_prefer_entries.h"
#include "core/text.h"
#include "engine/random.h"
#include "hero/hero_notes.h"
#include "player/functions.h"
#include "player/role_data_center.h"
#include "scene/game_state.h"
#include "scene/guide_event.h"
#include "staticdata/gear/drops.h"
#include "staticdata/static_data_center.h"
#include "ui/anim_center.h"
#include "ui/audio_mgr.h"
#include "ui/ids.h"

COMPONENT(FbJieSuanUIpanel, UIPanelCtrlBase, OnDmgRankBtn);
COMPONENT(FbJieSuanWinUIPanel, Component, OnBtnReturnToCityClicked, OnBtnRefightClicked, OnBtnDrawAwardClick, OnBestSellClick);
COMPONENT(FbJieSuanLoseUIPanel, Component, OnDrag, OnDragEnd, OnClickNextBtn, OnClickPrevBtn, OnBtnRefightClicked,
          OnBtnReturnToCityClicked);
COMPONENT(FbJieSuanLoseStongerCtrl, Component, OnClickTemp, OnClickOrigin1, OnClickOrigin2, OnClickOrigin3);
PANEL(FbJieSuanUIpanel, UIPanelDefine::FbJieSuanUIpanel);

using NorvikLocalization::Get;
constexpr int newbieWave = LevelManagerBattle::newbieWave;

// Without a valid message both halves stay hidden, but the field is still left, so the guide and
// the level end the fight in this case too.
void FbJieSuanUIpanel::_OnOpen(const Args& args) {
  if (!args.Has<GC_War_End_Msg>(0)) {
    Log::Error(args.empty() ? "params error" : " Data is not GC_War_End_Msg !");
    winPanel->Owner().SetActive(false);
    losePanel->Owner().SetActive(false);
    return LeaveField();
  }
  auto msg = args.Get<GC_War_End_Msg>(0);
  bool isWon = msg.win == 1;
  AudioMgr::PlayBackGround(isWon ? AudioMgr::SOUND_WIN : AudioMgr::SOUND_LOSE, false);
  winPanel->Owner().SetActive(isWon);
  losePanel->Owner().SetActive(!isWon);
  btnDamage->SetActive(LevelManagerBattle::instance != nullptr);  // a wave that was fought as a duel has no ranking of damage
  if (isWon)
    winPanel->SetInfo(msg);
  else
    losePanel->SetInfo();
  LeaveField();
}
// The guide hears of the end even if there is no level manager, as after a duel. Only clearing the
// field needs one.
void FbJieSuanUIpanel::LeaveField() {
  TellGuide(EmGuideEvent::BattleAccount, Main::waveID);
  if (LevelManagerBattle::instance) LevelManagerBattle::instance->ClearField();
}
void FbJieSuanUIpanel::OnDmgRankBtn() { OpenPanel(UIPanelDefine::PveDamageRankBig, battleRun.totalDamageDic); }

// The result of a victory.
void FbJieSuanWinUIPanel::SetInfo(const GC_War_End_Msg& msg) {
  // The coroutine of an earlier victory may still be waiting. If it went on, it would reveal its
  // buttons and rewards in the middle of the new stars.
  showing_.Stop();
  resultMsg_ = msg;
  // What the later steps reveal starts hidden, because the panel may still show the state of an
  // earlier result.
  for (auto& icon : awardCtrlArray) icon->Owner().SetActive(false);
  for (auto* hidden : {secondShowBgs.Get(), &awardGrid->Owner(), &lblNotGetExtraAward->Owner(), howToGet3StarTip.Get(),
                       jifengObj.Get(), &backBtnAnimation->Owner(), &refightBtnAnimation->Owner(), &drawBtnAnimation->Owner()})
    hidden->SetActive(false);
  // Only campaign waves have a row in this table, so the multiplier is asked for them alone. In
  // other fights the factor is 1, and neither tip appears.
  bool isOfCampaign = Main::battleType == Main::NORMAL_BATTLE && Main::waveID != newbieWave;
  auto wave = isOfCampaign ? StaticDataCenter::GetBattleNormalTemplate(msg.waveId) : nullptr;
  int times = wave ? rewardMultiplier(*wave) : 1;
  doubleRewardTip->SetActive(times == 2);
  tripleRewardTip->SetActive(times == 3);
  bestSellObj->SetActive(hasOffer() && Main::waveID != newbieWave);
  successEffect->Play();
  // The coroutine starts in the callback and is kept in showing_, where the next SetInfo can stop
  // it.
  starAnimation->Play(msg.star, [this] { showing_ = Show(); });
}
// Runs after the stars. A lone score replaces the background, the rewards and the tip, while new
// heroes and buttons follow in both cases.
Routine FbJieSuanWinUIPanel::Show() {
  constexpr float appearing = 0.3f;
  if (auto score = Score()) {
    lblJifen->SetText(Str(*score));
    jifengObj->SetActive(true);
  } else {
    co_await Seconds(showSecondBgTime);
    secondShowBgs->SetActive(true);
    UIAnimCenter::StartAnim(this, secondShowBgs, CurveMethod::Scale_Appear, appearing);
    co_await Seconds(showRewardTime);
    ShowRewards();
    ShowThreeStarTip();
    // Play has to come before the wait. IsPlaying is false until then, and the new heroes would
    // appear at once.
    awardGridAnimation->Play();
    co_await Until([this] { return !awardGridAnimation->IsPlaying(); });
  }
  // The list is emptied before the first hero is presented. A hero is therefore not presented
  // again by a later victory, even if this coroutine is stopped halfway.
  for (auto& hero : std::exchange(HeroDataCenter::heroes->newHeroFromBattle, {})) {
    HeroDataCenter::OnHeroGainedInBattle(hero);
    // Holds back the next hero, and finally the buttons, as long as the panel for the current hero
    // is open.
    co_await Until([] { return !UIPanelManagerLocal::instance->IsPanelOpen(UIPanelDefine::UIHeroComposePanel); });
  }
  ShowButtons();
  // Goes on only for a team fight whose boxes haven't arrived. Until they do, the player has the
  // button back to the city and needn't wait.
  if (!Main::IsInTeamFightingPveBattle() || hasDraw()) co_return;
  co_await Until([] { return hasDraw(); });  // the server may send the team's boxes late
  // ShowButtons only reveals buttons and hides none, so the one from the first call must go before
  // the button for the boxes takes its place.
  backBtnAnimation->Owner().SetActive(false);
  ShowButtons();
}
// The score counts only if it is the one entry of the one list. A list with just a score of 1200
// gives 1200. With 50 silver beside it the result is empty, and both go through ShowRewards.
std::optional<int> FbJieSuanWinUIPanel::Score() const {
  auto& lists = resultMsg_.RewardsList;
  bool isAlone = lists.size() == 1 && lists[0].rewardDataList.size() == 1 &&
                 lists[0].rewardDataList[0].rewardKind == ItemKinds::WarHighestJiFen;
  return isAlone ? std::optional(static_cast<int>(lists[0].rewardDataList[0].rewardCount)) : std::nullopt;
}
// A team fight offers either the boxes or the way back. Other fights offer the way back and
// another try, except the first fight, which offers only the way back.
void FbJieSuanWinUIPanel::ShowButtons() {
  buttons->dirty = true;  // a single button stands in the middle
  bool isTeamFight = Main::IsInTeamFightingPveBattle();
  if (isTeamFight && hasDraw()) return drawBtnAnimation->Play();
  backBtnAnimation->Play();
  if (!isTeamFight && Main::waveID != newbieWave) refightBtnAnimation->Play();
}
// Shows the rewards. Money and experience also stand in the line above.
void FbJieSuanWinUIPanel::ShowRewards() {
  // Only the first list is shown. A message without lists counts as one without rewards.
  auto rewards = resultMsg_.RewardsList.empty() ? Rewards() : resultMsg_.RewardsList[0].rewardDataList;
  size_t icon = 0;
  bool isFirstFight = Main::waveID == newbieWave;
  newPlayerCopyShow->Owner().SetActive(isFirstFight);
  for (auto& reward : rewards) {
    // These four kinds fill the icons in the order of the message, skipping amounts below 1.
    // Silver 100, hero experience 0 and player experience 20 fill two icons, and icon ends at 2.
    // Once the icons are used up, further ones appear only in the grid below.
    bool isFixed = reward.rewardKind == ItemKinds::Silver || reward.rewardKind == ItemKinds::Diamond ||
                   reward.rewardKind == ItemKinds::HeroExp || reward.rewardKind == ItemKinds::PlayerExp;
    if (isFirstFight || !isFixed || icon == awardCtrlArray.size() || reward.rewardCount < 1) continue;
    awardCtrlArray[icon]->Owner().SetActive(true);
    awardCtrlArray[icon++]->SetInfo(reward.rewardId, reward.rewardKind, reward.rewardCount);
  }
  fixedAwards->Reposition();  // before the next frame, which would otherwise show them on top of each other
  lblNotGetExtraAward->Owner().SetActive(rewards.empty());
  awardGridAnimation->Owner().SetActive(!rewards.empty());
  // Without icons above them, the other rewards move up from -80 to 0 and the line goes. The first
  // fight keeps the lower place, since newPlayerCopyShow is shown there.
  bool areAlone = icon == 0 && !isFirstFight;
  constexpr float belowMoney = -80;
  line->SetActive(!areAlone);
  things->position.y = areAlone ? 0 : belowMoney;
  awardGrid->Owner().SetActive(true);
  awardGrid->ShowAwards(rewards);
}
// Explains how to win three stars: after the first result with fewer, and then occasionally.
void FbJieSuanWinUIPanel::ShowThreeStarTip() {
  constexpr int all = 3;
  if (resultMsg_.star == all || Main::battleType == Main::TEAMFIGHTING_BATTLE) return;
  bool isEscort = battleRun.waveData.gameMode == EBattleGameMode::NPC;
  // The time limit is checked first, so an elite fight with an escort gets the tip about time.
  howToGet3StarTip->GetBelow<Label>()->SetText(Get(Main::isXtreme == Main::ELITE ? "Battle_ThreeStarTimeTip"
                                                   : isEscort                    ? "Battle_ThreeStarFriendTip"
                                                                                 : "Battle_ThreeStarTip"));
  auto& constants = StaticDataCenter::GetConstVO()->battle;
  // The chance is in ten-thousandths, as Whole excludes its upper bound: 2500 means a quarter of
  // the results. With neither one nor two stars it is 0, and the tip stays hidden.
  int chance = resultMsg_.star == 1 ? constants.standbyApplication08 : resultMsg_.star == 2 ? constants.standbyApplication07 : 0;
  if (PlayerPreferEntries::getNotFullStarTipsShown()) return howToGet3StarTip->SetActive(Random::Seen().Whole(0, 10000) < chance);
  // Elite and daily fights don't use up the first showing. The mark is set only when the tip
  // really appears.
  bool isForBeginners = Main::battleType != Main::ELITE_BATTLE && Main::battleType != Main::DAILY_BATTLE;
  howToGet3StarTip->SetActive(isForBeginners);
  if (isForBeginners) PlayerPreferEntries::setNotFullStarTipsShown();
}
void FbJieSuanWinUIPanel::OnBtnReturnToCityClicked() { Main::StartCityScene(); }
void FbJieSuanWinUIPanel::OnBestSellClick() { OpenPanel(UIPanelDefine::BestSellPanel); }
void FbJieSuanWinUIPanel::OnBtnDrawAwardClick() { OpenPanel(UIPanelDefine::TeamFightingDrawPanel); }
// The first fight starts again directly, fights outside the campaign are simply left, and campaign
// waves lead back to the level map.
void FbJieSuanWinUIPanel::OnBtnRefightClicked() {
  UIPanelManagerLocal::instance->ClosePanel(UIPanelDefine::FbJieSuanUIpanel);
  if (Main::waveID == newbieWave) return FbJieSuanWinUIPanel::startFirstBattle();
  if (Main::battleType != Main::NORMAL_BATTLE) return Main::LeaveFight();
  auto wave = StaticDataCenter::GetBattleNormalTemplate(resultMsg_.waveId);
  // Elite and nightmare waves are opened on the map by the number in their own row. A nightmare
  // wave 205 with hardWaveID 105 leads to 105. A wave without a row falls back to Main::waveID.
  int target = !wave                                ? Main::waveID
               : EnumCollection::IsElite(*wave)     ? wave->xtremeWave
               : EnumCollection::IsNightmare(*wave) ? wave->hardWaveID
                                                    : Main::waveID;
  Main::StartLevelMapScene(target, target, false);
}

// The result of a defeat.
void FbJieSuanLoseUIPanel::SetInfo() {
  // Each wave has its own count, for instance under "PveLoseTip12" for wave 12. It includes the
  // present defeat, so the first one passes 1 to InitFailureList, whose rules rely on that.
  auto key = Str("PveLoseTip", Main::waveID);
  int loseTimes = PlayerPreferEntries::GetInt(key, 0) + 1;
  PlayerPreferEntries::SetInt(key, loseTimes);
  InitFailureList(loseTimes);
  titleTips->SetText(Get("BattlefailureEnhanceStrength"));
  nextBtn->SetActive(failureList_.size() > 1);
  prevBtn->SetActive(failureList_.size() > 1);
  ViewSelect(0);
}
// The index wraps around. With three hints, going back from 0 passes 0 + 3 - 1 = 2, which avoids a
// negative step in an unsigned number. The check for an empty list must come first, because the
// remainder would divide by zero.
void FbJieSuanLoseUIPanel::ViewSelect(size_t index) {
  if (failureList_.empty()) return;
  index_ = index % failureList_.size();
  titleTips->Owner().SetActive(failureList_[index_].failureType == FailureInfo::ways);
  stronger->SetInfo(failureList_[index_]);
}
// OnDrag sums up the horizontal way, and the exchange resets it for the next drag. A sum of -95
// shows the next hint and 95 the previous one, while 80 or less in either direction does nothing.
void FbJieSuanLoseUIPanel::OnDragEnd() {
  constexpr float enough = 80;
  float way = std::exchange(swiped_, 0.f);
  if (std::abs(way) > enough) way < 0 ? OnClickNextBtn() : OnClickPrevBtn();
}
// Collects the hints. First come the three ways to become stronger, except in fights with provided heroes, who can't be changed.
// Then comes one hint that a rule has for this defeat, or some random ones.
void FbJieSuanLoseUIPanel::InitFailureList(int loseTimes) {
  enum { GuanQia = 1, LoseTimes };
  FailureInfo three{.failureType = FailureInfo::ways};
  // One row for this kind of battle is enough to count as its own, and then the group is offered
  // even with provided heroes. Kinds without rows borrow those of the normal battle.
  bool hasOwn = BattlefailureTemplateVODataCenter::First([](auto& row) { return row.battleType == Main::battleType; }) != nullptr;
  bool canGrow = hasOwn || !Main::fight.kind.heroes;
  int type = hasOwn ? Main::battleType : Main::NORMAL_BATTLE;
  std::vector<Row<BattlefailureTemplateVO>> hints;
  for (Row<BattlefailureTemplateVO> row : BattlefailureTemplateVODataCenter::Rows())
    if (row->Type == FailureInfo::ways) {
      if (row->battleType == type) three.failureList.push_back(row);
    } else {
      hints.push_back(row);
    }
  failureList_.clear();
  if (canGrow) failureList_.push_back(three);

  std::vector<Row<RandomTemplateVO>> recipes;
  // The first rule that fires ends the search and rules out random hints. Rules with another judge
  // are set aside as recipes for the random choice.
  for (Row<RandomTemplateVO> rule : RandomTemplateVODataCenter::Rows()) {
    if (rule->judge != 1) {
      recipes.push_back(rule);
      continue;
    }
    // The mark consists of the rule's type and the wave, so each type speaks at most once per
    // wave.
    auto told = Str("PveLoseComplate", rule->typeId, Main::waveID);
    bool fires = (rule->typeId == GuanQia && rule->argument == Main::waveID && loseTimes == 1) ||
                 (rule->typeId == LoseTimes && rule->argument == loseTimes);
    auto hint = fires && PlayerPreferEntries::GetInt(told, 0) != 1
                    ? BattlefailureTemplateVODataCenter::GetTemplateVO(rule->battlefailureId)
                    : nullptr;
    if (!hint) continue;
    // Set only once the hint has been found. A rule whose hint is absent from the table leaves no
    // mark and lets the next rule try.
    PlayerPreferEntries::SetInt(told, 1);
    return failureList_.push_back({rule->typeId, {hint}});
  }
  if (recipes.empty()) return;
  auto& random = Random::Seen();
  auto recipe = recipes[static_cast<size_t>(random.Whole(0, static_cast<int>(recipes.size())))];
  MUtils::Shuffle(hints);
  // The upper bound is excluded, hence the + 1: limits of 1 and 3 give one to three hints, capped
  // by those that exist. Taking them from the front of the shuffled list avoids repeating a row.
  auto count = std::min(hints.size(), static_cast<size_t>(random.Whole(recipe->randomLimit, recipe->randomMax + 1)));
  for (size_t i = 0; i < count; ++i) failureList_.push_back({hints[i]->Type, {hints[i]}});
}
void FbJieSuanLoseUIPanel::OnBtnRefightClicked() {
  UIPanelManagerLocal::instance->ClosePanel(UIPanelDefine::FbJieSuanUIpanel);
  if (Main::waveID == newbieWave) return FbJieSuanWinUIPanel::startFirstBattle();
  Main::LeaveFight();
}
void FbJieSuanLoseUIPanel::OnBtnReturnToCityClicked() { Main::StartCityScene(); }

// Shows either the group of ways or a single hint. A group of the wrong size is logged and hides
// both layouts, because the loop below needs one row per title. A single hint must have at least
// one row.
void FbJieSuanLoseStongerCtrl::SetInfo(const FailureInfo& info) {
  data_ = info;
  bool areWays = info.failureType == FailureInfo::ways, isComplete = info.failureList.size() == titleOrigin.size();
  if (areWays && !isComplete) {
    Log::Error("FbJieSuanLoseStongerCtrl count is not equal 3!");
    Log::Info("use BattleType match in template");
  }
  originRoot->SetActive(areWays && isComplete);
  normalRoot->SetActive(!areWays);
  if (!areWays) {
    auto hint = info.failureList.at(0);
    image->SetTexture(hint->pictureId);
    title->SetText(Get(hint->titleDes));
    auto& bubble = *paopaoDesLab->Owner().Parent();
    auto& place = hint->tipsLocation;
    bubble.SetActive(!hint->describe1.empty());
    // The table gives the bubble's place as x and y. With fewer than two numbers it sits at the
    // origin of its parent.
    bubble.position = place.size() > 1 ? glm::vec3(place[0], place[1], 0) : glm::vec3(0);
    paopaoDesLab->SetText(Get(hint->describe1));
    return desLab->SetText(Get(hint->describe2));
  }
  for (size_t i = 0; isComplete && i < titleOrigin.size(); ++i) {
    auto& way = info.failureList[i];
    imageOrigin[i]->SetTexture(way->pictureId);
    titleOrigin[i]->SetText(Get(way->titleDes));
    // The lock is only a picture. Go checks the function again when the player clicks.
    lock[i]->SetActive(!RoleDataCenter::IsFunctionOpened(way->functionID));
  }
}
void FbJieSuanLoseStongerCtrl::OnClickTemp() {
  constexpr int leadsOn = 1;
  if (!data_.failureList.empty() && data_.failureList[0]->Type == leadsOn) Go(0);
}
// The three buttons pass fixed indices, while data_ may hold a single hint, hence the check of the
// range.
void FbJieSuanLoseStongerCtrl::Go(size_t index) {
  if (index >= data_.failureList.size()) return;
  auto& way = *data_.failureList[index];
  if (!RoleDataCenter::IsFunctionOpenedAndShowTips(way.functionID)) return;
  // The destination has to be set before the change of scene begins.
  Main::SetChangeScenePanel(way.InterfaceID, way.closeOpenID, {});
  Main::StartCityScene();
}
