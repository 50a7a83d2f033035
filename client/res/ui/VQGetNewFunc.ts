/*
 * Celebrates a newly found thing, shown either as a flat picture in `m_picture` or as a figure put
 * into `m_icon`, above its name and description.
 */
import { component, holder, type UI } from "../../../engine";
import { icon, nameText, paragraphOnDark } from "./VQCommon";
import { celebration } from "./VQCommon/showcase";

/**
 * Name and description take no touches, so a tap on them is not held up by the text.
 */
export const UI_VQGetNewFuncView = component(
  "VQGetNewFunc",
  "VQGetNewFuncView",
  celebration(
    "发现宝物",
    { m_picture: icon(), m_icon: holder({ width: 480, height: 480 }) },
    {
      m_name: nameText("", { fontSize: 64, stroke: 12, fillX: true, touchable: false }),
      m_desc: paragraphOnDark("", { align: "center", fontSize: 40, touchable: false }),
    },
  ),
);
export type UI_VQGetNewFuncView = UI<typeof UI_VQGetNewFuncView>;
