import { VQRestrictAreaRedData } from "../../VQRestrictArea/VQRestrictAreaRedData";
import { VQRogueRedData } from "../../VQRogue/VQRogueRedData";
import { VQFlipRedData } from "../../VQFlipFootball/VQFlipRedData";
import { VQWaBaoRedData } from "../../VQWaBao/VQWaBaoRedData";
import { VQMainBossRedData } from "../../VQExploreDifficult/VQMainBossRedData";
import { VQBattlePassRedData } from "../../VQBattlePass/VQBattlePassRedData";
import { VQMainPassRedData } from "../../VQMainPass/VQMainPassRedData";
import { VQLevelRedData, VQTowerRedData } from "../../VQLadder/redData";
import * as beast from "../../VQMythicalAnimals/redData";
import { VQHQRedData } from "../../VQHQ/VQHQRedData";
import { VQLingBaoRedData } from "../../VQLingBao/VQLingBaoRedData";
import { VQMagicWeaponRedData } from "../../VQMagicWeapon/VQMagicWeaponRedData";
import { VQDailyWantedRedData } from "../../VQDailyWanted/VQDailyWantedRedData";
import { VQPetTowerRedData } from "../../VQPetTower/VQPetTowerRedData";
import { TravelRedData } from "../../travel/TravelRedData";
import { VQExpeditionRedData } from "../../VQExpedition/VQExpeditionRedData";
import { VQLevelTrialRedData } from "../../VQLevelTrial/VQLevelTrialRedData";
import { GuildBoxRedData } from "../../VQOepnTreasureBox/GuildBoxRedData";
import { VQBigWorldSmallMapRedData } from "../../VQBigWorld/VQBigWorldSmallMapRedData";
import { VQChapterRedData } from "../../VQMap/VQChapterRedData";
import {
  VQActivityHallReddotData,
  VQDailyOptimizationReddotData,
  VQRareTreasureReddotData,
} from "./activity";
import * as arena from "./arena";
import { VQDogDiaryReddotData, VQDogHomeReddotData, VQDogUnlockReddotData } from "./dog";
import * as equipment from "./equipment";
import * as guildMaster from "./guildMaster";
import * as idle from "./idle";
import { VQCultivationRedData } from "../../VQCultivation/VQCultivationRedData";
import { VQFashionRedData } from "../../VQFashion/VQFashionRedData";
import { VQRoleFateRedData } from "../../VQRoleFate/VQRoleFateRedData";
import { VQRoleTalentRedData } from "../../VQRoleTalent/VQRoleTalentRedData";
import { VQHeadTitleRedData, VQSettingRedData } from "./looks";
import * as partners from "./partners";
import * as season from "./season";
import {
  VQAchievementRedData,
  VQBranchTaskRedData,
  VQCheckinRedData,
  VQDailyTaskRedData,
  VQPlayerLvRedData,
} from "./tasks";
import { VQChatFriendshipReddotData } from "./VQChatFriendshipReddotData";
import { VQEquipRedData } from "./VQEquipRedData";
import { VQChatRedData } from "../../chat/VQChatRedData";
import { VQCollectionBagRedData } from "../../VQCollection/VQCollectionBagRedData";
import { VQFriendRedData } from "../../VQFriend/VQFriendRedData";
import { VQGuildRedData } from "../../VQGuild/VQGuildRedData";
import { VQGuildGiftRedData } from "../../VQGuildGift/VQGuildGiftRedData";
import { VQGuildHelpRedData } from "../../VQGuildHelp/VQGuildHelpRedData";
import { VQGuildBossRedData } from "../../VQGuildBoss/VQGuildBossRedData";
import { GuildActivityRedData } from "../../VQGuildWorld/GuildActivityRedData";
import { VQGuildWorldBossRedData } from "../../VQGuildWorldBoss/VQGuildWorldBossRedData";
import { VQGuildEscortRedData } from "../../VQGuildEscort/VQGuildEscortRedData";
import { VQGuildGVGRedData } from "../../VQGuildGVG/VQGuildGVGRedData";
import { VQGuildLiuHeRedData } from "../../VQGuildLiuHe/VQGuildLiuHeRedData";
import { VQGuildMineRedData } from "../../VQGuildMine/VQGuildMineRedData";
import { VQGuildMirageRedData } from "../../VQGuildMirage/VQGuildMirageRedData";
import { VQGuildRuinHuntRedData } from "../../VQGuildRuinHunt/VQGuildRuinHuntRedData";
import { VQGuildScienceRedData } from "../../VQGuildTechnology/VQGuildScienceRedData";
import { VQGuildWonderRedData } from "../../VQGuildWonder/VQGuildWonderRedData";
import { VQQinLingRedData } from "../../VQQinLing/VQQinLingRedData";
import { VQGuildTaskRedData } from "../../VQGuildTask/VQGuildTaskRedData";
import { VQArenaRedData } from "../../VQArena/VQArenaRedData";
import { VQGongFuRedData } from "../../VQGongFu/VQGongFuRedData";
import { VQCSTeamCRedData } from "../../VQTeamChallenge/VQCSTeamCRedData";
import { VQTeamChapterRedData } from "../../VQTeamChapter/VQTeamChapterRedData";
import { VQTeamRealmsRedData } from "../../VQTeamTreasure/VQTeamRealmsRedData";
import { VQArenaCrossRedData } from "../../VQArenaCross/VQArenaCrossRedData";
import { VQWorldBossRedData } from "../../VQWorldBoss/VQWorldBossRedData";
import { VQLadderRedData } from "../../VQLadderBattle/VQLadderRedData";
import { VQRankRedData } from "../../VQRanking/VQRankRedData";
import { VQMailRedData } from "./VQMailRedData";
import { VQPetBagRedData } from "./VQPetBagRedData";
import { VQPetEquipRedData } from "./VQPetEquipRedData";
import { VQRelicsRedData } from "../../VQRelicsExplore/VQRelicsRedData";
import { VQTreasureRedData } from "../../VQTreasure/VQTreasureRedData";
import { VQTreasureBattleRedData } from "../../VQTreasureBattle/VQTreasureBattleRedData";
import { VQRechargeRedData } from "../../VQWelfare/VQRechargeRedData";
import { VQGambleStoneRedData } from "../../VQGambleStone/VQGambleStoneRedData";
import { VQNTreasureRedData } from "../../VQNTreasure/VQNTreasureRedData";
import { VQSacrificeRedData } from "../../VQSacrifice/VQSacrificeRedData";
import { VQPetLotteryRedData } from "../../VQTreasureLottery/VQPetLotteryRedData";
import { VQHuoShopRedData } from "../../VQHuoShop/VQHuoShopRedData";
import { VQRedeemShopRedData } from "../../VQRedeemShop/VQRedeemShopRedData";
import { VQBlackMarketRedData, VQCycleShopRedData } from "../../VQShop/redData";
import { VQDiggingReddot } from "../../digging/VQDiggingReddot";
import { VQFestivalReddotData } from "../../VQFestival/reddots";
import { VQSlotExploreRedData } from "./VQSlotExploreRedData";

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
  equipment.VQEquipBagRedData,
  equipment.VQEquipMarkRedData,
  equipment.VQGemRedData,
  equipment.VQYaoMingLuRedData,
  idle.VQHangUpBunRedData,
  idle.VQHangUpCaveRedData,
  idle.VQFastCostRedData,
  VQMailRedData,
  VQRankRedData,
  VQChatRedData,
  VQFriendRedData,
  VQPetBagRedData,
  VQMagicWeaponRedData,
  VQLingBaoRedData,
  VQHQRedData,
  VQPetTowerRedData,
  TravelRedData,
  VQExpeditionRedData,
  VQLevelTrialRedData,
  GuildBoxRedData,
  VQDailyWantedRedData,
  VQPetLotteryRedData,
  VQFlipRedData,
  VQNTreasureRedData,
  VQGambleStoneRedData,
  VQSacrificeRedData,
  VQLevelRedData,
  VQTowerRedData,
  VQMainBossRedData,
  VQMainPassRedData,
  VQBattlePassRedData,
  beast.VQMythicalAnimalsRedData,
  beast.VQMythicalAnimalsBloodRedData,
  beast.VQMythicalAnimalsTalentRedData,
  VQPetEquipRedData,
  VQDogUnlockReddotData,
  VQDogDiaryReddotData,
  VQDogHomeReddotData,
  partners.VQDogFriendshipUpgradeReddotData,
  partners.VQPartnerDispatchReddotData,
  partners.VQPartnerBoxReddotData,
  VQChatFriendshipReddotData,
  guildMaster.VQGuildMasterType1RedData,
  guildMaster.VQGuildMasterType2RedData,
  guildMaster.VQGuildMasterType3RedData,
  VQGuildRedData,
  VQGuildGiftRedData,
  VQGuildHelpRedData,
  VQGuildLiuHeRedData,
  VQGuildMineRedData,
  VQGuildMirageRedData,
  VQGuildRuinHuntRedData,
  VQGuildBossRedData,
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
  arena.VQPlayArenaRedData,
  arena.VQArenaCommonDayRewardRedData,
  arena.VQArenaCommonWeekRewardRedData,
  VQActivityHallReddotData,
  VQDailyOptimizationReddotData,
  VQFestivalReddotData,
  VQRareTreasureReddotData,
  season.VQSeasonScoreOverviewScoreReddotData,
  season.VQSeasonScoreGamePlayReddotData,
  season.VQSeasonScoreProgressionReddotData,
  season.VQSeasonScoreCollectionReddotData,
  season.VQSeasonHistoryReddotData,
  season.VQSeasonPassReddotData,
  season.VQSeasonTrialReddotData,
  season.VQSeasonMedalReddotData,
  season.VQSeasonGiftReddotData,
  season.VQSeasonLoginDayReddotData,
  season.VQSeasonFundReddotData,
];
