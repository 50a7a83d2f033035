/*
 * Passes the game's SDK calls to one `HVZvSDK` bridge and turns its promised results into the
 * callbacks that the game expects. Payments and advertisements come down to a yes or no, while a
 * login also leaves the player's name and picture on the object. Role reports and event points are
 * sent without waiting for an answer.
 */
import { page } from "../../engine/host/page";
import { RELOADING_CHANNELS } from "../cfg/local";
import type { baseSdk, Verdict } from "./baseSdk";
import { HVZvSDK, ZVSDKDefine, type ZVSDKResult } from "./hvzvsdk";
import type { PayVo, RoleInfo } from "./records";
import * as zvgame from "./zvgame";

/** A publisher's channel: everything goes over the bridge. */
export class channel_bridge extends zvgame.ChannelBase implements baseSdk {
  /**
   * Undefined until a login has answered, and again after one that failed.
   */
  userHeadUrl: string | undefined;
  userNickName: string | undefined;
  /**
   * Field initialisers run after the base constructor, which has to have set `channelId` by then.
   */
  private readonly bridge = new HVZvSDK(this.channelId);

  /** Where the login does not load the page anew, the way back to it is ours. */
  logout(): void {
    void this.bridge
      .logout()
      .then(() => RELOADING_CHANNELS.includes(this.channelId) || page.reload());
  }

  reportRole(role: RoleInfo): void {
    void this.bridge.report(role);
  }

  pay(order: PayVo, callback: Verdict): void {
    void this.bridge.pay(order).then((result) => callback(isSuccess(result)));
  }

  showAdvert(key: string | number, callback: Verdict): void {
    void this.bridge.advert(key).then((result) => callback(isSuccess(result)));
  }

  protected identify(_userName: string, done: (identity: zvgame.Identity) => void): void {
    void this.bridge.login().then((result) => {
      // A failed login gives an empty object here, so `done` is still called, without a name or
      // token.
      const { useracc, token, nickName, headUrl } = (isSuccess(result) && result.data) || {};
      this.userNickName = textOf(nickName);
      this.userHeadUrl = textOf(headUrl);
      done({ useracc: textOf(useracc) ?? "", token: textOf(token) ?? "" });
    });
  }

  protected eventPoint(event: string | number): void {
    void this.bridge.report({ event });
  }
}

/**
 * A cancelled call, a failed one and an answer without a code all count as no success.
 */
function isSuccess({ code }: ZVSDKResult): boolean {
  return code === ZVSDKDefine.Code.Success;
}

function textOf(value: unknown): string | undefined {
  return typeof value === "string" ? value : undefined;
}
