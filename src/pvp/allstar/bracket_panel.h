#pragma once
#include "pvp/allstar/allstar.h"
#include "pvp/bracket.h"

class UIAllStarChampionFightRoleCtrl : public BracketPlaceCtrl {
 public:
  OPTIONAL_CHILD(Label, servernameLabel);                           // the server of the player
  void SetData(const AllStarRoleInfo* info, Result result = Open);  // null: nobody yet
  void ClickInfo() override;

 private:
  int64_t roleKey_ = 0;
};
