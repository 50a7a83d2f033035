/** Runs in the page: one scene through the engine's tree and on bare PixiJS, drawn by one renderer. */
import { Container, Sprite, Texture, WebGLRenderer } from "pixi.js";
import { clock, DisplayNode } from "../engine";
import { race } from "./report";

const FRAMES = 30;
/** A tiny canvas: filling pixels in software is no part of the script's time. */
const SIDE = 8;

class Figure extends DisplayNode {
  constructor() {
    super();
    this.addDrawing(new Sprite(Texture.WHITE));
  }
}

/** Ms of script for one frame of each. */
export async function frameTimes(count: number): Promise<{ engine: number; pixi: number }> {
  const renderer = new WebGLRenderer();
  await renderer.init({ width: SIDE, height: SIDE, skipExtensionImports: true });
  const [bare, world] = [new Container(), new DisplayNode()];
  const containers: Container[] = [];
  const nodes: DisplayNode[] = [];
  // Made in turns: a scene that lies elsewhere in memory differs by a tenth.
  for (let made = 0; made < count; made++) {
    containers.push(
      bare.addChild(new Container({ children: [new Sprite(Texture.WHITE)], x: SIDE })),
    );
    nodes.push(world.addChild(new Figure()).setXY(SIDE, 0));
  }

  clock.on("frame", world, () => {
    for (const node of nodes) {
      node.x += 1;
      node.y += 0.5;
    }
  });
  clock.on("draw", world, () => renderer.render(world.container));
  const bareFrame = () => {
    for (const container of containers) {
      container.x += 1;
      container.y += 0.5;
    }
    renderer.render(bare);
  };

  const { engine, pixi } = race(
    {
      engine: () => clock.tick((FRAMES * 1000) / 60),
      pixi() {
        for (let frame = 0; frame < FRAMES; frame++) bareFrame();
      },
    },
    40,
  );
  return { engine: engine / FRAMES, pixi: pixi / FRAMES };
}
