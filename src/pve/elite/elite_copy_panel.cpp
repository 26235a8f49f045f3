/*
 * Plays a dungeon laid out as a board of cards: it asks the server for the state, deals the cards,
 * sends taps as requests and animates the answers. Data events bring those answers; the handlers
 * redraw the texts from elite->EliteCopyInfoData and start a routine in moving_ for the cards. A
 * tapped card goes from OnClickCard through OnReceiveEliteOpen, Turn and EndTurn, and a fight then
 * leads on to the preview and the formation editor. ClickMask and isOpeningCard_ hold back taps
 * meanwhile, so a path that sets them has to lead to a step that clears them.
 */
#include "pve/elite/elite_copy_panel.h"

#include "core/localization.h"
#include "core/notices.h"
#include "core/text.h"
#include "engine/ui/text.h"
#include "hero/lineup/common_formation.h"
#include "net/system_module.h"
#include "player/functions.h"
#include "player/new_offers.h"
#include "pve/elite/ids.h"
#include "pve/ids.h"
#include "scene/game_state.h"
#include "scene/guide_event.h"
#include "staticdata/shared/function_ids.h"
#include "staticdata/shared/guide.h"
#include "staticdata/shared/social.h"
#include "staticdata/static_data_center.h"
#include "ui/ask_until_told.h"
#include "ui/ids.h"
#include "ui/panel_gate.h"
#include "ui/reward_panel.h"

using enum EnumEliteCopyCardType;
using namespace EliteCopyManager;
using NorvikLocalization::Get;

COMPONENT(EliteCopyGuideDialogue, Component, OnClick);
COMPONENT(EliteFightPreview, Component);
COMPONENT(EliteCopyPanel, UIPanelCtrlBase, OnCloseClick, OnClickTipBtn, OnClickRankBtn, OnClickOpenBox, RequestNextCopy,
          SendElisitcopyNextMsg, OnClickCard, OnClickBossInfoSure, OnClickBossInfoBg);
PANEL(EliteCopyPanel, UIPanelDefine::EliteCopyPanel);
BELONGS_TO(UIPanelDefine::EliteCopyPanel, Functions::EliteCopyNew);

// SetUIContent and OnReceiveEliteOpen divide by this number, so the constant has to be above zero.
static int FragmentsForKey() { return StaticDataCenter::GetConstVO()->campaign.lokiTrickKey; }
static std::string LevelName(int checkpoint) { return Get("ArenaLineUp_UnlockLevel", checkpoint); }

void EliteCopyGuideDialogue::ShowContent(const std::string& text, VoidDelegate goOn) {
  goOn_ = std::move(goOn);
  // An empty text hides the dialogue instead of showing an empty bubble.
  Owner().SetActive(!text.empty());
  words->charsPerSecond = std::max(Texts::CountLetters(text), 1);  // so that writing the text takes a second
  words->Type(text);
}
void EliteCopyGuideDialogue::OnClick() {
  if (words->isActive()) return words->Finish();
  // Calls a copy, because the callback may itself call ShowContent, which replaces goOn_ while it
  // is still running.
  if (auto goOn = goOn_) goOn();
}

