/*
 * Plays the two ladders through the real client screens against a test server: towers, main
 * levels, their rewards, the auto challenge and the daily limit. Most cases prepare the player's
 * progress, reach a page by taps or by an event, and then compare texts, notices and records.
 * Several set the static flags of the fight manager directly, to stand in the middle of an auto
 * challenge without fighting up to it.
 */
import { expect, test, vi } from "vitest";
import { canTap, stage, tap, textsOnScreen } from "../../../../engine";
import { ladderDayOf } from "../../../../server/features/fights/ladders";
import type { Player } from "../../../../server/Player";
import { grant } from "../../../../server/players";
import { standingOf } from "../../../../server/players/tasks";
import { mainTowersOf } from "../../../../server/players/towers";
import { Refused } from "../../../../server/refuse";
import { play, until } from "../../../../testing/bench";
import { ask, expectSameStock } from "../../../../testing/commands";
import { dismissPopups } from "../../../../testing/exploring";
import {
  expectBackOnMainScreen,
  fightUntil,
  openBattleScreen,
  openSettlement,
  startFighter,
} from "../../../../testing/fights";
import { notices } from "../../../../testing/heard";
import { moveClock, restartServer } from "../../../../testing/server";
import { startGame } from "../../../../testing/startGame";
import { opened, tapThrough } from "../../../../testing/walking";
import { eCmdType } from "../../../message/commands";
import { eTeamtype, FightEndCode } from "../../../message/enums";
import { toJson } from "../../../message/json";
import type { UI_Ladder } from "../../../res/ui/VQLevelLayerView";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { UINameConst } from "../../manager/FGUI";
import { SECONDS_PER_DAY } from "../../utils/calendar";
import { FightSettlementType } from "../../VQDefines";
import { onceFree } from "../combat/engaged";
import { checkCanFight } from "../combat/fightFlow";
import { FromEm } from "../VQFight/FightEnum";
import { VQFightMgr } from "../VQFight/VQFightMgr";
import { TowerState, WINS_A_DAY } from "./rules";
import { VQLevelLayerCtr } from "./VQLevelLayerCtr";

const LONG_MS = 900_000;

const towers = () => VQLevelLayerCtr.ins;
/**
 * The layer is the number of cleared layers in the tower of land 1, so 4 makes the fifth layer the
 * next fight. No reward is claimed yet.
 */
const atLayer = (layer: number) => (player: Player) =>
  void mainTowersOf(player).set(1, { mapid: 1, layer, extrareward: [] });
/**
 * The level before is the last one won, so the given level is current and still to be beaten, even
 * when it is the final one.
 */
const atLevel = (mainLevelId: number) => (player: Player) =>
  void Object.assign(player.data.playerData, { mainLevelId, mainLevelOverId: mainLevelId - 1 });
const names = (ui: UI_Ladder) => ui.m_list.cells.map((cell) => cell.title);

async function page(): Promise<UI_Ladder> {
  const { ui } = await opened(UINameConst.VQLevelMainView);
  // The window loads its page into a holder, which may still be empty when the window itself is
  // open; hence the wait for a first child.
  return (await until(() => ui.m_loadPos.children.at(0))) as UI_Ladder;
}

/** A main level of the auto challenge. */
function lose(endCode = FightEndCode.Normal): void {
  // The controller ignores the end of a fight whose origin does not match its type, and it resets
  // the origin each time, so this must be set before every event.
  VQFightMgr.ins.from = FromEm.MainLevel;
  VQFightMgr.levelAuto = true;
  E.ins.event(EventName.VQ_FIGHT_OVER, [eTeamtype.mainLevel, endCode, false]);
}

async function closeReward(): Promise<void> {
  await opened(UINameConst.VQGetRewardView);
  await play(1000);
  dismissPopups();
  await play(600);
}

