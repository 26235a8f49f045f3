#pragma once
#include "hero/hero_records.h"
#include "staticdata/shared/dialogues.h"

class HeroAI;

// Some waves provide heroes whom the player doesn't need to own. A table holds their attributes. They appear on their posts by
// themselves; GMTemplateVO says when.
namespace GuideHeroDatas {
Ptr<HeroAttributeBean> CreateHeroAttributeBeanFromTemplate(int heroId);  // a new object; null: the tables don't know the hero
void CreateHeroServerDataByID(int heroId);             // creates the shared object of this hero, unless it exists
Ptr<HeroAttributeBean> GetHeroServerData(int heroId);  // the shared object, which is created when it is first needed
}  // namespace GuideHeroDatas

namespace AutoSendHeroToBattle {
void Init(int waveID);
void TryAutoSendHeroToBattle(EmAutoSendHeroToBattleType type, int arg = 0);
void TryAutoSendHeroToBattleByTime(float battleTime);
void SendWhenEnemyIsClose();                                       // when an enemy comes close to the end point
HeroAI* CreateHero(int towerMarkID, int heroID, int64_t heroKey);  // null: the post doesn't exist or is occupied
}  // namespace AutoSendHeroToBattle
