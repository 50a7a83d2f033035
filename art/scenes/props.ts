import type { Picture } from "./picture";
import { carts } from "./props/carts";
import { finds } from "./props/finds";
import { furniture } from "./props/furniture";
import { guild } from "./props/guild";
import { home } from "./props/home";
import type { Fire } from "./props/prop";
import { wonders } from "./props/wonders";
import { pictured, roomShelves } from "./roomProps";

/** All things that stand in rooms, on camps and on maps, by the shelf on which they are kept. */
export const shelves = { ...roomShelves, home, furniture, guild, wonders, carts, finds };

const { treasures, tomb, nature, camp } = roomShelves;
const props = {
  ...treasures,
  ...tomb,
  ...nature,
  ...camp,
  ...home,
  ...furniture,
  ...guild,
  ...wonders,
  ...carts,
  ...finds,
};

export type PropName = keyof typeof props;

export const propNames = Object.keys(props) as PropName[];

export const isProp = (name: string): name is PropName => Object.hasOwn(props, name);

/** One thing; its 0, 0 is the middle of its foot. */
export const prop = (name: PropName, fire?: Fire): Picture => pictured(props[name], fire);
