export * from "./equipment";
export * from "./frames";
export * from "./pieces";
export * from "./refine";
