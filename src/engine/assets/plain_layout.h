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

// What stands inside one: its children and operations without those of `settled`, a base that its style has seen to.
// Children that point back to one of the owners are left out.
nlohmann::ordered_json Contents(const ClassInfo& info, const ClassInfo* settled, const std::vector<const ClassInfo*>& owners);
}  // namespace PlainLayout
