export { brightness, type ColourMatrix } from "./colourMatrix";
export * from "./DisplayNode";
export * from "./launch";
export * from "./NodeEvent";
export { Pointer } from "./Pointer";
export * from "./stage";
export type { VectorGraphics } from "./VectorGraphics";
