/*
 * Plays the stone hall through a started client and server: a stone goes on sale at a sinking
 * price, is bought or passed over, takes guesses, is cut sign by sign and pays out by mail. Most
 * steps tap what is on the screen, move the server's clock and then wait until the client's own
 * data shows the new stage. A rival speaks to the same server by bare commands, so refusals can be
 * read directly. The order within a test matters, as each step starts from the time and stage the
 * last one left. The tables at the end check the calendar rules without a hall.
 */
import { expect, test } from "vitest";
import { tap, tapText, textsOnScreen } from "../../../../engine";
import { freshStart, play, until } from "../../../../testing/bench";
import { ask, connectRival } from "../../../../testing/commands";
import { notices } from "../../../../testing/heard";
import { startOnMainScreen } from "../../../../testing/mainScreen";
import { moveClock, restartServer } from "../../../../testing/server";
import { opened, tapThrough } from "../../../../testing/walking";
import { eCmdType } from "../../../message/commands";
import {
  FunctionOpenType,
  GambleStoneStage as Stage,
  MailAction,
  ServerCounter,
} from "../../../message/enums";
import { MailMsg } from "../../../message/game/MailMsg";
import type { GameServer } from "../../../../server/GameServer";
import { DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, UINameConst } from "../../manager/FGUI";
import { VQGambleStoneTbl } from "../../tbl";
import { dayStart, timeOfDay, weekStart } from "../../utils/calendar";
import { ServerTime } from "../../utils/ServerTime";

import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { VQRedPacketRainMgr } from "../VQRedPacketRain/VQRedPacketRainMgr";
import { Guess, isRight, pavilionStone } from "./rules";
import { auctionOn, gamblingOn } from "./rules/openings";
import { VQGambleStoneData } from "./VQGambleStoneData";

const DAY = 86_400;
const RICH = { cLv: 13, shipGrade: 40, stock: { GOLD: 5000, MONEY: 90_000 } };
/**
 * These are functions, not values, so that a condition inside until reads the present state on
 * every try.
 */
const data = () => VQGambleStoneData.ins;
const stage = () => data().gsData?.stage;
const gold = () => DC.getItemCostNum("GOLD");
/** For the tasks that ask for a stone. */
const stonesCounted = () => DC.selfVo.achieveData.getType1One(ServerCounter.RawStones, 0)?.[0].val;

/** To the first day with live stones, and by the camp site into the hall. */
async function enterHall(server: GameServer, second: number) {
  // The clock is moved by a difference, so the wanted moment is worked out first and the present
  // one taken off. At 10:00 with second = 43,201, that is two days and 7,201 seconds.
  await moveClock(server, dayStart(server.now) + 2 * DAY + second - server.now);
  await tapThrough("营地", "赌石", "下一页", "下一页", "知道了");
  return opened(UINameConst.VQGambleStoneView);
}

/** What came by mail from this row of the table: an attachment waits in each. */
const mailsFrom = (row: number) =>
  DC.selfVo.mailData.mailArr.filter(({ mailCfgId }) => mailCfgId === row);

/**
 * Claims every mail of the row in one go and measures the purse before and after. A second call
 * would not find the same rise, so the worth has to be compared with the first.
 */
const goldIn = async (row: number) => {
  const before = gold();
  GSMIns.sendServer(
    MailMsg.with({ type: MailAction.Claim, mailIdArr: mailsFrom(row).map(({ mailId }) => mailId) }),
  );
  await play(300);
  return gold() - before;
};

