/*
 * Fills the bag list with piles of one colour and lets a stone be dragged out of them or dropped
 * back. A press on a pile goes to the mouse hook, which calls onClick or onDragStart; the latter
 * hands a stone to the view's drag manager. The record is not changed here: the piles are rebuilt
 * from it by refresh, which must have run before a press can find its pile.
 */
import { NodeEvent, type Pointer } from "../../../../engine";
import { HorcruxColor } from "../../../message/enums";
import type { VQ_oneHSData } from "../../../message/vq/VQHorcruxMsg";
import { colours } from "../../../res/ui/VQCommon";
import type { BagStone, StoneView } from "../../../res/ui/VQHQ/plate";
import { DC } from "../../manager/DataCenter";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { VQHQ2StoneTbl } from "../../tbl";
import { MouseDownHook } from "../../tools/MouseDownHook";
import { stoneURL } from "./soulLook";
import { DragFrom } from "./VQHQ";
import type { DragData } from "./VQHQDragMgr";
import type { VQHQHunHuanView } from "./VQHQHunHuanView";

/** The stones of one colour that lie on no plate, a pile for each of the six shapes. */
export class VQHQBag {
  private color: HorcruxColor = HorcruxColor.Blue;
  /**
   * In the order of the list's cells: the index of a cell is the index of its pile.
   */
  private piles: { cfgId: number; stones: VQ_oneHSData[] }[] = [];
  private readonly mouse: MouseDownHook<number>;

  constructor(private readonly view: VQHQHunHuanView) {
    this.mouse = new MouseDownHook<number>(
      view.ui.m_list_bag,
      (at, press) => this.onDragStart(at, press),
      (at) => this.onClick(at),
      (press) => view.drag.putBack(press),
    );
    view.drag.addTarget({
      ui: view.ui.m_sheet,
      onDrop: (stone, data) => this.onDrop(stone, data),
    });
  }

  refresh(color: HorcruxColor): void {
    this.color = color;
    // One that has just been laid on the plate is in the record's bag until the server has answered.
    const { stoneMap } = this.view.pan;
    const stones = Object.values(DC.selfVo.vq_horcruxData.stoneDic).filter(
      ({ id }) => !stoneMap.has(id),
    );
    // A shape without stones keeps its empty pile, so its cell stays in place and can still be
    // clicked.
    this.piles = VQHQ2StoneTbl.getCfgArrByColor(color).map(({ square: cfgId }) => ({
      cfgId,
      stones: stones.filter((stone) => stone.cfgId === cfgId),
    }));
    this.view.ui.m_list_bag.setData(this.piles, (pile, cell, at) => {
      this.showPile(cell, pile.cfgId, pile.stones.length);
      // Filling the list again may meet a cell that still has a listener from before; left there,
      // one press would be handled twice.
      cell.offAllCaller(this);
      cell.on(NodeEvent.DOWN, this, (press: Pointer) => this.mouse.onMouseDown(at, press));
    });
  }

  /** The stone that comes from this pile next. */
  topOf(pile: number): VQ_oneHSData | undefined {
    return this.piles[pile]?.stones.at(0);
  }

  onDestroy(): void {
    this.mouse.onDestroy();
  }

  private showPile(cell: BagStone, cfgId: number, count: number): void {
    cell.m_icon.url = stoneURL(cfgId, this.color);
    cell.m_count.text = count > 0 ? `×${count}` : "没有";
    cell.m_icon.tint = count > 0 ? "#FFFFFF" : colours.inTheDark;
  }

  private onClick(at: number): void {
    const args = this.piles[at].cfgId;
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQHQStoneTip, { args });
  }

  private onDragStart(at: number, press: Pointer): void {
    const { cfgId, stones } = this.piles[at];
    const { pan, drag, ui } = this.view;
    const stone = stones.at(0);
    // An empty pile gives nothing to carry, and a second finger cannot lift a stone while one is
    // in the air.
    if (!stone || drag.stone) return;
    // Only the shown count drops, ×3 to ×2 for instance. The pile itself keeps the stone, so the
    // refresh in onDragOut brings the number back if it was not laid.
    this.showPile(ui.m_list_bag.cells[at], cfgId, stones.length - 1);
    const data = { stone, from: DragFrom.Bag };
    drag.startDrag(pan.makeCarried(stone), data, press, (view) => this.onDragOut(view));
  }

  private onDragOut(view: StoneView): void {
    this.view.pan.endDrag(view);
    this.refresh(this.color);
  }

  /** A stone of the plate comes back; one of the bag has not gone anywhere. */
  private onDrop(view: StoneView, { stone, from }: DragData): void {
    // Ending the drag and counting again is due for both origins; only a stone of the plate must
    // also be taken off there, by its id.
    this.onDragOut(view);
    if (from === DragFrom.Pan) this.view.pan.takeOff([stone.id]);
  }
}
