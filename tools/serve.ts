import { createServer, type Plugin } from "vite";
import { host } from "./host";
import { pageConfig } from "./pageConfig";

export interface ServeOptions {
  port?: number;
  address?: string;
  /** Reloads the page when a source file changes. */
  watch?: boolean;
  /** Allows the testers' overlay, as the shell of a staff build does. */
  debugLayer?: boolean;
}

const staffShell: Plugin = {
  name: "staff-shell",
  transformIndexHtml: () => [{ tag: "script", children: "zvCfg = { debugLayer: true };" }],
};

/** The page straight from its sources, beside a local game server. */
export function serve({ watch = false, debugLayer = false, ...place }: ServeOptions = {}) {
  return host(async (web) => {
    const config = pageConfig();
    const pages = await createServer({
      ...config,
      plugins: [config.plugins, debugLayer && staffShell],
      server: { middlewareMode: true, hmr: { server: web }, ...(watch ? {} : { watch: null }) },
    });
    return { answer: pages.middlewares, close: () => pages.close() };
  }, place);
}
