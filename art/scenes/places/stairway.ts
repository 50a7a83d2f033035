/** The main levels: landings with a gate each, which a list stacks up to one stairway. */
import { at, type Box, glow, ink, path, rect, vertical } from "../../svg";
import { darkWood, deepStone, inked, line, paleStone, roofTiles } from "../brush";
import { prop } from "../props";
import { column, fret, lantern, roof, scatter } from "./scenery";

/**
 * The floor's front edge reaches y 436 and fits in the height of 440. The steps begin at y 0,
 * right at the upper border, so the stairs run on when boxes are stacked.
 */
export const landingBox: Box = [0, 0, 1080, 440];

/**
 * Together with STEP_HEIGHT this makes 9 * 39 = 351, a little past the back edge of the floor at
 * 346. A smaller product would open a gap between stairs and floor.
 */
const STEPS = 9;
const STEP_HEIGHT = 39;
const lacquer = vertical("#D2583A", "#8A2F1E");
const lampStone = vertical("#F3DDB0", "#B98F5E");

/** Figures stand at y 385. Its lamps burn once it is reached. */
export function landing(isLit: boolean): string {
  // One choice for both the treads and the floor. The lanterns are drawn either way; being lit
  // changes this stone and adds the last glow.
  const stone = isLit ? lampStone : paleStone;
  const steps = Array.from({ length: STEPS }, (_, step) => {
    // Each step is 14 wider than the one above it, so the stairs spread towards the viewer: step 0
    // spans 422 to 658 and step 8, with its top at 312, spans 366 to 714.
    const [half, top] = [118 + step * 7, step * STEP_HEIGHT];
    return (
      rect(540 - half, top, 2 * half, STEP_HEIGHT, 3, deepStone, inked) +
      rect(544 - half, top + 3, 2 * half - 8, 14, 2, stone)
    );
  });
  // The steps come first so that the floor covers their lower end. The rails are stroked twice,
  // ink 13 wide under red 6 wide, which leaves an outline of 3.5 on either side.
  return (
    steps.join("") +
    line("M120 300H340M740 300H960M120 326H340M740 326H960", ink, 13) +
    line("M120 300H340M740 300H960M120 326H340M740 326H960", "#B5492E", 6) +
    [130, 230, 850, 950].map((x) => rect(x - 10, 280, 20, 74, 5, lacquer, inked)).join("") +
    path("M28 404H1052L1010 436H70Z", deepStone, inked) +
    path("M110 346H970L1052 406H28Z", stone, inked) +
    line("M280 348L250 404M450 348L440 404M630 348L640 404M800 348L830 404M70 376H1010", ink, 3, {
      opacity: 0.25,
    }) +
    [350, 730].map((x) => column(x, 90, 364, lacquer, 36)).join("") +
    rect(310, 84, 460, 40, 0, darkWood, inked) +
    fret(326, 98, 428, 16, "#FFD873") +
    at(540, 56, roof(250, 46, roofTiles)) +
    scatter(lantern, [
      [286, 140, 0.9],
      [794, 140, 0.9],
    ]) +
    scatter(prop("lionStatue").drawing, [
      [96, 400, 0.7],
      [984, 400, [-0.7, 0.7]],
    ]) +
    (isLit ? glow(540, 260, 300, 170, "#FFB25A", 0.4) : "")
  );
}
