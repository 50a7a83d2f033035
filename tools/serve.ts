import { createServer } from "vite";
import { host } from "./host";
import { pageConfig } from "./pageConfig";

export interface ServeOptions {
  port?: number;
  address?: string;
  /** Reloads the page when a source file changes. */
  watch?: boolean;
}

/** The page straight from its sources, beside a local game server. */
export function serve({ watch = false, ...place }: ServeOptions = {}) {
  return host(async (web) => {
    const pages = await createServer({
      ...pageConfig(),
      server: { middlewareMode: true, hmr: { server: web }, ...(watch ? {} : { watch: null }) },
    });
    return { answer: pages.middlewares, close: () => pages.close() };
  }, place);
}
