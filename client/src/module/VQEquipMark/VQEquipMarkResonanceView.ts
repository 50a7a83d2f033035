/*
 * Lists the types of mark with their resonance stages, and lets the player claim the reward of a
 * reached stage. `redraw` flattens the table into `rows`, a head for each type and the stages of
 * the unfolded one, and each row picks its kind of cell. A claim is only sent from here; the
 * answer changes the record, and the update event that this view follows draws the result.
 */
import {
  type MarkStageCell,
  type MarkTypeCell,
  UI_VQEquipMarkResonanceView,
  VQEquipMarkItem4,
  VQEquipMarkItem5,
} from "../../../res/ui/VQEquipMark";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { VQPropTbl, VQEquitmentMarkResonanceTbl } from "../../tbl";
import { markName, markSign } from "./markLooks";
import { claimableStages, stageProgress } from "./rules";
import { VQEquipMarkCtr } from "./VQEquipMarkCtr";
import { VQEquipMarkMgr } from "./VQEquipMarkMgr";
import { gradeName } from "../item/gradeName";

/** A row for each type of mark; the one that is tapped unfolds into its stages. */
export class VQEquipMarkResonanceView extends FUIBase<UI_VQEquipMarkResonanceView> {
  static override ui = UI_VQEquipMarkResonanceView;
  protected override readonly follows = [EventName.VQ_EQUIP_MARK_UPDATE];

  /**
   * The type whose stages are shown, or undefined when all are folded.
   */
  private unfolded: number | undefined;
  private rows: { stage: VQEquitmentMarkResonanceTbl; isHead: boolean }[] = [];

  /**
   * Opens at the first reward that can be claimed, or at type 1. The last match is wanted because
   * a head carries its type's first stage: when that one is due, rows 0 and 1 both match and row 1
   * is the stage itself. The comparison by identity works as `claimableStages` returns the table's
   * own rows.
   */
  override onEnable(): void {
    const due = claimableStages(DC.selfVo.keYinData).at(0);
    this.unfolded = due?.type ?? 1;
    this.redraw();
    this.ui.m_list_item.scrollToView(this.rows.findLastIndex(({ stage }) => stage === due));
  }

  protected override redraw(): void {
    const { m_list_item } = this.ui;
    const rows = (this.rows = [...VQEquitmentMarkResonanceTbl.getAllCfg()].flatMap(
      ([type, stages]) =>
        [stages[0], ...(type === this.unfolded ? stages : [])].map((stage, at) => ({
          stage,
          isHead: at === 0,
        })),
    ));
    // Closes over the rows of this redraw, so it has to be replaced together with the data; an
    // older one would choose cells by the old layout.
    m_list_item.itemProvider = (at) => (rows[at].isHead ? VQEquipMarkItem4 : VQEquipMarkItem5);
    m_list_item.setData(rows, ({ stage }, cell) =>
      "m_claim" in cell ? renderStage(stage, cell) : this.renderType(stage, cell),
    );
  }

  /**
   * The count uses the quality that the type's first stage asks for.
   */
  private renderType(
    { type, unlock_condition1: [[quality]] }: VQEquitmentMarkResonanceTbl,
    cell: MarkTypeCell,
  ): void {
    cell.m_medal.icon = markSign(type);
    cell.m_medal.m_red.visible = claimableStages(DC.selfVo.keYinData).some(
      (stage) => stage.type === type,
    );
    cell.m_title.text = markName(type);
    cell.m_count.text = VQEquipMarkMgr.ins.getAllMarkResonanceCount(type, quality).join("/");
    cell.m_state.selectedPage = type === this.unfolded ? "unfolded" : "folded";
    // Tapping the open type folds it, tapping another moves the unfolding there, so one at most is
    // open.
    cell.setClick(() => {
      this.unfolded = type === this.unfolded ? undefined : type;
      this.redraw();
    });
  }
}

function renderStage(stage: VQEquitmentMarkResonanceTbl, cell: MarkStageCell): void {
  const { keYinArr, resonanceArr } = DC.selfVo.keYinData;
  const [have, need] = stageProgress(keYinArr, stage);
  // Reached follows from the kept marks and can be lost again; claimed is remembered by stage id.
  // The stage's attributes depend on the first alone.
  const [reached, claimed] = [have >= need, resonanceArr.includes(stage.id)];
  const quality = gradeName(stage.unlock_condition1[0][0]);
  cell.m_rowBg.state = reached ? "selected" : "normal";
  // The count is capped at the need: 6 affixes for a stage of 4 read 4/4.
  cell.m_title.text = `${quality}以上 ${Math.min(have, need)}/${need} 条`;
  cell.m_prop.text = VQPropTbl.getDesc(stage.prop, "\n");
  cell.m_active.text = reached ? "已激活" : "未激活";
  cell.m_rewards.show(stage.unlock_reward, { claimed });
  cell.m_claim.show({ reached, claimed }, () => VQEquipMarkCtr.EnableResonanceC2GS(stage.id), {
    why: `还差 ${need - have} 条`,
  });
}
