// The actors on the battlefield, and the lists of both sides.
#include "battle/actor/end_point.h"
#include "battle/actor/hero.h"
#include "battle/actor/monster.h"
#include "battle/actor/npc.h"
#include "battle/actor/scene_actors.h"
#include "battle/actor/summon.h"
#include "battle/hud/bubbling.h"
#include "battle/hud/dynamic_panel.h"
#include "battle/hud/level_panel.h"
#include "battle/hud/skill_bar.h"
#include "battle/ids.h"
#include "battle/level/brought_heroes.h"
#include "battle/level/level_manager_battle.h"
#include "battle/level/level_tower_hero.h"
#include "battle/level/tower.h"
#include "battle/path/pathfinding_center.h"
#include "battle/scene/end_point_mark.h"
#include "battle/scene/path_entrance.h"
#include "core/common_define.h"
#include "core/scene_helpers.h"
#include "engine/clock.h"
#include "engine/world/camera.h"
#include "hero/hero_attributes.h"
#include "hero/hero_data_center.h"
#include "hero/lent_heroes.h"
#include "resources/asset_bundle_loader.h"
#include "scene/level_info.h"
#include "show/effect_data.h"
#include "staticdata/battle/models.h"
#include "staticdata/static_data_center.h"
#include "ui/audio_mgr.h"
#include "ui/panel.h"

// Without a parent the actor is placed under the level's dynamic root.
SceneObject* LevelManagerBattle::MakeActor(const char* name, SceneObject* parent) {
  return SceneObject::Create(name, parent ? parent : &levelInfo()->Root(levelInfo()->dynamicRoot));
}

// Player key 0 stands for the heroes of the guide. Heroes of other players are looked up among the
// lent ones by heroId alone, and heroKey is ignored. For the player's own heroes a positive
// heroKey decides, otherwise heroId. The result is null if nothing is found.
Ptr<HeroAttributeBean> LevelManagerBattle::FindHero(int64_t playerKey, int64_t heroKey, int heroId) {
  if (playerKey == 0) return GuideHeroDatas::GetHeroServerData(heroId);
  if (playerKey != Session::roleKey) {
    auto* lent = HeroDataCenter::GetHeroHelpInfoByHeroId(heroId);
    return lent ? lent->heroDetailed : nullptr;
  }
  auto hero = heroKey > 0 ? HeroDataCenter::GetHeroDataByHeroKey(heroKey) : HeroDataCenter::GetHeroDataByHeroId(heroId);
  return hero ? hero->heroServerData : nullptr;
}
int LevelManagerBattle::HeroAttack(const HeroAttributeBean& hero) {
  if (battleRun.waveData.gameMode == EBattleGameMode::DAILY_BOSS) return hero.attack;
  return HeroDataCenter::GetHeroTDAttack(hero, true) + HeroDataCenter::CalculateHeroAttackAddition(hero);
}
// Returns null and changes nothing if the hero is unknown or too expensive. Otherwise he is in
// heroList and on his post before Init runs, so whatever Init calls can already find him there.
// The price is taken at the end.
HeroAI* LevelManagerBattle::CreateHero(TowerCtrl& tower, int64_t roleKey, int heroID, int64_t heroKey) {
  auto row = StaticDataCenter::Get<HeroTemplateVO>(heroID);
  if (!row) return nullptr;
  if (battleRun.heroRes < row->buildRes) {
    Log::Warning("资源不足");
    return nullptr;
  }
  auto* hero = MakeActor("Hero", &tower.Owner())->Add<HeroAI>();
  hero->isCampHero = true;
  heroList.push_back(hero);
  tower.SetHero(hero);
  hero->Init(roleKey, heroID, heroKey);
  ChangeRes(-row->buildRes);
  // Heroes who are created outside formation and fight appear without sound, effect or speech
  // bubble.
  if (IsFormationOrFighting()) {
    AudioMgr::PlaySound(hero->heroSkillTemp->chusheng);
    EffectController::PlayEffectRelease(row->buildEffect > 0 ? row->buildEffect : CommonDefine::EFFECT_HERO_BIRTH,
                                        tower.Owner().WorldPosition());
    BubblingMgr::StartShowBubbling(BubbleDialogueOpenEvent::SendBattle, Main::waveID, heroID);
  }
  return hero;
}
// Also counts the hero in the report, which CreateHero alone doesn't do.
HeroAI* LevelManagerBattle::SendHero(TowerCtrl& tower, int64_t roleKey, int heroID, int64_t heroKey) {
  auto* hero = CreateHero(tower, roleKey, heroID, heroKey);
  if (hero) ++battleRun.report.stationedNum;
  return hero;
}
// Takes the hero off his post and pays back his selling price. The price and his health are read
// before Dismiss makes him leave. An empty post is ignored.
void LevelManagerBattle::ClearHero(TowerCtrl& tower) {
  auto* hero = tower.myHero.Get();
  if (!hero) return;
  int back = hero->GetHeroSellGold();
  if (auto* entered = LevelTowerHero::FindHero(hero->playerKey, hero->heroKey)) {
    entered->hpLeft = hero->actorInfo.curHp;
    entered->isDead = hero->actorInfo.curHp <= 0;
  }
  Dismiss(*hero);
  tower.SetHero(nullptr);
  ChangeRes(back);
}
int LevelManagerBattle::HeroNumOnTower() const {
  return static_cast<int>(std::count_if(towerCtrlList.begin(), towerCtrlList.end(), [](auto& tower) { return tower->myHero; }));
}

