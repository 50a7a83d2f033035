import { game } from "../../../game";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { single } from "../../../single";
import { FloatEffect } from "../../floatText/FloatEffect";
import { FakeWorldMgr } from "./FakeWorldMgr";

/** Switches between the play modes of the exploration world. */
export class FakeTricksMgr {
  static get ins(): FakeTricksMgr {
    return single(FakeTricksMgr);
  }

  isInTeam(): boolean {
    return false;
  }

  enterNormal(): void {
    FakeWorldMgr.ins.show(true);
    E.ins.event(EventName.VQ_EXPLORELOADING_CLOSE);
  }

  /** The room has no way on: the hero tries, and the player is told so. Nothing is spent. */
  nextStep(): void {
    FakeWorldMgr.ins.scene?.search();
    FloatEffect.upItems("前面的墓道还没挖通，先歇一歇");
  }
}

declare module "../../../game" {
  interface Game {
    FakeTricksMgr: typeof FakeTricksMgr;
  }
}
game.FakeTricksMgr = FakeTricksMgr;
