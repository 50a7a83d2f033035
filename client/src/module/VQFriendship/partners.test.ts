/*
 * Plays the partner screens from outside: start a game with a prepared player, reach a page by
 * jump, panel or event, tap it, then wait until `DC`, the client's copy of the player's data,
 * shows the server's answer. Cases that write to `player.data` change the server's side, and the
 * client learns of it by `sync`, by a restart or with a later answer. `until` waits for an
 * outcome, while `play` lets screens settle between taps, so their order matters. A few table
 * cases call the pure rules directly and need no game.
 */
import { expect, test, vi } from "vitest";
import { findNodes, tap, tapText, Templet, textsOnScreen } from "../../../../engine";
import { giveMainTask, openEarnedFunctions, standAt, sync } from "../../../../server/players";
import { play, until } from "../../../../testing/bench";
import { ask } from "../../../../testing/commands";
import { notices } from "../../../../testing/heard";
import { moveClock, restartServer } from "../../../../testing/server";
import { startGame, type StartOptions } from "../../../../testing/startGame";
import { opened, tapThrough } from "../../../../testing/walking";
import { eCmdType } from "../../../message/commands";
import { ServerCounter } from "../../../message/enums";
import { OneETData, OneFLData } from "../../../message/vq/VQPartnerMsg";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { ResManager } from "../../manager/ResManager";
import { VQEtaskfreshTbl, VQExplorationTaskTbl, VQFriendshipLedgerTbl } from "../../tbl";
import { JumpView } from "../jump/JumpView";
import { PartnerMainCtrl, PartnerPage } from "../VQPartner/PartnerMainCtrl";
import { PartnerMgr } from "../VQPartner/PartnerMgr";
import type { PartnerBagView } from "../VQPartner/PartnerBagView";
import type { VQHookView } from "../VQPartner/VQHookView";
import type { VQOpenBoxView } from "../VQPartner/VQOpenBoxView";
import { getOpenNum } from "../VQPartner/rules";
import { ErrandState, errandState, whyNobody } from "../VQPartnerDispatch/rules";
import { chooseTeam } from "../VQPartnerDispatch/rules/success";
import { VQPartnerDispatchData } from "../VQPartnerDispatch/VQPartnerDispatchData";
import { VQPresentMgr } from "../VQPresent/VQPresentMgr";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { GoalState } from "../VQTask/rules";
import { getPropStr } from "./looks";
import { nextLevelOf } from "./rules";
import { afterGain } from "./rules/growth";
import { FriendPage } from "./VQFriendshipInfoContainer";

/**
 * Shared by most cases, and their sums rest on these counts: 12 of item 301 are ten boxes at once
 * and two left, and 4 of item 2535 leave 3 after one star. Change a count here and those
 * expectations move with it. A case that needs other stock spreads this one and overrides it.
 */
const GROWN: StartOptions = {
  cLv: 13,
  chapter: 22,
  stock: { 751: 3, 753: 2, 754: 9, 2535: 4, 301: 12, 311: 1, 234: 50, GOLD: 500 },
};
/**
 * In seconds, the unit in which `eT` and the clock are reckoned.
 */
const HOUR = 3600;
const [LIU_QING, SHI_GAN] = [1, 2];
/** `VQPresentGroup` */
const LIU_QINGS_GOALS = 1011;

/**
 * Looks him up anew at each call, so an `until` sees the data that an answer or a restart has put
 * in place of the old.
 */
const partner = (id: number) => DC.selfVo.flData.dic[id];
/**
 * Closes whichever panel is on top at that moment, so call it only when the one to close is known
 * to be in front.
 */
const closeTop = async () => {
  FGUIManager.ins.closePanel(FGUIManager.ins.topPageName);
  await play(500);
};

/**
 * The pages inside the partner window are asked for by event, not opened as panels of their own,
 * so `opened` is no help here. The cast is unchecked: `T` must be the view that belongs to `page`.
 */
