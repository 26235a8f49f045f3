/*
 * Opens, stacks, hides and closes the game's screens, and keeps closed ones loaded for their next
 * opening. An id is resolved to a path, ManagerOf picks the global or the scene manager, and that
 * manager loads the panel, puts it on top of its stack and runs its opening steps. Settle then
 * brings visibility and drawing order in line with the stack and updates the shared background and
 * money bar. A panel's own steps may open, close or destroy panels, so the code holds Handles,
 * walks copies of the stack and checks again after such calls.
 */
#include "ui/panel.h"

#include <set>

#include "core/localization.h"
#include "core/notices.h"
#include "core/scene_helpers.h"
#include "engine/assets/plain_layout.h"
#include "engine/assets/templates.h"
#include "engine/clock.h"
#include "resources/asset_bundle_path.h"
#include "resources/download_condition.h"
#include "staticdata/shared/function_ids.h"
#include "staticdata/world/clubs.h"
#include "ui/anim_manager.h"
#include "ui/ids.h"
#include "ui/money_bar.h"
#include "ui/other_id.h"
#include "ui/panel_gate.h"
#include "ui/red_points.h"
#include "ui/why_closed.h"

namespace {
// The last frame counts too: a panel opened in frame 100 gets 103, so closing it in frame 103
// still logs the warning, and in frame 104 no longer.
constexpr int closeWarningFrames = 3;
enum GuideEvent { FirstOpenFunction = 21, FirstCloseFunction = 25 };

// Puts out the red dots that only remind the player of this panel.
void PutOutReminders(const std::string& panel) {
  for (auto* rule : RedPointRule::All())
    if (!panel.empty() && rule->reminder.seenIn == panel) RedPointManager::Publish(rule->key, 0);
}
// Gives the dark background and the money bar to the topmost panel that asks for them.
void UpdateShared() {
  UIBlackPanel::Follow();
  UIMoneyPanel::Follow();
}
}  // namespace

// The map lives inside the function because PANEL fills it from static initializers of other
// source files, whose order against this file's own statics isn't fixed.
std::map<std::string, std::string>& PanelClasses() {
  static std::map<std::string, std::string> classes;
  return classes;
}
// An id entered twice keeps the class entered last. EnterOtherId does the reverse: it keeps the
// first entry and returns false.
bool EnterPanel(const char* className, std::initializer_list<const char*> ids) {
  for (auto* id : ids) PanelClasses()[id] = className;
  return true;
}
static auto& OtherIds() {
  static std::map<std::string, std::string> ids;
  return ids;
}
bool EnterOtherId(const char* id, const char* opens) { return OtherIds().emplace(id, opens).second; }
// The path of the panel that an id opens.
static std::string PathOf(const std::string& id) {
  // The id is looked up whole, so the caller must have cut off its numbers. The result isn't
  // looked up again: an other id has to lead straight to a path, not to a further other id.
  auto other = OtherIds().find(id);
  return other == OtherIds().end() ? id : PanelNameParser(other->second).panelName;
}
const ClassInfo* PanelClass(const std::string& path) {
  auto at = PanelClasses().find(PathOf(path));
  return at == PanelClasses().end() ? nullptr : FindClass(at->second);
}

static auto& OverAnyScene() {
  static std::set<std::string> ids;
  return ids;
}
bool EnterOverAnyScene(const char* id) { return OverAnyScene().insert(id).second; }
UIPanelManagerBase* ManagerOf(const std::string& id) {
  // The prefix is tested on the resolved path, so an other id that leads to a "Global/" panel also
  // goes to the global manager.
  auto path = PathOf(PanelNameParser(id).panelName);
  if (path.starts_with("Global/") || OverAnyScene().contains(path)) return UIPanelManagerGlobal::instance;
  return UIPanelManagerLocal::instance;
}
UIPanelCtrlBase* OpenPanel(const std::string& id, const Args& shown) {
  if (auto* manager = ManagerOf(id)) return manager->OpenPanel(id, shown);
  Log::Warning("No scene is there yet for the screen " + id);
  return nullptr;
}

