import { Ticker, WebGLRenderer } from "pixi.js";
import { clamp, clock, timer } from "../core";
import { line, page, startFrames } from "../host";
import { atlas } from "../res/atlas";
import { openStudios } from "../res/raster";
import { textures } from "../res/textures";
import { isWritingBehind } from "../text/LetteringSprite";
import { Backdrop } from "./Backdrop";
import { forgetSpares } from "./batchTables";
import { hasChanged } from "./changes";
import { NodeEvent } from "./NodeEvent";
import { Offscreen } from "./Offscreen";
import { stage, type StageOptions } from "./stage";
import { showStats } from "./stats";

/** Canvas pixels for one design pixel. Phones up to 1350 across get all of theirs; text blurs below 0.5. */
const RESOLUTION = { least: 0.5, most: 1.25 };
const TIDY_MS = 5000;
/** In CSS pixels: so far a thumb rolls in an honest tap, and an iPhone tells of each pixel. */
const TREMBLE = 6;
/** A lost context comes back sooner than this, or never. */
const RESTORE_SECONDS = 8;

let launched: Promise<void> | undefined;

/** Puts the stage on the page and starts the frames. A second call keeps the stage that stands. */
export function launch(options: Partial<StageOptions> = {}): Promise<void> {
  return (launched ??= globalThis.document ? startOnPage(options) : Promise.resolve());
}

async function startOnPage(options: Partial<StageOptions>): Promise<void> {
  stage.configure(options);
  openStudios();
  Ticker.system.autoStart = false; // it would ask the display for frames of its own
  const renderer = new WebGLRenderer();
  await renderer.init({ antialias: false, skipExtensionImports: true, width: 1, height: 1 });
  const { canvas } = renderer;
  canvas.id = "stage";
  // Safari knows only its own words, and would take a resting finger away for a selection.
  const selects = "user-select:none;-webkit-user-select:none;-webkit-touch-callout:none";
  canvas.style.cssText = `position:fixed;top:0;touch-action:none;outline:none;${selects}`;
  document.body.append(canvas);
  stage.canvas = canvas;
  atlas.attach(renderer);
  canvas.addEventListener("webglcontextrestored", () => {
    // PixiJS still believes in the bindings of the lost context, and would draw texts as black boxes.
    renderer.texture.resetState();
    textures.restore();
  });
  reloadUnlessRestored(canvas);

  const fit = () => {
    if (!stage.follow(innerWidth, innerHeight)) return;
    const { width, height, screenScale } = stage;
    renderer.resize(
      width,
      height,
      clamp(screenScale * devicePixelRatio, RESOLUTION.least, RESOLUTION.most),
    );
    textures.density = renderer.resolution;
    const share = { left: 0, center: 0.5, right: 1 }[stage.options.alignH];
    canvas.style.width = `${width * screenScale}px`;
    canvas.style.height = `${height * screenScale}px`;
    canvas.style.left = `${Math.round((innerWidth - width * screenScale) * share)}px`;
  };
  fit();
  addEventListener("resize", fit);
  addEventListener("orientationchange", fit); // upside down the window keeps its size
  hearPointers(canvas);
  hearPage();

  renderer.scheduler.repeat(() => forgetSpares(stage.container), TIDY_MS);

  /** The canvas has lost its picture, or has yet to get the last one. */
  let isStale = true;
  const spoil = () => (isStale = true);
  renderer.on("resize", spoil);
  canvas.addEventListener("webglcontextrestored", spoil);
  // Some phones empty the canvas behind another app, and do not say that the page was hidden.
  for (const type of ["focus", "pageshow"]) addEventListener(type, spoil);
  /** What it shows beside the tree: its ground, how far it is lifted, and which pixels the pages have. */
  const rest = () => [stage.bgColor, stage.y, atlas.changes].join();
  let shown = "";
  const backdrop = new Backdrop(renderer);
  clock.always("draw", () => {
    if (document.hidden || !stage.isDrawn) return void spoil();
    if (!isStale && clock.frameCount % 2 > 0 && stage.isDrowsy) return;
    Ticker.system.update(); // PixiJS's housekeeping
    if (stage.stillFor.size > 0) return;
    if (rest() !== shown || isWritingBehind()) spoil();
    if (backdrop.update(isStale)) spoil();
    if (Offscreen.drawAll(renderer, isStale)) spoil();
    if (!isStale && !hasChanged(stage.container)) return;
    renderer.background.color = stage.bgColor;
    renderer.render({ container: stage.container, clear: !backdrop.show() });
    shown = rest();
    isStale = false;
  });
  showStats();
  startFrames(() => stage.event(NodeEvent.LEAP));
}

