import { FuncModuleEnum } from "../../message/enums";
import { table } from "./accessor";
import type { AttrMap, AttrPair } from "./cells";
import { ownRecord } from "./neighbours";
import * as tbl from "./rows/basics";

/** Names of the attribute groups, by `VQProp.type` from 1. */
const GROUP_NAMES = ["基础", "怒气", "派系", "战斗", "加成", "全队"];
const BASIC_GROUP = 1;

/** Values by attribute key, as `propFight` has them, or a list of pairs. */
export type AttrSet = object | readonly AttrPair[];

/** An attribute as a screen shows it: `value` is in its `unit`, so 12.5 with "%". */
export interface ShowProp {
  uid: string;
  name: string;
  value: number;
  unit: string;
  sort: number;
}

export interface PropGroup {
  type: string;
  isOpen: boolean;
  propDatas: ShowProp[];
}

/** The attribute detail screen: the basic attributes, the others that count, and all by group. */
export interface PropData {
  main: ShowProp[];
  other: ShowProp[];
  groups: PropGroup[];
}

export class VQPowerTbl extends table(tbl.VQPower, "attribute") {}

export class VQPropTbl extends table(tbl.VQProp, "id") {
  /** A copy in which every attribute with a default has a value. */
  static setDefaultProp(prop: readonly AttrPair[]): AttrPair[] {
    const copy = copyPairs(prop);
    for (const { id, def_num } of VQPropTbl.getAllCfg()) {
      if (!(def_num > 0)) continue;
      const pairs = copy.filter(([key]) => key === id);
      for (const pair of pairs) pair[1] ||= def_num;
      if (pairs.length === 0) copy.push([id, def_num]);
    }
    return copy;
  }

  static setProp(vo: { propFight: object }, prop: readonly AttrPair[], isAdd = false): void {
    const values = vo.propFight as AttrMap;
    for (const [key, value] of prop) {
      if (!Object.hasOwn(values, key)) console.log("数据表中存在数据结构中没有的属性:", key);
      else if (typeof value !== "number")
        console.log("数据表中属性值不是number类型:", typeof value);
      else values[key] = isAdd ? values[key] + value : value;
    }
  }

  /** Joins copies of two lists. Empty when either is absent: whoever sums up starts with []. */
  static pushProp(
    props1: readonly AttrPair[] | null | undefined,
    props2: readonly AttrPair[] | null | undefined,
    isAdd = true,
  ): AttrPair[] {
    if (!props1 || !props2) return [];
    const joined = [...props1, ...props2];
    return isAdd ? [...sumPairs(joined)] : copyPairs(joined);
  }

  static getIconUrl(key: string): string {
    return `ui://VQCommon/${key.includes("ATK") ? "atk" : key.includes("DEF") ? "def" : "hp"}`;
  }

  static getName(key: string): string {
    return VQPropTbl.getCfg(key)?.name ?? "";
  }

  static convertPropValueToText(key: string, value: number): string {
    const row = VQPropTbl.getCfg(key);
    return row ? `${inUnit(row, value)}${row.unit ?? ""}` : String(value);
  }

  /** "攻击+8 生命+2%" */
  static getDesc(props: readonly Readonly<AttrPair>[], separator = " "): string {
    return props
      .flatMap(([key, value]) => {
        const row = VQPropTbl.getCfg(key);
        const text = VQPropTbl.convertPropValueToText(key, value);
        return row ? `${shortName(row)}${value < 0 ? "" : "+"}${text}` : [];
      })
      .join(separator);
  }

  /** The player's own values; a key without a row leaves its position empty. */
  static getDesc2(keys: readonly string[]): ([name: string, value: string] | undefined)[] {
    const values = valuesOf(ownRecord()?.propFight ?? {});
    return keys.map((key) => {
      const row = VQPropTbl.getCfg(key);
      return row && [shortName(row), VQPropTbl.convertPropValueToText(key, values.get(key) ?? 0)];
    });
  }

  /** Every attribute that screens show, in their order; 0 for one that the set lacks. */
  static getShowProps(props: AttrSet): ShowProp[] {
    const values = valuesOf(props);
    return VQPropTbl.getAllCfg()
      .filter((row) => row.show > 0)
      .map((row) => ({
        uid: row.id,
        name: row.name,
        value: inUnit(row, values.get(row.id) ?? 0),
        unit: row.unit ?? "",
        sort: row.show_order,
      }))
      .sort((a, b) => a.sort - b.sort);
  }

  /** All modules group alike. A group to which the module gives nothing starts folded. */
  static getPropData(props: AttrSet, _module?: FuncModuleEnum): PropData {
    const shown = VQPropTbl.getShowProps(props);
    const groupOf = (prop: ShowProp) => VQPropTbl.getCfg(prop.uid)?.type;
    return {
      main: shown.filter((prop) => groupOf(prop) === BASIC_GROUP),
      other: shown.filter((prop) => groupOf(prop) !== BASIC_GROUP && prop.value !== 0),
      groups: GROUP_NAMES.map((type, i) => {
        const propDatas = shown.filter((prop) => groupOf(prop) === i + 1);
        return { type, isOpen: propDatas.some((prop) => prop.value !== 0), propDatas };
      }).filter((group) => group.propDatas.length > 0),
    };
  }
}

function copyPairs(pairs: readonly AttrPair[]): AttrPair[] {
  return pairs.map(([key, value]) => [key, value]);
}

function sumPairs(pairs: readonly AttrPair[]): Map<string, number> {
  const sums = new Map<string, number>();
  for (const [key, value] of pairs) sums.set(key, (sums.get(key) ?? 0) + value);
  return sums;
}

function valuesOf(props: AttrSet): Map<string, number> {
  return Array.isArray(props) ? sumPairs(props) : new Map(Object.entries(props));
}

/** Percentages are stored in hundredths and shown with at most two decimals. */
function inUnit(row: VQPropTbl, value: number): number {
  return row.unit === "%" ? Math.round(value) / 100 : value;
}

/** Beside a value with "%", the name need not say "per cent" again. */
function shortName(row: VQPropTbl): string {
  return row.name.split("百分比")[0];
}

export class VQStdPropTbl extends table(tbl.VQStdProp, "lv") {}

export class TravelPropTbl extends table(tbl.VQTravelProp, "grade") {}
