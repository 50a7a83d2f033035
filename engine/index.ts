export * from "./core";
export * from "./host";
export * from "./display";
export * from "./ui";
export * from "./res";
export * from "./skeleton";
export * from "./text";
