#pragma once
#include <nlohmann/json_fwd.hpp>
#include <string>

class SceneObject;

// Builds objects with their components from what templates say; docs/templates.md tells how to write one.
namespace Templates {
bool Exists(const std::string& path);  // "PanelPrefab/City/UIBagPanel"
// Builds a template's objects with all settings and slots. Children that the template lacks are created hidden. Null, with a line
// in the log: there is no such template, or it can't be read. An error within the template only affects its own element.
SceneObject* Instantiate(const std::string& path, SceneObject* parent, bool asleep = false);
// The same for a description that code has made. The prepared template is kept under the path.
SceneObject* Instantiate(const std::string& path, const nlohmann::ordered_json& written, SceneObject* parent, bool asleep);
}  // namespace Templates
