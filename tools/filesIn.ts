import { readdirSync } from "node:fs";

/** As the project writes paths, on Windows too. */
export const slashed = (path: string): string => path.replaceAll("\\", "/");

/**
 * Everything in a folder and in those within it, by its path below that, in the same order on every
 * system. Hidden files are no part of the project: a Mac leaves a .DS_Store wherever one has looked.
 */
export const filesIn = (folder: string | URL): string[] =>
  readdirSync(folder, { recursive: true, encoding: "utf8" })
    .map(slashed)
    .filter((path) => !/(^|\/)\./.test(path))
    .sort();
