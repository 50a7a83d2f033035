/*
 * Builds a tab page with a row of group tabs over a list of goals, and an empty notice in the same
 * slot as the list. Page 1 of `m_page` reveals the notice, but the list isn't bound to that
 * controller, so switching the page neither hides nor empties it. The declaration gives names and
 * places; the rows come from its user.
 */
import { column, component, controller, list, stack, type UI } from "../../../engine";
import { emptyList, TabMiddle, tabLine } from "./VQCommon";
import { goalList, tabPage } from "./VQTask";

const PACKAGE = "VQPresent";

/** The gifts of a feature, by groups. `m_theme` follows the feature, `m_page` says whether there are any. */
export const UI_VQPresentTabView = component(
  PACKAGE,
  "VQPresentTabView",
  tabPage({
    m_group: column(
      { fillX: true, grow: 1, gap: 16 },
      {
        groups: column(
          { fillX: true },
          {
            m_list_tab: list(TabMiddle, {
              layout: "row",
              width: 924,
              height: 108,
              gap: 8,
              padding: [0, 6],
            }),
            line: tabLine(),
          },
        ),
        gifts: stack(
          { fillX: true, grow: 1 },
          {
            m_list_task: goalList().with({ inset: -6 }),
            m_empty: emptyList("礼物都拆完了", "做点别的，回头再看").shownOn("m_page", 1),
          },
        ),
      },
    ),
    m_page: controller(2),
    m_theme: controller(6),
  }),
);
export type UI_VQPresentTabView = UI<typeof UI_VQPresentTabView>;