async function pageOf<T>(page: PartnerPage): Promise<T> {
  E.ins.event(EventName.PARTNER_MAIN_OPEN_CLOSE, [true, page]);
  const view = await until(() => PartnerMainCtrl.ins.pageAt(page));
  await play(300);
  return view as T;
}

test("the first evening: 石敢 has come, tells a story, and gets a present for the task line", async () => {
  const game = await startGame({
    player: "created",
    chapter: 6,
    prepare(player) {
      standAt(player, 6, 2);
      openEarnedFunctions(player, player.server.now);
      giveMainTask(player, 1029);
    },
  });
  await until("前往");
  tapText("前往");
  const camp = await opened(UINameConst.VQFriendshipView);
  await play(600);
  // Integer keys are listed in ascending order and as strings, so this holds whichever of the two
  // came first.
  expect(Object.keys(DC.selfVo.flData.dic)).toEqual(["1", "2"]);
  tap(camp.ui.m_list.cellAt(1)!);
  const { ui } = await opened(UINameConst.VQFriendshipInfoView);
  await play(400);
  tap(ui.m_tab2);
  await play(400);
  tapText("领取");
  // The story pays two of item 754. One is given away below, which is why "1/2" is awaited there
  // and one is left at the end.
  await until(() => DC.getItemCostNum(754) === 2);
  const gift = await opened(UINameConst.VQGetRewardView);
  await play(1500);
  tap(gift.ui.m_mask);
  await play(600);
  tap(ui.m_tab1);
  await play(400);
  const { m_container: container } = ui;
  // The first present on show of which he has none. Tapping it must lead to the ways to get it
  // instead of choosing it, so the list has to hold at least one such present.
  const lacking = container.showItemArr.findIndex((row) => !DC.getItemCostNum(row.item_id));
  tap(container.m_list_cost.cellAt(lacking)!);
  await until("获取途径");
  await closeTop();
  const drink = container.showItemArr.findIndex(({ item_id }) => item_id === 754);
  tap(container.m_list_cost.cellAt(drink)!);
  await until("1/2");
  // Taken before the tap, since it gathers what is said from here on.
  const said = notices();
  tap(container.m_btn_present);
  // One drink is worth 32, too little for the next level, so `afterGain` keeps all of it as `exp`.
  await until(() => partner(SHI_GAN).exp === 32);
  expect([DC.getItemCostNum(754), container.selectCountObj, said]).toEqual([1, {}, ["交情 +32"]]);
  // Both the affinity and the claimed story must outlast the server. Right after the restart the
  // client may not hold the partner yet, hence the `?.` in the wait.
  await restartServer(game);
  await until(() => partner(SHI_GAN)?.exp === 32);
  expect(partner(SHI_GAN).storyLvArr).toEqual([1]);
  // `topPageName` is read again on each round, so this ends as soon as something other than the
  // info view is in front, however many of them are open.
  while (FGUIManager.ins.topPageName === UINameConst.VQFriendshipInfoView.uiName) await closeTop();
  tap(camp.ui.m_btn_back);
  await play(800);
  // With the present given, the task that said "前往" at the start now offers its reward.
  await until("领取");
});

