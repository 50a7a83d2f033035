/*
 * Plays a summon's results as a timed reveal, and lets the player summon again without leaving the
 * window. Results arrive through onEnable or the VQ_HQ_LOTTERY event; both lead to onLotteryBack,
 * which resets the scene and then sets the timers going. _state runs from Waiting to Drawing and
 * back to Idle, and both a new summon and a tap to close are ignored outside Idle. The places
 * noted in onAwake have to exist before the first reset, which moves the centre slot back to them.
 */
import { timer } from "../../../../engine";
import { type LotteryItem, UI_VQHQLotteryView } from "../../../res/ui/VQHQ/summon";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { SoundUtils } from "../../manager/SoundUtils";
import { type ItemPair, VQItemTbl } from "../../tbl";
import { tellBesides } from "../item/tellBesides";
import { VQParticlesFly2Comp } from "../VQFly/VQParticlesFly2Comp";
import { playGainSound } from "../VQPet/gainSound";
import { buyTickets, showPrices, summon } from "./summoning";
import { poolOfToday } from "./VQHQ";
import { VQHQCtrl } from "./VQHQCtrl";

/** By the number of results: their slots, in order. */
const SLOTS: Record<number, readonly number[] | undefined> = {
  1: [3],
  2: [3, 6],
  3: [3, 4, 5],
  4: [3, 4, 6, 5],
  5: [3, 4, 6, 5, 9],
  6: [3, 4, 7, 5, 8, 6],
  7: [3, 4, 7, 9, 8, 5, 6],
  8: [1, 2, 3, 4, 5, 6, 7, 8],
  9: [0, 1, 2, 3, 4, 5, 6, 7, 8],
  10: [0, 1, 2, 3, 4, 5, 6, 7, 8, 9],
};
const MOST_RESULTS = 10;
const CENTRE = 3;
const FRAME_MS = 1000 / 24;
const FLIGHT_MS = 7 * FRAME_MS;
/**
 * Late enough for the fullest draw: the tenth result starts after 9 frames and lands 7 frames
 * later, at 16 * 1000 / 24, about 667 ms.
 */
const LIGHT_AT_MS = 1000;
const ONE_SOUND = 10066;
const MANY_SOUND = 10067;

enum State {
  Idle,
  Waiting,
  Drawing,
}

interface Place {
  x: number;
  y: number;
}

/** What a summon has brought, revealed one after the other. */
export class VQHQLotteryView extends FUIBase<UI_VQHQLotteryView> {
  static override ui = UI_VQHQLotteryView;
  override blockOther = true;

  _state = State.Idle;
  _dataArr: ItemPair[] = [];
  _maxQuality = 0;

  /**
   * An arrow function, so that it keeps its `this` when summon gets it as a plain callback.
   */
  readonly buyItemHandler = (pay: ItemPair, get: ItemPair) => this.onBuyItem(pay, get);

  private _item3Pos!: Place;
  private _lightPos!: Place;

  override onAwake(): void {
    const { ui } = this;
    VQHQCtrl.zhaohunShow = true;
    ui.m_btn_zhao.onClick(this, () => this.onZhao(1));
    ui.m_btn_zhao2.onClick(this, () => this.onZhao(10));
    ui.m_blankBtn.onClick(this, this._onClickClose);
    E.ins
      .on(EventName.STOCK_CHANGED, this, this.refreshCost)
      .on(EventName.VQ_HQ_LOTTERY, this, this.onLotteryBack);
    ui.m_bg.alpha = 0;
    ui.m_t1.play();
    // The numbers are copied, because a single result moves the centre slot into the light and
    // _recover needs the old place.
    const { x, y } = this.slot(CENTRE);
    this._item3Pos = { x, y };
    const { m_light: light } = ui;
    this._lightPos = { x: light.x + light.width / 2, y: light.y + light.height / 2 };
  }

  override onEnable(results: ItemPair[]): void {
    this.refreshCost();
    this.onLotteryBack(results);
  }

  protected override redraw(): void {
    this.refreshCost();
  }

  refreshCost(): void {
    showPrices([this.ui.m_cost, this.ui.m_cost2]);
  }

  onBuyItem(pay: ItemPair, get: ItemPair): void {
    buyTickets(pay, get);
  }

  private slot(at: number): LotteryItem {
    return this.ui.getChild(`item${at}`) as LotteryItem;
  }

