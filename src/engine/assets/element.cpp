/*
 * Turns elements written as JSON into a tree of Element values that carry their component classes,
 * settings and links. For each element, Reader first reads the style it uses as an element in its
 * own right, then lays the element's own keys over the result, and finally adds the children at
 * the place the style marks for them. Styles and named colours come from the Styles file and the
 * files it lists, and are kept until Assets::Generation changes. Many mistakes are logged with the
 * path of the element, after which reading goes on with the next key.
 */
#include "engine/assets/element.h"

#include <nlohmann/json.hpp>
#include <set>

#include "engine/assets/assets.h"
#include "engine/assets/plain_layout.h"
#include "engine/log.h"
#include "engine/operations.h"

using Json = nlohmann::ordered_json;

namespace {
// What all templates share: named colours, and styles. A style with the name of a component class is the default look of that
// class.
struct Shared {
  Json styles = Json::object(), colors = Json::object();
};
void ReadStyles(Shared& shared, const std::string& name) {
  auto path = "PanelPrefab/" + name + ".json";
  auto file = Assets::Read(path);
  if (!file) return;
  Guard(path, [&] {
    // The last two arguments make the parser throw on malformed text and skip comments.
    auto own = Json::parse(*file, nullptr, true, true);
    for (auto& [key, style] : own.items())
      if (key == "also")
        continue;
      else if (key == "colors")
        shared.colors.update(style);
      else if (shared.styles.contains(key))
        Log::Error(Str(path, ": there is another style \"", key, '"'));
      else
        shared.styles[key] = std::move(style);
    // The listed files come after this file's own keys. When two files define the same style, the
    // one read first therefore stays, while for a colour the one read last wins.
    for (std::string other : own.value("also", Json::array())) ReadStyles(shared, other);
  });
}
const Shared& OfAll() {
  static Shared shared;
  // Matches no real count, so the first call reads the styles.
  static int generation = -1;
  int now = Assets::Generation();
  if (generation == now) return shared;
  generation = now;
  shared = {};
  ReadStyles(shared, "Styles");
  return shared;
}
// The pointer leads into the shared styles and is valid until they are read again, which happens
// at the first lookup after the generation has changed.
const Json* FindStyle(const std::string& name) {
  auto& styles = OfAll().styles;
  auto at = styles.find(name);
  return at == styles.end() ? nullptr : &*at;
}
// `written` must be a string. An unknown name is passed on unchanged and is logged if it has a
// character that is no hex digit: "ff8000" counts as a colour written out, "gold" is reported when
// no file defines it.
Json NamedColor(const Json& written, const std::string& where) {
  auto& name = written.get_ref<const std::string&>();
  auto& colors = OfAll().colors;
  if (auto at = colors.find(name); at != colors.end()) return *at;
  if (name.find_first_not_of("0123456789abcdefABCDEF") != name.npos) Log::Error(Str(where, ": there is no colour ", name));
  return written;
}
// When neither the class nor a base of it has a style, the style "Component" serves, and null is
// returned if that is missing too.
const Json* FindLook(const ClassInfo& info) {
  auto* look = LookOf(info);
  return FindStyle(look ? look->name : "Component");
}
}  // namespace

// Climbs from the class through its bases to the first one that a style is named after; null if
// there is none.
const ClassInfo* LookOf(const ClassInfo& info) {
  auto* at = &info;
  while (at && !FindStyle(at->name)) at = at->Base();
  return at;
}

bool Element::Part::Set(std::string_view name, Value value) {
  auto* setting = info->FindSetting(name);
  if (!setting) return false;
  // The value is tried on a temporary component, so that a wrong one is found now and not each time the template opens.
  std::unique_ptr<Component> trial(info->make());
  if (!setting->set(setting->In(*trial), value)) return false;
  // Dropping the earlier value keeps one entry per setting. This is how an element's own value
  // replaces the one from its style.
  std::erase_if(settings, [&](auto& one) { return one.first == setting; });
  settings.emplace_back(setting, std::move(value));
  return true;
}
// Looks at the element's own parts first and then goes down through the children, so the user of a
// style can set something deep inside it with a plain key. The pointer leads into a vector and
// must not be kept while parts or children are added.
Element::Part* Element::PartWith(std::string_view setting) {
  for (auto& part : parts)
    if (part.info->FindSetting(setting) || part.info->FindSlot(setting)) return &part;
  for (auto& child : children)
    if (auto* below = child.PartWith(setting)) return below;
  return nullptr;
}

