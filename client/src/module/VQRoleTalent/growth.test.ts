/*
 * Plays the growth of a hero through the real screens against a test server: fates, elements,
 * talents and cultivation. Most tests prepare a player, tap their way by the texts on screen, and
 * then compare the client's DC.selfVo with the server's player.data. Requests are answered with a
 * delay, so a test waits with until for what should happen, and lets time pass with play before it
 * checks that something did not.
 */
import { expect, test } from "vitest";
import { findNodes, stage, tap, tapText, textsOnScreen, UIButton } from "../../../../engine";
import { spendBlessing } from "../../../../server/features/fate";
import { grant } from "../../../../server/players";
import { play, until } from "../../../../testing/bench";
import { ask } from "../../../../testing/commands";
import { startOnMainScreen } from "../../../../testing/mainScreen";
import { enterByHead } from "../../../../testing/role";
import { restartServer } from "../../../../testing/server";
import { startGame } from "../../../../testing/startGame";
import { opened, tapThrough } from "../../../../testing/walking";
import { heard, notices } from "../../../../testing/heard";
import { eCmdType } from "../../../message/commands";
import { enumInvZ7Z8Str, FunctionOpenType, PopupType } from "../../../message/enums";
import { ActivateTalentC2GS, RoleTalentLine } from "../../../message/game/RoleTalentMsg";
import { DC, GSMIns } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { VQFateTbl, VQRoleTalentTbl } from "../../tbl";
import { getHeroSkills } from "../combat/combat-player/heroSkills";
import { FateState, VQRoleFateCtr } from "../VQRoleFate/VQRoleFateCtr";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { VQRoleTalentMgr } from "./VQRoleTalentMgr";

test("a token is activated, the free blessing is drawn and taken, and wears off by fights", async () => {
  const game = await startOnMainScreen({ stock: { 2800: 1, 107: 2 } });
  await enterByHead("命格");
  const { ui } = await opened(UINameConst.VQRoleFateView);
  await until("先激活一件信物，香才有处可插");
  tap(ui.m_comp_item0);
  await tapThrough("激活");
  await until(() => DC.selfVo.userFateData.fateIdArr.length === 1);
  await until("今天还没求过。点一支香，看看运气");
  await tapThrough("免费求签");
  await until("就它了");
  await play(600);
  // Put aside, it waits for him.
  FGUIManager.ins.closePanel(UINameConst.VQRoleFateTipView.uiName);
  await tapThrough("看签");
  const { level } = DC.selfVo.userFateData;
  // While another is drawn, he takes none that he has not seen.
  tapText("换一签");
  // This tap falls before the answer to the change. It must not take the new blessing, so isApply
  // is still 0 below.
  tapText("就它了");
  // The change costs one of the two, so a stock of 1 shows that its answer has arrived.
  await until(() => DC.getItemCostNum(107) === 1);
  await play(100);
  expect(DC.selfVo.userFateData.isApply).toBe(0);
  expect(DC.selfVo.userFateData.level).not.toBe(level);
  await tapThrough("就它了");
  await until(() => DC.selfVo.userFateData.isApply === 1);
  const { buffTime } = DC.selfVo.userFateData;
  // The free draw is spent, so the next one has a price, and the remaining stock covers it.
  expect(VQRoleFateCtr.ins.getFateState()).toBe(FateState.Payable);
  // Another one would take its place, and that is asked first.
  await tapThrough("求一签", "再想想");
  // "再想想" declined the question; an unchanged buffTime shows that the running blessing was not
  // replaced.
  expect(DC.selfVo.userFateData.buffTime).toBe(buffTime);
  // What he learns here is on the role's page when he comes back to it.
  await tapThrough("可学习");
  tap(ui.m_btn_back);
  await until("更换");
  await tapThrough("命格");

  // The restart hands back a new player object. Its buffTime shows that the blessing was saved,
  // and the fights below must be spent on this object.
  const { player } = await restartServer(game);
  expect(player.data.userFateData.buffTime).toBe(buffTime);
  // Fights below it take nothing away that he is reading.
  FGUIManager.ins.show(UINameConst.VQRoleFateActiveView, VQFateTbl.getAllCfg()[0]);
  await until("已激活");
  // Runs buffTime - 1 times: a blessing of 5 fights is spent 4 times here and stands at 1. The
  // next fight then ends it and sets fateId to 0.
  for (let fight = 1; fight < buffTime; fight++) spendBlessing(player);
  await until(() => DC.selfVo.userFateData.buffTime === 1);
  spendBlessing(player);
  await until(() => DC.selfVo.userFateData.fateId === 0);
  await until("手上没有生效的签");
  // The window opened above is still there after the page beneath it has been redrawn.
  expect(textsOnScreen()).toContain("已激活");
});

