/*
 * Takes a draw screen from the tap to the result: the tap pays and sends the request, the answer
 * comes back as `GACHA_MSG_S2C`, the lights play, and `onAniEnd` passes the result on to the
 * reward view. `_canClick` and `_tmpGacha` change together: false with a result while one is
 * presented, true with undefined otherwise. Subclasses supply the pool, its options and the
 * figure, and hide their own controls in `showStage`.
 */
import { Skeleton, timer, type Transition, type UIComponent } from "../../../../engine";
import { LotteryMsg } from "../../../message/game/TreasureHuntMsg";
import { type GachaEffect, LightPillar } from "../../../res/ui/VQGacha";
import { isAsking } from "../../manager/ask";
import { type BusEvent, E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { SoundUtils } from "../../manager/SoundUtils";
import { type ItemPair, VQGachaGeneralTbl } from "../../tbl";
import { LocalUtil } from "../../utils/LocalUtil";
import type { WarnLayerEm } from "../Tips/DontShowWarnMgr";
import { HeldPrizes } from "../VQMain/HeldPrizes";
import { GachaMgr } from "./GachaMgr";
import { onceCovered } from "./onceCovered";
import { payableCost, payForDraw, sendDraw } from "./payment";
import { playsDraws } from "./playsDraws";
import { gradeOf, prizesOf } from "./prizes";
import { DrawKind } from "./rules";
import { SALE_EVENTS, showSale, type SaleUI } from "./sale";

const MOST_LIGHTS = 10;
const APART_MS = 110;
/** The finest light stands a little longer than its own movement. */
const LAST_LIGHT_MS = 1100;
const LIGHT_SOUND = 10067;

export interface PoolUI extends UIComponent, SaleUI {
  m_btn_skip: UIComponent & {
    selected: boolean;
    onChanged(caller: object, back: () => void): unknown;
  };
  m_pos: UIComponent;
  m_effect: GachaEffect;
}

/** A screen that sells the draws of a pool, and lets each prize come down in a pillar of light. */
export abstract class PoolView<UI extends PoolUI> extends FUIBase<UI> {
  protected override readonly follows: readonly BusEvent[] = SALE_EVENTS;

  abstract readonly cfgId: number;
  /** The options of its two buttons, from 1. */
  protected abstract readonly drawTypes: readonly [one: number, many: number];
  protected abstract readonly warnLayer: WarnLayerEm;
  protected abstract readonly figure: string;

  _canClick = true;
  _tmpGacha: LotteryMsg | undefined;
  protected sk: Skeleton | undefined;

  /**
   * The reward view builds the same key from the result's `cfgId`, so both screens share one skip
   * switch for each pool.
   */
  get localKey(): string {
    return `VQGacha${this.cfgId}`;
  }

  get cfg(): VQGachaGeneralTbl {
    return VQGachaGeneralTbl.getCfg(this.cfgId)!;
  }

  /** 0 is the furthest that the player has come to. */
  protected get land(): number {
    return 0;
  }

  override onAwake(): void {
    const { ui, drawTypes } = this;
    ui.m_btn_one.onClick(this, () => this.onDrawCardClick(drawTypes[0]));
    ui.m_btn_many.onClick(this, () => this.onDrawCardClick(drawTypes[1]));
    ui.m_btn_skip.onChanged(this, () => this.onSkipClick());
    this.sk = ui.m_pos.addChild(new Skeleton(this.figure));
    this.sk.play("idle_a", true);
  }

  override onEnable(): void {
    E.ins.on(EventName.GACHA_MSG_S2C, this, this.onGachaS2C);
    this.refresh();
  }

  /** A result that is still being presented opens at once. */
  override onDisable(): void {
    this.ui.m_effect.m_open.stop();
    if (!this._canClick && this._tmpGacha) this.onAniEnd();
    timer.clearAll(this);
    // `onAniEnd` leaves the clearing to `onceCovered`. A stage that is still lit when the screen
    // goes is cleared here, which also releases the held prizes.
    if (this.ui.m_effect.visible) this.clearStage();
  }

  protected override redraw(): void {
    this.refresh();
  }

  refresh(): void {
    this.ui.m_btn_skip.selected = LocalUtil.getAnyLocal<boolean>(this.localKey) === true;
    showSale(this.ui, this.cfg, this.drawTypes, (option) => this.getCost(option));
  }

  onDrawCardClick(drawType: number): void {
    if (!this._canClick || isAsking(GachaMgr.inst, LotteryMsg)) return;
    // Options count from 1 and costs from 0: option 2 asks for `getCost(1)`.
    payForDraw(this.getCost(drawType - 1), this.warnLayer, () => this.realDraw(drawType));
  }

  getCost(index: number): ItemPair {
    return payableCost(this.cfg, index);
  }

  realDraw(drawType: number): void {
    // The payment may first put a question to the player, so the view can be gone by the time this
    // runs.
    if (!this.destroyed) sendDraw(this.cfg, drawType - 1, this.land, this.ui.m_btn_skip.selected);
  }

  onSkipClick(): void {
    LocalUtil.setAnyLocal(this.localKey, this.ui.m_btn_skip.selected);
  }

  /** Results of every pool: whichever draw screen is open presents them. */
  onGachaS2C(result: LotteryMsg, take: () => void): void {
    if (!playsDraws(this)) return;
    // This must happen during the event: `GachaMgr` looks right after it whether the result was
    // taken, and otherwise opens the reward view itself.
    take();
    // Timers left from an earlier presentation would end this one too soon.
    timer.clearAll(this);
    this._canClick = false;
    this._tmpGacha = result;
    if (this.ui.m_btn_skip.selected || (result.type as DrawKind) === DrawKind.ExtraReward)
      return this.onAniEnd();
    // `GachaMgr` has already put the prizes in the stock. They stay held under this view until
    // `clearStage` releases them.
    HeldPrizes.ins.hold(this, prizesOf(result));
    this.showStage(false);
    const { m_effect } = this.ui;
    m_effect.visible = true;
    // A tap on the dark hurries on to the result.
    m_effect.setClick(() => this._tmpGacha && this.onAniEnd());
    // The number of the animation never falls below 3: grades 1 and 2 play `idle3_a3`, grades 1
    // and 5 play `idle3_a5`.
    const grade = Math.max(3, ...prizesOf(result).map(gradeOf));
    this.sk?.play(`idle3_a${grade}`);
    m_effect.m_open.play(() => this.showGachaLight(result));
  }

  /** What must not be tapped or seen while a result is presented. */
  protected abstract showStage(visible: boolean): void;

  protected closeEffect(transition: Transition): void {
    transition.stop();
    this.ui.m_effect.visible = false;
  }

  private showGachaLight(result: LotteryMsg): void {
    // The finest comes last, and in the middle.
    const grades = prizesOf(result)
      .map(gradeOf)
      .toSorted((a, b) => b - a)
      .slice(0, MOST_LIGHTS);
    // The finest grade stands at index 0 and waits longest. With 5 prizes it comes after 440 ms,
    // and the lowest grade at once.
    grades.forEach((grade, at) => {
      const delay = (grades.length - 1 - at) * APART_MS;
      timer.once(delay, this, () => this.addLight(at, grade));
    });
    // Counted from the last light: 5 prizes end after 440 + 1100 = 1540 ms, and a result without
    // prizes after 990 ms.
    timer.once((grades.length - 1) * APART_MS + LAST_LIGHT_MS, this, () => this.onAniEnd());
  }

  private get slots(): UIComponent[] {
    const { m_effect: effect } = this.ui;
    return [
      effect.m_light0,
      effect.m_light1,
      effect.m_light2,
      effect.m_light3,
      effect.m_light4,
      effect.m_light5,
      effect.m_light6,
      effect.m_light7,
      effect.m_light8,
      effect.m_light9,
    ];
  }

  private addLight(at: number, grade: number): void {
    const light = LightPillar.create();
    light.m_pillar.url = `dynamic/ui/VQgacha/pillar_${grade}.png`;
    // Centres the pillar on the slot, with its foot 40 below the slot's origin: one of 200 by 600
    // goes to (-100, -560).
    this.slots[at].addChild(light).setXY(-light.width / 2, -light.height + 40);
    light.m_t0.play();
    SoundUtils.ins.playSoundById(LIGHT_SOUND);
  }

  protected onAniEnd(): void {
    const result = this._tmpGacha;
    // A tap, the timer and closing the screen can all lead here. The first call empties
    // `_tmpGacha`, so a later one stops at this check and the reward view is not asked for twice.
    if (!result) return;
    timer.clearAll(this);
    this._canClick = true;
    this._tmpGacha = undefined;
    // Cleared only once covered, so that the lit stage does not flash up before the reward view
    // stands over it.
    onceCovered(this, this.clearStage);
    E.ins.event(EventName.OPEN_DISCOVER_TREASURE_REWARD_VIEW, [result]);
  }

  private clearStage(): void {
    HeldPrizes.ins.release(this);
    this.closeEffect(this.ui.m_effect.m_open);
    // Each draw adds new pillars to the slots, and without this they would pile up from draw to
    // draw.
    for (const slot of this.slots) if (!slot.isDisposed) slot.removeChildren(true);
    this.sk?.play("idle_a", true);
    this.showStage(true);
  }
}
