/** The page's half of `npm run bench -- memory`: every screen once over the main screen. */
import { clock, resources, stage, whenDrawn } from "../../../engine";
import { GameSocketManager } from "../../loginmodule/manager/GameSocketManager";
import { FGUIManager } from "../../src/manager/FGUI";
import type { UIInfo } from "../../src/manager/FGUI/UIInfo";
import { allViews } from "../../src/manager/FGUI/UINameConst";
import { loadView } from "../../src/manager/FGUI/viewClasses";
import { ActivityPage } from "../../src/module/VQActivity/page/ActivityPage";
import { JumpView } from "../../src/module/jump/JumpView";
import { VQGamePanelTbl } from "../../src/tbl";
import { openings } from "../openings";
import { play } from "./time";

/** A view that closes itself at once, or waits for something, is not waited for any longer. */
const PATIENCE_MS = 2000;
const REST_MS = 8000;
const CLOSING_MS = 500;
/** Nobody looks at the screens, so their time may pass quicker. */
const HASTE = 10;

/** How each of them is opened, and closed where that takes more than closing its views. */
const screens = new Map<string, { open(): unknown; close?(): unknown }>();

/** What stands on the main screen. */
let home: string[] = [];

/**
 * The views that open without arguments, the jump targets and what `openings` opens. The scripts of
 * all views come with it: they stay, and are no leak.
 */
export async function listScreens(): Promise<string[]> {
  home = [...FGUIManager.ins.uiDic.keys()];
  // On a hasty clock a server that is merely busy would seem dead.
  GameSocketManager.ins["heartbeat"].stop();
  const views = Object.entries<UIInfo>(allViews).filter(
    ([, { view, uiName }]) => view && !home.includes(uiName),
  );
  const plain = await Promise.all(views.map(([, info]) => takesNoArguments(info)));
  for (const [at, [name, info]] of views.entries())
    if (plain[at]) screens.set(name, { open: () => FGUIManager.ins.createOrOpenPanel2(info) });
  for (const { id, data } of VQGamePanelTbl.getAllCfg())
    screens.set(`${data[0]} (target ${id})`, { open: () => JumpView.jump(id) });
  for (const [name, { open, close }] of Object.entries(openings))
    if (name !== "fortyIcons" && name !== "twelveFigures")
      // they lie on a sheet of their own
      screens.set(name, { open: () => open(stage as never), close });
  return [...screens.keys()];
}

/** Opens a screen and closes it again. Gives the time until it is drawn, or 0 if it does not stay. */
export async function openScreen(name: string): Promise<number> {
  clock.timeScale = HASTE;
  stage.isDrawn = true; // the renderer lets go of a node only when it draws
  const start = performance.now();
  const { open, close } = screens.get(name)!;
  await open();
  while (newcomers().length === 0 && performance.now() - start < PATIENCE_MS) await play(1);
  const came = newcomers().length > 0;
  await whenDrawn();
  const ms = came ? performance.now() - start : 0;
  await close?.();
  goHome();
  await play(CLOSING_MS);
  return ms;
}

/** The main screen at rest: the bytes of its textures, without those kept for a window that may come again. */
export async function restingTextures(): Promise<number> {
  clock.timeScale = 1;
  stage.isDrawn = true;
  goHome(); // something may have opened late
  await play(REST_MS);
  await whenDrawn();
  resources.trimTextures(0);
  return resources.memoryBytes;
}

const newcomers = (): string[] =>
  [...FGUIManager.ins.uiDic.keys()].filter((name) => !home.includes(name));

function goHome(): void {
  if (home.length === 0) return;
  for (const name of [...newcomers(), ...FGUIManager.ins.openingUIArr])
    FGUIManager.ins.closePanel(name);
}

async function takesNoArguments(info: Parameters<typeof loadView>[0]): Promise<boolean> {
  const ok = await new Promise<boolean>((resolve) => loadView(info, resolve));
  const view = ok ? await info.view?.() : undefined;
  // The page of an activity is opened with that activity, by its target.
  return view?.prototype.onEnable.length === 0 && !(view.prototype instanceof ActivityPage);
}