test("a partner rises by presents, wins a star, and the hero grows with both", async () => {
  const { player } = await startGame(GROWN);
  JumpView.jump(1218);
  const { ui: fire } = await opened(UINameConst.VQFriendshipView);
  expect(textsOnScreen(fire.m_top)).toEqual(["500", "50"]); // 友情币, which invite
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQFriendshipInfoView, {
    args: [SHI_GAN, FriendPage.Gift],
  });
  const { ui } = await opened(UINameConst.VQFriendshipInfoView);
  await play(400);
  const { m_container: container } = ui;
  // Noted before any present or star, for the comparison at the end.
  const power = DC.selfVo.combatPower;
  for (const [item, times] of [
    [754, 3],
    [751, 4],
    [753, 1],
  ])
    for (let time = 0; time < times; time++) container.changeCostItem(item, 1);
  container.changeCostItem(753, -1);
  // Four of item 751 were asked for but only three are in stock, so the choice stops at 3. Item
  // 753 was added and taken back, and its key stays with 0 instead of vanishing.
  expect(container.selectCountObj).toEqual({ 751: 3, 753: 0, 754: 3 });
  // Item 751 is worth 8 to him and item 754 is worth 32: 24 + 96 = 120.
  expect(container.getPreviewExp()).toBe(3 * 8 + 3 * 32);
  await play();
  const calls = (control: { m_red: { visible: boolean } }) => control.m_red.visible;
  // What is chosen is enough: now the button calls, and no more presents.
  expect([container.m_list_cost.cells.some(calls), calls(container.m_btn_present)]).toEqual([
    false,
    true,
  ]);
  // The first call sends the six chosen presents. The choice is then swapped for one more drink
  // and sent again while the answer is still out, and that second call must do nothing.
  container.onPresent();
  container.selectCountObj = { 754: 1 };
  container.onPresent(); // before the first are answered
  await until(() => partner(SHI_GAN).lv === 3);
  // The 120 points end exactly on level 3: `afterGain` takes off the price of each level and
  // nothing remains. A drink that slipped through would show here as a rest.
  expect(partner(SHI_GAN).exp).toBe(0);
  await until("更亲近了");
  await play(500);
  await closeTop();
  // Read from the server's own data: 3 + 3 presents. It would be 7 had the second call counted.
  expect(player.data.achieveData.getType1One(ServerCounter.PartnerGifts, SHI_GAN)?.[0]?.val).toBe(
    6,
  );
  const food = DC.getItemCostNum(502);
  tap(ui.m_tab4);
  await play(300);
  tapText("领取"); // for three presents
  await until(() => DC.getItemCostNum(502) > food);
  await until("恭喜获得");
  await play(1500);
  await closeTop();
  // A goal not yet reached leads to where it can be worked on, here the gift page of the same
  // window.
  tapText("前往"); // for fifteen
  expect(container.m_page.selectedIndex).toBe(FriendPage.Gift);
  ui.m_tab.selectedIndex = FriendPage.Star;
  await play(300);
  tap(container.m_upgrade.m_btn_up);
  await until(() => partner(SHI_GAN).star === 1);
  expect(DC.getItemCostNum(2535)).toBe(3);
  await until(() => DC.selfVo.combatPower > power);
});

test("whoever turns on before a partner has come sees the next one, not nobody", async () => {
  await startGame({
    ...GROWN,
    prepare({ data }) {
      for (const cfgId of [LIU_QING, SHI_GAN])
        data.flData.dic[cfgId] = OneFLData.with({ cfgId, lv: 1 });
    },
  });
  // Each load of a figure waits here until the case lets it finish, so the case decides when and
  // in which order the figures arrive.
  const arrivals: (() => void)[] = [];
  vi.spyOn(Templet.prototype, "isLoading", "get").mockReturnValue(true);
  vi.spyOn(ResManager, "loadSpine").mockImplementation(
    () => new Promise((done) => arrivals.push(() => done(undefined))),
  );
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQFriendshipInfoView, { args: LIU_QING });
  const { ui } = await opened(UINameConst.VQFriendshipInfoView);
  tap(ui.m_btn_next);
  await play(300);
  // One load for the partner first shown and one for the next, both still pending.
  expect(arrivals).toHaveLength(2);
  // The figure of the partner already left arrives first, then that of the one in view. Just one
  // may end up on the stage: the late one must neither stay beside the other nor keep it away.
  for (const arrive of arrivals) {
    arrive();
    await play();
  }
  expect(ui.m_container.m_spine.children).toHaveLength(1);
});

