/*
 * Plays the activities through the real client screens against a test server. Most tests start on
 * the main screen at a chosen server day, tap or open their way to a page, then move the clock,
 * cut the line or send server messages and look at what the player reads. Listeners such as
 * `notices()` and `heard()` are set up before the step whose outcome they record, since the checks
 * read what they have gathered. The two tables at the end check text functions alone and start no
 * game.
 */
import { expect, test, vi } from "vitest";
import { tap, textsOnScreen } from "../../../../engine";
import type { Player } from "../../../../server/Player";
import { setCustomData } from "../../../../server/players";
import { play, until } from "../../../../testing/bench";
import { expectSameStock } from "../../../../testing/commands";
import { heard, notices } from "../../../../testing/heard";
import { startOnMainScreen } from "../../../../testing/mainScreen";
import { moveClock, restartServer } from "../../../../testing/server";
import { opened, tapThrough } from "../../../../testing/walking";
import { isBack } from "../../../../testing/windows";
import { CustomIndexEm, CustomKey, PopupType } from "../../../message/enums";
import { Activity1Data, AddActivityGS2C, DelActivityGS2C } from "../../../message/game/ActivityMsg";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { SECONDS_PER_DAY } from "../../utils/calendar";
import type { VQActivityKaiFuQingDian2026View2 } from "../VQFestival/VQActivityKaiFuQingDian2026View2";
import { ActivityChange } from "./ActivityChange";
import { remainTime } from "./page/remainTime";
import { groupsText } from "./page/RankPage";
import { toldKeys } from "../popup/ledger";
import { VQActivityManager } from "./VQActivityManager";

test("from the menu to a reward, once, while its card waits in the middle; it stays claimed, and the day's end closes the page gently", async () => {
  const game = await startOnMainScreen({ serverDay: 1 });
  await tapThrough("菜单");
  await tapThrough("活动");
  await opened(UINameConst.VQActivityEntranceView);
  await tapThrough("开服庆典", "七日登录");
  const page = await opened(UINameConst.VQActivityXinChun2026LoginView);
  const { uiName: street } = UINameConst.VQActivityKaiFuQingDian2026View2;
  const { m_dots: cards } =
    FGUIManager.ins.getActivePanel<VQActivityKaiFuQingDian2026View2>(street)!.ui;
  const card = cards.value;
  // Five seconds pass while the login page lies open; the street's cards must stay where they were
  // for that whole time.
  await play(5000);
  expect(cards.value).toBe(card);
  // Read before the taps, so that the check below measures the gain and not the starting stock.
  const gold = DC.getItemCostNum("GOLD");
  tap(page.ui.m_item0);
  // The second tap follows at once, before an answer is awaited. Only one claim may count: the
  // gold rises by 5, not by 10.
  tap(page.ui.m_item0);
  await until("恭喜获得");
  await play(600);
  expect(DC.getItemCostNum("GOLD")).toBe(gold + 5);
  expectSameStock(game.player);

  const { server } = await restartServer(game);
  // Looked up only after the restart, so the status comes from what the server has kept and not
  // from the old session's node.
  const node = VQActivityManager.ins.getNodeByCfgId(3630)!;
  expect(node.activityData.children[0].status).toBe(4);
  const texts = notices();
  await moveClock(server, 7 * SECONDS_PER_DAY);
  const { uiName } = UINameConst.VQActivityXinChun2026LoginView;
  // The page has to go by itself once its seven days are over; the notice and the missing tab are
  // checked only after that.
  await until(() => !FGUIManager.ins.getActivePanel(uiName));
  expect(texts).toContain("活动已结束");
  expect(textsOnScreen()).not.toContain("七日登录");
});

test("who comes back after the end of what his hall shows reads that it has ended", async () => {
  const game = await startOnMainScreen({ serverDay: 1 });
  VQActivityManager.ins.openActivity(104);
  const hall = await opened(UINameConst.VQActivityHallView2);
  const texts = notices();
  // The line is cut before the clock moves, so the activity ends while the client cannot hear of
  // it. The hall has to notice when the player is back.
  game.network.cut();
  game.server.moveClock(8 * SECONDS_PER_DAY);
  await until(() => isBack(game) && texts.includes("活动已结束"));
  expect(hall.destroyed).toBe(true);
});

test("a draw pays once and shows its prize when its play is over", async () => {
  const { player } = await startOnMainScreen({ serverDay: 22, stock: { 130: 5 } });
  VQActivityManager.ins.openActivity(113);
  await opened(UINameConst.VQActivityHallView2);
  await tapThrough("转一次");
  await until("恭喜获得");
  // Five in stock and one draw leave 4; a draw paid twice would leave 3.
  expect(DC.getItemCostNum(130)).toBe(4);
  expectSameStock(player);
});

