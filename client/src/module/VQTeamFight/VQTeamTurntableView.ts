import { timer } from "../../../../engine";
import { SoundEnum } from "../../../message/enums";
import { InventoryAddGS2C } from "../../../message/game/Inventory";
import { type PrizeCell, UI_VQTeamTurntableView } from "../../../res/ui/VQTeamTurntable";
import { FUIBase } from "../../manager/FGUI";
import { SoundUtils } from "../../manager/SoundUtils";
import { type ItemPair, VQTeamTreasureBoxTbl } from "../../tbl";

const SLOW_STEPS = 10;
const PAUSE_MS = 500;
const SHOWN_MS = 2400;

enum Roll {
  Running = 0,
  Slowing = 1,
}

/** A box of a team's run: a light runs round its prizes and stops at the one that the server has drawn. */
export class VQTeamTurntableView extends FUIBase<UI_VQTeamTurntableView> {
  static override ui = UI_VQTeamTurntableView;
  override closesOnMask = false;

  _row = 3;
  _col = 4;
  itemNum = 0;
  state = Roll.Running;
  /** Frames for a step, and how many more each step takes while it slows. */
  speed = 2;
  accelerationSpeed = 3;
  elapsed = 0;
  selectedIndex = -1;
  stepTotal = 0;
  switchStateStep = 0;
  targetIndex = -1;

  private get cells(): PrizeCell[] {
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
    this.targetIndex = slots.findLastIndex(
      ([key, count]) => `${key}` === won?.[0] && count === won[1],
    );
    // What the box does not hold stands in its first slot.
    if (this.targetIndex < 0 && won) [this.targetIndex, slots[0]] = [0, won];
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
    this.state = Roll.Running;
    this.itemNum = this._row * this._col;
    this.speed = 2;
    this.accelerationSpeed = 3;
    this.elapsed = 0;
    this.selectedIndex = -1;
    this.stepTotal = 2 * this.itemNum + this.targetIndex + 1;
    this.switchStateStep = this.stepTotal - SLOW_STEPS;
    timer.frameLoop(1, this, this.onFrame);
  }

  private onFrame(): void {
    if (++this.elapsed < this.speed) return;
    this.elapsed = 0;
    const { cells } = this;
    SoundUtils.ins.playSoundById(SoundEnum.VQ_FAST_BOOM_ZPZD);
    if (this.selectedIndex >= 0) cells[this.selectedIndex].m_c1.selectedPage = "plain";
    this.selectedIndex = (this.selectedIndex + 1) % this.itemNum;
    cells[this.selectedIndex].m_c1.selectedPage = "lit";
    if (this.state === Roll.Slowing) this.speed += this.accelerationSpeed;
    else if (--this.switchStateStep === 0) this.state = Roll.Slowing;
    if (--this.stepTotal > 0) return;
    timer.clear(this, this.onFrame);
    timer.once(PAUSE_MS, this, this.selectItem);
  }

  private selectItem(): void {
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
  const { itemArr, currencyArr } = new InventoryAddGS2C().copydata(delta);
  const item = itemArr.find(({ num }) => num > 0);
  if (item) return [`${item.id}`, item.num];
  const currency = currencyArr.find(({ val }) => val > 0);
  return currency && [currency.key, currency.val];
}
