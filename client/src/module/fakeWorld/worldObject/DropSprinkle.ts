import { chance, type DisplayNode, stage } from "../../../../../engine";
import { UI_DropSprinkle } from "../../../../res/ui/VQCommon";
import { MathUtils } from "../../../utils/MathUtils";

const MOST_BOUNCES = 5;
/** Slower than these it stops bouncing, and stops sliding. */
const LEAST_BOUNCE_SPEED = 50;
const LEAST_SLIDE_SPEED = 10;
/** The last share of its life, in which it fades. */
const FADING = 0.3;

/** Lengths in the space of `show.node`, times in seconds. */
export interface DropItemConfig {
  /** Degrees. */
  spreadAngle: number;
  speedRange: { min: number; max: number };
  gravity: number;
  bounceCoefficient: number;
  /** What one update on the floor leaves of its speed. */
  friction: number;
  groundY: number;
  groundXArr: readonly [left: number, right: number];
  lifetime: number;
  /** Without a node it lies on the stage. */
  show: { icon: string; node?: DisplayNode | null; scale: number };
  upwardForce: readonly [min: number, max: number];
}

/** A coin or bead that is thrown, bounces on a floor line and fades. `x` and `y` are its middle. */
export class DropSprinkle {
  readonly ui = UI_DropSprinkle.create();
  vx: number;
  vy: number;
  bounces = 0;
  isOnFloor = false;
  private age = 0;

  constructor(
    public x: number,
    public y: number,
    private readonly config: DropItemConfig,
  ) {
    const { show, spreadAngle, speedRange, upwardForce } = config;
    this.ui.icon = show.icon;
    (show.node ?? stage).addChild(this.ui).setScale(show.scale);
    this.place();
    const side = chance.random() > 0.5 ? 1 : -1;
    const angle = ((chance.random() - 0.5) * spreadAngle * Math.PI) / 180;
    const speed = MathUtils.rand(speedRange.min, speedRange.max);
    this.vx = Math.abs(Math.cos(angle) * speed) * side;
    this.vy = Math.sin(angle) * speed - MathUtils.rand(...upwardForce);
  }

  update(dt: number): void {
    const { config } = this;
    this.age += dt;
    if (this.isDead()) return;
    if (!this.isOnFloor) this.vy += config.gravity * dt;
    else {
      this.vx *= config.friction;
      if (Math.abs(this.vx) < LEAST_SLIDE_SPEED) this.vx = 0;
    }
    this.x += this.vx * dt;
    this.y += this.vy * dt;
    this.meetFloor();
    this.meetWalls();
    this.place();

    const life = 1 - this.age / config.lifetime;
    if (life < FADING) this.ui.alpha = (life / FADING) * 0.9;
    if (this.bounces !== 1 && this.bounces !== 2) return;
    const squash = 1 + this.bounces * 0.1;
    this.ui.setScale(config.show.scale / squash, config.show.scale * squash);
  }

  isDead(): boolean {
    return this.age >= this.config.lifetime;
  }

  destroy(): void {
    this.ui.dispose();
  }

  private meetFloor(): void {
    const lowest = this.config.groundY - this.ui.height / 2;
    if (this.y < lowest) return;
    this.y = lowest;
    if (this.bounces < MOST_BOUNCES && Math.abs(this.vy) > LEAST_BOUNCE_SPEED) {
      this.vy *= -this.config.bounceCoefficient;
      this.bounces++;
      this.vx += (chance.random() - 0.5) * 10;
    } else {
      this.vx = this.vy = 0;
      this.isOnFloor = true;
    }
  }

  private meetWalls(): void {
    const { groundXArr, bounceCoefficient } = this.config;
    const [left, right] = [groundXArr[0] + this.ui.width / 2, groundXArr[1] - this.ui.width / 2];
    if (this.x >= left && this.x <= right) return;
    this.vx = Math.abs(this.vx) * bounceCoefficient * (this.x < left ? 1 : -1);
    this.x = this.x < left ? left : right;
  }

  private place(): void {
    this.ui.setXY(this.x - this.ui.width / 2, this.y - this.ui.height / 2);
  }
}
