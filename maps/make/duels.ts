import { type Land, landNames } from "../../art/scenes/lands";
import { arenas, clearings, vaults } from "./arenas";
import { chambersOf } from "./line";
import { Objects } from "./objects";
import type { Plan } from "./plan";
import { type Cell, distance, isSame } from "./room";
import type { Sketch } from "./sketch";
import { isHidden, meet } from "./stations";
import { direction, inhabitants, remark } from "./tour";
import { type Trail, trails } from "./trail";
import { walkOut } from "./travel";
import { corners } from "./way";

const here = { package: 1 };
const BOSS_MUSIC = 205;
/** Seconds, and the colour of a lamp's light. */
const LAMPLIGHT = { startTime: 0.7, maintainTime: 0.15, endTime: 1.2, color: "#FFDD9C" };
/** The lanterns that stand by a treasure, and the small chests that open along with it. */
const LANTERN = 14326;
const SMALL_CHEST = 14334;
/** In cells of depth. The hero has his title over his head, and his dog before his feet. */
const HEIGHTS = { chest: 5, guard: 5, hero: 9 };

/** Walks up to the mark in a trail's last chamber, lets something happen and walks on, unless he stays. */
function encounter(
  trail: Trail,
  mark: string,
  happen: (objects: Objects, stop: Cell, place: Cell) => void,
  stays = false,
): Plan {
  const { room, legs, way } = trail;
  // The meeting belongs to the last leg, so the drawing with the wanted mark has to be the last
  // one given to trails().
  const { sketch, span, marks } = legs.at(-1)!;
  const [place, stop] = [mark, "@way"].map((name) => marks.get(name)![0]!) as [Cell, Cell];
  // The search starts at the leg's own first index, so that a match earlier on the way is not
  // taken for the stop.
  const at = way.cells.findIndex((cell, i) => i >= span[0] && isSame(cell, stop));
  const objects = new Objects();
  objects.add("start", "入口", way.cells[0]!);
  objects.add("move", "走近", way.cells[0]!, {
    line: corners(way.cells.slice(0, at + 1)),
    properties: here,
  });
  objects.add("changeSkinDir", "看清楚", stop, {
    properties: { ...here, dir: direction(stop, place) },
  });
  remark(objects, sketch, stop, 1);
  happen(objects, stop, place);
  // The stop is the last cell of the approach and the first of the way out, so the two lines join.
  // The walk out carries `won`, which the approach does not.
  if (!stays) walkOut(objects, way.cells.slice(at), { ...here, won: true });
  return { room, objects: objects.list };
}

const first = (land: Land, sketches: Sketch[], name: string): Trail => {
  // Only the first trail is used. An empty result throws here, so callers can rely on having legs
  // and a way.
  const [trail] = trails(land, sketches, `${land}/${name}`, 200);
  if (!trail) throw new Error(`no way through ${land}/${name}`);
  return trail;
};

/** One chamber to take breath in, then the boss of the chapter. The hero stays with him: he still has something to say. */
export function boss(land: Land): Plan {
  // The breathing room is picked by its position in chambersOf(land), so reordering that list
  // changes what comes before the boss. The arena must stay second, since encounter() reads the
  // last leg.
  const trail = first(land, [chambersOf(land)[20]!, arenas[land]], "boss");
  const meetBoss = (objects: Objects, stop: Cell, place: Cell) => {
    const camera = (name: string, properties: object) =>
      objects.add("camera", name, stop, { properties: { ...here, ...properties } });
    objects.add("effect", "首领", place, { properties: { monsterSetIndex: 1, action: "idle" } });
    objects.add("soundPlay", "首领的曲子", stop, { properties: { ...here, playBgm: BOSS_MUSIC } });
    camera("退后看全", { scale: 0.8, time: 0.6 });
    objects.add("cameraShake", "它站起来了", place, { properties: { ...here, cameraShake: 2 } });
    objects.add("mainLevel", "首领战", place, { properties: { ...here, bossUiTrigger: true } });
    // Shared by the events that carry `won`. The two mainViewHide entries are a pair: the first
    // sets `hide`, the second leaves it out.
    const lit = { ...here, won: true, points: "lamp" };
    objects.add("mainViewHide", "都别出声", stop, { properties: { ...lit, hide: true } });
    objects.add("apertureControl", "黑暗退开", place, { properties: { ...lit, scale: 1.6 } });
    objects.add("flashScreen", "长明灯亮了", place, { properties: { ...lit, ...LAMPLIGHT } });
    objects.add("mainViewHide", "接着走", stop, { properties: lit });
    camera("回到身边", { scale: 1, time: 0.4, resetToHero: true });
  };
  return encounter(trail, "@boss", meetBoss, true);
}

/** Somebody on the wanted list, or on a floor of the boss tower. */
export function wanted(land: Land): Plan {
  // With three clearings, the land at index 4 gets 4 % 3 = 1, the second drawing. The land must be
  // in landNames, as an index of -1 would find no drawing.
  const sketch = clearings[landNames.indexOf(land) % clearings.length]!;
  return encounter(first(land, [sketch], "wanted"), "@boss", (objects, _, place) => {
    objects.add("bossWanted", "通缉的那位", place, { properties: here });
  });
}

