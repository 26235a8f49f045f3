/*
 * Loads both sides of a recorded duel, brings the heroes onto the field, starts the first round
 * and shows the result at the end. Loading creates inactive actors; StartLevel resets the counters
 * and picks the first fighters, and the routine ShowHeroes then reveals the heroes and calls
 * StartFight. The state guards the order, so that a late or repeated call has no effect.
 * AllBattleOver only marks the end as due, and Step shows it when the game is ready. Replay goes
 * through the same start again with the actors already loaded.
 */
#include "pvp/replay/level_manager_pvp.h"

#include "battle/duel/pvp_data_center.h"
#include "battle/hud/battle_tips.h"
#include "battle/ids.h"
#include "battle/level/level_manager_battle.h"
#include "battle/scene/marks.h"
#include "engine/clock.h"
#include "engine/world/camera.h"
#include "pve/campaign/battle_field_data_center.h"
#include "pvp/replay/ids.h"
#include "pvp/replay/pvp_actor.h"
#include "pvp/replay/pvp_panel.h"
#include "pvp/replay/pvp_pet.h"
#include "resources/asset_bundle_loader.h"
#include "scene/game_state.h"
#include "scene/guide_event.h"
#include "scene/level_info.h"
#include "show/effect_data.h"
#include "staticdata/static_data_center.h"
#include "ui/audio_mgr.h"
#include "ui/ids.h"
#include "ui/panel.h"

COMPONENT(LevelManagerPVP, LevelManagerBase);
LEVEL_MANAGER(LevelManagerPVP, Main::GS_BATTLE_PVP, Main::GS_CLUB_PVP, Main::GS_ELITECOPY_PVP);
ENTERS(GS_BATTLE_PVP, LevelManagerPVP::StartScreen());

using PvpDataCenter::duel;
// Marks on the field besides the heroes' places, which count from 1; those of the right side are negative.
enum Marks { PetMark = 20, HelpNear = 50, HelpFar = 51 };

// Loading.
void LevelManagerPVP::InitUIPanel() {
  if (UIPanelManagerLocal::instance) UIPanelManagerLocal::Release();
}
SceneObject* LevelManagerPVP::MarkObject(int id) {
  auto* mark = GetTowerMark(id);
  return mark ? &mark->Owner() : nullptr;
}
// A missing mark gives the origin, so callers that must know whether it exists use MarkObject
// instead.
glm::vec3 LevelManagerPVP::Mark(int id) {
  auto* mark = MarkObject(id);
  return mark ? mark->WorldPosition() : glm::vec3(0);
}
void LevelManagerPVP::InitializeLevel() {
  loadHeroIndex_ = 0;
  isFirstResult_ = true;
  for (bool isLeft : {true, false}) {
    int sign = isLeft ? 1 : -1;
    auto& side = Side(isLeft);
    // Both sides fight at the mark of their first hero, 1 on the left and -1 on the right.
    side.fightSpot = MarkObject(sign);
    side.helpNear = Mark(sign * HelpNear);
    side.helpFar = Mark(sign * HelpFar);
  }
}
// Loads one place of both sides per call and returns true once neither side has a hero there. With
// 3 heroes against 5, the first five calls return false and the sixth returns true.
bool LevelManagerPVP::PreLoadInHeros(bool) {
  auto place = loadHeroIndex_++;
  bool isMore = false;
  for (bool isLeft : {true, false}) {
    auto& heroes = (isLeft ? duel->leftInfo : duel->rightInfo).heroBeanList;
    if (place < heroes.size()) {
      LoadHero(isLeft, place);
      isMore = true;
    }
    LoadPet(isLeft);
  }
  return !isMore;
}
void LevelManagerPVP::LoadHero(bool isLeft, size_t place) {
  auto& side = Side(isLeft);
  // Actors are appended in order, so their index is their place; one that is already loaded is not
  // created twice.
  if (place < side.actors.size()) return;
  int mark = static_cast<int>(place + 1) * (isLeft ? 1 : -1);
  auto* object = SceneObject::Create(Str(isLeft ? "Player_" : "Enemy_", place), &levelInfo()->Owner());
  auto* actor = object->Add<PvpActorAI>();
  side.actors.push_back(actor);
  auto& bean = (isLeft ? duel->leftInfo : duel->rightInfo).heroBeanList[place];
  // Places count from 0, so with a size of 5 the sixth hero, at place 5, is the first of the
  // second team. ShowHeroes plays no birth effect for that team.
  bool isSecond = static_cast<int>(place) >= StaticDataCenter::GetConstVO()->pvp.pvpBattleHeroSize;
  actor->Init(isLeft, bean, MarkObject(mark), side.fightSpot, Side(!isLeft).fightSpot, isSecond);
  // Stays hidden until ShowHeroes reaches this place.
  object->SetActive(false);
}
void LevelManagerPVP::LoadPet(bool isLeft) {
  auto& side = Side(isLeft);
  auto& pet = (isLeft ? duel->leftInfo : duel->rightInfo).godBeast;
  auto* mark = MarkObject(isLeft ? PetMark : -PetMark);
  // PreLoadInHeros calls this for every place, so a pet that is already there is left alone.
  if (pet.petId == 0 || side.pet || !mark) return;
  side.pet = SceneObject::Create(isLeft ? "Player_Pet" : "Enemy_Pet", &levelInfo()->Owner())->Add<PvpPetAI>();
  if (!side.pet->Init(isLeft, pet, mark->WorldPosition())) {
    Destroy(&side.pet->Owner());
    side.pet = nullptr;
    // Clears the ID in the duel's data too, so that the calls for later places don't try to load
    // this pet again.
    pet.petId = 0;
  }
}

