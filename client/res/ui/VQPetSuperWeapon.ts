/*
 * Lays out the page where a pet's super weapon is raised: pet and weapon side by side on the
 * stage, and below them the values, the skills by level, the price and the button. Value and skill
 * rows share a gold flash, which code plays on the row that changed. The view's m_isTop removes
 * price and button at the last level, while the turning rays and the floating icon run as
 * decoration.
 */
import {
  column,
  component,
  controller,
  group,
  holder,
  list,
  loader,
  row,
  stack,
  transition,
  type UI,
} from "../../../engine";
import {
  body,
  button,
  buttonRow,
  heading,
  icon,
  inset,
  onPaper,
  pageSheet,
  pageTitle,
  paragraph,
  part,
  plaque,
  reddot,
  roundButton,
  screen,
  sign,
  stars,
} from "./VQCommon";
import { turning } from "./VQCommon/showcase";
import { petCostList } from "./VQPetCost";
import { STAGE_URL } from "./VQPetDesc";

const PACKAGE = "VQPetSuperWeapon";
/**
 * Half of the icon's movement: 1.4 seconds up and 1.4 down make a cycle of 2.8.
 */
const FLOAT_SECONDS = 1.4;

/** A flash of gold over a line that has just changed. */
const flash = () => ({
  glow: part("light", { inset: -20, quality: 5, alpha: 0, touchable: false }),
  m_t0: transition([{ target: "glow", duration: 0.6, from: { alpha: 1 } }]),
});

/**
 * The spread adds both the glow and its transition m_t0 to the row. The glow rests at alpha 0 and
 * the transition gives just a starting alpha of 1, so it fades back to invisible in 0.6 seconds.
 * On page 2 of m_c1 the arrow dims and the next value loses its gain colour; pages 0 and 1 look
 * the same, so a row without a next value needs its arrow and m_next handled in code.
 */
const WeaponProp = component(
  PACKAGE,
  "WeaponProp",
  row(
    { fillX: true, height: 60, gap: 16 },
    {
      ...flash(),
      m_title: body("", { grow: 1, color: onPaper.second }),
      m_value: heading("", { grow: 1, align: "right" }),
      arrow: sign("right", 40, { color: onPaper.gain, margin: [0, 0, 0, 48] }).on("m_c1", {
        2: { alpha: 0.3 },
      }),
      m_next: heading("", { grow: 1, align: "right", color: onPaper.gain }).on("m_c1", {
        2: { color: onPaper.second },
      }),
      /** 1 rising, 2 unchanged. */
      m_c1: controller(3),
    },
  ),
);
export type WeaponProp = UI<typeof WeaponProp>;

/**
 * "locked" shows the lock and "active" the tick, while "new" shows neither, leaving the text to
 * start at the row's edge. The title is a template: with a level of 3 it begins "3级：", followed by
 * the description.
 */
const WeaponSkill = component(
  PACKAGE,
  "WeaponSkill",
  row(
    { fillX: true, minHeight: 56, gap: 16 },
    {
      ...flash(),
      lock: sign("lock", 44).shownOn("m_c1", "locked"),
      tick: sign("tick", 44, { color: onPaper.gain }).shownOn("m_c1", "active"),
      m_title: paragraph("{lv}级：{desc}", { fillX: false, grow: 1, fontSize: 34 }),
      m_c1: controller("new", "locked", "active"),
    },
  ),
);
export type WeaponSkill = UI<typeof WeaponSkill>;

/**
 * The spine box scales to 0.8 around the middle of its bottom edge, so the feet stay at x 130 +
 * 240 = 370 and y 500 + 526 = 1026 whatever the scale. The weapon's box is centred at 520 + 180 =
 * 700 and 470 + 180 = 650, which is where m_effect sits; move both together. The float starts by
 * itself and repeats endlessly, and since its second half ends at offset 0, where the first
 * begins, the loop has no jump. It moves m_icon alone, so rays and light stay still behind it.
 */
export const UI_VQPetSuperWeaponView = component(
  PACKAGE,
  "VQPetSuperWeaponView",
  screen({
    scene: loader(STAGE_URL, { inset: 0, fill: "cover" }),
    stage: group(
      { width: 1080, height: 2160, centerX: 0, centerY: 0, touchable: false },
      {
        m_spine: holder({
          x: 130,
          y: 500,
          width: 480,
          height: 526,
          scale: 0.8,
          pivotX: 0.5,
          pivotY: 1,
        }),
        weapon: stack(
          { x: 520, y: 470, width: 360, height: 360 },
          {
            rays: part("rays", { inset: -170, pivot: 0.5 }),
            light: part("light", { inset: -90, quality: 5 }),
            m_icon: icon("", 300),
          },
        ),
        m_effect: holder({ x: 700, y: 650 }),
        name: column(
          { centerX: 0, top: 196, gap: 14 },
          { m_name: plaque(""), m_stars: stars(10, { dark: true, side: 44 }) },
        ),
      },
    ),
    page: pageTitle("灵兽超武", { left: 30, top: 76 }),
    sheet: pageSheet(
      { gap: 16 },
      {
        values: inset(
          { padding: [18, 48] },
          { m_list_prop: list(WeaponProp, { fillX: true, scroll: false }) },
        ),
        m_list_skill: list(WeaponSkill, { fillX: true, gap: 6, padding: [0, 16], scroll: false }),
        costs: row(
          { fillX: true, grow: 1, gap: 32, justify: "center" },
          {
            title: heading("消耗").on("m_isTop", { 1: { text: "已达最高等级" } }),
            m_list_cost: petCostList().shownOn("m_isTop", 0),
          },
        ),
        foot: buttonRow(
          {
            m_back: roundButton("back"),
            m_btn_up: button("", { size: "pair" }, { m_red: reddot() }).shownOn("m_isTop", 0),
          },
          { justify: "between", gap: 0 },
        ),
      },
    ),
    m_isTop: controller(2),
    turn: turning("rays"),
    float: transition(
      [
        { target: "m_icon", duration: FLOAT_SECONDS, to: { offsetY: -22 }, ease: "sineInOut" },
        {
          target: "m_icon",
          at: FLOAT_SECONDS,
          duration: FLOAT_SECONDS,
          from: { offsetY: -22 },
          to: { offsetY: 0 },
          ease: "sineInOut",
        },
      ],
      { autoPlay: true, repeat: -1 },
    ),
  }),
);
export type UI_VQPetSuperWeaponView = UI<typeof UI_VQPetSuperWeaponView>;
