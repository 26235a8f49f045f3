/*
 * Runs a fight from the loaded level to the server's verdict. battleSceneState decides what Step
 * does: INIT, then ANIMATION if there is an opening scene, FORMATIONS while heroes are placed,
 * PREPARING until the next step, FIGHTING and END. The numbers of the fight live in battleRun,
 * which InitWaveData replaces as a whole, so what has to outlive a restart must be saved around
 * it. UpdateFight looks for the end of the fight; WinLose settles it and sends the report, and the
 * result is shown once the answer has come. Restart reuses the level, while Release clears it.
 */
#include "battle/level/level_manager_battle.h"

#include "battle/actor/end_point.h"
#include "battle/actor/hero.h"
#include "battle/actor/monster.h"
#include "battle/actor/npc.h"
#include "battle/actor/scene_actors.h"
#include "battle/hud/battle_panel.h"
#include "battle/hud/battle_tips.h"
#include "battle/hud/bubbling.h"
#include "battle/ids.h"
#include "battle/level/brought_heroes.h"
#include "battle/level/ids.h"
#include "battle/level/input_manager.h"
#include "battle/level/level_tower_hero.h"
#include "battle/level/tower.h"
#include "battle/path/pathfinding_center.h"
#include "battle/scene/auto_fade.h"
#include "battle/scene/camera_shake.h"
#include "battle/scene/marks.h"
#include "battle/skills/projectile.h"
#include "battle/war_messages.h"
#include "core/analytics.h"
#include "core/common_define.h"
#include "core/keys.h"
#include "core/notices.h"
#include "engine/clock.h"
#include "engine/preferences.h"
#include "engine/random.h"
#include "net/data_bus.h"
#include "player/role_data_center.h"
#include "scene/background_drag.h"
#include "scene/game_state.h"
#include "scene/guide_event.h"
#include "scene/intro_video.h"
#include "show/effect_data.h"
#include "staticdata/shared/guide.h"
#include "staticdata/static_data_center.h"
#include "ui/audio_mgr.h"
#include "ui/ids.h"
#include "ui/panel.h"

COMPONENT(LevelManagerBattle, LevelManagerBase);
LEVEL_MANAGER(LevelManagerBattle, Main::GS_BATTLE_PVE);

using enum EBattleState;

void LevelManagerBattle::OnCreate() { instance = this; }
void LevelManagerBattle::OnDestroyed() { battleSceneState = NONE; }
void LevelManagerBattle::InitUIPanel() {
  if (UIPanelManagerLocal::instance) UIPanelManagerLocal::Release();
}

static float OpeningSeconds() {  // only whole seconds
  // The division drops the rest: with a cgTime of 2700 and a time of 1000, the scene lasts 2
  // seconds.
  return static_cast<float>(battleRun.waveData.cgTime / StaticDataCenter::GetConstVO()->time);
}

