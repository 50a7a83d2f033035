/** The battle screen and its small views. */
export * from "./combatView";
export * from "./deck";
export * from "./header";
export * from "./infoViews";
export * from "./PopBigSkill";
export * from "./startView";
export * from "./teamView";