// The start.
void LevelManagerPVP::StartScreen() { OpenPanel(UIPanelDefine::PvpPanelStart); }
// Runs for the first showing and for each replay, so it resets the battle and round counters, the
// turn and the buffs itself.
void LevelManagerPVP::StartLevel() {
  state = STATE_START_SCREEN;
  battle_ = round_ = 0;
  isEnemyTurn_ = endIsDue_ = false;
  if (duel->pvpBattleList.empty()) Log::Error("PvpDataCenter.pvpBattleList.Count==0");
  AudioMgr::PlaySound(AudioMgr::SOUND_PVP_START);
  AudioMgr::PlayBackGround(AudioMgr::MUSIC_PVPBATTLE);
  pvpPanel = dynamic_cast<PvpPanel*>(OpenPanel(UIPanelDefine::PvpPanel));
  if (pvpPanel) pvpPanel->Init();
  for (bool isLeft : {true, false}) {
    auto& side = Side(isLeft);
    side.current = 0;
    for (size_t i = 0; i < side.actors.size(); ++i) side.buffs[i].clear();
    TakeFighter(isLeft);
  }
  if (Battle()) InitBattle();
  if (PvpDataCenter::pvpType == EmPVPType::PVE) playDialogue(Main::waveID, EmDialogueType::startBattleDlg);
  if (pvpPanel) pvpPanel->InitPlayers();
}
bool LevelManagerPVP::StartLevelOver() {
  // Returns at once while the routine goes on over many frames. Keeping it in showing_ lets
  // AllBattleOver and Release stop it.
  showing_ = ShowHeroes();
  return true;
}
// The heroes appear one place after another, beginning with the last place.
Routine LevelManagerPVP::ShowHeroes() {
  // The tables count in ten-thousandths of a second, so 5000 means half a second.
  constexpr float part = 10000, flash = 0.1f, after = 0.08f, beforeFight = 1;
  co_await Until([] { return !LevelManagerBattle::isSpokenTo(); });
  auto times = StaticDataCenter::GetConstVO()->pvp.pVPBattleShowTime;
  // Each entry holds a wait and a place that counts from 1: {5000, 3} waits 0.5 s and then shows
  // place 2 of both sides. The loop goes no further than the longer line-up or the table, and
  // entries with fewer than two numbers are skipped.
  for (size_t i = std::min(std::max(left.actors.size(), right.actors.size()), times.size()); i-- > 0;) {
    if (times[i].size() < 2) continue;
    auto place = static_cast<size_t>(times[i][1] - 1);
    co_await RealSeconds(static_cast<float>(times[i][0]) / part);
    for (auto* side : {&left, &right})
      if (place < side->actors.size() && !side->actors[place]->isSecondTeam)
        PlayHeroBornEffect(side->actors[place]->Position(), side->actors[place]->Owner().scale);
    co_await RealSeconds(flash);
    for (bool isLeft : {true, false}) {
      auto& actors = Side(isLeft).actors;
      if (place >= actors.size()) continue;
      actors[place]->Owner().SetActive(true);
      // HeroBornOver and StartFight take this flag as the sign that a hero is ready.
      actors[place]->isActionEnd = true;
      if (place == 0) actors[0]->RefreshHeroHpMpSlider();
      // Heroes that have appeared, out of all: with 5 heroes, place 3 gives 2 of 5.
      if (pvpPanel)
        pvpPanel->Side(isLeft)->SetHeroNumInfo(static_cast<int>(actors.size() - place), static_cast<int>(actors.size()));
    }
    co_await RealSeconds(after);
  }
  for (auto* side : {&left, &right})  // heroes for whom the tables have no time appear now
    for (auto& actor : side->actors)
      if (!actor->Owner().ActiveSelf()) {
        actor->Owner().SetActive(true);
        actor->isActionEnd = true;
      }
  if (pvpPanel) pvpPanel->ShowBottomHeroInfos();
  co_await RealSeconds(static_cast<float>(StaticDataCenter::GetConstVO()->pvp.pVPBattleShowTimeEnding) / part);
  auto lesson = Main::fight.kind.startLesson;
  // Only this lesson is waited for, as others may themselves be waiting for the duel.
  bool isTaught = lesson != EmGuideEvent::None && tryOpenGuide(lesson);
  co_await RealSeconds(beforeFight);
  auto isRead = [] { return UIPanelManagerLocal::instance->IsPanelOpen(UIPanelDefine::PvpPanelBeforTip); };
  // The fight waits until StartScreenOver has left the start screen, the lesson started above is
  // finished and the tip panel is closed.
  co_await Until([&] { return state != STATE_START_SCREEN && !(isTaught && isGuidePlaying()) && !isRead(); });
  if (pvpPanel) pvpPanel->ShowBeginEffect();
  StartFight();
}
// Only the first call in the start screen counts; later ones find another state and change
// nothing.
void LevelManagerPVP::StartScreenOver() {
  if (state != STATE_START_SCREEN) return;
  state = STATE_IN_BORN;
  for (auto* side : {&left, &right})
    for (auto& actor : side->actors)
      if (actor->IsKnown()) actor->StartBorn();
}
// Returns without effect while any hero is still busy, so it may be called as each one finishes.
// The pets enter only after all heroes are ready.
void LevelManagerPVP::HeroBornOver() {
  if (duel->pvpBattleList.empty()) {
    Log::Error("PVP StartGame: PvpDataCenter.pvpBattleList.Count == 0");
    return AllBattleOver();
  }
  for (auto* side : {&left, &right})
    for (auto& actor : side->actors)
      if (!actor || !actor->isActionEnd) return;
  for (auto* side : {&left, &right})
    if (side->pet) side->pet->StartBorn();
}
void LevelManagerPVP::StartFight() {
  for (auto* side : {&left, &right})
    if (!side->fighter || !side->fighter->IsKnown()) return SkipBattle();  // the duel can't be shown without known heroes
  if (left.fighter->isActionEnd && right.fighter->isActionEnd) StartRound();
}

