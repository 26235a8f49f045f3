#pragma once
#include <optional>
#include <string>
#include <string_view>

// The game's two folders, and files that are never left half written.
namespace Files {
const std::string& Package();  // what came with the game; read only
const std::string& Data();     // what the game keeps on this device: preferences, downloads, reports
void SetPackage(std::string folder);
void SetData(std::string folder);

// Whether a file name that came from outside stays within the folder to which it is added.
bool IsSafe(std::string_view name);

std::optional<std::string> Read(const std::string& path);  // none: there is no such file
// Writes a new file and renames it over the old one, so a reader finds either whole. Makes missing folders, and logs a failure.
bool Write(const std::string& path, std::string_view bytes);
}  // namespace Files
