/*
 * Turns what is published under a key into a dot that is lit or dark. The base class listens for
 * two things, news of its key and the closing of panels, and each class's own HandleRedPoint
 * judges the payload: nothing, a count with or without ids, or the server's list of points. Dots
 * on list entries also look at each step whether their entry now shows something else.
 */
#include "ui/red_dots.h"

#include "core/text.h"

COMPONENT(UIRedPointBase, Component);
COMPONENT(UIRedPoint, UIRedPointBase);
COMPONENT(UIRedPointServer, UIRedPointBase);
COMPONENT(UIRedPointServerCondition, UIRedPointBase);
COMPONENT(UIRedPointServerDetail, UIRedPointServerCondition);
COMPONENT(UIRedPointServerActivity, UIRedPointBase);
COMPONENT(UIRedPointList, Component);
COMPONENT(UIRedPointListContains, UIRedPointList);
COMPONENT(UIRedPointOfItem, UIRedPointBase);

namespace {
bool IsCount(const Args& paras) { return paras.Has<int64_t>(0); }
// Gives an empty list when the payload is empty, a count or a null list, so callers can loop
// without checks.
const std::vector<RedPointInfo>& PointsOf(const Args& paras) {
  static const std::vector<RedPointInfo> none;
  auto points = paras.Has<RedPointInfos>(0) ? paras.Get<RedPointInfos>(0) : nullptr;  // the manager keeps them alive
  return points ? *points : none;
}
}  // namespace

void UIRedPointBase::OnCreate() {
  Show(false);
  if (isEnabled) Register();
}
void UIRedPointBase::Register() {
  if (eventkey.empty()) return;
  // Registering twice would leave two listeners for one dot, so an earlier registration is dropped
  // first.
  UnRegister();
  RedPointManager::panelCloseDelegate.push_back(Bound(this, &UIRedPointBase::OnPanelClose));
  RedPointManager::eventDispatcher.RegisterEvent(eventkey, Bound(this, &UIRedPointBase::HandleRedPoint));
}
void UIRedPointBase::UnRegister() {
  std::erase(RedPointManager::panelCloseDelegate, Bound(this, &UIRedPointBase::OnPanelClose));
  // This looks under the present eventkey, so it must run before the key is changed; otherwise the
  // dot would go on following the old one.
  RedPointManager::eventDispatcher.UnRegisterEvent(eventkey, Bound(this, &UIRedPointBase::HandleRedPoint));
}
void UIRedPointBase::OnPanelClose(const Args& paras) {
  if (!panelName.empty() && paras.Get<std::string>(0) == panelName) Show(false);
}

void UIRedPoint::HandleRedPoint(const Args& paras) {
  if (paras.empty())
    Show(false);
  else if (IsCount(paras))
    Show(paras.Get<int64_t>(0) >= 1 && RedPointManager::IsShowRedPoint());
}
void UIRedPointServer::HandleRedPoint(const Args& paras) {
  auto& points = PointsOf(paras);
  // Of the server's points just the first one decides here; classes that care about parameters
  // search the whole list.
  int64_t light = IsCount(paras) ? paras.Get<int64_t>(0) : points.empty() ? 0 : points[0].isLight;
  bool lit = IsCount(paras) ? light >= 1 : light == 1;
  if (eventkey == "ClubRedPoint") Log::Info(eventkey);
  if (eventkey == "GOLDMETALLURGY" && !paras.empty()) Log::Info(Str(eventkey, ":", light));
  Show(lit && RedPointManager::IsShowRedPoint());
}

const RedPointInfo* UIRedPointServerCondition::FindPoint(const Args& paras) const {
  for (auto& point : PointsOf(paras))
    if (point.Params() == std::array{param1, param2, param3, param4, param5}) return &point;
  return nullptr;
}
void UIRedPointServerCondition::HandleRedPoint(const Args& paras) {
  if (IsCount(paras)) return Show(paras.Get<int64_t>(0) >= 1);
  auto* point = FindPoint(paras);
  Show(point && point->isLight == 1 && RedPointManager::IsShowRedPoint());
}
void UIRedPointServerDetail::HandleRedPoint(const Args& paras) {
  // Being in the list is enough here; isLight isn't looked at.
  if (canHandleRedPoint) Show(FindPoint(paras));
}
void UIRedPointServerActivity::HandleRedPoint(const Args& paras) {
  auto& points = PointsOf(paras);
  // The callback may replace activityIDs, so it has to run before the search below reads them.
  if (!points.empty() && mUpdateDataCallback) mUpdateDataCallback();
  Show(std::any_of(points.begin(), points.end(), [&](auto& point) {
    return point.isLight == 1 && std::find(activityIDs.begin(), activityIDs.end(), point.param1) != activityIDs.end();
  }));
}

void UIRedPointListContains::HandleRedPoint(const Args& paras) {
  if (paras.empty()) return redPointImage->SetActive(false);
  // Other payloads leave the dot alone. A bare count passes, but with no ids it puts the dot out.
  if (!IsCount(paras) || (paras.size() > 1 && !paras.Has<std::vector<int64_t>>(1))) return;
  auto ids = paras.size() > 1 ? paras.Get<std::vector<int64_t>>(1) : std::vector<int64_t>();
  // With a count of 2 and the ids 7 and 9, a containId of 9 is lit and one of 5 is dark.
  redPointImage->SetActive(paras.Get<int64_t>(0) >= 1 && std::ranges::count(ids, int64_t{containId}) > 0);
}

void UIRedPointOfItem::Step() {
  // An entry can come to show another item without any news of the key, so the last payload is
  // judged again for the new item.
  if (shown_ != Shown()) HandleRedPoint(RedPointManager::eventDispatcher.GetData(eventkey));
}
void UIRedPointOfItem::HandleRedPoint(const Args& paras) {
  // Remembered even if the dot stays dark, or Step would judge the same payload again in each
  // frame.
  shown_ = Shown();
  auto about = paras.Has<std::vector<int64_t>>(1) ? paras.Get<std::vector<int64_t>>(1) : std::vector<int64_t>();
  Show(shown_ != 0 && std::ranges::count(about, shown_) > 0);
}
