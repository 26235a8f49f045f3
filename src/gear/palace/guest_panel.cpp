/*
 * Runs the screen of one palace guest, whose favour grows through games and gifts. A click on the
 * game button rolls the dice, and the face decides which game opens; when it closes,
 * PalaceGamePanel reports back through `instance` to DoSomethingAfterInteract, which asks the
 * server to count the game or goes straight to Talk. Gifts are sent from OnRewardClicked or the
 * panel for several gifts, and Harem_Reward plays their arrival. SetData switches between guests
 * and resets what belongs to the former one, and the handlers for games and gifts ignore news of
 * other guests.
 */
#include "gear/palace/guest_panel.h"

#include "core/localization.h"
#include "core/notices.h"
#include "core/player_prefer_entries.h"
#include "core/text.h"
#include "core/time.h"
#include "gear/palace/ids.h"
#include "player/ids.h"
#include "show/display_model_manager.h"
#include "staticdata/gear/items.h"
#include "ui/anim_center.h"
#include "ui/audio_mgr.h"
#include "ui/flight.h"
#include "ui/progress.h"
#include "ui/purse.h"

using namespace HaremDataCenter;
using NorvikLocalization::Get;

COMPONENT(UIHaremSinglePanel, UIPanelCtrlBase, OnInteractClicked, OnTipsClosed, OnTipsToggled, OnRewardClicked, OnNextBtnClicked,
          OnPrevBtnClicked, OnDialogClicked);
COMPONENT(PalaceGamePanel, UIPanelCtrlBase);
PANEL(UIHaremSinglePanel, UIPanelDefine::UIHaremSinglePanel);

// The choice to silence the notice is stored as the day it was made. On the next day it no longer
// equals Today(), so the notice returns without any reset.
static constexpr const char* silencedOn = "HaremKey";
static std::string Today() { return DateTime::At(MUtils::GetLocalDateTimeJAVALong()).Text("yyyy-MM-dd"); }

