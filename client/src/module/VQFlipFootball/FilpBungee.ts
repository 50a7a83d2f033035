import {
  clamp,
  Ease,
  type Pointer,
  Point,
  NodeEvent,
  Skeleton,
  timer,
  type Tween,
  tweenSeconds,
} from "../../../../engine";
import type { VqBungeeView } from "../../../res/ui/VQFlipFootball";
import { SoundUtils } from "../../manager/SoundUtils";
import { VQGachaAddSettingTbl } from "../../tbl";
import { GM_Ctr } from "../GM/GM_Ctr";
import { Utils } from "../../utils/Utils";
import { DOG_URL } from "./FilpDog";
import type { PointXY } from "./physics";
import { alongAngle, angleOf, farEndOf, ropeBetween } from "./ropes";

const RELEASE_SECONDS = 0.07;
const RETURN_SECONDS = 0.5;
/** Of a shot that no finger draws. */
const DRAW_SECONDS = 0.34;
const SOUNDS = { stretch: 10044, release: 10045 };
const UP = -90;
/** A slack pull still clears the fork. */
const LEAST_SPEED = 0.55;
const NOBODY = -1;
const DOG_SCALE = 0.92;

export interface Shooter {
  canPull: () => boolean;
  /** At every move; nothing when the pad is let go. */
  onAim: (shot: Shot | undefined) => void;
  /** The finger has let go. True when the dog flies; else the pad goes back by itself. */
  onLoose: (pull: PointXY) => boolean;
  onFire: (shot: Shot) => void;
}

export interface Shot {
  /** In degrees; up is -90. */
  angle: number;
  /** Units a second. */
  speed: number;
}

/** The slingshot: a pad on two ropes, which the finger draws. */
export class FilpBungee {
  readonly _targetPos = new Point();
  _dian!: VqBungeeView["m_pad"];
  readonly _dianOriginPos = new Point();
  _offset0 = new Point();
  _offset1 = new Point();
  _dis0 = 0;
  _dis1 = 0;
  _angle0 = 0;
  _angle1 = 0;
  _touchId = NOBODY;
  readonly _touchDownOffset = new Point();
  _releaseAngle = UP;
  isMusic = false;
  _tween1: Tween | undefined;
  _tween2: Tween | undefined;
  /** The shot for which the pad is on its way. */
  private loosed: Shot | undefined;
  private readonly sk = new Skeleton(DOG_URL);

  constructor(
    readonly ui: VqBungeeView,
    private readonly shooter: Shooter,
    private readonly setting = VQGachaAddSettingTbl.getCfg()!,
  ) {}

  onAwake(): void {
    const { ui } = this;
    this._targetPos.x = ui.m_target.x;
    this._targetPos.y = ui.m_target.y;
    ui.m_target.removeFromParent();
    this._dian = ui.m_pad;
    this._dianOriginPos.x = ui.m_pad.x;
    this._dianOriginPos.y = ui.m_pad.y;
    this.sk.setScale(DOG_SCALE);
    ui.m_sk.addChild(this.sk);
    this.sit();
    ui.m_dog.on(NodeEvent.DOWN, this, this.onTouchDown);
    ui.m_touch.on(NodeEvent.DOWN, this, this.onTouchDown);
    for (const i of [0, 1] as const) {
      const far = farEndOf(this.ropes[i]);
      const global = ui.localToGlobal(far.x, far.y);
      const offset = ui.m_pad.globalToLocal(global.x, global.y);
      this[`_offset${i}`] = offset;
      this[`_dis${i}`] = Math.hypot(offset.x, offset.y);
      this[`_angle${i}`] = angleOf(offset.x, offset.y);
    }
    timer.frameLoop(1, this, this.onFrame);
    if (!GM_Ctr.ins.canUseGM) ui.m_dot0.alpha = ui.m_dot1.alpha = 0;
  }

  onDestroy(): void {
    this._killTween();
    timer.clearAll(this);
    this.ui.offAllCaller(this);
  }

  /** At rest, whatever was on its way, and whoever held it. */
  reset(): void {
    this._killTween();
    this._touchId = NOBODY;
    this._dian.setXY(this._dianOriginPos.x, this._dianOriginPos.y);
    this._dian.rotation = 0;
    this.sit();
  }

  /** The dog climbs on. */
  sit(): void {
    this.ui.m_dog.visible = true;
    this.sk.play("idle4_a", true);
  }

  /** Shoots without a finger, as if the pad had been drawn so far. One that still holds it lets go. */
  shoot(pull: PointXY): void {
    this._killTween();
    this._touchId = NOBODY;
    this.shooter.onAim(undefined);
    const { x, y } = this._dianOriginPos;
    const goal = { x: x + pull.x, y: y + pull.y };
    if (Math.hypot(this._dian.x - goal.x, this._dian.y - goal.y) < 1) return this.release();
    SoundUtils.ins.playSoundById(SOUNDS.stretch);
    this._tween1 = tweenSeconds.to(this._dian, goal, DRAW_SECONDS, {
      owner: this,
      ease: Ease.cubicOut,
      onUpdate: () => this.turnPad(),
      onComplete: () => this.release(),
    });
  }

