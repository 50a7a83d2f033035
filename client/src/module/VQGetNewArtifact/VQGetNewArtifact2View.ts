/*
 * Adds a list of attributes to the shared popup of a new artifact, and turns closing it into
 * collecting the piece.
 */
import { UI_VQGetNewArtifact2View } from "../../../res/ui/VQAntique";
import type { VQGetNewArtifactData } from "../Tips/records/gains";
import { pieceProps } from "../VQAntique/rules";
import { NewArtifactView, showGifts } from "./NewArtifactView";

/** A piece that is worth its story: there is nothing to identify. */
export class VQGetNewArtifact2View extends NewArtifactView<UI_VQGetNewArtifact2View> {
  static override ui = UI_VQGetNewArtifact2View;

  override onAwake(): void {
    this.ui.m_btn_confirm.onClick(this, this.onClosePanel);
  }

  override onEnable(record: VQGetNewArtifactData): void {
    super.onEnable(record);
    // The base has to run first, as it sets the id. The values are those of a piece without stars
    // or levels, at score 100.
    const props = pieceProps({ id: this.id, star: 0, lv: 0, score: 100, isAwakening: false });
    this.ui.m_list_prop.setData(props, (prop, cell) => showGifts(cell, prop));
  }

  override onClosePanel(): void {
    this.collect();
  }
}
