#pragma once
#include "hero/hero_records.h"
#include "staticdata/shared/dialogues.h"

class HeroAI;

// Some waves bring heroes along, whom the player needn't own. Their values stand in a table, and they step onto their posts by
// themselves: GMTemplateVO says when.
namespace GuideHeroDatas {
Ptr<HeroAttributeBean> CreateHeroAttributeBeanFromTemplate(int heroId);  // a new one; null when the tables don't know it
void CreateHeroServerDataByID(int heroId);                               // there is one of each
Ptr<HeroAttributeBean> GetHeroServerData(int heroId);                    // made when it is first asked for
}  // namespace GuideHeroDatas

namespace AutoSendHeroToBattle {
void Init(int waveID);
void TryAutoSendHeroToBattle(EmAutoSendHeroToBattleType type, int arg = 0);
void TryAutoSendHeroToBattleByTime(float battleTime);
void SendWhenEnemyIsClose();                                       // to its end
HeroAI* CreateHero(int towerMarkID, int heroID, int64_t heroKey);  // null when the post is taken, or isn't there
}  // namespace AutoSendHeroToBattle
