import { VQGuildMgr } from "./VQGuildMgr";

/** For `offer`: what a guild does together. */
export const whyNoGuild = (): string | undefined =>
  VQGuildMgr.ins.inGuild ? undefined : "请先加入探宝团";
