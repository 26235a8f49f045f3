/*
 * Turns the widgets that are on the screen into a list of rectangles in drawing order, and
 * searches it for buttons, pictures and texts that a player can't use or read. A Looker serves for
 * one look: its constructor fills seen_ and picks the first widget worth checking, and Look() or
 * Places() walk on from there. What covers a widget is looked for among the later entries of
 * seen_, so that list must keep the drawing order. Watch() repeats Look() every few frames and
 * logs the faults that stay in place.
 */
#include "ui/sight.h"

#include <set>

#include "engine/ui/looks.h"
#include "ui/panel.h"
#include "ui/super_grid.h"
#include "ui/text_effects.h"

namespace {
using Rect = Widget::Rect;
constexpr float leastLetters = 16;  // units; on a phone in the hand a millimetre
constexpr float slack = 3;          // units that nobody sees
constexpr float leastAlpha = 0.3f;

// The overlap of two rectangles. If they lie apart, its width or height comes out negative, which
// Area() counts as 0.
Rect Shared(const Rect& a, const Rect& b) {
  return {std::max(a.left, b.left), std::max(a.bottom, b.bottom), std::min(a.right, b.right), std::min(a.top, b.top)};
}
// Each side is held at 0 on its own, since two negative sides would multiply to a positive area.
float Area(const Rect& rect) { return std::max(0.f, rect.Width()) * std::max(0.f, rect.Height()); }
// Each edge may fall short by the slack: a picture that begins at 2 still covers a part that
// begins at 0, one that begins at 4 doesn't.
bool Covers(const Rect& all, const Rect& part) {
  return all.left <= part.left + slack && all.right >= part.right - slack && all.bottom <= part.bottom + slack &&
         all.top >= part.top - slack;
}
Rect OnScreen(const Rect& local, const glm::mat4& toUi) {
  glm::vec2 a(toUi * glm::vec4(local.left, local.bottom, 0, 1)), b(toUi * glm::vec4(local.right, local.top, 0, 1));
  // A negative scale swaps the corners, so they are sorted again.
  auto low = glm::min(a, b), high = glm::max(a, b);
  return {low.x, low.y, high.x, high.y};
}
bool IsBelow(const SceneObject* one, const SceneObject* other) {
  while (one && one != other) one = one->Parent();
  return one != nullptr;
}

// Something that is drawn, and where.
struct Seen {
  const PlacedWidget* placed;
  Rect whole, clipped;
  bool isPicture;  // hides what lies under it
  SceneObject& Object() const { return placed->widget->Owner(); }
};
bool IsPicture(const PlacedWidget& placed) {
  // A fainter picture lets what lies under it show through, so it hides nothing.
  if (placed.alpha < 0.6f) return false;
  auto* sprite = dynamic_cast<Sprite*>(placed.widget);
  auto* picture = dynamic_cast<Picture*>(placed.widget);
  return (sprite && !sprite->spriteName.empty()) || (picture && !picture->pictureName.empty());
}

// A text as it is printed within its label.
Rect Printed(const Label& label) {
  auto room = label.LocalRect();
  auto size = label.PrintedSize();
  auto at = glm::vec2(room.left, room.bottom) + (glm::vec2(room.Width(), room.Height()) - size) * Fraction(label.alignment);
  return {at.x, at.y, at.x + size.x, at.y + size.y};
}

// Finds a key that stands where its text belongs (Function_Hero, secStoneInterface43), or a place like {0} that nothing has
// filled.
std::string KeyIn(const std::string& text) {
  auto isWord = [](char c) { return std::isalnum(static_cast<unsigned char>(c)) || c == '_'; };
  for (size_t at = 0; at < text.size();) {
    // Only a digit after the brace makes it a place to fill. Of {12} the first three characters
    // are returned, which is enough to report it.
    if (text[at] == '{' && at + 2 < text.size() && std::isdigit(static_cast<unsigned char>(text[at + 1])))
      return text.substr(at, 3);
    size_t end = at;
    while (end < text.size() && isWord(text[end])) ++end;
    auto word = text.substr(at, end - at);
    auto line = word.find('_');
    // The underscore must stand inside a word that begins with a letter: Function_Hero counts, but
    // _Hero, Hero_ and 5_a don't.
    bool isJoined = line != word.npos && line > 0 && line + 1 < word.size() && std::isalpha(static_cast<unsigned char>(word[0]));
    // Without an underscore, only a text that is a single word is suspected: more than 8
    // characters, a small letter first, a capital somewhere and a digit last.
    bool isNumbered = word.size() == text.size() && word.size() > 8 && std::islower(static_cast<unsigned char>(word[0])) &&
                      std::isdigit(static_cast<unsigned char>(word.back())) &&
                      std::any_of(word.begin(), word.end(), [](unsigned char c) { return std::isupper(c); });
    if (isJoined || isNumbered) return word;
    // At a character that belongs to no word, end equals at, and the step of one keeps the loop
    // from standing still.
    at = std::max(end, at + 1);
  }
  return "";
}

class Looker {
 public:
  // The entries of seen_ point into order_, which is a reference and not a copy, so a Looker
  // mustn't be used after that list has changed.
  Looker() : order_(WidgetsInOrder()) {
    auto half = Screen::Size() / 2.f;
    screen_ = {-half.x, -half.y, half.x, half.y};
    for (auto& placed : order_) {
      auto whole = OnScreen(placed.widget->LocalRect(), placed.toUi);
      seen_.push_back({&placed, whole, Shared(whole, Shared(placed.clip, screen_)), IsPicture(placed)});
    }
    // Widgets below a full-screen cover that takes all touches, such as a dark background or another screen, aren't
    // checked.
    for (size_t i = seen_.size(); i-- > 0 && first_ == 0;)
      if (IsCurtain(seen_[i])) first_ = i;
  }

