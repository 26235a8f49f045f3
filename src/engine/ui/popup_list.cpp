/*
 * Runs a field that opens a list of choices. Open builds the list from clones of `list` and
 * `choice`; a touch on a line reaches Choose through PopupChoice, and one beside the list reaches
 * Close through BesidePopupList. `open_` holds the whole built tree and also tells whether the
 * list is open.
 */
#include "engine/ui/popup_list.h"

COMPONENT(PopupList, Component, OnClick, Choose);

namespace {
// Covers the screen around an open list. Touching it closes the list.
class BesidePopupList : public Component {
 public:
  Handle<PopupList> of;
  void OnClick() {
    if (of) of->Close();
  }
};
COMPONENT(BesidePopupList, Component, OnClick);
class PopupChoice : public Component {
 public:
  Handle<PopupList> of;
  int index = 0;
  void OnClick() {
    if (of) of->Choose(index);
  }
};
COMPONENT(PopupChoice, Component, OnClick);
}  // namespace

void PopupList::OnCreate() {
  Owner().GetOrAdd<Touchable>();
  // This background is only the pattern that Open clones, so it stays hidden itself.
  list->Owner().SetActive(false);
  Show();
}
void PopupList::SetItems(std::vector<std::string> texts, int chosen) {
  // An open list would still show the old items.
  Close();
  items = std::move(texts);
  value = chosen;
  Show();
}
void PopupList::Show() { label->SetText(value >= 0 && value < static_cast<int>(items.size()) ? items[value] : ""); }
void PopupList::Choose(int index) {
  Close();
  // The list closes in any case, but only a valid new index is stored and reported.
  if (index < 0 || index >= static_cast<int>(items.size()) || index == value) return;
  value = index;
  Show();
  if (changed) changed(value);
  if (!calls.empty()) CallAbove(*this, calls, Store(value));
}
void PopupList::Close() {
  // `open_` is emptied first, so a Close set off by the steps below finds nothing left to do.
  auto open = std::exchange(open_, nullptr);
  if (open) {
    open->SetActive(false);
    Destroy(open.Get());
  }
}

void PopupList::Open() {
  if (open_ || items.empty()) return;
  auto* line = choice->Owner().Get<Widget>();
  constexpr int margin = 10;
  // With lines of 40, 9 items and a limit of 6, the height is 240, and the half line makes it 260.
  int count = static_cast<int>(items.size()), height = line->height * std::min(count, mostLines);
  if (count > mostLines) height += line->height / 2;  // half of the next line shows that there are more

  // The open list lies above everything in the outermost panel, so that no other list clips it.
  auto* screen = Owner().GetInParents<Panel>();
  for (auto* at = Owner().Parent(); at; at = at->Parent())
    if (auto* panel = at->Get<Panel>()) screen = panel;
  open_ = SceneObject::Create("open list", screen ? &screen->Owner() : Owner().Parent(), true);
  open_->Add<Panel>()->depth = screen ? screen->depth + 1 : 0;
  auto* beside = open_->Add<Widget>();
  beside->anchor = "left 0, right 0, top 0, bottom 0";
  open_->Add<Touchable>();
  open_->Add<BesidePopupList>()->of = this;

  auto* ground = list->Owner().Clone(open_)->Get<Sprite>();
  ground->Owner().SetActive(true);
  ground->SetSize(line->width + 2 * margin, height + 2 * margin);
  ground->Owner().GetOrAdd<Touchable>();
  auto field = Owner().Get<Widget>() ? Owner().Get<Widget>()->WorldRect() : label->WorldRect();
  // `under` is the centre of a list that hangs from the field's lower edge. With that edge at -200
  // and a list 260 high, the list ends at -460, which fits a screen 1000 high (-500) but not one
  // of 900 (-450).
  float half = static_cast<float>(ground->height) / 2, under = field.bottom - half;
  bool fits = under - half >= -Screen::Size().y / 2;
  ground->Owner().SetWorldPosition({field.Center().x, fits ? under : field.top + half, 0});

  auto* view = SceneObject::Create("view", &ground->Owner());
  auto* clip = view->Add<Panel>();
  clip->clipWidth = line->width;
  clip->clipHeight = height;
  view->Add<ScrollView>();
  for (int i = 0; i < count; ++i) {
    auto* made = choice->Owner().Clone(view);
    // Positions count from the view's middle: at a height of 240 and lines of 40, the first is at
    // 100 and the next at 60.
    made->position = {0, static_cast<float>(height - line->height) / 2 - static_cast<float>(i * line->height), 0};
    if (auto* text = made->GetBelow<Label>()) text->SetText(items[i]);
    // Only the chosen line keeps its sprite, which sets it apart.
    if (auto* sprite = made->Get<Sprite>(); sprite && i != value) sprite->spriteName.clear();
    auto* chooses = made->Add<PopupChoice>();
    chooses->of = this;
    chooses->index = i;
    made->SetActive(true);
  }
  open_->SetActive(true);
}
