/*
 * Plays the team dungeon through its screens against a test server, then checks the rules alone
 * with data written straight into the client. The screen tests tap, wait for the result and let
 * some time run before the next tap, because panels and answers arrive later. Where a test needs a
 * past, it writes it into the server's standing and sends that to the client.
 */
import { beforeEach, describe, expect, test } from "vitest";
import { tap, tapText, textsOnScreen } from "../../../../engine";
import { sendStanding, setGrade, standingOf } from "../../../../server/features/team/standing";
import { noteClear } from "../../../../server/features/team/townClears";
import { play, until } from "../../../../testing/bench";
import { expectSameStock } from "../../../../testing/commands";
import { notices } from "../../../../testing/heard";
import { startOnMainScreen } from "../../../../testing/mainScreen";
import { moveClock, restartServer } from "../../../../testing/server";
import { startGame } from "../../../../testing/startGame";
import { eTeambattleType } from "../../../message/enums";
import { DC } from "../../manager/DataCenter";
import { FGUIManager, type UIInfo, UINameConst as views } from "../../manager/FGUI";
import { SoundUtils } from "../../manager/SoundUtils";
import { VQTeamTreasureTbl } from "../../tbl";
import { ServerTime } from "../../utils/ServerTime";
import { VQTeamGuideStep } from "../VQTeam/TeamQueries";
import { VQTeamCtrl } from "../VQTeam/VQTeamCtrl";
import type { VQTeamData } from "../VQTeam/VQTeamData";
import { VQTeamTreasure } from "./VQTeamTreasure";

const { lingjing } = eTeambattleType;
/**
 * The rules compare shipGrade, not cLv, with the level that a depth asks for.
 */
const SETUP = { cLv: 12, shipGrade: 40 };
/**
 * The panel is looked up by its name, which says nothing of its type, so the caller's info
 * supplies the type for the cast.
 */
const opened = async <View>({ uiName }: UIInfo<View>) => {
  const view = (await until(() => FGUIManager.ins.getActivePanel(uiName))) as View;
  await play(700);
  return view;
};

/**
 * Goes the player's own way through the menus. Each text must have appeared before it is tapped,
 * and the last one is the gate of land 1.
 */
async function openGate() {
  tapText("玩法");
  await until("组队");
  await play(600);
  tapText("组队");
  await until("组队秘境");
  await play(600);
  tapText("组队秘境");
  await until("竹溪");
  await play(600);
  tapText("竹溪");
  return opened(views.VQTeamMainView);
}

test("whoever leaves a gate on which a run has ended hears the camp behind it, and no boss", async () => {
  await startOnMainScreen(SETUP);
  const { ins } = SoundUtils;
  const [camp, boss, land] = [203, 205, 211];
  ins.setChapterBgm(boss);
  const gate = await openGate();
  // The camp and the chapter come after it.
  ins.enter("camp", camp);
  // Three sounds now compete: the boss from before the gate, the camp entered since, and the new
  // chapter. After closing, 203 is expected, neither 205 nor 211.
  ins.setChapterBgm(land);
  gate.close();
  await play(600);
  expect(ins.curBgSoundId).toBe(camp);
});

test("the exploration below drowns neither the search for a team nor its hall", async () => {
  const { server } = await startOnMainScreen(SETUP);
  const { ins } = SoundUtils;
  const land = 211;
  // Tries both ways in which the exploration could bring its own music back, then tells what is
  // heard. A result other than 211 means that something above has kept its sound.
  const heardAbove = () => {
    ins.setChapterBgm(land);
    ins.recoverChapterMusic(); // as at each step of a fortune
    return ins.curBgSoundId;
  };
  await openGate();
  VQTeamCtrl.rTeamAutoMatch(lingjing, 1);
  await until(() => VQTeamCtrl.data.matching);
  expect(heardAbove()).toBe(10105);
  await moveClock(server, 10);
  tap((await opened(views.VQTeamMatchView)).ui.m_btn_agree);
  const hall = await opened(views.VQTeamHallView);
  expect(heardAbove()).toBe(VQTeamCtrl.getCurrTeamCfg()!.fight_bgm);
  VQTeamCtrl.rTeamLeave(VQTeamCtrl.data.myRoomId);
  await until(() => hall.destroyed);
  // The same attempts succeed once the hall is gone, which shows that the music was held back only
  // while the team was there.
  expect(heardAbove()).toBe(land);
});

