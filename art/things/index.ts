export { item, type ItemLook, type Kind } from "./items";
export { guildBanner } from "./guild";
export type { MainSignKey } from "./signs/mainScreen";
export { sign, signFor, signs, type SignKey } from "./signs/signs";
