/*
 * Plays small fights to pin down how buffs stack, age, fire, hold, shield, share damage and get
 * stripped. A test registers partial rows on a Ring, gives the resulting buffs to units, lets
 * blows, casts or whole rounds happen, and then reads HP, shields, events or the buffs that are
 * left. Where only ageing matters, updateBuffs is called directly, one call for each round that
 * passes. Each test builds its own ring, but within a test the steps add up: lost HP, cooldowns
 * and buffs carry over from one assertion to the next.
 */
import { describe, expect, test } from "vitest";
import { ENERGY } from "../../samples/fighters";
import {
  CombatEvent,
  CombatEventType,
  findCombatEventSourceUnits,
  fireCombatEvent,
} from "../events";
import { castsOf, fixedHit, lostHP, Ring, state } from "../fixture";
import {
  BuffAuraType,
  type BuffEffectRow,
  BuffEffectType as Kind,
  type BuffRow,
  BuffTriggerType as Trigger,
  CombatEventSourceType as Source,
  DamageEffectFlags,
  DamageOrHealCalcType as Calc,
  HealFormulaType,
  isAlive,
  isDead,
  removeBuffLayer,
  SkillEffectType,
  SkillTargetType as Target,
  SkillType,
  StateType,
  StatType,
  TARoundBegin,
  TurnEffectType,
  type Unit,
} from "../index";
import { beginAction } from "../recording";
import { updateBuffs } from "./ageing";
import { BuffRecipient } from "./recipients";

type Effect = Partial<BuffEffectRow>;

/**
 * Calc.Fixed makes the amount independent of attack and maximum HP, so the expected losses can be
 * read straight off the rows. The spread comes last, so `more` can add a recipient or a period and
 * can also override the defaults.
 */
const fixed = (buffType: Kind, amount: number, more: Effect = {}): Effect => ({
  buffType,
  param1: [Calc.Fixed],
  basePoint: [amount],
  ...more,
});
/**
 * param4 names the stat and the base point is added for each layer: three layers of 10 turn an ATK
 * of 1000 into 1030.
 */
const flatStat = (name: string, amount: number, more: Effect = {}): Effect => ({
  buffType: Kind.Stat,
  param1: [1],
  param4: [name],
  basePoint: [amount],
  ...more,
});

function duel() {
  const ring = new Ring();
  return { ring, blue: ring.blue(), red: ring.red() };
}

// The three gifts go 2, then 5 cut down to the cap of 3, then 1 that changes nothing and so stays
// silent. Removal goes from 3 to 1 and from 1 to 0, where asking for two layers takes only the one
// left. Hence the events 2, 3, 1, 0.
test("layers stack up to the cap, a full stack raises no event, and stats are taken back exactly", () => {
  const { ring, blue } = duel();
  const layers: number[] = [];
  // The comma expression records the layer and answers false; a listener that answers true would
  // be dropped after its first event.
  blue.listeners.push((_combat, _unit, e) => (layers.push(e.curLayer), false));
  const id = ring.buff([flatStat("ATK", 10)], { stackMax: 3 });
  const [buff] = [2, 5, 1].map((more) => ring.give(blue, id, blue, more));
  expect(blue.stats.get(StatType.ATK)).toBe(1030);
  expect([2, 2].map((less) => buff && removeBuffLayer(ring.combat, blue, buff, less))).toEqual([
    1, 0,
  ]);
  expect([layers, blue.stats.get(StatType.ATK)]).toEqual([[2, 3, 1, 0], 1000]);
  // A stackMax of 0 does not mean unlimited: 99 layers are cut to ten.
  expect(ring.give(blue, ring.buff([], { stackMax: 0 }), blue, 99)?.stackNum).toBe(10);
});

test.each([
  { ignStackCal: false, losses: [0, 150, 150, 300, 307] },
  { ignStackCal: true, losses: [0, 50, 50, 100, 107] },
])(
  "a poison of period 2 fires on every second update, a parting blow as time ends: $losses",
  ({ ignStackCal, losses }) => {
    // One layer deals 5000 * 100 / 10000 = 50, three layers 150, unless ignStackCal leaves the
    // layers out. The period counter fills on updates 2 and 4. On update 5 it stands at 1 again,
    // so the poison ends without a third tick.
    const ring = new Ring();
    const [blue, red] = [ring.blue({ ATK: 5000 }), ring.red()];
    ring.give(
      red,
      ring.buff([{ buffType: Kind.Damage, period: 2, basePoint: [100] }], {
        stackMax: 3,
        buffTime: 5,
        ignStackCal,
      }),
      blue,
      3,
    );
    // This one has no period. updateBuffs runs the OnDel effects just before it removes a buff
    // whose time is up, which adds the final 7 on update 5.
    ring.give(red, ring.buff([fixed(Kind.Damage, 7, { param5: 1 })], { buffTime: 5 }), blue);
    expect(losses.map(() => (updateBuffs(ring.combat, red), lostHP(red)))).toEqual(losses);
    expect(red.buff.buffs).toEqual([]);
  },
);

