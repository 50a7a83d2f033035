/*
 * Checks the check-in with client and server together: a whole cycle played through the windows,
 * the red dot's rule by itself, the mail for days that were left open, and the requests the server
 * must turn down. Most cases move the server's clock by whole days and then wait for the client or
 * the player's data to catch up, so the order of the steps matters.
 */
import { expect, onTestFinished, test, vi } from "vitest";
import { tap, textsOnScreen } from "../../../../engine";
import { deliverMails } from "../../../../server/features/mails";
import { freshStart, play, until } from "../../../../testing/bench";
import { expectSameStock } from "../../../../testing/commands";
import { notices } from "../../../../testing/heard";
import { startOnMainScreen } from "../../../../testing/mainScreen";
import { moveClock, restartServer } from "../../../../testing/server";
import type { StartOptions } from "../../../../testing/startGame";
import { opened, tapThrough } from "../../../../testing/walking";
import { stockOf } from "../../../message/applyInventory";
import { DailySignMsg } from "../../../message/game/DailyTaskMsg";
import { DataCenter, DC } from "../../manager/DataCenter";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { SECONDS_PER_DAY } from "../../utils/calendar";
import { JumpView } from "../jump/JumpView";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { VQCheckinMgr } from "./VQCheckinMgr";
import { VQCheckinRedData } from "./VQCheckinRedData";

/** A row of `VQGamePanel`. */
const CHECK_IN = 1312;

const FIRST_EVENING: StartOptions = { player: "created", chapter: 4, pointsCleared: 10 };

async function openCheckIn(options: StartOptions) {
  const game = await startOnMainScreen(options);
  DataCenter.autoShowSettlementView = false;
  const entrance = game.main.ui.m_btn_checkIn;
  tap(entrance);
  await opened(UINameConst.VQDailyCheckinNewView);
  return { game, entrance };
}

test("the day is signed once, the missed days are made up together, and a new cycle begins", async () => {
  // Starting with no GOLD makes the amounts below come from the check-in alone.
  const { game, entrance } = await openCheckIn({ ...FIRST_EVENING, stock: { GOLD: 0 } });
  expect(entrance.m_red.visible).toBe(true);
  // On the first day nothing can be missed, so the make-up button must not show.
  expect(textsOnScreen()).not.toContain("补签");
  await tapThrough("今天");
  expect([DC.getItemCostNum("GOLD"), entrance.m_red.visible]).toEqual([20, false]);

  // Day 1 becomes day 4, which leaves days 2 and 3 missed.
  await moveClock(game.server, 3 * SECONDS_PER_DAY);
  await until(() => entrance.m_red.visible);
  // The tasks lead to another window of it, and there too the first is free and goes without a question.
  FGUIManager.ins.closePanel(UINameConst.VQDailyCheckinNewView.uiName);
  JumpView.jump(CHECK_IN);
  await tapThrough("补签");
  // Day 4 is still only due, so the make-up must not sign it.
  expect(DC.selfVo.dailyData).toMatchObject({ rdArr: [1, 2, 3], repairDArr: [2, 3], repairNum: 1 });

  // On day 5 the unsigned day 4 is missed. This is the second make-up, which has a price and
  // therefore asks first.
  await moveClock(game.server, SECONDS_PER_DAY);
  await tapThrough("补签", "确定");
  expect(DC.getItemCostNum("GOLD")).toBe(0);
  // The days and the stock must survive a restart of the server.
  const { server, player } = await restartServer(game);
  expect(DC.selfVo.dailyData.rdArr).toEqual([1, 2, 3, 4]);
  expectSameStock(player);

  // Day 6 leaves day 5 missed, but the last make-up took all the GOLD, so agreeing brings only the
  // notice.
  await moveClock(server, SECONDS_PER_DAY);
  const said = notices();
  await tapThrough("补签", "确定");
  expect(said).toContain("消耗不足");
  // Two days on from day 6 is day 8, the first of the second cycle, where days and make-ups count
  // from zero again.
  await moveClock(server, 2 * SECONDS_PER_DAY);
  await until("本轮已签到 0/7 天");
  expect(DC.selfVo.dailyData).toMatchObject({ group: 2, rdArr: [], repairNum: 0 });
});

// Today is held at day 2. With 1 and 2 signed nothing is missed; with only 2 signed day 1 is, and
// the dot then depends on whether the next make-up is free.
test.each([
  { signed: [1, 2], repairNum: 0, calls: false },
  { signed: [2], repairNum: 0, calls: true },
  { signed: [2], repairNum: 1, calls: false }, // the next one is paid for
])("on the second day, with $signed signed and $repairNum made up, calls: $calls", (row) => {
  freshStart();
  vi.spyOn(VQCheckinMgr.prototype, "today", "get").mockReturnValue(2);
  onTestFinished(() => void vi.restoreAllMocks());
  DC.selfVo.dailyData.copydata({ rdArr: row.signed, repairNum: row.repairNum });
  new VQCheckinRedData().realRefresh();
  expect(VQReddotManager.ins.getReddotCount(VQReddotConst.checkIn)).toBe(Number(row.calls));
});

test("whoever comes on a cycle's first days only has the others by mail, as the free make-up gives them", async () => {
  const { server, player } = await startOnMainScreen();
  // This signs day 2 and leaves the rest of the cycle open.
  VQCheckinMgr.ins.DailySignMsgC2S(DailySignMsg.getAllId, -1);
  await until(() => player.data.dailyData.rdArr.length === 1);
  const mails = () => DC.selfVo.mailData.mailArr.filter(({ mailCfgId }) => mailCfgId === 1203);
  // From day 2 of the second cycle, six days lead to day 1 of the third, when the mail for the
  // cycle just ended is due.
  await moveClock(server, 6 * SECONDS_PER_DAY);
  await until(() => mails().length === 1);
  const before = stockOf(player.data, 202); // of the seventh day
  // Delivering the mail must hand over the seventh day's reward although that day was never
  // signed.
  deliverMails(player, 1203);
  expect(stockOf(player.data, 202) - before).toBe(1);
  // Who has not come at all has none.
  await moveClock(server, 7 * SECONDS_PER_DAY);
  // The third cycle passed without a single claim, so the count of mails must stay at one.
  await until(() => player.data.dailyData.group === 4);
  expect(mails()).toHaveLength(1);
});

// The sample player is on day 2 of the second cycle, whose rows are 8 to 14.
test.each([
  { what: "all that is due", cfgId: DailySignMsg.getAllId, repairNum: -1, signed: [2] },
  { what: "tomorrow", cfgId: 10, repairNum: -1, signed: [] },
  { what: "yesterday without a make-up", cfgId: 8, repairNum: -1, signed: [] },
  { what: "a make-up of tomorrow", cfgId: 10, repairNum: 1, signed: [] },
  { what: "a make-up out of turn", cfgId: 8, repairNum: 2, signed: [] },
  { what: "another cycle's row", cfgId: 2, repairNum: -1, signed: [] },
])("asking for $what signs $signed", async ({ cfgId, repairNum, signed }) => {
  const { player } = await startOnMainScreen();
  VQCheckinMgr.ins.DailySignMsgC2S(cfgId, repairNum);
  // The refusals change nothing that could be waited for, so the game is played on before the days
  // are compared.
  await play();
  expect(player.data.dailyData.rdArr).toEqual(signed);
});
