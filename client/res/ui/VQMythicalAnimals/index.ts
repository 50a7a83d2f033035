export * from "./bloodTalent";
export * from "./growth";
export * from "./parts";
export * from "./shrine";
