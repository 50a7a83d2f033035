import { readdirSync, readFileSync } from "node:fs";
import { allViews } from "../../client/src/manager/FGUI/UINameConst";

const ENDING = ".look.ts";
const GAME = "index.html";
const BARE_STAGE = "look/stage.html";

export interface Scene {
  name: string;
  /** The page that it plays on. */
  page: string;
  /** The module that holds it, below client/ and without its ending. */
  module: string;
  /** What the page calls of that module. */
  call: string;
}

/** The pages and modules, below client/, that scenes need beside the game's page. */
export function sceneFiles(): string[] {
  return [BARE_STAGE, "look/scene.ts", ...topicFiles().map((file) => `look/${file}`)];
}

/** Every written scene, and every built view that has no scene of its name. */
export function allScenes(): Scene[] {
  const written = writtenScenes();
  const views = Object.entries(allViews)
    .filter(([key, entry]) => entry.view && !written.some(({ name }) => name === key))
    .map(([key]) => viewScene(key));
  return [...written, ...views];
}

/** A name is that of a scene or of a topic; any other is taken for a view's. */
export function namedScenes(names: readonly string[]): Scene[] {
  const written = writtenScenes();
  return names.flatMap((name) => {
    const found = written.filter(
      (scene) => scene.name === name || scene.module === `look/${name}.look`,
    );
    return found.length > 0 ? found : [viewScene(name)];
  });
}

function topicFiles(): string[] {
  return readdirSync("client/look").filter((file) => file.endsWith(ENDING));
}

/** Read from the files' text, since they run in a page only. */
function writtenScenes(): Scene[] {
  const scenes = topicFiles().flatMap((file) => {
    const source = readFileSync(`client/look/${file}`, "utf8");
    return [...source.matchAll(/^export const (\w+) =\s+(\w+)\(/gm)].map(([, name, maker]) => ({
      name,
      page: maker === "onStage" ? BARE_STAGE : GAME,
      module: `look/${file.replace(/\.ts$/, "")}`,
      call: `${name}()`,
    }));
  });
  const twice = scenes.find(({ name }, at) => scenes.findIndex((one) => one.name === name) < at);
  if (twice) throw new Error(`two scenes are named ${twice.name}`);
  return scenes;
}

function viewScene(name: string): Scene {
  return { name, page: GAME, module: "look/scene", call: `viewScene(${JSON.stringify(name)})()` };
}
