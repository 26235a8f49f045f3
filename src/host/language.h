#pragma once
#include <string>
#include <string_view>

// The languages that a device can be set to, by name and by the number that servers know them by.
namespace Host {
std::string SystemLanguage();  // "English"; "Unknown" when the device says none of them
void SetSystemLanguage(std::string name);
int LanguageCode(std::string_view name);  // -1 when there is no such language
}  // namespace Host
