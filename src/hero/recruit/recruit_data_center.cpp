/*
 * Keeps what the server last said about recruiting for each player and works out from it what a
 * draw costs and whether it can be made. Server messages enter through ShowRecruit and
 * HeroRecruit, which pass them to listeners over DynamicDataCenter. The price rules build on each
 * other: PlayRecruit calls GetPrice, which settles on diamonds or falls back to GetItemPrice. A
 * draw that PlayRecruit allows is also recorded as the last one, and the result panel prices the
 * next offer from it.
 */
#include "hero/recruit/recruit_data_center.h"

#include "core/text.h"
#include "hero/recruit/ids.h"
#include "net/data_bus.h"
#include "player/functions.h"
#include "player/role_data_center.h"
#include "player/vip_privileges.h"
#include "staticdata/commerce/vip.h"
#include "staticdata/shared/function_ids.h"
#include "staticdata/static_data_center.h"
#include "ui/ask_until_told.h"
#include "ui/ids.h"
#include "ui/message_box.h"
#include "ui/purse.h"
#include "ui/red_points.h"

FETCH(RECRUIT_SHOW, RecruitCGMessage::CG_Show_Recruit(true));
WHEN_OPENED(Functions::Recruit, AskUntilTold([] { return RecruitCGMessage::CG_Show_Recruit(true); }));

static const RedPointRule freeDraw("RecruitCanFree", {EmDataType::RECRUIT_SHOW}, [] {
  auto* senior = RecruitDataCenter::GetRecruitInfo(RecruitTypes::Senior);
  return senior ? RedPointAnswer::In(senior->freeCdTime.Left()) : 0;
});

// Answers given on other screens are ignored; the question before ten draws passes this same panel
// id when it is shown.
ANSWERS(UILogPanelType01::reminderAnswered, [](const std::string& screen, bool ticked) {
  if (screen == UIPanelDefine::RecruitPanel) RecruitDataCenter::recruit->tenTimesTipIsClose = ticked;
});

