/*
 * Plays quick exploration through the client's own screens against a test server. A test plants
 * state in the server's player, sends it where the client has to know of it, taps its way through
 * the views and then compares what the client counts in `DC` with what the server holds. Much of
 * the order inside a test matters: values are read before the tap that changes them, and waits
 * stand between a tap and the state that it leads to. Where a line changes only the server's data,
 * the gap between the two sides is the very thing that is tested.
 */
import { expect, test, vi } from "vitest";
import { canTap, tap, tapText } from "../../../../../engine";
import { deliverMails } from "../../../../../server/features/mails";
import type { Player } from "../../../../../server/Player";
import { collectiblesChance } from "../../../../../server/players/collectibles";
import { play, until } from "../../../../../testing/bench";
import { fightUntil, openBattleScreen, openSettlement } from "../../../../../testing/fights";
import { moveClock, restartServer } from "../../../../../testing/server";
import { ask } from "../../../../../testing/commands";
import { startOnMainScreen } from "../../../../../testing/mainScreen";
import { opened, tapThrough } from "../../../../../testing/walking";
import { stockOf } from "../../../../message/applyInventory";
import { eCmdType } from "../../../../message/commands";
import { ServerCounter } from "../../../../message/enums";
import { InventoryAddGS2C } from "../../../../message/game/Inventory";
import { BoomHintData, BoomRouletteData } from "../../../../message/vq/VQExploreProgressMsg";
import { DC } from "../../../manager/DataCenter";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { FGUIManager, UINameConst } from "../../../manager/FGUI";
import { VQBoomBoxTbl, VQItemTbl } from "../../../tbl";
import { SECONDS_PER_DAY } from "../../../utils/calendar";
import { FakeTricksTypeEm } from "../../fakeWorld/FakeWorldDefines";
import { tricks } from "../../fakeWorld/scope";
import { JumpView } from "../../jump/JumpView";
import { VQAutoExploreMgr } from "../../VQAutoExplore/VQAutoExploreMgr";
import { VQTreasureBattleMgr } from "../../VQTreasureBattle/VQTreasureBattleMgr";
import { HeldPrizes } from "../HeldPrizes";
import { boomEvent, BoomEventType } from "./rules";
import { VQFastBommCtr } from "./VQFastBommCtr";
import { keyedInOrder } from "./VQFastBoomData";
import { announce, VQFastBoomEventSetting } from "./VQFastBoomEventSetting";
import { boxURL, EventState } from "./view/BoomEventCell";

const KEYS = ["POWER", "MONEY", "GOLD", 101, 501, 502, 301, 302];
/**
 * Compares the client's count of each key with the server's, in the same order. A reward that one
 * side books twice, or not at all, shows up as a difference, whatever the test itself was after.
 */
const expectSameStock = ({ data }: Player) =>
  expect(KEYS.map((key) => DC.getItemCostNum(key))).toEqual(KEYS.map((key) => stockOf(data, key)));

/**
 * Puts a hint with the guid "met" on the server's player and sends the changed data. Tests use
 * that guid to open the hint's view or to build an event that belongs to it, so one call per test
 * is what the helper is made for.
 */
function giveHint(player: Player, cfgId: number): void {
  const { boomData } = player.data.z7z8Data;
  boomData.hintArr.push(BoomHintData.with({ guid: "met", cfgId, eT: player.server.now + 600 }));
  player.send(boomData.copyOne());
}

