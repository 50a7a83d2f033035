/*
 * Plays the weekly tournament through the real screens against a test server, and checks some of
 * its rules directly. Most tests start a fighter, move the server's clock to a point counted from
 * MONDAY, and wait until client data or screen texts agree. Times on the server clock are in
 * seconds, those given to play and clock.step in milliseconds. Several tests lean on the order of
 * the evenings: division 3 fights first, division 1 last.
 */
import { expect, test, vi } from "vitest";
import { clock, tap, textsOnScreen, uiRoot } from "../../../../engine";
import { drawSides, storedWeek } from "../../../../server/features/tournament/week";
import { play, until } from "../../../../testing/bench";
import { ask, expectSameStock } from "../../../../testing/commands";
import { battleScreen, startFighter } from "../../../../testing/fights";
import { notices } from "../../../../testing/heard";
import { moveClock, restartServer } from "../../../../testing/server";
import { opened, tapThrough } from "../../../../testing/walking";
import { GameSocketManager } from "../../../loginmodule/manager/GameSocketManager";
import { eCmdType } from "../../../message/commands";
import { BetKind, eTournamentChatType } from "../../../message/enums";
import { cTournamentChat } from "../../../message/vq/tournamentData";
import { UI_VQGongFuFightStage3Page } from "../../../res/ui/VQGongFu";
import { VQGongFuTbl, VQServerListTbl } from "../../tbl";
import { weekStart } from "../../utils/calendar";
import { stageTimeText } from "../../utils/stageTimeText";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { JumpView } from "../jump/JumpView";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { showMarks } from "./entrants";
import { CrossSvrChatVo, GFUserFightState } from "./GFData";
import { fightStart, stageAt, survivorOption, timeIn } from "./rules";
import { VQGFChatMgr } from "./VQGFChatMgr";
import { VQGongFuCtrl } from "./VQGongFuCtrl";
import { VQGongFuMainCtrl } from "./VQGongFuMainCtrl";

/**
 * HOUR and DAY are in seconds, as is everything added to MONDAY; COIN is the same item as BET_COIN
 * in the rules.
 */
const [GROUND, COIN, HOUR, DAY] = [1240, 244, 3600, 86_400];
const { VQGongFuMainView, VQGongFuGuessView } = UINameConst;
const ready = { cLv: 15, settings: { idleResidents: true } };
/** A Monday at five, when the lists open. */
const MONDAY = weekStart(1_799_208_000) + 7 * DAY + 5 * HOUR;

test("who reads back in the talk of both towns keeps his place until he says something", async () => {
  await startFighter(ready);
  const ui = uiRoot.addChild(UI_VQGongFuFightStage3Page.create());
  // The line goes into the chat data before the event is sent, in the order a listener would need
  // to find it there. Without a username it counts as somebody else's.
  const say = (time: number, username = "") => {
    const content = Object.assign(new cTournamentChat(), { time, username, content: "好！" });
    const line = new CrossSvrChatVo(eTournamentChatType.arena, content);
    VQGongFuCtrl.inst.chatData.addChat(line);
    E.ins.event(EventName.VQ_GONGFU_CHAT_ADD, [line]);
  };
  // Forty lines are there before the chat is enabled, enough to make the list scroll.
  for (let time = 0; time < 40; time++) say(time);
  new VQGFChatMgr(ui).enable(ui);
  const { scrollPane } = ui.m_chat_list;
  say(41);
  expect(scrollPane.isBottomMost).toBe(true);
  // From here the reader has left the bottom: another's line must not move him, his own must bring
  // him back.
  scrollPane.scrollTop();
  say(42);
  expect(scrollPane.posY).toBe(0);
  say(43, DC.selfVo.username);
  expect(scrollPane.isBottomMost).toBe(true);
});