test("a stone is snatched once, guessed at, cut across a restart, and pays its worth once", async () => {
  const game = await startOnMainScreen({ ...RICH, settings: { idleResidents: true } });
  let { server } = game;
  const { ui } = await enterHall(server, timeOfDay(12) + 1);
  await until(() => stage() === Stage.Sale);
  const before = gold();
  // The price sinks while the answer is on its way, and he asks once more.
  const told = notices();
  // Holding the line keeps the first purchase unanswered while the second is confirmed. Once it is
  // let go, the buyer must have paid one price, own one stone and have seen no notice.
  game.network.isHeld = true;
  for (let taps = 0; taps < 2; taps++) {
    tap(ui.m_btn_sale);
    await tapThrough("确定");
    await play(1500);
  }
  game.network.isHeld = false;
  await until(() => stage() === Stage.Wait);
  await play();
  expect(told).toEqual([]);
  const { stoneId, buyNum } = data().gsData!;
  expect(before - gold()).toBe(buyNum);
  expect(stonesCounted()).toBe(1);

  const rival = connectRival(server, { account: "柳青", ...RICH });
  expect(rival.ask(eCmdType.gambleStone2, [999], [stoneId]).refusal).not.toBe(0);
  // A guess stands once given: the same player's second one is refused, even though it names the
  // other outcome.
  expect(rival.ask(eCmdType.gambleStone3, [Guess.Gain], [stoneId]).refusal).toBe(0);
  expect(rival.ask(eCmdType.gambleStone3, [Guess.Loss], [stoneId]).refusal).not.toBe(0);
  await tapThrough("会亏");
  await until(() => data().guessArr.length === 1);

  // The restart yields another server object, and the clock moves below must go to that one. The
  // stone has to come through with its stage intact.
  ({ server } = await restartServer(game));
  await moveClock(server, 20);
  await until(() => stage() === Stage.Process);
  await tapThrough("敲一下");
  await until(() => data().gsData!.signs.length === 1);
  // While the stone is being cut the client gets zeros for the outcome, so nothing on this side
  // can give the worth away before the Show stage.
  expect([data().gsData!.gjId, data().gsData!.jiazhi]).toEqual([0, 0]);
  await play(400);
  // This strike comes too early on purpose. whyNoKnock refuses until two seconds into the current
  // sign: with stonetime 10 and eT 110 the sign began at 100, and a strike counts from 102. The
  // three seconds played afterwards clear that limit.
  tap(ui.m_btn_start);
  await until("慢点敲，大家还没看清");
  await play(3000);
  tap(ui.m_btn_start);
  await until(() => data().gsData!.signs.length === 2);
  // Whoever comes in the midst of it hears the last word, too.
  const said = ui.m_words.text;
  FGUIManager.ins.closePanel(UINameConst.VQGambleStoneView.uiName);
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGambleStoneView);
  const again = await opened(UINameConst.VQGambleStoneView);
  // Two blank texts would also be equal, so the second entry demands at least one character.
  expect([again.ui.m_words.text, said]).toEqual([said, expect.stringMatching(/./)]);
  await moveClock(server, 70);
  await until(() => stage() === Stage.Show);
  const { jiazhi } = data().gsData!;
  expect(data().resultArr).toMatchObject([{ stoneId, jiazhi, username: DC.selfVo.username }]);
  expect(mailsFrom(3700)).toHaveLength(1);
  expect(await goldIn(3700)).toBe(jiazhi);

  const [guess] = data().guessArr;
  // He guessed a loss, and isGain counts breaking even as a gain. Paid 100 and worth 80, the guess
  // is right; worth exactly 100, it is wrong. The guess is read only now because isRight is false
  // for any stage before Show.
  expect(isRight(guess)).toBe(jiazhi < buyNum);
  await moveClock(server, DAY);
  await moveClock(server, DAY);
  // Number turns the outcome into the count of mails: one for a right guess, none for a wrong one.
  expect(mailsFrom(3702)).toHaveLength(Number(jiazhi < buyNum));
});