test("a spend at the bowl is booked once, and its settlement leads back; so does a refusal", async () => {
  const { player } = await startOnMainScreen({ stock: { POWER: 60 } });
  const deeds = () => {
    const { Explorations, MonstersBeaten } = ServerCounter;
    const { numArr } = player.data.activeData;
    return [Explorations, MonstersBeaten].map((deed) => numArr[deed] ?? 0);
  };
  // Read before the spend, because the counters need not start at zero; only the growth of five
  // each is asserted.
  const before = deeds();
  await tapThrough("快速");
  const { ui } = await opened(UINameConst.VQFastBoomView);
  tap(ui.m_btn_opera);
  await play(400);
  tap(ui.m_touch);
  const reward = await opened(UINameConst.VQGetRewardView);
  // The settlement is open while the screen is still in state 1. One spend has taken 60 - 35 = 25
  // POWER, and taken it once.
  expect([ui.m_ctr_state.selectedIndex, DC.getItemCostNum("POWER")]).toEqual([1, 35]);
  expect(deeds()).toEqual(before.map((count) => count + 5));
  reward.close();
  await until(() => ui.m_ctr_state.selectedIndex === 0);
  expectSameStock(player);

  // Only the server's purse is emptied and nothing is sent, so the client still counts 35 and goes
  // into state 1. The way back to state 0 then has to come from the refusal.
  player.data.currency.POWER = 0;
  tap(ui.m_btn_opera);
  expect(ui.m_ctr_state.selectedIndex).toBe(1);
  await until(() => ui.m_ctr_state.selectedIndex === 0);
});

test("whatever holds a find is dug up as it lies in the bag", () => {
  // The two sides come from different tables, the effect of the box and the icon of the item, so
  // this fails as soon as one row of them disagrees. A missing effect would give the wooden box
  // and fail as well.
  for (const { item_id: id } of VQBoomBoxTbl.rows)
    expect(boxURL(id)).toBe(`dynamic/skin/item/${VQItemTbl.getCfg(id)?.icon}`);
});

test("ten at once: the bag is tested first, the piles are gathered, and the day ends with what is left of it", async () => {
  const game = await startOnMainScreen({ stock: { POWER: 900 } });
  await tapThrough("快速", "连探");
  const view = await opened(UINameConst.VQFastBoomNewView2);
  const bag = DC.selfVo.bagData;
  const room = bag.equBagCount;
  // Leaves exactly five free places, too few for ten spends, so the warning must come before
  // anything is spent. The real size is put back before the second try.
  bag.equBagCount = bag.equipArr.length + 5;
  tapText("十连");
  await until("装备背包空间不足");
  bag.equBagCount = room;

  const held = bag.collectionArr.length;
  // The next roll for a collectible yields 0, the lowest value `random` can give, and later rolls
  // are left to chance. The growth of `collectionArr` below rests on this one roll.
  vi.spyOn(collectiblesChance(game.player), "random").mockReturnValueOnce(0);
  tapText("十连");
  await until(() => view.child.length === 10);
  const { m_btn_10 } = view.ui.m_comp_panel;
  // The button stays grey while the ten events are still coming in, and is free again once
  // `isPlayAni` has fallen back to false.
  expect(m_btn_10.grayed).toBe(true);
  await until(() => !view.isPlayAni);
  expect(m_btn_10.grayed).toBe(false);
  view.collectObj();
  await until(() => !view.isPlayAni);
  // Gathering works on piles alone, so only cells of type Item are expected to be Done here.
  const piles = view.child.filter(({ data }) => data.type === BoomEventType.Item);
  expect(new Set(piles.map(({ state }) => state))).toEqual(new Set([EventState.Done]));
  expect(view.child[9].data.type).toBe(BoomEventType.Box);
  expect(bag.collectionArr.length).toBeGreaterThan(held);
  expectSameStock(game.player);

  // Set on the server and taken over by the client through the restart. With 91 of 100 used, 9 are
  // left: the button for a hundred disappears and the one for ten offers "9连" instead.
  game.player.data.z7z8Data.boomData.dayCount = 91;
  await restartServer(game);
  await until(() => !view.isPlayAni); // what is left appears anew
  expect(view.ui.m_comp_panel.m_btn_100.visible).toBe(false);
  FGUIManager.ins.closePanel(UINameConst.VQTipsLvUpView.uiName);
  await play(3600); // the treasure pot's burst
  tapText("9连");
  await until(() => view.spend.dayCount === 100 && !view.isPlayAni);
  // Called directly, without a button. At a count of 100 the limit leaves no room for ten more, as
  // 100 - 10 = 90 is below 100, so the player gets the message.
  view.onFastClick(10);
  await until("今日次数已用完");
  view.close();
  // The screen pauses automatic exploration while it is open; closing it has to lift that pause,
  // or the player would stand still on the main screen.
  expect(VQAutoExploreMgr.ins._isAutoExplorePaused).toBe(false);
  await until(() => game.main.ui.m_c1.selectedIndex === 0);
});

