#pragma once
#include "engine/hook.h"
#include "net/messages.h"
#include "ui/images.h"
#include "ui/item_icon.h"
#include "ui/panel.h"
#include "ui/super_grid.h"

// What another player shows of himself.

struct OtherHeroBean {
  int64_t heroKey = 0;
  int32_t heroModelId = 0;
  int32_t level = 0;
  Extension extension;
};
struct GC_Other_Role_Data_Msg {
  static constexpr int16_t wireId = 13033;
  int32_t feedback = 0;
  int64_t roleId = 0;
  int32_t image = 0, headFrameId = 0;
  std::string name;
  int64_t fight = 0;  // power
  int32_t level = 0;
  int32_t lookCount = 0;  // how often others have looked
  int32_t type = 0;       // the lineup that was asked for
  int32_t waveId = 0;
  std::string guiderName;
  std::vector<OtherHeroBean> heroBeanList;
  Extension extension;
};

enum class OtherPlayerInfoType { Friend, ArenaNew, Club, AllStar, Mineral };  // where he was met

namespace OtherPlayerDataCenter {
// The answer is an OtherPlayerDetailData event with the message. Who was looked at before is shown at once, and asked for again
// when that was some time ago.
Asked RequestOtherRole(int64_t roleKey, OtherPlayerInfoType from);
}  // namespace OtherPlayerDataCenter

class OtherHeroItemCtrl : public UISuperGridCell<OtherHeroBean> {
 public:
  CHILD(UIIconCtrl, icon);
  CHILD(Label, level);
  void Show() override;
};

// Another player's card. Opened with the role's key, and an OtherPlayerInfoType that says from where.
class OtherPlayerInfoPanel : public UIPanelCtrlBase {
 public:
  CHILD(SceneObject, contentObj);  // once the answer has come
  CHILD(UIImageCtrl, playerIcon);
  CHILD(UIImageCtrl, playerIconFrame);
  CHILD(Label, playerNameLab);
  CHILD(Label, playerIdLab);
  CHILD(Label, playerGuideLab);
  CHILD(Label, playerPowerLab);
  CHILD(Label, watchedTimes);
  CHILD(SceneObject, addFriendBtn);
  CHILD(SceneObject, deleteFriendBtn);
  CHILD(SceneObject, checkHeroBtn);        // leads to the player's first hero
  OPTIONAL_CHILD(SceneObject, clubPanel);  // what the leader of a club can do with this member
  CHILD(UISuperGrid, formationGrid);
  TEMPLATE(OtherHeroItemCtrl, hero);

  void _OnOpen(const Args& args) override;
  void OnHeroClick(OtherHeroItemCtrl* cell);
  void OnCheckHero();
  void OnClickAddFriend();
  void OnClickDeleteFriend();
  const Ptr<GC_Other_Role_Data_Msg>& Data() const { return data; }  // null until the answer has come
  int64_t Uid() const { return otherUID; }

  // Installed with the friends.
  static inline Hook<bool(int64_t roleKey)> isMyFriend;
  static inline Hook<void(int64_t roleKey, bool on)> befriend;

 private:
  void UpdateData(const Args& args);
  void ShowFriendship();
  int64_t otherUID = 0;
  bool canBefriend = false;
  Ptr<GC_Other_Role_Data_Msg> data;
};
