#include "battle/scene/end_point_mark.h"
#include "battle/scene/path_entrance.h"

COMPONENT(InstanceMark, Component);
COMPONENT(EndPointMark, InstanceMark);
COMPONENT(PathEntranceMark, InstanceMark);
COMPONENT(NpcMark, InstanceMark);
COMPONENT(InteractiveMark, InstanceMark);
COMPONENT(BoxMark, InstanceMark);
