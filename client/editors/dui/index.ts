/** The immediate-mode UI of the editors. README.md tells how to use it. */
export { createDuiContext } from "./context";
export { curDUI } from "./current";
export * from "./edits";
export { duiBegin, duiEnd } from "./frame";
export * from "./groups";
export * from "./ids";
export * from "./interaction";
export * from "./layout";
export * from "./multi";
export * from "./records";
export * from "./widgets";
