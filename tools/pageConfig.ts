import { fileURLToPath } from "node:url";
import type { InlineConfig } from "vite";
import { servedFiles } from "./servedFiles";

const inProject = (path: string) => fileURLToPath(new URL(`../${path}`, import.meta.url));

/** How the page is served and built. */
export const pageConfig = (): InlineConfig => ({
  configFile: false,
  logLevel: "warn",
  root: inProject("client"),
  base: "./",
  // A file that is not there must answer 404, not the page.
  appType: "mpa",
  cacheDir: inProject("node_modules/.vite"),
  plugins: [servedFiles()],
  optimizeDeps: {
    // Named outright: a dependency found late would reload the page in mid-play.
    noDiscovery: true,
    include: ["pixi.js", "pixi.js/filters"],
  },
  build: {
    outDir: inProject("dist"),
    emptyOutDir: true,
    // Fault reports and the socket's log name classes. No behaviour goes by such a name.
    rolldownOptions: { output: { keepNames: true } },
  },
});
