/*
 * Plays the ladder through the real views against a test server, from the first tap to the end of
 * a season, and then checks the small rules by themselves. The tests with a fighter walk by the
 * texts on the buttons and compare the client's DC with the server's player. Where a test sets up
 * a state by hand, it usually writes it to both records, since each side works from its own. The
 * last three tests need no server and call the pure functions directly.
 */
import { expect, test } from "vitest";
import { clock, tap, textsOnScreen } from "../../../../engine";
import { play, until } from "../../../../testing/bench";
import { expectSameStock } from "../../../../testing/commands";
import {
  battleScreen,
  expectBackOnMainScreen,
  fightUntil,
  startFighter,
} from "../../../../testing/fights";
import { notices } from "../../../../testing/heard";
import { moveClock, restartServer } from "../../../../testing/server";
import { opened, tapThrough } from "../../../../testing/walking";
import { TianTiData, TianTiFightEnd } from "../../../message/game/TianTiMsg";
import { DC } from "../../manager/DataCenter";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { abortFight, LOAD_FAILED_NOTICE } from "../combat/fightFlow";
import { JumpView } from "../jump/JumpView";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { LadderMgr } from "./LadderMgr";
import { ladderSeasonEnd } from "./rules";
import { recoverMatches } from "./rules/matches";
import { newStar } from "./stars";
import { placeText } from "./VQLadderRewardView";

const { VQLadderMatchView, VQLadderSettlementView } = UINameConst;
/**
 * The jump target of the ladder, the item whose stock the first test counts, and a day in seconds.
 */
const [LADDER, MERIT, DAY] = [1239, 231, 86_400];
const idle = { settings: { idleResidents: true } };
/** At the mode in the hub, and at the button for the week's rewards. */
const dots = () =>
  [VQReddotConst.playLadder, VQReddotConst.playLadderWeekReward].map((name) =>
    VQReddotManager.ins.getReddotCount(name),
  );

test("from the hub: match, fight, settlement, first gift; all is there after a restart", async () => {
  const running = await startFighter(idle);
  const merit = DC.getItemCostNum(MERIT);
  expect(dots()).toEqual([1, 0]);
  await tapThrough("玩法", "切磋", "天梯", "领取");
  // Claiming the first gift puts out the dot in the hub and brings 20 of the item.
  expect([dots(), DC.getItemCostNum(MERIT) - merit]).toEqual([[0, 0], 20]);
  FGUIManager.ins.closePanel(UINameConst.VQGetRewardView.uiName);
  await tapThrough("领取"); // that of the next step
  await until("还没打到这一段");
  await tapThrough("找个对手");
  await fightUntil(() => FGUIManager.ins.getActivePanel(VQLadderSettlementView.uiName));
  const { tiantiData } = DC.selfVo;
  // The fighter starts without points and cannot fall below 0, so any points at all mean a win.
  const isWin = tiantiData.duan_exp > 0;
  expect(tiantiData).toMatchObject({ free_count: 4, week_count: 1, total_count: 1 });
  // On top of the 20 from the gift the fight brings 4 for a win or 2 for a defeat.
  expect(DC.getItemCostNum(MERIT) - merit).toBe(isWin ? 24 : 22);
  await tapThrough("回到梯下");
  const { ui } = await opened(VQLadderMatchView);
  // The fight may go either way. A winner must have a place, while after a defeat the text before
  // the season's record is left open.
  expect(ui.m_rank.text).toMatch(isWin ? /^第\d+名 · 本季 1胜\/1场$/ : / · 本季 0胜\/1场$/);

  // A separate copy, so that the record after the restart is not compared with itself.
  const before = new TianTiData().copydata(tiantiData);
  const { player } = await restartServer(running);
  expect(DC.selfVo.tiantiData).toMatchObject({ ...before });
  expectSameStock(player);
  for (const name of [VQLadderMatchView.uiName, "VQPlayMainList", "VQPlayMain"])
    FGUIManager.ins.closePanel(name);
  await expectBackOnMainScreen();
});

