/*
 * Drives the editor through its own buttons and fields and checks what comes out: battles, unit
 * parameters, saved camps, counts and exported files. Before each test a new game is started and
 * the editor opened in it, so edits to the camps do not carry over. Some tests tap and wait for
 * frames to pass, while others change the camps directly and build a combat from them without
 * showing it. The last one checks the plain helpers for names, blow texts, attributes and talent
 * skills.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { page, storage } from "../../../engine";
import { play, until } from "../../../testing/bench";
import { battleScreen } from "../../../testing/fights";
import { type RunningGame, startGame } from "../../../testing/startGame";
import type { FightResult } from "../../message/commands";
import { ActorType, DamageEffectFlags, UnitFlags } from "../../message/enums";
import { fightTrials } from "../../src/debug/fightTrials";
import { isCombatOver } from "../../src/module/combat/logic";
import { makeLocalPlayerInitParams } from "../../src/module/combat/combat-player/localParams";
import { IDAllocator } from "../../src/module/combat/logic";
import { VQHQ2Tbl } from "../../src/tbl";
import { getTEDamageDesc } from "../kit/editor-utils";
import { getActorType, getUnitName } from "../kit/units";
import { work, type Worked } from "../worked";
import { superCombatEditor } from ".";
import { makeUnitEditor, TalentType } from "./camps";
import { createCombatFromUnitsEditor, parseStatsMod } from "./params";
import type { GEditor } from "./state";
import { getRoleTalentSkills } from "./talents";

let game: RunningGame;
let at: Worked<GEditor>;

beforeEach(async () => {
  game = await startGame({ lingbao: [5001, 5004] });
  at = work(superCombatEditor);
});

/**
 * The level has to be filled in before its button is tapped, since loading reads the number stored
 * in the camp.
 */
function loadBothCamps(): void {
  at.tap("加载自身数据");
  at.fill("加载关卡怪物", 200, "5");
  at.tap("加载关卡怪物");
}

test("the player's own team meets a level's monsters, turn by turn, until one side is gone", async () => {
  at.tap("开始战斗"); // two empty camps do not fight
  expect(at.editor.combatEditor).toBeUndefined();
  loadBothCamps();
  expect(at.editor.unitsEditor.red.units[0]).toMatchObject({ id: 101, lv: 9 });

  at.tap("开始战斗");
  at.tap("4倍");
  const battle = at.editor.combatEditor!;
  await until(() => battle.combat.turn > 2);
  await until(() => isCombatOver(battle.combat));
  // Emptying red makes the check for two camps fail, so the restart is ignored and the very same
  // battle object stays in place.
  for (const unit of at.editor.unitsEditor.red.units) unit.id = 0;
  at.tap("重新开始"); // against nobody
  expect(at.editor.combatEditor).toBe(battle);
  at.tap("结束战斗");
  expect(at.editor.combatEditor).toBeUndefined();
});

test("the own data give the very units that fight for the player, and a level or a lingbao changes them", () => {
  at.tap("加载自身数据");
  const { unitsEditor } = at.editor;
  // Builds a new combat at each call, so the edits made between the calls show in the hero it
  // returns.
  const heroOf = () =>
    createCombatFromUnitsEditor(unitsEditor, 1).blueParams.find(
      (record) => record.type === ActorType.Hero,
    )!;
  // The reference comes from the path that makes the player's parameters without the editor. After
  // loading the own data, both must agree in props, skills and level.
  const own = makeLocalPlayerInitParams(new IDAllocator()).find(
    (record) => record.type === ActorType.Hero,
  )!;
  expect(heroOf()).toMatchObject({ props: own.props, skills: own.skills, level: own.level });
  // ID 0 empties the first active slot. No star row is found for it, so the lingbao and its skills
  // are left out.
  unitsEditor.blue.antiques[0].antiqueID = 0;
  expect(heroOf().skills.length).toBeLessThan(own.skills.length);
  unitsEditor.blue.units.find(({ id }) => id === 1)!.lv++;
  expect(heroOf().level).toBe(own.level + 1);
});

test("each lane is a team with its own hero, and a lamp on a place stands beside the board", () => {
  const { blue } = at.editor.unitsEditor;
  const lamp = VQHQ2Tbl.getAllCfg()[0].id;
  // Heroes stand on positions 0 and 2, position 1 is empty and the lamp is on 3. With a team per
  // lane this makes teams 0 and 2, and none for the lane between them.
  [1, 0, 1, lamp].forEach((id, pos) => (blue.units[pos].id = id));
  Object.assign(blue, { simTeam: true, useGhost: true });
  const { blueParams, combat } = createCombatFromUnitsEditor(at.editor.unitsEditor, 1);
  // Reduces the records to pairs of team and position. The dogs are expected on 12 and the lamps
  // on 13, once for each team with a hero, and no lamp remains on position 3.
  const [hero, dog, ghost] = [ActorType.Hero, ActorType.Partner, ActorType.Ghost].map((type) =>
    blueParams.filter((record) => record.type === type).map(({ team, pos }) => [team, pos]),
  );
  expect([hero, dog, ghost]).toEqual([
    [
      [0, 0],
      [2, 2],
    ],
    [
      [0, 12],
      [2, 12],
    ],
    [
      [0, 13],
      [2, 13],
    ],
  ]);
  expect(combat.units.filter(({ flags }) => flags & UnitFlags.Ghost)).toHaveLength(2);
});

