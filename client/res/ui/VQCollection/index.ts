export * from "./deck";
export * from "./growth";
export * from "./parts";
export * from "./tips";
