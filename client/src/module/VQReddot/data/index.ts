import { VQDailyOptimizationReddotData, VQRareTreasureReddotData } from "./activity";
import * as arena from "./arena";
import { VQDogDiaryReddotData, VQDogUnlockReddotData } from "./dog";
import * as guildMaster from "./guildMaster";
import * as season from "./season";
import { VQDailyTaskRedData, VQPlayerLvRedData } from "./tasks";
import { VQChatFriendshipReddotData } from "./VQChatFriendshipReddotData";
import { VQEquipRedData } from "./VQEquipRedData";
import { VQMailRedData } from "./VQMailRedData";
import { VQPetBagRedData } from "./VQPetBagRedData";
import { VQSlotExploreRedData } from "./VQSlotExploreRedData";

/** The handlers of red dots, each made once at the login. */
export const reddotDataClasses = [
  VQSlotExploreRedData,
  VQDailyTaskRedData,
  VQPlayerLvRedData,
  VQEquipRedData,
  VQMailRedData,
  VQPetBagRedData,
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
