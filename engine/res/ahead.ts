/** Pictures for screens that may come: found by a rehearsal, and painted while nobody waits. */
import type { DisplayNode } from "../display/DisplayNode";
import { inTurn } from "../host/turns";
import { UIObject } from "../ui/UIObject";
import { whenDrawn } from "./pending";
import { type Sight, Surface } from "./Surface";
import { textures } from "./textures";

export type { Sight };

/** Makes a screen off the stage and drops it, with nothing painted. Gives what it would have shown. */
export async function rehearse(make: () => DisplayNode): Promise<Sight[]> {
  const surfaces: Surface[] = [];
  const screen = await inTurn("last", () => {
    UIObject.settleAll(); // what others have left unsettled is no part of it
    return Surface.rehearse(surfaces, make);
  });
  // Meanwhile others may have changed: a cell that their layout makes here would stay without pixels.
  await inTurn("last", () => Surface.rehearse(surfaces, () => UIObject.settleInside(screen)));
  await whenDrawn(); // its art may have to be fetched
  return inTurn("last", () => {
    UIObject.settleAll();
    const sights = new Map<string, Sight>(); // the cells of a list are alike
    for (const { sight } of surfaces)
      if (sight) sights.set(`${sight.picture.key} ${sight.scale}`, sight);
    screen.dispose();
    return [...sights.values()];
  });
}

/** What it will take up on the graphics card. */
export const bytesOf = ({ picture, scale }: Sight): number => textures.bytesFor(picture, scale);

/** As many at a time as there may be painters, while `goesOn` allows it. Gives whether it still does. */
export async function paintAhead(
  sights: readonly Sight[],
  goesOn: () => Promise<boolean>,
): Promise<boolean> {
  const left = sights.values();
  const lane = async () => {
    for (const { picture, scale } of left) {
      if (!(await goesOn())) return;
      await textures.paintAhead(picture, scale);
    }
  };
  await Promise.all([lane(), lane()]);
  return goesOn();
}
