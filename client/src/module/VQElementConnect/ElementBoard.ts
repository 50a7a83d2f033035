/*
 * Turns touches on a grid of lanterns into lines and reports a finished board to its owner. The
 * press, moves and release of one finger go through press, draw, keepLine and endTouch, which
 * change the level's game; refreshLines then paints the cells from that game, so the game decides
 * what is shown. Touches do nothing until show has laid out a level. Timers owned by the board run
 * the demonstration finger, the shining and the call of connectAll, and show clears them before it
 * begins anew.
 */
import { loader, type Pointer, timer, tweenMs, tweens } from "../../../../engine";
import {
  CELL,
  type ElementBoard as UI_ElementBoard,
  SLAB,
  type VQMiniGame3Grid,
} from "../../../res/ui/VQMiniGame3";
import { FUIBase } from "../../manager/FGUI";
import { SoundSceneName, SoundUtils } from "../../manager/SoundUtils";
import type { ElementLevel } from "./levels";
import {
  draw,
  type ElementGrid,
  endTouch,
  getDir,
  isFinished,
  keepLine,
  leavesGaps,
  press,
} from "./rules";

const SOUND = { step: 45230, line: 45231, undo: 45232, solved: 45233 };
/** The last line has shone before all of them do, and they before a notice covers them. */
const ALL_SHINE_MS = 500;
const FINISHED_MS = 1500;
/** The finger shows the first line to whoever has not begun by then, again and again. */
const SHOW_AFTER_MS = 1200;
const SHOW_CELL_MS = 260;
const WHOLE = 10_000;

/** The board of both puzzles: it draws lines under the finger, and tells when all is joined. */
export class ElementBoard extends FUIBase<UI_ElementBoard> {
  private level: ElementLevel | undefined;
  /** By row and column, as the level's own. */
  private _grids: VQMiniGame3Grid[][] = [];
  private readonly _gridW = CELL;
  private readonly _gridH = CELL;
  /** The one that draws. */
  private finger: number | undefined;

  /** `connectAll` is called when the finished lines have shone. */
  constructor(
    private readonly window: FUIBase,
    private readonly Grid: { create(): VQMiniGame3Grid },
    private readonly connectAll: () => void,
  ) {
    super();
  }

  override onAwake(): void {
    this.ui.m_finger.visible = false;
    this.ui.on("down", this, this.onMouseDownCB);
  }

  override onEnable(): void {
    SoundUtils.ins.changeScene(SoundSceneName.ElementGame, this.window);
  }

  /** A finished board that is left before the notice has come still counts. */
  override onDisable(): void {
    if (this.isDue) this.connectAll();
    SoundUtils.ins.recoverChapterMusic(SoundSceneName.ElementGame, this.window);
  }

  /** The board is finished, and the notice is yet to come. */
  get isDue(): boolean {
    // The timer is looked up by its function, so checkFinish must pass this same connectAll and
    // not a new closure around it.
    return timer.has(this, this.connectAll);
  }

  /** Lays out a level from its beginning. */
  show(level: ElementLevel): void {
    const { ui, _gridW: width, _gridH: height } = this;
    // This also drops the pending notice of a level finished just before.
    timer.clearAll(this);
    this.hideFinger();
    // A touch still going on from the level before no longer matches the finger, so its moves
    // cannot draw on the new one.
    this.finger = undefined;
    this.level = level;
    ui.m_gaps.visible = false;
    ui.m_slabs.removeChildren(true);
    ui.m_cells.removeChildren(true);
    const { grids } = level.game;
    const zoom = level.zoom / WHOLE;
    // The first row gives the width for all, since readBoard accepts only rows of one length. A
    // zoom of 10,000 becomes 1.
    ui.m_grids.set({ width: grids[0].length * width, height: grids.length * height, zoom });
    this._grids = grids.map((row) =>
      row.map(({ gridType, gridX, gridY }) => {
        const place = { x: gridX * width, y: gridY * height };
        ui.m_slabs.addChild(loader(SLAB, { ...place, width, height }).create());
        const cell = this.Grid.create();
        cell.m_iconType.selectedIndex = gridType;
        ui.m_cells.addChild(cell);
        cell.set(place);
        return cell;
      }),
    );
    timer.once(SHOW_AFTER_MS, this, this.showFirstLine);
  }

  /** The cell under the finger. */
  getGrid(evt: Pointer): ElementGrid | undefined {
    const { x, y } = this.ui.m_grids.globalToLocal(evt.stageX, evt.stageY);
    // A point 2.5 cells across and 0.5 down is column 2 of row 0. Beside the grid the index finds
    // nothing and the result is undefined.
    return this.level?.game.grids[Math.floor(y / this._gridH)]?.[Math.floor(x / this._gridW)];
  }

  onMouseDownCB(evt: Pointer): void {
    // A second finger is ignored while one draws, and a finished board can no longer be changed.
    if (!this.level || this.finger !== undefined || isFinished(this.level.game)) return;
    if (!evt.claim()) return;
    timer.clear(this, this.showFirstLine);
    this.hideFinger();
    this.finger = evt.id;
    const grid = this.getGrid(evt);
    // On a lantern that already has its line, press returns false but remembers the cell, so that
    // endTouch can take the line back if the finger is lifted there.
    if (press(this.level.game, grid) && grid) this.cellOf(grid).m_t1.play();
    evt.follow(this, this.onMouseMoveCB, (finger, isLost) =>
      isLost ? this.onMouseOutCB(finger) : this.onMouseUpCB(finger),
    );
  }

