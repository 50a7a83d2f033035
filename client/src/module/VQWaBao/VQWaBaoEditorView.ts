/*
 * Lets a designer join cells into big grids and writes them out as a map file. Free cells are
 * picked on the field, made into a record with its plot, and then numbered and given offsets
 * through the selected grid's fields. `_bigGridArr` is what gets exported, `_bigGridMap` finds a
 * record's plot by its number, and both must change together. Loading a map clears the table, lays
 * new cells and adds the file's records in the same way as new ones.
 */
import { page, type PointLike, type Pointer, resources, TextEvent } from "../../../../engine";
import { digArt, LittleGrid } from "../../../res/ui/VQWaBao";
import { UI_VQWaBaoEditorView } from "../../../res/ui/VQWaBaoEditor";
import { FUIBase } from "../../manager/FGUI";
import { VQExploreEventWaBaoTbl } from "../../tbl";
import { FloatEffect } from "../floatText/FloatEffect";
import { DigPlot } from "./DigPlot";
import {
  type BigGridRecord,
  type CellRecord,
  cellAt,
  cellPlace,
  gridOf,
  mapURL,
  type WaBaoMap,
} from "./mapFile";
import { VQWaBaoHelp } from "./VQWaBaoHelp";

/** The measure of every map so far. */
const FIRST_SIZE = { columns: 21, rows: 31 } as const;
/**
 * Plots are drawn on this ground whichever map is loaded; the exported file does not name it.
 */
const LAND = "forest";

interface GridCell {
  gridX: number;
  gridY: number;
  grid: LittleGrid;
}

/** Builds the map files of the treasure dig. */
export class VQWaBaoEditorView extends FUIBase<UI_VQWaBaoEditorView> {
  static override ui = UI_VQWaBaoEditorView;
  override blockOther = true;
  override drawCallOptimize = true;

  /**
   * Columns, despite the letter: on loading it takes `mapW`, and `_gridV` takes `mapH`.
   */
  _gridH: number = FIRST_SIZE.columns;
  _gridV: number = FIRST_SIZE.rows;
  /**
   * Keyed by column and row, as "3_7".
   */
  readonly _gridMap = new Map<string, GridCell>();
  readonly _bigGridArr: BigGridRecord[] = [];
  readonly _bigGridMap = new Map<number, DigPlot>();
  _curGrid: BigGridRecord | undefined;
  /**
   * Whether the number field differs from the selected record's number. Set when the field loses
   * focus, read by the apply button.
   */
  _curGridIdChagned = false;
  _id = 1;
  private _startMapX = 0;
  private _startMapY = 0;
  /** The cells of which the next big grid is made. */
  private readonly picked = new Set<GridCell>();

  override onAwake(): void {
    const { ui } = this;
    const { m_box, m_start } = ui.m_field;
    ui.makeFullScreen();
    ui.m_btn_back.onClick(this, this.onClosePanel);
    ui.m_btn_create.onClick(this, this._onClickCreateGridBtn);
    ui.m_btn_export.onClick(this, this._onClickExportBtn);
    ui.m_btn_apply.onClick(this, this._onClickApplyBtn);
    ui.m_btn_load.onClick(this, () => void this._onClickLoadMap());
    ui.m_btn_destroy.onClick(this, this._onClickDestroyBtn);
    ui.m_copy.m_input.on(TextEvent.FOCUS, this, this._onClickCopy);
    ui.m_id.m_input.on(TextEvent.BLUR, this, this._onIdBlur);
    ui.m_idM.m_input.on(TextEvent.BLUR, this, this._onIdMBlur);
    for (const field of this.offsetFields) field.m_input.on(TextEvent.BLUR, this, this.setOffsets);
    ui.m_field.onClick(this, this.onClickField);
    m_box.m_bubble.visible = false;
    m_box.draggable = true;
    m_box.opaque = true;
    m_box.setXY(ui.m_field.width / 2, ui.m_field.height / 2);
    // The marker gives the origin of all cell places. It has to be read before it is disposed of
    // and before the cells are laid.
    [this._startMapX, this._startMapY] = [m_start.x, m_start.y];
    m_start.dispose();
    this._initGrids();
    this._clearCurGrid();
  }

  _initGrids(): void {
    for (let i = 0; i < this._gridH; i++)
      for (let j = 0; j < this._gridV; j++) {
        // Anchored at the middle of the upper edge, so this is the point that `setXY` puts on the
        // cell's place.
        const grid = LittleGrid.create().set({ pivotX: 0.5, pivotY: 0, pivotAsAnchor: true });
        const { x, y } = this._getPosByGridXY(i, j);
        this.ui.m_field.m_cells.addChild(grid).setXY(x, y);
        const cell = { gridX: i, gridY: j, grid };
        this._gridMap.set(`${i}_${j}`, cell);
        this.paint(cell);
      }
  }

