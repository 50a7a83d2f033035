/*
 * Lays out the bounty screen, with a boss poster above a row of lesser targets, and the dialog
 * that describes one target. The posters share one set of numbered pictures: the lesser ones
 * choose theirs by controller, the boss has the last one fixed, and the dialog starts with the
 * first and has its loader set from outside. The arrows beside `m_land` each carry a red dot of
 * their own, so either side can be marked alone.
 */
import {
  column,
  component,
  controller,
  group,
  list,
  loader,
  row,
  stack,
  type UI,
} from "../../../engine";
import {
  button,
  buttonRow,
  dialogFrame,
  entrance,
  heading,
  icon,
  inset,
  labelled,
  lines,
  note,
  pageSheet,
  paragraph,
  priceButton,
  reddot,
  rewardList,
  roundButton,
  stamp,
  valueLine,
} from "./VQCommon";
import { rulesButton, standScreen } from "./VQEquip/frames";

const PACKAGE = "VQDailyWanted";

/**
 * The grade goes into the path unchecked: 3 gives `dynamic/ui/bounty/poster3.png`. Grades 0 to 3
 * are used for the lesser targets and 4 for the boss, so a caller must keep within 0 to 4.
 */
export const posterURL = (grade: number): string => `dynamic/ui/bounty/poster${grade}.png`;
/** The last of the posters. */
export const BOSS_POSTER = 4;

/**
 * Two controllers work apart: `m_c1` picks the paper and `m_c2` the progress. Page 0 of `m_c1`
 * needs no entry, because the loader already starts with that poster. On page 2 of `m_c2` the
 * stamp takes the place of the power at top 302, and the button goes. `m_tap` ends at 340 and the
 * button begins at 348, so a press on one never lands on the other.
 */
const WantedItem = component(
  PACKAGE,
  "WantedItem",
  group(
    { width: 300, height: 452 },
    {
      paper: loader(posterURL(0), { x: 0, y: 0, width: 300, height: 400 }).on("m_c1", {
        1: { url: posterURL(1) },
        2: { url: posterURL(2) },
        3: { url: posterURL(3) },
      }),
      m_icon: icon("", 140, { centerX: 0, top: 101 }),
      m_name: heading("", { centerX: 0, top: 254, maxWidth: 250, fontSize: 32 }),
      m_power: note("战力 {power}", { centerX: 0, top: 302, fontSize: 30 }).shownOn("m_c2", 0, 1),
      m_tap: group({ x: 0, y: 0, width: 300, height: 340, opaque: true }, {}),
      m_btn_fight: priceButton("挑战", { size: "row", centerX: 0, top: 348 }).shownOn("m_c2", 0, 1),
      m_stamp: stamp("已擒获", { centerX: 0, top: 302, touchable: false }).shownOn("m_c2", 2),
      /** Sure to be won, then ever harder. */
      m_c1: controller(4),
      /** To fight, to win by hand, done. */
      m_c2: controller(3),
    },
  ),
);
export type WantedItem = UI<typeof WantedItem>;

/**
 * It has no controllers: `m_stamp` starts hidden at the same top 388 as `m_power`, so code that
 * shows one has to hide the other. The 384 by 512 box keeps the 3 to 4 shape of the 300 by 400
 * papers.
 */
const BossPoster = component(
  PACKAGE,
  "BossPoster",
  group(
    { width: 384, height: 512, opaque: true },
    {
      paper: loader(posterURL(BOSS_POSTER), { inset: 0 }),
      m_icon: icon("", 188, { centerX: 0, top: 126 }),
      m_name: heading("", { centerX: 0, top: 330, maxWidth: 330 }),
      m_power: note("战力 {power}", { centerX: 0, top: 388 }),
      m_hint: note("", { centerX: 0, top: 428, fontSize: 30 }),
      m_stamp: stamp("已擒获", { centerX: 0, top: 388, touchable: false, visible: false }),
    },
  ),
);

/**
 * The boss ends at 376 + 512 = 888, 12 above the list. Three targets fill the list exactly, 3 ×
 * 300 + 2 × 20 = 940, and it does not scroll, so a fourth would not fit.
 */
export const UI_VQDailyWantedView = component(
  PACKAGE,
  "VQDailyWantedView",
  standScreen("每日悬赏", "dynamic/ui/uibg/bounty-wall.png", {
    m_btn_rules: rulesButton("每日悬赏"),
    land: row(
      { centerX: 0, top: 214, gap: 24 },
      {
        left: group(
          { width: 96, height: 96 },
          { m_btn_left: roundButton("back", 96), m_redLeft: reddot() },
        ),
        m_land: labelled("plaque", "", { width: 520, height: 84, fontSize: 40 }),
        right: group(
          { width: 96, height: 96 },
          { m_btn_right: roundButton("next", 96), m_redRight: reddot() },
        ),
      },
    ),
    m_boss: BossPoster.with({ centerX: 0, top: 376 }),
    m_btn_rank: entrance("猎手榜", "ranking", 104, { right: 92, top: 470 }),
    m_list_monster: list(WantedItem, {
      centerX: 0,
      top: 900,
      width: 940,
      height: 456,
      layout: "row",
      gap: 20,
      scroll: false,
    }),
    sheet: pageSheet(
      { height: 770, gap: 20 },
      {
        words: inset(
          { padding: [20, 32], height: 176, justify: "center" },
          { m_words: paragraph("", { maxHeight: 140 }) },
        ),
        facts: row(
          { fillX: true, gap: 24, grow: 1 },
          {
            about: lines({
              title: heading("首恶的赏格"),
              m_own: note("我的战力 {power}"),
            }),
            m_list_reward: rewardList({ side: 128 }),
          },
        ),
        m_progress: note(""),
        foot: buttonRow(
          {
            m_btn_back: roundButton("back"),
            m_btn_fight: button("挑战首恶", { size: "main" }, { m_red: reddot() }),
          },
          { justify: "between", gap: 0, padding: [0, 230, 0, 0] },
        ),
      },
    ),
  }),
);
export type UI_VQDailyWantedView = UI<typeof UI_VQDailyWantedView>;

/**
 * The small poster again keeps 3 to 4, at 240 by 320. With no grade controller here, `m_paper`
 * must be given a `posterURL` of the target's grade, or it stays at grade 0.
 */
export const UI_VQDailyWantedTipsView = component(
  PACKAGE,
  "VQDailyWantedTipsView",
  dialogFrame(
    { title: "悬赏" },
    {
      who: row(
        { fillX: true, gap: 36 },
        {
          poster: stack(
            { width: 240, height: 320 },
            {
              m_paper: loader(posterURL(0), { inset: 0 }),
              m_icon: icon("", 116, { centerX: 0, top: 80 }),
            },
          ),
          about: column(
            { grow: 1, align: "stretch", gap: 16 },
            {
              m_name: heading(),
              m_level: valueLine("需要头衔"),
              m_power: valueLine("推荐战力"),
              m_quick: valueLine("直接擒获"),
            },
          ),
        },
      ),
      m_rewards: rewardList(),
    },
  ),
);
export type UI_VQDailyWantedTipsView = UI<typeof UI_VQDailyWantedTipsView>;
