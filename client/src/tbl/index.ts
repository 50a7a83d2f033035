export * from "./accessors";
export type * from "./cells";
export { Dictionary } from "./Dictionary";
export { loadSheet, type SheetData } from "./loadSheet";
export { loadSheets, sheetRegistry, type TableContainer, TABLES_URL } from "./registry";
export { tbl } from "./tblMax";
export {
  conditionProgress,
  furthestExploreEvent,
  isMet,
  type Progress,
  type Standing,
} from "./conditionCatalogue";
export { patchTableWithClone } from "./patchTableWithClone";
export { dropIconUrl, VQ_PLAYER_URL } from "./pictures";
export { inRange } from "./ranges";
export { type PassLevel, VQBattlePassHelper } from "./VQBattlePassHelper";