test(
  "a tower from the main screen: preview, fight, claim, and all is there after a restart",
  async () => {
    const running = await startFighter({ prepare: atLayer(4) });
    const said = notices();
    await tapThrough("菜单", "主线塔", "雾杉林塔", "萤沼塔");
    // The second tower waits for the top of the first, while the third has no record yet and is
    // simply locked.
    expect(said).toEqual(["登上竹溪塔的塔顶后可挑战", "未解锁"]);
    await tapThrough("竹溪塔", "第5层");
    (await opened(UINameConst.LevelRewardPreview)).onClosePanel();
    await tapThrough("挑战");
    await fightUntil(openSettlement);
    await play(1500);
    tap((await opened(UINameConst.VQFightSettlementView)).ui.m_leave);

    const ui = await page();
    // The list runs from the highest layer down and keeps one cleared row at the bottom. After the
    // win layer 5 is that row, so the current layer 6 is the last but one.
    expect([names(ui).at(-2), ui.m_rewardRed.visible]).toEqual(["竹溪塔6层", true]);
    tap(ui.m_btn_reward);
    await closeReward();
    // With layer 5 claimed the next reward is that of layer 10, which is out of reach at 5, so the
    // dot is gone.
    expect([ui.m_btn_reward.title, ui.m_rewardRed.visible]).toEqual(["第10层", false]);

    const { player } = await restartServer(running);
    expect(towers().getInfoByLand(1)).toEqual({ mapid: 1, layer: 5, extrareward: [5] });
    // One win was spent of the 60, and the server's own standing agrees with the client's record.
    expect([towers().winsLeft, standingOf(player).towerLayer?.(1)]).toEqual([WINS_A_DAY - 1, 5]);
    // In turn: a reward claimed before, a reward five layers above the progress, and a fight in
    // the second tower while the first is not cleared.
    const refusals = [
      await ask(eCmdType.mainTowerExtraReward, [1, 5]),
      await ask(eCmdType.mainTowerExtraReward, [1, 10]),
      await ask(eCmdType.teamFight, [eTeamtype.mainTower, 2001, 0, 0, 0], ["[]"]),
    ].map(({ refusal }) => refusal);
    expect(refusals).toEqual([
      Refused.AlreadyClaimed,
      Refused.ConditionUnmet,
      "登上竹溪塔的塔顶后可挑战",
    ]);
    expectSameStock(player);
  },
  LONG_MS,
);

test(
  "the auto challenge goes from level to level until it is switched off; a cleared level's reward is paid",
  async () => {
    const { player } = await startFighter({ prepare: atLevel(4) });
    await tapThrough("菜单", "主线关", "开启自动挑战");
    // Switching the auto challenge on starts nothing by itself; the first fight still needs a tap.
    await play(5000);
    expect(openBattleScreen()).toBeFalsy();
    await tapThrough("挑战");
    // Starting from level 4, this takes two wins in a row, on 4 and 5, without a tap between them.
    await fightUntil(() => DC.selfVo.playerData.mainLevelId === 6);
    // The count on the button leaves time to switch off before the next fight begins.
    await fightUntil(() => textsOnScreen().includes("开启自动挑战(2)"));
    const ui = await page();
    tap(ui.m_btn_auto);
    await play(5000);
    expect([ui.m_btn_auto.title, !openBattleScreen()]).toEqual(["开启自动挑战", true]);

    await tapThrough("第5关");
    await closeReward();
    // The claim for level 5 has reached the server's record, and the button has moved on to the
    // next reward.
    expect([player.data.playerData.mainLevelExtrareward, ui.m_btn_reward.title]).toEqual([
      [5],
      "第10关",
    ]);
    expectSameStock(player);
    tap((await opened(UINameConst.VQLevelMainView)).ui.m_btn_back);
    await expectBackOnMainScreen();
  },
  LONG_MS,
);

test("the auto challenge waits for a line that is cut, and goes on", async () => {
  const { network } = await startFighter({ prepare: atLevel(4) });
  await tapThrough("菜单", "主线关", "开启自动挑战", "挑战");
  await until(openBattleScreen);
  network.isUp = false;
  // A fight that ends because the line is cut is not one that the player left, so the auto
  // challenge stays armed.
  network.cut();
  await until("开启自动挑战(0)");
  const said = notices();
  await play(5000);
  // The count has run out and is held at 0: without a line there is neither a fight nor a notice
  // of a failed attempt.
  expect([said, openBattleScreen()]).toEqual([[], undefined]);
  network.isUp = true;
  await until(openBattleScreen);
});