  /**
   * Disposes of cells and plots before the maps that lead to them are emptied. The size of the
   * field stays, and no new cells are laid: that is left to the caller.
   */
  _clear(): void {
    for (const { grid } of this._gridMap.values()) grid.dispose();
    for (const { ui } of this._bigGridMap.values()) ui.dispose();
    this._bigGridArr.length = 0;
    this._gridMap.clear();
    this._bigGridMap.clear();
    this.picked.clear();
    this._clearCurGrid();
    this._id = 1;
  }

  _clearCurGrid(): void {
    this._curGrid = undefined;
    this._curGridIdChagned = false;
    this.ui.m_idM.text = "";
    for (const field of this.offsetFields) field.text = "0";
  }

  _selectBigGrid(record: BigGridRecord): void {
    if (record === this._curGrid) return;
    const { ui } = this;
    // The old plot must be stopped while `_curGrid` still names its record.
    this.plotOf(this._curGrid)?.ui.m_t0.stop(true);
    this._curGrid = record;
    this._curGridIdChagned = false;
    const plot = this.plotOf(record);
    plot?.ui.m_t0.play(null, -1);
    if (plot) plot.ui.m_bubble.visible = record.setBubblePos;
    ui.m_idM.text = String(record.id);
    ui.m_bubble.selected = record.setBubblePos;
    // The same order as in `offsetFields`: x and y of the sign, then x and y of the bubble.
    const offsets = [...record.offset0, ...record.offset1];
    this.offsetFields.forEach((field, i) => (field.text = String(offsets[i])));
  }

  _onClickApplyBtn(): void {
    const { _curGrid: record, ui } = this;
    if (!record) return FloatEffect.upItems("没有选中格子");
    const id = numberIn(ui.m_idM.text);
    if (id === undefined) return FloatEffect.upItems("必须是数字");
    // Found under the old number, so it has to be fetched before the record gets its new one.
    const plot = this.plotOf(record);
    // Keeping its own number is no clash; a number held by another grid is refused before anything
    // has changed.
    if (this._curGridIdChagned && id !== record.id && this._bigGridMap.has(id))
      return FloatEffect.upItems("编号不能相同");
    // The entry goes while the record still has the old number; afterwards that key could not be
    // told from the record.
    this._bigGridMap.delete(record.id);
    record.id = id;
    record.setBubblePos = ui.m_bubble.selected;
    this._curGridIdChagned = false;
    if (!plot) return;
    this._bigGridMap.set(id, plot);
    plot.showNumber();
  }

  _onClickExportBtn(): void {
    const { ui } = this;
    const { x, y } = ui.m_field.m_box;
    // Sorts the working list itself, so the file has its grids by rising number, whatever order
    // they were made in.
    this._bigGridArr.sort((a, b) => a.id - b.id);
    const map: WaBaoMap = { grids: this._bigGridArr, boxPos: [x, y], boxRes: "" };
    const text = JSON.stringify(map);
    // The field is also the source for `_onClickCopy`.
    ui.m_text.text = text;
    this._saveToFile(text, `${ui.m_path.text}.json`);
  }

  /** What is on the table stays until the other map is here. */
  async _onClickLoadMap(): Promise<void> {
    const id = Number(this.ui.m_mapId.text);
    if (Number.isNaN(id)) return FloatEffect.upItems("必须是数字");
    const row = VQExploreEventWaBaoTbl.getCfg(id);
    if (!row) return FloatEffect.upItems("没有这个配置");
    const url = mapURL(row.Dungeon);
    await resources.fetch(url);
    const map = resources.get<WaBaoMap>(url);
    // The view may have been closed during the fetch, and its parts must not be touched then.
    if (this.destroyed) return;
    if (!map) return FloatEffect.upItems("地图文件没有取到");
    this._clear();
    // The size comes first, because `_initGrids` lays as many cells as these two say.
    [this._gridH, this._gridV] = [row.mapW, row.mapH];
    this._initGrids();
    // The file stays as it is in the game's memory.
    for (const record of map.grids) this.add(VQWaBaoHelp.copyBigGrid(record));
    // One above the highest number: 1, 2 and 5 lead to 6, a map without grids to 1.
    this._id = Math.max(0, ...map.grids.map((record) => record.id)) + 1;
    this.ui.m_field.m_box.setXY(...map.boxPos);
    this.ui.m_path.text = row.Dungeon;
  }

  _saveToFile(content: string, fileName: string): void {
    page.download(fileName, content);
  }

  async _copyToClipboard(text: string): Promise<void> {
    if (await page.copyText(text)) FloatEffect.upItems("已复制到剪贴板");
  }