test("free coins call as long as a pool takes bets", async () => {
  const { server } = await startFighter(ready);
  const calls = () => VQReddotManager.ins.getReddotCount(VQReddotConst.playGongFuBetReward);
  // On the first evening hours ahead, while the page still shows who meets whom.
  await moveClock(server, fightStart(MONDAY, 3) - 6 * HOUR - server.now);
  await until(() => calls() > 0);
  // Division 2 fights one evening after division 3, so this is a day and five hours later, with
  // another pool open.
  await moveClock(server, fightStart(MONDAY, 2) - HOUR - server.now);
  await until(() => calls() > 0);
  await moveClock(server, HOUR);
  // Nothing is bet or settled here; the count has to drop because time passes, so the test plays
  // on for just over a minute.
  await play(61_000, 1000);
  expect(calls()).toBe(0);
});

test("at night a guess tells when it opens", async () => {
  const { server } = await startFighter(ready);
  // [4, 3] is Thursday at three in the morning, before the pool opens.
  await moveClock(server, timeIn(MONDAY, [4, 3]) - server.now);
  FGUIManager.ins.createOrOpenPanel2(VQGongFuGuessView);
  const { m_item0, m_time } = (await opened(VQGongFuGuessView)).ui;
  // Listening starts before the tap, or the refusal would be missed.
  const said = notices();
  tap((await until(() => m_item0.m_options.cellAt(0))).m_btn_bet);
  expect([said, m_time.m_title.text.endsWith("后开始")]).toEqual([["还没开始"], true]);
  // At six the same line must have gone over from the opening to the closing time without the view
  // being reopened.
  await moveClock(server, 3 * HOUR);
  await until(() => m_time.m_title.text.endsWith("后点灯截止"));
});

test("after a small stake the large one puts what the pool still takes", async () => {
  const { server } = await startFighter({ ...ready, stock: { [COIN]: 1000 } });
  await moveClock(server, fightStart(MONDAY, 3) - 4 * HOUR - server.now);
  FGUIManager.ins.createOrOpenPanel2(VQGongFuGuessView);
  const { m_item0, m_item1, m_stake0, m_stake2, m_window } = (await opened(VQGongFuGuessView)).ui;
  // The fourth option of the second guess stands for both lists being filled, so the height is
  // measured on the complete window.
  await until(() => m_item1.m_options.cellAt(3));
  const { height } = m_window;
  const said = notices();
  // The second column is the total after each turn. The first stakes 10, the second wants 200 but
  // adds 190, and the third is refused because 200 is the limit.
  for (const [button, staked] of [
    [m_stake0, 10],
    [m_stake2, 200],
    [m_stake2, 200],
  ] as const) {
    tap(button);
    const { m_btn_bet } = await until(() => m_item0.m_options.cellAt(1));
    // The second tap of a double one stakes nothing.
    for (const pause of [100, 500]) {
      tap(m_btn_bet);
      await play(pause);
    }
    expect(m_item0.m_total.plainText).toContain(`你放了${staked}/200枚`);
    expect(DC.getItemCostNum(COIN)).toBe(1000 - staked);
  }
  // A set, because it matters that no other message came, not how often this one did.
  expect(new Set(said)).toEqual(new Set(["这一场放满了"]));

  // However many bets are listed, no other option comes under the thumb.
  tap(m_stake0);
  for (const option of [0, 1, 2, 3]) {
    tap(m_item1.m_options.cellAt(option)!.m_btn_bet);
    await play(500);
  }
  // One entry from the first pool and four from the second: the 10 and the 190 on the same option
  // share an entry.
  expect(VQGongFuCtrl.inst.data.betData.betPlayers).toHaveLength(5);
  expect(m_window.height).toBe(height);
});