  std::vector<Sight::Place> Places() const {
    std::vector<Sight::Place> places;
    // The touch test drops the buttons where a tap in the middle would reach something else.
    for (auto& shown : Buttons(true))
      if (IsHit(Looks::TouchedAt(Screen::ToPixel(shown.at), order_), *shown.object))
        places.push_back({PathOf(*shown.object), shown.at});
    return places;
  }
  std::vector<Sight::Fault> Look() {
    LookAtButtons();
    LookAtPictures();
    LookAtTexts();
    return std::move(faults_);
  }

 private:
  // The nearest object with a UIPanelCtrlBase, from this one upwards. If there is none, the
  // outermost Panel that isn't a scroll view, and failing that the object itself.
  SceneObject& ScreenOf(SceneObject& object) const {
    auto* at = &object;
    for (auto* above = at; above; above = above->Parent()) {
      if (above->Get<UIPanelCtrlBase>()) return *above;
      if (above->Get<Panel>() && !above->Get<ScrollView>()) at = above;
    }
    return *at;
  }
  // Something that covers the screen and blocks touches. It needn't be drawn: a plain widget
  // counts as well, unless it carries a ScrollView.
  bool IsCurtain(const Seen& seen) const {
    auto* touchable = seen.Object().Get<Touchable>();
    if (!touchable || !touchable->Running() || !touchable->blocks || !Covers(seen.clipped, screen_)) return false;
    bool isSeen = dynamic_cast<Sprite*>(seen.placed->widget) || dynamic_cast<Picture*>(seen.placed->widget);
    return isSeen || !seen.Object().Get<ScrollView>();
  }
  // Whether a picture that is drawn later covers it.
  bool IsHidden(size_t index, const Rect& rect) const {
    // A single picture has to cover the whole rectangle; two that cover one half each don't hide
    // it.
    for (size_t i = index + 1; i < seen_.size(); ++i)
      if (seen_[i].isPicture && Covers(seen_[i].clipped, rect)) return true;
    return false;
  }

