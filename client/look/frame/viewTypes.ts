/*
 * Compile-time lookup from a view's name to the arguments its class takes.
 */
import type { FUIBase } from "../../src/manager/FGUI";
import type { ArgsOf } from "../../src/manager/FGUI/UIData";
import type { UIInfo } from "../../src/manager/FGUI/UIInfo";
import type { allViews } from "../../src/manager/FGUI/UINameConst";

export type ViewName = keyof typeof allViews;

export type ArgsOfView<Name extends ViewName> =
  (typeof allViews)[Name] extends UIInfo<infer View extends FUIBase> ? ArgsOf<View> : never;

/** The views that cannot be opened without arguments. */
export type NeedingArgs = {
  /**
   * Names whose arguments admit undefined become never, which vanishes from the union.
   */
  [Name in ViewName]: undefined extends ArgsOfView<Name> ? never : Name;
}[ViewName];