test("an unwanted stone sinks in price and goes; another player takes the next one before all eyes", async () => {
  const { server } = await startOnMainScreen({ ...RICH, settings: { idleResidents: true } });
  const { ui } = await enterHall(server, timeOfDay(12) + 1);
  await until(() => stage() === Stage.Sale);
  const first = data().gsData!;
  const price = Number(ui.m_value.text);
  const praise = VQGambleStoneTbl.getCfg(first.gsId)!.dialog;
  const praises = () => textsOnScreen().filter((text) => praise.includes(text));
  await until(() => praises().length > 0);
  const { sT } = first;
  first.sT = ServerTime.serverTime + 2; // as where this clock is behind
  await play(1100);
  expect(praises()).toHaveLength(1);
  // The true start is put back before the clock moves, since the sinking price is counted from it.
  // A start in the future would give no steps at all, as priceAt holds them at 0 or more.
  first.sT = sT;
  await moveClock(server, 30);
  await play(1100);
  const sunk = Number(ui.m_value.text);
  expect(sunk).toBeLessThan(price);
  // The number sent is what the buyer agreed to pay. Below the asking price it is refused, while a
  // generous 999 goes through further down.
  expect((await ask(eCmdType.gambleStone2, [sunk - 20], [first.stoneId])).refusal).not.toBe(0);
  // With the 30 seconds above this makes 61 since the sale began, enough for an unsold stone to be
  // withdrawn.
  await moveClock(server, 31);
  await until(() => !data().gsData);
  await until("歇一歇，去淘宝阁看看");
  await moveClock(server, 31);
  await until(() => stage() === Stage.Sale);
  expect(textsOnScreen()).toContain("歇一歇，去淘宝阁看看"); // until the curtain is shut
  const { stoneId } = data().gsData!;
  // Only the last part of the id counts the stones of a day, so an id ending in "-0" is followed
  // by the same one ending in "-1".
  expect(stoneId).toBe(first.stoneId.replace(/0$/, "1"));
  await until("开拍");
  const card = await opened(UINameConst.VQGambleStoneTransitionView);
  // The stone itself lies on the table, and no second one on top of it.
  expect([ui.m_icon.url, card.ui.m_light.visible]).toEqual([expect.stringMatching(/./), false]);
  const rival = connectRival(server, { account: "柳青", ...RICH });
  rival.player.data.nickname = "柳青青";
  tap(ui.m_btn_sale);
  const question = await opened(UINameConst.TipsSelectView);
  // The wording is kept from the moment of opening. When the shown text differs from it, the
  // question has followed the sinking price, and it must do so without climbing over the window
  // opened on top of it.
  const { context } = question.data;
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQTeamInviteListView, { destroyOther: false });
  await until(() => question.ui.m_words.m_content.text !== context);
  expect(FGUIManager.ins.topPageName).toBe(UINameConst.VQTeamInviteListView.uiName);
  FGUIManager.ins.closePanel(UINameConst.VQTeamInviteListView.uiName);
  expect(rival.ask(eCmdType.gambleStone2, [999], [stoneId]).refusal).toBe(0);
  await until("柳青青");
  // The question is about a stone that is now someone else's, so it has to go by itself.
  expect(question.destroyed).toBe(true);
  tap(ui.m_btn_loss);
  expect(rival.ask(eCmdType.gambleStone3, [Guess.Gain], [stoneId]).refusal).toBe(0);
  await moveClock(server, 20);
  await moveClock(server, 90);
  await until(() => stage() === Stage.Show);
  await moveClock(server, 20);
  await until("收场");
  FGUIManager.ins.closePanel(UINameConst.VQGambleStoneView.uiName);
  expect(textsOnScreen()).not.toContain("收场");
  // Both players ask for the same thing, one after the other, and the accepted requests are
  // counted. The result [1, 0] means that one of the two is served in the first round and nobody
  // in the second.
  const claims = async () => {
    const own = await ask(eCmdType.gambleStone6, [], [stoneId]);
    const other = rival.ask(eCmdType.gambleStone6, [], [stoneId]);
    return [own, other].filter(({ refusal }) => refusal === 0).length;
  };
  expect([await claims(), await claims()]).toEqual([1, 0]);
  await moveClock(server, 3600);
  await until(() => !data().gsData);
});

test("the entrance calls for a guess only while one is taken, also for who is not in the hall", async () => {
  const { server } = await startOnMainScreen({ ...RICH, settings: { idleResidents: true } });
  await moveClock(server, dayStart(server.now) + 2 * DAY + timeOfDay(12) + 1 - server.now);
  const calls = () => VQReddotManager.ins.getReddotCount(VQReddotConst.gambleStoneGuess);
  const rival = connectRival(server, { account: "柳青", ...RICH });
  rival.ask(eCmdType.gambleStone2, [999], [data().gsData!.stoneId]);
  await until(() => stage() === Stage.Wait);
  expect(calls()).toBe(1);
  const { pendstronetime, stonetime, guessclose } = data().settingCfg!;
  // Passes the wait and then the time of guessclose signs. With a wait of 20, 10 per sign and
  // guessclose 3, that is 50 seconds. takesGuesses turns false once that many signs lie open,
  // though the stage is still Process.
  await moveClock(server, pendstronetime + stonetime * guessclose);
  expect([stage(), calls()]).toEqual([Stage.Process, 0]);
});

