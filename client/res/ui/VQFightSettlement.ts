/*
 * Builds the view that closes a fight, for a win and a loss alike. Two controllers decide what
 * shows: m_result picks the banner, the rays and the colour of the light, and m_kind picks between
 * the closing hint and the buttons that lead on to a next layer. They are independent, so both
 * have to be set for each fight. Texts, figures and rewards start empty and are filled from
 * outside. In m_t1 the band and the figures come in together, and the foot follows at 0.3 seconds.
 */
import {
  column,
  component,
  controller,
  group,
  holder,
  list,
  row,
  stack,
  transition,
  type UI,
} from "../../../engine";
import {
  banner,
  bodyOnDark,
  button,
  buttonRow,
  caption,
  chip,
  dim,
  itemCell,
  onDark,
  part,
  screen,
  tick,
} from "./VQCommon";
import { closingHint, turning } from "./VQCommon/showcase";

const PACKAGE = "VQFightSettlement";
/**
 * The list of rewards is measured by this too: 4 * 224 = 896 wide and at most 2.4 * 232 = 556.8
 * high. Two lines with their gap take 480, so the top of a third one peeps out and shows that
 * there is more. From y 1030 the list then ends before 1587, above the foot at 1640.
 */
const CELL = { width: 224, height: 232 };

const RewardItem = component(
  PACKAGE,
  "RewardItem",
  column(
    { ...CELL, gap: 12, padding: [8, 0, 0, 0] },
    { m_item: itemCell(160), m_name: caption("", { maxWidth: CELL.width - 8, fontSize: 34 }) },
  ),
);
/**
 * The component itself stays private; code that fills the list needs just this type for its m_item
 * and m_name.
 */
export type SettlementRewardItem = UI<typeof RewardItem>;

/** The hero and his dog, who stand on the band at `feet`. */
export const figures = (feet: number) =>
  group(
    { x: 240, y: feet - 390, width: 600, height: 390, pivot: 0.5, touchable: false },
    { m_hero: holder({ x: 230, y: 380 }), m_dog: holder({ x: 440, y: 384 }) },
  );

/** `m_kind`: "tower" after a won layer, which leads on to the next. */
export const UI_VQFightSettlementView = component(
  PACKAGE,
  "VQFightSettlementView",
  screen({
    m_mask: dim(0.9),
    middle: group(
      { width: 1080, height: 2160, centerX: 0, centerY: 0 },
      {
        rays: part("rays", { centerX: 0, y: -70, pivot: 0.5, touchable: false }).shownOn(
          "m_result",
          "won",
        ),
        light: part("light", { centerX: 0, y: 200, width: 900, height: 900, alpha: 0.6 })
          .with({ touchable: false, color: "#FFB25A" })
          .on("m_result", { lost: { color: "#2A5F78" } }),
        figures: figures(730),
        about: row(
          { centerX: 0, y: 920, gap: 16, touchable: false },
          {
            m_chief: chip("首领", "red"),
            m_level: caption("", { fontSize: 40, color: onDark.value }),
          },
        ),
        m_list_reward: list(RewardItem, {
          layout: "flow",
          columns: 4,
          justify: "center",
          lineGap: 16,
          centerX: 0,
          y: 1030,
          width: 4 * CELL.width,
          maxHeight: 2.4 * CELL.height,
        }),
        m_words: bodyOnDark("", { centerX: 0, y: 1080, touchable: false }),
        foot: column(
          { centerX: 0, y: 1640, width: 860, gap: 24 },
          {
            buttons: buttonRow({
              m_leave: button("离开", { kind: "blue", size: "pair" }),
              m_next: button("下一关", { size: "pair" }).shownOn("m_kind", "tower"),
            }),
            m_btn_auto: tick("自动挑战", { dark: true }).shownOn("m_kind", "tower"),
          },
        ),
      },
    ),
    band: stack(
      { left: 0, right: 0, centerY: -270, height: 160, pivot: 0.5, touchable: false },
      {
        won: banner("胜利", "win").shownOn("m_result", "won"),
        lost: banner("惜败", "lose").shownOn("m_result", "lost"),
      },
    ),
    hint: closingHint().shownOn("m_kind", "plain"),
    m_result: controller("won", "lost"),
    m_kind: controller("plain", "tower"),
    turn: turning("rays"),
    m_t1: transition([
      { target: "band", duration: 0.22, from: { scaleY: 0, alpha: 0 }, ease: "backOut" },
      { target: "figures", duration: 0.32, from: { scale: 0.4, alpha: 0 }, ease: "backOut" },
      { at: 0.12, label: "go" },
      { target: "foot", at: 0.3, duration: 0.25, from: { alpha: 0, offsetY: 40 } },
    ]),
  }),
);
/**
 * The figures' feet and the band are set apart but belong together: the band's middle is at 1080 -
 * 270 = 810, and half its height of 160 puts its upper edge at 730, the value given to figures().
 * Move one and the other must follow. The words at 1080 share the room of the list at 1030, so a
 * result should fill one of the two.
 */
export type UI_VQFightSettlementView = UI<typeof UI_VQFightSettlementView>;
