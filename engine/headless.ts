/** The engine without a page, for tests and benches. It needs Node, so the barrel leaves it out. */
import { createCanvas } from "@napi-rs/canvas";
import { DOMAdapter, type ICanvas } from "pixi.js";
import { stage } from "./display";
import { resources } from "./res/resources";
import { uiRoot } from "./ui";
import { clearStage } from "./ui/clearStage";

/** An empty stage of this size, with the UI root on it. Call it before each test. */
export function startHeadless(width = 1080, height = 2160): void {
  DOMAdapter.set({
    ...DOMAdapter.get(),
    createCanvas: canvasWithoutWebGL,
    getCanvasRenderingContext2D: () => createCanvas(1, 1).getContext("2d").constructor as never,
  });

  clearStage();
  stage.setSize(width, height);
  uiRoot.fit(0);
  resources.reset();
}

/** Filters ask a canvas for WebGL when they are made, and must hear that there is none. */
function canvasWithoutWebGL(width = 1, height = 1): ICanvas {
  const canvas = createCanvas(width, height);
  const context = canvas.getContext("2d");
  const getContext = (kind: string) => (kind === "2d" ? context : null);
  return Object.assign(canvas, { getContext }) as unknown as ICanvas;
}