test("a page is waited for; if its files do not come, that is told once, and it comes by itself when they do", async () => {
  await startOnMainScreen({ serverDay: 22 });
  const { VQActivityZhuanPanView: page } = UINameConst;
  const fetch = vi.spyOn(page as Required<typeof page>, "view");
  let fail = () => {};
  // The promise is built here, so `fail` already holds its reject when it is called below. Each
  // call of the loader gets this same promise: pending at first, which shows the loading text,
  // then rejected.
  fetch.mockReturnValue(new Promise((_, reject) => (fail = () => reject(new Error("offline")))));
  const silence = vi.spyOn(console, "error").mockReturnValue();
  const texts = notices();
  VQActivityManager.ins.openActivity(113);
  await opened(UINameConst.VQActivityHallView2);
  await until("加载中……");
  fail();
  // Twelve seconds leave room for further attempts. The exact list then demands that the failure
  // was told once, however often loading was tried.
  await play(12_000);
  expect(texts).toEqual(["没能打开，请检查网络后再试"]);
  // With the real loader back the page must appear without another tap.
  fetch.mockRestore();
  silence.mockRestore();
  await until("转一次");
});

test("a competition counts down to where its scores stand still, and says so on its last day", async () => {
  const game = await startOnMainScreen({ serverDay: 6 });
  VQActivityManager.ins.openActivity(107);
  // Noon to 04:55 is 16 hours 55 minutes. The text is matched only up to the tens of the minutes,
  // so the seconds that the test itself uses up do not matter.
  await tapThrough("灵兽冲榜");
  // From noon to five minutes before the new day, at five.
  await until(() => textsOnScreen().some((text) => text.startsWith("剩余：16小时5")));
  await moveClock(game.server, SECONDS_PER_DAY);
  await until("已收榜");
});

/**
 * Runs as the `prepare` step of a start and stores an empty list of pushes for the player.
 */
const wantsNews = (player: Player) =>
  setCustomData(player, CustomIndexEm.Tessel, CustomKey.activityPushes, []);

test("a festival is announced once, and leads to the street; the next one waits until he is back from there", async () => {
  const game = await startOnMainScreen({ serverDay: 1, prepare: wantsNews });
  await until("去看看");
  await play(700);
  // Asks for a second popup while the announcement is still open. It has to wait its turn and lies
  // on top only after the tap has led to the street.
  E.ins.event(EventName.START_POPUP, [PopupType.VQGetFuyuan, 1]);
  await tapThrough("去看看");
  await opened(UINameConst.VQActivityEntranceView);
  expect(toldKeys(PopupType.ActivityPush)).toHaveLength(3);
  await play(500);
  expect(FGUIManager.ins.topPageName, "the next popup").toBe(UINameConst.VQFuyuanGetView.uiName);
  expect(FGUIManager.ins.getActivePanel(UINameConst.VQActivityPushView.uiName)).toBeUndefined();
  expectSameStock(game.player);

  // Leaves the entrance as the page that holds back the next announcement. A full second passes
  // without it, and closing the entrance lets it come.
  FGUIManager.ins.closePanel(UINameConst.VQFuyuanGetView.uiName);
  await moveClock(game.server, 14 * SECONDS_PER_DAY);
  await play(1000);
  expect(textsOnScreen()).not.toContain("小虎又敲鼓了");
  FGUIManager.ins.closePanel(UINameConst.VQActivityEntranceView.uiName);
  await until("小虎又敲鼓了");
});

test("records of one message: changes are told before what is new, and unknown ids not at all", async () => {
  const { player } = await startOnMainScreen({ serverDay: 1 });
  const known = VQActivityManager.ins.getNodeByCfgId(120)!.activityData;
  const events = heard("ACTIVITY_DATA_CHANGE");
  // Borrows the times of a known activity, so that a new record runs over the same span.
  const record = (id: number, cfgId: number) =>
    Activity1Data.with({ id, cfgId, sT: known.sT, rT: known.rT, eT: known.eT });
  player.send(AddActivityGS2C.with({ ad1Arr: [record(known.id, 120), record(9, 3602)] }));
  // No activity has the id 77, so this message must add nothing to the two expected events.
  player.send(DelActivityGS2C.with({ idArr: [77] }));
  await play();
  const { DataChanged, Add } = ActivityChange;
  // Drops the first element of each heard event and compares the kind and the ids, in order.
  expect(events.map((event) => event.slice(1))).toEqual([
    [DataChanged, [known.id]],
    [Add, [9]],
  ]);
  // Once id 9 is taken away again, hall 110 must be gone too.
  player.send(DelActivityGS2C.with({ idArr: [9] }));
  await play();
  expect(VQActivityManager.ins.getHall(110)).toBeUndefined();
});

// The rows sit on both sides of each change of units: 86,399 s still shows seconds, while 86,400 s
// shows a day and drops them. In the gift form 90,000 s is 86,400 + 3,600, one day and one hour.
test.each([
  ["standard", 0, "剩余时间：0小时0分0秒"],
  ["standard", 86_399, "剩余时间：23小时59分59秒"],
  ["standard", 86_400, "剩余时间：1天0小时0分"],
  ["gift", 3600, "剩余:1小时0分"],
  ["gift", 3599, "剩余:59分59秒"],
  ["gift", 90_000, "剩余:1天1小时"],
] as const)("%s countdown of %i s", (form, seconds, text) => {
  expect(remainTime[form](seconds)).toBe(text);
});

// The servers come unsorted, and the text names the smallest and the greatest as numbers: 12, 3, 7
// gives 3-12. One server stands alone, and none gives an empty text.
test.each([
  [[12, 3, 7], "参与排行区服：3-12服"],
  [[5], "参与排行区服：5服"],
  [[], ""],
])("servers %j", (groups, text) => expect(groupsText(groups)).toBe(text));
