/*
 * Plays the pot through its screens against a test server: upgrades, speed-ups, bursts, gifts and
 * bettered finds. Most tests start a fighter, bring about a state by taps or by writing into the
 * server's record, and then compare what is on screen with the client's data. Writing the record
 * directly spares the fights or upgrades that would lead there. Where client and server both judge
 * a value, such as eT or curId, a test has to set it on both sides.
 */
import { expect, test } from "vitest";
import { tapText, textsOnScreen } from "../../../../engine";
import { betteredByPot } from "../../../../server/features/sideModes/potFinds";
import { play, until } from "../../../../testing/bench";
import { ask, expectSameStock } from "../../../../testing/commands";
import { startFighter } from "../../../../testing/fights";
import { heard, notices } from "../../../../testing/heard";
import { moveClock, restartServer } from "../../../../testing/server";
import { opened, tapThrough } from "../../../../testing/walking";
import { eCmdType } from "../../../message/commands";
import { MainBottomBtnEm, PopupType } from "../../../message/enums";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { VQEquipmentTbl } from "../../tbl";
import { ServerTime } from "../../utils/ServerTime";
import { JumpView } from "../jump/JumpView";

/**
 * POT is a target for JumpView, the others are item ids. The three hourglasses stand in order of
 * size, the smallest first.
 */
const [POT, STEEL, HOURGLASS, SILVER, GOLDEN] = [1254, 412, 112, 113, 114];
/**
 * Level 12 is high enough for fights to count towards the pot, the guild allows asking for help,
 * and the first test pays for two upgrades out of the steel.
 */
const owner = () =>
  startFighter({ cLv: 12, inGuild: true, stock: { [STEEL]: 14, [HOURGLASS]: 3 } });

test("an upgrade ends by a speed-up or by its time, and each level pays its big reward once", async () => {
  const running = await owner();
  const [said, glasses] = [notices(), DC.getItemCostNum(HOURGLASS)];
  // The second tap on the upgrade button meets a running upgrade and is answered by the notice
  // checked next.
  await tapThrough("菜单", "聚宝盆", "升级", "升级");
  expect(said.at(-1)).toBe("升级中");
  await tapThrough("加速", "确定");
  // One hourglass was enough, because the last of the smallest kind may run over the time left.
  expect([DC.selfVo.vq_treasurepot.curId, glasses - DC.getItemCostNum(HOURGLASS)]).toEqual([2, 1]);

  // Help is asked for twice: the first request brings a guild mate's minutes, the second is
  // refused.
  await tapThrough("升级", "求助", "求助");
  expect(said.at(-1)).toBe("已经求助过了");
  expect(said).toContainEqual(expect.stringMatching(/^团友搭了把手，快了\d+分钟$/));
  (await opened(UINameConst.VQSlotExploreView)).close();
  await moveClock(running.server, 1285);
  await until("3级");
  const jade = DC.getItemCostNum("GOLD");
  await tapThrough("升级大奖");
  await opened(UINameConst.VQSlotExploreAwardShowView);
  expect(DC.getItemCostNum("GOLD") - jade).toBe(20);

  // After a restart the record has to come from what was saved. bigId 3 means that the reward is
  // not offered again, and sE 3 that the rise is not played again.
  const { player } = await restartServer(running);
  expect(DC.selfVo.vq_treasurepot).toMatchObject({ curId: 3, bigId: 3, sE: 3, eT: 0, uHid: "" });
  expectSameStock(player);
});

test("a speed-up takes the hourglass that fits what is left, and says first what it costs", async () => {
  const stock = { [HOURGLASS]: 3, [SILVER]: 3, [GOLDEN]: 2 };
  const { player } = await startFighter({ cLv: 12, stock });
  // Measured rather than taken from the stock above, so the expectations hold whatever the fighter
  // really owns.
  const had = [SILVER, GOLDEN].map((id) => DC.getItemCostNum(id));
  const used = () => [SILVER, GOLDEN].map((id, at) => had[at] - DC.getItemCostNum(id));
  // Sets the end on the server's record and on the client's copy, or the two would disagree about
  // the time left.
  const runFor = (hours: number) => {
    const eT = ServerTime.serverTime + hours * 3600;
    Object.assign(player.data.vq_treasurepot, { eT });
    Object.assign(DC.selfVo.vq_treasurepot, { eT });
  };
  // Two golden ones would be needed to end 10 hours, but only one fits whole, so one is offered
  // for 8 hours.
  runFor(10);
  await tapThrough("菜单", "聚宝盆", "加速");
  await until("用1个金沙漏，快8小时0分？");
  await tapThrough("取消");
  // Asking alone costs nothing; the items go only after the confirmation.
  expect(used()).toEqual([0, 0]);
  // Less than one golden step is left, so the silver ones come up, at an hour each.
  runFor(7);
  await tapThrough("加速");
  await until(`用${had[0]}个银沙漏，快${had[0]}小时0分？`);
  await tapThrough("确定");
  expect(used()).toEqual([had[0], 0]);
  // Of the smallest kind the last one runs over.
  runFor(0.2);
  await tapThrough("加速");
  await until(() => textsOnScreen().some((text) => text.startsWith("用3个沙漏，")));
  expectSameStock(player);
});

