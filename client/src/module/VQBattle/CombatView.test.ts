/*
 * Plays fights through the real battle screen, taps its controls, and checks what the screen shows
 * against the turns and inputs its world has recorded. Apart from the last test, which checks a
 * plain function, each starts a fighter, begins a fight and waits for its screen before it touches
 * the view. Time passes only as the tests ask for it, by a stretch of play, a jump of the clock or
 * a wait for a condition. The arrays from heard and notices fill up as things happen, so they are
 * created before the action they watch. Fight settings such as the auto challenge lie outside the
 * view, and tests that depend on them set them first.
 */
import { expect, onTestFinished, test, vi } from "vitest";
import {
  clock,
  type DisplayNode,
  stage,
  tap,
  tapText,
  textsOnScreen,
  timer,
  type UI,
} from "../../../../engine";
import type { Player } from "../../../../server/Player";
import { play, until } from "../../../../testing/bench";
import {
  battleScreen,
  fightUntil,
  openBattleScreen,
  openSettlement,
  startFighter,
} from "../../../../testing/fights";
import { heard, notices } from "../../../../testing/heard";
import {
  ActorType,
  Camps,
  CustomIndexEm,
  MainBottomBtnEm,
  TurnInput,
} from "../../../message/enums";
import type { PopBigSkill } from "../../../res/ui/VQBattle";
import { FGFightPractice, fightTrials } from "../../debug/fightTrials";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { VQMapBossSetTbl } from "../../tbl";
import { fightLevel } from "../combat/combat-mgr";
import { VQServerCombatMgr2 } from "../combat/manager/server-combat-2";
import { getHeroActor } from "../combat/playback";
import { refreshBuffInfo } from "../combat/playback/buffs";
import type { ServerWorld } from "../combat/server-world";
import { WorldFightSign } from "../combat/WorldFightSign";
import { JumpView } from "../jump/JumpView";
import { VQAutoExploreMgr } from "../VQAutoExplore/VQAutoExploreMgr";
import { FromEm } from "../VQFight/FightEnum";
import { VQFightMgr } from "../VQFight/VQFightMgr";
import { GuideBigSkillState } from "../../utils/VQViewUtils";
import { getUIBuffType, UIBuffType } from "./buffLooks";
import { getCombatSpeed } from "./VQCombatSpeed";

/**
 * Tests that wait for energy, for several casts or for many turns need a fight that does not end
 * before then, so another level here must last as long.
 */
const LONG_LEVEL = 27003;
/** The row of `VQGamePanel`; they are open from the start. */
const WEAPONS = 1219;

/**
 * The compiler takes this check on trust: a child with an m_comp of another kind would pass too,
 * and its icon would be read as the skill's.
 */
const isPopBigSkill = (node: DisplayNode): node is UI<typeof PopBigSkill> => "m_comp" in node;
const practise = () => VQServerCombatMgr2.ins.begin(new FGFightPractice(LONG_LEVEL));

test("the field appears after 600 ms, and the first turn waits for the start view's end", async () => {
  await startFighter();
  practise();
  const view = await until(openBattleScreen);
  const states = [];
  // The samples fall at 500, 700 and 1900 ms. The field is due at 600 ms, which is 0.3 of the
  // start view's time, so that view lasts 2000 ms and the last sample still lies before its end.
  for (const ms of [500, 200, 1200]) {
    await play(ms);
    states.push([view.ui.m_hud.visible, view._world.player.globalTurnIndex]);
  }
  expect(states).toEqual([
    [false, 0],
    [true, 0],
    [true, 0],
  ]);
  await until(() => view._world.player.globalTurnIndex > 0);
  // closeStart closes the start view before it resumes the playback, so nothing of it may be left
  // once a turn has been played.
  expect(textsOnScreen()).not.toContain("开战");
});

test("a call in the middle of a fight takes no time off its clock", async () => {
  await startFighter();
  practise();
  const view = await battleScreen();
  const left = view._time;
  // One jump of three minutes, with the page still visible, so update does not return early. It
  // hands updateTime at most 100 ms of a frame, and that is all the fight's clock may lose.
  clock.step(180_000);
  expect(left - view._time).toBeLessThanOrEqual(100);
});

