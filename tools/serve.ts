import { createServer, type Plugin } from "vite";
import { host, type HostOptions } from "./host";
import { pageConfig } from "./pageConfig";

export interface ServeOptions extends HostOptions {
  /** Reloads the page when a source file changes. */
  watch?: boolean;
  /** On a development server, allows the testers' overlay, as the shell of a staff build does. */
  debugLayer?: boolean;
}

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
      plugins: [config.plugins, stayOpen, debugLayer && development && staffShell],
      server: { middlewareMode: true, hmr: { server: web }, ...(watch ? {} : { watch: null }) },
    });
    return { answer: pages.middlewares, close: () => pages.close() };
  }, place);
}
