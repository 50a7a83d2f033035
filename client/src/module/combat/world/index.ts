/** From records to a combat. All of this runs on the server too; `localWorlds.ts` does not. */
export * from "../combat-player/heroSkills";
export * from "../combat-player/monsterParams";
export * from "../combat-player/playerParams";
export * from "./BattleWorld";
export * from "./configSource";
export * from "./levelFight";
export * from "./petTalents";
export * from "./stats";
export * from "./units";
