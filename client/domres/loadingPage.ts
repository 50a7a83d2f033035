import { page } from "../../engine/host/page";

const LAYER_ID = "zvgame-loading-page-lay";
const STEP_MS = 10;
/** Nothing tells how much is still to come: each step covers this share of the rest of the bar. */
const STEP_SHARE = 0.006;

/** The filled part of the bar, in per cent. */
let loadW = 0;
let zvgameSetIntervalID: ReturnType<typeof setInterval> | undefined;

/** The loading page of index.html, which covers the canvas until the login screen stands. */
export const loadingPage = {
  /** Shows `text` over a bar that starts anew. */
  start(text: string): void {
    say(text);
    clearInterval(zvgameSetIntervalID);
    loadW = 0;
    if (element(LAYER_ID)) zvgameSetIntervalID = setInterval(pareJS, STEP_MS);
  },

  /** Stops the bar; a tap then loads the page again. Without WebGL the page tells that the browser is too old. */
  fail(text: string): void {
    if (!canDraw()) document.documentElement.className = "too-old";
    say(text);
    clearInterval(zvgameSetIntervalID);
    element(LAYER_ID)?.addEventListener("click", () => page.reload());
  },

  remove(): void {
    clearInterval(zvgameSetIntervalID);
    page.removeElement(LAYER_ID);
  },
};

/** It is only asked when something has failed: it costs as much as a picture. */
const canDraw = (): boolean =>
  !globalThis.document || document.createElement("canvas").getContext("webgl") !== null;

function element(id: string): HTMLElement | null | undefined {
  return globalThis.window?.document.getElementById(id);
}

function say(text: string): void {
  const loadtext = element("loadtext");
  if (loadtext) loadtext.textContent = text;
}

function pareJS(): void {
  loadW += (100 - loadW) * STEP_SHARE;
  element("loadbar")?.style.setProperty("width", `${loadW.toFixed(1)}%`);
}
