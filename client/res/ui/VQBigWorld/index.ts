export * from "./map";
export * from "./marks";
export * from "./tips";