void UIHaremSinglePanel::_OnOpen(const Args& args) {
  UIPanelCtrlBase::_OnOpen(args);
  // SetData and ShowFavour use haremdata without testing it, so an unknown guest must be turned
  // away before they run.
  if (!GetGuest(args.Get<int>(0)).haremdata) {
    Log::Error("SingleHaremData is null");
    return CloseClick();
  }
  instance = this;
  if (auto gift = ItemTemplateVODataCenter::GetTemplateVO(Rules().giftId, true)) imgctr->SetImage(gift->piture);
  tishiToggle->value = PlayerPreferEntries::GetString(silencedOn) == Today();
  for (auto& hidden : {ShaiziContainer, nottipsPanel, dialogCtr}) hidden->SetActive(false);
  view->SetActive(true);
  SetData(args.Get<int>(0));
  Follow(EmDataType::Harem_Interact, &UIHaremSinglePanel::Harem_Interact, false);
  Follow(EmDataType::Harem_Award, &UIHaremSinglePanel::Harem_Reward, false);
  Follow(EmDataType::Show_Harem_Info, &UIHaremSinglePanel::ShowFavour, false);
  Follow(EmDataType::ITEM_IN_SLOT, &UIHaremSinglePanel::ShowGifts, false);
}
void UIHaremSinglePanel::_OnClose() {
  // Otherwise a roll still under way would open a game after this screen has closed.
  rolling_.Stop();
  DisplayModelManager::Release();
  UIPanelCtrlBase::_OnClose();
}
void UIHaremSinglePanel::_OnResume() {
  UIPanelCtrlBase::_OnResume();
  ShowModel();
}
void UIHaremSinglePanel::ShowModel() {
  auto hero = HeroTemplateVODataCenter::GetTemplateVO(heroID_, true);
  if (!hero) return;
  DisplayModelManager::ShowModel(hero->model, true, EmModelDisplayType::haremDisplayInfo, {}, false, hero);
  if (DisplayModelManager::IsShown(EmModelDisplayType::haremDisplayInfo))
    DisplayModelManager::instance->showModelCtrl->AddButterflyInMode(butterflyObj);
}
// A locked neighbour counts as none. ShowFavour then hides the button that leads there, and
// SetData ignores the 0.
int UIHaremSinglePanel::Neighbour(int by) const {
  int index = GetHaremIndex(heroID_) + by;
  return IsHaremUnlocked(index) ? GetHaremDataByIndex(index).haremdata->heroID : 0;
}
void UIHaremSinglePanel::SetData(int heroID) {
  if (heroID == 0) return;  // there is no neighbour
  heroID_ = heroID;
  hasWonFavour_ = false;
  successAni->Stop(false);  // the gift was another guest's
  // OnRewardClicked refuses while either of these is set. Left over from the former guest, they
  // would block gifts to the new one.
  gift_ = {};
  isHaveReward = false;
  ShowModel();
  auto guest = GetGuest(heroID);
  waveLabel->SetText(Get(guest.haremdata->palaceName));
  rateNum->lastStr = Str("[ffffff]/", guest.haremdata->upperLimit);
  rateNum->SetNum(guest.fitNum);
  rateNum->SetNumEnd();
  ShowFavour();
  ShowGifts();
  Cheer();
}
void UIHaremSinglePanel::ShowFavour() {
  auto guest = GetGuest(heroID_);
  rateNum->SetNum(guest.fitNum);
  // Scaling 100 by the favour gives the percentage itself.
  attributeAdd->SetText(Str(guest.haremdata->AtFavour(100, guest.fitNum), '%'));
  constexpr int step = 100;  // the skills grow with every 100 points of favour, and the bar with them
  // The integer division rounds down to full steps: 250 / 100 * 100 = 200, so favour 250 fills the
  // bar just as far as 200 does.
  slider->value = ShareOf(guest.fitNum / step * step, guest.haremdata->upperLimit);
  tabPanel->SetOwnAttributesList(guest);
  interactLeftTime->SetText(InteractionsLeft() > 0 ? std::to_string(InteractionsLeft()) : "");
  nextBtn->SetActive(Neighbour(1) != 0);
  prevBtn->SetActive(Neighbour(-1) != 0);
}
void UIHaremSinglePanel::ShowGifts() { rewardLeftTime->SetText(OwnedGifts() > 0 ? std::to_string(OwnedGifts()) : ""); }
void UIHaremSinglePanel::Cheer() {
  if (auto& stage = DisplayModelManager::instance)
    stage->showModelCtrl->SetAnimaArray({{AniType::ChuSheng01, 0, true}, {AniType::DaiJi01, 4}});
  constexpr int cheer = 18;
  AudioMgr::PlaySound(cheer);
}

// Get hands back the key itself if there is no text for it, and that is how a missing entry is
// noticed. For hero 7 and "Palace_Talk_" the key is "Palace_Talk_7"; if it comes back unchanged,
// the text for `usual` is taken.
std::string WordsOf(int hero, const char* about, const std::string& usual) {
  auto key = Str(about, hero), own = Get(key);
  return own == key ? Get(usual) : own;
}

