/*
 * Plays the guild's science through client and server together: the rule for the next level, then
 * whole courses of donating, unlocking, learning and helping. Most tests set up a guild on the
 * server in prepare, act through taps or commands, and read the result from the managers, the
 * texts on screen or the server's own state. Where a test changes server objects directly, the
 * client learns of it only when it asks again or is sent news. Time passes through moveClock,
 * while play and until let the client catch up before the next step.
 */
import { expect, test } from "vitest";
import { findNodes, tap, tapText, textsOnScreen } from "../../../../engine";
import { gainFund } from "../../../../server/features/guild/treasury";
import { researchOf } from "../../../../server/features/guildScience/research";
import { foundGuild, guildOf, joinGuild, leaveGuild } from "../../../../server/guilds";
import { Refused } from "../../../../server/refuse";
import { play, until } from "../../../../testing/bench";
import { ask, connectRival } from "../../../../testing/commands";
import { notices } from "../../../../testing/heard";
import { startOnMainScreen } from "../../../../testing/mainScreen";
import { moveClock, restartServer } from "../../../../testing/server";
import { startGame } from "../../../../testing/startGame";
import { enterGuildMap, opened, tapThrough } from "../../../../testing/walking";
import { eCmdType as Cmd, toJson } from "../../../message/commands";
import { stockOf } from "../../../message/applyInventory";
import { GuildDonateType } from "../../../message/enums";
import { InventoryAddGS2C } from "../../../message/game/Inventory";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { VQGuildScienceTbl } from "../../tbl";
import { JumpView } from "../jump/JumpView";
import { VQGuildHelpMgr } from "../VQGuildHelp/VQGuildHelpMgr";
import { VQIdleRewardData } from "../VQIdleReward/VQIdleRewardData";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { GuildTechnologyIcon } from "./GuildTechnologyIcon";
import { realIdOf } from "./rules";
import { VQGuildScienceMgr } from "./VQGuildScienceMgr";

const IDLE = 10011;
const ATTACK = 20011;
const TOO_EARLY = 10041;
const SCIENCE = 1270;
const idle = { idleResidents: true };

// In the second row 10012 is unlocked but not learned, in the third it is neither; both times it
// comes next. With all five levels unlocked and learned nothing is left, which gives 0.
test.each([
  { unlocked: [], learned: [], next: 10011 },
  { unlocked: ["10011", "10012"], learned: ["10011"], next: 10012 },
  { unlocked: ["10011"], learned: ["10011"], next: 10012 },
  { unlocked: [1, 2, 3, 4, 5], learned: [1, 2, 3, 4, 5], next: 0 },
])("after $learned of $unlocked comes $next", ({ unlocked, learned, next }) => {
  const ids = (list: (string | number)[]) =>
    list.map((one) => (typeof one === "number" ? `1001${one}` : one));
  // The id asked about is level 3, yet the answers are 10011 and 10012: the search starts from
  // level 1 of the line, whichever of its ids is given.
  expect(realIdOf(10013, ids(unlocked), ids(learned))).toBe(next);
});

