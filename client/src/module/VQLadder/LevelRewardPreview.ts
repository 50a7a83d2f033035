/*
 * Shows a reward still ahead: its box, the level that earns it, the number of levels left and its
 * contents, closing at once if the id has no row.
 */
import { UI_LevelRewardPreview } from "../../../res/ui/VQLevelLayerView";
import { DC } from "../../manager/DataCenter";
import { FUIBase } from "../../manager/FGUI";
import { VQMainLevelExtraRewardTbl, VQMainLevelTbl, VQMainTowerTbl } from "../../tbl";
import { getCommonBoxIcon } from "../../utils/VQViewUtils";
import { pairsOf } from "./rules";
import { BOX_RANK } from "./rungs";
import { VQLevelLayerCtr } from "./VQLevelLayerCtr";

/** An extra reward that is not reached yet. */
export class LevelRewardPreview extends FUIBase<UI_LevelRewardPreview> {
  static override ui = UI_LevelRewardPreview;

  private row: VQMainLevelExtraRewardTbl | undefined;

  /** A main level's id, or the row of a tower's reward. */
  override onEnable(reward: number | VQMainLevelExtraRewardTbl): void {
    this.row = typeof reward === "number" ? VQMainLevelExtraRewardTbl.getCfg(reward) : reward;
    this.redraw();
  }

  protected override redraw(): void {
    const { ui, row } = this;
    if (!row) return this.close();
    const { task_id: id, landtype, landlayer } = row;
    const level = landtype ? VQMainTowerTbl.getCfg(id) : VQMainLevelTbl.getCfg(id);
    // A set `landtype` means a tower, where a land without a record counts as 0 layers.
    // `mainLevelId` is the level to fight next, so one is taken off: goal 20 without a `landlayer`
    // and `mainLevelId` 18 leave 20 - 17 = 3.
    const cleared = landtype
      ? (VQLevelLayerCtr.ins.getInfoByLand(landtype)?.layer ?? 0)
      : DC.selfVo.playerData.mainLevelId - 1;
    ui.m_box.url = getCommonBoxIcon(BOX_RANK, false);
    ui.m_goal.setVars({ name: level?.name ?? "" });
    ui.m_steps.setVars({ count: (landlayer ?? id) - cleared });
    ui.m_list.show(pairsOf(row));
  }
}
