/*
 * Plays the boss screens against a running game and server, from the menu through fights, stars
 * and boxes to a server restart. The smaller tests cover star counting, partial pushes, the way
 * back from a strength warning and a lost connection. Most steps go through real taps and then
 * wait in played time, so the order of taps and waits matters.
 */
import { expect, test } from "vitest";
import { tap } from "../../../../engine";
import { Refused } from "../../../../server/refuse";
import { play, until } from "../../../../testing/bench";
import { ask, expectSameStock } from "../../../../testing/commands";
import { dismissPopups } from "../../../../testing/exploring";
import {
  expectBackOnMainScreen,
  fightUntil,
  openSettlement,
  startFighter,
} from "../../../../testing/fights";
import { notices } from "../../../../testing/heard";
import { restartServer } from "../../../../testing/server";
import { startGame } from "../../../../testing/startGame";
import { opened, tapThrough } from "../../../../testing/walking";
import { type BossDifficulties, eCmdType, toJson } from "../../../message/commands";
import { ServerCounter } from "../../../message/enums";
import { DC } from "../../manager/DataCenter";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { VQExploreDifficultyTbl } from "../../tbl";
import { type BossRecord, starsOf } from "./rules";
import { VQExploreDifficultMgr } from "./VQExploreDifficultMgr";

const { VQMainBossSelectView: SELECT, VQExploreTriggeredBossLeaderView: LEADER } = UINameConst;
const mgr = () => VQExploreDifficultMgr.ins;

test("without stamina and with a full bag: a harder fight gives a star and pays once, stars open a box, and both outlast a restart", async () => {
  const running = await startFighter({
    stock: { POWER: 0 },
    // The bag's capacity is cut to what it already holds, so no further equipment fits.
    prepare: ({ data: { bagData } }) => void (bagData.equBagCount = bagData.equipArr.length),
  });
  const said = notices();
  // A counter that does not exist yet reads as 0. Only the difference from `before` is checked, so
  // the starting value does not matter.
  const bosses = () =>
    DC.selfVo.achieveData.getType1One(ServerCounter.BossesBeaten, 0)?.[0].val ?? 0;
  const before = bosses();
  await tapThrough("菜单", "首领");
  const { ui } = await opened(SELECT);
  // Goes through one whole fight and returns the star text with the GOLD it earned. The stock is
  // read before the first tap, so the difference holds everything paid up to the closed
  // settlement.
  const fight = async (...choices: string[]) => {
    const jade = DC.getItemCostNum("GOLD");
    await tapThrough("偷饭铁鼎", ...choices);
    tap((await opened(LEADER)).ui.m_btn_start);
    await fightUntil(openSettlement);
    await play(1500);
    openSettlement()?.onClosePanel();
    await play(1000);
    return [ui.m_star.text, DC.getItemCostNum("GOLD") - jade];
  };
  // Nightmare is still closed here: the tap brings the notice that hard must be beaten first, and
  // the fight that follows wins the hard star.
  expect(await fight("噩梦")).toEqual(["4/9", 20]);
  expect([said[0], mgr().lastDifficultIdx]).toEqual(["先通过困难难度", 2]);
  // The same difficulty again adds neither star nor GOLD, and two victories raise the counter of
  // beaten bosses by one.
  expect(await fight("困难")).toEqual(["4/9", 0]);
  expect(bosses() - before).toBe(1);

  const [first, second, third] = ui.m_boxList.cells;
  // With 4 stars and boxes at 3 and 6, the second bar shows 4 - 3 = 1 of 6 - 3 = 3. The third
  // starts at 6 and is held at 0.
  expect([second.m_pro.value, second.m_pro.max, third.m_pro.value]).toEqual([1, 3, 0]);
  // This box is out of reach, so the tap only unfolds its preview. The tap on the first box then
  // claims that one, and the preview has to be gone afterwards.
  tap(second.m_box);
  expect(second.m_rewardG.visible).toBe(true);
  tap(first.m_box);
  await opened(UINameConst.VQGetRewardView);
  await play(1000);
  dismissPopups();
  await play(600);
  expect([first.m_canTake.selectedIndex, second.m_rewardG.visible]).toEqual([2, false]);
  tap(ui.m_switchBtn);
  await tapThrough("云市");
  // The closed land is refused with a notice, while the switch button still shows the dot of
  // another land.
  expect([said.at(-1), ui.m_switchBtn.m_red.visible]).toEqual(["大陆未开启", true]);
  tap(ui.m_btn_back);
  await expectBackOnMainScreen();

  const { player } = await restartServer(running);
  // Slots 1 and 2 of the record are the easy and the hard star; slot 3, nightmare, is still open.
  expect([mgr().difficultData.get(3), mgr().isRewardGetted(1)]).toEqual([
    [1, true, true, false],
    true,
  ]);
  // Asked directly, past the client's own checks: a box already claimed, one without enough stars,
  // a difficulty whose predecessor is not beaten, and a chapter that is not open. The expected
  // refusals stand in the same order.
  const refusals = [
    await ask(eCmdType.exploreDifficultyReward, [1]),
    await ask(eCmdType.exploreDifficultyReward, [2]),
    await ask(eCmdType.setExploreDifficulty, [5, 2]),
    await ask(eCmdType.setExploreDifficulty, [21, 0]),
  ].map(({ refusal }) => refusal);
  const { AlreadyClaimed, ConditionUnmet, NotOpen } = Refused;
  expect(refusals).toEqual([AlreadyClaimed, ConditionUnmet, ConditionUnmet, NotOpen]);
  // A refused claim must not mark the box as taken on the client.
  expect(mgr().isRewardGetted(2)).toBe(false);
  expectSameStock(player);
});