// Games.
void UIHaremSinglePanel::OnInteractClicked() {
  if (rolling_.Running()) return;
  // The notice is skipped while games still win favour, or if it was silenced today. Otherwise the
  // game has to wait for OnTipsClosed.
  if (InteractionsLeft() > 0 || PlayerPreferEntries::GetString(silencedOn) == Today()) {
    rolling_ = RollDice();
    return;
  }
  nottipsPanel->SetActive(true);
  UIAnimCenter::StartAnim(this, nottipsContent, glm::vec3(0), glm::vec3(1), CurveMethod::Scale_Jump, 0.2f);
}
void UIHaremSinglePanel::OnTipsClosed() {
  // PlayOn runs when the notice has shrunk away, so the dice don't appear beneath it.
  UIAnimCenter::StartAnim(this, nottipsContent, glm::vec3(1), glm::vec3(0), CurveMethod::Scale_Jump, 0.2f,
                          Bound(this, &UIHaremSinglePanel::PlayOn));
}
void UIHaremSinglePanel::PlayOn() {
  nottipsPanel->SetActive(false);
  rolling_ = RollDice();
}
void UIHaremSinglePanel::OnTipsToggled(bool silenced) { PlayerPreferEntries::SetString(silencedOn, silenced ? Today() : ""); }
// Shows 18 faces for 0.1 s each and rests 0.4 s on the last, about 2.2 s in all. The view stays
// hidden beyond the end of the routine, until DoSomethingAfterInteract brings it back after the
// game.
Routine UIHaremSinglePanel::RollDice() {
  view->SetActive(false);
  ShaiziContainer->SetActive(true);
  int face = 0;
  for (int turn = 0; turn < 18; ++turn) {
    face = MUtils::GetRandomInt(1, 7);
    dice->spriteName = Str("dice", face);
    co_await Seconds(0.1f);
  }
  co_await Seconds(0.4f);
  ShaiziContainer->SetActive(false);
  // Just the last face counts: 2, 4 or 6 opens the touching game, an odd one the sleeping game.
  auto* game = face % 2 == 0 ? UIPanelDefine::UIHaremGameTouchPanel : UIPanelDefine::UIHaremSleepActivityPanel;
  OpenPanel(game, heroID_);
}
void UIHaremSinglePanel::DoSomethingAfterInteract(bool isPlayed) {
  view->SetActive(true);
  // The view has to come back even after an abandoned game, so this test stands below it.
  if (!isPlayed) return;
  // With games left, Talk waits for the server's answer in Harem_Interact, which also sets
  // hasWonFavour_. Without any, the guest talks at once and no heart will fly.
  if (InteractionsLeft() > 0)
    HaremCGMessage::CG_Harem_Interact(heroID_, true);
  else
    Talk();
}
void UIHaremSinglePanel::Harem_Interact(const Args& news) {
  if (news.Get<int>(0) != heroID_) return;
  hasWonFavour_ = true;
  Talk();
}
void UIHaremSinglePanel::Talk() {
  dialogCtr->SetActive(true);
  dialogText->Type(WordsOf(heroID_, "Palace_Talk_", usualTalk));
}
void UIHaremSinglePanel::OnDialogClicked() {
  // The first click during typing completes the text; the next one closes the dialog.
  if (dialogText->isActive()) return dialogText->Finish();
  dialogCtr->SetActive(false);
  Cheer();
  if (hasWonFavour_) {
    // Reset at once, so the hearts fly once per counted game.
    hasWonFavour_ = false;
    MoveToTargetAnimation::SendCopies(*heart, Owner().WorldPosition(), &rateNum->Owner());
  }
}

// Gifts.
void UIHaremSinglePanel::OnRewardClicked() {
  // Blocks further clicks while a request is open or a gift still flies, so that one tap too many
  // doesn't spend a second gift.
  if (gift_.IsOpen() || isHaveReward) return;
  auto guest = GetGuest(heroID_);
  if (guest.fitNum >= guest.haremdata->upperLimit) return Tip("Palace_FavourFull");
  // A single gift is sent without asking for a number. None leads to the shop offer, two or more
  // to the panel for several.
  if (OwnedGifts() != 1)
    OpenPanel(OwnedGifts() < 1 ? UIPanelDefine::HaremQuickBuyPanel : UIPanelDefine::HaremBatchUsePanel, heroID_);
  else
    gift_ = HaremCGMessage::CG_Harem_Award(heroID_, 1);
}
void UIHaremSinglePanel::Harem_Reward(const Args& news) {
  if (news.Get<int>(0) != heroID_) return;
  // Stays set until the effect calls `then`, which also starts the guest's cheer.
  isHaveReward = true;
  MoveToTargetAnimation::SendCopies(imgctr->Owner(), imgctr->Owner().WorldPosition(), giftTarget);
  constexpr float flight = 0.8f, shine = 0.5f;
  auto then = Bound(this, [this] {
    isHaveReward = false;
    Cheer();
  });
  successAni->Play(shine, then, flight);
}

void PalaceGamePanel::_OnOpen(const Args& args) {
  UIPanelCtrlBase::_OnOpen(args);
  isPlayed_ = false;
}
void PalaceGamePanel::_OnClose() {
  UIPanelCtrlBase::_OnClose();
  // The exchange reads and clears the flag in one step, so a finished game can't be reported
  // twice. There may be no guest screen to tell.
  if (auto& guest = UIHaremSinglePanel::instance) guest->DoSomethingAfterInteract(std::exchange(isPlayed_, false));
}
