/*
 * Plays the mythical beast's commands through client and server together and checks that both
 * sides agree. Commands go out either through ask, which gives back the refusal code, or through
 * the request methods of DataCenter, as the views would send them. The tests start their own game
 * with a chosen stock, then compare the client's record with the server's player, the items left
 * and the panels opened. Panels and raised levels come with some delay, hence the waits by play
 * and until.
 */
import { expect, test } from "vitest";
import { beastOf } from "../../../../server/features/beast/state";
import { count } from "../../../../server/players";
import { Refused } from "../../../../server/refuse";
import { play, reloadPage, until } from "../../../../testing/bench";
import { ask, expectSameStock, skip } from "../../../../testing/commands";
import { heard, notices } from "../../../../testing/heard";
import { logIn, startGame } from "../../../../testing/startGame";
import { eCmdType as Cmd, toJson } from "../../../message/commands";
import { VQMythicalAnimalsBloodTbl, VQMythicalAnimalsUnlockTbl } from "../../tbl";
import { SECONDS_PER_HOUR, SECONDS_PER_WEEK, weekStart } from "../../utils/calendar";
import { ServerTime } from "../../utils/ServerTime";
import { EventName } from "../EventName";
import { FGUIManager, type UINameConst } from "../FGUI";
import { DataCenter, DC } from ".";

/**
 * The item ids that the tests put in stock and count afterwards.
 */
const [LEVEL_ITEM, INCENSE, TALENT_POINT, BLOOD_ITEM] = [506, 507, 508, 510];
const isOpen = (view: keyof typeof UINameConst) => Boolean(FGUIManager.ins.getActivePanel(view));
/**
 * Writes stage 1 straight into the player's data, so that a test can begin with a beast already
 * awake, without the unlocking tasks.
 */
const withBeast = (stock: Record<string, number>) =>
  startGame({ cLv: 12, stock, prepare: ({ data }) => (data.dogzMsg.stage = 1) });

test("the beast wakes once every task is met and handed in; only the last one gives the notice", async () => {
  const { player } = await startGame({ cLv: 12 });
  const said = notices();
  const tasks = VQMythicalAnimalsUnlockTbl.getAllCfg();
  expect((await ask(Cmd.dogzTask, [1])).refusal).toBe(Refused.ConditionUnmet);
  for (const { id, type, taskNum } of tasks) {
    // Asked before each hand-in, so waking is refused with no task done and still with all but one
    // done.
    expect((await ask(Cmd.dogzActive)).refusal).toBe(Refused.ConditionUnmet);
    expect(said.join()).not.toContain("任务已全部完成");
    // Raises the server's counter by the full number that the task needs, so that the hand-in
    // below is granted.
    count(player, type, taskNum);
    await ask(Cmd.dogzTask, [id]);
  }
  expect(said).toContain("任务已全部完成,可唤醒神兽！");
  expect(isOpen("VQMythicalAnimalsStory")).toBe(true);
  expect((await ask(Cmd.dogzTask, [1])).refusal).toBe(Refused.AlreadyClaimed);

  // Read before the waking, so that the comparison below shows that the new abilities count
  // towards the power.
  const power = DC.selfVo.combatPower;
  await ask(Cmd.dogzActive);
  await until(() => isOpen("VQMythicalAnimalsScene") && isOpen("VQMythicalAnimalsUpgradePreview1"));
  expect(DataCenter.isUnlockDogzData()).toBe(true);
  // The ATK of 45 at stage 1 is also the base of the sum in the next test.
  expect([DC.selfVo.dogzMsg.skill, DC.dogzData.prop.ATK]).toEqual([[64501, 64511], 45]);
  expect(DC.selfVo.combatPower).toBeGreaterThan(power);
  expectSameStock(player);
});

test("levels lead to the next stage, which alone opens the preview; a second tap pays nothing", async () => {
  const { player } = await withBeast({ [LEVEL_ITEM]: 13 });
  // The command names the level it starts from, so ten of them, sent with 0 to 9, lead to level
  // 10.
  for (let level = 0; level < 10; level++) await ask(Cmd.dogzLv, [1, level]);
  // The beast stands at 10 by now, so a repeated 9 is outdated, as the second half of a double tap
  // would be.
  expect((await ask(Cmd.dogzLv, [1, 9])).refusal).toBe(Refused.Outdated);
  expect([DC.dogzData.stagelevel, isOpen("VQMythicalAnimalsUpgradePreview1")]).toEqual([10, false]);
  // From level 10 the same command leads to stage 2, level 0. The 13 items cover exactly the ten
  // levels and this step.
  await ask(Cmd.dogzLv, [1, 10]);
  await until(() => isOpen("VQMythicalAnimalsUpgradePreview1"));
  expect([DataCenter.dogzStage, DC.dogzData.stagelevel, DC.getItemCostNum(LEVEL_ITEM)]).toEqual([
    2, 0, 0,
  ]);
  expect(DC.selfVo.dogzMsg.skill).toEqual(player.data.dogzMsg.skill);
  // Ten levels add 2 each and the new stage adds 4: 45 + 20 + 4 = 69.
  expect(DC.dogzData.prop.ATK).toBe(45 + 10 * 2 + 4);
});

