/*
 * Checks casts from end to end on small boards that the Ring fixture builds. Most tests place
 * units, cast one skill or normal attack and compare the HP, power or recorded actions left
 * behind; a few call createCast, mergeDamage or updateSummons directly. Percentages are in
 * ten-thousandths, and units have 1000 attack and 10000 HP unless a case says otherwise. Where
 * chance matters, a test replaces the random source of its own combat, so it cannot disturb the
 * others.
 */
import { describe, expect, test } from "vitest";
import type { Props } from "../../samples/fighters";
import { DamageResult } from "../components/Cast";
import { castsOf, fixedHit, lostHP, Ring, state, WOLF } from "../fixture";
import {
  BuffEffectType,
  Camps,
  CastType,
  DamageEffectFlags,
  DamageFormulaType as Formula,
  HealFormulaType,
  isAlive,
  isDead,
  MultiTargetType,
  Positions,
  setPowerSupOn,
  SkillCostType,
  type SkillEffectRow,
  SkillEffectType as Kind,
  SkillTargetOrderType as Order,
  SkillTargetType as Target,
  StateType,
  StatType,
  UnitType,
} from "../index";
import { createCast } from "./castSkill";
import { ModFilter, ModKind, ModMultiplier } from "./modifiers";
import { mergeDamage } from "./results";
import { updateSummons } from "./summons";

/**
 * A case names only the columns that matter to it.
 */
type Effect = Partial<SkillEffectRow>;

describe("one hit of an attack of 1000", () => {
  // The number is the type of the target, and a target without a type uses column 4. Column 3 is
  // left out, so the mastery case with type 3 shows its bonuses alone.
  const restraint = { damageBonus1: 8000, damageBonus2: 15000, damageBonus4: 12000 };

  test.each<{
    rule: string;
    A?: Props;
    B?: Props;
    effect?: Effect;
    normal?: boolean;
    type?: UnitType;
    /**
     * The HP lost after any shield. Bonuses of one kind add up before they multiply: 2000 - 500 +
     * 1000 makes 1250, and restraint of 15000 + 1000 makes 1600. With a defence of 500 the hit
     * leaves 500, and the extra 3000 adds 300 of the attack to make 800.
     */
    damage: number;
  }>([
    { rule: "a normal attack does at least a tenth", B: { DEF: 1200 }, normal: true, damage: 100 },
    { rule: "a skill does at least a fifth", B: { DEF: 1200 }, damage: 200 },
    { rule: "skill resistance leaves three tenths", B: { SKILL_DMG_REDUCE: 9000 }, damage: 300 },
    { rule: "a critical hit does half as much again", A: { _CRIT: 10000 }, damage: 1500 },
    {
      rule: "mastery and single-hit bonus add up",
      A: { BEAST_DMG_AMP: 2000, DMG1_AMP: 1000 },
      B: { BEAST_DMG_RED: 500 },
      effect: { param2: 1 },
      type: 3,
      damage: 1250,
    },
    {
      rule: "the flat part is never negative",
      A: { NORMAL_DMG_VAL_ADD: 10 },
      B: { NORMAL_DMG_VAL_SUB: 500 },
      damage: 1000,
    },
    {
      rule: "restraint multiplies",
      A: { RESTRAINT_DMG: 1000 },
      effect: { param2: 1 },
      type: 2,
      damage: 1600,
    },
    {
      rule: "restraint can be undone wholly",
      B: { ANTI_RESTRAINT_DMG: 20000 },
      effect: { param2: 1 },
      type: 2,
      damage: 1,
    },
    {
      rule: "a restraint value below 100 % does nothing",
      effect: { param2: 1 },
      type: 1,
      damage: 1000,
    },
    { rule: "no element is column 4", effect: { param2: 1 }, damage: 1200 },
    {
      rule: "extra damage comes on top of the defence",
      A: { DMG2_AMP: 3000 },
      B: { DEF: 500 },
      effect: { param2: 5 },
      damage: 800,
    },
    {
      rule: "a share of max HP",
      effect: { param1: [Formula.TargetHPMaxPercent], basePoint: [2000] },
      damage: 2000,
    },
    {
      rule: "a share of HP stops at three attacks",
      effect: { param1: [Formula.TargetHPPercent] },
      damage: 3000,
    },
    {
      rule: "just the attack knows no defence",
      B: { DEF: 900 },
      effect: { param1: [Formula.JustAttackPercent] },
      damage: 1000,
    },
    {
      rule: "the camp's mean attack",
      effect: { param1: [Formula.TeamAvgAttackPercent] },
      damage: 2000,
    },
    {
      rule: "the camp's whole attack passes shields",
      B: { SHIELD: 9000 },
      effect: { param1: [Formula.TeamAttackPercentIgnoreShield] },
      damage: 4000,
    },
    { rule: "a shield takes what it can", B: { SHIELD: 700 }, damage: 300 },
    {
      rule: "the caster's shield as attack",
      A: { SHIELD: 450 },
      effect: { param1: [Formula.ShieldPercent] },
      damage: 450,
    },
  ])("$rule", ({ A, B, effect, normal, type, damage }) => {
    // Only id 1 answers with a table; the cast to never lets the shortened table pass the type
    // check.
    const ring = new Ring({
      getCampRestrainConfig: (id) => (id === 1 ? (restraint as never) : undefined),
    });
    const caster = ring.blue(A);
    // The second attacker exists for the camp formulas: 1000 and 3000 give a mean of 2000 and a
    // sum of 4000.
    ring.blue({ ATK: 3000 });
    const target = ring.red(B, { type });
    // The case's effect is spread last, so it may replace the base point of 100 %, as the share of
    // max HP does with 2000.
    ring.cast(
      caster,
      normal
        ? ring.attack
        : ring.skill([{ basePoint: [10000], ...effect }], { costType: SkillCostType.Rage }),
    );
    expect(lostHP(target)).toBe(damage);
  });

  test("only a free target dodges or blocks, and only normal attacks", () => {
    // Answers the HP lost to one hit, with the target frozen if held is set and by a normal attack
    // or a skill.
    const lossOf = (B: Props, held: boolean, normal: boolean) => {
      const ring = new Ring();
      ring.combat.random.nextInt = () => 500; // every chance above 5 % comes off
      const target = ring.red(B);
      if (held) ring.give(target, ring.buff([state(StateType.Frozen)]));
      // A critical chance of 1 stays below the roll of 500, so the loss shows dodge and block
      // alone.
      ring.cast(ring.blue({ _CRIT: 1 }), normal ? ring.attack : [{ basePoint: [10000] }]);
      return lostHP(target);
    };
    // A dodge costs nothing. Without one the block comes off and leaves 600 of 1000.
    expect([lossOf({ _DODGE: 600 }, false, true), lossOf({}, false, true)]).toEqual([0, 600]);
    // The same dodge chance is useless to a frozen target and against a skill, and neither hit is
    // blocked.
    expect([lossOf({ _DODGE: 600 }, true, true), lossOf({ _DODGE: 600 }, false, false)]).toEqual([
      1000, 1000,
    ]);
  });

  test("suppression weakens only the camp that it is set for", () => {
    const ring = new Ring();
    const [blue, red] = [ring.blue(), ring.red()];
    // Only Blue is held to 0.7, so its hit does 700 while Red's keeps the full 1000.
    setPowerSupOn(ring.combat, Camps.Blue, 0.7);
    ring.cast(blue, ring.attack);
    ring.cast(red, ring.attack);
    expect([lostHP(red), lostHP(blue)]).toEqual([700, 1000]);
  });
});

