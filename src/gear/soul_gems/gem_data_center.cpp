#include "gear/soul_gems/gem_data_center.h"

#include "core/localization.h"
#include "core/text.h"
#include "gear/soul_gems/ids.h"
#include "hero/ids.h"
#include "net/data_bus.h"
#include "player/role_data_center.h"
#include "pve/dispatch/dispatch_rooms.h"
#include "staticdata/commerce/vip.h"
#include "staticdata/shared/attributes.h"
#include "staticdata/static_data_center.h"
#include "ui/panel.h"

using NorvikLocalization::Get;

static void GC_Draw_Yuhun(const GC_Draw_Yuhun_Msg& message) {
  if (message.yuhunInfoBean.empty()) return;
  bool isMine = message.roleId == Session::roleKey;
  OpenPanel(UIPanelDefine::YuHunShowPanel, YuHunDataCenter::MakeYuHunData(message.yuhunInfoBean[0]),
            isMine ? Get("YuhunGainTitle") : "");
}
static void GC_Get_YuhunShop_Info(const GC_Get_YuhunShop_Info_Msg& message) {
  DynamicDataCenter::ReceiveData(EmDataType::YuhunShopInfo, message);
}
MESSAGES(YuhunGCMessage);
void YuhunGCMessage::CollectObservers() {
  On(YuHunDataCenter::OnReceiveYuHunMsg);
  On(GC_Draw_Yuhun);
  On(GC_Get_YuhunShop_Info);
}

std::vector<AddAtt> YuHunData::Attributes() const {
  auto all = serverData.mainAddAtt;
  all.insert(all.end(), serverData.assistantAddAtt.begin(), serverData.assistantAddAtt.end());
  return all;
}

