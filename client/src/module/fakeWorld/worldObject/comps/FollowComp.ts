import {
  chance,
  Handler,
  Point,
  type PointLike,
  type Skeleton,
  TempletLoaded,
  templets,
} from "../../../../../../engine";
import { single } from "../../../../single";
import { Utils } from "../../../../utils/Utils";
import { FACING_SIGNS, FakeWorldLayerTypeEm } from "../../FakeWorldDefines";
import { FakeWorldResMgr } from "../../mgr/FakeWorldResMgr";
import { world } from "../../scope";
import { BaseComp } from "../BaseComp";
import type { WorldObject } from "../WorldObject";
import type { FollowData } from "../WorldObjectData";
import type { MessageKey } from "../WorldObjectMessage";

/** Where a dog stops behind a leader who stands. */
const HEEL = 165;
/** Of that: so near he comes to a leader who is slow, as one steered along a wall. */
const NEAREST = 0.7;
/** Of that: who stands nearer to a leader at rest is hidden by him, and goes to his heels. */
const HIDDEN = 0.5;
/** Cosine of the angle at a leader: who stands further aside hides no foe. */
const BETWEEN = 0.6;
/** A dog's, squared. Nearer than this he slows down, beyond 1.2 times it he hurries. */
const PACE_DISTANCE = 40_000;
/** From so far away he does not run up but appears. */
const LOST_DISTANCE = 900;
/** A leader who has flown has landed when he stands still for this long. */
const LANDED_SECONDS = 0.15;
const MOVE_END_EFFECT = "dynamic/combatVFX/common/tx_shunyi";

class Followers {
  readonly ids: number[] = [];
}

/** Keeps a dog or a mate at his leader's heels: the same way, at a pace that goes by the gap. */
export class FollowComp extends BaseComp<FollowData> {
  private startSpeed = 0;
  private isMoving = false;
  /** On his own way to the leader's heels. */
  private isMakingRoom = false;
  /** Of a leader who has not gone on since. */
  private foe: PointLike | undefined = undefined;
  private isLeaderMoving = false;
  private isSteered = false;
  private readonly lastLeaderPos = new Point(Number.MAX_VALUE, Number.MAX_VALUE);
  /** Set while a flight of the leader hides him: where that began, and how long the leader has stood. */
  private hidden: { start: Point; last: Point; stillSeconds: number } | undefined = undefined;
  private effect: Skeleton | undefined = undefined;
  private handlers: Handler[] = [];

  /** Following is on while there is one. */
  private get leader(): WorldObject | undefined {
    return this.getWorldObjectById(this.data.followObjId);
  }

  private get heel(): number {
    return this.data.heel ?? HEEL;
  }

  override init(data: FollowData): void {
    super.init(data);
    const { leader } = this;
    if (!leader) return;
    single(Followers).ids.push(this.ownerObjectId);
    this.startSpeed = leader.data.move?.curSpeed ?? 0;
    const hear = (key: MessageKey, method: () => void) => {
      const handler = new Handler(this, method);
      leader.registerRefreshCompHandler(key, handler);
      return handler;
    };
    this.handlers = [
      hear("moveData", this.refreshMoveData),
      hear("movingAngle", this.onLeaderSteered),
      hear("isArrivetargetPos", () => (this.isLeaderMoving = false)),
      hear("prosheticsData", this.onProsheticsStartCB),
      hear("foe", () => (this.foe = leader.messages.foe)),
    ];
    this.listen("isArrivetargetPos", () => (this.isMoving = this.isMakingRoom = false));
    this.comeToHeel(leader);
  }

  override update(dt: number): void {
    const { leader, owner } = this;
    if (!leader) return;
    if (this.hidden) return this.waitForLanding(leader, this.hidden, dt);
    const gap = owner.pos.distance(leader.x, leader.y);
    if (gap > LOST_DISTANCE) return this.comeToHeel(leader);
    if (this.isSteered) this.updatePosByAngle();
    if (!this.isMoving) return this.makeRoom(leader);
    if (!this.isLeaderMoving && gap <= this.heel) owner.messages.stopMove = true;
    else owner.messages.moveData = { speed: this.getSpeed(owner.x, owner.y) };
  }

  refreshMoveData(): void {
    const { leader, owner } = this;
    const order = leader?.messages.moveData;
    if (!leader || !order) return;
    this.startSpeed = order.speed || (leader.data.move?.curSpeed ?? 0);
    if (!order.movePath) return;
    this.foe = undefined;
    if (this.hidden) this.reappear(leader);
    this.isMoving = this.isLeaderMoving = true;
    this.isSteered = this.isMakingRoom = false;
    owner.messages.moveData = {
      movePath: [...order.movePath],
      speed: this.getSpeed(owner.x, owner.y),
    };
  }

  updatePosByAngle(): void {
    const { leader, owner, lastLeaderPos, heel } = this;
    if (!leader) return;
    const hasLeaderMoved = leader.x !== lastLeaderPos.x || leader.y !== lastLeaderPos.y;
    lastLeaderPos.copy(leader);
    const nearest = this.isMoving ? heel * NEAREST : heel;
    if (!hasLeaderMoved || owner.pos.distance(leader.x, leader.y) <= nearest) {
      owner.messages.movingAngle = Number.NaN;
      return;
    }
    this.isMoving = true;
    owner.messages.movingAngle = Utils.getAngleByPos(owner.x, owner.y, leader.x, leader.y);
  }

