#pragma once
#include <deque>
#include <string>
#include <string_view>
#include <vector>

#include <glm/glm.hpp>

#include "engine/hook.h"

class SceneObject;

// Plays the game as a file says, one action per line. Each action waits until it is possible:
//   wait City/MainCityUIPanel              waits until the panel is open
//   open City/UIFbLevelPanel|3,1           opens a panel by its id
//   click City/UIBagPanel/bagItemGrid/0    touches the object at its place on the screen
//   may-click City/UIFateTriggerPanel/CloseClick    the same, but is left out if the object doesn't appear soon
//   press City/UIMapPanel OnSwipe [ARGUMENT]     calls an operation, for what can't be touched
//   type Login/LoginAndRegistpanel/inputName Anna
//   expect City/HeroPanel/lblName Anna     waits until the text is there; expect-not: until it isn't
//   drag Battle/UIBattlePanel/skill 200,-40   drags it so many units from its middle, and holds it there
//   drop                                   ends the drag
//   tap -300,120                           touches a place, in units from the middle of the screen
//   pinch 300,700                          moves two fingers in the middle: first 300 units apart, then 700
//   back                                   presses the device's back key
//   host OnVelloqCallback {"callbackType": "VelloqPay", "code": 0, "data": ""}     speaks as the host application
//   play parts/login.txt                   plays another script, whose path is relative to this one
//   insist Global/UILogPanel/OKBtn         from now on, closes this message when a request is refused, and tries again
//   shot bag.png / seconds 2.5 / log TEXT
// A path is a panel's id and the names of objects below it; names in between can be left out. An object without a name is found
// by the operation that a tap on it calls (City/UIBagPanel/onUseClick), by its text (City/UIBagPanel/Use) or by its number
// (City/UIBagPanel/tabs/1). Lines that begin with # are comments.
class Script {
 public:
  explicit Script(const std::string& file);
  enum class State { Runs, Done, Failed };
  State Step();  // after each frame

  // Answered by the panel managers.
  static inline Hook<bool(const std::string& id)> openPanel;                            // false: the panel can't be opened yet
  static inline Hook<std::vector<std::pair<std::string, SceneObject*>>()> shownPanels;  // by path, the topmost first
  static inline Hook<void()> watchPanels;                                               // called in each frame
  static inline Hook<bool()> isWaiting;  // whether the game waits for a reply and ignores touches
  // Speaks as the host application. False: no component has this method.
  static inline Hook<bool(const std::string& method, const std::string& text)> speakAsHost;

 private:
  void Read(const std::string& file, int depth);
  struct Line {
    int number;
    std::string action, path, text;  // `path` is the first word after the action, `text` the rest
  };
  std::string Try(const Line& line);  // why the action still has to wait; empty: it is done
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
  // After a refused request the script does what a player would do: it closes the message about it, then repeats the last touch,
  // then the last two and so on, with the same pauses. `refusal_` is the path of the message's button.
  std::string refusal_;
  std::vector<size_t> touches_;  // indexes of the lines that touched something
  std::deque<Line> again_;
  glm::vec2 touchedAt_ = {};  // in units
  // For the present line: number of messages about refusals, and of attempts without such a message.
  size_t told_ = 0, tries_ = 0;
  bool sound_ = true;
  double since_ = -1;              // when the present action was first tried
  bool begun_ = false;             // the present action takes several frames and has begun
  bool hadToWait_ = false;         // the game was waiting when the finger went down
  std::vector<std::string> open_;  // panels that were open when the back key was pressed
};
