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
  int32_t curPlayRecruitOnceID = 0, curPlayRecruitTenID = 0;  // the draws that are offered next: one more, and ten
  std::function<void(bool diamonds)> againCallback, againTenCallback;
  bool tenTimesTipIsClose = false;  // the player wants no more questions before ten draws
  bool isOpenLimitRecruitVip = false;
};
extern PerPlayer<RecruitState> recruit;
// What each lucky draw of the divine recruit gives in addition. The activity installs it.
inline Hook<RewardSlot()> luckyGift;

void ShowRecruit(GC_Show_Recruit_Msg message);
void HeroRecruit(Ptr<GC_Hero_Recruit_Msg> message);
const RecruitInfo* GetRecruitInfo(int recruitID);  // null: the server hasn't sent it

// Whether the draw can be made, and how: a player who can't pay is shown where to get what is missing.
struct Draw {
  bool allowed = false, isFree = false, inDiamonds = false;
};
Draw PlayRecruit(int recruitID, bool diamonds);
// The price in items. Draws for a camp and trades have an item of their own, of which the table's row only gives the number.
RewardSlot GetItemPrice(const PubFreeTemplateVO& row);
// The price in diamonds or in items, as the player has chosen. Some draws always take diamonds.
RewardSlot GetPrice(const PubFreeTemplateVO& row, bool diamonds);
bool IsShowRemainAgain(int recruitID);  // the player lacks the item, and can pay diamonds instead
bool IsHero(int isFragment);
int GetTopRecruitEnableVIP(bool isUseItem);       // the first VIP level that can pay with the item, or with diamonds
void ShowOwned(int recruitID, UIIconCtrl& icon);  // shows the price of the draw and how much of it the player has
// The draw that trades this hero for another one, of any camp or of the same. Empty if the hero can't be traded.
Row<PubFreeTemplateVO> GetSubstitutionDraw(const HeroTemplateVO& hero, bool sameCamp);
int HeroOf(const RecruitHeroInfo& drawn);  // the hero that was drawn, or to whom the drawn fragments belong
}  // namespace RecruitDataCenter
