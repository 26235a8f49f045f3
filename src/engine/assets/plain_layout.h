#pragma once
#include <nlohmann/json_fwd.hpp>
#include <string>
#include <vector>

struct ClassInfo;
class SceneObject;

// The layout of component classes that no template describes, made from their declarations: a caption and a value for each label,
// a place for each picture, grids with their cells, a button for each operation that needs no argument.
namespace PlainLayout {
SceneObject* Build(const ClassInfo& info, const std::string& title, SceneObject* parent, bool asleep = false);

// The children for such a layout. Leaves out what the look of a base class already has, and children that mean one of the owners.
nlohmann::ordered_json Contents(const ClassInfo& info, const std::vector<const ClassInfo*>& owners);
}  // namespace PlainLayout
