/*
 * Serves two situations with one tip, told apart by whether the shown map is that of the player's
 * own guild: there he minds a mate's ruin for help_reward, abroad he takes loot_reward. The
 * buttons are given functions that tell why not, and send their requests through the manager. The
 * answers heard in onEnable close the tip, redraw it or renew the wait on the share button.
 */
import { timer } from "../../../../engine";
import { eCmdType } from "../../../message/commands";
import { UI_VQGuildRuinHuntTip4 } from "../../../res/ui/VQGuildRuinHunt";
import { DC } from "../../manager/DataCenter";
import { offer } from "../../manager/FGUI";
import type { ItemPair } from "../../tbl";
import { VQGuildSLGDataMgr } from "../VQGuildWorld/mgr/VQGuildSLGDataMgr";
import type { TipArgs } from "../VQGuildWorld/tips/openCellTip";
import { RuinTip } from "./RuinTip";
import { setting, whyNoLoot, whyNoMinding } from "./rules";
import { VQGuildRuinHuntMgr } from "./VQGuildRuinHuntMgr";

/**
 * The values are written straight into m_c1.selectedIndex, so their order must stay that of the
 * pages there.
 */
enum Page {
  Help,
  Take,
  Minded,
  Taken,
}
const SHARES = 1;

/** Somebody else's ruin: a mate's is minded for him, from another guild's one takes a little. */
export class VQGuildRuinHuntTip4 extends RuinTip<UI_VQGuildRuinHuntTip4> {
  static override ui = UI_VQGuildRuinHuntTip4;

  protected override get rewards(): readonly ItemPair[] {
    const isOwnMap = VQGuildSLGDataMgr.ins.checkCurGuildIsSelfGuild();
    return (isOwnMap ? this.ruin?.help_reward : this.ruin?.loot_reward) ?? [];
  }

  override onAwake(): void {
    super.onAwake();
    const { ui } = this;
    const { ins } = VQGuildRuinHuntMgr;
    // The count is read from ins at the call, so what he did since onAwake is included; a number
    // copied here would go stale.
    const whyNoHelp = () => this.evtData && whyNoMinding(this.evtData, ins.yijiXiezhuNum);
    offer(this, ui.m_btn_help, whyNoHelp, this.onXiezhu);
    const { username } = DC.selfVo;
    const whyNoTake = () => this.evtData && whyNoLoot(this.evtData, username, ins.yijiLootNum);
    offer(this, ui.m_btn_take, whyNoTake, this.onTake);
    const whyNoShare = () => (ins.shareWait > 0 ? "刚喊过人，歇会儿再喊" : "");
    offer(this, ui.m_btn_share, whyNoShare, this.onShare);
  }

  override onEnable(args: TipArgs): void {
    super.onEnable(args);
    this.hear(() => this.close(), eCmdType.unionRuinReward);
    this.hear(this.onUnionRuinSteal.bind(this), eCmdType.unionRuinSteal);
    this.hear(() => this.refreshTime(), eCmdType.unionRuinStealShare);
    timer.loop(1000, this, this.refreshTime);
  }

  refreshTime(): void {
    const { m_c3, m_btn_share } = this.ui;
    if (m_c3.selectedIndex !== SHARES) return;
    const wait = VQGuildRuinHuntMgr.ins.shareWait;
    // Rounding up keeps a running wait from reading 0: with 0.4 seconds left it shows 1秒, and the
    // plain title returns at 0.
    m_btn_share.title = wait <= 0 ? "分享" : `分享(${Math.ceil(wait)}秒)`;
  }

  onXiezhu(): void {
    if (this.evtData) VQGuildRuinHuntMgr.ins.assist(this.evtData);
  }

  onTake(): void {
    if (this.evtData) VQGuildRuinHuntMgr.ins.steal(this.evtData.guid);
  }

  private onShare(): void {
    if (this.evtData) VQGuildRuinHuntMgr.ins.share(this.evtData.guid);
  }

  protected override redraw(): void {
    super.redraw();
    const { ui, evtData } = this;
    if (!evtData || !this.ruin) return;
    const { byHelpName, yijilueduo } = evtData;
    // On his own map the helper's name picks the page, abroad it is his own name among the
    // looters.
    if (VQGuildSLGDataMgr.ins.checkCurGuildIsSelfGuild())
      ui.m_c1.selectedIndex = byHelpName ? Page.Minded : Page.Help;
    else {
      const isTaken = yijilueduo.includes(DC.selfVo.username);
      ui.m_c1.selectedIndex = isTaken ? Page.Taken : Page.Take;
    }
    ui.m_lab_count.setVars({ count: `${yijilueduo.length}/${setting("ruins_loot")}` });
    ui.m_c3.selectedIndex = SHARES;
    // Comes after m_c3 is set, since refreshTime returns at once on another page.
    this.refreshTime();
  }

  /** It may have gone from the map in the meantime. */
  private onUnionRuinSteal(guid: string): void {
    this.evtData = VQGuildSLGDataMgr.ins.getUnionSLGEventData(guid);
    this.redraw();
  }
}
