import { gameSetting } from "./gameSetting";
import { local } from "./local";

/** Keys that no script of ours holds: the shell of a staff build sets them before the page runs. */
interface StaffSettings {
  /** Signs a login under maintenance. */
  maintenanceKey?: string;
  /** The debug layer may be opened. */
  debugLayer?: boolean;
}

export type ZvCfg = typeof gameSetting & typeof local & StaffSettings;

declare global {
  var zvCfg: Partial<ZvCfg> | undefined;
}

/** The settings of this run; on a page also the global `zvCfg`. */
export const zvCfg: ZvCfg = { ...gameSetting, ...local };

/** Copies settings over those of the page, if it has any. */
export function mergeSettings(settings: Partial<ZvCfg>): void {
  if (globalThis.zvCfg) Object.assign(globalThis.zvCfg, settings);
}

/** Makes `zvCfg` the page's, keeping the keys that the app's shell has set and we do not hold. */
export function publishSettings(): void {
  globalThis.zvCfg = Object.assign(zvCfg, globalThis.zvCfg);
  mergeSettings(gameSetting);
  mergeSettings(local);
}
