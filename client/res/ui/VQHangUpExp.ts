/** The experience camp. */
import { column, component, controller, holder, row, stack, tree, type UI } from "../../../engine";
import {
  body,
  button,
  buttonRow,
  heading,
  icon,
  inset,
  note,
  numberText,
  onPaper,
  part,
  priceButton,
  reddot,
  separator,
  sign,
  dialogFrame,
} from "./VQCommon";
import { currencyList } from "./VQMain/currency";
import { monthCards, shadow, stage, standing } from "./VQMain/idleWindows";

const PACKAGE = "VQHangUpExp";

/**
 * The first of the two cell kinds given to the tree in the camp's window. It is 64 high like the
 * other kind, so headings and values keep one rhythm.
 */
export const VQHangUpExpItem1 = component(
  PACKAGE,
  "VQHangUpExpItem1",
  row({ fillX: true, height: 64 }, { m_line: separator() }),
);

/** `m_c1`: 1 for a child, which stands further in. */
export const VQHangUpExpItem2 = component(
  PACKAGE,
  "VQHangUpExpItem2",
  row(
    { fillX: true, height: 64, gap: 12, opaque: true },
    {
      fold: stack(
        { width: 40, height: 40 },
        { m_arrow: sign("right", 36, { color: onPaper.main, pivot: 0.5 }) },
      ),
      m_txt_name: body("", { grow: 1 }).on("m_c1", { 1: { color: onPaper.second, fontSize: 32 } }),
      m_txt_value: heading("", { fontSize: 36 }).on("m_c1", {
        1: { color: onPaper.gain, fontSize: 32 },
      }),
      m_c1: controller(2),
    },
  ),
);

/**
 * With an inset of 6 the violet fill measures 848 by 36 when full. It is a plain picture, not a
 * progress bar, so it has no value or maximum to set and the code that uses it must work out its
 * extent. The icon of 92 sticks out 34 to the left of the bar and 22 above and below it.
 */
const Component3 = component(
  PACKAGE,
  "Component3",
  stack(
    { width: 860, height: 48 },
    {
      groove: part("bar", { inset: 0 }),
      m_img_pro: part("violetFill", { inset: 6 }),
      m_icon: icon("", 92, { left: -34, centerY: 0 }),
    },
  ),
);

/**
 * The column's width comes from the frame: 1036 less 56 of padding on either side leaves 924, so
 * the three numbers change together. The spine in the yard shows only on page 1 of m_ctr_ani,
 * which is found by name although it stands outside the column. Both figures share their offsets,
 * -220 and 220, with their shadows.
 */
export const UI_VQHangUpExpView = component(
  PACKAGE,
  "VQHangUpExpView",
  dialogFrame(
    { title: "历练营", width: 1036, padding: [96, 56, 64, 56] },
    {
      m_g_group: column(
        { width: 924, gap: 24 },
        {
          yard: stage("camp", {
            leftShadow: shadow(-220),
            rightShadow: shadow(220),
            m_left: standing(-220),
            m_right: standing(220),
            m_spine: holder({ centerX: 0, centerY: 120, width: 200, height: 200 }).shownOn(
              "m_ctr_ani",
              1,
            ),
          }),
          store: stack(
            { height: 80 },
            { m_comp_progress: Component3, m_txt_time: numberText("", { fontSize: 34 }) },
          ),
          sum: inset(
            {},
            { m_list_desc: tree([VQHangUpExpItem1, VQHangUpExpItem2], { fillX: true }) },
          ),
          cards: monthCards(),
          m_txt_fast: note("加练立得{hour}小时阅历，今日剩余 {left}/{total}"),
          foot: buttonRow({
            m_btn_fast: priceButton("加练", { kind: "secondary", size: "pair" }),
            m_btn_award: button("收取", { size: "pair" }, { m_red: reddot() }),
          }),
        },
      ),
      m_ctr_ani: controller(2),
    },
    { m_top: currencyList() },
  ),
);
export type UI_VQHangUpExpView = UI<typeof UI_VQHangUpExpView>;