test("the auto challenge goes on after a defeat, but not from a fight that was left, nor from another window or the advice that the player follows", async () => {
  const { player } = await startGame({ prepare: atLevel(4) });
  // Cancelled while the line is up means that he left the fight himself, so no count may start.
  lose(FightEndCode.Cancel);
  const { m_btn_auto: button } = await page();
  await play(2000);
  // The button is still switched on, but its title bears no count: the setting survives and just
  // the automatic start is dropped.
  expect([button.title, button.selected]).toEqual(["开启自动挑战", true]);
  (await opened(UINameConst.VQLevelMainView)).close();
  lose();
  await until("开启自动挑战(2)");
  tap((await page()).m_btn_reward);
  await opened(UINameConst.LevelRewardPreview);
  // Longer than the count, so a fight that ignored the open preview would have begun by now.
  await play(5000);
  player.send(grant(player, [["GOLD", 1]])); // as for what he buys there
  await opened(UINameConst.VQGetRewardView);
  await play(3000);
  // Two windows now lie over the page, and the count still stands at 0 instead of being dropped or
  // carried out.
  expect(textsOnScreen()).toContain("开启自动挑战(0)");
  VQFightMgr.startAuto = false; // as the way to the advice does
  await until("开启自动挑战");
});

test("the auto challenge waits until a popup has been read, and ends with its page or the list of towers", async () => {
  const { player } = await startFighter({ prepare: atLevel(4) });
  lose();
  await until("开启自动挑战(2)");
  player.send(grant(player, [["GOLD", 1]]));
  await opened(UINameConst.VQGetRewardView);
  await play(6000);
  // Six seconds outlast the count of two: it has reached 0, but the unread popup holds the fight
  // back.
  expect([textsOnScreen().includes("开启自动挑战(0)"), !openBattleScreen()]).toEqual([true, true]);
  (await opened(UINameConst.VQLevelMainView)).close();
  dismissPopups();
  E.ins.event(EventName.OPEN_OR_CLOSE_LEVEL_VIEW, [true, 1]);
  // A title without a count on the reopened page shows that closing it ended the pending
  // challenge, and did not merely hide it.
  await until("开启自动挑战");
  (await opened(UINameConst.VQLevelMainView)).close();
  VQFightMgr.startAuto = true; // as from the top of a tower
  E.ins.event(EventName.VQ_LEVEL_LAYER_VIEW);
  (await opened(UINameConst.VQLevelLayerView)).close();
  // The list of towers clears the flag as well, so a start left pending at a tower's top cannot
  // fire later.
  expect(VQFightMgr.startAuto).toBe(false);
});

test("the first level has five rows; a reward panel outlasts a drag, its own box and a gain of power, not a tap beside it", async () => {
  await startGame({ prepare: atLevel(1) });
  E.ins.event(EventName.OPEN_OR_CLOSE_LEVEL_VIEW, [true, 1]);
  const ui = await page();
  // The highest level comes first, so with level 1 at the bottom this cell is the fifth level.
  const [fifth] = ui.m_list.cells;
  // No cleared row lies below the first level, so the list is one shorter than in the middle of
  // the ladder.
  expect(names(ui)).toHaveLength(5);
  ui.m_list.scrollPane.scrollTop(false);
  tap(fifth.m_reward.m_btn_box);
  // The gain of power redraws the rungs, which must not close the panel just opened.
  E.ins.event(EventName.VQ_COMBAT_POWER_CHANGED, [1, 2]);
  await play();
  const isOpenAfter = (drift: number) => {
    stage.input.press(100, 1200);
    stage.input.release(100 + drift, 1200);
    return fifth.m_reward.m_bg.visible;
  };
  // A drift of 51 counts as a drag and leaves the panel open; 50 is still a tap and closes it. The
  // drag must come first, as the tap ends what is being tested.
  expect([isOpenAfter(51), isOpenAfter(50)]).toEqual([true, false]);
});

