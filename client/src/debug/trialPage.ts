/*
 * Builds a panel with a tab for each page of `trials` and a button for each entry of the chosen
 * page. Changing the tab fills the same list anew, and a tap first clears the way and then runs
 * the entry.
 */
import { column, list, shape, type UIComponent } from "../../../engine";
import { button, tabs, widget } from "../../res/ui/VQCommon";
import { trials } from "./trials";

const GROUND = "#06111AE6";

/** The buttons of `trials` in their tabs. `makeWay` runs before each, so that the game is seen. */
export function createTrialPage(makeWay: () => void): UIComponent {
  // Each title stands for itself, so that the selected page is at once a key of `trials`.
  const titles = Object.fromEntries(Object.keys(trials).map((title) => [title, title]));
  const page = widget(
    "TrialPage",
    column(
      { width: 792, padding: 24, gap: 16 },
      {
        ground: shape(GROUND, { inset: 0, radius: 24 }),
        tabs: tabs("m_page", titles),
        m_list: list(button("", { kind: "blue", size: "row" }), {
          layout: "flow",
          columns: 3,
          gap: 16,
          scroll: false,
        }),
      },
    ),
  ).create();
  const fill = () =>
    page.m_list.setData(Object.entries(trials[page.m_page.selectedPage]), ([label, run], cell) => {
      cell.title = label;
      cell.setClick(() => {
        makeWay();
        run();
      });
    });
  page.m_page.onChanged(page, fill);
  // The first page is filled by hand, since the handler above only answers to a change.
  fill();
  return page;
}
