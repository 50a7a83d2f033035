import { timer } from "../../../../../engine/core";
import { type eTeamtype, FightEndCode, FightStep } from "../../../../message/enums";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { single } from "../../../single";
import { FloatEffect } from "../../floatText/FloatEffect";
import { checkCanFight, makeWay } from "../fightFlow";
import type { ServerFight } from "./ServerFight";

export enum FightNextFlags {
  None = 0,
  InheritProgress = 1,
}

/** Runs the fights that the server computes: one on screen, and one of each other kind behind it. */
export class VQServerCombatMgr2 {
  static get ins(): VQServerCombatMgr2 {
    return single(VQServerCombatMgr2);
  }

  private readonly fights = new Map<eTeamtype, ServerFight>();

  isFighting(type: eTeamtype): boolean {
    return this.fights.has(type);
  }

  /** A fight of any kind goes on behind the screen, where the player has sent it. */
  get isBackFighting(): boolean {
    return this.running.some((fight) => !fight.isOnScreen && fight.isActiveOpen);
  }

  get running(): ServerFight[] {
    return [...this.fights.values()];
  }

  /**
   * Answers whether it is asked for. `VQ_FIGHT_OVER` follows either way; beside a running fight of its
   * kind, it is that fight's. One that runs in the background comes back to the screen.
   */
  begin(fight: ServerFight): boolean {
    const running = this.fights.get(fight.type);
    if (running) {
      // A second tap needs no word, but he sees nothing of one under his windows.
      const isSeen = running.isActiveOpen || !fight.isActiveOpen;
      if (running.isOnScreen && isSeen) return false;
      const isSame = running.cfgID === fight.cfgID && running.guid === fight.guid;
      if (isSame && fight.isOnScreen && this.watch(fight.type)) return true;
      FloatEffect.upItems("战斗还在进行，等它打完吧");
      return false;
    }
    if (fight.isOnScreen && !makeWay()) {
      const outcome = [fight.type, FightEndCode.Cancel, false] as const;
      timer.callLater(fight, () => E.ins.event(EventName.VQ_FIGHT_OVER, [...outcome]));
      return false;
    }
    this.fights.set(fight.type, fight);
    fight.start(FightStep.Open);
    return true;
  }

  /** Puts a fight in the place of the running one of its kind. */
  next(fight: ServerFight, flags = FightNextFlags.None): void {
    const old = this.fights.get(fight.type);
    const inherits = old !== undefined && (flags & FightNextFlags.InheritProgress) !== 0;
    if (inherits) fight.inherit(old.reached);
    this.fights.set(fight.type, fight);
    old?.abandon();
    fight.start(inherits ? FightStep.TakeOver : FightStep.Open);
  }

  /** Brings a fight from the background to the screen, if it can come. */
  watch(type: eTeamtype): boolean {
    const fight = checkCanFight() ? this.fights.get(type)?.onScreen() : undefined;
    if (fight) this.next(fight, FightNextFlags.InheritProgress);
    return fight !== undefined;
  }

  /** For a fight that is over. */
  release(fight: ServerFight): void {
    if (this.fights.get(fight.type) === fight) this.fights.delete(fight.type);
  }
}
