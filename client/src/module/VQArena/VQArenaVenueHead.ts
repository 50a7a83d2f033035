import { chance, Point, timer } from "../../../../engine/core";
import { MathUtils } from "../../utils/MathUtils";
import { WorldObjectActionEm, WorldObjectDirEm } from "../fakeWorld/FakeWorldDefines";
import type { VQArenaRoleSpineCon } from "./VQArenaRoleSpineCon";

export enum VQArenaHeadState {
  idle = 0,
  stay = 1,
  move = 2,
  moveFight = 3,
  fightReady = 4,
  fightting = 5,
}

const { LeftUp, LeftDown, RightUp, RightDown } = WorldObjectDirEm;
const { idle2, run, attack_1, attack_spell } = WorldObjectActionEm;
const FIRST_STAY = [3000, 10_000] as const;
const FIGHT_SPOT = { beside: 100, behind: 100 };
/** A point so near is no walk; a path that meets the stage so soon leads nowhere. */
const [LEAST_WALK, LEAST_WAY] = [20, 40];
/** From some spots hardly any path leads on: he then stays where he is. */
const MOST_DRAWS = 24;
/** Whoever has stopped at the stage's edge may stand a little over it. */
const EDGE = 5;
const LOSER_WAITS_MS = 1000;
/** Two who stand nearer than this hide each other's faces, at a size of 1. */
const ROOM = { x: 70, y: 90 };

const drawn = new Point();

/** One of the crowd: he stands, strolls about, and goes to the middle for a show fight. */
export class VQArenaVenueHead {
  ui!: VQArenaRoleSpineCon;
  power = 0;
  /** Everybody in the venue. */
  crowd: readonly VQArenaVenueHead[] = [];

  private _state = VQArenaHeadState.idle;
  private _radius = 0;
  private _yRatio = 1;
  private readonly _innerRadius = 450;
  private readonly _scaleArg = [0.6, 1.4] as const;
  private readonly stay = [2000, 20_000] as const;
  /** Units a second. */
  private readonly speed = 200;
  private _isLeftFight = false;
  private _stayTime = 0;
  /** Where he walks to, in the venue. */
  private target = { x: 0, y: 0 };

  get state(): VQArenaHeadState {
    return this._state;
  }

  init(ui: VQArenaRoleSpineCon, width: number, height: number): void {
    this.ui = ui;
    this._radius = width / 2;
    this._yRatio = height / width;
    ui.setPivot(0.5, 0.9, true);
    const { x, y } = this.randomPos();
    ui.setXY(x, y);
    this.onUpdatePos();
    this.toStay(chance.int(...FIRST_STAY));
  }

  /** A `time` of 0 draws one. */
  toStay(time = 0): void {
    this._state = VQArenaHeadState.stay;
    this._stayTime = time > 0 ? time : chance.int(...this.stay);
    const [x, y] = [this.ui.x, this.ui.y / this._yRatio];
    const looksUp = y > this._radius + 50 && chance.random() < 0.5;
    const looksLeft = x > this._radius;
    this.ui.play(idle2, directionOf(looksLeft, looksUp));
  }

  update(passedMs: number): void {
    const { _state: state } = this;
    if (state === VQArenaHeadState.stay) {
      this._stayTime -= passedMs;
      if (this._stayTime <= 0) this.toMove(this.randomMovePos(), VQArenaHeadState.move);
    } else if (state === VQArenaHeadState.move || state === VQArenaHeadState.moveFight) {
      this.walk((this.speed * passedMs) / 1000);
    }
  }

  startFight(isLeft: boolean): void {
    this._isLeftFight = isLeft;
    const { beside, behind } = FIGHT_SPOT;
    const x = this._radius + (isLeft ? -beside : beside);
    const y = this._radius * this._yRatio - behind;
    this.ui.showName(true);
    this.toMove({ x, y }, VQArenaHeadState.moveFight);
  }

  attack(): void {
    this._state = VQArenaHeadState.fightting;
    this.ui.play(chance.int(attack_1, attack_spell), this.fightDirection);
  }

  stopFight(isWin: boolean): void {
    this.ui.play(idle2, this.fightDirection);
    if (isWin) this.ui.m_t_win.play(() => this.endFight());
    else timer.once(LOSER_WAITS_MS, this, this.endFight);
  }

  /** Back to his walks and stays: first he leaves the stage to the next two. */
  endFight(): void {
    timer.clearAll(this);
    this.ui.m_t_win.stop();
    this.ui.showName(false);
    this.toMove(this.randomMovePos(), VQArenaHeadState.move);
  }

