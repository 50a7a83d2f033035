/*
 * Times how long the view manager takes to open a view, first with nothing opened yet and then
 * again, and counts what hundreds of openings leave behind. The ten views share one class but have
 * names of their own, so the manager deals with ten entries. The first pass over them has to come
 * before the second, which measures the cache that the first has filled.
 */
import { E } from "../client/src/manager/E";
import { FGUIManager, FUIBase, type UIInfo } from "../client/src/manager/FGUI";
import { views } from "../client/src/manager/FGUI/UIInfo";
import { clock, liveCounts, timer } from "../engine";
import { startHeadless } from "../engine/headless";
import { heapBytes, median, report } from "./report";
import { sampleWindow } from "./sampleWindow";

const FRAME_MS = 16;
const OPENINGS = 500;

/**
 * Takes a listener and a timer on being enabled and gives back neither itself, so the counts at
 * the end show whether closing does it.
 */
class Busy extends FUIBase {
  static override ui = sampleWindow(100);

  override onEnable(): void {
    E.untyped.on("changed", this, this.refresh);
    timer.loop(1000, this, this.refresh);
    this.refresh();
  }

  private refresh(): void {
    for (let at = 0; at < 10; at++)
      this.ui.getChild(`line${at}`)!.title = `第 ${clock.frameCount + at} 间墓室`;
  }
}

startHeadless();
const manager = FGUIManager.ins;
const entries = Array.from(
  { length: 10 },
  (_, at) => [`View${at}`, { view: async () => Busy }] as const,
);
const infos: UIInfo[] = Object.values(views(Object.fromEntries(entries)));
await manager.preload(...infos);

/** The script of the call and of the frame that shows the view. */
function timeOpening(info: UIInfo): number {
  const start = performance.now();
  manager.createOrOpenPanel(info);
  clock.tick();
  // The time is taken before the view is closed, so closing is not part of the figure.
  const passed = performance.now() - start;
  manager.closePanel(info.uiName, false);
  return passed;
}

const firsts = infos.map(timeOpening);
report("the very first view of a run, with cold code", firsts[0], "ms");
report("a view of 100 children, opened for the first time", median(firsts), "ms", FRAME_MS);
report("the same from the cache", median(infos.map(timeOpening)), "ms", FRAME_MS);
manager.closeAllPanel();

async function openAndClose(count: number): Promise<void> {
  // The three remainders run through their combinations and repeat after 60 openings, so 500
  // openings meet each one at least eight times. With `at` 7, the eighth info opens with animation
  // 3 and closes with `true` and 3.
  for (let at = 0; at < count; at++) {
    const info = infos[at % infos.length];
    manager.createOrOpenPanel2(info, { showAni: at % 4 });
    await clock.run(50);
    manager.closePanel(info.uiName, at % 3 > 0, at % 4);
    clock.tick(350);
  }
  manager.closeAllPanel();
}

await openAndClose(200);
const before = { bytes: heapBytes(), ...liveCounts() };
await openAndClose(OPENINGS);
report(
  `memory left by each of ${OPENINGS} openings`,
  (heapBytes() - before.bytes) / OPENINGS / 1024,
  "kB",
  1,
);
for (const kind of ["listeners", "timers", "tweens"] as const) {
  report(`${kind} left`, liveCounts()[kind] - before[kind], "", 0);
}
