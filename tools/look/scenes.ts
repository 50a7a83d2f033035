import { readdirSync, readFileSync } from "node:fs";

const FOLDER = "client/look";
const ENDING = ".look.ts";

export interface Scene {
  name: string;
  /** The file of client/look that holds it. */
  topic: string;
  /** The page that it plays on. */
  page: string;
}

/** The scenes of client/look, read from its text so that one broken file does not stop the rest. */
export function findScenes(): Scene[] {
  return readdirSync(FOLDER)
    .filter((file) => file.endsWith(ENDING))
    .flatMap((file) => {
      const source = readFileSync(`${FOLDER}/${file}`, "utf8");
      return [...source.matchAll(/^export const (\w+) = (\w+)\(/gm)].map(([, name, kind]) => ({
        name,
        topic: file.slice(0, -ENDING.length),
        page: kind === "onStage" ? "look/stage.html" : "index.html",
      }));
    });
}
