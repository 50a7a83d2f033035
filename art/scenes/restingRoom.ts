/** The room behind the main screen. A room's 0, 0 is the middle of its far tile. */
import { at, element, ellipse, glow, ink, rect, vertical } from "../svg";
import { spot } from "./iso";
import type { Land } from "./lands";
import { type Picture, picture } from "./picture";
import { motes } from "./places/scenery";
import { prop } from "./props";
import { room } from "./room";

const lit = `
+##T#D#
#p.....
#......
T..h...
#......
Wu.....
#......
`;

const dark = `
+####
#p...
#....
#....
#....
`;

/** A causeway, and the floor that it leads to. */
const beyond = `
+
 o....
  ....
  ....
  ....
`;

const shadow = (x: number, y: number, width: number): string =>
  ellipse(x, y, width * 1.25, width * 0.42, ink, { opacity: 0.23 }) +
  ellipse(x, y, width, width * 0.3, ink, { opacity: 0.38 });

/** The hero stands at 4, 232 and the dog at -178, 282. */
export function litRoom(land: Land): Picture {
  const { drawing, box } = room(land, lit);
  return picture(
    drawing +
      glow(0, 270, 470, 280, "#FF9A4A", 0.36) +
      at(...spot(4.5, 2.1), prop("chest2").drawing) +
      at(...spot(4.7, 3.3), prop("coins").drawing, { scale: 0.8 }) +
      glow(60, 150, 420, 330, "#FFB25A", 0.2) +
      shadow(4, 232, 74) +
      shadow(-178, 282, 66) +
      motes(3, [-400, -200, 800, 720]),
    box,
  );
}

const unlit = ({ drawing, box }: Picture, opacity: number): Picture =>
  picture(element("g", { opacity }, drawing), box);

export const darkRoom = (land: Land): Picture => unlit(room(land, dark), 0.3);

export const wayOn = (land: Land): Picture => unlit(room(land, beyond), 0.34);

/** It is stretched over the screen. */
export const night = (): Picture =>
  picture(
    rect(
      0,
      0,
      108,
      216,
      0,
      vertical([0, "#06111A"], [0.2, "#102B3A"], [0.6, "#16394C"], [0.86, "#0B1D29"]),
    ),
    [0, 0, 108, 216],
  );
