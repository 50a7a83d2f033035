import {
  type Common,
  component,
  group,
  ListEvent,
  NodeEvent,
  timer,
  type UIPanel,
} from "../../../../engine";
import { PACKAGE, part } from "./parts";

const WIDTH = 14;
const LEAST_THUMB = 60;

const declaration = component(
  PACKAGE,
  "ScrollBar",
  group(
    { width: WIDTH, top: 0, bottom: 0, touchable: false, visible: false },
    {
      m_track: part("scrollTrack", { inset: 0 }),
      m_thumb: part("scrollThumb", { left: 0, top: 0, width: WIDTH }),
    },
  ),
);

/** Beside a panel on paper, and as high as it. Seen only while the panel has more than it shows. */
export class ScrollBar extends declaration.Base {
  follow(panel: UIPanel): void {
    const show = () => this.show(panel);
    panel.on(ListEvent.SCROLL, this, show);
    // The pane learns its new extent only after the sizes have changed.
    const showLater = () => timer.callLater(this, show);
    for (const node of [panel, panel.m_content]) node.on(NodeEvent.RESIZE, this, showLater);
    showLater();
  }

  private show({ scrollPane, height: room }: UIPanel): void {
    const { contentHeight, percY, overflows } = scrollPane;
    this.visible = overflows;
    if (!overflows) return;
    const height = Math.max(LEAST_THUMB, Math.round((room * room) / contentHeight));
    this.m_thumb.set({ height, offsetY: Math.round(percY * (room - height)) });
  }
}

export const scrollBar = (place?: Common) => declaration.as(ScrollBar).with(place ?? {});
