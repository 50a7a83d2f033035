/*
 * Plays the beast's screens through a running client and server: waking, stages, blood, talents,
 * skins and awakening. The tests that need a screen start their own session, walk there by tapping
 * texts or parts, and wait with play, until or opened before they look at the result. Some reach
 * into the server's player to grant items or set progress, then check that the client agrees. The
 * waits matter, since several tests are about taps that come too close together.
 */
import { expect, test } from "vitest";
import { placeOfText, stage, tap, tapText, textsOnScreen } from "../../../../engine";
import { wokenBeastOf } from "../../../../server/features/beast/state";
import { count, grant } from "../../../../server/players";
import { play, until } from "../../../../testing/bench";
import { expectSameStock } from "../../../../testing/commands";
import { notices } from "../../../../testing/heard";
import { startOnMainScreen } from "../../../../testing/mainScreen";
import { restartServer } from "../../../../testing/server";
import { opened, tapThrough } from "../../../../testing/walking";
import { ActorType, enumInvZ7Z8Str } from "../../../message/enums";
import { DataCenter, DC } from "../../manager/DataCenter";
import { FGUIManager, UINameConst as Views } from "../../manager/FGUI";
import { VQMythicalAnimalsAwakeTbl, VQMythicalAnimalsUnlockTbl } from "../../tbl";
import { makeLocalPlayerInitParams } from "../combat/combat-player/localParams";
import { IDAllocator } from "../combat/logic";
import { makePlayerInitParams } from "../combat/world";
import { JumpView } from "../jump/JumpView";
import { PetMgr } from "../VQPet/PetMgr";
import { awakenedSkill } from "./rules/abilities";

/**
 * The id that JumpView.jump takes to reach the beast, whether it sleeps or is awake.
 */
const BEAST = 1216;
const [DEW, INCENSE, POINT, BONE] = [506, 507, 508, 510];

/**
 * Starts with a beast at stage 1, so the jump lands in the shrine and the words are tapped from
 * there. The returned said gathers the notices that follow.
 */
async function atShrine(stock: Record<string, number>, ...words: string[]) {
  const running = await startOnMainScreen({ cLv: 12, beastStage: 1, stock });
  JumpView.jump(BEAST);
  await tapThrough(...words);
  return { ...running, said: notices() };
}

/**
 * The first wait lets the reward view come up, the second lets the screen beneath settle before
 * the next tap.
 */
async function closeRewards(): Promise<void> {
  await play(600);
  FGUIManager.ins.closePanel(Views.VQGetRewardView.uiName);
  await play(600);
}

