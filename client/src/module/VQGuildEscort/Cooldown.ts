import { clock } from "../../../../engine";

/** A pause that holds whichever view asks, also after it was closed. Made with `single`. */
export abstract class Cooldown {
  /** In seconds. */
  abstract readonly cd: number;
  private lastTime = -Infinity;

  /** Begins the pause and gives 0; or the whole seconds that are left of the last one. */
  take(): number {
    const elapsed = clock.now - this.lastTime;
    if (elapsed < this.cd * 1000) return this.cd - Math.floor(elapsed / 1000);
    this.lastTime = clock.now;
    return 0;
  }

  /** What it was begun for has come to nothing. */
  giveBack(): void {
    this.lastTime = -Infinity;
  }
}