test("the pavilion sells one stone a day, and pays for it also when nobody finishes it", async () => {
  const game = await startOnMainScreen({ ...RICH, settings: { idleResidents: true } });
  const { ui } = await enterHall(game.server, timeOfDay(9));
  tap(ui.m_btn_rules);
  const rules = await opened(UINameConst.TipsSelectView);
  expect(rules.ui.m_context_next.text).toMatch(/中午十二点[^]*淘宝阁/);
  await tapThrough("确定");
  const before = gold();
  tap(ui.m_btn_tao);
  await tapThrough("确定");
  await until("？"); // nobody knows yet what it is worth
  await tapThrough("敲一下", "敲一下");
  expect(before - gold()).toBe(30);
  expect(stonesCounted()).toBe(1);
  // The stone is kept as a JSON string and parsed on each call, so a result held from earlier
  // would not show later cuts.
  const stone = () => pavilionStone(VQRedPacketRainMgr.ins.getTaoBaoGeData()!.one)!;
  expect(stone().count).toBe(2);
  // The answer to the third is lost with the line.
  const view = await opened(UINameConst.VQGambleStoneOperateView2);
  const signsShown = () =>
    view.ui.m_stage.m_signs.cells.filter(({ m_kind }) => m_kind.selectedPage !== "none").length;
  tapText("敲一下");
  const [packet] = Object.values(game.player.data.rprData.rpDic);
  // The line is cut only after the server has counted the third strike. Cut sooner, the strike
  // itself could be lost instead of its answer.
  await until(() => pavilionStone(packet)?.count === 3);
  game.network.cut();
  await until(() => stone().count === 3);
  await play(600);
  // The sign whose answer was lost must appear after all, and once: three cells are filled, not
  // two or four.
  expect(signsShown()).toBe(3);
  const lastWords = view.ui.m_words.text;
  FGUIManager.ins.closePanel(UINameConst.VQGambleStoneOperateView2.uiName);
  tap(ui.m_btn_tao);
  await until("只能购买一块");
  // It still lies half cut on the bench.
  const bench = await opened(UINameConst.VQGambleStoneOperateView2);
  expect(bench.ui.m_words.text).toBe(lastWords);

  const { server } = await restartServer(game);
  await moveClock(server, 700);
  await moveClock(server, 700);
  expect(mailsFrom(3701)).toHaveLength(1);
  // The last entry of jiazhiArr is what the finished stone pays.
  expect(await goldIn(3701)).toBe(stone().jiazhiArr.at(-1));
  await moveClock(server, DAY);
  await until(() => !VQRedPacketRainMgr.ins.getTaoBaoGeData()?.receive);
});

test.each([
  { way: "m_btn_appraise", view: UINameConst.VQAppraisalView },
  { way: "m_btn_guess", view: UINameConst.VQGambleStoneGuessView },
] as const)("the hall brings up nothing over $view.uiName", async ({ way, view }) => {
  const { server } = await startOnMainScreen({ ...RICH, settings: { idleResidents: true } });
  const { ui } = await enterHall(server, timeOfDay(12) - 20);
  tap(ui.m_btn_tao);
  await tapThrough("确定", "敲一下");
  FGUIManager.ins.closePanel(UINameConst.VQGambleStoneOperateView2.uiName);
  tap(ui[way]);
  await until(() => FGUIManager.ins.topPageName === view.uiName);
  await play(600);
  const { pageNameOrderList: windows } = FGUIManager.ins;
  const opens: string[] = [];
  // Listening starts only now, so the windows opened above are not counted. From here on a sale
  // begins, runs out unsold and ends, and none of it may open a window.
  E.ins.on(EventName.UI_OPENED, opens, (name) => opens.push(name));
  await until(() => stage() === Stage.Sale);
  await play(2000);
  await moveClock(server, 61);
  await until(() => !data().gsData);
  await play(2000);
  expect([opens, FGUIManager.ins.pageNameOrderList]).toEqual([[], windows]);
});