// Preparing the level.
void LevelManagerBattle::InitializeLevel() {
  // InitWaveData comes first, since the opening time is read from battleRun.waveData. The camera
  // shakes once, a second after the opening scene begins.
  InitWaveData();
  openingTime_ = OpeningSeconds();
  shakeTime_ = openingTime_ > 0 ? 1 : 0;
  battleSceneState = INIT;
}
void LevelManagerBattle::InitWaveData() {
  auto row = StaticDataCenter::Get<BattleNormalSetVO>(Main::waveID);
  if (!row) throw std::runtime_error(Str("there is no wave ", Main::waveID));
  BattleFieldDataCenter::battleJieSuanMsg->reset();  // may still hold the result of an earlier fight in this wave
  // Fields that aren't named here go back to their defaults. That also empties the list of
  // provided heroes, so AutoSendHeroToBattle::Init has to come later.
  battleRun = {.waveData = *row,
               .enemyRatio = {row->hpRatio, row->atkRatio, row->armorRatio, row->magicResRatio},
               .heroRes = row->startRes,
               .curMana = StaticDataCenter::GetMana10000(row->startMana),
               .maxMana = StaticDataCenter::GetMana10000(row->manaCap),
               .heart = row->endHP,
               .maxHeart = row->endMaxHP,
               .limitTime = StaticDataCenter::GetTime(row->time),
               .autoAddResTime = static_cast<float>(StaticDataCenter::GetConstVO()->battle.resGrowthRate),
               .speedUpManaRecover = RestoreMpVODataCenter::GetTemplateVO(row->waveID)};
  battleRun.waveSpawn.Init(row->monster, [this](auto... monster) {
    int wave = battleRun.waveSpawn.waveIndex;
    // Only the first monster of a wave announces it. With wave ID 12 and index 3 the number is
    // 1203.
    if (battleRun.lastWaveTold != wave) {
      battleRun.lastWaveTold = wave;
      monstersCome(Main::waveID * 100 + wave);
    }
    CreateMonster(monster...);
  });
  WaveRecord::Init(Main::levelID, Main::waveID);
  AutoSendHeroToBattle::Init(Main::waveID);
}
static bool IsFirstPlay() {
  constexpr const char* isPlayed = "IsNewNormalWavePlayed";
  if (Main::waveID == LevelManagerBattle::newbieWave) return true;
  // Asking changes the answer: the first true for the player's maxWave sets the flag, and later
  // calls give false. So the result is kept in battleRun.isFirstPlay.
  if (Main::waveID != RoleDataCenter::War().maxWave || Preferences::GetInt(isPlayed, -1) == 1) return false;
  Preferences::SetInt(isPlayed, 1);
  return true;
}
void LevelManagerBattle::InitLevelAttData() {
  battleRun.isFirstPlay = IsFirstPlay();
  auto& level = levelInfo()->Owner();
  level.GetOrAdd<PathfindingCenter>();
  level.GetOrAdd<AttackManager>();
  towerCtrlList.clear();
  for (auto* tower : level.AllBelow<TowerCtrl>()) {
    tower->InitTower();
    towerCtrlList.push_back(tower);
  }
}
// Loads the first sounds of the fight in advance, since some have to be downloaded.
void LevelManagerBattle::LoadSoundFile() {
  AudioMgr::OnlyLoadSoundFile("yinxiao/a_zhandoukaishi");
  auto level = BattleLevelInfoVODataCenter::GetTemplateVO(battleRun.waveData.levelID);
  auto* music = level ? &level->soundID2 : nullptr;
  // The piece is drawn now, so that StartBattle plays the one that was loaded here. 0 means there
  // is none, and the loop below skips it.
  music_ = !music || music->empty() ? 0 : (*music)[static_cast<size_t>(Random::Seen().Whole(0, static_cast<int>(music->size())))];
  for (int sound : {level ? level->soundID1 : 0, AudioMgr::SOUND_PVE_START, music_})
    if (sound != 0) AudioMgr::LoadSound(sound);
}
// Some levels have an opening scene, which is built far away from the field.
constexpr glm::vec3 openingPlace{10000, 0, 0};
static void LookAtOpening(bool looks) {
  // The field's drag control would move the camera back.
  if (auto& field = UIScreenBackgroundDrag::instance) field->SetEnabled(!looks);
  looks ? CameraMoveEffect::SetOffset(openingPlace) : CameraMoveEffect::ResetOffset();
}
void LevelManagerBattle::StartLevel() {
  // A restart isn't a new entry, so the server and the analytics aren't told of one; Restart sends
  // its own message.
  if (!isRestart_) {
    WarCGMessage::CG_GetInto_Fight_Scene(Main::waveID, false);
    SivaroSDK::SendAnalyticsEvt(SivaroSDK::FightBegins);
  }
  BattleTipsMgr::HideTipObjects();
  battleRun.waveSpawn.StartLevel(Main::waveID != newbieWave);
  // InitializeLevel alone gives openingTime_ a new value, so once the scene has run out, a restart
  // goes straight to FORMATIONS.
  battleSceneState = openingTime_ > 0 ? ANIMATION : FORMATIONS;
  if (openingTime_ > 0) LookAtOpening(true);
  // During the opening scene the panel exists but is inactive; outside the newbie wave
  // AutoStartBattale shows it later.
  OpenPanel(UIPanelDefine::BattlePanel)->Owner().SetActive(openingTime_ <= 0);
  AutoSendHeroToBattle::TryAutoSendHeroToBattle(EmAutoSendHeroToBattleType::EnterScene);
  for (auto& actor : std::vector(heroList))
    if (auto* hero = dynamic_cast<HeroAI*>(actor.Get())) hero->StartBorn();
  isRestart_ = false;
  ShowDefaultHideObjects();
  tryOpenDialog(Main::waveID, EmDialogueType::enterBattleDlg, 0);
  TellGuide(EmGuideEvent::EnterInstance, Main::waveID);
  if (Main::waveID == newbieWave) VideoPlayer::PlayIntroVideo(nullptr);
}