test("the strength scales what was merged before again", () => {
  const ring = new Ring();
  const [blue, red] = [ring.blue(), ring.red()];
  // Made by hand and never run, because the strength must be set before anything is merged.
  const cast = createCast(
    ring.arena,
    ring.combat,
    CastType.Normal,
    blue,
    blue,
    blue,
    ring.instance(ring.attack),
  );
  cast.strength = 5000;
  const hit = new DamageResult().init(red, 100, DamageEffectFlags.None, 0);
  mergeDamage(cast, hit);
  // The first merge leaves 50 of 100. The second adds 100 to that and halves 150 to 75; scaling
  // each hit by itself would give 100.
  expect(mergeDamage(cast, hit).damage).toBe(75);
});

describe("targets", () => {
  // Gives nearly every foe one trait that an order can look for: place 2 has the highest attack, 3
  // the highest speed and lowest defence, 4 the most rage and the last attack, 5 half its HP, and
  // 6 the buff with tag 2. The caster stands in the second column, so place 2 is the nearest.
  function board() {
    const ring = new Ring();
    const caster = ring.blue({}, { pos: Positions.Pos2 });
    const foes = [{}, { ATK: 2000 }, { SPEED: 200 }, { RAGE: 60 }, {}, {}].map((props, at) =>
      ring.red({ DEF: at === 2 ? 1 : 9, ...props }),
    );
    foes[4].power.hp = 5000;
    ring.give(foes[5], ring.buff([], { tags: [2] }));
    ring.combat.lastCampAttacker[Camps.Red] = foes[3];
    // Places count from 1, and their order is the order in which the targets were chosen.
    const hitBy = (effect: Effect) =>
      ring.cast(caster, [fixedHit(1, effect)])?.castTargets.map(({ pos }) => pos + 1);
    return { ring, caster, foes, hitBy };
  }

  // A limit of 0 takes all that qualify. With place 6 ruled out by its buff, the farthest without
  // it is place 4; by HP share the full ones keep their board order, and the wounded place 5 comes
  // last.
  test.each<[Effect, number[]]>([
    [{ targetOrder: Order.DistMinToMax }, [2]],
    [{ targetOrder: Order.DistMaxToMin }, [6]],
    [{ targetOrder: Order.LeastHPShare }, [5]],
    [{ targetOrder: Order.GreatestHPShare, targetNumLimit: 0 }, [1, 2, 3, 4, 6, 5]],
    [{ targetOrder: Order.HighestATK }, [2]],
    [{ targetOrder: Order.LowestDEF }, [3]],
    [{ targetOrder: Order.MostRage }, [4]],
    [{ targetOrder: Order.HighestSpeed }, [3]],
    [{ targetOrder: Order.WithBuff, param4: [2] }, [6]],
    [{ targetOrder: Order.WithoutBuff, param4: [2], targetOrder2: Order.DistMaxToMin }, [4]],
    [{ targetOrder: Order.LastAttacker }, [4]],
    [{ targetOrder: Order.BackRow, targetOrder2: Order.LeastHPShare }, [5]],
    [
      { targetOrder: Order.FrontRow, multiTargetType: MultiTargetType.Row, targetNumLimit: 0 },
      [1, 2, 3],
    ],
    [
      {
        targetOrder: Order.DistMinToMax,
        multiTargetType: MultiTargetType.Column,
        targetNumLimit: 0,
      },
      [2, 5],
    ],
    [
      {
        targetOrder: Order.DistMinToMax,
        multiTargetType: MultiTargetType.Range,
        range: 1,
        targetNumLimit: 0,
      },
      [2, 1, 5],
    ],
    [{ skillType: Kind.Splash, targetOrder: Order.DistMinToMax, param3: 2 }, [2, 1, 5]],
  ])("%j hits the places %j", (effect, places) => {
    // The limit of 1 comes first in the spread, so a row of the table can replace it.
    expect(board().hitBy({ targetNumLimit: 1, ...effect })).toEqual(places);
  });

  test("a taunt comes before a mark, a mark before drawing attacks, and chance before all", () => {
    // Place 4 draws attacks, 5 bears the caster's mark and 6 has taunted the caster. The fourth
    // target then follows the ordinary order and is place 1.
    const { ring, caster, foes, hitBy } = board();
    ring.give(foes[3], ring.buff([state(StateType.AttackMeFirst)]));
    ring.give(foes[4], ring.buff([], { tags: [9] }), caster);
    ring.give(caster, ring.buff([state(StateType.Taunt)]), foes[5]);
    expect(hitBy({ targetNumLimit: 4 })).toEqual([6, 5, 4, 1]);
    // With the random source fixed the shuffled order is repeatable, and the taunting place 6 no
    // longer leads.
    ring.combat.random.nextInt = () => 0;
    expect(hitBy({ targetOrder2: Order.Random })).toEqual([5, 4, 1, 2, 3, 6]);
  });

  test("a soul takes energy effects from either camp, and nothing else from its foes", () => {
    const ring = new Ring();
    const caster = ring.blue();
    // The energy settings give the Red camp a soul with 3 energy to begin with.
    ring.red({ _ENERGY_INIT: 3, _ENERGY_MAX: 6 }, { bigSkills: [] });
    const [soul] = ring.combat.souls[Camps.Red];
    const toSoul = { skillType: Kind.Recover, target: Target.TargetSoul };
    ring.cast(caster, [
      { ...toSoul, param1: [HealFormulaType.FixedEnergy], basePoint: [-2] },
      { ...toSoul, param1: [HealFormulaType.FixedRage], basePoint: [30] },
    ]);
    // The foe's effect takes 2 of the 3 energy and leaves 1, but its 30 rage are refused. A soul
    // counts as neither alive nor dead, so code must not take one for the opposite of the other.
    expect([soul.power.energy, soul.power.rage, isAlive(soul), isDead(soul)]).toEqual([
      1,
      0,
      false,
      false,
    ]);
  });

  test("a skill that finds nobody, or has only disabled rows, is not cast and not paid", () => {
    const ring = new Ring();
    const caster = ring.blue({ RAGE: 100 });
    ring.red();
    const price = { costType: SkillCostType.Rage, costNum: 100 };
    // Nobody in the camp has fallen, so this row finds no target.
    ring.cast(caster, ring.skill([{ skillType: Kind.Recover, target: Target.CasterDead }], price));
    ring.cast(caster, ring.skill([fixedHit(1, { disable: true })], price));
    // The full 100 rage and the empty list of actions show that neither attempt was paid or
    // recorded.
    expect([caster.power.rage, ring.combat.actions]).toEqual([100, []]);
  });
});

