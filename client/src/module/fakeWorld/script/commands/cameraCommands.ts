import { Ease, lerp } from "../../../../../../engine";
import { single } from "../../../../single";
import { world } from "../../scope";
import type { RecordOf } from "../records";
import { unawaited, Waits } from "../Waits";
import { CommandComp } from "./CommandComp";

/** Zooms, and looks at its own place, or at the hero again. `scale` 1 is the usual view. */
export class CameraCmdComp extends CommandComp<RecordOf<"cameraCmd">> {
  protected override run(): Promise<void> | undefined {
    if (!this.data.pass) return this.glide();
    unawaited(this.glide());
    return undefined;
  }

  private async glide(): Promise<void> {
    const { scale, time, resetToHero } = this.data;
    const scene = world();
    // The camera itself follows a frame later, which is too late where the scene has just been built.
    const { pivotX: x, pivotY: y, scaleX: from } = scene.root;
    const to = scale ? scale * scene.defaultRootScale : from;
    const goal = (resetToHero && this.getHeroObject()) || this.owner;
    scene.useHeroMove = false;
    await this.waits.seconds(time, (passed) => {
      const part = Ease.quadInOut(passed);
      scene.setRootScale(lerp(from, to, part));
      scene.moveMapByStagePos(lerp(x, goal.x, part), lerp(y, goal.y, part));
    });
    scene.useHeroMove = resetToHero;
  }
}

class Rumble {
  waits = new Waits();
}

/** Shakes `loop` more times, `cd` apart; below 0 until a command with `stop` ends it. */
export class CameraShakeCmdComp extends CommandComp<RecordOf<"cameraShakeCmd">> {
  private rumble: Waits | undefined = undefined;

  override clear(): void {
    super.clear();
    this.rumble?.abandon();
  }

  protected override run(): void {
    const running = single(Rumble);
    running.waits.abandon();
    if (this.data.stop) return;
    this.rumble = running.waits = new Waits();
    unawaited(this.shake(this.rumble));
  }

  private async shake(waits: Waits): Promise<void> {
    const { cameraShake, cd, loop } = this.data;
    world().shake(cameraShake);
    for (let left = loop; left !== 0; left--) {
      await waits.seconds(cd);
      world().shake(cameraShake);
    }
  }
}
