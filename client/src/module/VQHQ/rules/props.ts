/** The attributes that soul lamps, plates and the fire give. Each function adds to the map that it is given. */
import { HorcruxColor } from "../../../../message/enums";
import type { HorcruxFireData, HorcruxUserData } from "../../../../message/vq/VQHorcruxMsg";
import {
  type AttrMap,
  type AttrPair,
  VQHQ2FireTbl,
  VQHQ2LevelTbl,
  VQHQ2PanMapTbl,
  VQHQ2PanTbl,
  VQHQ2StoneLevelTbl,
  VQPropTbl,
} from "../../../tbl";
import type { AttrList } from "../../VQProp/attributes";

/** Lights in a layer of the soul fire. */
export const LIGHTS = 10;

export const COLOURS = [HorcruxColor.Blue, HorcruxColor.Red, HorcruxColor.Green] as const;

const PLATE_COLUMNS = {
  [HorcruxColor.Blue]: ["prop_blue", "up_blue_prop"],
  [HorcruxColor.Red]: ["prop_red", "up_red_prop"],
  [HorcruxColor.Green]: ["prop_green", "up_green_prop"],
} as const;

/** A `multiple` of 0 makes no keys. */
export function setProp(map: AttrMap, props: AttrList, { isAdd = true, multiple = 1 } = {}): void {
  if (multiple === 0) return;
  for (const [key, value] of props)
    map[key] = (map[key] ?? 0) + (isAdd ? 1 : -1) * value * multiple;
}

/** A lamp gives the attributes of its own level; those below are not summed. */
export function getOneHLProp(id: number, level: number, map: AttrMap = {}): AttrMap {
  setProp(map, VQHQ2LevelTbl.getCfg(id, level)?.up_prop ?? []);
  return map;
}

export function getAllHLProp({ horcruxDic }: HorcruxUserData, map: AttrMap): void {
  for (const { id, lv } of Object.values(horcruxDic)) getOneHLProp(id, lv, map);
}

/** One plate with so many cells filled. */
export function getHPProp(
  colour: HorcruxColor,
  square: number,
  cells: number,
  isFull: boolean,
  map: AttrMap = {},
): AttrMap {
  const row = VQHQ2PanTbl.getCfg(square);
  const columns = PLATE_COLUMNS[colour] as (typeof PLATE_COLUMNS)[HorcruxColor] | undefined;
  if (!row || !columns) return map;
  setProp(map, row[columns[0]], { multiple: cells });
  if (isFull) setProp(map, row[columns[1]]);
  return map;
}

/** The levels below a colour's own are full plates; on its own, the cells count that the record's stones cover. */
export function getOneHSProp(
  { hsfDic }: HorcruxUserData,
  colour: HorcruxColor,
  map: AttrMap = {},
): AttrMap {
  const plate = hsfDic[colour];
  if (!plate) return map;
  const covered = plate.storeArr.reduce((sum, stone) => sum + stone.colorArr.length, 0);
  for (let level = 1; level <= plate.lv; level++) {
    const row = VQHQ2StoneLevelTbl.getCfg(level);
    const size = row && VQHQ2PanMapTbl.getCfg(row.map_id)?.number;
    if (!row || !size) continue;
    const cells = level < plate.lv ? size : Math.min(covered, size);
    getHPProp(colour, row.square, cells, cells === size, map);
  }
  return map;
}

export function getHSProp(souls: HorcruxUserData, map: AttrMap): void {
  for (const colour of COLOURS) getOneHSProp(souls, colour, map);
}

/** The lights that burn on the fire's level, those of its finished layers too. */
export const lightsOf = ({ layer, num }: HorcruxFireData): number =>
  Math.max(0, layer - 1) * LIGHTS + num;

/** `lights` burn on the level `lv`; each level below is whole, and the highest once all its lights burn. */
export function getFireProp(lv: number, lights: number, map: AttrMap): void {
  for (const row of VQHQ2FireTbl.getAllCfg()) {
    if (row.level > lv) continue;
    const isTop = row.level === VQHQ2FireTbl.maxLv;
    const isWhole = row.level < lv || (isTop && lights >= row.sum);
    const draws = (isWhole ? row.sum : Math.min(lights, row.sum)) * row.number;
    const counts = sharesOf(row, draws);
    row.prop.forEach((pair, at) => setProp(map, [pair], { multiple: counts[at] }));
    if (isWhole) setProp(map, row.stage_prop);
  }
}

/** How often each attribute has come up: always the one that lags most behind its weight, so every fire is alike. */
function sharesOf({ random_number: weights }: VQHQ2FireTbl, draws: number): number[] {
  const total = weights.reduce((sum, weight) => sum + weight, 0);
  const counts = weights.map(() => 0);
  for (let draw = 1; draw <= draws; draw++) {
    const lags = weights.map((weight, at) => weight * draw - counts[at] * total);
    counts[lags.indexOf(Math.max(...lags))]++;
  }
  return counts;
}

export function propToArr2(map: AttrMap): AttrPair[] {
  return Object.entries(map);
}

export function propOneStr(key: string, value: number): string {
  return VQPropTbl.convertPropValueToText(key, value);
}