SceneObject* BuildView(const std::string& path, const ClassInfo* info, SceneObject* parent, bool asleep) {
  auto name = UIPanelDefine::PathPanelPrefab + path;
  auto* object = Templates::Exists(name) ? Templates::Instantiate(name, parent, asleep) : nullptr;
  // The class is built under the name after the first slash: "City/UIBagPanel" gives "UIBagPanel".
  // Without a slash find returns npos, npos + 1 wraps to 0, and the whole path is taken.
  return object || !info ? object : PlainLayout::Build(*info, path.substr(path.find('/') + 1), parent, asleep);
}

// Cuts at each "|" or ",". For "City/UIFbLevelPanel|3,1" the cuts are at 19 and 21, which gives
// the name and the numbers 3 and 1. Empty pieces are skipped, so "A||3" yields just 3, and a piece
// that isn't a number becomes 0.
PanelNameParser::PanelNameParser(const std::string& id) {
  auto end = id.find_first_of("|,");
  panelName = id.substr(0, end);
  while (end != id.npos) {
    auto next = id.find_first_of("|,", end + 1);
    // For the last piece next is npos; the length is then huge, and substr stops at the end of the
    // id.
    auto number = id.substr(end + 1, next - end - 1);
    if (!number.empty()) paramsLst.push_back(Store(std::atoi(number.c_str())));
    end = next;
  }
}

// The panel.

COMPONENT(UIPanelCtrlBase, Component, CloseClick, ClosePanel);

bool UIPanelCtrlBase::isUIActive() const { return Owner().Active() && MUtils::IsActive(&Owner()); }
UIAnimManager* UIPanelCtrlBase::animMgr() const { return Owner().GetBelow<UIAnimManager>(); }

void UIPanelCtrlBase::OpenPanelFromManager(const Args& args) {
  // A panel loaded by PreLoadUI is still asleep here.
  if (!Owner().Active()) Owner().SetActive(true);
  panel()->depth = 10 * _nLayer;
  if (blackBackground) blackBackground->SetSize(3000, 2000);
  closeWarningFrameCount_ = Clock::FrameCount() + closeWarningFrames;
  MUtils::SetActive(&Owner(), true);
  Owner().TellAll("OnLocalize");
  Handle<UIPanelCtrlBase> self = this;
  isOpening_ = true;
  isClosing_ = false;
  // Lets ClosePanelFromManager notice that one of its steps has opened the panel again.
  ++lives_;
  PutOutReminders(_panelID);
  // What the last opening held is let go at the end of this method, after _OnOpen has taken its
  // own. So something held by both openings isn't released in between.
  auto before = std::exchange(held_, {});
  Guard(_panelID, [&] { _OnOpen(args); });
  if (!self || !isOpening_) return;  // it has closed itself, and stays closed
  isOpening_ = false;
  // _OnOpen may have opened a full-screen panel over this one. Then it stays hidden, without
  // _OnResume, until Settle finds it uncovered.
  if (uimgr && uimgr->IsCovered(this)) return MUtils::SetActive(&Owner(), false);
  panel()->Raise();  // only a newly opened panel rises; one that is uncovered stays below the other manager's panels
  ShowPanelFromManager();
  if (self && functionID > 0 && tryOpenGuide) tryOpenGuide(FirstOpenFunction, functionID);
}
void UIPanelCtrlBase::ShowPanelFromManager() {
  // Set before _OnResume, so that a Settle started from there doesn't show the panel a second
  // time.
  isShown_ = true;
  MUtils::SetActive(&Owner(), true);
  Handle<UIPanelCtrlBase> self = this;
  Guard(_panelID, [&] { _OnResume(); });
  // _OnResume may have hidden or destroyed the panel, so the animation is looked up only if it
  // still stands and is shown.
  auto* opening = self && isShown_ ? animMgr() : nullptr;
  if (opening) opening->Play();
}
void UIPanelCtrlBase::HidePanelFromManager() {
  isShown_ = false;
  if (auto* opening = Owner().Get<UIAnimManager>()) opening->Stop();  // else it would move the hidden panel back into view
  MUtils::SetActive(&Owner(), false);
  // Closing comes through here too, even for a panel that is already covered, so _OnPause can run
  // twice without an _OnResume between. Overrides must bear that.
  Guard(_panelID, [&] { _OnPause(); });
}
void UIPanelCtrlBase::ClosePanelFromManager(bool isDestroy) {
  if (isClosing_) return;  // the panel's own steps may close it again
  isClosing_ = true;
  Handle<UIPanelCtrlBase> self = this;
  isOpening_ = false;
  // Another caller may close the panel in the middle of its shrinking. The scale goes back to 1
  // because the object is usually kept and shown again.
  if (closing_.Running()) {
    closing_.Stop();
    closeAnim->scale = glm::vec3(1);
  }
  if (closeWarningFrameCount_ >= Clock::FrameCount()) Log::Warning("Close panel too fast since opening panel: " + _panelID);
  // The steps below may open the panel again. Then it stays open.
  int life = lives_;
  HidePanelFromManager();
  if (!self || life != lives_) return;
  // Handlers and held things go before _OnClose, so an override can't count on either there.
  Unfollow();
  held_.clear();
  Guard(_panelID, [&] { _OnClose(); });
  if (!self || life != lives_) return;
  isClosing_ = false;
  // Without isDestroy the panel stays in the manager's map, hidden, and the next opening reuses
  // it.
  if (!isDestroy) return;
  Guard(_panelID, [&] { ClearLogicRef(); });
  // Destroys this panel's object, so nothing of the panel may be used after it.
  if (uimgr) uimgr->RemovePanelFromMap(this);
}
// The manager calls this for each loaded panel, open or not, and destroys the objects itself
// afterwards.
void UIPanelCtrlBase::Release() {
  Guard(_panelID, [&] { _OnPause(); });
  // Must come before _OnClose, which would otherwise try to open the next panel in the middle of
  // the release.
  openWhenClose.clear();
  Unfollow();
  held_.clear();
  Guard(_panelID, [&] { _OnClose(); });
  Guard(_panelID, [&] { ClearLogicRef(); });
}

