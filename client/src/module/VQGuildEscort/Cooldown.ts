import { clock, DOUBLE_TAP } from "../../../../engine";
import { FloatEffect } from "../floatText/FloatEffect";

/** A pause that holds whichever view asks, also after it was closed. Made with `single`. */
export abstract class Cooldown {
  /** In seconds. */
  abstract readonly cd: number;
  private lastTime = -Infinity;

  /** Begins the pause; or tells the seconds that are left of the last one, but to no double tap. */
  take(words: string): boolean {
    const elapsed = clock.now - this.lastTime;
    if (elapsed >= this.cd * 1000) {
      this.lastTime = clock.now;
      return true;
    }
    if (elapsed > DOUBLE_TAP.ms)
      FloatEffect.upItems(`${this.cd - Math.floor(elapsed / 1000)}${words}`);
    return false;
  }

  /** What it was begun for has come to nothing. */
  giveBack(): void {
    this.lastTime = -Infinity;
  }
}
