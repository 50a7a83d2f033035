/*
 * Draws the plate of one colour and handles the stones on it: lifting, dropping, tapping, filling
 * and clearing. The grid in `data` decides what fits, while stoneMap, stoneData and places keep a
 * stone's view, record and cell under its id and have to change together. Moves by hand show at
 * once and then go out through the view's controller; a refusal ends in restore, which rebuilds
 * the plate from the player's record. A stone lifted off the plate leaves the maps and is kept in
 * tempStone until endDrag. resetPan has to run first, since `data` is unset before it.
 */
import {
  Ease,
  NodeEvent,
  type Pointer,
  type PointLike,
  Rectangle,
  tweenMs,
} from "../../../../engine";
import { HorcruxColor } from "../../../message/enums";
import type { HorcruxPlateData, VQ_oneHSData } from "../../../message/vq/VQHorcruxMsg";
import {
  type Pan,
  type StoneView,
  VQHQStone1,
  VQHQStone2,
  VQHQStone3,
  VQHQStone4,
  VQHQStone5,
  VQHQStone6,
} from "../../../res/ui/VQHQ/plate";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { VQHQ2StoneTbl } from "../../tbl";
import { MouseDownHook } from "../../tools/MouseDownHook";
import { boundOf, showCells } from "./plateCells";
import type { Placement } from "./rules/layout";
import type { VQHPData } from "./rules/VQHPData";
import { DragFrom, getStoneDataAtColor, shapeOf } from "./VQHQ";
import { VQHQCtrl } from "./VQHQCtrl";
import type { DragData } from "./VQHQDragMgr";
import type { VQHQHunHuanView } from "./VQHQHunHuanView";

const SCALE = 0.9;
const GHOST_ALPHA = 0.6;
const HINT_ALPHA = 0.22;
const SNAP_MS = 160;

/** A stone as it lies on the plate. */
interface Laid {
  uuid: number;
  cfgId: number;
  row: number;
  col: number;
}

/** The plate on the ring page: its cells, its stones, and whatever the finger does with them. */
export class VQHQPan {
  readonly maxRow = 7;
  readonly maxCol = 7;
  readonly _cellW = 76;
  readonly _cellH = 76;
  readonly _gap = 23;
  readonly _marging = 0;
  readonly stoneUI = [VQHQStone1, VQHQStone2, VQHQStone3, VQHQStone4, VQHQStone5, VQHQStone6];
  readonly stoneMap = new Map<number, StoneView>();
  readonly stoneData = new Map<number, VQ_oneHSData>();
  data!: VQHPData;
  color: HorcruxColor = HorcruxColor.Blue;
  /**
   * Steps left free to the left of column 1, as rBorder is above row 1; place adds them and
   * inWhichCell takes them off again.
   */
  cBorder = 0;
  rBorder = 0;
  _col = 0;
  _row = 0;
  /** What is being dragged off the plate, and where it lay. */
  tempStone: VQ_oneHSData | undefined = undefined;
  tempStoneInfo: Laid | undefined = undefined;
  readonly mouse: MouseDownHook<number>;

  /** A small plate is drawn larger, and with it whatever is carried to it. */
  zoom = 1;

  /** The stone under each finger. */
  private readonly pressed = new WeakMap<Pointer, number>();
  /**
   * Kept apart from the grid, so that fillCells can rebuild the grid from it.
   */
  private readonly places = new Map<number, Laid>();
  /** Shows where the carried stone would lie. */
  private ghost: StoneView | undefined;

  constructor(
    readonly ui: Pan,
    readonly view: VQHQHunHuanView,
  ) {
    this.mouse = new MouseDownHook<number>(
      ui,
      (shape, press) => this.onDragStart(shape, press),
      (shape, press) => this.onClick(shape, press),
      (press) => view.drag.putBack(press),
    );
    E.ins
      .on(EventName.VQ_HQ_HS_UP, this, this.onStoneUp)
      .on(EventName.VQ_HQ_HS_DOWN, this, this.onStoneDown);
  }

  resetPan(color: HorcruxColor, mapId: number, plate: HorcruxPlateData | undefined): void {
    this.color = color;
    // The grid is the controller's own object for this colour, not a copy, so changes made here
    // are seen there too.
    this.data = VQHQCtrl.inst.panData[color];
    // The map comes before the stones, because place needs its borders to find their position.
    this.resetBottom(mapId);
    this.refreshStones(plate);
  }

