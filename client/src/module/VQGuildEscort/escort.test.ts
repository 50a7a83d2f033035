/*
 * Plays the escort through its real panels against a test server, from the yard on the map to
 * robbing, mail and weekly places. Apart from the table of weeks, the tests begin with `start`,
 * which moves the clock to noon in an escort week; later clock moves count from there. They tap
 * cells and wait with `until` for what should follow, while `play` lets time pass on screen. Some
 * reach into the server's yard or the client's manager to set up a state that would take long to
 * play out.
 */
import { expect, test } from "vitest";
import { stage, tap, tapText, textsOnScreen } from "../../../../engine";
import { play, until } from "../../../../testing/bench";
import { ask, connectRival, expectSameStock } from "../../../../testing/commands";
import { openSettlement, skipFight } from "../../../../testing/fights";
import { heard, notices } from "../../../../testing/heard";
import { startOnMainScreen } from "../../../../testing/mainScreen";
import { moveClock, restartServer } from "../../../../testing/server";
import { goodsOf, yardOf } from "../../../../server/features/guildEscort/cars";
import { escortExpOf, gainEscortExp } from "../../../../server/features/guildEscort/exp";
import { foundGuild, guildOf, joinGuild } from "../../../../server/guilds";
import { eCmdType as Cmd } from "../../../message/commands";
import { FakeSLGFixedGridCFGIdEm } from "../../../message/enums";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, type UIInfo, UINameConst } from "../../manager/FGUI";
import { VQGuildEscortGoodsTbl } from "../../tbl";
import {
  SECONDS_PER_DAY,
  SECONDS_PER_HOUR,
  SECONDS_PER_WEEK,
  weekStart,
} from "../../utils/calendar";
import { checkCanFight } from "../combat/fightFlow";
import { FakePlaySLGMgr } from "../fakeWorld/mgr/tricks/FakePlaySLGMgr";
import { VqGuildActivityManager } from "../VQGuildWorld/mgr/VqGuildActivityManager";
import { VQGuildSLGDataMgr } from "../VQGuildWorld/mgr/VQGuildSLGDataMgr";
import { GuildActivity } from "../VQGuildWorld/rules/activities";
import { activityWeek, goodsFor, isEscortWeek, secondsUntilEscort } from "./rules";
import { VQGuildEscortMgr } from "./VQGuildEscortMgr";

const views = UINameConst;
/** Of the chat. */
const GUILD_TAB = 3;
/**
 * Waits for the panel to become active, so a test can tap first and then ask for what the tap
 * opened.
 */
const opened = async <View>({ uiName }: UIInfo<View>) =>
  (await until(() => FGUIManager.ins.getActivePanel(uiName))) as View;

/**
 * Three pieces of item 222 are in stock, which lets the tests count how many flags were spent.
 */
const start = async (cLv = 12, idleResidents = false) => {
  const game = await startOnMainScreen({
    ...{ inGuild: true, cLv, shipGrade: 40, serverDay: 1, stock: { 222: 3, GOLD: 99 } },
    settings: { idleResidents },
  });
  // Two weeks on is week 2 of the table further down, the first one with an escort. Noon lies
  // within the hours in which carts set out.
  const noon = weekStart(game.server.now) + 2 * SECONDS_PER_WEEK + 12 * SECONDS_PER_HOUR;
  await moveClock(game.server, noon - game.server.now);
  return game;
};

