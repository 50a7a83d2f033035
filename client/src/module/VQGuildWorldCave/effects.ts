/** What happens over the cave's earth. Each goes by itself; without a place to stand nothing comes. */
import {
  type DisplayNode,
  type PointLike,
  Skeleton,
  SkeletonEvent,
  timer,
  tweenMs,
} from "../../../../engine";
import { Eff_Fall, img_lucky } from "../../../res/ui/VQGuildWorldCave";
import { titleText } from "../../../res/ui/VQCommon";

const FOLDER = "dynamic/uieffect/slg/";
const REST_MS = 500;
const RISE_MS = 300;
/**
 * Distances in pixels by which a picture climbs before it is disposed of.
 */
const LUCKY_RISE = 200;
const TIP_RISE = 100;

export function showLucky(layer: DisplayNode): void {
  const image = layer.addChild(img_lucky.create());
  image.touchable = false;
  image.setXY((layer.width - image.width) / 2, layer.height / 2);
  rise(image, LUCKY_RISE);
}

export function showFall(layer: DisplayNode, at: PointLike): void {
  const fall = layer.addChild(Eff_Fall.create());
  fall.touchable = false;
  fall.setXY(at.x - fall.width / 2, at.y - fall.height / 2);
  // The node lives as long as its transition and goes with its end.
  fall.m_t0.play(() => fall.dispose());
}

export function showMultiplier(
  layer: DisplayNode,
  multiplier: number,
  at: PointLike | undefined,
): void {
  if (!at) return;
  const tip = layer.addChild(titleText(`x${multiplier}`, { fontSize: 84 }).create());
  tip.touchable = false;
  // `TIP_RISE` counts twice: for a point at y 500 the text appears at 400 and climbs to 300.
  tip.setXY(at.x - tip.width / 2, at.y - TIP_RISE);
  rise(tip, TIP_RISE);
}

/** A bomb, or the fire that it leaves. */
export function showBlast(
  layer: DisplayNode,
  name: "dz_zhadan" | "dz_zaitou",
  at: PointLike,
  then?: () => void,
): void {
  const blast = layer.addChild(new Skeleton(FOLDER + name));
  blast.setXY(at.x, at.y);
  // `then` runs before the skeleton is destroyed, so what follows can start while the blast is
  // still in place.
  blast.once(SkeletonEvent.STOPPED, null, () => {
    then?.();
    blast.destroy();
  });
  blast.play(0, false);
}

/**
 * Takes over the disposal, so callers must not keep the image. The target height is worked out
 * after the rest, from where the image stands by then.
 */
function rise(image: DisplayNode & { dispose(): void }, by: number): void {
  timer.once(REST_MS, image, () =>
    tweenMs.to(image, { y: image.y - by }, RISE_MS, { onComplete: () => image.dispose() }),
  );
}