test("from the main screen: tasks wake it, levels lead to the next stage, and both sides count it alike", async () => {
  const running = await startOnMainScreen({ cLv: 12, stock: { [DEW]: 13 } });
  // Taken before the beast wakes, so that the shrine's figure can be checked as the difference it
  // makes.
  const power = DC.selfVo.combatPower;
  for (const { type, taskNum } of VQMythicalAnimalsUnlockTbl.getAllCfg())
    count(running.player, type, taskNum);
  await tapThrough("灵兽");
  expect((await opened(Views.VQPetBagView)).ui.m_btn_beast.m_red.visible).toBe(true);
  await tapThrough("神兽");
  const { ui: tasks } = await opened(Views.VQMythicalAnimalsUnlock);
  // Round 0 claims cells 0 and 1, round 1 just waits for the second one's text, and later rounds
  // claim cell 0 again. This works because a claimed task leaves the top of the list.
  for (const [at, { desc2 }] of VQMythicalAnimalsUnlockTbl.getAllCfg().entries()) {
    // The first two are claimed in quick succession.
    if (at !== 1) tap(tasks.m_list.cells[0].m_claim);
    if (at === 0) tap(tasks.m_list.cells[1].m_claim);
    await until(desc2);
    await play(600);
    await tapThrough("知道了");
  }
  expect(FGUIManager.ins.topPageName).toBe(Views.VQMythicalAnimalsUnlock.uiName);
  await tapThrough("唤醒神兽");
  (await opened(Views.VQMythicalAnimalsUpgradePreview1)).onClosePanel();
  const { ui: shrine } = await opened(Views.VQMythicalAnimalsScene);
  expect(shrine.m_power.title).toBe(`战力 ${DC.selfVo.combatPower - power}`);
  // Nine levels leave one to go in stage 1. The loop below taps for it and, 150 ms later, taps the
  // breakthrough that the button then offers.
  await tapThrough("升阶", ...Array<string>(9).fill("升级"));
  for (const word of ["升级", "突破"]) {
    tapText(word);
    await play(150);
  }
  expect(DataCenter.dogzStage).toBe(1); // a double tap pays for the last level only
  await tapThrough("下阶预览");
  const { m_content1: page } = (await opened(Views.VQMythicalAnimalsUpgrade)).ui;
  // Kept now, because the page moves on to the following stage after the breakthrough.
  const promised = page.m_nextGains.text;
  tap(page.m_img_preview);
  await tapThrough("突破");
  const risen = await opened(Views.VQMythicalAnimalsUpgradePreview1);
  expect(risen.ui.m_gains.text).toBe(promised);
  // Global positions make the two parts comparable whatever their parents; a greater y lies lower
  // on the screen.
  const [name, band] = [risen.ui.m_name, risen.ui.m_banner].map(
    (part) => part.localToGlobal(0, 0).y,
  );
  expect(name).toBeGreaterThan(band); // above it the gain of power is told
  const { ui } = await opened(Views.VQMythicalAnimalsUpgrade);
  // One child in the holder means that the figure of stage 1 was removed when the new one came.
  expect([
    ui.m_content1.m_name.title,
    ui.m_content1.m_spine.children.map(({ name }) => name),
  ]).toEqual(["伸腰铜狮·2阶", ["401602"]]);
  const life = ui.m_content1.m_list_prop.cells[2];
  expect([life.m_value.text, life.m_next.text]).toEqual(["400", "412"]);

  const { player } = await restartServer(running);
  expect([DataCenter.dogzStage, DC.selfVo.combatPower]).toEqual([2, player.data.combatPower]);
  expect(DC.selfVo.combatPower).toBeGreaterThan(power);
  // The first camp is built from the client's data, the second from the server's player, so a
  // difference in how they count the beast shows up here.
  const camps = [
    makeLocalPlayerInitParams(new IDAllocator()),
    makePlayerInitParams(new IDAllocator(), player.data),
  ];
  // A unit with props is reduced to them, a partner without them to its skills, and any other to
  // false. The ids are left out, as each camp has its own allocator.
  const [own, servers] = camps.map((camp) =>
    camp.map((unit) =>
      "props" in unit ? unit.props : unit.type === ActorType.Partner && unit.skills,
    ),
  );
  expect(own).toEqual(servers);
  // Two equal lists could both lack this entry, so its presence is checked separately.
  expect(own.flat()).toContainEqual(expect.objectContaining({ id: 64502 }));
  expectSameStock(player);
});

// Without beastStage the beast still sleeps and the jump ends at the tasks; with it, in the
// shrine.
test.each([
  { from: Views.VQMythicalAnimalsUnlock },
  { from: Views.VQMythicalAnimalsScene, beastStage: 1 },
])("$from.uiName leads to the dog, and he back to it", async ({ from, ...beast }) => {
  await startOnMainScreen({ cLv: 12, ...beast });
  JumpView.jump(BEAST);
  await until(() => FGUIManager.ins.topPageName === from.uiName);
  await play(600);
  const tasks = FGUIManager.ins.getActivePanel(Views.VQMythicalAnimalsUnlock.uiName);
  // From the tasks the way to the dog is the button of the second one, not yet fulfilled; from the
  // shrine it is a text.
  if (tasks) tap(tasks.ui.m_list.cells[1].m_claim);
  else tapText("家园");
  (await opened(Views.VQDogHouseView)).onClosePanel();
  await play(600);
  expect(FGUIManager.ins.topPageName).toBe(from.uiName);
});

