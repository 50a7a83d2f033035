import type { MsgCheckType } from "../../channels/baseSdk";
import { gameSdk } from "../../channels/gameSdk";
import { RoleInfo } from "../../channels/records";

/** Calls into the platform, each with the answer that holds when the platform lacks it. */
export class SDKUtils {
  static openQuestionnaire(): void {
    gameSdk.Ins.sdk?.openQuestionnaire?.();
  }

  /** Asks whether a typed text may be used. */
  static msgCheck(type: MsgCheckType, content: string, done: (success: boolean) => void): void {
    const { sdk } = gameSdk.Ins;
    if (sdk?.msgCheck) sdk.msgCheck({ type, content }, done);
    else done(true);
  }

  static reportRole(role: Partial<RoleInfo>): void {
    gameSdk.Ins.sdk?.reportRole?.(Object.assign(new RoleInfo(), role));
  }
}
