import type { DeputyGS2C } from "../../../message/game/DeputyGS2C";
import { DC } from "../../manager/DataCenter";
import { VQGuildLevelTbl, VQPetTbl } from "../../tbl";
import { VQGuildMgr } from "../VQGuild/VQGuildMgr";
import { petPoints } from "./rules";

/** How many pets a guild can send along in each queue. */
export class VQGuildMirageUtils {
  /** At the guild's own level unless told. */
  static getCarNum(level = VQGuildMgr.ins.selfGuildInfo?.fLv ?? 1): number {
    return VQGuildLevelTbl.getCfg(level)?.car ?? 0;
  }

  /** At the highest level. */
  static get maxCarNum(): number {
    return Math.max(0, ...VQGuildLevelTbl.getAllCfg().map(({ car }) => car));
  }
}

/** What a pet has, and the points that it adds at each ride. */
export function auraOf(pet = 0): { value: number; points: number } {
  const value = VQPetTbl.getCfg(pet)?.element_score ?? 0;
  return { value, points: petPoints(value) };
}

/** Those that add most come first, of equal ones the strongest. */
export const forCar = (pets: readonly DeputyGS2C[]): DeputyGS2C[] =>
  pets.toSorted(
    (a, b) =>
      auraOf(b.cfgId).points - auraOf(a.cfgId).points ||
      DC.getDeputyPower(b) - DC.getDeputyPower(a),
  );
