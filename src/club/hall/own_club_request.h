#pragma once
#include "club/hall/club_data_center.h"
#include "net/messages.h"

// A request about the player's own club. Its first field, the club's id, is filled in automatically.
template <int16_t id, class... Fields>
struct OwnClubRequest : CGMessage::Request<id, int32_t, Fields...> {
  using Whole = CGMessage::Request<id, int32_t, Fields...>;
  using Whole::Whole;
  Asked operator()(const Fields&... fields, bool needWait = true) const {
    return Whole::operator()(ClubDataCenter::ClubId(), fields..., needWait);
  }
};
