import { Chance, clock, DisplayNode, Picture, stage, wrap } from "../../../../engine";

const STALKS = 22;
const LEAVES = 9;
/** Far away, the stalks follow the home's movement only a little. */
const PARALLAX = 0.25;
const FIELD = { width: 1500, height: 2700 };
/** Leaves blow by, in units a second. */
const WIND = { x: -46, y: 72, swing: 60 };

/** The night around the home: bamboo in the dark, and leaves on the wind. */
export class Grove extends DisplayNode {
  private readonly stalks: { node: Picture; x: number; y: number }[] = [];
  private readonly leaves: { node: Picture; x: number; y: number; pace: number }[] = [];

  constructor() {
    super();
    this.mouseEnabled = false;
    // Its own chance: what only adorns must not shift the rolls of the game.
    const dice = new Chance().seed(7);
    const spot = () => ({ x: dice.between(0, FIELD.width), y: dice.between(0, FIELD.height) });
    for (let at = 0; at < STALKS; at++) {
      const node = this.addChild(new Picture("dynamic/vqdog/furniture/bamboo.png"));
      node.color = "#3E8F80";
      node.alpha = dice.between(0.35, 0.65);
      node.setScale(dice.between(1.1, 1.9));
      node.detail = 0.7;
      this.stalks.push({ node, ...spot() });
    }
    for (let at = 0; at < LEAVES; at++) {
      const node = this.addChild(new Picture("dynamic/room/mote/bamboo.png"));
      this.leaves.push({ node, ...spot(), pace: dice.between(0.6, 1.3) });
    }
  }

  /** For a home that lies there. */
  show(x: number, y: number): void {
    const seconds = clock.elapsed / 1000;
    for (const { node, x: left, y: top } of this.stalks)
      node.setXY(
        wrap(left + x * PARALLAX, FIELD.width) - 300,
        wrap(top + y * PARALLAX, FIELD.height) - 400,
      );
    for (const { node, x: left, y: top, pace } of this.leaves) {
      const own = seconds * pace;
      node.setXY(
        wrap(left + WIND.x * own + WIND.swing * Math.sin(own) + x, stage.width + 80) - 40,
        wrap(top + WIND.y * own + y, stage.height + 80) - 40,
      );
      node.rotation = (own * 70) % 360;
    }
  }
}
