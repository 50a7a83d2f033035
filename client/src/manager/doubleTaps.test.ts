/*
 * Checks that a second tap on the same button neither repeats a request nor earns a refusal. Each
 * deed starts a game and leads to its button, which is then tapped twice while `GSMIns` is paused;
 * one command besides heartbeats may result. The last test is the counterpart: taps on two
 * different rows must both be sent.
 */
import { expect, test, vi } from "vitest";
import { canTap, type DisplayNode, tap } from "../../../engine";
import { refreshTasks, standAt, sync } from "../../../server/players";
import { play, until } from "../../../testing/bench";
import { startOnMainScreen } from "../../../testing/mainScreen";
import type { StartOptions } from "../../../testing/startGame";
import { opened } from "../../../testing/walking";
import { eCmdType } from "../../message/commands";
import { JumpView } from "../module/jump/JumpView";
import { GSMIns } from "./DataCenter";
import { UINameConst } from "./FGUI";

/**
 * The second tap has to come after the click guard has run out. Within it, the guard alone could
 * swallow the tap, and the test would pass with nothing else to hold it back.
 */
const LONGER_THAN_A_CLICK_GUARD_MS = 350;

type Started = Awaited<ReturnType<typeof startOnMainScreen>>;

interface Deed {
  what: string;
  options?: StartOptions;
  /** Gives the button, once it can be tapped. */
  reach(game: Started): Promise<DisplayNode>;
}

const DEEDS: Deed[] = [
  {
    what: "the task line's reward",
    options: { player: "created" },
    // The player is moved on the server, so his data has to be synced and his tasks refreshed
    // before the client can offer the reward. The button is handed over only once "领取" can be
    // found.
    async reach({ main, player }) {
      standAt(player, 2, 1);
      sync(player, "vq_exploreChapterData");
      refreshTasks(player);
      await until("领取");
      return main.ui.m_function.m_task;
    },
  },
  {
    what: "a title's task",
    options: { cLv: 3 },
    async reach({ main }) {
      tap(main.ui.m_function.m_playerLv);
      return (await opened(UINameConst.VQPlayerLevelViewNew)).ui.m_list_task.cells[1].m_btn;
    },
  },
  {
    what: "a fund's row",
    async reach() {
      JumpView.openNamed("VQGrowthFundView");
      return (await opened(UINameConst.VQGrowthFundView)).ui.m_list.cells[0].m_free;
    },
  },
  {
    what: "a purchase",
    async reach({ main }) {
      main.currencyBar.currModule = 51;
      await play(500);
      tap(main.ui.m_top.cells[1].m_addBtn);
      return (await opened(UINameConst.VQRedeemShopBuyView)).ui.m_btn_ok;
    },
  },
];

test.each(DEEDS)("a thumb that taps twice asks once for $what", async ({ options, reach }) => {
  const game = await startOnMainScreen(options);
  const button = await reach(game);
  await play(500);
  // The spies start after `reach` and the 500 ms, so what the windows request as they open isn't
  // counted.
  const requests = vi.spyOn(GSMIns, "sendLists");
  const refusals = vi.spyOn(game.player, "pushRefusal");
  GSMIns.pause(); // a weak signal
  tap(button);
  await play(LONGER_THAN_A_CLICK_GUARD_MS);
  // A button that can no longer be tapped has already prevented the second request. One that still
  // can is tapped, and the request has to be held back elsewhere.
  if (canTap(button)) tap(button);
  const deeds = requests.mock.calls.filter(([command]) => command !== eCmdType.heartbeat);
  GSMIns.resume();
  await play(200);
  expect([deeds.length, refusals.mock.calls]).toEqual([1, []]);
});

test("the rewards of two rows are both claimed within one round trip", async () => {
  const { player } = await startOnMainScreen();
  const refusals = vi.spyOn(player, "pushRefusal");
  JumpView.openNamed("VQGrowthFundView");
  const { cells } = (await opened(UINameConst.VQGrowthFundView)).ui.m_list;
  await play(500);
  const requests = vi.spyOn(GSMIns, "sendServer");
  // No time passes between the taps, so the second can't wait for the first one's answer. A lock
  // on the whole window instead of the single row would give 1 here, not 2.
  for (const { m_free } of cells.slice(0, 2)) tap(m_free);
  await play(200);
  expect([requests.mock.calls.length, refusals.mock.calls]).toEqual([2, []]);
});
