/** The rooms of a labyrinth's floor, and what can be met in them. */
import { RogueTargetKind } from "../../../client/message/enums";
import { RogueRoomData } from "../../../client/message/vq/VQRogueMsg";
import { BOONS_OFFERED } from "../../../client/src/module/VQRogue/rules";
import {
  type VQRogueChapterTbl,
  VQRogueBoonPoolTbl,
  VQRogueBoonTbl,
  VQRogueNewBoonTbl,
  VQRogueRoomPoolTbl,
  VQRogueRoomRecordTbl,
} from "../../../client/src/tbl";
import type { Chance } from "../../../engine/core";
import { drawOffer } from "../../players";

/** Different rooms in a row; the keeper's is the last. */
export function makeRooms(chance: Chance, floor: VQRogueChapterTbl): RogueRoomData[] {
  const pool = VQRogueRoomPoolTbl.getCfg(floor.roomPool);
  if (!pool) throw new Error(`floor ${floor.id} has no pool of rooms`);
  const left = pool.room.map(([roomId, weight]) => ({ roomId, weight }));
  const rooms: number[] = [];
  // Never more than the pool holds, as each room is drawn once: a pool of four asked for five
  // gives four. The keeper's room comes on top.
  const number = Math.min(left.length, chance.int(pool.number[0], pool.number[1]));
  while (rooms.length < number) {
    const drawn = chance.weighted(left, ({ weight }) => weight)!;
    rooms.push(drawn.roomId);
    // Taken out of the pool, so that it cannot be drawn again and the remaining weights share the
    // chance.
    left.splice(left.indexOf(drawn), 1);
  }
  return [...rooms, pool.bossRoom].map((roomId) => makeRoom(chance, roomId, floor.boonPool));
}

export function makeRoom(chance: Chance, roomId: number, boonPool: number): RogueRoomData {
  // A room without a record gets no lamps and so no boons.
  const { rougeNewboon = [], boonPoint = 0 } = VQRogueRoomRecordTbl.getCfg(roomId) ?? {};
  // Last come the lamps that grant a wish, which is the first of their boons.
  const lamps = [...rougeNewboon, ...Array<number>(boonPoint).fill(0)];
  return RogueRoomData.with({
    roomId,
    boons: lamps.flatMap((lamp) => boonsOf(chance, lamp, boonPool)),
    isBoonRecord: lamps.map(() => false),
  });
}

function boonsOf(chance: Chance, lamp: number, poolId: number): number[] {
  const own = VQRogueNewBoonTbl.getCfg(lamp)?.boonId;
  // A lamp with a boon of its own offers that one in every place; any other draws from the floor's
  // pool.
  return own ? Array<number>(BOONS_OFFERED).fill(own) : drawBoons(chance, poolId);
}

function drawBoons(chance: Chance, poolId: number): number[] {
  // An unknown pool counts as empty.
  const pool = VQRogueBoonPoolTbl.getCfg(poolId)?.boon ?? [];
  const boons = pool.map(([id, weight]) => ({ id, weight }));
  const effectOf = ({ id }: { id: number }) => VQRogueBoonTbl.getCfg(id)?.att;
  return drawOffer(chance, boons, BOONS_OFFERED, effectOf).map(({ id }) => id);
}

/** How many of a kind stand in the room. */
export function countIn(room: RogueRoomData, isLast: boolean, kind: number): number {
  const record = VQRogueRoomRecordTbl.getCfg(room.roomId);
  // Without a record even the last room counts 0, whatever the kind.
  if (!record) return 0;
  if (kind === RogueTargetKind.Monster) return record.monsterPoint;
  // Mind the names: chests are counted by `altarPoint` and altars by `boonPoint`, the same number
  // that gives `makeRoom` its lamps with id 0.
  if (kind === RogueTargetKind.Chest) return record.altarPoint;
  if (kind === RogueTargetKind.Altar) return record.boonPoint;
  if (kind === RogueTargetKind.Door) return record.rougeDoor.length;
  // Any other kind stands once in the last room and nowhere else.
  return Number(isLast);
}
