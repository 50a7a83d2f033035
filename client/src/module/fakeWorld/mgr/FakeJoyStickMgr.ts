import { clock, Handler, NodeEvent, Point, type Pointer, timer } from "../../../../../engine";
import { CustomIndexEm, CustomKey } from "../../../../message/enums";
import type { UI_Joystick } from "../../../../res/ui/VQJoystick";
import { DC } from "../../../manager/DataCenter";
import { single } from "../../../single";
import { objects } from "../scope";
import type { WorldObject } from "../worldObject/WorldObject";

export const ROGUE_POS = [CustomIndexEm.VQRoguePos, CustomKey.VQRoguePos] as const;

const NO_TOUCH = -1;
const STORE_EVERY_MS = 2000;
/** Squared: less than half a cell is not worth a message. */
const MIN_SEND_DIS = 40 ** 2;
/** Of the knob's travel: a thumb that rests in the middle steers nowhere. */
const DEAD_ZONE = 0.15;
/** Whoever stands behind the stick is seen while nobody steers. */
const RESTING_ALPHA = 0.5;
/** Of the component's width. */
const TRAVEL = 0.2;

/** `angle` in degrees, 0 right and 90 down; the deflections from -1 to 1. */
type MoveCallback = (angle: number, movePercX: number, movePercY: number) => void;

class Stick {
  _joyStick: UI_Joystick | undefined = undefined;
  _touchId = NO_TOUCH;
  _curAngle = Number.NaN;
  _movePercX = Number.NaN;
  _movePercY = Number.NaN;
  outMoveCB: MoveCallback | undefined = undefined;
  outStopCB: (() => void) | undefined = undefined;

  /** The hero's id while one is bound, else 0. */
  heroId = 0;
  isHeld = false;
  _throwCB: (() => void) | undefined = undefined;
  handlers: Handler[] = [];
  /** Where the hero was stored last. */
  readonly _pos = new Point();

  get hero(): WorldObject | undefined {
    return this.heroId ? objects().getOneObjectById(this.heroId) : undefined;
  }

  onTouchDown(pointer: Pointer): void {
    if (this._touchId !== NO_TOUCH) return;
    this._touchId = pointer.id;
    this.onTouchMove(pointer);
    pointer.follow(this, this.onTouchMove, this.onTouchUp);
    clock.on("frame", this, this.onFrame);
  }

  onTouchMove({ id, stageX, stageY }: Pointer): void {
    const ui = this._joyStick;
    if (!ui || id !== this._touchId) return;
    const { x, y } = ui.globalToLocal(stageX, stageY);
    const [dx, dy] = [x - ui.width / 2, y - ui.height / 2];
    const [distance, travel] = [Math.hypot(dx, dy), ui.width * TRAVEL];
    this._movePercX = dx / Math.max(distance, travel);
    this._movePercY = dy / Math.max(distance, travel);
    this._curAngle = distance < travel * DEAD_ZONE ? Number.NaN : degrees(dy, dx);
    this.show(this._movePercX * travel, this._movePercY * travel);
  }

  onTouchUp({ id }: Pointer): void {
    if (id !== this._touchId) return;
    this.release();
    this.outStopCB?.();
  }

  release(): void {
    if (this._touchId === NO_TOUCH) return;
    this._touchId = NO_TOUCH;
    this._curAngle = this._movePercX = this._movePercY = Number.NaN;
    this.show(0, 0);
    clock.off("frame", this, this.onFrame);
    this.steer(Number.NaN);
    this._throwCB?.();
  }

  steer(angle: number): void {
    const { hero } = this;
    if (hero) hero.messages.movingAngle = this.isHeld ? Number.NaN : angle;
  }

  private onFrame(): void {
    this.outMoveCB?.(this._curAngle, this._movePercX, this._movePercY);
    this.steer(this._curAngle);
  }

  private show(dx: number, dy: number): void {
    if (!this._joyStick || this._joyStick.isDisposed) return;
    const { m_joystick: button, m_joystick_center: knob, width, height } = this._joyStick;
    knob.setXY((width - knob.width) / 2 + dx, (height - knob.height) / 2 + dy);
    this._joyStick.alpha = this._touchId === NO_TOUCH ? RESTING_ALPHA : 1;
    button.selected = button.m_thumb.visible = !Number.isNaN(this._curAngle);
    button.m_thumb.rotation = degrees(dx, dy);
  }
}

const degrees = (y: number, x: number): number => (Math.atan2(y, x) * 180) / Math.PI;

/** The joystick of the screens on which the player walks freely. One finger steers, one joystick at a time. */
export class FakeJoyStickMgr {
  /** The hero whom it steers. */
  static get joyObj(): WorldObject | undefined {
    return single(Stick).hero;
  }

  /** The view's two callbacks, set after `init`. In the middle of the stick the angle is NaN. */
  static set outMoveCB(callback: MoveCallback | undefined) {
    single(Stick).outMoveCB = callback;
  }

  static set outStopCB(callback: (() => void) | undefined) {
    single(Stick).outStopCB = callback;
  }

  static init(joyStick: UI_Joystick): void {
    const stick = single(Stick);
    stick._joyStick = joyStick;
    joyStick.visible = true;
    joyStick.alpha = RESTING_ALPHA;
    joyStick.m_joystick_touch.on(NodeEvent.DOWN, stick, stick.onTouchDown);
  }

  static clear(): void {
    const stick = single(Stick);
    stick.release();
    stick._joyStick?.m_joystick_touch.off(NodeEvent.DOWN, stick, stick.onTouchDown);
    stick._joyStick = stick.outMoveCB = stick.outStopCB = undefined;
  }

  static initObjMoveEvt(throwCB: () => void, arriveCB: () => void, movingCB?: () => void): void {
    const stick = single(Stick);
    const hero = objects().getFirstHeroObj();
    if (stick.heroId || !hero) return;
    stick.heroId = hero.id;
    stick._throwCB = throwCB;
    stick._pos.setTo(hero.x, hero.y);
    stick.handlers = [new Handler(null, () => arriveCB()), new Handler(null, () => movingCB?.())];
    hero.registerRefreshCompHandler("isArrivetargetPos", stick.handlers[0]);
    hero.registerRefreshCompHandler("pos", stick.handlers[1]);
    timer.loop(STORE_EVERY_MS, stick, FakeJoyStickMgr.sendPosToServer);
  }

  static clearObjMoveEvt(): void {
    const stick = single(Stick);
    stick.steer(Number.NaN);
    for (const handler of stick.handlers.splice(0)) handler.recover();
    stick.heroId = 0;
    stick.isHeld = false;
    stick._throwCB = undefined;
    timer.clearAll(stick);
  }

  /** While he is held, as in a fight, the hero stands whatever the finger does. */
  static holdHero(isHeld: boolean): void {
    single(Stick).isHeld = isHeld;
    single(Stick).steer(Number.NaN);
  }

  static sendPosToServer(): void {
    const { hero, _pos: stored } = single(Stick);
    if (!hero || stored.distance(hero.x, hero.y) ** 2 < MIN_SEND_DIS) return;
    stored.setTo(hero.x, hero.y);
    DC.setCustomData(...ROGUE_POS, { x: Math.round(hero.x), y: Math.round(hero.y) });
  }
}
