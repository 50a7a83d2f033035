/*
 * Lays out the star page of a title and the frame that holds it beside the gift tab. The page
 * stands on the stage from titleStage, with five stars, the values that grow and the conditions
 * for promotion. Its m_c1 decides whether the foot offers the button or the wait for the next
 * title. The frame has a full-screen holder for the content, and its tabs set m_tab, on which the
 * frame's own title and paper depend.
 */
import {
  column,
  component,
  controller,
  holder,
  list,
  loader,
  row,
  stack,
  type UI,
} from "../../../engine";
import {
  body,
  button,
  growthLine,
  heading,
  inset,
  note,
  onPaper,
  pageSheet,
  pageTitle,
  reddot,
  roundButton,
  screen,
  sectionTitle,
  sign,
  tabs,
} from "./VQCommon";
import { giftPaper } from "./VQEquip/frames";
import { HERO_SCALE, titleStage } from "./VQPlayerLevel";

const PACKAGE = "VQPlayerLevel3";

/**
 * Both pictures have the same size and place, and m_light shows exactly one of them, so lighting a
 * star moves nothing in the row.
 */
const Star = component(
  PACKAGE,
  "Star",
  stack(
    { width: 104, height: 104, keepRoom: true },
    {
      dark: sign("starEmpty", 104).shownOn("m_light", 0),
      lit: sign("star", 104).shownOn("m_light", 1),
      m_light: controller(2),
    },
  ),
);

/**
 * Page 0 is an open condition, with the hourglass and an arrow that invites a press; page 1 is a
 * met one, with the tick alone. The description is parsed as markup, so text put there may carry
 * formatting.
 */
const StarTaskRow = component(
  PACKAGE,
  "StarTaskRow",
  row(
    { width: 900, height: 72, gap: 20 },
    {
      open: sign("hourglass", 56).shownOn("m_c1", 0),
      done: sign("tick", 56, { color: onPaper.gain }).shownOn("m_c1", 1),
      m_txt_desc: body("", { grow: 1, markup: true }),
      go: sign("right", 44, { color: onPaper.second }).shownOn("m_c1", 0),
      m_c1: controller(2),
    },
  ),
);
export type StarTaskRow = UI<typeof StarTaskRow>;

/**
 * The stars are five fixed members, not a list, and take 5 × 104 + 4 × 8 = 552 across. The wait
 * column is 136 high and takes the button's place on page 1. forTabs stays empty: it keeps the
 * bottom 140 of the sheet free for the tab row that VQPlayerLevel3MainView places at the foot of
 * the screen.
 */
export const UI_VQPlayerLevel3View = component(
  PACKAGE,
  "VQPlayerLevel3View",
  screen({
    ...titleStage(HERO_SCALE),
    m_page: pageTitle("星级", { left: 40, top: 76 }),
    stars: row(
      { centerX: 0, top: 296, gap: 8 },
      { m_star0: Star, m_star1: Star, m_star2: Star, m_star3: Star, m_star4: Star },
    ),
    sheet: pageSheet(
      { height: 1080, gap: 14 },
      {
        values: inset(
          { padding: [16, 50] },
          { m_attr_list: list(growthLine(), { fillX: true, scroll: false }) },
        ),
        m_conditions: sectionTitle("晋升条件"),
        m_task_list: list(StarTaskRow, { grow: 1 }),
        m_btn_up: button("晋升", { size: "pair" }, { m_red: reddot() }).shownOn("m_c1", 0),
        wait: column(
          { height: 136, justify: "center" },
          {
            word: note("下一头衔开放还需"),
            m_unlock_time: heading("", { color: onPaper.warning }),
          },
        ).shownOn("m_c1", 1),
        forTabs: holder({ height: 140 }),
      },
    ),
    m_c1: controller(2),
  }),
);
export type UI_VQPlayerLevel3View = UI<typeof UI_VQPlayerLevel3View>;

/**
 * Tab pages follow the order of the entries, so page 1 is the gift tab. Only there does the frame
 * show its title and paper, since the star page brings its own stage and title.
 */
export const UI_VQPlayerLevel3MainView = component(
  PACKAGE,
  "VQPlayerLevel3MainView",
  screen({
    m_bg: loader("", { inset: 0, fill: "cover" }),
    page: pageTitle("星级", { left: 40, top: 76 }).shownOn("m_tab", 1),
    paper: giftPaper({ bottom: 190 }).shownOn("m_tab", 1),
    m_loadPos: holder({ inset: 0 }),
    foot: row(
      { centerX: 0, bottom: 50, width: 924, gap: 200 },
      {
        m_btn_close: roundButton("back"),
        m_tabs: tabs("m_tab", { m_tab_stars: "星级", m_tab_gifts: "礼包" }, { fillX: false }),
      },
    ),
  }),
);
export type UI_VQPlayerLevel3MainView = UI<typeof UI_VQPlayerLevel3MainView>;
