/*
 * Lays out one maze in three layers, links below the names of m_links, grounds and things, and
 * later redraws the cells whose state has changed. The constructor clears what an earlier board
 * left in those layers, sizes the box to the layout and fills the cells map; show then compares
 * each cell with the run it is given. The position arithmetic is shared with the maze screen,
 * which places its hero by the same method.
 */
import type { PointLike } from "../../../../../engine";
import type { SideMazeRun } from "../../../../message/commands/exploration";
import {
  ExploreSideCell,
  ExploreSideCell1,
  ExploreSideCell2,
  type UI_VQExploreSideFBView,
} from "../../../../res/ui/VQExploreSideFB";
import {
  type VQExploreSideFBTbl,
  VQMainLevelTbl,
  VQMonsterGroupTbl,
  VQMonsterTbl,
  VQSkinTbl,
} from "../../../tbl";
import { StringUtils } from "../../../utils/StringUtils";
import { showMonster } from "../../../utils/VQViewUtils";
import { DONE, isReachable, layoutOf, type MazeNode, MazeNodeType, parseXY } from "../rules";

/**
 * The step from one cell to the next, not the size of a picture.
 */
const CELL = { width: 204, height: 196 };
const MARGIN = { left: 20, top: 15 };
/** The room between the head and the tallies; a larger board is shrunk, so that every cell is seen. */
const ROOM = { width: 1060, height: 1210 };
/** By a monster's sub-type: elites and bosses are drawn this high, and shown at 220. */
const DRAWN_HEIGHTS: Partial<Record<number, number>> = { 2: 305, 3: 385 };
const SHOWN_HEIGHT = 220;
/**
 * Comes on top of getScale, which callers elsewhere get without it.
 */
const ON_CELL = 0.8;

/** Before and after it is opened. */
const pictures: Partial<Record<MazeNodeType, string[]>> = {
  [MazeNodeType.Start]: ["sign/stairs", "sign/stairs"],
  [MazeNodeType.Box]: ["prop/chest2", "prop/chest2Open"],
  [MazeNodeType.Jar]: ["prop/clayJar", "prop/brokenJar"],
  [MazeNodeType.Statue]: ["prop/lionStatue", "prop/lionStatue"],
  [MazeNodeType.Key]: ["sign/key"],
};

/**
 * Brings a monster to the common height. With both table scales at 1, sub-type 2 gives 220 / 305,
 * about 0.72, and a sub-type without an entry gives 1. Without a skin row the height is not
 * corrected, and an unknown monster gets 1.
 */
export function getScale(monsterId: number): number {
  const monster = VQMonsterTbl.getCfg(monsterId);
  if (!monster) return 1;
  const skin = VQSkinTbl.getCfg(monster.skin);
  if (!skin) return monster.skinScale;
  return (
    (monster.skinScale * skin.scale * SHOWN_HEIGHT) /
    (DRAWN_HEIGHTS[monster.subType] ?? SHOWN_HEIGHT)
  );
}

/** The chambers of a maze, the planks between them, and what stands in each. */
export class MazeBoard {
  /**
   * Keyed by the layout's "x_y" text and complete once the constructor has run.
   */
  readonly cells = new Map<string, { ground: ExploreSideCell; thing: ExploreSideCell2 }>();
  private readonly minX: number;
  private readonly minY: number;

