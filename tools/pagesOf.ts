/*
 * Answers requests out of a map of built files in memory.
 */
import { extname } from "node:path";
import type { Pages } from "./host";

/** What a build has made, by its path below the page's address. */
export type Files = Map<string, string | Uint8Array>;

const TYPES: Record<string, string | undefined> = {
  ".js": "text/javascript",
  ".html": "text/html",
};

export const pagesOf = (files: Files): Pages => ({
  answer(request, response) {
    // The base only lets a bare path parse: `/a/b.js?v=1` becomes `a/b.js`, like the map's keys.
    const path = decodeURI(new URL(request.url ?? "/", "http://page").pathname).slice(1);
    const file = files.get(path);
    // An empty file is still found.
    response.writeHead(file === undefined ? 404 : 200, {
      "Content-Type": TYPES[extname(path)] ?? "application/json",
      "Cache-Control": "max-age=3600",
    });
    response.end(file);
  },
});
