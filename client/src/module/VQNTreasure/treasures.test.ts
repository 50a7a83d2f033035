/*
 * Plays one contest from start to finish as a single player against the test server, driving the
 * real views by taps and the server's clock by jumps. The stages build on one another: finds paid
 * in gold, entries judged, bets placed, winnings claimed or mailed. Each clock jump is followed by
 * a wait or a check, so the order of the steps can't be changed. Gold, coins and the reddot are
 * read before and after a step, and the checks compare the difference.
 */
import { expect, test } from "vitest";
import { tap } from "../../../../engine";
import { play, until } from "../../../../testing/bench";
import { startOnMainScreen } from "../../../../testing/mainScreen";
import { moveClock, restartServer } from "../../../../testing/server";
import { opened, tapThrough } from "../../../../testing/walking";
import { NTStage } from "../../../message/vq/VQRareTreasureMsg";
import { DC } from "../../manager/DataCenter";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { timeOfDay, weekStart } from "../../utils/calendar";
import { JumpView } from "../jump/JumpView";
import { VQMailMgr } from "../VQMail/VQMailMgr";
import { ReddotType } from "../VQReddot/ReddotType";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { BET_COIN, settings, termsOf, treasureOf, winningsOf } from "./rules";
import { VQNTreasureMgr } from "./VQNTreasureMgr";

const [YARD, FRIDAY] = [1277, 5];
const DAY = 86_400;
const {
  VQNTreasureDiscoveredViewKey,
  VQNTreasureBetMainView,
  VQNTreasureBetListView,
  VQNTreasureBetView,
} = UINameConst;

/**
 * Read anew on each call, so a contest replaced by a refresh or the restart is never held stale.
 * The mark only quiets the type checker: after the restart it can still be undefined.
 */
const contest = () => VQNTreasureMgr.ins.contest!;
const coins = () => DC.getItemCostNum(BET_COIN);

test("a contest day: three finds, the places, a bet that pays, a restart in between, and the rest by mail", async () => {
  const running = await startOnMainScreen({
    cLv: 13,
    shipGrade: 40,
    stock: { GOLD: 500, [BET_COIN]: 400 },
  });
  let { server } = running;
  // Day 1 is the week's first, so day 5 starts 4 * 86,400 seconds after it.
  const noon = weekStart(server.now) + (FRIDAY - 1) * DAY + timeOfDay(12);
  JumpView.jump(YARD);
  const yard = await opened(VQNTreasureDiscoveredViewKey);
  await until("下一场还没开");
  // The clock moves by a span, not to a time, hence the subtraction; it lands a minute past noon.
  await moveClock(server, noon + 60 - server.now);
  await until("找宝初审");
  const dot = VQReddotManager.ins.findNode(VQReddotConst.nationalTreasure)!;
  await until(() => dot.count === 1);
  expect(dot.type).toBe(ReddotType.GreenArrow); // a find is paid for
  const gold = DC.getItemCostNum("GOLD");
  for (let n = 0; n < 3; n++) {
    tap(yard.ui.m_btn_find);
    await play(500);
  }
  // A fourth tap must change nothing: still three entries and 90 gold spent, though 410 is left.
  tap(yard.ui.m_btn_find);
  await play(300);
  expect([contest().finds, contest().entries.length, gold - DC.getItemCostNum("GOLD")]).toEqual([
    0, 3, 90,
  ]);
  expect(dot.count).toBe(0);

  await moveClock(server, settings().screen_time);
  await until("老师傅会审");
  expect(contest().entries.length).toBe(24);
  const finders = contest().entries.map(({ username }) => server.findPlayer(username)!);
  expect(Math.min(...finders.map(({ data }) => data.cLv))).toBe(13); // the title that opens it
  tap(yard.ui.m_btn_bet);
  const bets = await opened(VQNTreasureBetMainView);
  for (let at = 0; at < 4; at++) {
    tap(bets.ui.m_list.cellAt(at)!.m_btn_bet);
    await tapThrough("就它了");
  }
  // Four bets have taken 40 of the 400 coins.
  expect([VQNTreasureMgr.ins.bets.length, coins()]).toEqual([4, 360]);
  // He is still thinking about the amount as the bets close.
  tap(bets.ui.m_list.cellAt(4)!.m_btn_bet);
  const amount = await opened(VQNTreasureBetView);
  expect(amount.ui.m_btn_ok.grayed).toBe(false);
  await moveClock(server, termsOf(contest().treasures[0]).bettingtime);
  await until(() => amount.ui.m_btn_ok.grayed);
  amount.close();
  FGUIManager.ins.closePanel(VQNTreasureBetMainView.uiName);

  // The old server object is done with; later clock moves need the new one.
  ({ server } = await restartServer(running));
  VQNTreasureMgr.ins.refresh();
  await until(() => contest()?.entries.some(({ val }) => val > 0));
  await moveClock(server, settings().contest_time);
  VQNTreasureMgr.ins.refresh();
  await until(() => contest().stage === NTStage.Over);
  const places = contest().entries.filter((find) => treasureOf(find) === 1);
  // The default sort compares as text, which is right only while the ids have one digit.
  expect(places.map(({ ntrId }) => ntrId).sort()).toEqual([1, 2, 3, 4, 5, 6, 7, 8]);

  const won = VQNTreasureMgr.ins.bets.filter((bet) => winningsOf(bet) > 0);
  await tapThrough("我猜的");
  await opened(VQNTreasureBetListView);
  const before = coins();
  // How many of the four bets win isn't fixed, so none is a valid outcome too.
  if (won.length > 0) {
    await tapThrough("领取");
    await until(() => coins() > before);
  }
  // What has not been claimed comes by mail before the next contest.
  await moveClock(server, DAY);
  const mailed = VQMailMgr.getMailDataById(7701);
  // One was claimed by hand: three wins leave two mails, and no win leaves none, not minus one.
  expect(mailed).toHaveLength(Math.max(0, won.length - 1));
  VQNTreasureMgr.ins.refresh();
  await until(() => contest().past.length === 4);
  // He has paid for his looks: what they brought, 20 coins or more each, is handed over unread.
  const unread = coins();
  await moveClock(server, 16 * DAY);
  expect(coins() - unread).toBeGreaterThanOrEqual(3 * 20);
});
