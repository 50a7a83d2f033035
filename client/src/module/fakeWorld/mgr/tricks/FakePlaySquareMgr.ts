import { game } from "../../../../game";
import { single } from "../../../../single";

/** The play mode of the square. */
export class FakePlaySquareMgr {
  static get ins(): FakePlaySquareMgr {
    return single(FakePlaySquareMgr);
  }

  showsTinyMap = false;

  setTinyMapVis(visible: boolean): void {
    this.showsTinyMap = visible;
  }
}

declare module "../../../../game" {
  interface Game {
    FakePlaySquareMgr: typeof FakePlaySquareMgr;
  }
}
game.FakePlaySquareMgr = FakePlaySquareMgr;
