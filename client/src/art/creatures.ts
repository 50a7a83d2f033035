import type { Stage } from "../../../art/creatures";
import type { FigureViews } from "../../../art/figure";
import { clamp } from "../../../engine/core";
import type { Address } from "./address";
import { lazy, type Soon } from "./lazy";

const creatures = lazy(() => import("../../../art/creatures"));
const bosses = lazy(() => import("../../../art/creatures/boss"));

export const fetchCreatures = () => creatures(() => {});
export const fetchAll = () => Promise.all([fetchCreatures(), bosses(() => {})]);

/** Any animal by its name. */
export const drawAnimal = (name: string): Soon<FigureViews> =>
  creatures((art) => art.creature(name));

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
  const enemy = !folders.includes("pet");
  const stage = clamp(Number(folders.at(-1)) || 2, 1, 3) as Stage;
  return {
    key: `${enemy ? "monster" : "pet"} ${stage} ${name}`,
    draw: () => creatures((art) => art.creature(name, { enemy, stage })),
  };
}
