import { mkdtempSync, rmSync, writeFileSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { fileURLToPath, pathToFileURL } from "node:url";
import { build, type Plugin, type Rolldown } from "vite";

/** A module finds the files beside it, although it runs from elsewhere. */
const ownAddresses: Plugin = {
  name: "own-addresses",
  transform: {
    filter: { id: /^[^\0]/, code: "import.meta.url" },
    handler: (code, id) =>
      code.replaceAll("import.meta.url", JSON.stringify(pathToFileURL(id).href)),
  },
};

/**
 * Makes one file of a script of the project and of all that it imports, for as long as this process
 * lasts, and gives its path: started from its sources, a server takes several times as long.
 */
export async function bundleScript(path: string): Promise<string> {
  const { output } = (await build({
    configFile: false,
    logLevel: "error",
    root: fileURLToPath(new URL("../..", import.meta.url)),
    plugins: [ownAddresses],
    ssr: { noExternal: true },
    build: {
      ssr: path,
      write: false,
      rolldownOptions: { output: { codeSplitting: false } },
    },
  })) as Rolldown.RolldownOutput;
  const folder = mkdtempSync(join(tmpdir(), "tanbao-"));
  process.once("exit", () => rmSync(folder, { recursive: true, force: true }));
  const file = join(folder, "script.mjs");
  writeFileSync(file, output[0].code);
  return file;
}
