import { game } from "../../../game";
import { LayerManager } from "../../../manager/LayerManager";
import { single } from "../../../single";
import { RestingRoom } from "../RestingRoom";

/** The exploration world, which is drawn behind all views. */
export class FakeWorldMgr {
  static get ins(): FakeWorldMgr {
    return single(FakeWorldMgr);
  }

  /** Made when it is first shown. */
  scene: RestingRoom | undefined = undefined;
  isPaused = false;

  get isShown(): boolean {
    return this.scene?.visible ?? false;
  }

  /** Showing it also ends a pause. */
  show(visible: boolean): void {
    if (visible) {
      this.scene ??= LayerManager.fightLayer.mapLayer.addChild(new RestingRoom());
      this.isPaused = false;
    }
    if (this.scene) this.scene.visible = visible;
  }

  pause(): void {
    this.isPaused = true;
  }
}

declare module "../../../game" {
  interface Game {
    FakeWorldMgr: typeof FakeWorldMgr;
  }
}
game.FakeWorldMgr = FakeWorldMgr;
