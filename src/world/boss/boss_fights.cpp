/*
 * Builds the parts that boss screens share: rank rows, reward cells, the choice between fighting
 * and buying, and the result panel. A screen describes its boss in an Offer, and BossFightsCtrl
 * keeps a copy whose numbers its click handlers check before they call the functions in it. The
 * result panel works as a chain in which each animation gets the next step as its callback: title,
 * rewards, then buttons.
 */
#include "world/boss/boss_fights.h"

#include "battle/hud/result_animations.h"
#include "core/localization.h"
#include "core/notices.h"
#include "core/text.h"
#include "net/player_names.h"
#include "pvp/replay/level_manager_pvp.h"
#include "scene/game_state.h"
#include "ui/ids.h"
#include "ui/purse.h"

using NorvikLocalization::Get;

std::vector<RankRow> RankRowsOf(std::vector<BossRole> roles) {
  // The list is a copy, so the caller's order stays. Players with equal ranks keep the order they
  // came in.
  std::ranges::stable_sort(roles, {}, &BossRole::ranking);
  std::vector<RankRow> rows;
  constexpr int longestName = 15;
  for (auto& role : roles) {
    auto name = MUtils::TruncateString(SystemDataCenter::CombineClubAndName(role.nickname, role.clubFlag), longestName, "...");
    rows.push_back(
        {role.ranking, {role.rolekey, name, role.image, 0, role.lv, role.vip, MemberOf(role)}, MUtils::FormatNumber(role.hurt)});
  }
  return rows;
}
std::string BossPlace(int ranking) {
  constexpr int last = 100;
  // A ranking of 0 is treated like one beyond the limit: 100 gives "100", while 0 and 101 give the
  // text.
  return ranking != 0 && ranking <= last ? std::to_string(ranking) : Get("WorldBoss_Rank_Up100");
}

COMPONENT(WorldBossAwardItemCtrl, UISuperGridItemCtrl);
void WorldBossAwardItemCtrl::Show() {
  lblRank->SetText(data.topLimit == data.lowerLimit ? Get("WorldBossAwardRank01", data.lowerLimit)
                                                    : Get("WorldBossAwardRank02", data.topLimit, data.lowerLimit));
  // IDs 1 to 3 light medals 0 to 2. A row with another ID shows no medal.
  for (size_t i = 0; i < medal.size(); ++i) medal[i]->SetActive(data.ID == static_cast<int>(i) + 1);
  awardGrid->ShowAwards(data.items);
}

COMPONENT(BossFightsCtrl, Component, OnFightBtnClicked, OnBtnBuyFightTimesClicked);
void BossFightsCtrl::Show(const Offer& offer) {
  offer_ = offer;
  // The buy button takes the place of the fight button when no fights are left. With mostPurchases
  // 2 and price -1 it still appears, but grey, and a tap on it explains that nothing more can be
  // bought.
  bool isToBuy = offer.isOpen && offer.left <= 0 && (offer.mostPurchases > 0 || offer.price >= 0);
  lblLeftFightTimes->SetText(Str(offer.left, '/', offer.daily));
  lblLeftBuyTimes->SetText(Get("Boss_Purchases", Str(offer.purchases, '/', offer.mostPurchases)));
  lblLeftBuyTimes->Owner().SetActive(isToBuy);
  fightBtn->Owner().SetActive(!isToBuy);
  buyBtn->Owner().SetActive(isToBuy);
  fightBtn->SetState(offer.isOpen && offer.left > 0);
  buyBtn->SetState(offer.price >= 0);
  fightBtn->interactable = offer.isOpen;  // a tap on the grey button tells why
  buyBtn->interactable = true;
  lblBuyFightTimesCostDiamond->SetText(offer.price >= 0 ? std::to_string(offer.price) : "-");
}
void BossFightsCtrl::OnFightBtnClicked() {
  if (offer_.left <= 0) return MUtils::ShowNoticeWithoutCancel(Get("WorldBoss_Remain_FightTimes_NotEnough"));
  offer_.fight();
}
void BossFightsCtrl::OnBtnBuyFightTimesClicked() {
  if (offer_.price < 0) return MUtils::ShowNoticeWithoutCancel(Get("WorldBoss_Remain_BuyFightTimes_NotEnough"));
  // Comes before the question, so the player is asked only about a price that CanPay accepts.
  if (!CanPay({ItemKinds::Diamond, 0, offer_.price})) return;
  auto text = Get("worldBoss_BuyFight_Notice", offer_.price);
  UILogPromptPanel::Ask(Args::Of(text, offer_.reminder), offer_.buy);
}

COMPONENT(BossResultPanel, UIPanelCtrlBase, OnBtnReplayClicked, OnBtnOKClicked);
void BossResultPanel::_OnOpen(const Args& args) {
  UIPanelCtrlBase::_OnOpen(args);
  for (auto* hidden : {awardRoot.Get(), &okBtnAnimation->Owner(), &replayBtnAnimation->Owner(), &fights->Owner()})
    hidden->SetActive(false);
}
void BossResultPanel::ShowResult(const Rewards& rewards, const std::string& harm) {
  rewards_ = rewards;
  lblHarm->SetText(harm);
  titleAnimation->Play(Bound(this, &BossResultPanel::ShowAwardGrid));
}
void BossResultPanel::ShowAwardGrid() {
  awardRoot->SetActive(true);
  awardGrid->ShowAwards(rewards_);
  awardGridAnimation->Play(Bound(this, &BossResultPanel::ShowLogicBtn));
}
void BossResultPanel::ShowLogicBtn() {
  // A derived panel may have shown this button when it opened. It is then left as it is, without
  // an animation.
  if (!okBtnAnimation->Owner().ActiveSelf()) okBtnAnimation->Play();
  replayBtnAnimation->Play();
  ShowFights();
}
void BossResultPanel::OnBtnReplayClicked() {
  UIPanelCtrlBase::ClosePanel();
  LevelManagerPVP::instance->Replay();
}
void BossResultPanel::BackTo(const char* panelId) {
  Main::SetChangeScenePanel(panelId);
  Main::StartCityScene();
}
