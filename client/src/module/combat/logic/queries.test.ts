/*
 * Checks the parts that read a fight: the collectors of units, the stats with their modifiers and
 * the debug log. Each test builds what it needs by itself, so none depends on another. The first
 * two only compare what queries return, while the last one plays a turn and a cast and then looks
 * for whole lines of the log.
 */
import { expect, test } from "vitest";
import { fixedHit, Ring, state } from "./fixture";
import * as L from "./index";

const { Red } = L.Camps;

test("collectors take the living of one camp and team", () => {
  const ring = new Ring();
  const { combat } = ring;
  // HP is written directly, so no hit or death is played out. The index serves as the unit type,
  // which gives each of the four a type of its own.
  const [half, low, fallen, back] = [5000, 4999, 0, 10000].map((hp, type) => {
    const unit = ring.red({}, { type });
    unit.power.hp = hp;
    return unit;
  });
  ring.blue();
  const buffs = [ring.buff([], { tags: [1] }), ring.buff([])];
  for (const id of buffs) ring.give(low, id);

  // Both directions leave out the bound itself: `half`, at exactly 50 %, is in neither result.
  // `fallen` is missing although 0 is below the bound.
  expect(L.collectAliveUnitsByHPRangeOfCampTeam([], combat, Red, 5000, false, 1)).toEqual([low]);
  expect(L.collectAliveUnitsByHPRangeOfCampTeam([], combat, Red, 5000, true, 1)).toEqual([back]);
  // A unit appears once for each buff that matches, so `low` with two buffs comes twice.
  expect(L.collectAliveUnitsByBuffIDOfCampTeam([], combat, Red, buffs.map(String), 1)).toEqual([
    low,
    low,
  ]);
  expect(L.collectAliveUnitsByBuffTagsOfCampTeam([], combat, Red, [1], 2)).toEqual([]);
  expect(L.collectAliveUnitsWithoutBuffTagsOfCampTeam([], combat, Red, [1], 1)).toEqual([
    half,
    back,
  ]);
  expect(L.collectAliveUnitsByUnitTypeOfCampTeam([], combat, Red, fallen.type, 1)).toEqual([]);
  expect(L.collectSameRowAliveUnitsByPos([], combat, Red, L.Positions.Pos3, half)).toEqual([low]);
  expect(L.collectSameColAliveUnitsByPos([], combat, Red, L.Positions.Pos4)).toEqual([half, back]);
});

test("stats: set overwrites all modifiers, and a clone goes its own way", () => {
  const stats = new L.StatsComp();
  stats.mod(L.StatType.ATK, L.StatModType.BaseValue, 100);
  stats.mod(L.StatType.ATK, L.StatModType.BasePercent, 5000);
  const copy = stats.clone();
  copy.set(L.StatType.ATK, 7);
  // 100 raised by 5000 basis points is 150, and the clone's `set` does not touch it. DEF has no
  // modifiers, so `calc` gives back the 3 it was handed.
  expect([
    stats.get(L.StatType.ATK),
    copy.get(L.StatType.ATK),
    copy.calc(L.StatType.DEF, 3),
  ]).toEqual([150, 7, 3]);
});

test("the debug log explains a lost turn and a death", () => {
  const ring = new Ring();
  const lines: string[] = [];
  const [blue, red] = [ring.blue(), ring.red()];
  ring.give(blue, ring.buff([state(L.StateType.Dizzy)]));
  // Attached only after the buff was given, so the lines start with the turn.
  ring.combat.debugLog = (line) => lines.push(line);
  ring.turn();
  ring.cast(red, [fixedHit(10000)]);
  expect(lines).toContain("[蓝1位#1]处于眩晕状态, 跳过.");
  expect(lines).toContain("[蓝1位#1]受到10000点伤害& 目标死亡");
});
