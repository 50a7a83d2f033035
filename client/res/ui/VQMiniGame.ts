/** What the screens of the puzzles share: the place, the skip item, the strip of days. */
import {
  column,
  component,
  controller,
  list,
  loader,
  type Members,
  row,
  shape,
  spacer,
  stack,
  type UI,
  UIButton,
} from "../../../engine";
import { colours } from "../../../art/parts";
import { drawStage } from "./VQActivityDraws/stage";
import {
  caption,
  icon,
  pageTitle,
  part,
  reddot,
  rewardList,
  roundButton,
  screen,
  sign,
} from "./VQCommon";
import { currencyList } from "./VQMain/currency";

const PACKAGE = "VQMiniGame";
const DECK = 176;

/** The item with which a puzzle is skipped: `showSkipItem` fills it. */
export const SkipButton = component(
  PACKAGE,
  "SkipButton",
  column(
    { gap: 2, width: 190 },
    {
      medal: stack(
        { width: 116, height: 116 },
        {
          m_bg: part("medal", { inset: 0 }),
          m_icon: icon("", 84),
          mark: sign("skip", 44, { right: -6, bottom: -2 }),
          m_red: reddot()
            .with({ right: 0, top: 0 })
            .setup((badge) => (badge.m_style.selectedPage = "green")),
        },
      ),
      words: row(
        { gap: 8 },
        { m_name: caption("", { maxWidth: 140 }), m_count: caption("", { color: "#FFE08A" }) },
      ),
    },
  ),
  UIButton,
);
export type SkipButton = UI<typeof SkipButton>;

/** The puzzle of a side line: its land behind it, the story above, the way back at the foot. */
export const puzzleScreen = <D extends Members, F extends Members>(members: D, foot: F) =>
  screen({
    m_bg: loader("", { inset: 0, fill: "cover" }),
    veil: shape("#081A2880", { inset: 0 }),
    ...members,
    m_title: pageTitle("", { left: 36, top: 84 }),
    m_desc: caption("", { left: 40, top: 172, maxWidth: 1000 }),
    m_btn_rules: roundButton("info", 80, { right: 36, top: 76 }),
    deck: row(
      { left: 0, right: 0, bottom: 0, height: DECK, gap: 24, padding: [10, 30, 0, 30] },
      {
        deckGround: part("bottomBar", { inset: 0, bleed: "bottom" }),
        m_btn_back: roundButton("back"),
        deckMiddle: spacer(),
        ...foot,
      },
    ),
  });

/** A level of an activity: done, open or still to come. */
export const LevelTab = component(
  PACKAGE,
  "LevelTab",
  stack(
    { width: 136, height: 104 },
    {
      m_bg: part("plaque", { inset: 0 }).on("m_state", { locked: { tint: colours.inTheDark } }),
      light: shape(colours.goldLine, { inset: 6, radius: 14, alpha: 0.34 }).shownOn(
        "m_button",
        "selected",
      ),
      m_title: caption("", { centerX: 0, top: 14 }),
      done: sign("tick", 40, { centerX: 0, bottom: 10 }).shownOn("m_state", "done"),
      open: sign("puzzle", 40, { centerX: 0, bottom: 10 }).shownOn("m_state", "open"),
      locked: sign("lock", 36, { centerX: 0, bottom: 12 }).shownOn("m_state", "locked"),
      m_state: controller("open", "locked", "done"),
      m_button: controller("up", "selected"),
    },
  ).setup((tab) => void Object.assign(tab, { mode: "radio", pressScale: 1 })),
  UIButton,
);
export type LevelTab = UI<typeof LevelTab>;

/** A page of an activity with a level a day: see `MiniGamePage`. The days reach down to 440. */
export const miniGamePage = <D extends Members>(members: D) =>
  drawStage({
    veil: shape("#081A2880", { inset: 0 }),
    ...members,
    m_levels: list(LevelTab, {
      centerX: 0,
      top: 318,
      height: 116,
      layout: "row",
      gap: 8,
      padding: 6,
    }),
    m_reward: rewardList({ side: 96, right: 140, top: 196, maxWidth: 220 }),
    m_top: currencyList(),
  });
export type MiniGameStage = UI<typeof MiniGameStage>;
const MiniGameStage = component(PACKAGE, "MiniGameStage", miniGamePage({ m_skip: SkipButton }));