ClassInfo* DescribedClass(std::string_view name) {
  auto* info = FindClass(name);
  // The component itself isn't used; it is made for the effect that this has on the class's
  // record, and deleted at once.
  if (info && !info->described) delete MakeComponent(*info);
  return info;
}

// Makes a readable text from an object's name: "lblPlayerName2" is split into lbl, Player, Name
// and 2, and becomes "Player name 2".
std::string WordsOf(std::string_view name) {
  // Words that only tell the kind of an object. They are left out.
  static const std::set<std::string_view> kinds = {"lbl",   "label",   "lable", "obj",     "btn",   "button", "spr", "sprite",
                                                   "tex",   "texture", "grid",  "img",     "input", "toggle", "ui",  "on",
                                                   "panel", "ctrl",    "click", "clicked", "go",    "root"};
  std::vector<std::string> words;
  for (size_t i = 0; i < name.size(); ++i) {
    // False beyond the end, so the test of the next character also works at the last one. The cast
    // is needed because these functions are undefined for negative values.
    auto is = [&name](size_t at, int (*kind)(int)) { return at < name.size() && kind(static_cast<unsigned char>(name[at])); };
    // In a run of capitals, the last one starts a new word if a small letter follows: "HTTPServer"
    // gives HTTP and Server.
    bool starts = i == 0 || name[i - 1] == '_' ||
                  (is(i, std::isupper) && (!is(i - 1, std::isupper) || is(i + 1, std::islower))) ||
                  (is(i, std::isdigit) && !is(i - 1, std::isdigit));
    if (starts) words.emplace_back();
    if (name[i] != '_') words.back() += name[i];
  }
  auto lower = [](std::string word) {
    std::transform(word.begin(), word.end(), word.begin(), ::tolower);
    return word;
  };
  std::string all;
  for (auto& word : words)
    if (!kinds.contains(lower(word))) {
      // A capital in second place marks an abbreviation, which keeps its case: "btnOK" becomes
      // "OK", not "Ok".
      bool abbreviation = word.size() > 1 && std::isupper(static_cast<unsigned char>(word[1]));
      all += (all.empty() ? "" : " ") + (abbreviation ? word : lower(word));
    }
  // A name made of nothing but such words, for example "btn", is used as it is.
  if (all.empty()) all = name;
  all[0] = static_cast<char>(std::toupper(static_cast<unsigned char>(all[0])));
  return all;
}

