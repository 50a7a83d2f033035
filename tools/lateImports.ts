import { readFileSync } from "node:fs";
import { basename, dirname, resolve } from "node:path";
import type { Plugin } from "vite";
import { slashed } from "./filesIn";

const LATE = "virtual:late-imports";
const IMPORT = /import\("(\.[^"]+)"\)(\s*\.then\(\s*\(m\) => m\.(\w+),?\s*\))?/g;

/**
 * The tables of views and of UI packages name most of the game's files, with an `import()` each. A
 * published page has these in a script of their own, which comes with the first that is needed: so
 * the tables cost a start little more than their names. Imports of the files in `first` stay.
 */
export function lateImports(tables: readonly string[], first: readonly string[]): Plugin {
  const takeOut = (code: string, put: (text: string, path: string, name: string) => string) =>
    code.replace(IMPORT, (text: string, path: string, _then?: string, member?: string) =>
      // The name mostly stands in its entry already, where a second one costs next to nothing.
      first.includes(basename(path)) ? text : put(text, path, member ?? path.replace(/\W/g, "_")),
    );
  return {
    name: "late-imports",
    apply: ({ build }, { command }) => command === "build" && build?.minify !== false,
    enforce: "pre",
    resolveId: (source) => (source === LATE ? LATE : null),
    load(id) {
      if (id !== LATE) return null;
      const parts = new Map<string, string>();
      for (const table of tables)
        takeOut(readFileSync(table, "utf8"), (text, path, name) => {
          const whole = text.replace(path, slashed(resolve(dirname(table), path)));
          if ((parts.get(name) ?? whole) !== whole) throw new Error(`two files have a ${name}`);
          parts.set(name, whole);
          return "";
        });
      return Array.from(parts, ([name, whole]) => `export const ${name} = () => ${whole};`).join(
        "\n",
      );
    },
    transform(code, id) {
      if (!tables.includes(id)) return null;
      const kept = takeOut(code, (_text, _path, name) => `late("${name}")`);
      // Nearly every view's class has the name of its entry, which need not stand there twice.
      return `${kept.replace(/^( {2}(\w+): \{[^{}]*view: )\(\) =>\s*late\("\2"\)/gm, "$1lateView")}
const late = (name) => import("${LATE}").then((all) => all[name]());
function lateView() { return late(this.uiName); }`;
    },
  };
}
