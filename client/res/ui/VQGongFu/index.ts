export * from "./parts";
export * from "./stages";
export * from "./windows";
