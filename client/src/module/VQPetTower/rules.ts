/** What the tower's screens and the server both judge by. */
import type { cPetTower } from "../../../message/vq/playModeData";
import type { PetTowerTbl } from "../../tbl";

/** One of the ways through a storey. */
export interface Way {
  group: number;
  monster: number;
  scale: number;
  /** The kind of its monsters, as that of pets. */
  kind: number;
}

export const WAYS = [1, 2, 3] as const;
export const NO_CARD = -1;

/** `index` counts from 1. */
export function wayOf(row: PetTowerTbl, index: number): Way | undefined {
  const at = WAYS.find((way) => way === index);
  const group = at && row[`monstergroup${at}`];
  if (!at || typeof group !== "number" || !(group > 0)) return undefined;
  return {
    group,
    monster: row[`showmonster${at}`],
    scale: row[`monsterscale${at}`],
    kind: row[`monstertype${at}`],
  };
}

export const lastWay = (row: PetTowerTbl): number => WAYS.findLast((at) => wayOf(row, at)) ?? 0;

/** The storeys whose offers are still to be picked, the lowest first. */
export const pendingStoreys = ({ selCards }: Pick<cPetTower, "selCards">): number[] =>
  Object.keys(selCards)
    .map(Number)
    .sort((a, b) => a - b);

export const whyNoLineup = (pets: readonly unknown[]): string =>
  pets.length > 0 ? "" : "需上阵灵兽";

/** `standing`: how many of his lineup can still fight today. */
export const whyNoFight = (standing: number): string =>
  standing > 0 ? "" : "灵兽都累倒了，明天再来";
