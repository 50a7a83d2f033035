import { LOCAL_CHANNEL } from "../cfg/local";
import { zvCfg } from "../cfg/zvCfg";
import type { baseSdk } from "./baseSdk";
import { AccountC2LG, Platform_s, type RoleInfo } from "./records";
import { ZVSDKUtils } from "./ZVSDKUtils";

const PLATFORMS = { and: Platform_s.ADR, ios: Platform_s.IOS, h5: Platform_s.H5 };

/**
 * The channel without a platform: the account is the name that the player gives, and events go to
 * the console. It has no payment and checks no texts.
 */
export class channel_local implements baseSdk {
  readonly channelId = LOCAL_CHANNEL;
  readonly shushu = { track: (name: string): void => note("track", name) };

  login(params: { userName?: string } | undefined, callback: (result: AccountC2LG) => void): void {
    const account = new AccountC2LG();
    account.useracc = params?.userName ?? "";
    account.channelID = this.channelId;
    account.platform = PLATFORMS[ZVSDKUtils.AndroidOrIos()];
    callback(account);
  }

  logout(): void {
    note("logout");
  }

  dataPlacement(code: number): void {
    note("dataPlacement", code);
  }

  customEventApp(key: string): void {
    note("customEventApp", key);
  }

  reportRole(role: RoleInfo): void {
    note("reportRole", role.dataType, role.zoneName);
  }

  iplocation(_text: string, callback: (region: string) => void): void {
    callback("本地");
  }
}

/** Makes the local channel the page's SDK. Any other channel's is installed by the app's shell. */
export function installChannel(): void {
  if (zvCfg.channelType === LOCAL_CHANNEL) globalThis.zvh5sdk = new channel_local();
  console.log(globalThis.zvh5sdk ? "渠道h5SDK注入成功" : "渠道h5SDK注入失败");
}

function note(...what: (string | number)[]): void {
  console.log("[channel_local]", ...what);
}
