/** The main screen and its bottom bar. */
export * from "./bottomBar";
export * from "./currency";
export * from "./exploreGroup";
export * from "./mainView";
export * from "./menu";
export * from "./progress";
