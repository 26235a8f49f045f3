#include "scene/level_manager.h"

COMPONENT(LevelManagerBase, Component);
