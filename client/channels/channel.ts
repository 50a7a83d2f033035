import { LOCAL_CHANNEL } from "../cfg/local";
import { zvCfg } from "../cfg/zvCfg";
import { channel_bridge } from "./channel_bridge";
import { channel_local } from "./channel_local";
import { ChannelBase } from "./zvgame";

export const channel = { channel_local, channel_bridge };

/** Makes this deployment's channel the page's SDK. A publisher's own SDK object, if there, stays. */
export function installChannel(): void {
  const { channelType } = zvCfg;
  if (channelType === LOCAL_CHANNEL) globalThis.zvh5sdk = new channel.channel_local();
  else if (!globalThis.zvh5sdk || globalThis.zvh5sdk instanceof ChannelBase)
    globalThis.zvh5sdk = new channel.channel_bridge(channelType);
  console.log(globalThis.zvh5sdk ? "渠道h5SDK注入成功" : "渠道h5SDK注入失败");
}
