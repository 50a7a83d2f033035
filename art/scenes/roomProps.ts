/*
 * Finds a prop by its name on four shelves and draws it as a picture whose box comes from the
 * prop's room.
 */
import { flame } from "./brush";
import { type Picture, picture } from "./picture";
import { camp } from "./props/camp";
import { nature } from "./props/nature";
import type { Fire, Prop } from "./props/prop";
import { tomb } from "./props/tomb";
import { treasures } from "./props/treasures";

/** The shelves from which the tombs are furnished: the main screen fetches no others. */
export const roomShelves = { treasures, tomb, nature, camp };

const props = { ...treasures, ...tomb, ...nature, ...camp };

/**
 * `hasOwn` refuses inherited names such as "toString", which `in` would accept.
 */
export const isRoomProp = (name: string): name is keyof typeof props => Object.hasOwn(props, name);

export const roomProp = (name: string, fire?: Fire): Picture | undefined =>
  isRoomProp(name) ? pictured(props[name], fire) : undefined;

export function pictured({ room, draw }: Prop, fire: Fire = flame): Picture {
  const [width, above, below] = room;
  // A room of [260, 190, 34] becomes the box [-130, -190, 260, 224].
  return picture(draw(fire), [-width / 2, -above, width, above + below]);
}
