import { flame } from "./brush";
import { type Picture, picture } from "./picture";
import { camp } from "./props/camp";
import { carts } from "./props/carts";
import { guild } from "./props/guild";
import { home } from "./props/home";
import { nature } from "./props/nature";
import type { Fire, Prop } from "./props/prop";
import { tomb } from "./props/tomb";
import { treasures } from "./props/treasures";
import { wonders } from "./props/wonders";

/** All things that stand in rooms, on camps and on maps, by the shelf on which they are kept. */
export const shelves = { treasures, tomb, nature, camp, home, guild, wonders, carts };

const props = {
  ...treasures,
  ...tomb,
  ...nature,
  ...camp,
  ...home,
  ...guild,
  ...wonders,
  ...carts,
};

export type PropName = keyof typeof props;

export const propNames = Object.keys(props) as PropName[];

export const isProp = (name: string): name is PropName => Object.hasOwn(props, name);

/** One thing; its 0, 0 is the middle of its foot. */
export function prop(name: PropName, fire: Fire = flame): Picture {
  const { room, draw }: Prop = props[name];
  const [width, above, below] = room;
  return picture(draw(fire), [-width / 2, -above, width, above + below]);
}
