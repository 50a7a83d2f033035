/*
 * Lays out the guild's ranking window, in which the tabs of m_c1 choose the board and those of
 * m_c2 the period. The period is shown on page 2 of m_c1 alone, and one list, m_ranks, serves all
 * three boards, so code refills it on each change.
 */
import { component, stack, type UI } from "../../../../engine";
import { note, rankList, tabs, windowFrame } from "../VQCommon";
import { currencyList } from "../VQMain/currency";
import { PACKAGE } from "./parts";

export const UI_VQGuildRankMainView = component(
  PACKAGE,
  "VQGuildRankMainView",
  windowFrame(
    { title: "团内排行" },
    {
      tabs: tabs("m_c1", { m_tab0: "战力", m_tab1: "人气", m_tab2: "捐献" }),
      period: stack(
        { fillX: true, height: 100 },
        { row: tabs("m_c2", { m_day: "今日", m_week: "本周" }) },
      ).shownOn("m_c1", 2),
      m_ranks: rankList({ scoreTitle: "", empty: ["这一页还空着", "第一个写名字的就是第一名"] }),
      m_note: note(""),
    },
    { m_top: currencyList() },
  ),
);
export type UI_VQGuildRankMainView = UI<typeof UI_VQGuildRankMainView>;