void UIPanelCtrlBase::Follow(DataType type, const DynamicDataCenter::DataReceiveDelegate& handler, bool sendToServer) {
  // Type and handler are kept as a pair because RemoveCallBack needs both.
  followed_.emplace_back(type, handler);
  DynamicDataCenter::RequestData(type, handler, sendToServer);
}
void UIPanelCtrlBase::Unfollow() {
  // The list is emptied before the loop, so a Follow during it can't upset the iteration.
  for (auto& [type, handler] : std::exchange(followed_, {})) DynamicDataCenter::RemoveCallBack(type, handler);
}

// A panel opened again while it shrinks must stop the routine, or that would close it moments
// later. An override that doesn't call this base version loses that protection.
void UIPanelCtrlBase::_OnOpen(const Args&) {
  if (!closing_.Running()) return;
  closing_.Stop();
  closeAnim->scale = glm::vec3(1);
}
void UIPanelCtrlBase::_OnClose() {
  if (functionID > 0 && tryOpenGuide) tryOpenGuide(FirstCloseFunction, functionID);
  if (openWhenClose.empty()) return;
  // Emptied before the opening, so the next panel follows one closing and not the later ones.
  auto next = std::exchange(openWhenClose, {});
  OpenPanel(next);
}

// Further touches during the shrinking do nothing, so the routine isn't started twice.
void UIPanelCtrlBase::CloseClick() {
  if (!closeAnim)
    ClosePanel();
  else if (!closing_.Running())
    closing_ = ShrinkAndClose();
}
Routine UIPanelCtrlBase::ShrinkAndClose() {
  constexpr float seconds = 0.2f;
  // Unscaled time lets the panel shrink even while game time is stopped. With frames of 0.08 s the
  // scale goes 1, 0.6, 0.2, and then the panel closes.
  for (float left = seconds; left > 0; left -= Clock::UnscaledDeltaTime()) {
    closeAnim->scale = glm::vec3(left / seconds);
    co_await NextFrame();
  }
  closeAnim->scale = glm::vec3(1);
  ClosePanel();
}
// Goes through the manager by id, so that the stack is kept right. The red points are told here;
// the manager's own ways of closing don't send that message.
void UIPanelCtrlBase::ClosePanel() {
  if (uimgr) uimgr->ClosePanel(_panelID);
  SendPanelCloseMsgToRedPointManager();
}
void UIPanelCtrlBase::SendPanelCloseMsgToRedPointManager() {
  if (panelCloseDelegate) panelCloseDelegate(Args::Of(_panelID));
}

// The managers.

COMPONENT(UIPanelManagerBase, Component);
COMPONENT(UIPanelManagerGlobal, UIPanelManagerBase, ClickDownload);
COMPONENT(UIPanelManagerLocal, UIPanelManagerBase);

