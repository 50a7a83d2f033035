export * from "./lists";
export * from "./results";
export * from "./venue";
