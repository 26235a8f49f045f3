/*
 * Draws the cards of the elite copy, turns them over and runs the screens that explain them.
 * SetInfo copies a card and sets its look at rest. The two DoTween routines turn it: they give Go
 * a target, wait just as long and swap back for face while the card can't be seen, and Step does
 * the moving frame by frame. The screens share one way of closing: the base keeps a function and
 * calls it in _OnClose, and the derived screens hand theirs down to it.
 */
#include "pve/elite/elite_cards.h"

#include "core/localization.h"
#include "core/text.h"
#include "engine/clock.h"
#include "pve/elite/ids.h"
#include "staticdata/static_data_center.h"
#include "ui/help_panel.h"
#include "ui/item_tips.h"
#include "ui/panel.h"
#include "ui/text_effects.h"
#include "ui/ui_shake.h"

using enum EnumEliteCopyCardType;
using namespace EliteCopyManager;
using NorvikLocalization::Get;

COMPONENT(EliteCopyCardsCtrl, Component, OnHoverIconType, OnClick);

constexpr float dark = 0.5f;

// Whether the card has nothing more to give; it is shown dark then.
bool EliteCopyCardsCtrl::IsUsedUp() const {
  // cardData must hold a card here, so callers check that first. The box kinds count as used up
  // whatever isKill says, because turning them is all there is to do.
  switch (cardData->status) {
    case SpecialEvent:
      return cardData->isKill == CheckpointBoxBean::Ended;
    case EliteMonster:
    case Boss:
      return cardData->isKill == CheckpointBoxBean::Beaten;
    case Box:
    case HappinessBox:
    case LoseBox:
      return true;
    default:
      return false;
  }
}
// The card is stored before ResetObj runs, because ResetObj and IsUsedUp read it from cardData.
// For a closed boss card the board must already be loaded, since its checkpointId decides whether
// the card shakes.
void EliteCopyCardsCtrl::SetInfo(const CheckpointBoxBean* card, bool isNew) {
  cardData = card ? std::optional(*card) : std::nullopt;
  bool isOpen = card && card->isOpen == 1;
  bool shakes = card && !isOpen && card->Is(Boss) &&
                elite->EliteCopyInfoData->checkpointId >= StaticDataCenter::GetConstVO()->campaign.eliteBattleShowBoss;
  if (bossPoint) bossPoint->SetActive(shakes);
  ResetObj(isOpen);
  // Must follow ResetObj, which puts the shade back to 1. A new card stays bright here; the
  // turning routines let it fade later through darkens_.
  if (isOpen && !isNew && IsUsedUp()) Darken(dark);
  auto& shake = *Owner().GetOrAdd<UIShakeCtrl>();
  if (shakes)
    shake.StartShakeWithResetPos();
  else
    shake.StopShake();
}
// Also clears darkens_, so a routine that wants the card to fade has to set it after its last call
// of this method. With the back up the icons keep their old sprites, since contents is hidden.
void EliteCopyCardsCtrl::ResetObj(bool isOpenState) {
  contents->SetActive(isOpenState);
  bgMask->Owner().SetActive(!isOpenState);
  Owner().rotation = glm::quat(1, 0, 0, 0);
  darkens_ = false;
  Darken(1);
  if (!isOpenState || !cardData) return;
  iconImg->spriteName = GetCardIconName(cardData->status);
  iconType->Owner().SetActive(cardData->Is(SpecialEvent));
  if (auto event = ChallengeEventTemplateVODataCenter::GetTemplateVO(cardData->specialId))
    iconType->spriteName = GetSpecialEventIconName(event->EventType);
  iconType->grey = IsUsedUp();
}
void EliteCopyCardsCtrl::Darken(float to) {
  shade_ = to;
  iconImg->color = {to, to, to};
}
void EliteCopyCardsCtrl::OnHoverIconType() {
  auto event = cardData ? ChallengeEventTemplateVODataCenter::GetTemplateVO(cardData->specialId) : nullptr;
  if (event) UIItemDetailTipsPanel::Show(Get(event->EventNameID), Get(event->EventDesID), &Owner());
}

