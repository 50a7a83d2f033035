/*
 * Counts the claimable levels of three pass types and gives each count to its red dot. Each
 * refresh counts afresh from the player's own pass data, using the claim rule in rules.ts.
 */
import { enumBPType } from "../../../message/enums";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { VQBattlePassHelper } from "../../tbl";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotData } from "../VQReddot/VQReddotData";
import { claimableKind } from "./rules";

const LEAVES: [enumBPType, string | undefined][] = [
  [enumBPType.loginDay, VQReddotConst.battlePassLoginDay],
  [enumBPType.career, VQReddotConst.battlePassTanBao],
  [enumBPType.lottery3, VQReddotConst.battlePassXunBao],
];

/** A level of a pass that can be claimed. */
export class VQBattlePassRedData extends VQReddotData {
  protected override readonly triggers = [EventName.VQ_BATTLE_PASS_DATA_CHANGED];
  protected override readonly countsLater = true;

  override realRefresh(): void {
    for (const [type, leaf] of LEAVES) {
      const pass = DC.selfVo.bpData.getBPByType(type)?.[0];
      // A player without this pass gets no rows, so the leaf is set to 0 and keeps no old count.
      const rows = pass ? VQBattlePassHelper.getCfgArr(type, pass.group) : [];
      // A level with both tracks due counts once, since claimableKind then gives All.
      const due = rows.filter((row) => pass && claimableKind(pass, row) !== undefined);
      if (leaf) this.setCount(leaf, due.length);
    }
  }
}
