import { execFile } from "node:child_process";
import { availableParallelism } from "node:os";
import { fileURLToPath } from "node:url";
import { promisify } from "node:util";

const SCRIPT = fileURLToPath(new URL("drawSheet.ts", import.meta.url));

/** What a viewer still shows at a glance. */
const MOST_A_SHEET = 60;

export interface Sheet {
  file: string;
  /** An empty name leaves its place free. */
  names: string[];
  /** As many as make it about as wide as high, unless they are given. */
  columns?: number;
}

/**
 * Lays the folder's pictures of these names side by side, each under its name; an empty name leaves
 * its place free. Gives the files.
 */
export async function writeContactSheets(
  folder: string,
  title: string,
  names: readonly string[],
  { columns, most = MOST_A_SHEET }: { columns?: number; most?: number } = {},
): Promise<string[]> {
  const sheets = Array.from({ length: Math.ceil(names.length / most) }, (_, at): Sheet => ({
    file: `${folder}/${title}${names.length > most ? `-${at + 1}` : ""}.jpg`,
    names: names.slice(at * most, (at + 1) * most),
    columns,
  }));
  // A process takes longer to start than to draw twenty pictures.
  const count = Math.min(availableParallelism(), sheets.length);
  const shares = Array.from({ length: count }, (_, at) =>
    sheets.filter((_sheet, place) => place % count === at),
  );
  await Promise.all(
    shares.map((share) =>
      promisify(execFile)(process.execPath, [
        ...process.execArgv,
        SCRIPT,
        folder,
        JSON.stringify(share),
      ]),
    ),
  );
  return sheets.map(({ file }) => file);
}
