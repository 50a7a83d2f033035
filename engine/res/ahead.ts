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
  await inTurn("last", () => Surface.rehearse(surfaces, UIObject.settleAll));
  await whenDrawn(); // its art may have to be fetched
  return inTurn("last", () => {
    UIObject.settleAll();
    const sights = surfaces.flatMap(({ sight }) => sight ?? []);
    screen.dispose();
    return sights;
  });
}

/** One picture after the other, while `goesOn` allows it. Gives whether all are there. */
export async function paintAhead(
  sights: readonly Sight[],
  goesOn: () => boolean,
): Promise<boolean> {
  for (const { picture, scale } of sights) {
    if (!goesOn()) return false;
    await textures.paintAhead(picture, scale);
  }
  return true;
}