test("from the map a cart gets better goods, sets out, comes home over a restart, and pays", async () => {
  const game = await start();
  tapText("探宝团");
  await until(() => FakePlaySLGMgr.ins.running);
  await play(600);
  const yardCell = VQGuildSLGDataMgr.ins.getFixedResPoint(FakeSLGFixedGridCFGIdEm.Escort);
  FakePlaySLGMgr.ins.onClickMap(yardCell);
  const yard = await opened(views.VQGuildEscortView);
  const mgr = VQGuildEscortMgr.ins;
  await until(() => mgr.selfCarArr.length === 2);
  await play(600);
  tap(yard.ui.m_own0);
  const info = await opened(views.VQGuildEscortCarInfoView);
  await play(600);
  // Kept as a number, because `info.cfg` gives the new goods after the change.
  const before = info.cfg!.quality;
  tap(info.ui.m_btn_change);
  await play(1800);
  // The change must have raised the quality and cost one of the three flags.
  expect([info.cfg!.quality > before, DC.getItemCostNum(222)]).toEqual([true, 2]);
  tap(info.ui.m_btn_start);
  await until("看看一路上");
  expect([mgr.escortNum, info.ui.m_state.selectedIndex]).toEqual([1, 1]);
  tap(info.ui.m_btn_check);
  const road = await opened(views.VQGuildEscortInfoTip);
  await play(600);
  tap(road.ui.m_head);
  const card = await opened(views.VQTipsPlayerInfoView);
  await play(600);
  expect(FGUIManager.ins.topPageName).toBe(card.ui.name);
  card.close();
  // The robber comes from another guild and has twice the ship grade of the player, 80 against 40.
  const { player: robber, ...rival } = connectRival(game.server, {
    ...{ account: "石敢", cLv: 12, shipGrade: 80 },
  });
  foundGuild(robber, "隔壁的");
  expect(rival.ask(Cmd.CarryCarRob, [], [mgr.selfCarArr[0].GUID]).value2[1]).toBe(1);
  // The robbery reaches the open panels without a further tap: the list on the road gets its
  // entry, and one reward of the cart turns grey.
  await until(() => road.ui.m_list.numItems === 1);
  expect(info.ui.m_rewards.cells.filter(({ grayed }) => grayed)).toHaveLength(1);
  road.close();
  info.close();

  // A page that is opened anew knows nothing yet.
  gainEscortExp(guildOf(game.player)!, 40);
  // The old value is wiped on the client, so that the wait after the restart can end only by what
  // the server sends anew.
  VQGuildSLGDataMgr.ins._carryExp = 0;
  const { server, player } = await restartServer(game);
  await until(() => VQGuildSLGDataMgr.ins.carryExp >= 40);
  // Long enough for the cart to come home, so the next tap on it fetches the goods and does not
  // open its panel.
  await moveClock(server, 4 * SECONDS_PER_HOUR);
  await play(1200);
  tap(yard.ui.m_own0);
  const brought = await opened(views.VQGuildEscortNiceEvtTip);
  await play(600);
  tap(brought.ui.m_btn_ok);
  expect([mgr.selfCarArr[0].isGetReward, VQGuildSLGDataMgr.ins.carryExp > 0]).toEqual([true, true]);
  await play(600);
  // Notices are gathered from here on, so the list holds just what the second tap says.
  const said = notices();
  tap(yard.ui.m_own0);
  expect(said).toEqual(["已领取"]);
  expectSameStock(player);
});

test("what the guild learns by its residents' carts he hears at once", async () => {
  const { server, player } = await start();
  const learned = () => escortExpOf(guildOf(player)!).week;
  // Half-hour steps run until a resident's cart has brought the guild something; the loop relies
  // on the residents sending carts.
  while (learned() === 0) await moveClock(server, SECONDS_PER_HOUR / 2);
  // There is no `until` here: the client must have the new value as soon as the clock has been
  // moved.
  expect(VQGuildSLGDataMgr.ins.carryExp).toBe(learned());
});

test("a cart is shown in the chat and robbed from there; the fight is seen, and booked once", async () => {
  const { player, server } = await start();
  const said = notices();
  // Set up before the view opens, so that its first request is counted as well.
  const lists = heard(EventName.VQ_GUILD_ESCORT_OTHER_CARLIST);
  FGUIManager.ins.createOrOpenPanel2(views.VQGuildEscortView, { args: 1 });
  const road = await opened(views.VQGuildEscortView);
  const mgr = VQGuildEscortMgr.ins;
  await until(() => mgr.otherCarArr.length > 0);
  await play(600);
  // Asked for twice, the road would change before his eyes.
  expect(lists).toHaveLength(1);
  // The GUID is kept apart, since the list drops the car once it has been robbed.
  const [{ GUID }] = mgr.otherCarArr;
  // The first list fills the spots in its own order, so `m_other0` stands for `otherCarArr[0]`.
  tap(road.ui.m_other0);
  const tip = await opened(views.VQGuildEscortGetTip);
  await play(600);
  tap(tip.ui.m_btn_share);
  await play(400);
  // The second tap comes within the wait that the first one began, and is answered with the
  // seconds left.
  tap(tip.ui.m_btn_share);
  expect(said.at(-1)).toBe("300秒后可分享");
  const owner = server.findPlayer(mgr.otherCarArr[0].username)!;
  tap(tip.ui.m_head);
  const card = await opened(views.VQTipsPlayerInfoView);
  expect(card.ui.m_guild.title).toBe(guildOf(owner)?.data.name);
  card.close();
  tip.close();
  road.close();
  E.ins.event(EventName.VQ_OPEN_OR_CLOSE_CHAT_VIEW, [true, GUILD_TAB, 0]);
  await until("去看看");
  await play(600);
  tapText("去看看");
  const shown = await opened(views.VQGuildEscortGetTip);
  await play(600);
  expect(shown.data?.GUID).toBe(GUID);
  tap(shown.ui.m_btn_rob);
  await until(() => !checkCanFight());
  // Checked while the fight is still on: the try is spent and the cart has left the list before
  // any settlement shows.
  expect([mgr.freeRobNum, mgr.otherCarArr.some((car) => car.GUID === GUID)]).toEqual([2, false]);
  await skipFight();
  (await until(openSettlement)).close();
  await until(() => checkCanFight());
  await opened(views.VQGuildEscortView);
  expectSameStock(player);
  // Sent past the client's own checks, so the refusal is the server's.
  const again = await ask(Cmd.CarryCarRob, [], [GUID]);
  expect(again.refusal).toBe("已经来过一回了，换一辆吧");
  expect((await ask(Cmd.CarryCarList)).value1[1]).not.toContain(GUID);
});

