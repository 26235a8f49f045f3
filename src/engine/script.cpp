#include "engine/script.h"

#include <charconv>
#include <filesystem>
#include <set>
#include <sstream>

#include "engine/clock.h"
#include "engine/files.h"
#include "engine/fingers.h"
#include "engine/input.h"
#include "engine/screen.h"
#include "engine/ui/widgets.h"

namespace {
constexpr double patience = 30;  // seconds after which an action that still waits has failed
constexpr std::string_view actions[] = {"wait",       "open", "press",   "click", "may-click", "type", "expect",
                                        "expect-not", "shot", "seconds", "log",   "play",      "back", "drag",
                                        "drop",       "tap",  "host",    "pinch", "insist"};

// The text without its markup.
std::string Shown(std::string text) {
  static const std::set<std::string_view> words = {"-", "b", "i", "u", "s", "c", "sub", "sup"};
  auto isTag = [](std::string_view tag) {
    if (tag.starts_with('/')) tag.remove_prefix(1);
    bool isNumber = tag.find_first_not_of("0123456789abcdefABCDEF") == tag.npos;
    return words.contains(tag) || (isNumber && (tag.size() == 2 || tag.size() == 6 || tag.size() == 8));
  };
  for (size_t at = 0; (at = text.find('[', at)) != text.npos;) {
    auto end = text.find(']', at);
    if (end != text.npos && isTag(std::string_view(text).substr(at + 1, end - at - 1)))
      text.erase(at, end - at + 1);
    else
      ++at;
  }
  return text;
}
std::vector<std::pair<std::string, std::string>> TextsBelow(const SceneObject& object) {
  std::vector<std::pair<std::string, std::string>> texts;
  auto* own = object.Get<Label>();  // labels below another one belong to its caption
  for (auto* label : own ? std::vector{own} : object.AllBelow<Label>())
    if (label->Running() && !label->text.empty()) texts.emplace_back(label->Owner().name, Shown(label->text));
  return texts;
}

// Three ways in which a name in a path can mean an object, the most reliable first: its own name, the operation that a tap on it
// calls, its text.
bool IsNamed(const SceneObject& object, std::string_view name) { return object.name == name; }
bool IsCalling(const SceneObject& object, std::string_view name) {
  for (auto& component : object.Components())
    if (auto* calls = component->Class().FindSetting("calls"); calls && component->Class().name != "EnterKey")
      if (*static_cast<const std::string*>(calls->In(*component)) == name) return true;
  return false;
}
// The innermost touchable object that shows this text.
SceneObject* Saying(const SceneObject& from, std::string_view text) {
  for (auto* label : from.AllBelow<Label>())
    if (label->Running() && Shown(label->text) == text)
      if (auto* touchable = label->Owner().GetInParents<Touchable>()) return &touchable->Owner();
  return nullptr;
}

// The object below `from` that the name means; of several, the nearest visible one.
SceneObject* Find(SceneObject* from, std::string_view name, bool (*isMeant)(const SceneObject&, std::string_view)) {
  std::vector<SceneObject*> level{from};
  SceneObject* found = nullptr;
  while (!level.empty() && !(found && found->Active())) {
    std::vector<SceneObject*> next;
    for (auto* at : level)
      for (auto& child : at->Children()) {
        if ((!found || (child->Active() && !found->Active())) && isMeant(*child, name)) found = child.get();
        next.push_back(child.get());
      }
    level = std::move(next);
  }
  return found;
}
// A number means a place among the visible touchable children, such as the tabs of a strip.
SceneObject* Counted(SceneObject* from, std::string_view name) {
  size_t number = 0;
  if (std::from_chars(name.data(), name.data() + name.size(), number).ptr != name.data() + name.size()) return nullptr;
  for (auto& child : from->Children()) {
    if (!child->Active() || !child->Get<Touchable>()) continue;
    if (number == 0) return child.get();
    --number;
  }
  return nullptr;
}
SceneObject* Below(SceneObject* object, std::string_view names) {
  while (object && !names.empty()) {
    auto name = names.substr(0, names.find('/'));
    names.remove_prefix(std::min(names.size(), name.size() + 1));
    auto* found = Find(object, name, IsNamed);
    if (!found) found = Counted(object, name);
    if (!found) found = Find(object, name, IsCalling);
    if (!found) found = Saying(*object, name);
    object = found;
  }
  return object;
}

SceneObject* FindPath(const std::string& path) {
  for (auto& [id, panel] : Script::shownPanels())
    for (auto& name : {id, id.substr(id.find('/') + 1)})
      if ((path + "/").starts_with(name + "/"))
        return Below(panel, std::string_view(path).substr(std::min(path.size(), name.size() + 1)));
  return nullptr;
}

// Lists the open panels and the texts of the topmost one, for error messages.
std::string Seen() {
  if (Script::shownPanels().empty()) return "no panel is open";
  auto shown = Script::shownPanels();
  std::string seen = "open are";
  for (auto& [id, panel] : shown) seen += " " + id;
  seen += "; " + shown[0].first + " shows";
  auto texts = TextsBelow(*shown[0].second);
  for (auto& [name, text] : texts) seen += (name.empty() ? " \"" : " " + name + " \"") + text + "\"";
  return texts.empty() ? seen + " no text" : seen;
}

glm::vec2 PlaceIn(const std::string& text) {
  glm::vec2 place(0);
  char comma = 0;
  std::istringstream(text) >> place.x >> comma >> place.y;
  return place;
}
Value ToArgument(const std::string& text) {
  int64_t number = 0;
  auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
  return text.empty() ? Value() : error == std::errc() && end == text.data() + text.size() ? Store(number) : Store(text);
}
}  // namespace

