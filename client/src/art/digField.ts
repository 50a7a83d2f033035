/** The treasure dig: "dynamic/dig/<ground_land, plot_land_look_cells, cell_on, cell_off, hole, clod, shovel, boards>". */
import { landNames } from "../../../art/scenes/lands";
import * as dig from "../../../art/scenes/places/digField";
import type { Box } from "../../../art/svg";
import type { Drawing } from "../../../engine/res/drawing";
import type { Address } from "./address";
import { placed } from "./drawings";

/** The ground is more than twice as wide as the screen, and has no fine lines. */
const FINEST = 0.55;
/** The plots together are as large as the screen, and painted as any place is. */
const FINEST_PLOT = 0.75;

/** Half a cell's diamond, in which the cells of a plot are counted. */
const [STEP_X, STEP_Y] = [48, 24];

/** The cells of a plot stand in its name, two digits of base 36 each: steps to the right and down. */
function plot(name: string, land: (typeof landNames)[number], look: string, text: string): Drawing {
  const cells = (text.match(/../g) ?? []).map((cell): [number, number] => [
    parseInt(cell[0], 36) * STEP_X,
    parseInt(cell[1], 36) * STEP_Y,
  ]);
  const over = dig.PLOT_MARGIN;
  const width = Math.max(...cells.map(([x]) => x)) + STEP_X;
  const height = Math.max(...cells.map(([, y]) => y)) + 2 * STEP_Y;
  const box: Box = [-over, -over, width + 2 * over, height + 3 * over];
  const draw = () => dig.digPlot(land, look as dig.PlotLook, cells);
  return { ...placed(name, box, draw), finest: FINEST_PLOT };
}

export function digPicture({ name }: Address): Drawing | undefined {
  const [kind, of = "", look = "", cells = ""] = name.split("_");
  const land = landNames.find((one) => one === of) ?? "forest";
  if (kind === "plot") return plot(`dig ${name}`, land, look, cells);
  if (kind === "ground") {
    const draw = () => dig.digGround(land);
    return { ...placed(`dig ${name}`, dig.digGroundBox, draw), finest: FINEST };
  }
  if (kind === "cell") return placed(`dig ${name}`, dig.digCellBox, () => dig.digCell(of === "on"));
  const small = {
    hole: [dig.digHoleBox, dig.digHole],
    clod: [dig.clodBox, dig.clod],
    shovel: [dig.shovelBox, dig.shovel],
    boards: [dig.boardsBox, dig.boards],
  } as const;
  const found = small[kind as keyof typeof small];
  return found && placed(`dig ${kind}`, found[0], found[1]);
}
