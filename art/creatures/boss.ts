/*
 * Looks up a boss's drawing and colour by its name, runs the drawing once per side with the
 * outlines and bulk set here, then lets arranged order the limbs before puppet takes them.
 */
import type { FigureViews } from "../figure";
import { ink, outline } from "../svg";
import { arranged } from "./arranged";
import { bosses } from "./bosses";
import { lookOf, read } from "./look";
import { puppet } from "./puppet";

/** A monster of more than twice a pet's height. */
export function boss(name: string): FigureViews {
  const { kind: draw, colour } = read(name, bosses);
  const view = (back: boolean) => {
    const look = {
      ...lookOf(name, colour, { enemy: true, stage: 2, back }),
      edge: outline(ink, 8),
      fine: outline(ink, 5),
      bulk: 1.8,
    };
    return puppet(arranged(draw(look), back));
  };
  return { front: view(false), back: view(true) };
}
