/** For tests: a combat whose skills and buffs the test writes itself. */
import { addFighter, type Fighter, type Props } from "../samples/fighters";
import { createSkillInstance } from "./components/SkillInstance";
import * as L from "./index";

type Effect = Partial<L.SkillEffectRow>;
type BuffEffect = Partial<L.BuffEffectRow>;

const SKILL = {
  name: "",
  tags: [],
  costType: 0,
  costNum: 0,
  skillType: L.SkillType.Active,
  firstCD: 0,
  CD: 0,
  castOnCombatBegin: [],
};
/**
 * Effects aim at the other camp unless the test says otherwise. These defaults are spread into the
 * rows shallowly, so all rows share the same empty arrays, and a test must replace such an array,
 * not push to it.
 */
const EFFECT = {
  skillType: L.SkillEffectType.Damage,
  target: L.SkillTargetType.TargetCamp,
  targetNumLimit: 0,
  basePoint: [],
  param1: [],
  param2: 0,
  param3: 0,
  param4: [],
};
const BUFF = { name: "", tags: [], isPositive: false, stackMax: 1, buffTime: 0 };
const BUFF_EFFECT = { auraType: 0, basePoint: [], param1: [], param4: [] };
const PROPS: Props = { ATK: 1000, HP: 10000 };

export const WOLF = 1;

/** Every draw is this: no chance below 100 % comes off, and the spread is exactly 1. */
const DULL_DRAW = 499999;

/** Exactly so much damage to each target. */
export function fixedHit(damage: number, more: Effect = {}): Effect {
  // `more` comes last, so it can replace even the formula and the amount.
  return { param1: [L.DamageFormulaType.Fixed], basePoint: [damage], ...more };
}

export function state(type: L.StateType): BuffEffect {
  return { buffType: L.BuffEffectType.States, param1: [type] };
}

/**
 * Holds a combat whose tables are two maps. The config functions look into the maps when they are
 * called, so a skill or buff made in the middle of a test is found at once.
 */
export class Ring {
  readonly combat: L.Combat;
  readonly arena = new L.Arena();
  /** Hits the first foe with the plain attack. Every unit has it. */
  readonly attack: number;
  private readonly skills = new Map<number, [L.SkillRow, L.SkillEffectRow[]]>();
  private readonly buffs = new Map<number, [L.BuffRow, L.BuffEffectRow[]]>();
  /**
   * Counted up before use, so the first id is 1001. Ids must not fall below 1000, where entries
   * count as tags. Skills and buffs share the counter, so no id stands for both.
   */
  private lastID = 1000;

  constructor(overrides: Partial<L.CombatConfigSource> = {}) {
    this.combat = L.createCombat(new L.IDAllocator(), 1, {
      getRoundMax: () => 30,
      getEnergySysConfig: () => ({ initEnergy: 2, initMaxEnergy: 6, energyPerTurn: 1 }),
      getCampRestrainConfig: () => undefined,
      getCampRestraintShowConfig: () => undefined,
      getStdPropConfig: () => undefined,
      // Any id gives a monster. `this.attack` is still unset when this function is made, and is
      // read only when a monster is asked for.
      getMonsterConfig: (id) =>
        ({ id, natkSkillID: this.attack, skills: [], monsterType: 0 }) as never,
      getSkillConfig: (id) => this.skills.get(id)?.[0],
      getSkillEffectConfigs: (id) => this.skills.get(id)?.[1] ?? [],
      getBuffConfig: (id) => this.buffs.get(id)?.[0],
      // Appends to the caller's array and returns that same array, as the interface demands.
      getBuffEffectConfigs: (result, id) => (
        result.push(...(this.buffs.get(id)?.[1] ?? [])),
        result
      ),
      getStatDebugName: (name) => name,
      ...overrides,
    });
    // Replaces the method on this one instance, so the seed stands still and the number of draws
    // has no influence on a test.
    this.combat.random.nextInt = () => DULL_DRAW;
    // Records are written only where there is a list for them. With this one, casts made outside a
    // turn are recorded too.
    this.combat.actions = [];
    this.attack = this.skill([{ basePoint: [10000], targetNumLimit: 1 }], {
      skillType: L.SkillType.NormalAttack,
    });
  }

  /**
   * Fields left out come from SKILL and EFFECT. The id returned is what cast, instance and a
   * fighter's skill list take.
   */
  skill(effects: Effect[], row: Partial<L.SkillRow> = {}): number {
    const id = ++this.lastID;
    this.skills.set(id, [
      { ...SKILL, id, ...row } as L.SkillRow,
      effects.map((effect) => ({ ...EFFECT, ...effect }) as L.SkillEffectRow),
    ]);
    return id;
  }

  buff(effects: BuffEffect[], row: Partial<L.BuffRow> = {}): number {
    const id = ++this.lastID;
    this.buffs.set(id, [
      { ...BUFF, id, ...row } as L.BuffRow,
      effects.map((effect) => ({ ...BUFF_EFFECT, ...effect }) as L.BuffEffectRow),
    ]);
    return id;
  }

  blue(props: Props = {}, more: Partial<Fighter> = {}): L.Unit {
    return this.add(L.Camps.Blue, props, more);
  }

  red(props: Props = {}, more: Partial<Fighter> = {}): L.Unit {
    return this.add(L.Camps.Red, props, more);
  }

  /** A skill by its id, or one made of these effects. */
  cast(caster: L.Unit, skill: number | Effect[]) {
    // A list of effects is registered as a new skill at each call. To cast the same skill twice,
    // make it once and pass its id.
    const id = typeof skill === "number" ? skill : this.skill(skill);
    return L.castSkill(this.combat, caster, caster, caster, this.instance(id));
  }

  instance(id: number) {
    // A new instance for every cast, so nothing that an instance remembers carries over to the
    // next one.
    const skill = createSkillInstance(this.combat, { id, lv: 1 });
    if (!skill) throw new Error(`the test has made no skill ${id}`);
    return skill;
  }

  give(target: L.Unit, buffID: number, caster = target, layers = 1) {
    return L.addBuff(this.combat, target, buffID, { caster, layers });
  }

  turn(input = L.TurnInput.None): L.TurnRecord {
    // The ring does not clear its arena between turns, so a test can still read the records of
    // earlier ones.
    return L.nextTurn(this.arena, this.combat, input);
  }

  /** Plays to the end of that round. */
  playThrough(round: number): L.TurnRecord[] {
    return L.simulateToEndWithInputs(this.arena, this.combat, [], round);
  }

  private add(camp: L.Camps, props: Props, more: Partial<Fighter>): L.Unit {
    const skills = [{ id: this.attack, lv: 1 }];
    // `props` are laid over PROPS one by one, but whatever `more` holds replaces the whole field:
    // a fighter given its own `skills` loses the plain attack unless the list names it.
    return addFighter(this.combat, camp, { props: { ...PROPS, ...props }, skills, ...more });
  }
}

export function lostHP({ power }: L.Unit): number {
  return power.hpMax - power.hp;
}

/**
 * Finds only casts that are actions of their own. A cast made inside another action is recorded as
 * an effect of that action and does not show up here.
 */
export function castsOf(turns: readonly Pick<L.TurnRecord, "actions">[]): L.CastAction[] {
  return turns.flatMap(({ actions }) =>
    actions.filter((action) => action.type === L.TurnActionType.Cast),
  );
}
