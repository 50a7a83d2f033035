import { landNames } from "../../../art/scenes/lands";
import { view } from "../../../art/scenes/places/chapters";
import { everLamp, lampBox, landBox, landMap } from "../../../art/scenes/places/landMap";
import { worldIsland } from "../../../art/scenes/places/maps";
import { glow, rect, vertical } from "../../../art/svg";
import type { Drawing } from "../../../engine/res/drawing";
import type { Address } from "./address";
import { placed } from "./drawings";

/** Two pixels to a phone's point: a land is twice as large as the screen. */
const FINEST = 0.75;

/** `land_<art>_<land>`, `banner_<art>`, `island_<land>`, `lamp_lit`, `lamp_dark` and `light`. */
export function worldMapPicture({ name }: Address): Drawing {
  const [kind, which, land] = name.split("_");
  if (kind === "lamp") return placed(name, lampBox, () => everLamp(which === "lit"));
  if (kind === "island")
    return placed(name, [-170, -200, 340, 320], () => worldIsland(Number(which) - 1));
  if (kind === "light") {
    const draw = () => glow(0, 0, 200, 200, "#FFD98A", 0.6);
    return { ...placed("map light", [-200, -200, 400, 400], draw), soft: true };
  }
  const art = landNames.find((one) => one === which) ?? "forest";
  if (kind === "banner") return placed(name, [0, 330, 1080, 260], () => view(art));
  return { ...placed(name, landBox, () => landMap(art, Number(land) * 10)), finest: FINEST };
}

/** `bg_<land>`: a land at sea, by which it is known in a row of lands. */
export const landCard = ({ name }: Address): Drawing =>
  placed(`card ${name}`, [-215, -180, 430, 243], () => {
    const sea = rect(-215, -180, 430, 243, 0, vertical("#CDEBE6", "#5BA3B2"));
    return sea + worldIsland(Number(name.split("_")[1]) - 1);
  });