test("the pot bursts once at a threshold, and the show goes by itself", async () => {
  const { player } = await owner();
  const ends = heard(EventName.VQSLOT_EXPLORE_AWARD_SHOW_END);
  const pets = player.data.bagData.deputyBagData.deputyArr.length;
  // On the road the show is there before its loot.
  FGUIManager.ins.preload(UINameConst.VQSlotExploreAwardShowView);
  await play(600);
  // Reaches the first threshold without fighting. The two requests that follow must still yield a
  // single burst.
  player.data.vq_exploreChapterData.battleTimes = 10;
  await ask(eCmdType.getWaNew, []);
  await ask(eCmdType.getWaNew, []);
  await until("聚宝盆大爆");
  const { ui } = await opened(UINameConst.VQSlotExploreAwardShowView);
  expect(ui.m_rewards.numItems).toBeGreaterThan(3);
  expect(player.data.bagData.deputyBagData.deputyArr.length - pets).toBe(1);
  await play(600);
  expect(textsOnScreen()).not.toContain("恭喜获得");
  await play(3000);
  // One end event and extra at 1 show that the second request brought no further burst.
  expect([ends.length, DC.selfVo.vq_treasurepot.extra]).toEqual([1, 1]);
  expect(textsOnScreen()).not.toContain("聚宝盆大爆");

  JumpView.jump(POT);
  await tapThrough("品质礼");
  tapText("领取");
  await play(600);
  expect(DC.selfVo.vq_treasurepot.qurArr).toEqual([400]);
  // The pets' gift still waits on its own page.
  const { m_tab0, m_tab1 } = (await opened(UINameConst.VQSlotExploreRateView)).ui;
  // Taking the equipment gift clears the mark of the first tab and leaves that of the second.
  expect([m_tab0, m_tab1].map(({ m_red }) => m_red.visible)).toEqual([false, true]);
  expectSameStock(player);
});

test.each([
  ["on the road", []],
  ["over quick exploration", ["快速"]],
])("a burst and the popups of its step are seen one after another %s", async (_place, taps) => {
  const { player } = await owner();
  await tapThrough(...taps);
  // Starts another popup by event; it is called once before the burst and once after it, to put
  // the burst in the middle of the queue.
  const fortune = () => E.ins.event(EventName.START_POPUP, [PopupType.VQGetFuyuan, 1]);
  const shown = () => ["福缘降临", "聚宝盆大爆"].filter((title) => textsOnScreen().includes(title));
  fortune();
  await until("福缘降临");
  player.data.vq_exploreChapterData.battleTimes = 10;
  await ask(eCmdType.getWaNew, []);
  fortune();
  await play(5000);
  // Even after five seconds the burst waits, because the popup in front has not been closed.
  expect(shown()).toEqual(["福缘降临"]);
  (await opened(UINameConst.VQFuyuanGetView)).onClosePanel();
  await until("聚宝盆大爆");
  await play(1000);
  expect(shown()).toEqual(["聚宝盆大爆"]);
  await until("福缘降临");
  expect(shown()).toEqual(["福缘降临"]);
});