test("a full affinity and a full choice take no more presents", async () => {
  await startGame({
    ...GROWN,
    // Level 10 is the last, so the first partner can take nothing more. The second is one drink
    // short of it: 1790 + 32 = 1822 is enough, so a second drink would be wasted and must be
    // refused.
    prepare({ data }) {
      data.flData.dic[LIU_QING] = OneFLData.with({ cfgId: LIU_QING, lv: 10 });
      data.flData.dic[SHI_GAN] = OneFLData.with({ cfgId: SHI_GAN, lv: 9, exp: 1790 });
    },
  });
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQFriendshipInfoView, {
    args: [LIU_QING, FriendPage.Gift],
  });
  const { ui } = await opened(UINameConst.VQFriendshipInfoView);
  await play(300);
  const { m_container: container } = ui;
  container.onClickCostItem(0);
  await until("好感度已满,你们已经彼此最重要的存在");
  await tapThrough("交情");
  expect(textsOnScreen()).not.toContain("送点什么");
  // Of the presents that his goals ask for, he had but few.
  const goals = VQPresentMgr.ins.giftsOf(LIU_QINGS_GOALS);
  const states = goals.map((row) => VQPresentMgr.ins.stateOf(row));
  // The set folds equal states into one, so this demands that every goal can be claimed, and also
  // that there is at least one.
  expect(new Set(states)).toEqual(new Set([GoalState.CanReceive]));
  await tapThrough("送礼");
  tap(ui.m_btn_next);
  await play(300);
  // Looked up only after turning to the next partner, since the presents on show are those of
  // whoever is in view.
  const drink = container.showItemArr.findIndex(({ item_id }) => item_id === 754);
  tap(container.m_list_cost.cellAt(drink)!);
  await play(200);
  tap(container.m_list_cost.cellAt(drink)!);
  await until("好感度已达上限,不可选择");
  expect(container.selectCountObj).toEqual({ 754: 1 });
});

test("an errand from the map: sent off, back by the clock, paid once, through a restart", async () => {
  const game = await startGame(GROWN);
  const { player } = game;
  JumpView.jump(1318);
  const board = await opened(UINameConst.VQPartnerDispatchView);
  await play(600);
  expect(VQPartnerDispatchData.dataArr).toHaveLength(3);
  // Without a `sync` the board on screen still shows its older errands when the refresh is tapped.
  player.data.vq_ETData.oneDic[1] = OneETData.with({ id: 1 });
  player.data.vq_ETData.oneDic[2] = OneETData.with({ id: 2 });
  tap(board.ui.m_btn_refresh);
  await until(() => DC.selfVo.vq_ETData.dayNum === 1);
  // The keys are places on the board and `id` names the errand in each. The restart carries this
  // fixed pair to the client, so that what follows doesn't hang on a random draw.
  player.data.vq_ETData.oneDic = { 1: OneETData.with({ id: 1 }), 2: OneETData.with({ id: 5 }) };
  const { server, network } = await restartServer(game);
  await until(() => VQPartnerDispatchData.getDataByIndex(0)?.cfg.id === 1);
  tap(board.ui.m_item3);
  const { ui: choice } = await opened(UINameConst.VQPartnerDispatchTipView);
  await play(500);
  // An errand opens with its team already chosen. Tapping the slot empties it, which is what makes
  // the start refuse; the automatic choice then fills it again.
  tap(choice.m_list_slot.cells[0]);
  tap(choice.m_btn_start);
  await until("请先上阵伙伴");
  tap(choice.m_btn_auto);
  await play(200);
  // Somebody who isn't chosen, tapped while the team is full.
  tap(choice.m_list_partner.cells.find(({ m_look }) => m_look.selectedIndex === 0)!);
  await until("已经选够了");
  tap(choice.m_btn_start);
  const [entry] = VQPartnerDispatchData.dataArr;
  await until(() => VQPartnerDispatchData.dataArr[0].state === ErrandState.Dispatching);
  await until(() => choice.isDisposed);
  tap(board.ui.m_item3);
  const { ui } = await opened(UINameConst.VQPartnerDispatchTipView);
  expect(entry.cfg.friendshipSign.length).toBe(1);
  expect(VQPartnerDispatchData.getUnlockPartnerArr().map(({ dispatched }) => dispatched)).toEqual([
    false,
    true,
  ]);
  // One second beyond the hour, so the errand is over whatever time the steps before have used.
  await moveClock(server, HOUR + 1);
  await until(() => ui.m_state.selectedIndex === ErrandState.Completed);
  await play(500);
  const food = DC.getItemCostNum(701);
  tap(ui.m_btn_get);
  await until(() => DC.getItemCostNum(701) > food);
  expect(DC.getItemCostNum(701) - food).toBe(12); // eight, and half as many for the right man
  expect(VQPartnerDispatchData.dataArr[0].state).toBe(ErrandState.IsGetReward);

  // Nobody is sent on an errand of the batch that is going.
  (await opened(UINameConst.VQGetRewardView)).close();
  await play(600);
  const told = notices();
  // Holds back the answer to the refresh, so the old batch is still on screen with a team ready to
  // go. The start tapped meanwhile must neither send anybody nor raise a notice once the answers
  // flow again.
  network.isHeld = true;
  tap(board.ui.m_btn_refresh);
  tap(board.ui.m_item4);
  const { ui: old } = await opened(UINameConst.VQPartnerDispatchTipView);
  expect(old.m_btn_start.grayed).toBe(false);
  tap(old.m_btn_start);
  network.isHeld = false;
  await until(() => DC.selfVo.vq_ETData.dayNum === 2);
  await play(600);
  expect(told).toEqual([]);
});

