import { createHash } from "node:crypto";
import { fileURLToPath } from "node:url";
import type { InlineConfig, Plugin } from "vite";
import { LoginConst } from "../client/loginmodule/login/const/LoginConst";
import { dataFiles } from "./dataFiles";
import { filesIn, slashed } from "./filesIn";
import { forOlderBrowsers } from "./forOlderBrowsers";
import { lateImports } from "./lateImports";
import { servedFiles } from "./servedFiles";

/** As the bundler writes paths. */
const inProject = (path: string) => slashed(fileURLToPath(new URL(`../${path}`, import.meta.url)));

const VIEWS = inProject("client/src/manager/FGUI/views");

/** What a player sees first, also a new one: views and packages. The others' imports come later. */
const FIRST_SCREENS = (
  "VQMainView VQMainBottomView VQExploreLoadingView VQNewChapterView VQCreatePlayerView VQGuideView " +
  "VQCommon VQMain VQMainFunction VQExploreLoading VQExplore VQCreatePlayer NoviceGuide"
).split(" ");

/**
 * Without the page's own step for TypeScript the bundler reads the sources itself. It then puts the
 * values of enums where they are used, and leaves out each enum of which only `Enum.name` is asked.
 * Names that a source takes out of an enum, or of whatever begins like one, are asked so as well.
 */
const plainEnums: Plugin = {
  name: "plain-enums",
  apply: "build",
  enforce: "pre",
  config: () => ({ oxc: false }),
  transform: {
    filter: { id: /\/client\/.*\.ts$/ },
    handler: (code) =>
      code.replace(
        /\bconst \{([\w\s,:]+)\} =\s+(e[A-Z]\w*|enum\w*|union[A-Z]\w*|[A-Z]\w*);/g,
        (_text, names: string, from: string) => {
          const parts = names.split(",").filter((part) => part.trim());
          const asked = parts.map((part) => {
            const [name, own = name] = part.split(":").map((word) => word.trim());
            return `${own} = ${from}.${name}`;
          });
          return `const ${asked.join(", ")};`;
        },
      ),
  },
};

/** The socket's log names each record by its class. No other class needs its name in a small script. */
const namedRecords: Plugin = {
  name: "named-records",
  apply: "build",
  enforce: "pre",
  transform: {
    filter: { id: /client\/message\/(game|vq)\/\w+\.ts$/ },
    handler: (code) =>
      code.replace(
        /^(?:export )?class (\w+).*? \{$/gm,
        (head, name) => `${head} static name = "${name}";`,
      ),
  },
};

/**
 * PixiJS enters its parts by itself. The game draws with WebGL only, loads pictures by its own loader,
 * has its own painter for SVG, and writes colours as numbers.
 */
const NEEDLESS: [needless: RegExp, instead: string][] = [
  [/, CanvasFilterSystem(?=\))/, ""],
  [/^ *VideoSource,$/m, ""],
  [/^extensions\.add\(Canvas\w+\);$/gm, ""],
  [/^extensions\.add\(spritesheetAsset\);$/m, ""],
  [/^extend\(\[namesPlugin\]\);$/m, ""],
  // The same shader once more, for WebGPU.
  [/(?<=\bgpuProgram = )[\w.]+\((gpu|\{[^]*?\n {4}\})\)/g, "undefined"],
  [/^import \{ (SVGParser|parseSVGPath) \}.*$/m, "const $1 = () => {};"],
];

function leanPixi(): Plugin {
  const met = new Set<RegExp>();
  return {
    name: "lean-pixi",
    apply: "build",
    transform: {
      filter: {
        id: /pixi\.js\/lib\/.*\/(init|Color|GraphicsContext|GraphicsPath|\w*(Shader|Filter))\.mjs$/,
      },
      handler: (code) =>
        NEEDLESS.reduce((left, [needless, instead]) => {
          const lean = left.replace(needless, instead);
          if (lean !== left) met.add(needless);
          return lean;
        }, code),
    },
    /** After an update of PixiJS its parts may be written otherwise. A page without PixiJS meets none. */
    buildEnd(failure) {
      const missed = NEEDLESS.filter(([needless]) => !met.has(needless));
      if (!failure && met.size > 0 && missed.length > 0)
        throw new Error(`PixiJS no longer has ${missed.map(([needless]) => needless).join(", ")}`);
    },
  };
}

/**
 * The game's version stands behind the addresses of the data files. With their digest in it no phone
 * takes yesterday's tables out of its cache for today's scripts.
 */
const dataVersion: Plugin = {
  name: "data-version",
  apply: "build",
  enforce: "pre",
  transform: {
    filter: { id: /\/domres\/preload\.ts$/ },
    handler(code) {
      const versions = dataFiles().get(LoginConst.manifest)!;
      const digest = createHash("sha1").update(versions).digest("hex");
      const versioned = code.replace(/(?<=gameversion: "[\d.]+)(?=")/, `.${digest.slice(0, 6)}`);
      if (versioned === code) throw new Error("the game's version is not where it was");
      return versioned;
    },
  },
};

/** How the page is served and built. */
export const pageConfig = (): InlineConfig => ({
  configFile: false,
  logLevel: "warn",
  root: inProject("client"),
  base: "./",
  // A file that is not there must answer 404, not the page.
  appType: "mpa",
  cacheDir: inProject("node_modules/.vite"),
  plugins: [
    servedFiles(),
    dataVersion,
    plainEnums,
    namedRecords,
    leanPixi(),
    lateImports(
      [inProject("client/res/ui/packages.ts"), ...filesIn(VIEWS).map((file) => `${VIEWS}/${file}`)],
      FIRST_SCREENS,
    ),
    forOlderBrowsers(),
  ],
  optimizeDeps: {
    // Named outright: a dependency found late would reload the page in mid-play.
    noDiscovery: true,
    include: ["pixi.js", "pixi.js/filters"],
  },
  build: {
    // `askedInVain.ts` knows what lies between these and the oldest that play the game.
    target: ["chrome111", "safari16.4"],
    outDir: inProject("dist"),
    // It would take hidden files along: `servedFiles` knows what belongs to the page.
    copyPublicDir: false,
    emptyOutDir: true,
    modulePreload: {
      // A hundred links at once are a long task, just when the main screen has come.
      resolveDependencies: (file, links) => (file.includes("lateControllers") ? [] : links),
    },
  },
});
