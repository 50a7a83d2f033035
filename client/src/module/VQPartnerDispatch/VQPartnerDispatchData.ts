/*
 * Keeps the list of errands with their present state and answers who is free to be sent. The
 * entries live in one shared Errands object, which listens for changes and has build make the list
 * anew from the player's data. In between, a timer calls update once a second, which moves states
 * on as time passes and sends an event if one changed. A server answer to an errand request first
 * replaces the data and then sends the refresh event that leads to build.
 */
import { timer } from "../../../../engine";
import type { Granted } from "../../../loginmodule/manager/GameSocketManager";
import { eCmdType, fromJson } from "../../../message/commands";
import { ErrandAction } from "../../../message/enums";
import {
  ExplorationTaskData,
  type OneETData,
  type OneFLData,
} from "../../../message/vq/VQPartnerMsg";
import { DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { single } from "../../single";
import {
  VQEtaskfreshTbl,
  VQExplorationTaskTbl,
  VQFriendshipLedgerTbl,
  VQPlayerLevelTbl,
} from "../../tbl";
import { ServerTime } from "../../utils/ServerTime";
import { FloatEffect } from "../floatText/FloatEffect";
import { batchBar, ErrandState, errandState, goesOn, whyNobody } from "./rules";
import { chooseTeam } from "./rules/success";

const UPDATE_MS = 1000;

/**
 * The first two fields are the server's record and its row in the sheet. The others are derived
 * from them by refreshOne, and update keeps state and remaining time current.
 */
export interface ErrandEntry {
  one: OneETData;
  cfg: VQExplorationTaskTbl;
  state: ErrandState;
  canDispatch: boolean;
  /** Seconds, while somebody is out. */
  remainTime: number;
}

export interface PartnerEntry {
  cfg: VQFriendshipLedgerTbl;
  one: OneFLData;
  dispatched: boolean;
}

/** The errands as they stand now, and who can be sent. */
export class VQPartnerDispatchData {
  static get dataArr(): readonly ErrandEntry[] {
    return single(Errands).entries;
  }

  /** Those that the player's title lets him see. */
  static get onBoard(): readonly ErrandEntry[] {
    // The smaller limit decides: with 7 places and a title that opens 4, the first 4 entries are
    // shown.
    const places = VQPlayerLevelTbl.maxTaskNum + VQPlayerLevelTbl.getAddNum();
    const open = Math.min(places, VQPlayerLevelTbl.getETaskByClv());
    return VQPartnerDispatchData.dataArr.slice(0, open);
  }

  /** Why there is no new batch now; empty when there is. */
  static get batchBar(): string {
    return batchBar(VQPartnerDispatchData.dataArr.map(({ state }) => state));
  }

  /** Of the next batch, in jade. */
  static get refreshPrice(): number {
    const { dayNum } = DC.selfVo.vq_ETData;
    // With freeNum at 3, a dayNum of 2 is still free, while 3 pays the cost of the row for 4. A
    // missing row costs nothing.
    if (dayNum < VQEtaskfreshTbl.freeNum) return 0;
    return VQEtaskfreshTbl.getCfgMax(dayNum + 1)?.cost ?? 0;
  }

  /** Somebody is at home and has nothing to do, and new errands cost nothing. */
  static get wantsNewBatch(): boolean {
    const { onBoard, refreshPrice } = VQPartnerDispatchData;
    // At least one errand on the board must have been claimed, and none may be left that can be
    // sent out or is waiting to be claimed.
    return (
      refreshPrice === 0 &&
      onBoard.some(({ state }) => state === ErrandState.IsGetReward) &&
      !onBoard.some(({ state, canDispatch }) => canDispatch || state === ErrandState.Completed) &&
      VQPartnerDispatchData.getUnlockAndNotDispatchedPartnerArr().length > 0
    );
  }

  /**
   * Creating the shared object is all that is needed, as its constructor sets up the listeners and
   * the timer.
   */
  static init(): void {
    single(Errands);
  }

  static getDataByIndex(index: number): ErrandEntry | undefined {
    return VQPartnerDispatchData.dataArr[index];
  }

  /** Builds the entries anew. An errand that the sheet no longer has gives none. */
  static build(): void {
    single(Errands).entries = Object.values(DC.selfVo.vq_ETData.oneDic).flatMap((one) => {
      const cfg = VQExplorationTaskTbl.getCfg(one.id);
      if (!cfg) return [];
      // The zeros only complete the shape; refreshOne puts in the real values before the entry
      // joins the list.
      const entry = { one, cfg, state: 0, canDispatch: false, remainTime: 0 };
      VQPartnerDispatchData.refreshOne(entry);
      return entry;
    });
  }

  static refreshOne(entry: ErrandEntry, now = ServerTime.serverTime): void {
    const { one, cfg } = entry;
    // The state must be set first, since canDispatch depends on it: an errand not yet sent, for
    // which at least one free partner goes on it.
    entry.state = errandState(one, now);
    entry.canDispatch =
      entry.state === ErrandState.NotDispatch &&
      VQPartnerDispatchData.getUnlockAndNotDispatchedPartnerArr().some((partner) =>
        goesOn(cfg, partner.cfg.id, DC.selfVo.flData.dic),
      );
    if (entry.state === ErrandState.Dispatching) entry.remainTime = one.eT - now;
  }

  /** Tells once of all that have come home since. */
  static update(now = ServerTime.serverTime): void {
    let hasChanged = false;
    for (const entry of VQPartnerDispatchData.dataArr) {
      const state = errandState(entry.one, now);
      // The comparison has to come before the new state is stored on the next line, or no change
      // would be seen. The event goes out after the loop, when all entries are up to date.
      hasChanged ||= state !== entry.state;
      entry.state = state;
      if (state === ErrandState.Dispatching) entry.remainTime = entry.one.eT - now;
    }
    if (hasChanged) E.ins.event(EventName.VQ_PARTNER_DISPATCH_ONE_DATA_CHANGED);
  }

  /** Those at home come first, and the higher grade of each group. */
  static getUnlockPartnerArr(): PartnerEntry[] {
    const { dic } = DC.selfVo.flData;
    const away = idsAway();
    // Goes by the ledger and leaves out partners that the player does not have. Home with type 2,
    // away with type 5 and home with type 4 come out as 4, 2, 5.
    return VQFriendshipLedgerTbl.getAllCfg()
      .flatMap((cfg): PartnerEntry[] => {
        const one = dic[cfg.id];
        return one ? [{ cfg, one, dispatched: away.has(cfg.id) }] : [];
      })
      .sort((a, b) => Number(a.dispatched) - Number(b.dispatched) || b.cfg.type - a.cfg.type);
  }

  /**
   * Like getUnlockPartnerArr, but without those who are away and without sorting.
   */
  static getUnlockAndNotDispatchedPartnerArr(): PartnerEntry[] {
    const away = idsAway();
    return Object.entries(DC.selfVo.flData.dic).flatMap(([id, one]) => {
      const cfg = VQFriendshipLedgerTbl.getCfg(Number(id));
      return cfg && !away.has(cfg.id) ? [{ cfg, one, dispatched: false }] : [];
    });
  }

  static whyNobody(cfg: VQExplorationTaskTbl): string | undefined {
    return whyNobody(cfg, DC.selfVo.flData.dic, idsAway());
  }

  /** Who goes, unless the player chooses others. */
  static bestTeam(cfg: VQExplorationTaskTbl): number[] {
    // The choice is made only among partners who are free and who go on this errand.
    const { dic } = DC.selfVo.flData;
    const free = VQPartnerDispatchData.getUnlockAndNotDispatchedPartnerArr()
      .map((partner) => partner.cfg.id)
      .filter((id) => goesOn(cfg, id, dic));
    return chooseTeam(cfg, free, dic);
  }
}

/**
 * Goes by the lists of the errands and not by their state: a partner counts as away for as long as
 * an errand names them, even when its time is over.
 */
const idsAway = (): Set<number> =>
  new Set(Object.values(DC.selfVo.vq_ETData.oneDic).flatMap(({ fArr }) => fArr));

class Errands {
  entries: ErrandEntry[] = [];

  constructor() {
    // Can be passed on as a bare function because build calls its class by name. As a listener it
    // gets this object as its this, not the class.
    const { build } = VQPartnerDispatchData;
    GSMIns.onGranted(eCmdType.explorationTask1, this, this.onErrand);
    E.ins
      .on(EventName.INIT_SELFSETOVER, this, build)
      .on(EventName.VQ_PARTNER_DISPATCH_LIST_REFRESH, this, build)
      .on(EventName.VQ_FRIENDSHIP_DATA, this, build);
    timer.loop(UPDATE_MS, this, () => VQPartnerDispatchData.update());
  }

  private onErrand({ value1, value2 }: Granted<eCmdType.explorationTask1>): void {
    // The first element of both values is skipped. The inventory may be missing, the errands may
    // not.
    const [, errands, inv] = value1;
    const [, action, outcome] = value2;
    // The data is replaced before the refresh event at the end, because build reads it from there.
    DC.selfVo.vq_ETData = new ExplorationTaskData().copydata(fromJson(errands)!);
    // A claim hands its inventory to onInventoryData, any other action to addInventoryToC. An
    // outcome of 0 on a claim also tells the player that only half was brought home.
    if (action === ErrandAction.Claim) {
      if (outcome === 0) FloatEffect.upItems("没全办成，带回来一半");
      if (inv) DC.onInventoryData(fromJson(inv));
    } else if (inv) DC.addInventoryToC(fromJson(inv));
    E.ins.event(EventName.VQ_PARTNER_DISPATCH_LIST_REFRESH);
  }
}
