#pragma once
#include <functional>
#include <glm/glm.hpp>
#include <string>

class Canvas;

// The window, or its picture in memory when there is none.
namespace Screen {
// What is laid out for a screen of this size, in the UI's units, is wholly seen on one of any shape, clear of its cut-out.
constexpr int designWidth = 1920, designHeight = 1080;

int Width();  // pixels
int Height();
float UnitsPerPixel();
glm::vec2 Size();  // in UI units: at least the design's

// What a cut-out and round corners take from the left, top, right and bottom. What stands at an edge keeps clear of it; only what
// reaches from one edge to the other covers the whole screen.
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
void Draw();        // the same, whatever changed
bool Save(const std::string& pngPath);

// The scene's view, drawn under all widgets. Without one a night landscape is seen.
void SetSceneView(std::function<void(Canvas&)> draw);
}  // namespace Screen