  resetBottom(mapId: number): void {
    const { data } = this;
    data.resetBottom(mapId);
    [this.cBorder, this.rBorder, this._col, this._row] = [
      data.cBorder,
      data.rBorder,
      data.col,
      data.row,
    ];
    showCells(this.ui, data);
  }

  refreshStones(plate: HorcruxPlateData | undefined): void {
    this.data.refreshStones(plate);
    for (const id of [...this.stoneMap.keys()]) this.removeView(id);
    plate?.storeArr.forEach((stone, at) => {
      // The record stores the column first, while the methods here take the row first.
      const [col, row] = plate.storeX_Y[at];
      this.addStone(stone, row, col);
    });
  }

  /** Back to what the server knows, after a refusal or a cut line. */
  restore(): void {
    this.refreshStones(DC.selfVo.vq_horcruxData.hsfDic[this.color]);
    // The record may still count the stone in the hand as laid. It is taken out again, or it would
    // be on the plate and under the finger at once.
    if (this.tempStone) this.delStone(this.tempStone.id);
    this.view.followPlate();
  }

  getBound(bound: Rectangle): Rectangle {
    return boundOf(this.data, bound);
  }

  addStone(stone: VQ_oneHSData, row: number, col: number, isNew = false): void {
    // A stone added a second time replaces its old view instead of doubling it. The cells it held
    // before are not freed here; delStone or fillCells does that.
    this.removeView(stone.id);
    const shape = shapeOf(stone.cfgId);
    const view = this.makeStone(stone);
    this.place(view, row, col);
    view.on(NodeEvent.DOWN, this, (press: Pointer) => {
      // The hook passes on just the shape and the press, so the id has to be noted first for
      // onDragStart and onClick to find the stone.
      this.pressed.set(press, stone.id);
      this.mouse.onMouseDown(shape, press);
    });
    this.ui.addChild(view);
    this.stoneMap.set(stone.id, view);
    this.stoneData.set(stone.id, stone);
    this.places.set(stone.id, { uuid: stone.id, cfgId: stone.cfgId, row, col });
    // Cells hold the stone's cfgId, and 0 marks them as free again, as in delStone.
    this.data.setStonePlace(stone.cfgId, row, col, stone.cfgId);
    if (isNew) view.m_t0.play();
  }

  delStone(id: number): VQ_oneHSData | undefined {
    const stone = this.stoneData.get(id);
    const place = this.places.get(id);
    // An id that is not on the plate changes nothing; onDragStart relies on the undefined to give
    // up.
    if (!stone || !place) return undefined;
    this.data.setStonePlace(stone.cfgId, place.row, place.col, 0);
    this.removeView(id);
    return stone;
  }

  /** The cell under a stone whose upper left corner lies there; it may be outside the map. */
  inWhichCell(x: number, y: number): [row: number, column: number] {
    const { _cellW, _cellH, _gap, _marging } = this;
    // Rounds to the nearest step of 76 + 23 = 99: a corner at 49 gives floor(98.5 / 99) = 0, and
    // one at 50 gives floor(99.5 / 99) = 1. Without a border these are columns 1 and 2.
    const cellOf = (at: number, length: number) =>
      Math.floor((at - _marging + length / 2 + _gap / 2) / (length + _gap));
    return [cellOf(y, _cellH) - this.rBorder + 1, cellOf(x, _cellW) - this.cBorder + 1];
  }

  onStoneUp(color: HorcruxColor, ids: readonly number[]): void {
    // The grid and the maps belong to the colour on show; the other plates are read from the
    // record when resetPan brings them up.
    if (color !== this.color) return;
    for (const id of ids) {
      const found = getStoneDataAtColor(id, color);
      // A stone that is in the hand is passed over, or it would also appear on the plate.
      if (found && id !== this.tempStone?.id)
        this.addStone(found.stone, found.row, found.col, true);
    }
    this.fillCells();
  }

  onStoneDown(color: HorcruxColor, ids: readonly number[]): void {
    if (color !== this.color) return;
    for (const id of ids) this.delStone(id);
    // It lies in the bag now, and not where it was lifted.
    if (this.tempStone && ids.includes(this.tempStone.id)) this.view.letGo();
    this.fillCells();
  }