describe("triggers", () => {
  type Scene = ReturnType<typeof duel>;
  const recover = (formula: HealFormulaType, amount: number) => (s: Scene) =>
    s.ring.cast(s.blue, [
      {
        skillType: SkillEffectType.Recover,
        target: Target.Caster,
        param1: [formula],
        basePoint: [amount],
      },
    ]);
  const attack = (s: Scene) => s.ring.cast(s.blue, s.ring.attack);
  const suffer = (damage: number) => (s: Scene) =>
    s.ring.cast(s.red, [fixedHit(damage, { targetNumLimit: 1 })]);
  // The damage is far beyond the 10000 HP of a fighter, so the blow is fatal whatever was lost
  // before.
  const kill = (s: Scene) => s.ring.cast(s.blue, [fixedHit(99999)]);
  const passive = (s: Scene) => s.ring.cast(s.blue, s.ring.skill([fixedHit(1)], { isPassive: 1 }));
  const stun = (by: "blue" | "red") => (s: Scene) =>
    s.ring.cast(s[by], [
      { skillType: SkillEffectType.AddBuffs, param4: [s.ring.buff([state(StateType.Dizzy)])] },
    ]);
  // The protector is the caster of the buff and the covered unit bears it. The blow has to land on
  // the covered unit for anything to fire, so the target order changes with the roles: it must
  // pick the mate when blue protects, and blue when the mate does.
  const cover = (isProtector: boolean) => (s: Scene) => {
    const mate = s.ring.blue({ ATK: 2000 });
    const [protector, covered] = isProtector ? [s.blue, mate] : [mate, s.blue];
    s.ring.give(covered, s.ring.buff([{ buffType: Kind.Protect }]), protector);
    s.ring.cast(s.red, [fixedHit(1, { targetNumLimit: 1, targetOrder: isProtector ? 6 : 0 })]);
  };
  // Sets the HP directly, without damage or healing, so that the act starts right beside a
  // threshold.
  const at = (hp: number, act: (s: Scene) => unknown) => (s: Scene) => (
    (s.blue.power.hp = hp),
    act(s)
  );
  const twice = (act: (s: Scene) => unknown) => (s: Scene) => (act(s), act(s));

  // Each case holds the trigger fields, the act and the number of firings expected. For
  // HPReachRange a negative param1 watches HP falling and a positive one HP rising, in
  // ten-thousandths of the maximum. From 3001, losing 1 reaches 3000 and fires; from 3000, a
  // further loss does not, since the range was already reached. From 4999, two heals of 1 fire
  // once, at 5000 and not at 5001. With triggerCD 1 the second attack finds the buff still cooling
  // down, as updateBuffs is what counts it down.
  test.each<[Partial<BuffRow>, (s: Scene) => unknown, number]>([
    [{ triggerType: Trigger.Cast, triggerSubType: SkillType.NormalAttack }, twice(attack), 2],
    [{ triggerType: Trigger.Cast, triggerSubType: SkillType.Active }, attack, 0],
    [{ triggerType: Trigger.Cast, triggerCD: 1 }, twice(attack), 1],
    [{ triggerType: Trigger.Cast }, passive, 0],
    [{ triggerType: Trigger.Cast, triggerChance: [9000] }, attack, 0],
    [{ triggerType: Trigger.Cast, triggerSkillTag: [1] }, attack, 0],
    [{ triggerType: Trigger.Cast, triggerSkillID: [1001] }, (s) => (attack(s), kill(s)), 1],
    [{ triggerType: Trigger.Cast, eventSource: Source.TargetCamp }, suffer(1), 1],
    [{ triggerType: Trigger.Hit }, attack, 1],
    [{ triggerType: Trigger.BeHit }, suffer(1), 1],
    [{ triggerType: Trigger.Damage }, attack, 1],
    [{ triggerType: Trigger.Damage, triggerSubType: DamageEffectFlags.Critical }, attack, 0],
    [{ triggerType: Trigger.BeDamage }, suffer(1), 1],
    [{ triggerType: Trigger.Heal }, recover(HealFormulaType.Fixed, 5), 1],
    [{ triggerType: Trigger.BeHeal }, recover(HealFormulaType.Fixed, 5), 1],
    [{ triggerType: Trigger.Control, triggerSubType: StateType.Dizzy }, stun("blue"), 1],
    [{ triggerType: Trigger.BeControl }, stun("red"), 1],
    [{ triggerType: Trigger.BeControl, triggerSubType: StateType.Frozen }, stun("red"), 0],
    [{ triggerType: Trigger.Kill }, (s) => (attack(s), kill(s)), 1],
    [{ triggerType: Trigger.Kill, param1: 1, param4: [2] }, kill, 0],
    [{ triggerType: Trigger.BeKill }, suffer(99999), 1],
    [{ triggerType: Trigger.HPReachRange, param1: -3000 }, at(3001, suffer(1)), 1],
    [{ triggerType: Trigger.HPReachRange, param1: -3000 }, at(3000, suffer(1000)), 0],
    [
      { triggerType: Trigger.HPReachRange, param1: 5000 },
      at(4999, twice(recover(HealFormulaType.Fixed, 1))),
      1,
    ],
    [
      { triggerType: Trigger.RageEnergyChanged, param1: 2, param2: 1 },
      recover(HealFormulaType.FixedRage, 5),
      1,
    ],
    [
      { triggerType: Trigger.RageEnergyChanged, param1: 1, param2: 1 },
      recover(HealFormulaType.FixedRage, 5),
      0,
    ],
    [
      { triggerType: Trigger.RageEnergyChanged, param1: 2, param2: 1 },
      recover(HealFormulaType.FixedEnergy, 1),
      0,
    ],
    [
      { triggerType: Trigger.LayerChanged, param1: 2, param4: [4] },
      (s) => s.ring.give(s.blue, s.ring.buff([], { tags: [4], stackMax: 2 }), s.red, 2),
      1,
    ],
    [{ triggerType: Trigger.Protected }, cover(true), 1],
    [{ triggerType: Trigger.BeProtected }, cover(false), 1],
    [{ triggerType: Trigger.TurnBegin }, (s) => s.ring.playThrough(2), 2],
    [{ triggerType: Trigger.TurnEnd }, (s) => s.ring.playThrough(2), 2],
  ])("%j, case %#", (row, act, times) => {
    const ring = new Ring();
    // The tally is kept on the soul, so it leaves alone blue's own rage and energy, which some of
    // the cases watch.
    const scene = {
      ring,
      blue: ring.blue({ _ENERGY_MAX: 99 }, { bigSkills: [] }),
      red: ring.red(),
    };
    // Each firing leaves one energy on the soul.
    ring.give(
      scene.blue,
      ring.buff(
        [{ buffType: Kind.RageEnergy, param1: [2], param2: BuffRecipient.MySoul, basePoint: [1] }],
        row,
      ),
    );
    act(scene);
    expect(ring.combat.souls[0][0].power.energy).toBe(times);
  });

  // Blue's hit costs red 1. Red's thorns answer with 10, and blue's thorns answer that with 10
  // more, making 11. Red's thorns are still firing at that point and do not answer again, which
  // ends the chain.
  test("two buffs that answer each other's damage come to an end", () => {
    const { ring, blue, red } = duel();
    const thorns = ring.buff([fixed(Kind.Damage, 10, { param2: BuffRecipient.OtherSide })], {
      triggerType: Trigger.BeDamage,
    });
    ring.give(blue, thorns);
    ring.give(red, thorns);
    ring.cast(blue, [fixedHit(1)]);
    expect([lostHP(blue), lostHP(red)]).toEqual([10, 11]);
  });

  // Blue's own attack deals 1000 and the free cast 5. The free cast is a cast too, but
  // buffCastSkill turns it down as a source because it is derived and the buff has no cooldown
  // running.
  test("a free cast leads to no further one", () => {
    const { ring, blue, red } = duel();
    ring.give(
      blue,
      ring.buff([{ buffType: Kind.CastSkill, param1: [ring.skill([fixedHit(5)])] }], {
        triggerType: Trigger.Cast,
      }),
    );
    ring.turn();
    expect(lostHP(red)).toBe(1005);
  });

  // Red stands at 9000 after the attack and at 4000 after the free cast, so the 6000 line is
  // crossed while a derived cast is running. The running cooldown of 99 is what lets buffCastSkill
  // queue the answer all the same, and also what keeps it from coming twice.
  test("a phase that is reached during a free cast still comes, once", () => {
    const { ring, blue, red } = duel();
    const casts = (damage: number) => [
      { buffType: Kind.CastSkill, param1: [ring.skill([fixedHit(damage)])] },
    ];
    ring.give(blue, ring.buff(casts(5000), { triggerType: Trigger.Cast }));
    ring.give(
      red,
      ring.buff(casts(7), { triggerType: Trigger.HPReachRange, param1: -6000, triggerCD: 99 }),
    );
    ring.turn();
    expect([lostHP(red), lostHP(blue)]).toEqual([6000, 7]);
  });

  test.each([
    ["held", state(StateType.Dizzy)],
    ["banished", { buffType: Kind.Sheep }],
  ])("a phase that is reached by one who is %s comes when he is free", (_, holds) => {
    const { ring, blue, red } = duel();
    // A second red is needed, because the last one standing cannot be banished.
    ring.red();
    const phase = ring.skill([fixedHit(7)]);
    const half = { triggerType: Trigger.HPReachRange, param1: -6000, triggerCD: 99 };
    ring.give(red, ring.buff([{ buffType: Kind.CastSkill, param1: [phase] }], half));
    // The order matters: this blow brings red to 5000 and queues the phase while he is still free,
    // and only then is he held for two rounds. The cast waits because its cooldown of 99 covers
    // the whole fight; it comes in round 3 and is not repeated in round 4.
    ring.cast(blue, [fixedHit(5000)]);
    ring.give(red, ring.buff([holds], { buffTime: 2 }), blue);
    const calls = [1, 2, 3, 4].map(
      (round) => castsOf(ring.playThrough(round)).filter(({ skill }) => skill === phase).length,
    );
    expect(calls).toEqual([0, 0, 1, 0]);
  });

  // Both heals hear the fatal blow, but buffHeal raises the fallen only for a BeKill trigger, so
  // HP ends at 500 and not at 900 or 1400. At the second blow that buff is still cooling down:
  // blue stays dead, and just the dieingKeep buff is left.
  test("only a buff that waits for the death raises; the risen keeps his buffs, the fallen only lasting ones", () => {
    const { ring, blue, red } = duel();
    const kept = ring.give(blue, ring.buff([], { dieingKeep: true }));
    ring.give(blue, ring.buff([fixed(Kind.Heal, 900)], { triggerType: Trigger.BeDamage }));
    ring.give(
      blue,
      ring.buff([fixed(Kind.Heal, 500)], { triggerType: Trigger.BeKill, triggerCD: 99 }),
    );
    ring.cast(red, [fixedHit(99999)]);
    expect([blue.power.hp, blue.buff.buffs.length]).toEqual([500, 3]);
    ring.cast(red, [fixedHit(99999)]);
    expect([isDead(blue), blue.buff.buffs]).toEqual([true, [kept]]);
  });

  test("a finished listener is dropped without the next being passed over, also in a nested event", () => {
    const { ring, blue } = duel();
    const calls: string[] = [];
    const fire = () =>
      fireCombatEvent(ring.combat, blue, new CombatEvent(CombatEventType.Cast, blue, undefined));
    // push returns the new length, so the second listener fires the nested event only when its
    // call is the second one recorded. The nested round then runs "nests" and "last" to the end
    // before the outer one reaches its own "last". "once" is not heard again, although it finished
    // while the outer event was still going on.
    blue.listeners.push(
      () => (calls.push("once"), true),
      () => (calls.push("nests") === 2 && fire(), false),
      () => (calls.push("last"), false),
    );
    fire();
    expect([calls, blue.listeners.length]).toEqual([["once", "nests", "nests", "last", "last"], 2]);
  });
});