void LevelManagerBattle::UpdateOpening() {
  // The state stays ANIMATION until the fade calls EndOpening. This return keeps the frames in
  // between from starting a second fade.
  if (openingTime_ <= 0) return;
  constexpr float cover = 0.5f, clear = 0.1f;
  openingTime_ -= Clock::DeltaTime();
  if (shakeTime_ > 0) {
    shakeTime_ -= Clock::DeltaTime();
    if (shakeTime_ <= 0) CameraMoveEffect::ShakeCamera(CameraMoveEffect::UpDown, 5, 20000, 40);
  }
  if (openingTime_ <= 0)
    AutoFade::DoTrick([] { LookAtOpening(false); }, Bound(this, &LevelManagerBattle::EndOpening), cover, clear);
}
void LevelManagerBattle::EndOpening() {
  // The player may have left during the fade; Release has then set NONE, and the formation must
  // not begin.
  if (battleSceneState != ANIMATION) return;
  battleSceneState = FORMATIONS;
  tryOpenDialog(Main::waveID, EmDialogueType::animEndDlg, 0);
  AutoStartBattale();
}
// In the newbie wave, Step counts these frames down and then starts the fight without a click. In
// other waves the panel that StartLevel hid becomes visible.
void LevelManagerBattle::AutoStartBattale() {
  constexpr int frames = 5;
  if (Main::waveID == newbieWave)
    autoStartBattle_ = frames;
  else if (UIBattlePanel::instance)
    UIBattlePanel::instance->Owner().SetActive(true);
}