test("a fight whose skills he casts himself waits while the page is hidden; another goes on", async () => {
  await startFighter();
  practise();
  const view = await battleScreen();
  const turn = () => view._world.player.globalTurnIndex;
  await fightUntil(turn);
  // The page's visibility belongs to the shared stage. It is restored even if an expectation
  // fails, or later fights would stand still for a reason of their own.
  onTestFinished(() => void (stage.pageVisible = true));
  const turnsInACall = async () => {
    const before = turn();
    stage.pageVisible = false;
    // The minute passes in steps of a second, so a fight that goes on has many updates in which to
    // play turns, not one long frame.
    await clock.run(60_000, 1000);
    stage.pageVisible = true;
    return turn() - before;
  };
  // With the page hidden, update returns before it reaches world.update unless the auto switch is
  // on or the fight is unattended. Here neither holds, so no turn may pass; after the tap on the
  // switch the same minute must bring more than two.
  expect(await turnsInACall()).toBe(0);
  tapText("自动");
  expect(await turnsInACall()).toBeGreaterThan(2);
});

test("a tapped skill is cast in the next turn; without energy, and while it rests, it is not", async () => {
  await startFighter();
  const [casts, told] = [heard(EventName.VQ_BATTLE_CAST_SKILL), notices()];
  practise();
  const view = await battleScreen();
  const world = view._world as ServerWorld;
  const [slot] = view._bigSkillInfos;
  tap(slot.skillBtn);
  tapText("跳过");
  // Both taps are refused with a notice and leave no input behind. Skipping compares the round,
  // counted as at least 1, with skipRound: 1 is less than 2, so the text names round 2.
  expect([told, world.inputs]).toEqual([["灵力不足", "第2回合起可以跳过"], []]);

  await fightUntil(() => slot.canCast);
  // The input carries the turn in which the button was tapped, and the cast comes one turn later.
  // Reading the turn after the tap's effects would blur the two.
  const frame = world.player.globalTurnIndex;
  tap(slot.skillBtn);
  expect(slot.fbSkillReadyBar.visible).toBe(true);
  await fightUntil(() => casts.some(([, skill]) => skill === slot.skillId));
  expect(world.player.globalTurnIndex).toBe(frame + 1);
  await play();
  // This tap comes while the skill rests. The list must still hold the single input of the first
  // tap, stamped with the earlier turn.
  tap(slot.skillBtn);
  expect(world.inputs).toEqual([{ frame, input: TurnInput.CastBigSkill1 }]);
});

test("what is said in a fight does not stand below its result", async () => {
  await startFighter();
  practise();
  await battleScreen();
  tapText("跳过");
  const says = () => textsOnScreen().includes("第2回合起可以跳过");
  expect(says()).toBe(true);
  // The event is sent by hand, without a real result, and the text must be gone at once. The check
  // before it proves that there was something to clear.
  E.ins.event(EventName.OPEN_OR_CLOSE_SETTLEMENT_VIEW, [true]);
  expect(says()).toBe(false);
});

test.each([
  { where: "on the server", fight: practise },
  { where: "on the phone", fight: () => fightLevel(LONG_LEVEL) },
])(
  "of two skills tapped in one turn $where the first comes, and the second says why it can't",
  async ({ fight }) => {
    await startFighter();
    const [casts, told] = [heard(EventName.VQ_BATTLE_CAST_SKILL), notices()];
    fight();
    const view = await battleScreen();
    const [first, second] = view._bigSkillInfos;
    // Both must be ready first, or the second would be refused for lacking energy of its own, and
    // not because the first has claimed it.
    await fightUntil(() => first.canCast && second.canCast);
    // The first is tapped again at the end to show that this neither takes back its choice nor
    // adds a notice: exactly one text is expected.
    for (const { skillBtn } of [first, second, first]) tap(skillBtn);
    // The first takes the energy of both.
    expect(told).toEqual([`灵力先给「${first.skillBtn.m_title.text}」，攒够了再点它`]);
    expect([first, second].map(({ fbSkillReadyBar }) => fbSkillReadyBar.visible)).toEqual([
      true,
      false,
    ]);
    await fightUntil(() => casts.some(([, skill]) => skill === first.skillId));
  },
);

