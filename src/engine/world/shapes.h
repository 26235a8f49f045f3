#pragma once
#include "engine/world/visual.h"

// A picture in the world that always faces the camera: a tree, a tower, a thing. Its lower edge is at the object's position; a
// flat one lies on the ground around it. If its material has a texture, that is drawn instead of the picture, and can be shifted.
class Billboard : public Visual {
 public:
  SETTING(std::string, picture, "");
  SETTING(std::string, atlas, "");
  SETTING(float, width, 100);
  SETTING(float, height, 100);
  SETTING(bool, flat, false);
  void Draw(Canvas& canvas, const View& view) override;
};

// A line through points of the world, or of its object.
class Line : public Visual {
 public:
  std::vector<glm::vec3> points;
  SETTING(bool, inWorld, true);
  SETTING(bool, closed, false);
  SETTING(float, width, 4);
  SETTING(Color, first, {});  // the colour runs from the first point to the last
  SETTING(Color, last, {});
  SETTING(bool, glows, false);
  void Draw(Canvas& canvas, const View& view) override;
};

// Coloured triangles, in units of its object.
class Mesh : public Visual {
 public:
  struct Point {
    glm::vec3 at;
    Color color{};
  };
  std::vector<Point> points;
  std::vector<int> triangles;  // three points each
  SETTING(bool, glows, false);
  void Draw(Canvas& canvas, const View& view) override;
  // A round or pie-shaped piece of the ground around its place: brighter at its edge, `degrees` wide around straight ahead.
  void MakeSector(float radius, float degrees, Color color);
  void MakeBox(float width, float length, Color color);  // a rectangle on the ground ahead of its position
};