  onClick(shape: number, press: Pointer): void {
    console.log("点击了", shape);
    // A press without a known stone falls back to 0 for the tip.
    const args = this.stoneData.get(this.pressed.get(press) ?? 0)?.cfgId ?? 0;
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQHQStoneTip, { args });
  }

  onDragStart(_shape: number, press: Pointer): void {
    if (this.view.drag.stone) return; // another finger carries one
    const id = this.pressed.get(press) ?? 0;
    // The place is read before delStone, which forgets it; onDragOut needs it to put the stone
    // back.
    this.tempStoneInfo = this.places.get(id);
    this.tempStone = this.delStone(id);
    if (!this.tempStone) return;
    const data = { stone: this.tempStone, from: DragFrom.Pan };
    this.view.drag.startDrag(this.makeCarried(this.tempStone), data, press, (view, dragged) =>
      this.onDragOut(view, dragged),
    );
    E.ins.event(EventName.VQ_HQ_PAN_DRAG_START);
  }

  /** While a stone is carried, its shade lies where it would go; or, paler, where it fits at all. */
  onDragMove(view: StoneView, { stone }: DragData): void {
    const { data } = this;
    const [row, col] = this.cellUnder(view);
    // For a stone lifted off this plate its old cells count as free, since delStone has cleared
    // them.
    const fits = data.tryStoneInGrid(stone, data.arr2, row, col);
    const place = fits ? { row, col } : data.findBestPlaceForStone(data.arr2, stone);
    // Made on the first move and then reused, until endDrag disposes of it.
    this.ghost ??= this.ui.m_preview.addChild(this.makeStone(stone));
    this.ghost.set({ visible: place !== undefined, alpha: fits ? GHOST_ALPHA : HINT_ALPHA });
    if (place) this.place(this.ghost, place.row, place.col);
  }

  /** The middle of the free cells that the stone would fill, on the stage. */
  middleFor(stone: VQ_oneHSData): PointLike | undefined {
    const place = this.data.findBestPlaceForStone(this.data.arr2, stone);
    if (!place) return undefined;
    // The view is added just to be measured on the stage, and is gone again before the method
    // returns.
    const view = this.ui.addChild(this.makeStone(stone));
    this.place(view, place.row, place.col);
    const { x, y, width, height } = view.localToGlobalRect();
    view.dispose();
    return { x: x + width / 2, y: y + height / 2 };
  }

  /** It snaps in at once, and springs back if the server has another opinion. */
  onDrop(view: StoneView, dragged: DragData): void {
    const { stone } = dragged;
    // The cell is read while the view still exists, since land disposes of it.
    const [row, col] = this.cellUnder(view);
    if (!this.data.tryStoneInGrid(stone, this.data.arr2, row, col))
      return this.onDragOut(view, dragged);
    // Landing comes before sending. A refusal restores at once, and restore would take a stone
    // that is still in the hand off the plate.
    this.land(view, stone, row, col);
    this.install([{ stone, row, col }]);
  }

  /** Back to where it was lifted. */
  onDragOut(view: StoneView, { from }: DragData): void {
    const { tempStone: stone, tempStoneInfo: info } = this;
    // A stone lifted off the plate returns to its old cells and nothing is sent. One from the bag
    // has no tempStone, so its view is dropped and the bag redrawn.
    if (stone && info) return this.land(view, stone, info.row, info.col);
    this.endDrag(view);
    if (from === DragFrom.Bag) this.view.bag.refresh(this.color);
  }

  quickInstallStones(): void {
    const stones = this.getAvailableStones();
    if (stones.length === 0) return console.log("没有可用的魂石进行自动布局");
    const layout = this.data.tryLayoutStones(stones);
    if (layout.length > 0) this.install(layout);
  }

  getAvailableStones(): VQ_oneHSData[] {
    return Object.values(DC.selfVo.vq_horcruxData.stoneDic).filter(
      ({ id, cfgId }) =>
        !this.stoneMap.has(id) && VQHQ2StoneTbl.getCfg(cfgId)?.appear_rate[this.color - 1] === 1,
    );
  }

  quickClearStones(): void {
    const ids = [...this.stoneData.keys()];
    if (ids.length > 0) this.takeOff(ids);
  }

  takeOff(ids: number[]): void {
    // The colour is held for the callback, because the player may be looking at another plate when
    // a refusal arrives.
    const { color } = this;
    // The stones stay where they are for now; onStoneDown removes them when their ids come back.
    const goesOut = this.view.ctrl.unInstallStoneArr(color, ids, () => this.restoreIf(color));
    if (!goesOut) this.restore();
  }

  /** Forgets the stone in the air; whoever calls it says where the stone goes. */
  endDrag(view: StoneView): void {
    view.dispose();
    this.ghost?.dispose();
    this.ghost = this.tempStone = this.tempStoneInfo = undefined;
    this.view.ui.m_drag.selectedIndex = 0;
  }

  onDestroy(): void {
    for (const id of [...this.stoneMap.keys()]) this.removeView(id);
    this.ghost = this.tempStone = this.tempStoneInfo = undefined;
    E.ins.offAllCaller(this);
    this.mouse.onDestroy();
  }

  private install(layout: readonly Placement[]): void {
    const { color } = this;
    // Here the stones that quickInstallStones lays out are not drawn yet; onStoneUp adds them once
    // the record holds them.
    const goesOut = this.view.ctrl.installStoneArr(color, layout, () => this.restoreIf(color));
    if (!goesOut) this.restore();
  }

  /** An answer fills the grid from the record, which knows neither the hand nor what was laid down since. */
  private fillCells(): void {
    this.data.clearAllStone();
    // `places` has no entry for a stone lifted off the plate, so its cells stay free, while stones
    // laid down since are written back in.
    for (const { cfgId, row, col } of this.places.values())
      this.data.setStonePlace(cfgId, row, col, cfgId);
  }

  /** Out of the hand into its cells. */
  private land(view: StoneView, stone: VQ_oneHSData, row: number, col: number): void {
    // The corner has to be read before endDrag disposes of the carried view.
    const corner = view.localToGlobal(0, 0);
    this.endDrag(view);
    this.addStone(stone, row, col);
    const laid = this.stoneMap.get(stone.id)!;
    const from = this.ui.globalToLocal(corner.x, corner.y);
    // x and y are already those of the cell, and the offset alone makes up the difference. Dropped
    // at 210 for a cell at 198, the stone starts with an offset of 12 and slides to 0 in 160 ms.
    laid.set({ offsetX: from.x - laid.x, offsetY: from.y - laid.y });
    tweenMs.to(laid, { offsetX: 0, offsetY: 0 }, SNAP_MS, { ease: Ease.cubicOut });
    this.view.followPlate();
  }

  private restoreIf(color: HorcruxColor): void {
    // A late refusal must not redraw another colour's plate or touch one that has been disposed
    // of.
    if (color === this.color && !this.ui.isDisposed) this.restore();
  }

  makeCarried(stone: VQ_oneHSData): StoneView {
    return this.makeStone(stone).setScale(SCALE * this.zoom);
  }

  private makeStone({ cfgId, colorArr }: VQ_oneHSData): StoneView {
    // The shape is an index into the six views, so shapeOf has to give 0 to 5 here.
    const view = this.stoneUI[shapeOf(cfgId)].create() as StoneView;
    view.m_c1.selectedIndex = colorArr[0] - 1;
    return view.setScale(SCALE);
  }

  private place(view: StoneView, row: number, col: number): void {
    // The inverse of inWhichCell: column 2 with a border of 1 lies at (2 - 1 + 1) * 99 = 198.
    view.setXY(
      (col - 1 + this.cBorder) * (this._cellW + this._gap),
      (row - 1 + this.rBorder) * (this._cellH + this._gap),
    );
  }

  private cellUnder(view: StoneView): [row: number, column: number] {
    const corner = view.localToGlobal(0, 0);
    const { x, y } = this.ui.globalToLocal(corner.x, corner.y);
    return this.inWhichCell(x, y);
  }

  private removeView(id: number): void {
    this.stoneMap.get(id)?.dispose();
    // The grid is left alone; a caller that wants the cells free has to clear them itself, as
    // delStone does.
    for (const map of [this.stoneMap, this.stoneData, this.places]) map.delete(id);
  }
}
