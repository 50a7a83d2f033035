/*
 * Shows two players' properties side by side, one Line per property with its name in the middle,
 * under a row of two headings.
 */
import { component, list, row, type UI } from "../../../engine";
import { body, dialogFrame, heading, inset, onPaper } from "./VQCommon";

/**
 * Headings and values share this helper, so both grow and centre alike.
 */
const side = (title = "") => heading(title, { grow: 1, align: "center" });

const Line = component(
  "VQTipsPropCompare",
  "Line",
  row(
    { fillX: true, height: 64 },
    {
      m_own: side(),
      m_title: body("", { width: 300, align: "center", color: onPaper.second }),
      m_other: side(),
    },
  ),
);

/**
 * The gap of 300 equals the width of m_title in Line, and the padding of 24 equals that of the
 * inset. This keeps the headings over their columns.
 */
export const UI_VQTipsPropCompareView = component(
  "VQTipsPropCompare",
  "VQTipsPropCompareView",
  dialogFrame(
    { title: "属性对比", gap: 16 },
    {
      heads: row(
        { fillX: true, gap: 300, padding: [0, 24] },
        { own: side("我"), other: side("对方") },
      ),
      values: inset({ padding: 24 }, { m_list: list(Line, { fillX: true, maxHeight: 1100 }) }),
    },
  ),
);
export type UI_VQTipsPropCompareView = UI<typeof UI_VQTipsPropCompareView>;
