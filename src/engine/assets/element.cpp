#include "engine/assets/element.h"

#include <nlohmann/json.hpp>

#include "engine/assets/assets.h"
#include "engine/assets/plain_layout.h"
#include "engine/log.h"

using Json = nlohmann::ordered_json;

namespace {
// The styles that all templates share; one that is named like a component class is that class's look.
const Json& Styles() {
  static Json styles;
  static int generation = -1;
  if (std::exchange(generation, Assets::Generation()) == generation) return styles;
  styles = Json::object();
  if (auto file = Assets::Read("PanelPrefab/Styles.json"))
    Guard("PanelPrefab/Styles.json", [&] { styles = Json::parse(*file, nullptr, true, true); });
  return styles;
}
const Json* FindStyle(const std::string& name) {
  auto at = Styles().find(name);
  return at == Styles().end() ? nullptr : &*at;
}
}  // namespace

const Setting* Element::Part::Find(std::string_view setting) const {
  auto at = std::find_if(info->settings.begin(), info->settings.end(), [&](auto& one) { return one.name == setting; });
  return at == info->settings.end() ? nullptr : &*at;
}
const Slot* Element::Part::FindSlot(std::string_view slot) const {
  auto at = std::find_if(info->slots.begin(), info->slots.end(), [&](auto& one) { return one.name == slot; });
  return at == info->slots.end() ? nullptr : &*at;
}
bool Element::Part::Set(std::string_view name, Value value) {
  auto* setting = Find(name);
  if (!setting) return false;
  // Tried on a component of its own, so that a wrong value is found here and not at each opening.
  std::unique_ptr<Component> trial(info->make());
  if (!setting->set(setting->In(*trial), value)) return false;
  std::erase_if(settings, [&](auto& one) { return one.first == setting; });
  settings.emplace_back(setting, std::move(value));
  return true;
}
bool Element::Is(std::string_view className) const {
  return std::any_of(parts.begin(), parts.end(), [&](auto& part) { return part.info->Is(className); });
}
Element::Part* Element::PartWith(std::string_view setting) {
  for (auto& part : parts)
    if (part.Find(setting) || part.FindSlot(setting)) return &part;
  for (auto& child : children)
    if (auto* below = child.PartWith(setting)) return below;
  return nullptr;
}

ClassInfo* DescribedClass(std::string_view name) {
  auto* info = FindClass(name);
  if (info && !info->described) delete MakeComponent(*info);
  return info;
}

bool HoldsContent(const ClassInfo& info) {
  for (auto* look = &info; look; look = look->Base())
    if (auto* style = FindStyle(look->name)) return style->dump().find("\"content\"") != std::string::npos;
  return true;
}

std::string WordsOf(std::string_view name) {
  for (std::string_view prefix : {"lbl", "obj", "btn", "spr", "tex", "grid", "img", "UI", "_", "On"})
    if (name.starts_with(prefix) && name.size() > prefix.size() && !std::islower(name[prefix.size()])) name.remove_prefix(prefix.size());
  for (std::string_view suffix : {"Clicked", "Click", "Btn", "Panel", "Ctrl", "Lbl"})
    if (name.ends_with(suffix) && name.size() > suffix.size()) name.remove_suffix(suffix.size());
  std::string words;
  for (size_t i = 0; i < name.size(); ++i) {
    bool starts = std::isupper(name[i]) && i > 0 && (!std::isupper(name[i - 1]) || (i + 1 < name.size() && std::islower(name[i + 1])));
    if (starts || (std::isdigit(name[i]) && i > 0 && !std::isdigit(name[i - 1]))) words += ' ';
    bool abbreviation = std::isupper(name[i]) && i + 1 < name.size() && std::isupper(name[i + 1]);
    words += words.empty() ? std::toupper(name[i]) : starts && !abbreviation ? std::tolower(name[i]) : name[i] == '_' ? ' ' : name[i];
  }
  return words;
}

