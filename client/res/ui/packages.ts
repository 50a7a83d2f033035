/*
 * Maps the name of a UI package to a function that imports its module. Reading the table loads
 * nothing: a script is fetched when its function is called, and later calls get the same module
 * again.
 */
import type { PackageSources } from "../../../engine";

/** Where each UI package's module lies. A package that is not named here loads as an empty one. */
export const packageSources: PackageSources = {
  // The paths are written out, not put together from the key, because a bundler has to see each
  // one to cut it into a script of its own.
  TipsSelectView: () => import("./TipsSelectView"),
  VQBattle: () => import("./VQBattle"),
  VQCommon: () => import("./VQCommon"),
  VQCreatePlayer: () => import("./VQCreatePlayer"),
  VQDialog: () => import("./VQDialog"),
  VQDialogEditor: () => import("./VQDialogEditor"),
  VQFuyuan: () => import("./VQFuyuan"),
  VQGetNewFunc: () => import("./VQGetNewFunc"),
  VQGuildWorld: () => import("./VQGuildWorld"),
  VQGetReward: () => import("./VQGetReward"),
  VQResourceRecovery: () => import("./VQResourceRecovery"),
  VQTipsLvUp: () => import("./VQTipsLvUp"),
  VQEffectScroll: () => import("./VQEffectScroll"),
  VQFunctionOpen: () => import("./VQFunctionOpen"),
  VQEquipReplace: () => import("./VQEquipReplace"),
  VQExploreLoading: () => import("./VQExploreLoading"),
  VQMain: () => import("./VQMain"),
  VQMainFunction: () => import("./VQMainFunction"),
  VQPropCompare: () => import("./VQPropCompare"),
  VQPropDetail: () => import("./VQPropDetail"),
  VQTips: () => import("./VQTips"),
  VQTipsPlayerInfo: () => import("./VQTipsPlayerInfo"),
  VQTipsSkill: () => import("./VQTipsSkill"),
};
