/*
 * Collects the JSON files of four folders beside this module, reading them synchronously and
 * afresh on each call.
 */
import { readFileSync } from "node:fs";
import { join } from "node:path";
import { fileURLToPath } from "node:url";
import { MAP_FOLDER } from "../client/src/module/fakeWorld/map/tiledMap";
import { filesIn } from "../tools/filesIn";

const ROOT = fileURLToPath(new URL(".", import.meta.url));
const FOLDERS = ["home", "rooms", "slg", "tiles"];

/** Every map and tile set, by its path below the page's root. */
export function mapFiles(): [path: string, text: string][] {
  // Paths from filesIn are taken as relative to their folder, since the folder is put before them
  // twice: for serving and for reading.
  return FOLDERS.flatMap((folder) =>
    filesIn(join(ROOT, folder))
      .filter((file) => file.endsWith(".json"))
      .map((file): [string, string] => [
        `${MAP_FOLDER}/${folder}/${file}`,
        readFileSync(join(ROOT, folder, file), "utf8"),
      ]),
  );
}
