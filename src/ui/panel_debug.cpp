/*
 * When enabled, collects the sprites, pictures and labels that its owner's AllBelow calls return
 * and writes them as one log message with three headed lists.
 */
#include "ui/panel.h"

// For debugging: logs the pictures and fonts of the screen on which it is put.
class UIPanelDebug : public Component {
 public:
  void OnEnabled() override {
    std::string sprites = Owner().name + " sprites:\n", textures = Owner().name + " textures:\n";
    std::string fonts = Owner().name + " fonts:\n";
    // A sprite counts as null only when both fields are empty; with just an atlas set, it prints
    // that and a blank second column.
    for (auto* sprite : Owner().AllBelow<Sprite>())
      sprites += sprite->Owner().name + (sprite->atlas.empty() && sprite->spriteName.empty()
                                             ? "\t atlas is null. \n"
                                             : Str("\t", sprite->atlas, "\t", sprite->spriteName, "\n"));
    for (auto* picture : Owner().AllBelow<Picture>())
      textures += picture->Owner().name +
                  (picture->pictureName.empty() ? "\t mainTexture is null \n" : Str("\t", picture->pictureName, "\n"));
    // A bold label of size 20 on "Title" gives "Title", a tab, "bold 20".
    for (auto* label : Owner().AllBelow<Label>())
      fonts += Str(label->Owner().name, "\t", label->bold ? "bold " : "", label->fontSize, "\n");
    Log::Info(sprites + textures + fonts);
  }
};
COMPONENT(UIPanelDebug, Component);
