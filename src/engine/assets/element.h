#pragma once
#include <glm/glm.hpp>
#include <nlohmann/json_fwd.hpp>
#include <string>
#include <vector>

#include "engine/component.h"

// One scene object of a template: what is written, with its style applied and, after Arrange, its place.
struct Element {
  struct Part {
    ClassInfo* info;
    std::vector<std::pair<const Setting*, Value>> settings;
    std::vector<std::pair<const Slot*, std::string>> links;  // slots that are filled by an object's name
    bool Set(std::string_view setting, Value value);         // false when the class has none, or not of this kind
  };
  std::string name, tag, layer;
  std::string where;  // for messages: the template's file and the names down to here
  std::vector<Part> parts;
  std::vector<Element> children;
  std::vector<Element> caption;  // none or one: a few words over it, which go where it goes
  bool hidden = false, isTemplate = false;
  bool isContent = false;  // in a style: where the children of its user go

  enum class Lay { Free, Row, Column, Grid } lay = Lay::Free;
  int columns = 0;  // of a grid; 0: as many as the widest child allows
  float gap = 0;
  glm::vec4 margin{0};          // left, top, right, bottom
  float width = 0, height = 0;  // 0: by its content, or as much as there is
  glm::vec2 least{0};           // when it has no size of its own
  std::vector<float> widths;    // several to choose from: the first at which it isn't too high
  float share = 0;              // of the room that the others leave; 0: 1 when it has no size of its own
  static constexpr float unset = 1e9f;
  glm::vec4 edges{unset};  // in a free layout, the distances to the parent's edges
  // Its children may be higher than itself: they are seen through it and scroll. IfNeeded: without room for all of them only.
  enum class Clip { Never, IfNeeded, Always } clips = Clip::Never;
  std::string fits;  // the setting that takes how many cells stand beside each other

  glm::vec3 position{0}, turn{0}, scale{1};  // within the parent; degrees

  Part* PartWith(std::string_view setting);  // with such a setting or child: its own, or the first below
};

// Reads what a template says. `owners` are the classes above it, whose slots it may fill. Faults are logged and left out.
Element ReadElement(const nlohmann::ordered_json& written, const std::string& where, std::vector<const ClassInfo*> owners = {});
// Gives everything below its size and place. A root that wants no size of its own takes the room: whether this one did.
bool Arrange(Element& root, glm::vec2 room, glm::vec4 cut = glm::vec4(0));
// Whether the class is one that holds others: its style leaves a place for its content. Children of such a class that aren't
// there may mean one that stands above.
bool HoldsContent(const ClassInfo& info);
// The class itself or its nearest base that has a look of its own; null when there is none.
const ClassInfo* LookOf(const ClassInfo& info);

ClassInfo* DescribedClass(std::string_view name);  // with its slots and settings known; null when there is no such class
std::string WordsOf(std::string_view name);        // "btnSellAll" -> "Sell all"