test("a cart that is home leaves the road, and no try is sold for it; so does one from which others have taken all", async () => {
  const { server } = await start();
  const said = notices();
  FGUIManager.ins.createOrOpenPanel2(views.VQGuildEscortView, { args: 1 });
  const road = await opened(views.VQGuildEscortView);
  await play(600);
  const mgr = VQGuildEscortMgr.ins;
  // A copy, because the manager's list changes below and the test still needs the old order.
  const before = await until(() => mgr.otherCarArr.length > 2 && [...mgr.otherCarArr]);
  const [car, other] = before;
  // Whatever stands beside it, a cart and the name under it are tapped as one.
  const { m_other0, m_other1, m_other2, m_other3 } = road.ui;
  for (const cart of [m_other0, m_other1, m_other2, m_other3].filter(({ visible }) => visible)) {
    // A spot above the cart's own origin, where its picture is drawn; together with the power text
    // it covers the upper and the lower part of the cell.
    const wheels = cart.m_car.localToGlobalRect(0, -30);
    for (const { x, y, width, height } of [cart.m_power.localToGlobalRect(), wheels]) {
      // Taps the middle of the rectangle. Whatever is hit there must lie inside the cell, or a
      // neighbour would take the tap.
      const tapped = stage.tappedAt(x + width / 2, y + height / 2);
      expect(cart.contains(tapped)).toBe(true);
    }
  }
  FGUIManager.ins.createOrOpenPanel2(views.VQGuildEscortGetTip, { args: [car] });
  const { ui } = await opened(views.VQGuildEscortGetTip);
  await play(600);
  // With no try left of either kind, tapping to rob brings up the offer to buy one.
  Object.assign(mgr, { freeRobNum: 0, chargeRobNum: 0 });
  const isAsked = () => textsOnScreen().some((text) => text.endsWith("多借一回？"));
  tap(ui.m_btn_rob);
  await until(isAsked);
  // An end time of 0 lies before now, so `whyNoRob` answers GONE. The offer on screen must be
  // withdrawn, and the road hides the cart at its next look at the clock.
  car.endTime = 0;
  await until(() => !isAsked() && !road.ui.m_other0.visible);
  tap(ui.m_btn_rob);
  await play(300);
  // The list holds exactly one notice for both taps: the first one led to the offer, the second
  // one to the refusal.
  expect([said, isAsked()]).toEqual([["车已经走远了"], false]);

  FGUIManager.ins.show(views.VQGuildEscortGetTip, [other]);
  mgr.freeRobNum = 1;
  // The losses are set on the server alone. The client's check cannot see them, so it lets the tap
  // through and the server refuses.
  yardOf(server.findPlayer(other.username)!).losses = 1000;
  tap(ui.m_btn_rob);
  await until(() => !FGUIManager.ins.getActivePanel(views.VQGuildEscortGetTip.uiName));
  expect(mgr.otherCarArr).not.toContain(other);
  // Those behind it stay where they are.
  const [, , third] = before;
  const { m_name, visible } = road.ui.m_other2;
  // The third cart still stands on the third spot. Had the list been laid out afresh, it would
  // have moved forward to the second.
  expect([road.ui.m_other1.visible, visible, m_name.text]).toEqual([false, true, third.nickname]);
});

