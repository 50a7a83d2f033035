/*
 * Stages fights, their settlements and the formation screen. Most scenes go through `fight`, which
 * starts a combat, waits for its screen and then for a given turn, and only then hands the view to
 * the scene's own step. That step taps, raises an event or sets a control by hand, so that a rare
 * moment need not be played up to. Scenes that need the very beginning, or no combat at all, use
 * `inGame` directly.
 */
import { Handler, tap, tapText } from "../../engine";
import { Camps, CustomIndexEm } from "../message/enums";
import type { ActorInitParams } from "../message/fight/actorParams";
import { VQ_oneHorcruxData } from "../message/vq/VQHorcruxMsg";
import { FGFightPractice, fightTrials, SAMPLE_LINGBAO } from "../src/debug/fightTrials";
import { DC } from "../src/manager/DataCenter";
import { E } from "../src/manager/E";
import { EventName } from "../src/manager/EventName";
import { FGUIManager, UINameConst } from "../src/manager/FGUI";
import {
  makeLevelFightSettlementData,
  makeTowerFightSettlementData,
  showFightSettlement,
} from "../src/module/combat/combat-mgr";
import { VQServerCombatMgr2 } from "../src/module/combat/manager/server-combat-2";
import { makeLocalPlayerInitParams } from "../src/module/combat/combat-player/localParams";
import { beginReplay } from "../src/module/combat/combat-replay";
import { Arena, IDAllocator, simulateToEndWithInputs } from "../src/module/combat/logic";
import { createCombatOf, makeMonstersInitParamsFromGroup } from "../src/module/combat/world";
import type { ServerWorldOptions } from "../src/module/combat/world/BattleWorld";
import { WorldFightSign } from "../src/module/combat/WorldFightSign";
import { ArenaMgr } from "../src/module/VQArena/ArenaMgr";
import type { CombatView } from "../src/module/VQBattle/CombatView";
import { VQLevelLayerCtr } from "../src/module/VQLadder/VQLevelLayerCtr";
import { VQArtifactSkillTbl, VQMainLevelTbl } from "../src/tbl";
import { film, holdTime, inGame, play, settle, until } from "./scene";

const screen = () => until(() => FGUIManager.ins.getActivePanel(UINameConst.VQCombat.uiName));

/** A player who knows the big skills. `then` runs once `turns` have begun. */
const fight = (start: () => unknown, turns: number, then?: (view: CombatView) => unknown) =>
  inGame(
    async () => {
      // Both are set before the start. Scenes that want a big skill or automatic play tap for it
      // themselves.
      DC.setCustomData(CustomIndexEm.VQCombat, "guideBigSkill", 1);
      DC.setCustomData(CustomIndexEm.VQCombat, "autoBigSkill", 0);
      start();
      const view = await screen();
      await settle();
      holdTime();
      // At least, not exactly: a turn that passes between two looks would otherwise be waited for
      // in vain.
      await until(() => view._world.player.globalTurnIndex >= turns);
      await then?.(view);
    },
    { lingbao: SAMPLE_LINGBAO },
  );

const even = fightTrials.势均力敌;

export const VQCombat = fight(even, 9);
export const combatBoss = fight(fightTrials.挑战首领, 4, () => tapText("自动"));
export const combatDuel = fight(fightTrials.切磋, 3);
/** From the banner to the total of what it has done. */
export const combatBigSkill = fight(even, 1, async ({ ui, _bigSkillInfos }) => {
  // Until a second skill is there this gives false; then it gives the list itself, of which the
  // entry at index 1 is taken.
  const [, striking] = await until(() => _bigSkillInfos.length > 1 && _bigSkillInfos);
  await until(() => striking.canCast && !striking.isInCD);
  tap(striking.skillBtn);
  // Page 0 counts as false, so this waits until the mask has left it. The film then covers 18
  // times 150 ms, or 2.7 seconds.
  await until(() => ui.m_maskState.selectedIndex);
  await film(18, 150);
});
/** An enemy draws a lot. */
export const combatRandomSkill = fight(even, 2, async () => {
  const lots = VQArtifactSkillTbl.getAllCfg().map(({ skillID }) => skillID);
  const over = Handler.create(null, null);
  // Raised by hand, so no fighter has to draw: every skill id of the table is a lot, and the first
  // is passed once more by itself. `over` has no method to run.
  E.ins.event(EventName.VQ_BATTLE_RANDOM_SKILL, [Camps.Red, lots, lots[0], undefined, "", over]);
  await film(12, 130);
});

export const VQCombatStart = inGame(async () => {
  // Time is held before the start here, whereas `fight` would first let the screen settle and a
  // turn begin, too late for the opening words.
  holdTime();
  even();
  await until("开战");
  await film(10, 200);
});

export const combatGuide = inGame(
  async () => {
    // Started without `fight`, which would set `guideBigSkill` to 1, while this scene waits for
    // the guide's own words.
    fightTrials.主线关卡();
    await until("灵力够了，点击灵宝施放技能");
  },
  { lingbao: SAMPLE_LINGBAO },
);

class TeamBossFight extends FGFightPractice {
  protected override worldOptions(): ServerWorldOptions {
    const userdata = { cfg: { name: "拦门石牛" }, maxScore: 1_284_000 };
    // The spread comes first, so that the sign and the user data given here win over those of the
    // practice fight.
    return { ...super.worldOptions(), fightSign: WorldFightSign.TeamBoss, userdata };
  }
}
/** With a big skill's total. */
export const combatTeamBoss = fight(
  () => VQServerCombatMgr2.ins.begin(new TeamBossFight(27003)),
  8,
  ({ ui }) => {
    // No skill is cast for this: both controllers are put on page 1, and the total is a fixed
    // text.
    ui.m_maskState.selectedIndex = ui.m_damageVis.selectedIndex = 1;
    ui.m_damageValue.text = "1284096";
  },
);

