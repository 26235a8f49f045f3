#pragma once
#include <functional>
#include <string>

// Where players find help: the community group, the forum, and the page for reporting faults. The login centre sends the
// addresses; until then those in the language's texts are used.
namespace SetUpInfoManager {
std::string GetQQAddress();  // of the community group
std::string GetBBSAddress();
std::string GetBugReportAddress();
void RequestSetupInfo(std::function<void()> told = {});  // asks only for addresses that aren't known yet
}  // namespace SetUpInfoManager
