#pragma once

// The one T of the program, made when it is first asked for: class FriendDataCenter : public Singleton<FriendDataCenter>.
template <class T>
class Singleton {
 public:
  static T& Instance() {
    static T one;
    return one;
  }
};
