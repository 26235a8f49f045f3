#pragma once
#include <glm/glm.hpp>
#include <string>
#include <vector>

// Looks at the screen as a player does and says what is wrong with it, whatever feature it belongs to: a button that can be seen
// but not touched, or that nobody answers; a picture or a text beside its window; a text that lies under another, is cut, leaves
// the screen or is too small to read; a key where a text belongs.
namespace Sight {
struct Path {
  std::string panel;    // its id
  std::string element;  // the names below it; items of a list are *
};
struct Fault {
  Path path;
  std::string what;
  std::string detail;  // what differs from case to case
  glm::vec2 at;        // in units from the middle of the screen
  std::string Line() const;
};
std::vector<Fault> Look();

// Where a tap does something now, in units from the middle of the screen.
struct Place {
  Path path;
  glm::vec2 at;
};
std::vector<Place> Places();

// Called in each frame while scripts play. It looks again and again, and logs an error for what two looks in a row have found.
void Watch();
}  // namespace Sight