test("a flag always brings better goods, and none after midnight, when no cart sets out any more", async () => {
  const { server, player } = await start();
  const { cars } = yardOf(player);
  const [car, { GUID }] = cars;
  const BEST = VQGuildEscortGoodsTbl.maxQuality;
  // One step below the best: a change that must bring something better has just one quality left
  // to give.
  for (const one of cars) one.cfgId = goodsFor(player.data.cLv, BEST - 1)!.id;
  await ask(Cmd.CarryCarChange, [], [car.GUID]);
  expect(goodsOf(car).quality).toBe(BEST);
  // Noon and 12.5 hours make half past midnight, when carts no longer set out but the game's day
  // has not turned yet.
  await moveClock(server, 12.5 * SECONDS_PER_HOUR);
  expect((await ask(Cmd.CarryCarChange, [], [GUID])).refusal).toContain("天亮再来");
  // Three flags less the one that was used: the refused change cost nothing.
  expect(DC.getItemCostNum(222)).toBe(2);
});

test("an empty road is told to whoever looks at it, not in his own yard as a new day asks", async () => {
  const { server } = await start(12, true);
  // Two in the night, with residents who send nothing, so that the road is empty.
  await moveClock(server, 14 * SECONDS_PER_HOUR);
  FGUIManager.ins.createOrOpenPanel2(views.VQGuildEscortView);
  const { ui } = await opened(views.VQGuildEscortView);
  await play(600);
  const said = notices();
  // Stands for the new day's request, which also asks for the list of others. On his own page
  // `onOtherCarList` returns before its notice.
  VQGuildEscortMgr.ins.request();
  await play(600);
  expect(said).toEqual([]);
  ui.m_c1.selectedIndex = 1;
  await until(() => said.includes("未找到货车"));
});

test("what nobody fetches comes by mail the next morning, and the week's places are paid", async () => {
  const { server } = await start();
  const said = notices();
  const mgr = VQGuildEscortMgr.ins;
  VQGuildEscortMgr.getCarryCarInfo();
  await until(() => mgr.selfCarArr.length === 2);
  // One cart sets out and is left unfetched; the other stays in the yard, and its open panel is
  // watched over the turn of the day.
  VQGuildEscortMgr.getCarryCarStart(mgr.selfCarArr[0].GUID);
  await until(() => mgr.escortNum === 1);
  const args: [string] = [mgr.selfCarArr[1].GUID];
  FGUIManager.ins.createOrOpenPanel2(views.VQGuildEscortCarInfoView, { args });
  const yesterdays = await opened(views.VQGuildEscortCarInfoView);
  await moveClock(server, SECONDS_PER_DAY);
  // The panel shows a cart of the day before, which is no longer in the yard, so it has to close
  // by itself.
  await until(() => yesterdays.destroyed);
  const hasMail = (id: number) =>
    DC.selfVo.mailData.mailArr.some(({ mailCfgId }) => mailCfgId === id);
  await until(() => hasMail(6102));
  FGUIManager.ins.createOrOpenPanel2(views.VQGuildEscortView);
  const { ui } = await opened(views.VQGuildEscortView);
  expect([ui.m_rest.visible, ui.m_own0.visible]).toEqual([false, true]);
  VQGuildEscortMgr.getCarryCarList();
  const [car] = await until(() => mgr.otherCarArr.length > 0 && mgr.otherCarArr);
  FGUIManager.ins.show(views.VQGuildEscortGetTip, [car]);
  const tip = await opened(views.VQGuildEscortGetTip);
  await play(600);
  tap(tip.ui.m_btn_buy);
  const isOffered = () => textsOnScreen().some((text) => text.endsWith("多借一回？"));
  await until(isOffered);
  // Seven days on is an odd week, in which the escort rests.
  await moveClock(server, 7 * SECONDS_PER_DAY);
  await until(() => hasMail(6100) && hasMail(6101));
  // The yard that he stands in closes before his eyes.
  await until(() => ui.m_rest.visible && !ui.m_own0.visible);
  // The offer was made while the week still ran. It must vanish with the week, or he could buy a
  // try that he cannot use.
  await until(() => !isOffered() && tip.ui.m_btn_buy.grayed);
  await play(600);
  tap(tip.ui.m_btn_buy);
  await play(300);
  expect([said.at(-1), isOffered()]).toEqual(["车马行这周歇着", false]);
  tip.close();
  await play(600);
  // Empties the same array that the notices go on being added to, so `said` stays in use.
  said.length = 0;
  ui.m_c1.selectedIndex = 1;
  tap(ui.m_btn_change);
  // Read right after the tap, before an answer can arrive. Just the button's reason is there, and
  // a resting week is told ahead of the cooldown.
  expect(said).toEqual(["车马行这周歇着"]);
  expect((await ask(Cmd.CarryCarList)).refusal).toContain("歇着");
});

