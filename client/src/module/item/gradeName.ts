import { VQQualityTbl } from "../../tbl";

/** "良品" for 2. */
export const gradeName = (grade: number): string =>
  `${VQQualityTbl.getCfg(grade)?.quality ?? ""}品`;
