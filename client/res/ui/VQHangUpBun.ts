/** The kitchen, where stamina gathers, and the secret places. */
import { component, controller, list, row, type UI } from "../../../engine";
import {
  button,
  caption,
  chip,
  claimButton,
  heading,
  icon,
  inset,
  itemCell,
  lines,
  listRow,
  fixedRow,
  medal,
  note,
  onPaper,
  paragraph,
  part,
  plaque,
  progressBar,
  reddot,
  rewardList,
  sectionTitle,
  stamp,
  windowFrame,
} from "./VQCommon";
import { currencyList } from "./VQMain/currency";
import { monthCards, shadow, stage, standing } from "./VQMain/idleWindows";

/**
 * Passed to component() together with each component's own name, for the cells as well as for both
 * windows.
 */
const PACKAGE = "VQHangUpBun";

/** `m_ctr_state`: not yet, ready, taken. `m_ctr_lock`: 0 locked, 1 open. */
export const VQHangUpBunItem1 = component(
  PACKAGE,
  "VQHangUpBunItem1",
  listRow(
    { height: 150, follows: { m_ctr_state: { 1: "new", 2: "done" } } },
    {
      m_comp_item: itemCell(112),
      words: lines({ m_txt_time: heading(), m_txt_hint: note() }),
      m_btn_award: button("开饭", { size: "row" }, { m_red: reddot() }).shownOn(
        "m_ctr_state",
        0,
        1,
      ),
      taken: stamp("已领取").shownOn("m_ctr_state", 2),
      padlock: part("padlock", { right: 14, top: 14 }).shownOn("m_ctr_lock", 0),
      m_ctr_state: controller(3),
      m_ctr_lock: controller(2),
    },
  ),
);
/**
 * The button stands on states 0 and 1 and the stamp on 2, so the two never appear together. The
 * padlock follows m_ctr_lock alone: changing the state doesn't remove it, and code that fills a
 * row has to set both controllers.
 */
export type VQHangUpBunItem1 = UI<typeof VQHangUpBunItem1>;

/** `m_c1`: 1 while the player has enough. */
export const VQHangUpBunCost = component(
  PACKAGE,
  "VQHangUpBunCost",
  row(
    { gap: 4 },
    {
      m_icon: icon("", 56),
      m_title: heading("", { fontSize: 36 }).on("m_c1", { 0: { color: onPaper.warning } }),
      m_c1: controller(2),
    },
  ),
);
/**
 * The sense is the reverse of the summoning Price, where 1 means the stock falls short. Here page
 * 0 gives the warning colour, so a cost whose controller is left at 0 reads as one the player
 * can't pay.
 */
export type VQHangUpBunCost = UI<typeof VQHangUpBunCost>;

/**
 * The height is fixed and the spare room is shared out between the sections, so a new section
 * makes the gaps smaller instead of the window taller. The cook and its shadow take the same 230
 * and must be moved together. Words in braces, such as {count} and {max}, are places to be filled
 * by name, so a changed text has to keep them. The costs of a quick claim are a list because there
 * may be more than one, and they lie in a row beside the button.
 */
export const UI_VQHangUpBunView = component(
  PACKAGE,
  "VQHangUpBunView",
  windowFrame(
    { title: "老秦的蒸笼", height: 1720, justify: "between" },
    {
      kitchen: stage("kitchen", {
        cookShadow: shadow(230),
        m_cook: standing(230),
        m_spine: standing(-20),
        m_txt_speed: chip("", "dark", { left: 22, top: 22 }),
      }),
      store: fixedRow(
        { height: 190 },
        {
          buns: medal("stamina"),
          words: lines(
            {
              m_txt_store: heading("蒸好的体力 {count}/{max}"),
              m_pro: progressBar("gold", { fillX: true, height: 28 }),
              m_txt_full: note(),
            },
            { gap: 6 },
          ),
          m_btn_award: button("领取", { size: "row" }, { m_red: reddot() }),
        },
      ),
      quick: fixedRow(
        { height: 150 },
        {
          fire: medal("fire"),
          words: lines({
            m_txt_fast: heading("立得{count}体力"),
            m_txt_left: note("今日还能添柴 {left}/{total} 次"),
          }),
          m_list_fast_cost: list(VQHangUpBunCost, { layout: "row", gap: 12 }),
          m_btn_fast: button("添柴", { kind: "secondary", size: "row" }),
        },
      ),
      meals: sectionTitle("饭点管够"),
      m_list_reward: list(VQHangUpBunItem1, { gap: 14 }),
      cards: monthCards(),
    },
    { m_top: currencyList() },
  ),
);
export type UI_VQHangUpBunView = UI<typeof UI_VQHangUpBunView>;

/**
 * Shadow and monster share the offset 40, which keeps the figure over its shadow. The level text
 * expects {level} and {top}, and the line about the next one expects {hint}; the name, the
 * description and the rewards start out blank and are filled on opening.
 */
export const UI_VQHangUpSecretPlaceView = component(
  PACKAGE,
  "VQHangUpSecretPlaceView",
  windowFrame(
    { title: "通缉挂机", height: 1320, justify: "between" },
    {
      post: stage("watch", {
        shadow: shadow(40),
        m_monster: standing(40),
        m_txt_name: plaque("", { centerX: 0, top: 18 }),
        m_txt_lv: caption("{level}/{top}级", { right: 28, top: 28 }),
      }),
      m_txt_desc: paragraph(),
      gains: sectionTitle("每日分红"),
      award: inset({}, { m_list_reward: rewardList({ side: 144 }) }),
      m_txt_next: note("下一位：{hint}"),
      m_btn_award: claimButton({ size: "pair" }),
    },
  ),
);
export type UI_VQHangUpSecretPlaceView = UI<typeof UI_VQHangUpSecretPlaceView>;
