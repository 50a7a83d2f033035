import { readFileSync } from "node:fs";
import { defineConfig } from "vitest/config";
import { BaseSequencer, type TestSpecification } from "vitest/node";
import { atOnce } from "./tools/atOnce.ts";
import { filesIn } from "./tools/filesIn.ts";
import { knownOptions } from "./tools/knownOptions.ts";

const ROOMS = ["art", "client", "engine", "maps", "server", "tables", "testing", "tools"];
const STARTS_GAME = /\b(startGame|startOnMainScreen|startFighter|freshStart)\(/;
/** Modules or rows put in the place of the real ones would stay for the next file. */
const NEEDS_OWN_MODULES = /\bvi\.(mock|doMock|resetModules)\(|\/fixture"|@ownModules/;

const tests = ROOMS.flatMap((room) =>
  filesIn(room)
    .filter((file) => file.endsWith(".test.ts"))
    .map((file) => `${room}/${file}`),
);
const sources = new Map(tests.map((file) => [file, readFileSync(file, "utf8")]));
const sharing = tests.filter((file) => !NEEDS_OWN_MODULES.test(sources.get(file)!));
/** Loading the game costs more than most files' tests: these load it once in each worker. */
const game = sharing.filter((file) => STARTS_GAME.test(sources.get(file)!));
/** A process costs more than most of these. */
const plain = sharing.filter((file) => !game.includes(file));

/**
 * In their turns. One process hands out the modules, and most of the machine waits for it while each file
 * loads its own: in `npm test` the checks and the build of the scenes' page fill that time.
 */
const PROJECTS = ["alone", "game", "plain"];

/** What a test states as its time limit. */
const TIME_LIMIT = /(?:[tT]imeout: |\}, |_MS = )([\d_]+_000)\b/g;

/** The longest time limit in a file: 0 where the general one is enough. */
function longestLimit(file: TestSpecification): number {
  const limits = readFileSync(file.moduleId, "utf8").matchAll(TIME_LIMIT);
  return Math.max(0, ...Array.from(limits, ([, ms]) => Number(ms.replaceAll("_", ""))));
}

/** Begun last, a long file would keep one worker busy while the others have nothing left to do. */
class LongFilesFirst extends BaseSequencer {
  override async sort(files: TestSpecification[]): Promise<TestSpecification[]> {
    const sorted = await super.sort(files);
    const limits = new Map(sorted.map((file) => [file, longestLimit(file)]));
    // Workers are kept only from one file to the next of a project.
    const turnOf = (file: TestSpecification) => PROJECTS.indexOf(file.project.name);
    return sorted.sort((a, b) => turnOf(a) - turnOf(b) || limits.get(b)! - limits.get(a)!);
  }
}

/** The projects would take the number of the file, and not that of the command line. */
const [, ownWorkers] = /--maxWorkers[= ](\d+)/.exec(process.argv.join(" ")) ?? [];

const CHEAPER_TESTS = [
  // Most of the game's code is over before its best machine code would pay: that is made later than for a server.
  ...knownOptions("--interrupt-budget=500000"),
  // Each test leaves a whole game behind: with more room for what is new, less of it is copied before it is garbage.
  "--max-semi-space-size=64",
  // The other cores have tests of their own.
  "--single-threaded-gc",
  // Games and modules that are in use take half of it; with the usual 4 GB a worker would keep as much garbage.
  "--max-old-space-size=1200",
];
/** Of a worker, with its part of what runs beside the tests. */
const WORKER_GIB = 1.5;

export default defineConfig({
  test: {
    setupFiles: ["testing/setup.ts"],
    execArgv: CHEAPER_TESTS,
    silent: "passed-only",
    sequence: { sequencer: LongFilesFirst },
    // On each core one: the process that hands out the files has little to do.
    maxWorkers: Number(ownWorkers ?? atOnce(WORKER_GIB)),
    // Only against hanging: a busy machine is slow. A test that states a limit says that it takes long,
    // and its file begins early.
    testTimeout: 600_000,
    hookTimeout: 600_000,
    // What has not changed since the last run is not compiled again. A file that has become a folder
    // is looked for in vain until `npx vitest --clearCache`.
    experimental: { fsModuleCache: true },
    projects: [
      {
        extends: true,
        test: {
          name: "game",
          include: game,
          isolate: false,
          restoreMocks: true,
        },
      },
      {
        extends: true,
        test: { name: "plain", include: plain, isolate: false, restoreMocks: true },
      },
      {
        extends: true,
        test: { name: "alone", include: [`{${ROOMS.join()}}/**/*.test.ts`], exclude: sharing },
      },
    ],
  },
});
