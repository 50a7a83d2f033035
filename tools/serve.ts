import { fileURLToPath } from "node:url";
import { createServer, type Plugin } from "vite";
import { host, type HostOptions } from "./host";
import { pageConfig } from "./pageConfig";

export interface ServeOptions extends HostOptions {
  /** Reloads the page when a source file changes. */
  watch?: boolean;
  /** On a development server, allows the testers' overlay, as the shell of a staff build does. */
  debugLayer?: boolean;
}

/** What a page is made of. Nothing else of the project goes out, least of all the worlds in `saves`. */
const SOURCES = "art bench client engine maps node_modules server tables testing tools"
  .split(" ")
  .map((folder) => fileURLToPath(new URL(`../${folder}`, import.meta.url)));

/** The page server's own refusal tells where the project's folders are. */
const silentRefusals: Plugin = {
  name: "silent-refusals",
  configureServer({ middlewares }) {
    middlewares.use((_, response, next) => {
      const write = response.write.bind(response) as (...parts: unknown[]) => boolean;
      response.write = (...parts: unknown[]) => response.statusCode === 403 || write(...parts);
      next();
    });
  },
};

const staffShell: Plugin = {
  name: "staff-shell",
  transformIndexHtml: () => [{ tag: "script", children: "zvCfg = { debugLayer: true };" }],
};

/** The page server would reload a page once it is back; the game wins its connection back by itself. */
const stayOpen: Plugin = {
  name: "stay-open",
  transformIndexHtml: () => [
    {
      tag: "script",
      attrs: { type: "module" },
      children: `import { createHotContext } from "/@vite/client";
        createHotContext("/stay-open").on("vite:ws:disconnect", () => new Promise(() => {}));`,
    },
  ],
};

/** The page straight from its sources, beside a local game server. */
export function serve({ watch = false, debugLayer = false, ...place }: ServeOptions = {}) {
  return host(async (web, development) => {
    const config = pageConfig();
    const pages = await createServer({
      ...config,
      plugins: [silentRefusals, config.plugins, stayOpen, debugLayer && development && staffShell],
      server: {
        middlewareMode: true,
        hmr: { server: web },
        fs: { allow: SOURCES },
        ...(watch ? {} : { watch: null }),
      },
    });
    return { answer: pages.middlewares, close: () => pages.close() };
  }, place);
}