// Slot 0 is not a star; counting starts at slot 1 and stops at the first false. So false, true,
// true gives 0, although two later slots are set.
test.each<[BossRecord, number]>([
  [[2, true, true, false], 2],
  [[0, false, true, true], 0],
  [[0, true, true, true], 3],
])("%j counts %i stars", (record, stars) => expect(starsOf(record)).toBe(stars));

test("a partial push leaves the other chapters, and notes a third star once", async () => {
  const { player } = await startGame();
  const texts = [toJson<BossDifficulties>({ 5: [2, true, true, true] })] as const;
  // The same push comes twice. Chapter 5 must still be listed once, and must count its three stars
  // once.
  for (let times = 0; times < 2; times++)
    player.push(eCmdType.exploreDifficulty, { numbers: [1], texts: [...texts] });
  await play();
  // Three stars come from the pushed chapter and two from chapters of land 1 that the push did not
  // mention.
  expect([mgr().getTotalStar(1), mgr()._firstStar3ChapterId]).toEqual([5, [5]]);
  expect(mgr().getMainLevelCFGByCFGIdAndDiff(200_005, 2)?.id).toBe(100_053);
  // An id like 7 comes back as it went in, whatever the difficulty.
  expect(mgr().getMainLevelCFGByCFGIdAndDiff(7, 2)?.id).toBe(7);
});

test("a warning leads back to the boss who was fought before, not to the one before whom it stands", async () => {
  await startGame({ chapter: 58 });
  const [last, beforeHim] = [57, 55];
  const warned = async () => {
    FGUIManager.ins.createOrOpenPanel2(LEADER, { args: [last] });
    tap((await opened(LEADER)).ui.m_btn_start);
    return opened(UINameConst.VQToStrongPowerView);
  };
  // Sets the last fought boss by hand, which decides where the warning leads.
  const challenged = (chapterId: number) => {
    mgr().lastDifficultId = VQExploreDifficultyTbl.getCfgByChapterId(chapterId)!.id;
    mgr().lastDifficultIdx = 2;
  };
  challenged(last);
  const own = await warned();
  expect(own.ui.m_c1.selectedIndex).toBe(0);
  own.close();
  await play(400);

  challenged(beforeHim);
  // The warning comes up in front of chapter 57, but its button has to open the leader of chapter
  // 55, who was fought last.
  tap((await warned()).ui.m_com_st.m_btn_go);
  await play(400);
  expect((await opened(LEADER)).ui.m_name.text).toBe(
    VQExploreDifficultyTbl.getCfgByChapterId(beforeHim)!.nodeName,
  );
});

test("while the line is down the leader's popup closes at once, and says why", async () => {
  const { network } = await startGame();
  // The line is marked as down before it is cut, so the popup opens with no connection and has to
  // close by itself after the notice.
  network.isUp = false;
  network.cut();
  await play(100);
  FGUIManager.ins.createOrOpenPanel2(LEADER, { args: [3] });
  await until("网络断了，正在重新连接");
  await play(600);
  expect(FGUIManager.ins.getPanel(LEADER.uiName)).toBeUndefined();
});
