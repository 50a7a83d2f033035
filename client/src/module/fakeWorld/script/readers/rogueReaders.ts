/** The objects of the labyrinth's rooms. What has been dealt with, or what the room's record lacks, stays empty. */
import { RogueTargetKind } from "../../../../../message/enums";
import { DC } from "../../../../manager/DataCenter";
import {
  VQMonsterTbl,
  VQRogueDoorTbl,
  VQRogueMonsterPoolTbl,
  VQRogueNewBoonTbl,
  VQRoguePortalTbl,
  VQRogueRecoverTbl,
  VQRogueRoomRecordTbl,
} from "../../../../tbl";
import { chestAt } from "../../../VQRogue/rules";
import type { TiledObject } from "../../map/tiledMap";
import { VQMapMgr } from "../../map/VQMapMgr";
import * as meet from "../../mgr/rogue/meetings";
import { objects, tricks } from "../../scope";
import { monsterSkin } from "../../worldObject/monsterSkin";
import type { WorldObject } from "../../worldObject/WorldObject";
import type { WorldObjectData } from "../../worldObject/WorldObjectData";
import { unawaited } from "../Waits";
import { propertiesOf, type Reader } from "./properties";
import { getRogueNewBoonData } from "./sceneryReaders";

/** From so near a monster attacks. */
const FIGHT_REACH = 170;
/** Rows of `VQRoguePortal`. */
const PORTAL = { down: 1, home: 2 };

/**
 * What a labyrinth reader gets once the common checks have passed; `spot` names the object by
 * kind, room and position.
 */
interface Place {
  object: TiledObject;
  comps: WorldObjectData;
  spot: meet.Spot;
  record: VQRogueRoomRecordTbl;
}

/**
 * Wraps a labyrinth reader in the checks they share. Outside a run, without a room or its record,
 * or at a cleared spot, it returns early and leaves `comps` untouched, so `read` can rely on all
 * parts of the place.
 */
function reader(read: (place: Place) => void): Reader {
  return (object, comps) => {
    const { type: kind, mapIndex: roomIndex } = object;
    const room = VQMapMgr.ins.getRoomBaseDataByMapIndex(roomIndex);
    const record = VQRogueRoomRecordTbl.getCfg(room?.roomId ?? 0);
    if (!room || !record || !tricks().isInRogue()) return;
    // Counts among objects of the same kind in the room, from 0: the third door has position 2,
    // whatever else lies between. `indexOf` compares by identity, so `object` must be the very one
    // in the room's list.
    const pos = room.objects.filter(({ type }) => type === kind).indexOf(object);
    const spot = { kind, roomIndex, pos };
    if (meet.isCleared(spot)) return;
    // Keeps the word after the last underscore: "WorldObject_rogueDoor" becomes "rogueDoor".
    comps.rogueKind = kind.split("_").at(-1);
    read({ object, comps, spot, record });
  };
}

/**
 * Arms an object: `act` is called with the object when its radius is entered.
 */
function onReach(comps: WorldObjectData, radius: number[], act: (object: WorldObject) => void) {
  comps.interactive = { radius, onEnter: act };
  comps.isAliveInRogue = true;
}

/** A row of the monster table gives a thing its look and its reach. */
function thing(comps: WorldObjectData, monsterId: number, act: (object: WorldObject) => void) {
  comps.skin = monsterSkin(monsterId);
  // The radius is copied, so that the object does not share the table row's array. Without a row
  // it is an empty list.
  onReach(comps, [...(VQMonsterTbl.getCfg(monsterId)?.interacivetRadius ?? [])], act);
}

const monsterPool = () => VQRogueMonsterPoolTbl.getCfg(meet.floorRow()?.monsterPool ?? 0);

/** The pool's groups take turns, so that a floor is the same when it is taken up again. */
export const fakeRogueBattle = reader(({ comps, spot, record }) => {
  const groups = monsterPool()?.monsterGroup;
  // The record says how many positions are in use. Positions start at 0, so a `monsterPoint` of 2
  // fills 0 and 1 and leaves later ones empty.
  if (!groups || spot.pos >= record.monsterPoint) return;
  // With four groups, position 3 in room 2 gives (2 + 3) % 4 = 1, the second group. Nothing random
  // goes in.
  const monsterGroupId = groups[(spot.roomIndex + spot.pos) % groups.length];
  comps.fakeRogueBattleCmd = { monsterGroupId };
  onReach(comps, [FIGHT_REACH], (object) => unawaited(meet.fight(object, spot)));
});

