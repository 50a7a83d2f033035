/*
 * Measures, at the end of a build, the compressed script that loads before the main screen. It
 * starts from the chunks that hold the modules in `FIRST`, follows their imports and adds up the
 * gzipped sizes. Over the limit, it shares each chunk's size among its modules and reports which
 * imports of the starter would save the most if they came later.
 */
import { basename } from "node:path";
import { gzipSync } from "node:zlib";
import type { Plugin } from "vite";

/** The drawings that come while the first screens are painted take the rest of the 800 kB. */
const MOST_KB = 700;
const FIRST = [
  "client/index.html",
  "client/loginmodule/login/Main.ts",
  "client/message/catalogue.ts",
  "client/src/NuveMain.ts",
  "client/src/module/VQMain/view/VQMainView.ts",
];
const STARTER = "/client/src/controllers.ts";
const LONGEST_LIST = 8;

/** Tells when the script that a player loads until the main screen is over its limit, and what could come later. */
export function startScript(tell: (fault: string) => void): Plugin {
  return {
    name: "start-script",
    generateBundle(_options, bundle) {
      const all = Object.values(bundle).filter((file) => file.type === "chunk");
      const chunks = new Map(all.map((chunk) => [chunk.fileName, chunk]));
      const isFirst = (id: string) => FIRST.some((path) => id.endsWith(`/${path}`));
      // A chunk's `imports` leave out the dynamic ones, so what is loaded on demand does not
      // count.
      const early = reached(
        all.filter(({ moduleIds }) => moduleIds.some(isFirst)).map(({ fileName }) => fileName),
        (name) => chunks.get(name)?.imports ?? [],
      );
      const sizes = new Map<string, number>();
      let total = 0;
      for (const name of early) {
        const { code, modules } = chunks.get(name)!;
        const size = gzipSync(code).length / 1000;
        total += size;
        // Gzip gives one size for a whole chunk, so each module gets a part by its rendered
        // length: in a chunk of 50 kB, a module with 2000 of 10000 characters counts as 10 kB.
        const rendered = Object.entries(modules).map(
          ([id, one]) => [id, one.renderedLength] as const,
        );
        const length = rendered.reduce((sum, [, own]) => sum + own, 0);
        for (const [id, own] of rendered) sizes.set(id, (size * own) / length);
      }
      if (total <= MOST_KB) return;
      const importsOf = (id: string) => this.getModuleInfo(id)?.importedIds ?? [];
      const list = movable(sizes, [...sizes.keys()].filter(isFirst), importsOf);
      tell(
        [
          `The script until the main screen has ${total.toFixed(0)} kB (at most ${MOST_KB}).`,
          "In lateControllers.ts, if the main screen does without them, these would spare it:",
          ...list.map(([id, kB]) => `  ${basename(id)}: ${kB.toFixed(1)} kB`),
        ].join("\n"),
      );
    },
  };
}

/** Each manager that `controllers.ts` starts, with what nobody else on the way imports. */
function movable(
  sizes: ReadonlyMap<string, number>,
  roots: readonly string[],
  importsOf: (id: string) => readonly string[],
): [id: string, kB: number][] {
  // Leaves out only the starter's own import of `without`. A module that is also reached by
  // another way stays in the sum, so moving it would spare 0 kB.
  const weigh = (without?: string) => {
    const left = reached(roots, (id) =>
      importsOf(id).filter((to) => to !== without || !id.endsWith(STARTER)),
    );
    return [...left].reduce((sum, id) => sum + (sizes.get(id) ?? 0), 0);
  };
  const total = weigh();
  const starter = [...sizes.keys()].find((id) => id.endsWith(STARTER))!;
  return importsOf(starter)
    .map((id): [string, number] => [id, total - weigh(id)])
    .sort((a, b) => b[1] - a[1])
    .slice(0, LONGEST_LIST);
}

/**
 * A Set's loop also visits what is added while it runs, so this follows imports to any depth.
 * Known names are not added twice, which ends it on circular imports.
 */
function reached(from: readonly string[], next: (id: string) => readonly string[]): Set<string> {
  const found = new Set(from);
  for (const id of found) for (const other of next(id)) found.add(other);
  return found;
}