test("talents open at level 0 and in order; a reset gives all back and is counted for a week", async () => {
  const { player } = await withBeast({ [TALENT_POINT]: 20 });
  const said = notices();
  expect(DataCenter.getDogzTalentLv(1, 1)).toBe(-1);
  DataCenter.reqMythicalAnimalsTalent(1, 1);
  await play(500); // so soon, the second half of a double tap would raise nothing
  expect([DataCenter.getDogzTalentLv(1, 1), said.at(-1)]).toEqual([0, "解锁成功"]);
  // Group 1 is active but still at level 0, which neither opens group 2 nor earns the attribute of
  // level 3.
  expect((await ask(Cmd.dogzTalent, [1, 2])).refusal).toBe(Refused.ConditionUnmet);
  expect((await ask(Cmd.dogzTalentPropGet, [1, 1, 3])).refusal).toBe(Refused.ConditionUnmet);
  expect(DataCenter.getDogzTalentFormerOverCount({ former: [1] }, 1)).toBe(0);

  // The group was activated at 0, so five raises bring it to 5, its top level.
  for (let level = 1; level <= 5; level++) {
    DataCenter.reqMythicalAnimalsTalent(1, 1);
    await play();
  }
  DataCenter.reqMythicalAnimalsTalentPropGet(1, 1, 3);
  expect((await ask(Cmd.dogzTalent, [1, 1])).refusal).toBe(Refused.TopLevel);
  expect((await ask(Cmd.dogzTalentPropGet, [1, 1, 3])).refusal).toBe(Refused.AlreadyClaimed);
  // Level 5 has been reached, but its attribute was not claimed; the claim of level 3 does not
  // cover it.
  expect([3, 5].map((level) => DataCenter.getDogzTalentPropGet(1, 1, level))).toEqual([
    true,
    false,
  ]);
  expect(DataCenter.getDogzTalentFormerOverCount({ former: [1] }, 1)).toBe(1);
  // Activation and five raises took 9 of the 20 points.
  expect([DataCenter.getDogzTalentAllLevel(), DC.getItemCostNum(TALENT_POINT)]).toEqual([5, 11]);

  await ask(Cmd.dogzTalentReset);
  // Nothing is left to give back, so a second reset is refused and the count below stays at 1.
  expect((await ask(Cmd.dogzTalentReset)).refusal).toBe(Refused.ConditionUnmet);
  expect([DC.dogzData.talent, DC.dogzData.talentPropGet, DC.getItemCostNum(TALENT_POINT)]).toEqual([
    {},
    {},
    20,
  ]);
  expect(DataCenter.dogzTalentResetCount).toBe(1);
  expectSameStock(player);

  // Monday's first hours still belong to the old week, on both sides.
  await skip(weekStart(ServerTime.serverTime) + SECONDS_PER_WEEK + 60 - ServerTime.serverTime);
  // The clock now stands a minute after the next weekStart, and the reset that follows still
  // counts as the second of the same week.
  await ask(Cmd.dogzTalent, [1, 1]);
  await ask(Cmd.dogzTalentReset);
  expect(DataCenter.dogzTalentResetCount).toBe(2);
  await skip(6 * SECONDS_PER_HOUR);
  // The stored count is still 2; the getter gives 0 because the time of the last reset lies in
  // another week.
  expect([DataCenter.dogzTalentResetCount, DC.dogzData.talentResetCount]).toEqual([0, 2]);
});

