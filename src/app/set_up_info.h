#pragma once
#include <functional>
#include <string>

// Where players find help: their community group, the forum, and the page for reporting faults. The login centre knows them;
// until it has said so, the texts of this language stand in.
namespace SetUpInfoManager {
std::string GetQQAddress();  // the group's
std::string GetBBSAddress();
std::string GetBugReportAddress();
void RequestSetupInfo(std::function<void()> told = {});  // asks for what isn't known yet
}  // namespace SetUpInfoManager