// The plain hit does 1000 and the usual change of 5000 makes it 1500. Three layers add 15000 and
// give 2500; 40 % lost HP of the target adds 2000 and gives 1200; 80 % of the caster adds 4000 and
// gives 1400; two kin add 10000 and give 2000. The HP limit is strict: at 60 % HP, 6001 applies
// and 6000 does not.
test.each<[string, Effect, number]>([
  ["always", { param1: [ModFilter.Damage] }, 1500],
  ["not what is meant for heals", { param1: [ModFilter.Recover] }, 1000],
  ["by the skill's tag", { param1: [ModFilter.SkillTag], param4: [3] }, 1500],
  [
    "by the layers of a buff",
    { param1: [ModFilter.TargetBuff], param4: [1], param3: ModMultiplier.TargetLayers },
    2500,
  ],
  ["not without the buff", { param1: [ModFilter.TargetBuff], param4: [2] }, 1000],
  ["by the target's element", { param1: [ModFilter.TargetElement], param4: [2, 3] }, 1500],
  [
    "by the target's lost HP",
    { param1: [ModFilter.TargetHPBelow], param4: [6001], param3: ModMultiplier.TargetLostHP },
    1200,
  ],
  ["not at exactly the share", { param1: [ModFilter.TargetHPBelow], param4: [6000] }, 1000],
  [
    "by the caster's lost HP",
    { param1: [ModFilter.CasterHPBelow], param4: [5000], param3: ModMultiplier.CasterLostHP },
    1400,
  ],
  [
    "by the caster's kin",
    { param1: [ModFilter.CasterElement], param4: [1], param3: ModMultiplier.CasterKin },
    2000,
  ],
  [
    "the base point",
    { param1: [ModFilter.Damage], param2: ModKind.BasePoint, basePoint: [-2500] },
    750,
  ],
  [
    "the chance of a critical hit",
    { param1: [ModFilter.Damage], param2: ModKind.CritRate, basePoint: [9000] },
    1500,
  ],
])("a modifier row changes a hit: %s", (_rule, modifier, damage) => {
  const ring = new Ring();
  const caster = ring.blue({}, { type: 1 });
  // This mate of the same type makes the count of kin two, the caster included.
  ring.blue({}, { type: 1 });
  const target = ring.red({}, { type: 2 });
  caster.power.hp = 2000;
  target.power.hp = 6000;
  // Three layers of a buff with tag 1, for the cases that look for a buff or count its layers.
  ring.give(target, ring.buff([], { tags: [1], stackMax: 5 }), caster, 3);
  // Aimed at the targets of the first effect, the modifier needs none of its own.
  const change = {
    skillType: Kind.ChangeBasePoint,
    target: Target.FirstEffectTargets,
    basePoint: [5000],
    ...modifier,
  };
  // The modifier stands after the hit and still changes it, since every row is searched for
  // modifiers before a target is hit.
  ring.cast(caster, ring.skill([{ basePoint: [10000] }, change], { tags: [3] }));
  // Counted from the 6000 set above, not from the full HP.
  expect(6000 - target.power.hp).toBe(damage);
});