  _adjustShengPos(i: 0 | 1): void {
    if (this.ui.isDisposed) return;
    const { _dian: pad } = this;
    const end = alongAngle(pad, this[`_angle${i}`] + pad.rotation, this[`_dis${i}`]);
    const rope = this.ropes[i];
    const { rotation, width } = ropeBetween(rope, end);
    rope.rotation = rotation;
    rope.width = width;
    this.ui[`m_dot${i}`].setXY(end.x, end.y);
  }

  _killTween(): void {
    this._tween1?.stop();
    this._tween2?.stop();
    this._tween1 = this._tween2 = undefined;
  }

  _completeTween1(): void {
    this._tween1 = undefined;
    this._fire();
    this.back(() => Utils.lerp(this._releaseAngle - UP, 0, this._tween2?.progress ?? 1));
  }

  private get ropes() {
    return [this.ui.m_rope0, this.ui.m_rope1] as const;
  }

  private get pull(): PointXY {
    const { _dian: pad, _dianOriginPos: rest } = this;
    return { x: pad.x - rest.x, y: pad.y - rest.y };
  }

  /** What letting go would do now; nothing while the pad is hardly drawn. */
  private get shot(): Shot | undefined {
    const { x, y } = this.pull;
    const { dragmin, dragmax, ballpower } = this.setting;
    const drawn = Math.hypot(x, y);
    if (drawn < dragmin) return undefined;
    const share = clamp((drawn - dragmin) / (dragmax - dragmin), 0, 1);
    return {
      angle: angleOf(-x, -y),
      speed: ballpower * (LEAST_SPEED + (1 - LEAST_SPEED) * share),
    };
  }

  private onFrame(): void {
    this._adjustShengPos(0);
    this._adjustShengPos(1);
  }

  private onTouchDown(pointer: Pointer): void {
    if (this._touchId !== NOBODY || !this.shooter.canPull()) return;
    this._touchId = pointer.id;
    const at = this.ui.globalToLocal(pointer.stageX, pointer.stageY);
    this._touchDownOffset.x = at.x - this._dian.x;
    this._touchDownOffset.y = at.y - this._dian.y;
    this.isMusic = false;
    this._killTween();
    pointer.follow(this, this.onTouchMove, this.onTouchEnd);
  }

  /** The pad can be drawn down and sideways, never over the fork: a shot always goes up. */
  private onTouchMove(pointer: Pointer): void {
    if (pointer.id !== this._touchId) return;
    const { _dianOriginPos: rest, _touchDownOffset: held } = this;
    const at = this.ui.globalToLocal(pointer.stageX, pointer.stageY);
    const [dx, dy] = [at.x - held.x - rest.x, Math.max(0, at.y - held.y - rest.y)];
    const far = Math.hypot(dx, dy);
    const share = far > 0 ? Math.min(far, this.setting.dragmax) / far : 0;
    this._dian.setXY(rest.x + dx * share, rest.y + dy * share);
    this.turnPad();
    const { shot } = this;
    if (shot && !this.isMusic) {
      this.isMusic = true;
      SoundUtils.ins.playSoundById(SOUNDS.stretch);
      this.sk.play("behit_a", false, true);
    }
    this.shooter.onAim(shot);
  }

  /** A call that takes the finger away is no shot, which costs a lot. */
  private onTouchEnd(pointer: Pointer, isLost: boolean): void {
    if (pointer.id !== this._touchId) return;
    this._touchId = NOBODY;
    const { shot, pull } = this;
    this.shooter.onAim(undefined);
    if (shot && !isLost && this.shooter.onLoose(pull)) return;
    if (this._tween1) return;
    const turned = this._dian.rotation;
    this.back(() => Utils.lerp(turned, 0, this._tween2?.progress ?? 1));
    this.sit();
  }

  /** As the pad is drawn, it turns to where the shot will go. Hardly drawn, it turns only a little. */
  private turnPad(): void {
    const { x, y } = this.pull;
    if (x !== 0 || y !== 0) this._releaseAngle = angleOf(-x, -y);
    const share = Math.min(1, Math.hypot(x, y) / this.setting.dragmin);
    this._dian.rotation = (this._releaseAngle - UP) * share;
  }

  /** The pad shoots through its rest, as far beyond it as the marker stands. */
  private release(): void {
    const { _dianOriginPos: rest, _targetPos: target } = this;
    const beyond = Math.hypot(target.x - rest.x, target.y - rest.y);
    const goal = alongAngle(rest, this._releaseAngle, beyond);
    this.loosed = this.shot;
    SoundUtils.ins.playSoundById(SOUNDS.release);
    this._tween1 = tweenSeconds.to(this._dian, goal, RELEASE_SECONDS, {
      owner: this,
      ease: Ease.quadIn,
      onComplete: () => this._completeTween1(),
    });
  }

  private _fire(): void {
    const { loosed } = this;
    this.loosed = undefined;
    this.ui.m_dog.visible = false;
    if (loosed) this.shooter.onFire(loosed);
  }

  private back(rotation: () => number): void {
    const { x, y } = this._dianOriginPos;
    this._tween2 = tweenSeconds.to(this._dian, { x, y }, RETURN_SECONDS, {
      owner: this,
      ease: Ease.backOut,
      onUpdate: () => (this._dian.rotation = rotation()),
      onComplete: () => this.rest(),
    });
  }

  private rest(): void {
    this._tween2 = undefined;
    this._dian.rotation = 0;
  }
}
