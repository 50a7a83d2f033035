/*
 * Shows the guild's total damage with the reward tiers it has reached, and the ranking of members.
 * The two parts are fed apart: damage and tiers come from the manager and are redrawn at each
 * refresh event, while the ranking arrives through hearRanking() and is kept for the MVP tip.
 */
import { UI_VQGuildWorldBossRewardsView } from "../../../res/ui/VQGuildWorldBoss";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { StringUtils } from "../../utils/StringUtils";
import type { RankInfo } from "../../utils/VQViewUtils";
import { hearRanking, offerMvpTip, showRanking } from "./mvp";
import { TierKind } from "./rules";
import { VQGuildWorldBossMgr } from "./VQGuildWorldBossMgr";
import { showTiers } from "./WormView";

/** What the whole guild has earned, and who has done most for it. */
export class VQGuildWorldBossRewardsView extends FUIBase<UI_VQGuildWorldBossRewardsView> {
  static override ui = UI_VQGuildWorldBossRewardsView;

  private rankInfo: RankInfo | undefined;

  override onAwake(): void {
    // The tip gets a function and not the value, because no ranking has come when the button is
    // set up.
    offerMvpTip(this, this.ui.m_btn_mvp, () => this.rankInfo);
  }

  override onEnable(): void {
    E.ins.on(EventName.VQ_GUILD_WORLD_BOSS_INFO_REFRESH, this, this.refresh);
    this.refresh();
    hearRanking(this, (info) => {
      this.rankInfo = info;
      showRanking(this.ui, info);
    });
  }

  private refresh(): void {
    const { guildDamage } = VQGuildWorldBossMgr.ins;
    this.ui.m_all.m_value.setVars({ value: StringUtils.convertNum(guildDamage) });
    showTiers(this.ui.m_guild, TierKind.Guild, guildDamage);
  }
}
