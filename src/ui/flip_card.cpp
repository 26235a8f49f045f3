/*
 * Turns reward cards over by scaling their faces, and makes closed ones swell. InitUI starts two
 * animation steps that call each other through CallLater until isOpen is set. A tap merely hands
 * the card to the handler; OpenCard fills in the award and starts the turn, in which TurnCardCtrl
 * narrows the back to nothing and then widens the front.
 */
#include "ui/flip_card.h"

#include "staticdata/battle/flip_cards.h"
#include "ui/anim_center.h"
#include "ui/audio_mgr.h"
#include "ui/money_bar.h"

COMPONENT(TurnCardCtrl, Component);
COMPONENT(OrnamentPickResultCard, Component, OnBtnOpenCardClicked);

constexpr glm::vec3 normalSize{1, 1, 1}, bigSize{1.1f, 1.1f, 1.1f}, onEdge{0, 1, 1};

void TurnCardCtrl::InitUI() {
  // A turn under way is dropped first, or its delayed second half would bring up the front of a
  // card that was just reset.
  CancelCalls();
  UIAnimCenter::StopAnim(this);
  cardBack->scale = normalSize;
  cardFront->scale = onEdge;
}
void TurnCardCtrl::PlayTurnCardAni() {
  InitUI();
  UIAnimCenter::StartAnim(this, cardBack, normalSize, onEdge, CurveMethod::Scale_Linear, TURNCARD_BACKTURN_TIME);
  // The front starts when the back has no width left, so the two are not seen together; the whole
  // turn takes 0.6 seconds.
  CallLater(&TurnCardCtrl::TurnFrontCard, TURNCARD_BACKTURN_TIME);
  AudioMgr::PlaySound(AudioMgr::AUDIOID_TURNCARD);
}
void TurnCardCtrl::TurnFrontCard() {
  UIAnimCenter::StartAnim(this, cardFront, onEdge, normalSize, CurveMethod::Scale_Linear, TURNCARD_FRONTTURN_TIME);
}

void OrnamentPickResultCard::InitUI() {
  constexpr float apart = 0.6f;
  // This cancels the component's delayed calls, so it must come before the next line. The card
  // with index 2 first swells after 1.2 seconds.
  StopCardRoutines();
  CallLater(&OrnamentPickResultCard::PlayTweenAnimation, static_cast<float>(index) * apart);
  awardItem->SetNone();
  isOpen = isClickedCard = false;
  turnCard->InitUI();
}
void OrnamentPickResultCard::SetMsgAndHandler(SceneObject* hand, std::string msg) {
  handler_ = hand;
  openMsg_ = std::move(msg);
}
void OrnamentPickResultCard::OnBtnOpenCardClicked() {
  if (!handler_ || openMsg_.empty()) return;
  // Set before the handler is told, since the handler may open the card and the turn looks at this
  // flag.
  isClickedCard = true;
  handler_->Tell(openMsg_, Store(this));
}
void OrnamentPickResultCard::OpenCard(int id, float delayTime) {
  // Until InitUI resets the card, only the first call has an effect.
  if (isOpen) return;
  isOpen = true;
  Owner().scale = normalSize;
  if (auto card = CardTemplateVODataCenter::GetTemplateVO(id, true)) {
    awardItem->SetInfo(card->item.id, card->item.kind, card->item.count);
    if (delayTime == 0 && card->item.kind == ItemKinds::Diamond) UIMoneyPanel::PlayYuanBaoEffect();
  } else {
    // The card still turns over, but without an award on it.
    Log::Error(Str("翻牌的id不存在，id = ", id));
  }
  CallLater(&OrnamentPickResultCard::PlayTurnCardAnimation, delayTime);
}
void OrnamentPickResultCard::StopCardRoutines() {
  CancelCalls();
  UIAnimCenter::StopAnim(this);
  Owner().scale = normalSize;
}
void OrnamentPickResultCard::PlayTweenAnimation() {
  Owner().scale = normalSize;
  if (isOpen) return;
  UIAnimCenter::StartAnim(this, &Owner(), normalSize, bigSize, CurveMethod::Scale_Linear, TWEENCARD_TIME);
  CallLater(&OrnamentPickResultCard::PlayTweenSmallAnimation, TWEENCARD_TIME);
}
void OrnamentPickResultCard::PlayTweenSmallAnimation() {
  if (isOpen) {
    Owner().scale = normalSize;
    return;
  }
  UIAnimCenter::StartAnim(this, &Owner(), bigSize, normalSize, CurveMethod::Scale_Linear, TWEENCARD_TIME);
  // The interval includes the shrinking, so a closed card swells every 2.1 seconds.
  CallLater(&OrnamentPickResultCard::PlayTweenAnimation, TWEENCARD_INTERVAL);
}
void OrnamentPickResultCard::PlayTurnCardAnimation() {
  turnCard->PlayTurnCardAni();
  // Only a card that was tapped gets the effect, once its front is fully seen.
  if (isClickedCard)
    CallLater(&OrnamentPickResultCard::PlayOpenedEffect,
              TurnCardCtrl::TURNCARD_BACKTURN_TIME + TurnCardCtrl::TURNCARD_FRONTTURN_TIME);
}
void OrnamentPickResultCard::PlayOpenedEffect() { openedEffect->Play(); }