// The course of the fight.
void LevelManagerBattle::StartPrepare() {
  if (!IsFormation()) return Log::Error("StartPrepare() is called when battleSceneState != EBattleState.FORMATIONS");
  std::vector<int32_t> posts;
  for (auto& tower : towerCtrlList)
    if (tower->myHero) posts.push_back(tower->towerID);
  LevelTowerHero::SendHeroXyToServer();
  WarCGMessage::CG_Start_Fight(Main::waveID, static_cast<int32_t>(posts.size()), posts, false);
  SivaroSDK::SendAnalyticsLog("fight_start", {{"stage", Str(Main::waveID)}});
  // Without a panel there is no start effect to wait for, so PREPARING follows at once.
  if (UIBattlePanel::instance)
    UIBattlePanel::instance->StartBattleEffect();
  else
    WhenBattleEffectFinished();
}
void LevelManagerBattle::WhenBattleEffectFinished() { battleSceneState = PREPARING; }
void LevelManagerBattle::StartBattle() {
  battleSceneState = FIGHTING;
  AudioMgr::PlaySound(AudioMgr::SOUND_PVE_START);
  AudioMgr::PlayBackGround(music_);
  battleRun.began = Clock::RealTime();
  battleRun.waveSpawn.StartWave();
  // The inner loop runs over copies, so a fighter may join or leave the lists while it starts.
  // Empty and inactive ones are skipped.
  for (auto* side : {&monsterList, &heroList})
    for (auto& actor : std::vector(*side))
      if (actor && actor->Owner().Active()) actor->StartBattle();
  for (auto& endPoint : endPointList) endPoint->StartBattle();
  for (auto& thing : interactiveList) thing->StartBattle();
  TowerCtrl::ClearSelectTower();
  tryOpenDialog(Main::waveID, EmDialogueType::startBattleDlg, 0);
  TellGuide(EmGuideEvent::StartBattle, Main::waveID);
  BubblingMgr::StartShowBubbling(BubbleDialogueOpenEvent::StartBattle, Main::waveID, 0);
}
// Runs the part that belongs to the state. During the close-up of a skill UpdateFight is left out,
// so battle time, waves, income and mana recovery stand still.
void LevelManagerBattle::Step() {
  if (battleRun.inCastSkillScreenEffect) FitCloseUp();
  if (battleSceneState == ANIMATION) UpdateOpening();
  if (battleSceneState == FORMATIONS) {
    PathfindingCenter::UpdateShowPathLine();
    if (autoStartBattle_ > 0) {
      --autoStartBattle_;
      if (autoStartBattle_ == 0 && UIBattlePanel::instance) UIBattlePanel::instance->StartFight();
    }
  }
  if (battleSceneState == PREPARING) {
    if (UIBattlePanel::instance) UIBattlePanel::instance->GameRealStart();
    StartBattle();  // a dialogue at the start pauses the game afterwards
  } else if (battleSceneState == FIGHTING && !battleRun.inCastSkillScreenEffect)
    UpdateFight();
}
void LevelManagerBattle::UpdateFight() {
  auto& constants = StaticDataCenter::GetConstVO()->battle;
  float passed = Clock::DeltaTime();
  if (battleRun.autoAddResTime <= 0) {
    ChangeRes(constants.resGrowth);
    battleRun.autoAddResTime = static_cast<float>(constants.resGrowthRate);
  } else
    battleRun.autoAddResTime -= passed;
  battleRun.battleTime += passed;
  AutoSendHeroToBattle::TryAutoSendHeroToBattleByTime(battleRun.battleTime);
  AutoSendHeroToBattle::SendWhenEnemyIsClose();
  battleRun.waveSpawn.UpdateWave(passed);
  if (HaveAllGone() && monsterList.empty()) return WinWithoutEnemies();  // no monster appeared in the last wave
  boxManager.UpdateBoxGeneration(battleRun.battleTime);
  if (IsTimeOver()) {
    auto mode = battleRun.waveData.gameMode;
    // Holding out until the time is over wins these three daily modes; in any other mode it loses
    // the fight.
    return WinLose(mode == EBattleGameMode::DAILY_SILVER || mode == EBattleGameMode::DAILY_EXP ||
                   mode == EBattleGameMode::DAILY_BOSS);
  }
  UpdateManaRecover();
  // The limit is a share of the boss's health per 10000: with 3000 the fight is won below 30
  // percent.
  if (battleRun.waveData.gameMode == EBattleGameMode::BOSS_HP && battleRun.curBossAI &&
      battleRun.curBossAI->actorInfo.hpPer10000() < battleRun.waveData.defenseModeNPC)
    WinLose(true);
}
// A fight without a time limit is over when nothing has changed for a minute: then the last monsters and the heroes can't reach
// each other.
bool LevelManagerBattle::IsTimeOver() const {
  if (battleRun.limitTime > 0) return battleRun.battleTime >= battleRun.limitTime;
  constexpr float patience = 60;
  double seen = 0;
  // Health and positions are added up as a sign of change. The different divisors keep a step of 1
  // in x and -1 in z from cancelling out: 1/7 - 1/11 isn't 0.
  for (auto* side : {&heroList, &monsterList})
    for (auto& actor : *side)
      seen += static_cast<double>(actor->actorInfo.curHp) + actor->Position().x / 7 + actor->Position().z / 11;
  // As long as waves are still to come, the start of the minute moves along. After a last change
  // at 130 seconds, the fight is over at 190.
  if (seen != battleRun.lastSeen || !battleRun.waveSpawn.IsCompleted()) {
    battleRun.lastSeen = seen;
    battleRun.changedAt = battleRun.battleTime;
  }
  return battleRun.battleTime >= battleRun.changedAt + patience;
}