test("three awakenings open the elements; a node opens the halo once, and not when refused", async () => {
  const { player } = await startOnMainScreen({
    cLv: 13,
    stock: { 109: 60, 2810: 6, MONEY: 50_000 },
  });
  await enterByHead("天赋", "去点醒");
  await opened(UINameConst.VQRoleTalentFirstView);
  // Each leads on to the next.
  for (let lit = 0; lit < 3; lit++) await tapThrough("点醒", "知道了");
  // What is free calls.
  expect(VQReddotManager.ins.getReddotCount(VQReddotConst.roleTalent)).toBe(1);
  await tapThrough("选元素", "火", "选这个", "确认");
  await until(() => DC.selfVo.userRoleTalentData.roleType === 1);
  await until("学会了“满堂红”");
  // arrayContaining ignores order and further skills, so only the absence of one of these fails.
  expect(DC.selfVo.skillArr.map(({ id }) => id)).toEqual(
    expect.arrayContaining([62501, 62502, 62503, 1101, 1102]),
  );
  expect(getHeroSkills(player.data)[0].id).toBe(1102);

  // Node 1103 is asked for before 1101 and 1102 are active. sendServer returns true all the same,
  // so the refusal shows only in the server's IdArr, which stays empty.
  const refused = GSMIns.sendServer(ActivateTalentC2GS.with({ talentId: 1103 }));
  await play(500);
  expect([refused, player.data.userRoleTalentData.mainTalentArr[0].IdArr]).toEqual([true, []]);
  for (const window of [UINameConst.VQRoleTalentChangeNewView, UINameConst.VQRoleTalentFirstView])
    FGUIManager.ins.closePanel(window.uiName);
  await opened(UINameConst.VQRoleView);
  // Listening starts here, so that popups from the steps before are not counted.
  const popups = heard(EventName.START_POPUP);
  // The order matters: the main nodes go first, each after the one before it, and the branch 1111
  // comes last.
  for (const node of [1101, 1102, 1103, 1111]) {
    const args = VQRoleTalentTbl.getCfgByNodeId(node)!;
    FGUIManager.ins.createOrOpenPanel2(UINameConst.RoleTalentTips, { args, destroyOther: false });
    tap((await opened(UINameConst.RoleTalentTips)).ui.m_btn_active);
    // Gives the server time to answer, since the next node may need this one to be active.
    await play(600);
  }
  // Four nodes have been activated, but just one popup may have come, the one that opens a
  // function.
  expect(popups.map(([, type]) => type)).toEqual([PopupType.VQFunctionOpen]);
  expect(player.data.userRoleTalentData.subTalentArr).toEqual([1111]);
  // Counted after the nodes were paid for, so the 3 awaited below are what the reset gives back.
  const held = DC.getItemCostNum(2810);
  VQRoleTalentMgr.ins.resetBranches();
  await until(() => DC.getItemCostNum(2810) === held + 3);
  expect(DC.selfVo.userRoleTalentData.subTalentArr).toEqual([]);
});

test("all five tokens open the elements too, and the way there leads past the awakenings", async () => {
  const tokens = () => VQFateTbl.getAllCfg().map(({ id }) => id);
  await startOnMainScreen({
    cLv: 13,
    // All tokens but no awakening: the elements must open by the fates alone. The void keeps the
    // arrow function from returning the assigned array.
    prepare: ({ data }) => void (data.userFateData.fateIdArr = tokens()),
  });
  await enterByHead("天赋", "选元素", "冰", "选这个", "确认");
  // 2 is the place of "冰" in ELEMENT_NAMES.
  await until(() => DC.selfVo.userRoleTalentData.roleType === 2);
});

test("whoever has an element without the three awakenings still comes to them", async () => {
  await startOnMainScreen({
    cLv: 13,
    stock: { 109: 60, 2810: 6 },
    // The element stands in the talents and in the player's own data, and both are set so that
    // they agree.
    prepare: ({ data }) => void (data.userRoleTalentData.roleType = data.roleType = 1),
  });
  await enterByHead("天赋", "醒灯");
  const { ui } = await opened(UINameConst.VQRoleTalentFirstView);
  // A quick thumb is through before the first skill is shown: none of them is left out.
  for (const point of [ui.m_btn_1, ui.m_btn_2, ui.m_btn_3]) {
    tap(point);
    tap(ui.m_btn_active);
    await play(310);
  }
  // The three tips must come one after another in the order of the taps; each has to be closed
  // before the next is awaited.
  for (const name of ["穿风铳·醒", "赤焰爪·醒", "寒霜符·醒"]) {
    const tip = await opened(UINameConst.VQSkillTips2View);
    expect(tip.ui.m_new.title).toBe(name);
    await tapThrough("知道了");
  }
  expect(DC.selfVo.skillArr.map(({ id }) => id)).toEqual(
    expect.arrayContaining([62501, 62502, 62503]),
  );
  tap(ui.m_btn_back);
  await play(600);
  // With every point awake the button offers a change of element instead of the way to the
  // awakenings.
  expect(textsOnScreen()).toContain("换元素");
  expect(textsOnScreen()).not.toContain("醒灯");
});

