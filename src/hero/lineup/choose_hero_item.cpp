/*
 * Draws an entry of a hero list, which may be one of the player's heroes, a mere row of the table,
 * or an empty or unopened slot. Show picks the source first, since portrait, lock and marks depend
 * on it.
 */
#include "hero/lineup/choose_hero_item.h"

COMPONENT(UIChooseHeroItem, UISuperGridItemCtrl);

void UIChooseHeroItem::SetChooseNum(int count) {
  if (chooseNum) chooseNum->SetText(count > 0 ? std::to_string(count) : "");
}
void UIChooseHeroItem::Show() {
  using Lock = HeroPortraitCtrl::Lock;
  portrait->showType = static_cast<HeroPortraitCtrl::ShowType>(data.showType);
  // A boss is always drawn from the table, even if its key would match a hero of the player.
  auto owned = data.stanceType == ItemInfo::BossStance ? nullptr : HeroDataCenter::GetHeroDataByHeroKey(data.heroKey);
  auto row = owned ? owned->heroTmpl : HeroTemplateVODataCenter::GetTemplateVO(data.itemId);
  bool isUnopened = data.heroType == ItemInfo::UnOpen;
  if (owned)
    portrait->SetPortrait(*owned);
  else if (row)
    portrait->SetPortrait(row, {}, 0, 0, data.itemLv);
  else
    portrait->SetEmpty();
  // Comes after SetPortrait, which draws the portrait anew.
  if (row && data.isGrey) portrait->SetGrey(true);
  // ignoreLock has no say over unopened and unusable entries.
  bool showsLock = isUnopened || data.heroType == ItemInfo::UnUse || !data.ignoreLock;
  portrait->SetPortraitLockState(isUnopened   ? Lock::Custom
                                 : !showsLock ? Lock::None
                                              : static_cast<Lock>(data.heroType),
                                 data.customLockTips, data.customTips);
  if (emptyMark) emptyMark->SetActive(!row && !isUnopened);
  if (materialMark) materialMark->SetActive(data.canBeCompoundMaterial);
  if (exploringMark) exploringMark->SetActive(owned && owned->heroServerData->elegyAutoId > 0);
  // Without a maxCount the entry isn't a stack and shows no number.
  SetChooseNum(data.maxCount > 0 ? data.count : 0);
  if (!formationMark) return;
  formationMark->SetActive(data.isOnFormation || data.isCheck);
  auto* tick = formationMark->Get<Sprite>();
  if (!tick) return;
  // Remembered before the first change, so that a later entry without a picture of its own gets
  // the default back.
  if (toggleDefauleSpriteName_.empty()) toggleDefauleSpriteName_ = tick->spriteName;
  tick->spriteName = data.checkMarkSpriteName.empty() ? toggleDefauleSpriteName_ : data.checkMarkSpriteName;
}