// Turns the marks placed in the level into end points, interactive objects, the friend to protect
// and boxes, and lets the path entrances load their actors' assets.
void LevelManagerBattle::GetMainFilesToBeDownload() {
  for (auto* mark : levelInfo()->Owner().AllBelow<EndPointMark>()) CreateEndPoint(*mark);
  for (auto* mark : levelInfo()->Owner().AllBelow<InteractiveMark>()) {
    interactiveList.emplace_back(mark->Owner().GetOrAdd<InteractiveAI>());
    interactiveList.back()->Init(mark->id);
  }
  for (auto* entrance : levelInfo()->Owner().AllBelow<PathEntranceMark>()) entrance->LoadActorAsset();
  CreateNpc();
  boxManager.Init(levelInfo()->Owner(), Main::waveID);
}
void LevelManagerBattle::CreateEndPoint(EndPointMark& mark) {
  auto* endPoint = MakeActor("EndPoint", &mark.Owner())->Add<EndPointAI>();
  endPointList.push_back(endPoint);
  endPoint->Init(mark.id);
}
void LevelManagerBattle::CreateNpc() {
  auto* mark = levelInfo()->Owner().GetBelow<NpcMark>();
  if (!mark) return;
  // A positive id from the wave takes precedence over the id of the mark.
  int id = battleRun.waveData.defenseModeNPC > 0 ? battleRun.waveData.defenseModeNPC : mark->id;
  if (!StaticDataCenter::GetMonsterTemplate(id)) return;
  npcAI = MakeActor("Npc", &mark->Owner())->Add<NpcAI>();
  // Turns the mark's forward direction into an angle around the y axis: (0, 0, 1) gives 0 degrees
  // and (1, 0, 0) gives 90.
  auto ahead = mark->Owner().WorldRotation() * glm::vec3(0, 0, 1);
  npcAI->guardAngle = glm::degrees(std::atan2(ahead.x, ahead.z));
  // He is listed among the heroes, so code that walks heroList meets him too and can't assume that
  // each entry is a HeroAI.
  heroList.push_back(npcAI);
  npcAI->Init(id, mark->pathID);
}
// The loaded asset is kept in models_, so a reference to it remains until the actors need it. A
// failed load adds nothing.
void LevelManagerBattle::PreloadModel(int model) {
  AssetBundleLoader::LoadAsset(InstanceMarkManager::GetAssetBundleNameByResourseId(model, false),
                               Bound(this, [this](Ptr<const Asset> asset) {
                                 if (asset) models_.push_back(asset);
                               }));
}
void LevelManagerBattle::PreLoadMonsters() {
  for (int id : battleRun.waveSpawn.GetMonsterIDs())
    if (auto row = StaticDataCenter::GetMonsterTemplate(id)) PreloadModel(row->model);
}
// Returns false without preloading anything if LevelTowerHero::Init fails. The heroes brought by
// the wave are handled separately, and itemID is read as a hero's id only if the item is of the
// Hero kind.
bool LevelManagerBattle::PreLoadInHeros(bool force) {
  if (!LevelTowerHero::Init(force)) return false;
  for (auto& hero : LevelTowerHero::heroList) PreloadModel(HeroDataCenter::GetHeroModel(HeroData{hero.heroTemp, hero.heroBean}));
  for (auto& brought : battleRun.broughtHeroes)
    if (auto row = brought->itemType == ItemKinds::Hero ? StaticDataCenter::Get<HeroTemplateVO>(brought->itemID) : nullptr)
      PreloadModel(row->model);
  return true;
}
// The path is set before Init. Each monster created here raises enemySpawnedNum, including those
// summoned by other monsters, so HaveAllGone waits for their deaths as well.
MonsterAI* LevelManagerBattle::CreateMonster(int monsterId, int pathID, float pathDist, glm::vec3 posBirth, int birthTime) {
  if (!StaticDataCenter::GetMonsterTemplate(monsterId)) return nullptr;
  auto* monster = MakeActor("Monster", &levelInfo()->Root(levelInfo()->enemyRoot))->Add<MonsterAI>();
  monsterList.push_back(monster);
  monster->InitPath(pathID, pathDist, posBirth);
  monster->Init(monsterId, birthTime);
  ++monster->reportMonster->monsterCount;
  ++battleRun.enemySpawnedNum;
  tryOpenDialog(Main::waveID, EmDialogueType::battlingDlg, monsterId);
  AutoSendHeroToBattle::TryAutoSendHeroToBattle(EmAutoSendHeroToBattleType::CreateMonster, monsterId);
  return monster;
}
// A hero's summoned fighter helps for a limited time. A monster's summoned monster follows the same path.
void LevelManagerBattle::CreateSummon(const SkillEffectTemplateVO& effect, glm::vec3 posBirth, ActorAIBase& summoner) {
  // `attribute` holds the id of the summoned fighter's template, for both sides.
  if (!StaticDataCenter::GetMonsterTemplate(effect.attribute)) return;
  if (summoner.isCampHero) {
    // This branch doesn't go through CreateMonster, so a hero's helper isn't counted as a spawned
    // enemy.
    auto* summon = MakeActor("Summon", nullptr)->Add<SummonAI>();
    heroList.push_back(summon);
    summon->InitSummonData(effect, posBirth, summoner);
    summon->Init(effect.attribute);
    return;
  }
  // The new monster takes its path from the summoner's position on his own path, so only a
  // MonsterAI can bring one.
  auto* carrier = dynamic_cast<MonsterAI*>(&summoner);
  if (!carrier) return Log::Error("CreateSummon Error: hero try to create monster. Summoner=" + summoner.Owner().name);
  // Some monsters bring another one when they appear. If two kinds bring each other, the second one comes alone.
  if (std::ranges::count(bringing_, effect.attribute) > 0) return;
  int path = PathfindingCenter::GetClosestPathId(carrier->curPathDistance, posBirth);
  // Holds the kinds whose summoning is still in progress, because CreateMonster can lead back
  // here. If kind 1 brings kind 2, the list is {1} while 2 appears; when 2 then wants to bring 1,
  // that call returns early. The entry must be removed afterwards, or this kind could not be
  // summoned again.
  bringing_.push_back(carrier->enemyTemp->monsterID);
  auto* monster = CreateMonster(effect.attribute, path, carrier->curPathDistance, posBirth, 0);
  bringing_.pop_back();
  if (!monster) return;
  monster->summoner = carrier;
  if (effect.type == SkillEffectPoint::SummonShow) monster->ChangeState(ActorStatus::Hang);
}
// Returns the first match in list order, or null. Expired handles are skipped before `is` is
// called, so the conditions needn't check for them.
static TowerCtrl* FindTower(auto is) {
  auto& all = LevelManagerBattle::towerCtrlList;
  auto found = std::ranges::find_if(all, [&](auto& tower) { return tower && is(*tower); });
  return found == all.end() ? nullptr : found->Get();
}
TowerCtrl* LevelManagerBattle::GetTowerByHeroKey(int64_t heroKey) {
  return FindTower([=](auto& tower) { return tower.myHero && tower.myHero->heroKey == heroKey; });
}
TowerCtrl* LevelManagerBattle::GetTowerByTowerId(int id) {
  return FindTower([=](auto& tower) { return tower.towerID == id; });
}
TowerCtrl* LevelManagerBattle::GetFirstEmptyTowerCtrl() {
  return FindTower([](auto& tower) { return !tower.isLockOrHide && !tower.myHero; });
}
TowerCtrl* LevelManagerBattle::GetFirstCanLevelUpTowerCtrl() {
  return FindTower([](auto& tower) { return !tower.isLockOrHide && tower.myHero && tower.myHero->CanLevelUp(); });
}
// The values 1000 and 1001 choose a post by its state and are tested first. Anything else is an
// id: 3 means post -3 in the newbie wave and post 3 elsewhere.
TowerCtrl* LevelManagerBattle::GetTowerOfGuide(int argument) {
  enum { FirstEmpty = 1000, FirstToRaise = 1001 };
  if (argument == FirstEmpty) return GetFirstEmptyTowerCtrl();
  if (argument == FirstToRaise) return GetFirstCanLevelUpTowerCtrl();
  return GetTowerByTowerId(Main::waveID == newbieWave ? -argument : argument);  // posts with lent heroes have negative ids
}
// Lets the list getters return a reference even without a level, so callers can loop over the
// result without a check.
static const std::vector<Handle<ActorAIBase>> nobody;
const std::vector<Handle<ActorAIBase>>& LevelManagerBattle::GetHeroList() { return instance ? instance->heroList : nobody; }
const std::vector<Handle<ActorAIBase>>& LevelManagerBattle::GetMonsterList() { return instance ? instance->monsterList : nobody; }
void LevelManagerBattle::DestroyMonster(ActorAIBase& monster) { instance->Dismiss(monster); }
// Takes the actor out of play but keeps its object, which is destroyed when more than 60 are
// waiting or when ForgetDismissed is called. The actor just dismissed is the last in the queue, so
// this call doesn't destroy it.
void LevelManagerBattle::Dismiss(ActorAIBase& actor) {
  constexpr size_t most = 60;
  for (auto* side : {&heroList, &monsterList}) std::erase(*side, Handle(&actor));  // it may have been tempted to the other side
  actor.Leave();
  dismissed_.emplace_back(&actor);
  if (dismissed_.size() <= most) return;
  // The boss is kept, because a boss who has escaped still counts: his remaining health decides about the rewards.
  auto oldest = std::ranges::find_if(dismissed_, [](auto& one) { return !one || one.Get() != battleRun.curBossAI.Get(); });
  // With more than 60 entries there is one besides the boss, so the search has a result. An
  // expired handle is just removed.
  if (*oldest) Destroy(&(*oldest)->Owner());
  dismissed_.erase(oldest);
}
void LevelManagerBattle::ForgetDismissed() {
  // The member is emptied before the loop, so a Dismiss during the destruction can't change the
  // list that is being walked.
  for (auto& actor : std::exchange(dismissed_, {}))
    if (actor) Destroy(&actor->Owner());
}
// Ends because Dismiss removes the front entry each time. It covers everyone in monsterList,
// including heroes who were tempted over, and counts no kills.
void LevelManagerBattle::DestroyAllEnmey() {
  while (!monsterList.empty()) DestroyMonster(*monsterList.front());
}
void LevelManagerBattle::EnemyKilled(MonsterAI& monster) {
  ++battleRun.enemyDiedNum;
  ++battleRun.enemyKilledNum;
  if (int mana = monster.enemyTemp->killMana) ShowManaBall(monster.Position(), mana);
  auto mode = battleRun.waveData.gameMode;
  if (mode == EBattleGameMode::DAILY_SILVER || mode == EBattleGameMode::DAILY_EXP)
    UIBattleLevelPanel::SetEnemykilled(monster.Position(), WaveRecord::GetScoreMonsterDead());
}
// Compares counters instead of looking at monsterList, where a dead monster may still be
// disappearing. With 5 of 5 dead it stays false as long as the spawning isn't completed.
bool LevelManagerBattle::HaveAllGone() {
  return battleRun.waveSpawn.IsCompleted() && battleRun.enemySpawnedNum <= battleRun.enemyDiedNum;
}
void LevelManagerBattle::CheckEnemyDieWinLose(MonsterAI& monster) {
  if (!IsFighting()) return;
  // Only the boss in curBossAI can end the fight by his death alone, and only if the wave says so.
  // Otherwise all enemies must be gone.
  bool isTheBoss = battleRun.curBossAI == Handle(&monster) && battleRun.waveData.isBossToWin == 1;
  if (size_t left = instance->monsterList.size(); HaveAllGone() && left > 0)  // another monster is still disappearing
    Log::Warning(Str("WinLose when monsterList is not empty. Count=", left));
  if (HaveAllGone() || isTheBoss) instance->WinWithoutEnemies();
}
// A box wave is won by its score in ObtainBox, so running out of enemies there means defeat.
void LevelManagerBattle::WinWithoutEnemies() { WinLose(battleRun.waveData.isXtreme != BattleXtreme::BOX); }
// The escorted friend has died. The fight is lost, except for daily fights, whose rewards depend on his remaining health.
void LevelManagerBattle::NPCDead() { instance->WinLose(battleRun.waveData.gameMode == EBattleGameMode::DAILY_NPC); }
EndPointAI* LevelManagerBattle::FindClosestEndPoint(glm::vec3 pos) {
  auto& all = instance->endPointList;
  auto closest = std::min_element(all.begin(), all.end(), [&](auto& a, auto& b) {
    return glm::distance(a->Position(), pos) < glm::distance(b->Position(), pos);
  });
  return closest == all.end() ? nullptr : closest->Get();
}
void LevelManagerBattle::ShowEndPointHurtEffect() {
  if (UIPanelManagerLocal::instance) UIPanelManagerLocal::instance->OpenPanelIndependent(UIPanelDefine::BloodPackage);
}
void LevelManagerBattle::ObtainBox(glm::vec3 at, int value) {
  // npcLv serves as the highest score. With 8 of 10 points, a box worth 5 gives 10. The inner max
  // keeps the upper bound from falling below 0, since std::clamp requires ordered bounds.
  battleRun.boxScore = std::clamp(battleRun.boxScore + value, 0, std::max(battleRun.waveData.npcLv, 0));
  UIBattleLevelPanel::ShowBoxScoreBall(at, battleRun.boxScore);
  if (battleRun.waveData.isXtreme == BattleXtreme::BOX && battleRun.boxScore >= battleRun.waveData.npcLv) WinLose(true);
}
// With `change` the actor goes to the side opposite to his own kind, without it he returns. A call
// that asks for the side he is already on does nothing, so he is never listed twice by it. Both
// lists change here, so don't call this while looping over one of them.
void LevelManagerBattle::ChangeTeam(ActorAIBase& actor, bool change) {
  // A monster with change = true and a hero with change = false both end up with the heroes; the
  // other two combinations lead to the monsters.
  bool isMonster = dynamic_cast<MonsterAI*>(&actor) && !actor.isNpc, toHeroes = isMonster == change;
  if (actor.isCampHero == toHeroes) return;
  auto &from = toHeroes ? monsterList : heroList, &to = toHeroes ? heroList : monsterList;
  std::erase(from, Handle(&actor));
  to.push_back(&actor);
  actor.isCampHero = toHeroes;
  actor.ClearAttacker();
  // A dead actor keeps his state.
  if (actor.IsAlive()) actor.ChangeState(ActorStatus::AssaultBack);
  actor.UpdateHpSlider();
}
// The cast skips heroes who were tempted into this list, as they aren't MonsterAI. Monsters on the
// heroes' side aren't in the list and don't count.
bool LevelManagerBattle::IsMonsterCloseToEnd(float dist) const {
  return std::any_of(monsterList.begin(), monsterList.end(), [&](auto& actor) {
    auto* monster = dynamic_cast<MonsterAI*>(actor.Get());
    return monster && monster->RemainPathDistance() < dist;
  });
}
void LevelManagerBattle::ReportDamage(const HeroAI& hero, float damage) {
  bool isOwned = HeroDataCenter::GetHeroDataByHeroKey(hero.heroKey) != nullptr;
  // Heroes the player doesn't own are recorded under their heroID, so two of the same kind share
  // one entry.
  battleRun.totalDamageDic[isOwned ? hero.heroKey : hero.heroTemp->heroID] += damage;
}

