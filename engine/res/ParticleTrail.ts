import { chance, clock, lerp } from "../core";
import { DisplayNode } from "../display/DisplayNode";
import type { PictureSource } from "./drawing";
import { Picture } from "./Picture";

export interface TrailOptions {
  /** The way between two particles. */
  spacing?: number;
  lifeMs?: number;
  /** How far a particle drifts in its life. */
  scatter?: number;
}

interface Particle {
  picture: Picture;
  ageMs: number;
  driftX: number;
  driftY: number;
}

/** Leaves fading particles along the way of a point, which its owner moves in this node's space. */
export class ParticleTrail extends DisplayNode {
  timeScale = 1;
  private readonly options: Required<TrailOptions>;
  private readonly living: Particle[] = [];
  private readonly spare: Picture[] = [];
  private head: { x: number; y: number } | undefined = undefined;
  private hasEnded = false;

  constructor(
    private readonly source: PictureSource,
    options: TrailOptions = {},
  ) {
    super();
    this.options = { spacing: 36, lifeMs: 320, scatter: 24, ...options };
    this.mouseEnabled = false;
    clock.on("skeletons", this, this.age);
  }

  /** However long the step, the particles lie evenly along it. */
  moveHead(x: number, y: number): void {
    const head = (this.head ??= { x, y });
    const { spacing } = this.options;
    for (let way = Math.hypot(x - head.x, y - head.y); way >= spacing; way -= spacing) {
      head.x = lerp(head.x, x, spacing / way);
      head.y = lerp(head.y, y, spacing / way);
      this.drop(head.x, head.y);
    }
  }

  /** It disposes of itself when its last particle has faded. */
  end(): void {
    this.hasEnded = true;
  }

  private drop(x: number, y: number): void {
    const picture = this.spare.pop() ?? this.addChild(new Picture(this.source));
    picture.anchorX = picture.anchorY = 0.5;
    picture.setXY(x, y).setScale(1).alpha = 1;
    picture.visible = true;
    const { scatter } = this.options;
    const drift = () => chance.between(-scatter, scatter);
    this.living.push({ picture, ageMs: 0, driftX: drift(), driftY: drift() });
  }

  private age(_now: number, passedMs: number): void {
    const { lifeMs } = this.options;
    const ms = passedMs * this.timeScale;
    for (const particle of this.living) {
      const { picture, driftX, driftY } = particle;
      const left = Math.max(0, 1 - (particle.ageMs += ms) / lifeMs);
      picture.setXY(picture.x + (driftX * ms) / lifeMs, picture.y + (driftY * ms) / lifeMs);
      picture.setScale(0.3 + 0.7 * left).alpha = left;
    }
    while (this.living[0]?.ageMs >= lifeMs) {
      const { picture } = this.living.shift()!;
      picture.visible = false;
      this.spare.push(picture);
    }
    if (this.hasEnded && this.living.length === 0) this.dispose();
  }
}
