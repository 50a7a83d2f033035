/*
 * Lists the plates for one colour and shows the terms, the props and the cells of the selected
 * one. onEnable works out from the level of the player's plate how far he has come and fills the
 * list; select then marks a row and redraws both detail parts. These read rows, colour and
 * lastSelectIdx, so all three have to be set before. Squares count from 1 and rows from 0: plate 4
 * is looked up as row 3, which needs the table to be in order of square.
 */
import { HorcruxColor } from "../../../message/enums";
import { UI_VQHQPanFormView, type VQHQFormLvItem } from "../../../res/ui/VQHQ/plate";
import { DC } from "../../manager/DataCenter";
import { FUIBase } from "../../manager/FGUI";
import { VQHQ2PanMapTbl, VQHQ2PanTbl, VQHQ2StoneLevelTbl, VQPropTbl } from "../../tbl";
import { VQCurrencyBar } from "../VQMain/VQCurrencyBar";
import { centreCells, showCells } from "./plateCells";
import { getHPProp } from "./rules/props";
import { VQHPData } from "./rules/VQHPData";
import { soulURL } from "./soulLook";

/** The soul plates in their order, and how far the player's plate of a colour has come. */
export class VQHQPanFormView extends FUIBase<UI_VQHQPanFormView> {
  static override ui = UI_VQHQPanFormView;
  override blockOther = true;

  listLen = 0;
  /** The last plate reached. */
  currSquare = 0;
  lastSelectIdx = -1;

  private colour: HorcruxColor = HorcruxColor.Blue;
  private rows: readonly VQHQ2PanTbl[] = [];
  /** That of the selected plate at its first level. */
  private readonly map = new VQHPData();

  override onAwake(): void {
    this.ui.m_btn_back.onClick(this, this.onClosePanel);
    VQCurrencyBar.fill(this.ui.m_top, this.module);
  }

  /** With `isNew`, the plate has just been reached. */
  override onEnable([colour, isNew]: [colour: HorcruxColor, isNew: boolean]): void {
    // A colour without a record counts as level 1, and a level without a row as the first plate.
    const { lv = 1 } = DC.selfVo.vq_horcruxData.hsfDic[colour] ?? {};
    const { square = 1 } = VQHQ2StoneLevelTbl.getCfg(lv) ?? {};
    this.colour = colour;
    this.rows = VQHQ2PanTbl.getAllCfg();
    this.listLen = this.rows.length;
    // A plate just reached is first drawn as not reached, so that playNewCell can change it in
    // view. For square 4 the list is filled with currSquare 3, and then playNewCell(3, 4) raises
    // it.
    this.currSquare = isNew ? square - 1 : square;
    this.lastSelectIdx = -1;
    this.ui.m_list.setData(this.rows, (row, cell, at) => this.showPlate(row, cell, at));
    if (isNew) this.playNewCell(square - 1, square);
    else this.select(square - 1);
  }

  playNewCell(selectIdx: number, square: number): void {
    this.currSquare = square;
    this.select(selectIdx);
    const cell = this.ui.m_list.cells.at(selectIdx);
    // The list was filled with the lower currSquare, so this cell has to be drawn again to show as
    // reached.
    if (cell) this.showPlate(this.rows[selectIdx], cell, selectIdx);
    cell?.m_head.m_t0.play();
    this.ui.m_switch.play(() => this.onPlaySwitchComplet());
  }

  private showPlate(row: VQHQ2PanTbl, cell: VQHQFormLvItem, at: number): void {
    const isReached = row.square <= this.currSquare;
    cell.m_head.m_name.text = row.name;
    cell.m_head.m_icon.url = soulURL(`pan/${row.panId}_${this.colour}`);
    // The last plate of the list gets 0 and those before it 1.
    cell.m_c1.selectedIndex = Number(row.square < this.listLen);
    cell.m_head.m_c2.selectedIndex = Number(at === this.lastSelectIdx);
    // The bar is either empty or full; how many levels are still lacking is told by
    // refreshCondition.
    cell.m_pro.set({ max: 100, value: isReached ? 100 : 0 });
    cell.m_head.m_c1.selectedIndex = Number(isReached);
    cell.m_head.setClick(() => this.select(at));
  }

  private select(at: number): void {
    const { m_list } = this.ui;
    const { cells } = m_list;
    this.lastSelectIdx = at;
    m_list.scrollToView(at);
    cells.forEach((cell, index) => (cell.m_head.m_c2.selectedIndex = Number(index === at)));
    this.refreshCondition();
    this.refreshIcon();
  }

  private refreshCondition(): void {
    const { ui, colour } = this;
    const { square, name } = this.rows[this.lastSelectIdx];
    const levels = VQHQ2StoneLevelTbl.getSquareLvArr(square) ?? [];
    const { lv = 1 } = DC.selfVo.vq_horcruxData.hsfDic[colour] ?? {};
    // The first level of a square stands for the plate; its map gives the number of cells.
    const cells = VQHQ2PanMapTbl.getCfg(mapOf(levels[0]))?.number;
    ui.m_name.title = name;
    ui.m_txt_condition.text =
      square === 1 ? "人人都从这一块摆起" : `摆满前面的魂盘，升到${levels[0]}级就是它`;
    // A plate not reached yet compares the player's level with the one needed: level 7 with 10
    // needed reads 7/10.
    ui.m_txt_condition_pro.text = square <= this.currSquare ? "已经到手" : `${lv}/${levels[0]}级`;
    // Two lines: what one cell gives, and what the plate gives with its cells filled, for which
    // the last argument is true.
    ui.m_list_prop.setData(
      [
        ["每一格", getHPProp(colour, square, 1, false)] as const,
        [`摆满${cells ?? 0}格`, getHPProp(colour, square, cells ?? 0, true)] as const,
      ],
      ([title, props], cell) => {
        cell.m_title.text = title;
        cell.m_value.text = VQPropTbl.getDesc(Object.entries(props));
      },
    );
  }

  private refreshIcon(): void {
    const { m_icon, m_pan } = this.ui;
    const { panId, square } = this.rows[this.lastSelectIdx];
    m_icon.url = soulURL(`pan/${panId}_${this.colour}`);
    // The map has to be reset before showCells and centreCells read it.
    this.map.resetBottom(mapOf(VQHQ2StoneLevelTbl.getSquareLvArr(square)?.[0]));
    showCells(m_pan, this.map);
    centreCells(m_pan, this.map, m_icon);
  }

  private onPlaySwitchComplet(): void {
    this.refreshIcon();
  }
}

/**
 * A missing level or row ends in map 0 rather than in an error.
 */
function mapOf(level = 0): number {
  return VQHQ2StoneLevelTbl.getCfg(level)?.map_id ?? 0;
}
