import { type Activity1Data, UserActivityData } from "../../../message/game/ActivityMsg";
import { game } from "../../game";
import { single } from "../../single";
import { VQActivity1Tbl } from "../../tbl";
import {
  DailyOptimizationReddotData,
  VQCanReceiveReddotData,
  VQMiniGameReddotData,
} from "../VQReddot/data/activityRules";

/** What `ACTIVITY_DATA_CHANGE` tells of. */
export enum ActivityChange {
  Add = 2,
  Remove = 3,
}

/** One of the player's activities, with its row. */
export interface VQActivityNode {
  activityData: Activity1Data;
  config: VQActivity1Tbl;
}

/** By page. Any other activity calls while something of it can be claimed. */
const REDDOT_RULES: Record<string, { getReddotCount(node: VQActivityNode): number } | undefined> = {
  VQActivityDailyOptimizationView2: DailyOptimizationReddotData,
  VQActivityMiniGame3View: VQMiniGameReddotData,
  VQActivityMiniGameSokobanView: VQMiniGameReddotData,
};

/** @standIn The activities. It finds a node and counts its dot; no hall is open. */
export class VQActivityManager {
  static get ins(): VQActivityManager {
    return single(VQActivityManager);
  }

  /** The running activities, as the server has last told them. */
  userActivityData = new UserActivityData();

  getNodeByCfgId(cfgId: number): VQActivityNode | undefined {
    const activityData = this.userActivityData.listArr.find((one) => one.cfgId === cfgId);
    const config = VQActivity1Tbl.getCfg(cfgId);
    return activityData && config && { activityData, config };
  }

  /** With its entrance position. */
  getNodeById(id: number): (VQActivityNode & { pos: number }) | undefined {
    const node = this.getNodeByCfgId(id);
    return node && { ...node, pos: node.config.pos };
  }

  getActivityReddotCount(node: VQActivityNode): number {
    return (REDDOT_RULES[node.config.clientkey] ?? VQCanReceiveReddotData).getReddotCount(node);
  }

  /** The hall of activities at an entrance; none has one. */
  getHall(_pos: number): undefined {
    return undefined;
  }
}

declare module "../../game" {
  interface Game {
    VQActivityManager: typeof VQActivityManager;
  }
}
game.VQActivityManager = VQActivityManager;
