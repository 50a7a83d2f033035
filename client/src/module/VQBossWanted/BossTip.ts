import {
  type DisplayNode,
  NodeEvent,
  type Pointer,
  type PointLike,
  stage,
} from "../../../../engine";
import { type BossTips, UI_BossTips } from "../../../res/ui/VQBossWanted";

/** Of the tip's width, from its left: there it points at what was tapped. */
const ANCHOR = 0.87;
/** Where no room is left below a row, it stands above it. */
const ROW_HEIGHT = 392;
const DECK_HEIGHT = 170;
const INFO_BUTTONS = ["BossWantedPetInfo", "BossTowerPetInfo"];

/** The small panel beside the row of an information button: one at a time, gone with the next touch elsewhere. */
export class BossTip {
  private shown: BossTips | undefined;

  constructor(private readonly layer: BossTips["parent"] & DisplayNode) {}

  toggle(pos: PointLike, fill: (tips: BossTips) => void): void {
    if (this.shown) return this.remove();
    const tips = (this.shown = this.layer.addChild(UI_BossTips.create()));
    fill(tips);
    const { x, y } = this.layer.globalToLocal(pos.x, pos.y);
    const isLow = y + tips.height > this.layer.height - DECK_HEIGHT;
    tips.setXY(x - tips.width * ANCHOR, isLow ? y - ROW_HEIGHT - tips.height : y);
    stage.once(NodeEvent.DOWN, this, this.onTouch).on(NodeEvent.MOVE, this, this.onTouch);
  }

  remove(): void {
    stage.offAllCaller(this);
    this.shown?.dispose();
    this.shown = undefined;
  }

  /** A tap on such a button closes it by itself. */
  private onTouch({ target }: Pointer): void {
    for (let node: DisplayNode | null | undefined = target; node; node = node.parent)
      if (INFO_BUTTONS.includes(node.name)) return;
    this.remove();
  }
}
