/** The arena's window and its two pages. */
import { arenaRing } from "../../../../art/scenes/places/arenaVenue";
import {
  column,
  component,
  controller,
  group,
  holder,
  list,
  loader,
  row,
  shape,
  stack,
  transition,
  type UI,
  UIButton,
} from "../../../../engine";
import {
  bannerText,
  button,
  caption,
  chip,
  chosenName,
  countdown,
  entrance,
  ground,
  heading,
  icon,
  inset,
  itemCell,
  labelled,
  fixedRow,
  note,
  playerHead,
  progressBar,
  rankList,
  rankPlace,
  reddot,
  screen,
  sign,
} from "../VQCommon";
import { steadyPicture } from "../VQCommon/steadyPicture";
import { arenaFrame, sheetOverDeck } from "../VQEquip/frames";
import { hero, podiumWall } from "../VQRanking";
import { PACKAGE } from "./names";

/**
 * Used twice, as the background of the venue page and as the picture handed to the frame around
 * both pages, so the two show the same place.
 */
const VENUE = "dynamic/ui/uibg/arena-venue.jpg";
/**
 * The ring's rectangle comes from the scene's own data, in the order left, top, width, height.
 * `m_venue` is laid exactly over it, so the players follow when the scene's ring is moved. These
 * are module-wide names; the member called `left` in the season row is unrelated.
 */
const [left, top, width, height] = arenaRing;

/** A player in the venue. Its class is put on it by the page's controller. */
export const UI_VQArenaRoleSpineCon = component(
  PACKAGE,
  "VQArenaRoleSpineCon",
  group(
    { width: 150, height: 220, opaque: true },
    {
      shade: shape("#06111A66", { centerX: 0, top: 184, width: 96, height: 28, radius: 14 }),
      /** The feet stand on its origin. */
      m_body: holder({ x: 75, y: 198 }),
      who: column(
        { centerX: 0, bottom: 194, gap: 4, touchable: false },
        {
          m_title: loader("", { width: 190, height: 64, visible: false }),
          m_name: caption("", { ...chosenName, maxWidth: 220, fontSize: 30 }),
        },
      ),
      m_win: bannerText("胜", { centerX: 0, top: -190, visible: false, touchable: false }).with({
        pivot: 0.5,
      }),
      m_t_win: transition([
        { target: "m_win", visible: true },
        { target: "m_win", duration: 0.3, from: { scale: 0.2, alpha: 0 }, ease: "backOut" },
        { target: "m_win", at: 1.4, duration: 0.3, to: { alpha: 0, offsetY: -50 } },
        { target: "m_win", at: 1.7, visible: false },
      ]),
    },
  ),
);

/** A target of the season: so many fights. */
const SeasonTarget = component(
  PACKAGE,
  "SeasonTarget",
  column(
    { width: 190, gap: 4, opaque: true },
    {
      box: stack(
        { width: 112, height: 104 },
        {
          m_icon: icon("dynamic/prop/chest2.png", 104).on("m_state", { 2: { alpha: 0.5 } }),
          done: sign("tick", 54, { right: 0, bottom: 0 }).shownOn("m_state", 2),
          m_red: reddot().with({ visible: true }).shownOn("m_state", 1),
        },
      ),
      m_count: chip("", "dark", { height: 44 }),
      /** Waiting, claimable, claimed. */
      m_state: controller(3),
    },
  ),
  UIButton,
);
/**
 * Page 1 of `m_state` adds the red dot, page 2 fades the chest to half and ticks it, and page 0
 * leaves the chest plain. The dot is set visible in itself, so that the page alone decides whether
 * it appears. As a `UIButton` the target can be pressed as a whole.
 */
export type SeasonTarget = UI<typeof SeasonTarget>;

/**
 * The background and the `place` group both hang from the top edge, and the group is a fixed 1080
 * by 2160, centred. Its coordinates therefore stay on the same spots of the picture when the
 * screen's height differs; anchoring one of them elsewhere would pull the buttons and the ring off
 * the scene. `m_venue` starts empty and is the parent for the players added at run time. The
 * target list does not scroll: four targets take 4 × 190 + 3 × 42 = 886 of the 1000 units, a fifth
 * would need 1118.
 */