test("from the main screen a leader researches, learns with his members' help, is stronger, and stays so", async () => {
  const game = await startOnMainScreen({
    stock: { 232: 100 },
    // Six residents join so that there are members to help later. The 300 donated already cover
    // the science's experience, which leaves the guild's fund as the only thing in the way.
    prepare: (leader) => {
      const guild = foundGuild(leader, "点灯人");
      for (const resident of leader.server.residents.slice(60, 66)) joinGuild(resident, guild);
      researchOf(guild).donating = [{ id: ATTACK, value: 300, recommend: false }];
      gainFund(guild, 499);
    },
  });
  const said = notices();
  const { ins } = VQGuildScienceMgr;

  tap((await enterGuildMap()).ui.m_logo);
  await until("科技");
  await play(500);
  tapText("科技");
  await until("战斗");
  await play(500);
  tapText("战斗");
  await play(200);
  tapText("练嗓子");
  await until("研究条件");
  await play(500);
  const { ui } = await until(() =>
    FGUIManager.ins.getActivePanel(UINameConst.VQGuildTechnologyDesc.uiName),
  );
  // The flag is awaited in the manager, so it has come back from the server before the button's
  // title is read.
  tap(ui.m_btn_recommend);
  await until(() => ins.donatingScience[0].recommend);
  expect(ui.m_btn_recommend.title).toBe("已推荐");
  // The grayed button still takes the tap and answers with its reason.
  tap(ui.m_btn_active);
  expect([ui.m_btn_active.grayed, said.at(-1)]).toEqual([true, "团资金不足"]);
  // The red dot counts only what can be done now: 0 while the fund is short, more once the further
  // 101 have come in.
  const calls = () => VQReddotManager.ins.getReddotCount(VQReddotConst.guildScience);
  expect(calls()).toBe(0);
  gainFund(guildOf(game.player)!, 101);
  await until(() => !ui.m_btn_active.grayed);
  await until(() => calls() > 0);
  // The plan below opens on the other tree: its tab leads there.
  const { ui: plan } = FGUIManager.ins.getActivePanel(
    UINameConst.VQGuildTechnologyMainView.uiName,
  )!;
  // ATTACK is in the battle tree, so the second tab is marked and the first is not.
  await until(() => plan.m_tab1.m_red.visible);
  expect(plan.m_tab0.m_red.visible).toBe(false);
  tap(ui.m_btn_active);
  await until("学习");
  await play(400);
  tap(ui.m_btn_study);
  await until(() => ins.selfLearningScience.length > 0);
  // The end moment before any help, kept to measure the gain against.
  const [{ time }] = ins.selfLearningScience;
  await play(400);
  // The first tap sends the request. The second is refused because that request still waits, which
  // whyNoHelp checks before it counts the helps.
  tap(ui.m_btn_help);
  await play(400);
  tap(ui.m_btn_help);
  expect(said.slice(-2)).toEqual(["已发送到互助列表", "您已经加速过了"]);
  // Passing time gives the members their chance to help. It does not move the end moment itself,
  // so the 180 by which that comes nearer are due to help alone.
  await moveClock(game.server, 200);
  expect(ins.selfLearningScience[0].time).toBe(time - 180);
  await play(500);
  tap(ui.m_btn_help);
  // No request waits any more, but the helps have reached the number in the science's row, so the
  // reason is now the other one.
  expect([ui.m_btn_help.grayed, said.at(-1)]).toEqual([true, "能搭的手都搭过了，剩下的自己学"]);

  // Read while the learning still runs, as the base for the gain of 1 below and for the loss of it
  // after leaving the guild.
  const attack = DC.selfVo.propFight.ATK;
  await moveClock(game.server, 2400);
  // The finished science moves from the learning list to the learned one, and the panel opened
  // before is still on screen.
  expect([ins.selfScienceIds, ins.selfLearningScience]).toEqual([[`${ATTACK}`], []]);
  expect(DC.selfVo.propFight.ATK).toBe(attack + 1);
  expect(textsOnScreen()).toContain("研究条件");

  // After a restart the client's lists are filled from what the server kept, so this shows that
  // both the unlocking and the learning were stored.
  await restartServer(game);
  expect([ins.activeScienceIds, ins.selfScienceIds]).toEqual([[`${ATTACK}`], [`${ATTACK}`]]);
  // Without a guild it rests.
  await ask(Cmd.unionQuit, [1]);
  expect([DC.selfVo.propFight.ATK, ins.selfScienceIds]).toEqual([attack, []]);
});

test("what he learns goes on in a guild that has not unlocked it, and is shown there until he can unlock what comes next", async () => {
  const { server, player } = await startGame({
    settings: idle,
    stock: { 232: 100 },
    // Put straight into the first guild's unlocked list, so that learning can begin without
    // donations or fund.
    prepare: (leader) => researchOf(foundGuild(leader, "点灯人")).unlocked.push(`${IDLE}`),
  });
  await ask(Cmd.unionScienceStudy, [IDLE]);
  // He leaves while the learning runs. The second guild has unlocked nothing, and still the entry
  // is there and the panel shows level 1 as under way.
  leaveGuild(player);
  foundGuild(player, "提灯人");
  await moveClock(server, 60);
  await until(() => VQGuildScienceMgr.ins.getLearning(IDLE));
  FGUIManager.ins.show(UINameConst.VQGuildTechnologyDesc, IDLE);
  await until("第1级  正在学");

  const guild = guildOf(player)!;
  // Level, experience and fund are all raised so that level 2 can be unlocked. The panel then
  // turns from the level being learned to the one that waits for the guild.
  guild.data.level = 3;
  Object.assign(researchOf(guild), {
    unlocked: [`${IDLE}`],
    donating: [{ id: IDLE + 1, value: 1100, recommend: false }],
  });
  gainFund(guild, 2100);
  // The guild was changed on the server's objects directly, so the client has to ask for the data
  // anew.
  VQGuildScienceMgr.ins.getGuildScienceData();
  await until("第2级  团里还没研究出来");
  const { ui } = await opened(UINameConst.VQGuildTechnologyDesc);
  // Once level 2 is unlocked too, the panel goes back to level 1, which he is still learning.
  tap(ui.m_btn_active);
  await until("第1级  正在学");
  expect(researchOf(guild).unlocked).toEqual([`${IDLE}`, `${IDLE + 1}`]);
});

