import { releaseOwner, type VectorGraphics } from "../../../../engine";
import { type Point, teamPlatforms } from "../../../../art/scenes/places/teamPlatforms";
import type { TeamFormation, TeamPlatform } from "../../../res/ui/VQTeamForm";

const OWN = { fill: "#4DB3943A", line: "#A6E6C8" };
const TARGET = { fill: "#FFC53D6E", line: "#FFF1B0" };

/** From a bubble's side to its tail, and from the feet to the head. */
const [TAIL, MOUTH] = [60, 196];
/** A floor takes drops up to the chest of whoever stands on it: there the finger has held its own. */
const REACH = 100;

/** The platforms of a team: a column for each member, a row for each of his units and one for his lamp. */
export class VQTeamForm {
  readonly col = 3;
  readonly row = 4;
  /** The column of each group: the first member stands in the middle. Its own inverse. */
  readonly tblGroupPos = [1, 0, 2];
  readonly tbls: readonly TeamPlatform[];
  /** -1: the player is not in this team. */
  myGroupIdx = -1;

  constructor(readonly ui: TeamFormation) {
    const { m_tbl1, m_tbl2, m_tbl3, m_tbl4, m_tbl5, m_tbl6 } = ui;
    const { m_tbl7, m_tbl8, m_tbl9, m_tbl10, m_tbl11, m_tbl12 } = ui;
    this.tbls = [
      ...[m_tbl1, m_tbl2, m_tbl3, m_tbl4, m_tbl5, m_tbl6],
      ...[m_tbl7, m_tbl8, m_tbl9, m_tbl10, m_tbl11, m_tbl12],
    ];
    this.tbls.forEach((tbl, at) => {
      const { x, y, corners } = teamPlatforms[at];
      tbl.setXY(x, y);
      const floor = corners.map(([left, top]): Point => [left - x, top - y]);
      const points = [tbl.m_point0, tbl.m_point1, tbl.m_point2, tbl.m_point3];
      points.forEach((point, corner) => {
        const [left, top] = floor[corner];
        point.setXY(left, corner < 2 ? top - REACH : top);
      });
      ui.m_labels.addChild(tbl.m_label).setXY(x + tbl.m_label.x, y + tbl.m_label.y);
      // The outer ones speak towards the screen's edge, so that all three can be read at once.
      const isAtLeft = at % this.col === 0;
      tbl.m_bubble.m_side.selectedIndex = Number(isAtLeft);
      tbl.m_bubble.set({ pivotX: Number(isAtLeft) });
      ui.m_talk.addChild(tbl.m_bubble).setXY(x + (isAtLeft ? TAIL : -TAIL), y - MOUTH);
      tint(tbl.m_floor.graphics, floor, OWN);
      tint(tbl.m_floor_drop.graphics, floor, TARGET);
    });
  }

  getTbl(tblIdx: number): TeamPlatform {
    return this.tbls[tblIdx];
  }

  getTblIdx(groupIdx: number, rowIdx: number): number {
    return this.tblGroupPos[groupIdx] + this.col * rowIdx;
  }

  getRowByTblIdx(tblIdx: number): number {
    return Math.floor(tblIdx / this.col);
  }

  getGroupIdxByTblIdx(tblIdx: number): number {
    return this.tblGroupPos[tblIdx % this.col];
  }

  tblIdxInGroup(tblIdx: number, groupIdx: number): boolean {
    return this.getGroupIdxByTblIdx(tblIdx) === groupIdx;
  }

  /** Nothing is dropped on the soul vessels. */
  tblRowDragable(tblIdx: number): boolean {
    return this.getRowByTblIdx(tblIdx) < this.row - 1;
  }

  onDestroy(): void {
    releaseOwner(this);
  }
}

function tint(pen: VectorGraphics, floor: Point[], { fill, line }: typeof OWN): void {
  pen.drawPoly(floor.flat(), fill, line, 6);
}
