/*
 * Tests the relics journey and its treasures by tapping through the client's screens while the
 * server runs beside them. Taps and play(ms) drive the game, until waits for a condition, and the
 * client's DC is held against the server's player. States that would take long to reach are
 * written straight into the data, often on both sides, because the client holds a copy of its own.
 * Restarts, held answers and cut lines check that the journey survives them.
 */
import { expect, test, vi } from "vitest";
import { tap, textsOnScreen } from "../../../../engine";
import { relicsOf } from "../../../../server/features/relics";
import { grant } from "../../../../server/players";
import { Refused } from "../../../../server/refuse";
import { play, until } from "../../../../testing/bench";
import { ask, expectSameStock } from "../../../../testing/commands";
import { battleScreen, fightUntil, openSettlement, startFighter } from "../../../../testing/fights";
import { heard, notices } from "../../../../testing/heard";
import { mainScreen } from "../../../../testing/mainScreen";
import { restartServer } from "../../../../testing/server";
import { opened, tapThrough } from "../../../../testing/walking";
import { eCmdType } from "../../../message/commands";
import { enumInvZ7Z8Str, eTeamtype, RelicsStep } from "../../../message/enums";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { VQTombEventTbl, VQTombTbl } from "../../tbl";
import { VQServerCombatMgr2 } from "../combat/manager/server-combat-2";
import { PopupCtrl } from "../popup/PopupCtrl";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { AUTO_FORWARD_COUNT, RELICS_EVENT_NUM, sitesFor } from "./rules";
import { VQRelicsExploreMgr } from "./VQRelicsExploreMgr";

/**
 * Keys of the stock: beginning a journey spends one of the first, restoring a treasure spends the
 * second. Two maps leave one to be counted after the start, and ten tiles pay for just one
 * treasure.
 */
const [MAP, TILE] = [218, 2590];
const STEP_MS = 2600;
/** Of the screen's `m_c1`. */
const FLIGHT = 1;
const explorer = () => startFighter({ cLv: 11, stock: { [MAP]: 2, [TILE]: 10 } });

// States are 0 for LevelLimit, 1 for Locked and 2 for CanExplore. Title 45 lies within 31 to 60;
// the first site ends at 30, below it, hence 0, and the third is still ahead, hence 1. Title 95 is
// beyond all ranges, so the last site stays open. Title 20 fits both overlapping ranges, and the
// first of them wins.
test.each([
  [
    45,
    [
      [1, 30],
      [31, 60],
      [61, 90],
    ],
    [0, 2, 1],
  ],
  [
    95,
    [
      [1, 30],
      [31, 60],
      [61, 90],
    ],
    [0, 0, 2],
  ],
  [
    20,
    [
      [1, 30],
      [10, 60],
    ],
    [2, 1],
  ],
])("title %i among %j has the sites %j", (title, ranges, states) => {
  // sitesFor reads nothing but playerlevel from a row, so that one field is enough.
  const rows = ranges.map((playerlevel) => ({ playerlevel }) as VQTombTbl);
  expect(sitesFor(title, rows).map(({ state }) => state)).toEqual(states);
});

test("from the main screen through all layers, by itself at last, across a restart", async () => {
  const running = await explorer();
  // 18 is two short of AUTO_FORWARD_COUNT: the two steps taken by hand below bring it to 20, from
  // where the way can be gone by itself.
  running.player.data.tombData.exploreCount = DC.selfVo.tombData.exploreCount = 18;
  const over = heard(EventName.VQ_RELICS_AREA_EXPLORE_END);
  await tapThrough("遗迹");
  await play(600);
  // The journey does not come over the treasures that he opens ahead of the answer.
  running.network.isHeld = true;
  await tapThrough("探索");
  VQRelicsExploreMgr.ins.openTreasures();
  const treasures = await opened(UINameConst.VQRelicsTreasureView);
  running.network.isHeld = false;
  await play(600);
  // One of the two maps is gone, so the journey did begin once the answer came through, and yet
  // the treasures are still on top.
  expect([DC.getItemCostNum(MAP), FGUIManager.ins.topPageName]).toEqual([
    1,
    UINameConst.VQRelicsTreasureView.uiName,
  ]);
  treasures.close();
  await play(600);
  await tapThrough("继续");
  await opened(UINameConst.VQRelicsAreaExploreView);
  // The first tap comes while the layer's name still stands there, and goes out behind it.
  for (const wait of [4000 + STEP_MS, STEP_MS]) {
    await tapThrough("前进");
    await play(wait);
  }
  expect(DC.selfVo.tombData.eventArr).toHaveLength(2);

  const { player } = await restartServer(running);
  const view = await opened(UINameConst.VQRelicsAreaExploreView);
  await play(800);
  // The restart has neither lost a find nor made a new one.
  expect(DC.selfVo.tombData.eventArr).toHaveLength(2);
  tap(view.ui.m_auto);
  // The limit of 120 rounds ends the loop even if the journey stalls.
  for (let waited = 0; waited < 120 && VQRelicsExploreMgr.isUnderWay; waited++) await play(1000);
  const rewards = await opened(UINameConst.VQRelicsAreaExploreRewardView);
  // Three layers of six finds each make 18 + 18 = 36; the two steps by hand are among them.
  expect(DC.selfVo.tombData.exploreCount).toBe(18 + 3 * RELICS_EVENT_NUM);
  rewards.close();
  await play(600);
  // The end is announced once, and the exploring view is gone together with the rewards.
  expect([over.length, view.destroyed]).toEqual([1, true]);
  expectSameStock(player);
});