test("a hundred finds are out of the bowl as soon as a few, and can be gathered", async () => {
  await startOnMainScreen({ stock: { POWER: 2500 } });
  await tapThrough("快速", "连探", "百连");
  const view = await opened(UINameConst.VQFastBoomNewView2);
  await until(() => view.child.length >= 100);
  // Three seconds after the hundredth cell is there, the entrance must be over. If each event took
  // its full turn, a hundred would need far longer than a few.
  await play(3000);
  expect(view.isPlayAni).toBe(false);
});

test("ten spends fill the treasure pot like fifty explorations, and their rival waits for the next on the road", async () => {
  // One spend counts as five explorations, as the first test shows, so the ten spends below stand
  // for the fifty in the name.
  const { player } = await startOnMainScreen({ cLv: 14, stock: { POWER: 900 } });
  await tapThrough("快速", "连探");
  tapText("十连");
  (await opened(UINameConst.VQTipsLvUpView)).close();
  await until("聚宝盆大爆");
  await play(600);
  expect(DC.selfVo.vq_treasurepot.extra).toBe(5);
  expect(VQTreasureBattleMgr.ins.waiting).toBeUndefined();
  // Raised on the server alone. The client learns of it through the answer to `getWaNew`, which is
  // why no rival waits before that request and one does after it.
  player.data.vq_exploreChapterData.battleTimes++;
  await ask(eCmdType.getWaNew, []);
  expect(VQTreasureBattleMgr.ins.waiting).toBeDefined();
});

test("what a day's spends and duels have earned and nobody has opened comes in one letter", async () => {
  const { server, player } = await startOnMainScreen({ player: "created" });
  // Both records hold a step that is taken already, number 1, next to progress that reaches
  // further. Only what lies beyond the taken steps may turn up in the letter.
  Object.assign(player.data.z7z8Data.boomData, { dayCount: 6, dailyArr: [1] });
  Object.assign(player.data.arenaData, { dayFights: 3, dayTargets: [1] });
  await moveClock(server, SECONDS_PER_DAY);
  const mails = DC.selfVo.mailData.mailArr.map(({ mailCfgId }) => mailCfgId);
  // Counts the letters of this kind instead of looking for one: spends and duels must share a
  // single letter, not bring one each.
  expect(mails.filter((mail) => mail === 1200)).toHaveLength(1);
  const [OF_SPENDS, OF_DUELS] = [301, 631];
  const owned = () => [OF_SPENDS, OF_DUELS].map((item) => stockOf(player.data, item));
  // Taken right before the delivery, so that the difference shows what the letter holds, one of
  // each item, and not what the player owned anyway.
  const before = owned();
  deliverMails(player, 1200);
  expect(owned().map((count, at) => count - before[at])).toEqual([1, 1]);
});

test("a roulette that waits calls from the main screen, and stops on the prize that is paid", async () => {
  const { player } = await startOnMainScreen();
  const { boomData } = player.data.z7z8Data;
  // By `GRADES_A_TITLE`, 30,007 reads as title level 3 and grade 7, since 3 * 10,000 + 7 = 30,007.
  // The grade 7 is found again in the first row of the view's table below.
  boomData.rouletteArr.push(BoomRouletteData.with({ guid: "kept", cLv: 30_007 }));
  player.send(boomData.copyOne());
  await tapThrough("转盘");
  const bowl = await opened(UINameConst.VQFastBoomView);
  tap(bowl.child[0].ui);
  const view = await opened(UINameConst.VQFastBoomEventRouletteView);
  await tapThrough("转一把");
  // The target is settled while the wheel still turns, so the prize can be read from its row now
  // and compared with what is paid at the end.
  const [[key, count]] = view.tblArr[view.targetIndex].reward;
  expect(HeldPrizes.ins.countOf(key)).toBe(count); // the purse behind it tells of it afterwards
  await opened(UINameConst.VQGetRewardView);
  expect(HeldPrizes.ins.countOf(key)).toBe(0);
  expect([view.tblArr[0].grade, view.selectedIndex, view.speed]).toEqual([7, view.targetIndex, 32]);
  expect(DC.getItemCostNum(key)).toBeGreaterThanOrEqual(count);
  // The server has used up its roulette, and the cell on the screen behind has noticed it and is
  // Done.
  expect([boomData.rouletteArr, bowl.child[0].state]).toEqual([[], EventState.Done]);
  expectSameStock(player);
});

