#pragma once
#include "net/reward_data.h"
#include "staticdata/shared/reward.h"

// Rewards to show, from wherever they come: a message's list, a row's columns, or put together here.
//   grid->ShowAwards(row->rewards);
//   Rewards won;
//   won.AddItem(ItemKinds::Diamond, 0, 50);
class Rewards : public std::vector<RewardData> {
 public:
  Rewards() = default;
  Rewards(std::initializer_list<RewardData> list) : vector(list) {}
  template <std::ranges::input_range List>
  Rewards(const List& list) {
    for (auto& reward : list) Take(reward);
  }

  // Kind 0 is ignored. AddItem raises the count of an equal reward, if there is one.
  void AddItem(int kind, int id, int count);
  void NewItem(int kind, int id, int count) { Take(RewardData{kind, id, count}); }

 private:
  void Take(const RewardData& reward) {
    if (reward.rewardKind) push_back(reward);
  }
  void Take(const Ptr<RewardData>& reward) {
    if (reward) Take(*reward);
  }
  void Take(const RewardSlot& reward) { NewItem(reward.kind, reward.id, reward.count); }
  template <class Content>
  requires requires(Content content) { content.item.kind; }  // the content of a gift
  void Take(const Content& content) { Take(content.item); }
};

// What views show of anything that has a kind (EItemType) and an id.
struct CommonItemInfoBundle {
  int itemType = 0, itemID = 0;
  int iconID = 0;
  int yuHunPosImgID = 0, yuHunFrameID = 0;  // of a soul gem: the mark of its place, and a frame of its own
  std::string nameID, myName;
  int grade = 0;  // the quality
  std::string desc;
  int64_t ownCount = 0;
  bool isGoldEdge = false;
  int heroLevelIconID = 0;  // drawn over the icon
  int textStar = -1;        // of heroes and gear
  int itemStar = -1;        // of items and soul gems
  int campType = 0;

  bool isHeroFragment() const;
  bool isImportant() const;
};
CommonItemInfoBundle GetCommonItemInfo(int itemType, int itemId, bool getOwnCount = false);
// The same for a reward, with its count and, if it has one, its own quality.
CommonItemInfoBundle GetCommonItemInfo(const RewardData& reward);
bool IsCurrency(int itemType);
