#pragma once
#include "core/per_player.h"
#include "engine/hook.h"
#include "hero/recruit/recruit_messages.h"
#include "staticdata/battle/heroes.h"
#include "staticdata/commerce/recruit.h"
#include "ui/item_icon.h"

// Recruiting: what the server last said of it, the rule that decides how a draw is paid, and how the last one is repeated.
namespace RecruitDataCenter {
struct RecruitState {
  GC_Show_Recruit_Msg recruitData;
  int32_t curPlayRectuitID = 0;                               // the last draw: a row of PubFreeTemplateVO
  int32_t curPlayRecruitOnceID = 0, curPlayRecruitTenID = 0;  // and those for one more and for ten
  std::function<void(bool diamonds)> againCallback, againTenCallback;
  bool tenTimesTipIsClose = false;  // the player wants no more questions before ten draws
  bool isOpenLimitRecruitVip = false;
};
extern PerPlayer<RecruitState> recruit;
// What each lucky draw of the divine recruit brings besides; its activity installs it.
inline Hook<RewardSlot()> luckyGift;

void ShowRecruit(GC_Show_Recruit_Msg message);
void HeroRecruit(Ptr<GC_Hero_Recruit_Msg> message);
const RecruitInfo* GetRecruitInfo(int recruitID);  // null while the server has said nothing of it

// Whether the draw can be made, and how: a player who can't pay is shown where to get what is missing.
struct Draw {
  bool allowed = false, isFree = false, inDiamonds = false;
};
Draw PlayRecruit(int recruitID, bool diamonds);
// What it takes in things: calls to a camp and trades have an item of their own, and their row only says how many.
RewardSlot GetItemPrice(const PubFreeTemplateVO& row);
// What it takes when the player has chosen so: some draws take diamonds all the same.
RewardSlot GetPrice(const PubFreeTemplateVO& row, bool diamonds);
bool IsShowRemainAgain(int recruitID);  // the item is missing, and diamonds are taken in its place
bool IsHero(int isFragment);
int GetTopRecruitEnableVIP(bool isUseItem);       // the level from which the item pays for it, or diamonds
void ShowOwned(int recruitID, UIIconCtrl& icon);  // shows the price of the draw and how much of it the player has
// The draw that finds another hero in place of this one, of any camp or of the same; none when nobody takes him.
Row<PubFreeTemplateVO> GetSubstitutionDraw(const HeroTemplateVO& hero, bool sameCamp);
int HeroOf(const RecruitHeroInfo& drawn);  // the hero that was drawn, or to whom the drawn fragments belong
}  // namespace RecruitDataCenter