namespace {
// Whole numbers and booleans both become integers, true being 1. What is neither number, boolean
// nor string becomes a list: an array of its items, an object of its values without the keys, null
// an empty one.
Value ToValue(const Json& json) {
  if (json.is_number_float()) return json.get<double>();
  if (json.is_number() || json.is_boolean()) return json.is_boolean() ? int64_t{json.get<bool>()} : json.get<int64_t>();
  if (json.is_string()) return json.get<std::string>();
  std::vector<Value> list;
  for (auto& one : json) list.push_back(ToValue(one));
  return list;
}

// Keys that each element can have. Those for the layout of children apply to the element that holds the children.
using Say = void (*)(Element&, const Json&);
template <auto Member>
void Take(Element& e, const Json& v) {
  // Throws if the JSON has the wrong type. Reader::Read catches that for each key and logs it.
  e.*Member = v.get<std::decay_t<decltype(e.*Member)>>();
}
template <int Edge>
void Distance(Element& e, const Json& v) {
  e.edges[Edge] = v.get<float>();
}
// A missing third number is 0, so [3, 4] gives (3, 4, 0). Fewer than two throw.
glm::vec3 Vector(const Json& v) { return {v.at(0).get<float>(), v.at(1).get<float>(), v.size() > 2 ? v[2].get<float>() : 0}; }
// For "clips", a boolean is turned into the enumerator with the value 0 or 2, so this depends on
// the order of Element::Clip.
const std::map<std::string, Say, std::less<>> ofElement = {
    {"tag", Take<&Element::tag>},
    {"layer", Take<&Element::layer>},
    {"hidden", Take<&Element::hidden>},
    {"content", Take<&Element::isContent>},
    {"width", [](Element& e, const Json& v) { v.is_array() ? void(v.get_to(e.widths)) : void(v.get_to(e.width)); }},
    {"height", Take<&Element::height>},
    {"size",
     [](Element& e, const Json& v) {
       e.width = v.at(0).get<float>();
       e.height = v.at(1).get<float>();
     }},
    {"least", [](Element& e, const Json& v) { e.least = v.is_number() ? glm::vec2(v.get<float>(), 0) : glm::vec2(Vector(v)); }},
    {"share", Take<&Element::share>},
    {"left", Distance<0>},
    {"top", Distance<1>},
    {"right", Distance<2>},
    {"bottom", Distance<3>},
    {"at", [](Element& e, const Json& v) { e.position = Vector(v); }},
    {"turn", [](Element& e, const Json& v) { e.turn = Vector(v); }},
    {"scale", [](Element& e, const Json& v) { e.scale = v.is_number() ? glm::vec3(v.get<float>()) : Vector(v); }},
    {"clips",
     [](Element& e, const Json& v) { e.clips = v == "if needed" ? Element::Clip::IfNeeded : Element::Clip(v.get<bool>() * 2); }},
    {"fits", Take<&Element::fits>},
};
const std::map<std::string, Say, std::less<>> ofContent = {
    {"columns", Take<&Element::columns>},
    {"gap", Take<&Element::gap>},
    {"margin",
     [](Element& e, const Json& v) {
       // One number goes to all four places. Two alternate, so [10, 20] gives 10, 20, 10, 20.
       // Otherwise four are needed, as at() throws for a missing one.
       for (int i = 0; i < 4; ++i) e.margin[i] = (v.is_number() ? v : v.at(v.size() == 2 ? i % 2 : i)).get<float>();
     }},
};
const std::map<std::string, Element::Lay, std::less<>> layouts = {
    {"children", Element::Lay::Free}, {"row", Element::Lay::Row}, {"column", Element::Lay::Column}, {"grid", Element::Lay::Grid}};
// The class of an element that names none, by the first of these keys that it has.
constexpr std::pair<const char*, const char*> impliedClasses[] = {
    {"calls", "Button"}, {"text", "Label"}, {"key", "Label"}, {"spriteName", "Sprite"}, {"pictureName", "Picture"}};

// The element of a style that takes the children of the style's user.
Element* ContentOf(Element& element) {
  // The element itself comes before its children, and the first mark found wins. Null means that
  // nothing is marked.
  if (element.isContent) return &element;
  for (auto& child : element.children)
    if (auto* found = ContentOf(child)) return found;
  return nullptr;
}
// The classes whose slots may be filled at `to`, which stands below `from`.
bool CollectOwners(const Element& from, const Element* to, std::vector<const ClassInfo*>& owners) {
  // `owners` grows along the way down. A branch that doesn't lead to `to` takes its own classes
  // out again, which leaves those on the path, outermost first, behind the ones that were there
  // before.
  auto before = owners.size();
  for (auto& part : from.parts) owners.push_back(part.info);
  if (&from == to) return true;
  for (auto& child : from.children)
    if (CollectOwners(child, to, owners)) return true;
  owners.resize(before);
  return false;
}

// Holds the surroundings in which an element is read. They don't change during a read; styles and
// children get a Reader of their own that is one level deeper.
struct Reader {
  // Outermost first, so a search from the back meets the nearest owner first.
  std::vector<const ClassInfo*> owners;
  struct User {  // the element that uses the style which is being read
    // A reference, so the JSON of the using element must outlive the reading of its style.
    const Json& says;
    std::string name;
    const User* above;
  };
  const User* user = nullptr;
  // Counts levels of styles and of children together.
  int depth = 0;

