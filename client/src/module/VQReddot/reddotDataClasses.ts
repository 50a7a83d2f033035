import {
  VQActivityHallReddotData,
  VQDailyOptimizationReddotData,
  VQRareTreasureReddotData,
} from "../VQActivity/redData";
import {
  VQArenaCommonDayRewardRedData,
  VQArenaCommonWeekRewardRedData,
  VQArenaRedData,
  VQPlayArenaRedData,
} from "../VQArena/VQArenaRedData";
import { VQArenaCrossRedData } from "../VQArenaCross/VQArenaCrossRedData";
import { VQBattlePassRedData } from "../VQBattlePass/VQBattlePassRedData";
import { VQBigWorldSmallMapRedData } from "../VQBigWorld/VQBigWorldSmallMapRedData";
import { VQBossTowerRedData, VQBossWantedRedData } from "../VQBossWanted/redData";
import { VQCollectionBagRedData } from "../VQCollection/VQCollectionBagRedData";
import { VQCultivationRedData } from "../VQCultivation/VQCultivationRedData";
import { VQCheckinRedData } from "../VQDaily/VQCheckinRedData";
import { VQDailyLevelRedData } from "../VQDailyLevel/VQDailyLevelRedData";
import { VQDailyWantedRedData } from "../VQDailyWanted/VQDailyWantedRedData";
import {
  VQDogDiaryReddotData,
  VQDogHomeReddotData,
  VQDogUnlockReddotData,
} from "../VQDogHouse/redData";
import { VQEquipBagRedData } from "../VQEquip/VQEquipBagRedData";
import { VQEquipRedData } from "../VQEquip/VQEquipRedData";
import { VQEquipMarkRedData } from "../VQEquipMark/VQEquipMarkRedData";
import { VQExpeditionRedData } from "../VQExpedition/VQExpeditionRedData";
import { VQMainBossRedData } from "../VQExploreDifficult/VQMainBossRedData";
import { VQFashionRedData } from "../VQFashion/VQFashionRedData";
import { VQFestivalReddotData } from "../VQFestival/reddots";
import { VQFlipRedData } from "../VQFlipFootball/VQFlipRedData";
import { VQFriendRedData } from "../VQFriend/VQFriendRedData";
import { VQDogFriendshipUpgradeReddotData } from "../VQFriendship/VQDogFriendshipUpgradeReddotData";
import { VQAppraisalRedData } from "../VQAppraisal/VQAppraisalRedData";
import { VQGambleStoneRedData } from "../VQGambleStone/VQGambleStoneRedData";
import { VQGemRedData } from "../VQGemstone/VQGemRedData";
import { VQGongFuRedData } from "../VQGongFu/VQGongFuRedData";
import { VQGuildRedData } from "../VQGuild/VQGuildRedData";
import { VQGuildBossRedData } from "../VQGuildBoss/VQGuildBossRedData";
import { VQGuildCaveRedData } from "../VQGuildWorldCave/VQGuildCaveRedData";
import { VQGuildEscortRedData } from "../VQGuildEscort/VQGuildEscortRedData";
import { VQGuildGVGRedData } from "../VQGuildGVG/VQGuildGVGRedData";
import { VQGuildGiftRedData } from "../VQGuildGift/VQGuildGiftRedData";
import { VQGuildHelpRedData } from "../VQGuildHelp/VQGuildHelpRedData";
import { VQGuildLiuHeRedData } from "../VQGuildLiuHe/VQGuildLiuHeRedData";
import {
  VQGuildMasterType1RedData,
  VQGuildMasterType2RedData,
  VQGuildMasterType3RedData,
} from "../VQGuildMaster/redData";
import { VQGuildMineRedData } from "../VQGuildMine/VQGuildMineRedData";
import { VQGuildMirageRedData } from "../VQGuildMirage/VQGuildMirageRedData";
import { VQGuildRuinHuntRedData } from "../VQGuildRuinHunt/VQGuildRuinHuntRedData";
import { VQGuildTaskRedData } from "../VQGuildTask/VQGuildTaskRedData";
import { VQGuildScienceRedData } from "../VQGuildTechnology/VQGuildScienceRedData";
import { VQGuildWonderRedData } from "../VQGuildWonder/VQGuildWonderRedData";
import { GuildActivityRedData } from "../VQGuildWorld/GuildActivityRedData";
import { VQGuildWorldBossRedData } from "../VQGuildWorldBoss/VQGuildWorldBossRedData";
import { VQHQRedData } from "../VQHQ/VQHQRedData";
import { VQHangUpCaveRedData } from "../VQHangUpCave/VQHangUpCaveRedData";
import { VQHangUpBunRedData } from "../VQHangeUp/VQHangUpBunRedData";
import { VQHeadTitleRedData } from "../VQHeadTitle/VQHeadTitleRedData";
import { VQHuoShopRedData } from "../VQHuoShop/VQHuoShopRedData";
import { VQLevelRedData, VQTowerRedData } from "../VQLadder/redData";
import { VQLadderRedData } from "../VQLadderBattle/VQLadderRedData";
import { VQLevelTrialRedData } from "../VQLevelTrial/VQLevelTrialRedData";
import { VQLingBaoRedData } from "../VQLingBao/VQLingBaoRedData";
import { VQLoongRedData } from "../VQLoong/VQLoongRedData";
import { VQMagicWeaponRedData } from "../VQMagicWeapon/VQMagicWeaponRedData";
import { VQMailRedData } from "../VQMail/VQMailRedData";
import { VQFastCostRedData } from "../VQMain/boom/VQFastCostRedData";
import { VQTimedBoxRedData } from "../VQMainCampsite/VQTimedBoxRedData";
import { VQMainPassRedData } from "../VQMainPass/VQMainPassRedData";
import { VQChapterRedData } from "../VQMap/VQChapterRedData";
import {
  VQMythicalAnimalsBloodRedData,
  VQMythicalAnimalsRedData,
  VQMythicalAnimalsTalentRedData,
} from "../VQMythicalAnimals/redData";
import { VQNTreasureRedData } from "../VQNTreasure/VQNTreasureRedData";
import { GuildBoxRedData } from "../VQOepnTreasureBox/GuildBoxRedData";
import { VQPartnerBoxReddotData } from "../VQPartner/VQPartnerBoxReddotData";
import { VQPartnerDispatchReddotData } from "../VQPartnerDispatch/VQPartnerDispatchReddotData";
import { VQPetBagRedData } from "../VQPetBag/VQPetBagRedData";
import { VQPetEquipRedData } from "../VQPetEquip/VQPetEquipRedData";
import { VQPetTowerRedData } from "../VQPetTower/VQPetTowerRedData";
import { VQPlayerLvRedData } from "../VQPlayerLevel/VQPlayerLvRedData";
import { VQQinLingRedData } from "../VQQinLing/VQQinLingRedData";
import { VQPresentRedData } from "../VQPresent/VQPresentRedData";
import { VQRankRedData } from "../VQRanking/VQRankRedData";
import { VQRedeemShopRedData } from "../VQRedeemShop/VQRedeemShopRedData";
import { VQRelicsRedData } from "../VQRelicsExplore/VQRelicsRedData";
import { VQRestrictAreaRedData } from "../VQRestrictArea/VQRestrictAreaRedData";
import { VQRogueRedData } from "../VQRogue/VQRogueRedData";
import { VQRoleFateRedData } from "../VQRoleFate/VQRoleFateRedData";
import { VQRoleTalentRedData } from "../VQRoleTalent/VQRoleTalentRedData";
import { VQSacrificeRedData } from "../VQSacrifice/VQSacrificeRedData";
import {
  VQSeasonBookReddotData,
  VQSeasonFundReddotData,
  VQSeasonGiftReddotData,
  VQSeasonHistoryReddotData,
  VQSeasonLoginDayReddotData,
  VQSeasonMedalReddotData,
  VQSeasonPassReddotData,
  VQSeasonScoreCollectionReddotData,
  VQSeasonScoreGamePlayReddotData,
  VQSeasonScoreOverviewScoreReddotData,
  VQSeasonScoreProgressionReddotData,
  VQSeasonTrialReddotData,
} from "../VQSeason/redData";
import { VQSettingRedData } from "../VQSettings/VQSettingRedData";
import { VQBlackMarketRedData, VQCycleShopRedData } from "../VQShop/redData";
import { VQSlotExploreRedData } from "../VQSlotExplore/VQSlotExploreRedData";
import { VQAchievementRedData, VQBranchTaskRedData, VQDailyTaskRedData } from "../VQTask/redData";
import { VQChatFriendshipReddotData } from "../VQTeam/VQChatFriendshipReddotData";
import { VQCSTeamCRedData } from "../VQTeamChallenge/VQCSTeamCRedData";
import { VQTeamChapterRedData } from "../VQTeamChapter/VQTeamChapterRedData";
import { VQTeamRealmsRedData } from "../VQTeamTreasure/VQTeamRealmsRedData";
import { VQTreasureRedData } from "../VQTreasure/VQTreasureRedData";
import { VQTreasureBattleRedData } from "../VQTreasureBattle/VQTreasureBattleRedData";
import { VQPetLotteryRedData } from "../VQTreasureLottery/VQPetLotteryRedData";
import { VQWaBaoRedData } from "../VQWaBao/VQWaBaoRedData";
import { VQRechargeRedData } from "../VQWelfare/VQRechargeRedData";
import { VQWorldBossRedData } from "../VQWorldBoss/VQWorldBossRedData";
import { VQYaoMingLuRedData } from "../VQYaoMingLu/VQYaoMingLuRedData";
import { VQChatRedData } from "../chat/VQChatRedData";
import { VQDiggingReddot } from "../digging/VQDiggingReddot";
import { TravelRedData } from "../travel/TravelRedData";