  // An object without a name is called by its class, an item of a list *.
  static std::string NameOf(const SceneObject& object) {
    if (object.name.empty()) return object.Components().empty() ? "" : object.Components().front()->Class().name;
    // A grid names its cells by the index of their item, so the same fault in many items of a list
    // gives one and the same path.
    return object.name.find_first_not_of("0123456789") == object.name.npos ? "*" : object.name;
  }
  // The panel's id and the names below it.
  Sight::Path PathOf(SceneObject& object) const {
    auto& screen = ScreenOf(object);
    auto* panel = screen.Get<UIPanelCtrlBase>();
    std::string names;
    for (auto* at = &object; at != &screen && at; at = at->Parent())
      if (at == &object || !at->name.empty()) names = NameOf(*at) + (names.empty() ? "" : "/" + names);
    return {panel && !panel->_panelID.empty() ? panel->_panelID : screen.name, names};
  }
  void Tell(SceneObject& object, const std::string& what, const std::string& detail, glm::vec2 at) {
    // Rounded to whole units, so that Watch() can compare the places of two looks with ==.
    faults_.push_back({PathOf(object), what, detail, glm::round(at)});
  }

  // Whether a tap on the object does something, as on buttons, tabs and items of lists. An item with a `clicked` handler
  // counts even if its template forgot to make it touchable.
  static bool Acts(const SceneObject& object) {
    if (auto* item = object.Get<UISuperGridItemCtrl>(); item && item->Running() && item->clicked) return true;
    auto* touchable = object.Get<Touchable>();
    if (!touchable || !touchable->Running()) return false;
    for (auto& component : object.Components()) {
      if (!component->Running() || !component->Class().Find("OnClick")) continue;
      // A button that is switched off, or has neither a handler nor an operation to call, does
      // nothing.
      if (auto* button = dynamic_cast<Button*>(component.get()))
        if (!button->interactable || (!button->clicked && button->calls.empty())) continue;
      // Grid items inherit an OnClick that merely passes the click on to `clicked`. Without that
      // handler, an item counts only if its class brings an OnClick of its own.
      if (auto* item = dynamic_cast<UISuperGridItemCtrl*>(component.get()))
        if (!item->clicked && item->Class().Find("OnClick") == FindClass("UISuperGridItemCtrl")->Find("OnClick")) continue;
      return true;
    }
    return false;
  }
  struct Shown {
    SceneObject* object;
    Rect all;      // what is drawn of it
    size_t last;   // index in seen_ of its topmost widget
    glm::vec2 at;  // where a finger touches it
  };
  // Finds buttons by way of their widgets: each visible widget belongs to the nearest object from
  // it upwards that acts, so the picture and the label of one button make a single entry.
  std::vector<Shown> Buttons(bool alsoUnseen = false) const {  // alsoUnseen: invisible ones over pictures too
    std::vector<Shown> buttons;
    for (size_t i = first_; i < seen_.size(); ++i) {
      auto& seen = seen_[i];
      // The typeid is that of Widget itself, not of a class derived from it such as Sprite, so it
      // tells the widgets that only mark an area.
      bool isDrawn = seen.placed->alpha >= leastAlpha && typeid(*seen.placed->widget) != typeid(Widget);
      if ((!isDrawn && !(alsoUnseen && Acts(seen.Object()))) || Area(seen.clipped) == 0) continue;
      auto* object = &seen.Object();
      while (object && !Acts(*object)) object = object->Parent();
      if (!object) continue;
      auto known = std::ranges::find(buttons, object, &Shown::object);
      if (known == buttons.end()) known = buttons.insert(known, {object, seen.whole, i, {}});
      known->all = Join(known->all, seen.whole);
      // The index only grows in this loop, so the last one stored is the topmost.
      known->last = i;
    }
    for (auto& button : buttons) {
      auto* area = button.object->Get<Widget>();
      // The object's own widget decides, so that a child that sticks out doesn't shift the point.
      // The joined rectangle serves objects without a widget.
      button.at = (area ? area->WorldRect() : button.all).Center();
    }
    // Drops buttons whose middle is scrolled out of the clip or off the screen, where no finger
    // could touch them.
    std::erase_if(buttons, [&](auto& one) { return !Shared(screen_, seen_[one.last].placed->clip).Contains(one.at); });
    return buttons;
  }
  void LookAtButtons() {
    for (auto& shown : Buttons()) {
      auto& object = *shown.object;
      // A button with a handler of its own needs nobody above it to answer.
      if (auto* button = object.Get<Button>(); button && !button->clicked && !button->calls.empty() && !IsAnswered(*button))
        Tell(object, "calls what nobody above it does", button->calls, shown.at);
      auto touched = Looks::TouchedAt(Screen::ToPixel(shown.at), order_);
      bool isGround = Covers(shown.all, screen_);  // it can be touched anywhere
      // Told only if nothing explains it: neither a picture that hides the whole button nor one of
      // another screen over its middle.
      if (!isGround && !IsHit(touched, object) && !IsHidden(shown.last, shown.all) && !IsBehind(shown))
        Tell(object, "can't be touched", touched.empty() ? "nothing can" : NameOf(*touched.front()) + " lies over it", shown.at);
    }
  }
  // Whether another screen's picture lies over the place where a finger would touch the button.
  bool IsBehind(const Shown& shown) const {
    auto* screen = &ScreenOf(*shown.object);
    for (size_t i = shown.last + 1; i < seen_.size(); ++i)
      if (seen_[i].isPicture && seen_[i].clipped.Contains(shown.at) && &ScreenOf(seen_[i].Object()) != screen) return true;
    return false;
  }
  static bool IsHit(const std::vector<SceneObject*>& touched, const SceneObject& object) {
    // A hit on anything below the object counts too, such as the label on a button.
    return std::any_of(touched.begin(), touched.end(), [&](auto* one) { return IsBelow(one, &object); });
  }
  static bool IsAnswered(const Button& button) {
    // Begins at the button's own object, where another component may answer; only the button
    // itself is left out.
    for (auto* above = &button.Owner(); above; above = above->Parent())
      for (auto& component : above->Components())
        if (component.get() != &button && component->Class().Find(button.calls)) return true;
    return false;
  }