UIPanelCtrlBase* UIPanelManagerBase::OpenPanel(const std::string& id, const Args& args) {
  PanelNameParser name(id);
  auto* panel = GetPanel(name.panelName);
  if (!panel) return nullptr;
  if (reportPanel) reportPanel(id, true);
  // The fixed numbers of an other id come first, then the caller's arguments, or the id's own
  // numbers if there are none. If X opens "City/A|3", then "X|5" gives 3, 5, and "X|5" with the
  // argument 7 gives 3, 7.
  Args all;
  if (auto other = OtherIds().find(name.panelName); other != OtherIds().end()) all = PanelNameParser(other->second).paramsLst;
  auto& given = args.empty() ? name.paramsLst : args;
  all.insert(all.end(), given.begin(), given.end());
  return OpenPanel(panel, all);
}
UIPanelCtrlBase* UIPanelManagerBase::OpenPanel(UIPanelCtrlBase* panel, const Args& args) {
  // A panel stands in the stack at most once; opening it again moves it to the top.
  std::erase(stackPanelList, panel);
  stackPanelList.emplace_back(panel);
  Handle<UIPanelCtrlBase> opened = panel;
  panel->isOpening_ = true;  // so that Settle doesn't show it before _OnOpen
  // Hides what the new panel covers before its own steps run. Those _OnPause calls may close the
  // new panel again, hence the check that follows.
  Settle();
  if (opened && IsPanelOpen(opened->_panelID)) opened->OpenPanelFromManager(args);
  Settle();
  return opened;
}
// Outside the stack a full-screen panel doesn't hide it, ClearPanel doesn't close it, and Topmost
// doesn't see it, so it gets no shared background.
UIPanelCtrlBase* UIPanelManagerBase::OpenPanelIndependent(const std::string& path, const Args& args) {
  auto* panel = GetPanel(path);
  if (panel) panel->OpenPanelFromManager(args);
  UpdateShared();
  return panel;
}

UIPanelCtrlBase* UIPanelManagerBase::TryGetPanel(const std::string& path) const {
  auto at = panelMap.find(PathOf(path));
  // A panel destroyed elsewhere leaves an empty handle, which gives null here. GetPanel then loads
  // it anew and the map entry is replaced.
  return at == panelMap.end() ? nullptr : at->second.Get();
}
UIPanelCtrlBase* UIPanelManagerBase::GetPanel(const std::string& path, bool visibleAtStart) {
  auto* panel = TryGetPanel(path);
  return panel ? panel : LoadPanel(PathOf(path), visibleAtStart);
}

// Expects a path that PathOf has already resolved. Returns null if nothing could be built or the
// object has no panel component; such an object is destroyed again.
UIPanelCtrlBase* UIPanelManagerBase::LoadPanel(const std::string& path, bool visibleAtStart) {
  if (path.empty() || releasing_) return nullptr;  // no panel opens while all are released
  auto* parent = _root ? _root.Get() : &Owner();
  auto* info = PanelClass(path);
  auto downloaded = AssetBundlePath::isLoadUIFromAssetBundle ? downloadedPanels() : nullptr;
  auto* object = downloaded ? downloaded(path, parent) : BuildView(path, info, parent, true);
  if (!object && !downloaded) Log::Error(Str("Load Failed: ", UIPanelDefine::PathPanelPrefab, path));
  if (!object) return nullptr;
  auto* panel = object->Get<UIPanelCtrlBase>();
  if (!panel) {
    Log::Error("Panel CtrlBase is null " + object->name);
    Destroy(object);
    return nullptr;
  }
  // panel() is used without a null check when opening, so the component has to be there from now
  // on.
  object->GetOrAdd<Panel>();
  object->position = glm::vec3(0);
  MUtils::ScaleParticle(object);
  panel->_panelID = path;
  AddPanelToMap(panel);
  // Woken last, when its id, its manager and the map entry are already set.
  if (visibleAtStart) object->SetActive(true);
  return panel;
}
void UIPanelManagerBase::PreLoadUI(std::string path) { LoadLater(std::move(path)); }
// The path is taken by value because the routine goes on after the caller's string may be gone.
// The panel is left asleep, and one that is already loaded is left as it is.
Routine UIPanelManagerBase::LoadLater(std::string path) {
  co_await NextFrame();
  GetPanel(path, false);
}

