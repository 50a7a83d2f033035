/** The page's half of `npm run bench -- memory`: every screen once over the main screen. */
import { clock, resources, stage, whenDrawn } from "../../../engine";
import { FGUIManager, UINameConst } from "../../src/manager/FGUI";
import { loadView } from "../../src/manager/FGUI/viewClasses";
import { ActivityPage } from "../../src/module/VQActivity/page/ActivityPage";
import { JumpView } from "../../src/module/jump/JumpView";
import { VQGamePanelTbl } from "../../src/tbl";
import { openings } from "../openings";
import { play } from "./time";

export interface FirstOpening {
  name: string;
  ms: number;
}

/** A view that closes itself at once, or waits for something, is not waited for any longer. */
const PATIENCE_MS = 2000;
const REST_MS = 8000;
const CLOSING_MS = 500;
/** Nobody looks at the screens, so their time may pass quicker. */
const HASTE = 10;

/** Opens the named views, and whatever the jump targets and `openings` open with arguments. */
export async function openEveryScreen(names: readonly string[]): Promise<FirstOpening[]> {
  const opened: FirstOpening[] = [];
  clock.timeScale = HASTE;
  stage.isDrawn = true; // the renderer lets go of a node only when it draws
  for (const name of names) {
    const info = UINameConst.getUIInfoByKey(name);
    if (!info || !(await takesNoArguments(info))) continue;
    opened.push(await openOnce(name, () => FGUIManager.ins.createOrOpenPanel2(info)));
  }
  for (const { id, data } of VQGamePanelTbl.getAllCfg())
    opened.push(await openOnce(`${data[0]} (target ${id})`, () => JumpView.jump(id)));
  for (const [name, { open, close }] of Object.entries(openings)) {
    if (name === "fortyIcons" || name === "twelveFigures") continue; // on a sheet of their own
    opened.push(await openOnce(name, () => open(stage as never), close));
  }
  return opened;
}

/** What has been loaded of scripts stays, and is no leak: so it is all there before the first count. */
export async function loadEveryScript(names: readonly string[]): Promise<void> {
  for (const name of names) {
    const info = UINameConst.getUIInfoByKey(name);
    if (info) await new Promise<boolean>((resolve) => loadView(info, resolve));
  }
}

/** The main screen at rest: the bytes of its textures, without those kept for a window that may come again. */
export async function restingTextures(): Promise<number> {
  clock.timeScale = 1;
  stage.isDrawn = true;
  await play(REST_MS);
  await whenDrawn();
  resources.trimTextures(0);
  return resources.memoryBytes;
}

async function takesNoArguments(info: Parameters<typeof loadView>[0]): Promise<boolean> {
  const ok = await new Promise<boolean>((resolve) => loadView(info, resolve));
  const view = ok ? await info.view?.() : undefined;
  // The page of an activity is opened with that activity, by its target.
  return view?.prototype.onEnable.length === 0 && !(view.prototype instanceof ActivityPage);
}

async function openOnce(
  name: string,
  open: () => unknown,
  close?: () => unknown,
): Promise<FirstOpening> {
  const views = FGUIManager.ins;
  const before = [...views.uiDic.keys()];
  const isThere = () => [...views.uiDic.keys()].some((key) => !before.includes(key));
  const start = performance.now();
  await open();
  while (!isThere() && performance.now() - start < PATIENCE_MS) await play(1);
  const came = isThere();
  await whenDrawn();
  const ms = came ? performance.now() - start : 0;
  await close?.();
  views.closeAllPanel(before);
  await play(CLOSING_MS);
  return { name, ms };
}