  // A style can contain texts such as "$title". They are replaced by the value of `title` in the element that uses the style, or
  // else by the words of that element's name. The user can be a style itself, whose user then decides.
  Json Resolve(const Json& value) const { return Resolve(value, user); }
  static Json Resolve(const Json& value, const User* user) {
    if (!user || !value.is_string() || !value.get_ref<const std::string&>().starts_with('$')) return value;
    auto key = value.get<std::string>().substr(1);
    std::string name;
    for (auto* at = user; at; at = at->above) {
      // The value found may itself begin with "$". It was written one level further up, so it is
      // resolved against that level's user; the chain gets shorter each time, so this ends.
      if (at->says.contains(key)) return Resolve(at->says[key], at->above);
      // The nearest user with a name supplies the words. If "lblPlayerName" uses a style with
      // "$title" and no user gives a title, the text is "Player name".
      if (name.empty()) name = at->name;
    }
    return WordsOf(name);
  }

  Element Read(const Json& written, const std::string& above) const {
    // A bare string is short for an object with just that name. The temporary object lives until
    // the call returns, long enough for the references to it.
    if (written.is_string()) return Read(Json{{"name", written}}, above);
    if (!written.is_object()) {
      Log::Error(Str(above, ": an element is a name or an object, not ", written.dump()));
      return Element{};
    }
    auto text = [&](const char* key) { return written.contains(key) ? Resolve(written[key]).get<std::string>() : ""; };
    auto name = text("name"), className = text("class"), styleName = text("style");
    auto known = !name.empty() ? name : className;
    // Without a name or class, the first key identifies the element in messages: {"text": "Hi"}
    // below "Panel" is "Panel/text".
    auto where = above + "/" + (known.empty() && !written.empty() ? written.begin().key() : known);
    // Without this limit, a style that leads back to itself would recurse until the stack runs
    // out.
    if (depth > 30) throw std::runtime_error(where + ": a style uses itself");

    // The component class: the one that is written. Otherwise that of the slot with the element's name, or the one that the
    // element's keys imply if it is more specific.
    bool isTemplate = false;
    // A class that is written skips this search, and with it the slot's isTemplate.
    for (auto owner = owners.rbegin(); owner != owners.rend() && className.empty(); ++owner)
      if (auto* slot = (*owner)->FindSlot(name)) {
        className = slot->type;
        isTemplate = slot->isTemplate;
      }
    auto* info = DescribedClass(className);
    // SceneObject is accepted without a message even if no class has that name; the element then
    // gets no component from it.
    if (!info && !className.empty() && className != "SceneObject")
      Log::Error(Str(where, ": there is no component class ", className));
    // The keys count only if neither class nor style is written. A class found through a slot
    // gives way just to one derived from it: if the slot's type is a base of Label, "text" makes
    // it a Label, while an unrelated type stays.
    if (!written.contains("class") && styleName.empty())
      for (auto& [key, implied] : impliedClasses)
        if (written.contains(key) && (!info || (FindClass(implied) && FindClass(implied)->Is(info->name)))) {
          info = DescribedClass(implied);
          break;
        }

    // The style is applied first: the one that the element names, or else the default look of its class or of the nearest base
    // class.
    const Json* style = FindStyle(styleName);
    if (!styleName.empty() && !style) Log::Error(Str(where, ": there is no style ", styleName));
    if (!style && info) style = FindLook(*info);
    Element element;
    User self{written, known, user};
    // The element becomes the user of its style, so "$" texts in there are looked up in `written`.
    // Passing the owners on lets names in the style match the same slots.
    if (style) element = Reader{owners, &self, depth + 1}.Read(*style, where);
    element.where = where;
    element.name = !name.empty() ? name : !element.name.empty() ? element.name : className;
    element.isTemplate = isTemplate;
    // Comes after the style, whose component can then be changed to this class instead of getting
    // a second one beside it.
    if (info) Become(element, *info);

    auto* marked = ContentOf(element);
    // Children and the keys of ofContent go to the element that the style marks, or to this one if
    // there is no mark.
    auto& content = marked ? *marked : element;
    const Json* children = nullptr;
    // A key that nothing takes is logged, except "title" and keys that the style mentions as a "$"
    // text, since those have been used by Resolve.
    auto each = [&](bool components) {
      for (auto& [key, value] : written.items()) {
        auto* other = std::isupper(key[0]) ? DescribedClass(key) : nullptr;
        if (components != (other != nullptr) || key == "name" || key == "class" || key == "style" || key == "cell") continue;
        // Caught for each key, so one wrong value doesn't cost the element its other settings.
        try {
          if (other)
            SetAll(PartOf(element, *other), value, where);
          else if (auto say = ofElement.find(key); say != ofElement.end())
            say->second(element, value);
          else if (auto say = ofContent.find(key); say != ofContent.end())
            say->second(content, value);
          else if (key == "caption")
            element.caption = {Caption(Resolve(value), where)};
          else if (auto lay = layouts.find(key); lay != layouts.end()) {
            content.lay = lay->second;
            // Just remembered here, because the components that may own slots for the children
            // aren't complete yet. With several layout keys, the last one counts.
            children = &value;
          } else if (auto* part = element.PartWith(key))
            Set(*part, key, value, where);
          else if (key != "title" && (!style || style->dump().find("\"$" + key + "\"") == std::string::npos))
            Log::Error(Str(where, ": nothing here has a setting ", key));
        } catch (const std::exception& error) { Log::Error(Str(where, ": ", key, ": ", error.what())); }
      }
    };
    // Components come first, so that a plain key finds the part it belongs to even if it is
    // written before the component's own key.
    each(true);
    each(false);

    Reader below{owners, user, depth + 1};
    // Must follow both passes, so that slots of components added by this element's keys are open
    // to its children too.
    CollectOwners(element, &content, below.owners);
    // Declared out here because `children` may point to it until the loop below has ended.
    Json plain;
    // A class without written children gets a plain column, unless it has a style that marks no
    // place for content; such a style is taken as complete.
    if (!children && info && (marked || !style)) {
      plain = PlainLayout::Contents(*info, below.owners);
      content.lay = Element::Lay::Column;
      children = &plain;
    }
    // The marked place is now filled. If this element is itself a style, its user's children must
    // not land here as well; a child added below can carry a new mark.
    if (children) content.isContent = false;
    if (children)
      for (auto& child : *children) below.AddTo(content, child, where);
    if (written.contains("cell")) {
      // Comes last, since adding to this vector can move the child that `content` refers to.
      element.children.push_back(below.Read(written["cell"], where));
      element.children.back().isTemplate = true;
    }
    return element;
  }

