/** What has become of the player's bets. */
import { component, controller, list, stack, type UI } from "../../../engine";
import {
  chosenName,
  claimButton,
  emptyList,
  heading,
  itemCell,
  lines,
  listRow,
  note,
  tabs,
  windowFrame,
  countedRows,
} from "./VQCommon";

const PACKAGE = "VQNTreasureResult";

/**
 * Page 0 has no look of its own and stands for two cases, a bet still running and one that is
 * lost, so `m_place` and `m_stake` must tell them apart. Page 1 looks "new", page 2 "done".
 */
const ResultEntry = component(
  PACKAGE,
  "ResultEntry",
  listRow(
    { height: 170, follows: { m_state: { 1: "new", 2: "done" } } },
    {
      m_item: itemCell(118).with({ touchable: false }),
      words: lines({ m_name: heading("", chosenName), m_place: note(""), m_stake: note("") }),
      m_btn_get: claimButton(),
      /** It runs or is lost, waits to be claimed, is claimed. */
      m_state: controller(3),
    },
  ),
);

/**
 * `virtual` is set after `countedRows` and so holds whatever that brings. The text for an empty
 * list starts hidden and must be switched for each tab, since one tab may be empty and the other
 * not.
 */
export const UI_VQNTreasureBetListView = component(
  PACKAGE,
  "VQNTreasureBetListView",
  windowFrame(
    { title: "我猜的", minHeight: 900 },
    {
      tabs: tabs("m_c1", { m_tab0: "这一场", m_tab1: "以前的" }),
      middle: stack(
        { fillX: true, grow: 1 },
        {
          m_list: list(ResultEntry, { ...countedRows, virtual: true }),
          m_empty: emptyList("还没猜过", "看准哪件，就去猜哪件").with({ visible: false }),
        },
      ),
      hint: note("没来得及领的，下一场开场前会寄到信里"),
    },
  ),
);
export type UI_VQNTreasureBetListView = UI<typeof UI_VQNTreasureBetListView>;
