/*
 * Lays out the world ranking window, where two tabs share one list and one line of words. Turning
 * m_c1 swaps the picture here, but view code has to refill m_ranks and m_words.
 */
import { component, loader, stack, type UI } from "../../../engine";
import { button, buttonRow, note, rankList, reddot, tabs, windowFrame } from "./VQCommon";

const PACKAGE = "VQWorldRank";
/**
 * With "cover" the picture fills its band of 260 and loses what does not fit the proportions.
 */
const view = (land: string) =>
  loader(`dynamic/ui/VQLevel/view-${land}.png`, { inset: 0, fill: "cover" });

export const UI_VQWRankListView = component(
  PACKAGE,
  "VQWRankListView",
  windowFrame(
    { title: "世界榜" },
    {
      tabs: tabs("m_c1", { m_tab0: "主线", m_tab1: "见闻" }),
      /** The land of the ranking on show. */
      picture: stack(
        { fillX: true, height: 260 },
        {
          walked: view("forest").shownOn("m_c1", 0),
          known: view("river").shownOn("m_c1", 1),
        },
      ),
      m_words: note(),
      m_ranks: rankList(),
      foot: buttonRow({ m_btn_reward: button("榜单奖励", { size: "pair" }, { m_red: reddot() }) }),
    },
  ),
);
export type UI_VQWRankListView = UI<typeof UI_VQWRankListView>;