export const UI_VQArenaViewNew = component(
  PACKAGE,
  "VQArenaViewNew",
  screen({
    m_bg: steadyPicture(VENUE, { fromTop: true }),
    place: group(
      { centerX: 0, top: 0, width: 1080, height: 2160 },
      {
        season: row(
          { x: 250, y: 154, gap: 16 },
          {
            m_season: labelled("plaque", "", { minWidth: 260, height: 72, fontSize: 36 }),
            left: ground(
              "strip",
              { padding: [6, 24] },
              { m_time: countdown("{time}", { on: "scene" }) },
            ),
          },
        ),
        m_venue: group({ x: left, y: top, width, height }, {}),
        own: row(
          { centerX: 0, y: 1392, gap: 18 },
          {
            m_tier: chip("", "gold"),
            m_score: chip("", "dark"),
            m_rank: chip("", "dark"),
          },
        ),
        targets: column(
          { centerX: 0, y: 1478, width: 1000, gap: 6 },
          {
            m_bar: progressBar("gold", { width: 928, height: 26 }),
            m_list_target: list(SeasonTarget, {
              layout: "row",
              gap: 42,
              scroll: false,
              padding: 6,
            }),
          },
        ),
        actions: row(
          { centerX: 0, y: 1742, gap: 34 },
          {
            m_btn_log: entrance("战报", "replay", 118),
            m_btn_first: entrance("初到礼", "gift", 118),
            m_btn_fight: button("找人切磋", { size: "main" }, { m_red: reddot() }),
            m_btn_look: entrance("目标", "tasks", 118),
            m_btn_top: entrance("巅峰", "tournament", 118),
          },
        ),
        m_ticket: caption("", { centerX: 0, y: 1902 }),
      },
    ),
  }),
);
export type UI_VQArenaViewNew = UI<typeof UI_VQArenaViewNew>;

/**
 * Of the three pages of `m_state`, page 1 makes the item shine; pages 0 and 2 look alike in this
 * cell.
 */
const DayReward = component(
  PACKAGE,
  "DayReward",
  column(
    { gap: 2 },
    {
      m_item: itemCell(96).on("m_state", { 1: { shining: true } }),
      m_count: note("", { fontSize: 30 }),
      m_state: controller(3),
    },
  ),
);
export type DayReward = UI<typeof DayReward>;

/**
 * `place` counts from 0 and must be 0, 1 or 2; another number finds no pair and the destructuring
 * throws. The table holds the tag's horizontal middle and its top edge, so half the width of 160
 * is taken off x. For place 0 that gives x = 540 - 80 = 460 and y = 236, the middle of the 1080
 * wide stage. Change the 80 along with the width.
 */
const scoreTag = (place: number) => {
  const [x, y] = [
    [540, 236],
    [226, 332],
    [854, 357],
  ][place];
  return chip("", "gold", { x: x - 80, y, width: 160, height: 48, touchable: false });
};

/**
 * The page is a podium above and a sheet below. The stage is 940 high while the sheet begins at
 * 886, so they overlap by 54 units and no gap opens between them. Heroes and score tags go by the
 * same place numbers, 0 to 2, so `m_role0` and `m_score0` must be filled from the same player. The
 * viewer's own row stands outside `m_ranks`, so it stays in view while the ranks scroll and has to
 * be filled separately. `m_empty` fades the ticket line to half on page 1.
 */
export const UI_VQArenaView = component(
  PACKAGE,
  "VQArenaView",
  screen({
    night: shape("#122A38", { inset: 0 }),
    stage: group(
      { centerX: 0, top: 0, width: 1080, height: 940 },
      {
        ...podiumWall,
        m_role1: hero(1),
        m_role2: hero(2),
        m_role0: hero(0),
        m_score0: scoreTag(0),
        m_score1: scoreTag(1),
        m_score2: scoreTag(2),
        m_btn_top: entrance("巅峰", "tournament", undefined, { right: 30, top: 190 }),
        season: ground(
          "strip",
          // On the first one's step, below his power.
          { centerX: 0, top: 790, padding: [4, 12] },
          { m_time: countdown("{time} 后结算", { on: "scene" }) },
        ),
      },
    ),
    sheet: sheetOverDeck(
      { top: 886 },
      {
        day: inset(
          { layout: "row", padding: [10, 26], gap: 20 },
          {
            words: column(
              { align: "start", gap: 2, grow: 1 },
              {
                title: heading("还能切磋"),
                tickets: row(
                  { gap: 8 },
                  { m_ticketIcon: icon("", 48), m_ticket: note("", { fontSize: 34 }) },
                ).on("m_empty", { 1: { alpha: 0.5 } }),
              },
            ),
            m_list_day: list(DayReward, { layout: "row", gap: 14, scroll: false, padding: 4 }),
          },
        ),
        m_ranks: rankList({ scoreTitle: "积分", empty: ["擂台刚扫过", "第一场谁来打？"] }),
        self: fixedRow(
          { fillX: true, width: undefined, height: 164, state: "selected" },
          {
            place: rankPlace(),
            m_head: playerHead(104).with({ margin: [30, 28, 0, 0] }),
            words: column(
              // Below the title over his head.
              { align: "start", grow: 1, gap: 2, margin: [24, 0, 0, 0] },
              { m_name: heading("", { ...chosenName, maxWidth: 330 }), m_power: note("") },
            ),
            m_score: heading("", { fontSize: 44 }),
          },
        ),
        /** 1 without a challenge left. */
        m_empty: controller(2),
      },
    ),
  }),
);
export type UI_VQArenaView = UI<typeof UI_VQArenaView>;

/**
 * The frame gets its title, the picture and the labels of its two pages, the venue first and the
 * ranking second.
 */
export const UI_VQArenaMainView = component(
  PACKAGE,
  "VQArenaMainView",
  arenaFrame("竞技场", VENUE, "擂台", "排行"),
);
export type UI_VQArenaMainView = UI<typeof UI_VQArenaMainView>;
