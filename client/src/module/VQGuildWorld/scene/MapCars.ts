/*
 * Places two kinds of figures on the guild map. The mirage's cars stand still: they are put into
 * `mirage` with a maker for each figure. The carts for the wonders move: each new list is compared
 * with the remembered one, and only the differences reach `travellers`, under the key `wonder`
 * plus the user's name. A cart's place and its direction both come from server time, so nothing
 * here counts frames.
 */
import { DisplayNode, type PointLike, Skeleton } from "../../../../../engine";
import type { Plain } from "../../../../message/commands";
import { FakeSLGFixedGridCFGIdEm } from "../../../../message/enums";
import type { unionCarData } from "../../../../message/vq/unionPlaces";
import { DC } from "../../../manager/DataCenter";
import { VQMirageGatherTbl } from "../../../tbl";
import { ServerTime } from "../../../utils/ServerTime";
import { showPlayer } from "../../../utils/VQViewUtils";
import { VQResUrlEm } from "../../../VQDefines";
import { type HangupEntry, VQGuildWonderMgr } from "../../VQGuildWonder/VQGuildWonderMgr";
import { VQGuildSLGDataMgr } from "../mgr/VQGuildSLGDataMgr";
import { MapFigure } from "./MapFigure";
import { nameOver } from "./nameOver";
import { placeBeside } from "./placeBeside";
import type { SLGScene } from "./SLGScene";
import { Sights } from "./Sights";
import type { Travellers } from "./Travellers";

/** The gathering places are a ring around the gate. Who finds his taken stands so much farther out. */
const NEXT_RING = 0.8;
const CAR_SCALE = 0.45;
const NAME_HEIGHT = 130;
/** A member behind his cart, which is as high as his waist. */
const PUSHED = { hero: 0.5, cart: 0.75, apart: 70, nameHeight: 200 };
/** Map pixels a second of one who pushes a cart. */
const PUSHING_SPEED = 70;

/** The mirage's cars, and the carts that members push to a wonder and back. */
export class MapCars {
  readonly mirage = new Sights<MapFigure>();
  /** The list as it was last drawn. */
  private _wonderCarDataBU: HangupEntry[] = [];

  constructor(
    private readonly scene: SLGScene,
    private readonly travellers: Travellers,
  ) {}

  addCars(): void {
    // Cleared before the guild is checked, so that no car stays behind on the map of another
    // guild.
    this.mirage.clear();
    // They are the own guild's.
    if (!VQGuildSLGDataMgr.ins.checkCurGuildIsSelfGuild()) return;
    const spots = VQMirageGatherTbl.getPoints();
    // A spot without a middle is left out of the mean, but `spots` itself stays whole, since the
    // cars are dealt out by its indices.
    const places = spots.flatMap((spot) => this.scene.middleOf(spot) ?? []);
    const mean = (side: "x" | "y") =>
      places.reduce((sum, place) => sum + place[side], 0) / places.length;
    const gate = { x: mean("x"), y: mean("y") };
    // Cars fill the spots in order and then start again one ring farther out. With 12 spots, the
    // car at index 14 gets spot 2 in ring 1.
    Object.values(DC.mirageData.carData).forEach((car, at) =>
      this.addCarMoveObj(car, spots[at % spots.length], gate, Math.floor(at / spots.length)),
    );
  }

  initWonderCars(): void {
    this._wonderCarDataBU = [];
    this.onWonderCarDataChangeCB();
  }

  /** Whoever goes on with the same cart to the same wonder is left alone. */
  onWonderCarDataChangeCB(): void {
    // Copies, because the next call compares against these values. Entries shared with the manager
    // could change in place, and then old and new would look the same.
    const now = VQGuildWonderMgr.ins.wonderHangupData.map((entry) => ({ ...entry }));
    const isSame = (a?: HangupEntry, b?: HangupEntry) =>
      !!a?.type && a.type === b?.type && a.curCar === b.curCar;
    const entryOf = (list: HangupEntry[], name: string) =>
      list.find(({ username }) => username === name);
    // Removal comes before creation. Both use the same key, so in the other order a changed cart
    // would be taken away right after it was put.
    for (const old of this._wonderCarDataBU)
      if (!isSame(old, entryOf(now, old.username))) this.removeOneSimpleCar(old.username);
    for (const entry of now)
      if (entry.type && !isSame(entry, entryOf(this._wonderCarDataBU, entry.username)))
        this.createWonderData(entry);
    // An entry is remembered even if its cart could not be placed for want of a camp. It is not
    // tried again until it changes, or until `redraw` or `initWonderCars` is called.
    this._wonderCarDataBU = now;
  }

