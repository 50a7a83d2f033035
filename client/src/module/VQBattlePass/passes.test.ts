/** The passes, each from its entrance to the stock. */
import { expect, test } from "vitest";
import { findNodes, tap, tapText, textsOnScreen } from "../../../../engine";
import { eCmdType } from "../../../message/commands";
import { enumBPType, eRankType, ServerCounter } from "../../../message/enums";
import { openOrder, settleOrder } from "../../../../server/orders";
import { count } from "../../../../server/players";
import { play, until } from "../../../../testing/bench";
import { ask, expectSameStock } from "../../../../testing/commands";
import { notices } from "../../../../testing/heard";
import { startOnMainScreen } from "../../../../testing/mainScreen";
import { tapThrough } from "../../../../testing/walking";
import { moveClock, restartServer } from "../../../../testing/server";
import type { TrackRow } from "../../../res/ui/VQPassTrack";
import { DC } from "../../manager/DataCenter";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import type { UIInfo } from "../../manager/FGUI/UIInfo";
import { SECONDS_PER_DAY } from "../../utils/calendar";
import { ServerTime } from "../../utils/ServerTime";
import { JumpView } from "../jump/JumpView";
import { VQActivityManager } from "../VQActivity/VQActivityManager";
import { hallTimeText } from "../VQActivityPass/VQExplorationBattlePassHallView";

const NIGHT_PASS = 120;
/**
 * The config id of the mail expected once a group has ended with rewards still unclaimed.
 */
const LEFT_MAIL = 5000;
/**
 * Waits until the view is the active panel and gives that panel, so a test can go on with its
 * `ui`.
 */
const opened = <V>(view: UIInfo<V>) => until(() => FGUIManager.ins.getActivePanel(view.uiName));
/** Of the track on screen. */
const trackRows = () =>
  findNodes((node) => node.name === "list" && node.isShowing)
    .map((list) => (list as unknown as { cells: TrackRow[] }).cells)
    .find(([row]) => row?.m_free);
/**
 * Looked up anew at each call, so that a wait sees the next group once it has taken the first
 * place.
 */
const loginPass = () => DC.selfVo.bpData.getBPByType(enumBPType.loginDay)![0];

test("the pass of the days: from the camp site to both tracks, and then its next group", async () => {
  const game = await startOnMainScreen();
  await tapThrough("营地", "集市", "登录令");
  const { ui } = await opened(UINameConst.VQBattlePassLoginDayView);
  // The player starts with one day come, so two more make 3, and levels 1 to 3 are reached.
  count(game.player, ServerCounter.LoginDays, 2);
  await ask(eCmdType.getRank, [eRankType.season]);
  await play(600);
  // The tap lands on the second row, yet levels 1, 2 and 3 must all be claimed by it.
  tap(ui.m_list.cells[1].m_free.cells[0]); // one tap takes all that is reached
  await until(() => loginPass().rnArr.length > 0);
  expect(loginPass().rnArr).toEqual([1, 2, 3]);
  // Closed here so that the later check for no reward view can only find a second one.
  (await opened(UINameConst.VQGetRewardView)).close();

  // The order is settled on the server side with 3000 fen, and the client has to learn of it: the
  // next wait ends only when its own record says paid.
  settleOrder(game.server, openOrder(game.player, 3531), 3000);
  await until(() => loginPass().pay === 1);
  await play(600);
  expect(FGUIManager.ins.getActivePanel(UINameConst.VQGetRewardView.uiName)).toBeUndefined(); // it was one list
  tap(ui.m_list.cells[0].m_paid.cells[0]);
  await until(() => loginPass().r1Arr.length > 0);
  // The paid track was bought late, and one tap must bring it level with the free one.
  expect(loginPass().r1Arr).toEqual(loginPass().rnArr);
  expectSameStock(game.player);

  const { player, server } = await restartServer(game);
  count(player, ServerCounter.LoginDays, 3); // what they bring he leaves
  // Scrolled far down on purpose: only then does a position of 0 further below prove that the list
  // went back to its top.
  ui.m_list.scrollToView(29);
  // The clock goes on by 30 days in two moves, first 1 and then 29, which takes the pass into
  // group 2.
  for (const days of [1, 29]) await moveClock(server, days * SECONDS_PER_DAY);
  await until(() => loginPass().group === 2);
  await play(100);
  expect(ui.m_list.scrollPane.posY).toBe(0); // where he stands in it
  // On the server too the new group starts unpaid, with one day come and nothing claimed.
  expect(player.data.bpData.getBPByType(enumBPType.loginDay)![0]).toMatchObject({
    pay: 0,
    value: 1,
    rnArr: [],
  });
  expect(DC.selfVo.mailData.mailArr.map(({ mailCfgId }) => mailCfgId)).toContain(LEFT_MAIL);
});

