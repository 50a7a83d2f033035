/*
 * Lists the stages of one GuildBossReward kind, with their progress, rewards and claim buttons.
 * The selected index of m_kind is the kind on show; opening sets it, and each change of it
 * redraws. redraw reads row, boss data and own data from VQGuildBossMgr afresh and lets the
 * functions of rules.ts judge them. All the claim buttons ask the manager for the whole kind and
 * not for a single stage.
 */
import { GuildBossReward } from "../../../message/enums";
import { UI_VQGuildBossRewardView } from "../../../res/ui/VQGuildBoss";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { StringUtils } from "../../utils/StringUtils";
import { closeWithoutGuild } from "../VQGuild/view/closeWithoutGuild";
import { claimedField, doneOf, isForThePresent, stagesOf } from "./rules";
import { VQGuildBossMgr } from "./VQGuildBossMgr";

const TITLES: Record<GuildBossReward, (need: string) => string> = {
  [GuildBossReward.Hits]: (need) => `全团打它 ${need} 下`,
  [GuildBossReward.Kills]: (need) => `它想通 ${need} 回`,
  [GuildBossReward.Harm]: (need) => `你打出 ${need} 伤害`,
  [GuildBossReward.Help]: (need) => `影子帮团友 ${need} 次`,
};

const LEFT_OUT = "自己去会过它一回，全团的谢礼才有你的份";

/** What the visits pay: for the guild's hits, his falls, the own damage, and the help given. */
export class VQGuildBossRewardView extends FUIBase<UI_VQGuildBossRewardView> {
  static override ui = UI_VQGuildBossRewardView;
  protected override readonly follows = [EventName.VQ_GUILD_BOSS_CHANGED];

  override onAwake(): void {
    this.ui.m_kind.onChanged(this, this.redraw);
  }

  override onEnable(kind: GuildBossReward = GuildBossReward.Hits): void {
    closeWithoutGuild(this);
    this.ui.m_kind.selectedIndex = kind;
    this.redraw();
  }

  protected override redraw(): void {
    const { ui } = this;
    const { row, bossData, own } = VQGuildBossMgr.ins;
    const kind: GuildBossReward = ui.m_kind.selectedIndex;
    if (!row) return;
    const claim = () => VQGuildBossMgr.ins.claim(kind);
    // Order matters: a tab's place is passed on to due as its kind.
    const tabs = [ui.m_tab0, ui.m_tab1, ui.m_tab2, ui.m_tab3];
    tabs.forEach((tab, at) => {
      const hasDrops = at === GuildBossReward.Kills && own.drops.length > 0;
      tab.m_red.visible = hasDrops || VQGuildBossMgr.ins.due(at).length > 0;
    });
    ui.m_drops.visible = kind === GuildBossReward.Kills && own.drops.length > 0;
    ui.m_drops.m_rewards.show(own.drops);
    ui.m_drops.m_claim.show({ reached: true, claimed: false }, claim);
    const done = doneOf(kind, bossData, own);
    // Help alone doesn't count as presence; hits and falls pay once his own harm is above 0.
    const isLeftOut = isForThePresent(kind) && own.harm === 0;
    ui.m_note.text = isLeftOut ? LEFT_OUT : "没领的，它走的时候寄到信箱";
    // The guild has done its part, and he not his.
    const absence = isLeftOut ? { why: LEFT_OUT, titles: { waiting: "未参战" } } : undefined;
    // One id per kind is enough, as stages are claimed upwards: with 2 stored, stages 1 and 2 are
    // done and 3 is open.
    const last = own[claimedField[kind]];
    ui.m_list.setData(stagesOf(kind, row), ({ id, need, reward, words }, cell) => {
      const shown = StringUtils.convertNum(need);
      const claimed = id <= last;
      // With 7 hits of 5 and no own harm the progress reads 5/5, yet the stage isn't reached and
      // its button gets the absence.
      const reached = done >= need && !isLeftOut;
      cell.m_title.text = words ?? TITLES[kind](shown);
      cell.m_progress.text = `${StringUtils.convertNum(Math.min(done, need))}/${shown}`;
      cell.m_rewards.show(reward, { claimed });
      cell.m_claim.show({ reached, claimed }, claim, done >= need ? absence : undefined);
      cell.m_rowBg.state = claimed ? "done" : reached ? "new" : "normal";
    });
  }
}