test("after the draw a new name is listed, and a fight whose hour has moved begins at the new one", async () => {
  const { player, server } = await startFighter(ready);
  await moveClock(server, fightStart(MONDAY, 3) - HOUR - server.now);
  // The name changes an hour before the first fight, when the lists have long been drawn.
  player.data.nickname = "新名字";
  const { value1 } = await ask(eCmdType.tournamentInfo2);
  expect(String(value1)).toContain("新名字");

  const row = VQGongFuTbl.getCfg()!;
  const { fight_time: before } = row;
  // A new array is assigned, so before still holds the old hour for the last line.
  row.fight_time = [before[0], before[1] + 1];
  // From one hour before the old start, this lands 70 seconds after the new one. With matches a
  // minute apart, the second has just begun.
  await moveClock(server, 2 * HOUR + 70);
  expect(storedWeek(server).bouts[3]).toHaveLength(2);
  // The server reads this same row, so later tests would otherwise find the fights an hour late.
  row.fight_time = before;
});

test("a week: guess, fights, replay, applause, rewards; what is left comes by mail", async () => {
  const running = await startFighter(ready);
  const { server } = running;
  // moveClock takes a distance; this turns a point in time into one.
  const goTo = (time: number) => moveClock(server, time - server.now);
  const first = fightStart(MONDAY, 3);
  await goTo(first - 4 * HOUR);
  await tapThrough("玩法", "切磋", "周赛");
  await opened(VQGongFuMainView);
  // Four hours before the first fight the lists are closed and the stage is Drawn.
  expect(VQGongFuCtrl.inst.data.stageId).toBe(2);

  const coins = DC.getItemCostNum(COIN);
  await tapThrough("竞猜");
  const guess = await opened(VQGongFuGuessView);
  await tapThrough("领竞猜币");
  FGUIManager.ins.closePanel(UINameConst.VQGetRewardView.uiName);
  // On the second pool before the first has answered.
  for (const { m_options } of [guess.ui.m_item0, guess.ui.m_item1])
    tap((await until(() => m_options.cellAt(0))).m_btn_bet);
  await play(400);
  // The fetched coins bring 20 and two stakes of 10 go out, so the balance is back where it was.
  expect(DC.getItemCostNum(COIN) - coins).toBe(20 - 2 * 10);
  // Looked up anew at each call, as later answers may replace the entry.
  const bet = () => VQGongFuCtrl.inst.data.betData.getPlayer(3, BetKind.Winner);
  expect(bet()).toMatchObject({ betMoney: 10, isSettle: 0 });
  guess.close();

  await goTo(first + 70);
  await play(1500);
  // Falls back to an empty list, so the length can be read before any record has arrived.
  const sessions = () => VQGongFuCtrl.inst.data.fightRecord?.sessionsOf(3) ?? [];
  expect([VQGongFuCtrl.inst.data.stageId, sessions().length]).toEqual([3, 2]);
  const { blueSvrId, redSvrId } = VQGongFuCtrl.inst.data.fightRecord!;
  // Guesses are on towns, so the ring tells which side is whose.
  const [own, other] = [blueSvrId, redSvrId].map((id) => VQServerListTbl.getSvrName(id));
  const towns = [`本服·${own}`, other];
  expect(textsOnScreen()).toEqual(expect.arrayContaining(towns));
  // The record does not tell ahead of the ring who will win.
  await tapThrough("战报");
  const record = await opened(UINameConst.VQGongFuDetailView);
  const latestDuel = await until(() => record.ui.m_records.cells.find((cell) => "m_head0" in cell));
  // Index 0 of m_isWin marks a beaten fighter, so this counts the losers shown in the newest duel.
  const beaten = () =>
    "m_head0" in latestDuel &&
    [latestDuel.m_head0, latestDuel.m_head1].filter(({ m_isWin }) => m_isWin.selectedIndex === 0)
      .length;
  const early = beaten();
  // The second match began 60 seconds after the first and hides its outcome for 40, the interval
  // less the rest. At 70 seconds no loser may show; at 100 there must be one.
  await moveClock(server, 30);
  await play(1500);
  expect([early, beaten()]).toEqual([0, 1]);
  record.close();
  // As long as the division is undecided, another match is promised.
  for (let next = first + 160; (sessions().at(-1)?.finalVictory ?? 0) < 0; next += 60) {
    expect(textsOnScreen()).toContain("下一场");
    // Each round moves on by a minute, one match at a time, until a session carries a finalVictory
    // of 0 or 1.
    await goTo(next);
    await play(1500);
  }
  // Index 2 is division 3. The flag is still 0 although the last match has decided the division,
  // so the missing promise of another match cannot come from it.
  expect(VQGongFuCtrl.inst.data.dayGameEnd[2]).toBe(0);
  expect(textsOnScreen()).not.toContain("下一场");
  // The spy is set before the clock moves, since the notice goes out while the last evening
  // passes.
  const sent = vi.spyOn(running.player, "send");
  await goTo(fightStart(MONDAY, 1) + HOUR);
  // The champion's name.
  expect(sent).toHaveBeenCalledWith(expect.objectContaining({ noticeid: 4001 }));
  await play(1500);
  expect([VQGongFuCtrl.inst.data.stageId, bet()?.isSettle]).toEqual([4, expect.any(Number)]);
  expect(bet()?.isSettle).toBeGreaterThan(0);
  // He has bet on each first option: the guesses show the outcome by which he was paid.
  const { data } = VQGongFuCtrl.inst;
  // Winner and Survivors were both bet on option 0, so each bet counts as won exactly when the
  // outcome is 0.
  for (const kind of [BetKind.Winner, BetKind.Survivors])
    expect(data.betData.getPlayer(3, kind)?.isSettle === 1).toBe(data.outcomeOf(3, kind) === 0);
  // The town has clapped for all of them already.
  expect(textsOnScreen()).not.toContain("0次掌声");
  await tapThrough("鼓掌");
  expect(VQGongFuCtrl.inst.data.myNuveUsers).toHaveLength(1);
  const due = () => VQReddotManager.ins.getReddotCount(VQReddotConst.playGongFuReward);
  // Two rewards wait, for taking part and for the town; each claim must lower the count by one.
  // The reward panel is closed so the next tap reaches the page.
  for (let left = 2; left > 0; left--) {
    expect(due()).toBe(left);
    await tapThrough("领取");
    FGUIManager.ins.closePanel(UINameConst.VQGetRewardView.uiName);
  }
  expect(due()).toBe(0);
  const { myJoinRewardState, mySvrRewardState } = VQGongFuCtrl.inst.data;
  expect([myJoinRewardState, mySvrRewardState]).toEqual([1, 1]);

  await tapThrough("战报");
  const detail = await opened(UINameConst.VQGongFuDetailView);
  // The list mixes several kinds of rows, so the field is looked for before its visibility is
  // read.
  const replay = await until(() =>
    detail.ui.m_records.cells.find((cell) => "m_playback" in cell && cell.m_playback.visible),
  );
  if ("m_playback" in replay) tap(replay.m_playback);
  await battleScreen();
  await tapThrough("退出");
  await opened(VQGongFuMainView);
  // Page 3 belongs to stage 4: coming back from the replay leads to the stage he left.
  expect(VQGongFuMainCtrl.ins.currentPageIndex).toBe(3);
  // For the next duel he need not look for the list again.
  expect([FGUIManager.ins.topPageName, detail.destroyed]).toEqual([detail.uiInfo?.uiName, false]);

  // Sunday's night belongs to the week.
  await goTo(MONDAY + 7 * DAY - 3 * HOUR);
  const { server: next, player } = await restartServer(running);
  // One flag for each division, read after the restart, so the end of the fights must have been
  // stored.
  expect(storedWeek(next).isOver).toEqual([1, 1, 1]);
  await until(() => sessions().length > 0);
  expectSameStock(player);
  const mails = (from: number, to: number) =>
    DC.selfVo.mailData.mailArr.filter(({ mailCfgId }) => mailCfgId >= from && mailCfgId <= to);
  // Of the week before, which was over before he looked.
  expect(mails(4000, 4002)).toHaveLength(2);
  // A minute into the next tournament, what was left unclaimed must have been mailed.
  await moveClock(next, MONDAY + 7 * DAY + 60 - next.now);
  expect(mails(4003, 4004)).not.toEqual([]);
  // What he has claimed is not sent again.
  expect(mails(4000, 4002)).toHaveLength(2);
});