// While the faster mana lasts, it replaces the normal one.
void LevelManagerBattle::UpdateManaRecover() {
  // The timer counts seconds, the interval milliseconds. Both kinds of recovery have their own
  // timer, so the normal one stops during the fast phase and goes on afterwards from where it was.
  auto recover = [&](float& timer, int interval, int mana) {
    timer += Clock::DeltaTime();
    if (timer * 1000 < static_cast<float>(interval)) return;
    timer = 0;
    ChangeMana(mana);
  };
  float now = battleRun.battleTime * 1000;
  auto fast = battleRun.speedUpManaRecover;
  // With a triggerTime of 60000 and a lastTime of 30000, the fast phase covers the time after 60
  // seconds up to and including 90.
  if (fast && static_cast<float>(fast->triggerTime) < now &&
      now - static_cast<float>(fast->triggerTime) <= static_cast<float>(fast->lastTime))
    recover(battleRun.speedUpManaRecverTimer, fast->highRestMpInterval, fast->highRestMpNum);
  else if (battleRun.waveData.norRestMpNum > 0)
    recover(battleRun.manaRecverTimer, battleRun.waveData.norRestMpInterval, battleRun.waveData.norRestMpNum);
}
bool LevelManagerBattle::ChangeRes(int value) {
  // Costs come as negative values: with 50 in hand, -60 changes nothing and gives false, so a
  // caller can pay first and act only on true.
  if (battleRun.heroRes + value < 0) return false;
  battleRun.heroRes += value;
  RefreshTowerShow();
  TellGuide(EmGuideEvent::BattleResourcesChanged, battleRun.heroRes);
  return true;
}
// Stays within 0 and maxMana, and a surplus is lost: with 90 of 100, 20 more give 100.
void LevelManagerBattle::ChangeMana(int mana) { battleRun.curMana = std::clamp(battleRun.curMana + mana, 0, battleRun.maxMana); }
void LevelManagerBattle::ShowManaBall(glm::vec3 posFrom, int mana) {
  auto* bar = BattleSkillBar::instance.Get();
  bar && bar->Running() ? bar->ShowEnergyBall(posFrom, mana) : ChangeMana(mana);
}
void LevelManagerBattle::SpawnEnemyClicked(glm::vec3 clickPos) {
  if (IsFormation()) return UIBattlePanel::instance->onFightBtnClick();
  // Multiplies before dividing, so that small amounts aren't rounded away early: 4500 from
  // SpawnNow and a nextWaveReward of 2 give 9.
  int reward = battleRun.waveSpawn.SpawnNow() * StaticDataCenter::GetConstVO()->battle.nextWaveReward / 1000;
  ChangeRes(reward);
  if (reward > 0) BattleTipsMgr::ShowResource(clickPos, reward);
}
bool LevelManagerBattle::HeroLevelUp() {
  auto* hero = TowerCtrl::selectedTower ? TowerCtrl::selectedTower->myHero.Get() : nullptr;
  // The answer false means only that the resources don't suffice. Without a hero who can rise
  // there is nothing to pay, and the answer is true.
  if (!hero || !hero->CanLevelUp()) return true;
  if (!ChangeRes(-hero->GetLevelUpRes(0))) return false;
  hero->LevelUp();
  EffectController::PlayEffect(CommonDefine::EFFECT_HERO_LEVELUP, hero, EffectPlayType::RELEASE);
  DynamicDataCenter::ReceiveData(EmDataType::HeroLvUpInBattle);
  return true;
}

