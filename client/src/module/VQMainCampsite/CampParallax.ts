import { ListEvent, NodeEvent, releaseOwner, timer } from "../../../../engine";
import type { UI_VQMainCampsiteView } from "../../../res/ui/VQMainCampsite";

/** How far each sky lantern hangs below the highest. */
const LANTERN_DROPS = [90, 0, 150, 40, 120, 10, 80];

/** Slides the layers around the camp: each by what it is wider than the screen. */
export class CampParallax {
  constructor(private readonly ui: UI_VQMainCampsiteView) {
    ui.m_list_icon.setData(LANTERN_DROPS, (drop, cell) => (cell.offsetY = drop));
  }

  onEnable(): void {
    this.ui.m_panel
      .on(ListEvent.SCROLL, this, this.follow)
      // How far it can be scrolled is known when it has been laid out anew.
      .on(NodeEvent.RESIZE, this, () => timer.callLater(this, this.follow));
    this.follow();
  }

  onDisable(): void {
    releaseOwner(this);
  }

  follow(): void {
    const { m_panel, m_comp_far, m_list_icon, m_comp_mid, m_comp_bubble } = this.ui;
    for (const layer of [m_comp_far, m_list_icon, m_comp_mid, m_comp_bubble])
      layer.offsetX = -m_panel.scrollPane.percX * Math.max(0, layer.width - m_panel.width);
  }
}
