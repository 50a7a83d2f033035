import { type DisplayNode, Picture } from "../../../../../engine";
import { single } from "../../../single";
import { Utils } from "../../../utils/Utils";
import { FakeWorldLayerTypeEm } from "../FakeWorldDefines";
import { objects, world } from "../scope";

const POOL_SIZE = 10;
const BEAM_SLOT = "light";
/** The beam's picture is this long, and is stretched. */
const BEAM_LENGTH = 256;

class Sprites {
  hasPools = false;
  readonly _lightLinks: Picture[] = [];
  readonly _lightLinkBooms: Picture[] = [];
  /** By the world-wide numbers of start and end, with "_" between them. */
  readonly _objToObjLinks = new Map<string, Picture>();
  /** With the number of links that end at the object. */
  readonly _objBooms = new Map<number, [count: number, sprite: Picture]>();
}

/** Beams of light between objects, and the bursts at their ends. The link command animates them. */
export class FakeLightLinkMgr {
  static readonly _res = ["light/beam.png", "light/burst.png"] as const;

  static createSomeLightLinks(): void {
    const sprites = single(Sprites);
    if (sprites.hasPools) return;
    sprites.hasPools = true;
    for (let made = 0; made < POOL_SIZE; made++) {
      sprites._lightLinks.push(newLink());
      sprites._lightLinkBooms.push(newBoom());
    }
  }

  static clear(): void {
    const { _lightLinks, _lightLinkBooms, _objToObjLinks, _objBooms } = single(Sprites);
    for (const link of _objToObjLinks.values()) giveBack(link, _lightLinks);
    for (const [, boom] of _objBooms.values()) giveBack(boom, _lightLinkBooms);
    _objToObjLinks.clear();
    _objBooms.clear();
  }

  /**
   * Joins each pair of a room's own numbers. Tells the new bursts, which are still invisible:
   * the caller fades them in.
   */
  static showOneLightLink(
    mapIndex: number,
    oids: readonly number[],
    { scale = 1, alpha = 1 } = {},
  ): DisplayNode[] {
    const { _lightLinks, _objToObjLinks } = single(Sprites);
    const layer = world().getLayer(FakeWorldLayerTypeEm.Effect);
    const booms: DisplayNode[] = [];
    for (const [start, end] of pairsOf(mapIndex, oids)) {
      const [from, to] = [start, end].map((oid) => FakeLightLinkMgr.getOneDrawPointByOid(oid));
      if (!from || !to || _objToObjLinks.has(`${start}_${end}`)) continue;
      const link = layer.addChild(_lightLinks.pop() ?? newLink()).setXY(...from);
      link.setScale(Utils.getDistanceBetweenPoint(...from, ...to) / BEAM_LENGTH, scale);
      link.rotation = Utils.getAngleByPos(...from, ...to);
      link.alpha = alpha;
      _objToObjLinks.set(`${start}_${end}`, link);
      FakeLightLinkMgr.showOneBoom(booms, layer, start, ...from);
      FakeLightLinkMgr.showOneBoom(booms, layer, end, ...to);
    }
    return booms;
  }

  /** A new burst is invisible and is added to `result`; one that is there is only counted. */
  static showOneBoom(
    result: DisplayNode[],
    container: DisplayNode,
    oid: number,
    x: number,
    y: number,
  ): void {
    const { _lightLinkBooms, _objBooms } = single(Sprites);
    const shown = _objBooms.get(oid);
    if (shown) {
      shown[0]++;
      return;
    }
    const boom = container.addChild(_lightLinkBooms.pop() ?? newBoom()).setXY(x, y);
    boom.alpha = 0;
    _objBooms.set(oid, [1, boom]);
    result.push(boom);
  }

  static removeOneBoom(...oids: number[]): void {
    const { _lightLinkBooms, _objBooms } = single(Sprites);
    for (const oid of oids) {
      const shown = _objBooms.get(oid);
      if (!shown || --shown[0] > 0) continue;
      giveBack(shown[1], _lightLinkBooms);
      _objBooms.delete(oid);
    }
  }

  static removeOneLightLink(mapIndex: number, oids: readonly number[]): void {
    const { _lightLinks, _objToObjLinks } = single(Sprites);
    for (const [start, end] of pairsOf(mapIndex, oids)) {
      const link = _objToObjLinks.get(`${start}_${end}`);
      if (link) giveBack(link, _lightLinks);
      _objToObjLinks.delete(`${start}_${end}`);
      FakeLightLinkMgr.removeOneBoom(start, end);
    }
  }

  /** The link of the first pair, then what is shown at its start and at its end. */
  static getLightLinkByOid(mapIndex: number, oids: readonly number[]): (DisplayNode | undefined)[] {
    const [[start, end] = []] = pairsOf(mapIndex, oids);
    if (start === undefined || end === undefined) return [undefined];
    return [
      single(Sprites)._objToObjLinks.get(`${start}_${end}`),
      ...FakeLightLinkMgr.getDatasByOId(start),
      ...FakeLightLinkMgr.getDatasByOId(end),
    ];
  }

  static getDatasByOId(oid: number): DisplayNode[] {
    const shown = single(Sprites)._objBooms.get(oid);
    return shown ? [shown[1]] : [];
  }

  /** Where a beam meets an object. */
  static getOneDrawPointByOid(oid: number): [x: number, y: number] | undefined {
    const object = objects().getWorldObjectByOid(oid);
    const skeleton = object?.getCompValByCompFuncKey("getSkinG");
    const slot = skeleton?.hasSlot(BEAM_SLOT) ? skeleton.slotMatrix(BEAM_SLOT) : undefined;
    if (!object || !slot) return undefined;
    return [slot.tx * object.scale + object.x, slot.ty * object.scale + object.y];
  }
}

function newLink(): Picture {
  const link = new Picture(FakeLightLinkMgr._res[0]);
  link.anchorY = 0.5;
  return link;
}

function newBoom(): Picture {
  const boom = new Picture(FakeLightLinkMgr._res[1]);
  boom.anchorX = boom.anchorY = 0.5;
  return boom;
}

function giveBack(sprite: Picture, pool: Picture[]): void {
  sprite.removeFromParent();
  pool.push(sprite);
}

/** A last number without a partner is left out. */
function pairsOf(mapIndex: number, oids: readonly number[]): [number, number][] {
  const worldWide = (at: number) => Utils.resetOidByMapIndex(mapIndex, oids[at]);
  return Array.from({ length: Math.floor(oids.length / 2) }, (_, pair) => [
    worldWide(2 * pair),
    worldWide(2 * pair + 1),
  ]);
}