test("a new player lights a lamp, is shown how to find mates, and is matched", async () => {
  const game = await startOnMainScreen(SETUP);
  let gate = await openGate();
  tap(gate.ui.m_btn_unlock);
  // Read from the server's standing, so the lamp counts as lit only when the server has recorded
  // depth 1 for land 1.
  await until(() => standingOf(game.player).unlocked[1] === 1);
  await until("知道了");
  await play(600);
  tapText("知道了");
  await until("柳青");
  const passed = () => VQTeamCtrl.getCurrGuideStep();
  await play(600);
  tapText("跳过");
  await until(() => FGUIManager.ins.getActivePanel(views.VQGuideView.uiName));
  await play(600);
  tap(gate.ui.m_btn_match);
  gate.ui.m_c1.selectedIndex = 1; // he looks at the next depth before the answer
  await until(() => VQTeamCtrl.data.matching);
  expect(passed()).toBe(VQTeamGuideStep.Step2);
  expect(FGUIManager.ins.getActivePanel(views.VQGuideView.uiName)).toBeUndefined();
  expect(gate.ui.m_txt_total.text).toBe("匹配预计 00:15");
  // Tried again with the search running. Page 0 belongs to depth 1, so the view must come back to
  // the depth that is being searched.
  gate.ui.m_c1.selectedIndex = 1;
  await play();
  expect([gate.difficulty, gate.ui.m_c1.selectedIndex]).toEqual([1, 0]);
  // Nor does he find another depth as he comes back.
  gate.close();
  await play(600);
  // Grade 4 at depth 1 could move the starting depth on to 2. The reopened gate must stay at 1 all
  // the same, since the search is for that depth.
  VQTeamCtrl.data.history = { [lingjing]: { 1: { 1: 4 } } };
  tapText("竹溪");
  gate = await opened(views.VQTeamMainView);
  expect(gate.difficulty).toBe(1);
  expect(gate.ui.m_rewards.cells.map(({ levelText }) => levelText)).toEqual(["", "", "2.9%"]);
  tapText("取消匹配");
  await until(() => !VQTeamCtrl.data.matching);

  const said = notices();
  VQTeamCtrl.data.limitMatchTime = ServerTime.serverTime + 75 * 60;
  await play(1000);
  // Either minute is accepted, because about a second has passed since the limit was set.
  expect(gate.ui.m_btn_match.title).toMatch(/^1[45]:/);
  tap(gate.ui.m_btn_match);
  expect(said.at(-1)).toBe("由于您近期多次拒绝玩法匹配结果，暂时将无法使用匹配功能");
  // The limit bars matching only: a team can still be created.
  tap(gate.ui.m_btn_create);
  await opened(views.VQTeamCreateView);
});

test("first clears of the player and of the town pay once, also after a restart", async () => {
  const game = await startOnMainScreen(SETUP);
  VQTeamCtrl.setPassGuideStep(VQTeamGuideStep.Step5);
  const own = standingOf(game.player);
  setGrade(own.history, lingjing, 1, 1, 4);
  own.unlocked[1] = 1;
  noteClear(game.server, 1, [game.player.username]);
  VQTeamCtrl.data.lingjingRankNumRequestTime = 0; // the login has asked already
  sendStanding(game.player);
  const gate = await openGate();
  // Depth 1 is already won with grade 4, so the gate begins at 2. The test later turns back to
  // page 0, where the first-clear reward lies.
  await until(() => gate.difficulty === 2);
  await play(900);
  FGUIManager.ins.closePanel(views.VQTeamBuffAppearTips.uiName);
  await play(600);
  tap(gate.ui.m_double);
  await until(() => textsOnScreen().some((text) => text.includes("风水罗盘")));
  await play(1500);
  tap(gate.ui.m_doubleItem);
  await until("拥有 1"); // it lies in no bag
  FGUIManager.ins.closePanel(views.VQTipsNormalView.uiName);
  await play(600);
  gate.ui.m_c1.selectedIndex = 0;
  await play(900);
  tap(gate.ui.m_btn_reward);
  const gifts = await opened(views.VQTeamPassRewardView);
  tap(gifts.ui.m_list.cells[0].m_claim);
  await until(() => VQTeamCtrl.getMyGetRewardMaxScore(lingjing, 1, 1) === 4);
  tap((await opened(views.VQGetRewardView)).ui.m_mask);
  await play(600);
  gifts.close();
  await play(600);
  tap(gate.ui.m_btn_rank);
  const ranks = await opened(views.VQTeamLingJingRankView);
  await until(() => ranks.ui.m_own.text === "我的队伍排第1");
  expect(ranks.ui.m_list.cells[0].m_head1.visible).toBe(false);
  tapText("全城有礼");
  await play(300);
  tap(ranks.ui.m_town.cells[0].m_claim);
  // The first index is the row's id, the second the tier. One clear in the town is enough for tier
  // 0.
  await until(() => VQTeamCtrl.data.lingjingRankRewardStats[1]?.[0]);

  const { player } = await restartServer(game);
  // Asks anew, so that the claims checked below are those which the restarted server has kept.
  VQTeamCtrl.rTeamHistory();
  await play(100);
  const rules = new VQTeamTreasure(1, 1);
  expect([rules.hasFirstReward(), rules.hasRankReward()]).toEqual([false, false]);
  expectSameStock(player);
});