// The end.
void LevelManagerPVP::SkipBattle() {
  // Does nothing in the start screen, or once the duel is over.
  if (state == STATE_IN_BORN || state == STATE_IN_BATTLE) AllBattleOver();
}
// The normal speed and the hidden bars are restored at every call, but the end itself is started
// only once.
void LevelManagerPVP::AllBattleOver() {
  Main::SetGameSpeed(1);
  if (pvpPanel) pvpPanel->HideHpAndMpAllSlikder_Pvp();
  if (state == STATE_BATTLE_OVER) return;
  state = STATE_BATTLE_OVER;
  showing_.Stop();
  for (auto* side : {&left, &right})
    if (side->fighter) {
      side->fighter->StopEntering();
      side->fighter->canUpdate = false;
    }
  endIsDue_ = true;
}
void LevelManagerPVP::Step() {
  // The end waits while the game is paused or assets are still loading.
  if (endIsDue_ && Clock::TimeScale() > 0 && AssetBundleLoader::IsLoadAssetOver()) ShowEnd();
}
void LevelManagerPVP::ShowEnd() {
  // Cleared first, or the next Step would start the end effect again while it plays.
  endIsDue_ = false;
  CastSkillScreenEffects(false);
  auto done = Bound(this, [this] { OnBattleEndAnimationFinished(); });
  // Without a panel there is no end effect to wait for, so the result follows directly.
  if (!pvpPanel) return done();
  for (bool isLeft : {true, false}) pvpPanel->Side(isLeft)->RemoveAllBuffs();
  pvpPanel->ClearAllBuffStack();
  pvpPanel->PlayEndEffect(done);
}
// Shows the result on the screen of this kind of duel, or else on the arena's.
void LevelManagerPVP::OnBattleEndAnimationFinished() {
  // A result that is already there, or a club duel, goes straight to the result panel. Otherwise
  // the duel's own screen has the first chance, then a waiting settlement message. That message is
  // moved out of its holder, so it is shown just once. If there is neither, a result is made up
  // from who won.
  if (!duel->pvpBattleResult && !Main::IsInClubPvpBattle()) {
    if (auto* show = Main::fight.kind.showDuelResult; show && show()) return;
    if (auto& result = *BattleFieldDataCenter::battleJieSuanMsg) {
      OpenPanel(UIPanelDefine::FbJieSuanUIpanel, *std::exchange(result, {}));
      return;
    }
    Log::Info("PVP Battle End has no result.");  // a replay, or a duel without rewards
    constexpr int won = 35, lost = 0, isRecord = 1;
    duel->pvpBattleResult = GC_Grab_Result_Msg{.status = duel->result == 1 ? won : lost, .result = isRecord};
  }
  OpenPanel(UIPanelDefine::PVPResultPanel, isFirstResult_);
  TellGuide(EmGuideEvent::BattleAccount);
  isFirstResult_ = false;
}
// Reuses the loaded actors and pets instead of loading them again. The heroes are cleared, set up
// anew and hidden, because ShowHeroes, started by StartLevelOver, reveals them as it did the first
// time.
void LevelManagerPVP::Replay() {
  if (pvpPanel) {
    pvpPanel->ClearHeroList();
    pvpPanel->HideHpAndMpAllSlikder_Pvp();
    pvpPanel->ClearAllBuffStack();
  }
  for (bool isLeft : {true, false}) DropFighter(isLeft);
  StartScreen();
  for (bool isLeft : {true, false}) {
    auto& side = Side(isLeft);
    side.helper = nullptr;
    for (auto& actor : side.actors) {
      actor->Clear();
      actor->InitAgain();
      actor->Owner().SetActive(false);
    }
    if (side.pet) side.pet->Init(isLeft, side.pet->thisRolePet, side.pet->thisStandPos);
  }
  StartLevel();
  StartLevelOver();
}
void LevelManagerPVP::Release(bool half) {
  LevelManagerBase::Release(half);
  // The routine works on the actors, so it is stopped before they are destroyed below.
  showing_.Stop();
  CastSkillScreenEffects(false);
  Main::SetGameSpeed(1);
  if (pvpPanel) pvpPanel->ClearHeroList();
  pvpPanel = nullptr;
  for (auto* side : {&left, &right}) {
    for (auto& actor : side->actors)
      if (actor) {
        actor->Release();
        Destroy(&actor->Owner());
      }
    if (side->pet) Destroy(&side->pet->Owner());
    *side = {};
  }
  BattleTipsMgr::HideTipObjects();
  EffectPoolManager::StopAllEffect();
  battle_ = round_ = 0;
  endIsDue_ = false;
  state = STATE_NONE;
}

