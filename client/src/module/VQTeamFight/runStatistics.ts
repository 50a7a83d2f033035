import type { FightResult, Plain, UnitSum } from "../../../message/commands";
import type { ActorInitParams } from "../../../message/fight/actorParams";

/** A unit over all waves of a run. Within the team its place tells who it is. */
export interface RunUnit {
  uid: number;
  actor: ActorInitParams;
  /** What this hero's treasures do is counted beside him. */
  isLingbao: boolean;
}

const TEAM_STEP = 1000;
/** Beyond all places of a team. */
const LINGBAO_STEP = 500;

const placeOf = ({ team = 0, pos }: ActorInitParams): number => team * TEAM_STEP + pos;

type Sums = Pick<UnitSum, "damage" | "beDamage" | "heal"> & { unclampDamage: number };

/** What the team's units have done in the fights that the player has been sent. */
export function runStatistics(fights: Iterable<Plain<FightResult>>): {
  units: RunUnit[];
  statMap: Map<number, Sums>;
} {
  const units = new Map<number, RunUnit>();
  const statMap = new Map<number, Sums>();
  const add = (unit: RunUnit, sum: Sums | undefined) => {
    if (!units.has(unit.uid)) units.set(unit.uid, unit);
    if (sum) statMap.set(unit.uid, plus(statMap.get(unit.uid), sum));
  };
  for (const { blueUnits, statistics } of fights) {
    const sums = sumsByDoer(statistics?.at(-1)?.blue ?? []);
    for (const actor of blueUnits.flat() as ActorInitParams[]) {
      const uid = placeOf(actor);
      add({ uid, actor, isLingbao: false }, sums.get(actor.uid));
      // The hero's soul casts them; its number is his, turned round.
      const cast = sums.get(-actor.uid);
      if (cast && cast.damage + cast.heal > 0)
        add({ uid: uid + LINGBAO_STEP, actor, isLingbao: true }, cast);
    }
  }
  return { units: [...units.values()], statMap };
}

/** What a summon deals and heals is its summoner's deed; what it takes, nobody else has taken. */
function sumsByDoer(sums: readonly UnitSum[]): Map<number, Sums> {
  const byDoer = new Map<number, Sums>();
  for (const { uid, summoner = uid, damage, heal, beDamage, unclampDamage = damage } of sums) {
    const taken = summoner === uid ? beDamage : 0;
    const sum = { damage, heal, beDamage: taken, unclampDamage };
    byDoer.set(summoner, plus(byDoer.get(summoner), sum));
  }
  return byDoer;
}

const plus = (a: Sums | undefined, b: Sums): Sums => ({
  damage: (a?.damage ?? 0) + b.damage,
  beDamage: (a?.beDamage ?? 0) + b.beDamage,
  heal: (a?.heal ?? 0) + b.heal,
  unclampDamage: (a?.unclampDamage ?? 0) + b.unclampDamage,
});
