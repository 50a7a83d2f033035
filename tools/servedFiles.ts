import type { Plugin } from "vite";
import { dataFiles, publicFiles } from "./dataFiles";

/** Puts the data files beside the page: answered from memory in development, written by a build with those of client/public. */
export function servedFiles(): Plugin {
  return {
    name: "served-files",
    configureServer(server) {
      const files = dataFiles();
      server.middlewares.use((request, response, next) => {
        const text = files.get(new URL(request.url ?? "/", "http://page").pathname.slice(1));
        if (text === undefined) return next();
        response.setHeader("Content-Type", "application/json; charset=utf-8");
        response.end(text);
      });
    },
    generateBundle() {
      for (const [fileName, source] of [...dataFiles(), ...publicFiles()]) {
        this.emitFile({ type: "asset", fileName, source });
      }
    },
  };
}
