import { VQMainBossRedData } from "../../VQExploreDifficult/VQMainBossRedData";
import { VQLevelRedData, VQTowerRedData } from "../../VQLadder/redData";
import * as beast from "../../VQMythicalAnimals/redData";
import { VQPetTowerRedData } from "../../VQPetTower/VQPetTowerRedData";
import { VQBigWorldSmallMapRedData } from "../../VQBigWorld/VQBigWorldSmallMapRedData";
import { VQChapterRedData } from "../../VQMap/VQChapterRedData";
import { VQDailyOptimizationReddotData, VQRareTreasureReddotData } from "./activity";
import * as arena from "./arena";
import { VQDogDiaryReddotData, VQDogUnlockReddotData } from "./dog";
import * as equipment from "./equipment";
import * as guildMaster from "./guildMaster";
import * as idle from "./idle";
import { VQHeadTitleRedData, VQSettingRedData } from "./looks";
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
import { VQMailRedData } from "./VQMailRedData";
import { VQPetBagRedData } from "./VQPetBagRedData";
import { VQPetEquipRedData } from "./VQPetEquipRedData";
import { VQTreasureBattleRedData } from "../../VQTreasureBattle/VQTreasureBattleRedData";
import { VQSlotExploreRedData } from "./VQSlotExploreRedData";

/** The handlers of red dots, each made once at the login. */
export const reddotDataClasses = [
  VQSlotExploreRedData,
  VQTreasureBattleRedData,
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
  VQPetBagRedData,
  VQPetTowerRedData,
  VQLevelRedData,
  VQTowerRedData,
  VQMainBossRedData,
  beast.VQMythicalAnimalsRedData,
  beast.VQMythicalAnimalsBloodRedData,
  beast.VQMythicalAnimalsTalentRedData,
  VQPetEquipRedData,
  VQDogUnlockReddotData,
  VQDogDiaryReddotData,
  VQChatFriendshipReddotData,
  guildMaster.VQGuildMasterType1RedData,
  guildMaster.VQGuildMasterType2RedData,
  guildMaster.VQGuildMasterType3RedData,
  arena.VQPlayArenaRedData,
  arena.VQArenaCommonDayRewardRedData,
  arena.VQArenaCommonWeekRewardRedData,
  VQDailyOptimizationReddotData,
  VQRareTreasureReddotData,
  season.VQSeasonScoreOverviewScoreReddotData,
  season.VQSeasonScoreGamePlayReddotData,
  season.VQSeasonScoreProgressionReddotData,
  season.VQSeasonScoreCollectionReddotData,
  season.VQSeasonHistoryReddotData,
];
