export type { CellKind } from "./CellPool";
export * from "./ListEvent";
export * from "./makers";
export * from "./ScrollPane";
export * from "./UIList";
export * from "./UIPanel";
export * from "./UIScrollable";
export * from "./UITree";