namespace YuHunDataCenter {
PerPlayer<Gems> gems;

Gem MakeYuHunData(const YuhunInfoBean& bean) {
  return std::make_shared<const YuHunData>(
      YuHunData{bean, SecStoneConfigureTemplateVODataCenter::GetTemplateVO(bean.yuhunCode, true)});
}
void OnReceiveYuHunMsg(const GC_Show_YuhunDetail_Msg& message) {
  auto& known = gems->yuhunInfoBeanDic;
  bool isStrengthened = message.status == GemChange::Strengthen;
  bool isKnown = message.status > GemChange::None && message.status <= GemChange::Strengthen;
  for (size_t i = 0; isKnown && i < message.yuhunInfoBean.size(); ++i) {
    auto& bean = message.yuhunInfoBean[i];
    if (message.status == GemChange::Delete || (isStrengthened && i > 0))
      known.erase(bean.yuhunKey);
    else
      known[bean.yuhunKey] = MakeYuHunData(bean);
  }
  using namespace EmDataType;
  static constexpr std::array news{NONE,
                                   GC_Show_YuhunDetail_AllInfo,
                                   GC_Show_YuhunDetail_AddNew,
                                   GC_Show_YuhunDetail_Delete,
                                   GC_Show_YuhunDetail_PutOn,
                                   GC_Show_YuhunDetail_TakeOff,
                                   GC_Show_YuhunDetail_Lock,
                                   GC_Show_YuhunDetail_Strengthen};
  if (isKnown) DynamicDataCenter::ReceiveData(news[static_cast<size_t>(message.status)], message);
  if (isStrengthened && !message.yuhunInfoBean.empty()) {
    GC_Show_YuhunDetail_Msg eaten{.yuhunInfoBean = message.yuhunInfoBean};
    eaten.yuhunInfoBean.erase(eaten.yuhunInfoBean.begin());
    DynamicDataCenter::ReceiveData(GC_Show_YuhunDetail_Delete, eaten);
  }
  DynamicDataCenter::ReceiveData(EmDataType::YuhunStrengthen_ListUpdate);
}

Gem GetYuHunByKey(int64_t key) {
  auto at = gems->yuhunInfoBeanDic.find(key);
  return at == gems->yuhunInfoBeanDic.end() ? nullptr : at->second;
}
int GetYuHunBagSize() {
  auto privilege = VipPrivilegeTemplateVODataCenter::GetTemplateVO(RoleDataCenter::Info().vipLv + 1);
  return StaticDataCenter::GetConstVO()->soulGem.bagMaximumNum + (privilege ? privilege->secStoneBagNum : 0);
}
ANSWERS(ZudadevOnHookDataCenter::hasRoomForGems, [] { return static_cast<int>(GetYuHunCount()) < GetYuHunBagSize(); });
GemsByPosition GetHeroYuHunDic(int64_t heroKey) {
  GemsByPosition worn;
  if (heroKey <= 0) return worn;
  for (auto& [key, gem] : gems->yuhunInfoBeanDic)
    if (gem->serverData.heroKey == heroKey && gem->templateData) worn.try_emplace(gem->templateData->position, gem);
  return worn;
}

std::vector<YuhunInfoBean> GetHeroYuHun(int64_t heroKey) {
  std::vector<YuhunInfoBean> worn;
  for (auto& [key, gem] : gems->yuhunInfoBeanDic)
    if (gem->serverData.heroKey == heroKey) worn.push_back(gem->serverData);
  return worn;
}

EmHeroAttributes ChangeAttrSortTypeToHeroAttributes(YuhunSortType sort) {
  using enum YuhunSortType;
  using namespace HeroAttributes;
  static const std::map<YuhunSortType, EmHeroAttributes> ranked{{Speed, SPEED},
                                                                {ReboundDamage, REBOUNDDAMAGE},
                                                                {AngerreCover, ANGERRECOVER},
                                                                {DoubleHit, DOUBLEHIT},
                                                                {Vampire, VAMPIRE},
                                                                {YuhunSortType::Attack, HeroAttributes::Attack},
                                                                {AttackAddition, HeroAttributes::Attack},
                                                                {YuhunSortType::PhyDefense, HeroAttributes::PhyDefense},
                                                                {PhyDefenseAddition, HeroAttributes::PhyDefense},
                                                                {Hp, HP},
                                                                {HpAddition, HP}};
  auto attribute = ranked.find(sort);
  return attribute == ranked.end() ? EmHeroAttributes{} : attribute->second;
}
int GetAddAttFromYuHunData(const YuHunData& gem, EmHeroAttributes attribute, YuhunSortType sort) {
  using enum YuhunSortType;
  bool isShare = sort == AttackAddition || sort == PhyDefenseAddition || sort == HpAddition;
  AddAttHelper::Sum sum;
  AddAttHelper::ClassifyAttrsByYuHunData(gem, sum);
  return sum[{static_cast<int>(attribute), isShare ? AddAttHelper::TenThousandPerRatio : AddAttHelper::CumulativeVal}];
}

std::vector<Gem> GetAllYuHunByFilterConditions(const GemFilter& filter) {
  std::vector<Gem> found;
  for (auto& [key, gem] : gems->yuhunInfoBeanDic) {
    auto& bean = gem->serverData;
    auto row = gem->templateData;
    auto fits = [](int wanted, int value) { return wanted == 0 || wanted == value; };
    if (row && fits(filter.position, row->position) && fits(filter.suit, row->typeID) && fits(filter.star, row->starLv) &&
        !(filter.ignoreOnHeros && bean.heroKey != 0) && !(filter.ignoreLocked && bean.isLock == YuHunLockStausType::Lock) &&
        key != filter.ignoreYuhunKey)
      found.push_back(gem);
  }
  return found;
}
std::vector<Gem> GetAllYuHunByType(int suit, GemFilter filter) {
  filter.suit = suit;
  return suit == 0 ? std::vector<Gem>() : GetAllYuHunByFilterConditions(filter);
}
std::vector<Gem> FilterAndSort(const GemFilter& filter, YuhunSortType sort) {
  auto found = GetAllYuHunByFilterConditions(filter);
  auto attribute = ChangeAttrSortTypeToHeroAttributes(sort);
  // The values by which each order sorts. A minus sign puts the highest first.
  auto place = [sort, attribute](const YuHunData& gem) -> std::array<int64_t, 5> {
    using enum YuhunSortType;
    auto& bean = gem.serverData;
    auto& row = *gem.templateData;
    switch (sort) {
      case StarUp:
        return {row.starLv, bean.yuhunLv, row.id, bean.yuhunKey};
      case StarDown:
      case Star:
        return {-row.starLv, -bean.yuhunLv, row.id, bean.yuhunKey};
      case LvUp:
        return {bean.yuhunLv, row.starLv, row.id, bean.yuhunKey};
      case LvDown:
      case Level:
        return {-bean.yuhunLv, -row.starLv, row.id, bean.yuhunKey};
      case GainTime:
        return {-bean.getTime, bean.yuhunKey};
      case None:
      case Type:
        return {row.typeID, row.starLv, bean.yuhunLv, row.id};
      default:
        return {-GetAddAttFromYuHunData(gem, attribute, sort), -row.starLv, -bean.yuhunLv, row.id, bean.yuhunKey};
    }
  };
  std::ranges::stable_sort(found, {}, [&](auto& gem) { return place(*gem); });
  return found;
}
std::string GetSortTypeTitle(int position, YuhunSortType sort) {
  static constexpr const char* names[] = {
      "None",      "StarUp",    "StarDown", "LvUp",           "LvDown",     "Type",
      "Level",     "Speed",     "Star",     "ReboundDamage",  "GainTime",   "AngerreCover",
      "DoubleHit", "Vampire",   "Attack",   "AttackAddition", "PhyDefense", "PhyDefenseAddition",
      "Hp",        "HpAddition"};
  if (position != 0) return Get("YuhunSortType_pos");
  if (sort >= YuhunSortType::StarUp && sort <= YuhunSortType::LvDown) return Get("YuhunSortType_lvAndStar");
  return Get(Str("YuhunSortType_", names[static_cast<int>(sort)]));
}

std::vector<AddAtt> GetYuHunMainProperty(const YuHunData& gem, int level) {
  auto& own = gem.serverData.mainAddAtt;
  if (own.empty()) Log::Error("获取秘石目标等级属性失败: YuhunInfoBean == null || YuhunInfoBean.mainAddAtt == null");
  std::vector<Row<SecStoneMainProTemplateVO>> library;
  for (auto& entry : gem.templateData->mainPro)
    if (auto row = entry.size() > 1 ? SecStoneMainProTemplateVODataCenter::GetTemplateVO(entry[0], true) : nullptr)
      library.push_back(row);
  if (library.empty()) Log::Error(Str("秘石主属性库获取失败 秘石id:", gem.serverData.yuhunCode));

  std::vector<AddAtt> found;
  for (auto& attribute : own)
    for (auto& row : library)
      if (static_cast<int>(row->base.attribute) == attribute.attid && row->base.type == attribute.atttype)
        found.push_back({attribute.attid, attribute.atttype, GetSecStoneMainProTempLevelProperty(row, level)});
  return found;
}

Growth GrowthBy(const YuHunData& gem, int64_t exp) {
  Growth to{gem.serverData.yuhunLv, exp + gem.serverData.yuhunExp};
  while (to.level < StaticDataCenter::GetConstVO()->soulGem.yuhunLevelLimit) {
    auto row = GetSecStoneLvTmpl(gem.templateData->starLv, to.level);
    if (!row || to.exp < row->currentLvlUpExp) return to;
    to.exp -= row->currentLvlUpExp;
    ++to.level;
  }
  return {to.level, 0};
}

bool IsSelected(int64_t key) { return std::ranges::find(GetSelection(), key) != GetSelection().end(); }
bool AddSelection(int64_t key) {
  if (IsSelected(key)) return false;
  gems->selectedYuhunKey.push_back(key);
  return true;
}
bool RemoveSelection(int64_t key) { return std::erase(gems->selectedYuhunKey, key) > 0; }
void ClearSelection() { gems->selectedYuhunKey.clear(); }
void ClearSelection(const std::vector<int64_t>& keys) {
  for (int64_t key : keys) RemoveSelection(key);
}
std::vector<int64_t> GetSelectionFixationnums(int num) {
  auto first = GetSelection();
  first.resize(std::min(first.size(), static_cast<size_t>(std::max(num, 0))));
  return first;
}
static int64_t SumOfSelection(int SecStoneLvlTemplateVO::*column) {
  int64_t sum = 0;
  for (int64_t key : GetSelection())
    if (auto gem = GetYuHunByKey(key); gem && gem->templateData)
      if (auto level = GetSecStoneLvTmpl(gem->templateData->starLv, gem->serverData.yuhunLv)) sum += (*level).*column;
  return sum;
}
int64_t GetSelectionExp() { return SumOfSelection(&SecStoneLvlTemplateVO::provideExp); }
int64_t GetSelectionNeedGold() { return SumOfSelection(&SecStoneLvlTemplateVO::goldCoinsNum); }
Asked SendMsgChangeCG_Lock_Yuhun(const YuHunData& gem) {
  using enum YuHunLockStausType;
  return YuhunCGMessage::CG_Lock_Yuhun(gem.serverData.yuhunKey, gem.serverData.isLock == Lock ? UnLock : Lock, true);
}
}  // namespace YuHunDataCenter