  // Whether the object lies outside its window: the nearest parent with a picture that is larger than a line.
  bool IsBesideWindow(const SceneObject& object, const Rect& at) const {
    // Both sizes must be exceeded: a row of 600 by 80 is passed over, and the search goes on to
    // the window of 800 by 600 around it. The first parent that is large enough decides alone.
    constexpr float width = 300, height = 150;
    for (auto* above = object.Parent(); above; above = above->Parent()) {
      auto ground = std::ranges::find_if(seen_, [above](auto& seen) { return seen.isPicture && &seen.Object() == above; });
      // However small an overlap is, it counts as inside.
      if (ground != seen_.end() && ground->whole.Width() > width && ground->whole.Height() > height)
        return Area(Shared(ground->whole, at)) == 0;
    }
    return false;
  }
  void LookAtPictures() {
    for (size_t i = first_; i < seen_.size(); ++i) {
      auto& seen = seen_[i];
      if (seen.isPicture && Area(seen.clipped) > 0 && !IsHidden(i, seen.clipped) && IsBesideWindow(seen.Object(), seen.whole))
        Tell(seen.Object(), "stands beside its window", "", seen.whole.Center());
    }
  }

  struct Text {
    size_t index;
    const Label* label;
    Rect at;  // of the letters
  };
  void LookAtTexts() {
    std::vector<Text> texts;
    for (size_t i = first_; i < seen_.size(); ++i) {
      auto* label = dynamic_cast<Label*>(seen_[i].placed->widget);
      if (!label || label->text.empty() || seen_[i].placed->alpha < leastAlpha || Area(seen_[i].clipped) == 0) continue;
      if (PathOf(label->Owner()).panel.ends_with("HornPanel")) continue;  // horn messages pass over everything
      auto at = OnScreen(Printed(*label), seen_[i].placed->toUi);
      auto& clip = seen_[i].placed->clip;
      // A text that shows less than half of itself within its clip is taken as scrolled out, and
      // like a covered one it isn't judged.
      if (Area(Shared(at, clip)) < Area(at) / 2 || IsHidden(i, Shared(at, clip))) continue;
      texts.push_back({i, label, at});
    }
    for (auto& text : texts) LookAt(text);
    // The texts are in drawing order, so the first of each pair is the lower one.
    for (size_t i = 0; i < texts.size(); ++i)
      for (size_t j = i + 1; j < texts.size(); ++j) Compare(texts[i], texts[j]);
  }
  void LookAt(const Text& text) {
    auto& label = *text.label;
    auto& placed = *seen_[text.index].placed;
    auto quoted = Str('"', label.text.substr(0, 60), '"');
    auto [size, areCut] = Looks::LettersOf(label);
    // The length of the matrix's second column is the vertical scale: letters of 20 at a scale of
    // 0.5 count as 10 units, which is less than the 16 required.
    float letters = size * glm::length(glm::vec2(placed.toUi[1]));
    if (letters < leastLetters)
      Tell(label.Owner(), "is too small to read", Str(std::lround(letters), " units: ", quoted), text.at.Center());
    if (areCut && label.caret < 0) Tell(label.Owner(), "is cut", quoted, text.at.Center());
    // A text in a clip smaller than the screen, as in a scrolled list, may run past the edge and
    // isn't told.
    if (!Covers(screen_, text.at) && Covers(placed.clip, screen_))
      Tell(label.Owner(), "leaves the screen", quoted, text.at.Center());
    if (Area(text.at) > 0 && IsBesideWindow(label.Owner(), text.at))
      Tell(label.Owner(), "stands beside its window", quoted, text.at.Center());
    if (auto key = label.markup ? KeyIn(label.text) : ""; !key.empty())
      Tell(label.Owner(), "shows a key", quoted, text.at.Center());
  }
  void Compare(const Text& below, const Text& above) {
    for (auto* text : {&below, &above})
      if (PathOf(text->label->Owner()).panel == "BattleTips") return;  // numbers of hits rise over everything and are gone
    auto seen = [&](const Text& text) { return Shared(text.at, seen_[text.index].placed->clip); };
    auto shared = Shared(seen(below), seen(above));
    // Texts may touch a little: the overlap must reach 6 units each way and 12% of the smaller
    // text. For areas of 2000 and 6000 that is 240, so an overlap of 50 by 6 is told and one of 30
    // by 6 isn't.
    if (shared.Width() < 2 * slack || shared.Height() < 2 * slack ||
        Area(shared) < 0.12f * std::min(Area(below.at), Area(above.at)))
      return;
    for (size_t i = below.index + 1; i < above.index; ++i)
      if (seen_[i].isPicture && Covers(seen_[i].clipped, shared)) return;  // a picture between the two texts
    Tell(below.label->Owner(), "lies under another text",
         Str('"', below.label->text.substr(0, 40), "\" under \"", above.label->text.substr(0, 40), '"'), shared.Center());
  }

