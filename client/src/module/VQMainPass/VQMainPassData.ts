/*
 * Tells for each land how its star fund stands: the stars gained, the steps of the table, what is
 * bought and which rewards wait. An entry keeps nothing but the land's id and looks the rest up at
 * each access, so it may be held for long, while a getter inside a loop repeats its lookup.
 */
import type { OneFGData } from "../../../message/game/BattlePassMsg";
import { DC } from "../../manager/DataCenter";
import { VQExploreWorldMapTbl, VQGrowthFundTbl } from "../../tbl";
import { VQExploreDifficultMgr } from "../VQExploreDifficult/VQExploreDifficultMgr";
import { FundState, fundState } from "../VQGeneralFund/rules";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { fundOfLand } from "./rules";

/** `VQFundGrowth.type` modulo this is the land. */
const TYPES = 300;

/** The pass of one land. */
export class MainPassEntry {
  constructor(readonly mainlandId: number) {}

  get type(): number {
    return fundOfLand(this.mainlandId);
  }

  /**
   * Land 3 has the type 303, and 303 % 300 gives 3 again; this holds for lands below 300.
   */
  get ty300(): number {
    return this.type % TYPES;
  }

  /** How far the player is; undefined for a land that he has not reached. */
  get data(): { val: number } | undefined {
    const val = VQExploreDifficultMgr.ins.getTotalStar(this.mainlandId);
    return val > 0 ? { val } : undefined;
  }

  get rows(): VQGrowthFundTbl[] {
    return VQGrowthFundTbl.getCfgAll(this.type);
  }

  get fund(): OneFGData | undefined {
    return DC.selfVo.bpData.getFGByType(this.type)?.[0];
  }

  /**
   * A row counts once, even when both its tracks wait.
   */
  get dueRows(): VQGrowthFundTbl[] {
    const isDue = (row: VQGrowthFundTbl) =>
      ([0, 1] as const).some((track) => this.stateOf(row, track) === FundState.CanReceive);
    return this.rows.filter(isDue);
  }

  /**
   * The 1 keeps a division by it sound when there are no rows.
   */
  getMaxVal(): number {
    return Math.max(1, ...this.rows.map(({ typevalue2 }) => typevalue2));
  }

  getRedName(): string {
    return `${VQReddotConst.mainPass}.Land${this.mainlandId}`;
  }

  stateOf(row: VQGrowthFundTbl, track: 0 | 1): FundState {
    return fundState(this.fund, row, track, this.data?.val ?? 0);
  }
}

export class VQMainPassData {
  /** In the order of the lands. */
  static getArr(): MainPassEntry[] {
    return VQExploreWorldMapTbl.rows
      .map(({ id }) => new MainPassEntry(id))
      .filter(({ rows }) => rows.length > 0);
  }
}
