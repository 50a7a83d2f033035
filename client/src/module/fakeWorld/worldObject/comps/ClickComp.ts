import { DisplayNode, NodeEvent, runCallback } from "../../../../../../engine";
import { FakeWorldLayerTypeEm } from "../../FakeWorldDefines";
import { world } from "../../scope";
import { BaseComp } from "../BaseComp";
import type { ClickData } from "../WorldObjectData";

/** The least side on which a thumb hits a figure, and how far that reaches below its feet. */
const LEAST_SIDE = 220;
const BELOW_FEET = 50;

/** Runs the record's `cb` on a tap on the figure. Without one, taps pass through. */
export class ClickComp extends BaseComp<ClickData> {
  private area: DisplayNode | undefined = undefined;

  override afterInit(): void {
    this.area = world().getLayer(FakeWorldLayerTypeEm.Object).addChild(new DisplayNode());
    this.area.on(NodeEvent.CLICK, this, () => runCallback(this.data.cb));
    this.listen("visible", this.update);
    this.update();
  }

  override update(): void {
    if (!this.area) return;
    const { x, y, scale, visible, data } = this.owner;
    const side = Math.max(LEAST_SIDE, (data.skin?.height ?? 0) * scale + BELOW_FEET);
    this.area.setSize(side, side).setXY(x - side / 2, y + BELOW_FEET - side);
    this.area.mouseEnabled = visible && !!this.data.cb;
  }

  override clear(): void {
    this.area?.dispose();
  }
}
