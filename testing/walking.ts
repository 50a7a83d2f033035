import type { FUIBase, UIInfo } from "../client/src/manager/FGUI";
import { FGUIManager } from "../client/src/manager/FGUI";
import { tapText } from "../engine";
import { play, until } from "./bench";

/** Longer than any window takes to come in. */
const OPENING_MS = 400;

/** Waits until the view is open and at rest. */
export async function opened<V extends FUIBase>({ uiName }: UIInfo<V>): Promise<V> {
  const view = await until(() => FGUIManager.ins.getActivePanel(uiName));
  await play(OPENING_MS);
  return view;
}

/** Taps each text as soon as it stands, and waits for what the tap brings. */
export async function tapThrough(...texts: string[]): Promise<void> {
  for (const text of texts) {
    await until(text);
    await play(OPENING_MS);
    tapText(text);
    await play(OPENING_MS);
  }
}
