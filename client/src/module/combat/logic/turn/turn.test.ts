/*
 * Plays small fights and checks the turn logic by what comes out of it: who casts what on which
 * turn, how many HP are lost, and what the records and statistics say. Each test builds its own
 * `Ring`, adds units with just the skills it needs, and then plays single turns or whole rounds.
 * Where `playThrough` is called with rising round numbers on one ring, a call returns only the
 * turns it has added, so results can be compared round by round.
 */
import { expect, test } from "vitest";
import { atLevel, ENERGY } from "../../samples/fighters";
import { castsOf, fixedHit, lostHP, Ring, state } from "../fixture";
import * as L from "../index";
import { calcFirstHandCampBySpeed } from "./actionOrder";

const { Blue, Red } = L.Camps;

/**
 * One hero a side: Blue has a big skill for 1 energy and one for 2, Red only the cheap one. Blue
 * keeps the fixture's speed, which 100 ties and 101 beats.
 */
function heroes(redSpeed: number) {
  const ring = new Ring();
  const big = (costNum: number) =>
    ring.skill([fixedHit(1)], {
      skillType: L.SkillType.BigSkill,
      costType: L.SkillCostType.Energy,
      costNum,
    });
  const [cheap, dear] = [big(1), big(2)];
  const blue = ring.blue(ENERGY, { bigSkills: atLevel(1, cheap, dear) });
  const red = ring.red({ ...ENERGY, SPEED: redSpeed }, { bigSkills: atLevel(1, cheap) });
  // A soul's casts carry the negated id of its hero. Turning the sign back lets the result be
  // compared with `blue.id` and `red.id`.
  const bigCasts = (turns: L.TurnRecord[]) =>
    turns.flatMap((turn) =>
      castsOf([turn]).flatMap(({ uid, skill }) => (uid < 0 ? [[turn.turn, -uid, skill]] : [])),
    );
  return { ring, blue, red, cheap, dear, bigCasts };
}

test("the camps alternate, each with its quickest first, and the longer one's rest comes last", () => {
  const ring = new Ring();
  // Made in the order 90, 120, 100, so the expected a1, a2, a3 can only come from sorting.
  const [a3, a1, a2] = [90, 120, 100].map((SPEED) => ring.blue({ SPEED }));
  const b1 = ring.red({ SPEED: 500 });
  const turns = ring.playThrough(1);
  expect(castsOf(turns).map(({ uid }) => uid)).toEqual([a1.id, b1.id, a2.id, a3.id]);
  expect(turns[0].actions[0]).toMatchObject({ type: L.TurnActionType.RoundBegin, round: 1 });
  // Red leads by mean speed, 500 against 310 / 3, although Blue opened the round.
  expect(calcFirstHandCampBySpeed(ring.combat)).toBe(Red);
});

test("with the first hand Red's big skill wins every turn but the one that begins the round", () => {
  const { ring, blue, red, cheap, bigCasts } = heroes(101);
  const { CastBigSkill1, None } = L.TurnInput;
  const overtaken: L.TurnInput[] = [];
  const turns = [1, 2].map(() => {
    const turn = ring.turn(CastBigSkill1);
    // Read after each turn, because the next one overwrites it.
    overtaken.push(ring.combat.overtakenInput);
    return turn;
  });
  // Turn 1 begins the round and leaves Red out, so Blue's input goes through. On turn 2 both are
  // ready, Red has the first hand, and Blue's input is noted as overtaken.
  expect(bigCasts(turns)).toEqual([
    [1, blue.id, cheap],
    [2, red.id, cheap],
  ]);
  expect(overtaken).toEqual([None, CastBigSkill1]);
});

test("a tie of speed gives Blue the first hand, and of two inputs for a frame the later counts", () => {
  const { ring, blue, red, cheap, dear, bigCasts } = heroes(100);
  // Both name frame 1, which is turn 2 of the fight; the dear skill of the second input is the one
  // cast.
  const inputs = [L.TurnInput.CastBigSkill1, L.TurnInput.CastBigSkill2].map((input) => ({
    frame: 1,
    input,
  }));
  // Makes the round three turns long. Red is left out on turn 1 and yields to Blue on turn 2, so
  // its cast needs a third.
  ring.blue();
  expect(bigCasts(L.simulateToEndWithInputs(ring.arena, ring.combat, inputs, 1))).toEqual([
    [2, blue.id, dear],
    [3, red.id, cheap],
  ]);
});

// Two units of 10000 HP each. 9500 of 20000 is under half, 10000 is exactly half and no need, 3999
// is under the limit for one unit though the camp holds 13999, and two dead units leave nobody to
// heal.
test.each([
  [5000, 4500, L.SkillSigns.Assist],
  [4000, 6000, L.SkillSigns.None],
  [3999, 10000, L.SkillSigns.Assist],
  [0, 0, L.SkillSigns.None],
])("at %d and %d of 10000 HP the camp's need is %d", (a, b, need) => {
  const ring = new Ring();
  for (const hp of [a, b]) ring.blue().power.hp = hp;
  expect(L.bigSkillHeal(ring.combat, Blue)).toBe(need);
});