test("the tree of talents opens at the stage that calls", async () => {
  await startOnMainScreen({
    cLv: 30,
    stock: { 109: 60, MONEY: 90_000 },
    prepare({ data }) {
      data.userRoleTalentData.roleType = data.roleType = 1;
      // The main nodes of stages 11 and 12. With these active the tree has to open at stage 13,
      // which the screen calls "第三重".
      const IdArr = [1101, 1102, 1103, 1201, 1202, 1203];
      data.userRoleTalentData.mainTalentArr = [RoleTalentLine.with({ IdArr })];
    },
  });
  await enterByHead("天赋");
  await play(600);
  expect(textsOnScreen()).toContain("第三重");
  expect(textsOnScreen()).not.toContain("第一重");
  // This node's predecessor is not active, so the tap brings a hint that names the node to
  // activate first.
  tapText("火苗");
  await until("先激活上一重的“火灯”");
});

test("what comes in while the finger is down leaves the node under it", async () => {
  const { player } = await startOnMainScreen({
    cLv: 13,
    prepare: ({ data }) => void (data.userRoleTalentData.roleType = data.roleType = 1),
  });
  await enterByHead("天赋");
  await play(600);
  const first = VQRoleTalentTbl.getCfgByNodeId(1101)?.icon;
  // The button is found by its title, which holds the row's icon here. The first match is taken.
  const [node] = findNodes((one) => one instanceof UIButton && one.title === first);
  const { x, y, width, height } = (node as UIButton).localToGlobalRect();
  stage.input.press(x + width / 2, y + height / 2);
  // The money arrives between press and release and can set off a redraw. If that replaced the
  // button, the release would no longer count as a tap on it.
  player.send(grant(player, [["MONEY", 5]], enumInvZ7Z8Str.floatingText));
  await play(100);
  stage.input.release(x + width / 2, y + height / 2);
  // The node's window opens only if press and release reached the same button.
  await opened(UINameConst.RoleTalentTips);
});

test.each([
  { stage: 11, layout: 1 },
  { stage: 12, layout: 2 },
  { stage: 13, layout: 3 },
])("the nodes of stage $stage have layout $layout", ({ stage, layout }) => {
  // The stage is the node's number without its last two digits: 1111 / 100 rounded down gives 11.
  const rows = VQRoleTalentTbl.getAllCfg().filter(
    ({ nodeId }) => Math.floor(nodeId / 100) === stage,
  );
  expect(VQRoleTalentMgr.ins.getLayout(rows)).toBe(layout);
});

test("the opening brings a pill for each part that is cultivated", async () => {
  const { player } = await startGame({ stock: { 106: 0 } });
  // Removes the mark of a reward already received, so that the request below is granted.
  delete player.data.openReward[FunctionOpenType.Cultivation];
  await ask(eCmdType.openReward, [FunctionOpenType.Cultivation]);
  // The stock began at 0, so it must now equal the number of parts.
  expect(DC.getItemCostNum(106)).toBe(player.data.shipLvArr.length);
});

test("two taps at once cultivate one level, and a refused one can be asked for again", async () => {
  const { player, network } = await startOnMainScreen({ stock: { 106: 50, MONEY: 90_000 } });
  const told = notices();
  // A new player may have no entry for the first part yet, which counts as level 0.
  const level = player.data.shipLvArr[0] ?? 0;
  const refreshed = heard(EventName.VQ_CULTIVATION_REFRESH);
  await enterByHead("修炼");
  const terrace = await opened(UINameConst.VQCultivationView);
  const { m_part1 } = terrace.ui;
  tap(m_part1.m_btn_up);
  // Comes before the answer to the first tap and must not raise the level again.
  tap(m_part1.m_btn_up);
  await until(() => DC.selfVo.shipLvArr[0] === level + 1);
  // Leaves time for a second level to arrive, if one had been asked for; checking at once would
  // prove nothing.
  await play(500);
  expect(player.data.shipLvArr[0]).toBe(level + 1);
  expect(refreshed.length).toBeGreaterThan(0);

  // Puts the server one level ahead of what the client knows, so that the next request is refused.
  // The level is put back afterwards, and the same button must then work again.
  player.data.shipLvArr[0]++;
  tap(m_part1.m_btn_up);
  await play(1000);
  player.data.shipLvArr[0]--;
  tap(m_part1.m_btn_up);
  await until(() => DC.selfVo.shipLvArr[0] === level + 2);

  // On a slow line he leaves, comes back and taps once more.
  await play(300);
  // Emptied in place, because the listener goes on writing to this same array. Notices from the
  // refused tap do not count below.
  told.length = 0;
  // While the line is held the first request stays unanswered, even though its window is closed
  // and opened again. The second tap must not become another level.
  network.isHeld = true;
  tap(m_part1.m_btn_up);
  terrace.close();
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQCultivationView);
  tap((await opened(UINameConst.VQCultivationView)).ui.m_part1.m_btn_up);
  network.isHeld = false;
  await until(() => DC.selfVo.shipLvArr[0] === level + 3);
  await play(300);
  // One level more and no notice: the repeated tap was neither carried out nor refused aloud.
  expect([told, player.data.shipLvArr[0]]).toEqual([[], level + 3]);
});
