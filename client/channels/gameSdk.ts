import { RoleInfoCtrlType } from "../message/enums/login";
import { single } from "../src/single";
import type { baseSdk } from "./baseSdk";

/** The game's way to the platform: `gameSdk.Ins.sdk?.dataPlacement?.(code)`. */
export class gameSdk {
  static readonly RoleInfoCtrlType = RoleInfoCtrlType;

  static get Ins(): gameSdk {
    return single(gameSdk);
  }

  sdk: baseSdk | undefined;

  /** Takes up the SDK object that the channel has installed. */
  init(): void {
    this.sdk = globalThis.zvh5sdk;
  }
}
