/*
 * Models a board event in which a monster is fought: its strength, whether the auto traveller may
 * go on, and where the next step leads. The attributes come from foeOf, scaled by the record's
 * val, so the view and canKill judge by the same numbers. The reward held on the object decides
 * between DONE and END, so it has to be in place before nextStatusCode is asked.
 */
import type { DisplayNode, Skeleton } from "../../../../engine";
import { EnumTravelEventStatus, EnumTravelEventStatusDetail } from "../../../message/enums";
import { DC } from "../../manager/DataCenter";
import { type AttrPair, type ItemPair, TurnBaseMonTbl, VQMonsterTbl, VQSkinTbl } from "../../tbl";
import { showSK } from "../../utils/VQViewUtils/skeletons";
import { VQResUrlEm } from "../../VQDefines";
import { foeOf, propsAt } from "./rules";
import { TravelEventData } from "./TravelEventData";

const { ING_0, DONE, END } = EnumTravelEventStatusDetail;

/** One attribute of the monster as the event's view shows it. */
export interface MonsterProp {
  name: string;
  current: number;
}

/** Somebody stands in the way. */
export class TravelEventBattleData extends TravelEventData {
  get monsterbl(): TurnBaseMonTbl | undefined {
    return TurnBaseMonTbl.getCfg(this.tbl.monster ?? 0);
  }

  /** Health, attack, speed; none without a monster. */
  get monsterProps(): MonsterProp[] {
    if (!this.monsterbl) return [];
    const { HPC, ATT, HPD } = foeOf(this.data);
    return [
      { name: "体力", current: HPC },
      { name: "力气", current: ATT },
      { name: "速度", current: HPD },
    ];
  }

  override canAuto(): boolean {
    if (this.getStatus() >= EnumTravelEventStatus.DONE) return true;
    return this.hasPower() && this.canKill();
  }

  /** The dog is faster, and one blow is enough. */
  canKill(): boolean {
    // Relies on the order of monsterProps: health first, speed third. Without a monster the list
    // is empty and the answer is no.
    const [health, , speed] = this.monsterProps;
    if (!health) return false;
    const { maxSpeed, maxATT } = DC.selfVo.travelData;
    // Both comparisons are strict: attack 300 against health 300 does not count.
    return maxSpeed > speed.current && maxATT > health.current;
  }

  override nextStatusCode(): EnumTravelEventStatusDetail {
    if (this.status_code < ING_0) return ING_0;
    const ofRow = this.tbl.reward ?? [];
    // A row reward with "del" in a key is taken over here, so asking for the next status can
    // change the event.
    if (this.reward.length === 0 && ofRow.some(([key]) => String(key).includes("del")))
      this.reward = ofRow as ItemPair[];
    return this.reward.length > 0 ? DONE : END;
  }

  override recallReward(): void {
    if (this.status_code >= ING_0) this.reward = (this.tbl.reward ?? []) as ItemPair[];
  }

  getProps(isBase = true): AttrPair[] {
    const props = this.monsterbl?.prop ?? [];
    // With val 15000 a value of 200 becomes 200 * 15000 / 10000 = 300; otherwise the row's list
    // comes unscaled and unfiltered.
    return isBase ? propsAt(props, this.data.val) : props;
  }

  /** Puts the monster, at rest, into the loader. */
  getIcon(loader: DisplayNode): void {
    void this.loadSkin(loader);
  }

  private async loadSkin(loader: DisplayNode): Promise<Skeleton | undefined> {
    const monster = VQMonsterTbl.getCfg(this.monsterbl?.monster ?? 0);
    const skin = monster && VQSkinTbl.getCfg(monster.skin);
    if (!skin) return undefined;
    const options = { scale: this.tbl.icon_rate, aniName: "idle" };
    return showSK(VQResUrlEm.skillBaseUrl + skin.res, loader, options);
  }
}
