import { VQMainBossRedData } from "../../VQExploreDifficult/VQMainBossRedData";
import { VQBattlePassRedData } from "../../VQBattlePass/VQBattlePassRedData";
import { VQMainPassRedData } from "../../VQMainPass/VQMainPassRedData";
import { VQLevelRedData, VQTowerRedData } from "../../VQLadder/redData";
import * as beast from "../../VQMythicalAnimals/redData";
import { VQLingBaoRedData } from "../../VQLingBao/VQLingBaoRedData";
import { VQMagicWeaponRedData } from "../../VQMagicWeapon/VQMagicWeaponRedData";
import { VQDailyWantedRedData } from "../../VQDailyWanted/VQDailyWantedRedData";
import { VQPetTowerRedData } from "../../VQPetTower/VQPetTowerRedData";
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
import { VQFriendRedData } from "../../VQFriend/VQFriendRedData";
import { VQArenaRedData } from "../../VQArena/VQArenaRedData";
import { VQRankRedData } from "../../VQRanking/VQRankRedData";
import { VQMailRedData } from "./VQMailRedData";
import { VQPetBagRedData } from "./VQPetBagRedData";
import { VQPetEquipRedData } from "./VQPetEquipRedData";
import { VQTreasureRedData } from "../../VQTreasure/VQTreasureRedData";
import { VQTreasureBattleRedData } from "../../VQTreasureBattle/VQTreasureBattleRedData";
import { VQRechargeRedData } from "../../VQWelfare/VQRechargeRedData";
import { VQPetLotteryRedData } from "../../VQTreasureLottery/VQPetLotteryRedData";
import { VQHuoShopRedData } from "../../VQHuoShop/VQHuoShopRedData";
import { VQRedeemShopRedData } from "../../VQRedeemShop/VQRedeemShopRedData";
import { VQBlackMarketRedData, VQCycleShopRedData } from "../../VQShop/redData";
import { VQSlotExploreRedData } from "./VQSlotExploreRedData";

/** The handlers of red dots, each made once at the login. */
export const reddotDataClasses = [
  VQRechargeRedData,
  VQCycleShopRedData,
  VQBlackMarketRedData,
  VQHuoShopRedData,
  VQRedeemShopRedData,
  VQSlotExploreRedData,
  VQTreasureBattleRedData,
  VQTreasureRedData,
  VQBigWorldSmallMapRedData,
  VQChapterRedData,
  VQDailyTaskRedData,
  VQBranchTaskRedData,
  VQAchievementRedData,
  VQCheckinRedData,
  VQPlayerLvRedData,
  VQHeadTitleRedData,
  VQSettingRedData,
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
  VQPetTowerRedData,
  VQDailyWantedRedData,
  VQPetLotteryRedData,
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
  VQArenaRedData,
  arena.VQPlayArenaRedData,
  arena.VQArenaCommonDayRewardRedData,
  arena.VQArenaCommonWeekRewardRedData,
  VQActivityHallReddotData,
  VQDailyOptimizationReddotData,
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