// The last column is the wait in seconds. Week 0 has own week -2: 5 days are left of it, and
// Math.max(0, 2 - 1) adds one whole resting week. In week 1 that term is 0 and the 5 days remain.
test.each([
  [0, -2, SECONDS_PER_DAY * 5 + SECONDS_PER_WEEK],
  [1, -1, SECONDS_PER_DAY * 5],
  [2, 0, 0],
  [3, 1, SECONDS_PER_DAY * 5],
  [4, 2, 0],
])("in week %i of the server the escort's week is %i", (week, own, wait) => {
  // Five hours into Monday is where the game's week turns. The exact 5 days in the table come out
  // only if `dateOffset()` puts the start of the week at this same moment.
  const monday = weekStart(1_800_000_000) + 5 * SECONDS_PER_HOUR;
  const now = monday + week * SECONDS_PER_WEEK + 2 * SECONDS_PER_DAY;
  expect([
    activityWeek(monday, now),
    isEscortWeek(monday, now),
    secondsUntilEscort(monday, now),
  ]).toEqual([own, wait === 0, wait]);
});

test("whoever may send no cart yet is told so at each of the yard's doors", async () => {
  // A guild that grows would cover the banner with the news.
  await start(7, true);
  const said = notices();
  tapText("探宝团");
  await until(() => FakePlaySLGMgr.ins.running);
  const yardCell = VQGuildSLGDataMgr.ins.getFixedResPoint(FakeSLGFixedGridCFGIdEm.Escort);
  FakePlaySLGMgr.ins.onClickMap(yardCell);
  // The GUID need not exist, because the title is checked before a cart is looked for.
  VQGuildEscortMgr.ins.openShared("somebody's");
  const banner = VqGuildActivityManager.ins.getIdxByAId(GuildActivity.Escort);
  FGUIManager.ins.createOrOpenPanel2(views.VQGuildWorldModuleView, { args: banner });
  const { ui } = await opened(views.VQGuildWorldModuleView);
  await play(600);
  tap(ui.m_list_banner.cellAt(banner)!);
  await play(600);
  // One notice for each door: the yard on the map, a cart shared in the chat, and the banner.
  expect(said).toEqual(Array(3).fill("先当上掌灯人，别的都好说。"));
  expect(FGUIManager.ins.getPanel(views.VQGuildEscortView.uiName)).toBeUndefined();
});

test("what he taps ahead of an answer counts: both carts pay, the one that he follows is found, and a try that he buys is used", async () => {
  const { network, player, server } = await start();
  const mate = connectRival(server, { account: "石敢", cLv: 12 });
  joinGuild(mate.player, guildOf(player)!);
  const [{ GUID: followed }] = yardOf(mate.player).cars;
  mate.ask(Cmd.CarryCarStart, [], [followed]);
  // 1 and not 0: an end time of 0 means that the cart still waits, while 1 is long past and means
  // that it is home.
  for (const car of yardOf(player).cars) car.endTime = 1;
  const said = notices();
  const { ins } = VQGuildEscortMgr;
  FGUIManager.ins.createOrOpenPanel2(views.VQGuildEscortView);
  const yard = await opened(views.VQGuildEscortView);
  await until(() => ins.selfCarArr.length === 2);
  await play(600);
  // The second tap does not wait for the first answer, so two rewards are under way at once.
  for (const cart of [yard.ui.m_own0, yard.ui.m_own1]) tap(cart);
  for (const { GUID } of ins.selfCarArr) {
    const told = await opened(views.VQGuildEscortNiceEvtTip);
    expect(told.data).toContainEqual(expect.objectContaining({ GUID }));
    told.close();
    await play(600);
  }

  // No road shows him a mate's cart by itself.
  network.isHeld = true;
  yard.ui.m_c1.selectedIndex = 1;
  ins.openShared(followed);
  await play(600);
  network.isHeld = false;
  const tip = await opened(views.VQGuildEscortGetTip);
  expect([tip.data?.GUID, said]).toEqual([followed, []]);

  // Any cart but the mate's, which he was led to and not shown by the road.
  const [car] = ins.otherCarArr.filter(({ GUID }) => GUID !== followed);
  FGUIManager.ins.show(views.VQGuildEscortGetTip, [car]);
  await play(600);
  Object.assign(ins, { freeRobNum: 0, chargeRobNum: 0 });
  network.isHeld = true;
  // The purchase is sent while its answer is held back, so the tap that follows comes before the
  // client can know the result.
  VQGuildEscortMgr.getCarryCarBuyRob(1);
  tap(tip.ui.m_btn_rob);
  await play(300);
  // No second offer may show up, or he would pay twice for one try.
  expect(textsOnScreen().some((text) => text.endsWith("多借一回？"))).toBe(false);
  network.isHeld = false;
  await until(() => !checkCanFight());
});
