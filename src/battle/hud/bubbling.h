#pragma once
#include "battle/hud/followers.h"
#include "engine/ui/widgets.h"
#include "staticdata/shared/dialogues.h"
#include "ui/emoticon_text.h"

class ActorAIBase;

// A line over the head of who says it.
class BubblingItem : public UIFollowMainCam {
 public:
  CHILD(ExpressionAndTextCtrl, text);
  CHILD(SceneObject, activeObj);
  void SetPosAndDes(const std::string& desId, ActorAIBase& speaker);
  bool CheckIsSameOwner(const ActorAIBase* actor) const { return owner_.Get() == actor; }
  bool Covers(glm::vec2 place, glm::vec2 halfSize) const;
  void Step() override;
  void LateStep() override;

 private:
  bool IsHidden() const;  // by the buttons over heroes or the name of a great skill
  Handle<ActorAIBase> owner_;
  float delay_ = 0;  // seconds until it is seen
};

// What is said in battles: chatter of those who come, and lines that the wave's dialogue has for an event.
class BubblingMgr : public Component {
 public:
  static inline Handle<BubblingMgr> instance;
  TEMPLATE(BubblingItem, bubble);
  void OnCreate() override { instance = this; }
  void OnDisabled() override { Silence(); }  // a screen that comes back doesn't repeat what was said
  void Step() override;
  static void StartShowBubbling(BubbleDialogueOpenEvent event, int waveID, int heroId);
  static void CheckTimeShowBubbling(ActorAIBase& actor, int bubbleGroupID);
  static void StopShowBubbling();
  bool Covers(glm::vec2 place, glm::vec2 halfSize) const;  // whether a speech bubble covers a part of that area
  // Now and then somebody says a word on the way.
  void CheckTimeShowMonsterBubbling();
  void CheckTimeShowBossBubbling();
  void CheckTimeShowHeroBubbling();

 private:
  void Silence();
  void ShowItem(const BubbleDialogueTemplateVO& line);
  void Say(const std::string& text, ActorAIBase* speaker, bool inItsOwnBubble);
  struct Waiting {
    Row<BubbleDialogueTemplateVO> line;
    float seconds = 0;
  };
  std::vector<Waiting> waiting_;
  float monsterTimer = 10, bossTimer = 15, heroTimer = 20;
  std::vector<Handle<BubblingItem>> bubbles_;
};
