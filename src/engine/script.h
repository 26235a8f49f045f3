#pragma once
#include <deque>
#include <string>
#include <string_view>
#include <vector>

#include <glm/glm.hpp>

#include "engine/hook.h"

class SceneObject;

// Plays the game from a file, one action a line; what it waits for may take a while:
//   wait City/MainCityUIPanel              until the panel is open
//   open City/UIFbLevelPanel|3,1           by its id
//   click City/UIBagPanel/bagItemGrid/0    where it stands on the screen
//   may-click City/UIFateTriggerPanel/CloseClick    the same for what comes by luck; goes on when it hasn't come soon
//   press City/UIMapPanel OnSwipe [ARGUMENT]     an operation, for what has no place on the screen
//   type Login/LoginAndRegistpanel/inputName Anna
//   expect City/HeroPanel/lblName Anna     until the text is there; expect-not: until it isn't
//   drag Battle/UIBattlePanel/skill 200,-40   from its middle so far in units, and holds it there
//   drop                                   lets go
//   tap -300,120                           a place of the screen, in units from its middle
//   pinch 300,700                          two fingers beside the middle, so far apart and then so far
//   back                                   the device's back key
//   host OnVelloqCallback {"callbackType": "VelloqPay", "code": 0, "data": ""}     what the host application would say
//   play parts/login.txt                   another script, found beside this one
//   insist Global/UILogPanel/OKBtn         from now on, where it goes on waiting, it touches this away and tries once more
//   shot bag.png / seconds 2.5 / log TEXT
// A path is a panel and names below it; names in between may be left out. What has no name is found by what a tap on it calls
// (City/UIBagPanel/onUseClick), by what it says (City/UIBagPanel/Use) or by its number (City/UIBagPanel/tabs/1). Lines that begin
// with # say something to the reader.
class Script {
 public:
  explicit Script(const std::string& file);
  enum class State { Runs, Done, Failed };
  State Step();  // after each frame

  // What the panel managers know.
  static inline Hook<bool(const std::string& id)> openPanel;                            // false: not yet
  static inline Hook<std::vector<std::pair<std::string, SceneObject*>>()> shownPanels;  // by path, the topmost first
  static inline Hook<void()> watchPanels;                                               // each frame
  static inline Hook<bool()> isWaiting;  // for an answer, and takes all touches meanwhile
  // The host's entry: false when nobody hears it.
  static inline Hook<bool(const std::string& method, const std::string& text)> speakAsHost;

 private:
  void Read(const std::string& file, int depth);
  struct Line {
    int number;
    std::string action, path, text;  // `path` is the first word after the action, `text` the rest
  };
  std::string Try(const Line& line);  // what keeps it waiting; nothing when it is done
  std::string Click(SceneObject& object);
  std::string Drag(SceneObject& object, const std::string& way);
  std::string Tap(glm::vec2 pixel);
  std::string Back();
  bool Insist(bool isDone);
  void TouchAgain(size_t most, bool onlyLast);
  std::string Pinch(glm::vec2 apart);

  std::string file_;
  std::vector<Line> lines_;
  size_t at_ = 0;
  // What was refused is tried again as a player would: the box that says so is touched away, then come the last touches, first
  // one, then two and so on, with the same pauses.
  std::string refusal_;
  std::vector<size_t> touches_;  // the lines that touched something
  std::deque<Line> again_;
  glm::vec2 touchedAt_ = {};     // in units
  size_t told_ = 0, tries_ = 0;  // for the present line: how often the box was there, and how often it wasn't
  bool sound_ = true;
  double since_ = -1;              // when the present action was first tried
  bool begun_ = false;             // what takes several frames
  bool hadToWait_ = false;         // when the finger went down
  std::vector<std::string> open_;  // panels that were open when the back key was pressed
};
