/*
 * Shows which prize a box has given by running a light round twelve cells. onEnable finds the won
 * prize among the box's slots and fills the cells; after the opening animation onStartRoll works
 * out the number of steps, and selectItem marks the cell where the light stops. The view then
 * closes on a tap or after a short while.
 */
import { timer } from "../../../../engine";
import { SoundEnum } from "../../../message/enums";
import { InventoryAddGS2C } from "../../../message/game/Inventory";
import { type PrizeCell, UI_VQTeamTurntableView } from "../../../res/ui/VQTeamTurntable";
import { SoundUtils } from "../../manager/SoundUtils";
import { type ItemPair, VQTeamTreasureBoxTbl } from "../../tbl";
import { RunningLight } from "../VQTurntable/RunningLight";

const SLOW_STEPS = 10;
const SHOWN_MS = 2400;

/** A box of a team's run: a light runs round its prizes and stops at the one that the server has drawn. */
export class VQTeamTurntableView extends RunningLight<UI_VQTeamTurntableView> {
  static override ui = UI_VQTeamTurntableView;

  _col = 4;
  targetIndex = -1;

  protected get cells(): PrizeCell[] {
    const { ui } = this;
    return [
      ...[ui.m_item0, ui.m_item1, ui.m_item2, ui.m_item3, ui.m_item4, ui.m_item5],
      ...[ui.m_item6, ui.m_item7, ui.m_item8, ui.m_item9, ui.m_item10, ui.m_item11],
    ];
  }

  override onEnable([boxId, delta]: [boxId: number, delta: object]): void {
    const box = VQTeamTreasureBoxTbl.getCfg(boxId);
    const won = prizeOf(delta);
    this.ui.m_title.title = box?.name ?? "灯匣";
    const slots: ItemPair[] = box ? [...box.reward, ...box.reward_small, ...box.reward_big] : [];
    // Keys are compared as text because prizeOf returns them so. The last match wins: a prize that
    // stands in both reward_small and reward_big stops the light at the big one.
    this.targetIndex = slots.findLastIndex(
      ([key, count]) => `${key}` === won?.[0] && count === won[1],
    );
    // What the box does not hold stands in its first slot.
    if (this.targetIndex < 0 && won) [this.targetIndex, slots[0]] = [0, won];
    // A box with fewer prizes than cells leaves the rest hidden, since at() gives undefined beyond
    // the end.
    this.cells.forEach((cell, at) => {
      const slot = slots.at(at);
      cell.m_c1.selectedPage = "plain";
      cell.m_item.visible = slot !== undefined;
      if (!slot) return;
      cell.m_item.setData(slot[0], slot[1]);
      cell.m_item.m_count.text = `x${slot[1]}`;
    });
    this.ui.m_t0.play(() => (won ? this.onStartRoll() : this.close()));
  }

  onStartRoll(): void {
    this.itemNum = this._row * this._col;
    // Two full rounds, then on to the target, whose index counts from 0. With 12 cells and target
    // 4 that makes 24 + 4 + 1 = 29 steps, and the 29th falls on index 4.
    this.run(2 * this.itemNum + this.targetIndex + 1, SLOW_STEPS);
  }

  protected override onStep(): void {
    SoundUtils.ins.playSoundById(SoundEnum.VQ_FAST_BOOM_ZPZD);
  }

  protected selectItem(): void {
    const cell = this.cells[this.selectedIndex];
    cell.m_c1.selectedPage = "won";
    cell.m_select.play();
    SoundUtils.ins.playSoundById(SoundEnum.VQ_FAST_BOOM_ZPCZ);
    this.ui.m_mask.onClick(this, this.onClosePanel);
    timer.once(SHOWN_MS, this, this.onClosePanel);
  }
}

/** The first thing that the delta adds; a currency counts where there is no item. */
function prizeOf(delta: object): [key: string, count: number] | undefined {
  // Amounts of zero or less are passed over. If nothing was added the result is undefined, and the
  // view closes after its opening animation.
  const { itemArr, currencyArr } = new InventoryAddGS2C().copydata(delta);
  const item = itemArr.find(({ num }) => num > 0);
  if (item) return [`${item.id}`, item.num];
  const currency = currencyArr.find(({ val }) => val > 0);
  return currency && [currency.key, currency.val];
}
