#pragma once
#include "hero/opponents/arena_records.h"
#include "player/membership_badge.h"
#include "servers/accounts.h"
#include "servers/pvp/opponents.h"

Duelist DuelistOf(int64_t key, int32_t lineup);           // with the heroes of this line-up
std::vector<ArenaHeroInfo> HeroesOf(const Duelist& one);  // the form used in lists

// What lists show of a player besides his heroes. Not all records have room for everything.
struct Adornments {
  std::string clubFlag;
  int32_t vip = 0;
  HallMember member;
  RolePet pet;
  GameServers::One server;  // the server on which he plays
};
Adornments AdornmentsOf(int64_t key);
template <class Bean>
void Adorn(Bean& bean, int64_t key) {
  auto has = AdornmentsOf(key);
  if constexpr (requires { bean.clubFlag; }) bean.clubFlag = has.clubFlag;
  if constexpr (requires { bean.vip; }) bean.vip = has.vip;
  if constexpr (requires { bean.vipLevel; }) bean.vipLevel = has.vip;
  if constexpr (requires { bean.roleVip; }) bean.roleVip = has.vip;
  if constexpr (requires { bean.godBeast; }) bean.godBeast = has.pet;
  if constexpr (requires { bean.pet; }) bean.pet = has.pet;
  if constexpr (requires { bean.serverId; }) bean.serverId = has.server.id;
  if constexpr (requires { bean.serverID; }) bean.serverID = has.server.id;
  if constexpr (requires { bean.serverName; }) bean.serverName = has.server.name;
  if constexpr (requires { bean.showBuleVipState; }) {
    bean.showBuleVipState = has.member.blueState;
    bean.showBuleVipLevel = has.member.blueLevel;
    bean.showYellowVipState = has.member.yellowState;
    bean.showYellowVipLevel = has.member.yellowLevel;
  }
}
