#pragma once
#include "servers/realm.h"

// A request as the client of a player posts it to the game server.
inline std::string Post(int32_t player, int16_t serial, int id, const std::string& body) {
  BytesWriter post;
  post.writeShort(serial);
  post.writeInt(player);
  post.writeInt(static_cast<int32_t>(body.size()) + 6);
  post.writeShort(static_cast<int16_t>(id));
  post.writeBytes(body);
  post.writeShort(10);
  post.writeShort(13000);
  post.writeInt(1);
  post.writeShort(serial);
  post.writeShort(0);
  return post.Bytes();
}
