/*
 * Shows another player's heroes one at a time, with attributes, equipment, artifact and soul gems,
 * and keeps the answers by server, player and hero. Opening the panel or choosing a hero goes
 * through RequestOtherRoleHero, which publishes a held answer and asks the server if there is none
 * or it has grown old. Held and new answers both arrive as OtherPlayerHeroData; UpdateData drops
 * those that don't fit the current player and hero and hands the rest to Show. UpdateFormation
 * keeps the list of heroes up to date and moves to the first one if the current hero has left it.
 */
#include "core/localization.h"
#include "core/notices.h"
#include "core/per_player.h"
#include "core/quality.h"
#include "gear/artifact/artifact_views.h"
#include "gear/equip_detail.h"
#include "gear/ids.h"
#include "gear/other_hero.h"
#include "gear/soul_gems/hero_gems_page.h"
#include "hero/hero_attributes.h"
#include "hero/hero_places.h"
#include "hero/hero_portrait.h"
#include "hero/hero_skill_views.h"
#include "hero/ids.h"
#include "hero/lineup/common_formation.h"
#include "hero/lineup/ids.h"
#include "hero/opponents/ids.h"
#include "player/ids.h"
#include "player/other_player.h"
#include "player/role_messages.h"
#include "staticdata/static_data_center.h"
#include "ui/anim_center.h"

using NorvikLocalization::Get;
using HeroMessage = Ptr<GC_Requset_Hero_Data_Msg>;

namespace {
struct Seen {
  Countdown staysGood;  // until the server is asked again
  HeroMessage hero;
};
// By server, player and hero. They are kept after a logout.
std::map<std::tuple<int32_t, int64_t, int64_t>, Seen> seenHeroes;
}  // namespace

// A hero not seen before is only requested, a fresh one is only published. For an outdated one
// both happen: the old data fills the page at once and the server's answer replaces it later.
void OtherPlayerDataCenter::RequestOtherRoleHero(int64_t roleKey, int64_t heroKey) {
  auto held = seenHeroes.find({Session::serverID, roleKey, heroKey});
  if (held == seenHeroes.end() || held->second.staysGood.IsOver()) RoleCGMessage::CG_Requset_Hero_Data(roleKey, heroKey, true);
  if (held != seenHeroes.end()) DynamicDataCenter::ReceiveData(EmDataType::OtherPlayerHeroData, held->second.hero);
}
static void GC_Requset_Hero_Data(const Ptr<GC_Requset_Hero_Data_Msg>& message) {
  // Replaces the whole entry and starts its countdown anew, also when the answer says that the
  // hero is gone. A setting of 60 gives 60 * 1000 = 60000; the ll suffix has the product computed
  // in long long, so that a large setting doesn't overflow an int.
  seenHeroes[{Session::serverID, message->roleKey, message->heroKey}] = {
      StaticDataCenter::GetConstVO()->role.lookover_OtherPeople_CheckCD * 1000ll, message};
  DynamicDataCenter::ReceiveData(EmDataType::OtherPlayerHeroData, message);
}
MESSAGES(OtherHeroGCMessage);
void OtherHeroGCMessage::CollectObservers() { On(GC_Requset_Hero_Data); }

// Another player's heroes, one after another. Opened with the player's data and the key of the hero to begin with.
class OtherPlayerHeroPanel : public UIPanelCtrlBase {
 public:
  CHILD(UITabCtrl, tab);
  CHILD(Sprite, auroraSp);  // the halo of the player's team
  CHILD(UISuperGrid, heroGrid);
  TEMPLATE(OtherHeroItemCtrl, hero);
  CHILD(HeroPortraitCtrl, heroInfo);
  CHILDREN(EquipSlotCtrl, equipSlotInHero, 4);
  // The list of heroes, which slides up over the page when the player opens it.
  CHILD(SceneObject, heroFormationTween);
  CHILD(SceneObject, closebc);  // shown while the list is open
  CHILD(Sprite, deltasp);
  CHILD(Label, closeTips);
  SETTING(float, upYpos, 0);
  SETTING(float, downYpos, -170);

  CHILD(SceneObject, attrPage);
  CHILD(Label, occuptionLabel);
  CHILD(Label, powerValue);
  CHILD(HeroAttributeCtrl, heroAttributes);
  CHILD(SceneObject, heroAttrMoreObj);
  CHILD(HeroAttributeCtrl, allAttributes);  // in heroAttrMoreObj
  CHILDREN(UIHeroSkillShowItem, skills, 6);

