import type { PowerChange } from "../../../message/commands";
import type { BagDataGS2C } from "../../../message/game/BagMsg";
import { UserDataGS2C } from "../../../message/game/UserDataGS2C";
import { game } from "../../game";
import { FloatEffect } from "../../module/floatText/FloatEffect";
import { type AttrMap, type AttrPair, VQPlayerLevelTbl } from "../../tbl";
import { E } from "../E";
import { EventName } from "../EventName";
import { DC } from "./DC";

/** The record of the player at this client, which its class tells from another player's. */
export class UserDataVo extends UserDataGS2C {}

/** The first subject of the data centre: the player record, and what it answers by itself. */
export abstract class PlayerRecord {
  static get userData(): UserDataVo {
    return DC.selfVo;
  }

  static get bagData(): BagDataGS2C {
    return DC.selfVo.bagData;
  }

  static getExploreEventShopExp(exploreMapId: number): number {
    const maps = DC.selfVo.exploreMapUserData.exploreMapList;
    return maps.find((map) => map.exploreMapId === exploreMapId)?.shopBuyScore ?? 0;
  }

  /** One object for the whole run: messages are copied into it. */
  readonly selfVo = new UserDataVo();
  /** Off while a view shows a gain of power in its own way. */
  isShowPowerChange = true;
  /** Searches made with the guild world's radar. */
  radarCount = 0;

  /** Each subject adds its listeners, after those of the subjects before it. */
  init(): void {}

  isCreatedPlayer(): boolean {
    return this.selfVo.create_time > 0;
  }

  getShipGrade(): number {
    return this.selfVo.shipGrade;
  }

  /** Whether the title holds the role grade back. */
  isLvLimit(): boolean {
    const limit = VQPlayerLevelTbl.getCfg(this.selfVo.cLv)?.rolelv_limit ?? 0;
    return limit > 0 && this.selfVo.shipGrade >= limit;
  }

  getHeroPower(): number {
    return this.selfVo.combatPower;
  }

  /**
   * The power that attributes add to all that this player has: the first points of some are worth
   * nothing. `map` is the same in the server's form.
   */
  getPower(props: readonly AttrPair[], map?: AttrMap): number {
    const power = (attributes: AttrMap) =>
      game.EquipMgr?.ins.getPower(this.selfVo, attributes) ?? 0;
    const sum = { ...this.selfVo.propFight1 };
    const more = map ? Object.entries(map) : props;
    for (const [key, value] of more) sum[key] = (sum[key] ?? 0) + value;
    return power(sum) - power(this.selfVo.propFight1);
  }

  onCombatChag({ oldPower, newPower }: PowerChange, force = false): void {
    this.selfVo.combatPower = newPower;
    if (newPower === oldPower) return;
    E.ins.event(EventName.VQ_COMBAT_POWER_CHANGED, [oldPower, newPower]);
    if (!force && !this.isShowPowerChange) return;
    FloatEffect.upPower(newPower - oldPower);
  }
}

declare module "../E" {
  interface Payloads {
    [EventName.VQ_COMBAT_POWER_CHANGED]: [oldPower: number, newPower: number];
  }
}
