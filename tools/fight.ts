/**
 * Prints a fight turn by turn.
 *
 *   npm run fight                     two sample teams
 *   npm run fight -- 7                with another seed
 *   npm run fight -- --group=27112    the blue team against a monster group
 *   npm run fight -- --rage           with every gain of rage and energy
 *   npm run fight -- --record         writes the recorded fights anew
 */
import { writeFileSync } from "node:fs";
import { parseArgs } from "node:util";
import {
  anyCampUnitsAllDead,
  Arena,
  Camps,
  collectUnitsOfCamp,
  type Combat,
  hasState,
  IDAllocator,
  isBlueWin,
  isCombatOver,
  isOnBoard,
  nextTurn,
  pushStatistic,
  StateType,
  StatType,
  TurnInput,
  type TurnRecord,
} from "../client/src/module/combat/logic";
import { packTurns, RECORDED_FIGHTS } from "../client/src/module/combat/samples/recordings";
import {
  BLUE_TEAM,
  makeSampleTeam,
  RED_TEAM,
} from "../client/src/module/combat/samples/sampleTeams";
import {
  cDebugSeed,
  createCombatOf,
  makeMonstersInitParamsFromGroup,
} from "../client/src/module/combat/world";
import { VQMonsterGroupTbl } from "../client/src/tbl";
import { loadTables } from "../tables";
import { Narrator } from "./fight/Narrator";

const RECORDED = "client/src/module/combat/samples/recorded";
/**
 * Indexed by a unit's `type`, so the order here has to follow those numbers.
 */
const ELEMENTS = ["无系", "百兽", "神机", "古灵"];
/**
 * The first state that fits is the one told, so the order decides for a unit that has two of them.
 */
const HOLDS: [StateType, string][] = [
  [StateType.Dizzy, "眩晕"],
  [StateType.Frozen, "定身"],
  [StateType.Phased, "不在场上"],
];

const { values: options, positionals } = parseArgs({
  allowPositionals: true,
  options: { group: { type: "string" }, rage: { type: "boolean" }, record: { type: "boolean" } },
});
/**
 * A word such as `abc` becomes NaN, which the check for a whole number below turns away.
 */
const seed = Number(positionals[0] ?? cDebugSeed);

// Has to come first: the check of the group already looks into a table.
loadTables();
// Recording is asked about first, so a seed or a group given beside it has no effect.
if (options.record) record();
else if (!Number.isSafeInteger(seed))
  fail(`the seed must be a whole number, not ${positionals[0]}`);
else if (options.group && !VQMonsterGroupTbl.getCfg(Number(options.group)))
  fail(`there is no monster group ${options.group}`);
else console.log(tellFight().join("\n"));

function fail(reason: string): void {
  console.error(reason);
  // Sets the code and lets the process end by itself, so that the message is still written out.
  process.exitCode = 1;
}

function record(): void {
  for (const [name, play] of Object.entries(RECORDED_FIGHTS)) {
    const lines = packTurns(play());
    // Each turn has a line of its own, so a fight that changes in one turn differs in that line
    // alone.
    writeFileSync(`${RECORDED}/${name}.fight.json`, `[\n${lines.join(",\n")}\n]\n`);
    console.log(`${name}: ${lines.length} turns`);
  }
}

function tellFight(): string[] {
  // One allocator serves both teams: the narrator keeps names by uid alone, and a uid given twice
  // would lose the first name.
  const ids = new IDAllocator();
  const red = options.group
    ? makeMonstersInitParamsFromGroup(ids, Number(options.group))
    : makeSampleTeam(ids, RED_TEAM);
  const blue = makeSampleTeam(ids, BLUE_TEAM);
  const combat = createCombatOf(red, blue, seed);
  const narrator = new Narrator(options.rage ?? false);
  // Both teams are introduced before the line-ups ask for names; a unit not yet introduced would
  // appear as `#12`.
  narrator.introduce(Camps.Red, red);
  narrator.introduce(Camps.Blue, blue);

  const lines = [
    `种子 ${seed}`,
    ...tellLineUp(combat, Camps.Red, narrator),
    ...tellLineUp(combat, Camps.Blue, narrator),
  ];
  const arena = new Arena();
  let last: TurnRecord | undefined;
  // If the fight is over before its first turn, `last` stays undefined, and the ending has to cope
  // with that.
  while (!isCombatOver(combat)) {
    last = nextTurn(arena, combat, TurnInput.AutoCast);
    // Has to be asked right after its turn, since it reads the queue as that turn left it.
    lines.push(...narrator.tell(last), ...tellHeld(combat, narrator));
  }
  return [...lines, "", tellEnd(combat, last), ...tellStatistics(combat, narrator)];
}

function tellLineUp(combat: Combat, camp: Camps, narrator: Narrator): string[] {
  const units = collectUnitsOfCamp([], combat, camp, isOnBoard).map(({ id, pos, type, stats }) => {
    const [atk, def, hp, speed] = [StatType.ATK, StatType.DEF, StatType.HP, StatType.SPEED].map(
      (stat) => stats.get(stat),
    );
    return `  ${pos + 1}号位 ${ELEMENTS[type]}  攻击 ${atk}  防御 ${def}  生命 ${hp}  速度 ${speed}  ${narrator.who(id)}`;
  });
  return [camp === Camps.Blue ? "蓝方" : "红方", ...units];
}

/** Of the unit whose turn it has just been. */
function tellHeld(combat: Combat, narrator: Narrator): string[] {
  // The queue holds those still to act, so counting back past them finds the one who was last.
  // With 10 units sorted and 4 waiting, `at(-5)` is index 5, the sixth.
  const unit = combat.lastSortedUnits.at(-1 - combat.unitActionQueue.length);
  if (!unit || unit.actionCounter > 0 || anyCampUnitsAllDead(combat)) return [];
  const hold = HOLDS.find(([state]) => hasState(unit, state));
  return hold ? [narrator.tellLostTurn(combat.turn, unit.id, hold[1])] : [];
}

function tellEnd({ round, turn }: Combat, last: TurnRecord | undefined): string {
  // Living blue units in the last record without a blue win mean that the rounds ran out. None
  // alive, or no record at all, is told as blue's defeat.
  const outcome = isBlueWin(last)
    ? "蓝方获胜"
    : last?.blueAliveNum
      ? "回合用尽，蓝方未胜"
      : "蓝方落败";
  return `━━━━ ${outcome}：${round}回合，${turn}手 ━━━━`;
}

function tellStatistics(combat: Combat, narrator: Narrator): string[] {
  const { red, blue } = pushStatistic(combat);
  return [...red, ...blue].map(({ uid, damage, beDamage, heal }) => {
    // Seven places keep the columns in line; a longer sum is not cut but pushes the rest to the
    // right.
    const [dealt, taken, healed] = [damage, beDamage, heal].map((sum) => String(sum).padStart(7));
    // A negative uid has its own row of sums but shares its hero's name, so the suffix tells the
    // two apart.
    return `  伤害${dealt}  承伤${taken}  治疗${healed}  ${narrator.who(uid)}${uid < 0 ? "的灵宝" : ""}`;
  });
}