test("ten feedings need the tenfold stock, and a tap within half a second of another is ignored", async () => {
  // One feeding takes 5, so 49 is one short of the 50 that ten need.
  const { said } = await atShrine({ [BONE]: 49 }, "血脉天赋");
  tapText("注入十次");
  tapText("注入一次");
  await play(600);
  // One notice and an untouched stock: the first tap was refused, and the second came too soon to
  // count.
  expect([said, DC.getItemCostNum(BONE)]).toEqual([["道具不足"], 49]);
  await tapThrough("注入一次");
  expect(DC.getItemCostNum(BONE)).toBe(44);

  await closeRewards();
  const [page] = (await opened(Views.VQMythicalAnimalsBloodTalent)).pages;
  // The first tab is open and can be fed; the second is still locked, so it is grey and has no
  // dot.
  const tabs = page.ui.m_list_tab.cells.slice(0, 2);
  expect(tabs.map((tab) => [tab.grayed, tab.m_red.visible])).toEqual([
    [false, true],
    [true, false],
  ]);
  // The setter keeps the index within the two entries: -1 becomes 0 and 9 becomes 1. The last
  // value then has to survive a change of tab.
  expect([-1, 9].map((index) => Object.assign(page, { subIndex: index }).subIndex)).toEqual([0, 1]);
  await tapThrough("天赋", "血脉");
  expect(page.subIndex).toBe(1);
});

test("a talent is unlocked, raised to its milestone, and given back by a reset", async () => {
  const { said, player } = await atShrine({ [POINT]: 9 }, "血脉天赋", "天赋");
  await tapThrough("重置");
  expect(said).toEqual(["无需重置"]);
  await tapThrough("翻个身", "解锁");
  const node = await opened(Views.VQMythicalAnimalsTalentNodeInfo);
  const gain = () => node.ui.m_list_prop.cells[0].m_line.m_value.text;
  expect([gain(), node.ui.m_list_node.cells[0].m_desc.text]).toEqual(["+7", "全体生命+0.05%"]);
  await tapThrough("升级", "升级", "升级", "领取");
  // Unlocking and three raises have used 5 of the 9 points, and the milestone of level 3 is
  // claimed.
  expect([gain(), DataCenter.getDogzTalentPropGet(1, 1, 3), DC.getItemCostNum(POINT)]).toEqual([
    "+21",
    true,
    4,
  ]);

  node.onClosePanel();
  await tapThrough("重置");
  const reset = await opened(Views.VQMythicalAnimalsTalentReset);
  tap(reset.ui.m_btn_reset);
  await play(600);
  // Level -1 stands for a locked talent: the reset undoes the unlocking too and returns all 9
  // points.
  expect([reset.destroyed, DC.getItemCostNum(POINT), DataCenter.getDogzTalentLv(1, 1)]).toEqual([
    true,
    9,
    -1,
  ]);
  expectSameStock(player);
});

test("a find that pays for a talent leaves the one under the finger", async () => {
  const { player } = await atShrine({}, "血脉天赋", "天赋");
  // The place is read before the press. The points arrive while the finger is down, and the
  // release must still hit the same talent although the list has news to show.
  const { x, y } = placeOfText("翻个身")!;
  stage.input.press(x, y);
  player.send(grant(player, [[POINT, 9]], enumInvZ7Z8Str.floatingText));
  await play(100);
  stage.input.release(x, y);
  await opened(Views.VQMythicalAnimalsTalentNodeInfo);
});

