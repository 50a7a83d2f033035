/*
 * Shows the rewards just received as a grid under a banner, over a dimmed screen with rays turning
 * behind two figures. Three animations work side by side: the banner and figures are unveiled, the
 * rays turn, and a second backdrop breathes over the first without end.
 */
import {
  column,
  component,
  group,
  holder,
  list,
  loader,
  transition,
  type UI,
} from "../../../engine";
import { banner, caption, dim, itemCell, screen } from "./VQCommon";
import { closingHint, turning, unveiling } from "./VQCommon/showcase";

const PACKAGE = "VQGetReward";
/**
 * Four cells make the list 4 * 224 = 896 wide. Its greatest height is 3.5 * 232 + 3 * 16 = 860, so
 * from y 1020 it ends at 1880 at the latest. The 16 there is the list's `lineGap`; change both
 * together.
 */
const CELL = { width: 224, height: 232 };
/** Half a line more than fits tells that the list goes on. */
const LIST_HEIGHT = 3.5 * CELL.height + 3 * 16;
/**
 * Half a breath: the backdrop brightens for 1.8 seconds and fades for as long, 3.6 for a round.
 */
const BREATH_SECONDS = 1.8;
/** What the dim layer leaves of the screen behind it. */
const NIGHT = "#0E1E29";

/**
 * The cells stand side by side without a gap, so the name stays 8 narrower than its cell to keep
 * long neighbours apart.
 */
const VQGetRewardItem = component(
  PACKAGE,
  "VQGetRewardItem",
  column(
    { ...CELL, gap: 12, padding: [8, 0, 0, 0] },
    {
      m_item: itemCell(160),
      m_name: caption("", { maxWidth: CELL.width - 8, fontSize: 34 }),
    },
  ),
);
export type VQGetRewardItem = UI<typeof VQGetRewardItem>;

/**
 * Takes no touches, so that a tap goes through to the mask beneath.
 */
const backdrop = (alpha: number) =>
  loader("", { inset: 0, fill: "cover", alpha, touchable: false });

/**
 * `m_bg2` begins at alpha 0 and each breath ends there, so the repeat shows no jump.
 */
export const UI_GetRewardView = component(
  PACKAGE,
  "GetRewardView",
  screen({
    m_mask: dim(0.92),
    m_bg1: backdrop(0.4),
    /** Lies on the first and breathes. */
    m_bg2: backdrop(0),
    middle: group(
      { width: 1080, height: 2160, centerX: 0, centerY: 0 },
      {
        m_img_win: loader("", { centerX: 0, y: 90, width: 1200, height: 1200, pivot: 0.5 }).with({
          touchable: false,
        }),
        figures: group(
          { x: 240, y: 400, width: 600, height: 390, pivot: 0.5, touchable: false },
          {
            m_hero: holder({ x: 230, y: 380 }),
            m_dog: holder({ x: 440, y: 384 }),
          },
        ),
        m_list_reward: list(VQGetRewardItem, {
          layout: "flow",
          columns: 4,
          justify: "center",
          lineGap: 16,
          centerX: 0,
          y: 1020,
          width: 4 * CELL.width,
          maxHeight: LIST_HEIGHT,
        }).setup((rewards) => {
          rewards.marks.ground = NIGHT;
        }),
      },
    ),
    band: banner("恭喜获得", "reward", { left: 0, right: 0, centerY: -200 }).with({
      pivot: 0.5,
      touchable: false,
    }),
    hint: closingHint(),
    unveil: unveiling("band", "figures"),
    turn: turning("m_img_win"),
    breathe: transition(
      [
        { target: "m_bg2", duration: BREATH_SECONDS, to: { alpha: 0.35 } },
        { target: "m_bg2", at: BREATH_SECONDS, duration: BREATH_SECONDS, to: { alpha: 0 } },
      ],
      { autoPlay: true, repeat: -1 },
    ),
  }),
);
export type UI_GetRewardView = UI<typeof UI_GetRewardView>;
