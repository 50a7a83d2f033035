import { createHash } from "node:crypto";
import { readFileSync, statSync } from "node:fs";
import { join } from "node:path";
import { fileURLToPath } from "node:url";
import { LoginConst } from "../client/loginmodule/login/const/LoginConst";
import { mapFiles } from "../maps/served";
import { tableFiles } from "../tables/pack";
import { filesIn } from "./filesIn";

const PUBLIC = fileURLToPath(new URL("../client/public", import.meta.url));

/** Every data file that the page may ask for, by its path; among them the manifest of all files. */
export function dataFiles(): Map<string, string> {
  const files = new Map([...tableFiles(), ...mapFiles()]);
  const versions = [...files, ...publicFiles()].map(([path, content]) => [
    path,
    createHash("sha1").update(content).digest("hex").slice(0, 8),
  ]);
  return files.set(LoginConst.manifest, JSON.stringify(Object.fromEntries(versions)));
}

/** What client/public holds, by the path at which it is served. */
export function publicFiles(): [path: string, content: Buffer][] {
  return filesIn(PUBLIC)
    .filter((path) => statSync(join(PUBLIC, path)).isFile())
    .map((path) => [path, readFileSync(join(PUBLIC, path))]);
}
