#include "hero/hero_messages.h"

#include "core/localization.h"
#include "core/notices.h"
#include "hero/hero_data_center.h"
#include "hero/hero_notes.h"
#include "hero/ids.h"
#include "hero/lineup/formation_panel.h"
#include "hero/lineup/my_formation.h"
#include "net/bare_reply.h"
#include "net/data_bus.h"
#include "player/role_data_center.h"
#include "scene/game_state.h"
#include "ui/ids.h"
#include "ui/panel.h"

Asked HeronewCGMessage::CG_HeroFragment_ShowList(bool needWait) { return Send(11300, needWait); }
Asked HeronewCGMessage::CG_Compose_HeroInfo(int32_t num, int64_t key, bool needWait) { return Send(11305, needWait, num, key); }
Asked HeronewCGMessage::CG_UpTrait_HeroInfo(int64_t key, bool needWait) { return Send(11306, needWait, key); }
Asked HeronewCGMessage::CG_LevelUp_HeroInfo(int64_t key, bool isAutomatic, bool needWait) {
  return Send(11307, needWait, key, int32_t{isAutomatic});
}
Asked HeronewCGMessage::CG_Convert_HeroFragment(int32_t times, int32_t heroId, bool needWait) {
  return Send(11309, needWait, times, heroId);
}
Asked HeronewCGMessage::CG_UpStep_HeroInfo(int64_t key, bool needWait) { return Send(11311, needWait, key); }
Asked HeronewCGMessage::CG_Change_Hero(int32_t index, int64_t key, bool needWait) { return Send(11312, needWait, index, key); }
Asked HeronewCGMessage::CG_Exchange_Hero_Index(int32_t index1, int32_t index2, bool needWait) {
  return Send(11314, needWait, index1, index2);
}
Asked HeronewCGMessage::CG_Awaken_Hero(int32_t Id, uint8_t type, const std::vector<AwakenConsumeBase>& awakenConsumeBase,
                                       bool needWait) {
  return Send(11316, needWait, Id, type, awakenConsumeBase);
}
Asked HeronewCGMessage::CG_Show_Skin_Data(int64_t key, bool needWait) { return Send(11319, needWait, key); }
Asked HeronewCGMessage::CG_Wear_Skin(int32_t skinId, int64_t key, bool needWait) { return Send(11321, needWait, skinId, key); }
Asked HeronewCGMessage::CG_Open_Hero_Index(bool needWait) { return Send(11323, needWait); }
Asked HeronewCGMessage::CG_Hero_Up_Star(int32_t heroType, const std::vector<HeroUpStarBean>& heroUpStarBeanList, bool needWait) {
  return Send(11325, needWait, heroType, heroUpStarBeanList);
}
Asked HeronewCGMessage::CG_Lock_Hero(int32_t lockHero, int64_t heroKey, bool needWait) {
  return Send(11327, needWait, lockHero, heroKey);
}
Asked HeronewCGMessage::CG_Preview_HeroDetail(int32_t previewType, int64_t heroKey, bool needWait) {
  return Send(11329, needWait, previewType, heroKey);
}
Asked HeronewCGMessage::CG_Show_Obtain_HeroIds(bool needWait) { return Send(11331, needWait); }
Asked HeronewCGMessage::CG_Sell_Herofragment(int64_t herofragmentKeyId, int32_t num, bool needWait) {
  return Send(11333, needWait, herofragmentKeyId, num);
}
Asked HeronewCGMessage::CG_Hero_Bag_Dilatation(bool needWait) { return Send(11335, needWait); }
Asked HeronewCGMessage::CG_Hero_Info(int64_t uid, int64_t heroKey, bool needWait) { return Send(11337, needWait, uid, heroKey); }
Asked HeronewCGMessage::CG_Hero_reset(int64_t resetHeroKey, bool needWait) { return Send(11339, needWait, resetHeroKey); }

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
static void GC_Change_Hero() {
  if (FormationPanel::instance) FormationPanel::instance->OnServerReceivedChangeHero();
}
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
  HeroDataCenter::heroes->everOwned = {message->heroIds.begin(), message->heroIds.end()};
  DynamicDataCenter::ReceiveData(EmDataType::HERO_GETNEWHERO_DATA, message);
}
static void GC_Convert_HeroFragment(const GC_Convert_HeroFragment_Msg&) { Tip("commonly_fragment_exchange_success"); }
static void GC_Wear_Skin(const GC_Wear_Skin_Msg& message) {
  HeroDataCenter::OnReceiveHeroWearSkinData(message);
  DynamicDataCenter::ReceiveData(EmDataType::HERO_DATA_LIST);
  Tip("Skin_Wear_Success");
}
static void GC_Hero_Bag_Dilatation(Ptr<GC_Hero_Bag_Dilatation_Msg> message) {
  auto& room = RoleDataCenter::role->roleInfoData.roleInfoBean.heroBagDilatationCount;
  if (message->heroBagDilatationCount > room) Tip("HeroBag_BuyLimit");
  room = message->heroBagDilatationCount;
  DynamicDataCenter::ReceiveData(EmDataType::HERO_BAG_DILATATION, message);
}
static void GC_Awaken_Hero_Show_Reward(const GC_Awaken_Hero_Show_Reward_Msg& message) {
  // Also when nothing comes back: the player is asked there.
  OpenPanel(UIPanelDefine::HeroAwakeningRestitutionPanel, message.ItemData);
}
// A hero that was shared in the chat.
static void GC_Hero_Info(const GC_Hero_Info_Msg& message) { HeroDataCenter::Show3DHero(message.showHeroDetailed); }
}  // namespace HeronewGCHandler

