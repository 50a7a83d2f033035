import { clamp } from "../../core";

const GLIDE_MS = 325; // a glide loses two thirds of its speed in this time, as on the phone itself
const BRAKE_MS = 25; // the same past an end
const SPRING_MS = 90; // the same for the way back to an end
const LEAST_SPEED = 0.02; // px/ms; slower than this looks like standing
const MOST_SPEED = 12;
const SPEED_WINDOW_MS = 100; // the part of a drag that gives the throw its speed
const FIRST_GIVE = 0.6; // how much of a pull past an end shows at first

/** The position along one direction, and how it follows a finger and glides. */
export class ScrollAxis {
  enabled = false;
  /** Without ends, for a looping list. */
  endless = false;
  view = 0;
  content = 0;
  pos = 0;
  /** px/ms */
  speed = 0;

  /** Where the finger has pulled it, before the ends resist. */
  private pulled = 0;
  private trail: { time: number; by: number }[] = [];

  get max(): number {
    return this.enabled ? Math.max(0, this.content - this.view) : 0;
  }

  get scrolls(): boolean {
    return this.endless ? this.content > 0 : this.max > 0.5;
  }

  /** Where it would come to rest. */
  get thrownTo(): number {
    return this.pos + this.speed * GLIDE_MS;
  }

  /** How far it stands past an end; negative before the start. */
  get overshoot(): number {
    return this.pos - this.within(this.pos);
  }

  within(pos: number): number {
    return this.endless ? pos : clamp(pos, 0, this.max);
  }

  shift(by: number): void {
    this.pos += by;
    this.pulled += by;
  }

  grab(time: number, elastic: number): void {
    const over = this.overshoot;
    const stretch = Math.min(0.99, Math.abs(over) / Math.max(1, elastic));
    this.pulled = this.pos - over + over / (FIRST_GIVE * (1 - stretch));
    this.speed = 0;
    this.trail = [{ time, by: 0 }];
  }

  pull(by: number, time: number, elastic: number): void {
    this.pulled += by;
    const inside = this.within(this.pulled);
    const over = (this.pulled - inside) * FIRST_GIVE;
    this.pos = inside + (elastic > 0 ? (over * elastic) / (Math.abs(over) + elastic) : 0);
    if (elastic === 0) this.pulled = inside;
    this.forgetBefore(time);
    this.trail.push({ time, by });
  }

  letGo(time: number): void {
    this.forgetBefore(time);
    const [first, ...rest] = this.trail;
    const way = rest.reduce((sum, { by }) => sum + by, 0);
    this.speed = time > first.time ? clamp(way / (time - first.time), -MOST_SPEED, MOST_SPEED) : 0;
  }

  /** Moves on by itself; false once it is at rest. */
  glide(passedMs: number, elastic: number): boolean {
    const fadeMs = this.overshoot === 0 ? GLIDE_MS : BRAKE_MS;
    const kept = Math.exp(-passedMs / fadeMs);
    this.pos += this.speed * fadeMs * (1 - kept);
    this.speed *= kept;
    if (Math.abs(this.speed) < LEAST_SPEED) this.speed = 0;

    const over = clamp(this.overshoot, -elastic, elastic) * Math.exp(-passedMs / SPRING_MS);
    if (elastic === 0 && this.overshoot !== 0) this.speed = 0;
    this.pos = this.within(this.pos) + (Math.abs(over) < 0.5 ? 0 : over);
    return this.speed !== 0 || this.overshoot !== 0;
  }

  /** One entry before the window stays: the others count from its time. */
  private forgetBefore(time: number): void {
    while (this.trail[1]?.time < time - SPEED_WINDOW_MS) this.trail.shift();
  }
}
