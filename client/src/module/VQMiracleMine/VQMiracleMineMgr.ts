/*
 * Keeps the client's state of the mine carts in step with the server and answers questions about
 * the grid. Requests change nothing here; the answers do, through the handlers registered in the
 * constructor. These write into `DC.selfVo.activityMineCarUserData` first, rebuild the grid where
 * carts have changed, and only then tell the screens. The grid is derived from that record by
 * `initPos` and must not be read as current before this has run.
 */
import {
  ActivityMineCarLayerData,
  ActivityMineCarNextLayerC2GS,
  ActivityMineCarRandomLayerC2GS,
  ActivityMineCarRandomLayerGS2C,
  ActivityMineCarShopBuyC2GS,
  ActivityMineCarStandardRewardC2GS,
  ActivityMineCarStandardRewardGS2C,
  ActivityMineCarUserData,
} from "../../../message/game/ActivityMineCarMsg";
import { InventoryAddGS2C } from "../../../message/game/Inventory";
import { askRecord, sendOnce } from "../../manager/ask";
import { DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { single } from "../../single";
import { VQActivityMineCarTbl } from "../../tbl";
import { Utils } from "../../utils/Utils";
import { type LayerShopRow, type LayerShopState, layerShopState } from "../digging/rules/layerShop";
import { ActivityChange } from "../VQActivity/ActivityChange";
import { VQActivityManager } from "../VQActivity/VQActivityManager";
import { CARTS, nextCarOf, runIn, TRAINS } from "./rules";

export enum Dir {
  Up,
  Down,
  Left,
  Right,
}

/** A cart of the layer. Row 0 is the lowest, column 0 the leftmost; spot 0 is an empty cart. */
export interface MineCell {
  id: string;
  x: number;
  y: number;
  spotId: number;
}

/**
 * Row 0 is the lowest, so going up adds to y: up from column 2, row 1 is column 2, row 2.
 */
const STEPS: Record<Dir, readonly [x: number, y: number]> = {
  [Dir.Up]: [0, 1],
  [Dir.Down]: [0, -1],
  [Dir.Left]: [-1, 0],
  [Dir.Right]: [1, 0],
};

/** The mine carts of the player, laid out as a grid. */
export class VQMiracleMineMgr {
  static get ins(): VQMiracleMineMgr {
    return single(VQMiracleMineMgr);
  }

  private readonly _width = CARTS;
  private readonly _height = TRAINS;
  /**
   * Row first, then column: `_pos[y][x]`. Empty until `initPos` has run.
   */
  private _pos: MineCell[][] = [];

  constructor() {
    GSMIns.onRecord(ActivityMineCarUserData, this, this.onMineCarUserData)
      .onRecord(ActivityMineCarRandomLayerGS2C, this, this.onActivityMineCarRandomLayerGS2C)
      .onRecord(ActivityMineCarStandardRewardGS2C, this, this.onActivityMineCarStandardRewardGS2C);
    // A reconnection brings another record.
    E.ins.on(EventName.INIT_SELFSETOVER, this, this.initPos);
  }

  get width(): number {
    return this._width;
  }

  get height(): number {
    return this._height;
  }

  /** Sends the next row of carts, or fills a layer anew. `onFailed` runs when nothing will come of it. */
  static sendNextCar(owner: object = VQMiracleMineMgr.ins, onFailed?: () => unknown): boolean {
    const now = VQActivityMineCarTbl.getCfg(DC.selfVo.activityMineCarUserData.carId);
    // A next row with train 0 stands for the start of a layer. If the present `carId` has no row
    // in the table, an ordinary row is sent.
    const isRefresh = now !== undefined && nextCarOf(now)?.train === 0;
    // The two requests differ in their answer: a new layer brings the whole record, a row of carts
    // only its own data. False tells the caller that nothing was asked.
    return isRefresh
      ? askRecord(owner, new ActivityMineCarNextLayerC2GS(), {
          answer: ActivityMineCarUserData,
          onFailed,
        })
      : askRecord(owner, new ActivityMineCarRandomLayerC2GS(), {
          answer: ActivityMineCarRandomLayerGS2C,
          onFailed,
        });
  }

  /**
   * Nothing is marked as claimed here; that happens when the answer arrives.
   */
  claim(standardId: number): void {
    sendOnce(ActivityMineCarStandardRewardC2GS.with({ standardId }));
  }

  buy(shopId: number): void {
    sendOnce(ActivityMineCarShopBuyC2GS.with({ shopId }));
  }

  initPos(): void {
    const { layerDataArr } = DC.selfVo.activityMineCarUserData;
    // Trains count from 1 and rows from 0, so train 1 fills row 0. The data is looked up by train,
    // not by its place in the array. Rows not yet sent, and columns without an entry, get spot 0.
    this._pos = Array.from({ length: this._height }, (_, y) => {
      const row = layerDataArr.find(
        ({ carId }) => VQActivityMineCarTbl.getCfg(carId)?.train === y + 1,
      );
      // The cells are new objects on each call; one kept from an earlier grid is no longer found
      // by identity.
      return Array.from({ length: this._width }, (__, x) => ({
        ...{ id: `${y}_${x}`, x, y },
        spotId: row?.spotIdArr[x] ?? 0,
      }));
    });
  }

  getPosData(x: number, y: number): MineCell | undefined {
    // Outside the grid this yields undefined instead of failing, which ends the walk in
    // `getSameSlotByDir`.
    return this._pos[y]?.[x];
  }

  getPosDataByDir(x: number, y: number, dir: Dir): MineCell | undefined {
    const [right, up] = STEPS[dir];
    return this.getPosData(x + right, y + up);
  }

  /** The carts alike from this one on, itself first; none when its neighbour differs. */
  getSameSlotByDir(cell: MineCell, dir: Dir): MineCell[] {
    const same: MineCell[] = [];
    let next = this.getPosDataByDir(cell.x, cell.y, dir);
    // Stops at the edge, at another load and at an empty cart, whose spot is 0, so empty carts
    // never form a run. With spots 5, 5, 5, 2, going right from column 0 gives three cells, from
    // column 2 none.
    while (next?.spotId && next.spotId === cell.spotId) {
      same.push(next);
      next = this.getPosDataByDir(next.x, next.y, dir);
    }
    return same.length > 0 ? [cell, ...same] : [];
  }

  /** The runs of a row. */
  getSameSlotByRow(row: readonly MineCell[]): MineCell[][] {
    // `runIn` answers with positions, which become cells here. The list holds one run at most.
    const run = runIn(row.map(({ spotId }) => spotId)).map((at) => row[at]);
    return run.length > 0 ? [run] : [];
  }

  checkShopState(row: Pick<LayerShopRow, "id" | "layer">): LayerShopState {
    return layerShopState(row, DC.selfVo.activityMineCarUserData);
  }

  private onMineCarUserData(record: ActivityMineCarUserData): void {
    DC.selfVo.activityMineCarUserData = record.copyOne();
    // Reads the record stored just above, so the order matters.
    this.initPos();
    this.refreshEntrances();
  }

  private onActivityMineCarRandomLayerGS2C(msg: ActivityMineCarRandomLayerGS2C): void {
    const record = DC.selfVo.activityMineCarUserData;
    const { layerData } = msg;
    record.carId = msg.carId;
    // An entry for the same row is overwritten, so a `carId` appears once even if its data comes
    // again.
    const held = record.layerDataArr.find(({ carId }) => carId === msg.carId);
    if (held) held.copydata(layerData);
    else record.layerDataArr.push(new ActivityMineCarLayerData().copydata(layerData));
    for (const inv of msg.rewardArr) DC.addInventoryToC(inv);
    // Before the event, because its listeners draw from the grid.
    this.initPos();
    // The mine shows what its carts bring; whoever has left it hears of it in passing.
    if (!E.ins.hasListener(EventName.VQ_MINE_CAR_NEXT_CAR))
      for (const inv of msg.rewardArr) DC.floatInv2(inv);
    // Listeners get a deep copy, so their changes do not reach the message.
    E.ins.event(EventName.VQ_MINE_CAR_NEXT_CAR, [Utils.deepCopy(msg)]);
    this.refreshEntrances();
  }

  private onActivityMineCarStandardRewardGS2C(msg: ActivityMineCarStandardRewardGS2C): void {
    // Noted before the event: the goals are redrawn from this list when it arrives.
    DC.selfVo.activityMineCarUserData.standardIdArr.push(msg.standardId);
    // Collects the rewards so that they are booked in one piece.
    const gains = new InventoryAddGS2C();
    for (const inv of msg.rewardArr) gains.addInv(inv);
    DC.onInventoryData(gains);
    E.ins.event(EventName.VQ_MINE_CAR_GET_TARGET_REWARD, [Utils.deepCopy(msg)]);
    this.refreshEntrances();
  }

  /** Their dots count what waits in the mine. */
  private refreshEntrances(): void {
    const node = VQActivityManager.ins.getNodeByPage("VQMiracleMineView");
    // Without a node for this page there is no entrance to tell.
    if (node) E.ins.event(EventName.ACTIVITY_DATA_CHANGE, [ActivityChange.DataChanged, node.id]);
  }
}

/**
 * Merges into the payloads of `E`, so the compiler checks what is sent and received with these two
 * events.
 */
declare module "../../manager/E" {
  interface Payloads {
    [EventName.VQ_MINE_CAR_NEXT_CAR]: [row: ActivityMineCarRandomLayerGS2C];
    [EventName.VQ_MINE_CAR_GET_TARGET_REWARD]: [goal: ActivityMineCarStandardRewardGS2C];
  }
}
