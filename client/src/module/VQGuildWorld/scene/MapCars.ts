import { Skeleton } from "../../../../../engine";
import type { Plain } from "../../../../message/commands";
import { FakeSLGFixedGridCFGIdEm } from "../../../../message/enums";
import type { unionCarData } from "../../../../message/vq/unionPlaces";
import { DC } from "../../../manager/DataCenter";
import { VQGuildWonderCarTbl, VQMirageGatherTbl } from "../../../tbl";
import { ServerTime } from "../../../utils/ServerTime";
import { VQResUrlEm } from "../../../VQDefines";
import { type HangupEntry, VQGuildWonderMgr } from "../../VQGuildWonder/VQGuildWonderMgr";
import { VQGuildSLGDataMgr } from "../mgr/VQGuildSLGDataMgr";
import { MapFigure } from "./MapFigure";
import { nameOver } from "./nameOver";
import { placeBeside } from "./placeBeside";
import type { SLGScene } from "./SLGScene";
import { Sights } from "./Sights";
import type { Travellers } from "./Travellers";

/** The gathering places are a ring around the gate. Who finds his taken stands beside it. */
const ROOM = 96;
const CAR_SCALE = 0.45;
const NAME_HEIGHT = 130;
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
    this.mirage.clear();
    // They are the own guild's.
    if (!VQGuildSLGDataMgr.ins.checkCurGuildIsSelfGuild()) return;
    const spots = VQMirageGatherTbl.getPoints();
    Object.values(DC.mirageData.carData).forEach((car, at) =>
      this.addCarMoveObj(car, spots[at % spots.length], Math.floor(at / spots.length)),
    );
  }

  initWonderCars(): void {
    this._wonderCarDataBU = [];
    this.onWonderCarDataChangeCB();
  }

  /** Whoever goes on with the same cart to the same wonder is left alone. */
  onWonderCarDataChangeCB(): void {
    const now = VQGuildWonderMgr.ins.wonderHangupData.map((entry) => ({ ...entry }));
    const isSame = (a?: HangupEntry, b?: HangupEntry) =>
      !!a?.type && a.type === b?.type && a.curCar === b.curCar;
    const entryOf = (list: HangupEntry[], name: string) =>
      list.find(({ username }) => username === name);
    for (const old of this._wonderCarDataBU)
      if (!isSame(old, entryOf(now, old.username))) this.removeOneSimpleCar(old.username);
    for (const entry of now)
      if (entry.type && !isSame(entry, entryOf(this._wonderCarDataBU, entry.username)))
        this.createWonderData(entry);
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

  private addCarMoveObj(car: Plain<unionCarData>, spot: number, taken: number): void {
    const middle = this.scene.middleOf(spot);
    if (!middle) return;
    const [x, y] = [middle.x + taken * ROOM, middle.y];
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
    const wonder = ins.getFixedResPoint(FakeSLGFixedGridCFGIdEm.Wonder1 + type - 1);
    const from = camp && this.scene.middleOf(camp.point);
    const to = from && placeBeside(this.scene, wonder, from);
    if (!from || !to) return;
    const seconds = Math.hypot(from.x - to.x, from.y - to.y) / PUSHING_SPEED;
    const row = VQGuildWonderCarTbl.getCfg(curCar + 1);
    this.travellers.put(`wonder ${username}`, {
      ...{ from, to, isOwn: username === DC.selfVo.username },
      // There and back again.
      share: () => 1 - Math.abs(1 - (((ServerTime.serverMS / 1000 - startTime) / seconds) % 2)),
      dress: (box, runs) => {
        const cart = box.addChild(new Skeleton(VQResUrlEm.slgSpine + (row?.car_spine ?? "")));
        cart.setScale(CAR_SCALE).play("run_a", true);
        cart.isCalm = true;
        cart.isStill = !runs;
        nameOver(box, username, NAME_HEIGHT);
      },
    });
  }
}
