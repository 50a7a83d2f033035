// Every number that client, server and tables agree on. Where a comment names a table column,
// the rows hold these numbers: change both or neither.
export * from "./combatBuffs";
export * from "./combatSkills";
export * from "./combatTurns";
export * from "./combatUnits";
export * from "./commerce";
export * from "./conditions";
export * from "./customData";
export * from "./dog";
export * from "./exploration";
export * from "./fights";
export * from "./functions";
export * from "./growth";
export * from "./guides";
export * from "./guild";
export * from "./guildWorld";
export * from "./items";
export * from "./login";
export * from "./pets";
export * from "./playModes";
export * from "./rankings";
export * from "./recordCodes";
export * from "./screens";
export * from "./social";
export * from "./sounds";
export * from "./teams";
export * from "./world";