class ArenaReplay extends FGFightPractice {
  protected override worldOptions(): ServerWorldOptions {
    // The scores live on the shared `ArenaMgr`, not in the options. They are put there when the
    // options are asked for, and stay after the scene.
    Object.assign(ArenaMgr.inst, { blueArenaScore: 1284, redArenaScore: 1310 });
    return { ...super.worldOptions(), fightSign: WorldFightSign.ArenaReplay };
  }
}
/** Both sides' scores, and the signs of what the fighters have for good. */
export const combatReplay = fight(
  () => VQServerCombatMgr2.ins.begin(new ArenaReplay(27003)),
  1,
  () => film(8, 200),
);

/** Three players side by side, each with the pet behind him. */
export const combatTeam = fight(() => {
  const ids = new IDAllocator();
  const red = makeMonstersInitParamsFromGroup(ids, VQMainLevelTbl.getCfg(27003)!.monsterGroup);
  // The lower `type` comes first and is taken for the hero, the next for his pet.
  const [hero, pet] = makeLocalPlayerInitParams(ids).toSorted((a, b) => a.type - b.type);
  // All six are copies of the same two, so each needs a uid of its own, from the allocator that
  // also served the monsters. Heroes stand at 0 to 2 and pets three further on: lane 1 has its
  // hero at 1 and its pet at 4.
  const blue = ["灯下客", "煮茶道人", "踏雪"].flatMap((name, lane) => [
    { ...hero, name, uid: ids.alloc(), pos: lane },
    { ...pet, uid: ids.alloc(), pos: lane + 3 },
  ]) as ActorInitParams[];
  // The whole fight is reckoned to its end, without any inputs, before the replay shows it. The
  // result lists turns and blue units by team, here a single one, but the red units flat.
  const turns = simulateToEndWithInputs(new Arena(), createCombatOf(red, blue, 1), []);
  const result = { turns: [turns], redUnits: red, blueUnits: [blue] };
  beginReplay(result, WorldFightSign.Team, "battle-river", () => {});
}, 4);
export const combatNextTeam = fight(even, 2, () =>
  E.ins.event(EventName.VQ_COMBAT_NEXT_RED_UNITS_COUNTER, 3),
);

export const VQBattleExitItemView = fight(even, 2, async () => {
  tapText("退出");
  await until("确定");
  await play(800);
});
/** From round 8 on. */
export const combatNight = fight(even, 3, async ({ _world: { player } }) => {
  player.logicRound = 8;
  await film(2, 700);
});
/** The three things that a level may teach. */
export const VQBattleGuideView = fight(even, 2, async ({ _world: { player } }) => {
  for (const page of [0, 1, 2]) {
    // Closed first, so that each page opens with its own arguments; in the first round there may
    // be nothing to close.
    FGUIManager.ins.closePanel(UINameConst.VQBattleGuideView.uiName);
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQBattleGuideView, {
      args: [page, player, true],
    });
    await until("记住了");
    await settle();
    await film(1, 0);
  }
});
export const VQBattleInfoView = fight(even, 10, async (view) => {
  tap(view.ui.m_btn_info);
  await until("战况");
  await play(800);
});
export const VQActorInfoView = fight(even, 10, async ({ _world: { player } }) => {
  // Picks the blue actor with a positive uid that bears the most buffs: of 0, 3 and 1 it is the
  // one with 3. The filter makes a new array, so sorting leaves the player's own order alone.
  const [actor] = player.actors
    .filter(({ camp, initParams }) => camp === Camps.Blue && initParams.uid > 0)
    .sort((a, b) => b.buffs.length - a.buffs.length);
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQActorInfoView, { args: [player, actor] });
  await until(() => FGUIManager.ins.getActivePanel(UINameConst.VQActorInfoView.uiName));
});

export const VQFightSettlementView = fight(fightTrials.主线关卡, 1, async (view) => {
  view._world.skip();
  await until("离开");
  await play(800);
});
export const settlementTower = inGame(async () => {
  // The ladder already stands at 1006 when the victory at 1005 is shown, and the scene waits for
  // the offer of the next level.
  VQLevelLayerCtr.ins.cfgId = 1006;
  showFightSettlement(makeTowerFightSettlementData(1005, true));
  await until("下一关");
});
export const VQFightSettlementFailView = inGame(async () => {
  showFightSettlement(makeLevelFightSettlementData(1, false));
  await until("惜败");
});
export const settlementLost = inGame(
  async () => {
    const args = makeLevelFightSettlementData(1, false);
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQFightSettlementView, { args });
    await until("惜败");
  },
  { player: "created" },
);

export const fightInBackground = fight(even, 5, async () => {
  tapText("后台");
  await until("练手");
  await play(1500);
});

const formation = () => fightTrials.阵容();
export const VQFormationView = inGame(formation);
export const formationLamp = inGame(() => {
  // `Object.assign` gives back the player's own data, not a copy, so the lamp entered below is the
  // one that `curId` points to when the formation opens.
  const lamps = Object.assign(DC.selfVo.vq_horcruxData, { curId: 5201 });
  lamps.horcruxDic[5201] = VQ_oneHorcruxData.with({ id: 5201, lv: 6 });
  return formation();
});
export const formationBeginner = inGame(formation, { player: "created" });
