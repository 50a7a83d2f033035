/*
 * Plays the dice expedition through its real windows against a running server. `onBoard` starts a
 * fighter, opens the board and makes its squares alike, so that the outcome of a throw does not
 * hang on the number of pips. `tripOf(player)` is the server's side and `DC.expeditionData` the
 * client's; a test that sets up a state by hand must keep the two in step wherever both are read.
 * Held or cut networks and a moved clock bring about the awkward moments, and the tests then wait
 * for a state rather than trust to timing.
 */
import { expect, test, vi } from "vitest";
import { canTap, tap, textsOnScreen } from "../../../../engine";
import { tripOf } from "../../../../server/features/expedition/trip";
import type { Player } from "../../../../server/Player";
import { book } from "../../../../server/players";
import { play, until } from "../../../../testing/bench";
import { expectSameStock } from "../../../../testing/commands";
import {
  openBattleScreen,
  openSettlement,
  skipFight,
  startFighter,
} from "../../../../testing/fights";
import { notices } from "../../../../testing/heard";
import { moveClock, restartServer } from "../../../../testing/server";
import type { StartOptions } from "../../../../testing/startGame";
import { opened, tapThrough } from "../../../../testing/walking";
import { eAnabasis, MainBottomBtnEm } from "../../../message/enums";
import { InventoryAddGS2C } from "../../../message/game/Inventory";
import { ItemGS2C } from "../../../message/game/ItemGS2C";
import { DataCenter, DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { ExpdSettingTbl, VQAdventureTbl, VQBoomHintDungeonTbl, VQExpdTreasureTbl } from "../../tbl";
import { SECONDS_PER_WEEK } from "../../utils/calendar";
import { StringUtils } from "../../utils/StringUtils";
import { FakeTricksTypeEm } from "../fakeWorld/FakeWorldDefines";
import { FakePlayRichMgr } from "../fakeWorld/mgr/tricks/FakePlayRichMgr";
import { tricks, world } from "../fakeWorld/scope";
import { JumpView } from "../jump/JumpView";
import { AdventureType } from "../VQAdventure/rules";
import { getAdventureNum } from "../VQAdventure/VQAdventureFuncs";
import { VQAdventureMgr } from "../VQAdventure/VQAdventureMgr";
import { VQFastBommCtr } from "../VQMain/boom/VQFastBommCtr";

const [EXPEDITION, COIN] = [1246, 237];
/** Treasures. */
const [MORE_COINS, MORE_FOR_WINS] = [16, 18];
const LONG_MS = 900_000;
const { ExpeditionMainView, ExpeditionFightView, ExpeditionTreasureView } = UINameConst;

/**
 * Counts windows that are up, but not those still opening, which the page's own check counts too.
 */
const isOpen = ({ uiName }: { uiName: string }) => !!FGUIManager.ins.getActivePanel(uiName);

async function boardPage() {
  const view = await opened(ExpeditionMainView);
  // The world and the loading window are waited for separately: the automatic holds back until the
  // world is loaded, and the loading window could still lie over the buttons.
  await until(() => world().isWorldLoaded && !FGUIManager.ins.getPanel("VQExploreLoadingView"));
  return { view, page: view.pages[0] };
}

/** On the board, all of whose squares but the start are of one kind. */
async function onBoard(square: eAnabasis, options?: StartOptions) {
  const running = await startFighter({ cLv: 11, shipGrade: 40, ...options });
  JumpView.jump(EXPEDITION);
  const board = await boardPage();
  const { lattice } = tripOf(running.player).board;
  // From index 1, so the start keeps its own kind. The client gets a copy, or the two sides would
  // share one array and a change on one would show on the other without any message.
  lattice.fill(square, 1);
  DC.expeditionData.lattice = [...lattice];
  return { ...running, ...board };
}

test(
  "from the hub: throw, walk, beat who bars the way, and the board is there after a restart",
  async () => {
    const running = await startFighter({ cLv: 11, shipGrade: 40 });
    await tapThrough("玩法", "冒险");
    const list = await opened(UINameConst.VQPlayMainList);
    list.ui.m_list.scrollToView(7);
    await play(300);
    await tapThrough("骰子远征");
    const { page } = await boardPage();
    // Done on the server alone, before the throw, as the square's effect is decided there.
    tripOf(running.player).board.lattice.fill(eAnabasis.fight, 1);
    const coins = DC.getItemCostNum(COIN);
    tap(page.ui.m_btn_roll);
    const rivals = await opened(ExpeditionFightView);
    // Three rivals must have come with the throw's answer, one for each cell of the window.
    expect(DC.expeditionData.rivals).toHaveLength(3);
    tap(rivals.ui.m_rival0.m_btn_fight);
    await skipFight();
    const settlement = await until(openSettlement);
    await play(600);
    settlement.onClosePanel();
    await play(1500);
    // Won means that no battle is due any more and that the coins have grown, by whatever amount.
    expect([DC.expeditionData.battle, DC.getItemCostNum(COIN) > coins]).toEqual([0, true]);
    expectSameStock(running.player);

    const { step, score, map } = DC.expeditionData;
    await restartServer(running);
    // After the restart the client must hold the same square, points and map, which shows that the
    // board was stored.
    expect(DC.expeditionData).toMatchObject({ step, score, map });
  },
  LONG_MS,
);

test("a fight won after the week's end pays, with all that was held for it, and leaves the new board alone", async () => {
  const { page, player, server } = await onBoard(eAnabasis.fight);
  // Strong enough to win against the raised power, so that the test hangs on the pay and not on
  // luck.
  Object.assign(player.data.propFight, { ATK: 9e6, HP: 9e8 });
  // Set before the throw, so that the rivals and their rewards are shown with the lap and the
  // treasures counted in.
  Object.assign(tripOf(player).board, { lap: 8, held: [MORE_COINS, MORE_FOR_WINS] });
  const coins = DC.getItemCostNum(COIN);
  tap(page.ui.m_btn_roll);
  const { m_rival2 } = (await opened(ExpeditionFightView)).ui;
  // On the eighth lap everybody fights 21% stronger, and the hardest another 9%.
  const power = Math.round(tripOf(player).board.rivals[2].combatPower * 1.21 * 1.09);
  await until(`战力 ${StringUtils.convertNum(power)}`);
  // 17, a fifth more for the win, and 15% more coins: what is over a whole one is a chance.
  expect(textsOnScreen()).toContain("23");
  tap(m_rival2.m_btn_fight);
  await until(openBattleScreen);
  // The week ends after the fight has begun and before it is won, which is the case in question.
  await moveClock(server, SECONDS_PER_WEEK);
  await skipFight();
  await until(() => DC.getItemCostNum(COIN) > coins);
  // 17 × 1.2 × 1.15 is 23.46, so 23 or 24 are paid; pay without what was held would be less.
  expect(DC.getItemCostNum(COIN) - coins).toBeGreaterThan(22);
  // The new board still stands at its start with no battle, so the old win has not touched it.
  expect(DC.expeditionData).toMatchObject({ battle: 0, step: 0 });
});

test.each(["board", "shop"])(
  "Monday's new board lies there with a word for whoever has the %s open",
  async (tab) => {
    const { page, view, server } = await onBoard(eAnabasis.rest);
    const { map } = DC.expeditionData;
    const told = notices();
    // With the shop open, the board's page is disabled while the week changes, and has to notice
    // it on its return.
    if (tab === "shop") view.ui.m_c1.selectedIndex = 1;
    await moveClock(server, SECONDS_PER_WEEK);
    // For the board's case this changes nothing; for the shop's it enables the board again.
    view.ui.m_c1.selectedIndex = 0;
    await until(() => world().isWorldLoaded && FakePlayRichMgr.ins._roadDatas.length > 0);
    await play(3000);
    const { lattice } = DC.expeditionData;
    expect(DC.expeditionData.map).not.toBe(map);
    // The road on the scene must have the new board's length, not that of the old one.
    expect(FakePlayRichMgr.ins._roadDatas).toHaveLength(lattice.length);
    // Exactly one: the event and the return to the page can both lead to the check for a new week.
    expect(told.filter((text) => text === "新的一周，棋盘也换了")).toHaveLength(1);
    tap(page.ui.m_btn_roll);
    // A last throw shows that the change of boards has not left the page busy.
    await until(() => DC.expeditionData.step > 0 && !page.isReqDice);
  },
);

test("a throw past those who bar the way asks first, also the automatic one", async () => {
  const { page } = await onBoard(eAnabasis.fight);
  tap(page.ui.m_btn_auto);
  // Closing the window without a fight leaves the battle due, and lets the automatic come to its
  // next throw.
  (await opened(ExpeditionFightView)).close();
  const question = "拦路的还等着过招，掷了骰子就不等了。掷吗？";
  await until(question);
  expect(page.isAutoRun).toBe(false);
  await tapThrough("取消");
  // Twice the pause of the automatic, so one that was still running would have thrown by now.
  await play(2000);
  const { step, battle } = DC.expeditionData;
  // Refusing the question leaves the rival where he was.
  expect(battle).toBeGreaterThan(0);

  tap(page.ui.m_btn_roll);
  await until(question);
  await tapThrough("确定");
  // Consent is enough for the throw, without a second tap.
  await until(() => DC.expeditionData.step !== step);
});

test("whoever comes back and throws before the last throw is answered can go on after it", async () => {
  const { page, view, network } = await onBoard(eAnabasis.rest);
  const { step } = DC.expeditionData;
  // Answers are kept back from here on, so the page is closed with its throw still open.
  network.isHeld = true;
  tap(page.ui.m_btn_roll);
  view.close();
  await play(600);
  JumpView.jump(EXPEDITION);
  const { page: next } = await boardPage();
  // The new page knows nothing of the first throw, so it accepts this tap while that one is
  // unanswered.
  tap(next.ui.m_btn_roll);
  network.isHeld = false;
  await until(() => DC.expeditionData.step !== step);
  const { step: second } = DC.expeditionData;
  await play(3000);
  tap(next.ui.m_btn_roll);
  // The real check: a later tap works, so the answers that came late have not left the page busy.
  await until(() => DC.expeditionData.step !== second);
});

test("taps on the die while the hero walks throw it once, as soon as he is there", async () => {
  const { page } = await onBoard(eAnabasis.rest);
  const dice = DataCenter.expeditionDiceCount;
  tap(page.ui.m_btn_roll);
  await until(() => FakePlayRichMgr.ins.running);
  // Two taps during one walk; they may count as one throw at most.
  tap(page.ui.m_btn_roll);
  tap(page.ui.m_btn_roll);
  // One die for the first throw and one for the remembered taps.
  await until(() => DataCenter.expeditionDiceCount === dice - 2);
  await until(() => FakePlayRichMgr.ins.running);
  await until(() => !FakePlayRichMgr.ins.running);
  await play(600);
  // The second walk is over and some time has passed, so a leftover tap would have cost a third
  // die by now.
  expect(DataCenter.expeditionDiceCount).toBe(dice - 2);
});

test("whoever looks into the shop until his throw is answered is told what he has found on the way", async () => {
  const { page, view, network } = await onBoard(eAnabasis.rest);
  const { step } = DC.expeditionData;
  // The gains of a walk nobody sees are told through this call, so it is watched from before the
  // throw.
  const told = vi.spyOn(DC, "floatInv2");
  network.isHeld = true;
  tap(page.ui.m_btn_roll);
  // To the shop and back: leaving clears the page's state, though the answer is still on its way.
  for (const tab of [1, 0]) {
    view.ui.m_c1.selectedIndex = tab;
    await play(600);
  }
  // A second tap while the first throw is unanswered, as the page is free again after the return.
  tap(page.ui.m_btn_roll);
  network.isHeld = false;
  await until(() => DC.expeditionData.step !== step);
  await play(3000);
  expect(told).toHaveBeenCalled();
});

test("an encounter lies in the bag until it is played", async () => {
  const { page } = await onBoard(eAnabasis.encounter);
  tap(page.ui.m_btn_roll);
  await until(() => getAdventureNum() > 0);
  // An encounter opens in its own window or starts with a talk, so either will do.
  await until(() => [...page.uiNameList, UINameConst.VQDialogView].some(isOpen));
  const [{ id }] = DC.selfVo.bagData.adventureArr;
  expect(id).toBeGreaterThan(0);
});

/** The first of its kind, as if he had met it on the way. */
function meet(player: Player, kind: AdventureType): void {
  const { id } = VQAdventureTbl.getAllCfg().find(({ type }) => type === kind)!;
  const inv = new InventoryAddGS2C();
  inv.adventureArr.push(ItemGS2C.of(id, 1));
  // Booked with the server and then put into the client's bag by hand, as no message brings it
  // there. Without both, the later comparison of stocks would fail.
  book(player, inv);
  DC.selfVo.bagData.adventureArr.push(ItemGS2C.of(id, 1));
  VQAdventureMgr.ins.play(id);
}

/**
 * Brings the player to the dice encounter with its talk skipped, ready to throw.
 */
async function atDice() {
  const running = await startFighter();
  meet(running.player, AdventureType.Dice);
  await tapThrough("跳过");
  return { ...running, view: await opened(UINameConst.VQAdventure101View) };
}

test("what the player has won meanwhile is shown after the dice", async () => {
  const { view } = await atDice();
  const inv = new InventoryAddGS2C();
  inv.addItem(701, 1);
  DC.onInventoryData(inv);
  await play(1000);
  // A second after the gain arrived it must still be held back, so that it does not cover the
  // dice.
  expect(isOpen(UINameConst.VQGetRewardView)).toBe(false);
  tap(view.ui.m_btn_back);
  // Leaving the dice lets the held gain come up.
  await until(() => isOpen(UINameConst.VQGetRewardView));
});

test("a throw of dice is one, though its answer is lost with the line, and open locks count for whoever leaves at once", async () => {
  const { network, player, view } = await atDice();
  tap(view.ui.m_btn_roll);
  // A short step between the tap and the cut, so that the throw is under way when the line goes.
  await play(1);
  network.cut();
  // The sum must appear although the first answer was lost.
  await until(() => view.ui.m_lab_sum.text !== "");
  await until(() => view.destroyed);
  // The encounter is used up once, not left in the bag for another throw.
  expect(getAdventureNum()).toBe(0);
  (await opened(UINameConst.VQGetRewardView)).close();

  meet(player, AdventureType.Locks);
  const { ui } = await opened(UINameConst.VQAdventure103View);
  // Set by hand, since the tap that follows depends on where the hand stands.
  ui.m_hand.rotation = 0;
  tap(ui.m_btn_open);
  // Straight after opening, without waiting for anything to be shown.
  tap(ui.m_btn_back);
  await until(() => getAdventureNum() === 0);
  // Both sides must agree on what the lock gave and on the encounter being gone.
  expectSameStock(player);
});

test("a chest by the wayside looks as it is called", async () => {
  const { player } = await startFighter();
  meet(player, AdventureType.Chest);
  const { ui } = await opened(UINameConst.VQAdventureChestView);
  expect(ui.m_chest.url).toBe("dynamic/prop/chest1.png"); // 木宝箱
});

test("an encounter that was put back waits behind its button, and no throw brings it up", async () => {
  const { network, page, player } = await onBoard(eAnabasis.rest);
  // The kind does not matter here, so the first row is taken; it is booked on both sides but not
  // played.
  const [{ id }] = VQAdventureTbl.getAllCfg();
  const inv = new InventoryAddGS2C();
  inv.adventureArr.push(ItemGS2C.of(id, 1));
  book(player, inv);
  DC.selfVo.bagData.adventureArr.push(ItemGS2C.of(id, 1));
  const { step } = DC.expeditionData;
  tap(page.ui.m_btn_roll);
  await until(() => DC.expeditionData.step !== step && !page.isReqDice);
  await play(600);
  const comesUp = () => [...page.uiNameList, UINameConst.VQDialogView].some(isOpen);
  // The throw found nothing itself, so the encounter in the bag must not come up on arrival.
  expect(comesUp()).toBe(false);
  tap(page.ui.m_btn_adventure);
  await until(comesUp);
  // Once it has been answered, it is not played again for nothing.
  network.isHeld = true;
  // Answered while the network is held, so the answer is given but not yet granted.
  VQAdventureMgr.ins.answer(1, ({ showGain }) => showGain());
  FGUIManager.ins.closePanel(UINameConst.VQDialogView.uiName);
  page.refresh();
  await play();
  // Still one in the bag, because the server has not replied, yet its button is gone: the count
  // alone would have offered it again.
  expect([getAdventureNum(), canTap(page.ui.m_btn_adventure)]).toEqual([1, false]);
  network.isHeld = false;
  await play();
  // With the reply the encounter leaves the bag, and the button stays hidden for want of one.
  expect([getAdventureNum(), page.ui.m_btn_adventure.visible]).toEqual([0, false]);
});

test("a treasure's square pays as a find whoever holds every treasure", async () => {
  const { page, player } = await onBoard(eAnabasis.treasure);
  const { board, chance } = tripOf(player);
  vi.spyOn(chance, "random").mockReturnValue(0.99); // nothing is found in passing
  // With every treasure held there is none left to offer, so the square has to do something else.
  board.held = VQExpdTreasureTbl.getAllCfg().map(({ id }) => id);
  // Bag and currencies together as text, so a gain of either sort is seen without knowing which.
  const before = JSON.stringify([player.data.bagData, player.data.currency]);
  tap(page.ui.m_btn_roll);
  await until(() => board.step > 0);
  // No empty choice may be offered, as a waiting offer would block the next throw.
  expect(board.offer).toEqual([]);
  expect(JSON.stringify([player.data.bagData, player.data.currency])).not.toBe(before);
});

test("whoever throws by himself stops with a word; the ways out lead to the camp, and into a dungeon", async () => {
  const { page, player } = await onBoard(eAnabasis.treasure);
  const told = notices();
  // Counts what goes out to the server, to show later that a refused throw sends nothing.
  const asked = vi.spyOn(GSMIns, "sendLists");
  tap(page.ui.m_btn_auto);
  const offer = await opened(ExpeditionTreasureView);
  // Whoever taps what an offer says stays: what lies behind it closes the window.
  tap(offer.ui.m_offer1.m_desc);
  await play(400);
  expect(offer.destroyed).toBe(false);
  offer.close();
  // The automatic tries once more after the window is closed, meets the open offer and switches
  // itself off.
  await until(() => !page.isAutoRun);
  expect(told).toContain("先把宝贝挑了");
  // The refusal has brought the offer back up, so it can be taken now.
  tap((await opened(ExpeditionTreasureView)).ui.m_offer0.m_btn_take);
  await until(() => DC.expeditionData.held.length === 1);

  const { board } = tripOf(player);
  // Both sides are emptied alike, or the client would still let a throw through that the server
  // has no die for.
  for (const data of [board, DC.expeditionData])
    Object.assign(data, { diceNum: 0, diceCount: 10, diceTime: data.diceNumTime });
  expect(DataCenter.expeditionDiceCount).toBe(0);
  const sent = asked.mock.calls.length;
  // A prize that is due calls at its own button, not at that for the dice.
  DC.expeditionData.score = 1000;
  E.ins.event(EventName.VQ_EXPEDITION_DATA_CHANGED);
  await play(500);
  const { m_btn_gift, m_btn_roll } = page.ui;
  // The points call at the gift, while the die's own mark needs a full stock and stays off.
  expect([m_btn_gift, m_btn_roll].map(({ m_red }) => m_red.visible)).toEqual([true, false]);
  tap(page.ui.m_btn_auto);
  await until(() => !page.isAutoRun);
  expect(told).toContain("当前暂无使用次数");
  // Nothing was sent for the refused throw, and the buying window did not come up.
  expect([asked.mock.calls.length, isOpen(UINameConst.ExpeditionBuyView)]).toEqual([sent, false]);
  // However many he buys, the next free die is on its way.
  DC.addInventoryToC(new InventoryAddGS2C().addItem(ExpdSettingTbl.dice_itemid!, 20));
  // Twenty dice in the bag do not count as full, so the clock to the next free one goes on.
  expect([page.ui.m_count.text, page.ui.m_time.visible]).toEqual(["骰子 20", true]);

  (await opened(ExpeditionMainView)).close();
  const camp = await opened(UINameConst.VQMainCampsiteView);
  // Closing the view must also take the board off the scene, not just its window.
  expect(tricks().checkType(FakeTricksTypeEm.Rich)).toBe(false);
  camp.ui.m_panel.scrollToView(camp.panel.m_comp_rich);
  await play(600);
  tap(camp.panel.m_comp_rich);
  // The way back in from the camp has to load the board once more.
  await boardPage();

  // The board's prizes have a way to quick exploration.
  VQFastBommCtr.ins.enterDungeon("met", VQBoomHintDungeonTbl.rows[0].mainlevelId);
  await until(() => tricks().checkType(FakeTricksTypeEm.BigWorldBoom));
  await play(500);
  const bar = await opened(UINameConst.VQMainBottomView);
  // The dungeon closes the expedition, and the bar ends on exploration rather than on the camp, to
  // which a plain way out leads.
  expect([isOpen(ExpeditionMainView), bar.getSelectIdx()]).toEqual([false, MainBottomBtnEm.TanBao]);
});
