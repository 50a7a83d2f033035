/** The attributes of a piece of equipment, and the lines that show them. Needs only the tables. */
import type { EquipGS2C } from "../../../../message/game/EquipGS2C";
import {
  type AttrPair,
  Dictionary,
  VQEquipAffixTbl,
  VQEquipmentTbl,
  VQPetEquimentAffixTbl,
  VQPetEquipmentTbl,
  VQPropTbl,
} from "../../../tbl";
import { StringUtils } from "../../../utils/StringUtils";
import { type AttrList, gainOf, MULTI, sumProps } from "../../VQProp/attributes";

/** Codes up to this raise the piece itself; the next seven, tier by tier, its wearer. */
export const TIERS = 7;

type Tier = 1 | 2 | 3 | 4 | 5 | 6 | 7;
type Variant = `${"prop" | "equipProp"}${"" | `_${Tier}`}`;

export type AffixRow = Record<Variant, AttrPair[] | null> & { quality: number };

/** `prop` reads "攻击:120". */
export interface DisplayLine {
  quality: number;
  prop: string;
}

interface TieredAffix {
  row: AffixRow;
  tier: number;
  isEquipProp: boolean;
  props: AttrList;
}

/** The role's and the pets' equipment follow the same rules, each with its own two tables. */
export class PieceRules {
  constructor(
    private readonly pieces: { getCfg(id: number): { prop: AttrPair[] } | undefined },
    private readonly affixes: { getCfg(id: number): AffixRow | undefined },
  ) {}

  baseProps({ cfgId, pv }: EquipGS2C): AttrPair[] {
    const props = this.pieces.getCfg(cfgId)?.prop ?? [];
    return props.map(([key, value]) => [key, Math.floor((value * pv) / 100)]);
  }

  /** Unrounded, and equal keys stay apart. */
  affixProps(ids: readonly number[], percents: readonly number[], isEquipProp = false): AttrPair[] {
    return ids.flatMap((id, i) =>
      (this.affixRow(id)?.[isEquipProp ? "equipProp" : "prop"] ?? [])
        .filter(([key, value]) => value !== 0 && VQPropTbl.getCfg(key))
        .map(([key, value]): AttrPair => [key, scaled(value, percents[i])]),
    );
  }

  /** The second set of affixes, each in the variant that its tier code picks. */
  tieredAffixes(piece: EquipGS2C): TieredAffix[] {
    return piece.affixArr2.flatMap((id, i) => {
      const row = this.affixRow(id);
      return (row && tieredAffix(row, piece.affixArr3[i])) ?? [];
    });
  }

  tieredProps(piece: EquipGS2C, isEquipProp = false): AttrPair[] {
    return this.tieredAffixes(piece)
      .filter((affix) => affix.isEquipProp === isEquipProp)
      .flatMap((affix) => affix.props.map(([key, value]): AttrPair => [key, value]));
  }

  /** All that the piece gives its wearer, in whole points. */
  totalProps(piece: EquipGS2C): AttrPair[] {
    const affixes = (isEquipProp: boolean) =>
      sumProps([
        this.affixProps(piece.affixArr, piece.affixMutilArr, isEquipProp),
        this.tieredProps(piece, isEquipProp),
      ]);
    const own = equipPropAddApply(this.baseProps(piece), affixes(true));
    return sumProps([own, affixes(false)]).map(([key, value]) => [key, Math.floor(value)]);
  }

  affixLines(link: string, ids: readonly number[], percents: readonly number[]): DisplayLine[] {
    return ids.flatMap((id, i) => {
      const row = this.affixes.getCfg(id);
      return displayLines(link, [...(row?.prop ?? []), ...(row?.equipProp ?? [])], percents[i]);
    });
  }

  bothSetsLines(piece: EquipGS2C, link: string): DisplayLine[] {
    return [
      ...this.affixLines(link, piece.affixArr, piece.affixMutilArr),
      ...this.affixLines(link, piece.affixArr2, piece.affixMutilArr2),
    ];
  }

  private affixRow(id: number): AffixRow | undefined {
    const row = this.affixes.getCfg(id);
    if (!row) console.error(`no equipment affix ${id}`);
    return row;
  }
}

export const roleEquipment = new PieceRules(VQEquipmentTbl, VQEquipAffixTbl);
export const petEquipment = new PieceRules(VQPetEquipmentTbl, VQPetEquimentAffixTbl);

/** Nothing for a code outside 1 to 14. */
export function tieredAffix(row: AffixRow, code: number | undefined): TieredAffix | undefined {
  if (!code || code < 1 || code > 2 * TIERS) return undefined;
  const isEquipProp = code <= TIERS;
  const tier = (isEquipProp ? code : code - TIERS) as Tier;
  const props = row[`${isEquipProp ? "equipProp" : "prop"}_${tier}`] ?? [];
  return { row, tier, isEquipProp, props };
}

/** In place. A percentage raises the base value, never the flat bonus beside it. */
export function equipPropAddApply(base: AttrPair[], equipProps: AttrList): AttrPair[] {
  const bonuses = new Map(sumProps([equipProps]));
  for (const pair of base) {
    const [key, value] = pair;
    if (key.includes(MULTI)) continue;
    pair[1] += Math.max(bonuses.get(key) ?? 0, 0) + gainOf(value, bonuses.get(key + MULTI));
  }
  return base;
}

export function displayLines(
  link: string,
  props: AttrList,
  percent = 0,
  quality = 1,
): DisplayLine[] {
  return props.flatMap(([key, raw]) => {
    const whole = Math.floor(raw);
    const prop = whole !== 0 && lineText(key, Math.floor(scaled(whole, percent)), link);
    return prop ? { quality, prop } : [];
  });
}

/** The text of each attribute that has a row, by its key. */
export function lineTexts(
  props: AttrList,
  link: string,
  format?: (value: number) => string,
): Dictionary<string, string> {
  const texts = new Dictionary<string, string>();
  for (const [key, value] of props) {
    const text = lineText(key, value, link, format);
    if (text) texts.set(key, text);
  }
  return texts;
}

function lineText(
  key: string,
  value: number,
  link: string,
  format = (flat: number) => StringUtils.convertNum(flat),
): string | undefined {
  const row = VQPropTbl.getCfg(key);
  return (
    row && row.name + link + (row.unit === "%" ? value / 100 : format(value)) + (row.unit ?? "")
  );
}

/** A percentage on a piece raises that piece alone; elsewhere the same words mean all that its wearer has. */
export const ofPiece = (line: string): string => line.replace(/^(.+)百分比/, "本件$1");

/** A strength of 0, or none, is 100 per cent. */
function scaled(value: number, percent: number | undefined): number {
  return (value * (percent || 100)) / 100;
}
