/*
 * Shows a window with two tabs over a grid of items, five to a line, and a message that shares the
 * grid's place for when it is empty. The tabs drive `m_c1`; filtering, filling the virtual list
 * and switching `m_empty` are left to the caller.
 */
import { component, list, stack, type UI } from "../../../engine";
import { emptyList, itemCell, note, separator, tabs, windowFrame } from "./VQCommon";

export const UI_VQMainCampsiteBagView = component(
  "VQMainCampsiteBag",
  "VQMainCampsiteBagView",
  windowFrame(
    { title: "储物箱" },
    {
      tabs: tabs("m_c1", { m_tab0: "全部", m_tab1: "限时" }),
      middle: stack(
        { fillX: true, grow: 1 },
        {
          m_list: list(itemCell(), {
            inset: -8,
            padding: 12,
            columns: 5,
            gap: 29,
            lineGap: 24,
            virtual: true,
          }),
          m_empty: emptyList("这里还是空的", "去墓里找找看"),
        },
      ),
      line: separator(),
      hint: note("背包里的东西，这里一眼看全；限时的到点自己打开"),
    },
  ),
);
export type UI_VQMainCampsiteBagView = UI<typeof UI_VQMainCampsiteBagView>;
