/** What many views draw alike: `import * as VQViewUtils from ".../utils/VQViewUtils"`. */
export { UIColor } from "../UIColor";
export * from "./battleView";
export * from "./controls";
export * from "./exploreEffects";
export * from "./heroRecords";
export * from "./items";
export * from "./motions";
export * from "./players";
export * from "./replies";
export * from "./skeletons";
export * from "./skillLinks";
