#include "engine/assets/templates.h"

#include <deque>
#include <nlohmann/json.hpp>

#include "engine/assets/assets.h"
#include "engine/assets/element.h"
#include "engine/clock.h"
#include "engine/frame.h"
#include "engine/hook.h"
#include "engine/log.h"
#include "engine/scene_object.h"
#include "engine/screen.h"
#include "engine/ui/template_words.h"
#include "engine/ui/widgets.h"

COMPONENT(TemplateWords, Component);

namespace {
using Json = nlohmann::ordered_json;

// A prepared template, from which objects are built quickly: its objects, parents first, and the targets of their components'
// slots.
struct Plan {
  struct Node {
    std::string name, tag, layer;
    int parent = -1;
    bool hidden = false;
    glm::vec3 position{0}, scale{1};
    glm::quat rotation{1, 0, 0, 0};
    std::vector<Element::Part> parts;
    int firstPart = 0;                       // index of the node's first part, counted over all nodes
    const ClassInfo* unlessAbove = nullptr;  // this node isn't built if an object above the template has this class
  };
  struct Link {
    int part;
    const Slot* slot;
    int node, toPart;  // toPart -1: the object itself
  };
  std::vector<Node> nodes;
  std::vector<Link> links;
  bool takesRoom = false;  // the layout depends on the shape of the screen
};

class Planner {
 public:
  explicit Planner(const Element& root) {
    Add(root, -1);
    // Fill can add nodes for children that the template lacks, and these have slots too. So the loops check the sizes again each
    // time.
    for (int node = 0; node < static_cast<int>(plan.nodes.size()); ++node)
      for (int part = 0; part < static_cast<int>(plan.nodes[node].parts.size()); ++part)
        for (auto& slot : plan.nodes[node].parts[part].info->slots) Fill(node, part, slot);
  }
  Plan plan;

 private:
  int Add(const Element& element, int parent) {
    int index = static_cast<int>(plan.nodes.size());
    int firstPart = plan.nodes.empty() ? 0 : plan.nodes.back().firstPart + static_cast<int>(plan.nodes.back().parts.size());
    plan.nodes.push_back({element.name, element.tag, element.layer, parent, element.hidden || element.isTemplate,
                          element.position, element.scale, glm::quat(glm::radians(element.turn)), element.parts, firstPart});
    below_.emplace_back();
    where_.push_back(element.where);
    if (parent >= 0) below_[parent].push_back(index);
    for (auto& child : element.children) Add(child, index);
    return index;
  }

  void Fill(int node, int part, const Slot& slot) {
    auto& links = plan.nodes[node].parts[part].links;
    auto link = std::find_if(links.begin(), links.end(), [&](auto& one) { return one.first == &slot; });
    int found = link == links.end() ? FindBelow(node, slot.name, false) : FindBelow(0, link->second, true);
    if (found >= 0 && LinkTo(node, part, slot, found)) return;
    if (found >= 0 || link != links.end())
      Log::Error(Str(where_[node], ": there is no ", slot.type, " at ", link == links.end() ? slot.name : link->second));
    if (slot.isOptional) return;

    // If the child's class contains other elements, an object above can take its place. Any other child that the template lacks
    // is built and hidden.
    auto* info = DescribedClass(slot.type);
    bool mayStandAbove = info && HoldsContent(*info);
    std::vector<const ClassInfo*> owners;
    for (int above = node; above >= 0; above = plan.nodes[above].parent) {
      for (int i = 0; i < static_cast<int>(plan.nodes[above].parts.size()); ++i) {
        auto* owner = plan.nodes[above].parts[i].info;
        if (mayStandAbove && (above != node || i != part) && owner->Is(slot.type))
          return plan.links.push_back({plan.nodes[node].firstPart + part, &slot, above, plan.nodes[above].firstPart + i});
        owners.insert(owners.begin(), owner);
      }
    }
    auto element = ReadElement(slot.name, where_[node], owners);
    Arrange(element, {0, 0});
    int added = Add(element, HiddenBelow(node));
    if (mayStandAbove) plan.nodes[added].unlessAbove = info;
    LinkTo(node, part, slot, added);
  }