  removeOneSimpleCar(userName: string): void {
    this.travellers.remove(`wonder ${userName}`);
  }

  redraw(userName: string): void {
    const entry = this._wonderCarDataBU.find(({ username }) => username === userName);
    if (entry?.type) this.createWonderData(entry);
  }

  clear(): void {
    this.mirage.close();
    this._wonderCarDataBU = [];
  }

  private addCarMoveObj(
    car: Plain<unionCarData>,
    spot: number,
    gate: PointLike,
    ring: number,
  ): void {
    const middle = this.scene.middleOf(spot);
    if (!middle) return;
    // Ring 0 is the spot itself. Each further ring adds 0.8 of the distance from the gate: a spot
    // 100 pixels away gives 180 in ring 1 and 260 in ring 2.
    const x = middle.x + (middle.x - gate.x) * NEXT_RING * ring;
    const y = middle.y + (middle.y - gate.y) * NEXT_RING * ring;
    this.mirage.put(car.guid, x, y, () => {
      const figure = new MapFigure(spot, VQResUrlEm.slgWheelBarrow, CAR_SCALE, 1);
      nameOver(figure, car.username, NAME_HEIGHT);
      figure.zOrder = y;
      return this.scene.figures.addChild(figure).setXY(x, y);
    });
  }

  private createWonderData({ username, type, curCar, startTime }: HangupEntry): void {
    const { ins } = VQGuildSLGDataMgr;
    const camp = ins.getUnionCampsiteData(username);
    // `type` counts the wonders from 1, and 0 stands for none. Type 1 is `Wonder1` itself and type
    // 2 the value after it, so the wonders' enum values must follow one another.
    const wonder = ins.getFixedResPoint(FakeSLGFixedGridCFGIdEm.Wonder1 + type - 1);
    const from = camp && this.scene.middleOf(camp.point);
    const to = from && placeBeside(this.scene, wonder, from);
    if (!from || !to) return;
    // One way only: 700 map pixels take 10 seconds.
    const seconds = Math.hypot(from.x - to.x, from.y - to.y) / PUSHING_SPEED;
    // There and back again.
    const trip = () => ((ServerTime.serverMS / 1000 - startTime) / seconds) % 2;
    this.travellers.put(`wonder ${username}`, {
      ...{ from, to, username, isOwn: username === DC.selfVo.username },
      // Below 1 the trip leads out, from there on back. A trip of 0.5 gives a share of 0.5, 1
      // gives 1 at the wonder, and 1.5 gives 0.5 again. At 2 it starts over at the camp.
      share: () => 1 - Math.abs(1 - trip()),
      dress: (box, runs) => {
        // The pair must be the box's first child, because `turn` takes that one to mirror. The
        // name is added outside the pair and so is not mirrored with it.
        box.addChild(pushedCart(username, curCar + 1, runs));
        nameOver(box, username, PUSHED.nameHeight);
      },
      turn: ({ children: [pushed] }) => {
        // Right on the way out if the wonder lies to the right, and right on the way back if it
        // lies to the left.
        pushed.scaleX = trip() < 1 === to.x > from.x ? 1 : -1;
      },
    });
  }
}

/** Both look to the right. */
function pushedCart(userName: string, id: number, runs: boolean): DisplayNode {
  const pair = new DisplayNode();
  const cart = pair.addChild(new Skeleton(VQResUrlEm.slgWheelBarrow));
  // The pair's origin lies midway between cart and member, so mirroring the whole pair keeps the
  // cart in front.
  cart.setScale(-PUSHED.cart, PUSHED.cart).setXY(PUSHED.apart / 2, 0);
  // Only odd numbers are used: id 1 plays `run1_a`, id 2 `run3_a`, id 3 `run5_a`.
  cart.play(`run${2 * id - 1}_a`, true);
  cart.isCalm = true;
  cart.isStill = !runs;
  const member = VQGuildSLGDataMgr.ins.getGuildUnionUserData(userName);
  const place = pair.addChild(new DisplayNode()).setXY(-PUSHED.apart / 2, 0);
  if (member)
    void showPlayer(place, member, PUSHED.hero, true).then(([hero]) => {
      // The figure arrives later, and the pair may have been destroyed by then.
      if (!hero || pair.destroyed) return;
      hero.isCalm = true;
      hero.scaleX *= hero.turnFor("a", true);
      hero.play("push_cart_a", true);
      hero.isStill = !runs;
    });
  return pair;
}
