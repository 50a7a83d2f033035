export * from "./auction";
export * from "./exchange";
export * from "./frame";
