import { clock, timer, type UIComponent } from "../../../../engine";
import { PopupType, SoundEnum } from "../../../message/enums";
import { InventoryAddGS2C } from "../../../message/game/Inventory";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { SoundUtils } from "../../manager/SoundUtils";
import { HeldPrizes } from "../VQMain/HeldPrizes";
import type { SlotCell } from "./VQTurntableItem";

const PAIR_APART_MS = 60;

export interface WheelUI extends UIComponent {
  m_btn_reward: UIComponent;
  m_btn_jump: UIComponent & { selected: boolean };
}

/** A ring of prizes round which a light runs, until it rests on the one that the server has drawn. */
export abstract class WheelView<UI extends WheelUI, Cell extends SlotCell> extends FUIBase<UI> {
  override drawCallOptimize = true;

  /** The slots of the ring. */
  abstract readonly awardCount: number;
  /** One lap, in ms. */
  readonly scrollStopTime: number = 800;
  /** The light runs at least so long. */
  readonly lastScrollTime: number = 2000;
  readonly onceAwardCount = 1;
  list: Cell[] = [];
  selectIndex = -1;
  time = 0;
  scrollStartTime = 0;
  curAwardCount = 0;
  endIndx = 0;
  readonly inv = new InventoryAddGS2C();

  protected isSpinning = false;

  protected get stepMs(): number {
    return this.scrollStopTime / this.awardCount;
  }

  /** In mid-turn the prize is shown at once. */
  override onDisable(): void {
    if (this.isSpinning) this.onScrollEnd();
  }

  onSvrTurntable(endIndx: number, reward?: InventoryAddGS2C): void {
    if (reward) this.inv.copydata(reward);
    this.onStartScroll(Math.max(0, endIndx));
  }

  onStartScroll(endIndx: number): void {
    this.reset();
    this.endIndx = endIndx;
    this.isSpinning = true;
    this.ui.m_btn_reward.set({ touchable: false, grayed: true });
    if (this.ui.m_btn_jump.selected) return this.onScrollEnd();
    HeldPrizes.ins.hold(this, this.inv);
    this.curAwardCount = 0;
    this.scrollStartTime = clock.elapsed;
    timer.clear(this, this.onScroll);
    this.startStepping();
  }

  onScroll(): void {
    this.lightUp((this.selectIndex + 1) % this.awardCount);
    SoundUtils.ins.playSoundById(SoundEnum.VQ_FAST_BOOM_ZPZD);
    const isLongEnough = clock.elapsed - this.scrollStartTime >= this.lastScrollTime;
    if (!isLongEnough || this.selectIndex !== this.endIndx) return;
    this.curAwardCount++;
    this.onScrollEnd();
  }

  onScrollEnd(): void {
    timer.clear(this, this.onScroll);
    HeldPrizes.ins.release(this);
    this.isSpinning = false;
    this.ui.m_btn_reward.set({ touchable: true, grayed: false });
    this.lightUp(this.endIndx);
    SoundUtils.ins.playSoundById(SoundEnum.VQ_FAST_BOOM_ZPCZ);
    // The popup may wait in its queue, so it gets a copy of its own.
    const won = new InventoryAddGS2C().copydata(this.inv);
    E.ins.event(EventName.START_POPUP, [PopupType.Settlement, [won]]);
    this.inv.copydata(new InventoryAddGS2C());
  }

  reset(): void {
    this.lightUp(-1);
  }

  protected startStepping(): void {
    timer.loop(this.stepMs, this, this.onScroll);
    this.onScroll();
  }

  /** False where the table has too little for the ring. */
  protected canBuild(rows: readonly unknown[]): boolean {
    this.list = [];
    if (rows.length >= this.awardCount) return true;
    console.log("奖励不足");
    return false;
  }

  /** Opposite slots come in together. */
  protected _playAni(): void {
    const half = this.list.length / 2;
    for (let i = 0; i < half; i++)
      timer.once(PAIR_APART_MS * i, this, () => {
        this.list[i].playStart();
        this.list[i + half].playStart();
      });
  }

  private lightUp(index: number): void {
    this.list.forEach((cell, at) => (cell.lit = at === index));
    this.selectIndex = index;
  }
}
