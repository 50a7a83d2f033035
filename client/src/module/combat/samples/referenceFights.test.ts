/*
 * Plays the reference fights with automatic casting and compares the outcome with fixed numbers.
 * The loop takes one turn at a time, because the generator's state has to be read at the end of
 * each round. From the last turn's record follows the winner, and from the winner's camp the list
 * of remaining life. A change that draws one random number more or less shows up in the states
 * even where the result stays the same.
 */
import { beforeAll, expect, test } from "vitest";
import { loadTables } from "../../../../../tables";
import {
  Arena,
  Camps,
  isBlueWin,
  isCombatOver,
  isOnBoard,
  isRoundEnd,
  nextTurn,
  TurnInput,
  type TurnRecord,
  UnitFlags,
} from "../logic";
import { duel, pets, rareThings, setUp, wholeCamps } from "./referenceFights";

beforeAll(loadTables);

// The generator's state after each round and at the end pins down every draw.
test.each([
  {
    lineUps: duel,
    seed: 42,
    turns: 9,
    blueWins: false,
    hp: [3039],
    states: [2076553157, 488601845, 1056405651, 1672681421, 825472496],
  },
  {
    lineUps: pets,
    seed: 7,
    turns: 134,
    blueWins: false,
    hp: [24320, 0, 11939, 17738, 21120, 21120],
    states: [
      1134927334, 583908287, 126507254, 993998420, 1904147099, 1537189383, 1723351153, 1573647264,
      1274761595, 1248554490, 1086092971,
    ],
  },
  {
    lineUps: wholeCamps,
    seed: 1,
    turns: 120,
    blueWins: true,
    hp: [17448, 730, 0, 0, 0, 13885],
    states: [
      480194461, 324855843, 1634860762, 130664516, 532676640, 2087587539, 811536968, 914591688,
      1586874870, 15216206,
    ],
  },
  {
    lineUps: wholeCamps,
    seed: 2,
    turns: 133,
    blueWins: false,
    hp: [0, 0, 0, 436, 7623, 5593],
    states: [1970097271],
  },
  {
    lineUps: wholeCamps,
    seed: 3,
    turns: 90,
    blueWins: true,
    hp: [23696, 16031, 12212, 21120, 21120, 20064],
    states: [117239274],
  },
  {
    lineUps: rareThings,
    seed: 6,
    turns: 105,
    blueWins: true,
    hp: [18834, 8412, 10261, 11980, 12727, 12496],
    states: [
      1190659221, 1353602381, 1689493789, 598388793, 1801131988, 1086396627, 1798313373, 2005223105,
      932935744,
    ],
  },
])(
  "the reference fight $lineUps.name with seed $seed goes as the rules tell",
  ({ lineUps, seed, ...expected }) => {
    const combat = setUp(lineUps(), seed);
    const arena = new Arena();
    const states: number[] = [];
    let last: TurnRecord | undefined;
    while (!isCombatOver(combat)) {
      last = nextTurn(arena, combat, TurnInput.AutoCast);
      // A last turn that also ends a round is noted once, not twice.
      if (isRoundEnd(combat) || isCombatOver(combat)) states.push(combat.random.seed);
    }
    const blueWins = isBlueWin(last);
    // The fallen stay in the list with a life of 0, so the numbers keep their places. Summoned
    // units are left out, as they belong to no line-up.
    const winners = combat.units.filter(
      (unit) =>
        unit.camp === (blueWins ? Camps.Blue : Camps.Red) &&
        isOnBoard(unit) &&
        !(unit.flags & UnitFlags.Summon),
    );
    // Only as many of the latest states are compared as the row lists. With a single one, as for
    // `wholeCamps` with seed 2, just the end of the fight is pinned down. A row needs at least
    // one, since `slice(-0)` would return the whole list.
    expect({
      turns: combat.turn,
      blueWins,
      hp: winners.map(({ power }) => power.hp),
      states: states.slice(-expected.states.length),
    }).toEqual(expected);
  },
);
