import { UI_VQGuildWorldBossInfoView } from "../../../res/ui/VQGuildWorldBoss";
import { hearRanking, openMvpTip, showRanking } from "./mvp";
import { WormView } from "./WormView";

/** From the map, with the ranking of the guild's members. */
export class VQGuildWorldBossInfoView extends WormView<UI_VQGuildWorldBossInfoView> {
  static override ui = UI_VQGuildWorldBossInfoView;

  override onEnable(): void {
    super.onEnable();
    hearRanking(this, (info) => {
      showRanking(this.ui, info);
      this.ui.m_mvp.setClick(() => openMvpTip(info));
    });
  }
}
