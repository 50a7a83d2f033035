import type { PointLike } from "../../../../../../engine";
import { Utils } from "../../../../utils/Utils";
import type { TiledObject } from "../../map/tiledMap";
import type { WorldObjectData } from "../../worldObject/WorldObjectData";

/** Fills an object's record from the map. `path` is its polyline in the world. */
export type Reader = (object: TiledObject, comps: WorldObjectData, path: PointLike[]) => void;

/** A map object's properties; a missing one reads as 0, "", false or an empty list. */
export function propertiesOf(object: TiledObject) {
  return {
    num: (name: string) => Utils.getMapObjPropNum(object, name) ?? 0,
    text: (name: string) => Utils.getMapObjPropStr(object, name) ?? "",
    flag: (name: string) => Utils.getMapObjPropBool(object, name) ?? false,
    list: (name: string) => Utils.getMapObjPropArray(object, name),
  };
}

/** Notes whom a command names. 0 names nobody. */
export function addTargets(object: TiledObject, comps: WorldObjectData, oids: number[]): void {
  const named = oids.filter(Boolean).map((oid) => Utils.resetOidByMapIndex(object.mapIndex, oid));
  (comps.targetOids ??= []).push(...named);
}
