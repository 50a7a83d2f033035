import type { FightResult, Plain, UnitSum } from "../../../message/commands";
import type { ActorInitParams } from "../../../message/fight/actorParams";

/** A unit over all waves of a run. Within the team its place tells who it is. */
export interface RunUnit {
  uid: number;
  actor: ActorInitParams;
}

const TEAM_STEP = 1000;

const placeOf = ({ team = 0, pos }: ActorInitParams): number => team * TEAM_STEP + pos;

/** What the team's units have done in the fights that the player has been sent. */
export function runStatistics(fights: Iterable<Plain<FightResult>>): {
  units: RunUnit[];
  statMap: Map<number, Pick<UnitSum, "damage" | "beDamage" | "heal">>;
} {
  const units = new Map<number, RunUnit>();
  const statMap = new Map<number, Pick<UnitSum, "damage" | "beDamage" | "heal">>();
  for (const { blueUnits, statistics } of fights) {
    const sums = new Map(statistics?.at(-1)?.blue.map((sum) => [sum.uid, sum]));
    for (const actor of blueUnits.flat() as ActorInitParams[]) {
      const uid = placeOf(actor);
      if (!units.has(uid)) units.set(uid, { uid, actor });
      const sum = sums.get(actor.uid);
      if (!sum) continue;
      const { damage = 0, beDamage = 0, heal = 0 } = statMap.get(uid) ?? {};
      statMap.set(uid, {
        damage: damage + sum.damage,
        beDamage: beDamage + sum.beDamage,
        heal: heal + sum.heal,
      });
    }
  }
  return { units: [...units.values()], statMap };
}
