import { chance, Ease, lerp, stack, tweenSeconds, type UIComponent } from "../../../../engine";
import { part, sign } from "../../../res/ui/VQCommon";

const SPARKS = 14;
const APART_SECONDS = 0.018;
const FLIGHT_SECONDS = 0.45;
const HEAD_SIDE = 240;
/** The trail bends aside by this part of its length, and each spark strays so far from it. */
const BEND = 0.2;
const STRAY = 40;

/** A trail of sparks that grow smaller behind their head. */
export class VQParticlesFly2Comp {
  /** Between two points of the stage, drawn in `parent`; it goes with the parent. */
  static playParticles(
    startX: number,
    startY: number,
    endX: number,
    endY: number,
    parent: UIComponent,
  ): void {
    const start = parent.globalToLocal(startX, startY);
    const end = parent.globalToLocal(endX, endY);
    const stray = () => lerp(-STRAY, STRAY, chance.random());
    for (let index = 0; index < SPARKS; index++) {
      const spark = stack({
        glow: part("light", { width: HEAD_SIDE, height: HEAD_SIDE }),
        star: sign("star", HEAD_SIDE / 4),
      }).create();
      spark.set({ pivot: 0.5, pivotAsAnchor: true, touchable: false, scale: 1 - index / SPARKS });
      parent.addChild(spark).setXY(start.x, start.y);
      const control = {
        x: lerp(start.x, end.x, 0.5) + (end.y - start.y) * BEND + stray(),
        y: lerp(start.y, end.y, 0.5) - (end.x - start.x) * BEND + stray(),
      };
      tweenSeconds.curve(spark, control, end, FLIGHT_SECONDS, {
        delay: index * APART_SECONDS,
        ease: Ease.quadInOut,
        onComplete: () => spark.dispose(),
      });
    }
  }
}