test("each skill that is lit comes when it is tapped, also right after another", async () => {
  await startFighter();
  const casts = heard(EventName.VQ_BATTLE_CAST_SKILL);
  practise();
  const view = await battleScreen();
  const { player } = view._world;
  const own = view._bigSkillInfos.map(({ skillId }) => skillId);
  const tapped: number[] = [];
  let turn = 0;
  // Taps at most one skill a turn, and none in turn 0, since turn starts there. A skill whose
  // ready bar shows has already been chosen and is passed over.
  const tapLit = () => {
    if (player.globalTurnIndex === turn) return;
    const lit = view._bigSkillInfos.find(
      ({ skillBtn, fbSkillReadyBar: bar }) =>
        skillBtn.m_state.selectedPage === "ready" && !bar.visible,
    );
    if (!lit) return;
    turn = player.globalTurnIndex;
    tap(lit.skillBtn);
    tapped.push(lit.skillId);
  };
  // The condition does the tapping as well, as it is asked again while the fight runs. It also
  // ends at the settlement, so a skill that never comes shows up as a wrong list and not as an
  // endless wait.
  await fightUntil(() => {
    if (tapped.length < 3) tapLit();
    return (
      casts.filter(([, skill]) => own.includes(Number(skill))).length === 3 || openSettlement()
    );
  });
  // Casts of other fighters are heard too, so only his own skills are kept. Comparing the lists in
  // order shows that no tap was lost, doubled or overtaken.
  const cast = casts.map(([, skill]) => Number(skill)).filter((skill) => own.includes(skill));
  expect([tapped.length, cast]).toEqual([3, tapped]);
});

test.each([
  { where: "on the server", fight: practise },
  { where: "on the phone", fight: () => fightLevel(LONG_LEVEL) },
])(
  "a skill that is cast as a round begins $where rests from its cast on, and not before it",
  async ({ fight }) => {
    await startFighter();
    const casts = heard(EventName.VQ_BATTLE_CAST_SKILL);
    fight();
    const view = await battleScreen();
    tapText("自动");
    // This object holds the result and is also the owner of the frame loop, so clearAll(rest)
    // stops just that loop. The value -1 means that no button has rested yet.
    const rest = { castsBefore: -1 };
    timer.frameLoop(1, rest, () => {
      const isResting = view._bigSkillInfos.some(
        ({ skillBtn }) => skillBtn.m_state.selectedPage === "resting",
      );
      // Only the first sight of a resting button counts. A result of 0 would mean that it rested
      // before its cast was heard, and 2 that it did so a cast too late.
      if (isResting && rest.castsBefore < 0) rest.castsBefore = casts.length;
    });
    onTestFinished(() => timer.clearAll(rest));
    await fightUntil(() => rest.castsBefore >= 0);
    expect(rest.castsBefore).toBe(1);
  },
);

test("a skill's total leaves out the next one's blow, and its end does not hide the next skill's", async () => {
  await startFighter();
  practise();
  const view = await battleScreen();
  // lit is the view's own array and not a copy: it fills while a cast stands out and empties
  // afterwards. The test reads it and later pushes into it, so the view has to change it in place.
  const { ui, _showMaskActorUIDs: lit, _bigSkillInfos: slots } = view;
  const { player } = view._world;
  await fightUntil(() => slots[1].canCast);
  tap(slots[1].skillBtn);
  await fightUntil(() => lit.length > 0);
  await fightUntil(() => lit.length === 0);
  const total = Number(ui.m_damageValue.text);
  // With nobody lit, onNumber sends the value to countTotalDamage, which must leave the shown
  // total alone. The 7 would otherwise change the text.
  player.onNumber!(true, 7, Camps.Red);
  expect([total > 0, ui.m_damageValue.text]).toEqual([true, String(total)]);

  // Sets up the moment when one cast's end has cleared the mask while the next is already lit. As
  // the player is acting, updateBars skips onBattleCastShowMask, and a lit actor must still bring
  // the mask back to 1.
  lit.push(1);
  player.isActing = true;
  ui.m_maskState.selectedIndex = 0;
  view.updateBars();
  expect(ui.m_maskState.selectedIndex).toBe(1);
});

