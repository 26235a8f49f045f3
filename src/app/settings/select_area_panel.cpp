#include "app/download_manager.h"
#include "app/ids.h"
#include "core/analytics.h"
#include "core/localization.h"
#include "ui/panel.h"

using NorvikLocalization::GetGULK;

// Lets the player choose a region. Each region has a center server, which knows its other servers.
class UISelectAreaPanel : public UIPanelCtrlBase {
 public:
  CHILD(Label, Title);
  CHILD(Label, NorthAmerica);
  CHILD(Label, Europe);
  CHILD(Label, CommingSoon);
  CHILD(Label, GoTo1);
  CHILD(Label, GoTo2);
  CHILD(Label, Info1);
  CHILD(Label, Info2);
  CHILD(Label, Info3);
  CHILDREN(SceneObject, curAreaMark, 2);
  // The regions' center servers. An empty address stands for that of the settings file; one that begins with & is appended to it.
  SETTING(std::vector<std::string>, centerServs, {});

  void _OnOpen(const Args&) override {
    TerranoGameSdk::SendGameLog(TerranoGameSdk::Halvard_Log::BeginArea, "进入选大区");
    Title->text = GetGULK("SelectAreaPanelPanel_title");
    NorthAmerica->text = GetGULK("ServArea_NorthAmerica");
    Europe->text = GetGULK("ServArea_Europe");
    CommingSoon->text = GetGULK("ServArea_CommingSoon");
    GoTo1->text = GoTo2->text = GetGULK("ServArea_Go");
    Info1->text = GetGULK("SelectAreaPanelPanel_lable01");
    Info2->text = GetGULK("SelectAreaPanelPanel_lable02");
    Info3->text = GetGULK("SelectAreaPanelPanel_lable03");
    for (size_t i = 0; i < 2; ++i) curAreaMark[i]->SetActive(Address(i) == DownloadManager::setting.centerServerAddress);
  }
  void OnNorthAmerica() {
    TerranoGameSdk::SendGameLog(TerranoGameSdk::Halvard_Log::EndAmerica, "选择美洲大区");
    Choose(0);
  }
  void OnEurope() {
    TerranoGameSdk::SendGameLog(TerranoGameSdk::Halvard_Log::EndEurope, "选择欧洲大区");
    Choose(1);
  }

 private:
  std::string Address(size_t region) const {
    auto own = region < centerServs.size() ? centerServs[region] : "";
    return own.empty() || own.starts_with('&') ? DownloadManager::centerOfSettings + own : own;
  }
  void Choose(size_t region) {
    CloseClick();
    DownloadManager::ChangeCenterServ(Address(region));
  }
};
COMPONENT(UISelectAreaPanel, UIPanelCtrlBase, OnNorthAmerica, OnEurope);
PANEL(UISelectAreaPanel, UIPanelDefine::UISelectAreaPanel);
