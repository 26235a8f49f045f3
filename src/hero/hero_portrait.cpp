/*
 * Fills a hero card whose parts may be missing from its template, so the setters here skip a part
 * that isn't there. Data runs down the overloads of SetPortrait: a hero's record or a table row
 * ends at the one with plain numbers, which sets picture, frame, badges, stars, steps and level,
 * while model, name and power come from the overload above it. That last overload also clears the
 * grey and draws the camp badge anew, so SetGrey, SetStarGrey and SetCampToJob have to be called
 * after SetPortrait. The lock state is separate: it stays until SetPortraitLockState or SetEmpty
 * changes it.
 */
#include "hero/hero_portrait.h"

#include "core/localization.h"
#include "core/notices.h"
#include "core/quality.h"
#include "engine/clock.h"
#include "hero/hero_queries.h"
#include "ui/item_tips.h"

COMPONENT(HeroStarQualityCtrl, Component);
COMPONENT(HeroStepsQualityCtrl, Component);
COMPONENT(HeroPortraitCtrl, Component, OnClick, OnClickLock, OnTypeClick);

void HeroStarQualityCtrl::SetStar(int starNum) {
  auto name = needEmptyStar ? HeroDataCenter::GetHeroEmptyStarSPName(starNum) : MUtils::GetHeroStarSPName(starNum);
  stars->Owner().SetActive(!name.empty());
  stars->spriteName = name;
  if (!name.empty()) stars->MakePixelPerfect();
}

void HeroStarQualityCtrl::Step() {
  if (!playStarColorAnim) return;
  constexpr float colorSeconds = 0.2f;
  static const std::array colors{ParseColor("ffde00"), ParseColor("ffce80"), ParseColor("fc9e70"), ParseColor("fb8dff"),
                                 ParseColor("d0a1f5")};
  // Five colours of 0.2 seconds each make a cycle of one second. At 0.5 seconds `at` is about 2.5,
  // halfway from colors[2] to colors[3]; at 0.9 it is about 4.5, and the modulo leads from the
  // last colour back to the first.
  auto at = std::fmod(Clock::RealTime() / colorSeconds, static_cast<double>(colors.size()));
  auto &from = colors[static_cast<size_t>(at)], &to = colors[(static_cast<size_t>(at) + 1) % colors.size()];
  auto share = static_cast<float>(at - std::floor(at));
  auto part = [share](float a, float b) { return a + (b - a) * share; };
  // Keeps the present alpha, so a fade of the stars isn't undone.
  stars->color = {part(from.r, to.r), part(from.g, to.g), part(from.b, to.b), stars->color.a};
}

void HeroStepsQualityCtrl::SetStar(int heroId, int heroStep) {
  // A step above the table's maximum still gets its places: maximum 3 and step 4 show four stars
  // on four places. Steps beyond the size of the array aren't drawn.
  int most = std::max(HeroDataCenter::GetHeroMaxStep(heroId), heroStep);
  for (int i = 0; i < std::ssize(stars); ++i) {
    stars[i]->SetActive(i < heroStep);
    emptyStars[i]->SetActive(i < most);
  }
}

void HeroPortraitCtrl::SetPortrait(Row<HeroTemplateVO> row, const HeroAttributeBean* hero) {
  // Without a record the hero counts as one of the tables: no skins, step 1, and level 0, which
  // hides the level label.
  if (hero)
    SetPortrait(row, hero->skinList, hero->fightPower, hero->stepLv, hero->lv, hero->key);
  else
    SetPortrait(row, {}, 0, 1, 0);
}
// The row must not be empty, as it is read without a test. A skin found in the list replaces the
// model and the picture; type, camp and star still come from the row.
void HeroPortraitCtrl::SetPortrait(Row<HeroTemplateVO> row, const std::vector<HeroSkin>& skins, int64_t power, int step,
                                   int64_t level, int64_t heroKey) {
  auto skin = HeroDataCenter::GetSkinTemplateVOBySkinList(skins);
  // A hero in a skin is shown without its artifact.
  if (heroModel)
    heroModel->Show(row, skin ? skin->model : 0, displayType,
                    skin || heroKey == 0 ? HeldArtifact() : HeroModelView::heldBy(heroKey));
  SetPortrait(row->heroID, skin ? skin->piture : row->piture, row->heroType, row->campType, row->star, step, level);
  SetName(MUtils::GetHeroQualityColor(0) + NorvikLocalization::Get(row->nameType) + "[-]");
  SetPower(power);
}
void HeroPortraitCtrl::SetPortrait(int heroId, int pictureId, int type, int camp, int star, int step, int64_t level) {
  // The icon wins: a card that has both gets its picture only there.
  if (heroIcon)
    heroIcon->SetImage(pictureId);
  else if (heroPhoto)
    heroPhoto->SetTexture(pictureId);
  if (bgImage) {
    // The digits above the last four choose the frame: 50003 / 10000 gives 5. A value below 10000
    // gives 0, the frame that SetEmpty uses.
    bgImage->spriteName = MUtils::GetQualityBgName(star / 10000, false);
    bgImage->Owner().SetActive(true);
  }
  // The type holds two things. Its last digit goes to the badge, so 12 gives 2;
  // HeroSheetCtrl::ShowAttackType reads the tens.
  ShowBadges(type % 10, camp);
  if (heroStar) {
    heroStar->Owner().SetActive(true);
    heroStar->SetStar(star);
  }
  if (heroStep) {
    heroStep->Owner().SetActive(true);
    heroStep->SetStar(heroId, step);
  }
  SetLevel(level);
  // A card may be filled again for another hero, which must not inherit the grey of the one
  // before.
  SetGrey(false);
}
void HeroPortraitCtrl::ShowBadges(int type, int camp) {
  // Kept even if the card has no type badge, because OnTypeClick explains this value.
  heroTypeValue = type;
  if (heroType) {
    // showType is a set of bits: ST_Job is 1, ST_Camp is 2, and ST_All is 3, thus both. With the
    // default, ST_Camp, the job badge stays hidden.
    heroType->Owner().SetActive(showType & ST_Job);
    MUtils::GetHeroTypeIconName(type, heroType);
  }
  if (heroCamp) {
    heroCamp->Owner().SetActive((showType & ST_Camp) && camp > 0);
    MUtils::SetHeroCampIcon(camp, heroCamp);
  }
}

