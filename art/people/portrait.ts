import { at, circle, ink, inside, svg, vertical } from "../svg";
import type { Mood } from "./face";
import type { Look } from "./look";
import { personFrom } from "./person";
import { posed } from "./pose";

/** Head and scarf before an azure ground: a round picture for a medal ring. */
export function portrait(look: Look, mood?: Mood): string {
  const person = posed(personFrom("front", { ...look, weapon: undefined, wings: undefined }, mood));
  const disc = circle(0, 0, 80, vertical("#7FC3CF", "#2A6078"));
  const chin = look.age === "child" ? 124 : 152;
  return svg(disc + inside(disc, at(-3, chin, person, { scale: 0.9 })), [-80, -80, 160, 160]);
}

/** From the belt upwards, as large as people stand in a talk. */
export function bust(look: Look, mood?: Mood): string {
  const scale = 2.6;
  const person = thinner(posed(personFrom("front", look, mood)), 1.4 / scale);
  return svg(at(0, 0, person, { scale }), [-130 * scale, -304 * scale, 340 * scale, 244 * scale]);
}

/** Takes weight off the lines of a drawing that is enlarged, but not off limbs drawn as lines. */
const thinner = (drawing: string, factor: number): string =>
  drawing.replace(
    /stroke="([^"]+)" stroke-width="([\d.]+)"/g,
    (_, colour: string, text: string) => {
      const width = Number(text);
      const limb = colour === ink ? width - 12 * (1 - factor) : width;
      const thin = width > 6 ? limb : width * factor;
      return `stroke="${colour}" stroke-width="${thin.toFixed(1)}"`;
    },
  );
