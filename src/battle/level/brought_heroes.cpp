/*
 * Provides heroes for a wave and puts them on their posts when their moment comes. The first part
 * builds hero records from a table and shares one for each hero ID. The second keeps the rows that
 * still wait in battleRun.broughtHeroes: Init fills the list, the Try functions choose rows by
 * kind, argument or time, and SendWho takes them out and sends them. InitWaveData replaces
 * battleRun as a whole, so Init has to follow that.
 */
#include "battle/level/brought_heroes.h"

#include "battle/actor/hero.h"
#include "battle/level/level_manager_battle.h"
#include "battle/level/tower.h"
#include "hero/hero_queries.h"
#include "staticdata/shared/guide.h"
#include "staticdata/static_data_center.h"

namespace GuideHeroDatas {
static std::map<int, Ptr<HeroAttributeBean>> heroServerDataList;

Ptr<HeroAttributeBean> CreateHeroAttributeBeanFromTemplate(int heroId) {
  static int64_t lastKey = 0;  // provided heroes get negative keys, which no hero of a player has
  auto row = GuideHeroTemplateVODataCenter::GetTemplateVO(heroId, true);
  if (!row) return nullptr;
  HeroAttributeBean hero{.key = --lastKey,
                         .heroId = heroId,
                         .lv = row->lv,
                         .exp = row->exp,
                         .fightPower = row->fightPower,
                         .stepLv = row->tier,
                         .hp = row->hp,
                         .attack = row->attack,
                         .attackSpeed = row->attackSpeed,
                         .armor = row->armor,
                         .magicResistance = row->magicResistance,
                         .hit = row->hit,
                         .dodge = row->dodge,
                         .crit = row->crit,
                         .critDamage = row->critDamage,
                         .tenacity = row->tenacity,
                         .block = row->block,
                         .norvik = row->norvik};
  // SkillsOfLevel gets the record itself, so the fields above have to be filled before.
  hero.heroSkillList = HeroDataCenter::SkillsOfLevel(hero);
  return Make<HeroAttributeBean>(std::move(hero));
}
void CreateHeroServerDataByID(int heroId) {
  // An unknown hero leaves a null entry, so the next call asks the table again.
  auto& hero = heroServerDataList[heroId];
  if (!hero) hero = CreateHeroAttributeBeanFromTemplate(heroId);
}
Ptr<HeroAttributeBean> GetHeroServerData(int heroId) {
  CreateHeroServerDataByID(heroId);
  return heroServerDataList[heroId];
}
}  // namespace GuideHeroDatas

namespace AutoSendHeroToBattle {
using enum EmAutoSendHeroToBattleType;
static auto& waiting = battleRun.broughtHeroes;

void Init(int waveID) {
  waiting = StaticDataCenter::GetGMTemlateVOsByWaveID(waveID);
  std::erase_if(waiting, [](auto& row) { return row->heroAutoEnterBattleType == Never; });
}
HeroAI* CreateHero(int towerMarkID, int heroID, int64_t heroKey) {
  auto* tower = LevelManagerBattle::GetTowerByTowerId(towerMarkID);
  if (tower && tower->myHero) Log::Warning("there is a hero on tower stage");
  if (!tower || tower->myHero) return nullptr;
  auto* hero = LevelManagerBattle::instance->CreateHero(*tower, 0, heroID, heroKey);
  tower->ShowTowerMark();  // a post with a provided hero becomes visible
  return hero;
}
static void Send(const GMTemplateVO& row) {
  // The dialogue plays even if no hero could be created.
  if (row.itemType == ItemKinds::Hero) CreateHero(row.towerID, row.itemID, 0);
  LevelManagerBattle::playDialog(row.speakID);
}
// Each provided hero comes once. Those who come with a monster come again with each further monster of its kind.
static void SendWho(const std::function<bool(const GMTemplateVO&)>& comes) {
  // Goes over a copy, since rows are erased on the way. A row is erased before Send, so a hero
  // whose post is missing or occupied isn't tried again.
  for (auto& row : std::vector(waiting)) {
    if (!comes(*row)) continue;
    if (row->heroAutoEnterBattleType != CreateMonster) std::erase(waiting, row);
    Send(*row);
  }
}
void TryAutoSendHeroToBattle(EmAutoSendHeroToBattleType type, int arg) {
  SendWho([=](auto& row) {
    // The argument counts only for CreateMonster; the other kinds ignore it.
    return row.heroAutoEnterBattleType == type && (type != CreateMonster || row.heroAutoEnterBattleArg == arg);
  });
}
void TryAutoSendHeroToBattleByTime(float battleTime) {
  SendWho([=](auto& row) {
    // The argument is in milliseconds: 3000 comes with the first call at 3 seconds or later.
    return row.heroAutoEnterBattleType == TimeCountdown && static_cast<float>(row.heroAutoEnterBattleArg) <= battleTime * 1000;
  });
}
void SendWhenEnemyIsClose() {
  // The first waiting row sets the distance; once an enemy is that close, all rows of this kind go
  // together.
  auto close = std::ranges::find(waiting, EnemyCloseToEn, [](auto& row) { return row->heroAutoEnterBattleType; });
  if (close != waiting.end() &&
      LevelManagerBattle::instance->IsMonsterCloseToEnd(static_cast<float>((*close)->heroAutoEnterBattleArg)))
    TryAutoSendHeroToBattle(EnemyCloseToEn);
}
}  // namespace AutoSendHeroToBattle
