#pragma once
#include "battle/hud/followers.h"
#include "engine/ui/widgets.h"
#include "staticdata/shared/dialogues.h"

class ActorAIBase;

// A line over the head of who says it.
class BubblingItem : public UIFollowMainCam {
 public:
  CHILD(Label, text);
  void SetPosAndDes(const std::string& desId, ActorAIBase& speaker);
  bool CheckIsSameOwner(const ActorAIBase* actor) const { return owner_.Get() == actor; }
  void Step() override;

 private:
  Handle<ActorAIBase> owner_;
};

// What is said in battles: chatter of those who come, and lines that the wave's dialogue has for an event.
class BubblingMgr : public Component {
 public:
  static inline Handle<BubblingMgr> instance;
  TEMPLATE(BubblingItem, bubble);
  void OnCreate() override { instance = this; }
  void Step() override;
  static void StartShowBubbling(BubbleDialogueOpenEvent event, int waveID, int heroId);
  static void CheckTimeShowBubbling(ActorAIBase& actor, int bubbleGroupID);
  static void StopShowBubbling();

 private:
  void ShowItem(const BubbleDialogueTemplateVO& line);
  void Say(const std::string& text, ActorAIBase* speaker, bool inItsOwnBubble);
  struct Waiting {
    Row<BubbleDialogueTemplateVO> line;
    float seconds = 0;
  };
  std::vector<Waiting> waiting_;
  std::vector<Handle<BubblingItem>> bubbles_;
};
