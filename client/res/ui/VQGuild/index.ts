export * from "./hall";
export * from "./join";
export * from "./main";
export * from "./map";
export * from "./parts";
export * from "./ranks";
