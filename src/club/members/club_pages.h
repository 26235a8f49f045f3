#pragma once
#include "club/hall/club_data_center.h"
#include "ui/panel.h"
#include "ui/tabs.h"

// A page about the player's club. The panel that holds it shows it anew whenever there is news of the club.
class ClubPage : public Component {
 public:
  virtual void Open() {}  // the player turns to it: it asks for what it needs, and fills what can be edited
  virtual void Show() {}
};

// Pages behind tabs. Opened with the number of one.
class ClubPagesPanel : public UIPanelCtrlBase {
 public:
  CHILD(UITabCtrl, tabCtrl);
  void _OnOpen(const Args& args) override;
  void OnTabSelected(int index);

 protected:
  struct Page {
    const char* title;  // a key
    ClubPage* page;
    int JobTemplateVO::*right = nullptr;  // only for members who have it
  };
  virtual std::vector<Page> Pages() { return {}; }
  virtual void Refresh();

 private:
  std::vector<Page> pages_;
};
