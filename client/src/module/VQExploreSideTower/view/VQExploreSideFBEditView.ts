/*
 * Edits a copy of a maze's layout on a grid and writes the result out as JSON; the table's own
 * layout stays as it is. The text fields are taken over on blur and the type on choice, and both
 * go through change, which merges the new fields into the selected node and redraws the grid from
 * _jsonData. Loading a different maze or resetting drops the edits made so far.
 */
import { page, TextEvent } from "../../../../../engine";
import {
  type FBEditCell,
  NODE_NAMES,
  UI_VQExploreSideFBEditView,
} from "../../../../res/ui/VQExploreSideFB";
import { FUIBase } from "../../../manager/FGUI";
import { VQExploreSideFBTbl } from "../../../tbl";
import { FloatEffect } from "../../floatText/FloatEffect";
import { getXYString, layoutOf, type MazeLayout, type MazeNode, MazeNodeType } from "../rules";

/** The selector's first entry is "--". */
const NO_NODE = -1;

/** The designers' editor of a maze's layout; the testers' overlay opens it. */
export class VQExploreSideFBEditView extends FUIBase<UI_VQExploreSideFBEditView> {
  static override ui = UI_VQExploreSideFBEditView;
  override closesOnMask = false;

  /**
   * Keyed by "x_y"; a cell without a node has no key here.
   */
  _jsonData: MazeLayout = {};
  private maze: VQExploreSideFBTbl | undefined;
  private selected: string | undefined;

  private get start(): string | undefined {
    return this.maze && getXYString(...this.maze.pos);
  }

  override onAwake(): void {
    const { ui } = this;
    ui.m_reset.onClick(this, this.reset);
    ui.m_out.onClick(this, this.writeOut);
    ui.m_tblId.m_input.on(TextEvent.BLUR, this, this.onTblIdChange);
    ui.m_tmpStrInput.m_input.on(TextEvent.BLUR, this, this.ontmStrChange);
    ui.m_childInput.m_input.on(TextEvent.BLUR, this, this.onChildChange);
    ui.m_typeSelect.onChanged(this, this.onTypeSelectChange);
    ui.m_list.itemRenderer = (index, cell) => this.renderCell(index, cell);
    this.redraw();
  }

  override onEnable(mazeId?: number): void {
    if (mazeId === undefined) return;
    this.ui.m_tblId.text = String(mazeId);
    this.onTblIdChange();
  }

  private onTblIdChange(): void {
    const maze = VQExploreSideFBTbl.getCfg(Number(this.ui.m_tblId.text));
    if (!maze) return FloatEffect.upItems("没有这个迷宫");
    // Blur also comes when the id was not altered, and reloading then would throw the edits away.
    // The reset button is the way to do that on purpose.
    if (maze === this.maze) return;
    this.maze = maze;
    this.reset();
  }

  private reset(): void {
    // Cloned deeply, since the nodes and their nextXY lists would otherwise be shared with the
    // layout that the game reads.
    this._jsonData = this.maze ? structuredClone(layoutOf(this.maze)) : {};
    this.selected = undefined;
    this.redraw();
  }

  private async writeOut(): Promise<void> {
    const text = JSON.stringify(this._jsonData);
    // Logged before the copy is tried, so the text can be had even if the clipboard refuses it.
    console.log(text);
    FloatEffect.upItems((await page.copyText(text)) ? "已复制到剪贴板" : "已写到控制台");
  }

  protected override redraw(): void {
    const [width, height] = this.maze?.map_lattice ?? [0, 0];
    // Before a maze is loaded the size is 0 by 0: no cells are drawn, and the column count is held
    // at 1.
    this.ui.m_list.columns = Math.max(1, width);
    this.ui.m_list.numItems = width * height;
  }

  private renderCell(index: number, cell: FBEditCell): void {
    const width = this.maze?.map_lattice[0] ?? 1;
    // Cells run row by row and count from 1: with four columns, index 5 becomes 2_2.
    const xy = getXYString((index % width) + 1, Math.floor(index / width) + 1);
    const node = this.nodeAt(xy);
    cell.m_xy.setVars({ xy });
    cell.m_type.setVars({ type: node ? NODE_NAMES[node.type] : "--" });
    cell.m_child.setVars({ child: node?.nextXY.join(",") ?? "" });
    // Style 2 is the start, 1 a cell with a node, 0 an empty one.
    cell.m_style.selectedIndex = xy === this.start ? 2 : Number(!!node);
    cell.m_chosen.visible = xy === this.selected;
    cell.setClick(() => this.onListSelect(xy));
  }

  private nodeAt(xy: string): MazeNode | undefined {
    return this._jsonData[xy];
  }

  private onListSelect(xy: string): void {
    this.selected = xy;
    this.setSelectType(xy);
    this.ui.m_tmpStrInput.text = this.nodeAt(xy)?.tmpStr ?? "";
    this.ui.m_childInput.text = this.nodeAt(xy)?.nextXY.join(",") ?? "";
    this.redraw();
  }

  private setSelectType(xy: string): void {
    if (xy === this.start) FloatEffect.upItems("起点不能改变类型");
    const type = xy === this.start ? MazeNodeType.Start : (this.nodeAt(xy)?.type ?? NO_NODE);
    // Shifts the type by one to make room for "--": no node, -1, becomes entry 0, and type 0
    // becomes entry 1. getSelectType undoes this.
    this.ui.m_typeSelect.selectedIndex = type - NO_NODE;
  }

  private getSelectType(): number {
    return this.ui.m_typeSelect.selectedIndex + NO_NODE;
  }

  /** "--" takes the node away. */
  private onTypeSelectChange(): void {
    const { selected } = this;
    // The start keeps its type, so the selector is put back to it.
    if (selected && selected === this.start) return this.setSelectType(selected);
    // With no cell selected this goes on to change as well, which asks for a selection and alters
    // nothing.
    if (!selected || this.getSelectType() !== NO_NODE)
      return this.change({ type: this.getSelectType() });
    delete this._jsonData[selected];
    this.redraw();
  }

  private ontmStrChange(): void {
    this.change({ tmpStr: this.ui.m_tmpStrInput.text });
  }

  private onChildChange(): void {
    // An empty field gives a list with one empty text, not an empty list.
    this.change({ nextXY: this.ui.m_childInput.text.split(",") });
  }

  private change(fields: Partial<MazeNode>): void {
    if (!this.selected) return FloatEffect.upItems("请选择节点");
    // A cell without a node gets one built from what the inputs hold; if the selector stands at
    // "--", it becomes a fight. The fields just edited are laid over it.
    const node = this.nodeAt(this.selected) ?? {
      type: this.getSelectType() === NO_NODE ? MazeNodeType.Fight : this.getSelectType(),
      tmpStr: this.ui.m_tmpStrInput.text,
      nextXY: this.ui.m_childInput.text.split(","),
    };
    this._jsonData[this.selected] = { ...node, ...fields };
    this.redraw();
  }
}
