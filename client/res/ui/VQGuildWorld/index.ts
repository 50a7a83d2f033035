/** The guild's world: what lies over its map, and what stands on it. */
export * from "./hud";
export * from "./luck";
export * from "./markers";
export * from "./tips";
export * from "./module";
export * from "./news";
export * from "./spoils";
