/** Which exchanges the player wants to be told of. The device keeps it. */
import { CustomIndexEm, CustomKey } from "../../../message/enums";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { VQActivity2Tbl } from "../../tbl";
import { SECONDS_PER_DAY } from "../../utils/calendar";
import { DateUtil } from "../../utils/DateUitl";
import { LocalUtil } from "../../utils/LocalUtil";
import { ServerTime } from "../../utils/ServerTime";
import type { Activity1Data, Activity2Data } from "../../../message/game/ActivityMsg";
import { isSoldOut } from "../VQActivity/rules";
import { type CountedActivity, VQQiZhenPreheatingReddotData } from "../VQActivity/calls";

const FLAGGED = "jiziyouli";
const QUIET_DAY = "jiziyoulitime";

const flagged = (): number[] => LocalUtil.getLocalList<number>(FLAGGED, DC.selfVo.username) ?? [];

export const isFlagged = (rowId: number): boolean => flagged().includes(rowId);

export function flag(rowId: number, on: boolean): void {
  const others = flagged().filter((id) => id !== rowId);
  LocalUtil.setAnyLocal(FLAGGED, on ? [...others, rowId] : others, DC.selfVo.username);
  E.ins.event(EventName.ON_ACTiVITY_RERREFRESH);
}

/** The game's day on which an activity keeps quiet; turned off it is stored as 0. */
export function keepQuiet(activityIds: number[], on: boolean): void {
  const day = on ? DateUtil.getZeroToday(undefined, DateUtil.resetHour) : 0;
  for (const id of activityIds) LocalUtil.setAnyLocal(QUIET_DAY + id, day, DC.selfVo.username);
  E.ins.event(EventName.ON_ACTiVITY_RERREFRESH);
}

export const isQuiet = (activityId: number): boolean =>
  DateUtil.isToday(LocalUtil.getAnyLocal<number>(QUIET_DAY + activityId, DC.selfVo.username) ?? 0);

/** A flagged exchange can be made; on the last day any, since what is left over then waits for months. */
export function callsFor(row: VQActivity2Tbl, data: Activity2Data, eT: number): boolean {
  const isWanted = eT - ServerTime.serverTime <= SECONDS_PER_DAY || isFlagged(row.id);
  return isWanted && !isSoldOut(row, data) && canPay(row);
}

export class VQExchangeReddotData {
  static getReddotCount({
    activityData: { id, children, sT, eT },
  }: {
    activityData: Activity1Data;
  }): number {
    if (isQuiet(id) || ServerTime.serverTime < sT) return 0;
    return Number(
      children.some((data) => {
        const row = VQActivity2Tbl.getCfg(data.cfgId);
        return row && callsFor(row, data, eT);
      }),
    );
  }
}

/** A level of the treasure shelf has opened, or its first treasure can be had. */
export class VQRareTreasureNewReddotData {
  static getReddotCount(node: CountedActivity): number {
    const { id } = node.activityData;
    const { VQRareTreasure } = CustomIndexEm;
    const tiers = DC.getCustomData<{ id: number }[]>(VQRareTreasure, CustomKey.rareTreasureLevel);
    return Number(tiers?.some((tier) => tier.id === id) || this.isFirstDue(node));
  }

  static isFirstDue(node: CountedActivity): boolean {
    const first = VQActivity2Tbl.getCfg(node.activityData.children.at(0)?.cfgId ?? 0);
    const isLeft = VQQiZhenPreheatingReddotData.getReddotCount(node) > 0;
    return isLeft && first !== undefined && canPay(first);
  }
}

export const canPay = ({ cost }: VQActivity2Tbl): boolean =>
  (cost ?? []).every(([key, need]) => DC.getItemCostNum(key) >= need);