describe("who is meant", () => {
  function camps() {
    const ring = new Ring();
    const hero = { bigSkills: [] };
    // The order of the properties counts. The souls can be read only after their heroes have been
    // created, and named() lists names in this order, which the expected strings follow. The
    // fourth blue, `fire`, stands behind `owner` in the same column, while the first three fill
    // the front row.
    const units = {
      owner: ring.blue({}, { type: 1 }),
      hero: ring.blue(ENERGY, hero),
      ice: ring.blue({}, { type: 2 }),
      fire: ring.blue({}, { type: 1 }),
      foe: ring.red({}, { type: 1 }),
      foeHero: ring.red(ENERGY, hero),
      soul: ring.combat.souls[0][0],
      foeSoul: ring.combat.souls[1][0],
    };
    const named = (test: (unit: Unit) => boolean) =>
      Object.entries(units)
        .flatMap(([name, unit]) => (test(unit) ? name : []))
        .join(" ");
    return { ring, ...units, named };
  }

  test.each([
    [Source.MyHero, "hero"],
    [Source.MyCamp, "owner hero ice fire"],
    [Source.TargetHero, "foeHero"],
    [Source.MyTeamates, "hero ice fire"],
    [Source.MyCampExceptHero, "owner ice fire"],
    [Source.My_Huo, "owner fire"],
    [Source.My_Soul, "soul"],
    [Source.Target_Soul, "foeSoul"],
  ])("by the event source %d: %s", (source, names) => {
    const { ring, owner, named } = camps();
    expect(
      named((unit) => findCombatEventSourceUnits(ring.combat, owner, source).includes(unit)),
    ).toBe(names);
  });

  test.each([
    [BuffAuraType.TargetCamp, "foe foeHero foeSoul"],
    [BuffAuraType.MyElement, "owner fire"],
    [BuffAuraType.MyRow, "owner hero ice soul"],
    [BuffAuraType.MyColumn, "owner fire"],
    [BuffAuraType.My_Bing, "ice"],
  ])("by the aura %d: %s", (auraType, names) => {
    const { ring, owner, named } = camps();
    // The aura lifts maximum HP from 10000 to 10500, so the exact value marks whom it reaches, and
    // reaches once. A soul shares its hero's place and therefore counts for the row.
    ring.give(owner, ring.buff([flatStat("HP", 500, { auraType })]));
    expect(named(({ power }) => power.hpMax === 10500)).toBe(names);
  });
});

