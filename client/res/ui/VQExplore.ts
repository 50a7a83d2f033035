/*
 * Lays out three views of exploration: the choice of a step multiplier, the banner of a new
 * chapter and the meeting with a boss. They are declarations: texts, lists and controller pages
 * are left open for the code that opens a view. In the first, each card follows its own m_state,
 * while the view's m_c1 swaps the start and stop buttons. The banner runs on one transition.
 */
import {
  column,
  component,
  controller,
  holder,
  list,
  row,
  stack,
  transition,
  type UI,
} from "../../../engine";
import {
  body,
  bodyOnDark,
  button,
  buttonRow,
  caption,
  card,
  dialogFrame,
  heading,
  inset,
  medal,
  nameText,
  note,
  onDark,
  paragraph,
  paragraphOnDark,
  part,
  rewardList,
  ribbon,
  screen,
  sign,
} from "./VQCommon";
import { encounter } from "./VQCommon/showcase";

const PACKAGE = "VQExplore";
/** Lies over the scene until it has faded. */
const BANNER_SECONDS = 2.4;

/**
 * `m_state` drives the whole card: "free" and "chosen" show the price, "locked" puts m_gate and
 * the lock in its place, so price and condition do not stand together. A {cost} of 20 reads 20/步.
 */
const SpeedCard = component(
  PACKAGE,
  "SpeedCard",
  card(
    { width: 266, height: 380, follows: { m_state: { chosen: "selected", locked: "done" } } },
    {
      emblem: stack({
        m_medal: medal("speed1", 150),
        lock: sign("lock", 60, { right: -8, bottom: -8 }).shownOn("m_state", "locked"),
      }),
      m_title: heading(),
      cost: row({ gap: 4 }, { bolt: sign("stamina", 40), m_cost: body("{cost}/步") }).shownOn(
        "m_state",
        "free",
        "chosen",
      ),
      m_gate: note("", { maxWidth: 242 }).shownOn("m_state", "locked"),
      m_state: controller("free", "chosen", "locked"),
    },
  ),
);

/** `m_c1`: whether auto exploration runs. */
export const UI_VQAutoExploreView = component(
  PACKAGE,
  "VQAutoExploreView",
  dialogFrame(
    { title: "多倍探宝" },
    {
      hint: paragraph("一步顶几步，收获和体力都翻几倍。", { align: "center" }),
      m_list: list(SpeedCard, { layout: "row", gap: 12, scroll: false }),
      m_betterEquip: inset(
        { layout: "row", fillX: true, gap: 16, justify: "center" },
        { mark: sign("equipment", 56), words: note("自动探宝时，更好的装备直接换上，不拆套装") },
      ),
      foot: buttonRow({
        m_btn_start: button("自动探宝", { size: "main" }).shownOn("m_c1", "off"),
        m_btn_stop: button("停下", { kind: "secondary", size: "main" }).shownOn("m_c1", "on"),
      }),
      m_c1: controller("off", "on"),
    },
  ),
);
export type UI_VQAutoExploreView = UI<typeof UI_VQAutoExploreView>;

/**
 * In m_t0 the description has settled at 0.25 + 0.3 = 0.55 s, and the sheet starts to leave at 2.4
 * - 0.3 = 2.1 s, so it is gone at BANNER_SECONDS. A value under 0.85 would start the fade-out
 * before the description has arrived. The pivot of 0.5 lets m_name unfold from its middle.
 */
export const UI_VQNewChapterView = component(
  PACKAGE,
  "VQNewChapterView",
  screen({
    sheet: column(
      { left: 0, right: 0, top: 380, gap: 10, touchable: false },
      {
        shade: part("light", {
          centerX: 0,
          centerY: 0,
          width: 1700,
          height: 900,
          color: "#000000",
        }),
        m_number: caption("第{n}幕", { fontSize: 44, color: onDark.value }),
        m_name: ribbon("", { minWidth: 560, height: 150, fontSize: 76, pivot: 0.5 }),
        // Between the entrances at the sides.
        m_desc: caption("", { maxWidth: 760, wrap: true, align: "center" }),
      },
    ),
    m_t0: transition([
      { target: "sheet", duration: 0.3, from: { alpha: 0 } },
      { target: "m_name", duration: 0.3, from: { scaleY: 0 }, ease: "backOut" },
      { target: "m_desc", at: 0.25, duration: 0.3, from: { alpha: 0, offsetY: 20 } },
      { target: "sheet", at: BANNER_SECONDS - 0.3, duration: 0.3, to: { alpha: 0, offsetY: -40 } },
    ]),
  }),
);
export type UI_VQNewChapterView = UI<typeof UI_VQNewChapterView>;

/**
 * The title is fixed here; {power} has no dollar sign, so it stays in the text as a place to be
 * filled later.
 */
const power = (title: string) => bodyOnDark(`${title} {power}`, { fontSize: 40 });

/**
 * Each call makes new nodes for a view to spread among its members. A member of the same name
 * written after the spread would replace one of these.
 */
export const bossFacts = () => ({
  m_name: nameText("", { fontSize: 64, color: onDark.value, fillX: true }),
  powers: row({ gap: 60 }, { m_need: power("推荐战力"), m_own: power("我的战力") }),
});

export const UI_VQBossAppearView = component(
  PACKAGE,
  "VQBossAppearView",
  encounter(
    "首领现身",
    { m_spine: holder({ width: 520, height: 520 }) },
    {
      ...bossFacts(),
      m_rewards: rewardList({ side: 132, maxWidth: 860 }),
      m_advice: paragraphOnDark("打不过也没关系，坐一会儿再来。", { align: "center" }),
      foot: buttonRow({
        m_btn_later: button("再准备一下", { kind: "secondary", size: "pair" }),
        m_btn_fight: button("挑战", { size: "pair" }),
      }),
    },
  ),
);
export type UI_VQBossAppearView = UI<typeof UI_VQBossAppearView>;
