#include "ui/panel.h"

// Put on a screen, it tells the log which pictures that shows.
class UIPanelDebug : public Component {
 public:
  void OnEnabled() override {
    std::string sprites = Owner().name + " sprites:\n", textures = Owner().name + " textures:\n";
    for (auto* sprite : Owner().AllBelow<Sprite>())
      sprites +=
          Str(sprite->Owner().name, "\t", sprite->atlas.empty() ? "no atlas" : sprite->atlas, "\t", sprite->spriteName, "\n");
    for (auto* picture : Owner().AllBelow<Picture>())
      textures += Str(picture->Owner().name, "\t", picture->pictureName.empty() ? "no picture" : picture->pictureName, "\n");
    Log::Info(sprites + textures);
  }
};
COMPONENT(UIPanelDebug, Component);
