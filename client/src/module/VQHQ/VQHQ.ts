/** The attributes that soul lamps, plates and the fire give: `import * as VQHQ`. Each adds to the map that it is given. */
import { HorcruxColor } from "../../../message/enums";
import type { HorcruxUserData } from "../../../message/vq/VQHorcruxMsg";
import {
  type AttrMap,
  type AttrPair,
  VQHQ2FireTbl,
  VQHQ2LevelTbl,
  VQHQ2PanMapTbl,
  VQHQ2PanTbl,
  VQHQ2StoneLevelTbl,
  VQPropTbl,
} from "../../tbl";
import type { AttrList } from "../VQProp/attributes";

const COLOURS = [
  [HorcruxColor.Blue, "prop_blue", "up_blue_prop"],
  [HorcruxColor.Red, "prop_red", "up_red_prop"],
  [HorcruxColor.Green, "prop_green", "up_green_prop"],
] as const;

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
  const [, ofCell, bonus] = COLOURS.find(([one]) => one === colour) ?? [];
  if (!row || !ofCell || !bonus) return map;
  setProp(map, row[ofCell], { multiple: cells });
  if (isFull) setProp(map, row[bonus]);
  return map;
}

/** The levels below a colour's own are full plates; on its own, the cells count that stones cover. */
export function getHSProp({ hsfDic }: HorcruxUserData, map: AttrMap): void {
  for (const [colour] of COLOURS) {
    const plate = hsfDic[colour];
    if (!plate) continue;
    const covered = plate.storeArr.reduce((sum, stone) => sum + stone.colorArr.length, 0);
    for (let level = 1; level <= plate.lv; level++) {
      const row = VQHQ2StoneLevelTbl.getCfg(level);
      const size = row && VQHQ2PanMapTbl.getCfg(row.map_id)?.number;
      if (!row || !size) continue;
      const cells = level < plate.lv ? size : Math.min(covered, size);
      getHPProp(colour, row.square, cells, cells === size, map);
    }
  }
}

/** The record does not tell which attributes each light has drawn, so a light counts with its average. */
export function getFireProp(lv: number, num: number, map: AttrMap): void {
  const fire: AttrMap = {};
  for (const row of VQHQ2FireTbl.getAllCfg().filter(({ level }) => level <= lv)) {
    const draws = (row.level < lv ? row.sum : num) * row.number;
    const weights = row.random_number.reduce((sum, weight) => sum + weight, 0);
    row.prop.forEach((pair, i) =>
      setProp(fire, [pair], { multiple: (draws * row.random_number[i]) / weights }),
    );
    if (row.level < lv) setProp(fire, row.stage_prop);
  }
  setProp(
    map,
    propToArr2(fire).map(([key, value]) => [key, Math.round(value)]),
  );
}

export function propToArr2(map: AttrMap): AttrPair[] {
  return Object.entries(map);
}

export function propOneStr(key: string, value: number): string {
  return VQPropTbl.convertPropValueToText(key, value);
}
