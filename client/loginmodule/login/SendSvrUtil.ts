import { page } from "../../../engine/host";
import { LOCAL_CHANNEL } from "../../cfg/local";
import { zvCfg } from "../../cfg/zvCfg";
import type { zvgamepreloadjdk } from "../../domres/preload";

/** The page's preloader; a mini-game's host has none. */
export function preloader(): typeof zvgamepreloadjdk | undefined {
  return page.getGlobal("zvgamepreloadjdk");
}

/** For the files that come before the manifest: a new game version must not get them from the cache. */
export function withGameVersion(url: string): string {
  const version = preloader()?.gameversion;
  return version ? `${url}?v=${version}` : url;
}

/** Event points for the channel. */
export class SendSvrUtil {
  static customSendEvent(key: string): void {
    if (zvCfg.channelType !== LOCAL_CHANNEL && zvCfg.isAutoEnter) SendSvrUtil.channelData(key);
  }

  static channelData(key: string): void {
    preloader()?.channelData(key);
  }
}
