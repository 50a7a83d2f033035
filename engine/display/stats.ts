/*
 * Two clock callbacks share the state in this closure: "input" notes when a frame begins, and
 * "draw" adds up the time since then and rewrites the panel about twice a second.
 */
import { clock } from "../core";
import { stage } from "./stage";

const SAMPLE_MS = 500;

/** Keeps a panel with frame rate and script time on the page while `stage.showStats` is on. */
export function showStats(): void {
  let panel: HTMLElement | undefined;
  let frameStart = 0;
  let sample = { start: 0, frames: 0, scriptMs: 0 };

  clock.always("input", () => {
    if (stage.showStats) frameStart = performance.now();
  });
  clock.always("draw", () => {
    if (!stage.showStats) {
      panel?.remove();
      panel = undefined;
      return;
    }
    const now = performance.now();
    // The frame that creates the panel is not counted: if the switch came after "input",
    // `frameStart` would be out of date.
    if (!panel) {
      panel = document.body.appendChild(document.createElement("div"));
      panel.style.cssText =
        "position:fixed;left:0;top:0;padding:4px;background:#000a;color:#ff0;font:12px monospace;pointer-events:none";
      sample = { start: now, frames: 0, scriptMs: 0 };
      return;
    }
    sample.frames++;
    sample.scriptMs += now - frameStart;
    if (now - sample.start < SAMPLE_MS) return;
    // 30 frames in 500 ms give 60 fps; 120 ms of script among them gives 4.0 ms.
    const rate = (sample.frames * 1000) / (now - sample.start);
    panel.textContent = `${rate.toFixed(0)} fps  ${(sample.scriptMs / sample.frames).toFixed(1)} ms`;
    sample = { start: now, frames: 0, scriptMs: 0 };
  });
}
