import type { PackageSources } from "../../../engine";

/** Where each UI package's module lies. A package that is not named here loads as an empty one. */
export const packageSources: PackageSources = {
  VQBattle: () => import("./VQBattle"),
  VQCommon: () => import("./VQCommon"),
};
