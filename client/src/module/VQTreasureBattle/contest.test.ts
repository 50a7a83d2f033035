/*
 * Drives the contest for a treasure on a test bench where game and server run together. The tests
 * set the counters in the player's record directly, since the next getWaNew decides from them
 * whether a rival is met. What follows is read from three places: the rival still waiting in
 * VQTreasureBattleMgr, the panels on screen, and encounterTimes, which counts the rivals settled
 * with. A rival is thus met, fought or left waiting, and then settled by encounterEnd. Order
 * matters: counters and spies have to be in place before the request that is to see them.
 */
import { expect, test, vi } from "vitest";
import { Refused } from "../../../../server/refuse";
import { play, until } from "../../../../testing/bench";
import { ask, expectSameStock } from "../../../../testing/commands";
import {
  battleScreen,
  expectBackOnMainScreen,
  fightUntil,
  openBattleScreen,
  skipFight,
  startFighter,
} from "../../../../testing/fights";
import { notices } from "../../../../testing/heard";
import { opened, tapThrough } from "../../../../testing/walking";
import { GameSocketManager } from "../../../loginmodule/manager/GameSocketManager";
import { eCmdType } from "../../../message/commands";
import { PopupType } from "../../../message/enums";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { GMgr, LOAD_FAILED_NOTICE } from "../combat/fightFlow";
import { DropSprinkleMgr } from "../fakeWorld/mgr/DropSprinkleMgr";
import { VQAutoExploreMgr } from "../VQAutoExplore/VQAutoExploreMgr";
import { VQTreasureBattleMgr } from "./VQTreasureBattleMgr";

const { VQTreasueBattleSettlementView: Settlement } = UINameConst;

/**
 * Title 14 is the first of TITLES in the rules, so the contest is open to this player. The auto
 * exploration spy is set before getWaNew, because the rival is met in answer to that request. In
 * these tests 30 explorations bring one rival, 60 two and 95 three.
 */
async function meetRival(isAuto: boolean, explorations = 30) {
  const running = await startFighter({ cLv: 14 });
  if (isAuto) vi.spyOn(VQAutoExploreMgr.ins, "isOpen", "get").mockReturnValue(true);
  running.player.data.vq_treasurepot.extra = 5;
  running.player.data.vq_exploreChapterData.battleTimes = explorations;
  await ask(eCmdType.getWaNew, []);
  return running;
}

test("a rival is met and fought on screen; a settlement closed before its answer still pays, once", async () => {
  const { player } = await meetRival(false);
  await tapThrough("争夺");
  await skipFight();
  await fightUntil(() => FGUIManager.ins.getActivePanel(Settlement.uiName));
  FGUIManager.ins.closePanel(Settlement.uiName);
  await play(600);
  // The count on the client shows that closing the panel early did not stop the settlement. A
  // second encounterEnd then has no rival left to settle and is refused, so the reward cannot come
  // twice.
  expect(DC.selfVo.vq_exploreChapterData.encounterTimes).toBe(1);
  expect((await ask(eCmdType.encounterEnd, [1])).refusal).toBe(Refused.Outdated);
  expectSameStock(player);
});

test("a rival waits until the find of the same step has been seen, and comes ahead of the next popup", async () => {
  const { player } = await startFighter({ cLv: 14 });
  const find = () => E.ins.event(EventName.START_POPUP, [PopupType.VQGetFunc, 1]);
  find();
  const shown = await opened(UINameConst.VQGetNewFuncView);
  // The first find is already on screen, so this one has to queue. The rival is asked for after it
  // and still comes before it: once the shown view is gone, the battle view opens and not the
  // second find.
  find();
  Object.assign(player.data.vq_treasurepot, { extra: 5 });
  Object.assign(player.data.vq_exploreChapterData, { battleTimes: 30 });
  await ask(eCmdType.getWaNew, []);
  await play(1000);
  expect(FGUIManager.ins.topPageName).toBe(UINameConst.VQGetNewFuncView.uiName);
  await until(() => shown.destroyed);
  await opened(UINameConst.VQTreasureBattleView);
});

