import { Chance, clock, DisplayNode, Picture, stage, wrap } from "../../../../../engine";
import type { Climate } from "./climates";

const ART = "dynamic/room/";
/** The deep's pattern repeats after this much; a screen needs the field's side and one piece more. */
const PIECE = { width: 720, height: 900 };
const MIST = { width: 1500, height: 620, count: 4 };
/** How much of the view's movement each depth shows. */
const PARALLAX = { far: 0.22, mist: 0.45, motes: 1.12 };
/** The room table's speeds are design pixels in a frame of this many a second. */
const FRAMES_A_SECOND = 60;
/** A mote leaves the screen by this much before it comes back on the other side. */
const MOTE_MARGIN = 60;

interface Mote {
  node: Picture;
  x: number;
  y: number;
  pace: number;
  phase: number;
}

/** What surrounds the rooms, in the screen's space: the deep beneath them and the motes before them. */
export class Scenery {
  readonly deep = new DisplayNode();
  readonly air = new DisplayNode();
  private far: Picture[] = [];
  private mists: Picture[] = [];
  private motes: Mote[] = [];
  private driftX = 0;
  private driftY = 0;

  constructor(
    private readonly land: string,
    private readonly climate: Climate,
    private readonly speed: { xSpeed: number; ySpeed: number },
  ) {
    this.deep.mouseEnabled = this.air.mouseEnabled = false;
    this.fit();
  }

  /** Made anew for the stage's size. */
  fit(): void {
    const { deep, air, land } = this;
    deep.removeChildren(true);
    air.removeChildren(true);
    const add = (parent: DisplayNode, count: number, name: string) =>
      Array.from({ length: count }, () =>
        parent.addChild(new Picture(`${ART}${name}/${land}.png`)),
      );
    add(deep, 1, "night")[0].setSize(stage.width, stage.height);
    this.far = add(deep, columns() * rows(), "deep");
    this.mists = add(deep, MIST.count, "mist");
    // Its own chance: what only adorns must not shift the rolls of the game.
    const dice = new Chance().seed(1);
    this.motes = add(air, this.climate.motes.count, "mote").map((node) => {
      const pace = dice.between(0.55, 1.3);
      node.anchorX = node.anchorY = 0.5;
      node.setScale(pace);
      const [x, y] = [dice.between(0, stage.width), dice.between(0, stage.height)];
      return { node, x, y, pace, phase: dice.between(0, 100) };
    });
  }

  drift(dt: number): void {
    this.driftX += this.speed.xSpeed * FRAMES_A_SECOND * dt;
    this.driftY += this.speed.ySpeed * FRAMES_A_SECOND * dt;
  }

  /** For a view whose middle is this point of the world. */
  show(x: number, y: number): void {
    const [across, down] = [columns(), rows()];
    const left = wrap(-x * PARALLAX.far, PIECE.width) - PIECE.width;
    const top = wrap(-y * PARALLAX.far, PIECE.height) - PIECE.height;
    for (let at = 0; at < across * down; at++)
      this.far[at]?.setXY(
        left + (at % across) * PIECE.width,
        top + Math.floor(at / across) * PIECE.height,
      );

    const [wide, high] = [stage.width + MIST.width, stage.height + MIST.height];
    this.mists.forEach((mist, at) =>
      mist.setXY(
        wrap(at * 0.618 * wide + this.driftX - x * PARALLAX.mist, wide) - MIST.width,
        wrap((at * high) / MIST.count + this.driftY - y * PARALLAX.mist, high) - MIST.height,
      ),
    );

    const { speed, swing, spin = 0, blinks } = this.climate.motes;
    const seconds = clock.elapsed / 1000;
    const [airWide, airHigh] = [stage.width + 2 * MOTE_MARGIN, stage.height + 2 * MOTE_MARGIN];
    for (const { node, x: fromX, y: fromY, pace, phase } of this.motes) {
      const own = seconds * pace + phase;
      node.setXY(
        wrap(fromX + speed[0] * own + swing * Math.sin(own) - x * PARALLAX.motes, airWide) -
          MOTE_MARGIN,
        wrap(
          fromY + speed[1] * own + swing * 0.4 * Math.cos(own * 0.7) - y * PARALLAX.motes,
          airHigh,
        ) - MOTE_MARGIN,
      );
      if (spin) node.rotation = (own * spin) % 360;
      if (blinks) node.alpha = 0.5 + 0.5 * Math.sin(own * 1.9);
    }
  }

  dispose(): void {
    this.deep.dispose();
    this.air.dispose();
  }
}

const columns = (): number => Math.ceil(stage.width / PIECE.width) + 1;
const rows = (): number => Math.ceil(stage.height / PIECE.height) + 1;