// The rewards that the fight behind a card may drop.
static Rewards DropsOf(const CheckpointBoxBean& card, const std::vector<int>& known) {
  if (card.state != 0) return {};
  // typeIndex counts from 0: with three known ids, 2 picks the last one, while 3 is reported and
  // looked up as id 0.
  bool isKnown = card.typeIndex >= 0 && card.typeIndex < std::ssize(known);
  if (!isKnown)
    UIPopTipsManager::PopText(card.Is(Boss) ? "EliteCopyPanel:killed boss count out of dropInfos"
                                            : "EliteCopyPanel:killed monster count out of dropInfos");
  int id = isKnown ? known[static_cast<size_t>(card.typeIndex)] : 0;
  auto spoils = ChallengeSpoilsTemplateVODataCenter::GetTemplateVO(id, true);
  if (spoils) return spoils->spoils;
  UIPopTipsManager::PopText(Str("EliteCopyPanel:null of ChallengeSpoilsTemplateVO id:", id));
  return {};
}
void EliteFightPreview::Show(const CheckpointBoxBean& card) {
  Owner().SetActive(true);
  bool isBoss = card.Is(Boss), isDuel = card.fightType == CheckpointBoxBean::Duel;
  bossShowCard->SetInfo(&card);
  auto kind = ChallengeCarInfoTemplateVODataCenter::GetTemplateVO(static_cast<int>(card.status), true);
  bossShowTitleText->SetText(kind ? Get(kind->NameId) : "");
  bossShowBattleType->spriteName = isDuel ? "bq_pvp" : "bq_pve";
  noRewardLineObj->SetActive(IsBossBeaten());
  auto row = ChallengeBattleTemplateVODataCenter::GetTemplateVO(elite->EliteCopyInfoData->checkpointId, true);
  // Hidden up front, so that without a row for the checkpoint the gain of the card shown before
  // doesn't stay.
  tileAward->Owner().SetActive(false);
  Rewards drops;
  if (row) {
    auto& won = isBoss ? row->BossWinChange : row->MonsterWinChang;
    if (tuiJianZhanLiText) {
      tuiJianZhanLiText->Owner().SetActive(!isDuel);
      tuiJianZhanLiText->SetText(isDuel ? "" : std::to_string(isBoss ? row->BOSSPower : row->MonsterPower));
    }
    // Only the first entry counts, and an empty list is ruled out before that entry is read.
    tileAward->Owner().SetActive(!won.empty() && won[0] > 0);
    if (!won.empty()) tileAward->SetText(Str("+", won[0]));
    drops = DropsOf(card, isBoss ? row->BOSSDrop : row->MonsterDrop);
  }
  // Runs without a row too, and then hands over an empty list in place of the previous card's
  // awards.
  bossShowAwardTable->ShowAwards(drops);
}

// Without the base's _OnOpen, because the board tells guide events of its own in place of a panel's usual ones.
void EliteCopyPanel::_OnOpen(const Args&) {
  // A routine left from the last opening would go on moving the cards that are reset below.
  moving_.Stop();
  isOpeningCard_ = false;
  // Zero means that nothing has been dealt since opening, so the first answer deals at once
  // instead of collecting old cards.
  checkpoint_ = 0;
  // The cards are gathered once and kept for later openings. Their order in the grid decides which
  // boxId each one shows, see PlaceOf.
  if (cards_.empty())
    for (auto* card : cardSpGrid->AllBelow<EliteCopyCardsCtrl>()) cards_.emplace_back(card);
  for (auto& card : cards_) {
    card->SetInfo(nullptr);
    card->Go({.alpha = 0}, 0);
  }
  for (auto* hidden : {ClickMask.Get(), &bossShowObj->Owner(), &rewardObj->Owner(), &guideDialogue->Owner()})
    hidden->SetActive(false);
  constexpr int eliteCopy = 5;
  SystemCGMessage::CG_OpenPanle(eliteCopy, false);
  // The handlers are registered before the request below, so that its answer finds them.
  Follow(EmDataType::ELISITCOPY_INFODATA, &EliteCopyPanel::OnReceiveEliteCopyInfoData, false);
  Follow(EmDataType::ELISITCOPY_OPEN, &EliteCopyPanel::OnReceiveEliteOpen, false);
  Follow(EmDataType::ELISITCOPY_OPENBOX, &EliteCopyPanel::OnReveiveOpenBox, false);
  AskUntilTold(*this, [] { return ElisitcopyCGMessage::CG_Elisitcopy_Info(true); });
  rankingBtnObj->SetActive(RoleDataCenter::IsFunctionOpened(Functions::Ranking));
  ShowDungeon();  // shows the last known state; the cards wait for the server's answer
}
void EliteCopyPanel::CloseClick() {
  if (ClickMask->ActiveSelf()) return;  // cards are moving: the player first learns what they hold
  ClosePanel();
  OpenPanel(UIPanelDefine::CompetitiveEntranceUIpanel, 1);
}
void EliteCopyPanel::OnClickTipBtn() { OpenPanel(UIPanelDefine::EliteCopyPanel_help); }
void EliteCopyPanel::OnClickRankBtn() { OpenPanel(UIPanelDefine::UIRankingDetailPanel, Rankings::EliteCopyRanking); }
void EliteCopyPanel::OnClickOpenBox() {
  if (elite->EliteCopyInfoData->keyFragmentNum >= FragmentsForKey()) {
    ElisitcopyCGMessage::CG_Elisitcopy_openBox(true);
    return;
  }
  rewardObj->Toggle();
}
void EliteCopyPanel::RequestNextCopy() {
  if (NextCheckpoint() == 0) return Tip("EliteCopy_NoneNextData");
  SendElisitcopyNextMsg();
  forgetNewOffers();
}
void EliteCopyPanel::SendElisitcopyNextMsg() {
  // While the next board is on its way, a second tap would skip it.
  bool isOnTheWay = checkpoint_ != 0 && checkpoint_ != elite->EliteCopyInfoData->checkpointId;
  // With checkpoint 7 on the board and 8 already in the data, nothing is sent until
  // OnReceiveEliteCopyInfoData has brought checkpoint_ up to 8.
  if (!isOnTheWay) ElisitcopyCGMessage::CG_Elisitcopy_nextIn(true);
}

