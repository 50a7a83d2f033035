import { clamp } from "../../../../engine/core";
import { DC } from "../../manager/DataCenter";
import { single } from "../../single";
import { type ItemKey, type ItemPair, type VQDogPlaceTbl } from "../../tbl";
import { ServerTime } from "../../utils/ServerTime";
import { VQGuildScienceMgr } from "../VQGuildTechnology/VQGuildScienceMgr";
import { DOG_ANIMATIONS, DOG_SKELETON, type HangUpSource } from "../VQHangeUp/HangUpSource";
import { HOUR, type Privileges, privilegesSince } from "../VQHangeUp/rules";
import {
  boxesBetween,
  dogPlaceOf,
  foundBetween,
  idleSettings,
  hasMonthCard,
  idleRatesAt,
  longestIdleTime,
  quickClaimAfter,
} from "./rules";

/** The idle reward as it stands now, worked out from the player's record. Times are seconds. */
export class VQIdleRewardData implements HangUpSource {
  static get ins(): VQIdleRewardData {
    return single(VQIdleRewardData);
  }

  /** The rates are told for this time. */
  readonly unitTime1 = HOUR;

  get dogCfg(): VQDogPlaceTbl {
    return dogPlaceOf(DC.selfVo);
  }

  get boxShowId(): ItemKey {
    return this.dogCfg.boxitem[0];
  }

  /** Without what privileges add. */
  get maxOfflineTime(): number {
    return idleSettings().afkmaxtime;
  }

  get minOfflineTime(): number {
    return idleSettings().afktime;
  }

  get count1(): number {
    return Math.floor(this.getCurTime() / this.minOfflineTime);
  }

  get canReceive(): boolean {
    return this.count1 > 0;
  }

  get isMax(): boolean {
    return this.getCurTime() >= this.getMaxTime();
  }

  get haveMonthCard(): boolean {
    return hasMonthCard(DC.selfVo, ServerTime.serverTime);
  }

  /** The day's free quick claim is still there. */
  get isQuickFree(): boolean {
    const next = quickClaimAfter(DC.selfVo.opData.count, this.haveMonthCard, DC.privilegeData);
    return next !== undefined && !next.cost;
  }

  /** By which he gathers what waits; the rates for what comes next go by those of now. */
  private get privileges(): Privileges {
    const { opData, vipData } = DC.selfVo;
    return privilegesSince(opData.idleTime, ServerTime.serverTime, vipData, DC.privilegeData);
  }

  getMaxTime(): number {
    return longestIdleTime(this.privileges);
  }

  getCurTime(): number {
    const { idleTime } = DC.selfVo.opData;
    if (idleTime === 0) return 0;
    return clamp(Math.floor(ServerTime.serverTime) - idleTime, 0, this.getMaxTime());
  }

  getTimePec(): number {
    return this.getCurTime() / this.getMaxTime();
  }

  /** What a claim would bring now. */
  getWaiting(): ItemPair[] {
    const from = DC.selfVo.opData.idleTime;
    const to = from + this.getCurTime();
    return [
      ...foundBetween(from, to, this.getReward(this.privileges)),
      ...boxesBetween(from, to, this.dogCfg),
    ];
  }

  getSKName(): string {
    return DOG_SKELETON;
  }

  getAni() {
    return DOG_ANIMATIONS;
  }

  getSpeed(): number {
    return HOUR / this.unitTime1;
  }

  getReward(privileges: Privileges = DC.privilegeData, place = this.dogCfg): ItemPair[] {
    return idleRatesAt(place, privileges, VQGuildScienceMgr.ins.idleRaises);
  }
}