void UIPanelManagerBase::ClosePanel(const std::string& path, bool destroy) {
  Handle<UIPanelCtrlBase> panel = TryGetPanel(path);
  if (!panel) return;
  if (reportPanel) reportPanel(path, false);
  RemovePanelFromStack(panel, destroy);
  Settle();
}
// With City (full), Bag (full), Tip, Help, Shop (full), closing Bag also closes Tip and Help, in
// that order and before Bag itself; Shop stays. They all leave the stack before any closing step
// runs, which makes a reopening during those steps recognizable.
void UIPanelManagerBase::RemovePanelFromStack(UIPanelCtrlBase* panel, bool destroy) {
  auto at = std::find(stackPanelList.begin(), stackPanelList.end(), Handle(panel));
  std::vector<Handle<UIPanelCtrlBase>> closing;
  if (at != stackPanelList.end()) {
    auto end = at + 1;
    // The pop-ups over a full-screen panel go with it.
    if (panel->isFullscreen)
      while (end != stackPanelList.end() && *end && !(*end)->isFullscreen) closing.push_back(*end++);
    stackPanelList.erase(at, end);
  }
  // Added even if it wasn't in the stack, so a panel from OpenPanelIndependent can be closed by
  // its path as well.
  closing.emplace_back(panel);
  for (auto& one : closing)
    if (one && !IsPanelOpen(one->_panelID)) one->ClosePanelFromManager(destroy);  // unless it has been opened again meanwhile
}
void UIPanelManagerBase::AddPanelToMap(UIPanelCtrlBase* panel) {
  panel->uimgr = this;
  panelMap[panel->_panelID] = panel;
}
void UIPanelManagerBase::RemovePanelFromMap(UIPanelCtrlBase* panel) {
  panel->uimgr = nullptr;
  // Another panel may have been entered under the same id since; its entry must not be erased.
  if (TryGetPanel(panel->_panelID) != panel) return;
  panelMap.erase(panel->_panelID);
  Destroy(&panel->Owner());
}
// Whether a full-screen panel stands above it.
bool UIPanelManagerBase::IsCovered(const UIPanelCtrlBase* panel) const {
  // In the stack A (full), B, C (full), D, the panels A and B are covered, C and D aren't. A panel
  // outside the stack gives an empty range and counts as uncovered.
  auto at = std::find_if(stackPanelList.begin(), stackPanelList.end(), [&](auto& one) { return one.Get() == panel; });
  return std::any_of(at, stackPanelList.end(), [&](auto& above) { return above && above.Get() != panel && above->isFullscreen; });
}
// Hides covered panels and shows uncovered ones. Their steps may open and close other panels, so each one is checked anew.
void UIPanelManagerBase::Settle() {
  // A copy, since the steps change the stack itself. Hiding goes from the top down, showing from
  // the bottom up.
  auto all = stackPanelList;
  for (auto at = all.rbegin(); at != all.rend(); ++at)
    if (*at && (*at)->isShown_ && IsCovered(*at)) (*at)->HidePanelFromManager();
  int64_t below = 0;  // when the panel below was raised; each panel is drawn over the one before
  for (auto& panel : std::vector(stackPanelList)) {
    // A panel in the middle of _OnOpen is left out, because OpenPanelFromManager shows it itself
    // afterwards. The last test drops panels that an earlier step has closed.
    if (!panel || panel->isOpening_ || IsCovered(panel) || !IsPanelOpen(panel->_panelID)) continue;
    if (!panel->isShown_) panel->ShowPanelFromManager();
    // If the panels from below have the values 5, 9 and 7, the third is raised, as 7 isn't above
    // 9.
    if (panel && panel->panel()->shown <= below) panel->panel()->Raise();
    if (panel) below = panel->panel()->shown;
  }
  UpdateShared();
}

// Open means in the stack: a covered, hidden panel counts too.
bool UIPanelManagerBase::IsPanelOpen(const std::string& path) const {
  return std::any_of(stackPanelList.begin(), stackPanelList.end(),
                     [id = PathOf(path)](auto& panel) { return panel && panel->_panelID == id; });
}
UIPanelCtrlBase* UIPanelManagerBase::GetTopPanel() const {
  return stackPanelList.empty() ? nullptr : stackPanelList.back().Get();
}
bool UIPanelManagerBase::IsTopPanel(const std::string& path) const {
  auto* top = GetTopPanel();
  return top && top->_panelID == PathOf(path);
}
std::vector<UIPanelCtrlBase*> UIPanelManagerBase::OpenPanels() const {
  std::vector<UIPanelCtrlBase*> open;
  for (auto& panel : stackPanelList)
    if (panel) open.push_back(panel);
  return open;
}