test("a rival who is due with a burst of the pot leaves its show alone, and comes with the next exploration", async () => {
  const { player } = await startFighter({ cLv: 14 });
  const met = [];
  // Two explorations in a row, 33 with the burst and 34 after it. The rival missing at the first
  // has to be waiting at the second, hence false and then true.
  for (const explorations of [33, 34]) {
    player.data.vq_exploreChapterData.battleTimes = explorations;
    await ask(eCmdType.getWaNew, []);
    met.push(VQTreasureBattleMgr.ins.waiting !== undefined);
  }
  expect(met).toEqual([false, true]);
});

test("on the day that it opens one rival comes, with the next exploration", async () => {
  const { player } = await startFighter({ cLv: 13 });
  const { vq_treasurepot, vq_exploreChapterData } = player.data;
  vq_treasurepot.extra = 5;
  vq_exploreChapterData.battleTimes = 90;
  const hasRival = async () => {
    await ask(eCmdType.getWaNew, []);
    return VQTreasureBattleMgr.ins.waiting !== undefined;
  };
  // Asked once while the title is still 13, so that the 90 explorations lie before the day of
  // opening. They do not bring three rivals afterwards: the first request at title 14 finds none,
  // and the 91st exploration brings one.
  await hasRival();
  player.data.cLv = 14;
  expect(await hasRival()).toBe(false);
  vq_exploreChapterData.battleTimes++;
  expect(await hasRival()).toBe(true);
});

test("a cut line is no loss, neither in the fight nor at its settlement: the rival waits until he is settled with", async () => {
  const { network, player } = await meetRival(false);
  const expectWaiting = async (isWaiting = true) => {
    // Each round cuts the line and waits for both ends, the server's connection and the client's
    // reconnecting. If the contest was paid meanwhile, its settlement opens after the return and
    // has to be closed before the main screen can be reached.
    network.cut();
    await until(() => player.connection && !GameSocketManager.ins.isReconnecting);
    if (!isWaiting) (await opened(Settlement)).close();
    await expectBackOnMainScreen();
    expect(FGUIManager.ins.getActivePanel(Settlement.uiName)).toBeUndefined();
    expect(VQTreasureBattleMgr.ins.waiting !== undefined).toBe(isWaiting);
  };
  await tapThrough("争夺");
  await battleScreen();
  await expectWaiting();
  for (const isPaid of [false, true]) {
    VQTreasureBattleMgr.ins.begin();
    await battleScreen();
    // Held before the fight is skipped, so that the settlement cannot reach the server while the
    // panel opens. In the first pass the line is cut right after the release, and the rival still
    // waits. In the second the cut comes after encounterTimes has become 1, and he is gone.
    network.isHeld = true;
    await skipFight();
    await fightUntil(() => FGUIManager.ins.getActivePanel(Settlement.uiName));
    network.isHeld = false;
    // Then only the answer is lost, and comes with the line.
    if (isPaid) await until(() => player.data.vq_exploreChapterData.encounterTimes === 1);
    await expectWaiting(!isPaid);
  }
  expectSameStock(player);
});

test("a rival who has grown since he was met is fought as he is now, and leaves no trace when he is settled with", async () => {
  const { player, server } = await meetRival(false);
  const rival = server.findPlayer(VQTreasureBattleMgr.ins.rival!.username)!;
  rival.data.combatPower *= 3;
  const view = await opened(UINameConst.VQTreasureBattleView);
  // The fight itself is replaced, as its first argument is all that is looked at. It is called
  // some time after begin, so the test waits for the call before it reads the power, which must be
  // the tripled one.
  const fight = vi.spyOn(VQTreasureBattleMgr, "tatakai").mockReturnValue();
  VQTreasureBattleMgr.ins.begin();
  await until(() => fight.mock.calls.length > 0);
  expect(fight.mock.calls[0][0].combatPower).toBe(rival.data.combatPower);
  await ask(eCmdType.encounterEnd, [0]);
  await until(() => view.ui.m_otherName.text === "");
  expectSameStock(player);
});