// A base point of 1000 is a tenth, or 1000 HP for the fixed formula: a tenth of the attack is 100,
// of the mate's 20000 HP it is 2000, and of the caster's own 10000 it is 1000.
test.each([
  [HealFormulaType.AttackPercent, 100],
  [HealFormulaType.TargetHPMaxPercent, 2000],
  [HealFormulaType.Fixed, 1000],
  [HealFormulaType.DamageDealtPercent, 45], // 300 less the shield, and half of 300 again by the second row
  [HealFormulaType.CasterHPMaxPercent, 1000],
])("the heal formula %d raises a fallen mate with %d", (formula, hp) => {
  const ring = new Ring();
  const [caster, mate] = [ring.blue(), ring.blue({ HP: 20000 })];
  ring.red({ SHIELD: 150 });
  // Set directly, so nothing that belongs to a fall has run. Starting from 0, the mate's HP
  // afterwards equal the heal.
  mate.power.hp = 0;
  // The hit of 400 loses 150 to the shield and leaves 250, the second row adds half of 400, and a
  // tenth of these 450 is 45.
  ring.cast(caster, [
    fixedHit(400),
    { param1: [Formula.Effect0Percent], basePoint: [5000] },
    { skillType: Kind.Recover, target: Target.CasterDead, param1: [formula], basePoint: [1000] },
  ]);
  expect(mate.power.hp).toBe(hp);
});

