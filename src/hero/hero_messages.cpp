/*
 * Receives the server's messages about heroes and passes them on to the rest of the game. Most
 * handlers follow one path: HeroDataCenter takes in the message, then DynamicDataCenter announces
 * the kind of data that changed. That order matters, because followers such as the hero list read
 * HeroDataCenter again when they are told. Other handlers pass the message itself along, show a
 * tip or open a panel. CollectObservers ties the handlers to their messages.
 */
#include "hero/hero_messages.h"

#include "core/localization.h"
#include "core/notices.h"
#include "hero/hero_data_center.h"
#include "hero/hero_notes.h"
#include "hero/ids.h"
#include "hero/lineup/formation_panel.h"
#include "hero/lineup/my_formation.h"
#include "net/data_bus.h"
#include "net/messages.h"
#include "player/role_data_center.h"
#include "scene/game_state.h"
#include "ui/ids.h"
#include "ui/panel.h"

namespace HeronewGCHandler {
static void GC_HeroFragment_ShowList(const GC_HeroFragment_ShowList_Msg& message) {
  HeroDataCenter::OnHeroDebrisListReceived(message.showHeroFragmentList);
  DynamicDataCenter::ReceiveData(EmDataType::HERO_DEBRIS_DATA_LIST);
}
static void GC_HeroDetailedList_Show(const GC_HeroDetailedList_Show_Msg& message) {
  HeroDataCenter::OnHeroDetailedListReceived(message);
  DynamicDataCenter::ReceiveData(EmDataType::HERO_DATA_LIST);
}
static void GC_HeroDecomposeList(const GC_HeroDecomposeList_Msg& message) {
  HeroDataCenter::OnHeroDecomposeListReceived(message);
  DynamicDataCenter::ReceiveData(EmDataType::HERO_DATA_LIST);
}
// Skills have no kind of their own here; a change to them is announced as a change to the hero
// list, so its followers refresh too.
static void GC_HeroSkill_Show(const GC_HeroSkill_Show_Msg& message) {
  HeroDataCenter::OnHeroSkillDataReceived(message);
  DynamicDataCenter::ReceiveData(EmDataType::HERO_DATA_LIST);
}
static void GC_Hero_reset(const GC_Hero_reset_Msg& message) {
  HeroDataCenter::OnHeroResetListReceived(message);
  DynamicDataCenter::ReceiveData(EmDataType::HERO_DATA_LIST);
}
static void GC_Update_HeroFragment_Info(const GC_Update_HeroFragment_Info_Msg& message) {
  HeroDataCenter::OnUpdateDebrisList(message);
  DynamicDataCenter::ReceiveData(EmDataType::HERO_DEBRIS_DATA_LIST);
}
// The message can arrive while the line-up panel is closed, and then there is nothing to tell.
static void GC_Change_Hero() {
  if (FormationPanel::instance) FormationPanel::instance->OnServerReceivedChangeHero();
}
// Nothing is stored here: followers of HeroSlotState get the message itself. The same goes for the
// next two handlers.
static void GC_Open_Hero_Index(Ptr<GC_Open_Hero_Index_Msg> message) {
  DynamicDataCenter::ReceiveData(EmDataType::HeroSlotState, message);
}
static void GC_Hero_Up_Star(Ptr<GC_Hero_Up_Star_Msg> message) {
  DynamicDataCenter::ReceiveData(EmDataType::HeroCompoundData, message);
}
static void GC_Preview_HeroDetail(Ptr<GC_Preview_HeroDetail_Msg> message) {
  DynamicDataCenter::ReceiveData(EmDataType::HeroAdvancePreviewData, message);
}
static void GC_Show_Obtain_HeroIds(Ptr<GC_Show_Obtain_HeroIds_Msg> message) {
  // Replaces the whole collection, so each message has to carry all ids; one that is left out no
  // longer counts as owned before. Done before the news, so that followers find the new state.
  HeroDataCenter::heroes->everOwned = {message->heroIds.begin(), message->heroIds.end()};
  DynamicDataCenter::ReceiveData(EmDataType::HERO_GETNEWHERO_DATA, message);
}
// Only confirms the exchange; the message's content isn't read, and no fragment count changes
// here.
static void GC_Convert_HeroFragment(const GC_Convert_HeroFragment_Msg&) { Tip("commonly_fragment_exchange_success"); }
static void GC_Wear_Skin(const GC_Wear_Skin_Msg& message) {
  HeroDataCenter::OnReceiveHeroWearSkinData(message);
  DynamicDataCenter::ReceiveData(EmDataType::HERO_DATA_LIST);
  Tip("Skin_Wear_Success");
}
static void GC_Hero_Bag_Dilatation(Ptr<GC_Hero_Bag_Dilatation_Msg> message) {
  // A reference to the stored count. The comparison needs the old value, so it comes before the
  // assignment: going from 2 to 3 shows the tip, while a repeated 3 stays silent.
  auto& room = RoleDataCenter::role->roleInfoData.roleInfoBean.heroBagDilatationCount;
  if (message->heroBagDilatationCount > room) Tip("HeroBag_BuyLimit");
  room = message->heroBagDilatationCount;
  DynamicDataCenter::ReceiveData(EmDataType::HERO_BAG_DILATATION, message);
}
static void GC_Awaken_Hero_Show_Reward(const GC_Awaken_Hero_Show_Reward_Msg& message) {
  // Opened even if nothing comes back, because the player has to confirm there.
  OpenPanel(UIPanelDefine::HeroAwakeningRestitutionPanel, message.ItemData);
}
// A hero that was shared in the chat.
static void GC_Hero_Info(const GC_Hero_Info_Msg& message) { HeroDataCenter::Show3DHero(message.showHeroDetailed); }
}  // namespace HeronewGCHandler