test("who may not, has not given enough, or learns already is refused, and nothing changes", async () => {
  const { server, player } = await startGame({
    settings: idle,
    stock: { 232: 100, MONEY: 9000, 411: 90 },
    prepare: (leader) => foundGuild(leader, "点灯人"),
  });
  const guild = guildOf(player)!;
  const rival = connectRival(server, { account: "对手" });
  joinGuild(rival.player, guild);
  const { Normal } = GuildDonateType;
  // Gathered before anything is donated, since donations would change the second answer. In turn:
  // a plain member may not unlock, the leader lacks experience for IDLE, 10021 rests on something
  // not yet there, and a science that is not unlocked cannot be learned.
  const refusals = [
    rival.ask(Cmd.unionScienceActive, [IDLE]).refusal,
    (await ask(Cmd.unionScienceActive, [IDLE])).refusal,
    (await ask(Cmd.unionScienceActive, [10021])).refusal,
    (await ask(Cmd.unionScienceStudy, [IDLE])).refusal,
  ];
  expect(refusals).toEqual([
    Refused.NoRight,
    expect.stringContaining("捐"),
    Refused.ConditionUnmet,
    Refused.ConditionUnmet,
  ]);
  // Three donations pass and the fourth finds no times left. At 10 experience each they make the
  // 30 that IDLE, the first open science, holds below.
  for (const refusal of [0, 0, 0, Refused.NoTimesLeft])
    expect((await ask(Cmd.unionScienceDonate, [Normal])).refusal).toBe(refusal);
  // Without a recommendation it goes to the first that is open.
  expect(VQGuildScienceMgr.ins.donatingScience).toMatchObject([{ id: IDLE, value: 30 }]);

  // Both are unlocked directly, so that the refusal for ATTACK can only come from IDLE being
  // learned already.
  researchOf(guild).unlocked.push(`${IDLE}`, `${ATTACK}`);
  const before = toJson(VQIdleRewardData.ins.getReward());
  expect((await ask(Cmd.unionScienceStudy, [IDLE])).refusal).toBe(0);
  expect((await ask(Cmd.unionScienceStudy, [ATTACK])).refusal).toContain("学完");
  // The three donations brought 30 and the learning took 12, which leaves 118. The refused second
  // learning took nothing.
  expect(DC.getItemCostNum(232)).toBe(100 + 30 - 12);
  // Compares the client's counts with the server's stock, so a cost booked on one side only would
  // show.
  expect([DC.getItemCostNum("MONEY"), DC.getItemCostNum(411)]).toEqual([
    stockOf(player.data, "MONEY"),
    stockOf(player.data, 411),
  ]);
  await moveClock(server, 2401);
  expect(toJson(VQIdleRewardData.ins.getReward())).not.toBe(before);
});

test("the pot says what the guild gains, also when its sciences or its day are full", async () => {
  await startOnMainScreen({
    stock: { MONEY: 90_000, GOLD: 900 },
    // The values are picked for the edges. ATTACK at 296 has room for 4 more, and 58 donations
    // leave the guild's day room for two.
    prepare: (leader) => {
      const held = researchOf(foundGuild(leader, "点灯人"));
      held.donating = [IDLE, ATTACK].map((id) => ({
        id,
        value: id === IDLE ? 300 : 296,
        recommend: false,
      }));
      held.donations = 58;
    },
  });
  const { VQGuildDonateView } = UINameConst;
  FGUIManager.ins.createOrOpenPanel2(VQGuildDonateView, {});
  const { ui } = await opened(VQGuildDonateView);
  // Read before the first donation, so two rounds of the loop make three texts. The first gives 4,
  // as 296 + 4 fills ATTACK at 300; after it the sciences are full; after the second the day is
  // full as well.
  const told = [ui.m_diamond.m_gives.text];
  while (told.length < 3) {
    await ask(Cmd.unionScienceDonate, [GuildDonateType.Diamond]);
    await play();
    told.push(ui.m_diamond.m_gives.text);
  }
  expect(told).toEqual(["科技经验 +4", "科技经验已满", "团里今天收够了"]);
});

