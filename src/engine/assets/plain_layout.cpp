/*
 * Turns the declaration of a component class into a template description in JSON, from its slots
 * and operations alone. Build passes a short description with class and title to
 * Templates::Instantiate, while Contents delivers the children. Both Contents and the cells of
 * lists rely on Groups, which does its whole work in the constructor and leaves the results in
 * public arrays. The operations are gathered before the slots are sorted, since a button slot
 * takes the operation that fits it and the rest become buttons of their own.
 */
#include "engine/assets/plain_layout.h"

#include <nlohmann/json.hpp>

#include "engine/assets/element.h"
#include "engine/assets/templates.h"

using Json = nlohmann::ordered_json;

namespace {
// A class's children and operations, sorted by the room that they need.
class Groups {
 public:
  // The order counts: operations first, then slots, then the left-over operations, and last the
  // templates for the grids found among the slots.
  Groups(const ClassInfo& info, const std::vector<const ClassInfo*>& owners) : owners_(owners) {
    auto* settled = LookOf(info);
    // Stops before the class whose look is used, so operations declared there or further down get
    // no second button. Without such a class the walk goes through all bases.
    for (auto* at = &info; at && at != settled; at = at->Base())
      for (auto& [name, operation] : at->operations)
        if (operation.plain) operations_.push_back(name);
    for (auto& slot : info.slots)
      if (!settled || !settled->FindSlot(slot.name)) Add(slot);
    for (auto& name : operations_)
      buttons.push_back({{"name", name}, {"calls", name}, {"text", WordsOf(name)}, {"spriteName", "btn_" + WordsOf(name)}});
    // A grid gets the template that is declared with it. If there are more grids than templates, the last template serves the
    // rest.
    for (auto& grid : grids_) {
      // With grids X, Y, Z and templates A, B: X gets A, which is then erased; Y and Z both get B,
      // and the line after the loop erases B. With one grid, A is erased there and B stays for
      // Contents.
      if (!templates.empty()) boxes[grid]["cell"] = templates[0];
      if (templates.size() > 1 && &grid != &grids_.back()) templates.erase(templates.begin());
    }
    if (!grids_.empty() && !templates.empty()) templates.erase(templates.begin());
  }
  Json pictures = Json::array(), fields = pictures, texts = pictures, marks = pictures, boxes = pictures, buttons = pictures,
       templates = pictures;

 private:
  // Each check returns, so a slot lands in one group at most. Templates and unknown classes go
  // first because the later checks need a known class.
  void Add(const Slot& slot) {
    auto* type = DescribedClass(slot.type);
    auto words = WordsOf(slot.name);
    Json element = {{"name", slot.name}};
    auto captioned = [&](Json caption) {
      element["caption"] = std::move(caption);
      return element;
    };
    if (slot.isTemplate && !(type && HoldsContent(*type))) return templates.push_back(element);
    if (!type) {
      // The blank after the word matters: "Red point" and "Has red point" give a dot, "Reduce
      // cost" gives a mark.
      bool isDot = words.starts_with("Red ") || words.find(" red ") != words.npos;
      return marks.push_back({{"name", slot.name}, {"style", isDot ? "plain dot" : "plain mark"}});
    }
    if (HoldsContent(*type)) {
      if (slot.isTemplate) return templates.push_back(Cell(slot.name, *type));
      // Such a slot means the component above. If it isn't optional, the planner in templates.cpp
      // links it to that component when no child has its name.
      if (std::any_of(owners_.begin(), owners_.end(), [&](auto* owner) { return owner->Is(slot.type); })) return;
      return boxes.push_back(element);
    }
    if (type->Is("Label")) {
      bool isLong = IsLongText(slot.name);
      element["style"] = isLong ? "plain text" : "plain value";
      // 10 characters give 120, raised to 240; 30 give 360; 45 give 540, cut to 480.
      element["least"] = std::clamp(words.size() * 12, size_t{240}, size_t{480});  // so that the caption can be read
      return (isLong || words.size() > 24 ? texts : fields).push_back(captioned(words));
    }
    if (type->Is("Button")) {
      element["text"] = words;
      element["spriteName"] = "btn_" + words;  // the name decides the button's colour
      // Taking the operation out of the list keeps the constructor from making a second button for
      // it.
      if (auto operation = TakeOperation(words); !operation.empty()) element["calls"] = operation;
      return buttons.push_back(element);
    }
    if (type->Is("Toggle")) {
      element["text"] = words;
      return fields.push_back(element);
    }
    if (type->Is("TextInput") || type->Is("ProgressBar")) return fields.push_back(captioned(words));
    if (type->FindSetting("cellHeight")) {
      // The size before push_back is the index that the new element gets.
      grids_.push_back(boxes.size());
      return boxes.push_back(element);
    }
    // What no check above has caught ends up among the pictures, with its name as a caption.
    if (type->Is("Sprite") || type->Is("Picture")) element["style"] = "plain picture";
    pictures.push_back(captioned({{"text", words}, {"alignment", "Center"}}));
  }

