/*
 * Builds one slab for each cell of a layer, lays them out to fit the room, and draws on them what
 * the run's events tell. The constructor makes and places the slabs; after that `show` is called
 * with each new state of the run and redraws just the things whose look has changed. The hero is a
 * single figure apart from the slabs, and `moveHero` takes his place from the slab he stands on,
 * so the layout must be done before he is moved.
 */
import { type Skeleton, tweenMs } from "../../../../engine";
import { TombCell } from "../../../message/enums";
import type { Plain } from "../../../message/json";
import type { cTomb } from "../../../message/vq/playModeData";
import {
  BLOCK_SIZE,
  TombBlock,
  type UI_VQAncientTombSceneView,
} from "../../../res/ui/VQAncientTomb";
import {
  VQAncientTombBattleTbl,
  type VQAncientTombExplorationTbl,
  VQAncientTombSpineTbl,
} from "../../tbl";
import { VQResUrlEm } from "../../VQDefines";
import { showLocalPlayer } from "../../utils/VQViewUtils/showPlayer";
import { showMonster, showSK } from "../../utils/VQViewUtils/skeletons";
import { ATUtils, ChestState } from "./ATUtils";
import { chestQuality, DONE, isReachable, placeOf } from "./rules";

/** Of a figure drawn for the whole screen. */
const ON_BLOCK = 0.55;
const THING_ON_BLOCK = 0.72;
const HERO_SCALE = 0.5;
const STEP_MS = 240;
const EDGE = 20;
/** Smaller than this slabs are hard to tap: then the board is scrolled. */
const SMALLEST = 0.6;

/** The slabs of a layer and what has come to light on them. */
export class TombBoard {
  /**
   * By cell number, counted from 1 up to columns times rows.
   */
  readonly blocks = new Map<number, TombBlock>();
  /** By cell, what stands there, so that it is drawn once. */
  private readonly shown = new Map<number, string>();

  constructor(
    private readonly ui: UI_VQAncientTombSceneView,
    readonly layer: VQAncientTombExplorationTbl,
    onTap: (cell: number) => void,
  ) {
    const [columns, rows] = layer.map_lattice;
    // The children are copied first, so that destroying them cannot disturb the loop.
    for (const old of [...ui.m_blocks.children]) old.destroy();
    for (let cell = 1; cell <= columns * rows; cell++) {
      const block = ui.m_blocks.addChild(TombBlock.create());
      block.setClick(() => onTap(cell));
      this.blocks.set(cell, block);
    }
    this.fit();
  }

  /** Lays the slabs in the middle of their room, as large as they all go into it. */
  fit(): void {
    const { m_board, m_hero } = this.ui;
    const [columns, rows] = this.layer.map_lattice;
    // The side a slab may have when the columns and the rows both fit, with EDGE kept free all
    // round.
    const room = Math.min((m_board.width - 2 * EDGE) / columns, (m_board.height - 2 * EDGE) / rows);
    // A room of 0.4 slabs gives 0.6 and the board overflows; a room of 1.3 gives 1, as slabs are
    // not enlarged.
    const scale = Math.min(Math.max(room / BLOCK_SIZE, SMALLEST), 1);
    const side = BLOCK_SIZE * scale;
    // At a width of 600, five slabs of 100 begin at 50. Five of 130 would begin at -25, so EDGE
    // takes over, and the content becomes 690 wide.
    const left = Math.max((m_board.width - columns * side) / 2, EDGE);
    const top = Math.max((m_board.height - rows * side) / 2, EDGE);
    m_board.m_content.set({ width: columns * side + 2 * left, height: rows * side + 2 * top });
    for (const [cell, block] of this.blocks) {
      const [x, y] = placeOf(this.layer, cell);
      // Columns and rows count from 1, so the first slab lies right at the margin.
      block.set({ x: left + (x - 1) * side, y: top + (y - 1) * side, scale });
    }
    m_hero.scale = scale;
  }

  show(run: Plain<cTomb>): void {
    for (const [cell, block] of this.blocks) {
      const event = run.event[cell];
      const isDone = event?.status === DONE;
      const isNear = isReachable(this.layer, run, cell);
      block.m_c1.selectedPage = isDone ? "done" : isNear ? "near" : "dark";
      const isFoe = event?.type === TombCell.Inhabitant && !isDone;
      block.m_title.set({ visible: isFoe && isNear, text: "挑战" });
      if (!event) continue;
      // Everything that changes the drawing belongs into this key. The great chest's look holds
      // its quality, so it is drawn anew when that rises; `temp` counts just while a foe is
      // undefeated.
      const look = `${event.type} ${isDone} ${isFoe ? event.temp : ""} ${chestLook(this.layer, run, event)}`;
      if (this.shown.get(cell) === look) continue;
      // Noted before the drawing, which is asynchronous: another `show` in the meantime does not
      // start the same figure twice.
      this.shown.set(cell, look);
      void this.showThing(block, run, event);
    }
  }

  /** He stands where he has last set foot. */
  moveHero(cell: number, animated = true): void {
    const block = this.blocks.get(cell);
    if (!block) return;
    const { m_hero } = this.ui;
    void showLocalPlayer(m_hero, HERO_SCALE);
    // Read from the slab, so after `fit` he has to be moved again.
    const place = { x: block.x, y: block.y };
    if (animated) tweenMs.to(m_hero, place, STEP_MS, { owner: m_hero });
    else m_hero.set(place);
  }

  private async showThing(
    block: TombBlock,
    run: Plain<cTomb>,
    event: Plain<cTomb>["event"][string],
  ) {
    const { m_spine } = block;
    const isDone = event.status === DONE;
    if (event.type === TombCell.Inhabitant) {
      // A defeated inhabitant leaves an empty slab, not a faded figure.
      if (isDone) return m_spine.removeChildren(true);
      const foe = VQAncientTombBattleTbl.getCfg(event.temp);
      // Awaited, so that the slab's transition plays once the figure is there.
      if (foe) await showMonster(foe.monster_show, m_spine, ON_BLOCK * foe.monster_scale);
      return block.m_t0.play();
    }
    const row = VQAncientTombSpineTbl.getCfg(event.type);
    if (!row) return;
    const figure: Skeleton | undefined = await showSK(
      VQResUrlEm.skillBaseUrl + row.spine,
      m_spine,
      {
        scale: row.scale * THING_ON_BLOCK,
        aniName: chestLook(this.layer, run, event) || (isDone ? "idle4_a" : "idle1_a"),
      },
    );
    if (!figure) return;
    const [x, y] = row.offset;
    // The offset counts from the middle of the lower edge: in a holder 100 wide and 120 high, [0,
    // -10] puts the figure at 50, 110.
    figure.setXY(m_spine.width / 2 + x, m_spine.height + y);
    // What has been used up stays as a trace of the way.
    m_spine.alpha = isDone && event.type !== TombCell.GreatChest ? 0.45 : 1;
  }
}

/**
 * Empty for all but the great chest, so that callers fall back to the common animations.
 */
function chestLook(
  layer: VQAncientTombExplorationTbl,
  run: Plain<cTomb>,
  event: Plain<cTomb>["event"][string],
): string {
  if (event.type !== TombCell.GreatChest) return "";
  const state = event.status === DONE ? ChestState.Opened : ChestState.Placed;
  // Quality 3 begins at 7, so placed it is "idle07_a" and opened "idle08_a".
  return ATUtils.getNameByQual(chestQuality(layer, run), state);
}
