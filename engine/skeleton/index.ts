export * from "./MetaManager";
export * from "./Skeleton";
export { Templet } from "./Templet";
export * from "./TempletLoaded";