test("a fight that was broken off costs no match, not even the last: the same opponent waits", async () => {
  const { player } = await startFighter(idle);
  const last = { free_count: 1, last_recover_time: player.server.now };
  // Server and client each hold a record. Both get one last match, with recovery starting now so
  // that no other comes back during the test.
  Object.assign(player.data.tiantiData, last);
  Object.assign(DC.selfVo.tiantiData, last);
  JumpView.jump(LADDER);
  await tapThrough("找个对手");
  await battleScreen();
  // Remembered before the fight is broken off, to compare with the opponent of the second try.
  const rival = LadderMgr.inst.fightPlayer.tar_user.username;
  abortFight(LOAD_FAILED_NOTICE);
  await until("还能爬 1 场");
  await tapThrough("找个对手");
  await battleScreen();
  expect(LadderMgr.inst.fightPlayer.tar_user.username).toBe(rival);
  // The match was spent at the first try; the one shown in between was the owed duel that
  // matchesLeft adds.
  expect(DC.selfVo.tiantiData.free_count).toBe(0);
});

test("on a slow line the opponent stays in sight until the fight begins", async () => {
  const { network } = await startFighter(idle);
  JumpView.jump(LADDER);
  const { ui } = await opened(VQLadderMatchView);
  await tapThrough("找个对手");
  await until(() => ui.m_state.selectedPage === "found");
  network.isHeld = true;
  // Longer than the greeting of 1500 ms, so the request to fight is already waiting on the held
  // line. The page may go idle only after its answer.
  await play(4000);
  expect(ui.m_state.selectedPage).toBe("found");
  network.isHeld = false;
  await battleScreen();
  await until(() => ui.m_state.selectedPage === "idle");
});

test("the settlement tells both changes, and leads on to another match, which is looked for at once", async () => {
  await startFighter(idle);
  JumpView.jump(LADDER);
  await opened(VQLadderMatchView);
  // Another player's points stay as they are.
  const end = TianTiFightEnd.with({ duan_exp: 20, add_duan_exp: 20 });
  FGUIManager.ins.createOrOpenPanel2(VQLadderSettlementView, { args: [end] });
  const { ui } = await opened(VQLadderSettlementView);
  // The message leaves out the opponent's change, which then reads as no change. No opponent has
  // been matched yet, so trimming leaves just that text.
  expect([ui.m_change.text, ui.m_rival.text.trim()]).toEqual(["+20分", "分数没变"]);
  await tapThrough("再来一场");
  // The settlement was opened without a fight, so a username here can only come from the new
  // search.
  await until(() => LadderMgr.inst.fightPlayer.tar_user.username);
});

test("without a match left nothing is asked; a bought one rises in price, up to which its question can be muted", async () => {
  const { player } = await startFighter({ ...idle, stock: { GOLD: 100 } });
  // Set on both sides, as the client decides whether the button is offered and the server whether
  // the purchase counts.
  player.data.tiantiData.free_count = DC.selfVo.tiantiData.free_count = 0;
  player.data.tiantiData.last_recover_time = player.server.now;
  DC.selfVo.tiantiData.last_recover_time = player.server.now;
  FGUIManager.ins.createOrOpenPanel2(VQLadderSettlementView, { args: [new TianTiFightEnd()] });
  expect((await opened(VQLadderSettlementView)).ui.m_btn_again.grayed).toBe(true);
  await tapThrough("回到梯下");
  const { ui } = await opened(VQLadderMatchView);
  // A match takes 7200 seconds to come back, so the countdown starts at 02:00:00 or just below it.
  expect(ui.m_recover.text).toMatch(/^0[12]:\d\d:\d\d后恢复$/);
  const said = notices();
  await tapThrough("找个对手");
  expect(said).toContain("今日次数不足，请购买次数");
  // The first purchase asks and is muted, the second at the same price goes through silently, and
  // the rise to 30 brings the question back.
  for (const [price, isAsked] of [
    [20, true],
    [20, false],
    [30, true],
  ] as const) {
    // Worked out before the tap, while the stock is still untouched.
    const left = DC.getItemCostNum("GOLD") - price;
    tap(ui.m_btn_buy);
    if (isAsked) {
      await until(`花${price}玉币，多爬一场？`);
      tap((await opened(UINameConst.TipsSelectView)).ui.m_dontShow);
      await tapThrough("确定");
    }
    await until(() => DC.getItemCostNum("GOLD") === left);
    await play(500);
  }
  // 20, 20 and 30 were paid from 100, which leaves 30 and three matches.
  expect([DC.selfVo.tiantiData.free_count, DC.getItemCostNum("GOLD")]).toEqual([3, 30]);
  expect(textsOnScreen()).toContain("还能爬 3 场");
  // With no match left and the day's purchases used up, the tap must give the reason against
  // buying instead of the advice to buy.
  Object.assign(DC.selfVo.tiantiData, { free_count: 0, day_buy_count: 5 });
  await tapThrough("找个对手");
  expect(said.at(-1)).toBe("今日购买次数已用完");
});

