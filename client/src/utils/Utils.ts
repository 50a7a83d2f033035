import { loader, MetaManager, type UILoader } from "../../../engine";
import { chance, lerp, wrap } from "../../../engine/core";
import { WorldObjectDirEm } from "../../message/enums";
import { deepClone } from "../../message/messageBase";
import { MathUtils } from "./MathUtils";

/** No room map numbers an object this high. */
const OIDS_PER_ROOM = 100_000;
/** Clockwise from the right, a quarter turn each. */
const FACINGS = [
  WorldObjectDirEm.RightDown,
  WorldObjectDirEm.LeftDown,
  WorldObjectDirEm.LeftUp,
  WorldObjectDirEm.RightUp,
];

/** An object of a room map, as far as its custom properties go. */
export interface MapObject {
  properties?: readonly { name: string; value: unknown }[];
}

export class Utils {
  /** Of plain data: objects come back without their class. */
  static deepCopy<T>(value: T): T {
    return deepClone(value);
  }

  static updateObj<T extends object>(target: T, source: Partial<T>): T {
    return Object.assign(target, source);
  }

  /** A real number from `min` up to `max`. */
  static random(min: number, max: number): number {
    return chance.between(min, max);
  }

  static lerp(a: number, b: number, t: number): number {
    return lerp(a, b, t);
  }

  static getDistanceBetweenPoint(x1: number, y1: number, x2: number, y2: number): number {
    return MathUtils.distance(x1, y1, x2, y2);
  }

  static getDistanceBetweenPointNoSqrt(x1: number, y1: number, x2: number, y2: number): number {
    return MathUtils.distance2(x1, y1, x2, y2);
  }

  /** From the first point to the second, in degrees from -180 to 180: 0 is right, 90 down. */
  static getAngleByPos(x1: number, y1: number, x2: number, y2: number): number {
    return (Math.atan2(y2 - y1, x2 - x1) * 180) / Math.PI;
  }

  static getDirByAngle(angle: number): WorldObjectDirEm {
    return FACINGS[Math.floor(wrap(angle, 360) / 90)];
  }

  static getDirByPos(x1: number, y1: number, x2: number, y2: number): WorldObjectDirEm {
    return Utils.getDirByAngle(Utils.getAngleByPos(x1, y1, x2, y2));
  }

  /** `points` is x0, y0, x1, y1, … */
  static checkPointInPolygon(x: number, y: number, points: readonly number[]): boolean {
    let inside = false;
    for (let i = 0, last = points.length - 2; i + 1 < points.length; last = i, i += 2) {
      const [x1, y1, x2, y2] = [points[i], points[i + 1], points[last], points[last + 1]];
      // Each edge that a ray to the right crosses takes the point in or out.
      if (y1 > y !== y2 > y && x < x1 + ((x2 - x1) * (y - y1)) / (y2 - y1)) inside = !inside;
    }
    return inside;
  }

  static getMapObjPropNum(object: MapObject, name: string): number | undefined {
    const value = propertyOf(object, name);
    return value === undefined ? undefined : Number(value);
  }

  static getMapObjPropStr(object: MapObject, name: string): string | undefined {
    return propertyOf(object, name)?.toString();
  }

  static getMapObjPropBool(object: MapObject, name: string): boolean | undefined {
    const value = propertyOf(object, name);
    return value === undefined ? undefined : Boolean(value) && value !== "false";
  }

  /** A property that lists texts between commas. */
  static getMapObjPropArray(object: MapObject, name: string): string[] {
    const list = Utils.getMapObjPropStr(object, name);
    return list ? list.split(",") : [];
  }

  /** The world-wide number of the object that the map of a loaded room numbers `oid`. */
  static resetOidByMapIndex(mapIndex: number, oid: number): number {
    return mapIndex * OIDS_PER_ROOM + oid;
  }

  static getSpineHeight(path: string): number {
    return MetaManager.getSpineMeta(path).height;
  }

  /** A new loader. With `autoSize`, or without a size, it is as large as its picture. */
  static getOneGloaderByUrl(
    url = "",
    x = 0,
    y = 0,
    width?: number,
    height?: number,
    fill: UILoader["fill"] = "inside",
    autoSize = false,
  ): UILoader {
    return loader(url, { x, y, fill, ...(!autoSize && { width, height }) }).create();
  }
}

function propertyOf({ properties }: MapObject, name: string): unknown {
  return properties?.find((property) => property.name === name)?.value;
}
