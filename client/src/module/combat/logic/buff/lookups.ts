/*
 * Looks things up in the buffs of a unit and in the rows they are made of, and changes neither.
 * The searches walk the buffs in the order they were given and answer the first that fits. Table
 * lists name buffs by id or by tag, and isNamed is the one place where an entry is compared.
 * States are read from effect rows through getStateOf, so the same rule serves buffs already borne
 * and buffs that are only about to be given.
 */
import { setContainsAny } from "../../core/set";
import type { Combat } from "../Combat";
import type { Buff, BuffComp, BuffEffect } from "../components/Buff";
import { type BuffEffectRow, FIRST_ID, type IdsOrTags, single } from "../config";
import { BuffEffectType, StateType } from "../types";
import type { Unit } from "../Unit";

export function findBuff(unit: Unit, buffID: number): Buff | undefined {
  for (const buff of unit.buff.buffs) if (buff.cfg.raw.id === buffID) return buff;
  return undefined;
}

/** The first buff with any of the tags. */
export function findBuffByTags(unit: Unit, tags: readonly number[]): Buff | undefined {
  return unit.buff.buffs.find((buff) => setContainsAny(buff.tags, tags));
}

/**
 * Here the caller says whether the whole list is ids or tags. The order of the buffs decides, not
 * that of the list: with buffs 1 and 2 and a list of 2, 1 the answer is buff 1.
 */
export function firstBuffByIDOrTags(
  buffs: readonly Buff[],
  idOrTags: IdsOrTags,
  byID: boolean,
): Buff | undefined {
  return buffs.find((buff) => idOrTags.some((entry) => isNamed(buff, Number(entry), byID)));
}

/** For the lists of the tables, which mix ids and tags. */
export function isBuffListed(buff: Buff, idOrTags: IdsOrTags): boolean {
  // Each entry is judged by its size: from FIRST_ID upwards it is an id, below that a tag. An
  // empty list names no buff.
  return idOrTags.some((entry) => isNamed(buff, Number(entry), Number(entry) >= FIRST_ID));
}

export function findListedBuff(unit: Unit, idOrTags: IdsOrTags): Buff | undefined {
  return unit.buff.buffs.find((buff) => isBuffListed(buff, idOrTags));
}

export function bearsEffect(unit: Unit, type: BuffEffectType): boolean {
  for (const buff of unit.buff.buffs) if (buff.hasEffect(type)) return true;
  return false;
}

export function findBuffEffect(buff: Buff, type: BuffEffectType): BuffEffect | undefined {
  if (!buff.hasEffect(type)) return undefined;
  return buff.effects.find(({ cfg }) => cfg.raw.buffType === type);
}

/** The state that an effect row brings, if any. */
export function getStateOf(row: BuffEffectRow): StateType | undefined {
  // Such a row counts as Phased without naming a state, so it is counted, refused and ended like
  // any other Phased effect.
  if (row.buffType === BuffEffectType.Sheep) return StateType.Phased;
  return row.buffType === BuffEffectType.States ? single(row.param1) : undefined;
}

export function bringsState(buff: Buff, state: StateType): boolean {
  for (const { cfg } of buff.effects) if (getStateOf(cfg.raw) === state) return true;
  return false;
}

/** Whether the buff stuns or fixes its bearer. */
export function isControlBuff(combat: Combat, buffID: number): boolean {
  // Works from the tables, so no one need bear the buff. Phased does not count as control here.
  const rows = combat.configSource.getBuffEffectConfigs(combat.arenaTurn.array(), buffID);
  return rows.some(
    (row) => getStateOf(row) === StateType.Dizzy || getStateOf(row) === StateType.Frozen,
  );
}

/** The buffs that can be stripped: every bad one, and the good ones that say so. */
export function collectBuffsByPositive(
  result: Buff[],
  buffComp: BuffComp,
  positive: boolean,
): Buff[] {
  // Fills the list it is handed and leaves the unit's own alone, so the caller can delete buffs
  // while walking the result.
  for (const buff of buffComp.buffs) {
    const { isPositive, isDispel } = buff.cfg.raw;
    if (positive ? isPositive && isDispel : !isPositive) result.push(buff);
  }
  return result;
}

function isNamed(buff: Buff, entry: number, byID: boolean): boolean {
  return byID ? buff.cfg.raw.id === entry : buff.tags.has(entry);
}
