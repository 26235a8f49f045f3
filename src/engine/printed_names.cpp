/*
 * Cuts the list of template arguments out of the printed signature and reduces each one to its
 * bare name.
 */
#include "engine/printed_names.h"

std::vector<std::string_view> PrintedNames::In(std::string_view printed) {
  std::vector<std::string_view> names;
  printed.remove_prefix(printed.find("Things = {") + 10);
  printed = printed.substr(0, printed.find("};"));
  while (!printed.empty()) {
    bool isMember = printed.starts_with("(&");
    auto thing = printed.substr(0, isMember ? printed.find(')') : printed.find(", "));
    // Pivot::Top gives Top, (Pivot)40 gives an empty name, and a member gives what follows its
    // last colon.
    names.push_back(thing.starts_with('(') && !isMember ? "" : thing.substr(thing.rfind(':') + 1));
    auto next = printed.find(", ", thing.size());
    printed = next == printed.npos ? "" : printed.substr(next + 2);
  }
  return names;
}
