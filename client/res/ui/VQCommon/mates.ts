import { column, controller, group, list, type Make, row, stack } from "../../../../engine";
import { button } from "./buttons";
import { emptyList, lines } from "./panels";
import { part, sign, widget } from "./parts";
import { caption, chosenName, heading, note } from "./texts";
import { playerHead } from "./VQHead";
import { itemCell } from "./VQItem";

/** On a team's place that nobody has taken: a tap finds somebody. */
export const emptyPlace = (top: number) =>
  column(
    { centerX: 0, top, gap: 10, touchable: false },
    { plus: sign("plus", 96, { color: "#E9FFF4" }), words: caption("找人", { fontSize: 36 }) },
  );

/** Below whoever stands there; the view hides `m_leader` for all but one. */
export const mateName = () =>
  row(
    { gap: 8 },
    {
      m_leader: sign("leader", 40),
      m_name: caption("", { ...chosenName, fontSize: 34, maxWidth: 250 }),
    },
  );

/** What can be done with a mate. `uiRoot.showPopup` shows it until a tap beside it. */
export const mateActions = (farewell: string) =>
  widget(
    "MateActions",
    group(
      { width: 300, height: 250 },
      {
        ground: part("headedTip", { inset: 0 }),
        m_name: caption("", { ...chosenName, centerX: 0, top: 40, fontSize: 34, maxWidth: 270 }),
        m_btn_kick: button(farewell, { kind: "blue", size: "row", centerX: 0, bottom: 22 }),
      },
    ),
  );

/** Who leads the team, with what he brings, over those whom he can take along. */
export const leaderCard = () =>
  widget(
    "LeaderCard",
    row(
      { width: 924, height: 150, gap: 18, padding: [0, 24] },
      {
        ground: part("inset", { inset: 0 }),
        m_head: playerHead(104).with({ margin: [0, 10, 0, 0] }),
        words: lines({ m_name: heading(""), role: note("你带队") }),
        m_antiques: list(itemCell(84), { layout: "row", gap: 8, scroll: false }),
      },
    ),
  );

/** Those whom he can take along. `m_isEmpty` is 1 while there is nobody. */
export const mateList = <M extends Make>(cell: M, title: string, hint: string) => ({
  mates: stack(
    { fillX: true, grow: 1 },
    {
      m_list: list(cell, { inset: -6, padding: 6, gap: 14, virtual: true }),
      m_empty: emptyList(title, hint).shownOn("m_isEmpty", 1),
    },
  ),
  m_isEmpty: controller(2),
});
