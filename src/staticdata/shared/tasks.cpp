/*
 * Registers the tables of tasks, links and item sources, and computes the key under which an
 * item's sources are filed.
 */
#include "staticdata/shared/tasks.h"

TABLE(TaskTemplateVO);
TABLE(dailytaskTemplateVO);
TABLE(GotoTemplateVO);
TABLE(EmptyGoToTemplateVO);
TABLE(obtainTemplateVO);
REFERENCE(TaskTemplateVO, gotoID, GotoTemplateVO);
REFERENCE(dailytaskTemplateVO, travelID, NewFunctionTemplateVO);
REFERENCE(EmptyGoToTemplateVO, imageID, TextureData);

int obtainTemplateVO::KeyOf(EItemType kind, int id) {
  // The last two digits hold the kind and the rest the id: kind 8 with id 1234 gives 123408. This
  // keeps kinds apart only while they are below 100.
  bool ownId = kind == EItemType::HeroDebris || kind == EItemType::HeroDebrisNotSingle || kind == EItemType::Artifact;
  return ownId ? id : kind + id * 100;
}
