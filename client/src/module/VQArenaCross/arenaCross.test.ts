/*
 * Plays the arena on screen against a running server and compares the two sides. A test starts a
 * fighter, opens the window by taps or a jump, lets time pass with play or moveClock, and then
 * reads the screen, the client's record in DC.selfVo or the server's in player.data. A state set
 * by hand that both sides work with has to be written to both records. Clock steps are in seconds,
 * as HOUR and DAY are.
 */
import { expect, test, vi } from "vitest";
import { tap, tapText, textsOnScreen } from "../../../../engine";
import { visit } from "../../../../server/features/arenaCross/duels";
import {
  enterTerrace,
  placedIn,
  sendTerrace,
  settlePlaces,
  terraceOf,
} from "../../../../server/features/arenaCross/places";
import { tellOfMove } from "../../../../server/features/arenaCross/rivals";
import { freshStart, play, until } from "../../../../testing/bench";
import { connectRival, expectSameStock } from "../../../../testing/commands";
import {
  battleScreen,
  expectBackOnMainScreen,
  fightUntil,
  startFighter,
} from "../../../../testing/fights";
import { notices } from "../../../../testing/heard";
import { moveClock, restartServer } from "../../../../testing/server";
import { opened, tapThrough } from "../../../../testing/walking";
import { eShopType, PopupType, ServerCounter } from "../../../message/enums";
import { HornMessageGS2C } from "../../../message/game/ChatMsg";
import { JJCStartC2GS } from "../../../message/game/JJCMsg";
import { sampleRewards } from "../../debug/samples";
import { dayStart } from "../../utils/calendar";
import { DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { abortFight, LOAD_FAILED_NOTICE } from "../combat/fightFlow";
import { JumpView } from "../jump/JumpView";
import { PopupCtrl } from "../popup/PopupCtrl";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { ownBuyer } from "../VQShop/ownBuyer";
import { lockOf } from "../VQShop/rules";
import { VQArenaCrossMgr } from "./VQArenaCrossMgr";
import { bandTitle } from "./VQArenaCrossRewardView";

const { VQArenaCrossMainView, VQArenaCrossFightSettlementView } = UINameConst;
const [TERRACE, COIN, SCRAP, HOUR, DAY] = [1339, 242, 604, 3600, 86_400];
const ready = { cLv: 15, settings: { idleResidents: true } };
/**
 * A function, since the panel does not exist yet when the wait begins; fightUntil and until keep
 * asking it.
 */
const settlement = () => FGUIManager.ins.getActivePanel(VQArenaCrossFightSettlementView.uiName);

test("from the hub: the winner takes the seat; a day later it pays; all is there after a restart", async () => {
  const running = await startFighter(ready);
  await tapThrough("玩法", "切磋", "跨服竞技场");
  await opened(VQArenaCrossMainView);
  await play(1500);
  const before = DC.selfVo.jjcData.rank;
  const coins = DC.getItemCostNum(COIN);
  // Matches a whole label such as 第12席, so texts that merely contain a seat are passed over. The
  // tap on an opponent's seat starts the duel.
  tapText(/^第\d+席$/);
  await fightUntil(settlement);
  const { jjcData } = DC.selfVo;
  expect(jjcData.rank).toBeLessThan(before);
  // The duel uses one challenge, which leaves 9, and brings 6 coins.
  expect([jjcData.left_count, DC.getItemCostNum(COIN) - coins]).toEqual([9, 6]);
  // The first tap shows everything at once, the second leads back.
  const { ui } = (await until(settlement))!;
  // Long enough for the reveal to end by itself, so the button is live and a single tap leads
  // back.
  await play(1500);
  expect(ui.m_btn_close.touchable).toBe(true);
  await tapThrough("回云台");
  await opened(VQArenaCrossMainView);

  const said = notices();
  await tapThrough("扫荡五次");
  FGUIManager.ins.closePanel(UINameConst.VQGetRewardView.uiName);
  // The sweep uses 5 of the 9 challenges and brings 30 coins: 6 + 30 = 36. The 4 that are left are
  // too few for the next one.
  expect([VQArenaCrossMgr.ins.tickets, DC.getItemCostNum(COIN) - coins]).toEqual([4, 36]);
  await tapThrough("扫荡五次");
  expect(said).toContain("道具不足");
  const { numArr } = DC.selfVo.activeData;
  // Six fights are the duel and five sweeps; the sweeps do not count as wins.
  expect([numArr[ServerCounter.ArenaFights], numArr[ServerCounter.ArenaWins]]).toEqual([6, 1]);

  await tapThrough("商店");
  const bought = DC.getItemCostNum(SCRAP);
  const { rank } = jjcData;
  DC._shopBuyMsg(eShopType.arenaCross, 4);
  await play(300);
  // The piece of scrap costs 20 coins: 36 - 20 = 16.
  expect([DC.getItemCostNum(SCRAP) - bought, DC.getItemCostNum(COIN) - coins]).toEqual([1, 16]);
  FGUIManager.ins.closePanel(UINameConst.VQGetRewardView.uiName);
  // Its better goods are for those who have sat further up.
  expect(lockOf(eShopType.arenaCross, 3, ownBuyer())).toBe("坐进前100席");
  await tapThrough("云台");
  const { server, player } = await restartServer(running);
  // The seat he won is also his best so far, so both fields must come back with the same number.
  expect(DC.selfVo.jjcData).toMatchObject({ rank, best_rank: rank });
  expectSameStock(player);
  await moveClock(server, DAY);
  const dot = VQReddotManager.ins.findNode(VQReddotConst.playArenaCrossReward);
  // Reached achievements are in this count too, so it is kept for comparison instead of expecting
  // a fixed number.
  const due = dot?.count ?? 0;
  await tapThrough("奖励", "每日座次");
  expect(textsOnScreen()).toContain("早上五点的座次");
  const rewards = (await opened(UINameConst.VQArenaCrossRewardView)).ui;
  const dots = () => [rewards.m_tab0, rewards.m_tab1].map((tab) => tab.m_red.visible);
  // The order is week, day: after one day just the daily reward is due.
  expect(dots()).toEqual([false, true]);
  rewards.m_claim.fireClick();
  // The week's at once after the day's.
  for (const { jjcData: own } of [player.data, DC.selfVo]) own.week_reward_rank = 1;
  // Tab 0 is the week, so this claim has another key in the lock and goes through, though no time
  // has passed since the day's.
  rewards.m_c1.selectedIndex = 0;
  rewards.m_claim.fireClick();
  await play(600);
  const { day_reward_taken, week_reward_taken } = DC.selfVo.jjcData;
  // One less and not two, because the week's reward was not due yet when the count was taken.
  expect([day_reward_taken, week_reward_taken, dot?.count]).toEqual([true, true, due - 1]);
  expect(dots()).toEqual([false, false]);
  FGUIManager.ins.closePanel(UINameConst.VQGetRewardView.uiName);
  await play(600); // the second one comes after it
  // As many different ranks as placed residents: no two share a seat.
  expect(new Set(placedIn(server).map(({ data }) => data.jjcData.rank)).size).toBe(
    placedIn(server).length,
  );
  for (const name of ["VQArenaCrossRewardView", VQArenaCrossMainView.uiName])
    FGUIManager.ins.closePanel(name);
  for (const name of ["VQGetRewardView", "VQPlayMainList", "VQPlayMain"])
    FGUIManager.ins.closePanel(name);
  await expectBackOnMainScreen();
});

test("what comes up during a duel is seen after its settlement", async () => {
  await startFighter(ready);
  JumpView.jump(TERRACE);
  await opened(VQArenaCrossMainView);
  await play(1500);
  tapText(/^第\d+席$/);
  await opened(UINameConst.VQCombat);
  // The popup is asked for in mid-fight, and the settlement's holdPopups has to keep it back until
  // he leaves.
  E.ins.event(EventName.START_POPUP, [PopupType.Settlement, sampleRewards(1)]);
  await fightUntil(settlement);
  // Gives the popup time to come up, so that its absence means something.
  await play(1500);
  expect(PopupCtrl.ins.isShowing).toBe(false);
  await tapThrough("回云台");
  await until(() => PopupCtrl.ins.isShowing);
});

test("a resident's visit lights the log until it is read; a fight that is broken off costs no challenge, not even the last, and leads back to the terrace", async () => {
  const { player } = await startFighter(ready);
  JumpView.jump(TERRACE);
  await opened(VQArenaCrossMainView);
  await play(1500);
  player.data.jjcData.rank = 20_000;
  const behind = placedIn(player.server).at(-2)!;
  // The two change places: the player gets the other's seat, and the other gets 20,000 and now
  // stands behind him, with a seat to gain by the visit.
  [player.data.jjcData.rank, behind.data.jjcData.rank] = [behind.data.jjcData.rank, 20_000];
  visit(player);
  await play(300);
  const dot = VQReddotManager.ins.findNode(VQReddotConst.playArenaCrossLog);
  expect(dot?.count).toBe(1);
  await tapThrough("战报");
  const log = await opened(UINameConst.VQArenaCrossLogView);
  expect(dot?.count).toBe(0);
  // Gives the second visit a later createTime. The dot asks for a log later than the read mark, so
  // one from the same second would count as read anyway and prove nothing.
  await moveClock(player.server, 60);
  visit(player); // while he reads
  await play(300);
  expect([dot?.count, log.ui.m_list.numItems]).toEqual([0, 2]);
  log.close();
  await play(400);
  // One challenge left and the recovery stamp at the present, written to both records so that
  // client and server agree.
  const last = { left_count: 1, recover_stamp: player.server.now };
  for (const { jjcData } of [player.data, DC.selfVo]) Object.assign(jjcData, last);
  tapText(/^第\d+席$/);
  await battleScreen();
  abortFight(LOAD_FAILED_NOTICE);
  // The fight that was broken off still counts, as fightsLeft adds owed duels to the tickets.
  await until("还能打 1 场");
  const { ui } = await opened(VQArenaCrossMainView);
  await until(() => textsOnScreen().some((text) => /^第\d+席$/.test(text)));
  tap(ui.m_btn_back);
  await expectBackOnMainScreen();
});

test("while the terrace is closed before its places are paid, no resident takes one either", async () => {
  const { player, server } = await startFighter(ready);
  // He stands before somebody far stronger.
  player.data.jjcData.rank = 1;
  const visitsAt = (time: number) => {
    // Moves the clock to so many seconds before or after the next five o'clock. The first call
    // stops 200 seconds short of it; from there the second goes on by DAY - DAY + 200 = 200 and
    // lands on it exactly.
    server.moveClock(dayStart(server.now, 5 * HOUR) + DAY + time - server.now);
    visit(player);
    return player.data.jjcData.logUserList.length;
  };
  expect([visitsAt(-200), visitsAt(0)]).toEqual([0, 1]);
});

test("who comes back after days hears who stands at the top, not who all stood there", () => {
  const { server } = freshStart();
  server.moveClock(7 * DAY);
  const { player } = connectRival(server, { account: "阿满" });
  // The spy is set after the connection, so records sent while he connects are not counted.
  const sent = vi.spyOn(player, "send");
  server.moveClock(HOUR / 2);
  const heralded = sent.mock.calls.flatMap(([record]) =>
    record instanceof HornMessageGS2C && record.noticeid === 3001 ? record.noticePara : [],
  );
  // The whole array is compared, so a second heralded name would fail as well as a wrong one.
  expect(heralded).toEqual([placedIn(server)[0].data.nickname]);
});

test("the log names its rivals, weighs them, and tells when they came, as it is now", async () => {
  const { player, server } = await startFighter(ready);
  player.data.jjcData.rank = 1;
  visit(player);
  const [{ tar_username }] = player.data.jjcData.logUserList;
  const rival = server.findPlayer(tar_username)!;
  // Changed after the visit was logged, so the log passes only if it shows the rival as he is at
  // present.
  Object.assign(rival.data, { nickname: "换了名字", combatPower: 5_000_000 });
  JumpView.jump(TERRACE);
  await opened(VQArenaCrossMainView);
  await play(1500);
  await tapThrough("战报");
  const { ui } = await opened(UINameConst.VQArenaCrossLogView);
  const [{ m_name, m_what }] = ui.m_list.cells;
  expect([m_name.text, m_what.plainText]).toEqual(["换了名字", "他来讨座 · 战力 500万"]);
  // One second past three hours, so the age is clearly 3. The log stays open and has to redraw on
  // the server's time.
  await moveClock(server, 3 * HOUR + 1);
  await until(() => textsOnScreen(ui.m_list).includes("3小时前"));
});

test("an opponent whom somebody else has thrown behind him gives way to those who still have a place to win", async () => {
  const { player, server } = await startFighter(ready);
  const rivals = async () => {
    // Asked without isRefresh, so opponents who still stand before him stay, as the second call
    // shows.
    GSMIns.sendServer(new JJCStartC2GS());
    await play();
    return terraceOf(player).rivals;
  };
  const [first] = await rivals();
  expect(await rivals()).toContain(first);
  server.findPlayer(first)!.data.jjcData.rank = player.data.jjcData.rank + 1;
  expect(await rivals()).not.toContain(first);
});

test("a lost fight and a new day bring other opponents than those whom he could not beat", async () => {
  const { player, server } = await startFighter(ready);
  player.data.jjcData.rank = 30; // among the strongest
  JumpView.jump(TERRACE);
  await opened(VQArenaCrossMainView);
  await play(1500);
  const rivals = async () => {
    GSMIns.sendServer(new JJCStartC2GS());
    await play();
    return terraceOf(player).rivals;
  };
  const first = await rivals();
  // From seat 30 he is meant to lose; the check on the log makes sure of it, since a win would
  // leave the case untested.
  tapText(/^第\d+席$/);
  await fightUntil(settlement);
  expect(player.data.jjcData.logUserList[0].win).toBe(false);
  const second = await rivals();
  expect(second.filter((name) => first.includes(name))).toEqual([]);
  await moveClock(server, DAY);
  expect((await rivals()).filter((name) => second.includes(name))).toEqual([]);
});

test("a refresh brings nobody whom he has just had before him, on the first seat neither", async () => {
  const { player, server } = await startFighter({ ...ready, stock: { GOLD: 100 } });
  const draw = async () => {
    GSMIns.sendServer(JJCStartC2GS.with({ isRefresh: true }));
    await play();
    return terraceOf(player).rivals;
  };
  for (const place of [40, 10, 0]) {
    // place is an index into the order of seats, so 0 is the first seat. The player takes over the
    // seat of whoever holds it.
    settlePlaces(player, placedIn(server)[place]);
    const drawn = [...(await draw()), ...(await draw())];
    // Ten different names over two draws mean that nobody came twice. place is compared along with
    // them so that a failure names its round.
    expect([place, new Set(drawn).size]).toEqual([place, 10]);
  }
});

test("an open terrace says where its opponents stand now, and a cut line sends nobody off his rock", async () => {
  const { player, network } = await startFighter(ready);
  JumpView.jump(TERRACE);
  await opened(VQArenaCrossMainView);
  await play(1500);
  const places = () => textsOnScreen().filter((text) => /^第\d+席$/.test(text));
  const [first, second] = placedIn(player.server).filter(({ username }) =>
    terraceOf(player).rivals.includes(username),
  );
  // The second opponent takes the first one's seat on the server, and tellOfMove carries the news
  // to the open terrace.
  settlePlaces(second, first);
  tellOfMove(player.server, [first, second]);
  await play(50);
  const before = places();
  // The labels keep the order of the opponents and show their present ranks, so sorting them anew
  // would fail here.
  expect(before.slice(0, 2)).toEqual([
    `第${first.data.jjcData.rank}席`,
    `第${second.data.jjcData.rank}席`,
  ]);
  network.cut();
  // Looks after each of 40 short steps and not once at the end, so a label that vanishes for a
  // moment is caught too.
  for (let frame = 0; frame < 40; frame++) {
    await play(50);
    expect(places()).toEqual(before);
  }
});

test("who has lost his seat while he fights is told of the way up from the new one", async () => {
  const { player, server } = await startFighter(ready);
  enterTerrace(player);
  // The fourth and the third from the end: the player takes the better of these seats, and last
  // stands right behind it, ready to throw him out.
  const [above, last] = placedIn(server).slice(-4, -2);
  settlePlaces(player, above);
  JumpView.jump(TERRACE);
  await opened(VQArenaCrossMainView);
  await play(1500);
  tapText(/^第\d+席$/);
  await battleScreen();
  // He loses the seat while the fight runs. sendTerrace tells his client, where the manager sets
  // lastRank to the new seat.
  settlePlaces(last, player);
  sendTerrace(player);
  // Read before the fight ends, since winning it changes the rank again.
  const lost = player.data.jjcData.rank;
  await fightUntil(settlement);
  expect(textsOnScreen()).toContain(`第${lost}席 → 第${player.data.jjcData.rank}席`);
});

test("bands read by their first and last place", () => {
  const bands = [
    [1, 1],
    [2, 3],
    [4, 10],
    [51, 100],
  ];
  // Index 3 is the last row and reads as open upwards. The gap between 10 and 51 plays no part, as
  // a band is read by itself.
  expect(bands.map((band, at) => bandTitle(band, at === 3))).toEqual(["1", "2-3", "4-10", "51+"]);
});
