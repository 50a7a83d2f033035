/*
 * Lists the rewards for many draws with the player's progress and lets him claim the one whose
 * turn it is. Opening it stores the lottery type, which each redraw uses to find the rows and the
 * record. A claim goes out as a draw of its own kind, and the changed data bring the redraw.
 */
import { UI_VQPetLotteryScoreView } from "../../../res/ui/VQTreasureLottery";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { VQExtrarewardTbl, VQGachaGeneralTbl } from "../../tbl";
import { GachaMgr } from "../VQGacha/GachaMgr";
import { DrawKind } from "../VQGacha/rules";

/** The rewards for many draws; they are claimed in their order. Its argument is the lottery type. */
export class VQPetLotteryScoreView extends FUIBase<UI_VQPetLotteryScoreView> {
  static override ui = UI_VQPetLotteryScoreView;

  protected override readonly follows = [EventName.DISCOVER_TREASURE_DATA_CHANGE];

  private type = 0;

  override onEnable(type: number): void {
    this.type = type;
    this.redraw();
  }

  protected override redraw(): void {
    const rows = VQExtrarewardTbl.getCfgAll(this.type) ?? [];
    const held = DC.selfVo.lotteryData.getOne(this.type)?.[0];
    // The rewards run in rounds: with 5 rows an erLun of 7 makes row 2 the next, and rows 0 and 1
    // are claimed. The 1 keeps an empty table from dividing by zero.
    const [count, next] = [held?.erCount ?? 0, (held?.erLun ?? 0) % (rows.length || 1)];
    this.ui.m_count.text = `已经招了${count}次`;
    this.ui.m_list.setData(rows, (row, cell, index) => {
      cell.m_title.text = `招灵${row.val}次`;
      cell.m_bar.set({ max: row.val, value: Math.min(count, row.val) });
      cell.m_rewards.show(row.reward, { claimed: index < next });
      cell.m_state.selectedPage = index < next ? "claimed" : index === next ? "next" : "later";
      const isReached = count >= row.val;
      cell.m_claim.show(
        { reached: index === next && isReached, claimed: index < next },
        () => this.claim(row),
        isReached
          ? { titles: { waiting: "领取" }, why: "先领前面那份", after: GachaMgr.inst }
          : { why: "还差几次，接着招" },
      );
    });
  }

  private claim({ id, type }: VQExtrarewardTbl): void {
    const pool = VQGachaGeneralTbl.getCfgByType(type);
    // The id of the reward goes where a usual draw has its way of paying.
    if (pool) GachaMgr.drawCard(DrawKind.ExtraReward, pool.id, id);
  }
}
