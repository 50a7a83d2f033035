/*
 * Turns a boon's row into the icon and text that both boon views show.
 */
import { signURL } from "../../../res/ui/VQCommon";
import type { VQRogueBoonTbl } from "../../tbl";

/** `VQRogueBoon.valueType` */
const PERCENT = 2;
const SIGNS: Record<string, string | undefined> = {
  ATK: "attack",
  DEF: "defence",
  HP: "life",
  HEAL: "heal",
  TRAP: "trap",
  LOOT: "coin",
  KEY: "key",
  MAP: "map",
  BOSS: "boss",
};

/**
 * Kinds not listed get the general sign.
 */
export const boonSign = ({ att }: VQRogueBoonTbl): string => signURL(SIGNS[att] ?? "blessing");

/**
 * A percentage is stored a hundredfold: 1500 reads 15.
 */
export function boonText({ details, value, valueType }: VQRogueBoonTbl): string {
  return details.replace("{0}", String(valueType === PERCENT ? value / 100 : value));
}
