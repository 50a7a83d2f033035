import { execFile } from "node:child_process";
import { availableParallelism } from "node:os";
import { fileURLToPath } from "node:url";
import { promisify } from "node:util";

const SCRIPT = fileURLToPath(new URL("drawSheet.ts", import.meta.url));

/** Each picture drawn copies the whole sheet, so large ones take minutes. */
const MOST_A_SHEET = 60;

/**
 * Lays the folder's pictures of these names side by side, each under its name; an empty name leaves
 * its place free. Gives the files.
 */
export async function writeContactSheets(
  folder: string,
  title: string,
  names: readonly string[],
): Promise<string[]> {
  const sheets = Array.from({ length: Math.ceil(names.length / MOST_A_SHEET) }, (_, at) => ({
    file: `${folder}/${title}${names.length > MOST_A_SHEET ? `-${at + 1}` : ""}.jpg`,
    names: names.slice(at * MOST_A_SHEET, (at + 1) * MOST_A_SHEET),
  }));
  const waiting = sheets.values();
  const work = async () => {
    for (const { file, names: shown } of waiting)
      await promisify(execFile)(process.execPath, [
        ...process.execArgv,
        SCRIPT,
        folder,
        file,
        ...shown,
      ]);
  };
  await Promise.all(Array.from({ length: availableParallelism() }, work));
  return sheets.map(({ file }) => file);
}