  Element Caption(const Json& value, const std::string& where) const {
    Json caption = value.is_object() ? value : Json{{"text", value}};
    // Replaces any style that is written in the caption.
    caption["style"] = "caption";
    return Read(caption, where);
  }

  void AddTo(Element& parent, const Json& child, const std::string& where) const {
    int times = child.is_object() ? child.value("times", 0) : 0;
    // Without a count the child is added once, under its own name.
    if (!times) return parent.children.push_back(Read(child, where));
    Json one = child;
    // Read would otherwise take the count for a setting. {"name": "slot", "times": 3} gives slot0,
    // slot1 and slot2.
    one.erase("times");
    for (int i = 0; i < times; ++i) {
      one["name"] = child.value("name", "") + std::to_string(i);
      parent.children.push_back(Read(one, where));
    }
  }

  // The element's component of this class. If the style has already created one of a base class, that one is changed into it;
  // otherwise a new component is added.
  static Element::Part& PartOf(Element& element, ClassInfo& info) {
    // Looks only at the element's own parts, whereas Become also changes a component in a child.
    for (auto& part : element.parts)
      if (part.info->Is(info.name) || Upgrade(part, info)) return part;
    return element.parts.emplace_back(Element::Part{&info, {}, {}});
  }
  // Makes sure that the element has a component of this class or of a derived one. If the style has created one of a base class,
  // that one is changed.
  static void Become(Element& element, ClassInfo& info) {
    if (std::ranges::any_of(element.parts, [&](auto& part) { return part.info->Is(info.name); })) return;
    // A style may keep its main component in an inner element, and Upgrade finds it there. A new
    // one goes to the front, where PartWith comes to it before the style's other parts.
    if (!Upgrade(element, info)) element.parts.insert(element.parts.begin(), {&info, {}, {}});
  }
  static bool Upgrade(Element& element, ClassInfo& info) {
    // Stops at the first success, so a single component is changed.
    return std::ranges::any_of(element.parts, [&](auto& part) { return Upgrade(part, info); }) ||
           std::ranges::any_of(element.children, [&](auto& child) { return Upgrade(child, info); });
  }
  static bool Upgrade(Element::Part& part, ClassInfo& info) {
    if (!info.Is(part.info->name)) return false;
    // Settings and links point to entries of the old class, so each is looked up by name in the
    // new one. This must happen before `info` is replaced, and the derived class must know all
    // these names.
    for (auto& [setting, value] : part.settings) setting = info.FindSetting(setting->name);
    for (auto& [slot, name] : part.links) slot = info.FindSlot(slot->name);
    part.info = &info;
    return true;
  }