test("the auto switch is told to the server once each way, and holds in the next fight", async () => {
  await startFighter();
  const casts = heard(EventName.VQ_BATTLE_CAST_SKILL);
  practise();
  const view = await battleScreen();
  const { inputs } = view._world as ServerWorld;
  const own = view._bigSkillInfos.map(({ skillId }) => skillId);
  tapText("自动");
  await fightUntil(() => casts.some(([, skill]) => own.includes(skill as number)));
  // With the tap above these make three: on, off, on. Each change must reach the server as one
  // input, hence AutoCast, None, AutoCast.
  for (let taps = 0; taps < 2; taps++) {
    tapText("自动");
    await play();
  }
  const { AutoCast, None } = TurnInput;
  expect(inputs.map(({ input }) => input)).toEqual([AutoCast, None, AutoCast]);
  view._world.exit();
  await play();
  practise();
  expect((await battleScreen()).ui.m_btn_bigSkillAuto.m_state.selectedIndex).toBe(1);
});

test.each([
  { whose: "of the auto challenge", from: FromEm.MainLevel, levelAuto: true, casts: true },
  { whose: "begun by auto exploration", isActiveOpen: false, casts: true },
  { whose: "begun by the player meanwhile", levelAuto: true, casts: false },
])(
  "in a fight $whose the big skills are cast by themselves: $casts",
  async ({ from = FromEm.None, levelAuto = false, isActiveOpen = true, casts }) => {
    await startFighter();
    vi.spyOn(VQAutoExploreMgr.ins, "isOpen", "get").mockReturnValue(true);
    Object.assign(VQFightMgr, { levelAuto });
    VQFightMgr.ins.from = from;
    VQServerCombatMgr2.ins.begin(Object.assign(new FGFightPractice(LONG_LEVEL), { isActiveOpen }));
    const { _world: world, ui } = await battleScreen(3);
    const inputs = (world as ServerWorld).inputs.map(({ input }) => input);
    expect(inputs).toEqual(casts ? [TurnInput.AutoCast] : []);
    // Casting for an absent player must not move his own switch, which stays off even where
    // AutoCast was sent.
    expect(ui.m_btn_bigSkillAuto.m_state.selectedIndex).toBe(0);
  },
);

test("a fight that he has left for his camp casts the big skills by itself until he is back", async () => {
  await startFighter();
  VQServerCombatMgr2.ins.begin(
    Object.assign(new FGFightPractice(LONG_LEVEL), { isActiveOpen: false }),
  );
  E.ins.event(EventName.VQ_CHANGE_MAIN_VIEW_INDEX, MainBottomBtnEm.Campsite);
  const { inputs } = (await battleScreen(3))._world as ServerWorld;
  const { AutoCast, None } = TurnInput;
  expect(inputs.map(({ input }) => input)).toEqual([AutoCast]);
  // Closing the camp counts as his return. The same inputs array then gains a None, which ends the
  // casting by itself.
  FGUIManager.ins.closePanel(UINameConst.VQMainCampsiteView.uiName);
  await battleScreen(6);
  expect(inputs.map(({ input }) => input)).toEqual([AutoCast, None]);
});

test("without the privilege the third speed falls back to the second, and is passed over", async () => {
  await startFighter({ cLv: 1 });
  DC.selfVo.vipData.mcDic = {};
  DC.setCustomData(CustomIndexEm.VQCombat, "speed", 3);
  practise();
  const view = await battleScreen();
  const speeds = [view._speed];
  for (let taps = 0; taps < 2; taps++) {
    // The button's title carries the current speed, so the label is worked out anew before each
    // tap. From 2 the taps lead to 1 and back to 2, never to the stored 3.
    tapText(`${getCombatSpeed()}倍`);
    speeds.push(view._speed);
  }
  expect(speeds).toEqual([2, 1, 2]);
});

