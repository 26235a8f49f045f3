#pragma once
#include <map>
#include <string>
#include <vector>

#include "core/held.h"
#include "engine/hook.h"
#include "engine/routine.h"
#include "engine/ui/widgets.h"
#include "net/data_bus.h"

class UIAnimManager;
class UIPanelManagerBase;

// A currency that the money bar shows.
struct MoneyKind {
  int type = 0;  // an EItemType
  int itemId = 0;
};

// The base of every screen and pop-up. The manager opens, shows, hides and closes it; a panel overrides the steps it cares about.
// What a template may set is listed first.
class UIPanelCtrlBase : public Component {
 public:
  SETTING(int, functionID, 0);  // the function of the game that the panel belongs to; the guide is told when it opens and closes
  SETTING(int, _nLayer, 1);     // panels are drawn by layer, whatever their order in the stack
  SETTING(bool, isFullscreen, false);  // hides the panels below it
  SETTING(bool, useBlackBg, false);
  SETTING(bool, showMoney, false);
  SETTING(int, moneyType, 0);               // an EItemType: the third currency of the money bar
  SETTING(bool, closeHideMoney, true);      // false: the money bar stays when the panel closes, until another panel asks for it
  OPTIONAL_CHILD(SceneObject, closeAnim);   // shrinks before the panel closes, when the close button was touched
  OPTIONAL_CHILD(Sprite, blackBackground);  // its own dark ground, larger than any screen
  SETTING(std::string, openWhenClose, "");  // a panel that opens on the scene manager when this one closes for the first time

  virtual void CloseClick();
  virtual void _OnOpen(const Args& args);
  virtual void _OnResume() {}  // each time it is shown
  virtual void _OnPause() {}   // each time it is hidden
  virtual void _OnClose();
  virtual void OnFinished() {}
  virtual void ClearLogicRef() {}  // before it is destroyed
  virtual void SendPanelCloseMsgToRedPointManager();

  // Calls a handler with each data event of a type until the panel closes. Data that hasn't come yet is asked of the server.
  //   Follow(EmDataType::ARENA_DATA, &UIArenaPanel::ShowRank);   // with the event's Args or without
  template <class T>
  void Follow(DataType type, void (T::*handler)(const Args&), bool sendToServer = true) {
    Follow(type, Bound(static_cast<T*>(this), handler), sendToServer);
  }
  template <class T>
  void Follow(DataType type, void (T::*handler)(), bool sendToServer = true) {
    std::array<char, 16> name{};
    std::memcpy(name.data(), &handler, sizeof handler);
    auto call = [self = static_cast<T*>(this), handler](const Args&) { (self->*handler)(); };
    Follow(type, DynamicDataCenter::DataReceiveDelegate(HandleBase(this), name, call), sendToServer);
  }

  // Holds something until the panel closes or is destroyed: WhileOpen(Main::Pause());
  void WhileOpen(Held held) { held_.push_back(std::move(held)); }

  void ClosePanel();
  void OpenWhenClose(const std::string& panelId) { openWhenClose = panelId; }
  bool isUIActive() const;
  Panel* panel() const { return Owner().Get<Panel>(); }
  UIAnimManager* animMgr() const;  // animates how the panel's parts come in; null without one

  std::string _panelID;
  std::vector<MoneyKind> money;  // for the money bar, in place of the usual ones; see UIMoneyPanel
  Handle<UIPanelManagerBase> uimgr;

  // Installed by the player's guidance: what happens at the first opening and closing of a function, and at every closing.
  static inline Hook<void(int guideEvent, int functionID)> tryOpenGuide;
  static inline Hook<void(const Args&)> panelCloseDelegate;

