/** Whether one activity calls for the player: 1 or 0. The activity manager picks the rule. */
import { enumStatus } from "../../../message/enums";
import type { Activity1Data, Activity2Data } from "../../../message/game/ActivityMsg";
import { RechargeMgr } from "../../manager/RechargeMgr";
import { MiniGameState, VQActivity2Tbl, VQActivityMiniGameTbl } from "../../tbl";
import { giftOf, isFree, isSoldOut } from "./rules";

export interface CountedActivity {
  activityData: Activity1Data;
  config: { value: number | string | null };
}

/** An entry can be claimed. */
export class VQCanReceiveReddotData {
  static getReddotCount({ activityData }: CountedActivity, startIndex = 0): number {
    return Number(
      activityData.children
        .slice(startIndex)
        .some(
          ({ cfgId, status }) => status === enumStatus.kelingqu && VQActivity2Tbl.getCfg(cfgId),
        ),
    );
  }
}

/** A free gift is left. */
export class VQCompeteGiftReddotData {
  static getReddotCount({ activityData }: CountedActivity): number {
    return Number(
      activityData.children.some(({ cfgId, count }) => {
        const row = VQActivity2Tbl.getCfg(cfgId);
        return row?.cost?.length && Number(row.cost[0][1]) === 0 && count < (row.value2 ?? 0);
      }),
    );
  }
}

/** The pack that a sale gives away, or some of its goods, can be had for nothing. */
export class VQFreeGiftReddotData {
  static getReddotCount({
    activityData,
    config,
  }: CountedActivity & { config: { trigger: string } }): number {
    const gift = giftOf(config);
    const isPackLeft = gift > 0 && !RechargeMgr.checkGiftIsReward(gift);
    const isLeft = ({ cfgId, count }: Activity2Data) => {
      const row = VQActivity2Tbl.getCfg(cfgId);
      return row && isFree(row) && !isSoldOut(row, { count });
    };
    return Number(isPackLeft || activityData.children.some(isLeft));
  }
}

/** The day's free gift is not taken. */
export class DailyOptimizationReddotData {
  static getReddotCount({ config }: CountedActivity): number {
    return Number(!RechargeMgr.checkGiftIsReward(Number(config.value)));
  }
}

/** The first entry has not been taken yet. */
export class VQQiZhenPreheatingReddotData {
  static getReddotCount({ activityData }: CountedActivity): number {
    return Number(!activityData.children.at(0)?.count);
  }
}

/** A game is open and not done. */
export class VQMiniGameReddotData {
  static getReddotCount({ activityData, config }: CountedActivity): number {
    return Number(
      VQActivityMiniGameTbl.getCfgAll(Number(config.value)).some(
        (row) => row.getState(activityData)[0] === MiniGameState.Playable,
      ),
    );
  }
}