test("so many hands as its row says help a learning, however often he asks", async () => {
  const { server, player } = await startGame({
    settings: idle,
    stock: { 232: 100 },
    prepare: (leader) => {
      const guild = foundGuild(leader, "点灯人");
      // Six members join, so that there are hands enough to use up the number that the request
      // asks for.
      for (const resident of leader.server.residents.slice(60, 66)) joinGuild(resident, guild);
      researchOf(guild).unlocked.push(`${IDLE}`);
    },
  });
  await ask(Cmd.unionScienceStudy, [IDLE]);
  expect((await ask(Cmd.unionScienceHelp, [IDLE])).refusal).toBe(0);
  const request = () => VQGuildHelpMgr.ins.getOneByStr(`${IDLE}`);
  // count is how many hands the request takes. Exactly that many members help below, after which
  // the request is gone.
  const { guid, count } = request()!;
  const mates = guildOf(player)!.members.filter((one) => one !== player);
  server.settings.idleResidents = false;
  for (const mate of mates.slice(0, count)) server.act(mate, Cmd.unionHelp, [], [toJson([guid])]);
  await play();
  expect(request()).toBeUndefined();
  // With no request waiting, this refusal comes from the helps already counted on the learning, so
  // asking again does not start the count anew.
  expect((await ask(Cmd.unionScienceHelp, [IDLE])).refusal).toContain("都搭过了");
});

test("the plan calls only for what the player can pay, and knows over a cut line what he has given", async () => {
  // A science costs 12 of item 232, so with 11 no icon may call.
  const game = await startOnMainScreen({
    ...{ inGuild: true, cLv: 12, shipGrade: 40, settings: idle },
    stock: { 232: 11, MONEY: 9000, 411: 90 },
  });
  JumpView.jump(SCIENCE);
  await opened(UINameConst.VQGuildTechnologyMainView);
  const calls = () =>
    findNodes((node) => node instanceof GuildTechnologyIcon && node.m_red.visible).length;
  expect(calls()).toBe(0);
  // The twelfth piece makes the price payable, and the icons call without the view being opened
  // again.
  DC.addInventoryToC(new InventoryAddGS2C().addItem(232, 1));
  await play();
  expect(calls()).toBeGreaterThan(0);
  VQGuildScienceMgr.ins.guildScienceDonate(GuildDonateType.Normal);
  await until("团内排名 1");
  // The ranking is shown again after the connection was cut, though the view stayed open and he
  // donated nothing new.
  await restartServer(game);
  await play(500);
  expect(textsOnScreen()).toContain("团内排名 1");
});

test("whoever learns nothing reads whether there is something to learn; what he learns is marked", async () => {
  await startOnMainScreen({
    ...{ inGuild: true, cLv: 12, shipGrade: 40, settings: idle },
    stock: { 232: 100 },
  });
  JumpView.jump(SCIENCE);
  const { ui } = await opened(UINameConst.VQGuildTechnologyMainView);
  await play();
  // As strings, the form in which the manager's lists hold ids.
  const all = VQGuildScienceTbl.getAllCfg().map(({ id }) => `${id}`);
  const told: string[] = [];
  // Only IDLE is unlocked throughout. With nothing learned it waits for him; with IDLE learned
  // nothing unlocked is left, though other sciences are; with all learned there is nothing more
  // anywhere.
  for (const learned of [[], [`${IDLE}`], all]) {
    const unlocked = [`${IDLE}`];
    Object.assign(VQGuildScienceMgr.ins, { activeScienceIds: unlocked, selfScienceIds: learned });
    // Assigning the lists tells nobody, so the event is sent by hand to make the view redraw.
    E.ins.event(EventName.VQ_GUILD_SCIENCE_ALL_DATA_REFRESH);
    await play();
    told.push(ui.m_learning.m_lab_time.text);
  }
  expect(told).toEqual([
    "点一门亮着的科技，学会了换个团也算数",
    "等团里研究出新的，就能来学",
    "每一门都学到头了，可以去教别人",
  ]);
  // The mark must be absent before the learning begins, or its appearance afterwards would prove
  // nothing.
  expect(textsOnScreen()).not.toContain("在学");
  await ask(Cmd.unionScienceStudy, [IDLE]);
  await until(() => textsOnScreen().includes("在学"));
});

test("from a science that the guild is too young for a button leads to the guild, which lies open below", async () => {
  await startOnMainScreen({ prepare: (leader) => foundGuild(leader, "点灯人"), settings: idle });
  const { VQGuildTechnologyDesc, VQGuildNewMainView } = UINameConst;
  tap((await enterGuildMap()).ui.m_logo);
  await tapThrough("科技");
  FGUIManager.ins.createOrOpenPanel2(VQGuildTechnologyDesc, { args: TOO_EARLY });
  const { ui } = await opened(VQGuildTechnologyDesc);
  // The guild level is the first condition that conditionsOf lists, so cell 0 is the one whose
  // button leads to the guild.
  tap(ui.m_list_condition.cells[0].m_btn_go);
  expect(FGUIManager.ins.topPageName).toBe(VQGuildNewMainView.uiName);
});
