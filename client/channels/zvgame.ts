/** What all of our channels have in common. */
import type { baseSdk } from "./baseSdk";
import { AccountC2LG, Platform_s } from "./records";
import { ZVSDKUtils } from "./ZVSDKUtils";

const PLATFORMS = { and: Platform_s.ADR, ios: Platform_s.IOS, h5: Platform_s.H5 };

/** Who has logged in, as a channel knows him. */
export type Identity = Partial<Pick<AccountC2LG, "useracc" | "token">>;

/** A channel says who the player is and where event points go; the rest of its SDK is its own. */
export abstract class ChannelBase implements baseSdk {
  readonly shushu = { track: (name: string): void => this.eventPoint(name) };

  constructor(readonly channelId: number) {}

  /** A login that has failed gives a record without an account, which the login service refuses. */
  login(params: { userName?: string } | undefined, callback: (result: AccountC2LG) => void): void {
    this.identify(params?.userName ?? "", (identity) => {
      const platform = PLATFORMS[ZVSDKUtils.AndroidOrIos()];
      callback(Object.assign(new AccountC2LG(), identity, { channelID: this.channelId, platform }));
    });
  }

  abstract logout(text: string): void;

  dataPlacement(code: number): void {
    this.eventPoint(code);
  }

  customEventApp(key: string): void {
    this.eventPoint(key);
  }

  /** `userName` is what the player has typed on this device, if anything. */
  protected abstract identify(userName: string, done: (identity: Identity) => void): void;

  protected abstract eventPoint(event: string | number): void;
}
