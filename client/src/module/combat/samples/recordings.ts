/**
 * Fights that are kept record for record in `recorded/`, and must come out the same everywhere.
 * After a wanted change of rules or skills, `npm run fight -- --record` writes them anew.
 */
import {
  Arena,
  type Combat,
  IDAllocator,
  simulateToEndWithAutoInputs,
  simulateToEndWithInputs,
  TurnInput,
  type TurnRecord,
} from "../logic";
import { createCombatOf, makeMonstersInitParamsFromGroup } from "../world";
import { duel, rareThings, setUp, wholeCamps } from "./referenceFights";
import { BLUE_TEAM, makeSampleTeam, RED_TEAM } from "./sampleTeams";

const MONSTER_GROUP = 27112;

export const RECORDED_FIGHTS: Record<string, () => TurnRecord[]> = {
  duel: () => playAuto(setUp(duel(), 42)),
  wholeCamps: () => playAuto(setUp(wholeCamps(), 3)),
  rareThings: () => playAuto(setUp(rareThings(), 6)),
  byHand() {
    const ids = new IDAllocator();
    const combat = createCombatOf(makeSampleTeam(ids, RED_TEAM), makeSampleTeam(ids, BLUE_TEAM), 5);
    return simulateToEndWithInputs(new Arena(), combat, [
      { frame: 3, input: TurnInput.CastBigSkill2 },
      { frame: 20, input: TurnInput.CastBigSkill1 }, // too little energy
      { frame: 45, input: TurnInput.CastBigSkill1 },
    ]);
  },
  monsters() {
    const ids = new IDAllocator();
    return playAuto(
      createCombatOf(
        makeMonstersInitParamsFromGroup(ids, MONSTER_GROUP),
        makeSampleTeam(ids, BLUE_TEAM),
        11,
      ),
    );
  },
};

/** One line a turn: every value of every record in the order of its fields, without their names. */
export function packTurns(turns: readonly TurnRecord[]): string[] {
  const withoutNames = (_name: string, value: unknown) =>
    value instanceof Object ? Object.values(value) : value;
  return turns.map((turn) => JSON.stringify(turn, withoutNames));
}

/** Plays the fight, and throws at the first turn that is not as recorded. */
export function compareWithRecording(name: string, recorded: readonly unknown[]): void {
  const played = packTurns(RECORDED_FIGHTS[name]());
  for (let at = 0; at < Math.max(played.length, recorded.length); at++) {
    const then = JSON.stringify(recorded[at]);
    if (played[at] !== then)
      throw new Error(`fight "${name}", turn ${at + 1}\nrecorded ${then}\nnow      ${played[at]}`);
  }
}

function playAuto(combat: Combat): TurnRecord[] {
  return simulateToEndWithAutoInputs(new Arena(), combat);
}