// A refused buff shows as undefined from give. The immunity works by tag: its param4 matches the
// tag 1 that the harm carries. In the last case the guard does nothing; being red's only unit is
// what protects him.
describe("states", () => {
  test.each<[string, Effect, Effect]>([
    ["a hard unit is not silenced", state(StateType.Hard), state(StateType.Silence)],
    [
      "an immune unit is not poisoned",
      { buffType: Kind.Immune, param4: [1] },
      fixed(Kind.Damage, 1),
    ],
    ["the last one standing is not banished", {}, { buffType: Kind.Sheep }],
  ])("%s", (_rule, guard, harm) => {
    const { ring, blue, red } = duel();
    ring.give(red, ring.buff([guard], { isPositive: true }));
    expect(ring.give(red, ring.buff([harm], { tags: [1] }), blue)).toBeUndefined();
  });

  // Early acts in round 1 before the stun lands, so it costs him round 2. Late is stunned before
  // his turn and loses round 1 itself, acts in round 2 and pays for the next stun in round 3.
  // Red's repeated stuns do not take early's turn again in round 3.
  test("a stun always takes exactly one turn, and nobody is held twice in a row", () => {
    const ring = new Ring();
    const stun = ring.buff([state(StateType.Dizzy)], { buffTime: 1 });
    const skill = ring.skill([{ skillType: SkillEffectType.AddBuffs, param4: [stun] }]);
    const early = ring.blue();
    const late = ring.blue();
    ring.red({}, { skills: [{ id: skill, lv: 1 }] });
    const actors = (round: number) =>
      castsOf(ring.playThrough(round))
        .map(({ uid }) => uid)
        .filter((uid) => uid === early.id || uid === late.id);
    ring.combat.random.nextInt = () => 0; // Blue keeps the first hand
    expect([1, 2, 3].map(actors)).toEqual([[early.id], [late.id], [early.id]]);
  });

  test("the banished are out of reach, and their other buffs wait", () => {
    const { ring, blue, red } = duel();
    ring.red();
    const poison = ring.give(
      red,
      ring.buff([fixed(Kind.Damage, 5, { period: 1 })], { buffTime: 1 }),
      blue,
    );
    ring.give(red, ring.buff([{ buffType: Kind.Sheep }], { buffTime: 1 }), blue);
    ring.cast(blue, [fixedHit(100)]);
    // A banished unit counts as dead for targeting although its HP is untouched, so both
    // predicates have to be checked.
    expect([isDead(red), isAlive(red)]).toEqual([true, false]);
    // Clearing the list makes the round-begin action the first one, and it must be open before
    // updateBuffs so that the recorded effects land in it.
    ring.combat.actions = [];
    beginAction(ring.combat, new TARoundBegin());
    updateBuffs(ring.combat, red);
    // The poison would have dealt 5 and run out on this very update. The banishment takes the
    // update for itself and ends, leaving the poison with its full round.
    expect([isAlive(red), lostHP(red), red.buff.buffs]).toEqual([true, 0, [poison]]);
    // Its end moves by a round on the screen, too.
    expect(ring.combat.actions[0].effects).toContainEqual(
      expect.objectContaining({ type: TurnEffectType.BuffBegin, id: poison?.id, life: 0 }),
    );
  });

  test.each([
    [StateType.Invincible, 10000],
    [StateType._hack_you_cant_kill_me_, 1],
  ])("the state %d leaves %d HP of any blow", (type, hp) => {
    const { ring, blue, red } = duel();
    ring.give(red, ring.buff([state(type)]));
    ring.cast(blue, [fixedHit(99999)]);
    expect(red.power.hp).toBe(hp);
  });
});