Script::Script(const std::string& file) : file_(std::filesystem::path(file).filename()) { Read(file, 0); }

void Script::Read(const std::string& file, int depth) {
  auto text = Files::Read(file);
  auto fault = [&](auto... why) {
    Log::Error(Str(file, why...));
    sound_ = false;
  };
  if (!text) fault(": there is no such script");
  std::istringstream in(text.value_or(""));
  std::string written;
  for (int number = 1; std::getline(in, written); ++number) {
    Line line{number, "", "", ""};
    std::istringstream words(written);
    if (!(words >> line.action) || line.action[0] == '#') continue;
    if (std::find(std::begin(actions), std::end(actions), line.action) == std::end(actions))
      fault(":", number, ": there is no action ", line.action);
    words >> line.path >> std::ws;
    std::getline(words, line.text);
    // The text of a button can contain spaces.
    if (line.action.ends_with("click") && !line.text.empty()) line.path += " " + std::exchange(line.text, "");
    if (line.action == "play" && depth < 8)
      Read(std::filesystem::path(file).parent_path() / line.path, depth + 1);
    else
      lines_.push_back(std::move(line));
  }
}

static bool IsThere(const std::string& path) {
  auto* object = FindPath(path);
  return object && object->Active();
}

Script::State Script::Step() {
  if (!sound_) return State::Failed;
  if (at_ == lines_.size()) return State::Done;
  watchPanels();
  bool isAgain = !again_.empty();
  auto line = isAgain ? again_.front() : lines_[at_];
  if (since_ < 0) since_ = Clock::RealTime();
  // A message about a refused request is open, and the action would touch the message instead of the panel below. So the message
  // is closed first.
  if (!refusal_.empty() && !isAgain && !begun_ && told_ == 0 && (line.action == "tap" || line.action == "back"))
    if (IsThere(refusal_)) {
      ++told_;
      again_.push_back({-1, "click", refusal_, ""});
      since_ = -1;
      return State::Runs;
    }
  auto why = Try(line);
  if (!refusal_.empty() && Insist(why.empty())) return State::Runs;
  if (why.empty()) {
    ++at_;
    since_ = -1;
  } else if (line.action != "seconds" && Clock::RealTime() - since_ > patience) {
    Log::Error(Str(file_, ":", line.number, ": ", line.action, " ", line.path, line.text.empty() ? "" : " ", line.text, ": ", why,
                   "\n  ", Seen()));
    return State::Failed;
  }
  return State::Runs;
}