test("whoever is let in hears of the day's stones at once, and the crowd comes in with its room", async () => {
  const { server, player } = await startOnMainScreen({ cLv: 11, shipGrade: 30 });
  await moveClock(server, 2 * DAY);
  expect(data().setting).toBeUndefined();
  // The level is raised on the server's side, and the event then tells the client that the
  // function is open. Until then the client holds no settings, although the day has live stones.
  player.data.cLv = 12;
  E.ins.event(EventName.FUNCTION_OPEN, FunctionOpenType.GambleStone);
  await until(() => data().setting);

  const { VQGambleStoneView, VQGambleStoneBarrageView } = UINameConst;
  // Both windows are loaded beforehand, so that loading does not use up the short time in which
  // the animation is measured.
  await FGUIManager.ins.preload(VQGambleStoneView);
  await FGUIManager.ins.preload(VQGambleStoneBarrageView);
  const { Scale: showAni } = enumWindowAniType;
  FGUIManager.ins.createOrOpenPanel2(VQGambleStoneView, { showAni });
  // Short enough to catch the window while it is still growing. Once the scale has reached 1, the
  // comparison of the two would prove nothing.
  await play(100);
  const sizeOf = (uiName: string) => FGUIManager.ins.getPanel(uiName)!.winShell!.scale;
  expect(sizeOf(VQGambleStoneView.uiName)).not.toBe(1);
  expect(sizeOf(VQGambleStoneBarrageView.uiName)).toBeCloseTo(sizeOf(VQGambleStoneView.uiName));
});

test("a stone bought shortly before midnight is not the next day's, and leaves the way to the auction free", async () => {
  const { server } = await startOnMainScreen({ ...RICH, settings: { idleResidents: true } });
  // This is 200 seconds before midnight, so the move of 700 ends about 500 seconds into the next
  // day. There the pavilion must count the day's stone as not yet bought.
  const { ui } = await enterHall(server, timeOfDay(23) + 3400);
  const buy = async () => {
    tap(ui.m_btn_tao);
    await tapThrough("确定", "敲一下");
    FGUIManager.ins.closePanel(UINameConst.VQGambleStoneOperateView2.uiName);
  };
  await buy();
  await moveClock(server, 700);
  await until(() => !VQRedPacketRainMgr.ins.getTaoBaoGeData()?.receive);
  await moveClock(server, 2 * DAY - 900); // the last evening of live stones, before the auctions
  await buy();
  // About 400 seconds before midnight plus 595 lands some 195 seconds into the new day. The way to
  // the auction is not offered yet, but has to appear without another move of the clock.
  await moveClock(server, 595);
  expect(textsOnScreen()).not.toContain("去看拍卖");
  await until("去看拍卖");
});

// An opening that starts this very second is no longer the next one: at 43,200 the count runs to
// 72,000, which is 28,800 away. At 72,000 none is left that day, so the index is -1 and the count
// reaches noon of the following day: 14,400 to midnight and 43,200 after it.
test.each([
  { second: 43_199, countDown: 1, index: 0 },
  { second: 43_200, countDown: 28_800, index: 1 },
  { second: 72_000, countDown: 57_600, index: -1 },
])("at second $second the next opening is $countDown seconds away", ({ second, ...clock }) => {
  freshStart();
  const stones = new VQGambleStoneData();
  stones.setDay({ crossServer: false, setId: 1 });
  ServerTime.resetServerTime(dayStart(1_700_000_000) + DAY + second);
  stones._update();
  expect({ countDown: stones._countDown, index: stones._index }).toEqual(clock);
});

// Days are counted from 1, so day 12 begins 11 days after the Monday. Up to the last day named in
// the opening plan the set is found by day number, afterwards by weekday. A day missing from its
// list gives index -1, hence no set and undefined.
test.each([
  { day: 2, gamble: undefined, auction: undefined },
  { day: 3, gamble: 1, auction: undefined },
  { day: 7, gamble: undefined, auction: 1 },
  { day: 12, gamble: 2, auction: undefined }, // the second Friday
  { day: 13, gamble: undefined, auction: 1 },
])("day $day of a server opened on a Monday has set $gamble live, $auction at auction", (row) => {
  const monday = weekStart(1_700_000_000);
  const time = monday + (row.day - 1) * DAY + 100;
  expect(gamblingOn(monday, time)?.setId).toBe(row.gamble);
  expect(auctionOn(monday, time)?.setId).toBe(row.auction);
});