// The rewards wait for the end of all three evenings, hence none after the first and two after the
// last.
test.each([
  { when: "the first evening", division: 3, rewards: 0 },
  { when: "all evenings", division: 1, rewards: 2 },
])("a phone that was out of reach over $when shows what was fought", async (row) => {
  const { server, network } = await startFighter(ready);
  await moveClock(server, fightStart(MONDAY, 3) - HOUR - server.now);
  // The lists have to arrive before the line is cut, so that the fights are what the phone misses.
  await until(() => VQGongFuCtrl.inst.userListReady);
  // The network goes down before the cut, or the client could reconnect at once.
  network.isUp = false;
  network.cut();
  await moveClock(server, fightStart(MONDAY, row.division) + 3 * HOUR - server.now);
  network.isUp = true;
  const { data } = VQGongFuCtrl.inst;
  await until(() => data.dayGameEnd[row.division - 1] === 1);
  await until(() => data.fightRecord?.sessionsOf(row.division).length);
  const due = () => VQReddotManager.ins.getReddotCount(VQReddotConst.playGongFuReward);
  await until(() => due() === row.rewards);
});

// The level is raised on Sunday at five, after the fights, so he comes to a finished tournament he
// did not follow.
test("who may take part from Sunday on reads who has won once all is fought, and claims it then", async () => {
  await startFighter({
    ...{ ...ready, cLv: 11 },
    prepare(player, server) {
      server.moveClock(MONDAY + 6 * DAY - server.now);
      player.data.cLv = 15;
    },
  });
  JumpView.jump(GROUND);
  await opened(VQGongFuMainView);
  await play(1500);
  const { data } = VQGongFuCtrl.inst;
  // Just the texts that give away a result or offer a reward are kept, by how they begin.
  const told = () => textsOnScreen().filter((text) => /^(灯亮|管夜宵|领取|已领取)/.test(text));
  // The record is already there while isEnd is false, and in that state the page must not tell the
  // outcome.
  expect([data.fightRecord!.fightRecord.size > 0, data.isEnd, told()]).toEqual([true, false, []]);
  await until(() => told().length === 5);
  expect([data.isEnd, told()]).toEqual([true, expect.arrayContaining(["领取", "灯亮了"])]);
});