// The pool holds 800, and 600 after the hit. When the 300 shield ends, the pool is cut to the 500
// still backed by the other buff, so only 100 goes. The next 600 uses up those 500 and costs 100
// HP, and the empty pool removes the remaining shield buff.
test("shields are one pool: an ending one takes only the surplus, and an empty pool ends them all", () => {
  const { ring, blue, red } = duel();
  ring.give(red, ring.buff([fixed(Kind.Shield, 300)], { buffTime: 1 }));
  ring.give(red, ring.buff([fixed(Kind.Shield, 500)]));
  ring.cast(blue, [fixedHit(200)]);
  updateBuffs(ring.combat, red);
  expect(red.power.shield).toBe(500);
  ring.cast(blue, [fixedHit(600)]);
  expect([lostHP(red), red.buff.buffs]).toEqual([100, []]);
});

// The odd point of 100 / 3 falls to the first member: 34, 33, 33. With the third gone, the other
// two take 50 each. The first buff given is the host's; once it is removed, red bears the full 100
// alone, and the second member loses the book although his own buff was not taken off.
test("shared damage is split to the point, and the book ends with its host only", () => {
  const { ring, blue, red } = duel();
  const members = [red, ring.red(), ring.red()];
  const id = ring.buff([{ buffType: Kind.ShareDamage }]);
  const [hosts, , lasts] = members.map((unit) => ring.give(unit, id));
  const blow = () => (ring.cast(blue, [fixedHit(100, { targetNumLimit: 1 })]), members.map(lostHP));
  expect(blow()).toEqual([34, 33, 33]);
  if (lasts) removeBuffLayer(ring.combat, members[2], lasts, 1);
  expect(blow()).toEqual([84, 83, 33]);
  if (hosts) removeBuffLayer(ring.combat, red, hosts, 1);
  expect([blow(), members[1].damageShareBook]).toEqual([[184, 83, 33], undefined]);
});

// The good strip takes the second row only, as the first lacks isDispel. The bad strip is limited
// to one buff of tag 2, so the earlier of the two goes. The StripBuffs buff then removes tag 4 as
// soon as it is given, and tag 1 matches none of them.
test("strips take bad buffs always, good ones only if they allow it, and no more than asked", () => {
  const { ring, blue, red } = duel();
  const rows = [
    { isPositive: true },
    { isPositive: true, isDispel: true },
    { tags: [1] },
    { tags: [2] },
    { tags: [2] },
    { tags: [4] },
  ];
  const buffs = rows.map((row) => ring.give(red, ring.buff([], row)));
  ring.cast(blue, [
    { skillType: SkillEffectType.StripGoodBuffs },
    { skillType: SkillEffectType.StripBadBuffs, param1: [1], param4: [2] },
  ]);
  ring.give(red, ring.buff([{ buffType: Kind.StripBuffs, param4: [4] }], { isPositive: true }));
  expect(buffs.map((buff) => buff?.removed)).toEqual([false, true, false, true, false, true]);
});
