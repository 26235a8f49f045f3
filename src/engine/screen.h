#pragma once
#include <functional>
#include <glm/glm.hpp>
#include <string>

class Canvas;

// The window, or its picture in memory when there is none.
namespace Screen {
// The size for which panels are designed, in UI units. What fits into it is fully visible on a screen of any shape, beside its
// cut-out.
constexpr int designWidth = 1920, designHeight = 1080;

int Width();  // pixels
int Height();
float UnitsPerPixel();
glm::vec2 Size();  // in UI units: at least the design's

// What a cut-out and round corners take from the screen at the left, top, right and bottom. Elements at an edge keep clear of it;
// only those that reach from edge to edge cover the whole screen.
void SetCutOut(glm::vec4 pixels);
glm::vec4 CutOut();               // in UI units
glm::vec2 ToUi(glm::vec2 pixel);  // pixels from the top left; UI units from the centre, y up
glm::vec2 ToPixel(glm::vec2 ui);

struct Options {
  int width = 1280, height = 720;
  bool headless = false;
  std::string title;
};
bool Open(const Options& options);  // false, with a log line, when there can't be one
void Close();
bool PollEvents();  // feeds Input; false once the player closed the window
void Present();     // draws the scene and the UI over it, if anything changed; headless only Save draws
void Draw();        // draws even if nothing has changed
bool Save(const std::string& pngPath);

// Sets the function that draws the scene below all widgets. Without it, a night landscape is drawn.
void SetSceneView(std::function<void(Canvas&)> draw);
}  // namespace Screen
