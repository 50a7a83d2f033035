/**
 * `npx tsx tables/unread.ts` names the filled sheets that nothing reads, and of the others the filled
 * columns whose name the code never says: a change there has no effect.
 */
import { readdirSync, readFileSync } from "node:fs";
import { join } from "node:path";
import { CONFIG_FILES } from "../client/src/tbl/config";
import { sheetRegistry } from "../client/src/tbl/sheetRegistry";
import { readSheets } from "./pack";

const ROW_CLASSES = join("client", "src", "tbl", "rows");

const files = ["client", "server"]
  .flatMap((folder) =>
    readdirSync(folder, { recursive: true, encoding: "utf8" }).map((file) => join(folder, file)),
  )
  .filter((file) => /(?<!\.test)\.ts$/.test(file));
const textOf = (paths: readonly string[]) =>
  paths.map((file) => readFileSync(file, "utf8")).join("\n");
const code = textOf(files);
const said = new Set(textOf(files.filter((file) => !file.startsWith(ROW_CLASSES))).match(/\w+/g));
/** Some names are put together, as in `buff${grade}Des`: of them the parts tell. */
const isSaid = (column: string) =>
  said.has(column) ||
  (/\d/.test(column) && column.split(/\d+|_/).every((part) => !part || said.has(part)));
const words = new Map<string, number>();
for (const [word] of code.matchAll(/\w+/g)) words.set(word, (words.get(word) ?? 0) + 1);

const sheets = readSheets();
for (const [sheet, accessor] of sheetRegistry()) {
  const rows = sheets.get(sheet)?.length ?? 0;
  const { name } = accessor as unknown as { name: string };
  const own = code.match(new RegExp(`^export class ${name} extends [^]*?\\}$`, "m"))?.[0] ?? "";
  const named = own.match(new RegExp(`\\b${name}\\b`, "g"))?.length ?? 0;
  // One that hands itself to others is read by them.
  const isRead = words.get(name) !== named || own.includes(`(${name},`);
  if (rows === 0 || sheet in CONFIG_FILES) continue;
  if (!isRead) {
    console.log(`${sheet}: ${rows} rows`);
    continue;
  }
  const filled = new Set(sheets.get(sheet)?.flatMap((row) => Object.keys(row)));
  const unsaid = [...filled].filter((column) => !isSaid(column));
  if (unsaid.length > 0) console.log(`${sheet}: ${unsaid.join(", ")}`);
}
