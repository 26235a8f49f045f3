#pragma once
#include <cstdint>
#include <string>

// Settings that the device keeps between runs, by key: whole numbers, fractions and texts. A value of another kind reads as
// the default. Changes reach the disk within a second, at Save and at the end of the program.
namespace Preferences {
int32_t GetInt(const std::string& key, int32_t defaultValue = 0);
float GetFloat(const std::string& key, float defaultValue = 0);
std::string GetString(const std::string& key, const std::string& defaultValue = "");
bool Has(const std::string& key);

void SetInt(const std::string& key, int32_t value);
void SetFloat(const std::string& key, float value);
void SetString(const std::string& key, const std::string& value);
void Delete(const std::string& key);
void DeleteAll();

void Save();    // at once
void Reload();  // from the file in the present data folder
}  // namespace Preferences