test("the guide stops the server's own fight until the first skill is tapped, which the server hears", async () => {
  const { player } = await startFighter();
  const { mainLevelId } = player.data.playerData;
  // 0 marks the guide as not yet taught, and isTaught below waits for 1. It has to be set before
  // the fight begins.
  DC.setCustomData(CustomIndexEm.VQCombat, "guideBigSkill", 0);
  fightTrials.主线关卡();
  const view = await battleScreen();
  const hero = getHeroActor(view._world.player, Camps.Blue)!;
  const { x: stageX, y: stageY } = hero.view.sk!.localToGlobal(0, -60);
  view.onClickBG({ stageX, stageY } as never);
  const info = () => FGUIManager.ins.getActivePanel(UINameConst.VQActorInfoView.uiName);
  await until(info);
  await fightUntil(() => view._finger);
  // The hand would point at a button below it.
  expect(info()).toBeUndefined();
  const turn = view._world.player.globalTurnIndex;
  const time = view.ui.m_time.text;
  await play(5000);
  // The guide holds the speed at 0, so update takes nothing off the clock and no turn comes in
  // five seconds. The second skill is refused meanwhile, since only the first one answers the
  // guide.
  expect([view.onBigSkillBtnClick(1), view._world.player.globalTurnIndex]).toEqual([false, turn]);
  expect(view.ui.m_time.text).toBe(time);
  const told = notices();
  tap(view._bigSkillInfos[1].skillBtn);
  expect(told).toEqual([expect.stringContaining("先试试")]);
  tap(view._bigSkillInfos[0].skillBtn);
  const { inputs } = view._world as ServerWorld;
  expect(inputs).toEqual([{ frame: turn, input: TurnInput.CastBigSkill1 }]);
  // What springs up from the button is what it shows.
  const popped = () => view.ui.children.find(isPopBigSkill);
  await fightUntil(popped);
  expect(popped()?.m_comp.m_icon.url).toBe(view._bigSkillInfos[0].skillBtn.m_icon.icon);
  const isTaught = () => DC.getCustomData(CustomIndexEm.VQCombat, "guideBigSkill") === 1;
  expect(isTaught()).toBe(true);
  // Who is away while his levels go on by themselves is not waited for.
  VQFightMgr.levelAuto = true;
  VQFightMgr.ins.from = FromEm.MainLevel;
  DC.setCustomData(CustomIndexEm.VQCombat, "guideBigSkill", 0);
  // Clearing the stored mark is not enough in a running fight: the view's own state is put back as
  // well, so that the guide comes round again.
  view.guideBigSkillState = GuideBigSkillState.Skill1;
  await fightUntil(isTaught);
  // The auto switch answers the guide like the skill itself.
  VQFightMgr.levelAuto = false;
  DC.setCustomData(CustomIndexEm.VQCombat, "guideBigSkill", 0);
  view.guideBigSkillState = GuideBigSkillState.Skill1;
  await fightUntil(() => view._finger);
  // The switch may already be on, in which case the first tap turns it off and only the second
  // answers the guide. The loop stops as soon as the guide is done, which leaves the switch on for
  // the next step.
  for (let taps = 0; taps < 2 && !isTaught(); taps++) tapText("自动");
  expect([isTaught(), view._speed > 0]).toEqual([true, true]);
  // While it is on, the guide gives only the time to read it.
  DC.setCustomData(CustomIndexEm.VQCombat, "guideBigSkill", 0);
  view.guideBigSkillState = GuideBigSkillState.Skill1;
  await fightUntil(isTaught);
  await fightUntil(openSettlement);
  expect(player.data.playerData.mainLevelId).toBe(mainLevelId + 1);
});