test("whoever is out on an errand is marked at the fire until he is back", async () => {
  const { server } = await startGame({
    ...GROWN,
    // `eT` is a moment on the server's clock, not a duration, hence `now + HOUR`.
    prepare({ data }, { now }) {
      data.vq_ETData.oneDic = { 1: OneETData.with({ id: 1, fArr: [SHI_GAN], eT: now + HOUR }) };
    },
  });
  JumpView.jump(1218);
  await opened(UINameConst.VQFriendshipView);
  await until("出门了");
  // Nobody collects the reward here: the mark must go by the clock alone.
  await moveClock(server, HOUR + 1);
  await until(() => !textsOnScreen().includes("出门了"));
});

test("an errand that opens has its team, and a free new batch calls whoever has nothing to do", async () => {
  const { player } = await startGame(GROWN);
  const calls = () => VQReddotManager.ins.getReddotCount(VQReddotConst.partnerDispatch);
  player.data.vq_ETData.oneDic = {
    1: OneETData.with({ id: 5 }),
    2: OneETData.with({ isReward: true, id: 1 }),
    3: OneETData.with({ isReward: true, id: 2 }),
  };
  sync(player, "vq_ETData");
  JumpView.jump(1318);
  const { ui: board } = await opened(UINameConst.VQPartnerDispatchView);
  await play(600);
  // Place 1 is still open and has somebody to send, so it calls. The button for a new batch stays
  // quiet as long as there is such an errand.
  expect([calls(), board.m_btn_refresh.m_red.visible]).toEqual([1, false]);
  tap(board.m_item3);
  const { ui: errand } = await opened(UINameConst.VQPartnerDispatchTipView);
  const chance = errand.m_rate.text.replace(" ", "");
  expect(chance).toMatch(/\d%$/);
  expect(board.m_item3.m_rate.text).toContain(chance);
  tap(errand.m_btn_start);
  await play(600);
  // 柳青 knows the way; 石敢 is at home.
  expect(DC.selfVo.vq_ETData.oneDic[1].fArr).toEqual([LIU_QING]);
  // The count is 1 again but for another reason: all that was open is under way or paid, and now
  // the free batch calls.
  expect([calls(), board.m_btn_refresh.m_red.visible]).toEqual([1, true]);
  tap(board.m_btn_refresh);
  await play(600);
  expect([calls(), board.m_btn_refresh.m_red.visible]).toEqual([1, false]);
  // Nothing open and no free batch left, so neither the errands nor the button may call.
  player.data.vq_ETData.oneDic[2].isReward = player.data.vq_ETData.oneDic[3].isReward = true;
  player.data.vq_ETData.dayNum = VQEtaskfreshTbl.freeNum;
  sync(player, "vq_ETData");
  await play(600);
  expect([calls(), board.m_btn_refresh.m_red.visible]).toEqual([0, false]);

  // Nobody is asked for jade while what they have brought keeps a new batch away.
  player.data.vq_ETData.oneDic[1].eT = 1;
  sync(player, "vq_ETData");
  await play(600);
  tap(board.m_btn_refresh);
  await until("先收下他们带回来的，才有新活儿");
  expect(textsOnScreen()).not.toContain("取消");

  // Whoever leaves meanwhile is chosen no more.
  const { oneDic } = player.data.vq_ETData;
  oneDic[2] = OneETData.with({ id: 2 });
  sync(player, "vq_ETData");
  await play(600);
  tap(board.m_item4);
  const { ui } = await opened(UINameConst.VQPartnerDispatchTipView);
  expect(ui.m_btn_start.grayed).toBe(false);
  // Another errand takes 石敢 while this window has him chosen. The window must drop him by itself,
  // and with nobody left its button turns gray.
  oneDic[3] = OneETData.with({ id: 3, fArr: [SHI_GAN], eT: player.server.now + HOUR });
  sync(player, "vq_ETData");
  await until(() => ui.m_btn_start.grayed);
});

