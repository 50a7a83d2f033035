/** `npx tsx tables/unread.ts` names the filled sheets that nothing reads: a change there has no effect. */
import { readdirSync, readFileSync } from "node:fs";
import { join } from "node:path";
import { CONFIG_FILES } from "../client/src/tbl/config";
import { sheetRegistry } from "../client/src/tbl/sheetRegistry";
import { readSheets } from "./pack";

const code = ["client", "server"]
  .flatMap((folder) =>
    readdirSync(folder, { recursive: true, encoding: "utf8" }).map((file) => join(folder, file)),
  )
  .filter((file) => /(?<!\.test)\.ts$/.test(file))
  .map((file) => readFileSync(file, "utf8"))
  .join("\n");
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
  if (rows > 0 && !isRead && !(sheet in CONFIG_FILES)) console.log(`${sheet}: ${rows} rows`);
}
