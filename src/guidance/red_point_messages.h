/*
 * Declares the request for the red dots, which carries no fields.
 */
#pragma once
#include "net/messages.h"
#include "ui/red_points.h"

class RedpointCGMessage : CGMessage {
 public:
  static constexpr Request<12901> CG_Red_Point{};
};