test("what a level has to teach is read before its first turn, or closes for the auto challenge", async () => {
  const prepare = ({ data }: Player) => void Object.assign(data.playerData, { mainLevelId: 3 });
  await startFighter({ prepare });
  const turns = () => openBattleScreen()?._world.player.globalTurnIndex ?? 0;
  fightTrials.主线关卡();
  await until("打架小抄");
  // showBattleGuide has returned true, so closeStart leaves the playback paused. Far more time
  // than the start view needs may pass without a turn until the page is closed.
  await play(15_000);
  expect(turns()).toBe(0);
  tapText("记住了");
  await fightUntil(turns);
  openBattleScreen()?._world.exit();
  // The old screen must be gone first, or turns would read the finished fight and the last wait
  // would end at once.
  await until(() => !openBattleScreen());

  VQFightMgr.levelAuto = true;
  fightTrials.主线关卡();
  await until("打架小抄");
  await fightUntil(turns);
});

test("a tap on a figure tells of him, one beside him closes that; the info lists a camp", async () => {
  await startFighter();
  practise();
  const view = await battleScreen();
  const { player } = view._world;
  const info = () => FGUIManager.ins.getActivePanel(UINameConst.VQActorInfoView.uiName);
  const hero = getHeroActor(player, Camps.Blue)!;
  // A shield of a quarter of his life at its first level, and of more at its seventh.
  refreshBuffInfo(player, hero, { id: 900, buffID: 52111, layer: 1, life: 0, level: 7 });
  const { x: stageX, y: stageY } = hero.view.sk!.localToGlobal(0, -60);
  view.onClickBG({ stageX, stageY } as never);
  expect((await until(info)).ui.m_name.text).toBe(DC.selfVo.nickname);
  expect(textsOnScreen()).toContain("护盾为生命的34%，盾碎就完。");
  // The dog has a face as well, and no life to lose.
  const dog = player.actors.find(({ initParams }) => initParams.type === ActorType.Partner)!;
  const paws = dog.view.sk!.localToGlobal(0, -10);
  view.onClickBG({ stageX: paws.x, stageY: paws.y } as never);
  const { m_head, m_hp } = (await until(info)).ui;
  expect([m_head.m_icon.icon, m_head.levelText, m_hp.visible]).toEqual([
    expect.stringContaining("小黄"),
    "",
    false,
  ]);
  // No figure stands at this point, so onClickBG finds no actor and closes the info instead of
  // opening another.
  view.onClickBG({ stageX: 540, stageY: 300 } as never);
  expect(info()).toBeUndefined();

  // An item's tip may lead to where it is found.
  JumpView.jump(WEAPONS);
  await play(300);
  expect(FGUIManager.ins.topPageName).toBe(UINameConst.VQCombat.uiName);

  tap(view.ui.m_btn_info);
  const list = await until(() =>
    FGUIManager.ins.getActivePanel(UINameConst.VQBattleInfoView.uiName),
  );
  expect(list.ui.m_list.numItems).toBe(6);
});

test("a team's boss has no small bars and the team's round limit; long names are cut", async () => {
  await startFighter();
  class TeamBossFight extends FGFightPractice {
    protected override worldOptions() {
      return { fightSign: WorldFightSign.TeamBoss, userdata: { cfg: { name: "石牛" } } };
    }
  }
  VQServerCombatMgr2.ins.begin(new TeamBossFight(LONG_LEVEL));
  const view = await battleScreen();
  // initHPBars builds no red bars for a team's boss, while the blue side still gets its six.
  expect([view._redBars, view._blueBars.length]).toEqual([[], 6]);
  expect(textsOnScreen()).toContain(`1/${VQMapBossSetTbl.getCfg(1)?.limit_fighttime}`);
  const player = { nickname: "一二三四", headIcon: 1, cLv: 1, lv: 1, curTitle: 0, sex: 1 };
  view.renderQLHead(view.ui.m_line0, player);
  expect(view.ui.m_line0.m_name.text).toBe("一二三四…");
});

test("buffs are grouped by their status type", () => {
  const { Special, Status, Negative, Positive } = UIBuffType;
  // Several status types share a group: 1 and 7 are special, 3 and 5 negative, 4 and 6 positive,
  // and 2 stands alone as status.
  expect([1, 2, 3, 4, 5, 6, 7].map((statusType) => getUIBuffType({ statusType }))).toEqual([
    Special,
    Status,
    Negative,
    Positive,
    Negative,
    Positive,
    Special,
  ]);
});
