/** The login's screens. They take the kit file by file: the rest of it can come with the game. */
export * from "./boards";
export * from "./dialogs";
export * from "./title";