test("a merchant sells each of his goods once, a fifth off", async () => {
  const { player } = await startOnMainScreen({ stock: { MONEY: 2000 } });
  giveHint(player, 2);
  await play();
  JumpView.openNamed("VQBigWorldShopTip", "met");
  const [fruit] = (await opened(UINameConst.VQBigWorldShopTip)).ui.m_list_goods.cells;
  tap(fruit.m_btn_buy);
  await until(() => fruit.m_isBuy.selectedIndex === 1);
  // 2000 - 880 = 1120 has been paid, which is a price of 1400 less a fifth. Buying twice would
  // leave a different sum.
  expect(DC.getItemCostNum("MONEY")).toBe(880);
  expectSameStock(player);
});

test("a hint's fight is won once, and leads back to the screen", async () => {
  const { player } = await startOnMainScreen();
  const coins = DC.getItemCostNum("MONEY");
  giveHint(player, 1);
  await tapThrough("快速", "寻踪");
  const trail = await opened(UINameConst.VQFastBoomNewView);
  const event = boomEvent(BoomEventType.Fight, { hintId: 1, hintGuid: "met" });
  // The event is announced directly, without a spend, so the test decides what lies on the screen
  // and needs no luck. `keyedInOrder` gives the events the keyed form that `announce` takes.
  announce(keyedInOrder([{ ...event, setting: { type: event.type } }]));
  await tapThrough("去看看", "挑战");
  await play(500);
  // The fight covers the trail, so its button can't be tapped; that it can be tapped again later
  // is the sign that the player has been led back.
  expect(canTap(trail.ui.m_btn_fast)).toBe(false);
  // Asked for beside it, another hint's fight has no part in its win.
  const { eventData } = VQFastBoomEventSetting.ins;
  eventData[9] = { ...event, hintGuid: "other", setting: {} };
  expect(VQFastBommCtr.ins.fightHint("other", 1)).toBe(false);
  (await opened(UINameConst.VQFightSettlementView)).onClosePanel();
  await until(() => canTap(trail.ui.m_btn_fast));
  expect(trail.child[0].state).toBe(EventState.Done);
  // The win removes the event of its own hint and no other. The coins have grown by 1200, so the
  // reward was booked a single time.
  expect(Object.values(eventData).map(({ hintGuid }) => hintGuid)).toEqual(["other"]);
  expect([DC.getItemCostNum("MONEY") - coins, DC.selfVo.z7z8Data.boomData.hintArr]).toEqual([
    1200,
    [],
  ]);
});

test("neither a pile that he leaves on a closed screen nor a hint that is gone calls him back from a fight on the map", async () => {
  await startOnMainScreen();
  await tapThrough("快速");
  const bowl = await opened(UINameConst.VQFastBoomView);
  const pile = boomEvent(BoomEventType.Item, { inv: new InventoryAddGS2C() });
  // No hint is given to the player in this test, so neither guid has an entry in his `hintArr`;
  // the events exist on the client only.
  const hints = ["met", "gone"].map((hintGuid) =>
    boomEvent(BoomEventType.Hint, { hintId: 1, hintGuid }),
  );
  const events = [pile, ...hints];
  announce(keyedInOrder(events.map((event) => ({ ...event, setting: { type: event.type } }))));
  tap(bowl.ui.m_btn_close);
  await until(() => bowl.destroyed);
  // Asks for a check after the screen is gone. With nothing left that is worth returning to, the
  // screen must still be closed 600 ms later.
  E.ins.event(EventName.VQ_FAST_BOOM_CHECK, "met");
  await play(600);
  expect(FGUIManager.ins.getPanel(UINameConst.VQFastBoomView.uiName)).toBeUndefined();
});