/** Some phones never give back the context that they have taken from a page behind another app. */
function reloadUnlessRestored(canvas: HTMLCanvasElement): void {
  const loss = {};
  canvas.addEventListener("webglcontextlost", () => {
    let seconds = RESTORE_SECONDS;
    timer.loop(1000, loss, () => {
      if (document.hidden || --seconds > 0) return;
      timer.clearAll(loss);
      page.reload();
    });
  });
  canvas.addEventListener("webglcontextrestored", () => timer.clearAll(loss));
}

function hearPointers(canvas: HTMLCanvasElement): void {
  const { input } = stage;
  const at = ({ clientX, clientY }: MouseEvent): [number, number] => [
    (clientX - canvas.offsetLeft) / stage.screenScale,
    (clientY - canvas.offsetTop) / stage.screenScale - stage.y,
  ];
  for (const type of ["pointerdown", "pointermove", "pointerup", "pointercancel"])
    canvas.addEventListener(type, ({ timeStamp }) => (input.heardAt = timeStamp));
  canvas.addEventListener("pointerdown", (event) => {
    if (event.button !== 0) return;
    // A mouse that is let go beside the canvas still ends its press.
    canvas.setPointerCapture(event.pointerId);
    const tremble = event.pointerType === "touch" ? TREMBLE / stage.screenScale : 0;
    input.press(...at(event), event.pointerId, tremble);
  });
  canvas.addEventListener("pointermove", (event) => input.move(...at(event), event.pointerId));
  canvas.addEventListener("pointerup", (event) => input.release(...at(event), event.pointerId));
  canvas.addEventListener("pointercancel", (event) => input.cancel(event.pointerId));
  canvas.addEventListener("wheel", (event) => input.wheel(...at(event), event.deltaY), {
    passive: true,
  });
  canvas.addEventListener("contextmenu", (event) => event.preventDefault());
}

function hearPage(): void {
  // Whoever opens the page, or comes back to it, is there, as is whoever types.
  const touch = () => (stage.input.lastTouchTime = clock.elapsed);
  touch();
  addEventListener("keydown", (event) => {
    touch();
    stage.event(NodeEvent.KEY_DOWN, event);
  });
  addEventListener("keyup", (event) => stage.event(NodeEvent.KEY_UP, event));
  addEventListener("online", () => stage.event(NodeEvent.ONLINE));
  // Scripts too: nothing else tells how far they are.
  new PerformanceObserver((list) => {
    const files = list.getEntries() as PerformanceResourceTiming[];
    // One that has failed, or comes from elsewhere, has no size; older browsers tell none.
    if (files.some(({ decodedBodySize }) => decodedBodySize !== 0)) line.arrivals++;
  }).observe({ entryTypes: ["resource"] });
  addEventListener("vite:preloadError", () => stage.event(NodeEvent.SCRIPT_MISSING));
  document.addEventListener("visibilitychange", () => {
    stage.pageVisible = !document.hidden;
    if (stage.pageVisible) touch();
    for (const { id } of stage.input.touches) stage.input.cancel(id);
    stage.event(NodeEvent.VISIBILITY_CHANGE, stage.pageVisible);
  });
}
