import { sheet, table } from "./accessor";
import * as tbl from "./rows/basics";

/** A quality is a grade, or from 100 on a raw code: grade × 100 + plus level. */
export class VQQualityTbl extends sheet(tbl.VQQuality, "ID") {
  static getRealQuality(quality: number): number {
    return quality < 100 ? quality : Math.floor(quality / 100);
  }

  static getCfg(quality: number): VQQualityTbl | undefined {
    // Reborn pets have grades above 10, whose last digit is their colour.
    return VQQualityTbl.DIC?.get(quality < 100 ? quality : Math.floor(quality / 100) % 10);
  }

  static getColor(quality: number): string {
    return VQQualityTbl.getCfg(quality)?.color ?? "#ffffff";
  }

  static readonly getQualitySignC1 = getQualitySignC1;
}

/** Page of the quality sign: 0 hidden, 1 the grade alone, 2 with its plus level. */
export function getQualitySignC1(quality: number): number {
  if (!VQQualityTbl.getCfg(quality)) return 0;
  return quality >= 100 && quality % 100 > 0 ? 2 : 1;
}

export class z7z8Tbl extends table(tbl.z7z8, "id") {
  /** Skins unlocked during this run, each with the value 1. */
  static readonly newMainShipSkinIds = new Map<number, number>();
  static readonly newPlaneSkinIds = new Map<number, number>();

  static getValue(key: string): z7z8Tbl["value"] | undefined {
    return z7z8Tbl.getCfg(key)?.value;
  }

  static getValueToNumber(key: string): number | undefined {
    const value = z7z8Tbl.getValue(key);
    return value === undefined ? undefined : Number(value);
  }

  static getValueToArrNumber(key: string): number[] | undefined {
    const value = z7z8Tbl.getValue(key);
    return Array.isArray(value) ? value : undefined;
  }

  static getValueToDic(key: string): Map<string, string> | undefined {
    const value = z7z8Tbl.getValue(key);
    return typeof value === "object" && !Array.isArray(value)
      ? new Map(Object.entries(value))
      : undefined;
  }
}