test("a hit back and a combo follow at seven tenths, and provoke nothing more", () => {
  const ring = new Ring();
  ring.combat.random.nextInt = () => 5505; // only chances above 55 % come off
  const [blue, red] = [
    ring.blue({ _COMBO: 9000, _HITBACK: 9000, _SUCK: 1000 }),
    ring.red({ _HITBACK: 9000 }),
  ];
  // Chances of 9000 are capped at 6000, which still lies above the roll, so the hit back and the
  // combo both come.
  ring.cast(blue, ring.attack);
  const casts = castsOf([{ actions: ring.combat.actions ?? [] }]);
  expect(casts.map(({ castType }) => castType)).toEqual([
    CastType.Normal,
    CastType.HitBack,
    CastType.Combo,
  ]);
  // Red loses 1000 and then 700 by the combo. Blue is at full HP during its first hit and cannot
  // gain from it, loses 700 to the hit back, and wins back a tenth of the combo's 700.
  expect([lostHP(red), lostHP(blue)]).toEqual([1700, 700 - 70]);
});

describe("summons", () => {
  // Wolves with half the master's HP and a life of 2. The last argument limits how many may stand
  // at once, and 0 sets no limit.
  const summon = (count: number, most = 0): Effect[] => [
    {
      skillType: Kind.Summon,
      target: Target.Caster,
      basePoint: [5000],
      param2: 2,
      param3: most,
      param4: Array(count).fill(WOLF),
    },
  ];

  test("fill the nearest row, the summoner's column first, and get the auras in force", () => {
    const ring = new Ring();
    // The master is the second of three, so the front row is full and his column continues at
    // place 5. When 4 to 6 are taken, the next row begins in his column again, at 8.
    const [, master] = [ring.blue(), ring.blue(), ring.blue()];
    // Given before the cast, so the wolves must receive an aura that was there before them.
    ring.give(
      master,
      ring.buff([
        {
          buffType: BuffEffectType.Stat,
          auraType: 1,
          param1: [1],
          param4: ["DEF"],
          basePoint: [80],
        },
      ]),
    );
    ring.cast(master, summon(4));
    expect(master.summons.map(({ unit }) => unit.pos + 1)).toEqual([5, 6, 4, 8]);
    const { stats } = master.summons[0].unit;
    expect([stats.get(StatType.HP), stats.get(StatType.DEF)]).toEqual([5000, 40 + 80]);
    expect(master.summons[0].unit.statistic.summoner).toBe(master.id);
  });

  test("of life 2 die on the third update, unless a cast beyond the limit renews them", () => {
    const ring = new Ring();
    const master = ring.blue();
    ring.cast(master, summon(2, 2));
    updateSummons(ring.combat);
    updateSummons(ring.combat);
    // Two wolves already stand at the limit of 2, so this cast renews the first instead of adding
    // a third.
    ring.cast(master, summon(1, 2));
    const [renewed, old] = master.summons.map(({ unit }) => unit);
    // Wounded on purpose, so that the recorded loss can be told from the HP that were left.
    old.power.hp = 1000;
    updateSummons(ring.combat);
    expect([isAlive(renewed), isAlive(old)]).toEqual([true, false]);
    // The end takes the full 5000 from the remaining 1000, which is -4000 before clamping and is
    // recorded as a kill without floating text.
    expect(ring.combat.actions?.at(-1)?.effects).toMatchObject([
      { hp: 0, unclampedHP: -4000, flags: DamageEffectFlags.Kill | DamageEffectFlags.NoFloatText },
    ]);
  });

  test("fall with their master, even when banished", () => {
    const ring = new Ring();
    const [master, foe] = [ring.blue(), ring.red()];
    ring.cast(master, summon(2));
    const wolves = master.summons.map(({ unit }) => unit);
    // One wolf is banished when the master falls, so a search of the board alone would miss it.
    ring.give(wolves[1], ring.buff([{ buffType: BuffEffectType.Sheep }], { buffTime: 1 }), foe);
    ring.cast(foe, [fixedHit(99999, { targetNumLimit: 1 })]);
    // Both wolves have no HP, and the master's list is emptied as well.
    expect([wolves.map(({ power }) => power.hp), master.summons]).toEqual([[0, 0], []]);
  });
});