export const fakeRogueBossBattle = reader(({ comps, spot }) => {
  // Once this is set no keeper is made, and `roguePort` then finds none and leaves the way down
  // open.
  if (DC.selfVo.vq_rogueData.boss) return;
  comps.fakeRogueBossBattleCmd = { monsterGroupId: monsterPool()?.bossGroup ?? 0 };
  onReach(comps, [FIGHT_REACH], (object) => unawaited(meet.fight(object, spot)));
});

export const rogueAltar = reader(({ comps, spot, record }) => {
  const chest = chestAt(DC.selfVo.vq_rogueData, spot.roomIndex, spot.pos);
  if (chest && spot.pos < record.altarPoint)
    thing(comps, chest.monsterId, (object) => meet.openChest(object, spot));
});

export const rogueBoon = reader(({ comps, spot, record }) => {
  const lamp = VQRogueNewBoonTbl.getCfg(meet.floorRow()?.rougeNewBoon[0] ?? 0);
  if (!lamp || spot.pos >= record.boonPoint) return;
  // These lamps are numbered after the room's `rougeNewboon` entries, whose own `at` is their
  // position. With two such entries the first lamp here gets 2, so the numbers do not clash.
  const at = record.rougeNewboon.length + spot.pos;
  const wishing = { at, effect: lamp.interVFX, type: RogueTargetKind.Altar };
  thing(comps, lamp.monsterId, (object) => meet.grantBoon(object, spot, wishing));
});

/** One with a boon of its own gives that, and offers no choice. */
export const rogueNewBoon = reader(({ object, comps, spot, record }) => {
  const row = VQRogueNewBoonTbl.getCfg(record.rougeNewboon[spot.pos] ?? 0);
  // Must run before the check below, because it fills the `rogueNewBoon` record that the check
  // reads.
  getRogueNewBoonData(object, comps, []);
  if (!row || !comps.rogueNewBoon?.canPickPick) return;
  const { monsterId, boonId, interVFX: effect } = row;
  const lamp = { at: spot.pos, effect };
  // A `boonId` of 0 counts as no boon, and leads to the choice.
  const act = boonId ? meet.grantBoon : meet.offerBoons;
  thing(comps, monsterId, (reached) => act(reached, spot, lamp));
});

export const rogueRecover = reader(({ comps, spot, record }) => {
  const row = VQRogueRecoverTbl.getCfg(record.rougeRecover[spot.pos] ?? 0);
  if (row)
    thing(comps, row.monsterId, (object) => meet.recover(object, spot, row.boonId, row.interVFX));
});

export const rogueDoor = reader(({ object, comps, spot, record }) => {
  // A position past the end of the list reads as row 0; if the table has no such row, no door is
  // made.
  const row = VQRogueDoorTbl.getCfg(record.rougeDoor[spot.pos] ?? 0);
  if (!row) return;
  thing(comps, row.monsterId, (door) => meet.openDoor(door, spot, row));
  comps.rogueBlock = { tilePoints: propertiesOf(object).list("tilePoints").map(Number) };
});

/** It is read after the keeper, and shut for as long as he stands. */
export const roguePort = reader(({ object, comps }) => {
  const row = VQRoguePortalTbl.getCfg(meet.isLastFloor() ? PORTAL.home : PORTAL.down);
  const skin = monsterSkin(row?.monsterId ?? 0);
  // Looks for a keeper's command among the objects already in the world, hence the order of
  // reading. The shut state set from it is undone by `memener` after the win.
  const isShut = [...objects().worldObjects].some(({ data }) => data.fakeRogueBossBattleCmd);
  const radius = propertiesOf(object).list("radius").map(Number);
  // Without a figure the skin stays undefined, but the port can still be reached.
  comps.skin = skin && { ...skin, hide: isShut, auraVFX: row?.interVFX };
  comps.interactive = { radius, disable: isShut, onEnter: meet.goDown };
  comps.roguePort = {};
});