test("each level tells what it takes, and is reached by just that", async () => {
  const { player } = await startOnMainScreen();
  JumpView.openNamed("VQBattlePassTanBaoView");
  const { ui } = await opened(UINameConst.VQBattlePassTanBaoView);
  const isDue = () => ui.m_list.cells[0].m_due.selectedIndex === 1;
  // The row's own text gives the threshold: a row that reads 40步 gives 40, and the server is then
  // set to 39.
  const steps = /^(\d+)步$/.exec(ui.m_list.cells[0].m_need.title);
  count(player, ServerCounter.Explorations, Number(steps![1]) - 1);
  await ask(eCmdType.getRank, [eRankType.season]);
  expect(isDue()).toBe(false);
  // The one step still wanting. passState compares with >=, so exactly the threshold is enough.
  count(player, ServerCounter.Explorations);
  await ask(eCmdType.getRank, [eRankType.season]);
  await until(isDue);
});

test("who buys a track of days late is told how far it can still take him", async () => {
  const { server, player } = await startOnMainScreen({ serverDay: 38 });
  // With 2.5 days left, reachableDays gives 1 + (ceil(2.5) - 1) = 3, the level that the offer must
  // name.
  loginPass().eT = ServerTime.serverTime + 2.5 * SECONDS_PER_DAY;
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQBattlePassBuyView, {
    args: enumBPType.loginDay,
  });
  await until(() => textsOnScreen().some((text) => text.endsWith("到结束最多走到3级")));
  const offer = await opened(UINameConst.VQBattlePassBuyView);
  // The offer has to outlast an order for another product and close only with its own. The check
  // at the start of each round therefore also covers the order settled in the round before.
  for (const [product, fen] of [
    [3502, 1200], // something else, which comes only now
    [3531, 3000],
  ]) {
    expect(offer.destroyed).toBe(false);
    settleOrder(server, openOrder(player, product), fen);
    await play(600);
  }
  expect(offer.destroyed).toBe(true);
  FGUIManager.ins.closePanel(UINameConst.VQGetRewardView.uiName);
  // The season counts until its 41st day.
  JumpView.openNamed("VQSeasonFundView");
  // On day 38 the days 38, 39, 40 and 41 can still count, which makes the 4 in the question.
  await tapThrough("30元解锁");
  await until("到赛季结束，最多来满4天，再往后的奖励领不到。还买吗？");
});

