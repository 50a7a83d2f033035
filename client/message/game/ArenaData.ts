import {
  ARRAY,
  BOOLEAN,
  CLASS,
  fields,
  MessageBase,
  type RecordIds,
  UINT16,
  UINT32,
} from "../messageBase";
import { ArenaLogUserData, ArenaUserData } from "./ArenaMsg";

/** The player's state in an arena. */
export class ArenaData extends MessageBase {
  static override DES = fields(() => [
    ["score", UINT32],
    ["rank", UINT32],
    ["buyTimes", UINT16],
    ["challengeTimes", UINT16],
    ["lastRefreshTime", UINT32],
    ["fightUserList", ARRAY, [CLASS, ArenaUserData]],
    ["logUserList", ARRAY, [CLASS, ArenaLogUserData]],
    ["attacklogUserList", ARRAY, [CLASS, ArenaLogUserData]],
    ["hasNewLog", BOOLEAN],
    ["duanReward", ARRAY, [UINT32]],
    ["dayReward", UINT32],
    ["weekReward", UINT32],
    ["dayFights", UINT16],
    ["dayTargets", ARRAY, [UINT16]],
    ["seasonFights", UINT16],
    ["seasonTargets", ARRAY, [UINT16]],
  ]);

  score = 0;
  rank = 0; // 0 when unranked
  buyTimes = 0; // tickets bought today
  challengeTimes = 0; // free challenges left today
  lastRefreshTime = 0;
  fightUserList: ArenaUserData[] = [];
  logUserList: ArenaLogUserData[] = [];
  attacklogUserList: ArenaLogUserData[] = [];
  hasNewLog = false;
  duanReward: number[] = []; // tiers whose first-reach reward is claimed
  dayReward = 0; // the place still to be rewarded, 0 for none
  weekReward = 0;
  dayFights = 0;
  dayTargets: number[] = []; // claimed rows of the day's targets
  seasonFights = 0;
  seasonTargets: number[] = [];
}

export const ArenaDataMsg: RecordIds = {
  7001: ArenaData,
};
