/*
 * Runs two kinds of screen effects: pictures that burst at a point, and skeletons placed in a
 * container by fractions of the screen size. For a burst, the caller fills the record and reports
 * the arrival; the end of the burst animation then clears both pictures. A skeleton effect waits
 * for its templet if need be, then goes through start, loop and end, the stop of one animation
 * beginning the next. The state lies in the effect record, which is also the caller of the
 * templet's listeners, so ending it drops that wait.
 */
import {
  type Callback,
  type DisplayNode,
  runCallback,
  type Skeleton,
  SkeletonEvent,
  Templet,
  templets,
  UILoader,
} from "../../../../engine";
import type { VQExploreUiEffectTbl } from "../../tbl";
import { VQResUrlEm } from "../../VQDefines";

type EffectRow = Pick<
  VQExploreUiEffectTbl,
  "url" | "relPosition" | "loopTimes" | "scale" | "isMirror"
> & {
  /** Up to three animations: start, loop, end. */
  playOrder: readonly (string | number)[];
};

/** An effect of the scene's layer, such as weather. Whoever begins it keeps it, to end it. */
export interface ExploreUIEffect {
  ended: boolean;
  cfg: EffectRow;
  container: DisplayNode;
  screenWidth: number;
  screenHeight: number;
  /** How often the loop animation has been played. */
  times: number;
  templet: Templet;
  sk?: Skeleton;
}

export interface UIURLInfo {
  url: string;
  pkgURL: string;
  pkgName: string;
  itemName: string;
}

/** Something that flies to a point and bursts there. */
export interface JiuPaUIEffect {
  root: DisplayNode;
  toX: number;
  toY: number;
  boomURLInfo?: UIURLInfo;
  fly?: DisplayNode;
  boom?: UILoader;
  ended: boolean;
  /** Runs at the moment of the burst. */
  onEnd?: Callback;
}

export function parseUIURL(url: string): UIURLInfo {
  const last = url.lastIndexOf("/");
  // Without a slash `last` is -1, and the 0 keeps slice from cutting off the last letter: "boom"
  // has an empty package and is itself the item, while "ui/Fx/boom" gives "ui/Fx", "Fx" and
  // "boom".
  const pkgURL = url.slice(0, Math.max(0, last));
  const pkgName = pkgURL.slice(pkgURL.lastIndexOf("/") + 1);
  return { url, pkgURL, pkgName, itemName: url.slice(last + 1) };
}

/** The flying part has arrived. */
export function jiuPaEnterPa(effect: JiuPaUIEffect): void {
  if (effect.boomURLInfo && !effect.ended) {
    const boom = (effect.boom = effect.root.addChild(new UILoader()));
    boom.url = effect.boomURLInfo.url;
    boom.touchable = false;
    boom.setPivot(0.5, 0.5, true).setXY(effect.toX, effect.toY);
    boom.setPlaySettings(0, -1, 1, -1, () => endJiuPaUIEffect(effect));
  }
  // Runs on arrival, not after the burst animation, and also when there is no burst to show.
  runCallback(effect.onEnd);
}

export function endJiuPaUIEffect(effect: JiuPaUIEffect): void {
  // The burst's own finish may come after an earlier end, so a second call does nothing.
  if (effect.ended) return;
  effect.ended = true;
  effect.fly?.dispose();
  effect.boom?.dispose();
  effect.fly = effect.boom = undefined;
}

export function beginExploreUIEffect(
  cfg: EffectRow,
  container: DisplayNode,
  screenWidth: number,
  screenHeight: number,
): ExploreUIEffect {
  const templet = templets.getOrCreateTemplet(VQResUrlEm.exploreEffectUrl + cfg.url);
  const effect = { ended: false, cfg, container, screenWidth, screenHeight, times: 0, templet };
  // When the templet has failed before, the effect comes back already ended.
  if (templets.isTempletLoaded(templet)) exploreUIEffectEnterPlay(effect);
  else if (templet.hasFailed) endExploreUIEffect(effect);
  else {
    // With the effect as caller, offAllCaller removes both listeners, so an effect ended during
    // the load builds no skeleton afterwards.
    templet.once(Templet.COMPLETE, effect, exploreUIEffectEnterPlay, [effect]);
    templet.once(Templet.ERROR, effect, endExploreUIEffect, [effect]);
  }
  return effect;
}

export function endExploreUIEffect(effect: ExploreUIEffect): void {
  effect.ended = true;
  effect.templet.offAllCaller(effect);
  effect.sk?.destroy();
  effect.sk = undefined;
}

function exploreUIEffectEnterPlay(effect: ExploreUIEffect): void {
  const { cfg, container, screenWidth, screenHeight, templet } = effect;
  // The container may have been destroyed while the templet was loading.
  if (container.destroyed) return endExploreUIEffect(effect);
  const sk = (effect.sk = container.addChild(templet.buildArmature(0)));
  sk.zOrder = -1;
  sk.setXY(screenWidth * cfg.relPosition[0], screenHeight * cfg.relPosition[1]);
  sk.setScale(cfg.isMirror ? -cfg.scale : cfg.scale, cfg.scale);
  if (cfg.playOrder.length > 0) exploreUIEffectPlayStartPart(effect);
  else exploreUIEffectPlayLoopPart(effect);
}

function exploreUIEffectPlayStartPart(effect: ExploreUIEffect): void {
  playStage(effect, effect.cfg.playOrder[0], () => exploreUIEffectPlayLoopPart(effect));
}

function exploreUIEffectPlayLoopPart(effect: ExploreUIEffect): void {
  const { loopTimes, playOrder } = effect.cfg;
  const animation = playOrder[1] ?? 0;
  // No stop is listened for here, so the loop runs until whoever holds the effect calls
  // endExploreUIEffect.
  if (loopTimes <= 0) return effect.sk!.play(animation, true);
  // Counts finished rounds: with loopTimes 3 the first two stops play the loop again, and at the
  // third 3 < 3 fails and the end part follows.
  playStage(effect, animation, () => {
    if (++effect.times < loopTimes) exploreUIEffectPlayLoopPart(effect);
    else exploreUIEffectPlayEndPart(effect);
  });
}

function exploreUIEffectPlayEndPart(effect: ExploreUIEffect): void {
  const animation = effect.cfg.playOrder.at(2);
  if (animation === undefined) endExploreUIEffect(effect);
  else playStage(effect, animation, () => endExploreUIEffect(effect));
}

function playStage(effect: ExploreUIEffect, animation: string | number, next: () => void): void {
  effect.sk!.once(SkeletonEvent.STOPPED, effect, next).play(animation, false);
}
