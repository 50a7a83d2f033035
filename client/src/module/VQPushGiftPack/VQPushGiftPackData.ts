/*
 * Keeps the limited offers that the server sends, and counts their time down. A message replaces
 * the held set through `setOffers`, and a loop drops what has run out. `_dataArr` and `_dataMap`
 * hold the same entry objects, and `_tempArr` the unseen ones among them, so removal goes through
 * `drop` to keep the three in step. Changes are announced by one event, which the views answer by
 * reading the data again.
 */
import { timer } from "../../../../engine";
import { eCmdType, type PushOffer } from "../../../message/commands";
import { fromJson } from "../../../message/json";
import { DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import type { VQDynamicGiftTbl } from "../../tbl";
import { DateUtil } from "../../utils/DateUitl";
import { LocalUtil } from "../../utils/LocalUtil";
import { ServerTime } from "../../utils/ServerTime";
import { isBoughtOut } from "./rules";

/** The offers that he has looked at, on this device. */
const SEEN_KEY = "pushGiftsSeen";

export interface PushEntry {
  key: string;
  info: PushOffer;
  remainTime: number;
  remainTimeStr: string;
}

export enum PushChange {
  Arrived = 0,
  Expire = 1,
  Removed = 2,
}

/** The gift packs that are offered for a while. */
export class VQPushGiftPackData {
  static _dataArr: PushEntry[] = [];
  static _dataMap = new Map<string, PushEntry>();
  /** Those that the player has not looked at yet. */
  static _tempArr: PushEntry[] = [];
  /** Offers of these types have a view of their own. */
  static _noProcessingTypes: number[] = [];

  /** At each start: the last run's offers are not this player's. */
  static init(): void {
    VQPushGiftPackData._dataArr = [];
    VQPushGiftPackData._tempArr = [];
    VQPushGiftPackData._dataMap.clear();
    // A payload that parses to null counts as an empty list, which removes all held offers.
    GSMIns.onGranted(eCmdType.pushGiftData, VQPushGiftPackData, ({ value1: [, offers] }) =>
      VQPushGiftPackData.setOffers(fromJson(offers) ?? []),
    );
    timer.loop(1000, VQPushGiftPackData, VQPushGiftPackData._update);
  }

  static _update(): void {
    const data = VQPushGiftPackData;
    const now = ServerTime.serverTime;
    let hasExpired = false;
    // The loop runs over a copy, because `drop` splices the real array and would otherwise make it
    // skip entries.
    for (const entry of [...data._dataArr].reverse()) {
      keepTime(entry, now);
      if (entry.remainTime > 0) continue;
      data.drop(entry);
      hasExpired = true;
    }
    // One event covers all the offers that ended in this round.
    if (hasExpired) data._notify(PushChange.Expire);
  }

  static _removePack(entry: PushEntry | null | undefined): void {
    if (!entry) return;
    VQPushGiftPackData.drop(entry);
    VQPushGiftPackData._notify(PushChange.Removed);
  }

  /** Every one of the goods is bought out. */
  static checkAllPurchased(
    info: Pick<PushOffer, "buyDic">,
    rows: readonly Pick<VQDynamicGiftTbl, "id" | "limitcount">[],
  ): boolean {
    // A row whose id is not in `buyDic` has not been bought, so the answer is false. With no rows
    // at all it is true.
    return rows.every((row) => row.id in info.buyDic && isBoughtOut(info, row));
  }

  /** Type 0 takes all that the general view shows. */
  static getDataArr(type = 0): PushEntry[] {
    // `sortDataArr` is called without its class, which works because it does not use `this`.
    const { _dataArr, _noProcessingTypes, sortDataArr } = VQPushGiftPackData;
    const wanted = _dataArr.filter(({ info }) =>
      type === 0 ? !_noProcessingTypes.includes(info.type) : info.type === type,
    );
    return sortDataArr(wanted);
  }

  /** The one that ends first comes first. */
  static sortDataArr(entries: PushEntry[]): PushEntry[] {
    // This sorts the given array in place. `getDataArr` hands it a filtered copy, so the order of
    // `_dataArr` stays.
    return entries.sort((a, b) => a.info.eT - b.info.eT);
  }

  /** The player has seen what is on offer. */
  static noteSeen(): void {
    // This return ends a circle: the event below makes the open view refresh, and its refresh
    // calls `noteSeen` again. `_tempArr` must therefore be emptied before the event goes out.
    if (VQPushGiftPackData._tempArr.length === 0) return;
    VQPushGiftPackData._tempArr = [];
    // Just the offers held now are stored, so keys of ended offers fall out of the saved list.
    const keys = VQPushGiftPackData._dataArr.map(({ key }) => key);
    LocalUtil.setAnyLocal(SEEN_KEY, keys, DC.selfVo.username);
    VQPushGiftPackData._notify(PushChange.Arrived);
  }

  static _notify(kind: PushChange): void {
    E.ins.event(EventName.VQ_PUSH_GIFT_PACK_CHANGED, [kind]);
  }

  private static setOffers(offers: readonly PushOffer[]): void {
    const data = VQPushGiftPackData;
    const now = ServerTime.serverTime;
    for (const entry of [...data._dataArr]) {
      // Each offer that the server no longer sends is removed with its own event, before the new
      // ones are added.
      if (!offers.some(({ key }) => key === entry.key)) data._removePack(entry);
    }
    const seen = LocalUtil.getLocalList<string>(SEEN_KEY, DC.selfVo.username) ?? [];
    for (const info of offers) {
      const held = data._dataMap.get(info.key);
      if (held) {
        // The entry object stays the same, so the lists need no change. Its remaining time follows
        // the new end at the next `_update`.
        held.info = info;
        continue;
      }
      const entry = keepTime({ key: info.key, info, remainTime: 0, remainTimeStr: "" }, now);
      data._dataArr.push(entry);
      // An offer already looked at on this device does not count as new after a restart.
      if (!seen.includes(entry.key)) data._tempArr.push(entry);
      data._dataMap.set(info.key, entry);
    }
    data._notify(PushChange.Arrived);
  }

  private static drop({ key }: PushEntry): void {
    const data = VQPushGiftPackData;
    for (const list of [data._dataArr, data._tempArr]) {
      const at = list.findIndex((one) => one.key === key);
      if (at >= 0) list.splice(at, 1);
    }
    data._dataMap.delete(key);
  }
}

function keepTime(entry: PushEntry, now: number): PushEntry {
  // Never below 0: an end of 100 at time 130 gives 0, which `_update` takes as expired.
  entry.remainTime = Math.max(0, entry.info.eT - now);
  entry.remainTimeStr = DateUtil.getHMS_countdown(entry.remainTime);
  return entry;
}

declare module "../../manager/E" {
  interface Payloads {
    [EventName.VQ_PUSH_GIFT_PACK_CHANGED]: [kind: PushChange];
  }
}
