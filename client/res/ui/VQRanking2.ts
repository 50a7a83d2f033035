/*
 * Lays out a ranking window with two independent rows of tabs. The upper row, m_c1, picks today or
 * this week and with it the countdown; the lower, m_c2, picks ranks or rewards.
 */
import { column, component, list, row, stack, type UI } from "../../../engine";
import { countdown, rankList, separator, tabs, windowFrame } from "./VQCommon";
import { BandRow } from "./VQRanking";

const PACKAGE = "VQRanking2";

/**
 * Pages count in tab order, so reordering tabs changes what shownOn reveals. One m_ranks serves
 * both periods and needs new rows when m_c1 changes.
 */
export const UI_VQRankingList2View = component(
  PACKAGE,
  "VQRankingList2View",
  windowFrame(
    { title: "排行" },
    {
      periods: tabs("m_c1", { m_tab_day: "今日", m_tab_week: "本周" }),
      times: row(
        { fillX: true, justify: "center" },
        {
          m_day: countdown("今日榜还剩 {time}").shownOn("m_c1", 0),
          m_week: countdown("本周榜还剩 {time}").shownOn("m_c1", 1),
        },
      ),
      middle: stack(
        { fillX: true, grow: 1 },
        {
          ranks: column({ inset: 0 }, { m_ranks: rankList() }).shownOn("m_c2", 0),
          m_bands: list(BandRow, { inset: -6, padding: 6, gap: 14 }).shownOn("m_c2", 1),
        },
      ),
      line: separator(),
      kinds: tabs("m_c2", { m_tab_rank: "排行", m_tab_reward: "奖励" }),
    },
  ),
);
export type UI_VQRankingList2View = UI<typeof UI_VQRankingList2View>;
