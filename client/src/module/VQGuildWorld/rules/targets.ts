/** What an event on the guild map is, by its kind and its row. */
import { slgMonsterType, unionSLGState, unionSLGType } from "../../../../message/enums";
import type { slgMassInfo, unionSLGEvent, unionSLGUser } from "../../../../message/vq/unionWorld";
import {
  VQGuildAssembleTbl,
  VQGuildRuinHuntEventTbl,
  VQGuildWorldExploreTbl,
  VQGuildWorldMonsterTbl,
} from "../../../tbl";
import { WHOLE } from "../../VQProp/attributes";
import { distanceBetween } from "./grid";

const { jijie, monster, yiji } = unionSLGType;

/** `VQGuildWorldExplore.type` of what the bell calls; no event has it as its kind. */
export const CALLED_BY_BELL = 8;

/** A tent covers a square of this side. */
export const CAMP_RANGE = 2;
/** Nobody arrives sooner, however near his camp. */
const SHORTEST_MARCH = 8;
const RUIN_RANGE = 3;
const DEFAULT_SPEED = 12_000;
const FIGHT_SECONDS = 10;

type Target = Pick<unionSLGEvent, "type" | "cfgid">;
export type TargetRow = VQGuildWorldMonsterTbl | VQGuildWorldExploreTbl | VQGuildRuinHuntEventTbl;

/** The row behind an event, by which it has its name. */
export function targetRow({ type, cfgid }: Target): TargetRow | undefined {
  if (type === monster) return VQGuildWorldMonsterTbl.getCfg(cfgid);
  if (type === yiji) return VQGuildRuinHuntEventTbl.getCfg(cfgid);
  return VQGuildWorldExploreTbl.getCfg(cfgid);
}

/** The monster that has to be beaten there, if one of the guild's monsters stands there. */
export function monsterOf(
  { type, cfgid }: Target,
  guildLevel: number,
): VQGuildWorldMonsterTbl | undefined {
  if (type === monster) return VQGuildWorldMonsterTbl.getCfg(cfgid);
  const para = type === yiji ? 0 : VQGuildWorldExploreTbl.getCfg(cfgid)?.para;
  return para ? VQGuildWorldMonsterTbl.getCFGByTypeLv(para, guildLevel) : undefined;
}

/** A count that a march costs. */
export type Strength = "attacks" | "pigAttacks";

export const TIRED: Record<Strength, string> = {
  attacks: "今天打累了，歇会儿再来",
  pigAttacks: "今天拍够了，手都红了",
};

/** What a march takes of its owner's strength. The radar's own finds take nothing. */
export function marchCost(
  target: Target,
  guildLevel: number,
): { of: Strength; count: number } | undefined {
  if (target.type !== monster && target.type !== jijie) return undefined;
  const row = monsterOf(target, guildLevel);
  if (row?.type === slgMonsterType.goldenPig) return { of: "pigAttacks", count: 1 };
  return row?.attackcount ? { of: "attacks", count: row.attackcount } : undefined;
}

/** The side of the square that it stands on. */
export function rangeOf(event: Target): number {
  if (event.type === yiji) return RUIN_RANGE;
  return monsterOf(event, 1)?.range ?? 1;
}

export const canRally = ({ type }: Pick<slgMassInfo, "type">): boolean =>
  VQGuildAssembleTbl.getCfg(1)?.assembletype.includes(type) ?? false;

/** What it takes an army, in seconds. */
export interface Journey {
  out: number;
  /** At the target itself. */
  work: number;
  home: number;
}

/** From a camp, for somebody who marches faster by so many ten-thousandths. */
export function journeyTo(target: Target, from: number, to: number, faster: number): Journey {
  const { out = marchSeconds(from, to), work, home = out } = ownTimes(target);
  const onTheWay = (seconds: number) => Math.max(1, Math.round(seconds / (1 + faster / WHOLE)));
  return { out: onTheWay(out), work, home: onTheWay(home) };
}

/** When an army has done what it was sent for; on its way home, when it is back. */
export const doneAt = ({ type, cfgID: cfgid, state, endTime }: Army): number =>
  endTime + (state === unionSLGState.marching ? ownTimes({ type, cfgid }).work : 0);

type Army = Pick<unionSLGUser, "type" | "cfgID" | "state" | "endTime">;

/** To the guild's monsters it is as far as they stand from the camp. */
function ownTimes({ type, cfgid }: Target): Pick<Journey, "work"> & Partial<Journey> {
  if (type === monster || type === jijie) return { work: FIGHT_SECONDS };
  if (type === yiji) {
    const ruin = VQGuildRuinHuntEventTbl.getCfg(cfgid);
    return { out: ruin?.march_time, work: ruin?.gather_time ?? 1, home: ruin?.back_time };
  }
  const find = VQGuildWorldExploreTbl.getCfg(cfgid);
  return { out: find?.marchingtime, work: find?.time ?? 1, home: find?.backtime };
}

function marchSeconds(from: number, to: number): number {
  const perMinute = VQGuildAssembleTbl.getCfg(1)?.assemblespeed || DEFAULT_SPEED;
  return Math.max(Math.ceil((distanceBetween(from, to) * 60) / perMinute), SHORTEST_MARCH);
}