  /** Of the chosen cells. */
  private _onClickCreateGridBtn(): void {
    if (this.picked.size === 0) return FloatEffect.upItems("先点几个空格");
    // Numbers in use are passed over: with 3 and 4 taken, a 3 becomes 5.
    while (this._bigGridMap.has(this._id)) this._id++;
    // By row, then by column, so the order of the taps leaves no trace. It matters because
    // `DigPlot` names its picture and places its holes by the order of the cells.
    const area = [...this.picked]
      .map(({ gridX, gridY }): CellRecord => ({
        ...this._getPosByGridXY(gridX, gridY),
        gridX,
        gridY,
      }))
      .sort((a, b) => a.gridY - b.gridY || a.gridX - b.gridX);
    // Emptied before `add` paints the cells, or they would still count as picked.
    this.picked.clear();
    const record = gridOf(this._id++, area);
    this.add(record);
    this._selectBigGrid(record);
  }

  private _onClickDestroyBtn(): void {
    const { _curGrid: record } = this;
    if (!record) return FloatEffect.upItems("没有选中格子");
    this.plotOf(record)?.ui.dispose();
    this._bigGridMap.delete(record.id);
    // Out of the list before `paintAll`, since `paint` hides a cell for as long as the list has an
    // owner for it.
    this._bigGridArr.splice(this._bigGridArr.indexOf(record), 1);
    this._clearCurGrid();
    this.paintAll(record);
  }

  private _onClickCopy(): void {
    void this._copyToClipboard(this.ui.m_text.text);
  }

  /** The number of the next new grid. */
  private _onIdBlur(): void {
    // An empty field leaves the next number as it is and raises no complaint.
    const id = numberIn(this.ui.m_id.text);
    if (id !== undefined) this._id = id;
    else if (this.ui.m_id.text) FloatEffect.upItems("必须是数字");
  }

  private _onIdMBlur(): void {
    const { _curGrid: record, ui } = this;
    if (record) this._curGridIdChagned = ui.m_idM.text !== String(record.id);
  }

  private _getPosByGridXY(gridX: number, gridY: number): PointLike {
    return cellPlace({ x: this._startMapX, y: this._startMapY }, gridX, gridY);
  }

  private get offsetFields() {
    const { m_x0, m_y0, m_x1, m_y1 } = this.ui;
    return [m_x0, m_y0, m_x1, m_y1];
  }

  private setOffsets(): void {
    const record = this._curGrid;
    if (!record) return;
    // All four or none: one field without a number leaves the record's offsets untouched.
    const values = this.offsetFields.map(({ text }) => numberIn(text));
    const [x0, y0, x1, y1] = values;
    if (x0 === undefined || y0 === undefined || x1 === undefined || y1 === undefined)
      return FloatEffect.upItems("必须是数字");
    [record.offset0, record.offset1] = [
      [x0, y0],
      [x1, y1],
    ];
    this.plotOf(record)?.place();
  }

  private plotOf(record: BigGridRecord | undefined): DigPlot | undefined {
    return record && this._bigGridMap.get(record.id);
  }

  private add(record: BigGridRecord): void {
    const plot = new DigPlot(record, LAND, this.ui.m_field.m_grids);
    this._bigGridArr.push(record);
    this._bigGridMap.set(record.id, plot);
    plot.showNumber();
    // Comes after the record is in the list, so that its cells find their owner and disappear
    // under the plot.
    this.paintAll(record);
  }

  /** A free cell is taken for the next grid, or given back; one of a grid selects that. */
  private onClickField({ stageX, stageY }: Pointer): void {
    const at = this.ui.m_field.globalToLocal(stageX, stageY);
    // Goes back from a point to a cell, from the same origin as `_getPosByGridXY`. A tap beside
    // the field finds no cell and does nothing.
    const { gridX, gridY } = cellAt({ x: this._startMapX, y: this._startMapY }, at);
    const cell = this._gridMap.get(`${gridX}_${gridY}`);
    if (!cell) return;
    const owner = this.ownerOf(cell);
    if (owner) return this._selectBigGrid(owner);
    // `delete` tells whether the cell was picked, so one line both gives it back and takes it.
    if (!this.picked.delete(cell)) this.picked.add(cell);
    this.paint(cell);
  }

  private ownerOf({ gridX, gridY }: GridCell): BigGridRecord | undefined {
    return this._bigGridArr.find(({ area }) =>
      area.some((cell) => cell.gridX === gridX && cell.gridY === gridY),
    );
  }

  private paintAll({ area }: BigGridRecord): void {
    for (const { gridX, gridY } of area) {
      // A record may name cells beyond the present field; those are passed over.
      const cell = this._gridMap.get(`${gridX}_${gridY}`);
      if (cell) this.paint(cell);
    }
  }

  private paint(cell: GridCell): void {
    cell.grid.visible = !this.ownerOf(cell);
    cell.grid.m_face.url = digArt(this.picked.has(cell) ? "cell_on" : "cell_off");
  }
}

/** Nothing for a text that is no number, and for an empty one. JSON has no infinite ones. */
function numberIn(text: string): number | undefined {
  // The empty text needs its own check, as `Number("")` is 0. "12" gives 12; "12a" and "1e999"
  // give nothing.
  return text.trim() !== "" && Number.isFinite(Number(text)) ? Number(text) : undefined;
}