// Shows everything but the cards.
void EliteCopyPanel::ShowDungeon() {
  auto& info = elite->EliteCopyInfoData;
  // Until the first state has arrived there is nothing to draw, and SetUIContent and ShowTili
  // below read the info without checking it.
  contentRoot->SetActive(info.has_value());
  if (!info) return;
  std::vector<NextRewardsCtrl::Floor> treasures;
  // Lists the current checkpoint and those after it, one for each reward group, up to the first
  // one without a row. At checkpoint 7 with three groups these are 7, 8 and 9, or just 7 and 8 if
  // 9 has no row.
  for (int next = info->checkpointId; std::ssize(treasures) < std::ssize(rewardObj->rewardGroups); ++next) {
    auto row = ChallengeTreasureTemplateVODataCenter::GetTemplateVO(next);
    if (!row) break;
    treasures.push_back({LevelName(next), row->starGift1});
  }
  rewardObj->SetFloors(treasures);
  SetUIContent();
  ShowTili(false);
}
void EliteCopyPanel::OnReceiveEliteCopyInfoData(const Args& args) {
  auto& info = elite->EliteCopyInfoData;
  if (args.empty() || !info) return;
  ShowDungeon();
  TellGuide(EmGuideEvent::EnterEliteCopyLevel, info->checkpointId);
  isOpeningCard_ = false;  // a new day may begin while a card turns
  // Takes the old checkpoint and stores the new one in a single step. Going from 7 to 8 collects
  // the old cards first; a first answer (0 to 8) or a repeated one (8 to 8) lays the cards out
  // directly.
  int before = std::exchange(checkpoint_, info->checkpointId);
  if (before != 0 && before < info->checkpointId) {
    moving_ = CollectAndDeal();
    return;
  }
  // The cards need their data before Deal, which passes over places without any.
  InitCopyCard();
  constexpr const char* firstVisit = "EliteCopy_FirstOpenTipShow";
  if (GetEliteCopyTipState(firstVisit) == 1) {
    moving_ = Deal();
    return;
  }
  SetEliteCopyTipState(firstVisit, 1);
  // On the first visit the deal waits until the help screen calls back, so the cards don't fly in
  // behind it.
  OpenPanel(UIPanelDefine::EliteCopyPanel_help, VoidDelegate(Bound(this, [this] { moving_ = Deal(); })));
}
void EliteCopyPanel::SetUIContent() {
  auto& info = *elite->EliteCopyInfoData;
  int forKey = FragmentsForKey(), next = NextCheckpoint();
  tiliText->SetText(Get("EliteCopy_Tili", info.tili));
  // Fragments are shown as whole keys and a remainder: if a key takes 100, then 250 fragments read
  // as 2 keys and 50/100.
  keysText->SetText(info.keyFragmentNum / forKey);
  keysGragmentText->SetText(Str(info.keyFragmentNum % forKey, "/", forKey));
  haveKeyEffect->SetActive(info.keyFragmentNum >= forKey);
  levelText->SetText(LevelName(info.checkpointId));
  auto turned = std::ranges::count(info.checkpointBoxBean, 1, &CheckpointBoxBean::isOpen);
  // Capped at the number of places, in case the server sends more turned cards than the board can
  // hold.
  progressText->SetText(Str(std::min<int64_t>(turned, std::ssize(cards_)), "/", cards_.size()));
  nextCopyObj->Owner().SetActive(next > 0);
  nextCopyObj->SetBtnGray(!IsBossBeaten());
  if (next > 0) nextCopyText->SetText(LevelName(next));
}
void EliteCopyPanel::ShowTili(bool withEffect) {
  constexpr float seconds = 2;
  for (size_t i = 0; i < tileChiObjs.size(); ++i) {
    auto& pip = tileChiObjs[i];
    // The old state has to be read before Switch overwrites it, because only pips that change play
    // an effect. With 3 tili the pips 0, 1 and 2 are full; dropping to 2 plays the loss on pip 2.
    bool isFull = static_cast<int>(i) < elite->EliteCopyInfoData->tili, wasFull = pip->goOn->ActiveSelf();
    pip->Switch(isFull);
    if (!withEffect || isFull == wasFull) continue;
    auto& effect = isFull ? getTiliEffect : lostTiliEffect;
    // A single effect object serves each direction, so it is moved to the pip before it plays.
    effect->Owner().SetWorldPosition(pip->Owner().WorldPosition());
    effect->Play(seconds, nullptr);
  }
}
// Box ids count from 1: id 1 is cards_[0], and on a board of 12 places the ids 0 and 13 give null.
EliteCopyCardsCtrl* EliteCopyPanel::PlaceOf(int32_t boxId) const {
  return boxId >= 1 && boxId <= std::ssize(cards_) ? cards_[static_cast<size_t>(boxId) - 1].Get() : nullptr;
}
void EliteCopyPanel::InitCopyCard() {
  for (auto& card : elite->EliteCopyInfoData->checkpointBoxBean)
    if (!PlaceOf(card.boxId)) Log::Error(Str("the board of the elite copy has no place for card ", card.boxId));
  // Goes over the places rather than the cards received, so that a place the server sent nothing
  // for is refreshed as well.
  for (size_t i = 0; i < cards_.size(); ++i) cards_[i]->SetInfo(GetCheckPointBoxBean(static_cast<int32_t>(i) + 1));
}

