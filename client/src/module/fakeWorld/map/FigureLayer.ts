import { DisplayNode, type Rectangle } from "../../../../../engine";

/** Beyond every place in the world: a figure's `rank` counts in these. */
const RANK_STEP = 1e7;
/** Effects and weapons reach this far beyond a figure's own measures. */
const OVERHANG = 120;

/** A figure among the others, with its feet at its origin. */
export class Figure extends DisplayNode {
  /** Above 0: over all of rank 0, wherever it stands. Below 0: under them. */
  rank = 0;
  /** How far it reaches from its feet. */
  reach = 0;
  /** Whether its object is to be seen. Outside the view it is hidden all the same. */
  isWanted = true;

  get depth(): number {
    return this.y + this.rank * RANK_STEP;
  }
}

/** Draws the nearer figures over the farther ones, and spares the work for those outside the view. */
export class FigureLayer extends DisplayNode {
  private figures: Figure[] = [];

  /** The order is touched only when it is wrong: every change makes the renderer batch the scene anew. */
  arrange(view: Rectangle): void {
    let depth = -Infinity;
    let isInOrder = true;
    for (const figure of this.figures) {
      const { x, y } = figure;
      const reach = figure.reach + OVERHANG;
      figure.visible =
        figure.isWanted &&
        x > view.x - reach &&
        x < view.right + reach &&
        y > view.y - OVERHANG &&
        y < view.bottom + reach;
      if (!figure.visible) continue;
      isInOrder &&= figure.depth >= depth;
      depth = figure.depth;
    }
    if (!isInOrder) this.order();
  }

  protected override childrenChanged(child: DisplayNode): void {
    if (!(child instanceof Figure)) return;
    this.figures = this.figures.filter((figure) => figure !== child);
    if (child.parent !== this) return;
    child.zOrder = (this.figures.at(-1)?.zOrder ?? 0) + 1;
    this.figures.push(child);
  }

  private order(): void {
    this.figures
      .sort((a, b) => a.depth - b.depth)
      .forEach((figure, at) => (figure.zOrder = at + 1));
  }
}
