/** The numbers of a fight in the scene. They are a show: nothing but the outcome leaves the client. */
import { chance } from "../../../../../../engine/core";
import { StatModType, StatType } from "../../../../../message/enums";
import { type AttrMap, VQMonsterAttributeTbl, VQMonsterTbl } from "../../../../tbl";
import { StatsComp } from "../../../combat/logic/components/StatsComp";

const BASIS = 10_000;
const CRIT = { chance: 1500, bonus: 5000 };
/** Armour never takes more of a blow than leaves this part of it. */
const LEAST_BLOW = 0.1;
/** Whoever has not won by then has lost. */
const MOST_ROUNDS = 30;
/** In a fight by fixed rounds a monster's answer takes about this part of the hero's health. */
const SCRATCH = 0.05;
/** The columns of `VQMonsterAttribute`, by `VQMonster.subType`. */
const RANKS = ["normal", "normal", "elite", "boss"] as const;

/** The hero's weapons, which are the same in every job. */
export const HERO_JOB = {
  initAttackSkill: 1001,
  initPistolSkill: 1002,
  initClawSkill: 1003,
  initSpellSkill: 1004,
};

export interface DamageInfo {
  damage: number;
  isCirt: boolean;
  totalHp: number;
  /** What the target has left, from 0 to 100. */
  hpPct: number;
}

export interface Round {
  byHero: boolean;
  info: DamageInfo;
}

export interface Fighter {
  atk: number;
  def: number;
  hp: number;
  hpMax: number;
}

/** `critV` and `critDMG` are in ten-thousandths. Any other blow is spread by `pct` either way. */
export function getDamage(
  critV: number,
  critDMG: number,
  damage: number,
  pct = 0.1,
): [isCrit: boolean, damage: number] {
  if (chance.random() * BASIS < critV) return [true, damage + (damage * critDMG) / BASIS];
  return [false, damage * (1 - pct) + damage * chance.random() * 2 * pct];
}

export function createHeroStats(props: Readonly<AttrMap>): StatsComp {
  const stats = new StatsComp();
  for (let stat = 0; stat < StatType.End; stat++) {
    const value = props[StatType[stat]];
    if (value) stats.mod(stat, StatModType.BaseValue, value);
  }
  return stats;
}

export function fighterOf(stats: StatsComp): Fighter {
  const hp = Math.max(1, stats.get(StatType.HP));
  return { atk: stats.get(StatType.ATK), def: stats.get(StatType.DEF), hp, hpMax: hp };
}

/** `adjust` is in ten-thousandths. */
export function monsterFighter(monsterId: number, level: number, adjust = BASIS): Fighter {
  const { subType = 0, monsterType = 0 } = VQMonsterTbl.getCfg(monsterId) ?? {};
  const column = `${RANKS[subType] ?? "normal"}_type${monsterType as 0 | 1 | 2 | 3}` as const;
  const pairs = VQMonsterAttributeTbl.getCfg(level)?.[column] ?? [];
  const adjusted = pairs.map(([key, value]) => [key, Math.ceil((value * adjust) / BASIS)]);
  return fighterOf(createHeroStats(Object.fromEntries(adjusted)));
}

/** The monster falls at the hero's `hits`-th blow, a critical one. It answers the first only. */
export function fixedRounds(hero: Fighter, hits: number, isSneak: boolean): Round[] {
  const count = Math.max(1, hits);
  const atk = Math.max(1, hero.atk);
  const blows = Array.from({ length: count }, (_, at) =>
    getDamage(at === count - 1 ? BASIS : 0, CRIT.bonus, atk),
  );
  const hp = blows.reduce((sum, [, damage]) => sum + damage, 0);
  const monster = { hp, hpMax: hp };
  const rounds = blows.map((blow) => ({ byHero: true, info: hit(monster, blow) }));
  rounds[count - 1].info.hpPct = 0;
  if (count > 1 && !isSneak)
    rounds.splice(1, 0, {
      byHero: false,
      info: hit({ ...hero }, getDamage(0, 0, hero.hpMax * SCRATCH)),
    });
  return rounds;
}

/**
 * Blow for blow, the hero first, until one of them has nothing left. The last round is the winner's.
 * The blows are whole, as they are shown and booked.
 */
export function attributeRounds(heroAtStart: Fighter, monsterAtStart: Fighter): Round[] {
  const [hero, monster] = [{ ...heroAtStart }, { ...monsterAtStart }];
  const rounds: Round[] = [];
  while (hero.hp > 0 && monster.hp > 0) {
    const byHero = rounds.length % 2 === 0;
    const [striker, struck] = byHero ? [hero, monster] : [monster, hero];
    const isTimeUp = rounds.length === MOST_ROUNDS * 2 - 1;
    const force = Math.max(1, striker.atk - struck.def, striker.atk * LEAST_BLOW);
    const [isCrit, damage] = getDamage(CRIT.chance, CRIT.bonus, force);
    const blow: [boolean, number] = isTimeUp ? [true, struck.hp] : [isCrit, Math.ceil(damage)];
    rounds.push({ byHero, info: hit(struck, blow) });
  }
  return rounds;
}

function hit(
  target: Pick<Fighter, "hp" | "hpMax">,
  [isCirt, damage]: [boolean, number],
): DamageInfo {
  target.hp = Math.max(0, target.hp - damage);
  return { damage, isCirt, totalHp: target.hpMax, hpPct: (target.hp / target.hpMax) * 100 };
}