namespace {
Value ToValue(const Json& json) {
  if (json.is_number_float()) return json.get<double>();
  if (json.is_number() || json.is_boolean()) return json.is_boolean() ? int64_t{json.get<bool>()} : json.get<int64_t>();
  if (json.is_string()) return json.get<std::string>();
  std::vector<Value> list;
  for (auto& one : json) list.push_back(ToValue(one));
  return list;
}

// What may be said of any element. Those of its content's layout belong to the place where its children go.
using Say = void (*)(Element&, const Json&);
template <auto Member>
void Number(Element& e, const Json& v) { e.*Member = v.get<std::decay_t<decltype(e.*Member)>>(); }
template <int Edge>
void Distance(Element& e, const Json& v) { e.edges[Edge] = v.get<float>(); }
glm::vec3 Vector(const Json& v) { return {v.at(0).get<float>(), v.at(1).get<float>(), v.size() > 2 ? v[2].get<float>() : 0}; }
const std::map<std::string, Say, std::less<>> ofElement = {
    {"tag", Number<&Element::tag>},
    {"layer", Number<&Element::layer>},
    {"hidden", Number<&Element::hidden>},
    {"content", Number<&Element::isContent>},
    {"width", Number<&Element::width>},
    {"height", Number<&Element::height>},
    {"size", [](Element& e, const Json& v) { e.width = v.at(0).get<float>(), e.height = v.at(1).get<float>(); }},
    {"share", Number<&Element::share>},
    {"left", Distance<0>},
    {"top", Distance<1>},
    {"right", Distance<2>},
    {"bottom", Distance<3>},
    {"at", [](Element& e, const Json& v) { e.position = Vector(v); }},
    {"turn", [](Element& e, const Json& v) { e.turn = Vector(v); }},
    {"scale", [](Element& e, const Json& v) { e.scale = v.is_number() ? glm::vec3(v.get<float>()) : Vector(v); }},
    {"clips", Number<&Element::clips>},
    {"fits", Number<&Element::fits>},
};
const std::map<std::string, Say, std::less<>> ofContent = {
    {"columns", Number<&Element::columns>},
    {"gap", Number<&Element::gap>},
    {"margin", [](Element& e, const Json& v) {
       for (int i = 0; i < 4; ++i) e.margin[i] = (v.is_number() ? v : v.at(v.size() == 2 ? i % 2 : i)).get<float>();
     }},
};
const std::map<std::string, Element::Lay, std::less<>> layouts = {
    {"children", Element::Lay::Free}, {"row", Element::Lay::Row}, {"column", Element::Lay::Column}, {"grid", Element::Lay::Grid}};
// An element that names no class is what these make of it.
constexpr std::pair<const char*, const char*> impliedClasses[] = {
    {"calls", "Button"}, {"text", "Label"}, {"key", "Label"}, {"spriteName", "Sprite"}, {"pictureName", "Picture"}};

// Where the children of a style's user go.
Element* ContentOf(Element& element) {
  if (element.isContent) return &element;
  for (auto& child : element.children)
    if (auto* found = ContentOf(child)) return found;
  return nullptr;
}
// The classes whose slots may be filled at `to`, which stands below `from`.
bool CollectOwners(const Element& from, const Element* to, std::vector<const ClassInfo*>& owners) {
  auto before = owners.size();
  for (auto& part : from.parts) owners.push_back(part.info);
  if (&from == to) return true;
  for (auto& child : from.children)
    if (CollectOwners(child, to, owners)) return true;
  owners.resize(before);
  return false;
}

struct Reader {
  std::vector<const ClassInfo*> owners;
  const Json* user = nullptr;  // while a style is read: the element that uses it
  std::string userName;
  int depth = 0;

  // A style may leave words to its user: "$title" is what the user says of title, else its name in words.
  Json Resolve(const Json& value) const {
    if (!user || !value.is_string() || !value.get_ref<const std::string&>().starts_with('$')) return value;
    auto key = value.get<std::string>().substr(1);
    return user->contains(key) ? (*user)[key] : Json(WordsOf(userName));
  }

