import { DisplayNode, Picture, type PointLike, type Rectangle } from "../../../../../engine";
import { VQResUrlEm } from "../../../VQDefines";
import { Sights } from "./Sights";

const BANK = { width: 1400, height: 840 };
/** Between two banks; those of the outer row stand so much further out. */
const STEP = 640;
const ROWS = [-120, 420];
const SEA = "#8DB8B4";
/** No screen is larger, nor becomes so when a phone is unfolded. */
const WIDEST = 4000;

/** The country ends in a sea of mist. */
export class MistBorder {
  private readonly banks = new Sights<Picture>();
  private sea: DisplayNode | undefined;

  /** `corners` are those of the whole map, in map pixels. */
  begin(corners: readonly PointLike[], behind: DisplayNode, above: DisplayNode): void {
    this.sea = behind.addChildAt(new DisplayNode(), 0);
    this.sea.graphics.drawRect(0, 0, WIDEST, WIDEST, SEA);
    const middle = { x: (corners[0].x + corners[2].x) / 2, y: (corners[0].y + corners[2].y) / 2 };
    for (const [i, from] of corners.entries()) {
      const to = corners[(i + 1) % corners.length];
      const steps = Math.ceil(Math.hypot(to.x - from.x, to.y - from.y) / STEP);
      for (let step = 0; step < steps; step++)
        for (const out of ROWS) {
          const x = from.x + ((to.x - from.x) * step) / steps;
          const y = from.y + ((to.y - from.y) * step) / steps;
          const far = Math.hypot(x - middle.x, y - middle.y);
          this.put(x + ((x - middle.x) / far) * out, y + ((y - middle.y) / far) * out, above);
        }
    }
  }

  look(view: Rectangle): void {
    this.banks.look(view);
  }

  clear(): void {
    this.banks.close();
    this.sea?.dispose();
    this.sea = undefined;
  }

  private put(x: number, y: number, above: DisplayNode): void {
    const reach = { x: BANK.width / 2, y: BANK.height / 2 };
    this.banks.put(
      `${x} ${y}`,
      x,
      y,
      () => {
        const bank = new Picture(`${VQResUrlEm.slgResIcon}mist.png`).setSize(
          BANK.width,
          BANK.height,
        );
        return above.addChildAt(bank, 0).setXY(x - reach.x, y - reach.y);
      },
      reach.x,
    );
  }
}