// Repeats touches after a refused request. True: it is still doing so.
bool Script::Insist(bool isDone) {
  constexpr double soon = 1.5, patient = 9;
  constexpr size_t most = 5, manyRefusals = 12;
  constexpr std::string_view touching[] = {"click", "may-click", "tap", "press", "type", "drag", "drop", "back"};
  double waited = Clock::RealTime() - since_;
  if (!again_.empty()) {
    if (!isDone && (waited < soon || again_.front().action == "seconds")) return true;
    bool wasBox = again_.front().number == 0;
    again_.pop_front();
    if (wasBox) TouchAgain(1, true);
  } else if (isDone) {
    tries_ = told_ = 0;
    if (std::ranges::count(touching, lines_[at_].action) > 0) touches_.push_back(at_);
    return false;
  } else {
    bool isTold = IsThere(refusal_);
    if (lines_[at_].action == "seconds" || tries_ == most || told_ > manyRefusals || waited < (isTold ? soon : patient))
      return false;
    if (isTold)
      again_.push_back({0, "click", refusal_, ""}), ++told_;
    else
      TouchAgain(++tries_, false);
  }
  begun_ = false;
  since_ = -1;
  return true;
}
// Repeats the last `most` touches whose objects still exist, with everything that the script did after them.
void Script::TouchAgain(size_t most, bool onlyLast) {
  size_t from = touches_.size();
  if (from == 0) return;
  bool isConfirmed = std::any_of(lines_.begin() + static_cast<long>(touches_.back()), lines_.begin() + static_cast<long>(at_),
                                 [](auto& line) { return line.action == "wait" || line.action.starts_with("expect"); });
  if (onlyLast && isConfirmed) return;  // the last touch has worked, so another request was refused
  for (size_t i = from; i > 0 && most > 0; --i) {
    auto& line = lines_[touches_[i - 1]];
    if ((line.path.find('/') != std::string::npos && IsThere(line.path)) || (line.action == "back" && i == touches_.size())) {
      from = i - 1;
      --most;
    } else if (onlyLast && line.action != "drop") {
      return;  // its object is gone, so the touch has worked
    }
  }
  // The touched objects are gone, but another button may be at the place of the last touch.
  if (from == touches_.size()) return again_.push_back({-1, "tap", Str(touchedAt_.x, ',', touchedAt_.y), ""});
  for (size_t i = touches_[from]; i < at_; ++i)
    if (!lines_[i].action.starts_with("expect")) again_.push_back(lines_[i]);
}

std::string Script::Pinch(glm::vec2 apart) {
  auto put = [](float wide) {
    for (int side : {-1, 1}) Input::FingerAt(side, Screen::ToPixel({static_cast<float>(side) * wide / 2, 0}));
  };
  if (Input::Fingers().empty()) {
    put(apart.x);
    begun_ = true;
    return "it begins";
  }
  if (begun_) {
    begun_ = false;
    put(apart.y);
    return "it goes on";
  }
  for (int side : {-1, 1}) Input::FingerUp(side);
  return "";
}
std::string Script::Try(const Line& line) {
  auto& [number, action, path, text] = line;
  if (action == "log") {
    Log::Info(path + " " + text);
    return "";
  }
  if (action == "insist") {
    refusal_ = path;
    return "";
  }
  if (action == "back") return Back();
  if (action == "tap") return !begun_ && isWaiting() ? "the game waits" : Tap(Screen::ToPixel(PlaceIn(path)));
  if (action == "pinch") return Pinch(PlaceIn(path));
  if (action == "host") return speakAsHost(path, text) ? "" : "no component has this method";
  if (action == "drop") {
    Input::PointerUp(Input::Pointer());
    return "";
  }
  if (action == "seconds") return Clock::RealTime() - since_ >= std::atof(path.c_str()) ? "" : "not yet";
  if (action == "shot") return Screen::Save(path) ? "" : "it can't be saved";
  if (action == "open" && !begun_) {
    begun_ = openPanel(path);
    return "panels can't be opened yet";
  }

  auto* object = FindPath(path.substr(0, path.find('|')));
  constexpr double chance = 1.5;
  if (action == "may-click" && !(object && object->Active())) return Clock::RealTime() - since_ > chance ? "" : "not yet";
  if (!object) return action == "expect-not" ? "" : "it isn't there";
  if (action == "wait" || action == "open") {
    begun_ = false;
    return "";
  }
  if (action == "click" || action == "may-click") return Click(*object);
  if (action == "drag") return Drag(*object, text);
  if (action == "press") {
    auto operation = text.substr(0, text.find(' '));
    auto argument = ToArgument(text.substr(std::min(text.size(), operation.size() + 1)));
    for (auto* component : object->AllBelow<Component>())
      if (component->Call(operation, argument)) return "";
    return "nothing there has this operation";
  }
  if (action == "type") {
    auto* input = object->GetBelow<TextInput>();
    if (!input) return "nothing can be typed there";
    if (auto why = Click(input->Owner()); !why.empty()) return why;
    for (size_t i = input->value.size(); i > 0; --i) Input::KeyDown(Input::Key::Backspace);
    Input::Text(text);
    return "";
  }
  std::string there;
  for (auto& [name, shown] : TextsBelow(*object)) there += (there.empty() ? "" : " | ") + shown;
  bool found = there.find(text) != there.npos;
  return found == (action == "expect") ? "" : "it says \"" + there + "\"";
}