test("in auto exploration only the result is shown, and goes by itself, as does that of whom he meets meanwhile", async () => {
  const { player } = await meetRival(true, 60);
  const view = await opened(Settlement);
  await play(300);
  const isWon = view.ui.m_c1.selectedIndex === 0;
  // The box shows for a win alone, while the list has two rewards either way; the result of the
  // fight is left open here. The last entry proves that no battle screen was opened for it.
  expect([view.ui.m_box.visible, view.ui.m_list_reward.numItems, !!openBattleScreen()]).toEqual([
    isWon,
    2,
    false,
  ]);
  // With 60 explorations a second rival is due after the first. He is met while the first result
  // may still be up, and six seconds later that view must have gone without a tap.
  player.data.vq_exploreChapterData.battleTimes++;
  await ask(eCmdType.getWaNew, []);
  await play(6000);
  expect(view.destroyed).toBe(true);
  await until(() => player.data.vq_exploreChapterData.encounterTimes === 2);
});

test.each([false, true])(
  "coins leap for a won contest, unless a window of his lies over it: %s",
  async (isAway) => {
    // No exploration yet means no rival yet, which leaves time to watch the coins and to open the
    // mail window before the contest starts.
    const { player } = await meetRival(true, 0);
    const coins = vi.spyOn(DropSprinkleMgr.ins, "createCoins");
    if (isAway) FGUIManager.ins.createOrOpenPanel2(UINameConst.VQMailView);
    await play(300);
    player.data.vq_exploreChapterData.battleTimes = 30;
    await ask(eCmdType.getWaNew, []);
    await until(() => FGUIManager.ins.getActivePanel(Settlement.uiName));
    // Both waits are needed: without the first, the second would be fulfilled before the
    // settlement had even opened.
    await until(() => !FGUIManager.ins.getActivePanel(Settlement.uiName));
    expect(coins).toHaveBeenCalledTimes(isAway ? 0 : 1);
  },
);

test("in auto exploration a contest that cannot be fought is not lost: the rival waits", async () => {
  await meetRival(false);
  const told = notices();
  const { worlds } = GMgr;
  vi.spyOn(VQAutoExploreMgr.ins, "isOpen", "get").mockReturnValue(true);
  vi.spyOn(console, "error").mockImplementation(() => {});
  // Without its worlds the fight fails to load, which the notice tells. They are put back before
  // the last checks, since GMgr is shared with whatever runs after.
  GMgr.worlds = {} as typeof worlds;
  await tapThrough("争夺");
  await until(() => told.includes(LOAD_FAILED_NOTICE));
  GMgr.worlds = worlds;
  await play(600);
  expect(FGUIManager.ins.getActivePanel(Settlement.uiName)).toBeUndefined();
  expect(VQTreasureBattleMgr.ins.waiting).toBeDefined();
});

test("whoever lets a rival wait loses none: the others come with the next explorations", async () => {
  const { player } = await meetRival(false, 95);
  const { vq_exploreChapterData: record } = player.data;
  // Each round settles one rival, asks again at the same step, where none may come, and then
  // explores once more for the next. Three rivals are due from 95 explorations, so the fourth
  // round finds nobody and the count stays at 3.
  for (const settled of [1, 2, 3, 3]) {
    await ask(eCmdType.encounterEnd, [0]);
    await ask(eCmdType.getWaNew, []);
    expect([record.encounterTimes, VQTreasureBattleMgr.ins.waiting]).toEqual([settled, undefined]);
    record.battleTimes++;
    await ask(eCmdType.getWaNew, []);
  }
});
