/*
 * Keeps the player's role record up to date from the server's messages and tells the screens
 * through the data bus. The updaters compare the old part of the record with the new one to find a
 * new level, a lost club or a newly reached chapter. They store the new part before they announce
 * it, because listeners read the shared record and not the message. While the purse is held,
 * currency updates wait in heldPurse until ReleasePurse applies them.
 */
#include "player/role_data_center.h"

#include <utility>

#include "core/analytics.h"
#include "core/localization.h"
#include "core/notices.h"
#include "engine/clock.h"
#include "engine/preferences.h"
#include "net/data_bus.h"
#include "net/server_time.h"
#include "player/held_purse.h"
#include "player/ids.h"
#include "player/notification_manager.h"
#include "player/vip_messages.h"
#include "scene/game_state.h"
#include "scene/guide_event.h"
#include "staticdata/gear/items.h"
#include "ui/ids.h"
#include "ui/money_bar.h"

namespace RoleDataCenter {
PerPlayer<HeldPurse> heldPurse;
PerPlayer<RoleState> role;

static void Announce() { DynamicDataCenter::ReceiveData(EmDataType::PLAYERINFO); }
// After a change of language the screens update the texts that they have put together.
AT_START {
  NorvikLocalization::AtChange([] {
    // A key of 0 means that no role is loaded yet, so there are no texts to refresh.
    if (Session::roleKey != 0) Announce();
  });
}

int32_t GetCurrentRoleImageIcon() {
  // A lent portrait counts only if it is selected and its item is in the table; otherwise the
  // role's own image is used.
  for (auto& image : role->lastTimeImageList)
    if (auto item = image.imageState == 1 ? ItemTemplateVODataCenter::GetTemplateVO(image.itemId) : nullptr) return item->useID;
  return Info().image;
}

void SetRoleInfo(GC_Loading_Role_Msg message) {
  role->roleInfoData = std::move(message);
  role->loginTime = Clock::UtcMs();
  // Info() reads the stored record, so the key can be taken only after the message has been moved
  // there.
  Session::roleKey = Info().roleKey;
  SystemDataCenter::EnterDay();
  Announce();
  if (Info().clubId > 0) DynamicDataCenter::ReceiveData(EmDataType::CLUB_PERSONAL_INFO);
  shopHooks::roleLoaded();
  constexpr int daily = 4;
  NotificationManager::SetEveryNotify(daily);
}

void UpdataRoleBaseMsg(const RoleInfoBean& told) {
  auto before = std::exchange(role->roleInfoData.roleInfoBean, told);
  // An old record without a key is the empty one from before loading; going from level 0 to the
  // real level is no level-up.
  bool isNewLevel = before.roleKey != 0 && before.lv != told.lv;
  if (isNewLevel && !isInLesson()) role->isShowLevelUpPanel = true;
  if (isNewLevel) {
    SivaroSDK::ChangePlayerLevel(told.lv);
    shopHooks::tell(RoleEvent::NewLevel);
    // The subtraction is done in 64 bits; a step from level 9 to 11 reports an upgrade of 2.
    SivaroSDK::SendAnalyticsLog("level_upgrade", {{"newlevel", Str(told.lv)}, {"upgrade", Str(int64_t{told.lv} - before.lv)}});
  }
  if (before.clubId != 0 && told.clubId == 0 && Main::IsInClub())
    MUtils::ShowNoticeWithoutCancel("Club_You_Exited_Club", Main::StartCityScene);
  if (before.roleKey != 0 && before.vipLv != told.vipLv) {
    SivaroSDK::SendAnalyticsEvt(SivaroSDK::NewVipLevel);
    DynamicDataCenter::ReceiveSubData(EmDataType::VipLevelData);
  }
  Announce();
  SivaroSDK::SendAnalyticsLevel(told.lv);
}

void UpdataRoleResourceMsg(const RoleResBean& told) {
  if (heldPurse->isHeld) {
    // Each message replaces the whole purse, so only the latest one needs to be kept.
    heldPurse->told = told;
    return;
  }
  if (Info().roleKey != 0 && told.diamond > Resources().diamond && (Main::IsInCity() || Main::IsInClub()) && !isHappyGoIsActive())
    UIMoneyPanel::PlayYuanBaoEffect();
  role->roleInfoData.roleResBean = told;
  Announce();
}

bool ReleasePurse() {
  // The hold must end first, or UpdataRoleResourceMsg would just put the record back into the held
  // purse.
  heldPurse->isHeld = false;
  auto told = std::exchange(heldPurse->told, std::nullopt);
  if (told) UpdataRoleResourceMsg(*told);
  return told.has_value();
}

void UpdataRoleBattleMsg(const RoleWarBean& told) {
  constexpr int wavesInChapter = 100;
  auto before = std::exchange(role->roleInfoData.roleWarBean, told);
  bool isKnown = before.maxWave > 0;  // false at the login, when the first record comes
  // Integer division gives the chapter: going from wave 199 to 200 changes it from 1 to 2, while
  // 200 to 201 changes nothing.
  if (isKnown && before.maxWave / wavesInChapter != told.maxWave / wavesInChapter) {
    Preferences::SetInt("IsNewNormalWavePlayed", 0);  // which the battles read
    reachedLevel(told.maxWave);
  }
  if (isKnown && before.maxWaveEssence != told.maxWaveEssence) role->isNewSpecialWaveOpened = true;
  Announce();
}

void UpdateRoleName(const std::string& name) {
  role->roleInfoData.roleInfoBean.name = name;
  Announce();
}

void UpdateNoWarTime() {
  auto& truce = role->roleInfoData.roleInfoBean.nowarTime;
  // A missing or still running countdown causes no event. An ended one is cleared before the
  // announcement, so listeners already read the new state.
  if (truce.told <= 0 || !truce.IsOver()) return;
  truce = {};
  Announce();
}
}  // namespace RoleDataCenter