test.each([
  { notice: "已通关最高层", land: 1, prepare: atLayer(30), rows: 2, isTop: true },
  { notice: "主角达到90级可挑战", land: 0, prepare: atLevel(145), rows: 2, isTop: false },
])("a challenge that cannot be: $notice", async ({ notice, land, prepare, rows, isTop }) => {
  await startGame({ prepare });
  const said = notices();
  // Land 0 stands for the main levels here: it selects page 1, and the controller ignores a land
  // of 0.
  E.ins.event(EventName.OPEN_OR_CLOSE_LEVEL_VIEW, [true, land ? 0 : 1, land]);
  const ui = await page();
  // At the top of a tower the auto button is hidden, so it can be tapped just in the other case.
  // There two taps still yield a single notice.
  if (!isTop) tap(ui.m_btn_auto);
  tap(ui.m_btn_challenge);
  expect([said, names(ui).length, ui.m_btn_auto.visible]).toEqual([[notice], rows, !isTop]);
  const lowest = ui.m_list.cells.at(-1)!;
  expect(lowest.y + lowest.height).toBe(ui.m_list.height); // it hangs in no air
  expect(VQFightMgr.levelAuto).toBe(false);
});

// Level 144 leads on to 145, which is the last and offers nothing more. Layer 1030 is the top of
// its tower, so the way leads to the choice of towers.
test.each([
  { type: FightSettlementType.mainLevel, params: 144, next: "下一关(3)" },
  { type: FightSettlementType.mainLevel, params: 145, next: undefined },
  { type: FightSettlementType.mainTower, params: 1030, next: "去选塔(3)" },
])("a won auto challenge leads as far as there is something: $params", async ({ next, ...won }) => {
  await startGame({ shipGrade: 90 });
  VQFightMgr.ins.from = FromEm.MainLevel;
  VQFightMgr.levelAuto = true;
  E.ins.event(EventName.OPEN_OR_CLOSE_SETTLEMENT_VIEW, [true, { ...won, isWin: true }]);
  await until("胜利");
  expect(textsOnScreen().find((text) => /^(下一关|去选塔)/.test(text))).toBe(next);
});

test("a layer that asks for a higher level is no promise, and the auto challenge ends before it", async () => {
  await startGame({ shipGrade: 30 });
  const said = notices();
  // The layer after the one that was won asks for grade 31, one more than the player has.
  towers().cfgId = 4004;
  VQFightMgr.levelAuto = true;
  const won = { type: FightSettlementType.mainTower, isWin: true, params: 4003 };
  E.ins.event(EventName.OPEN_OR_CLOSE_SETTLEMENT_VIEW, [true, won]);
  const { ui } = await opened(UINameConst.VQFightSettlementView);
  // The button stays visible but greyed and without a count, and the reason is told once.
  expect([ui.m_next.title, ui.m_next.grayed, said]).toEqual([
    "下一关",
    true,
    ["主角达到31级可挑战"],
  ]);
  expect((await page()).m_btn_challenge.title).toBe("挑战");
  // The settlement has closed by itself in favour of the page, and the auto challenge is off.
  expect([ui.isDisposed, VQFightMgr.levelAuto]).toEqual([true, false]);
});

test("the auto challenge leads to no next layer while a team waits until he is free", async () => {
  await startGame({ shipGrade: 90 });
  towers().cfgId = 1006;
  VQFightMgr.levelAuto = true;
  const won = { type: FightSettlementType.mainTower, isWin: true, params: 1005 };
  E.ins.event(EventName.OPEN_OR_CLOSE_SETTLEMENT_VIEW, [true, won]);
  await opened(UINameConst.VQFightSettlementView);
  // Notes whether a battle screen is open at the very moment of the call, which a look afterwards
  // could miss.
  const come = vi.fn(() => openBattleScreen());
  onceFree(come, {});
  expect(come).not.toHaveBeenCalled();
  await until(() => come.mock.results.length > 0);
  // The waiting callback came first: no battle for layer 1006 had opened when it ran, and none is
  // under way after it.
  expect([come.mock.results[0].value, VQFightMgr.isFighting]).toEqual([undefined, false]);
});

