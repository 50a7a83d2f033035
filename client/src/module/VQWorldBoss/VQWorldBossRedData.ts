/*
 * Keeps the world boss's red dot at the number of attempts left, free or bought, and at 0 while
 * the table has no row.
 */
import { FunctionOpenType } from "../../../message/enums";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { VQWorldBossTbl } from "../../tbl";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotData } from "../VQReddot/VQReddotData";
import { attemptsLeft } from "./rules";

/** Calls while an attempt is left. */
export class VQWorldBossRedData extends VQReddotData {
  protected override readonly gate = FunctionOpenType.WorldBoss;
  /**
   * Purchases and quick fights both raise this once the record is written, so the count is taken
   * from the new day.
   */
  protected override readonly triggers = [EventName.VQ_WORLD_BOSS_UPDATE];

  override realRefresh(): void {
    const row = VQWorldBossTbl.getCfg();
    const left = row ? attemptsLeft(row, DC.selfVo.userWorldBossData) : 0;
    this.setCount(VQReddotConst.exploreMainBossWorldBoss, left);
  }
}