test.each([
  { errand: 10, goes: ["云娘"], why: "she makes it certain alone" },
  { errand: 14, goes: ["石敢"], why: "he has both tags" },
  { errand: 1, goes: ["小鱼"], why: "the close friend is kept for great errands" },
  { errand: 27, goes: ["柳青", "阿九", "石敢"], why: "a close friend makes it surer" },
])("on errand $errand go $goes: $why", ({ errand, goes }) => {
  const people = VQFriendshipLedgerTbl.getAllCfg().map(({ id }) => id);
  // Everybody has joined, and only 石敢 is a close friend at level 10, so each row turns on tags,
  // chance and whether he is spared.
  const known = people.map((id) => [id, OneFLData.with({ lv: id === SHI_GAN ? 10 : 1 })]);
  const team = chooseTeam(VQExplorationTaskTbl.getCfg(errand)!, people, Object.fromEntries(known));
  // Compares the order as well as the names.
  expect(team.map((id) => VQFriendshipLedgerTbl.getCfg(id)!.name)).toEqual(goes);
});

// Levels are dealt to partners 1, 2 and so on by position, and `away` holds their ids. Level 9
// isn't enough for errand 27: with levels 9 and 10, only the absence of partner 2 leaves nobody,
// while partner 1 may be out without harm.
test.each([
  { levels: [], away: [], why: "还没有伙伴，先去认识几位" },
  { levels: [9], away: [], why: "再熟一些，他们才肯去这么远" },
  { levels: [9, 10], away: [2], why: "肯去的都在外头，等他们回来" },
  { levels: [9, 10], away: [1], why: undefined },
])("levels $levels, away $away: to a great errand go none: $why", ({ levels, away, why }) => {
  const partners = Object.fromEntries(levels.map((lv, at) => [at + 1, OneFLData.with({ lv })]));
  expect(whyNobody(VQExplorationTaskTbl.getCfg(27)!, partners, new Set(away))).toBe(why);
});

test("a new batch of errands holds none that he has just sent away", async () => {
  const { player } = await startGame(GROWN);
  const board = player.data.vq_ETData;
  // Goes through `board` at each call, so it sees the current batch even if `oneDic` has been
  // replaced.
  const ids = () => Object.values(board.oneDic).map(({ id }) => id);
  for (let batch = 0; batch < 9; batch++) {
    const before = ids();
    // The second number is how many batches were drawn before, 0 to 8 here, and the last request
    // of the case goes on with 9. A refusal of 0 means it was granted.
    expect((await ask(eCmdType.explorationTask1, [2, batch])).refusal).toBe(0);
    expect(ids().filter((id) => before.includes(id))).toEqual([]);
  }
  // Whoever is back keeps a place that a new batch could fill.
  board.oneDic[1] = OneETData.with({ id: 1, fArr: [SHI_GAN], eT: 1 });
  expect((await ask(eCmdType.explorationTask1, [2, 9])).refusal).not.toBe(0);
});

