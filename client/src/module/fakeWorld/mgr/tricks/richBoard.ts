/** The road of a dice board: where its steps lie, and how each kind of step looks. */
import { DisplayNode, Picture, type PointLike } from "../../../../../../engine";
import { eAnabasis } from "../../../../../message/enums";
import { VQResUrlEm } from "../../../../VQDefines";
import { FakeWorldGridWH } from "../../FakeWorldDefines";
import { posOfCell } from "../../map/grid";
import { objects } from "../../scope";

export interface RoadGrid {
  stepType: eAnabasis;
  /** Its top corner. */
  pos: PointLike;
  centerPos: PointLike;
}

const looks: Record<eAnabasis, [icon: string, plate: string]> = {
  [eAnabasis.start]: ["signpost", "#F0BC4E"],
  [eAnabasis.fight]: ["attack", "#D9553F"],
  [eAnabasis.find]: ["coin", "#F6E3AE"],
  [eAnabasis.encounter]: ["question", "#A981D6"],
  [eAnabasis.treasure]: ["chest", "#F29B45"],
  [eAnabasis.rest]: ["tent", "#6FC291"],
  [eAnabasis.gate]: ["portal", "#63B3E0"],
  [eAnabasis.empty]: ["", "#CFC6B0"],
};

const INK = "#3A2A22";
/** A plate leaves a joint to the next, and has an edge so thick. */
const PLATE = { share: 0.84, edge: 9, line: 4 };
const ICON = { side: 70, lift: 14 };

export const stepIconUrl = (type: eAnabasis): string =>
  `${VQResUrlEm.slgResIcon}step/${looks[type][0]}.png`;

/** By step: its grids, and its outline from the top corner round by the right. */
export function readRoad(): [grids: RoadGrid[][], outlines: number[][]] {
  const [grids, outlines]: [RoadGrid[][], number[][]] = [[], []];
  for (const { data } of objects().worldObjects) {
    if (data.area?.type !== "step") continue;
    const { index, width, height, areaPoints = [] } = data.area;
    const [{ x, y }] = areaPoints;
    grids[index] = areaPoints.map((cell) => ({
      stepType: eAnabasis.empty,
      pos: posOfCell(cell.x, cell.y),
      centerPos: posOfCell(cell.x + 0.5, cell.y + 0.5),
    }));
    outlines[index] = [
      posOfCell(x, y),
      posOfCell(x + width, y),
      posOfCell(x + width, y + height),
      posOfCell(x, y + height),
    ].flatMap((corner) => [corner.x, corner.y]);
  }
  return [grids, outlines];
}

/** About the middle of its grid. */
export function drawStep(type: eAnabasis): DisplayNode {
  const [name, colour] = looks[type];
  const [x, y] = [FakeWorldGridWH.w, FakeWorldGridWH.h].map((side) => (side * PLATE.share) / 2);
  const plate = (drop: number) => [0, drop - y, x, drop, 0, drop + y, -x, drop];
  const step = new DisplayNode();
  step.mouseEnabled = false;
  step.graphics.drawPoly(plate(PLATE.edge / 2), INK, INK, PLATE.line);
  step.graphics.drawPoly(plate(-PLATE.edge / 2), colour, INK, PLATE.line);
  if (name) {
    const icon = step.addChild(new Picture(stepIconUrl(type))).setSize(ICON.side, ICON.side);
    icon.setXY(-ICON.side / 2, -ICON.side / 2 - ICON.lift);
  }
  return step;
}
