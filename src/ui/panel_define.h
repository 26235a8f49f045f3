/*
 * Turns screen ids into compile-time constants, so a mistyped name fails to compile, while a
 * mistyped literal would only show at run time. The string alone identifies the template; the
 * constant's name often differs from it and is no guide to it. Constants are grouped by the folder
 * in their path, not by feature. The array at the end names them again and leaves out two whose
 * path another constant already supplies. A new screen therefore needs a constant in its folder's
 * group, above the array, and an entry in the array. Nothing here holds changing state, and inline
 * lets many source files include these definitions.
 */
#pragma once

// The id of every screen: the folder and the name of its template. A caller may append "|" and whole numbers, as in
// "City/UIFbLevelPanel|3,1"; the panel gets them when it opens.
namespace UIPanelDefine {
// A prefix, not a screen id, so it is absent from the array at the end. It carries its own
// trailing slash: put straight in front of "Global/UILogPanel" it gives
// "PanelPrefab/Global/UILogPanel", and another slash would double it.
inline constexpr const char* PathPanelPrefab = "PanelPrefab/";

// Global
inline constexpr const char* HeroAttributePanel = "Global/HeroAttributePanel";
// Second name for the path of HeroAttributePanel. The array lists paths once, so only the other
// name stands there. Both strings have to change together, or the two names would lead to
// different templates. Compare ids by their text: two const char* values compare by address, and
// equal literals need not share one.
inline constexpr const char* heroArrtibutePanel = "Global/HeroAttributePanel";
// Not the same screen as ArtifactDetailPanel, whose path is "City/ArtifactDetailsPanel". Both the
// folder and the file name tell them apart.
inline constexpr const char* ArtifactShowDetailPanel = "Global/ArtifactShowDetailPanel";
inline constexpr const char* UIMoneyTipsPanel = "Global/UIMoneyTipsPanel";
inline constexpr const char* UILogPanel = "Global/UILogPanel";
// The UI prefix is in the constant's name only, whereas UILogPanel above has it in the string too.
// Since no rule leads from name to path, take the path from the constant and never build it from
// the name.
inline constexpr const char* UIReconnectPanel = "Global/ReconnectPanel";
// Here the string has the Panel ending that the constant's name lacks, so a search for
// "UIGameExit" will not find the template.
inline constexpr const char* UIGameExit = "Global/GameExitPanel";
inline constexpr const char* UILuckyValueHintPanel = "Global/UILuckyValueHintPanel";
// The path has no "Choose" and writes JuHe with a capital H. Letter case is part of an id:
// "JuHePanel" and "JuhePanel" are different strings.
inline constexpr const char* JuheChoosePanel = "Global/JuHePanel";
// An id need not end in Panel. This one and UIBindAccountPanel, "Global/GuestBindNoticeInGame",
// form a pair of notices whose paths share hardly a word with their constants.
inline constexpr const char* UIRegistAccountNoticePanel = "Global/GuestRegistNotice";
inline constexpr const char* CommonRewardPanel = "Global/CommonRewardPanel";
inline constexpr const char* OrnamentDetailPanel = "Global/OrnamentDetailPanel";
inline constexpr const char* PlayIntroVideoPanel = "Global/PlayIntroVideoPanel";
inline constexpr const char* UIHelpPanel = "Global/UIHelpPanel";
// One of three similar constants with separate templates: this one in Global, and FbIdleAwardPanel
// and FbIdleRewardPanel in City. Check the folder as well as the name before swapping one for
// another.
inline constexpr const char* IdleRewardPanel = "Global/IdleRewardPanel";
// FbLockConditionPanel uses "City/ItemDetailTipsPanel_FB", a separate template with nearly the
// same file name. An edit to this one's path does not carry over to that one.
inline constexpr const char* ITEMPOPTIPS = "Global/ItemDetailTipsPanel";
inline constexpr const char* UICommonTips = "Global/UICommonTipsPanel";
inline constexpr const char* UIEquipDetailPanel = "Global/EquipDetailPanel";
// Easily confused with BattleFormationPanel: this constant leads to "Global/FbFomationPanel",
// while the file called CommonFormationPanel belongs to BattleFormationPanel in the City group.
// The string is spelled "Fomation", and a search for "Formation" misses it.
inline constexpr const char* UICommonFormationPanel = "Global/FbFomationPanel";
inline constexpr const char* UIPlayerHornPanel = "Global/UIPlayerHornPanel";
inline constexpr const char* UISystemHornPanel = "Global/UISystemHornPanel";
inline constexpr const char* UICombineHornPanel = "Global/UICombineHornPanel";
inline constexpr const char* RenamePanel = "Global/RenamePanel";
inline constexpr const char* BeginnersGuidePanel = "Global/BeginnersGuidePanel";
inline constexpr const char* DialoguePanel = "Global/DialoguePanel";
// Ids are plain strings without a type, so this entry and Announcement below pass through the same
// lists as the ones ending in Panel. Code that filters on that ending would lose them.
inline constexpr const char* ForceInputCtrl = "Global/ForceInputCtrl";
inline constexpr const char* Announcement = "Global/Announcement";
// Separate from UIBindAccountRegistpanel in the Login group, which has a template of its own,
// "Login/BindAccountRegistpanel".
inline constexpr const char* UIBindAccountPanel = "Global/GuestBindNoticeInGame";
inline constexpr const char* StorytellingPanel = "Global/StorytellingPanel";
inline constexpr const char* UICommonlyFragmentPanel = "Global/UICommonlyFragmentPanel";
inline constexpr const char* UIUpdateVersionPanel = "Global/UIUpdateVersionPanel";
// UIBattlePausePanel in the Battle group is another id with another template; the two are not
// interchangeable.
inline constexpr const char* UIGamePausePanel = "Global/UIGamePausePanel";

// Login
inline constexpr const char* UILoginBgPanel = "Login/UILoginBgPanel";
inline constexpr const char* UILoginServerPanel = "Login/UILoginServerPanel";
inline constexpr const char* ChooseLoginTypePanel = "Login/ChooseLoginTypePanel";
inline constexpr const char* ChooseServerPanel = "Login/ChooseServerPanel";
inline constexpr const char* ProtectNoticePanel = "Login/ProtectNoticePanel";
// Constant and path share the spelling "Agreenment". Renaming the constant is checked by the
// compiler, but the string is not: it must change in step with the template's own name.
inline constexpr const char* UserAgreenmentPanel = "Login/UserAgreenmentPanel";
// The doubled "PanelPanel" is part of the id. Shortening the string alone would make it name a
// different template.
inline constexpr const char* UISelectAreaPanel = "Login/SelectAreaPanelPanel";
// This path and the next two end in a lower-case "panel", unlike most of the Login group. A
// case-sensitive search for "Panel" at the end of an id passes over them.
inline constexpr const char* UILoginAndRegistpanel = "Login/LoginAndRegistpanel";
inline constexpr const char* UIFindPasswordpanel = "Login/FindPasswordpanel";
inline constexpr const char* UIBindAccountRegistpanel = "Login/BindAccountRegistpanel";
inline constexpr const char* UISplashPanel = "Login/UISplashPanel";

// City
inline constexpr const char* TreasureRewardPanel = "City/TreasureRewardPanel";
// The string has "UI" in the middle, "MainCityUIPanel", where the constant has none.
inline constexpr const char* MainCityPanel = "City/MainCityUIPanel";
// Has a counterpart in the Club group, SceneUIPanelClub, with the place name at the end of both
// the constant and the path.
inline constexpr const char* SceneUIPanelCity = "City/SceneUIPanelCity";
inline constexpr const char* StrengthEnergyBuyPanel = "City/StrengthEnergyBuyPanel";
inline constexpr const char* HeroPanel = "City/HeroPanel";
inline constexpr const char* HeroInfoPanel = "City/HeroInfoPanel";
// Distinct from HeroAttributePanel, which lies in Global and has two names; this one is in City
// and has a single name.
inline constexpr const char* HeroDetailedAttributePanel = "City/HeroDetailedAttributePanel";
// Compose and Compound are separate families here. This is "HeroComposeUIPanel"; heroCompoundPanel
// is "HeroCompoundPanel" and UIHeroCompoundShowPanel is "HeroCompoundShowPanel", three templates
// in one folder.
inline constexpr const char* UIHeroComposePanel = "City/HeroComposeUIPanel";
// Not ChooseEquipmentPanel further down: the word order differs, and this constant and its path
// both spell the word "Equiment".
inline constexpr const char* HeroChooseEquimentPanel = "City/HeroChooseEquimentPanel";
// The matching HeroAdvancePanel does not share this file prefix; its path is
// "City/HeroEvolutionPanel". Searching the templates for "HeroAdvance" finds only this half of the
// pair.
inline constexpr const char* HeroAdvanceSuccessPanel = "City/HeroAdvanceSuccessPanel";
inline constexpr const char* HeroUpgradeSuccessPanel = "City/HeroUpgradeSuccessPanel";
inline constexpr const char* HeroAwakeningRestitutionPanel = "City/HeroAwakeningRestitutionPanel";
inline constexpr const char* FormationPanel = "City/FormationPanel";
// Similar in wording to OtherPlayerHeroPanel, whose path is "City/OtherFormationPanel". The two
// ids differ in the order of their words, so read them whole.
inline constexpr const char* FormationOthersPanel = "City/FormationOthersPanel";
inline constexpr const char* ChooseHeroToFormationPanel = "City/ChooseHeroToFormationPanel";
inline constexpr const char* EquipmentStrengthenMaster = "City/EquipmentStrengthenMaster";
inline constexpr const char* UIFateTriggerPanel = "City/UIFateTriggerPanel";
inline constexpr const char* UIAwakeChoosePanel = "City/UIAwakeChoosePanel";
inline constexpr const char* UIAwakeModelShowPanel = "City/UIAwakeModelShowPanel";
inline constexpr const char* ChooseHeroPanel = "City/ChooseHeroPanel";
inline constexpr const char* AverageLevelPanel = "City/AverageLevelPanel";
// The reverse of the usual case: the path has the UI prefix and the constant does not. Stripping
// or adding "UI" by rule would therefore break one group or the other.
inline constexpr const char* BagPanel = "City/UIBagPanel";
// The constant shortens to Equip what the path writes as "Equipment". UIEquipListPanel, by
// contrast, has "Equip" in its path as well.
inline constexpr const char* EquipBagPanel = "City/EquipmentBagPanel";
// Only the constant is in capitals. The id is "City/TaskPanel", so a lookup has to use the
// string's letters and not those of the name.
inline constexpr const char* TASKPANEL = "City/TaskPanel";
inline constexpr const char* BagBatchUse = "City/BagBatchUse";
inline constexpr const char* BagMulSell = "City/BagMulSell";
inline constexpr const char* UISynthesePanel = "City/UISynthesePanel";
// The path says "Build" where the constant says Compound, so neither word finds both places in a
// text search.
inline constexpr const char* EquipCompoundPanel = "City/EquipmentBuildPanel";
inline constexpr const char* ChooseEquipmentPanel = "City/ChooseEquipmentPanel";
// A caller adds parameters as text, for example std::string(UIFbLevelPanel) + "|3,1"; adding a
// literal to the bare pointer does not compile. The id itself is 19 characters, so the bar is at
// index 19 and "3,1" starts at 20. Strip from the bar onwards before comparing with a constant,
// because the longer text never equals the bare path.
inline constexpr const char* UIFbLevelPanel = "City/UIFbLevelPanel";
inline constexpr const char* FbWaveDetailPanel = "City/FbWaveDetailPanel";
// Ends in "UIpanel" with a small p, in the constant and the path alike; FbWaveDetailPanel above
// ends in "Panel". Both forms occur throughout the City group.
inline constexpr const char* FbSpecialWaveDetailUIpanel = "City/FbSpecialWaveDetailUIpanel";
inline constexpr const char* FbSaoDangResultpanel = "City/FbSaoDangResultpanel";
// Close to FbStarAwardPanel, eight constants further down, which leads to
// "City/FbAllStarAwardPanel". The "UI" in the name is all that separates the two constants, so a
// slip still compiles and gives the other template.
inline constexpr const char* FbStarAwardUIpanel = "City/FbStarAwardUIpanel";
inline constexpr const char* FbResetUIPanel = "City/FbResetUIPanel";
inline constexpr const char* FbChallengeUIpanel = "City/FbChallengeUIpanel";
inline constexpr const char* FbNightmareWaveUIpanel = "City/FbNightmareWaveUIpanel";
// The path leaves out "Wave" and adds "UI": "FbNightmareAddTimeUIpanel". The neighbouring
// FbNightmareWaveUIpanel keeps "Wave" in both.
inline constexpr const char* FbNightmareWaveAddTimePanel = "City/FbNightmareAddTimeUIpanel";
inline constexpr const char* ChooseHeroFbNightmareWavePanel = "City/ChooseHeroFbNightmareWavePanel";
inline constexpr const char* FbWaveDetailAwardpanel = "City/FbWaveDetailAwardpanel";
// "Award" here and "Reward" in FbIdleRewardPanel are the only difference between two valid ids, so
// the compiler cannot catch a mix-up.
inline constexpr const char* FbIdleAwardPanel = "City/FbIdleAwardPanel";
// Here "AllStar" sits inside "FbAllStarAwardPanel". UIAllStarAwardPanel is
// "City/AllStarAwardPanel", which is the same text without "Fb", so a search by substring returns
// both.
inline constexpr const char* FbStarAwardPanel = "City/FbAllStarAwardPanel";
// The "_FB" ending sets this file apart from "Global/ItemDetailTipsPanel", the path of
// ITEMPOPTIPS. Dropping it would leave an id in City that matches neither constant.
inline constexpr const char* FbLockConditionPanel = "City/ItemDetailTipsPanel_FB";
// Despite the file name, this is not UICommonFormationPanel, which leads to
// "Global/FbFomationPanel". Whoever starts from the template should search for the path and not
// for the constant that sounds like it.
inline constexpr const char* BattleFormationPanel = "City/CommonFormationPanel";
inline constexpr const char* FbRankPanel = "City/FbRankPanel";
inline constexpr const char* FbIdleRewardPanel = "City/FbIdleRewardPanel";
inline constexpr const char* OrnamentBagPanel = "City/OrnamentBagPanel";
inline constexpr const char* UIOrnamentPickPanel = "City/OrnamentPickPanel";
inline constexpr const char* OrnamentQiangDuoResultpanel = "City/OrnamentQiangDuoResultpanel";
inline constexpr const char* OrnamentStrengthAndRefiningPanel = "City/OrnamentStrengthAndRefiningPanel";
inline constexpr const char* MaterialOriginPanel = "City/MaterialOriginPanel";
inline constexpr const char* RecruitPanel = "City/RecruitUIpanel";
inline constexpr const char* RecruitPreviewPanel = "City/RecruitPreviewUIpanel";
inline constexpr const char* RecruitResultPanel = "City/RecruitResultUIpanel";
// This path has "Entrance" in it. The plain "City/DirectionalRecruitUIpanel" belongs to the next
// constant, SubstitutionRecruitPanel, so picking by file name alone gives the wrong one of the
// two.
inline constexpr const char* DirectionalRecruitPanel = "City/DirectionalRecruitEntranceUIpanel";
// Takes the file that the name of DirectionalRecruitPanel suggests. Exchanging the two strings to
// make them look regular would exchange the screens for all users of either constant.
inline constexpr const char* SubstitutionRecruitPanel = "City/DirectionalRecruitUIpanel";
inline constexpr const char* MailPanel = "City/MailPanel";
inline constexpr const char* CombineShopPanel = "City/CombineShopPanel";
inline constexpr const char* GoldenLeafShopPanel = "City/GoldenLeafShopPanel";
inline constexpr const char* ArenaPanel = "City/ArenaPanel";
inline constexpr const char* ArenaLineUpPanel = "City/ArenaLineUpPanel";
inline constexpr const char* ArenaRankUpPanel = "City/ArenaRankUpPanel";
inline constexpr const char* ArenaShop = "City/ArenaShop";
inline constexpr const char* ShopMulBuy = "City/ShopMulBuy";
inline constexpr const char* ArenaRankingPanel = "City/ArenaRankingPanel";
// The path says "Role" where the constant says Ranking. A similar file,
// "Club/ClubRoleOwnHeroPanel", belongs to ClubMemberDetailInfoPanel.
inline constexpr const char* RankingOwnHeroPanel = "City/RoleOwnHeroPanel";
inline constexpr const char* ArenaGoInHigherArenaPanel = "City/ArenaGoInHigherArenaPanel";
inline constexpr const char* ArenaChallenge5TimesResultpanel = "City/ArenaChallenge5TimesResultpanel";
inline constexpr const char* DailyInstance = "City/DailyInstance";
inline constexpr const char* DailyInstanceChoice = "City/DailyInstanceChoice";
// The path has the UI prefix and the constant does not; UIAllStarBuyChallege has it the other way
// round. All four strings and names share the spelling "Challege".
inline constexpr const char* DailyBuyChallege = "City/UIDailyBuyChallege";
inline constexpr const char* InfiniteTowerPanel = "City/InfiniteTowerPanel";
inline constexpr const char* InfiniteTowerChooseDifficultyPanel = "City/InfiniteTowerChooseDifficultyPanel";
inline constexpr const char* InfiniteTowerAwardsPreviewPanel = "City/InfiniteTowerAwardsPreviewPanel";
// "ClimbRankingWinnerPanel" begins with the same words but is the path of
// UIClimbTowerWinnerRecordPanel. Match the whole id, not its beginning.
inline constexpr const char* ClimbRankingPanel = "City/ClimbRankingPanel";
// The City boss screen. "Club/ClubWorldBossUIPanel" contains this file name in full and belongs to
// ClubBossMainPanel, so the folder has to take part in any comparison.
inline constexpr const char* WorldBossUIPanel = "City/WorldBossUIPanel";
inline constexpr const char* TreasureUIPanel = "City/TreasureUIPanel";
// Drops the UI prefix in the path, while UIRetrieveResultPanel on the next line keeps it. Even
// within one feature the prefix has to be read from the string.
inline constexpr const char* UIRetrievePanel = "City/RetrievePanel";
inline constexpr const char* UIRetrieveResultPanel = "City/UIRetrieveResultPanel";
inline constexpr const char* UIRetrieveBatchUse = "City/RetrieveBatchUse";
inline constexpr const char* UIEquipListPanel = "City/EquipListPanel";
inline constexpr const char* EquipEnhanceAndRefiningPanel = "City/EquipEnhanceAndRefiningPanel";
// The constant's Rank is "Ranking" in the path, "City/TotalRankingPanel".
inline constexpr const char* UITotalRankPanel = "City/TotalRankingPanel";
inline constexpr const char* ImpressPanel = "City/ImpressPanel";
inline constexpr const char* SignInPanel = "City/SignInPanel";
inline constexpr const char* BettingPanel = "City/BettingPanel";
inline constexpr const char* UITotalShop = "City/TotalShop";
inline constexpr const char* PetPanel = "City/PetPanel";
inline constexpr const char* PetUnrealPanel = "City/PetUnrealPanel";
inline constexpr const char* PetUpSuccessPanel = "City/PetUpSuccessPanel";
inline constexpr const char* ChooseBeastSoulPanel = "City/ChooseBeastSoulPanel";
inline constexpr const char* CompoundBeastSoulPanel = "City/CompoundBeastSoulPanel";
inline constexpr const char* BeastSoulDetailPanel = "City/BeastSoulDetailPanel";
inline constexpr const char* RoleGodBeastDetailPanel = "City/RoleGodBeastDetailPanel";
inline constexpr const char* UIGrowthFundPanel = "City/GrowthFundPanel";
inline constexpr const char* UIGrowthFundResultPanel = "City/GrowthFundResultPanel";
inline constexpr const char* UIRechargePanel = "City/RechargePanel";
// The path says "Charge" where the constant says Recharge. A search for "Recharge" finds
// UIRechargePanel's template but not this one.
inline constexpr const char* UIFirstRechargePanel = "City/FirstChargePanel";
// The spelling "Rechrge" is in the id as well as the constant, so it cannot be changed here
// without the template's name changing too.
inline constexpr const char* RECHRGERESULTPANEL = "City/RechrgeResultPanel";
// Name and path have no word in common but Panel: the template is "PrivilegePanel". From the
// template's side this line is the only link shown between the two.
inline constexpr const char* UIMonthCardPanel = "City/PrivilegePanel";
// Four ids are built from the same words: this one, OpenFunctionShinePanel, UIOpenFunctionPanel
// and NextNewFunctionPanel. They are separate templates, and the one without "New" or "Shine" is
// "City/OpenFunctionPanel".
inline constexpr const char* OpenNewFunctionPanel = "City/OpenNewFunctionPanel";
inline constexpr const char* OpenFunctionShinePanel = "City/OpenFunctionShinePanel";
inline constexpr const char* GetNewHaremHeroPanel = "City/GetNewHaremHeroPanel";
inline constexpr const char* HeroSkillBook = "City/HeroSkillBook";
inline constexpr const char* CharacterDetailsInfoPanel = "City/CharacterDetailsInfoPanel";
// The path ends in a small "panel" although the constant ends in Panel, so the string cannot be
// produced by copying the name.
inline constexpr const char* LevelUpNotePanel = "City/LevelUpNotepanel";
inline constexpr const char* ActivityPanel = "City/ActivityPanel";
inline constexpr const char* CDKPanel = "City/CDKPanel";
inline constexpr const char* ChangeIconPanel = "City/ChangeIconPanel";
// The string stops at "OperationActivity", which is also the beginning of
// "OperationActivityInstanceMaterialExchangePanel". A test for a shared prefix would take the one
// for the other.
inline constexpr const char* OperationActivityPanel = "City/OperationActivity";
inline constexpr const char* OperationDayDetail = "City/OperationDayDetail";
// Spelled "Activiy" in both places, so it falls outside a search for "OperationActivity".
inline constexpr const char* OperationActiviyMulBuy = "City/OperationActiviyMulBuy";
inline constexpr const char* OperationGoldenEggPanel = "City/OperationGoldenEggPanel";
inline constexpr const char* OperationLimitGodHeroPanel = "City/OperationLimitGodHeroPanel";
inline constexpr const char* OperationLimitGodHeroInfoPanel = "City/OperationLimitGodHeroInfoPanel";
inline constexpr const char* OperationSecondsKillPanel = "City/OperationSecondsKillPanel";
inline constexpr const char* OperationHappyGoPanel = "City/OperationHappyGoPanel";
// Shares its stem with OperationHappyGoPanel: the string is that path plus "_mora", with one r
// where the constant has two.
inline constexpr const char* OperationHappyGoMorraPanel = "City/OperationHappyGoPanel_mora";
inline constexpr const char* OperationLimitedTimeOffersPanel = "City/OperationLimitedTimeOffersPanel";
// The "z_" is part of the file name and is missing from the constant. The BlueDiamond and
// YellowDiamond constants further down work in the same way.
inline constexpr const char* OperationTencentActivity = "City/z_TencentHallPanel";
inline constexpr const char* OperationChaosBellePanel = "City/OperationChaosBellePanel";
// The Operation prefix is in the constant only. The same goes for OperationHitPlannnerPanel and
// OperationLimitActivityPanel below, so listing files that begin with "Operation" does not give
// the whole family.
inline constexpr const char* OperationHugeAwardArrivePanel = "City/HugeAwardArrivePanel";
inline constexpr const char* OperationComebackRolePanel = "City/OperationComebackRolePanel";
// The constant says Plannner with three n's, the path "HitDesignerPanel". Its result screen,
// OperationHitPlannnerResultPanel, is in the Battle group and spells "Plannner" in the path too.
inline constexpr const char* OperationHitPlannnerPanel = "City/HitDesignerPanel";
inline constexpr const char* OperationLimitActivityPanel = "City/LimitActivityPanel";
inline constexpr const char* UIAdPanel = "City/AdPanel";
inline constexpr const char* UIDailyTaskPanel = "City/DailyTaskPanel";
inline constexpr const char* DailyTaskBoxAwardPanel = "City/DailyTaskBoxAwardPanel";
// The path is "SetUpPanel", with no word of the constant in it. ClubJoinSettingPanel similarly
// leads to a "SettingUp" file in the Club folder.
inline constexpr const char* UIGameSetting = "City/SetUpPanel";
inline constexpr const char* StrengthRaisePanel = "City/StrengthRaise";
inline constexpr const char* LevelRankPanel = "City/LevelRankPanel";
inline constexpr const char* PowerRankPanel = "City/PowerRankPanel";
inline constexpr const char* SurveyPanel = "City/SurveyPanel";
// Named for clubs but kept under City, as is ClubCreateUIPanel next to it. The folder is part of
// the id, so moving either line to the Club group is no reason to write "Club/" in its string.
inline constexpr const char* ClubAddUIPanel = "City/ClubAddUIPanel";
inline constexpr const char* ClubCreateUIPanel = "City/ClubCreateUIPanel";
inline constexpr const char* UITeamPanel = "City/TeamPanel";
inline constexpr const char* UseHornPanel = "City/UseHornPanel";
// The path carries the UI prefix, "UILimitRecruitPanel"; the constant leaves it off.
inline constexpr const char* LimitRecruitPanel = "City/UILimitRecruitPanel";
inline constexpr const char* UIOpenFunctionPanel = "City/OpenFunctionPanel";
inline constexpr const char* InviteActivePanel = "City/InviteActivePanel";
inline constexpr const char* UIShareFundPanel = "City/ShareFundPanel";
inline constexpr const char* UIShareJumpPanel = "City/ShareJumpPanel";
inline constexpr const char* CompetitiveEntranceUIpanel = "City/CompetitiveEntranceUIpanel";
// Leads to "UITalkPanel" in City. TalkTips is a separate id in the Battle folder.
inline constexpr const char* TalkPanel = "City/UITalkPanel";
// Not UILogPanel, which is in Global. Here the two UI prefixes agree, in name and string.
inline constexpr const char* UILogPromptPanel = "City/UILogPromptPanel";
inline constexpr const char* RoulettePanel = "City/RoulettePanel";
// "Roulettle" with an extra l appears in the name and the path, while RoulettePanel above has the
// shorter spelling. Searching for "Roulette" finds that one and not this one.
inline constexpr const char* RoulettleRewardPanel = "City/RoulettleRewardPanel";
inline constexpr const char* UIRouletteShop = "City/RouletteShop";
inline constexpr const char* UITempRechargePanel = "City/UITempRechargePanel";
inline constexpr const char* ArtifactStrongerPanel = "City/ArtifactStrongerPanel";
inline constexpr const char* ArtifactAdvancePanel = "City/ArtifactAdvancePanel";
inline constexpr const char* ArtifactRefinePanel = "City/ArtifactRefinePanel";
inline constexpr const char* ArtifactBagPanel = "City/ArtifactBagPanel";
// The path has the plural "Details". Without the s, "City/ArtifactDetailPanel" would match none of
// the constants here.
inline constexpr const char* ArtifactDetailPanel = "City/ArtifactDetailsPanel";
inline constexpr const char* ArtifactInheritancePanel = "City/ArtifactInheritancePanel";
inline constexpr const char* ArtifactRefinePreviewPanel = "City/ArtifactRefinePreviewPanel";
inline constexpr const char* ArtifactSplitResultPanel = "City/ArtifactSplitResultPanel";
inline constexpr const char* ArtifactPreviewNextArtifactPanel = "City/ArtifactPreviewNextArtifactPanel";
inline constexpr const char* ArtifactAdvanceSuccessPanel = "City/ArtifactAdvanceSuccessPanel";
// The path says "Info" where the constant says Preview. ArtifactRefinePreviewPanel, by contrast,
// keeps "Preview" in both.
inline constexpr const char* ArtifactInheritancePreview = "City/ArtifactInheritanceInfoPanel";
inline constexpr const char* ClubBoxRewardPanel = "City/ClubBoxRewardPanel";
// The path's verb differs from the constant's: Get becomes "Open". The next constant has "Result"
// in its path where its name has Detail.
inline constexpr const char* UIGetRedPacketPanel = "City/UIRedPacketOpenPanel";
inline constexpr const char* UIRedPacketDetailPanel = "City/UIRedPacketResultPanel";
// This id and the next extend "City/UIRedPacketOpenPanel" with "_cash" and "_spokesperson". The
// plain path is therefore a prefix of three ids, and only a whole-string comparison separates
// them.
inline constexpr const char* UIGetCashRedPacketPanel = "City/UIRedPacketOpenPanel_cash";
inline constexpr const char* UIGetLevelCashRedPacketPanel = "City/UIRedPacketOpenPanel_spokesperson";
inline constexpr const char* UIAdvActivityPanel = "City/AdvActivityPanel";
inline constexpr const char* UIRedPacket_star = "City/UIRedPacket_star";
inline constexpr const char* UIRedPacket_backmoney = "City/UIRedPacket_backmoney";
inline constexpr const char* GrabMineDetailPanel = "City/GrabMineDetailPanel";
inline constexpr const char* GrabMineMessagePanel = "City/GrabMineMessagePanel";
// "Panle" is the spelling in both the constant and the id. ClubDonationRequestInputPanle has it in
// the constant only, so the two cases need different handling in any renaming.
inline constexpr const char* GrabMinePanle = "City/GrabMinePanle";
inline constexpr const char* GrabMineSetTimePanel = "City/GrabMineSetTimePanel";
inline constexpr const char* GrabMineShopPanel = "City/GrabMineShopPanel";
// Leads to "PreferentialRewardsPanel". OperationLevelPreferentialPanel shares the word
// "Preferential" but has its own template.
inline constexpr const char* BestSellPanel = "City/PreferentialRewardsPanel";
inline constexpr const char* OperationActivityInstanceMaterialExchangePanel = "City/OperationActivityInstanceMaterialExchangePanel";
// The path is just "EquipExchangePanel". The constant above it, with a similarly long name, keeps
// that whole name in its path.
inline constexpr const char* OperationActivityEquipExchangePanel = "City/EquipExchangePanel";
inline constexpr const char* NextNewFunctionPanel = "City/NextNewFunctionPanel";
inline constexpr const char* OperationLevelRecommendedPanel = "City/OperationLevelRecommendedPanel";
inline constexpr const char* OperationLevelPreferentialPanel = "City/OperationLevelPreferentialPanel";
inline constexpr const char* TeamFightingMainPanel = "City/TeamFightingMainPanel";
inline constexpr const char* TeamFightingInstancePanel = "City/TeamFightingInstancePanel";
inline constexpr const char* TeamFightingCreateTeamPanel = "City/TeamFightingCreateTeamPanel";
inline constexpr const char* TeamFightingTeamPanel = "City/TeamFightingTeamPanel";
inline constexpr const char* TeamFightingDrawPanel = "City/TeamFightingDrawPanel";
inline constexpr const char* TeamFightingTimePanel = "City/TeamFightingTimePanel";
inline constexpr const char* BlueDiamondRenewalPanel = "City/z_BlueDiamondRenewalPanel";
inline constexpr const char* BlueDiamondGiftBagPanel = "City/z_BlueDiamondGiftBagPanel";
inline constexpr const char* YellowDiamondDailyGiftPanel = "City/z_YellowDiamondDailyGiftPanel";
inline constexpr const char* YellowDiamondNewPlayerGiftPanel = "City/z_YellowDiamondNewPlayerGiftPanel";
inline constexpr const char* YellowDiamondLvUpGiftPanel = "City/z_YellowDiamondLvUpGiftPanel";
// The constant says Labber, the path "Ladder". The next two ids add "_GoHigher" and "_NewSeason"
// to this same path, and their constants do say Ladder.
inline constexpr const char* LabberMatchPanel = "City/UILadderMatchPanel";
inline constexpr const char* LadderMatchPanelGoHigher = "City/UILadderMatchPanel_GoHigher";
inline constexpr const char* LadderMatchPanelNewSeason = "City/UILadderMatchPanel_NewSeason";
inline constexpr const char* MoneyTreePanel = "City/MoneyTreePanel";
// The constant's Prompt is "Tip" in the path.
inline constexpr const char* BlackMarketOpenPromptPanel = "City/BlackMarketOpenTipPanel";
// The path runs "FBInvite" together and has a small p in "popUIpanel", while the constant splits
// the words with underscores. Letter case and underscores both count when ids are compared.
inline constexpr const char* FB_invite_PopPanel = "City/FBInvite_popUIpanel";
inline constexpr const char* GoldListRankingSelectPanel = "City/GoldListRankingSelectPanel";
inline constexpr const char* GoldListRankingPanel = "City/GoldListRankingPanel";
inline constexpr const char* GoldListRankingAwardPanel = "City/GoldListRankingAwardPanel";
// The path is "HeroGiftAwardUIpanel". HeroGiftUIPanel on the next line differs from it by the word
// "Award" and the case of one letter.
inline constexpr const char* HeroGiftBoxPanel = "City/HeroGiftAwardUIpanel";
inline constexpr const char* HeroGiftUIPanel = "City/HeroGiftUIPanel";
inline constexpr const char* DailySaoDangResultPanel = "City/DailySaoDangResultPanel";
inline constexpr const char* MysteryLandMainPanel = "City/MysteryLandMainPanel";
inline constexpr const char* MysteryLandChooseHeroPanel = "City/MysteryLandChooseHeroPanel";
inline constexpr const char* MysteryLandEventPanel = "City/MysteryLandEventPanel";
inline constexpr const char* MysteryLandMorraPanel = "City/MysteryLandMorraPanel";
inline constexpr const char* MysteryLandQuickBuyPanel = "City/MysteryLandQuickBuyPanel";
// The constant has "Greate", the path "Great", and only the path ends in Panel.
inline constexpr const char* OperationGreateFeedback = "City/OperationGreatFeedbackPanel";
inline constexpr const char* HeroSkinChangePanel = "City/HeroSkinPanel";
// The path is much shorter than the name and has a small m in "Tomaterial". Copy it exactly.
inline constexpr const char* ChooseHeroNeedMaterialItemPanel = "City/ChooseHeroTomaterialPanel";
// Leads to "HeroEvolutionPanel", although its success screen further up is
// "HeroAdvanceSuccessPanel".
inline constexpr const char* HeroAdvancePanel = "City/HeroEvolutionPanel";
inline constexpr const char* heroCompoundPanel = "City/HeroCompoundPanel";
inline constexpr const char* heroHandBookPanel = "City/HeroHandBookPanel";
// The constant's odd capital in SHow is not in the path, which says "Show". C++ names are
// case-sensitive, so callers must write the constant exactly as it stands.
inline constexpr const char* heroStaticSHowPanel = "City/HeroStaticShowPanel";
inline constexpr const char* SystemGoldMetallurgyPanel = "City/UIGoldMetallurgyPanel";
inline constexpr const char* EliteCopyPanel = "City/EliteCopyPanel";
inline constexpr const char* EliteCopyPanel_help = "City/EliteCopyPanel_help";
inline constexpr const char* EliteCopyPanel_tips = "City/EliteCopyPanel_tips";
inline constexpr const char* EliteCopyPanel_rank = "City/EliteCopyPanel_rank";
// The letters are swapped to "Eilte" in the constant and the path alike, so this id does not begin
// with "City/EliteCopyPanel" as the three before it do.
inline constexpr const char* EilteCopyPanel_eventChoose = "City/EilteCopyPanel_eventChoose";
inline constexpr const char* TavernQuestPanel = "City/TavernQuestPanel";
// "Fomation" without the first r is the spelling in both places. MineralFormationPanel has the r
// in the constant but not in the path.
inline constexpr const char* TavernQuestFomationPanel = "City/TavernQuestFomationPanel";
// Its path is the one of CompetitiveEntranceUIpanel with "PVP" put in before "UIpanel"; the
// constant drops "Competitive".
inline constexpr const char* PVPEntranceUIpanel = "City/CompetitiveEntrancePVPUIpanel";
inline constexpr const char* MineralPanel = "City/MineralPanel";
inline constexpr const char* MineralInfoPanel = "City/MineralInfoPanel";
// The path says "MyCity" where the constant says MyInfo. Other Mineral ids reword the constant as
// well: "Report" for BattleReport, "Apply" for ApplyConfirm and "OtherHero" for Hero.
inline constexpr const char* MineralMyInfoPanel = "City/MineralMyCityPanel";
inline constexpr const char* MineralFormationPanel = "City/MineralFomationPanel";
inline constexpr const char* MineralHeroPanel = "City/MineralOtherHeroPanel";
inline constexpr const char* MineralBattleReportPanel = "City/MineralReportPanel";
inline constexpr const char* MineralApplyConfirmPanel = "City/MineralApplyPanel";
inline constexpr const char* MineralHelpPanel = "City/MineralHelp";
inline constexpr const char* MineralClearCDPanel = "City/MineralClearCDPanel";
inline constexpr const char* FriendPanel = "City/FriendPanel";
inline constexpr const char* OtherPlayerInfoPanel = "City/OtherPlayerInfoPanel";
// Leads to "OtherFormationPanel", not to a file with Hero in its name, and is distinct from
// FormationOthersPanel above.
inline constexpr const char* OtherPlayerHeroPanel = "City/OtherFormationPanel";
// Adds "_new" to the path of ArenaPanel, which keeps its own constant; both ids are in the array.
// The five constants after this one extend the path again, for example with "_BuyPanel".
inline constexpr const char* ArenaPanelNew = "City/ArenaPanel_new";
inline constexpr const char* ArenaPanelNewChooseRival = "City/ArenaPanel_new_ChooseRival";
inline constexpr const char* ArenaPanelNewBuyPanel = "City/ArenaPanel_new_BuyPanel";
inline constexpr const char* ArenaPanelNewAward = "City/ArenaPanel_new_AwardPanel";
inline constexpr const char* ArenaPanelNewCombatRecord = "City/ArenaPanel_new_CombatRecord";
// The constant lacks the New that its neighbours have, yet its path starts with "ArenaPanel_new"
// like theirs.
inline constexpr const char* ArenaPanelIntegralAward = "City/ArenaPanel_new_IntegralAward";
inline constexpr const char* UIRondomAwardPanel = "City/UIRondomAwardPanel";
// "Mutilanguage" in the constant, "Multilanguage" in the path.
inline constexpr const char* UIMutilanguagePanel = "City/MultilanguagePanel";
inline constexpr const char* UIOneKeyCompoundPanel = "City/OneKeyCompoundPanel";
inline constexpr const char* UIItemRecruitPanel = "City/ItemRecruitPanel";
inline constexpr const char* UIHeroCompoundShowPanel = "City/HeroCompoundShowPanel";
inline constexpr const char* UIRankingEntrancePanel = "City/RankingEntrancePanel";
inline constexpr const char* UIRankingDetailPanel = "City/RankingDetailPanel";
inline constexpr const char* UIRankingWinnerPanel = "City/RankingWinnerPanel";
// The path shortens ClimbTower to "Climb" and spells the next word "Enterce".
// UIClimbTowerLevelInfoPanel goes further still and leads to "ClimbFomationPanel".
inline constexpr const char* UIClimbTowerPanel = "City/ClimbEntercePanel";
inline constexpr const char* UIClimbTowerWinnerRecordPanel = "City/ClimbRankingWinnerPanel";
inline constexpr const char* UIClimbTowerLevelInfoPanel = "City/ClimbFomationPanel";
inline constexpr const char* AllStarEnterPanel = "City/AllStarEnterPanel";
inline constexpr const char* AllStarPanel = "City/AllStarPanel";
// The only AllStar path with the UI prefix, and its constant is without it. Several of its
// siblings have the prefix in the constant and not in the path.
inline constexpr const char* AllStarRankingPanel = "City/UIAllStarRankingPanel";
inline constexpr const char* AllStarRankUpPanel = "City/AllStarRankUpPanel";
inline constexpr const char* AllStarChampionBattlePanel = "City/AllStarChampionBattlePanel";
inline constexpr const char* AllStarGuessPanel = "City/AllStarGuessPanel";
inline constexpr const char* AllStarGuessHistoryPanel = "City/AllStarGuessHistoryPanel";
inline constexpr const char* UIAllStarAwardPanel = "City/AllStarAwardPanel";
inline constexpr const char* UIAllStarViewFightPanel = "City/AllStarViewFightPanel";
inline constexpr const char* UIAllStarLastRankPanel = "City/AllStarLastRankPanel";
inline constexpr const char* UIAllStarPreheatPanel = "City/AllStarPreheatingPanel";
inline constexpr const char* UIAllStarPreheatHelpPanel = "City/AllStarPreheatingHelpPanel";
// The path says "PreheatingRank", with no Arena in it. UIAllStarLastRankPanel and
// AllStarRankingPanel are other ids with similar names.
inline constexpr const char* UIAllStarArenaRankPanel = "City/AllStarPreheatingRankPanel";
inline constexpr const char* UIAllStar32TopPanel = "City/AllStar32TopPanel";
inline constexpr const char* UIAllStarBuyChallege = "City/AllStarBuyChallege";
inline constexpr const char* UILostBattleHymnPanel = "City/LostBattleHymnEntranceUIpanel";
inline constexpr const char* UILostBattleHymnDetailPanel = "City/LostBattleHymnDetailPanel";
inline constexpr const char* UILostBattleHymnRewardPanel = "City/LostBattleHymnRewardPanel";
// The path ends in "TaskPanel" although the constant speaks of a battlefield report.
inline constexpr const char* UILostBattleHymnBattlefieldReportPanel = "City/LostBattleHymnTaskPanel";
inline constexpr const char* UILostBattleHymnHelpPanel = "City/LostBattleHymnHelp";
// CommonRewardPanel in the Global folder is a separate id; here the path has "Award" and "Show",
// and lies in City.
inline constexpr const char* UICommonAwardShow = "City/CommonAwardShowPanel";
inline constexpr const char* GiftpackageChoose = "City/GiftpackageChoosePanel";
inline constexpr const char* YuHunBagUIPanel = "City/YuHunBagPanel";
inline constexpr const char* YuHunDetailUIPanel = "City/YuHunDetailPanel";
inline constexpr const char* YuHunStrengtheningPanel = "City/YuHunStrengtheningPanel";
inline constexpr const char* YuHunStrengtheningSuccessUIPanel = "City/YuHunStrengtheningSuccessPanel";
// The path has "ExchangeType" where the constant has SelectType. The next constant follows the
// same pattern with "ExchangePos".
inline constexpr const char* YuHunSelectTypePanel = "City/YuHunExchangeTypePanel";
inline constexpr const char* YuHunSelectPosPanel = "City/YuHunExchangePosPanel";
inline constexpr const char* YuHunShowPanel = "City/YuHunShareShowPanel";
// This constant and the two after it lead to files that begin with "LostBattleHymn", like the
// UILostBattleHymn constants above. Listing those files by prefix therefore returns both sets, and
// only the strings here tell which belongs to which.
inline constexpr const char* UIZudadevOnHookPanel = "City/LostBattleHymnAdventureEntranceUIpanel";
inline constexpr const char* UIZudadevOnHookRewardTipPanel = "City/LostBattleHymnTipsPanel";
inline constexpr const char* UIZudadevOnHookFormationPanel = "City/LostBattleHymnSendPanel";
inline constexpr const char* JieShenPayPanel = "City/JieShenPayPanel";
inline constexpr const char* UIThorPowerPanel = "City/ThorPowerPanel";

// Club
inline constexpr const char* ClubJoinPanel = "Club/ClubJoinPanel";
inline constexpr const char* ClubInfoPanel = "Club/ClubInfoPanel";
// The word Join is in the constant only; the path is "ClubSettingUpPanel".
inline constexpr const char* ClubJoinSettingPanel = "Club/ClubSettingUpPanel";
inline constexpr const char* ClubRecruitPanel = "Club/ClubRecruitPanel";
inline constexpr const char* ClubAuditPanel = "Club/ClubAuditPanel";
// Leads to "ClubAnnouncementPanel", while ClubNoticeUIPanel has the "Notice" file and
// ClubInputNoticePanel a third. The Global Announcement is unrelated to these by path.
inline constexpr const char* ClubLogUIPanel = "Club/ClubAnnouncementPanel";
inline constexpr const char* ClubNoticeUIPanel = "Club/ClubNoticePanel";
inline constexpr const char* ClubEmailPanel = "Club/ClubEmailPanel";
// Its template has a second constant, the next one. Only this name appears in the array.
inline constexpr const char* ClubBossMainPanel = "Club/ClubWorldBossUIPanel";
// Same string as ClubBossMainPanel, so it is left out of the array to keep paths unique there. A
// map built from path to constant can hold only one of the two names, and an edit to either string
// must be repeated in the other.
inline constexpr const char* ArmyBossUIPanel = "Club/ClubWorldBossUIPanel";
inline constexpr const char* ClubMainUIPanel = "Club/ClubMainUIPanel";
inline constexpr const char* SceneUIPanelClub = "Club/SceneUIPanelClub";
inline constexpr const char* ClubDetailInfoPanel = "Club/ClubDetailInfoPanel";
inline constexpr const char* ClubNamePanel = "Club/ClubNamePanel";
inline constexpr const char* ClubInputNoticePanel = "Club/ClubInputNoticePanel";
inline constexpr const char* ShakeDicePanel = "Club/ShakeDicePanel";
inline constexpr const char* ClubShakeDiceRankPanel = "Club/ClubShakeDiceRankPanel";
// A small c in "Clubcontribution" and no Panel ending: a case-sensitive lookup needs exactly this
// form.
inline constexpr const char* ClubContributePanel = "Club/Clubcontribution";
inline constexpr const char* UIClubShopPanel = "Club/ClubShop";
inline constexpr const char* ClubMemberDetailInfoPanel = "Club/ClubRoleOwnHeroPanel";
inline constexpr const char* ClubRedPacket = "Club/ClubRedPacket";
inline constexpr const char* ClubRedPacketSendChoosePanel = "Club/ClubRedPacketSendChoosePanel";
inline constexpr const char* ClubRPPickRankListPanel = "Club/ClubRPPickRankListPanel";
inline constexpr const char* ClubRPPickTotalRankPanel = "Club/ClubRPPickTotalRankPanel";
inline constexpr const char* ClubRPSendTotalRankPanel = "Club/ClubRPSendTotalRankPanel";
// "FB" is in capitals here and in ClubFBRankPanel, but "Fb" in the other ClubFb ids. Searching for
// just one of the forms gives an incomplete list.
inline constexpr const char* ClubFBSelectedLevelPanel = "Club/ClubFBSelectedLevelPanel";
inline constexpr const char* ClubFbEntrancePanel = "Club/ClubFbEntrancePanel";
inline constexpr const char* ClubFbPVPPanel = "Club/ClubFbPVPPanel";
inline constexpr const char* ClubFbPvpLineUpPanel = "Club/ClubFbPvpLineUpPanel";
inline constexpr const char* ClubFbHelpHeroPanel = "Club/ClubFbHelpHeroPanel";
inline constexpr const char* ClubFBRankPanel = "Club/ClubFBRankPanel";
inline constexpr const char* ClubDonationPanel = "Club/ClubDonationPanel";
inline constexpr const char* ClubDonationChooseHeroPanel = "Club/ClubDonationChooseHeroPanel";
// The constant ends in Panle, the path in "Panel". Callers need the first spelling, the template
// the second.
inline constexpr const char* ClubDonationRequestInputPanle = "Club/ClubDonationRequestInputPanel";
inline constexpr const char* ClubDonationReceivedDebrisPanel = "Club/ClubDonationReceivedDebrisPanel";
inline constexpr const char* ClubDonationThanksPanel = "Club/ClubDonationThanksPanel";
inline constexpr const char* ClubWarMainPanel = "Club/ClubWarMainPanel";
inline constexpr const char* ClubWarLineUpPanel = "Club/ClubWarLineUpPanel";
inline constexpr const char* ClubWarMainBattlePanel = "Club/ClubWarMainBattlePanel";
inline constexpr const char* ClubWarCityInfoPanel = "Club/ClubWarCityInfoPanel";
inline constexpr const char* ClubWarSituationDetailsPanel = "Club/ClubWarSituationDetailsPanel";
inline constexpr const char* ClubWarQueryTheMatchPanel = "Club/ClubWarQueryTheMatchPanel";
inline constexpr const char* ClubWarRankingPanel = "Club/ClubWarRankingPanel";
inline constexpr const char* ClubWarAllotPanel = "Club/ClubWarAllotPanel";
inline constexpr const char* ClubWarDefensiveFormationPanel = "Club/ClubWarDefensiveFormationPanel";
// The constant's Job is "Office" in the path.
inline constexpr const char* ClubJobAwardMainUIPanel = "Club/ClubOfficeAwardPanel";
// Belongs with ArmyBossSendItemPanel by name, and both paths begin with "ClubBoss".
// ArmyBossUIPanel has "ClubWorldBoss" instead.
inline constexpr const char* ArmyBossDistributeItemPanel = "Club/ClubBossPropsPanel";
inline constexpr const char* ArmyBossSendItemPanel = "Club/ClubBossSendItemPanel";
inline constexpr const char* ClubAssignTheTreasurePanel = "Club/ClubAssignTheTreasurePanel";
inline constexpr const char* ClubWorldBossDonatePanel = "Club/ClubWorldBossDonatePanel";

// Battle
inline constexpr const char* OperationHitPlannnerResultPanel = "Battle/HitPlannnerResultPanel";
inline constexpr const char* BattlePanel = "Battle/UIBattlePanel";
inline constexpr const char* TalkTips = "Battle/TalkTips";
inline constexpr const char* BloodPackage = "Battle/BloodPackage";
// Written "Jiesuan" here and "JieSuan" in FbJieSuanUIpanel below, with a different case in "Panel"
// as well. Neither path can be derived from the other.
inline constexpr const char* PVPResultPanel = "Battle/PVPJiesuanUIPanel";
inline constexpr const char* WorldBossResultPanel = "Battle/WorldBossResultPanel";
inline constexpr const char* FbJieSuanUIpanel = "Battle/FbJieSuanUIpanel";
inline constexpr const char* UIBattlePausePanel = "Battle/UIBattlePausePanel";
inline constexpr const char* UIBattleTutorialPanel = "Battle/UIBattleTutorialPanel";
// The Fb prefix is in the constant only, and the path ends in "Tip".
inline constexpr const char* FbEmptyTowerTip = "Battle/EmptyTowerTip";
inline constexpr const char* MonsterTutorial = "Battle/MonsterTutorial";
inline constexpr const char* BubbleDialoguePanel = "Battle/BubbleDialoguePanel";
inline constexpr const char* BubblingPanel = "Battle/BubblingPanel";
inline constexpr const char* UIScreenEffectPanel = "Battle/UIScreenEffectPanel";
// The next id is this path plus "Start", so a prefix test for "Battle/PvpPanel" also accepts
// "Battle/PvpPanelStart".
inline constexpr const char* PvpPanel = "Battle/PvpPanel";
inline constexpr const char* PvpPanelStart = "Battle/PvpPanelStart";
inline constexpr const char* MassPVPPanel = "Battle/UIMassPVPPanel";
inline constexpr const char* MassPvpPostPanel = "Battle/UIMassPvpPostPanel";
inline constexpr const char* ClubFbResultPanel = "Battle/ClubFbResultPanel";
// The path marks this one with "First"; the constant marks it with Small. The next constant,
// called Big, has the path without an extra word.
inline constexpr const char* PveDamageRankSmall = "Battle/PVEDamageRankFirstPanel";
inline constexpr const char* PveDamageRankBig = "Battle/PVEDamageRankPanel";
inline constexpr const char* WakeUpInPalacePanel = "Battle/WakeUpInPalacePanel";
inline constexpr const char* PrologueDuelPanel = "Battle/PrologueDuelPanel";
inline constexpr const char* PvePanelCampTip = "Battle/PVEPanel_CampTip";
inline constexpr const char* UIAuroraPanel = "Battle/AuroraPanel";

// Competition
inline constexpr const char* CompetitionSignUpPanel = "Competition/CompetitionSignUpPanel";
inline constexpr const char* CompetitionPanel = "Competition/CompetitionPanel";
inline constexpr const char* CompetitionHeroUpPanel = "Competition/CompetitionHeroUpPanel";
inline constexpr const char* CompetitionBetPanel = "Competition/CompetitionBetPanel";
inline constexpr const char* CompetitionRankingPanel = "Competition/CompetitionRankingPanel";
inline constexpr const char* CompetitionBetChooseType = "Competition/CompetitionBetChooseType";

// Harem
inline constexpr const char* UIHaremPanel = "Harem/HaremPanel";
inline constexpr const char* UIHaremSinglePanel = "Harem/HaremSinglePanel";
inline constexpr const char* UIHaremSleepActivityPanel = "Harem/HaremSleepActivityPanel";
// Keeps the UI prefix in its path, unlike the three constants above it.
inline constexpr const char* UIHaremGameTouchPanel = "Harem/UIHaremGameTouchPanel";
inline constexpr const char* HaremQuickBuyPanel = "Harem/HaremQuickBuyPanel";
inline constexpr const char* HaremBatchUsePanel = "Harem/HaremBatchUsePanel";

// WarHighest
inline constexpr const char* WarHighestRankingPanel = "WarHighest/WarHighestRankingPanel";
// "Pve" and a small "panel" in the path, PVE and Panel in the constant.
inline constexpr const char* WarHighestPVEPanel = "WarHighest/WarHighestPveUIpanel";
// The last constant before the array and also its last entry. The array takes its length from its
// initialiser, so appending an entry needs no count to be updated, and range-based loops or
// std::size follow by themselves. Leaving out an entry still compiles, so code that walks the
// array would miss that screen without any message.
inline constexpr const char* WarHighestChoosePanel = "WarHighest/WarHighestChoosePanel";

// Every path once.
inline constexpr const char* all[] = {
    HeroAttributePanel, ArtifactShowDetailPanel, UIMoneyTipsPanel, UILogPanel, UIReconnectPanel, UIGameExit,
    UILuckyValueHintPanel, JuheChoosePanel, UIRegistAccountNoticePanel, CommonRewardPanel, OrnamentDetailPanel,
    PlayIntroVideoPanel, UIHelpPanel, IdleRewardPanel, ITEMPOPTIPS, UICommonTips, UIEquipDetailPanel, UICommonFormationPanel,
    UIPlayerHornPanel, UISystemHornPanel, UICombineHornPanel, RenamePanel, BeginnersGuidePanel, DialoguePanel, ForceInputCtrl,
    Announcement, UIBindAccountPanel, StorytellingPanel, UICommonlyFragmentPanel, UIUpdateVersionPanel, UIGamePausePanel,
    UILoginBgPanel, UILoginServerPanel, ChooseLoginTypePanel, ChooseServerPanel, ProtectNoticePanel, UserAgreenmentPanel,
    UISelectAreaPanel, UILoginAndRegistpanel, UIFindPasswordpanel, UIBindAccountRegistpanel, UISplashPanel, TreasureRewardPanel,
    MainCityPanel, SceneUIPanelCity, StrengthEnergyBuyPanel, HeroPanel, HeroInfoPanel, HeroDetailedAttributePanel,
    UIHeroComposePanel, HeroChooseEquimentPanel, HeroAdvanceSuccessPanel, HeroUpgradeSuccessPanel,
    HeroAwakeningRestitutionPanel, FormationPanel, FormationOthersPanel, ChooseHeroToFormationPanel, EquipmentStrengthenMaster,
    UIFateTriggerPanel, UIAwakeChoosePanel, UIAwakeModelShowPanel, ChooseHeroPanel, AverageLevelPanel, BagPanel, EquipBagPanel,
    TASKPANEL, BagBatchUse, BagMulSell, UISynthesePanel, EquipCompoundPanel, ChooseEquipmentPanel, UIFbLevelPanel,
    FbWaveDetailPanel, FbSpecialWaveDetailUIpanel, FbSaoDangResultpanel, FbStarAwardUIpanel, FbResetUIPanel, FbChallengeUIpanel,
    FbNightmareWaveUIpanel, FbNightmareWaveAddTimePanel, ChooseHeroFbNightmareWavePanel, FbWaveDetailAwardpanel,
    FbIdleAwardPanel, FbStarAwardPanel, FbLockConditionPanel, BattleFormationPanel, FbRankPanel, FbIdleRewardPanel,
    OrnamentBagPanel, UIOrnamentPickPanel, OrnamentQiangDuoResultpanel, OrnamentStrengthAndRefiningPanel, MaterialOriginPanel,
    RecruitPanel, RecruitPreviewPanel, RecruitResultPanel, DirectionalRecruitPanel, SubstitutionRecruitPanel, MailPanel,
    CombineShopPanel, GoldenLeafShopPanel, ArenaPanel, ArenaLineUpPanel, ArenaRankUpPanel, ArenaShop, ShopMulBuy,
    ArenaRankingPanel, RankingOwnHeroPanel, ArenaGoInHigherArenaPanel, ArenaChallenge5TimesResultpanel, DailyInstance,
    DailyInstanceChoice, DailyBuyChallege, InfiniteTowerPanel, InfiniteTowerChooseDifficultyPanel,
    InfiniteTowerAwardsPreviewPanel, ClimbRankingPanel, WorldBossUIPanel, TreasureUIPanel, UIRetrievePanel,
    UIRetrieveResultPanel, UIRetrieveBatchUse, UIEquipListPanel, EquipEnhanceAndRefiningPanel, UITotalRankPanel, ImpressPanel,
    SignInPanel, BettingPanel, UITotalShop, PetPanel, PetUnrealPanel, PetUpSuccessPanel, ChooseBeastSoulPanel,
    CompoundBeastSoulPanel, BeastSoulDetailPanel, RoleGodBeastDetailPanel, UIGrowthFundPanel, UIGrowthFundResultPanel,
    UIRechargePanel, UIFirstRechargePanel, RECHRGERESULTPANEL, UIMonthCardPanel, OpenNewFunctionPanel, OpenFunctionShinePanel,
    GetNewHaremHeroPanel, HeroSkillBook, CharacterDetailsInfoPanel, LevelUpNotePanel, ActivityPanel, CDKPanel, ChangeIconPanel,
    OperationActivityPanel, OperationDayDetail, OperationActiviyMulBuy, OperationGoldenEggPanel, OperationLimitGodHeroPanel,
    OperationLimitGodHeroInfoPanel, OperationSecondsKillPanel, OperationHappyGoPanel, OperationHappyGoMorraPanel,
    OperationLimitedTimeOffersPanel, OperationTencentActivity, OperationChaosBellePanel, OperationHugeAwardArrivePanel,
    OperationComebackRolePanel, OperationHitPlannnerPanel, OperationLimitActivityPanel, UIAdPanel, UIDailyTaskPanel,
    DailyTaskBoxAwardPanel, UIGameSetting, StrengthRaisePanel, LevelRankPanel, PowerRankPanel, SurveyPanel, ClubAddUIPanel,
    ClubCreateUIPanel, UITeamPanel, UseHornPanel, LimitRecruitPanel, UIOpenFunctionPanel, InviteActivePanel, UIShareFundPanel,
    UIShareJumpPanel, CompetitiveEntranceUIpanel, TalkPanel, UILogPromptPanel, RoulettePanel, RoulettleRewardPanel,
    UIRouletteShop, UITempRechargePanel, ArtifactStrongerPanel, ArtifactAdvancePanel, ArtifactRefinePanel, ArtifactBagPanel,
    ArtifactDetailPanel, ArtifactInheritancePanel, ArtifactRefinePreviewPanel, ArtifactSplitResultPanel,
    ArtifactPreviewNextArtifactPanel, ArtifactAdvanceSuccessPanel, ArtifactInheritancePreview, ClubBoxRewardPanel,
    UIGetRedPacketPanel, UIRedPacketDetailPanel, UIGetCashRedPacketPanel, UIGetLevelCashRedPacketPanel, UIAdvActivityPanel,
    UIRedPacket_star, UIRedPacket_backmoney, GrabMineDetailPanel, GrabMineMessagePanel, GrabMinePanle, GrabMineSetTimePanel,
    GrabMineShopPanel, BestSellPanel, OperationActivityInstanceMaterialExchangePanel, OperationActivityEquipExchangePanel,
    NextNewFunctionPanel, OperationLevelRecommendedPanel, OperationLevelPreferentialPanel, TeamFightingMainPanel,
    TeamFightingInstancePanel, TeamFightingCreateTeamPanel, TeamFightingTeamPanel, TeamFightingDrawPanel, TeamFightingTimePanel,
    BlueDiamondRenewalPanel, BlueDiamondGiftBagPanel, YellowDiamondDailyGiftPanel, YellowDiamondNewPlayerGiftPanel,
    YellowDiamondLvUpGiftPanel, LabberMatchPanel, LadderMatchPanelGoHigher, LadderMatchPanelNewSeason, MoneyTreePanel,
    BlackMarketOpenPromptPanel, FB_invite_PopPanel, GoldListRankingSelectPanel, GoldListRankingPanel, GoldListRankingAwardPanel,
    HeroGiftBoxPanel, HeroGiftUIPanel, DailySaoDangResultPanel, MysteryLandMainPanel, MysteryLandChooseHeroPanel,
    MysteryLandEventPanel, MysteryLandMorraPanel, MysteryLandQuickBuyPanel, OperationGreateFeedback, HeroSkinChangePanel,
    ChooseHeroNeedMaterialItemPanel, HeroAdvancePanel, heroCompoundPanel, heroHandBookPanel, heroStaticSHowPanel,
    SystemGoldMetallurgyPanel, EliteCopyPanel, EliteCopyPanel_help, EliteCopyPanel_tips, EliteCopyPanel_rank,
    EilteCopyPanel_eventChoose, TavernQuestPanel, TavernQuestFomationPanel, PVPEntranceUIpanel, MineralPanel, MineralInfoPanel,
    MineralMyInfoPanel, MineralFormationPanel, MineralHeroPanel, MineralBattleReportPanel, MineralApplyConfirmPanel,
    MineralHelpPanel, MineralClearCDPanel, FriendPanel, OtherPlayerInfoPanel, OtherPlayerHeroPanel, ArenaPanelNew,
    ArenaPanelNewChooseRival, ArenaPanelNewBuyPanel, ArenaPanelNewAward, ArenaPanelNewCombatRecord, ArenaPanelIntegralAward,
    UIRondomAwardPanel, UIMutilanguagePanel, UIOneKeyCompoundPanel, UIItemRecruitPanel, UIHeroCompoundShowPanel,
    UIRankingEntrancePanel, UIRankingDetailPanel, UIRankingWinnerPanel, UIClimbTowerPanel, UIClimbTowerWinnerRecordPanel,
    UIClimbTowerLevelInfoPanel, AllStarEnterPanel, AllStarPanel, AllStarRankingPanel, AllStarRankUpPanel,
    AllStarChampionBattlePanel, AllStarGuessPanel, AllStarGuessHistoryPanel, UIAllStarAwardPanel, UIAllStarViewFightPanel,
    UIAllStarLastRankPanel, UIAllStarPreheatPanel, UIAllStarPreheatHelpPanel, UIAllStarArenaRankPanel, UIAllStar32TopPanel,
    UIAllStarBuyChallege, UILostBattleHymnPanel, UILostBattleHymnDetailPanel, UILostBattleHymnRewardPanel,
    UILostBattleHymnBattlefieldReportPanel, UILostBattleHymnHelpPanel, UICommonAwardShow, GiftpackageChoose, YuHunBagUIPanel,
    YuHunDetailUIPanel, YuHunStrengtheningPanel, YuHunStrengtheningSuccessUIPanel, YuHunSelectTypePanel, YuHunSelectPosPanel,
    YuHunShowPanel, UIZudadevOnHookPanel, UIZudadevOnHookRewardTipPanel, UIZudadevOnHookFormationPanel, JieShenPayPanel,
    UIThorPowerPanel, ClubJoinPanel, ClubInfoPanel, ClubJoinSettingPanel, ClubRecruitPanel, ClubAuditPanel, ClubLogUIPanel,
    ClubNoticeUIPanel, ClubEmailPanel, ClubBossMainPanel, ClubMainUIPanel, SceneUIPanelClub, ClubDetailInfoPanel, ClubNamePanel,
    ClubInputNoticePanel, ShakeDicePanel, ClubShakeDiceRankPanel, ClubContributePanel, UIClubShopPanel,
    ClubMemberDetailInfoPanel, ClubRedPacket, ClubRedPacketSendChoosePanel, ClubRPPickRankListPanel, ClubRPPickTotalRankPanel,
    ClubRPSendTotalRankPanel, ClubFBSelectedLevelPanel, ClubFbEntrancePanel, ClubFbPVPPanel, ClubFbPvpLineUpPanel,
    ClubFbHelpHeroPanel, ClubFBRankPanel, ClubDonationPanel, ClubDonationChooseHeroPanel, ClubDonationRequestInputPanle,
    ClubDonationReceivedDebrisPanel, ClubDonationThanksPanel, ClubWarMainPanel, ClubWarLineUpPanel, ClubWarMainBattlePanel,
    ClubWarCityInfoPanel, ClubWarSituationDetailsPanel, ClubWarQueryTheMatchPanel, ClubWarRankingPanel, ClubWarAllotPanel,
    ClubWarDefensiveFormationPanel, ClubJobAwardMainUIPanel, ArmyBossDistributeItemPanel, ArmyBossSendItemPanel,
    ClubAssignTheTreasurePanel, ClubWorldBossDonatePanel, OperationHitPlannnerResultPanel, BattlePanel, TalkTips, BloodPackage,
    PVPResultPanel, WorldBossResultPanel, FbJieSuanUIpanel, UIBattlePausePanel, UIBattleTutorialPanel, FbEmptyTowerTip,
    MonsterTutorial, BubbleDialoguePanel, BubblingPanel, UIScreenEffectPanel, PvpPanel, PvpPanelStart, MassPVPPanel,
    MassPvpPostPanel, ClubFbResultPanel, PveDamageRankSmall, PveDamageRankBig, WakeUpInPalacePanel, PrologueDuelPanel,
    PvePanelCampTip, UIAuroraPanel, CompetitionSignUpPanel, CompetitionPanel, CompetitionHeroUpPanel, CompetitionBetPanel,
    CompetitionRankingPanel, CompetitionBetChooseType, UIHaremPanel, UIHaremSinglePanel, UIHaremSleepActivityPanel,
    UIHaremGameTouchPanel, HaremQuickBuyPanel, HaremBatchUsePanel, WarHighestRankingPanel, WarHighestPVEPanel,
    WarHighestChoosePanel,
};
}  // namespace UIPanelDefine