// The boss and his health bar.
bool LevelManagerBattle::ShowBossInfo() {
  // True only if a new living boss has been found. While the current one lives nothing changes;
  // otherwise curBossAI is replaced, or left null if there is no other.
  if (!instance || (battleRun.curBossAI && battleRun.curBossAI->IsAlive())) return false;
  battleRun.curBossAI = nullptr;
  for (auto& actor : instance->monsterList)
    if (auto* monster = dynamic_cast<MonsterAI*>(actor.Get()); monster && monster->isBoss && monster->IsAlive()) {
      battleRun.curBossAI = monster;
      break;
    }
  return battleRun.curBossAI;
}
void LevelManagerBattle::BossDie(MonsterAI& boss) {
  // While another boss is the current one, this death has no effect here.
  if (battleRun.curBossAI && battleRun.curBossAI != Handle(&boss)) return;
  // ShowBossInfo comes first because it also hands the health bar to the next living boss. If
  // there is one, the fight goes on.
  if (ShowBossInfo() || !IsFighting() || battleRun.waveData.isBossToWin != 1) return;
  // ShowBossInfo has just cleared the dead boss. He is entered again, so that CheckEnemyDieWinLose
  // recognises him and Dismiss keeps his object.
  battleRun.curBossAI = &boss;
  battleRun.waveSpawn.StopWave();
  // Walks a copy, since a dying monster may be removed from monsterList during the loop.
  for (auto& actor : std::vector(instance->monsterList))
    if (actor->IsAlive() && actor->actorInfo.camp == CampType::Enemy) {  // except monsters who were tempted to the heroes' side
      actor->actorInfo.curHp = 0;
      actor->ChangeState(ActorStatus::Die);
    }
}
void LevelManagerBattle::BossDieEffect(bool active) {
  if (!IsFighting()) return;
  auto& dying = battleRun.bossesDying;
  // Counts the bosses who are dying at the same time. With two of them it goes 1, 2, 1, 0, and the
  // slow motion ends only at 0. An end without a beginning can't push it below 0.
  dying = std::max(dying + (active ? 1 : -1), 0);
  Main::SetGameSlow(dying > 0, dying > 0 ? BOSS_DIE_SLOW_SCALE : 1);
}

