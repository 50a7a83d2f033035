import type { FUIBase, UIInfo } from "../client/src/manager/FGUI";
import { FGUIManager, UINameConst } from "../client/src/manager/FGUI";
import { canTap, placeOfText, tapText } from "../engine";
import { play, until } from "./bench";

/** Longer than any window takes to come in. */
const OPENING_MS = 400;

/** Waits until the view is open and at rest. */
export async function opened<V extends FUIBase>({ uiName }: UIInfo<V>): Promise<V> {
  const view = await until(() => FGUIManager.ins.getActivePanel(uiName));
  await play(OPENING_MS);
  return view;
}

/** From the main screen to the guild's map, until nothing covers it. How long that takes depends on the files. */
export async function enterGuildMap() {
  tapText("探宝团");
  const map = await opened(UINameConst.VQGuildWorldView);
  await until(() => canTap(map.ui.m_btn_yard));
  return map;
}

/** Taps each text as soon as a player could, and waits for what the tap brings. */
export async function tapThrough(...texts: string[]): Promise<void> {
  for (const text of texts) {
    await until(text);
    await play(OPENING_MS);
    await until(() => placeOfText(text));
    tapText(text);
    await play(OPENING_MS);
  }
}