 private:
  friend class UIPanelManagerBase;
  void OpenPanelFromManager(const Args& args);
  void ShowPanelFromManager();
  void HidePanelFromManager();
  void ClosePanelFromManager(bool isDestroy);
  void Release();
  void Follow(DataType type, const DynamicDataCenter::DataReceiveDelegate& handler, bool sendToServer);
  void Unfollow();
  Routine ShrinkAndClose();
  Routine closing_;
  std::vector<std::pair<DataType, DynamicDataCenter::DataReceiveDelegate>> followed_;
  std::vector<Held> held_;
  int closeWarningFrameCount_ = 0;
  bool isShown_ = false;    // _OnResume was called, and _OnPause not since
  bool isOpening_ = false;  // in the middle of _OnOpen
  bool isClosing_ = false;
  int lives_ = 0;  // how often it was opened
};

// Splits "City/UIFbLevelPanel|3,1" into the path and the numbers.
struct PanelNameParser {
  explicit PanelNameParser(const std::string& id);
  std::string panelName;
  Args paramsLst;
};

// Loads panels, keeps them for the next opening, and holds the stack of open ones.
class UIPanelManagerBase : public Component {
 public:
  OPTIONAL_CHILD(SceneObject, _root);  // the panels' parent; the manager's own object when there is none

  UIPanelCtrlBase* OpenPanel(const std::string& id, const Args& args = {});
  UIPanelCtrlBase* OpenPanel(UIPanelCtrlBase* panel, const Args& args);
  UIPanelCtrlBase* OpenPanelIndependent(const std::string& path, const Args& args = {});  // outside the stack
  void ClosePanel(const std::string& path, bool destroy = false);
  UIPanelCtrlBase* GetPanel(const std::string& path, bool visibleAtStart = true);  // loads it when needed
  UIPanelCtrlBase* TryGetPanel(const std::string& path) const;
  UIPanelCtrlBase* GetPanelSimply(const std::string& path) const { return TryGetPanel(path); }
  void AddPanelToMap(UIPanelCtrlBase* panel);       // by its id; it belongs to this manager from then on
  void RemovePanelFromMap(UIPanelCtrlBase* panel);  // and destroys it
  template <class T>
  T* GetPanelCtrl(const std::string& path) {
    auto* panel = GetPanel(path);
    return panel ? panel->Owner().template Get<T>() : nullptr;
  }
  template <class T>
  T* TryGetPanelCtrl(const std::string& path) const {
    return dynamic_cast<T*>(TryGetPanel(path));
  }
  void PreLoadUI(std::string path);

  bool IsPanelOpen(const std::string& path) const;
  bool IsTopPanel(const std::string& path) const;
  UIPanelCtrlBase* GetTopPanel() const;
  std::vector<UIPanelCtrlBase*> OpenPanels() const;                               // bottom first
  static UIPanelCtrlBase* Topmost(bool (*wanted)(const UIPanelCtrlBase& panel));  // visible panel of both managers, or null
  void ClearPanel(bool keepLast);
  void ClearPanelWithoutMainCity();
  bool CheckIsMainSceneAndOnlyMainCityUI() const;
  void ReleasePanelMap();

  // Function gates: whether a link may lead to a panel. Opening a panel doesn't ask them.
  static bool IsPanelFunctionOpen(const std::string& path, bool showOpenTip);
  static bool IsClubPanelFunctionOpen(const std::string& path, bool showOpenTip);
  static bool IsClubPanel(const std::string& path);

  // Questions to higher floors.
  static inline Hook<bool(int functionId)> isFunctionOpen, isClubFunctionOpen;
  static inline Hook<void(int functionId)> tellWhyFunctionClosed;
  static inline Hook<bool()> isInCity;
  // The function that builds screens that are downloaded. None: they are built from the package's templates.
  using Source = SceneObject* (*)(const std::string& path, SceneObject* parent);
  static inline Hook<Source()> downloadedPanels;
  static inline Hook<void(const std::string& id, bool opened)> reportPanel;  // to the analytics

 private:
  friend class UIPanelCtrlBase;
  UIPanelCtrlBase* LoadPanel(const std::string& path, bool visibleAtStart);
  void RemovePanelFromStack(UIPanelCtrlBase* panel, bool destroy);
  bool IsCovered(const UIPanelCtrlBase* panel) const;
  void Settle();
  Routine LoadLater(std::string path);