constexpr float betweenCards = 0.02f;
Routine EliteCopyPanel::CollectAndDeal() {
  constexpr float gathers = 0.2f;
  ClickMask->SetActive(true);
  for (auto& card : cards_) {
    card->Go({.alpha = 0}, gathers);
    co_await Seconds(betweenCards);
  }
  // The last card has only just begun to fade. Waiting out its time keeps the new data from
  // appearing on cards that can still be seen.
  co_await Seconds(gathers);
  InitCopyCard();
  // Comes last because this routine is itself held in moving_, which now passes to the deal.
  moving_ = Deal();
}
// Deals the cards. Once the boss is beaten, those that are still closed turn by themselves.
Routine EliteCopyPanel::Deal() {
  constexpr float flies = 0.15f;
  ClickMask->SetActive(true);
  for (auto& card : cards_)
    if (card->cardData) {
      card->GoHome(flies);
      co_await Seconds(betweenCards);
    }
  // Lets the last card land before touches are allowed again.
  co_await Seconds(flies);
  ClickMask->SetActive(false);
  std::vector<int32_t> closed;
  for (auto& card : elite->EliteCopyInfoData->checkpointBoxBean)
    if (card.isOpen != 1) closed.push_back(card.boxId);
  // The answer comes in through OnReceiveEliteOpen, which hands the cards to RevealRest once the
  // boss is beaten.
  if (IsBossBeaten()) ElisitcopyCGMessage::CG_Elisitcopy_open(closed, true);
}

