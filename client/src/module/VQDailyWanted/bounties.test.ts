/*
 * Plays the bounty board against a running game server, from taps in the client to what the server
 * keeps, and checks the pure rules at the end. Most tests start a game with a set number of
 * papers, act through the board's buttons or raw messages, wait until the server's answer shows in
 * the land's data, and then compare both sides. Progress lives in one record per land: the group
 * that hangs, the ids already finished and whether the boss's reward is taken. Several tests write
 * into that record directly to reach a late state without playing up to it.
 */
import { expect, test } from "vitest";
import { tap, tapText } from "../../../../engine";
import { play, until } from "../../../../testing/bench";
import { expectSameStock } from "../../../../testing/commands";
import { fightUntil, openSettlement, startFighter } from "../../../../testing/fights";
import { notices } from "../../../../testing/heard";
import { moveClock, restartServer } from "../../../../testing/server";
import { startGame } from "../../../../testing/startGame";
import { opened, tapThrough } from "../../../../testing/walking";
import { PopupType, ServerCounter } from "../../../message/enums";
import {
  MonsterRewardExploreMapInfo,
  MonsterRewardQuickFightC2GS,
  MonsterRewardTakenBossC2GS,
} from "../../../message/game/MonsterRewardMsg";
import { sampleLevelUp } from "../../debug/samples";
import { DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { VQDailyWantedTbl } from "../../tbl";
import { SECONDS_PER_DAY } from "../../utils/calendar";
import { canChallenge, canSkip, needFightOf } from "./rules";
import { VQDailyWantedMgr } from "./VQDailyWantedMgr";

const PAPER = 208;
const { VQDailyWantedView, VQFightSettlementView, VQMainCampsiteView, VQTipsLvUpView } =
  UINameConst;

const landOf = (geoId: number) => VQDailyWantedMgr.ins.getMapDailyDataByMapId(geoId);

/**
 * Plays the current fight to its settlement and leaves it. The check in the middle demands that
 * nothing has come up over the settlement during 900 ms, so a popup that is already waiting must
 * hold back until the settlement is closed.
 */
async function winFight(): Promise<void> {
  await fightUntil(openSettlement);
  const settlement = await until(openSettlement);
  await play(900);
  expect(FGUIManager.ins.topPageName).toBe(settlement.ui.name);
  settlement.onClosePanel();
  await play(600);
}

test("from the camp: a fight, two by hand, the boss and his reward; the next group hangs after a restart", async () => {
  const running = await startFighter({ stock: { [PAPER]: 9 } });
  tapText("营地");
  const camp = await opened(VQMainCampsiteView);
  camp.ctr.moveBuild(camp.panel.m_comp_sjboss, false);
  tap(camp.panel.m_comp_sjboss);
  let { ui } = await opened(VQDailyWantedView);
  // The board may open on another land, and everything below reads land 1.
  while (VQDailyWantedMgr.ins.lastLand > 1) tap(ui.m_btn_left);
  const pearls = DC.getItemCostNum(503);

  for (const caught of [1, 2, 3]) {
    // The large button takes the next one.
    tap(caught === 3 ? ui.m_btn_fight : ui.m_list_monster.cells[caught - 1].m_btn_fight);
    // The finished list grows only when the answer has come, so its length tells when the next
    // poster may be tapped.
    await until(() => landOf(1)?.finishIds.length === caught);
    await play(900);
    FGUIManager.ins.closePanel(UINameConst.VQGetRewardView.uiName);
    await play(600);
  }
  // Three posters cost one paper each, 9 - 3 = 6, and each brought one of item 503.
  expect([DC.getItemCostNum(PAPER), DC.getItemCostNum(503) - pearls]).toEqual([6, 3]);

  // As after any fight before it.
  await FGUIManager.ins.preload(VQFightSettlementView);
  await tapThrough("挑战首恶");
  // The level-up is queued before the boss's fight ends. winFight proves that it does not cover
  // the settlement, and the line after it that it still comes once the settlement is closed.
  E.ins.event(EventName.START_POPUP, [PopupType.VQRoleLvUp, sampleLevelUp(30)]);
  await winFight();
  (await opened(VQTipsLvUpView)).onClosePanel();
  ({ ui } = await opened(VQDailyWantedView));
  expect([ui.m_btn_fight.title, ui.m_btn_fight.m_red.visible]).toEqual(["领取赏格", true]);
  await tapThrough("领取赏格");
  // Taking the reward is what moves the land on: group 2 hangs with an empty list and its own
  // reward still to be earned.
  expect(landOf(1)).toMatchObject({ groupId: 2, finishIds: [], takenBossReward: false });
  expect(DC.getItemCostNum(503) - pearls).toBe(5);
  const counted = [ServerCounter.Bounties, ServerCounter.BossesBeaten].map(
    (deed) => DC.selfVo.achieveData.getType1One(deed, 0)?.[0].val,
  );
  // The boss counts as a bounty too, so three followers and he make 4, with 1 boss among them.
  expect(counted).toEqual([4, 1]);

  const { player } = await restartServer(running);
  expect(landOf(1)).toMatchObject({ groupId: 2, finishIds: [] });
  expectSameStock(player);
});

test("a poster that wants a higher title says so before the tap", async () => {
  await startGame({ stock: { [PAPER]: 1 } });
  DC.selfVo.cLv = 3;
  FGUIManager.ins.createOrOpenPanel2(VQDailyWantedView);
  const { ui } = await opened(VQDailyWantedView);
  const [first] = ui.m_list_monster.cells;
  expect([first.m_btn_fight.grayed, ui.m_btn_fight.grayed]).toEqual([true, true]);
  expect(ui.m_progress.text).toBe("望风的竹叶蛇：头衔达到探路人后可以揭");
});

test("the board opens on a land where he may hunt, and its arrows lead to the others that call", async () => {
  await startGame({ stock: { [PAPER]: 3 } });
  const newest = landOf(2)!;
  const [poster] = VQDailyWantedTbl.getIdsByGroup(2, newest.groupId);
  // Strong enough for the new land, and without its title.
  DC.selfVo.cLv = VQDailyWantedTbl.getCfg(poster)!.playerLevel - 1;
  // Power is made plentiful so that the missing title alone keeps land 2 from calling. It hangs
  // one level short of its first poster.
  DC.selfVo.combatPower = 9e9;
  const open = async () => {
    await FGUIManager.ins.createOrOpenPanel2(VQDailyWantedView);
    const { ui } = await opened(VQDailyWantedView);
    return [VQDailyWantedMgr.ins.lastLand, ui.m_redLeft.visible, ui.m_redRight.visible];
  };
  expect(await open()).toEqual([1, false, false]);
  // With every id finished and the reward not taken, the land calls because of the reward,
  // whatever the player's level. The list is changed in place, without a message from the server,
  // so the update event is raised by hand.
  newest.finishIds = VQDailyWantedTbl.getIdsByGroup(2, newest.groupId);
  E.ins.event(EventName.VQ_MONSTER_REWARD_UPDATE);
  // The board still opens on land 1, and only the right arrow, towards land 2, is lit.
  expect(await open()).toEqual([1, false, true]);
});

test("nothing is won out of turn, twice or without a paper", async () => {
  const { player } = await startGame({ stock: { [PAPER]: 1 } });
  const said = notices();
  // Sends the quick fight directly, past the checks of the board's buttons, and returns how many
  // targets the server has down as finished in the first land. A refusal shows as an unchanged
  // number.
  const kill = async (cfgId: number) => {
    GSMIns.sendServer(MonsterRewardQuickFightC2GS.with({ cfgId }));
    await play(50);
    return player.data.monsterRewardData.mapInfos[0].finishIds.length;
  };
  const attempts = [4, 5, 1, 1, 2]; // the boss, the next group, a fair one, again, no paper left
  const wins = [];
  // One after the other, since each attempt is judged by what the one before it left behind.
  for (const id of attempts) wins.push(await kill(id));
  // These are running totals: only the third attempt raises the count, from 0 to 1, and it uses up
  // the single paper.
  expect(wins).toEqual([0, 0, 1, 1, 1]);
  GSMIns.sendServer(MonsterRewardTakenBossC2GS.with({ geoId: 1 }));
  await play(50);
  // The reward is refused while posters of the group are open, so the land neither moves on nor
  // loses its finished id.
  expect(landOf(1)).toMatchObject({ groupId: 1, finishIds: [1] });
  expectSameStock(player);

  await FGUIManager.ins.createOrOpenPanel2(VQDailyWantedView, { args: 1 });
  const { ui } = await opened(VQDailyWantedView);
  tap(ui.m_list_monster.cells[1].m_btn_fight);
  tap(ui.m_btn_fight);
  // Both the poster's own button and the large one refuse for want of a paper.
  expect(said.slice(-2)).toEqual(["消耗道具不足", "消耗道具不足"]);
});

test("the new day brings papers, and puts up the last group of a finished land anew", async () => {
  const { server, player } = await startGame({ stock: { [PAPER]: 0 } });
  const [first, second] = player.data.monsterRewardData.mapInfos;
  // Written straight into the server's data: land 1 has its last group done and paid, land 2 is in
  // the middle of a group.
  Object.assign(first, { groupId: 3, finishIds: [9, 10, 11, 12], takenBossReward: true });
  Object.assign(second, { groupId: 2, finishIds: [17] });
  await moveClock(server, SECONDS_PER_DAY);
  expect(landOf(1)).toMatchObject({ groupId: 3, finishIds: [], takenBossReward: false });
  // A group that is only partly done keeps its progress over the new day.
  expect(landOf(2)).toMatchObject({ groupId: 2, finishIds: [17] });
  expect(DC.getItemCostNum(PAPER)).toBe(2);

  // Whoever fetches what a boss is worth a day late has lost no day.
  first.finishIds = [9, 10, 11, 12];
  await moveClock(server, SECONDS_PER_DAY);
  // The reward is still owed, so this day does not wipe the list; otherwise the boss would have
  // been beaten for nothing.
  expect(landOf(1)).toMatchObject({ finishIds: [9, 10, 11, 12], takenBossReward: false });
  VQDailyWantedMgr.ins.takeBossReward(1);
  await until(() => landOf(1)?.finishIds.length === 0);
  // The group is hung anew as soon as the reward is taken, without waiting for another day, and so
  // the flag is false again.
  expect(landOf(1)).toMatchObject({ groupId: 3, takenBossReward: false });
  expectSameStock(player);
});

test("who is within reach, to the point", async () => {
  await startGame();
  const [small, boss] = [1, 4].map((id) => VQDailyWantedTbl.getCfg(id)!);
  const { playerLevel: cLv, killPower } = small;
  // The least power that may challenge, as need / power must not exceed 1.3: a need of 1300 would
  // give 1000.
  const bold = needFightOf(small)! / 1.3;
  // Exact level and power are enough to skip, one less of either is not, and a boss is never
  // skipped. For the challenge, 1 is taken off the rounded-down limit because a whole limit rounds
  // to itself both ways. Power 0 makes the quotient infinite, which refuses as well.
  expect([
    canSkip(small, { cLv, combatPower: killPower }),
    canSkip(small, { cLv, combatPower: killPower - 1 }),
    canSkip(small, { cLv: cLv - 1, combatPower: killPower }),
    canSkip(boss, { cLv, combatPower: 9e9 }),
    canChallenge(small, { cLv, combatPower: Math.ceil(bold) }),
    canChallenge(small, { cLv, combatPower: Math.floor(bold) - 1 }),
    canChallenge(small, { cLv, combatPower: 0 }),
  ]).toEqual([true, false, false, false, true, false, false]);

  DC.selfVo.monsterRewardData.mapInfos = [];
  // The list has just been emptied, so this has to add the land and not merely update one.
  VQDailyWantedMgr.ins.refeshCurOneDaliyData(
    MonsterRewardExploreMapInfo.with({ geoId: 7, groupId: 3, takenBossReward: true }),
  );
  // Taken off the class and called bare, so these two must work without `this`.
  const { checkDailyFinishedByMapId, dailyWantedMinPower } = VQDailyWantedMgr;
  // Land 7 is finished because its last reward is taken; land 8, of which nothing is known, counts
  // as finished too.
  expect([7, 8].map(checkDailyFinishedByMapId)).toEqual([true, true]);
  expect([dailyWantedMinPower(7) > 0, dailyWantedMinPower(8)]).toEqual([true, 0]);
  landOf(7)!.takenBossReward = false;
  expect(checkDailyFinishedByMapId(7)).toBe(false);
});