  // The cell of a list: a small card, or a whole row if it has many fields.
  Json Cell(const std::string& name, const ClassInfo& type) const {
    // A copy, so that the added class counts as an owner just for the slots within this cell.
    auto owners = owners_;
    owners.push_back(&type);
    Groups groups(type, owners);
    // Three fields and one button make a row; two fields and one button stay a card, of which only
    // the name is given. Pictures, texts and marks don't count.
    if (groups.fields.size() + groups.buttons.size() < 4 || !groups.boxes.empty()) return {{"name", name}};
    auto row = Json::array();
    if (!groups.pictures.empty()) row.push_back({{"row", groups.pictures}, {"gap", 10}});
    row.push_back({{"style", "plain fields"}, {"grid", groups.fields}, {"share", 1}});
    for (auto* group : {&groups.texts, &groups.marks, &groups.buttons})
      if (!group->empty()) {
        group->insert(group->begin(), Json::object());
        group->push_back(Json::object());  // free room above and below the group
        row.push_back({{"column", *group}});
      }
    for (auto& inner : groups.templates) row.push_back(inner);
    return {{"name", name}, {"share", 1}, {"gap", 16}, {"row", row}};
  }

  // Finds the operation that fits a button's name, such as OnUseClick for useButton.
  std::string TakeOperation(const std::string& words) {
    // Both names are compared as words, so the different prefixes and endings that WordsOf drops
    // don't matter.
    auto at = std::find_if(operations_.begin(), operations_.end(), [&](auto& name) { return WordsOf(name) == words; });
    if (at == operations_.end()) return "";
    auto name = std::move(*at);
    operations_.erase(at);
    return name;
  }
  static bool IsLongText(const std::string& name) {
    // Some parts lack their first letter to match both cases: "ontent" is in "Content" and in
    // "content".
    for (auto* part : {"Des", "des", "ontent", "otice", "Rule", "Info", "essage"})
      if (name.find(part) != name.npos) return true;
    return false;
  }

  // A reference: the vector must outlive this object, as the local one in Cell and the parameter
  // of Contents do.
  const std::vector<const ClassInfo*>& owners_;
  std::vector<std::string> operations_;
  // Indexes stay valid while `boxes` grows; pointers to its elements would not.
  std::vector<size_t> grids_;  // indexes into `boxes`
};
}  // namespace

namespace PlainLayout {
// The path is also the key under which the prepared template is kept, so a second call with the
// same class and title reuses it. The raw title is in the key, its words are what the template
// gets.
SceneObject* Build(const ClassInfo& info, const std::string& title, SceneObject* parent, bool asleep) {
  return Templates::Instantiate("(plain)/" + info.name + "/" + title, {{"class", info.name}, {"title", WordsOf(title)}}, parent,
                                asleep);
}

Json Contents(const ClassInfo& info, const std::vector<const ClassInfo*>& owners) {
  Groups groups(info, owners);
  auto inside = Json::array(), all = inside;
  // The order of this list is the order in the column. Empty groups are skipped.
  for (auto [style, group] : {std::pair("plain pictures", &groups.pictures),
                              {"plain fields", &groups.fields},
                              {"plain texts", &groups.texts},
                              {"plain marks", &groups.marks},
                              {"plain boxes", &groups.boxes}})
    if (!group->empty()) inside.push_back({{"style", style}, {"grid", *group}});
  if (!inside.empty()) all.push_back({{"style", "plain groups"}, {"column", inside}});
  if (!groups.buttons.empty()) all.push_back({{"style", "plain buttons"}, {"grid", groups.buttons}});
  // Templates that no grid has taken.
  for (auto& left : groups.templates) all.push_back(left);
  return all;
}
}  // namespace PlainLayout
