#pragma once

// What notices lead to. The floors that can do it install these.
struct NoticeActions {
  void (*returnToLogin)();  // keeps the account, tells the server nothing
  void (*quitClub)();       // the player is in no club any more
  void (*fetchOrnamentChips)();
};
extern NoticeActions noticeActions;