namespace AddAttHelper {
std::string GetAttrName(const AddAtt& attribute) {
  return Get(Str("propertyName", attribute.attid, attribute.atttype == TenThousandPerRatio ? "_2" : ""));
}
std::string GetAttrVal(const AddAtt& attribute) {
  bool isAlwaysShare = attribute.attid >= static_cast<int>(EmHeroAttributes::VAMPIRE) &&
                       attribute.attid <= static_cast<int>(EmHeroAttributes::DOUBLEHIT);
  if (attribute.atttype == TenThousandPerRatio || isAlwaysShare)
    return MUtils::Format("{0:0.##}%", static_cast<double>(attribute.attvalue) / 100);
  return attribute.atttype == CumulativeVal ? std::to_string(attribute.attvalue) : "";
}
void ClassifyAttrsByYuHunData(const std::vector<AddAtt>& attributes, Sum& sum) {
  for (auto& one : attributes) sum[{one.attid, one.atttype}] += one.attvalue;
}
void ClassifyAttrsByYuHunData(const YuHunData& gem, Sum& sum) { ClassifyAttrsByYuHunData(gem.Attributes(), sum); }
void MargeAddAtt(Sum& sum) {
  constexpr double whole = 10000;
  for (auto& [key, value] : sum)
    if (auto share = sum.find({key.first, TenThousandPerRatio}); key.second == CumulativeVal && share != sum.end())
      value = MUtils::MathRound(value * (whole + share->second) / whole);
}
std::map<int, int> CountSuits(const YuHunDataCenter::GemsByPosition& worn) {
  std::map<int, int> counts;
  for (auto& [position, gem] : worn) ++counts[gem->templateData->typeID];
  return counts;
}
Sum OfGems(const YuHunDataCenter::GemsByPosition& worn) {
  Sum sum;
  for (auto& [position, gem] : worn) ClassifyAttrsByYuHunData(*gem, sum);
  for (auto [suit, count] : CountSuits(worn))
    if (auto row = count >= 2 ? SecStoneTypeTemplateVODataCenter::GetTemplateVO(suit, true) : nullptr)
      sum[{static_cast<int>(row->two.attribute), row->two.type}] += row->two.value;
  return sum;
}
}  // namespace AddAttHelper