void EliteCopyPanel::OnClickCard(EliteCopyCardsCtrl* card) {
  if (isOpeningCard_ || !card->cardData) return;
  auto& data = *card->cardData;
  // A turned card needs no request: an unbeaten fight opens its preview again, and a card of
  // another kind does nothing.
  if (data.isOpen == 1) {
    if (!data.IsFight()) return;
    if (data.isKill == CheckpointBoxBean::Beaten) return Tip("EliteCopy_MonsterIsKilled");
    isOpeningCard_ = true;
    // A copy, so that the fight stays the same even if the card gets new data while the preview is
    // open.
    fight_ = data;
    return bossShowObj->Show(data);
  }
  if (elite->EliteCopyInfoData->tili < 1) return MUtils::ShowNoticeWithoutCancel(Get("tili_is_not_enough"));
  isOpeningCard_ = true;  // so that a second tap doesn't turn another card
  // A refusal brings no turn that would end the wait, so the flag is cleared here; otherwise the
  // board would ignore further taps.
  ElisitcopyCGMessage::CG_Elisitcopy_open({data.boxId}, true).IfRefused(Bound(this, [this] { isOpeningCard_ = false; }));
}
void EliteCopyPanel::OnReceiveEliteOpen(const Args& args) {
  if (args.empty()) return;
  auto told = args.Get<GC_Elisitcopy_open_Msg>(0);
  // Set here as well, because Deal asks for cards without a tap.
  isOpeningCard_ = true;
  SetUIContent();
  // Fragments are only announced when they complete a key.
  constexpr int key = 1008;
  // Compares the whole keys after and before the gain. If a key takes 100, a gain of 30 that ends
  // at 210 gives 2 - 1 = 1 key, while one that ends at 290 gives 2 - 2 = 0.
  int keys = told.keyFragmentNum / FragmentsForKey() - (told.keyFragmentNum - told.count) / FragmentsForKey();
  if (keys > 0) ShowRewards({{ItemKinds::NormalItem, key, keys}}, {.oneByOne = true});
  auto isTurned = [&](auto& card) {
    return std::ranges::count(told.checkpointBoxBean, card->cardData->boxId, &CheckpointBoxBean::boxId) > 0;
  };
  // Cards turned by this answer are left out, since they get their data at the moment they turn.
  for (auto& card : cards_)  // refreshes the cards of events, which may have ended
    if (card->cardData && card->cardData->Is(SpecialEvent) && !isTurned(card))
      card->SetInfo(GetCheckPointBoxBean(card->cardData->boxId));
  if (IsBossBeaten()) {
    moving_ = RevealRest(told.checkpointBoxBean);
    return;
  }
  for (auto& data : told.checkpointBoxBean) {
    auto* card = PlaceOf(data.boxId);
    if (!card) continue;
    ClickMask->SetActive(true);
    auto event = data.Is(SpecialEvent) ? ChallengeEventTemplateVODataCenter::GetTemplateVO(data.specialId, true) : nullptr;
    // Keeps its own copy of data and a handle to the card, because the choice screen may call it
    // long after this handler has returned.
    auto turn = Bound(this, [this, at = Handle(card), data] {
      at->SetInfo(&data);
      Turn(*at);
    });
    if (event)
      OpenPanel(UIPanelDefine::EliteCopyPanel_eventChoose, event->EventType, VoidDelegate(turn));
    else
      turn();
  }
}
void EliteCopyPanel::Turn(EliteCopyCardsCtrl& card) {
  static constexpr const char* firstOfKind[] = {"",
                                                "EliteCopy_FirstTipCardType_Box",
                                                "EliteCopy_FirstCardType_SpecialEvent",
                                                "EliteCopy_FirstCardType_EliteMonster",
                                                "EliteCopy_FirstCardType_Boss",
                                                "EliteCopy_FirstCardType_JokerBox",
                                                "EliteCopy_FirstCardType_HappinessBox",
                                                "EliteCopy_FirstCardType_LoseBox",
                                                "EliteCopy_FirstCardType_NullBox"};
  // Ends in EndTurn, either directly or, for a kind of card met for the first time, once the tips
  // screen calls back. ClickMask stays up until then.
  moving_ = card.OneOpenDoTween([this, at = Handle(&card)] {
    // The status is the index into the table, so the order of the tags must match the enum. A
    // status past the end, such as 12, uses the last tag, at index 8.
    auto* tag = firstOfKind[std::min(static_cast<size_t>(at->cardData->status), std::size(firstOfKind) - 1)];
    if (GetEliteCopyTipState(tag) == 1) return EndTurn(*at);
    SetEliteCopyTipState(tag, 1);
    OpenPanel(UIPanelDefine::EliteCopyPanel_tips, *at->cardData, VoidDelegate(Bound(this, [this, at] { EndTurn(*at); })));
  });
}
void EliteCopyPanel::EndTurn(EliteCopyCardsCtrl& card) {
  auto& data = *card.cardData;
  ClickMask->SetActive(false);
  // The pips wait for the end of the turn so that the loss or gain is seen; SetUIContent updated
  // only the number when the answer arrived.
  ShowTili(true);
  if (data.Is(Box) && !data.RewardData.empty()) ShowRewards(data.RewardData, {.oneByOne = true});
  // Stays set for a fight because its preview opens now; OnClickBossInfoBg clears it.
  isOpeningCard_ = data.IsFight();
  if (!data.IsFight()) return;
  if (data.fightType == CheckpointBoxBean::Duel) TellGuide(EmGuideEvent::FirstGetEliteCopyPvp);
  fight_ = data;
  bossShowObj->Show(data);
}
// Takes the list by value, because the routine runs on after the handler that owned the message
// has returned.
Routine EliteCopyPanel::RevealRest(std::vector<CheckpointBoxBean> turned) {
  constexpr float between = 0.15f;
  ClickMask->SetActive(true);
  Rewards found;
  for (auto& data : turned) {
    auto* card = PlaceOf(data.boxId);
    if (!card) continue;
    card->SetInfo(&data);
    card->OneByOneDoTween();
    // Collected over all the cards, so that one window at the end shows the loot together.
    if (data.Is(Box) || data.Is(EliteMonster)) found.insert(found.end(), data.RewardData.begin(), data.RewardData.end());
    co_await RealSeconds(between);
  }
  ClickMask->SetActive(false);
  ShowTili(true);
  isOpeningCard_ = false;
  if (!found.empty()) ShowRewards(found);
}

void EliteCopyPanel::OnClickBossInfoBg() {
  isOpeningCard_ = false;
  bossShowObj->Owner().SetActive(false);
}
void EliteCopyPanel::OnClickBossInfoSure() {
  // Closes the preview and frees the board for taps; fight_ keeps its value and is still needed
  // below.
  OnClickBossInfoBg();
  bool isDuel = fight_.fightType == CheckpointBoxBean::Duel;
  // The callback carries its own copy of the fight, so looking at another card later can't change
  // what is fought. Only a duel passes an opponent.
  CommonFormation::Edit(isDuel ? CommonFormation::PVPFormaionTag_EliteCopy : CommonFormation::EliteCopyFormationTarget,
                        [card = fight_] { Fight(card); },
                        {.opponent = isDuel ? Make<MineralMaster>(fight_.mainMineralMaster) : nullptr});
}
