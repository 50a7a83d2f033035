/*
 * Keeps the client's record of the idle lines in step with the server and books what they yield.
 * Requests go out through `askRecord`; the answers come back to handlers that the constructor
 * registers. A handler first copies the lines into `DC.selfVo.idleUserData`, then books any gains,
 * and announces the change last, so that listeners read finished data.
 */
import { eCmdType, fromJson } from "../../../message/commands";
import { enumInvZ7Z8Str, PopupType } from "../../../message/enums";
import {
  IdleActivateC2GS,
  type IdleItem,
  IdleLevelUpC2GS,
  IdleLevelUpGS2C,
  IdleOpenGS2C,
  IdleRewardTakenC2GS,
  IdleRewardTakenGS2C,
  IdleUserData,
} from "../../../message/game/IdleMsg";
import { InventoryAddGS2C } from "../../../message/game/Inventory";
import { askRecord } from "../../manager/ask";
import { DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { GROWTH_SOUND, SoundUtils } from "../../manager/SoundUtils";
import { single } from "../../single";
import { ServerTime } from "../../utils/ServerTime";
import { HOUR } from "../VQHangeUp/rules";
import { ALL_CAVES, FIRST_CAMP_LINE } from "./rules";
import { VQHangUpCaveData } from "./VQHangUpCaveData";
import type { VQHangUpCaveItemData } from "./VQHangUpCaveItemData";

/** The kind of the experience camp's lines; the cave's is `ALL_CAVES`. */
export const CAMP = 1;

/** The idle lines of the cave and the experience camp. */
export class VQHangUpCaveCtr {
  static get ins(): VQHangUpCaveCtr {
    return single(VQHangUpCaveCtr);
  }

  readonly data = new VQHangUpCaveData();

  /**
   * Nothing is heard before the first use of `ins`, since the handlers are registered only here.
   */
  constructor() {
    GSMIns.onRecord(IdleRewardTakenGS2C, this, this.onIdleRewardTakenGS2C)
      .onRecord(IdleOpenGS2C, this, this.onIdleOpenGS2C)
      .onRecord(IdleUserData, this, this.onIdleUserData)
      .onRecord(IdleLevelUpGS2C, this, this.onIdleLevelUpGS2C)
      .onGranted(eCmdType.campFast, this, ({ value1: [, inv] }) => {
        // The gain arrives as JSON text in the second value; if parsing yields null, an empty gain
        // is booked.
        const gain = new InventoryAddGS2C().copydata(fromJson(inv) ?? {});
        DC.addInventoryToC(gain);
        DC.floatInv2(gain);
      });
  }

  /** How full the first producing line is, from 0 to 1. */
  getIdleProgress(idleReward: number): number {
    const line = this.linesOf(idleReward).find(({ info }) => info?.lastTime);
    if (!line) return 0;
    const { spawnPerHour, maxNum } = line.getIdleSpawnPerHourAndMaxNum();
    // With 60 an hour and a maximum of 100, half an hour gives 30 / 100, so 0.3; three hours would
    // give 180, which is cut to 100, so 1. A maximum of 0 gives 0 and avoids the division.
    return maxNum > 0 ? Math.min((elapsedOf(line) * spawnPerHour) / HOUR, maxNum) / maxNum : 0;
  }

  /** Whether a line has something to give, and has been producing for `seconds` at least. */
  canIdleRewardTaken(idleReward: number, seconds = 0): boolean {
    // One and the same line must meet all three conditions. A line without `lastTime` is not
    // producing and is passed over.
    return this.linesOf(idleReward).some(
      (line) => line.info?.lastTime && elapsedOf(line) >= seconds && line.waiting > 0,
    );
  }

  IdleRewardTakenC2GS(idleReward: number): void {
    askRecord(this, IdleRewardTakenC2GS.with({ idleReward }), { answer: IdleRewardTakenGS2C });
  }

  IdleActivateC2GS(idleId: number): void {
    // Answered with the same record as `onIdleOpenGS2C` handles, so a newly activated line enters
    // the list there.
    askRecord(this, IdleActivateC2GS.with({ idleId }), { answer: IdleOpenGS2C });
  }

  IdleLevelUpC2GS(idleId: number): void {
    askRecord(this, IdleLevelUpC2GS.with({ idleId }), { answer: IdleLevelUpGS2C });
  }

  onIdleRewardTakenGS2C({ idleList, itemList }: IdleRewardTakenGS2C): void {
    this.copyIdleList(idleList);
    const fromCaves = new InventoryAddGS2C();
    itemList.forEach((inv, at) => {
      // Gains and lines belong together by position. A gain without a line counts as 0 and so as
      // one of the cave's.
      const isCamp = (idleList[at]?.idleId ?? 0) >= FIRST_CAMP_LINE;
      // Set before the gain is booked and floated, so that both calls see the mark.
      if (isCamp) inv.z7z8Str = enumInvZ7Z8Str.floatingText;
      DC.addInventoryToC(inv);
      if (isCamp) DC.floatInv2(inv);
      else fromCaves.addInv(inv);
    });
    // One window for all the cave's lines.
    if (idleList.some(({ idleId }) => idleId < FIRST_CAMP_LINE))
      E.ins.event(EventName.START_POPUP, [PopupType.Settlement, fromCaves]);
    this.tell();
  }

  /**
   * Merges by `idleId`: a known line is updated in place, so references to it stay good, and an
   * unknown one is added. Lines that the answer doesn't name stay as they were.
   */
  copyIdleList(idleList: readonly IdleItem[]): void {
    const held = DC.selfVo.idleUserData.idleList;
    for (const line of idleList) {
      const own = held.find(({ idleId }) => idleId === line.idleId);
      if (own) own.copydata(line);
      else held.push(line.copyOne());
    }
  }

  private onIdleOpenGS2C({ idleList }: IdleOpenGS2C): void {
    this.copyIdleList(idleList);
    this.tell();
  }

  private onIdleUserData(record: IdleUserData): void {
    DC.selfVo.idleUserData.copydata(record);
    this.tell();
  }

  private onIdleLevelUpGS2C({ idleList, inv }: IdleLevelUpGS2C): void {
    this.copyIdleList(idleList);
    SoundUtils.ins.playSoundById(GROWTH_SOUND);
    for (const delta of inv) {
      DC.addInventoryToC(delta);
      DC.floatInv2(delta);
    }
    this.tell();
  }

  private linesOf(idleReward: number): VQHangUpCaveItemData[] {
    // Any kind other than `ALL_CAVES` yields the camp's lines.
    return idleReward === ALL_CAVES ? this.data.getArrCave() : this.data.getArrIdle();
  }

  private tell(): void {
    E.ins.event(EventName.VQ_HANGUP_CAVE_DATA_CHANGE);
  }
}

function elapsedOf({ info }: VQHangUpCaveItemData): number {
  // Never negative, even if `lastTime` lies ahead of the clock. Without a `lastTime` the result
  // would be the whole server time, so callers check for one first.
  return Math.max(0, ServerTime.serverTime - (info?.lastTime ?? 0));
}
