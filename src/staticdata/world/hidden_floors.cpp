/*
 * Sets up the hidden floors' table and ties each boss to a hero.
 */
#include "staticdata/world/hidden_floors.h"

TABLE(MysticalTemplateVO);
REFERENCE(MysticalTemplateVO, heroID, HeroTemplateVO);