  Element Read(const Json& written, const std::string& above) const {
    if (written.is_string()) return Read(Json{{"name", written}}, above);
    auto text = [&](const char* key) { return written.contains(key) ? Resolve(written[key]).get<std::string>() : ""; };
    auto name = text("name"), className = text("class"), styleName = text("style");
    auto where = above + "/" + (!name.empty() ? name : !className.empty() ? className : styleName);
    if (depth > 30) throw std::runtime_error(where + ": its styles go in circles");

    // What it is: by its class, else by the slot that it fills, else by what is said of it.
    bool isTemplate = false;
    for (auto owner = owners.rbegin(); owner != owners.rend() && className.empty(); ++owner)
      for (auto& slot : (*owner)->slots)
        if (slot.name == name) className = slot.type, isTemplate = slot.isTemplate;
    for (auto& [key, implied] : impliedClasses)
      if (className.empty() && styleName.empty() && written.contains(key)) className = implied;
    auto* info = DescribedClass(className);
    if (!info && !className.empty() && className != "SceneObject") Log::Error(Str(where, ": there is no component class ", className));

    // Its style comes first: the one it names, else the look of its class or the nearest base.
    const Json* style = FindStyle(styleName);
    if (!styleName.empty() && !style) Log::Error(Str(where, ": there is no style ", styleName));
    const ClassInfo* look = style ? nullptr : info;
    while (look && !(style = FindStyle(look->name))) look = look->Base();
    Element element;
    if (style) element = Reader{owners, &written, name.empty() ? className : name, depth + 1}.Read(*style, where);
    element.where = where;
    element.name = !name.empty() ? name : !element.name.empty() ? element.name : className;
    element.isTemplate = isTemplate;
    auto* settled = info ? Become(element, *info) : nullptr;

    auto* marked = ContentOf(element);
    auto& content = marked ? *marked : element;
    marked ? void(marked->isContent = false) : void();
    const Json* children = nullptr;
    auto each = [&](bool components) {
      for (auto& [key, value] : written.items()) {
        auto* other = std::isupper(key[0]) ? DescribedClass(key) : nullptr;
        if (components != (other != nullptr) || key == "name" || key == "class" || key == "style") continue;
        try {
          if (other) SetAll(element.parts.emplace_back(Element::Part{other, {}, {}}), value, where);
          else if (auto say = ofElement.find(key); say != ofElement.end()) say->second(element, value);
          else if (auto say = ofContent.find(key); say != ofContent.end()) say->second(content, value);
          else if (auto lay = layouts.find(key); lay != layouts.end()) content.lay = lay->second, children = &value;
          else if (auto* part = element.PartWith(key)) Set(*part, key, value, where);
          else if (key != "title" && (!style || style->dump().find("\"$" + key + "\"") == std::string::npos))
            Log::Error(Str(where, ": nothing here has a setting ", key));
        } catch (const std::exception& error) {
          Log::Error(Str(where, ": ", key, ": ", error.what()));
        }
      }
    };
    each(true);
    each(false);

    Reader below{owners, user, userName, depth + 1};
    CollectOwners(element, &content, below.owners);
    Json plain;
    if (!children && info && (marked || !style)) {
      plain = PlainLayout::Contents(*info, settled, below.owners);
      content.lay = Element::Lay::Column, children = &plain;
    }
    if (children)
      for (auto& child : *children) below.AddTo(content, child, where);
    return element;
  }

  void AddTo(Element& parent, const Json& child, const std::string& where) const {
    int times = child.is_object() ? child.value("times", 0) : 0;
    if (!times) return parent.children.push_back(Read(child, where));
    Json one = child;
    one.erase("times");
    for (int i = 0; i < times; ++i) {
      one["name"] = child.value("name", "") + std::to_string(i);
      parent.children.push_back(Read(one, where));
    }
  }

  // Makes it one of that class. A base that its style put there becomes the class itself; it is returned: the style has seen to it.
  static const ClassInfo* Become(Element& element, ClassInfo& info) {
    if (auto* settled = Upgrade(element, info)) return settled;
    element.parts.insert(element.parts.begin(), {&info, {}, {}});
    return nullptr;
  }
  static const ClassInfo* Upgrade(Element& element, ClassInfo& info) {
    for (auto& part : element.parts)
      if (info.Is(part.info->name)) {
        for (auto& [setting, value] : part.settings) setting = Element::Part{&info, {}, {}}.Find(setting->name);
        return std::exchange(part.info, &info);
      }
    for (auto& child : element.children)
      if (auto* settled = Upgrade(child, info)) return settled;
    return nullptr;
  }

  void SetAll(Element::Part& part, const Json& settings, const std::string& where) const {
    for (auto& [key, value] : settings.items()) Set(part, key, value, where);
  }
  void Set(Element::Part& part, const std::string& key, const Json& written, const std::string& where) const {
    auto value = Resolve(written);
    if (auto* slot = part.FindSlot(key); slot && value.is_string()) part.links.emplace_back(slot, value);
    else if (!part.Find(key)) Log::Error(Str(where, ": ", part.info->name, " has no setting ", key));
    else if (!part.Set(key, ToValue(value))) Log::Error(Str(where, ": ", key, " can't be ", value.dump()));
  }
};
}  // namespace

Element ReadElement(const Json& written, const std::string& where, std::vector<const ClassInfo*> owners) {
  return Reader{std::move(owners)}.Read(written, where);
}
