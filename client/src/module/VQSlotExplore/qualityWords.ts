/*
 * Writes a rate out of 10,000 as a percentage, 250 as 2.50%, and finds a grade's colour.
 */
import { VQQualityTbl } from "../../tbl";

export const WHOLE = 10_000;

export const percentOf = (rate: number): string => `${((rate * 100) / WHOLE).toFixed(2)}%`;
/** On paper. */
export const gradeColour = (grade: number): string | undefined =>
  VQQualityTbl.getCfg(grade)?.stroke2;