  void SetAll(Element::Part& part, const Json& settings, const std::string& where) const {
    for (auto& [key, value] : settings.items()) Set(part, key, value, where);
  }
  void Set(Element::Part& part, const std::string& key, const Json& written, const std::string& where) const {
    auto value = Resolve(written);
    // Matches keys ending in "color" as well as "Color".
    if (key.ends_with("olor") && value.is_string()) value = NamedColor(value, where);
    // Settings that hold the name of an operation.
    static const std::set<std::string_view> calls = {"calls", "functionName", "handleFunction", "msgFunction",  "msgHandle",
                                                     "func",  "holds",        "_HandleFunName", "_CheckFunName"};
    // Only a message: the value is stored all the same.
    if (calls.contains(key) && value.is_string() && value != "" && !IsOperation(value.get<std::string>()))
      Log::Error(Str(where, ": no component has the operation ", value.dump()));
    // A string for a slot is kept as a link by name. Any other value is tried as a setting, even
    // if a slot has that name.
    if (auto* slot = part.info->FindSlot(key); slot && value.is_string())
      part.links.emplace_back(slot, value);
    else if (!part.info->FindSetting(key))
      Log::Error(Str(where, ": ", part.info->name, " has no setting ", key));
    else if (!part.Set(key, ToValue(value)))
      Log::Error(Str(where, ": ", key, " can't be ", value.dump()));
  }
};
}  // namespace

bool HoldsContent(const ClassInfo& info) {
  static std::map<const ClassInfo*, bool> known;
  static int generation = -1;
  if (int now = Assets::Generation(); generation != now) {
    generation = now;
    known.clear();
  }
  // The entry exists before the look is read, so a question about the same class during that
  // reading gets true instead of starting over. Iterators of a map stay valid while others are
  // inserted.
  auto [at, isNew] = known.try_emplace(&info, true);
  if (!isNew) return at->second;
  auto* look = FindLook(info);
  // A class without any look keeps the true entered above.
  if (!look) return true;
  auto element = Reader{}.Read(*look, "Styles");
  return at->second = ContentOf(element);
}

// `owners` are the classes whose slots may give unnamed classes to elements, outermost first.
// Styles nested too deeply can end the call with an exception.
Element ReadElement(const Json& written, const std::string& where, std::vector<const ClassInfo*> owners) {
  return Reader{std::move(owners)}.Read(written, where);
}
