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
    bool Set(std::string_view setting, Value value);  // false: the class has no such setting, or the value has another type
  };
  std::string name, tag, layer;
  std::string where;  // for error messages: the template's file and the names down to this element
  std::vector<Part> parts;
  std::vector<Element> children;
  std::vector<Element> caption;  // none or one: a short text above the element, which moves with it
  bool hidden = false, isTemplate = false;
  bool isContent = false;  // in a style: this element takes the children of the style's user

  enum class Lay { Free, Row, Column, Grid } lay = Lay::Free;
  int columns = 0;  // number of a grid's columns; 0: as many as fit in
  float gap = 0;
  glm::vec4 margin{0};          // left, top, right, bottom
  float width = 0, height = 0;  // 0: as large as its content or as the available room
  glm::vec2 least{0};           // minimum size of an element without a size of its own
  std::vector<float> widths;    // widths to choose from; the first one at which the element isn't too high is used
  float share = 0;              // share of the room that the others leave; 0: none, or 1 if the element can grow
  static constexpr float unset = 1e9f;
  glm::vec4 edges{unset};  // in a free layout, the distances to the parent's edges
  // Whether the element clips its children and lets them scroll. IfNeeded: only if there isn't enough room for them.
  enum class Clip { Never, IfNeeded, Always } clips = Clip::Never;
  std::string fits;  // name of the setting that gets the number of cells in a row

  glm::vec3 position{0}, turn{0}, scale{1};  // within the parent; degrees

  Part* PartWith(std::string_view setting);  // the first component with this setting or child, on the element or below it
};

// Reads an element of a template. `owners` are the classes above it, whose slots it can fill. Errors are logged, and what is
// wrong is left out.
Element ReadElement(const nlohmann::ordered_json& written, const std::string& where, std::vector<const ClassInfo*> owners = {});
// Sets sizes and places of the root and of everything below it. Returns whether the root has taken the whole room.
bool Arrange(Element& root, glm::vec2 room, glm::vec4 cut = glm::vec4(0));
// Whether elements of this class contain others, because the style has a place for content. If a template lacks a child of such a
// class, an object above the component can take the child's place.
bool HoldsContent(const ClassInfo& info);
// The class itself, or its nearest base class with a default look; null: there is none.
const ClassInfo* LookOf(const ClassInfo& info);

ClassInfo* DescribedClass(std::string_view name);  // its slots and settings are known; null: there is no such class
std::string WordsOf(std::string_view name);        // "btnSellAll" -> "Sell all"
