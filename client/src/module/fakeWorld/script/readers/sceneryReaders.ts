/*
 * Fills an object's component record with what the map and the current run say about it. Each
 * reader writes into the `comps` it is handed and returns nothing, and the scenery readers share
 * one helper for the look, which gives undefined when no skin is found. The two rogue readers
 * ignore the map object: they choose content by the run's room and by counters kept on the object
 * manager.
 */
import { DC } from "../../../../manager/DataCenter";
import { VQRogueRoomRecordTbl, VQRogueTrapTbl } from "../../../../tbl";
import { boonsAt } from "../../../VQRogue/rules";
import { FakeWorldGridWH, WorldObjectDirEm } from "../../FakeWorldDefines";
import type { TiledObject } from "../../map/tiledMap";
import { FakeWorldObjectInitDataMgr } from "../../mgr/FakeWorldObjectInitDataMgr";
import { objects } from "../../scope";
import { monsterSkin } from "../../worldObject/monsterSkin";
import type { AreaData, SkinData, WorldObjectData } from "../../worldObject/WorldObjectData";
import { propertiesOf, type Reader } from "./properties";

export const getEffectData: Reader = (object, comps) => {
  const skin = sceneryOf(object);
  const { flag } = propertiesOf(object);
  // The flags come after the spread, because the helper's own `hide: false` would otherwise win.
  if (skin) comps.skin = { ...skin, opaque: flag("opaque"), hide: flag("hide") };
};

export const getAreaEffectData: Reader = (object, comps) => {
  comps.skin = sceneryOf(object);
  comps.areaEffect = { index: 0 };
};

/** One that belongs to a point shares its place with that point's monster, and shows after the fight. */
export const getAltarData: Reader = (object, comps) => {
  const { text, flag, list } = propertiesOf(object);
  const skin = sceneryOf(object);
  if (!skin) return;
  comps.skin = { ...skin, hide: list("points").length > 0 };
  comps.altar = {
    actionsIdleSkillList: list("actionsIdleSkillList"),
    actionDie: text("actionDie"),
    remove: flag("remove"),
  };
  comps.click = {};
};

export const getRogueNewBoonData: Reader = (_object, comps) => {
  const count = objects()._rogueNewBoonCount;
  const room = runRoomOf(comps);
  // The same count picks the boons and indexes the room's record, so the offer is open until that
  // entry is set. Without a room it is open too.
  comps.rogueNewBoon = {
    ids: boonsAt(room, count),
    canPickPick: !room?.isBoonRecord[count],
  };
};

export const getRogueTrapData: Reader = (_object, comps) => {
  const traps = VQRogueRoomRecordTbl.getCfg(runRoomOf(comps)?.roomId ?? 0)?.rogueTrap;
  const cfgId = traps?.[objects()._rogueTrapCount];
  // The skin comes first: it hears the trap's first action.
  if (cfgId) comps.skin = monsterSkin(VQRogueTrapTbl.getCfg(cfgId)?.monsterId ?? 0);
  comps.rogueTrap = { cfgId };
  // Without a configured trap the record still gets `rogueTrap`, but no skin, and it is not marked
  // alive.
  if (!cfgId) return;
  comps.isAliveInRogue = true;
  comps.rogueKind = "rogueTrap";
};

/** The cells that a map object touches. Its units are `cell` a cell on both axes. */
export function getAreaDataByType(
  object: TiledObject,
  type: AreaData["type"],
  cell: number = FakeWorldGridWH.h,
): AreaData {
  const { x, y, width, height } = object;
  // Both edges round outwards. With cells of 40, x 100 and width 60 give 4 - 2 = 2 columns,
  // although 60 is only one and a half cells.
  return {
    index: propertiesOf(object).num("id"),
    type,
    width: Math.ceil((x + width) / cell) - Math.floor(x / cell),
    height: Math.ceil((y + height) / cell) - Math.floor(y / cell),
  };
}

/** `monsterSetIndex` names the room's n-th monster, from 1, in place of `monsterId`. */
function sceneryOf(object: TiledObject): SkinData | undefined {
  const { num, text } = propertiesOf(object);
  const ofRoom = FakeWorldObjectInitDataMgr.getRoomInitData(object.mapIndex)?.row.monsterSet;
  // An index of 0 looks up element -1, which is undefined, so `monsterId` takes over; an index
  // past the end of the set does the same.
  const skin = monsterSkin(ofRoom?.[num("monsterSetIndex") - 1] ?? num("monsterId"));
  const dir = num("dir") || WorldObjectDirEm.LeftDown;
  return skin && { ...skin, hide: false, dir, defaultAction: text("action") };
}

function runRoomOf({ mapIndex = 0 }: WorldObjectData) {
  return DC.selfVo.vq_rogueData.rogueRoom.at(mapIndex);
}