  /** It jitters from call to call, as a dog's does. */
  getSpeed(x: number, y: number): number {
    const { x: leaderX = x, y: leaderY = y } = this.leader ?? {};
    const gap = Utils.getDistanceBetweenPointNoSqrt(x, y, leaderX, leaderY);
    const from = (share: number) => this.startSpeed * (share + chance.random() * 0.3);
    if (this.isFrontFollowObj()) return from(0.4);
    const pace = PACE_DISTANCE * (this.heel / HEEL) ** 2;
    if (gap < pace) return from(0.5);
    return gap > pace * 1.2 ? from(1) : this.startSpeed;
  }

  isFrontFollowObj(): boolean {
    const { leader, owner } = this;
    if (!leader?.dir) return false;
    const [signX, signY] = FACING_SIGNS[leader.dir];
    return Math.sign(owner.x - leader.x) === signX && Math.sign(owner.y - leader.y) === signY;
  }

  /** No dog can follow a claw: all followers vanish until their leader has landed. */
  onProsheticsStartCB(): void {
    for (const id of single(Followers).ids) {
      const follower = this.getWorldObjectById(id);
      const comp = follower?.getComp(FollowComp);
      const from = comp?.leader?.pos;
      if (!follower?.visible || !comp || !from) continue;
      if (follower.data.skin) follower.data.skin.hide = true;
      follower.visible = false;
      comp.hidden = {
        start: new Point().copy(from),
        last: new Point().copy(from),
        stillSeconds: 0,
      };
    }
  }

  async createMoveEndEffect(): Promise<void> {
    const templet = templets.getOrCreateTemplet(MOVE_END_EFFECT);
    if (templet.isLoading) await FakeWorldResMgr.co.task(new TempletLoaded(templet));
    if (this.hasOwner) this.effect ??= templet.buildArmature();
  }

  override clear(): void {
    for (const handler of this.handlers.splice(0)) handler.recover();
    this.effect?.dispose();
    this.lastLeaderPos.setTo(Number.MAX_VALUE, Number.MAX_VALUE);
    single(Followers).ids.length = 0;
  }

  private onLeaderSteered(): void {
    const { leader } = this;
    if (!leader || Number.isNaN(leader.messages.movingAngle)) return;
    this.isSteered = this.isLeaderMoving = true;
    this.foe = undefined;
    this.startSpeed = leader.data.move?.curSpeed ?? 0;
  }

  private waitForLanding(leader: WorldObject, flight: NonNullable<typeof this.hidden>, dt: number) {
    const isAt = ({ x, y }: Point) => x === leader.x && y === leader.y;
    flight.stillSeconds = isAt(flight.last) && !isAt(flight.start) ? flight.stillSeconds + dt : 0;
    flight.last.copy(leader);
    if (flight.stillSeconds >= LANDED_SECONDS) this.reappear(leader);
  }

  private reappear(leader: WorldObject): void {
    this.hidden = undefined;
    this.comeToHeel(leader);
    this.owner.visible = true;
    const { x, y } = this.owner;
    void this.createMoveEndEffect().then(() => {
      if (!this.effect) return;
      world().getLayer(FakeWorldLayerTypeEm.Effect).addChild(this.effect).setXY(x, y).play(0);
    });
  }

  /** Nobody stands between a leader and his foe, nor where the leader himself or a bush hides him. */
  private isInTheWay(leader: WorldObject, at: PointLike): boolean {
    const [x, y] = [at.x - leader.x, at.y - leader.y];
    const gap = Math.hypot(x, y);
    if (gap < this.heel * HIDDEN || world().vqMapMgr.isBehindTile(at)) return true;
    if (!this.foe) return false;
    const [foeX, foeY] = [this.foe.x - leader.x, this.foe.y - leader.y];
    return x * foeX + y * foeY > BETWEEN * gap * Math.hypot(foeX, foeY);
  }

  private makeRoom(leader: WorldObject): void {
    const { owner } = this;
    if (this.isLeaderMoving || this.isMakingRoom || !this.isInTheWay(leader, owner)) return;
    const place = this.findHeel(leader, (at) => !this.isInTheWay(leader, at));
    if (!place) return;
    this.isMakingRoom = true;
    this.listen("isArrivetargetPos", () => owner.setDir(leader.dir), true);
    owner.messages.moveData = {
      movePath: [place.x, place.y],
      speed: leader.data.move?.curSpeed ?? 0,
    };
  }

  private comeToHeel(leader: WorldObject): void {
    const place = this.findHeel(leader);
    if (this.isMoving) this.owner.messages.stopMove = true;
    this.owner.setPos(place?.x ?? leader.x - this.heel / 3, place?.y ?? leader.y + 1);
    this.owner.setDir(leader.dir);
  }

  /** Behind the leader, or beside him where there is no ground behind. */
  private findHeel(leader: WorldObject, suits = (_: PointLike) => true): PointLike | undefined {
    const { heel } = this;
    const [signX, signY] = FACING_SIGNS[leader.dir];
    const around = [1, 0.6].flatMap((share) =>
      [
        [-signX, -signY],
        [-signX, signY],
        [signX, -signY],
        [signX, signY],
      ].map(([x, y]) => ({
        x: leader.x + x * heel * share * 0.865,
        y: leader.y + y * heel * share * 0.502,
      })),
    );
    const { vqMapMgr: map } = world();
    return around.filter(suits).find(({ x, y }) => {
      const cell = map.getTileGridXYByPos(x, y);
      return map.getGridDataByTPos(cell.x, cell.y)?.gridType;
    });
  }
}
