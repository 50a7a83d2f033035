/**
 * What many views draw alike: `import * as VQViewUtils from ".../utils/VQViewUtils"`. Managers import
 * from the single files, so that the rest is fetched with the first view that needs it.
 */
export { UIColor } from "../UIColor";
export * from "./battleView";
export * from "./bigSkillGuide";
export * from "./controls";
export * from "./exploreEffects";
export * from "./heroRecords";
export * from "./lingBaoInfos";
export * from "./items";
export * from "./qualitySign";
export * from "./motions";
export * from "./players";
export * from "./showPlayer";
export * from "./replies";
export * from "./skeletons";
export * from "./skillLinks";