test("a journey begun before a promotion goes on in its own site; the new one names it", async () => {
  const { player } = await startFighter({ cLv: 20, stock: { [MAP]: 1 } });
  // The first row plays the old site. A tombId with level 1 puts both sides in the middle of a
  // journey there, though title 20 may belong to another site.
  const [old] = VQTombTbl.getAllCfg();
  for (const { tombData } of [player.data, DC.selfVo])
    Object.assign(tombData, { tombId: old.id, level: 1 });
  const said = notices();
  await tapThrough("遗迹", "探索");
  expect(said).toEqual([`${old.name}还没走完`]);
  await tapThrough("继续");
  await opened(UINameConst.VQRelicsAreaExploreView);
});

test("what comes in on the way is told once, be it found here or earned elsewhere", async () => {
  const { player, network } = await explorer();
  await tapThrough("遗迹", "探索");
  const { ui } = await opened(UINameConst.VQRelicsAreaExploreView);
  const told = heard(EventName.SHOW_FLOAT_PROMPT2);
  // The two grants differ in the way they ask to be shown; the open view has to tell each of them
  // exactly once.
  player.send(grant(player, [["GOLD", 11]], enumInvZ7Z8Str.floatingText));
  player.send(grant(player, [["GOLD", 12]], enumInvZ7Z8Str.noPopSettlement));
  await play();
  expect(told.map(([, key, count]) => [key, count])).toEqual([
    ["GOLD", 11],
    ["GOLD", 12],
  ]);
  // A find shows before what it brings.
  await play(4000);
  // Emptied, so that only what arrives from the next step on is counted.
  told.length = 0;
  await tapThrough("前进");
  await until(() => ui.m_c1.selectedIndex === FLIGHT);
  // Sent in mid-flight: it has to stay untold while the card is hidden and be told once the card
  // shows.
  player.send(grant(player, [["GOLD", 13]], enumInvZ7Z8Str.noPopSettlement));
  await play();
  expect([ui.m_card.visible, told]).toEqual([false, []]);
  await until(() => ui.m_card.visible);
  expect(told.map(([, key, count]) => [key, count])).toContainEqual(["GOLD", 13]);
  // An answer that the line has lost comes with the state right behind it: he flies there all the same.
  let isLost = false;
  // The assignment inside the condition makes this true a single time, so one answer is dropped
  // and the later ones get through.
  network.losesAnswer = () => !isLost && (isLost = true);
  await tapThrough("前进");
  // A second find in DC shows that the state has arrived although the answer has not.
  await until(() => isLost && DC.selfVo.tombData.eventArr.length === 2);
  await play(100);
  expect(ui.m_c1.selectedIndex).toBe(FLIGHT);
});

test("going on by itself waits for a fight or the treasures that he opens meanwhile, and for a cut line", async () => {
  const { player, network } = await explorer();
  // Exactly the threshold, so going on by itself is open without any step by hand.
  player.data.tombData.exploreCount = DC.selfVo.tombData.exploreCount = AUTO_FORWARD_COUNT;
  await tapThrough("遗迹", "探索");
  const view = await opened(UINameConst.VQRelicsAreaExploreView);
  await play(4000);
  tap(view.ui.m_auto);
  await play(STEP_MS);
  // The guest is written on the server's side only; a command runs before the client is told to
  // fight him.
  relicsOf(player).guest = 11;
  await ask(eCmdType.relicsTreasure, [0]);
  VQRelicsExploreMgr.ins.fightGuest();
  await battleScreen();
  const finds = () => DC.selfVo.tombData.eventArr.length;
  const found = finds();
  // Three step lengths without a find mean that the walk really waits; a single one might be no
  // more than the pause between two steps.
  await play(3 * STEP_MS);
  expect(finds()).toBe(found);
  await fightUntil(openSettlement);
  await play(600);
  openSettlement()!.onClosePanel();
  await until(() => finds() > found);
  // Half a step on, so that the treasures open in the middle of one.
  await play(STEP_MS / 2);
  VQRelicsExploreMgr.ins.openTreasures();
  const treasures = await opened(UINameConst.VQRelicsTreasureView);
  // The step that was under way may still bring its find, so the count is taken only after it.
  await play(STEP_MS);
  const seen = finds();
  await play(3 * STEP_MS);
  expect(finds()).toBe(seen);
  treasures.close();
  await until(() => finds() > seen);
  network.cut();
  // At least one find has come since the treasures closed; this one more has to come after the
  // cut.
  await until(() => finds() > seen + 1);
});

