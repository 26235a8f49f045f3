#pragma once
#include "commerce/payment/charge_messages.h"
#include "commerce/payment/recharge_manager.h"
#include "core/per_player.h"
#include "staticdata/commerce/products.h"

// The products that this build sells for money, and the player's purchases.
namespace ChargeDataCenter {
struct ChargeState {
  std::optional<GC_Charge_First_Msg> firstRechargeInfo;
  bool canPlayFirstRechargeReward = false;  // the player has just made the first purchase
  std::vector<ChargeFirstDoubleInfo> chargeFirstDouble;
  std::vector<MonthCardInfo> monthCardList;
  GC_Get_SeckillCharge_Msg bestSellData;
};
extern PerPlayer<ChargeState> charge;

void ReceiveFirstRechargeInfo(const GC_Charge_First_Msg& info);
void ReceiveFirstRechargeDoubleInfo(const GC_Charge_First_Double_Msg& message);
void UpdateFirstRechargeDoubleInfo(const GC_Update_Charge_First_Double_Msg& message);
inline const std::vector<ChargeFirstDoubleInfo>& GetFirstRechargeDoubleInfo() { return charge->chargeFirstDouble; }
void ReceiveMonthCardInfo(const GC_Show_MonthCard_Info_Msg& message);
void UpdateMonthCardInfo(const GC_Update_MonthCard_Info_Msg& message);
void ReceiveBestSellInfo(const GC_Get_SeckillCharge_Msg& message);
void ReceiveBestSellRewardResult();  // the player has taken the offer's reward

// The products of this build that are on sale, in the table's order. TempAppId stands for hidden products that belong to no
// build; the credits lead to them.
inline constexpr const char* TempAppId = "9876543210";
std::vector<Row<ChargeTemplateVO>> GetChargeStatusTempData(const std::string& build = RechargeManager::login().appId);
Row<ChargeTemplateVO> GetChargeTemplateVOByStatus(int status);
Row<ChargeTemplateVO> GetChargeTemplateVOByMonthCardType(EmMonthCardType first, EmMonthCardType second = EmMonthCardType::Null);
std::string PriceOf(const ChargeTemplateVO& product);  // the price with the sign of its currency
// Buys the product. If there are several ways to pay, the player chooses one first.
void ChooseWayToCharge(Row<ChargeTemplateVO> product);

const GC_Charge_First_Msg* GetFirstRechargeInfo();  // null until the server has sent it
int GetFirstChargeStatus();                         // 0 before the first purchase
bool IsFirstRechargeOver();                         // whether the time for its gift is over

const MonthCardInfo* GetMonthCardInfo(int chargeId);  // null when the player never had that card
const MonthCardInfo* GetMonthCardInfoByMonthType(EmMonthCardType type);
bool GetIsFirstMonthCard();  // whether the cheaper first card can still be bought
bool GetIsFirstWeekCard();
// The kind of the card. The first card of a kind counts as the usual one, it is only cheaper.
EmMonthCardType KindOf(const ChargeTemplateVO& card);
int64_t CardEndOf(const ChargeTemplateVO& card);  // server time until which the player has a card of this kind; 0: none
enum class Card { Month, Week };
Row<ChargeTemplateVO> GetOfferedCard(Card card);  // the card that the player can buy now: first a cheaper one, then the usual one
std::string CardTimeText(int64_t millisecondsLeft);

int64_t GetBestSellRemainTime();  // ms
bool IsFitToShowBestSellOpen();
}  // namespace ChargeDataCenter