  /** Back to the empty scene. */
  private _recover(): void {
    const { ui } = this;
    // Steps of an earlier draw that are still pending would otherwise show slots of the new one
    // too soon.
    timer.clearAll(this);
    ui.m_c2.selectedIndex = 0;
    ui.m_comp.visible = false;
    // Has to happen before _normalLottery measures the centre, or the particles of a larger draw
    // would start from the light.
    this.slot(CENTRE).setXY(this._item3Pos.x, this._item3Pos.y);
    for (let at = 0; at < MOST_RESULTS; at++) {
      this.slot(at).visible = false;
      this.slot(at).m_item.m_light.selectedIndex = 0;
    }
  }

  private _normalLottery(): void {
    const { ui, _dataArr: results } = this;
    ui.m_light.quality = this._maxQuality || 1;
    const centre = this.slot(CENTRE);
    // A lone result is shown in the middle of the light. Half the slot's size is taken off,
    // because setXY places its corner and not its middle.
    if (results.length === 1)
      centre.setXY(this._lightPos.x - centre.width / 2, this._lightPos.y - centre.height / 2);
    // More than ten results use the order for ten, and those beyond the tenth get no slot.
    const order = SLOTS[Math.min(results.length, MOST_RESULTS)];
    if (!order) return console.error("a summon without a result");
    const start = middleOf(centre);
    // Three results go to slots 3, 4 and 5 and set off at 0, about 42 and about 83 ms. The slots
    // are filled at once but stay hidden until their particles land.
    order.forEach((slot, at) => {
      this._renderItem(this.slot(slot), results[at]);
      timer.once(at * FRAME_MS, this, () => this._playParticle(this.slot(slot), slot, start));
    });
    timer.once(LIGHT_AT_MS, this, this._playLightAni);
  }

  private _playParticle(slot: LotteryItem, index: number, start: Place): void {
    const end = middleOf(slot);
    // The centre is where the flight begins, so nothing flies to it; its slot still waits out the
    // flight time and keeps in step with the others.
    if (index !== CENTRE)
      VQParticlesFly2Comp.playParticles(start.x, start.y, end.x, end.y, this.ui);
    timer.once(FLIGHT_MS, this, () => {
      SoundUtils.ins.playSoundById(this._dataArr.length === 1 ? ONE_SOUND : MANY_SOUND);
      slot.visible = true;
      slot.m_item.m_light.selectedIndex = 1;
      slot.m_item.m_t0.play();
    });
  }

  private _renderItem(slot: LotteryItem, [item, count]: ItemPair): void {
    slot.m_item.m_slot.setData(item, count);
    slot.m_name.text = VQItemTbl.getCfg(Number(item))?.name ?? "";
  }

  /** With the light, the buttons come back. What comes with each summon has no place among the results. */
  private _playLightAni(): void {
    // The pool's extra is repeated once for each result, so ten results list it ten times; without
    // a pool the list is empty.
    tellBesides(this._dataArr.flatMap(() => poolOfToday()?.extra ?? []));
    this.ui.m_lightAni.play();
    playGainSound(this._maxQuality);
    this.ui.m_comp.visible = true;
    this.ui.m_c2.selectedIndex = 1;
    this._state = State.Idle;
  }

  private onZhao(count: number): void {
    if (this._state !== State.Idle) return;
    // The last argument gives the buttons back when summon calls it; without that the window would
    // stay in Waiting.
    const isSent = summon(this, count, this.buyItemHandler, () => (this._state = State.Idle));
    if (isSent) this._state = State.Waiting;
  }

  private onLotteryBack(results: ItemPair[]): void {
    this._state = State.Drawing;
    this._dataArr = results;
    // An item without a table row counts as quality 1.
    this._maxQuality = Math.max(
      ...results.map(([item]) => VQItemTbl.getCfg(Number(item))?.quality ?? 1),
    );
    // The reset clears this view's timers, so it has to come before _normalLottery sets new ones.
    this._recover();
    this._normalLottery();
  }

  /** A tap while the results still come in leaves them to come. */
  private _onClickClose(): void {
    if (this._state === State.Idle) this.close();
  }
}

/** On the stage. */
function middleOf(slot: LotteryItem): Place {
  const { x, y } = slot.localToGlobal(slot.width / 2, slot.height / 2);
  return { x, y };
}
