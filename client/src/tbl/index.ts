export * from "./accessors";
export type * from "./cells";
export { Dictionary } from "./Dictionary";
export { loadSheet, type SheetData } from "./loadSheet";
export { TABLES_URL } from "./container";
export { loadContainer, loadingSheets, preparingSheets } from "./registry";
export { sheetRegistry } from "./sheetRegistry";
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
export { type FunctionFacts, meetsFunctionCondition } from "./functionConditions";
export { drawnGains, fixedGains, givesGoods, type Recipe, recipeOf } from "./itemEffects";