// While a great skill darkens the field, a second camera shows the caster.
static constexpr const char* closeUpCamera = "CloseUpCamera";
void LevelManagerBattle::SetCastSkillEffects(SceneObject& object) {
  if (!IsFighting()) return;
  constexpr const char* layer = "CastSkillPlayer";
  auto* field = Camera::Tagged("MainCamera");
  // The second camera is created once and found again by its tag for later skills. As a child of
  // the main camera it follows its movements.
  if (field && !Camera::Tagged(closeUpCamera)) {
    auto* closeUp = SceneObject::Create(closeUpCamera, &field->Owner());
    closeUp->tag = closeUpCamera;
    closeUp->Add<Camera>()->layers = {layer};
  }
  // The field of view isn't inherited from the parent object, so it is copied for each skill.
  FitCloseUp();
  MUtils::SetAllChildLayer(&object, layer);
  castSkillEffects_.emplace_back(&object);
}
// The player can change the zoom at any time.
void LevelManagerBattle::FitCloseUp() {
  auto *field = Camera::Tagged("MainCamera"), *closeUp = Camera::Tagged(closeUpCamera);
  if (field && closeUp) closeUp->fieldOfView = field->fieldOfView;
}
// Doesn't depend on IsFighting, so the layers are put back even if the fight has ended meanwhile.
// The former layer isn't remembered: objects with EffectData go to "Effect" and all others,
// monsters too, to "Hero". Destroyed objects are skipped.
void LevelManagerBattle::ResetCastSkillEffects() {
  for (auto& object : std::exchange(castSkillEffects_, {}))
    if (object) MUtils::SetAllChildLayer(object, object->Get<EffectData>() ? "Effect" : "Hero");
}
// Call it with true when the skill begins and with false when it ends, for the same actor. In
// between, the others on both sides neither update nor animate.
void LevelManagerBattle::CastSkillScreenEffects(ActorAIBase& myActor, bool show) {
  battleRun.inCastSkillScreenEffect = show;
  show ? SetCastSkillEffects(myActor.Owner()) : ResetCastSkillEffects();
  for (auto* side : {&heroList, &monsterList})
    for (auto& actor : *side) {
      // The caster keeps moving, and actors who haven't been initialised yet are left alone.
      if (!actor->isInited || actor == Handle(&myActor)) continue;
      actor->canUpdate = !show && !IsEnd();  // the player may have won meanwhile by opening a box
      show ? actor->actorAnim->PauseAnimation() : actor->actorAnim->ResumeAnimation();
    }
}