UIPanelCtrlBase* UIPanelManagerBase::Topmost(bool (*wanted)(const UIPanelCtrlBase& panel)) {
  UIPanelCtrlBase* top = nullptr;
  // Depth decides first, then the time of raising: depth 20 raised at 3 beats depth 10 raised at
  // 8.
  auto place = [](UIPanelCtrlBase* panel) { return std::pair(panel->panel()->depth, panel->panel()->shown); };
  for (UIPanelManagerBase* manager : {static_cast<UIPanelManagerBase*>(UIPanelManagerLocal::instance),
                                      static_cast<UIPanelManagerBase*>(UIPanelManagerGlobal::instance)})
    if (manager)
      for (auto* panel : manager->OpenPanels())
        if (wanted(*panel) && panel->isUIActive() && (!top || place(panel) > place(top))) top = panel;
  return top;
}

// With keepLast the bottom panel stays, together with the pop-ups up to the next full-screen
// panel. From City, Chat, Bag (full), Tip it closes Tip and then Bag. Otherwise all are closed,
// from the bottom up.
void UIPanelManagerBase::ClearPanel(bool keepLast) {
  auto from = stackPanelList.begin();
  if (keepLast && !stackPanelList.empty())
    from = std::find_if(from + 1, stackPanelList.end(), [](auto& panel) { return panel && panel->isFullscreen; });
  std::vector<Handle<UIPanelCtrlBase>> closing(from, stackPanelList.end());
  stackPanelList.erase(from, stackPanelList.end());
  if (keepLast) std::reverse(closing.begin(), closing.end());
  for (auto& panel : closing)
    if (panel && !IsPanelOpen(panel->_panelID)) panel->ClosePanelFromManager(false);
  UpdateShared();
}
// Closes from the top down and stops at the first full-screen main city panel; what lies below
// that is left alone. A main city panel that isn't full-screen is kept and passed over. Outside
// the city nothing happens.
void UIPanelManagerBase::ClearPanelWithoutMainCity() {
  if (!isInCity || !isInCity()) return;
  auto stack = stackPanelList;
  for (auto at = stack.rbegin(); at != stack.rend(); ++at) {
    auto& panel = *at;
    if (!panel) continue;
    if (panel->_panelID == UIPanelDefine::MainCityPanel || panel->_panelID == UIPanelDefine::SceneUIPanelCity) {
      if (panel->isFullscreen) break;
    } else {
      std::erase(stackPanelList, panel);
      panel->ClosePanelFromManager(false);
    }
  }
  Settle();
}
bool UIPanelManagerBase::CheckIsMainSceneAndOnlyMainCityUI() const {
  // Since a panel stands in the stack just once, at most two entries with both of these open
  // leaves no room for another.
  return isInCity && isInCity() && stackPanelList.size() <= 2 && IsPanelOpen(UIPanelDefine::SceneUIPanelCity) &&
         IsPanelOpen(UIPanelDefine::MainCityPanel);
}
// Runs the last steps of all panels before destroying the first, so a step can still reach another
// panel's object. The map is emptied beforehand, and releasing_ keeps those steps from loading
// panels anew.
void UIPanelManagerBase::ReleasePanelMap() {
  releasing_ = true;
  auto all = std::exchange(panelMap, {});
  for (auto& [path, panel] : all)
    if (panel) panel->Release();
  for (auto& [path, panel] : all)
    if (panel) Destroy(&panel->Owner());
  stackPanelList.clear();
  releasing_ = false;
  UpdateShared();
}

namespace {
using Gates = std::map<std::string, int, std::less<>>;
Gates& FunctionGates() {
  static Gates gates;
  return gates;
}
Gates& ClubGates() {
  static Gates gates;
  return gates;
}
// A path without a gate counts as open, and so does every path while the hook isn't installed. The
// path is compared as it stands: numbers or an other id in it won't find the gate.
bool IsOpen(const Gates& functions, const Hook<bool(int)>& isOpen, const std::string& path, bool showOpenTip, auto& why) {
  auto function = functions.find(path);
  if (function == functions.end() || !isOpen || isOpen(function->second)) return true;
  if (showOpenTip) MUtils::ShowNoticeWithoutCancel(why(function->second));
  return false;
}
}  // namespace