// A move starts from wherever the card is now, so a new call can take over from an unfinished one.
// Size is the vertical scale and width the ratio of the two: a scale of (0.9, 1.8) is read as size
// 1.8 and width 0.5. The lower limit of 0.01 prevents a division by zero.
void EliteCopyCardsCtrl::Go(Place to, float seconds) {
  from_ = {Owner().position, Owner().scale.y, Owner().scale.x / std::max(Owner().scale.y, 0.01f), Owner().Get<Widget>()->color.a};
  to_ = to;
  time_ = 0;
  seconds_ = seconds;
  isGoing_ = true;
  Step();
}
void EliteCopyCardsCtrl::Step() {
  constexpr float darkensIn = 0.3f;
  // The fade runs even when the card stands still. It covers the way from 1 to 0.5 in 0.3 seconds
  // at any frame rate: a frame of 0.03 seconds takes off 0.05.
  if (darkens_) Darken(std::max(shade_ - (1 - dark) * Clock::DeltaTime() / darkensIn, dark));
  if (!isGoing_) return;
  time_ += Clock::DeltaTime();
  // Once the time is up the share is exactly 1, so the card lands on its target without a rest. A
  // duration of 0 also ends here and never divides.
  float share = time_ < seconds_ ? time_ / seconds_ : 1;
  isGoing_ = share < 1;
  auto at = glm::mix(from_.at, to_.at, share);
  float size = glm::mix(from_.size, to_.size, share);
  Owner().position = {at, 0};
  Owner().scale = {size * glm::mix(from_.width, to_.width, share), size, 1};
  Owner().Get<Widget>()->SetAlpha(glm::mix(from_.alpha, to_.alpha, share));
}
// Takes 1.35 seconds: 0.25 to drop and fade out, 0.25 to grow in the middle, 0.6 to be looked at
// and 0.25 to go home. SetInfo must have stored the card before, because the face is drawn from
// cardData.
Routine EliteCopyCardsCtrl::OneOpenDoTween(VoidDelegate turned) {
  constexpr float falls = 250, quarter = 0.25f, shown = 0.6f, large = 1.8f;
  Owner().SetIndexInParent(static_cast<int>(Owner().Parent()->Children().size()) - 1);  // in front of the other cards
  Owner().GetOrAdd<UIShakeCtrl>()->StopShake();
  ResetObj(false);
  Go({home_ - glm::vec2(0, falls), 1, 1, 0}, quarter);
  co_await Seconds(quarter);
  // The card is invisible now, so it can jump and change to its face unnoticed. The jump has to
  // come before Go, which takes the present position as its start.
  Owner().position = {0, 0, 0};
  ResetObj(true);
  Go({{0, 0}, large}, quarter);
  co_await Seconds(quarter + shown);
  GoHome(quarter);
  co_await Seconds(quarter);
  darkens_ = cardData && IsUsedUp();
  if (turned) turned();
}
// Narrows the card to its edge, changes back for face at width 0 and widens it again, 0.15 seconds
// each way.
Routine EliteCopyCardsCtrl::OneByOneDoTween(VoidDelegate turned) {
  constexpr float half = 0.15f;
  ResetObj(false);
  Go({home_, 1, 0}, half);
  co_await Seconds(half);
  ResetObj(true);
  GoHome(half);
  co_await Seconds(half);
  darkens_ = cardData && IsUsedUp();
  if (turned) turned();
}

// Explains the elite copy. Opened with a function to call when the screen closes, or without one.
class EliteCopyPanel_help : public UIPanelCtrlBase {
 public:
  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    closed_ = args.Get<VoidDelegate>(0);
  }
  void _OnClose() override {
    UIPanelCtrlBase::_OnClose();
    // The member is emptied before the call, so the function runs only once, and one that opens
    // this screen again doesn't have its new function wiped out.
    auto closed = std::exchange(closed_, nullptr);
    if (closed) closed();
  }

 private:
  VoidDelegate closed_;
};
COMPONENT(EliteCopyPanel_help, UIPanelCtrlBase);
PANEL(EliteCopyPanel_help, UIPanelDefine::EliteCopyPanel_help);

// Explains a kind of card when the player turns the first one. Opened with the card and a function to call when the screen
// closes.
class EliteCopyPanel_tips : public EliteCopyPanel_help {
 public:
  CHILD(EliteCopyCardsCtrl, card);
  CHILD(Label, titleText);
  CHILD(Label, desText);
  void _OnOpen(const Args& args) override {
    // The base looks for the function at place 0, so it gets arguments of its own that hold
    // nothing else.
    EliteCopyPanel_help::_OnOpen(Args::Of(args.Get<VoidDelegate>(1)));
    auto bean = args.Get<CheckpointBoxBean>(0);
    card->SetInfo(&bean, true);
    auto row = ChallengeCarInfoTemplateVODataCenter::GetTemplateVO(static_cast<int>(bean.status), true);
    titleText->SetText(row ? Get(row->NameId) : "");
    desText->SetText(row ? Get(row->DescId) : "");
  }
};
COMPONENT(EliteCopyPanel_tips, UIPanelCtrlBase);
PANEL(EliteCopyPanel_tips, UIPanelDefine::EliteCopyPanel_tips);

// A wheel of all events that turns until it is stopped, and comes to rest on the one that was drawn.
class Eiltecopy_turntable : public Component {
 public:
  TEMPLATE(Sprite, eventTemp);
  SETTING(int, itemHeight, 148);
  SETTING(int, itemsPaddingY, 30);
  SETTING(float, fastSpeed, 20);  // units a frame
  SETTING(float, slowDownSpeed, 0.5f);