  bool LinkTo(int node, int part, const Slot& slot, int target) {
    int toPart = slot.type == "SceneObject" ? -1 : FindPart(target, slot.type);
    if (slot.type != "SceneObject" && toPart < 0) return false;
    plan.links.push_back({plan.nodes[node].firstPart + part, &slot, target, toPart});
    return true;
  }

  // The nearest object with this name below `from`. The search leaves out objects below a component that has a child of the same
  // name, because they belong to that component.
  int FindBelow(int from, const std::string& name, bool childrenOfOthers) const {
    std::deque<int> next(below_[from].begin(), below_[from].end());
    for (; !next.empty(); next.pop_front()) {
      auto& node = plan.nodes[next.front()];
      if (node.name == name) return next.front();
      if (childrenOfOthers ||
          std::none_of(node.parts.begin(), node.parts.end(), [&](auto& part) { return part.info->FindSlot(name); }))
        next.insert(next.end(), below_[next.front()].begin(), below_[next.front()].end());
    }
    return -1;
  }
  // That object's component of the class, or the first one below it.
  int FindPart(int node, const std::string& className) const {
    for (int i = 0; i < static_cast<int>(plan.nodes[node].parts.size()); ++i)
      if (plan.nodes[node].parts[i].info->Is(className)) return plan.nodes[node].firstPart + i;
    for (int child : below_[node])
      if (int part = FindPart(child, className); part >= 0) return part;
    return -1;
  }
  int HiddenBelow(int node) {
    static constexpr const char* name = "(left out)";
    for (int child : below_[node])
      if (plan.nodes[child].name == name) return child;
    Element hidden;
    hidden.name = name;
    hidden.hidden = true;
    hidden.where = where_[node];
    return Add(hidden, node);
  }