bool EnterGate(const char* panel, int function) { return FunctionGates().emplace(panel, function).second; }
bool EnterClubGate(const char* panel, int clubFunction) { return ClubGates().emplace(panel, clubFunction).second; }

bool UIPanelManagerBase::IsPanelFunctionOpen(const std::string& path, bool showOpenTip) {
  return IsOpen(FunctionGates(), isFunctionOpen, path, showOpenTip, whyClosed);
}
// Unlike the other gates, these count as closed while the hook isn't installed, even for a path
// without a gate.
bool UIPanelManagerBase::IsClubPanelFunctionOpen(const std::string& path, bool showOpenTip) {
  if (!isClubFunctionOpen) {
    Log::Error("There is no club data to work");
    return false;
  }
  auto why = [](int function) {
    auto row = ClubFunctionTemplateVODataCenter::GetTemplateVO(function, true);
    return row ? NorvikLocalization::Get(row->clickTips) : "";
  };
  return IsOpen(ClubGates(), isClubFunctionOpen, path, showOpenTip, why);
}
bool UIPanelManagerBase::IsClubPanel(const std::string& path) { return ClubGates().contains(path); }

void UIPanelManagerGlobal::OnCreate() {
  instance = this;
  if (goTestDown) goTestDown->SetActive(false);
}
void UIPanelManagerGlobal::ClickDownload() {
  // A reference, so the switch changes the downloads' own flag. The label names what the next
  // touch will do.
  bool& isStopped = DownloadCondition::isStopDownload;
  isStopped = !isStopped;
  if (lblTestDown) lblTestDown->SetText(isStopped ? "GO ON" : "PAUSE");
}
void UIPanelManagerGlobal::Release() {
  if (instance) instance->ReleasePanelMap();
}
SceneObject* UIPanelManagerGlobal::GetSystemBroadCastRoot() {
  // The object is found again by this name, so both uses must be spelled alike, or each call would
  // create another root.
  auto* root = Owner().Child("SystemBroadCactRoot");
  return root ? root : SceneObject::Create("SystemBroadCactRoot", &Owner());
}
void UIPanelManagerLocal::OnCreate() { instance = this; }
void UIPanelManagerLocal::Release() {
  if (instance) instance->ReleasePanelMap();
}
void UIPanelManagerLocal::SetUIActive(bool active) {
  // With a _root just the panels' parent is switched, and the manager's own object stays active.
  if (instance) (instance->_root ? *instance->_root : instance->Owner()).SetActive(active);
}

// What the panels share.

COMPONENT(UIBlackPanel, Component, OnClick);

void UIBlackPanel::OnCreate() {
  instance = this;
  auto* dark = Owner().GetOrAdd<Sprite>();
  dark->spriteName = "white";
  dark->color = {0, 0, 0, 0.6f};
  dark->anchor = "left 0, top 0, right 0, bottom 0";
  Owner().GetOrAdd<Touchable>();
  // Panels may already be open when the background is created.
  Follow();
}
void UIBlackPanel::ShowWithPanel(Panel* panel) {
  if (!instance) return;
  instance->targetPanel_ = panel;
  auto& own = *instance->Owner().GetOrAdd<Panel>();
  // Without a panel there is no target either, so a tap on the background closes nothing.
  own.depth = panel ? panel->depth : 300;
  own.shown = panel ? panel->shown - 1 : 0;  // over all that lies below the panel
  instance->Owner().SetActive(true);
}
void UIBlackPanel::Hide() {
  if (instance) instance->Owner().SetActive(false);
}
void UIBlackPanel::OnClick() {
  if (!targetPanel_) return;
  // CloseClick rather than ClosePanel, so that the panel shrinks first and its own override is
  // respected.
  if (auto* panel = targetPanel_->Owner().Get<UIPanelCtrlBase>()) panel->CloseClick();
}
void UIBlackPanel::Follow() {
  auto* top = UIPanelManagerBase::Topmost([](auto& one) { return one.useBlackBg; });
  top ? ShowWithPanel(top->panel()) : Hide();
}
