import { ListEvent, timer, tweenMs, tweenSeconds } from "../../../../engine";
import { type LightCell, UI_VQActivityZhuanPanView } from "../../../res/ui/VQActivityDraws";
import { DC } from "../../manager/DataCenter";
import type { ItemPair } from "../../tbl";
import { FloatEffect } from "../floatText/FloatEffect";
import { ItemMgr } from "../item/ItemMgr";
import type { PageEntry } from "../VQActivity/entries";
import { remainTime } from "../VQActivity/page/remainTime";
import { DrawStagePage, LIGHT, type Lot } from "./DrawStagePage";

const MANY = 10;
const END_MS = 500;
const SHOWCASE_MS = 3000;
/** A prize at least so good is marked. */
const GREAT = 5;
/** The last lap grows slower from step to step. */
const [FIRST_STEP_MS, SLOWER_MS] = [40, 1.1];

/** A light that runs round the prizes, with the disc's hand after it, to the one that was drawn. */
export class VQActivityZhuanPanView extends DrawStagePage<UI_VQActivityZhuanPanView> {
  static override ui = UI_VQActivityZhuanPanView;

  protected override remainText = remainTime.gift;

  readonly cellCount = 16;
  /** At full speed, before the lap on which the light stops. */
  readonly lapCount = 2;
  /** From cell to cell, in degrees. */
  readonly gapAngle = 360 / this.cellCount;
  /** How long the full speed lasts, in seconds. */
  readonly tweenTime = 1.1;
  /** Where the light stops. */
  endIndex = 0;

  /** The cell on which the light rests. */
  private restIndex = 0;

  private get activityData2(): PageEntry | undefined {
    return this.entriesOf().at(0);
  }

  private get prizes(): readonly ItemPair[] {
    return this.activityData2?.row.bonus ?? [];
  }

  protected override get lots(): Lot[] {
    const weights = this.activityData2?.row.limit;
    if (!Array.isArray(weights)) return [];
    return this.prizes.map((prize, at) => ({ prize, weight: weights[at] }));
  }

  private get price(): ItemPair | undefined {
    return this.activityData2?.row.cost?.[0];
  }

  private get cells(): LightCell[] {
    return this.prizes.map((_, at) => this.ui.getChild(`cell${at}`) as LightCell);
  }

  private get skipKey(): string {
    return `zhuanpan_${this._node.id}`;
  }

  override onAwake(): void {
    super.onAwake();
    this.ui.m_skip.onChanged(this, this._onClickCheckBtn);
    const { m_list_show: list } = this.ui;
    list.scrollPane.restsAt = (x) => Math.round(x / list.width) * list.width;
    list.on(ListEvent.SCROLL_END, this, this.showTurning);
  }

  override onEnable(): void {
    super.onEnable();
    this.showTurning();
  }

  override onDisable(): void {
    super.onDisable();
    // Its activity may have ended while the page was on its way.
    if (this._node) this.rest();
  }

  /** One that he has turned to himself stays as long as any. */
  private showTurning(): void {
    timer.loop(SHOWCASE_MS, this, this.turnShowcase);
  }

  /** One great prize fills the strip. */
  private turnShowcase(): void {
    const { numItems, scrollPane } = this.ui.m_list_show;
    if (numItems > 1 && !scrollPane.isScrolling) scrollPane.scrollPages(1, true);
  }

  protected refreshView(): void {
    const { ui, prizes, cells } = this;
    this.keepTick(ui.m_skip, this.skipKey);
    for (const [at, [key, count]] of prizes.entries()) {
      cells[at].m_item.setData(key, count);
      cells[at].m_c1.selectedIndex = Number(key !== "GOLD" && ItemMgr.getQuality(key) >= GREAT);
    }
    this.showButton(ui.m_one, "转一次", this.price, 1, () => this.clickOpera(1));
    this.showButton(ui.m_ten, "转十次", this.price, MANY, () => this.clickOpera(MANY));
    const { imagic } = this.activityData2?.row ?? {};
    const showcase = (Array.isArray(imagic) ? imagic : []) as [icon: string, name: string][];
    ui.m_list_show.visible = showcase.length > 0;
    ui.m_list_show.setData(showcase, ([icon, name], cell) => {
      cell.m_icon.url = `dynamic/activity/${this._node.config.imagic}/${icon}.png`;
      cell.m_name.url = `dynamic/activity/${this._node.config.imagic}/${name}.png`;
    });
  }

  protected clickOpera(count: number): void {
    const { activityData2: entry, price } = this;
    if (!entry || !price || this.isPlaying) return;
    if (DC.getItemCostNum(price[0]) < price[1] * count) return FloatEffect.upItems("道具不足");
    this.draw(entry, count, [[price[0], price[1] * count]]);
  }

  protected play(text: string): void {
    const { ui, restIndex, cellCount } = this;
    this.endIndex = Number(text);
    ui.m_mask.visible = true;
    if (ui.m_skip.selected) return this.playEnd();
    // The last lap begins behind the cell that was drawn, and so lasts a whole turn.
    const last = this.endIndex + 1 + cellCount * this.lapCount;
    let shown = restIndex;
    tweenSeconds.value(
      restIndex,
      last,
      this.tweenTime,
      (value) => {
        ui.m_disc.rotation = value * this.gapAngle;
        if (Math.floor(value) !== shown) this.flash((shown = Math.floor(value)));
      },
      { owner: this, onComplete: () => this.showAni(last, 0) },
    );
  }

  /** One step of the light; it stops where it first meets the drawn cell. */
  private showAni(i: number, step: number): void {
    const cell = this.flash(i);
    const delay = this.endCountTime(step + 1);
    if (i % this.prizes.length !== this.endIndex) {
      this.playSound(LIGHT.step);
      tweenMs.to(this.ui.m_disc, { rotation: (i + 1) * this.gapAngle }, delay, { owner: this });
      return this.after(delay, () => this.showAni(i + 1, step + 1));
    }
    cell.m_c2.selectedIndex = 2;
    cell.m_t1.play();
    this.playSound(LIGHT.stop);
    this.after(END_MS, () => this.playEnd());
  }

  private flash(i: number): LightCell {
    const { cells } = this;
    const cell = cells[i % cells.length];
    for (const one of cells) one.m_c2.selectedIndex = Number(one === cell);
    cell.m_t0.play();
    return cell;
  }

  private endCountTime(step: number): number {
    return FIRST_STEP_MS + SLOWER_MS * step ** 2;
  }

  private playEnd(): void {
    this.rest();
    this.endPlay();
  }

  private rest(): void {
    this.restIndex = this.endIndex;
    for (const cell of this.cells) cell.m_c2.selectedIndex = 0;
    this.ui.m_disc.rotation = this.endIndex * this.gapAngle;
    this.ui.m_mask.visible = false;
  }

  private _onClickCheckBtn(): void {
    this.storeTick(this.ui.m_skip, this.skipKey);
  }
}
