/*
 * Draws a cave layer as three sheets: gems, the earth that covers them and the heads of their
 * finders. `show` is the way in: it compares the new state with the cells on screen, then either
 * builds the layer anew or lets single cells give way. A click only reports its cell through
 * `dig`; the earth stays until a later `show` brings the changed grids.
 */
import { type DisplayNode, Picture } from "../../../../engine";
import { type CaveBlock, CaveCell, CaveHead, FIELD } from "../../../res/ui/VQGuildWorldCave";
import { VQGuildWorldCaveMapTbl } from "../../tbl";
import { VQGuildMgr } from "../VQGuild/VQGuildMgr";
import { gemPicture } from "./CaveFinderRewardItem";
import { type CaveLayer, cellKey, gemsOf } from "./rules";

/** How many kinds of earth there are. */
const LOOKS = 4;
/**
 * Taken off a cell's right and lower edge, so that a head of this size ends in that corner.
 */
const HEAD = 76;

type Cell = ReturnType<typeof CaveCell.create>;

/** One layer of the cave: what is dug away shows what lies below. */
export class CaveField {
  private readonly cells = new Map<string, Cell>();
  /**
   * 0 while nothing is built.
   */
  private cfgId = 0;
  /**
   * Kept from the latest `show`, since heads are also drawn later, when a digging animation ends.
   */
  private grids: CaveLayer["grids"] = {};

  constructor(
    readonly block: CaveBlock,
    private readonly dig: (x: number, y: number) => void,
  ) {}

  /** Cells that have been dug since the last call give way before the player's eyes. */
  show(layer: CaveLayer | undefined): void {
    const map = layer && VQGuildWorldCaveMapTbl.getCfg(layer.cfgId);
    if (!map) return this.clear();
    // Earth that is open here but whole in the new state means that the same layer has begun
    // afresh. Cells can't be closed again, so it is rebuilt.
    const hasCavedIn = [...this.cells].some(([key, cell]) => isOpen(cell) && !layer.grids[key]);
    const isNew = this.cfgId !== layer.cfgId || hasCavedIn;
    this.grids = layer.grids;
    if (isNew) this.build(map);
    for (const [key, cell] of this.cells) {
      // Passing over cells that are just giving way keeps a second `show` from starting their
      // animation again.
      if (!layer.grids[key] || isOpen(cell)) continue;
      // In a newly built layer, what was dug earlier is open at once, without animation.
      if (isNew) cell.m_c1.selectedIndex = 1;
      else
        cell.m_dig.play(() => {
          cell.m_c1.selectedIndex = 1;
          this.showHeads(map);
        });
    }
    this.showHeads(map);
  }

  clear(): void {
    this.cfgId = 0;
    this.cells.clear();
    const { m_gems, m_cells, m_heads } = this.block;
    for (const box of [m_gems, m_cells, m_heads]) box.removeChildren(true);
  }

  /** The middle of a cell, in the measure of `node`. */
  placeOf(key: string, node: DisplayNode): { x: number; y: number } | undefined {
    const cell = this.cells.get(key);
    if (!cell) return undefined;
    const at = cell.localToGlobal(cell.width / 2, cell.height / 2);
    return node.globalToLocal(at.x, at.y);
  }

  private build(map: VQGuildWorldCaveMapTbl): void {
    this.clear();
    // Only after `clear`, which sets it to 0; otherwise each `show` would build anew.
    this.cfgId = map.id;
    const [columns, rows] = map.size;
    const side = this.sideOf(map);
    const { m_gems, m_cells } = this.block;
    for (const { kind, cells } of gemsOf(map)) {
      // Cells [3,2], [4,2], [4,3] give left 3 and top 2, the shape [0,0], [1,0], [1,1] and a
      // picture two cells wide and high.
      const [left, top] = [0, 1].map((axis) => Math.min(...cells.map((cell) => cell[axis])));
      const shape = cells.map(([x, y]) => [x - left, y - top]);
      const gem = m_gems.addChild(new Picture(gemPicture(kind, shape)));
      gem.setXY((left - 1) * side, (top - 1) * side);
      gem.width = (Math.max(...shape.map(([x]) => x)) + 1) * side;
      gem.height = (Math.max(...shape.map(([, y]) => y)) + 1) * side;
    }
    for (let y = 1; y <= rows; y++)
      for (let x = 1; x <= columns; x++) {
        const cell = m_cells.addChild(CaveCell.create());
        cell.set({ x: (x - 1) * side, y: (y - 1) * side, width: side, height: side });
        // Worked out from the place, so a rebuilt layer looks the same. Cell 1,1 of map 1 gives 9
        // % 4 + 1, thus earth2.
        cell.m_earth.url = `dynamic/guildCave/earth${((x * 3 + y * 5 + map.id) % LOOKS) + 1}.png`;
        cell.setClick(() => this.dig(x, y));
        this.cells.set(cellKey(x, y), cell);
      }
  }

  /** Over each gem stands who has come upon it. */
  private showHeads(map: VQGuildWorldCaveMapTbl): void {
    const { grids } = this;
    const { m_heads } = this.block;
    m_heads.removeChildren(true);
    const side = this.sideOf(map);
    for (const { cells } of gemsOf(map)) {
      // The third entry of a grid marks the find, the first is the member who dug there.
      const first = cells.find(([x, y]) => grids[cellKey(x, y)]?.[2]);
      // What lies under the pick nobody knows before the earth has given way.
      if (!first || this.cells.get(cellKey(...first))?.m_c1.selectedIndex !== 1) continue;
      const [x, y] = first;
      const member = VQGuildMgr.ins.getGuildMemberData(grids[cellKey(x, y)][0]);
      const head = m_heads.addChild(CaveHead.create());
      head.setXY(x * side - HEAD, y * side - HEAD);
      head.m_head.setOtherHead(member?.headIcon ?? 0);
    }
  }

  /**
   * Cells are square, so the longer direction decides: 8 by 6 gives an eighth of the field.
   */
  private sideOf({ size: [columns, rows] }: VQGuildWorldCaveMapTbl): number {
    return FIELD.side / Math.max(columns, rows);
  }
}

/** Its earth is gone, or goes just now. */
const isOpen = ({ m_c1, m_dig }: Cell): boolean => m_c1.selectedIndex === 1 || m_dig.playing;
