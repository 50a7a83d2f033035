/*
 * Stages the treasure contest at set hours of its day. The player logs in shortly before it
 * starts, and `inYard` moves the server clock past noon and on by some hours before it opens the
 * yard. `betting` goes on from there to the bet window, and the last scene places its bets and
 * moves the clock once more to see the outcome.
 */
import { tap, tapText } from "../../engine";
import { moveServerClock } from "../src/debug/serverClock";
import { FGUIManager, UINameConst } from "../src/manager/FGUI";
import { JumpView } from "../src/module/jump/JumpView";
import { VQNTreasureMgr } from "../src/module/VQNTreasure/VQNTreasureMgr";
import { dayStart, timeOfDay, weekStart } from "../src/utils/calendar";
import { ServerTime } from "../src/utils/ServerTime";
import { inGame, play, settle, until } from "./scene";

const YARD = 1277;
const DAY = 86_400;
const HOUR = 3600;
const rich = {
  ...{ cLv: 13, shipGrade: 40, stock: { GOLD: 5000, 244: 600 } },
  /** An hour before the next Friday's noon. */
  loginAt(now: number) {
    // Friday is four days after the start of the week. A login at exactly eleven on that day
    // already counts as too late and moves on seven days, so the result is always later than
    // `now`.
    const morning = weekStart(now) + 4 * DAY + timeOfDay(11);
    return morning > now ? morning : morning + 7 * DAY;
  },
};

/** In the yard, `hours` after that noon. */
const inYard = (hours: number, then = async () => {}) =>
  inGame(async () => {
    const { serverTime: now } = ServerTime;
    // The clock is moved by a difference, not set to a time. From 11:00:05 the step is 3655
    // seconds and ends at 12:01, one minute into the contest however long the login took.
    await moveServerClock(dayStart(now) + timeOfDay(12) + 60 - now);
    if (hours > 0) await moveServerClock(hours * HOUR);
    JumpView.jump(YARD);
    await until("国宝");
    // The yard's caption can stand before the contest data is there, and scripts read `contest`
    // directly.
    await until(() => VQNTreasureMgr.ins.contest);
    await settle();
    await then();
  }, rich);

const betting = (then: () => Promise<unknown>) =>
  inYard(9, async () => {
    tapText("去猜一猜");
    await play(900);
    const view = await until(() =>
      FGUIManager.ins.getActivePanel(UINameConst.VQNTreasureBetMainView.uiName),
    );
    tap(view.ui.m_list.cellAt(0)!.m_btn_bet);
    await play(700);
    await then();
  });

export const VQNTreasureDiscoveredViewKey = inYard(0, async () => {
  tapText("找一件");
  await play(1500);
});
export const VQNTreasureBetView = betting(async () => {});
export const VQNTreasureBetMainView = betting(async () => {
  tapText("就它了");
  await play(1500);
});
export const VQNTreasureBetListView = betting(async () => {
  tapText("就它了");
  await play(600);
  FGUIManager.ins.closePanel(UINameConst.VQNTreasureBetMainView.uiName);
  tapText("我猜的");
  await play(1200);
});
/** The evening after: the places are known, and what has won waits. */
export const treasuresOver = inYard(9, async () => {
  const { ins: mgr } = VQNTreasureMgr;
  const [first, second, third] = mgr.contest?.entries ?? [];
  for (const find of [first, second, third]) {
    // The bets must be in before the clock moves on. Inside `inYard(9)` it is about 21:01, and the
    // four hours below lead to 01:01.
    mgr.bet(find, 10);
    await play(400);
  }
  await moveServerClock(4 * HOUR);
  mgr.refresh();
  await until("评完了");
  tapText("我猜的");
  await play(1200);
});
