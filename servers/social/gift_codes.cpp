/*
 * Looks up the text a player enters among the shared codes and gives the reward once per player.
 * The code must match exactly.
 */
#include "social/gift_codes.h"
#include "servers/game.h"
#include "servers/player/bag.h"

// Gift codes. sample/world.json lists them with their rewards.

namespace {
struct GiftCodes {
  struct Code {
    std::string code;
    std::vector<RewardSlot> gift;
  };
  std::vector<Code> all;
};
struct UsedCodes {
  std::set<std::string> codes;
};
}  // namespace

ON(CdkCGMessage::CG_Draw_Cdk, Shared<GiftCodes> codes, UsedCodes& used, std::string text) {
  enum { Fine = 1, Unknown, Used };
  auto found = std::find_if(codes->all.begin(), codes->all.end(), [&](auto& one) { return one.code == text; });
  if (found == codes->all.end()) return Reply(GC_Draw_Cdk_Msg{.cdkCode = Unknown});
  // The insertion is both the check and the record, and it comes before the reward. An unknown
  // code isn't recorded.
  if (!used.codes.insert(text).second) return Reply(GC_Draw_Cdk_Msg{.cdkCode = Used});
  GiveAndShow(found->gift);
  Reply(GC_Draw_Cdk_Msg{.cdkCode = Fine});
}
