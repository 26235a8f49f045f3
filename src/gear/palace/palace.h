#pragma once
#include "core/per_player.h"
#include "net/messages.h"
#include "player/level_up_panel.h"
#include "staticdata/battle/palace.h"
#include "staticdata/shared/reward.h"

// The palace is a hall where the player's heroes live as guests. Games and gifts win their favour, and the higher it is, the more
// they add to the attributes of all heroes. Tables and messages call it harem.

struct Harem {
  enum { IsHere = 1 };
  int32_t haremId = 0;  // HaremTemplateVO
  int16_t favor = 0;
  uint8_t haremStatu = 0;
  Extension extension;
};
struct GC_Show_Harem_Info_Msg {
  static constexpr int16_t wireId = 21201;
  int32_t feedback = 0;
  int32_t interactNum = 0;  // games that were played today
  std::vector<Harem> harems;
  Extension extension;
};
template <int16_t number>
struct HaremMsg {  // after a game or a gift
  static constexpr int16_t wireId = number;
  int32_t feedback = 0;
  Harem harems;
  Extension extension;
};
using GC_Harem_Interact_Msg = HaremMsg<21203>;
using GC_Harem_Award_Msg = HaremMsg<21205>;
class HaremCGMessage : CGMessage {
 public:
  static constexpr Request<21200> CG_Show_Harem_Info{};
  static constexpr Request<21202, int32_t> CG_Harem_Interact{"haremId"};
  static constexpr Request<21204, int32_t, int32_t> CG_Harem_Award{"haremId", "count"};
};

namespace HaremDataCenter {
struct Palace {
  std::vector<Harem> HaremListdata;
  int interactNum = 0;
};
extern PerPlayer<Palace> palace;

struct SingleHaremData {
  Row<HaremTemplateVO> haremdata;
  bool isUnlock = false;  // the hero lives here
  int fitNum = 0;         // the favour
};
std::vector<SingleHaremData> GetGuests();  // all guests: first those who live here, by their favour, then those who don't yet
SingleHaremData GetGuest(int heroID);
int GetHaremIndex(int heroID);  // the hero's place among the guests; -1: the hero can't be a guest
bool IsHaremUnlocked(int index);
SingleHaremData GetHaremDataByIndex(int index);  // beyond the end its row is empty
std::vector<int> GetHaremHeroList();             // the heroes who live here
int GetTotal(int type);                          // how much all guests together add to an attribute

std::vector<ComingFunction> GetComingSkills(int fromLevel);  // skills that guests learn from this level on
const HaremConstantTemplateVO& Rules();
inline RewardSlot Gift() { return {ItemKinds::NormalItem, Rules().giftId, 1}; }  // the gift that guests like
int64_t OwnedGifts();
inline int InteractionsLeft() { return std::max(Rules().interactionTimes - palace->interactNum, 0); }
}  // namespace HaremDataCenter
