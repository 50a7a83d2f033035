import { game } from "../../../../game";
import { single } from "../../../../single";

/** @standIn The play mode of the guild's world. */
export class FakePlaySLGMgr {
  static get ins(): FakePlaySLGMgr {
    return single(FakePlaySLGMgr);
  }

  running = false;

  /** Builds the map behind the cover, and marks the world as loaded. */
  async play(): Promise<void> {}

  update(_dt: number): void {}

  clear(): void {}
}

declare module "../../../../game" {
  interface Game {
    FakePlaySLGMgr: typeof FakePlaySLGMgr;
  }
}
game.FakePlaySLGMgr = FakePlaySLGMgr;
