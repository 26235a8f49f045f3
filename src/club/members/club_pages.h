#pragma once
#include "club/hall/club_data_center.h"
#include "ui/panel.h"
#include "ui/tabs.h"

// A page about the player's club. Its panel calls Show whenever data of the club has changed.
class ClubPage : public Component {
 public:
  virtual void Open() {}  // called when the player selects the page: requests its data and fills the text fields
  virtual void Show() {}
};

// A panel with tabs, one for each page. Can be opened with the number of a tab.
class ClubPagesPanel : public UIPanelCtrlBase {
 public:
  CHILD(UITabCtrl, tabCtrl);
  void _OnOpen(const Args& args) override;
  void OnTabSelected(int index);

 protected:
  struct Page {
    const char* title;  // key of a text
    ClubPage* page;
    int JobTemplateVO::*right = nullptr;  // the page is only shown to members with this right
  };
  virtual std::vector<Page> Pages() { return {}; }
  virtual void Refresh();

 private:
  std::vector<Page> pages_;
};
