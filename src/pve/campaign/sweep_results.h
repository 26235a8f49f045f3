#pragma once
#include "battle/war_messages.h"
#include "engine/routine.h"
#include "ui/awards.h"
#include "ui/panel.h"

// A row with the rewards of one sweep; the last row shows the sum.
class FbSaoDangResultUIItem : public Component {
 public:
  CHILD(Label, waveIndexlabel);
  CHILD(AwardGridCtrl, awardGrid);
};

// Shows the rewards of a wave's sweeps, one after another. Opened with the server's result.
class FbSaoDangResultpanel : public UIPanelCtrlBase {
 public:
  CHILD(Label, lblSaoDangTimes);
  CHILD(ScrollView, saodangScrollView);
  CHILD(SceneObject, saodangGrid);
  TEMPLATE(FbSaoDangResultUIItem, item);
  CHILD(SceneObject, btnSureGo);
  CHILD(SceneObject, doubleRewardTip);
  CHILD(SceneObject, tripleRewardTip);

  void _OnOpen(const Args& args) override;
  void _OnClose() override;
  void OnClick() { CloseClick(); }

 protected:
  virtual std::string TitleOf(size_t sweep) const;   // sweep counts from 1
  virtual float Appear(FbSaoDangResultUIItem& row);  // returns the seconds that this takes

 private:
  void Clear();
  float AddRow(const std::string& title, const Rewards& rewards);  // returns the seconds until the row has appeared
  void ScrollToEnd();
  Routine ShowAll(std::vector<RewardsInfo> sweeps);
  std::vector<Handle<FbSaoDangResultUIItem>> rows_;
  Routine showing_;
};
