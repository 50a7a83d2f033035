/*
 * Finds the art for an animal or boss and makes a puppet of it. At the top only types of the
 * creature art are imported; the code itself comes through dynamic imports wrapped in lazy, so
 * results are of type Soon and pass through callbacks. An address becomes a key and a draw
 * function first, and only creaturePuppet calls that draw and adds the motions.
 */
import type { Options } from "../../../art/creatures/creature";
import type { Families } from "../../../art/creatures/kinds";
import type { Stage } from "../../../art/creatures/look";
import type { FigureViews } from "../../../art/figure";
import { motions } from "../../../art/people/motions";
import { clamp } from "../../../engine/core";
import type { Puppet } from "../../../engine/res/puppet";
import type { Address } from "./address";
import { lazy, type Soon, whenHere } from "./lazy";
import { figurePuppet } from "./puppets";

const creatures = lazy(() => import("../../../art/creatures/creature"));
/**
 * The mapped type demands a loader for each key of Families, so a new family without one does not
 * compile.
 */
const families: { [F in keyof Families]: ReturnType<typeof lazy<Families[F]>> } = {
  belongings: lazy(() => import("../../../art/creatures/kinds/belongings")),
  crawling: lazy(() => import("../../../art/creatures/kinds/crawling")),
  furred: lazy(() => import("../../../art/creatures/kinds/furred")),
  grown: lazy(() => import("../../../art/creatures/kinds/grown")),
  haunted: lazy(() => import("../../../art/creatures/kinds/haunted")),
  hoofed: lazy(() => import("../../../art/creatures/kinds/hoofed")),
  scaled: lazy(() => import("../../../art/creatures/kinds/scaled")),
  winged: lazy(() => import("../../../art/creatures/kinds/winged")),
};
const bosses = lazy(() => import("../../../art/creatures/boss"));

/**
 * The empty callback is there because only the loading is wanted. This fetches the shared module
 * without the families or the bosses.
 */
export const fetchCreatures = () => creatures(() => {});
export const fetchAll = () =>
  Promise.all([creatures, bosses, ...Object.values(families)].map((art) => art(() => {})));

/** Any animal by its name. */
export const drawAnimal = (name: string, options?: Options): Soon<FigureViews> =>
  creatures(({ creatureIn, familyOf }) =>
    families[familyOf(name)]((family: Families[keyof Families]) =>
      creatureIn(family, name, options),
    ),
  );

/** Whether the folders of a skin's `res` name a creature. */
export const isCreature = ({ folders }: Address): boolean =>
  folders.some((folder) => folder === "monster" || folder === "boss" || folder === "pet");

/** "monster/竹叶蛇", "boss/拦门石牛" or "pet/2/踏雪白狐", with a key for its pictures. */
export function creatureOf({ folders, name }: Address): {
  key: string;
  draw(): Soon<FigureViews>;
} {
  if (folders.includes("boss"))
    return { key: `boss ${name}`, draw: () => bosses((art) => art.boss(name)) };
  // Whatever is neither boss nor pet counts as an enemy.
  const enemy = !folders.includes("pet");
  // The last folder gives the stage: "pet/2/踏雪白狐" has 2, while "monster" is no number and falls
  // back to 2. A folder "0" does so too, and higher numbers end at 3.
  const stage = clamp(Number(folders.at(-1)) || 2, 1, 3) as Stage;
  return {
    key: `${enemy ? "monster" : "pet"} ${stage} ${name}`,
    draw: () => drawAnimal(name, { enemy, stage }),
  };
}

export function creaturePuppet(address: Address): Soon<Puppet> {
  const { key, draw } = creatureOf(address);
  return whenHere(draw(), (views) => figurePuppet(key, views, motions));
}
