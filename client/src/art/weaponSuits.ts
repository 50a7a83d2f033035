/*
 * Draws the coin that stands for a suit of magic weapons. The name gives both halves: its number
 * the colours, the part before "_" the emblem.
 */
import { type Quality, qualities } from "../../../art/parts";
import { at, circle, glow, ink, outline, path, vertical } from "../../../art/svg";
import { sign, type SignKey } from "../../../art/things/signs/signs";
import type { Drawing } from "../../../engine/res/drawing";
import { type Address, numberIn } from "./address";
import { nested, placed } from "./drawings";

/** What a suit of magic weapons is about. */
const EMBLEMS: Partial<Record<string, SignKey>> = {
  出远门: "signpost",
  案头山: "mountain",
  好梦局: "moon",
  点名册: "book",
  慢工活: "hourglass",
  拉扯功: "counter",
};
const LOBES = 8;

/** The name of a suit, "_", a grade: a coin of that quality with the suit's emblem. */
export function suitEmblem({ name }: Address): Drawing {
  // A number without a quality gets the colours of quality 1.
  const { light, dark, edge } = qualities[numberIn(name) as Quality] ?? qualities[1];
  const emblem = EMBLEMS[name.split("_")[0]] ?? "magicWeapon";
  // Eight circles, 45 degrees apart, form a scalloped rim. They reach 38 + 18 = 56, about 59 with
  // the outline, and so just fit the box's 60.
  const rim = Array.from({ length: LOBES }, (_, n) => {
    const turn = (n * 2 * Math.PI) / LOBES;
    return circle(
      Math.round(38 * Math.cos(turn)),
      Math.round(38 * Math.sin(turn)),
      18,
      dark,
      outline(ink, 6),
    );
  });
  // The rim comes first: the face covers its inner half and leaves only the bumps.
  return placed(`suit ${name}`, [-60, -60, 120, 120], () =>
    [
      ...rim,
      circle(0, 0, 46, vertical(light, dark), outline(edge, 5)),
      glow(0, -6, 40, 40, "#FFFFFF", 0.35),
      circle(0, 0, 37, "none", { ...outline("#FFF8E6", 3), opacity: 0.6 }),
      path("M-26-30Q0-46 26-30", "none", { ...outline("#FFFFFF", 4), opacity: 0.5 }),
      at(0, 0, nested(sign(emblem), [-30, -30, 60, 60])),
    ].join(""),
  );
}
