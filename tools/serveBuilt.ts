import type { RequestListener } from "node:http";
import { extname } from "node:path";
import { build, type Plugin, type Rolldown } from "vite";
import { publicFiles } from "./dataFiles";
import { host } from "./host";
import { pageConfig } from "./pageConfig";

const TYPES: Record<string, string | undefined> = {
  ".js": "text/javascript",
  ".html": "text/html",
};

const MISSING = "\0missing:";

/** A file that is not written yet fails when it is loaded, as it does on the sources. */
const missingModules: Plugin = {
  name: "missing-modules",
  enforce: "post",
  resolveId: (source, importer) =>
    source.startsWith(".") ? MISSING + encodeURIComponent(`${source} of ${importer}`) : null,
  load(id) {
    if (!id.startsWith(MISSING)) return null;
    const complaint = `there is no ${decodeURIComponent(id.slice(MISSING.length))}`;
    return `export {}; throw new Error(${JSON.stringify(complaint)});`;
  },
};

/**
 * The production build, served from memory beside a local game server. `extras` are further pages
 * and modules of client/ to build with it; a module is served at its own path, with ".js". A draft
 * keeps its names and lines, and is built although files or exports are missing. `openWorld`
 * serves the same page beside a new game server.
 */
export async function serveBuilt(extras: readonly string[] = [], { isDraft = false } = {}) {
  const config = pageConfig();
  const entries = ["index.html", ...extras].map((file) => [
    file.replace(/\.\w+$/, ""),
    `${config.root}/${file}`,
  ]);
  const options = config.build?.rolldownOptions;
  const rolldownOptions: Rolldown.RolldownOptions = {
    ...options,
    input: Object.fromEntries(entries),
    shimMissingExports: isDraft,
    preserveEntrySignatures: "exports-only",
    output: { ...options?.output, entryFileNames: "[name].js" },
  };
  const { output } = (await build({
    ...config,
    logLevel: "error",
    plugins: [config.plugins, isDraft && missingModules],
    build: {
      ...config.build,
      write: false,
      ...(isDraft && { minify: false }),
      ...(extras.length > 0 && { rolldownOptions }),
    },
  })) as Rolldown.RolldownOutput;
  const files = new Map<string, string | Uint8Array>([
    ...publicFiles(),
    ...output.map(
      (file) => [file.fileName, file.type === "chunk" ? file.code : file.source] as const,
    ),
  ]);

  const answer: RequestListener = (request, response) => {
    const path = decodeURI(new URL(request.url ?? "/", "http://page").pathname).slice(1);
    const file = files.get(path);
    response.writeHead(file === undefined ? 404 : 200, {
      "Content-Type": TYPES[extname(path)] ?? "application/json",
      "Cache-Control": "max-age=3600",
    });
    response.end(file);
  };
  const openWorld = (port = 0) => host(async () => ({ answer }), { port });
  return { ...(await openWorld()), files, openWorld };
}