  std::map<std::string, Handle<UIPanelCtrlBase>> panelMap;
  std::vector<Handle<UIPanelCtrlBase>> stackPanelList;  // the top is last
  bool releasing_ = false;
};

// The manager of panels that may stand over any scene. It survives scene changes.
class UIPanelManagerGlobal : public UIPanelManagerBase {
 public:
  OPTIONAL_CHILD(SceneObject, goTestDown);  // for testers: a button that pauses the downloads, and what it says
  OPTIONAL_CHILD(Label, lblTestDown);

  static inline Handle<UIPanelManagerGlobal> instance;
  void OnCreate() override;
  static void Release();
  SceneObject* GetSystemBroadCastRoot();
  void ClickDownload();
  // Shows the waiting sign as long as the result is held. The sign takes all touches except those of a message box.
  [[nodiscard]] static Held ShowFlower();
  static bool isFlower();
  // Shows a small shine where the screen is touched, unless the game stands still or StopClickEffect was called.
  static void Click(glm::vec2 position);
  static void ClearClickEffect();
  static void StopClickEffect() { showsClicks_ = false; }
  static void ResumeClickEffect() { showsClicks_ = true; }
  void Step() override;

 private:
  static inline bool showsClicks_ = true;
  bool wasTouched_ = false;
};

// The manager of the scene's own screens.
class UIPanelManagerLocal : public UIPanelManagerBase {
 public:
  static inline Handle<UIPanelManagerLocal> instance;
  void OnCreate() override;
  static void Release();
  static void SetUIActive(bool active);
};

// Opens a screen with what it is to show: OpenPanel(UIPanelDefine::BagMulSell, entry);
// A panel in "Global/", or one that OVER_ANY_SCENE names, stays when the scene changes; all others belong to the scene.
// Returns null while there is no scene for it.
UIPanelCtrlBase* OpenPanel(const std::string& id, const Args& shown = {});
template <class First, class... Rest>
requires(!std::is_same_v<std::decay_t<First>, Args>) UIPanelCtrlBase* OpenPanel(const std::string& id, First&& first,
                                                                                Rest&&... rest) {
  return OpenPanel(id, Args::Of(std::forward<First>(first), std::forward<Rest>(rest)...));
}
UIPanelManagerBase* ManagerOf(const std::string& id);  // the manager to which a screen belongs; null while there is none

// The shared dark background: it stands under the topmost open panel that asks for one, and a tap on it closes that panel.
class UIBlackPanel : public Component {
 public:
  static inline Handle<UIBlackPanel> instance;
  void OnCreate() override;
  void OnClick();
  static void ShowWithPanel(Panel* panel);
  static void ShowWithTransform(SceneObject* object) { ShowWithPanel(object ? object->Get<Panel>() : nullptr); }
  static void Hide();
  static void Follow();  // called whenever panels open or close

 private:
  Handle<Panel> targetPanel_;
};

// Builds a view from its template, or from its class's declarations where there is none. Null when there is neither.
SceneObject* BuildView(const std::string& path, const ClassInfo* info, SceneObject* parent, bool asleep = false);

// Names the class that stands behind panel ids: PANEL(UIBagPanel, UIPanelDefine::BagPanel);
bool EnterPanel(const char* className, std::initializer_list<const char*> ids);
std::map<std::string, std::string>& PanelClasses();  // by panel id
const ClassInfo* PanelClass(const std::string& path);
#define PANEL(T, ...) [[maybe_unused]] static const bool panel_##T = EnterPanel(#T, {__VA_ARGS__})
// A screen that stands over any scene, though its id doesn't begin with "Global/".
bool EnterOverAnyScene(const char* id);
#define OVER_ANY_SCENE(id) [[maybe_unused]] static const bool UNIQUE_NAME(overAnyScene_) = EnterOverAnyScene(id)
