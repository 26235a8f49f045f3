#include "engine/assets/plain_layout.h"

#include <nlohmann/json.hpp>

#include "engine/assets/element.h"
#include "engine/assets/templates.h"

using Json = nlohmann::ordered_json;

namespace PlainLayout {
SceneObject* Build(const ClassInfo& info, const std::string& title, SceneObject* parent, bool asleep) {
  return Templates::Instantiate("(plain)/" + info.name + "/" + title, {{"class", info.name}, {"title", WordsOf(title)}}, parent, asleep);
}

Json Contents(const ClassInfo& info, const ClassInfo* settled, const std::vector<const ClassInfo*>& owners) {
  Json fields = Json::array(), boxes = Json::array(), buttons = Json::array(), templates = Json::array();
  for (auto& slot : info.slots) {
    if (settled && std::any_of(settled->slots.begin(), settled->slots.end(), [&](auto& one) { return one.name == slot.name; })) continue;
    auto* type = DescribedClass(slot.type);
    if (type && HoldsContent(*type) && std::any_of(owners.begin(), owners.end(), [&](auto* owner) { return owner->Is(slot.type); })) continue;
    (slot.isTemplate ? templates : type && HoldsContent(*type) ? boxes : fields).push_back(slot.name);
  }
  for (auto* at = &info; at && at != settled; at = at->Base())
    for (auto& [name, operation] : at->operations)
      if (operation.plain) buttons.push_back({{"calls", name}, {"text", WordsOf(name)}});
  Json all = Json::array();
  if (!fields.empty()) all.push_back({{"grid", fields}, {"gap", 10}});
  for (auto& box : boxes) all.push_back(box);
  if (!buttons.empty()) all.push_back({{"grid", buttons}, {"gap", 10}});
  for (auto& cell : templates) all.push_back(cell);
  return all;
}
}  // namespace PlainLayout
