#pragma once
#include "battle/path/path_mark.h"

// A way with a road that is seen along it.
class RoadMapMark : public PathMark {
 public:
  SETTING(float, roadWith, 200);
  SETTING(Color, paving, {0.62f, 0.53f, 0.42f});
  SETTING(float, roadBlockLength, 0);  // of its slabs, with a seam between two; 0: it has none
  // Else: its strip as a scene's makers have drawn it, corners x, y, z beside the mark, left and right in turn. The texture lies
  // on each block once; the second one's brightness says where it is seen.
  SETTING(std::vector<float>, meshvertexList, {});
  SETTING(std::string, texture, "");
  SETTING(std::string, textureAlpha, "");
  SETTING(int, layer, 0);
  SETTING(int, depth, 0);
  void OnStart() override;

 private:
  void CreateAndFillMesh();
  void AddStrip(const char* name, int order, const std::vector<std::pair<float, Color>>& across);  // from side to side
};

// The ground of a battlefield, from here to the horizon, with what grows beside its roads and posts.
class Meadow : public Component {
 public:
  SETTING(std::vector<std::string>, plants, (std::vector<std::string>{"grass", "flowers", "grass", "bush", "grass", "stones"}));
  SETTING(Color, near, {0.28f, 0.42f, 0.27f});
  SETTING(Color, far, {0.16f, 0.25f, 0.33f});
  void OnStart() override;

 private:
  void Plant();
};
