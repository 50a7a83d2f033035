/*
 * Adds the ranking to what WormView does on opening, and offers the MVP tip once a ranking has
 * been heard.
 */
import { UI_VQGuildWorldBossInfoView } from "../../../res/ui/VQGuildWorldBoss";
import { hearRanking, offerMvpTip, showRanking } from "./mvp";
import { WormView } from "./WormView";

/** From the map, with the ranking of the guild's members. */
export class VQGuildWorldBossInfoView extends WormView<UI_VQGuildWorldBossInfoView> {
  static override ui = UI_VQGuildWorldBossInfoView;

  override onEnable(): void {
    super.onEnable();
    hearRanking(this, (info) => {
      showRanking(this.ui, info);
      // Hands over the very info just drawn.
      offerMvpTip(this, this.ui.m_mvp, () => info);
    });
  }
}
