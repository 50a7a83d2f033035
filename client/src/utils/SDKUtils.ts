import type { MsgCheckType, Verdict } from "../../channels/baseSdk";
import { gameSdk } from "../../channels/gameSdk";
import { type PayVo, RoleInfo } from "../../channels/records";

/** Calls into the platform, each with the answer that holds when the platform lacks it. */
export class SDKUtils {
  static openQuestionnaire(): void {
    gameSdk.Ins.sdk?.openQuestionnaire?.();
  }

  /** Asks whether a typed text may be used. */
  static msgCheck(type: MsgCheckType, content: string, done: Verdict): void {
    const { sdk } = gameSdk.Ins;
    if (sdk?.msgCheck) sdk.msgCheck({ type, content }, done);
    else done(true);
  }

  /** Asks whether a chat line may be sent. */
  static chatReceive(nickName: string, ui: string, done: Verdict): void {
    const { sdk } = gameSdk.Ins;
    if (sdk?.chatReceive) sdk.chatReceive({ nickName, ui }, done);
    else done(true);
  }

  static pay(order: PayVo, done: Verdict): void {
    const { sdk } = gameSdk.Ins;
    if (sdk?.pay) sdk.pay(order, done);
    else done(false);
  }

  static showAdvert(key: string | number, done: Verdict): void {
    const { sdk } = gameSdk.Ins;
    if (sdk?.showAdvert) sdk.showAdvert(key, done);
    else done(false);
  }

  static reportRole(role: Partial<RoleInfo>): void {
    gameSdk.Ins.sdk?.reportRole?.(Object.assign(new RoleInfo(), role));
  }
}
