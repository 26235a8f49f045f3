#pragma once
#include "gear/artifact/artifact_records.h"
#include "gear/soul_gems/gem_messages.h"
#include "hero/hero_records.h"
#include "player/bag_records.h"

// A hero of another player, with all that it wears.
struct GC_Requset_Hero_Data_Msg {
  static constexpr int16_t wireId = 13038;
  int32_t feedback = 0;
  int64_t roleKey = 0, heroKey = 0;
  HeroAttributeBean heroAttributeBean;  // heroId 0: the hero no longer exists
  ArtifactData artifactData;            // artifactId 0: the hero wears none
  std::vector<EquipBagInfo> equipBagInfoList;
  std::vector<YuhunInfoBean> yuHunInfoList;
  Extension extension;
};

namespace OtherPlayerDataCenter {
// The answer is an OtherPlayerHeroData event with the message. A hero who was seen before is shown at once.
void RequestOtherRoleHero(int64_t roleKey, int64_t heroKey);
}  // namespace OtherPlayerDataCenter