test("matches that have come back show, whatever is claimed and however long the device slept", async () => {
  const { player } = await startFighter(idle);
  const since = player.server.now;
  const empty = { free_count: 0, last_recover_time: since, week_count: 5 };
  Object.assign(player.data.tiantiData, empty);
  Object.assign(DC.selfVo.tiantiData, empty);
  JumpView.jump(LADDER);
  const { ui } = await opened(VQLadderMatchView);
  // Leaps over three intervals of 7200 seconds at once, without the ticks in between. The 1100 ms
  // after it leave room for one tick, which must catch up by the clock.
  clock.step(3 * 7200 * 1000);
  await play(1100);
  expect(ui.m_free.text).toBe("还能爬 3 场");
  LadderMgr.inst.claimWeekly(1);
  await until(() => DC.selfVo.tiantiData.week_taken_arr.length > 0);
  // The recovery time has moved on by three whole intervals, 21600 seconds, and the claim has not
  // set it or the count back.
  expect([ui.m_free.text, DC.selfVo.tiantiData.last_recover_time]).toEqual([
    "还能爬 3 场",
    since + 3 * 7200,
  ]);
});

test("a season ends by mail: grade, place, and what was never claimed", async () => {
  const { server, player } = await startFighter(idle);
  Object.assign(player.data.tiantiData, {
    ...{ duan_exp: 240, best_exp: 240, week_count: 12, total_count: 12 },
  });
  // The season's end as the server's rules give it; the clock is moved relative to it in two
  // steps.
  const end = ladderSeasonEnd(server.openedAt, server.now, 5 * 3600);
  const mails = () => DC.selfVo.mailData.mailArr.map(({ mailCfgId }) => mailCfgId);
  // moveClock takes a distance, so the present time is subtracted. This stops one minute past the
  // point a week before the end, when the mail for unclaimed weekly rewards is due.
  await moveClock(server, end - 7 * DAY - server.now + 60);
  expect(mails()).toContain(3900);
  // Lifts the residents far above the player before the places are settled.
  for (const { data } of server.residents) data.tiantiData.duan_exp += 5000;
  await moveClock(server, end - server.now + 60);
  expect(mails()).toContain(3902);
  // The player's 240 points are halved to 120 and the counts of the season begin again at 0.
  expect(player.data.tiantiData).toMatchObject({ duan_exp: 120, week_count: 0, total_count: 0 });
  const [strongest] = server.residents.slice(-1);
  // Halving alone would leave at least 2500 of the added 5000, so a result under 1100 shows that
  // residents are set back differently.
  expect(strongest.data.tiantiData.duan_exp, "as on the first day").toBeLessThan(1100);
  await moveClock(server, DAY);
  expect(player.data.tiantiData.free_count).toBe(5);
});

// The result is the position of the star to light, from 0: going from 2 to 3 stars lights position
// 2. Fewer stars light none, except when a new grade begins at its first star.
test.each([
  { now: [1, 5], lights: 0 }, // a new grade
  { now: [3, 2], lights: 2 },
  { now: [2, 3], lights: undefined },
])("stars $now light $lights", ({ now: [current, previous], lights }) => {
  expect(newStar(current, previous)).toBe(lights);
});

// In the second row 14450 seconds hold two intervals of 7200 and 50 more. Two matches come back,
// and the 50 seconds already count towards the next, which leaves 7150.
test.each([
  { held: 0, waited: 7199, free: 0, left: 1 },
  { held: 0, waited: 7200 * 2 + 50, free: 2, left: 7150 },
  { held: 3, waited: 7200 * 9, free: 5, left: 7200 }, // no time counts while all are there
  { held: 7, waited: 7200, free: 7, left: 7200 }, // bought ones stay
])("after $waited s with $held matches there are $free", ({ held, waited, free, left }) => {
  const ladder = TianTiData.with({ free_count: held, last_recover_time: 1000 });
  recoverMatches(ladder, 1000 + waited);
  // The second value is the time still to wait: the last recovery plus one interval, less the
  // present time.
  expect([ladder.free_count, ladder.last_recover_time + 7200 - 1000 - waited]).toEqual([
    free,
    left,
  ]);
});

test("places read as bands", () => {
  // One band for each way that placeText can go.
  const bands = [
    [1, 1],
    [4, 10],
    [100, 200],
  ];
  expect(bands.map(([first, last]) => placeText(first, last))).toEqual(["1", "4-10", "100+"]);
});
