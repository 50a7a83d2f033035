/*
 * Describes a celebration screen with a 520 by 520 holder for its figure; the name, the
 * description and even the button's label start blank, so code must fill all three before showing
 * it.
 */
import { component, holder, type UI } from "../../../engine";
import { button, nameText, onDark, paragraphOnDark } from "./VQCommon";
import { celebration } from "./VQCommon/showcase";

export const UI_VQFuyuanGetView = component(
  "VQFuyuan",
  "VQFuyuanGetView",
  celebration(
    "福缘降临",
    { m_spine: holder({ width: 520, height: 520 }) },
    {
      m_name: nameText("", { fontSize: 64, color: onDark.value, fillX: true, touchable: false }),
      m_desc: paragraphOnDark("", { align: "center", fontSize: 40, touchable: false }),
      m_btn_confirm: button("", { size: "main", margin: [40, 0, 0, 0] }),
    },
  ),
);
export type UI_VQFuyuanGetView = UI<typeof UI_VQFuyuanGetView>;
