export { item, type ItemLook, type Kind } from "./items";
export { guildBanner } from "./guild";
export { sign, signFor, signs, type SignKey } from "./signs/signs";
