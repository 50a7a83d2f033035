/*
 * Lays out the level-up celebration: the old level, an arrow and a larger new level in one row,
 * then a box listing what grew. The texts start empty, and whoever opens it fills m_oldLv, m_newLv
 * and m_list.
 */
import { column, component, list, row, type UI } from "../../../engine";
import { bannerText, ground, growthLine, nameText, onDark, sign } from "./VQCommon";
import { celebration } from "./VQCommon/showcase";

/**
 * The gains column is not touchable and its list does not scroll, so the box has to grow with its
 * rows.
 */
export const UI_VQTipsLvUpView = component(
  "VQTipsLvUp",
  "VQTipsLvUpView",
  celebration(
    "等级提升",
    {
      levels: row(
        { gap: 36 },
        {
          m_oldLv: nameText("", { fontSize: 110, stroke: 18, color: onDark.second }),
          arrow: sign("right", 110, { color: onDark.value }),
          m_newLv: bannerText("", { fontSize: 220, stroke: 34 }),
        },
      ),
    },
    {
      m_gains: column(
        { fillX: true, touchable: false },
        {
          paper: ground(
            "storyBox",
            { fillX: true, padding: [40, 60] },
            { m_list: list(growthLine(), { fillX: true, gap: 12, scroll: false }) },
          ),
        },
      ),
    },
  ),
);
export type UI_VQTipsLvUpView = UI<typeof UI_VQTipsLvUpView>;
