#pragma once
#include "battle/path/path_mark.h"

// A path with a visible road.
class RoadMapMark : public PathMark {
 public:
  SETTING(float, roadWith, 200);
  SETTING(Color, paving, {0.62f, 0.53f, 0.42f});
  SETTING(float, roadBlockLength, 0);  // length of the road's slabs, with a gap between two; 0: no slabs
  // A road drawn in the scene's data replaces this: corners x, y, z relative to the mark, left and right in turn. Each block
  // shows the whole texture once. The brightness of the second texture is the opacity.
  SETTING(std::vector<float>, meshvertexList, {});
  SETTING(std::string, texture, "");
  SETTING(std::string, textureAlpha, "");
  SETTING(int, layer, 0);
  SETTING(int, depth, 0);
  void OnStart() override;

 private:
  void CreateAndFillMesh();
  // `across`: the colours from one side to the other.
  void AddStrip(const char* name, int order, const std::vector<std::pair<float, Color>>& across);
};

// The ground of a battlefield up to the horizon, with plants beside its roads and posts.
class Meadow : public Component {
 public:
  SETTING(std::vector<std::string>, plants, (std::vector<std::string>{"grass", "flowers", "grass", "bush", "grass", "stones"}));
  SETTING(Color, near, {0.28f, 0.42f, 0.27f});
  SETTING(Color, far, {0.16f, 0.25f, 0.33f});
  void OnStart() override;

 private:
  void Plant();
};
