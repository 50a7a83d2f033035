/** The circuit of oil pipes. Its coloured pieces are the packages "Dianlu_" and a colour's code. */
import {
  component,
  controller,
  holder,
  image,
  loader,
  stack,
  transition,
  type UI,
} from "../../../engine";
import type { WaterTile } from "../../src/module/waterpipe/WaterTile";
import { festivalPass } from "./VQActivityPass";
import { banner, button, entrance, part, rewardList, strip } from "./VQCommon";
import { puzzleScreen, SkipButton } from "./VQMiniGame";

const PACKAGE = "Dianlu";
/**
 * The side of a square cell, so five tiles in a row take 5 x 132 = 660. The parts of a tile are
 * sized by it too, and a board laid out from it stays in step.
 */
export const TILE = 132;

/**
 * The pipe has a stack of its own with its pivot in the middle, so that it can turn about the
 * centre while the ground stays still. Its pictures start empty and have to be set for each piece.
 * The light is invisible until `m_t1` plays: up to 0.9 in 0.14 s, then back to 0 by 0.5 s, so it
 * can be played again.
 */
const UI_WaterTile = component(
  PACKAGE,
  "WaterTile",
  stack(
    { width: TILE, height: TILE, pivot: 0.5 },
    {
      m_ground: image("ui://Dianlu/ground", { inset: 0 }),
      m_content: stack(
        { width: TILE, height: TILE, pivot: 0.5 },
        {
          /** The strands of a double pipe. */
          m_bg1: loader("", { inset: 0 }),
          m_bg2: loader("", { inset: 0 }),
          m_icon: loader("", { inset: 0 }),
          m_light: loader("", { inset: 0, alpha: 0 }),
        },
      ),
      /** It has come to lie on the board. */
      m_t0: transition([{ duration: 0.18, from: { scale: 0.82 }, ease: "backOut" }]),
      /** The oil runs through it. */
      m_t1: transition([
        { target: "m_light", duration: 0.14, to: { alpha: 0.9 } },
        { target: "m_light", at: 0.14, duration: 0.36, from: { alpha: 0.9 }, to: { alpha: 0 } },
      ]),
    },
  ),
);
export type UI_WaterTile = UI<typeof UI_WaterTile>;
export { UI_WaterTile };
/**
 * The same component, typed as the tile's class. That class is imported as a type only, so loading
 * this module does not load it.
 */
export const tile = UI_WaterTile.as<WaterTile>();

/**
 * State 0 is playing and 1 solved, and the banner shows at 1. `m_room` has no content: it marks
 * the space between the top and bottom controls. Frame and board start as squares of 100 and hold
 * no tiles yet, so their size must be set to suit the level.
 */
export const UI_WaterPipeView = component(
  PACKAGE,
  "WaterPipeView",
  puzzleScreen(
    {
      m_room: stack({ left: 36, right: 36, top: 330, bottom: 500 }, {}),
      m_frame: part("deck", { width: 100, height: 100 }),
      m_board: holder({ width: 100, height: 100 }),
      m_steps: strip("", { centerX: 0, top: 246 }),
      m_solved: banner("灯都亮了", "win", { left: 0, right: 0, top: 360 }).shownOn("m_state", 1),
      m_btn_reset: entrance("重来", "undo", 116, { left: 240, bottom: 258 }),
      m_skip: SkipButton.with({ right: 200, bottom: 224 }),
      m_state: controller("playing", "solved"),
    },
    {},
  ),
);
export type UI_WaterPipeView = UI<typeof UI_WaterPipeView>;

/** The circuit activity: the next level, over the rewards for those behind. */
export const UI_VQActivityDianluView = component(
  PACKAGE,
  "VQActivityDianluView",
  festivalPass({
    m_btn_play: button("", { size: "middle", left: 36, top: 412 }),
    m_prize: rewardList({ side: 108, left: 380, top: 418, maxWidth: 260 }),
  }),
);
export type UI_VQActivityDianluView = UI<typeof UI_VQActivityDianluView>;