test("each town is the stronger one in some weeks", async () => {
  const { server } = await startFighter(ready);
  const powerOf = (list: { combatPower: number }[]) =>
    list.reduce((sum, { combatPower }) => sum + combatPower, 0);
  const isAhead = Array.from({ length: 12 }, (_, week) => {
    // The draw is computed for twelve weeks in a row from the week's start alone, without moving
    // the clock.
    const { entrants } = drawSides(server, MONDAY + week * 7 * DAY);
    return powerOf(entrants[1].blueList) > powerOf(entrants[1].redList);
  });
  // A set of size 2 means true and false both occurred.
  expect(new Set(isAhead).size).toBe(2);
});

test("what is fought while the line is down is there after the reconnection", async () => {
  const { server, network } = await startFighter(ready);
  await moveClock(server, fightStart(MONDAY, 3) + 70 - server.now);
  const sessions = () => VQGongFuCtrl.inst.data.fightRecord?.sessionsOf(3).length ?? 0;
  await until(() => sessions() === 2);
  // The clock has jumped over all evenings of the week before.
  expect(VQGongFuCtrl.inst.data.stageId).toBe(3);
  // The second time the lists are on their way.
  for (let cuts = 0; cuts < 2; cuts++) {
    network.cut();
    await play();
    // Sampled every 50 milliseconds, so a list that was emptied for a moment during the
    // reconnection would be noticed.
    while (GameSocketManager.ins.isReconnecting) {
      await play(50);
      expect(sessions()).toBeGreaterThanOrEqual(2);
    }
  }
  await moveClock(server, 180);
  await until(() => sessions() === (storedWeek(server).bouts[3]?.length ?? 0));
  // 250 seconds after the start, matches have begun at 0, 60, 120, 180 and 240, which makes five.
  expect(sessions()).toBeGreaterThan(4);
});