void LevelManagerPVP::CastSkillScreenEffects(bool show, const PvpActorAI* skillCaster) {
  constexpr float slow = 0.2f;
  // Makes repeated calls harmless: ShowEnd and Release switch the effects off without knowing
  // whether they are on.
  if (show == isSkillShown_) return;
  isSkillShown_ = show;
  Main::SetGameSlow(show, slow);
  if (!pvpPanel) return;
  pvpPanel->ShowCastSkillBlack(show);
  auto* closeUp = Scene::Find("PlayOneCamera");
  if (!closeUp) return;
  closeUp->SetActive(show);
  // The close-up camera draws only the layer of the caster.
  if (auto* camera = closeUp->Get<Camera>(); camera && skillCaster) camera->layers = {skillCaster->Owner().layer};
}
void LevelManagerPVP::ChangeCamera(bool isMe, bool isChange) {
  for (auto& actor : Side(!isMe).actors) actor->SetGrey(isChange ? 1 : 0);
}
void LevelManagerPVP::AddTips(const std::string& tips, bool isEnemy) {
  if (auto* hero = Fighter(!isEnemy); hero && pvpPanel) pvpPanel->Side(!isEnemy)->AddTips(tips, *hero);
}
void LevelManagerPVP::PlayHeroBornEffect(glm::vec3 at, glm::vec3 scale, int effectID) {
  // An ID below 1, such as the default 0, stands for the common birth effect.
  auto* effect = EffectController::PlayEffectRelease(effectID < 1 ? CommonDefine::PVP_BORN : effectID, at);
  if (effect) effect->SetLocalScale(scale.x);
}
