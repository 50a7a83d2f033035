import { game } from "../../../../game";
import { single } from "../../../../single";

/** The play mode of the guild's world. */
export class FakePlaySLGMgr {
  static get ins(): FakePlaySLGMgr {
    return single(FakePlaySLGMgr);
  }

  running = false;
}

declare module "../../../../game" {
  interface Game {
    FakePlaySLGMgr: typeof FakePlaySLGMgr;
  }
}
game.FakePlaySLGMgr = FakePlaySLGMgr;