test("feeding stops at the top and takes only what it used; a full branch opens the next bloodline", async () => {
  const { player, server } = await withBeast({ [BLOOD_ITEM]: 500, [INCENSE]: 400 });
  const branch = VQMythicalAnimalsBloodTbl.dataByType["1_2"];
  // No reply carries this change, so the stage has to be set on both sides by hand.
  player.data.dogzMsg.stage = DC.selfVo.dogzMsg.stage = 2;
  // The method is passed without its class. That works because it names MythicalBeast and DC
  // itself and does not use this.
  expect([1, 2, 6].map(DataCenter.isDogzBloodUnlock)).toEqual([true, false, false]);
  expect((await ask(Cmd.dogzBlood, [2, 1, 1])).refusal).toBe(Refused.ConditionUnmet);
  // Asks for more feedings than the branch can take; the items left over, checked below, show that
  // the surplus was not charged.
  DataCenter.reqMythicalAnimalsBlood(1, 2, 100);
  expect((await ask(Cmd.dogzBlood, [1, 2, 1])).refusal).toBe(Refused.TopLevel);
  // A branch without rows does not count as full.
  expect([branch, []].map(DataCenter.isDogzBloodMax)).toEqual([true, false]);
  expect(DataCenter.isDogzBloodUnlock(2)).toBe(true);
  expect(DC.getItemCostNum(BLOOD_ITEM)).toBeGreaterThan(0);
  // The stock began without talent points, so the filled branch has brought one for each of its
  // nodes.
  expect(DC.getItemCostNum(TALENT_POINT)).toBe(branch?.length);

  for (let round = 0; round < 4; round++) {
    DataCenter.reqMythicalAnimalsAwake(100);
    await play();
  }
  expect(DataCenter.getDogzAwakeAllLevel()).toBe(30);
  // Up to here the client's record was built from single replies. After the reload it comes anew
  // with the login, and has to match the server again.
  expect(DC.dogzData).toEqual(beastOf(player));
  expectSameStock(player);
  reloadPage(server);
  await logIn();
  expect(DC.dogzData).toEqual(beastOf(player));
});

test("a skin must be bought before it is worn, and then gives the move of its level", async () => {
  const { player } = await withBeast({ GOLD: 620 });
  expect((await ask(Cmd.dogzSkinUse, [1])).refusal).toBe(Refused.ConditionUnmet);
  DataCenter.reqMythicalAnimalsSkin(1);
  DataCenter.reqMythicalAnimalsUseSkin(1);
  // With the purchase above these are four requests, half a second apart because a request for a
  // skin rests after it is sent.
  for (let more = 0; more < 3; more++) {
    await play(500);
    DataCenter.reqMythicalAnimalsSkin(1);
  }
  await until(() => isOpen("VQMythicalAnimalsSkinUpgradePreview"));
  expect(DC.selfVo.dogzMsg).toMatchObject({ skin: 1, skinLv: 3, skill: [64522, 64511] });
  // A skin that was not bought reads as level 0.
  expect([1, 2].map(DataCenter.getDogzSkinLv)).toEqual([3, 0]);
  expectSameStock(player);
});

// The rows give a command, its numbers and the refusal expected. The first fails because one
// incense is in stock and two are asked for; the last because the beast is already awake.
test.each([
  [Cmd.dogzAwake, [2], Refused.TooFewItems],
  [Cmd.dogzAwake, [-1], Refused.BadRequest],
  [Cmd.dogzBlood, [1, 1, 0.5], Refused.BadRequest],
  [Cmd.dogzTalent, [2, 1], Refused.ConditionUnmet],
  [Cmd.dogzSkin, [], Refused.BadRequest],
  [Cmd.dogzActive, [], Refused.Outdated],
] as const)(
  "command %i %j is refused with %i, and nothing changes or is raised",
  async (command, value, code) => {
    const { player } = await withBeast({ [INCENSE]: 1, [TALENT_POINT]: 9 });
    // Covers the client's record, the server's view of the beast and the raw player data, so a
    // change on either side shows.
    const state = () => JSON.stringify([DC.dogzData, beastOf(player), player.data]);
    // Listening starts before the command is sent; the list has to be still empty afterwards.
    const [before, events] = [state(), heard(EventName.VQ_DOGZDATA_UPDATE)];
    // The rows are read-only tuples, so the numbers are copied into a plain array.
    expect((await ask(command, [...value])).refusal).toBe(code);
    expect([state(), events]).toEqual([before, []]);
  },
);

test("a record without its maps takes skills and attributes all the same", async () => {
  const { player } = await withBeast({ [INCENSE]: 1, [TALENT_POINT]: 1 });
  const bare = { ...beastOf(player), awake: undefined, talent: undefined, blood: undefined };
  player.push(Cmd.dogzInfo, { texts: [toJson(bare) as never] });
  await ask(Cmd.dogzTalent, [1, 1]);
  await ask(Cmd.dogzAwake, [1]);
  // The talent map is not created by the reply, yet the attributes are those of the server: the
  // handlers take them whether or not the map is there.
  expect([DC.dogzData.talent, DataCenter.getDogzAwakeAllLevel(), DC.dogzData.prop.ATK]).toEqual([
    undefined,
    0,
    beastOf(player).prop.ATK,
  ]);
  expect(DataCenter.getDogzBloodExp(VQMythicalAnimalsBloodTbl.getAllCfg()[0])).toBeNull();
});
