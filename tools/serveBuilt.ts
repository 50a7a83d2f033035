import { extname } from "node:path";
import { build, type Rolldown } from "vite";
import { publicFiles } from "./dataFiles";
import { host } from "./host";
import { pageConfig } from "./pageConfig";

const TYPES: Record<string, string | undefined> = {
  ".js": "text/javascript",
  ".html": "text/html",
};

/**
 * The production build, served from memory beside a local game server. `extras` are further pages
 * and modules of client/ to build with it; a module is served at its own path, with ".js".
 */
export async function serveBuilt(extras: readonly string[] = []) {
  const config = pageConfig();
  const entries = ["index.html", ...extras].map((file) => [
    file.replace(/\.\w+$/, ""),
    `${config.root}/${file}`,
  ]);
  const options = config.build?.rolldownOptions;
  const rolldownOptions: Rolldown.RolldownOptions = {
    ...options,
    input: Object.fromEntries(entries),
    preserveEntrySignatures: "exports-only",
    output: { ...options?.output, entryFileNames: "[name].js" },
  };
  const { output } = (await build({
    ...config,
    logLevel: "error",
    build: { ...config.build, write: false, ...(extras.length > 0 && { rolldownOptions }) },
  })) as Rolldown.RolldownOutput;
  const files = new Map<string, string | Uint8Array>([
    ...publicFiles(),
    ...output.map(
      (file) => [file.fileName, file.type === "chunk" ? file.code : file.source] as const,
    ),
  ]);

  const site = await host(async () => ({
    answer(request, response) {
      const path = decodeURI(new URL(request.url ?? "/", "http://page").pathname).slice(1);
      const file = files.get(path);
      response.writeHead(file === undefined ? 404 : 200, {
        "Content-Type": TYPES[extname(path)] ?? "application/json",
        "Cache-Control": "max-age=3600",
      });
      response.end(file);
    },
  }));
  return { ...site, files };
}