test("a skin is obtained, stops at its top, and is put on from its preview", async () => {
  const { said } = await atShrine({ GOLD: 980 }, "幻化");
  const view = await opened(Views.VQMythicalAnimalsSkinView);
  const { m_list_head: heads, m_list_lv: stages, m_btn_up, m_spine } = view.ui;
  // The chosen level followed by the names of all figures in the holder, so a figure left behind
  // would make the list longer.
  const state = () => [view.selectedIndexLv, ...m_spine.children.map(({ name }) => name)];
  tap(stages.cells[2]);
  await tapThrough("战斗形态");
  tap(heads.cells[0]);
  expect(state()).toEqual([2, "401621"]);
  // From the battle look, and again from the look that is wanted.
  for (let round = 0; round < 2; round++) {
    // The second head is left at once, so its figure may still be loading when the first is wanted
    // again; it must not stay in the holder.
    tap(heads.cells[1]);
    tap(heads.cells[0]);
    await play();
    expect(state()).toEqual([0, "401611"]);
  }

  tap(stages.cells[1]);
  expect(view.ui.m_need.text).toBe("幻化升到3级后，代替1阶的招式");
  // Four taps, with the fifth after the loop reaching the top at level 5. Levels 1 and 2 name one
  // move in the preview, 3 and 4 the next.
  for (let level = 1; level < 5; level++) {
    tap(m_btn_up);
    await play(100);
    view.onUp(); // the second of two quick taps, while the preview's file is on its way
    const preview = await opened(Views.VQMythicalAnimalsSkinUpgradePreview);
    expect(preview.ui.m_gains.text).toContain(level < 3 ? "讨个彩头" : "满街叫好");
    preview.onClosePanel();
    await play(400);
  }
  expect(stages.cells.map(({ m_head }) => m_head.m_c1.selectedIndex)).toEqual([1, 1, 0]);
  tap(m_btn_up);
  await opened(Views.VQMythicalAnimalsSkinUpgradePreview);
  // At the top a further call is answered with a notice.
  view.onUp();
  expect(said.at(-1)).toBe("已达最高阶段");
  expect(view.ui.m_need.text).toBe("已由3阶的招式代替");
  await tapThrough("前往幻化", "更换");
  expect(DC.selfVo.dogzMsg).toMatchObject({ skin: 1, skinLv: 5, skill: [64523, 64511] });
  expect(textsOnScreen()).toContain("已在使用");
});

test("each awakening of a skill gives more of it", () => {
  const rows = VQMythicalAnimalsAwakeTbl.getAllCfg();
  const taught = rows.map((row) => PetMgr.parseSkillDesc(awakenedSkill(row)));
  // Two rows with the same description would make the set smaller than the table.
  expect(new Set(taught).size).toBe(rows.length);
});

test("awakening takes the incense that it uses, and a double tap uses it once", async () => {
  const { player, said } = await atShrine({ [INCENSE]: 12 }, "觉醒", "觉醒十次");
  tapText("觉醒一次");
  tapText("觉醒一次");
  await play(400);
  // Ten of the 12 went with the first tap and one with the double tap, which leaves 1.
  expect(DC.getItemCostNum(INCENSE)).toBe(1);
  // With one stick left the tenfold awakening is refused, and the single one uses it up.
  await tapThrough("觉醒十次", "觉醒一次");
  expect(said).toContain("道具不足");
  expect(said).toContainEqual(expect.stringMatching(/.醒到\d级$/));
  expect([DC.getItemCostNum(INCENSE), DataCenter.getDogzAwakeAllLevel() > 0]).toEqual([0, true]);

  // One stick lights all that is left: ten are not asked for.
  const rows = VQMythicalAnimalsAwakeTbl.getAllCfg();
  const last = rows.at(-1)!;
  // Server and client are both written directly, since no message carries this change from one to
  // the other.
  for (const { awake } of [wokenBeastOf(player), DC.dogzData]) {
    for (const { skillid, level } of rows) awake[skillid] = [0, level];
    // One short of the experience for the last level, so the single stick granted below completes
    // it.
    awake[last.skillid] = [last.exp - 1, last.level - 1];
  }
  player.send(grant(player, [[INCENSE, 1]], enumInvZ7Z8Str.noPopSettlement));
  await play();
  await tapThrough("觉醒十次");
  // The table has a row for each level of each skill, so a total equal to its length means that
  // all are at the top.
  expect([DC.getItemCostNum(INCENSE), DataCenter.getDogzAwakeAllLevel()]).toEqual([0, rows.length]);
});
