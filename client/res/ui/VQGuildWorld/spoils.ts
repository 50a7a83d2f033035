/** What one brings home from a mode of the guild's world. */
import {
  column,
  component,
  controller,
  group,
  list,
  loader,
  type Members,
  type UI,
} from "../../../../engine";
import { banner, bodyOnDark, caption, dim, itemCell, screen } from "../VQCommon";
import { closingHint, turning, unveiling } from "../VQCommon/showcase";

const PACKAGE = "VQGuildWorld";
/**
 * Used by the item and by the list that holds it. Four cells make the list 848 wide, inside a body
 * of 960. Its height stops at 2.5 * 232 + 32 = 612: two rows, two line gaps of 16 and half of a
 * third row, which shows that there is more to scroll to.
 */
const CELL = { width: 212, height: 232 };

/**
 * Of the 232 in height, 8 of padding, 160 of the cell and 12 of gap leave 52 for the name. The
 * name shows on page 1 of `m_showName` only; without it the item keeps its fixed size, so the grid
 * does not shift.
 */
export const SpoilsItem = component(
  PACKAGE,
  "SpoilsItem",
  column(
    { ...CELL, gap: 12, padding: [8, 0, 0, 0] },
    {
      m_item: itemCell(160),
      m_name: caption("", { maxWidth: CELL.width - 8, fontSize: 34 }).shownOn("m_showName", 1),
      m_showName: controller(2),
    },
  ),
);
export type SpoilsItem = UI<typeof SpoilsItem>;

/**
 * Two of these lie over the mask, one at 0.4 and one at 0.15. They are not touchable, so a tap
 * goes through them to what lies beneath.
 */
const backdrop = (alpha: number) =>
  loader("", { inset: 0, fill: "cover", alpha, touchable: false });

/** A whole view: the rewards under their band, and `below` in a column. */
export const spoils = <B extends Members>(title: string, below: B) =>
  screen({
    m_mask: dim(0.92),
    m_bg1: backdrop(0.4),
    m_bg2: backdrop(0.15),
    middle: group(
      { width: 1080, height: 2160, centerX: 0, centerY: 0 },
      {
        m_img_win: loader("", { centerX: 0, y: -30, width: 1100, height: 1100, pivot: 0.5 }).with({
          touchable: false,
        }),
        m_band: banner(title, "reward", { left: 0, right: 0, y: 470 }).with({
          pivot: 0.5,
          touchable: false,
        }),
        body: column(
          { centerX: 0, y: 720, width: 960, gap: 34 },
          {
            m_list_reward: list(SpoilsItem, {
              layout: "flow",
              columns: 4,
              justify: "center",
              lineGap: 16,
              width: 4 * CELL.width,
              maxHeight: 2.5 * CELL.height + 32,
            }),
            ...below,
          },
        ),
      },
    ),
    hint: closingHint(),
    unveil: unveiling("band", "m_img_win"),
    turn: turning("m_img_win"),
  });

/**
 * The one label passed as `below` lands under the list of rewards, and the type parameter of
 * `spoils` keeps `m_lab_left` known to the type of the view.
 */
export const UI_VQGuildWorldTakeReward = component(
  PACKAGE,
  "VQGuildWorldTakeReward",
  spoils("借来一点", { m_lab_left: bodyOnDark("墙扶正了。今天还能去 {count} 处") }),
);
export type UI_VQGuildWorldTakeReward = UI<typeof UI_VQGuildWorldTakeReward>;