/** A guard and a large chest, a little beside the chapter's way. Two lanterns show it, small ones follow it. */
export function treasure(land: Land): Plan {
  const sketch = vaults[landNames.indexOf(land) % vaults.length]!;
  const trail = first(land, [sketch], "treasure");
  return encounter(trail, "@chest", (objects, stop, place) => {
    const { ground } = trail.legs[0]!;
    const guard = meet(trail.room, ground, stop, trail.way.cells, [stop, place]);
    if (!guard) throw new Error(`nowhere for the guard of ${land}/treasure`);
    const { from } = guard;
    // Without a `from` cell this is undefined, and spreading it below adds no start position.
    const come = from && { startTX: from.column, startTY: from.row };
    objects.add("monster", "看箱子的", guard.place, {
      properties: { ...here, monsterId: inhabitants[land], goDieBehitCount: 2, ...come },
    });
    // Returns what objects.add gives back, which later events use to point at this chest.
    const chest = (name: string, monsterId: number, at: Cell) =>
      objects.add("altar", name, at, {
        properties: {
          monsterId,
          actionsIdleSkillList: ["idle", "idle1"],
          actionDie: "die",
          remove: true,
        },
      });
    const targetOid = chest("大箱子", 14337, place);
    // Candidates for lanterns and small chests: unoccupied, not hidden and off the hero's way. The
    // list is narrowed again below, once the lanterns have their places.
    let free = ground.filter(
      (cell) =>
        trail.room.isFree(cell) &&
        !isHidden(trail.room, cell) &&
        !trail.way.cells.some((one) => isSame(one, cell)),
    );
    const kept = [place, stop, guard.place];
    /** The best free cell with so much room about it. */
    const takeSpot = (room: number, worth: (cell: Cell) => number): Cell | undefined => {
      // Each chosen cell joins `kept`, so later picks keep their distance from it too, and the
      // same cell cannot be taken twice. The filter makes a copy, so sorting leaves `free` in its
      // order.
      const [spot] = free
        .filter((cell) => kept.every((one) => distance(one, cell) >= room))
        .sort((x, y) => worth(y) - worth(x));
      if (spot) kept.push(spot);
      return spot;
    };
    // In an isometric view this grows to the right, and column + row grows downwards.
    const aside = ({ column, row }: Cell) => column - row;
    const nearness = (cell: Cell) => -distance(cell, place);
    // One lantern is drawn to the left and one to the right, both held near the chest by
    // `nearness`. The chest's own offset is left out because it would add the same amount to every
    // candidate and change no order.
    const lanterns = [-1, 1].map((side) => {
      const spot = takeSpot(1.4, (cell) => side * aside(cell) + nearness(cell));
      if (!spot) throw new Error(`nowhere for the lanterns of ${land}/treasure`);
      return objects.add("effect", "守箱的灯", spot, { properties: { monsterId: LANTERN } });
    });
    const depth = ({ column, row }: Cell) => column + row;
    // Two things overlap when they are close both sideways and in depth. With the chest at 4, 4,
    // the cell 6, 6 differs by 4 in depth, less than 5, and is dropped; 7, 7 differs by 6 and
    // stays. Around the hero the limit is 9, so there 8, 8 would still be dropped.
    const overlaps = (cell: Cell, one: Cell, height: number) =>
      Math.abs(aside(cell) - aside(one)) < 2 && Math.abs(depth(cell) - depth(one)) < height;
    // Done after the lanterns are placed, so this limits the small chests alone.
    free = free.filter(
      (cell) =>
        !overlaps(cell, place, HEIGHTS.chest) &&
        !overlaps(cell, guard.place, HEIGHTS.guard) &&
        !overlaps(cell, stop, HEIGHTS.hero),
    );
    // Unlike the lanterns, small chests are optional: a failed pick adds nothing, and a cramped
    // vault may end up with fewer than three.
    const small = [1, 2, 3].flatMap(() => {
      const spot = takeSpot(1.9, nearness);
      return spot ? chest("小箱子", SMALL_CHEST, spot) : [];
    });

    // A flat list of pairs, lantern then chest: lanterns 8 and 9 with chest 7 give 8, 7, 9, 7.
    // Both LightLink events need the same pairs, the second to take the beams away.
    const beams = { ...here, targetOids: lanterns.flatMap((lantern) => [lantern, targetOid]) };
    objects.add("LightLink", "灯认出了箱子", place, { properties: { ...beams, saintTime: 0.7 } });
    objects.add("playActionAndExeAltar", "开箱", stop, {
      properties: { ...here, targetOid, action: "idle4" },
    });
    objects.add("LightLink", "灯歇了", place, { properties: { ...beams, remove: true } });
    if (small.length === 0) return;
    // Numbered keys from 1, each with a chest and its delay: 0, 0.25 and 0.5 seconds for three
    // chests.
    const inTurn = small.map((oid, i) => [`targetOidAndSaintTime${i + 1}`, [oid, i * 0.25]]);
    objects.add("altarAniExe", "小箱子跟着开", stop, {
      properties: { ...here, ...Object.fromEntries(inTurn) },
    });
  });
}
