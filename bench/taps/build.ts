/** The game, its server and the tapper in one script for Node. It loads within seconds, and stays as it is while the sources change. */
import { fileURLToPath, pathToFileURL } from "node:url";
import { build, type Plugin } from "vite";

const here = (file: string) => fileURLToPath(new URL(file, import.meta.url));

/** Within the project, where the script finds the packages. */
const OUT = here("../../out/taps");

/** Whoever reads files beside his source still finds them. */
const ownAddresses: Plugin = {
  name: "own-addresses",
  transform: (code, id) =>
    code.includes("import.meta.url")
      ? code.replaceAll("import.meta.url", JSON.stringify(pathToFileURL(id).href))
      : null,
};

/** Gives the script's path. */
export async function buildLives(): Promise<string> {
  await build({
    configFile: false,
    logLevel: "error",
    plugins: [ownAddresses],
    // Its first lines ask for `navigator`, which has to be there by then.
    ssr: { noExternal: ["pixi.js"] },
    resolve: { alias: { vitest: here("testRunner.ts") } },
    build: {
      ssr: here("lives.ts"),
      outDir: OUT,
      minify: false,
      rolldownOptions: {
        output: { entryFileNames: "lives.mjs", codeSplitting: false, keepNames: true },
      },
    },
  });
  return `${OUT}/lives.mjs`;
}