test("a burst waits until the big reward of a level has been seen", async () => {
  const { player } = await owner();
  // Raises the level on both sides without an upgrade, so that the big reward of level 3 can be
  // claimed.
  player.data.vq_treasurepot.curId = DC.selfVo.vq_treasurepot.curId = 3;
  const ends = heard(EventName.VQSLOT_EXPLORE_AWARD_SHOW_END);
  await ask(eCmdType.treasurepot_4, [3]);
  const { ui } = await opened(UINameConst.VQSlotExploreAwardShowView);
  player.data.vq_exploreChapterData.battleTimes = 10;
  await ask(eCmdType.getWaNew, []);
  await play(600);
  expect([ui.m_banner.title, ui.m_rewards.numItems > 0]).toEqual(["升级大奖", true]);
  await until("聚宝盆大爆");
  // The same view has moved on to the burst, and the end event is still to come: the big reward
  // did not send it.
  expect([ui.m_rewards.numItems > 3, ends.length]).toEqual([true, 0]);
  await play(3000);
  expect(ends.length).toBe(1);
  expectSameStock(player);
});

test("a burst and its coins are seen over the camp of who explores by hand", async () => {
  const { player } = await owner();
  const { VQMainCampsiteView, VQSlotExploreAwardShowView, VQBigBangView } = UINameConst;
  E.ins.event(EventName.VQ_CHANGE_MAIN_VIEW_INDEX, MainBottomBtnEm.Campsite);
  await opened(VQMainCampsiteView);
  player.data.vq_exploreChapterData.battleTimes = 10;
  await ask(eCmdType.getWaNew, []);
  const views = [await opened(VQSlotExploreAwardShowView), await opened(VQBigBangView)];
  // Neither the show nor the coins may lie beneath the camp's view.
  expect(views.map(({ ui }) => FGUIManager.ins.isBelowHisOwn(ui))).toEqual([false, false]);
});

test("a big reward behind a burst that was tapped away stays until it is tapped", async () => {
  const { player } = await owner();
  player.data.vq_treasurepot.curId = DC.selfVo.vq_treasurepot.curId = 3;
  player.data.vq_exploreChapterData.battleTimes = 10;
  await ask(eCmdType.getWaNew, []);
  const view = await opened(UINameConst.VQSlotExploreAwardShowView);
  // The reverse order of the test before: here the reward arrives while the burst is showing.
  await ask(eCmdType.treasurepot_4, [3]);
  await play(600);
  expect(view.ui.m_banner.title).toBe("聚宝盆大爆");
  view.onClosePanel();
  // Long enough for a burst to have left by itself, so a view that is still open shows that the
  // big reward does not.
  await play(3000);
  expect([view.ui.m_banner.title, view.ui.isDisposed]).toEqual(["升级大奖", false]);
});

test("what was walked before the pot was there fills nothing of it, and a burst empties it", async () => {
  const { player } = await startFighter({ stock: { POWER: 900 } });
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQSlotExploreView);
  const { m_pro: bar } = (await opened(UINameConst.VQSlotExploreView)).ui;
  const filled: number[][] = [];
  // entries() yields the index first, so spent runs 0, 1, 2 while the level goes 8, 12, 12.
  for (const [spent, cLv] of [8, 12, 12].entries()) {
    player.data.cLv = cLv;
    await ask(eCmdType.boom, [1, spent]); // counts for five
    await play();
    const { vq_exploreChapterData, vq_treasurepot } = DC.selfVo;
    filled.push([vq_exploreChapterData.battleTimes, vq_treasurepot.extra, bar.value]);
  }
  // Level 8 counts nothing, the next request counts five, and the third reaches 10: the burst
  // comes and the bar starts again at 10 - 10 = 0.
  expect(filled).toEqual([
    [0, 0, 0],
    [5, 0, 5],
    [10, 1, 0],
  ]);
});

test("the pot betters a find in its own tier and place, and never worsens one", async () => {
  const { player } = await owner();
  const [plain, divine] = [401110, 401170];
  // A high pot level, set on the server's record alone, since the function under test is called
  // with that record.
  player.data.vq_treasurepot.curId = 30;
  const [[better], [best], money] = betteredByPot(
    player,
    [
      [plain, 1],
      [divine, 1],
      ["MONEY", 5],
    ],
    "quality_rate",
  );
  const { type, title, quality } = VQEquipmentTbl.getCfg(Number(better))!;
  // The plain find keeps its type and title, while the divine one and the money come back
  // unchanged.
  expect([type, title, best, money]).toEqual([1, 12, divine, ["MONEY", 5]]);
  expect(quality).toBeGreaterThanOrEqual(300);
  await tapThrough("菜单", "聚宝盆");
  await until("探到的装备，它再抽一次品质，哪个好算哪个");
});
