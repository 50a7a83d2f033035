export * from "./growth";
export * from "./main";
export * from "./parts";
export * from "./tips";