  constructor(
    ui: UI_VQExploreSideFBView,
    private readonly maze: VQExploreSideFBTbl,
    onTap: (xy: string) => void,
  ) {
    const places = Object.keys(layoutOf(maze)).map(parseXY);
    const [xs, ys] = [places.map(([x]) => x), places.map(([, y]) => y)];
    // Set before the first convertXYToPos, which subtracts both, so a layout that does not begin
    // at 1_1 still starts at the box's corner.
    [this.minX, this.minY] = [Math.min(...xs), Math.min(...ys)];
    // The place one past the last cell gives the box's size. The offset cancels the left margin,
    // while the top one stays in: four columns and four rows give 816 by 799. That would fit at
    // 1.29, so the limit of 1.2 applies; six columns, 1224 wide, shrink to about 0.87.
    const { x: width, y: height } = this.convertXYToPos(
      Math.max(...xs) + 1,
      Math.max(...ys) + 1,
      -MARGIN.left,
    );
    ui.m_box_con.set({
      width,
      height,
      scale: Math.min(1.2, ROOM.width / width, ROOM.height / height),
    });

    // Walks a copy of the children, as destroying a cell may take it out of the list.
    for (const layer of [ui.m_links, ui.m_grounds, ui.m_things])
      for (const cell of [...layer.children]) cell.destroy();
    for (const [xy, node] of Object.entries(layoutOf(maze))) {
      const [x, y] = parseXY(xy);
      const place = this.convertXYToPos(x, y);
      const links = ui.m_links.addChild(ExploreSideCell1.create().set(place));
      // The editor writes an empty text for a cell that leads nowhere.
      for (const [nextX, nextY] of node.nextXY.filter(Boolean).map(parseXY)) {
        // Picks one candidate for each axis, and the row comparison below decides between them.
        // From 2_3 to 3_3 the row is the same, so m_right is lit; from 2_3 to 2_2 it is m_top.
        const [across, along] = [
          nextX > x ? links.m_right : links.m_left,
          nextY > y ? links.m_down : links.m_top,
        ];
        (nextY === y ? across : along).selectedIndex = 1;
      }
      const ground = ui.m_grounds.addChild(ExploreSideCell.create().set(place));
      const thing = ui.m_things.addChild(ExploreSideCell2.create().set(place));
      thing.setClick(() => onTap(xy));
      this.cells.set(xy, { ground, thing });
    }
  }

  convertXYToPos(x: number, y: number, offsetX = 0, offsetY = 0): PointLike {
    return {
      x: (x - this.minX) * CELL.width + offsetX + MARGIN.left,
      y: (y - this.minY) * CELL.height + offsetY + MARGIN.top,
    };
  }

  /**
   * The run needs an event entry for each cell of the layout, or reading its status throws.
   */
  show(run: SideMazeRun): void {
    for (const [xy, { ground, thing }] of this.cells) {
      const state =
        run.event[xy].status === DONE ? "done" : isReachable(this.maze, run, xy) ? "open" : "dark";
      // The page shown doubles as the memory of the last state, so an unchanged cell does not play
      // its transition again.
      if (state === thing.m_c1.selectedPage) continue;
      const node = layoutOf(this.maze)[xy];
      // A key has just one picture, so once it is done the lookup gives undefined and the icon is
      // emptied: the key is gone from its cell.
      const picture = pictures[node.type]?.[Number(state === "done")];
      ground.m_c1.selectedPage = thing.m_c1.selectedPage = state;
      thing.m_pic.icon = picture ? `dynamic/${picture}.png` : "";
      thing.m_t0.play();
      if (state === "open") this.showFoe(thing, node);
    }
  }

  /** A false fight looks like a real one. */
  private showFoe(thing: ExploreSideCell2, { type, tmpStr }: MazeNode): void {
    if (type !== MazeNodeType.Fight && type !== MazeNodeType.FalseFight) return;
    // For a real fight tmpStr is a level's id, and the foe is the first positive id in that
    // level's monster group. For a false one it is the monster's own id, and the power shown is
    // the maze's killPower.
    const level = type === MazeNodeType.Fight ? VQMainLevelTbl.getCfg(Number(tmpStr)) : undefined;
    const monsterId =
      VQMonsterGroupTbl.getCfg(level?.monsterGroup ?? 0)?.monster.find((id) => id > 0) ??
      Number(tmpStr);
    thing.m_power.text = StringUtils.convertNum(level?.needFight ?? this.maze.killPower);
    void showMonster(monsterId, thing.m_spine).then((figure) => {
      if (figure) figure.scale = getScale(monsterId) * ON_CELL;
    });
  }
}
