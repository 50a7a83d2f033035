/*
 * Draws the marks of a small map's legend. The player's own mark is made here; the others go to
 * `signPicture`, under the sign that SIGNS gives for them or, if it has none, under their own
 * name. So "legend_boon" asks for "blessing".
 */
import { at, type Box, circle, ink, path } from "../../../art/svg";
import type { Drawing } from "../../../engine/res/drawing";
import type { Address } from "./address";
import { placed } from "./drawings";
import { signPicture } from "./signs";

const SIGNS: Record<string, string | undefined> = {
  monster: "monster",
  boss: "boss",
  reward: "chest",
  boon: "blessing",
  newBoon: "lantern",
  stairs: "stairs",
  door: "lock",
  recover: "heal",
  trap: "trap",
};
/**
 * The pointer's tip reaches 34 and its outline one more, which just fits.
 */
const frameBox: Box = [-36, -36, 72, 72];

/** The pictures of the package "VQRogue": the marks of its tiny map. The player's frame looks right. */
export function legendPicture({ name }: Address): Drawing {
  const kind = name.replace("legend_", "");
  if (kind !== "bg_player") return signPicture(SIGNS[kind] ?? kind);
  return placed("legend player", frameBox, () =>
    at(
      0,
      0,
      path("M34 0L18 -19V19Z", "#FFE27A", { stroke: ink, "stroke-width": 2 }) +
        circle(0, 0, 22, "#FFF6DC", { stroke: "#E08A12", "stroke-width": 4 }),
    ),
  );
}