namespace RecruitDataCenter {
PerPlayer<RecruitState> recruit;

void ShowRecruit(GC_Show_Recruit_Msg message) {
  // Stored before it is announced, because listeners such as the recruit panel read it back
  // through GetRecruitInfo.
  recruit->recruitData = std::move(message);
  DynamicDataCenter::ReceiveData(EmDataType::RECRUIT_SHOW);
}
void HeroRecruit(Ptr<GC_Hero_Recruit_Msg> message) {
  // Mixes the list in place, so the listeners see the same random order in which the cards are
  // then dealt.
  MUtils::Shuffle(message->recruitHeroList);
  DynamicDataCenter::ReceiveSubData(EmDataType::RECRUIT_HERO, message);
}

const RecruitInfo* GetRecruitInfo(int recruitID) {
  // The result points into recruitList, which the next ShowRecruit replaces. Use it at once and
  // don't keep it.
  for (auto& info : recruit->recruitData.recruitList)
    if (info.recruitId == recruitID) return &info;
  return nullptr;
}

// Limited recruits take only diamonds, unless the VIP level or the activity allows the item.
static bool TakesOnlyDiamonds(int recruitID, int VipPrivilegeTemplateVO::*privilege) {
  if (recruitID != RecruitTypes::LimitRecruitOne && recruitID != RecruitTypes::LimitRecruitTen) return false;
  auto privileges = RoleDataCenter::GetVipPrivilegeTemplateVo();
  // The caller names the VIP column to test. Unknown privileges count as not granted, so a limited
  // draw then stays with diamonds unless the activity has opened it.
  return !recruit->isOpenLimitRecruitVip && !(privileges && *privileges.*privilege == 1);
}

RewardSlot GetItemPrice(const PubFreeTemplateVO& row) {
  constexpr int callItem = 1005, tradeItem = 1006;
  using namespace RecruitTypes;
  if (IsCall(row.ID)) return {ItemKinds::NormalItem, callItem, row.item.count};
  if (row.ID >= firstTrade && row.ID <= lastTrade) return {ItemKinds::NormalItem, tradeItem, row.item.count};
  return row.item;
}
RewardSlot GetPrice(const PubFreeTemplateVO& row, bool diamonds) {
  bool isInDiamonds = diamonds || TakesOnlyDiamonds(row.ID, &VipPrivilegeTemplateVO::pubRecruitDiamond);
  // Calls are priced in items even when diamonds were asked for, so their useDiamond is never
  // charged here.
  return isInDiamonds && !RecruitTypes::IsCall(row.ID) ? RewardSlot{ItemKinds::Diamond, 0, row.useDiamond} : GetItemPrice(row);
}
Draw PlayRecruit(int recruitID, bool diamonds) {
  auto row = PubFreeTemplateVODataCenter::GetTemplateVO(recruitID, true);
  bool isCall = RecruitTypes::IsCall(recruitID);  // never free, and the server may send nothing about it
  auto* info = GetRecruitInfo(recruitID);
  // Missing info passes only for calls, and isFree below tests for a call first, so info is never
  // read while null.
  if (!row || (!info && !isCall)) return {};
  bool isFree = !isCall && row->freeCD > 0 && info->freeCdTime.IsOver();
  auto price = GetPrice(*row, diamonds);
  // Payment is checked only for a draw that isn't free and costs something. A refusal returns
  // before the id is recorded, so the previous draw stays the last one.
  if (!isFree && price.count > 0 && !CanPay(price)) return {};
  recruit->curPlayRectuitID = recruitID;
  // The currency comes from the price and not from the argument, since GetPrice may have overruled
  // the player's choice.
  return {true, isFree, price.kind == ItemKinds::Diamond};
}
bool IsShowRemainAgain(int recruitID) {
  auto row = PubFreeTemplateVODataCenter::GetTemplateVO(recruitID);
  return row && row->useDiamond > 0 && !RecruitTypes::IsCall(recruitID) &&
         (TakesOnlyDiamonds(recruitID, &VipPrivilegeTemplateVO::pubRecruitItem) || !RoleDataCenter::Has(row->item));
}
bool IsHero(int isFragment) { return isFragment == 1; }
int GetTopRecruitEnableVIP(bool isUseItem) {
  int level = 0;
  for (auto* row : VipPrivilegeTemplateVODataCenter::Rows()) {
    // The level is taken before the test, so if no row qualifies the result is the level of the
    // last row, and 0 for an empty table.
    level = row->vipLv;
    if ((isUseItem ? row->pubRecruitItem : row->pubRecruitDiamond) == 1) break;
  }
  return level;
}
Row<PubFreeTemplateVO> GetSubstitutionDraw(const HeroTemplateVO& hero, bool sameCamp) {
  constexpr int fourStars = 40000, fiveStars = 50000;  // two draws for any camp, then two for each camp
  bool isTaken = (hero.star == fourStars || hero.star == fiveStars) && hero.campType >= 1 && hero.campType <= 3;
  // For a hero of five stars and camp 2, the same camp gives firstTrade + 4 + 1, and any camp
  // gives firstTrade + 1.
  int draw = RecruitTypes::firstTrade + (sameCamp ? 2 * hero.campType : 0) + (hero.star == fiveStars);
  return isTaken ? PubFreeTemplateVODataCenter::GetTemplateVO(draw, true) : nullptr;
}
void ShowOwned(int recruitID, UIIconCtrl& icon) {
  auto row = PubFreeTemplateVODataCenter::GetTemplateVO(recruitID, true);
  if (!row) return;
  auto item = GetItemPrice(*row);
  icon.SetInfo(item.id, item.kind, RoleDataCenter::GetMoneyNum(item.kind, item.id));
}
// The last two digits of a fragment id are dropped: 1234501 belongs to hero 12345.
int HeroOf(const RecruitHeroInfo& drawn) { return IsHero(drawn.isFragment) ? drawn.heroId : drawn.heroId / 100; }
}  // namespace RecruitDataCenter