  std::vector<std::vector<int>> below_;
  std::vector<std::string> where_;
};

// Objects that were built from a template and fill the screen. They are arranged again when the screen's shape changes.
struct Built {
  std::string path;
  std::shared_ptr<const Plan> plan;
  std::vector<Handle<SceneObject>> objects;
  glm::vec2 room{0};
};
std::vector<Built> built;

SceneObject* Make(const std::string& path, const std::shared_ptr<const Plan>& kept, SceneObject* parent, bool asleep) {
  auto& plan = *kept;
  std::vector<SceneObject*> objects;
  std::vector<Component*> parts;
  std::vector<Component*> standsFor(plan.nodes.size());
  auto above = [parent](const ClassInfo& info) -> Component* {
    for (auto* at = parent; at; at = at->Parent())
      for (auto& component : at->Components())
        if (component->Class().Is(info.name)) return component.get();
    return nullptr;
  };
  for (auto& node : plan.nodes) {
    bool isRoot = objects.empty();
    if (node.unlessAbove) standsFor[objects.size()] = above(*node.unlessAbove);
    if ((!isRoot && !objects[node.parent]) || standsFor[objects.size()]) {
      objects.push_back(nullptr);
      parts.resize(parts.size() + node.parts.size());
      continue;
    }
    auto* object =
        objects.emplace_back(SceneObject::Create(node.name, isRoot ? parent : objects[node.parent], isRoot || node.hidden));
    object->tag = node.tag;
    if (!node.layer.empty()) object->layer = node.layer;
    object->position = node.position;
    object->rotation = node.rotation;
    object->scale = node.scale;
    for (auto& part : node.parts) {
      auto* component = parts.emplace_back(object->Add(*part.info));
      for (auto& [setting, value] : part.settings) setting->set(setting->In(*component), value);
    }
    if (auto* label = object->Get<Label>(); label && !label->text.empty()) object->Add<TemplateWords>()->key = label->text;
  }
  for (auto& link : plan.links)
    if (auto* component = parts[link.part]) {
      Object* to = link.toPart < 0 ? static_cast<Object*>(objects[link.node]) : parts[link.toPart];
      link.slot->In(*component) = HandleBase(to ? to : standsFor[link.node]);
    }
  if (plan.takesRoom) built.push_back({path, kept, {objects.begin(), objects.end()}, Screen::Size()});
  if (!asleep) objects[0]->SetActive(true);
  return objects[0];
}

struct {
  std::map<std::string, std::shared_ptr<const Plan>, std::less<>> plans;
  int assets = 0;
  glm::vec2 room{0};
  glm::vec4 cut{0};
} kept;

// The prepared template for the path. All prepared templates are dropped when the files or the screen's shape have changed.
std::shared_ptr<const Plan> Kept(const std::string& path) {
  auto room = Screen::Size();
  auto cut = Screen::CutOut();
  if (kept.assets != Assets::Generation() || kept.room != room || kept.cut != cut) kept = {{}, Assets::Generation(), room, cut};
  auto plan = kept.plans.find(path);
  return plan == kept.plans.end() ? nullptr : plan->second;
}
std::shared_ptr<const Plan> Keep(const std::string& path, const Json& written) {
  auto root = ReadElement(written, path);
  bool takesRoom = Arrange(root, kept.room, kept.cut);
  auto plan = std::make_shared<Plan>(std::move(Planner(root).plan));
  plan->takesRoom = takesRoom;
  return kept.plans[path] = plan;
}
std::shared_ptr<const Plan> Find(const std::string& path) {
  auto plan = Kept(path);
  if (plan) return plan;
  auto file = Assets::Read(path + ".json");
  if (!file) {
    Log::Error("there is no template " + path);
    return nullptr;
  }
  Guard(path, [&] { plan = Keep(path, Json::parse(*file, nullptr, true, true)); });
  return plan;
}

// Moves and resizes the objects by the difference between the old and the new layout. So changes made by code are kept.
void Rearrange(Built& one) {
  auto before = std::exchange(one.plan, Find(one.path));
  if (!before || !one.plan || one.plan->nodes.size() != before->nodes.size()) return;
  for (size_t i = 0; i < one.objects.size(); ++i) {
    auto &from = before->nodes[i], &to = one.plan->nodes[i];
    auto* object = one.objects[i].Get();
    if (!object || from.parts.size() != to.parts.size()) continue;
    object->position += to.position - from.position;
    for (size_t part = 0; part < std::min(to.parts.size(), object->Components().size()); ++part) {
      auto& component = *object->Components()[part];
      auto &was = from.parts[part].settings, &is = to.parts[part].settings;
      for (size_t k = 0; &component.Class() == to.parts[part].info && k < std::min(was.size(), is.size()); ++k) {
        auto *old = std::any_cast<double>(&was[k].second), *now = std::any_cast<double>(&is[k].second);
        if (old && now && *old != *now) is[k].first->set(is[k].first->In(component), is[k].second);
      }
    }
    if (auto* grid = object->Get<Grid>()) grid->dirty = true;
  }
}

// While the player resizes the window, the old layout stays. After that, one template is arranged again in each frame.
void FollowTheScreen() {
  constexpr double rest = 0.15;
  static glm::vec2 last(0);
  static double since = 0;
  if (auto size = Screen::Size(); last != size) {
    last = size;
    since = Clock::RealTime();
  }
  std::erase_if(built, [](auto& one) { return !one.objects[0]; });
  if (Clock::RealTime() - since < rest) return;
  auto next = std::ranges::find_if(built, [](auto& one) { return one.room != last; });
  if (next == built.end()) return;
  next->room = last;
  if (Templates::Exists(next->path)) Rearrange(*next);
}
AT_START { Frame::AtBegin(FollowTheScreen); }
}  // namespace

bool Templates::Exists(const std::string& path) { return Assets::Has(path + ".json"); }

SceneObject* Templates::Instantiate(const std::string& path, SceneObject* parent, bool asleep) {
  auto plan = Find(path);
  return plan ? Make(path, plan, parent, asleep) : nullptr;
}
SceneObject* Templates::Instantiate(const std::string& path, const Json& written, SceneObject* parent, bool asleep) {
  auto plan = Kept(path);
  if (!plan) Guard(path, [&] { plan = Keep(path, written); });
  return plan ? Make(path, plan, parent, asleep) : nullptr;
}