test("a unit takes its skill when it can, a heal when it is needed, and extra moves on top", () => {
  const ring = new Ring();
  const rage = ring.skill([fixedHit(1)], { costType: L.SkillCostType.Rage, costNum: 100 });
  const heal = ring.skill(
    [
      {
        skillType: L.SkillEffectType.Recover,
        target: L.SkillTargetType.Caster,
        param1: [3],
        basePoint: [1],
      },
    ],
    { CD: 9 },
  );
  const extra = ring.skill([fixedHit(1)], { castOnAction: 1, CD: 9 });
  const blue = ring.blue({}, { skills: atLevel(1, ring.attack, heal, rage, extra) });
  ring.red({}, { skills: [] });
  const movesOf = (round: number) => castsOf(ring.playThrough(round)).map(({ skill }) => skill);
  // In round 1 the rage falls short of 100 and nobody is hurt, which leaves the attack, with
  // `extra` on top. In round 2 the rage is there, while `extra` is still cooling down.
  expect([1, 2].map(movesOf)).toEqual([[ring.attack, extra], [rage]]);
  // One below the limit of 8500, so the heal is wanted. Silence bars it in round 3 but not the
  // attack, and in round 4 it is cast.
  blue.power.hp = 8499;
  ring.give(blue, ring.buff([state(L.StateType.Silence)], { buffTime: 2 }));
  expect([3, 4].map(movesOf)).toEqual([[ring.attack], [heal]]);
});

test("a shared cooldown holds back the other skills of its kind", () => {
  const ring = new Ring();
  // Casting the first holds back the second for the shared 2: round 2 starts with 1 left, round 3
  // with 0. The first is still waiting out its own 9.
  const [a, b] = [1, 2].map(() => ring.skill([fixedHit(1)], { gcd: 2, gcdCategory: 1, CD: 9 }));
  ring.blue({}, { skills: atLevel(1, a, b) });
  ring.red({}, { skills: [] });
  expect(
    [1, 2, 3].map((round) => castsOf(ring.playThrough(round)).map(({ skill }) => skill)),
  ).toEqual([[a], [], [b]]);
});

// `losses` is Red's total after rounds 1, 2 and 3, so 7, 7, 7 is a single hit. A delay of 2 drops
// to 1 as round 2 begins and to 0 as round 3 begins, when the cast goes off.
test.each([
  { delay: 0, held: false, losses: [7, 7, 7] },
  { delay: 2, held: false, losses: [0, 0, 7] },
  { delay: 2, held: true, losses: [0, 0, 0] },
])("a cast $delay rounds later, its unit held: $held", ({ delay, held, losses }) => {
  const ring = new Ring();
  const later = {
    skillType: L.SkillEffectType.LaterCast,
    target: L.SkillTargetType.Caster,
    param2: delay,
    param4: [ring.skill([fixedHit(7)])],
  };
  const blue = ring.blue(
    {},
    { skills: atLevel(1, ring.skill([later], { castOnCombatBegin: [1] })) },
  );
  const red = ring.red({}, { skills: [] });
  if (held) ring.give(blue, ring.buff([state(L.StateType.Dizzy)]));
  expect([1, 2, 3].map((round) => (ring.playThrough(round), lostHP(red)))).toEqual(losses);
});

test.each<[string, (ring: Ring) => L.TurnRecord[]]>([
  ["without a limit", ({ arena, combat }) => L.simulateToCondition(arena, combat)],
  ["with a later limit", (ring) => ring.playThrough(99)],
])("a stalemate %s ends with the last turn of the last round, and is not won", (_how, play) => {
  const ring = new Ring();
  ring.blue({}, { skills: [] });
  ring.red({}, { skills: [] });
  const turns = play(ring);
  // Two units without skills still take a turn each, which makes 60 turns in 30 rounds. Red is
  // standing at the end, so Blue has not won.
  expect([turns.length, ring.combat.round, L.isBlueWin(turns.at(-1))]).toEqual([60, 30, false]);
  expect(ring.playThrough(99)).toEqual([]);
});

test("a camp is replaced, HP are carried over past the soul, and the statistics start anew", () => {
  const { ring, blue } = heroes(100);
  const { combat } = ring;
  const [last] = ring.playThrough(1).slice(-1);
  // Kept as text to show later that removing the units leaves a finished record unchanged.
  const shown = JSON.stringify(last);
  const first = L.pushStatistic(combat);
  expect([L.sumStatistic(first, Red, "damage"), L.sumStatistic(first, Red, "damage", 2)]).toEqual([
    1001, 0,
  ]);
  expect(L.sumStatistic(L.pushStatistic(combat), Red, "damage")).toBe(0);

  const infos = L.getUnitInitInfos(combat);
  ring.give(combat.souls[Red][0], ring.buff([]));
  L.removeUnits(combat, Red);
  expect([combat.units, combat.souls[Red], JSON.stringify(last)]).toEqual([
    [blue, combat.souls[Blue][0]],
    [],
    shown,
  ]);
  // Spoiled first, so that the loss of 1001 below can only come from `infos`, which was taken
  // before.
  blue.power.hp = 1;
  L.setUnitsInitInfoByCampAndPos(combat, infos);
  expect(lostHP(blue)).toBe(1001);
});
