import { component, list, type UI } from "../../../engine";
import { ground, growthLine, headingOnDark, sign } from "./VQCommon";
import { celebration } from "./VQCommon/showcase";

export const UI_VQLoongLvUpView = component(
  "VQLoong",
  "VQLoongLvUpView",
  celebration(
    "龙脉贯通",
    { vein: sign("mountain", 400) },
    {
      m_desc: headingOnDark("", { touchable: false }),
      gains: ground(
        "storyBox",
        { fillX: true, padding: [40, 60] },
        { m_list: list(growthLine(), { fillX: true, gap: 12, scroll: false }) },
      ),
    },
  ),
);
export type UI_VQLoongLvUpView = UI<typeof UI_VQLoongLvUpView>;
