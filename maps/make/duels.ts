import { type Land, landNames } from "../../art/scenes/lands";
import { arenas, clearings, vaults } from "./arenas";
import { chambersOf } from "./line";
import { Objects } from "./objects";
import type { Plan } from "./plan";
import { type Cell, isSame } from "./room";
import type { Sketch } from "./sketch";
import { meet } from "./stations";
import { direction, inhabitants, remark } from "./tour";
import { type Trail, trails } from "./trail";
import { corners } from "./way";

const here = { package: 1 };

/** Walks up to the mark in a trail's last chamber, lets something happen and walks on. */
function encounter(
  trail: Trail,
  mark: string,
  happen: (objects: Objects, stop: Cell, place: Cell) => void,
): Plan {
  const { room, legs, way } = trail;
  const { sketch, span, marks } = legs.at(-1)!;
  const [place, stop] = [mark, "@way"].map((name) => marks.get(name)![0]!) as [Cell, Cell];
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
  objects.add("move", "出门", stop, {
    line: corners(way.cells.slice(at)),
    properties: { ...here, won: true },
  });
  return { room, objects: objects.list, isJoined: true };
}

const first = (land: Land, sketches: Sketch[], name: string): Trail => {
  const [trail] = trails(land, sketches, `${land}/${name}`, 200);
  if (!trail) throw new Error(`no way through ${land}/${name}`);
  return trail;
};

/** One chamber to take breath in, then the boss of the chapter. */
export function boss(land: Land): Plan {
  const trail = first(land, [chambersOf(land)[20]!, arenas[land]], "boss");
  return encounter(trail, "@boss", (objects, stop, place) => {
    const camera = (name: string, properties: object) =>
      objects.add("camera", name, stop, { properties: { ...here, ...properties } });
    objects.add("effect", "首领", place, { properties: { monsterSetIndex: 1, action: "idle" } });
    camera("退后看全", { scale: 0.8, time: 0.6 });
    objects.add("cameraShake", "它站起来了", place, { properties: { ...here, cameraShake: 2 } });
    objects.add("mainLevel", "首领战", place, { properties: { ...here, bossUiTrigger: true } });
    camera("回到身边", { scale: 1, time: 0.4, resetToHero: true });
  });
}

/** Somebody on the wanted list, or on a floor of the boss tower. */
export function wanted(land: Land): Plan {
  const sketch = clearings[landNames.indexOf(land) % clearings.length]!;
  return encounter(first(land, [sketch], "wanted"), "@boss", (objects, _, place) => {
    objects.add("bossWanted", "通缉的那位", place, { properties: here });
  });
}

/** A guard and a large chest, a little beside the chapter's way. */
export function treasure(land: Land): Plan {
  const sketch = vaults[landNames.indexOf(land) % vaults.length]!;
  const trail = first(land, [sketch], "treasure");
  return encounter(trail, "@chest", (objects, stop, place) => {
    const { ground } = trail.legs[0]!;
    const guard = meet(trail.room, ground, stop, trail.way.cells, [stop, place]);
    if (!guard) throw new Error(`nowhere for the guard of ${land}/treasure`);
    const { from } = guard;
    const come = from && { startTX: from.column, startTY: from.row };
    objects.add("monster", "看箱子的", guard.place, {
      properties: { ...here, monsterId: inhabitants[land], goDieBehitCount: 2, ...come },
    });
    const targetOid = objects.add("altar", "大箱子", place, {
      properties: {
        monsterId: 14337,
        actionsIdleSkillList: ["idle", "idle1"],
        actionDie: "die",
        remove: true,
      },
    });
    objects.add("playActionAndExeAltar", "开箱", stop, {
      properties: { ...here, targetOid, action: "idle4" },
    });
  });
}
