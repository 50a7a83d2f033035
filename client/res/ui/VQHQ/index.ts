export * from "./lamp";
export * from "./main";
export * from "./parts";
export * from "./plate";
export * from "./summon";