  /** A point of the ring around the stage, free if one is soon found. */
  randomPos(): { x: number; y: number } {
    let place = { x: 0, y: 0 };
    for (let draw = 0; draw < MOST_DRAWS; draw++) {
      const { x, y } = this.ringPoint();
      place = { x, y: y * this._yRatio };
      if (this.isFree(place)) break;
    }
    return place;
  }

  /** Where a straight walk from here can end: on the ring, or at the edge of the stage. */
  randomMovePos(): { x: number; y: number } {
    const here = { x: this.ui.x, y: this.ui.y / this._yRatio };
    let taken: { x: number; y: number } | undefined;
    for (let draw = 0; draw < MOST_DRAWS; draw++) {
      const there = this.ringPoint();
      if (distance(here, there) <= LEAST_WALK) continue;
      const edge = this.edgeOnTheWay(here, there);
      if (edge && distance(here, edge) <= LEAST_WAY) continue;
      const { x, y } = edge ?? there;
      const place = { x, y: y * this._yRatio };
      if (this.isFree(place)) return place;
      taken ??= place;
    }
    return taken ?? { x: this.ui.x, y: this.ui.y };
  }

  destroy(): void {
    timer.clearAll(this);
    this.ui.dispose();
  }

  private get fightDirection(): WorldObjectDirEm {
    return this._isLeftFight ? RightDown : LeftDown;
  }

  private toMove(target: { x: number; y: number }, state: VQArenaHeadState): void {
    this._state = state;
    this.target = target;
    const { x, y } = this.ui;
    this.ui.play(run, directionOf(target.x < x, target.y < y));
  }

  private walk(length: number): void {
    const { ui, target } = this;
    const left = distance(ui, target);
    const share = left > length ? length / left : 1;
    ui.setXY(ui.x + (target.x - ui.x) * share, ui.y + (target.y - ui.y) * share);
    this.onUpdatePos();
    if (share < 1) return;
    if (this._state === VQArenaHeadState.move) return this.toStay();
    this._state = VQArenaHeadState.fightReady;
    ui.play(idle2, this.fightDirection);
  }

  /** Whether nobody stands there, or is on his way to it. */
  private isFree({ x, y }: { x: number; y: number }): boolean {
    const scale = this.scaleAt(y);
    return this.crowd.every((other) => {
      if (other === this) return true;
      const place = other._state === VQArenaHeadState.move ? other.target : other.ui;
      return Math.abs(place.x - x) > ROOM.x * scale || Math.abs(place.y - y) > ROOM.y * scale;
    });
  }

  private scaleAt(y: number): number {
    const [far, near] = this._scaleArg;
    const depth = y / (2 * this._radius * this._yRatio);
    return far + (near - far) * Math.min(Math.max(depth, 0), 1);
  }

  /** Nearer is larger, and in front. */
  private onUpdatePos(): void {
    const { ui } = this;
    ui.setScale(this.scaleAt(ui.y));
    ui.zOrder = Math.round(ui.y) + 1;
  }

  private ringPoint(): { x: number; y: number } {
    const { _radius: radius } = this;
    MathUtils.randCircleXY2(radius, radius, radius, drawn, this._innerRadius);
    return { x: drawn.x, y: drawn.y };
  }

  /** Where the way first meets the inner circle. One that leads outwards from it does not. */
  private edgeOnTheWay(
    from: { x: number; y: number },
    to: { x: number; y: number },
  ): { x: number; y: number } | undefined {
    const [wayX, wayY] = [to.x - from.x, to.y - from.y];
    const [x, y] = [from.x - this._radius, from.y - this._radius];
    const inwards = -(x * wayX + y * wayY);
    if (inwards <= 0 || Math.hypot(x, y) < this._innerRadius - EDGE) return undefined;
    const way = wayX ** 2 + wayY ** 2;
    const beyond = x ** 2 + y ** 2 - this._innerRadius ** 2;
    const root = inwards ** 2 - way * beyond;
    if (root < 0) return undefined;
    const share = Math.max((inwards - Math.sqrt(root)) / way, 0);
    return share <= 1 ? { x: from.x + wayX * share, y: from.y + wayY * share } : undefined;
  }
}

function directionOf(isLeft: boolean, isUp: boolean): WorldObjectDirEm {
  if (isLeft) return isUp ? LeftUp : LeftDown;
  return isUp ? RightUp : RightDown;
}

function distance(a: { x: number; y: number }, b: { x: number; y: number }): number {
  return Math.hypot(a.x - b.x, a.y - b.y);
}
