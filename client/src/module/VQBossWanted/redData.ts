/*
 * Turns the state of a boss list into a reddot. `bossDue` gives nothing without chances; otherwise
 * it searches the rows from the end, so their order decides which boss wins. Both classes ask only
 * whether there is such a boss, so the count is a yes or no, not the number of chances.
 */
import { FunctionOpenType } from "../../../message/enums";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { VQBossTowerMgr } from "../VQBossTower/VQBossTowerMgr";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotData } from "../VQReddot/VQReddotData";
import type { BossListMgr } from "./BossListMgr";
import type { BossRow } from "./rules";
import { VQBossWantedMgr } from "./VQBossWantedMgr";

/** Whom one of the day's chances is for: the last boss that he can sweep or beat. */
export const bossDue = (mode: BossListMgr): BossRow | undefined =>
  mode.chances > 0
    ? mode.list
        .rows()
        .findLast(
          (row) => mode.isOpen(row) && (mode.isBeaten(row) || DC.selfVo.combatPower >= row.power),
        )
    : undefined;

export class VQBossWantedRedData extends VQReddotData {
  protected override readonly gate = FunctionOpenType.BossWanted;
  /**
   * `bossDue` compares `combatPower` with a row's power, so a change of power alone can light or
   * clear the dot.
   */
  protected override readonly triggers = [
    EventName.VQ_BOSS_WANTED_DATA_CHANGED,
    EventName.VQ_COMBAT_POWER_CHANGED,
    EventName.VQ_PLAYER_LV_DATA_CHANGE,
  ];
  protected override readonly countsLater = true;

  override realRefresh(): void {
    this.setCount(VQReddotConst.bossWantedChance, bossDue(VQBossWantedMgr.ins) !== undefined);
  }
}

export class VQBossTowerRedData extends VQBossWantedRedData {
  /**
   * Replaces the inherited list as a whole, which is why the two player events stand here again.
   */
  protected override readonly triggers = [
    EventName.VQ_BOSS_TOWER_DATA_CHANGED,
    EventName.VQ_COMBAT_POWER_CHANGED,
    EventName.VQ_PLAYER_LV_DATA_CHANGE,
  ];

  override realRefresh(): void {
    this.setCount(VQReddotConst.bossTower, bossDue(VQBossTowerMgr.ins) !== undefined);
  }
}