describe("the rules of a dungeon", () => {
  let data: VQTeamData;

  beforeEach(async () => {
    await startGame(SETUP);
    data = VQTeamCtrl.data;
  });

  // With depths 1 and 2 won, the next is 3: its day decides between 3 and 2. A win at depth 4, the
  // deepest, gives 4 without looking further.
  test.each([
    { passed: {}, day: 1, depth: 1, why: "nothing is won" },
    { passed: { 1: 3 }, day: 1, depth: 1, why: "the best grade is missing" },
    { passed: { 1: 4, 2: 4 }, day: 1, depth: 3, why: "the next one is open" },
    { passed: { 1: 4, 2: 4 }, day: 999, depth: 2, why: "its day is still to come" },
    { passed: { 1: 4, 4: 4 }, day: 1, depth: 4, why: "there is no deeper one" },
  ] as { passed: Record<string, number>; day: number; depth: number; why: string }[])(
    "with $passed it begins at depth $depth: $why",
    ({ passed, day, depth }) => {
      data.history = { [lingjing]: { 1: passed } };
      // High enough that power does not hold the next depth back, which leaves the day to decide.
      DC.selfVo.combatPower = 9_999_999;
      // The rules read this same table row, so its day is changed in place and put back for the
      // cases that follow.
      const next = VQTeamTreasureTbl.getCfg(1, 3)!;
      const { unlock_day } = next;
      next.unlock_day = day;
      expect(new VQTeamTreasure(1).getSelectDiff()).toBe(depth);
      next.unlock_day = unlock_day;
    },
  );

  // Twelve teams reach the second tier but not the third: with only the first claimed something is
  // due, with two claimed nothing is. A missing list counts as nothing claimed.
  test.each([
    { count: 12, claimed: [true, false, false], isDue: true },
    { count: 12, claimed: [true, true, false], isDue: false },
    { count: 0, claimed: undefined, isDue: false },
    { count: 1, claimed: undefined, isDue: true },
  ])("$count teams and $claimed claimed: due $isDue", ({ count, claimed, isDue }) => {
    data.lingjingRankPresonNum = { 1: count };
    data.lingjingRankRewardStats = { 1: claimed };
    expect(new VQTeamTreasure(1, 1).hasRankReward()).toBe(isDue);
  });

  test("a deeper one asks for the best grade before it, and says so", () => {
    const said = notices();
    data.history = { [lingjing]: { 1: { 1: 3 } } };
    expect(VQTeamCtrl.playLingJingCondition(1, 2)).toBe(false);
    expect(said).toEqual(["竹溪·半盏达到甲等后解锁"]);
    // The number is the id of the last unlocked row. Rows 1 and 2 are within it and row 3 is not,
    // while land 2 has no entry and so stays locked.
    data.unlockLingjingCfgId = { 1: 2 };
    const open = [1, 2, 3].map((depth) => new VQTeamTreasure(1, depth).isUnlock());
    expect([...open, new VQTeamTreasure(2, 1).isUnlock()]).toEqual([true, true, false, false]);
  });
});
