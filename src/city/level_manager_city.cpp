#include "scene/game_state.h"
#include "scene/level_manager.h"
#include "ui/panel.h"

// The city, and the states that only lay screens over it.
class LevelManagerCity : public LevelManagerBase {
 public:
  void InitUIPanel() override { UIPanelManagerLocal::Release(); }
  void StartLevel() override {
    if (Main::IsInCity()) UIPanelManagerLocal::instance->OpenPanel(UIPanelDefine::MainCityPanel);
  }
};
COMPONENT(LevelManagerCity, LevelManagerBase);
LEVEL_MANAGER(LevelManagerCity, Main::GS_CITY, Main::GS_ARENA, Main::GS_ORNAMENT, Main::GS_LEVELMAP, Main::GS_LADDER_MATCH);
