#include "staticdata/world/hidden_floors.h"

TABLE(MysticalTemplateVO);