test("going on by itself stops with a word when it is refused", async () => {
  const { player } = await explorer();
  Object.assign(player.data.tombData, { exploreCount: 30 });
  await tapThrough("遗迹", "探索");
  const view = await opened(UINameConst.VQRelicsAreaExploreView);
  await play(4000);
  // The journey is taken away on the server alone: the client still believes in it and asks for a
  // step that is refused.
  Object.assign(player.data.tombData, { tombId: 0 });
  const said = notices();
  tap(view.ui.m_auto);
  await until(() => said.includes("自动前进停下了"));
  expect([view._autoExplore, view.ui.m_auto.selected]).toEqual([false, false]);
});

test.each(["turns back", "is cut off"])(
  "who %s at the last gate still sees, once, what he has found",
  async (fate) => {
    const { player, network } = await explorer();
    await tapThrough("遗迹", "探索");
    const view = await opened(UINameConst.VQRelicsAreaExploreView);
    await play(4000);
    // Six finds fill a layer, so on level 3 the last gate stands open without any step being
    // played.
    const eventArr = VQTombEventTbl.getAllCfg()
      .slice(0, RELICS_EVENT_NUM)
      .map(({ id }) => id);
    // Each side gets an array of its own; with a shared one, a change on the server would show on
    // the client without any message.
    for (const { tombData } of [player.data, DC.selfVo])
      Object.assign(tombData, { level: 3, eventArr: [...eventArr] });
    // Writing into DC like this raises no event, so the view is told to draw itself anew.
    view._refresh();
    // The cut takes the place of the server's next push: what that push would have brought is
    // lost, and the rewards have to show all the same.
    if (fate === "is cut off") vi.spyOn(player, "push").mockImplementationOnce(() => network.cut());
    await tapThrough("过门");
    await until(() => !VQRelicsExploreMgr.isUnderWay);
    if (fate === "turns back") tap(view.ui.m_btn_back);
    const rewards = await opened(UINameConst.VQRelicsAreaExploreRewardView);
    // Time enough for a second showing to turn up, which the last check rules out.
    await play(5000);
    rewards.close();
    await play(600);
    expect([rewards.destroyed, view.destroyed]).toEqual([true, true]);
    expect(FGUIManager.ins.getActivePanel(UINameConst.VQRelicsAreaExploreRewardView.uiName)).toBe(
      undefined,
    );
  },
);

test("pieces restore a treasure, and who still lives there is met after a restart", async () => {
  const running = await explorer();
  const step = (how: RelicsStep) => ask(eCmdType.relicsForward, [how]);
  // No journey has begun yet, so a step forward is refused as outdated.
  expect((await step(RelicsStep.Forward)).refusal).toBe(Refused.Outdated);
  await tapThrough("遗迹", "可探索");
  const { m_list } = (await opened(UINameConst.VQRelicsTreasureView)).ui;
  const { player } = running;
  await play(400);
  vi.spyOn(player.chance, "random").mockReturnValue(0); // somebody is at home
  // With popups held back, the dialog cannot show the guest before the second tap comes.
  PopupCtrl.ins.setCanPop(false, "its script is on its way");
  // The second of two quick taps fights nobody who has not been seen, even if the windows begin anew meanwhile.
  for (const pause of [150, 400]) {
    tap(m_list.cells[0].m_btn);
    E.ins.event(EventName.STATE_RENEWED, [true]);
    await play(pause);
  }
  expect(VQServerCombatMgr2.ins.isFighting(eTeamtype.relics)).toBe(false);
  // Ten tiles went for one treasure; the second tap restored nothing more.
  expect([DC.getItemCostNum(TILE), relicsOf(player).found]).toEqual([0, [11]]);
  // The list of the sites beneath tells of him, too.
  expect(textsOnScreen()).not.toContain("可探索");
  // A further treasure command is refused and leaves the guest where he is.
  expect((await ask(eCmdType.relicsTreasure, [1])).refusal).not.toBe(0);
  expect(relicsOf(player).guest).toBe(11);

  const { player: same } = await restartServer(running);
  await mainScreen();
  await play(800);
  const calls = () => VQReddotManager.ins.getReddotCount(VQReddotConst.relicsExploreEnough2);
  // After the restart the red dot counts one, for the guest who is still at home.
  expect(calls()).toBe(1);
  // Strength enough to win, since only a guest who is beaten leaves.
  Object.assign(same.data.propFight, { ATK: 9e6, HP: 9e8 });
  VQRelicsExploreMgr.ins.fightGuest();
  await fightUntil(openSettlement);
  await play(600);
  openSettlement()?.onClosePanel();
  await until(() => calls() === 0);
  expectSameStock(same);
});
