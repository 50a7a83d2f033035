import { VQQualityTbl } from "../../tbl";

export const WHOLE = 10_000;

export const percentOf = (rate: number): string => `${((rate * 100) / WHOLE).toFixed(2)}%`;
export const gradeName = (grade: number): string => `${VQQualityTbl.getCfg(grade)?.quality}品`;
/** On paper. */
export const gradeColour = (grade: number): string | undefined =>
  VQQualityTbl.getCfg(grade)?.stroke2;