/** The handlers of red dots, each made once at the login. */
export const reddotDataClasses = [
  VQDiggingReddot,
  VQCollectionBagRedData,
  VQRechargeRedData,
  VQCycleShopRedData,
  VQBlackMarketRedData,
  VQHuoShopRedData,
  VQRedeemShopRedData,
  VQSlotExploreRedData,
  VQTreasureBattleRedData,
  VQTreasureRedData,
  VQRelicsRedData,
  VQBigWorldSmallMapRedData,
  VQChapterRedData,
  VQDailyTaskRedData,
  VQBranchTaskRedData,
  VQAchievementRedData,
  VQCheckinRedData,
  VQPlayerLvRedData,
  VQHeadTitleRedData,
  VQSettingRedData,
  VQFashionRedData,
  VQRoleFateRedData,
  VQCultivationRedData,
  VQRoleTalentRedData,
  VQEquipRedData,
  VQEquipBagRedData,
  VQEquipMarkRedData,
  VQGemRedData,
  VQYaoMingLuRedData,
  VQHangUpBunRedData,
  VQHangUpCaveRedData,
  VQFastCostRedData,
  VQMailRedData,
  VQRankRedData,
  VQChatRedData,
  VQFriendRedData,
  VQPetBagRedData,
  VQMagicWeaponRedData,
  VQLingBaoRedData,
  VQLoongRedData,
  VQHQRedData,
  VQPetTowerRedData,
  VQPresentRedData,
  TravelRedData,
  VQExpeditionRedData,
  VQLevelTrialRedData,
  GuildBoxRedData,
  VQDailyLevelRedData,
  VQBossWantedRedData,
  VQBossTowerRedData,
  VQDailyWantedRedData,
  VQPetLotteryRedData,
  VQFlipRedData,
  VQNTreasureRedData,
  VQGambleStoneRedData,
  VQAppraisalRedData,
  VQSacrificeRedData,
  VQLevelRedData,
  VQTowerRedData,
  VQMainBossRedData,
  VQMainPassRedData,
  VQBattlePassRedData,
  VQMythicalAnimalsRedData,
  VQMythicalAnimalsBloodRedData,
  VQMythicalAnimalsTalentRedData,
  VQPetEquipRedData,
  VQDogUnlockReddotData,
  VQDogDiaryReddotData,
  VQDogHomeReddotData,
  VQDogFriendshipUpgradeReddotData,
  VQPartnerDispatchReddotData,
  VQPartnerBoxReddotData,
  VQTimedBoxRedData,
  VQChatFriendshipReddotData,
  VQGuildMasterType1RedData,
  VQGuildMasterType2RedData,
  VQGuildMasterType3RedData,
  VQGuildRedData,
  VQGuildGiftRedData,
  VQGuildHelpRedData,
  VQGuildLiuHeRedData,
  VQGuildMineRedData,
  VQGuildMirageRedData,
  VQGuildRuinHuntRedData,
  VQGuildBossRedData,
  VQGuildCaveRedData,
  GuildActivityRedData,
  VQGuildWorldBossRedData,
  VQGuildGVGRedData,
  VQGuildEscortRedData,
  VQGuildScienceRedData,
  VQGuildWonderRedData,
  VQGuildTaskRedData,
  VQQinLingRedData,
  VQArenaRedData,
  VQGongFuRedData,
  VQCSTeamCRedData,
  VQTeamChapterRedData,
  VQTeamRealmsRedData,
  VQArenaCrossRedData,
  VQWorldBossRedData,
  VQLadderRedData,
  VQRestrictAreaRedData,
  VQRogueRedData,
  VQWaBaoRedData,
  VQPlayArenaRedData,
  VQArenaCommonDayRewardRedData,
  VQArenaCommonWeekRewardRedData,
  VQActivityHallReddotData,
  VQDailyOptimizationReddotData,
  VQFestivalReddotData,
  VQRareTreasureReddotData,
  VQSeasonScoreOverviewScoreReddotData,
  VQSeasonScoreGamePlayReddotData,
  VQSeasonScoreProgressionReddotData,
  VQSeasonScoreCollectionReddotData,
  VQSeasonHistoryReddotData,
  VQSeasonPassReddotData,
  VQSeasonTrialReddotData,
  VQSeasonMedalReddotData,
  VQSeasonBookReddotData,
  VQSeasonGiftReddotData,
  VQSeasonLoginDayReddotData,
  VQSeasonFundReddotData,
];
