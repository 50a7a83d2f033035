/*
 * Keeps where the player stands in the pack chain as two numbers, `run` and `taken`, and derives
 * the rest from them on each read. An `endlessGiftData` answer fills both and raises the change
 * event. `claim` sends a pack's id; its answer only brings the inventory up to date and raises the
 * receive event, so `taken` moves with the next `endlessGiftData` alone.
 */
import type { Granted } from "../../../loginmodule/manager/GameSocketManager";
import { eCmdType } from "../../../message/commands";
import { fromJson } from "../../../message/json";
import { ask } from "../../manager/ask";
import { DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { single } from "../../single";
import type { VQEndlessgiftTbl } from "../../tbl";
import { DateUtil } from "../../utils/DateUitl";
import { CHAIN_DAYS, endlessPacks, type EndlessState, endlessState } from "./rules";

export interface EndlessEntry {
  cfg: VQEndlessgiftTbl;
  state: EndlessState;
}

/** The chain of packs: which one lies out, and how far the player is. */
export class VQEndlessGiftMgr {
  static get ins(): VQEndlessGiftMgr {
    return single(VQEndlessGiftMgr);
  }

  private run = 0;
  private taken = 0;

  constructor() {
    GSMIns.onGranted(eCmdType.endlessGiftData, this, ({ value2: [, run, taken] }) => {
      Object.assign(this, { run, taken });
      E.ins.event(EventName.VQ_ENDLESS_GIFT_DATA_CHANGED);
    }).onGranted(eCmdType.endlessGift, this, this.onClaimed);
  }

  /** When the chain is taken away, in server seconds. */
  get endTime(): number {
    // A `run` of 0 means no chain, and 0 comes back; a run of 8 gives the time of day 8 + 7 = 15.
    return this.run && DateUtil.getKFDaysTime(this.run + CHAIN_DAYS);
  }

  get entries(): EndlessEntry[] {
    return endlessPacks(this.run).map((cfg, at) => ({
      cfg,
      state: DC.selfVo.cLv < cfg.level ? 0 : endlessState(at, this.taken),
    }));
  }

  claim(id: number): void {
    ask(this, eCmdType.endlessGift, { value: [id] });
  }

  private onClaimed({ value1: [, inv] }: Granted<eCmdType.endlessGift>): void {
    DC.onInventoryData(fromJson(inv));
    E.ins.event(EventName.VQ_RECEIVE_ENDLESS_GIFT);
  }
}