void HeroPortraitCtrl::SetLevel(int64_t level, const std::string& padLeft) {
  if (!heroLevel) return;
  heroLevel->Owner().SetActive(level != 0);
  heroLevel->SetText(padLeft + (level == unknown ? "??" : std::to_string(level)));
}
void HeroPortraitCtrl::SetName(const std::string& name) {
  if (heroName) {
    heroName->SetText(name);
    heroName->Owner().SetActive(!name.empty());
  }
}
void HeroPortraitCtrl::SetPower(int64_t power) {
  if (!heroPower) return;
  // Unlike a level, a power of 0 is shown.
  heroPower->Owner().SetActive(true);
  heroPower->SetText(power == unknown ? "??????" : std::to_string(power));
}
void HeroPortraitCtrl::SetGrey(bool grey) {
  if (heroModel) heroModel->SetGrey(grey);
  // The casts give the parts one common type, and a missing part stays null and is skipped. Photo,
  // steps and labels keep their colours. The stars are included, so a differing SetStarGrey must
  // follow this call.
  for (Sprite* part : {static_cast<Sprite*>(heroIcon), static_cast<Sprite*>(bgImage), static_cast<Sprite*>(heroType),
                       static_cast<Sprite*>(heroCamp), heroStar ? static_cast<Sprite*>(heroStar->stars) : nullptr})
    if (part) part->grey = grey;
}
void HeroPortraitCtrl::SetStarGrey(bool grey) {
  if (heroStar) heroStar->stars->grey = grey;
}
void HeroPortraitCtrl::SetCampToJob(int job) {
  if (heroCamp) {
    // Shown whatever showType says, until the next SetPortrait draws the camp again.
    heroCamp->Owner().SetActive(true);
    MUtils::GetHeroTypeIconName(job, heroCamp);
  }
}
void HeroPortraitCtrl::SetEmpty(int pos, bool displayPos) {
  if (bgImage) {
    // The frame for quality 0 stays visible, so that the place can still be seen.
    bgImage->spriteName = MUtils::GetQualityBgName(0, false);
    bgImage->Owner().SetActive(true);
  }
  for (Component* part : std::initializer_list<Component*>{heroIcon, heroPhoto, heroType, heroCamp, heroLevel, heroStar, heroStep,
                                                           heroName, heroPower})
    if (part) part->Owner().SetActive(false);
  SetPortraitLockState(Lock::None);
  SetPosition(pos, displayPos);
}
void HeroPortraitCtrl::SetPosition(int pos, bool displayPos) {
  if (posLbl) posLbl->SetText(pos);
  if (posObj) posObj->SetActive(displayPos);
}

void HeroPortraitCtrl::SetPortraitLockState(Lock lock, const std::string& mark, const std::string& tips) {
  // Stored even on a card without a lock object, since OnClickLock chooses its text by it. The
  // tips count only for Lock::Custom, and each call replaces them, by default with an empty text.
  LockType = lock;
  customTips = tips;
  if (lockObj) lockObj->SetActive(lock != Lock::None);
  if (lockLbl) lockLbl->SetText(mark);
}
void HeroPortraitCtrl::OnClick() {
  if (!functionName.empty()) CallAbove(*this, functionName, Store(this));
}
void HeroPortraitCtrl::OnClickLock() {
  auto tip = [&]() -> std::string {
    switch (LockType) {
      case Lock::Arena:
        return NorvikLocalization::Get("Retreve_pvphero_prompt");
      case Lock::Pve:
        return NorvikLocalization::Get("HeroSystem_LockedAtPve");
      case Lock::Locked:
        return NorvikLocalization::Get("HeroSystem_HeroLocked");
      case Lock::Custom:
        return customTips;
      case Lock::Garden:
        return NorvikLocalization::Get("immortalGarden_CannotBeMaterial");
      // None and Other have no text, so a tap on them pops up nothing.
      default:
        return "";
    }
  }();
  if (!tip.empty()) UIPopTipsManager::PopText(tip);
}
void HeroPortraitCtrl::OnTypeClick() {
  UIItemDetailTipsPanel::Show(MUtils::GetHeroTypeName(heroTypeValue), MUtils::GetHeroTypeContent(heroTypeValue),
                              heroType ? &heroType->Owner() : &Owner());
}