test("the pass of a land: its way in stands with the bosses, and one tap takes all", async () => {
  const { player } = await startOnMainScreen();
  JumpView.openNamed("VQMainBossSelectView");
  await until("大陆路引");
  await play(900);
  tapText("大陆路引");
  const { ui } = await opened(UINameConst.VQMainPassView);
  await play(900);
  // Counted before the tap, since claiming clears the mark. The number claimed is compared with it
  // below.
  const due = ui.m_list.cells.filter((row) => row.m_due.selectedIndex === 1).length;
  expect(due).toBeGreaterThan(0);
  tapText("领取");
  // Pass types of lands start at 301: the land at index 0 has 301, the one at index 1 has 302.
  const type = 300 + ui.m_list_land.selectedIndex + 1;
  await until(() => DC.selfVo.bpData.getFGByType(type)?.[0].rnArr.length === due);
  (await opened(UINameConst.VQGetRewardView)).close();
  await play(600);
  expect(FGUIManager.ins.getActivePanel(UINameConst.VQGetRewardView.uiName)).toBeUndefined();
  expectSameStock(player);

  // Each land opens where the player stands in it.
  const own = ui.m_list_land.selectedIndex;
  // Number(own === 0) picks the other of the first two lands: 1 when the player stands in land 0,
  // else 0. The other must open at the top, his own further down.
  const begins = [Number(own === 0), own].map((land) => {
    tap(ui.m_list_land.cellAt(land)!);
    return ui.m_list.scrollPane.posY > 0;
  });
  expect(begins).toEqual([false, true]);

  // The way in goes on to the land that still calls.
  FGUIManager.ins.closePanel(UINameConst.VQMainPassView.uiName);
  await play(600);
  tapText("大陆路引");
  const next = await opened(UINameConst.VQMainPassView);
  // His own land has just been claimed empty, so the entrance must now choose the other one.
  expect(next.ui.m_list_land.selectedIndex).toBe(Number(own === 0));
});

test("the night pass rises with its tasks, and by levels that are bought", async () => {
  const { player } = await startOnMainScreen({ serverDay: 51, stock: { GOLD: 500 } });
  await until(() => VQActivityManager.ins.getHall(NIGHT_PASS));
  count(player, ServerCounter.Explorations, 60);
  await ask(eCmdType.getRank, [eRankType.season]);
  VQActivityManager.ins.openActivity(NIGHT_PASS);
  const hall = await opened(UINameConst.VQExplorationBattlePassHallView);
  await play(900);
  // This object is held for the whole test, so the waits below rely on its allCount being updated
  // in place.
  const { activityData } = VQActivityManager.ins.getNodeByCfgId(3656)!;
  hall.ui.m_page.selectedIndex = 1;
  await until("探宝40步");
  await play(900);
  tapText("领取");
  await until(() => activityData.allCount === 20);

  const { VQExplorationBattlePassLevelPurchaseView: popup } = UINameConst;
  const args = VQActivityManager.ins.getNodeByCfgId(3656);
  FGUIManager.ins.createOrOpenPanel2(popup, { args });
  const { ui } = await opened(popup);
  await play(600);
  // The choice starts at one level, so one tap makes it two. Points go from 20 to 120 and GOLD
  // from 500 to 420: 50 points and 40 GOLD a level.
  tap(ui.m_btn_more);
  tap(ui.m_btn_buy);
  await until(() => activityData.allCount === 120);
  expect(DC.getItemCostNum("GOLD")).toBe(420);
  expectSameStock(player);

  hall.ui.m_page.selectedIndex = 0;
  const rows = await until(() => trackRows());
  await play(900);
  // Listening starts before the taps, so that a notice caused by either of them is caught.
  const told = notices();
  // By the second tap its reward is already asked for, and that must pass without a notice.
  for (const { m_free } of rows.slice(0, 2)) tap(m_free.cells[0]); // the first takes both
  await opened(UINameConst.VQGetRewardView);
  await play(600);
  expect(told).toEqual([]);
});

// Only the two largest units are told: 90061 s is 1 day, 1 hour, 1 minute and 1 second, but reads
// 1天1小时. Minutes with seconds are padded to two digits, hours with minutes are not.
test.each([
  { seconds: 90_061, text: "1天1小时" },
  { seconds: 3_725, text: "1小时2分" },
  { seconds: 3_599, text: "59分59秒" },
  { seconds: 61, text: "01分01秒" },
])("$seconds s of the hall's countdown", ({ seconds, text }) => {
  expect(hallTimeText(seconds)).toBe(text);
});
