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

/** What the team's units have done in the fights that the player has been sent. */
export function runStatistics(fights: Iterable<Plain<FightResult>>): {
  units: RunUnit[];
  statMap: Map<number, Pick<UnitSum, "damage" | "beDamage" | "heal">>;
} {
  const units = new Map<number, RunUnit>();
  const statMap = new Map<number, Pick<UnitSum, "damage" | "beDamage" | "heal">>();
  const add = (unit: RunUnit, sum: UnitSum | undefined) => {
    if (!units.has(unit.uid)) units.set(unit.uid, unit);
    if (!sum) return;
    const { damage = 0, beDamage = 0, heal = 0 } = statMap.get(unit.uid) ?? {};
    statMap.set(unit.uid, {
      damage: damage + sum.damage,
      beDamage: beDamage + sum.beDamage,
      heal: heal + sum.heal,
    });
  };
  for (const { blueUnits, statistics } of fights) {
    const sums = new Map(statistics?.at(-1)?.blue.map((sum) => [sum.uid, sum]));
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