  // The items are made only once and keep their places between turns. Stopping slowing_ keeps an
  // earlier SlowDown from braking the new turn or calling its function.
  void BeginTurn() {
    if (items_.empty()) Init();
    speed_ = fastSpeed;
    slowing_.Stop();
  }
  void StopTurn(EnumEliteCopySpecialEvent on, VoidDelegate finished) { slowing_ = SlowDown(IndexOf(on), std::move(finished)); }
  // Items lie 178 units apart with the default settings. When the top one rises above 267, it goes
  // one distance below the item before it in the ring, which is the lowest. One item a frame is
  // enough while the speed is well below that distance.
  void Step() override {
    if (speed_ <= 0) return;
    for (auto& item : items_) item->position.y += speed_;
    auto& first = items_[next_];
    if (first->position.y <= 1.5f * Apart()) return;
    auto& last = items_[(next_ + items_.size() - 1) % items_.size()];
    first->position = last->position - glm::vec3(0, Apart(), 0);
    next_ = (next_ + 1) % items_.size();
  }

 private:
  float Apart() const { return static_cast<float>(itemHeight + itemsPaddingY); }
  void Init() {
    for (auto* row : ChallengeEventTemplateVODataCenter::Rows()) {
      auto* item = eventTemp->Owner().Clone(&Owner());
      item->SetActive(true);
      item->position = {0, -Apart() * static_cast<float>(items_.size()), 0};
      item->Get<Sprite>()->spriteName = GetSpecialEventIconName(row->EventType);
      items_.emplace_back(item);
      events_.push_back(row->EventType);
    }
  }
  // events_ runs parallel to items_, so the place found serves for both. An event without a row
  // falls back to the first item.
  size_t IndexOf(EnumEliteCopySpecialEvent event) const {
    auto at = std::ranges::find(events_, event);
    return at == events_.end() ? 0 : static_cast<size_t>(at - events_.begin());
  }
  // Slows the wheel down. The last steps wait until the wanted event comes up from below.
  Routine SlowDown(size_t wanted, VoidDelegate finished) {
    constexpr float slow = 12;
    constexpr std::pair<float, float> steps[] = {
        {1, 10}, {0.5f, 8}, {0.3f, 6}, {0, 0}};  // distances in items, and the speeds from there on
    // From 20 down to 12 by 0.5 takes 16 frames with the default settings.
    while (speed_ > slow) {
      co_await NextFrame();
      speed_ -= slowDownSpeed;
    }
    for (auto [distance, speed] : steps) {
      co_await Until([this, wanted, distance] {
        // An item at or above 0 must first go round and come up from below. The speed drops to 10
        // within 178 units of the middle, to 8 within 89 and to 6 within 53.4. The last test can
        // be a plain y >= 0 because the steps before it saw the item below 0, and it stops less
        // than 6 units past the middle.
        float y = items_[wanted]->position.y;
        return distance > 0 ? y < 0 && -y <= distance * Apart() : y >= 0;
      });
      speed_ = speed;
    }
    co_await NextFrame();
    if (finished) finished();
  }
  std::vector<Handle<SceneObject>> items_;
  std::vector<EnumEliteCopySpecialEvent> events_;
  size_t next_ = 0;  // the item that leaves the wheel next, at its top
  float speed_ = 0;
  Routine slowing_;
};
COMPONENT(Eiltecopy_turntable, Component);

// Lets the player watch how an event is drawn. Opened with the event and a function to call when the screen closes.
class EliteCopyPanel_eventChoose : public EliteCopyPanel_help {
 public:
  CHILD(Eiltecopy_turntable, turnTable);
  CHILD(UIButton3, stopBtn);
  void _OnOpen(const Args& args) override {
    EliteCopyPanel_help::_OnOpen(Args::Of(args.Get<VoidDelegate>(1)));
    eventType_ = args.Get<EnumEliteCopySpecialEvent>(0);
    // The button was disabled when the wheel was last stopped, so each opening has to enable it
    // again.
    stopBtn->BeNormal();
    turnTable->BeginTurn();
  }
  void OnTurnTbaleClose() {
    // A second click would start SlowDown anew, so only the first one counts.
    if (!stopBtn->isEnabled()) return;
    stopBtn->BeDisabled();
    turnTable->StopTurn(eventType_, [this] { CloseClick(); });
  }

 private:
  EnumEliteCopySpecialEvent eventType_{};
};
COMPONENT(EliteCopyPanel_eventChoose, UIPanelCtrlBase, OnTurnTbaleClose);
PANEL(EliteCopyPanel_eventChoose, UIPanelDefine::EliteCopyPanel_eventChoose);
