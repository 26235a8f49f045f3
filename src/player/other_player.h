#pragma once
#include "engine/hook.h"
#include "net/messages.h"
#include "ui/images.h"
#include "ui/item_icon.h"
#include "ui/panel.h"
#include "ui/super_grid.h"

// The public data of another player.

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
  int64_t fight = 0;  // fighting power
  int32_t level = 0;
  int32_t lookCount = 0;  // how often other players have looked at him
  int32_t type = 0;       // which line-up was requested
  int32_t waveId = 0;
  std::string guiderName;
  std::vector<OtherHeroBean> heroBeanList;
  Extension extension;
};

enum class OtherPlayerInfoType { Friend, ArenaNew, Club, AllStar, Mineral };  // where the player was met

namespace OtherPlayerDataCenter {
// The answer comes as an OtherPlayerDetailData event with the message. A player who was looked at before is shown at once, and
// requested again if some time has passed.
Asked RequestOtherRole(int64_t roleKey, OtherPlayerInfoType from);
}  // namespace OtherPlayerDataCenter

class OtherHeroItemCtrl : public UISuperGridCell<OtherHeroBean> {
 public:
  CHILD(UIIconCtrl, icon);
  CHILD(Label, level);
  void Show() override;
};

// Shows another player. Opened with his role's key and an OtherPlayerInfoType.
class OtherPlayerInfoPanel : public UIPanelCtrlBase {
 public:
  CHILD(SceneObject, contentObj);  // hidden until the answer comes
  CHILD(UIImageCtrl, playerIcon);
  CHILD(UIImageCtrl, playerIconFrame);
  CHILD(Label, playerNameLab);
  CHILD(Label, playerIdLab);
  CHILD(Label, playerGuideLab);
  CHILD(Label, playerPowerLab);
  CHILD(Label, watchedTimes);
  CHILD(SceneObject, addFriendBtn);
  CHILD(SceneObject, deleteFriendBtn);
  CHILD(SceneObject, checkHeroBtn);        // opens the player's first hero
  OPTIONAL_CHILD(SceneObject, clubPanel);  // what a club's leader can do with this member
  CHILD(UISuperGrid, formationGrid);
  TEMPLATE(OtherHeroItemCtrl, hero);

  void _OnOpen(const Args& args) override;
  void OnHeroClick(OtherHeroItemCtrl* cell);
  void OnCheckHero();
  void OnClickAddFriend();
  void OnClickDeleteFriend();
  const Ptr<GC_Other_Role_Data_Msg>& Data() const { return data; }  // null until the answer has come
  int64_t Uid() const { return otherUID; }

  // The friends' feature sets these.
  static inline Hook<bool(int64_t roleKey)> isMyFriend;
  static inline Hook<void(int64_t roleKey, bool on)> befriend;

 private:
  void UpdateData(const Args& args);
  void ShowFriendship();
  int64_t otherUID = 0;
  bool canBefriend = false;
  Ptr<GC_Other_Role_Data_Msg> data;
};
