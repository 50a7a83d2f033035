/**
 * Arithmetic on attribute lists and maps. Percent attributes and "_MULTI" bonuses are in
 * hundredths of a per cent, so that 10000 is the whole.
 */
import { type AttrMap, type AttrPair, VQPropTbl } from "../../tbl";

export const WHOLE = 10_000;
export const MULTI = "_MULTI";

export type AttrList = readonly Readonly<AttrPair>[];

/** For units, which are worked out by the thousand: faster than an object whose keys come and go. */
export type AttrSums = Map<string, number>;

/** Changes A and returns it. It takes no pair of B as its own, so B may be a table's cell. */
export function propBAdd2A(a: AttrPair[], b: AttrList | null | undefined): AttrPair[] {
  for (const [key, value] of b ?? []) {
    const pair = firstPair(a, key);
    if (pair) pair[1] += value;
    else a.push([key, value]);
  }
  return a;
}

/** A new list with each key once. */
export function sumProps(lists: readonly (AttrList | null | undefined)[]): AttrPair[] {
  return lists.reduce<AttrPair[]>((sum, list) => propBAdd2A(sum, list), []);
}

/** A new map. */
export function serverPropBAdd2A(a: Readonly<AttrMap>, b: Readonly<AttrMap>): AttrMap {
  return withAdded(a, b, 1);
}

/** A new map. */
export function serverPropASubB(a: Readonly<AttrMap>, b: Readonly<AttrMap>): AttrMap {
  return withAdded(a, b, -1);
}

/** Repeated keys are summed. */
export function arr2Prop(list: AttrList): AttrMap {
  return Object.fromEntries(sumProps([list]));
}

/** The attributes of a map or of a record with a field for each, such as `propFight`, as a new map. */
export function propMapOf(props: object): AttrMap {
  return Object.fromEntries(Object.entries(props).filter(([key]) => VQPropTbl.getCfg(key)));
}

/** Multiplies A in place. */
export function propBMulti2A(a: AttrPair[], factors: AttrList, isFloor = false): AttrPair[] {
  for (const [key, factor] of factors) {
    const pair = firstPair(a, key);
    if (pair) pair[1] = floorIf((pair[1] * factor) / WHOLE, isFloor);
  }
  return a;
}

/** Applies the list's own bonuses in place. */
export function propMulti(list: AttrPair[], isFloor = false): AttrPair[] {
  for (const pair of list) {
    const bonus = firstPair(list, pair[0] + MULTI)?.[1] ?? 0;
    if (bonus > 0) pair[1] += floorIf((pair[1] * bonus) / WHOLE, isFloor);
  }
  return list;
}

/** Applies the map's own bonuses in place. */
export function propMapMulti(map: AttrMap): AttrMap {
  return Object.assign(map, Object.fromEntries(applyBonuses(new Map(Object.entries(map)))));
}

/** The same for sums. */
export function applyBonuses(sums: AttrSums): AttrSums {
  sums.forEach((value, key) => {
    const bonus = sums.get(bonusKeyOf(key));
    if (bonus) sums.set(key, value + gainOf(value, bonus));
  });
  return sums;
}

const bonusKeys = new Map<string, string>();

/** Each is joined once: a text that is new takes longer to look up than all the arithmetic. */
function bonusKeyOf(key: string): string {
  let bonusKey = bonusKeys.get(key);
  if (bonusKey === undefined) bonusKeys.set(key, (bonusKey = key + MULTI));
  return bonusKey;
}

/** What a bonus adds to a value, in whole points. The bonus counts in whole hundredths of a per cent. */
export function gainOf(value: number, bonus = 0): number {
  return bonus > 0 ? Math.floor((value * Math.round(bonus)) / WHOLE) : 0;
}

/** In place. "ATK_MULTI" raises "ATK", and "ATK_MULTI_TEAM" raises "ATK_TEAM". */
export function addMultiProp(list: AttrPair[], multipliers: AttrList): void {
  for (const [key, bonus] of multipliers) {
    const pair = firstPair(list, key.replace(MULTI, ""));
    if (pair) pair[1] += Math.floor((pair[1] * bonus) / WHOLE);
  }
}

export { addMultiProp as addMultiProp1 };

/** Gives what is missing or zero its default, in place. */
export function seDefProp(map: AttrMap): void {
  for (const { desc, def_num } of VQPropTbl.getAllCfg()) if (def_num > 0) map[desc] ||= def_num;
}

/** The same for sums. */
export function fillDefaults(sums: AttrSums): void {
  for (const { desc, def_num } of VQPropTbl.getAllCfg())
    if (def_num > 0 && !sums.get(desc)) sums.set(desc, def_num);
}

/** For display, in place: with a bonus, a percent attribute comes back in per cent. */
export function propWithWonderSkillAddValue(list: AttrPair[], bonusPercent: number): AttrPair[] {
  if (bonusPercent === 0) return list;
  for (const pair of list) {
    const row = VQPropTbl.getCfg(pair[0]);
    if (!row) continue;
    const raised = ((pair[1] || 0) * (100 + bonusPercent)) / 100;
    pair[1] = row.unit === "%" ? raised / 100 : Math.trunc(raised);
  }
  return list;
}

/** As power takes a list: a new one, with each key once. Bonuses have a price of their own there. */
export function getPropByBefore(list: AttrList): AttrPair[] {
  return sumProps([list]);
}

function firstPair(list: AttrPair[], key: string): AttrPair | undefined {
  return list.find((pair) => pair[0] === key);
}

function floorIf(value: number, isFloor: boolean): number {
  return isFloor ? Math.floor(value) : value;
}

function withAdded(a: Readonly<AttrMap>, b: Readonly<AttrMap>, sign: 1 | -1): AttrMap {
  const sum = { ...a };
  for (const [key, value] of Object.entries(b))
    if (value) sum[key] = (sum[key] ?? 0) + sign * value;
  return sum;
}