// Fates that have just become active; the recruit's result tells of those whose heroes are in the line-up.
namespace FateGCHandler {
static void GC_Update_HeroFate_Info(const GC_Update_HeroFate_Info_Msg& message) {
  if (!Main::IsInCity() || FormationPanel::instance) return;
  auto& fates = HeroDataCenter::heroes->newEnabledFateList;
  fates.clear();
  for (auto& told : message.updateHeroFateList) {
    auto fate = StoryTemplateVODataCenter::GetTemplateVO(told.fateId, true);
    if (fate && std::ranges::any_of(ArenaDataCenter::GetMyFormation(),
                                    [&](auto& entry) { return std::ranges::count(fate->slots[0].heroID, entry.heroId) > 0; }))
      fates.push_back(fate);
  }
}
}  // namespace FateGCHandler

FETCH(HeroSlotState, HeronewCGMessage::CG_Open_Hero_Index(true));

MESSAGES(HeronewGCMessage);
void HeronewGCMessage::CollectObservers() {
  On(11301, HeronewGCHandler::GC_HeroFragment_ShowList);
  On(11302, HeronewGCHandler::GC_HeroDetailedList_Show);
  On(11303, HeronewGCHandler::GC_HeroDecomposeList);
  On(11304, HeronewGCHandler::GC_HeroSkill_Show);
  On(11308, HeronewGCHandler::GC_Update_HeroFragment_Info);
  On(11310, HeronewGCHandler::GC_Convert_HeroFragment);
  On(11313, Bare<HeronewGCHandler::GC_Change_Hero>);
  On(11315);
  On(11317, HeronewGCHandler::GC_Awaken_Hero_Show_Reward);
  On(11318);
  On(11320);
  On(11322, HeronewGCHandler::GC_Wear_Skin);
  On(11324, HeronewGCHandler::GC_Open_Hero_Index);
  On(11326, HeronewGCHandler::GC_Hero_Up_Star);
  On(11328);
  On(11330, HeronewGCHandler::GC_Preview_HeroDetail);
  On(11332, HeronewGCHandler::GC_Show_Obtain_HeroIds);
  On(11334);
  On(11336, HeronewGCHandler::GC_Hero_Bag_Dilatation);
  On(11338, HeronewGCHandler::GC_Hero_Info);
  On(11340, HeronewGCHandler::GC_Hero_reset);
}

MESSAGES(FateGCMessage);
void FateGCMessage::CollectObservers() { On(11100, FateGCHandler::GC_Update_HeroFate_Info); }