test("a slow box: onto the shelf from the bag, a partner helps, and the clock opens it", async () => {
  const game = await startGame({ ...GROWN, stock: { ...GROWN.stock, 311: 2, 312: 1 } });
  const shelf = await pageOf<PartnerBagView>(PartnerPage.Bag);
  const told = notices();
  // A thumb taps twice, and at once on the next one, and on the shelf, where nothing stands yet.
  const { cells } = shelf.ui.m_list;
  // The second tap on 311 must not spend the other box of that kind: one stays in the bag, and 312
  // takes the next place.
  for (const box of [311, 311, 312]) tap(cells.find(({ cfgId }) => cfgId === box)!);
  tap(shelf.ui.m_slot0);
  const { timeBoxArr } = DC.getBagData().boxData;
  await until(() => timeBoxArr[1]?.boxId === 312);
  await play();
  expect([timeBoxArr[0].boxId, DC.getItemCostNum(311), told]).toEqual([311, 1, []]);
  expect(PartnerMgr.checkHaveBoxPos()).toBe(true);
  const { eT } = DC.getBagData().boxData.timeBoxArr[0];
  tap(shelf.ui.m_slot0.m_btn);
  const waiting = await opened(UINameConst.VQTimeBoxTipView);
  await play(400);
  // An hour, less the two helps that are free.
  expect(textsOnScreen(waiting.ui.m_btn_now)).toEqual(["打开", "8"]);
  tap(waiting.ui.m_btn_help);
  // One help takes 600 seconds off the end, ten minutes of the hour.
  await until(() => DC.getBagData().boxData.timeBoxArr[0].eT === eT - 600);
  await closeTop();
  const { server } = await restartServer(game);
  await until(() => DC.getBagData().boxData.timeBoxArr[0]?.boxId === 311);
  await moveClock(server, HOUR);
  await until("打开");
  await play(300);
  tap(shelf.ui.m_slot0.m_btn);
  // A place on the shelf isn't removed when its box is opened; `boxId` 0 marks it as free.
  await until(() => DC.getBagData().boxData.timeBoxArr[0].boxId === 0);
});

test("boxes open by the batch, earn points, and these a gift", async () => {
  await startGame(GROWN);
  const { ui } = await pageOf<VQOpenBoxView>(PartnerPage.OpenBox);
  tap(ui.m_box4);
  await until("暂无宝箱");
  tap(ui.m_btn_open);
  await until("暂无宝箱，可通过领取挂机奖励获得宝箱！");
  tap(ui.m_btn_right);
  await until("打开10个宝箱");
  tap(ui.m_btn_rate);
  const chances = await opened(UINameConst.VQGachaAntiqueProbabilityView);
  await until("18%");
  chances.close();
  await play(400);
  tap(ui.m_btn_score);
  await until("积分不足，通过开启宝箱可以获得积分！");
  tap(ui.m_btn_open);
  // Twelve were held and ten go at once.
  await until(() => DC.getItemCostNum(301) === 2);
  await opened(UINameConst.VQGachaRewardView);
  // Counts the flying points anew at each call. They must wait until the prize window is closed:
  // none while it is open, five afterwards.
  const scores = () => findNodes(({ name }) => name === "flyIcon").length;
  expect(scores(), "across the prize").toBe(0);
  await play(1500);
  // Two are left: the window offers what the page would open.
  expect(textsOnScreen()).toContain("打开2个宝箱");
  await tapThrough("打开1个宝箱");
  await until(() => DC.getItemCostNum(301) === 1);
  expect((await opened(UINameConst.VQGachaRewardView)).ui.m_list_reward.numItems).toBe(1);
  await play(1500);
  await closeTop();
  expect(scores()).toBe(5);
  const jade = DC.getItemCostNum("GOLD");
  tap(ui.m_btn_score);
  await until(() => DC.getItemCostNum("GOLD") === jade + 10);
  // One is left, and the idling's way there calls.
  expect(VQReddotManager.ins.getReddotCount(VQReddotConst.partnerChests)).toBe(1);
  JumpView.openNamed("VQIdleRewardView");
  const { m_btn_road: way } = (await opened(UINameConst.VQIdleRewardView)).ui;
  expect(way.m_red.visible).toBe(true);
  // The partner window is closed first, so that the tap on the way has to open it again, turn to
  // the boxes and start opening.
  PartnerMainCtrl.ins.openOrCloseMainView(false);
  await play(500);
  tap(way);
  await until(() => PartnerMainCtrl.ins.pageAt(PartnerPage.OpenBox)?.isOpening);
});