  onMouseMoveCB(evt: Pointer): void {
    if (!this.level || evt.id !== this.finger) return;
    // The whole board counts here, not just the grid: in a margin around the cells the line waits,
    // and beyond the edge it is lost.
    if (!this.isOnBoard(evt)) return this.onMouseOutCB(evt);
    const { game } = this.level;
    const grid = this.getGrid(evt);
    if (!grid || !draw(game, grid)) return;
    SoundUtils.ins.playSoundById(SOUND.step);
    // The line is kept before the repaint because leavesGaps counts kept lines only. Afterwards
    // the current line is empty, so further moves draw nothing until the next press.
    const type = keepLine(game);
    this.refreshLines();
    if (type) this.checkFinish(type);
  }

  onMouseUpCB(evt: Pointer): void {
    this.onMouseOutCB(evt);
  }

  /** The finger is lifted, or has left the board. */
  onMouseOutCB(evt: Pointer): void {
    if (!this.level || evt.id !== this.finger) return;
    this.finger = undefined;
    for (const cell of this._grids.flat()) reset(cell);
    if (endTouch(this.level.game, this.getGrid(evt))) SoundUtils.ins.playSoundById(SOUND.undo);
    this.refreshLines();
  }

  /** A line of this type has been drawn. */
  checkFinish(type: number): void {
    const { level } = this;
    if (!level) return;
    const { lineGrids } = level.game;
    this.shine(lineGrids.get(type) ?? []);
    SoundUtils.ins.playSoundById(SOUND.line);
    if (!isFinished(level.game)) return;
    // With the finger forgotten, its release does not reach the resets in onMouseOutCB, which
    // would cut the last shine short.
    this.finger = undefined;
    timer.once(ALL_SHINE_MS, this, () => {
      this.shine([...lineGrids.values()].flat());
      SoundUtils.ins.playSoundById(SOUND.solved);
    });
    // Both timers count from the last joined line: all lines shine after 500 ms, and the notice
    // follows 1000 ms later.
    timer.once(FINISHED_MS, this, this.connectAll);
  }

  private refreshLines(): void {
    if (!this.level) return;
    const { grids, lineGrids, curTouchGrids } = this.level.game;
    this.ui.m_gaps.visible = leavesGaps(this.level.game);
    const lines = [...lineGrids.values(), curTouchGrids];
    for (const grid of grids.flat()) {
      const cell = this.cellOf(grid);
      // The first cell names the element for the whole line, as the free cells it passes have type
      // 0. An empty current line includes no cell, so its first one is not read.
      const type = lines.find((line) => line.includes(grid))?.[0].gridType ?? 0;
      // Only a change between covered and uncovered starts an animation; a cell that stays covered
      // is not animated again at each step.
      if (type && !cell.m_ctr_color.selectedIndex) cell.m_t0.play();
      if (!type && cell.m_ctr_color.selectedIndex) reset(cell);
      cell.m_ctr_color.selectedIndex = type;
      // A cell entered from the left (4) and left through the bottom (3) shows corner 9. At an end
      // of the line only one side is set, and that side, 1 to 4, is shown; an untouched cell gives
      // 0.
      cell.m_inDir.selectedIndex = getDir(grid) || grid.inDir || grid.outDir;
    }
  }

  private shine(line: readonly ElementGrid[]): void {
    for (const grid of line) {
      const cell = this.cellOf(grid);
      reset(cell);
      cell.m_t1.play();
    }
  }

  private cellOf({ gridX, gridY }: ElementGrid): VQMiniGame3Grid {
    return this._grids[gridY][gridX];
  }

  private isOnBoard(evt: Pointer): boolean {
    const { x, y } = this.ui.globalToLocal(evt.stageX, evt.stageY);
    return x >= 0 && y >= 0 && x < this.ui.width && y < this.ui.height;
  }

  private showFirstLine(): void {
    const { m_finger: hand, m_grids } = this.ui;
    // Half a cell is added to reach the middle. The point then goes through global coordinates,
    // because the hand is placed in the board's own space and the grid is zoomed.
    const stops = (this.level?.begin ?? []).map(([x, y]) => {
      const spot = m_grids.localToGlobal((x + 0.5) * this._gridW, (y + 0.5) * this._gridH);
      return this.ui.globalToLocal(spot.x, spot.y);
    });
    if (stops.length < 2) return;
    hand.visible = true;
    hand.setXY(stops[0].x, stops[0].y);
    // The hand already stands on the first stop, so the path holds the rest, while the time counts
    // every stop: four stops take 1040 ms.
    tweenMs.path(hand, stops.slice(1), SHOW_CELL_MS * stops.length, {
      owner: this,
      onComplete: () => {
        hand.visible = false;
        // This repeats the show until a press clears the timer and hides the hand; after that only
        // a new call of show brings it back.
        timer.once(SHOW_AFTER_MS, this, this.showFirstLine);
      },
    });
  }

  private hideFinger(): void {
    tweens.stop(this.ui.m_finger);
    this.ui.m_finger.visible = false;
  }
}

function reset(cell: VQMiniGame3Grid): void {
  cell.m_t0.stop();
  cell.m_ani_reset.play();
}
