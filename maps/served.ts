import { readdirSync, readFileSync } from "node:fs";
import { join, sep } from "node:path";
import { fileURLToPath } from "node:url";
import { MAP_FOLDER } from "../client/src/module/fakeWorld/map/tiledMap";

const ROOT = fileURLToPath(new URL(".", import.meta.url));
const FOLDERS = ["home", "rooms", "slg", "tiles"];

/** Every map and tile set, by its path below the page's root. */
export function mapFiles(): [path: string, text: string][] {
  return FOLDERS.flatMap((folder) =>
    readdirSync(join(ROOT, folder), { recursive: true, encoding: "utf8" })
      .filter((file) => file.endsWith(".json"))
      .map((file): [string, string] => [
        `${MAP_FOLDER}/${folder}/${file.replaceAll(sep, "/")}`,
        readFileSync(join(ROOT, folder, file), "utf8"),
      ]),
  );
}