  const std::vector<PlacedWidget>& order_;
  Rect screen_;
  std::vector<Seen> seen_;
  size_t first_ = 0;  // the first widget in seen_ that is checked
  std::vector<Sight::Fault> faults_;
};

// What has to outlast a single look. Nothing is taken out of `told`, so a line is logged once
// while the program runs; `before` is replaced by each look.
struct Watcher {
  std::set<std::string> told;
  std::map<std::string, glm::vec2> before;  // what the last look found, and where
  int wait = 0;
};
Watcher watcher;
}  // namespace

// Also the key under which Watch() remembers a fault. The detail stays out of it, so a text that
// changes, such as a countdown, doesn't make a new fault each time.
std::string Sight::Fault::Line() const { return Str(path.panel, ' ', path.element, ' ', what); }

std::vector<Sight::Fault> Sight::Look() { return Looker().Look(); }
std::vector<Sight::Place> Sight::Places() { return Looker().Places(); }

void Sight::Watch() {
  constexpr int frames = 12;  // between two looks
  ++watcher.wait;
  if (watcher.wait < frames) return;
  // The counter isn't set back here, so the first frame after the fade looks at once.
  if (auto* fade = Scene::FindComponent<UIFadeInCtrl>(); fade && fade->Running()) return;  // buttons are only half visible
  watcher.wait = 0;
  std::map<std::string, glm::vec2> now;
  for (auto& fault : Look()) {
    auto line = fault.Line();
    // Several faults may share a line, as items of a list do. emplace keeps the place of the
    // first.
    now.emplace(line, fault.at);
    auto before = watcher.before.find(line);
    bool stands = before != watcher.before.end() && before->second == fault.at;  // what moves isn't a fault but passes by
    if (!stands || watcher.told.contains(line)) continue;
    watcher.told.insert(line);
    Log::Error(Str("on the screen: ", line, " (", fault.detail, ")"));
  }
  watcher.before = std::move(now);
}
