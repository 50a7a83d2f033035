/** Who stands against whom, and what comes of it. */
import type { FightInputs, FightResult } from "../../../client/message/commands";
import type { ActorInitParams } from "../../../client/message/fight/actorParams";
import {
  ActorType,
  Arena,
  Camps,
  type Combat,
  getUnitInitInfos,
  IDAllocator,
  initPVESupOn,
  initPVPSupOn,
  isBlueWin,
  isCombatOver,
  nextTurn,
  pushStatistic,
  setUnitsInitInfoByCampAndPos,
  type StatisticEntry,
  TITLE_SUPPRESSION_BP,
  TurnInput,
  type TurnRecord,
  type UnitInitInfo,
} from "../../../client/src/module/combat/logic";
import {
  createCombatOf,
  makeBossInitParams,
  makeMonstersInitParamsFromGroup,
  makePlayerInitParams,
} from "../../../client/src/module/combat/world";
import { WHOLE } from "../../../client/src/module/VQProp/attributes";
import { VQMainLevelTbl, VQMonsterGroupTbl } from "../../../client/src/tbl";
import type { Player } from "../../Player";
import { Refused, refuse } from "../../refuse";

/** Taken when the fight opens: what the player changes afterwards does not count in it. */
export interface Lineup {
  red: ActorInitParams[];
  /** The teams go in one after another, each against what the one before has left of Red. */
  blue: ActorInitParams[][];
  /** A mode's own rules, before each team's first turn: suppression, `roundMax`, wounds. */
  rules?(combat: Combat, team: number): void;
}

export interface ComputedFight {
  result: FightResult;
  isWin: boolean;
  /** Damage, healing and the HP left of every unit, for each team that has fought. */
  statistics: StatisticEntry[];
}

/** A row of the main levels, or of a sheet that has their columns. */
type Level = Pick<VQMainLevelTbl, "monsterGroup" | "needFight" | "powerSupOn">;

export function againstGroup(player: Player, groupId: number): Lineup {
  const ids = new IDAllocator();
  const red = makeMonstersInitParamsFromGroup(ids, groupId);
  return { red, blue: [makePlayerInitParams(ids, player.data)] };
}

/** The level's monsters, who suppress a player of too little power or too low a title. */
export function againstLevel(player: Player, levelOrId: Level | number): Lineup {
  const level = typeof levelOrId === "number" ? VQMainLevelTbl.getCfg(levelOrId) : levelOrId;
  const group = level && VQMonsterGroupTbl.getCfg(level.monsterGroup);
  if (!group) refuse(Refused.BadRequest);
  const { combatPower, cLv } = player.data;
  return {
    ...againstGroup(player, level.monsterGroup),
    rules: (combat) => initPVESupOn(combat, combatPower, level, cLv, TITLE_SUPPRESSION_BP, group),
  };
}

/** The boss of a main level as a list of bosses has him: he suppresses nobody. */
export function againstBoss(player: Player, levelId: number): Lineup {
  const group = VQMonsterGroupTbl.getCfg(VQMainLevelTbl.getCfg(levelId)?.monsterGroup ?? 0);
  if (!group) refuse(Refused.BadRequest);
  const ids = new IDAllocator();
  const red = makeBossInitParams(ids, group, group.attAdj);
  return { red, blue: [makePlayerInitParams(ids, player.data)] };
}

/** Each suppresses the other, if he has much more power or a higher title. */
export function againstPlayer({ data: own }: Player, { data: other }: Player): Lineup {
  const ids = new IDAllocator();
  const red = makePlayerInitParams(ids, other);
  return {
    red,
    blue: [makePlayerInitParams(ids, own)],
    rules: (combat) =>
      initPVPSupOn(
        combat,
        own.combatPower,
        other.combatPower,
        own.cLv,
        other.cLv,
        TITLE_SUPPRESSION_BP,
      ),
  };
}

/** The player's hero goes in with his blessing. */
export function isBlessed({ username }: Player, { blue }: Lineup): boolean {
  return blue
    .flat()
    .some((unit) => unit.type === ActorType.Hero && unit.username === username && unit.blessing);
}

/** For a fight that nobody steers. */
export const ALL_AUTO: FightInputs = [{ frame: 0, input: TurnInput.AutoCast }];

/** The same lineup, seed and inputs always give the same fight. */
export function computeFight(lineup: Lineup, seed: number, inputs = ALL_AUTO): ComputedFight {
  const arena = new Arena();
  const nextInput = inputReader(inputs);
  const result: FightResult = { turns: [], blueUnits: [], redUnits: lineup.red };
  const statistics: StatisticEntry[] = [];
  let redLeft = new Map<number, UnitInitInfo>();
  let isWin = false;
  for (const [team, blue] of lineup.blue.entries()) {
    const combat = createCombatOf(lineup.red, blue, seed + team);
    lineup.rules?.(combat, team);
    setUnitsInitInfoByCampAndPos(combat, redLeft);
    const turns: TurnRecord[] = [];
    while (!isCombatOver(combat))
      turns.push(nextTurn(arena, combat, nextInput(combat.overtakenInput)));
    result.turns.push(turns);
    result.blueUnits.push(blue);
    statistics.push(pushStatistic(combat));
    isWin = isBlueWin(turns.at(-1));
    if (isWin) break;
    redLeft = new Map([...getUnitInitInfos(combat)].filter(([, { camp }]) => camp === Camps.Red));
  }
  return { result, isWin, statistics };
}

/** In ten-thousandths; whoever stands has at least 1. */
export function healthLeft(camp: StatisticEntry["red"], unit: ActorInitParams | undefined): number {
  const { lastHP = 0, maxHP = 1 } = camp.find(({ uid }) => uid === unit?.uid) ?? {};
  return Math.ceil((Math.max(lastHP, 0) * WHOLE) / maxHP);
}

/** Gives the input of one turn after another. What was overtaken in the last one comes before the switch. */
function inputReader(inputs: FightInputs): (overtaken: TurnInput) => TurnInput {
  let frame = 0;
  let standing = TurnInput.None;
  return (overtaken) => {
    let tapped: TurnInput | undefined;
    for (const { input } of inputs.filter((one) => one.frame === frame)) {
      if (input === TurnInput.AutoCast || input === TurnInput.None) standing = input;
      else tapped = input;
    }
    frame++;
    return tapped ?? (overtaken || standing);
  };
}