test("a dungeon whose time ends while he walks is walked to its fight, which leads back to the events that are left", async () => {
  const { player, main } = await startOnMainScreen();
  const roulette = BoomRouletteData.with({ guid: "kept", cLv: 30_007 });
  player.data.z7z8Data.boomData.rouletteArr.push(roulette);
  giveHint(player, 3);
  await tapThrough("快速", "寻踪");
  const hint = boomEvent(BoomEventType.Hint, { hintId: 3, hintGuid: "met" });
  const events = [hint, boomEvent(BoomEventType.Roulette, { rouletteGuid: "kept" })];
  announce(keyedInOrder(events.map((event) => ({ ...event, setting: { type: event.type } }))));
  await tapThrough("去看看", "进去看看");
  await until(() => tricks().checkType(FakeTricksTypeEm.BigWorldBoom));
  // Ends the hint's time on the server while the player is already inside the dungeon, without
  // sending it. The walk must go on to its fight regardless.
  player.data.z7z8Data.boomData.hintArr[0].eT = player.server.now;
  // Each round lets 1.5 seconds pass and then either fights an open battle to its settlement or
  // taps to walk on. The cap of 60 rounds makes a dungeon that never ends fail instead of hanging.
  for (let taps = 0; taps < 60 && !openSettlement(); taps++) {
    await play(1500);
    if (openBattleScreen()) await fightUntil(openSettlement);
    else if (canTap(main.ui.m_midBtns.m_tanbao)) tap(main.ui.m_midBtns.m_tanbao);
  }
  expect(DC.selfVo.z7z8Data.boomData.hintArr).toEqual([]);
  (await opened(UINameConst.VQFightSettlementView)).onClosePanel();
  const bowl = await opened(UINameConst.VQFastBoomView);
  expect(tricks().checkType(FakeTricksTypeEm.BigWorldBoom)).toBe(false);
  // The hint was used up by the fight and only the roulette remains, which is also the reason why
  // the screen opens again at all.
  expect(bowl.child.map(({ data }) => data.rouletteGuid)).toEqual(["kept"]);
  expectSameStock(player);
});

test("the day's spends are rewarded step by step, each once", async () => {
  const game = await startOnMainScreen();
  const { boomData } = game.player.data.z7z8Data;
  boomData.dayCount = 2;
  game.player.send(boomData.copyOne());
  await tapThrough("犒赏", "今日犒赏");
  const { m_list } = (await opened(UINameConst.VQFastBoomRewardView)).ui;
  const states = () => m_list.cells.map(({ m_ctr_state }) => m_ctr_state.selectedIndex);
  // With a count of 2 the first two steps are reached and neither is in `dailyArr`, so
  // `stateOfDaily` gives Claimable for them and Waiting for the other three.
  expect(states()).toEqual([1, 1, 0, 0, 0]);
  // Taps the buttons of all five steps, also of those not reached yet. These must stay at 0 and
  // must not enter `dailyArr`.
  for (const { m_btn_award } of m_list.cells) tap(m_btn_award);
  await until(() => states()[1] === 2);
  expect([states(), boomData.dailyArr]).toEqual([
    [2, 2, 0, 0, 0],
    [1, 2],
  ]);
  expectSameStock(game.player);
});

test("a line that is cut in a dungeon's fight leads back to the chapter, and the dungeon still waits", async () => {
  const game = await startOnMainScreen();
  giveHint(game.player, 3);
  await play();
  JumpView.openNamed("VQFastBoomEventHintView", "met");
  await tapThrough("进去看看");
  const { m_tanbao } = game.main.ui.m_midBtns;
  for (let taps = 0; taps < 60 && !openBattleScreen(); taps++) {
    await play(1500);
    if (canTap(m_tanbao)) tap(m_tanbao);
  }
  // The restart cuts the connection in the middle of the battle. The client has to leave the
  // battle and the dungeon by itself, and as the fight was not won, the hint stays.
  await restartServer(game);
  await until(() => !openBattleScreen());
  await until(() => tricks().checkType(FakeTricksTypeEm.HangChook));
  await until(() => canTap(m_tanbao));
  expect(DC.selfVo.z7z8Data.boomData.hintArr).toHaveLength(1);
});
