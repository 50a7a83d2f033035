import { clock } from "../../../../engine";

/** A pause that holds whichever view asks, also after it was closed. Made with `single`. */
export abstract class Cooldown {
  /** In seconds. */
  abstract readonly cd: number;
  private lastTime = -Infinity;

  /** Tells the seconds that are left of it. */
  whyNot(words: string): string | undefined {
    const elapsed = clock.now - this.lastTime;
    const left = this.cd - Math.floor(elapsed / 1000);
    return elapsed < this.cd * 1000 ? `${left}${words}` : undefined;
  }

  begin(): void {
    this.lastTime = clock.now;
  }

  /** What it was begun for has come to nothing. */
  giveBack(): void {
    this.lastTime = -Infinity;
  }
}