// Scrolls a list until the widget is visible, as a finger would do.
static void ScrollTo(const Widget& widget) {
  auto* list = widget.Owner().GetInParents<ScrollView>();
  auto* clip = list ? list->Owner().Get<Panel>() : nullptr;
  if (!clip || clip->clipWidth <= 0 || clip->clipHeight <= 0) return;
  auto middle = glm::vec2(list->Owner().WorldMatrix() * glm::vec4(clip->clipCenter, 0, 1));
  auto away = widget.WorldRect().Center() - middle;
  glm::vec2 half(clip->clipWidth / 2.f, clip->clipHeight / 2.f);
  if (glm::all(glm::lessThan(glm::abs(away), half))) return;
  list->OnDragStart();
  list->OnDrag(-away);
  list->OnDragEnd();
  for (int steps = 60; steps > 0; --steps) list->Step();  // a list that was dragged too far springs back
}

// Touches the middle of the object: down in one frame, up in the next.
std::string Script::Click(SceneObject& object) {
  if (begun_) return Tap({});
  auto* widget = object.GetBelow<Widget>();
  if (!widget || !object.Active()) return "it can't be seen";
  ScrollTo(*widget);
  auto at = Screen::ToPixel(widget->WorldRect().Center());
  auto* touched = Input::Touched(at);
  auto isBelow = [](const SceneObject* one, const SceneObject* other) {
    while (one && one != other) one = one->Parent();
    return one != nullptr;
  };
  if (!touched) return "nothing can be touched there";
  if (!isBelow(touched, &object) && !isBelow(&object, touched)) return touched->name + " lies over it";
  if (touched != &object && touched->Get<ScrollView>()) return "only the list behind it can be touched there";
  return Tap(at);
}
std::string Script::Tap(glm::vec2 pixel) {
  bool hasToWait = isWaiting();
  if (begun_) {
    begun_ = false;
    Input::PointerUp(Input::Pointer());
    // The game began to wait after the finger went down, so the tap is lost and must be repeated.
    bool isLost = hasToWait && !hadToWait_;
    return isLost ? "the game waits" : "";
  }
  if (Input::IsSecondTap(pixel)) return "it has only just appeared there";
  hadToWait_ = hasToWait;
  Input::PointerDown(pixel);
  if (again_.empty()) touchedAt_ = Screen::ToUi(pixel);
  begun_ = true;
  return "pressed";
}

// The game ignores the key while it waits. So the key is pressed again if the game began to wait and no panel has closed.
std::string Script::Back() {
  std::vector<std::string> open;
  for (auto& [id, panel] : shownPanels()) open.push_back(id);
  if (begun_) {
    begun_ = false;
    return isWaiting() && open == open_ ? "the game waits" : "";
  }
  if (isWaiting()) return "the game waits";
  Input::KeyDown(Input::Key::Back);
  open_ = open;
  begun_ = true;
  return "pressed";
}

std::string Script::Drag(SceneObject& object, const std::string& way) {
  auto* widget = object.GetBelow<Widget>();
  if (!widget || !object.Active()) return "it can't be seen";
  auto from = widget->WorldRect().Center();
  Input::PointerDown(Screen::ToPixel(from));
  if (again_.empty()) touchedAt_ = from;
  Input::PointerMove(Screen::ToPixel(from + PlaceIn(way)));
  return "";
}
