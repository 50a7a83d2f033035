import { build, type Plugin, type Rolldown } from "vite";
import { tellAskedInVain } from "./askedInVain";
import type { Files } from "./pagesOf";
import { pageConfig } from "./pageConfig";
import { startScript } from "./startScript";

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
 * The production build. `extras` are further pages and modules of client/ to build with it; a module
 * stands at its own path, with ".js". A draft keeps its names and lines, and is built although files
 * or exports are missing. Compact, it has all scripts in one file, where each still runs when it is
 * first imported: a browser spends more on fetching two thousand than on reading them. `onFault` hears
 * of a start that is over its limit, and of what the oldest browsers cannot read.
 */
export async function buildFiles(
  extras: readonly string[] = [],
  {
    isDraft = false,
    isCompact = false,
    onFault,
  }: { isDraft?: boolean; isCompact?: boolean; onFault?: (fault: string) => void } = {},
): Promise<Files> {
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
    output: {
      ...options?.output,
      entryFileNames: "[name].js",
      ...(isCompact && {
        codeSplitting: { groups: [{ name: "all" }] },
        strictExecutionOrder: true,
      }),
    },
  };
  const { output } = (await build({
    ...config,
    logLevel: "error",
    plugins: [
      config.plugins,
      isDraft && missingModules,
      onFault && [startScript(onFault), tellAskedInVain(onFault)],
    ],
    build: {
      ...config.build,
      write: false,
      ...(isDraft && { minify: false }),
      ...(extras.length > 0 && { rolldownOptions }),
    },
  })) as Rolldown.RolldownOutput;
  return new Map(
    output.map((file) => [file.fileName, file.type === "chunk" ? file.code : file.source]),
  );
}