test("a challenge that the server refuses brings the screen back, and holds nothing", async () => {
  const { player } = await startFighter();
  towers().openLevel(1);
  const { m_btn_challenge: button } = await page();
  // Changed on the server alone and after the page was drawn, so the client asks for a layer that
  // no longer fits and is refused.
  atLayer(7)(player);
  tap(button);
  await play(1000);
  // The refusal has given back the page with a usable button, and no fight is left marked as
  // running.
  expect([canTap((await page()).m_btn_challenge), VQFightMgr.isFighting]).toEqual([true, false]);
  tap((await opened(UINameConst.VQLevelMainView)).ui.m_btn_back);
  await expectBackOnMainScreen();
});

test("the day's wins run out on both sides, and come back with the next day", async () => {
  const { server, player } = await startGame();
  const said = notices();
  ladderDayOf(player).wins = WINS_A_DAY;
  // The count was set directly on the server, so the client asks anew before its page is opened.
  await ask(eCmdType.mainTowerInfo);
  E.ins.event(EventName.OPEN_OR_CLOSE_LEVEL_VIEW, [true, 1]);
  const { m_btn_challenge: button, m_btn_auto: auto } = await page();
  tap(auto);
  tap(button);
  expect(VQFightMgr.levelAuto).toBe(false);
  // Nor does a tower lead on from its last win of the day.
  towers().cfgId = 1002;
  VQFightMgr.levelAuto = true;
  E.ins.event(EventName.OPEN_OR_CLOSE_SETTLEMENT_VIEW, [
    true,
    { type: FightSettlementType.mainTower, isWin: true, params: 1001 },
  ]);
  await until(() => said.length > 1);
  expect([VQFightMgr.levelAuto, checkCanFight()]).toEqual([false, true]);
  // Asked past the client's own check, the server refuses in the same words, which both sides take
  // from the shared rules.
  const { refusal } = await ask(eCmdType.teamFight, [eTeamtype.mainTower, 1001, 0, 0, 0], ["[]"]);
  expect([said[0], refusal]).toEqual(["今日挑战次数已达上限", "今日挑战次数已达上限"]);
  // The last win of a day is fought for over its end.
  ladderDayOf(player).wins--;
  const [kind, row] = [eTeamtype.mainLevel, player.data.playerData.mainLevelId];
  // One win is left, 60 - 1 = 59 being used, so the fight may begin.
  expect(server.act(player, eCmdType.teamFight, [kind, row, 0, 0], [])).toBeUndefined();
  await moveClock(server, SECONDS_PER_DAY);
  server.act(player, eCmdType.teamFightEnd, [kind, row, FightEndCode.Skip], []);
  // The day changed between the start and the end of the fight. The new day begins with no wins
  // used, and the button is free again.
  expect([button.grayed, ladderDayOf(player).wins]).toEqual([false, 0]);
});

test("a merge before the first answer is kept for it, and progress unlocks a tower exactly at its event", async () => {
  const { player } = await startGame({ chapter: 2 });
  // A controller of its own, which has not had its first answer yet, so both merges below come too
  // early and must wait.
  const late = new VQLevelLayerCtr();
  late.upDataInfo(late.creatInfo(3, 1));
  late.upDataInfo(late.creatInfo(-1, 1, [5]));
  const record = { 1: { mapid: 1, layer: 5, extrareward: [5] } };
  player.push(eCmdType.mainTowerInfo, { numbers: [1], texts: [toJson(record)] });
  await play();
  // Neither the 3 nor the -1 replaces the higher layer 5 of the answer, and the claim for 5
  // appears once although both sides bring it.
  expect(late.getInfoByLand(1)).toEqual(record[1]);

  const states = [9000, 9001].map((maxExploreEventId) => {
    Object.assign(DC.selfVo.vq_exploreChapterData.exploreDic[1], { maxExploreEventId });
    late.refreshInfoByChapter();
    return late.getState(2);
  });
  // Event 9001 unlocks the second tower and 9000 does not yet. It then waits, since the first
  // tower stands at layer 5 and is not cleared.
  expect(states).toEqual([TowerState.Locked, TowerState.Waiting]);
});
