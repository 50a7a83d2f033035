import "../testing/setup";
import { Container, Sprite, Texture, updateRenderGroupTransforms } from "pixi.js";
import { clock, DisplayNode, liveCounts, stage, uiRoot } from "../engine";
import { startHeadless } from "../engine/headless";
import { heapBytes, race, report } from "./report";
import { sampleWindow } from "./sampleWindow";

const NODES = 5000;
const FRAMES = 60;
const WINDOWS = 1000;

class Figure extends DisplayNode {
  constructor() {
    super();
    this.addDrawing(new Sprite(Texture.WHITE));
  }
}

startHeadless();

// A frame's script without the GPU's share: move everything, then work out the transforms.
const bare = new Container({ isRenderGroup: true });
const containers = Array.from({ length: NODES }, () =>
  bare.addChild(new Container({ children: [new Sprite(Texture.WHITE)] })),
);
const world = stage.addChild(new DisplayNode());
const nodes = Array.from({ length: NODES }, () => world.addChild(new Figure()));
world.container.enableRenderGroup();
clock.on("frame", world, () => {
  for (const node of nodes) {
    node.x += 1;
    node.y += 0.5;
  }
});
clock.on("draw", world, () => updateRenderGroupTransforms(world.container.renderGroup, true));

const times = race(
  {
    engine: () => clock.tick((FRAMES * 1000) / 60),
    pixi() {
      for (let frame = 0; frame < FRAMES; frame++) {
        for (const container of containers) {
          container.x += 1;
          container.y += 0.5;
        }
        updateRenderGroupTransforms(bare.renderGroup, true);
      }
    },
  },
  25,
);
report(`a frame of ${NODES} moving nodes`, times.engine / FRAMES, "ms");
report("against bare PixiJS", times.engine / times.pixi, "times", 1.1);
world.dispose();

const Window = sampleWindow(150);
async function showAndDispose(count: number): Promise<void> {
  for (let made = 0; made < count; made++) {
    const window = uiRoot.addChild(Window.create());
    await clock.run();
    window.dispose();
  }
}

await showAndDispose(200);
const before = { bytes: heapBytes(), ...liveCounts() };
const start = performance.now();
await showAndDispose(WINDOWS);
report(
  "a window of 150 children made, laid out and disposed",
  (performance.now() - start) / WINDOWS,
  "ms",
);
// One window that stayed would be some hundred kB; below that lies the compiler's own noise.
report(`memory left by each of ${WINDOWS}`, (heapBytes() - before.bytes) / WINDOWS / 1024, "kB", 1);
for (const kind of ["listeners", "timers", "tweens"] as const) {
  report(`${kind} left`, liveCounts()[kind] - before[kind], "", 0);
}