test("the dog's road: the chest opens the pile, and leaving the page stops all that moves", async () => {
  const { server, player } = await startGame(GROWN);
  await moveClock(server, 5 * HOUR);
  // The player moves on from chapter 22 while the page is still shut, and the page is opened only
  // after the client knows.
  standAt(player, 24, 1);
  sync(player, "vq_exploreChapterData");
  const road = await pageOf<VQHookView>(PartnerPage.Road);
  await play(9000);
  expect([road._runing, road.ui.m_map.m_run.playing]).toEqual([true, true]);
  tap(road.ui.m_boxArea);
  await play(600);
  const coins = DC.getItemCostNum("MONEY");
  tap(road.ui.m_panel.m_btn_get);
  await until(() => DC.getItemCostNum("MONEY") > coins);
  const gains = await opened(UINameConst.VQGetRewardView);
  await play(1500);
  tap(gains.ui.m_mask);
  await until("路更远了");
  await play(500);
  tapText("好样的");
  await play(500);
  E.ins.event(EventName.PARTNER_MAIN_TAB_CHANGE, [PartnerPage.OpenBox]);
  await play(500);
  // Both the page's own loop and the animation of the map must stop, or they would run on behind a
  // page nobody sees.
  expect([road._runing, road.ui.m_map.m_run.playing]).toEqual([false, false]);
});

// Each pair is a number that must be held and how many then open. The first pair that fits wins,
// not the largest: 150 boxes open 50 or 10 depending on the order alone. If none fits, as with 5
// boxes or an unreadable threshold, all that are held open.
test.each([
  {
    held: 150,
    openall: [
      [100, 50],
      [10, 10],
    ],
    opens: 50,
  },
  {
    held: 150,
    openall: [
      [10, 10],
      [100, 50],
    ],
    opens: 10,
  },
  {
    held: 5,
    openall: [
      [100, 50],
      ["many", 3],
    ],
    opens: 5,
  },
  { held: 0, openall: [[10, 10]], opens: 0 },
])("of $held boxes $opens open at once", ({ held, openall, opens }) => {
  expect(getOpenNum(held, { openall: openall as [number, number][] })).toBe(opens);
});

// `isReward` decides first, then an empty team, and only then the clock. The end itself counts as
// over: at 100 an `eT` of 100 is completed and 101 is still under way.
test.each([
  { errand: { fArr: [], eT: 0, isReward: true }, state: ErrandState.IsGetReward },
  { errand: { fArr: [], eT: 0, isReward: false }, state: ErrandState.NotDispatch },
  { errand: { fArr: [1], eT: 100, isReward: false }, state: ErrandState.Completed },
  { errand: { fArr: [1], eT: 101, isReward: false }, state: ErrandState.Dispatching },
])("at 100 the errand $errand is $state", ({ errand, state }) => {
  expect(errandState(errand, 100)).toBe(state);
});

// Four attributes make three lines: the break goes in before the third and again before the
// fourth, because the break itself counts as a part and keeps the number of parts even.
test("what goes beyond the last level is lost, and attributes stand two on the first line", async () => {
  await startGame(GROWN);
  const top = { cfgId: LIU_QING, lv: 9, exp: 0, star: 0 };
  expect(afterGain(top, nextLevelOf(LIU_QING, 9)!.exp + 5)).toEqual({ lv: 10, exp: 0 });
  expect(
    getPropStr([
      ["ATK", 1],
      ["HP", 2],
      ["DEF", 3],
      ["SPEED", 4],
    ]).split("\n"),
  ).toHaveLength(3);
});
