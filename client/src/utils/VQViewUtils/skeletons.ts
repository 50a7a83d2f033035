import {
  type DisplayNode,
  NodeEvent,
  Skeleton,
  SkeletonEvent,
  type Templet,
} from "../../../../engine";
import { ResManager } from "../../manager/ResManager";
import {
  VQFashionClothesTbl,
  VQMonsterTbl,
  VQPartnerAppearanceTbl,
  VQPartnerSettingTbl,
  VQSkinTbl,
} from "../../tbl";
import { VQResUrlEm } from "../../VQDefines";

export interface SKOptions {
  /** Where its origin stands, in fractions of the parent's size: by default on the lower edge's middle. */
  ax?: number;
  ay?: number;
  scale?: number;
  /** By default the first animation, looping. */
  aniName?: string | number;
  loop?: boolean;
  aniMode?: number;
  /** Leaves what the parent holds already. */
  noDestroy?: boolean;
  /** A loaded templet, in place of the address. */
  templet?: Templet;
}

/** By holder: the figures that it shows, and how they were asked for. */
const standing = new WeakMap<DisplayNode, { look: string; figures: Skeleton[] }>();

/** Whoever is asked for again where he stands already goes on breathing, unless somebody waits for what he does. */
export function standingIn(parent: DisplayNode, look: string): Skeleton[] | undefined {
  const held = standing.get(parent);
  if (held?.look !== look || held.figures.length !== parent.numChildren) return undefined;
  const { LABEL, STOPPED } = SkeletonEvent;
  const isFree = (figure: Skeleton) =>
    figure.parent === parent && !figure.hasListener(LABEL) && !figure.hasListener(STOPPED);
  return held.figures.every(isFree) ? held.figures : undefined;
}

export function noteStanding(parent: DisplayNode, look: string, figures: Skeleton[]): void {
  standing.set(parent, { look, figures });
}

/**
 * Shows a skeleton in a parent. It takes its place at once, so of two calls the later one counts
 * however the loads end. Completes with nothing when it cannot be loaded or is gone by then.
 */
export async function showSK(
  url: string,
  parent: DisplayNode,
  { ax = 0.5, ay = 1, scale = 1, aniName = 0, loop = true, ...more }: SKOptions = {},
): Promise<Skeleton | undefined> {
  if (parent.destroyed) return undefined;
  const look = [url, ax, ay, aniName].join();
  const isLasting = loop && !more.noDestroy;
  const [held] = (isLasting && standingIn(parent, look)) || [];
  if (!more.noDestroy && !held) parent.removeChildren(true);
  const skeleton =
    held ?? parent.addChild(more.templet?.buildArmature(more.aniMode) ?? new Skeleton(url));
  if (isLasting) noteStanding(parent, look, [skeleton]);
  // Of a screen that is opening, the layout comes later, in a task of its own.
  const stand = () => {
    const { width, height } = parent.lastSize;
    return skeleton.setXY(width * ax, height * ay);
  };
  if (!held) parent.on(NodeEvent.RESIZE, skeleton, stand);
  stand().setScale(scale);
  // Some are given another pose once they stand.
  if (!held?.isPlaying) skeleton.play(aniName, loop);
  const templet = skeleton.templet!;
  if (templet.isLoading) await ResManager.loadSpine(templet.url);
  if (templet.hasFailed) skeleton.destroy();
  return skeleton.destroyed ? undefined : skeleton;
}

export async function showMonster(
  monsterID: number,
  parent: DisplayNode,
  scale?: number,
  noDestroy?: boolean,
): Promise<Skeleton | undefined> {
  const row = VQMonsterTbl.getCfg(monsterID);
  return row && showMonsterBySkin(row.skin, parent, scale, noDestroy);
}

export async function showMonsterBySkin(
  skinId: number,
  parent: DisplayNode,
  scale?: number,
  noDestroy?: boolean,
): Promise<Skeleton | undefined> {
  const row = VQSkinTbl.getCfg(skinId);
  return row && showSK(VQResUrlEm.skillBaseUrl + row.res, parent, { scale, noDestroy });
}

/** The skin of the dog that every player begins with. */
export function firstDogSkin(): number {
  const appearance = VQPartnerSettingTbl.getCfg(1)?.appearance[0] ?? 0;
  return VQPartnerAppearanceTbl.getCfg(appearance)?.skin ?? 0;
}

export async function showTent(
  id: number,
  parent: DisplayNode,
  scale = 1,
): Promise<Skeleton | undefined> {
  const row = VQFashionClothesTbl.getCfg(id);
  if (!row) return undefined;
  // The cell is a path, or the id of a skin that has the path.
  const path = VQSkinTbl.getCfg(Number(row.skin))?.res ?? row.skin;
  return showSK(VQResUrlEm.slgSpine + path, parent, { scale, aniMode: 0 });
}

/** Plays once. Completes when the skeleton stops or is destroyed, and fails on its error. */
export function playSk(ani: string | number, spine: Skeleton | null | undefined): Promise<void> {
  if (!spine || spine.destroyed) return Promise.resolve();
  return new Promise((resolve, reject) => {
    const wait = {};
    const end = (settle: () => void): void => {
      spine.offAllCaller(wait);
      settle();
    };
    spine.on(SkeletonEvent.STOPPED, wait, end, [resolve]);
    spine.on(SkeletonEvent.ERROR, wait, end, [
      () => reject(new Error(`${spine.templet?.url} cannot be played`)),
    ]);
    spine.on(NodeEvent.REMOVED, wait, () => spine.destroyed && end(resolve));
    spine.play(ani, false);
  });
}

/** The dog acts in the main chapters as he does elsewhere. */
export const getMainChapterDogSpAction = (action: string): string => action;
