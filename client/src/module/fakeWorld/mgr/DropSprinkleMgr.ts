/*
 * Scatters decorative pictures and moves them until they expire. The methods for coins and beads
 * lay their own physics and picture over the defaults of `createDropItems`, which adds one object
 * per piece to a shared list. A frame listener, set when the single instance is made, steps that
 * list and removes the dead.
 */
import { clock, stage } from "../../../../../engine";
import { single } from "../../../single";
import type { ItemKey } from "../../../tbl";
import { lookOf } from "../../item/rewardLook";
import { type DropItemConfig, DropSprinkle } from "../worldObject/DropSprinkle";

/** Whatever the frame has taken. */
const STEP_SECONDS = 0.016;
const USUAL_ITEM = 101;
const COIN = "MONEY";
/** 夜明珠 */
const BEAD = 907;
const FLOOR_ABOVE_EDGE = 50;

const GLASS_BEADS: Partial<DropItemConfig> = {
  speedRange: { min: 300, max: 500 },
  gravity: 1000,
  bounceCoefficient: 0.5,
  friction: 0.95,
};

const COINS: Partial<DropItemConfig> = {
  spreadAngle: 90,
  speedRange: { min: 150, max: 300 },
  gravity: 600,
  bounceCoefficient: 0.3,
  friction: 0.9,
  lifetime: 4,
};

/** Throws coins and beads about. They are only for show. */
export class DropSprinkleMgr {
  static get ins(): DropSprinkleMgr {
    return single(DropSprinkleMgr);
  }

  readonly items: DropSprinkle[] = [];

  constructor() {
    this.startUpdate();
  }

  createDropItems(x: number, y: number, count: number, config?: Partial<DropItemConfig>): void {
    // The caller's config is spread last, so it wins over these defaults. Floor and sides are read
    // from the stage at each call: a stage 1000 high puts the floor at 950. The pieces of one
    // batch share this object.
    const whole: DropItemConfig = {
      spreadAngle: 360,
      speedRange: { min: 200, max: 400 },
      gravity: 800,
      bounceCoefficient: 0.7,
      friction: 0.98,
      lifetime: 5,
      groundY: stage.height - FLOOR_ABOVE_EDGE,
      groundXArr: [0, stage.width],
      show: pictureOf(USUAL_ITEM),
      upwardForce: [300, 300],
      ...config,
    };
    for (let made = 0; made < count; made++) this.items.push(new DropSprinkle(x, y, whole));
  }

  createGlassBeads(x: number, y: number, count = 10): void {
    this.createDropItems(x, y, count, { ...GLASS_BEADS, show: pictureOf(BEAD) });
  }

  createCoins(x: number, y: number, count = 15): void {
    this.createDropItems(x, y, count, { ...COINS, show: pictureOf(COIN) });
  }

  update(): void {
    // Backwards, because `splice` moves later items down: after removing index 2, items 1 and 0
    // are still where the loop expects them.
    for (let at = this.items.length - 1; at >= 0; at--) {
      const item = this.items[at];
      item.update(STEP_SECONDS);
      if (!item.isDead()) continue;
      item.destroy();
      this.items.splice(at, 1);
    }
  }

  private startUpdate(): void {
    clock.on("frame", this, this.update);
  }
}

const pictureOf = (key: ItemKey): DropItemConfig["show"] => ({
  icon: lookOf(key)?.icon ?? "",
  scale: 1,
});