test("the camps come back with the next start, without the player who was fetched", async () => {
  const [other] = game.server.residents;
  loadBothCamps();
  at.fill("其他玩家的ID", 340, other.username);
  at.tap("获取");
  // The reply comes from the server some time after the tap, and until then the camp would fight
  // with its own units.
  await until(() => at.editor.unitsEditor.red.userdata);
  const { redParams } = createCombatFromUnitsEditor(at.editor.unitsEditor, 1);
  expect(
    redParams.some((record) => "username" in record && record.username === other.username),
  ).toBe(true);

  // Long enough for the save that runs once a second. The stored text must lack the fetched
  // player's nickname, while the ID is kept so that the player can be fetched again.
  await play(1100);
  expect(storage.getItem("superCombatEditor")).not.toContain(other.data.nickname);
  const { red } = makeUnitEditor();
  expect([red.userdata, red.userID, red.units[0].id]).toEqual([undefined, other.id, 101]);
});

test("many battles are counted, and a file holds one that the game can play", async () => {
  loadBothCamps();
  at.fill("统计", 90, "9");
  at.tap("统计");
  for (const unit of at.editor.unitsEditor.blue.units) unit.id = 0; // for the next count
  // Blue was emptied right after the count began, yet nine wins out of nine are expected: the
  // running count does not depend on later edits.
  await until(() => at.editor.report);
  expect(at.editor.report).toMatchObject({ done: 9, wins: 9 });
  at.tap("加载自身数据");

  const saved = vi.spyOn(page, "download");
  at.tap("导出战斗");
  const [name, text] = saved.mock.lastCall!;
  const { turns, redUnits, blueUnits } = JSON.parse(text) as FightResult;
  // In the last turn no red unit is alive. There are four red records, and blueUnits has length 1
  // because it is a list holding one team's list.
  expect([turns[0].at(-1)?.redAliveNum, redUnits.length, blueUnits.length]).toEqual([0, 4, 1]);

  // Red is moved to level 6 while the exported text still says 5, so the level tells whether a
  // file was taken.
  at.fill("加载关卡怪物", 200, "6");
  // The first text has no camps and the second has a null among blue's units, so both are refused
  // and level 6 stays. The untouched export is accepted and brings level 5 back.
  for (const [chosen, levelID] of [
    ["{}", 6],
    [text.replace('"units":[', '"units":[null,'), 6],
    [text, 5],
  ] as const) {
    page.fileToChoose = { name, text: chosen };
    at.tap("打开文件");
    await play();
    expect(at.editor.unitsEditor.red.levelID).toBe(levelID);
  }
  fightTrials.战斗文件(); // of the testers' page, in the game
  const { player } = (await battleScreen())._world;
  // The battle that the game plays from the file must contain the fighters with the same uids as
  // the exported records.
  const fighters = [...redUnits, ...blueUnits[0]].map((unit) => unit?.uid);
  expect(player.actors.map(({ initParams }) => initParams.uid)).toEqual(
    expect.arrayContaining(fighters),
  );
});

test("units, blows, talents and attributes read as the tester knows them", () => {
  expect([0, 1, 2, 101, 999999].map((id) => [getUnitName({ id }), getActorType({ id })])).toEqual([
    ["空", undefined],
    ["英雄", ActorType.Hero],
    ["英雄", ActorType.NPC], // only 1 is the hero
    ["偷笋鼠", ActorType.Monster],
    ["未知", undefined],
  ]);
  const { Dodge, Block, Critical, Kill } = DamageEffectFlags;
  // No actor is known here, so the name falls back to the unknown one, and the four flags together
  // show the order in which their texts are joined.
  const blow = { targetUID: 5, damage: 30, flags: Dodge | Block | Critical | Kill };
  expect(getTEDamageDesc({ actors: [] }, blow)).toBe(
    "未知闪避⚡\uFE0F+格挡🛡\uFE0F,受到暴击伤害[-30点],嘎了☠\uFE0F",
  );
  // Pieces without exactly one colon are dropped: "HP" has none and "DEF:1:2" has two. The space
  // after ATK is trimmed away.
  expect(parseStatsMod(" ATK :5,HP,DEF:1:2,HP:-3")).toEqual([
    ["ATK", 5],
    ["HP", -3],
  ]);
  // A branch behind the second skill of the fire line.
  expect(getRoleTalentSkills([], { type: TalentType.Role, stage: 1211 })).toEqual([62511]);
});
