/*
 * Tosses an item's cell up from a point in the scene, lets it come down a little to one side, and
 * then fades and disposes of it.
 */
import { chance, tweenMs } from "../../../../engine";
import type { VQDogHouse } from "./VQDogHouse";
import { itemCell } from "../../../res/ui/VQCommon";
import type { ItemKey } from "../../tbl";

const SIDE = 104;
const DROP = { reach: 150, height: 170, upMs: 240, downMs: 300, restMs: 900, fadeMs: 300 };

/** Something falls out of the scene: an item in the frame of its quality. */
export class VQDogDropEffect {
  static createDropItem(scene: VQDogHouse, x: number, y: number, key: ItemKey): void {
    const cell = itemCell(SIDE).create();
    cell.setData(key);
    cell.touchable = false;
    // The point given is the middle of the cell's foot: for 300, 500 its corner lies at 248, 396.
    scene.m_drops.addChild(cell).setXY(x - SIDE / 2, y - SIDE);
    const side = chance.between(-DROP.reach, DROP.reach);
    const { upMs, downMs, restMs, fadeMs } = DROP;
    // The move sideways lasts 240 + 300 = 540 ms, as long as rise and fall together, so it stops
    // as he cell lands.
    tweenMs.to(cell, { offsetX: side }, upMs + downMs);
    tweenMs.to(cell, { offsetY: -DROP.height }, upMs, {
      onComplete: () =>
        tweenMs.to(cell, { offsetY: 0 }, downMs, {
          onComplete: () =>
            tweenMs.to(cell, { alpha: 0, offsetY: -60 }, fadeMs, {
              delay: restMs,
              onComplete: () => cell.dispose(),
            }),
        }),
    });
  }
}