// Fates that have just become active. Those of heroes in the line-up are kept until the result of a recruit shows them.
namespace FateGCHandler {
static void GC_Update_HeroFate_Info(const GC_Update_HeroFate_Info_Msg& message) {
  // Outside the city, or with the line-up panel open, the message is dropped and the fates kept
  // from before stay.
  if (!Main::IsInCity() || FormationPanel::instance) return;
  auto& fates = HeroDataCenter::heroes->newEnabledFateList;
  // The list holds the fates of the latest message only, not a sum over several.
  fates.clear();
  for (auto& told : message.updateHeroFateList) {
    auto fate = StoryTemplateVODataCenter::GetTemplateVO(told.fateId, true);
    // One hero in common is enough: if slots[0] lists heroes 11 and 12, a line-up with 12 alone
    // keeps the fate. Ids without a template are skipped.
    if (fate && std::ranges::any_of(ArenaDataCenter::GetMyFormation(),
                                    [&](auto& entry) { return std::ranges::count(fate->slots[0].heroID, entry.heroId) > 0; }))
      fates.push_back(fate);
  }
}
}  // namespace FateGCHandler

// Ties HeroSlotState, which GC_Open_Hero_Index delivers, to the request for it.
FETCH(HeroSlotState, HeronewCGMessage::CG_Open_Hero_Index(true));

MESSAGES(HeronewGCMessage);
// A handler above has no effect until it is listed here. Its parameter tells which message it
// takes; GC_Change_Hero has none, so its type is written out. The entries with a type and no
// handler name messages for which nothing is done here.
void HeronewGCMessage::CollectObservers() {
  On(HeronewGCHandler::GC_HeroFragment_ShowList);
  On(HeronewGCHandler::GC_HeroDetailedList_Show);
  On(HeronewGCHandler::GC_HeroDecomposeList);
  On(HeronewGCHandler::GC_HeroSkill_Show);
  On(HeronewGCHandler::GC_Update_HeroFragment_Info);
  On(HeronewGCHandler::GC_Convert_HeroFragment);
  On<GC_Change_Hero_Msg>(HeronewGCHandler::GC_Change_Hero);
  On<GC_Exchange_Hero_Index_Msg>();
  On(HeronewGCHandler::GC_Awaken_Hero_Show_Reward);
  On<GC_Awaken_Hero_Msg>();
  On<GC_Show_Skin_Data_Msg>();
  On(HeronewGCHandler::GC_Wear_Skin);
  On(HeronewGCHandler::GC_Open_Hero_Index);
  On(HeronewGCHandler::GC_Hero_Up_Star);
  On<GC_Lock_Hero_Msg>();
  On(HeronewGCHandler::GC_Preview_HeroDetail);
  On(HeronewGCHandler::GC_Show_Obtain_HeroIds);
  On<GC_Sell_Herofragment_Msg>();
  On(HeronewGCHandler::GC_Hero_Bag_Dilatation);
  On(HeronewGCHandler::GC_Hero_Info);
  On(HeronewGCHandler::GC_Hero_reset);
}

MESSAGES(FateGCMessage);
// Fates have their own collection, apart from the hero messages, so a new fate handler belongs in
// this one.
void FateGCMessage::CollectObservers() { On(FateGCHandler::GC_Update_HeroFate_Info); }