// The end of the fight.
void LevelManagerBattle::WinLose(bool isWin) {
  if (battleSceneState != FIGHTING) return;
  if (UIBattlePanel::instance) UIBattlePanel::instance->PlayBattleEndEffect(isWin);
  // END is set before StopLevel, which would otherwise take this for a fight broken off and tell
  // the server that the player left.
  battleSceneState = END;
  battleRun.isBattleWin = isWin;
  TowerCtrl::ClearSelectTower();
  StopLevel();
  DeactiveAllEnmey();
  if (!isWin)
    for (auto& monster : std::vector(monsterList)) monster->WinLose(true);
  for (auto& hero : std::vector(heroList)) hero->WinLose(isWin);
  SivaroSDK::SendAnalyticsLog("fight_done", {{"stage", Str(Main::waveID)}, {"results", isWin ? "victory" : "failure"}});
  SendBattleRecord();
}
void LevelManagerBattle::DeactiveAllEnmey() {
  for (auto& monster : monsterList) monster->canUpdate = false;
}
void LevelManagerBattle::SendBattleRecord() {
  if (Main::waveID == newbieWave) return endNewbieWave();
  auto end = [](int64_t left, int gold) {
    auto real = static_cast<float>(Clock::RealTime() - battleRun.began);
    WaveRecord::BattleEnd(battleRun.battleTime, real, left, gold);
  };
  bool countsKills = battleRun.waveData.skyLevelType == 1;
  if (battleRun.waveData.isXtreme == BattleXtreme::BOX) {
    end(battleRun.boxScore, 0);
    return SendReport();
  }
  using enum EBattleGameMode;
  switch (battleRun.waveData.gameMode) {
    case DAILY_SILVER:
    case DAILY_EXP:
    case DAILY_NPC:
    case DAILY_BOSS:
      return reportDaily(*this);
    case NORMAL:
    case BOSS_HP:
      // A count of kills goes without resources. Otherwise a victory with 15 hearts and 40
      // resources gives 15 and 40, and a defeat gives 0 and 40.
      end(countsKills             ? battleRun.enemyKilledNum
          : battleRun.isBattleWin ? battleRun.heart
                                  : 0,
          countsKills ? 0 : battleRun.heroRes);
      return SendReport();
    case NPC:
      // The score is the remaining health of the NPC per 10000; a defeat or an NPC who is gone
      // gives 0.
      end(battleRun.isBattleWin && npcAI ? npcAI->actorInfo.hpPer10000() : 0, 0);
      return SendReport();
    default:
      return;  // no other kind of fight is judged by the server
  }
}
void LevelManagerBattle::SendReport() {
  auto& report = battleRun.report;
  report.ss = Keys::Text("warReport");
  // The report is copied, so it stays that of this fight even if battleRun is replaced meanwhile.
  TellResult([report] { return WarCGMessage::CG_War_Report(report, true); });
}
void LevelManagerBattle::OnReceivePveBattleRecord(const GC_War_End_Msg& msg) {
  if (!IsEnd()) return;  // the answer belongs to a fight that the player has left
  BattleFieldDataCenter::battleJieSuanMsg->emplace(msg);
  if (!UIBattlePanel::instance || !UIBattlePanel::instance->isShowEndEffect()) ContinuePlayBattleRecord();
}
void LevelManagerBattle::ContinuePlayBattleRecord() {
  constexpr float patience = 5;
  auto& result = *BattleFieldDataCenter::battleJieSuanMsg;
  // Cancelling first keeps repeated calls from piling up timers. With no answer yet, the fight is
  // left after 5 seconds at the earliest.
  if (instance) instance->CancelCalls(&LevelManagerBattle::LeaveUnjudged);
  if (!result && IsEnd()) instance->CallLater(&LevelManagerBattle::LeaveUnjudged, patience);
  if (!result) return;
  bool isWon = result->win == 1;
  TellGuide(isWon ? EmGuideEvent::MissionCompleted : EmGuideEvent::FirstBattleFiled, isWon ? result->waveId : 0);
  if (!isWon || !instance) return ShowBattleRecord();
  if (!instance->lastWords_.Running()) instance->lastWords_ = instance->SayLastWords(result->waveId);
}
// Waits for the dialogues of the guide and of the wave, then shows the result.
Routine LevelManagerBattle::SayLastWords(int waveId) {
  co_await Until([] { return !isSpokenTo(); });
  tryOpenDialog(waveId, EmDialogueType::battleWinDlg, 0);
  co_await Until([] { return !isSpokenTo(); });
  ShowBattleRecord();
}
// If the server refuses the report, no result screen will open, so the fight is left once all messages are closed.
void LevelManagerBattle::LeaveUnjudged() {
  constexpr float again = 1;
  auto* told = UIPanelManagerBase::Topmost([](auto& panel) { return panel._panelID != UIPanelDefine::BattlePanel; });
  bool isAwaited = told || ForceInputCtrl::IsActive() || UIPanelManagerGlobal::isFlower();
  isAwaited ? CallLater(&LevelManagerBattle::LeaveUnjudged, again) : Main::LeaveFight();
}
void LevelManagerBattle::ShowBattleRecord() {
  auto& result = *BattleFieldDataCenter::battleJieSuanMsg;
  if (!result || !Main::IsInPveBattle()) return;
  // The exchange takes the result out, so a second call finds nothing and the screen opens only
  // once.
  if (auto* show = Main::fight.kind.showResult) return show(*std::exchange(result, {}));
  OpenPanel(UIPanelDefine::FbJieSuanUIpanel, *std::exchange(result, {}));
}
void LevelManagerBattle::StopLevel() {
  // Only a fight that is broken off is still FIGHTING here; WinLose has set END before. A restart
  // changes the state but doesn't report that the player left.
  if (battleSceneState == FIGHTING) {
    battleSceneState = END;
    if (!isRestart_) {
      WarCGMessage::CG_Leave_Fight_Scene(Main::waveID, true);
      SivaroSDK::SendAnalyticsEvt(SivaroSDK::FightEnds);
    }
  }
  battleRun.inCastSkillScreenEffect = false;
  ResetCastSkillEffects();
  battleRun.bossesDying = 0;
  // Slow motion and a changed speed would otherwise carry over to whatever follows the fight.
  Main::SetGameSlow(false, 1);
  Main::SetGameSpeed(1);
  AudioMgr::ClearAudioMgr();
}
void LevelManagerBattle::Restart() {
  // Has to be set before StopLevel, which then sends no message of leaving. StartLevel reads it
  // too and clears it.
  isRestart_ = true;
  WarCGMessage::CG_Restart_Fight(Main::waveID, false);
  StopLevel();
  battleSceneState = FORMATIONS;
  EffectPoolManager::StopAllEffect();
  DestroyAllEnmey();
  for (auto& tower : towerCtrlList) {
    ClearHero(*tower);
    tower->InitTower();
  }
  // Removes summoned and escorted fighters, and those who changed sides.
  while (!heroList.empty()) DestroyMonster(*heroList.front());
  ForgetDismissed();
  // InitWaveData replaces battleRun, so the posts are carried across by hand.
  auto posts = battleRun.posts;
  InitWaveData();
  battleRun.posts = posts;
  CreateNpc();
  for (auto& endPoint : endPointList) endPoint->Init(endPoint->actorInfo.myId);
  for (auto& thing : interactiveList) thing->Init(thing->actorInfo.myId);
  boxManager.Release();
  BubblingMgr::StopShowBubbling();
  LevelTowerHero::Init(true);
  StartLevel();
}
void LevelManagerBattle::Release(bool half) {
  // Comes first, while the heroes still stand on their posts; ClearField takes them off.
  if (IsFormation()) LevelTowerHero::SendHeroXyToServer();
  StopLevel();
  // StopLevel leaves ANIMATION as it is, so the state still tells whether the camera has to return
  // to the field.
  if (Is(ANIMATION)) LookAtOpening(false);
  battleSceneState = NONE;
  battleRun = {};
  ClearField();
  models_.clear();
  towerCtrlList.clear();
  EffectPoolManager::DestroyAllEffect(!half);
}
void LevelManagerBattle::ClearField() {
  TowerCtrl::selectedTower = nullptr;
  // The posts stay with the field, so they must let go of their heroes before these are destroyed.
  for (auto& tower : towerCtrlList)
    if (tower) tower->myHero = nullptr;
  EffectPoolManager::StopAllEffect();
  auto remove = [](auto& actors) {  // only the actors: the next fight may use the same field
    // The list is emptied before its actors are destroyed, so a change to it meanwhile can't
    // disturb the loop.
    for (auto& actor : std::exchange(actors, {}))
      if (actor) Destroy(&actor->Owner());
  };
  ForgetDismissed();
  remove(heroList);
  remove(monsterList);
  remove(preloadList);
  remove(endPointList);
  boxManager.Release();
  interactiveList.clear();
}
// ChangeRes calls this after each change it makes, since the amount may decide which heroes can be
// sent.
void LevelManagerBattle::RefreshTowerShow() {
  LevelTowerHero::CheckCanSendInHero();
  for (auto& tower : towerCtrlList) tower->UpdateTowerShow();
}