// Two days and 15 hours after Monday at five is Wednesday at 20, where stage 1 turns into 2; the
// second before still belongs to 1. The first row shows that isEnd has no effect before the fights
// begin.
test.each([
  { at: 0, isEnd: true, stage: 1 },
  { at: 2 * DAY + 15 * HOUR - 1, isEnd: false, stage: 1 },
  { at: 2 * DAY + 15 * HOUR, isEnd: false, stage: 2 },
  { at: 3 * DAY + 16 * HOUR, isEnd: false, stage: 3 },
  { at: 5 * DAY + 16 * HOUR, isEnd: true, stage: 4 }, // over before its time
  { at: 5 * DAY + 17 * HOUR, isEnd: false, stage: 4 },
  { at: 7 * DAY - 1, isEnd: true, stage: 4 },
])("$at s after Monday's opening it is stage $stage", ({ at, isEnd, stage }) => {
  const [now, end] = stageAt(MONDAY + at, isEnd);
  expect(now).toBe(stage);
  // The end lies ahead even in the week's last second, so a countdown to it stays positive.
  expect(end).toBeGreaterThan(MONDAY + at);
});

test("the screens go over to the fights ten minutes early; the real stage does not", async () => {
  const { server } = await startFighter(ready);
  const end = fightStart(MONDAY, 3);
  await moveClock(server, end - 700 - server.now);
  const { data } = VQGongFuCtrl.inst;
  expect([data.stageId, data.realStageId, data.endTime]).toEqual([2, 2, end]);
  // 700 seconds less 101.5 leaves 598.5, just under ten minutes. The shown stage changes there,
  // while realStageId and endTime stay.
  clock.step(101_500);
  await play();
  expect([data.stageId, data.realStageId, data.endTime]).toEqual([3, 2, end]);
  JumpView.jump(GROUND);
  await opened(VQGongFuMainView);
  expect(textsOnScreen()).toContain("街灯区");
});

// The marks are the indices of m_c1, m_c2 and m_isWin. Status 1 is a beaten fighter, whose three
// fights leave no streak; protect makes one of two fights count as surviving, as five fights do.
test.each([
  { fightStatus: 2, fightNum: 1, marks: [1, 0, 1] },
  { fightStatus: 2, fightNum: 3, marks: [2, 0, 1] },
  { fightStatus: 1, fightNum: 3, marks: [0, 0, 0] },
  { fightStatus: 2, fightNum: 5, marks: [2, 1, 1] },
  { fightStatus: 2, fightNum: 2, protect: true, marks: [2, 1, 1] },
])("marks of $fightNum fights, status $fightStatus", ({ marks, ...state }) => {
  // Starting from -1 shows up an index that showMarks failed to set.
  const page = () => ({ selectedIndex: -1 });
  const cell = { m_c1: page(), m_c2: page(), m_c3: page(), m_isWin: page(), m_win_num: {} };
  showMarks(cell as never, Object.assign(new GFUserFightState(), state), true, false);
  expect([cell.m_c1, cell.m_c2, cell.m_isWin].map((one) => one.selectedIndex)).toEqual(marks);
});

test("times and counts read as they should", () => {
  // Exactly one hour still reads in minutes and seconds; one second more changes to hours.
  expect([86_401, 3601, 3600, 0].map(stageTimeText)).toEqual([
    "1天0小时",
    "01小时00分钟",
    "60:00",
    "00:00",
  ]);
  // A count on the upper bound stays in its option, so 5 gives 0 and 6 gives 1. High counts such
  // as 40 end in the last option, index 3.
  expect([1, 5, 6, 16, 40].map(survivorOption)).toEqual([0, 0, 1, 3, 3]);
});
