#pragma once
#include "battle/hud/followers.h"
#include "engine/ui/widgets.h"
#include "staticdata/shared/dialogues.h"
#include "ui/emoticon_text.h"

class ActorAIBase;

// A speech bubble over an actor.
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
  bool IsHidden() const;  // behind the buttons over heroes, or the name of a great skill
  Handle<ActorAIBase> owner_;
  float delay_ = 0;  // seconds until it appears
};

// Speech in battles: occasional remarks of actors, and the lines that the wave's dialogue has for an event.
class BubblingMgr : public Component {
 public:
  static inline Handle<BubblingMgr> instance;
  TEMPLATE(BubblingItem, bubble);
  void OnCreate() override { instance = this; }
  void OnDisabled() override { Silence(); }  // so that old remarks don't appear again when the screen comes back
  void Step() override;
  static void StartShowBubbling(BubbleDialogueOpenEvent event, int waveID, int heroId);
  static void CheckTimeShowBubbling(ActorAIBase& actor, int bubbleGroupID);
  static void StopShowBubbling();
  bool Covers(glm::vec2 place, glm::vec2 halfSize) const;  // whether a speech bubble covers a part of that area
  // Remarks at random times.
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
