export * from "./pages";
export * from "./parts";
export * from "./windows";