  CHILD(SceneObject, artifactPage);
  CHILD(SceneObject, noneArtifactObj);
  CHILD(SceneObject, ArtifactObj);
  CHILD(UIIconCtrl, artifactIcon);
  CHILD(Label, artifactName);
  CHILD(Label, artifactStrengthLv);
  CHILD(Label, lblSkill);
  CHILD(UIArtifactFiveElementsProperty, fiveProperty);
  CHILD(UIArtifactRefineProperty, refineProperty);
  CHILD(SceneObject, noneRefineObj);  // shown instead if the artifact isn't refined

  CHILD(SceneObject, yuhunPage);
  CHILDREN(YuHunSlotCtrl, yuHunSlotCtrls, 6);
  CHILD(YuHunGroupCtrl_Attr, yuHunAttrs);
  CHILD(YuHunGroupCtrl_ActivateSuit, yuHunSuit);

  void OnCreate() override {
    tab->SetTabs({{Get("HeroInfoPanel_Tab_Attributes"), attrPage},
                  {Get("HeroInfoPanel_Tab_Artifact"), artifactPage},
                  {Get("HeroInfoPanel_Tab_SoulGems"), yuhunPage}});
    heroGrid->SetCallBackFunction(this, &OtherPlayerHeroPanel::OnHeroClick);
    for (auto& slot : yuHunSlotCtrls) slot->clicked = BoundToAny(this, &OtherPlayerHeroPanel::OnClickSlot);
  }
  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    roleData = args.Get<Ptr<GC_Other_Role_Data_Msg>>(0);
    crtHeroKey = args.Get<int64_t>(1);
    if (!roleData) return CloseClick();
    tab->SelectTab(0);
    // Draws the page from an empty message, so that the hero of an earlier opening doesn't stay
    // visible until an answer comes.
    Show({});
    heroAttrMoreObj->SetActive(false);
    heroFormationTween->position.y = downYpos;
    ShowDelta(false);
    // Both handlers are in place before the request, because a held answer is published during
    // that very call.
    Follow(EmDataType::OtherPlayerDetailData, &OtherPlayerHeroPanel::UpdateFormation);
    Follow(EmDataType::OtherPlayerHeroData, &OtherPlayerHeroPanel::UpdateData);
    OtherPlayerDataCenter::RequestOtherRoleHero(roleData->roleId, crtHeroKey);
    // Without arguments this draws the list from the data the panel was opened with, and may
    // already switch to another hero if crtHeroKey isn't in it.
    UpdateFormation({});
  }
  void _OnClose() override {
    // Show sets foreignWearer to the hero on display and its equipment. It is cleared here so that
    // it doesn't outlast the panel.
    foreignWearer = {};
    UIPanelCtrlBase::_OnClose();
  }
  void OnHeroClick(OtherHeroItemCtrl* cell) { Choose(cell->data.heroKey); }
  void OnDeltaClick() {
    constexpr float seconds = 0.5f;
    // The state is flipped first, so the target below belongs to the new state. With the default
    // settings, opening moves the list from y -170 to 0 and closing moves it back; x and z stay as
    // they are.
    ShowDelta(!crtDeltaStatus);
    auto to = heroFormationTween->position;
    to.y = crtDeltaStatus ? upYpos : downYpos;
    UIAnimCenter::StartAnim(this, heroFormationTween, to, CurveMethod::Pos_EaseOut, seconds);
  }
  void OnAllAttribtnClick() { heroAttrMoreObj->SetActive(!heroAttrMoreObj->ActiveSelf()); }
  void OnAuroraClick() { OpenPanel(UIPanelDefine::UIAuroraPanel, 2); }
  void OnClickSlot(YuHunSlotCtrl* slot) {
    if (slot->data) OpenPanel(UIPanelDefine::YuHunDetailUIPanel, slot->data, int64_t{0}, gems);
  }

 private:
  void ShowDelta(bool isUp) {
    crtDeltaStatus = isUp;
    closebc->SetActive(isUp);
    deltasp->spriteName = isUp ? "arrow_down" : "arrow_up";
    closeTips->SetText(Get(isUp ? "OtherPerson_Down_HideHeroList" : "OtherPerson_Down_ShowHeroList"));
  }
  void Choose(int64_t heroKey) {
    // Must be set before the request: UpdateData compares answers with crtHeroKey and would drop a
    // held answer that is published right away.
    crtHeroKey = heroKey;
    OtherPlayerDataCenter::RequestOtherRoleHero(roleData->roleId, heroKey);
    Mark();
  }
  void Mark() {
    auto at = std::ranges::find(roleData->heroBeanList, crtHeroKey, &OtherHeroBean::heroKey);
    // Clearing first means that nothing stays selected if the current hero isn't in the list.
    heroGrid->ClearSelectState();
    if (at != roleData->heroBeanList.end()) heroGrid->SelectItem(static_cast<int>(at - roleData->heroBeanList.begin()));
  }
  void UpdateFormation(const Args& args) {
    auto told = args.empty() ? nullptr : args.Get<Ptr<GC_Other_Role_Data_Msg>>(0);
    // News about some other player is ignored; news about this one replaces the data, and with it
    // the list that Mark and Choose work on.
    if (told && told->roleId != roleData->roleId) return;
    if (told) roleData = told;
    auto& heroes = roleData->heroBeanList;
    heroGrid->SetInfoList(heroes, hero, false, !told);
    std::vector<int> kinds;
    for (auto& one : heroes) kinds.push_back(one.heroModelId);
    bool hasHalo = static_cast<bool>(CommonFormation::CheckHaloEffectID(kinds, CommonFormation::Opponent));
    // The halo is hidden for players who haven't come far enough. With a setting of 20, waveId 19
    // hides it and 20 shows it; -1 passes whatever the setting is.
    bool isKnown =
        roleData->waveId == -1 || roleData->waveId >= StaticDataCenter::GetConstVO()->role.lookover_OtherPeople_auroraOpenWave;
    auroraSp->Owner().SetActive(hasHalo && isKnown);
    auroraSp->spriteName = CommonFormation::GetAuroraIcon(CommonFormation::Opponent);
    bool isThere = std::ranges::find(heroes, crtHeroKey, &OtherHeroBean::heroKey) != heroes.end();
    // Choose requests the first hero and marks it too, hence the early return. With an empty list
    // there is nothing to choose, and Mark just clears the selection.
    if (!isThere && !heroes.empty()) return Choose(heroes[0].heroKey);
    Mark();
  }
  void UpdateData(const Args& args) {
    auto told = args.empty() ? nullptr : args.Get<HeroMessage>(0);
    // When the player taps through several heroes quickly, answers for earlier ones can still come
    // in. Both keys have to match, or the page would show a hero other than the marked one.
    if (!told || told->roleKey != roleData->roleId || told->heroKey != crtHeroKey) return;
    if (told->heroAttributeBean.heroId != 0) return Show(*told);
    // The page keeps its present content here. If the new list comes without this hero,
    // UpdateFormation moves on to the first one in it.
    Tip("HeroHasSplited");
    RoleCGMessage::CG_Requset_Other_Role_Data(told->roleKey, roleData->type, true);  // asks which heroes there are now
  }

  // Fills all pages from one message. `row` is null if the tables don't know the hero; its parts
  // are then hidden or emptied rather than skipped, since they may still show the previous hero.
  void Show(const GC_Requset_Hero_Data_Msg& told) {
    auto& bean = told.heroAttributeBean;
    auto row = HeroTemplateVODataCenter::GetTemplateVO(bean.heroId);
    for (auto* part : {&heroInfo->Owner(), &heroAttributes->Owner()}) part->SetActive(static_cast<bool>(row));
    if (row) {
      // The key is cleared in a copy, because the message is also held in seenHeroes and the
      // wearer made further down takes the unchanged bean.
      auto foreign = bean;
      foreign.key = 0;  // one of the own heroes may have the same key
      heroInfo->SetPortrait(row, &foreign);
      heroAttributes->SetData(foreign);
      allAttributes->SetData(foreign);
    }
    occuptionLabel->SetText(row ? MUtils::GetHeroTypeName(row->Job()) : "");
    powerValue->SetText(row ? std::to_string(bean.fightPower) : "");
    for (int slot = 1; slot <= 6; ++slot)
      skills[static_cast<size_t>(slot) - 1]->SetData(row ? HeroSkillInfo::Of(row->heroID, bean.lv, slot) : HeroSkillInfo());

    // All slots are emptied first, as the loop over the pieces touches just those places that have
    // one. The click function goes too, or an empty slot would still open the previous hero's
    // piece.
    for (auto& slot : equipSlotInHero) {
      slot->Lock(false);
      slot->SetEquipWithSvrInfo({}, slot->slotPosition);
      slot->equipmentIcon->SetOnClickFunc(nullptr);
    }
    auto wearer = row ? HeroData::Of(Make<HeroAttributeBean>(bean)) : nullptr;
    foreignWearer = {wearer, told.equipBagInfoList};
    // Places count from 1 and the array from 0: with four slots, place 1 goes to index 0 and place
    // 4 to index 3, while 0 or 5 is skipped. So is a piece that the tables don't know.
    for (auto& piece : told.equipBagInfoList)
      if (auto kind = EquipTemplateVODataCenter::GetTemplateVO(piece.equipId, true))
        if (int place = static_cast<int>(kind->equipType); place >= 1 && place <= std::ssize(equipSlotInHero)) {
          auto& slot = *equipSlotInHero[static_cast<size_t>(place) - 1];
          auto worn = Make<EquipDataInfo>(piece);
          slot.SetClientInfo(worn);
          slot.SetEquipWithClubInfo({.templateId = piece.equipId, .type = 1, .lv = piece.lv}, place);  // the stage is unknown
          // The arguments are put together now and stored in the function, so a later click opens
          // this piece with this wearer without looking at the message again.
          slot.equipmentIcon->SetOnClickFunc([details = Args::Of(worn, Ptr<EquipDataInfo>(), wearer)](auto&) {
            OpenPanel(UIPanelDefine::UIEquipDetailPanel, details);
          });
        }

    ShowArtifact(told.artifactData);

    // Gems without a template are left out. If two claim the same position, try_emplace keeps the
    // first.
    gems.clear();
    for (auto& gem : told.yuHunInfoList)
      if (auto one = YuHunDataCenter::MakeYuHunData(gem); one->templateData) gems.try_emplace(one->templateData->position, one);
    // Asks with contains before using [], which would add an empty entry for a vacant position.
    // The same map goes on to the attributes, the suits and the detail panel.
    for (auto& slot : yuHunSlotCtrls) slot->SetYuHunData(gems.contains(slot->fixationPos) ? gems[slot->fixationPos] : nullptr);
    yuHunAttrs->ShowYuHunAttrs(gems);
    yuHunSuit->ShowYuHunSuits(gems);
  }
  void ShowArtifact(const ArtifactData& told) {
    auto kind = ArtifactTemplateVODataCenter::GetTemplateVO(told.artifactId);
    noneArtifactObj->SetActive(!kind);
    ArtifactObj->SetActive(static_cast<bool>(kind));
    // The lines below dereference `kind`, so a hero without a known artifact must leave here, with
    // just the page's "none" part showing.
    if (!kind) return;
    ArtifactDataInfo artifact(told);
    ::ShowArtifact(*artifactIcon, *kind, told.artifactGrade);
    artifactName->SetText(ArtifactDataCenter::NameOf(*kind, told.artifactGrade));
    artifactStrengthLv->SetText(Str("Lv.", artifact.GetArtifactStrengSum()));
    lblSkill->SetText(ArtifactDataCenter::GetArtifactSkillDes(*kind, told.artifactGrade));
    fiveProperty->SetFiveProperty(artifact);
    refineProperty->SetRefineProperty(artifact);
    // Both conditions are needed: an artifact that can be refined but has no refined attribute yet
    // shows noneRefineObj.
    bool isRefined = CanRefine(artifact) && std::ranges::any_of(told.succinctPropList, &SuccinctPropData::HasAttribute);
    refineProperty->Owner().SetActive(isRefined);
    noneRefineObj->SetActive(!isRefined);
  }

  Ptr<GC_Other_Role_Data_Msg> roleData;
  int64_t crtHeroKey = 0;
  bool crtDeltaStatus = false;  // the list of heroes is open
  YuHunDataCenter::GemsByPosition gems;
};
COMPONENT(OtherPlayerHeroPanel, UIPanelCtrlBase, OnDeltaClick, OnAllAttribtnClick, OnAuroraClick);
PANEL(OtherPlayerHeroPanel, UIPanelDefine::OtherPlayerHeroPanel);
