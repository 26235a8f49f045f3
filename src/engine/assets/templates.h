#pragma once
#include <nlohmann/json_fwd.hpp>
#include <string>

class SceneObject;

// Builds objects with their components from what templates say; docs/templates.md tells how to write one.
namespace Templates {
bool Exists(const std::string& path);  // "PanelPrefab/City/UIBagPanel"
// The finished tree: settings applied, slots filled (those that the template leaves out too, hidden), awake unless told
// otherwise. Null, with a log line, when there is none or it can't be read; faults inside cost only what they stand in.
SceneObject* Instantiate(const std::string& path, SceneObject* parent, bool asleep = false);
// The same from a description made by code, which is kept under the path.
SceneObject* Instantiate(const std::string& path, const nlohmann::ordered_json& written, SceneObject* parent, bool asleep);
}  // namespace Templates
