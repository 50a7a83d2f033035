import { readdirSync, readFileSync } from "node:fs";
import { shownBy } from "../../client/look/samples";

const ENDING = ".look.ts";
const GAME = "index.html";
/** The page that scenes share. */
export const KEPT_PAGE = "look/stage.html";
/** The module that has the makers of scenes. */
export const FRAME = "look/scene";

export interface Scene {
  name: string;
  /** The page that it plays on. */
  page: string;
  /** The module that holds it, below client/ and without its ending. */
  module: string;
  /** What the page calls of that module. */
  call: string;
  /** It moves the server's clock, so it needs a server of its own. */
  movesClock?: boolean;
  /** Its topic waits for the end of fights. */
  isLong?: boolean;
}

/** The pages and modules, below client/, that these scenes need beside the game's page. */
export function filesOf(scenes: readonly Scene[]): string[] {
  const files = scenes.flatMap(({ page, module }) => [page, `${module}.ts`]);
  return [...new Set([`${FRAME}.ts`, ...files])].filter((file) => file !== GAME);
}

/** Every written scene, and every built view that none of them shows. */
export async function allScenes(): Promise<Scene[]> {
  const { allViews } = await import("../../client/src/manager/FGUI/UINameConst");
  const written = writtenScenes();
  const isShown = (key: string) => key in shownBy || written.some(({ name }) => name === key);
  const views = Object.entries(allViews)
    .filter(([key, entry]) => entry.view && !isShown(key))
    .map(([key]) => viewScene(key));
  return withoutNamesakes([...written, ...views]);
}

/** A name is that of a scene or of a topic, or of a view that one of them shows; any other is taken for a view's. */
export function namedScenes(names: readonly string[]): Scene[] {
  const written = writtenScenes();
  const showing: Record<string, string | undefined> = shownBy;
  const wanted = names.map((name) => showing[name] ?? name);
  const scenes = [...new Set(wanted)].flatMap((name) => {
    const found = written.filter(
      (scene) => scene.name === name || scene.module === `look/${name}.look`,
    );
    return found.length > 0 ? found : [viewScene(name)];
  });
  return withoutNamesakes([...new Set(scenes)]);
}

/** Read from the files' text, since they run in a page only. */
function writtenScenes(): Scene[] {
  const topics = readdirSync("client/look").filter((file) => file.endsWith(ENDING));
  return topics.flatMap((file) => {
    const source = readFileSync(`client/look/${file}`, "utf8");
    const hasClock = /\b(moveServerClock|loginAt)\b/.test(source);
    const isLong = /\bwhile \(!/.test(source);
    return [...source.matchAll(/^export const (\w+) =\s+(\w+)\(/gm)].map(([, name, maker]) => ({
      name,
      page: maker === "onLogin" ? GAME : KEPT_PAGE,
      module: `look/${file.replace(/\.ts$/, "")}`,
      call: `${name}()`,
      // A sample has no script.
      movesClock: hasClock && maker !== "viewScene",
      isLong,
    }));
  });
}

function withoutNamesakes(scenes: Scene[]): Scene[] {
  const twice = scenes.find(({ name }, at) => scenes.findIndex((one) => one.name === name) < at);
  if (twice) throw new Error(`two scenes are named ${twice.name}`);
  return scenes;
}

function viewScene(name: string): Scene {
  return { name, page: KEPT_PAGE, module: FRAME, call: `viewScene(${JSON.stringify(name)})()` };
}
