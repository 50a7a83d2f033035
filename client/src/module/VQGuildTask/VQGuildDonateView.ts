/*
 * Shows the guild's state and two ways to give, one limited per day and one not, and sends the
 * donation. The guild half reads VQGuildMgr and the first open science goal; the other half reads
 * the day's counts from VQGuildScienceMgr and the costs from the settings table. The view keeps no
 * state of its own: a tap only sends a request, and the panel changes when the managers report new
 * data through the followed events.
 */
import { GuildDonateType, GuildMemberRank } from "../../../message/enums";
import { type DonationPanel, UI_VQGuildDonateView } from "../../../res/ui/VQGuildYard";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, FUIBase, UINameConst } from "../../manager/FGUI";
import { VQGuildLevelTbl, VQGuildSettingTbl } from "../../tbl";
import { FloatEffect } from "../floatText/FloatEffect";
import { showWay } from "../kit/showWay";
import { closeWithoutGuild } from "../VQGuild/view/closeWithoutGuild";
import { memberCount } from "../VQGuild/view/heads";
import { showLogo } from "../VQGuild/view/showLogo";
import { VQGuildMgr } from "../VQGuild/VQGuildMgr";
import { donatedTo, levelOf } from "../VQGuildTechnology/rules";
import { VQGuildScienceMgr } from "../VQGuildTechnology/VQGuildScienceMgr";
import { VQCurrencyBar } from "../VQMain/VQCurrencyBar";

const { Normal, Diamond } = GuildDonateType;

/** The pot that everybody keeps warm: what is put in helps the guild and its science. */
export class VQGuildDonateView extends FUIBase<UI_VQGuildDonateView> {
  static override ui = UI_VQGuildDonateView;
  override blockOther = true;
  protected override readonly follows = [
    EventName.VQ_GUILD_SCIENCE_DONATE_DATA_REFRESH,
    EventName.VQ_GUILD_SCIENCE_ALL_DATA_REFRESH,
    EventName.VQ_GUILD_SCIENCE_ONE_DATA_REFRESH, // a science that is unlocked makes room for the next
    EventName.VQ_GUILD_INFO_CHANGE,
    EventName.VQ_GUILD_LVUP,
  ];

  override onAwake(): void {
    const { ui } = this;
    ui.m_btn_back.onClick(this, this.onClosePanel);
    ui.m_btn_reward.onClick(this, () =>
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGuildDonorsView, {
        showAni: enumWindowAniType.Scale,
      }),
    );
    ui.m_normal.m_btn.onClick(this, () => this.onClickDonate(Normal));
    ui.m_diamond.m_btn.onClick(this, () => this.onClickDonate(Diamond));
    // A change in what the player owns can make a cost affordable or not. Only the two kinds
    // depend on that, so the guild half is left alone.
    for (const panel of [ui.m_normal, ui.m_diamond])
      panel.m_cost.onChanged(this, () => this.refreshKinds());
    VQCurrencyBar.fill(ui.m_top, this.module);
  }

  override onEnable(): void {
    closeWithoutGuild(this);
    this.redraw();
  }

  protected override redraw(): void {
    this.refreshGuild();
    this.refreshKinds();
  }

  private refreshGuild(): void {
    const { ui } = this;
    const guild = VQGuildMgr.ins.selfGuildInfo;
    // Without a guild the old texts stay as they are; onEnable has closeWithoutGuild deal with
    // that case.
    if (!guild) return;
    const level = VQGuildLevelTbl.getCfg(guild.fLv);
    showLogo(ui.m_logo, guild.fFlagStr);
    ui.m_name.text = guild.fName;
    ui.m_level.title = `${guild.fLv}级`;
    showWay(ui.m_exp, guild.GDEXP, level?.upgrade);
    ui.m_desc.text = `${memberCount()}人，今日经验 ${guild.dayEXP}/${level?.maxExp ?? 0}`;
    // Only the first open goal is named; with none open the hint falls back to a general line.
    const [goal] = VQGuildScienceMgr.ins.goals;
    ui.m_hint.text = goal
      ? `科技经验先给“${goal.name}”${levelOf(goal.id)}级，攒够了就能研究`
      : "柴添得旺，围着锅的人都暖和";
  }

  private refreshKinds(): void {
    const settings = VQGuildSettingTbl.getCfg();
    // Without settings there are neither costs nor limits to show, so both panels stay untouched.
    if (!settings) return;
    const { normalDonateCount, diamondDonateCount } = VQGuildScienceMgr.ins;
    const { m_normal: normal, m_diamond: diamond } = this.ui;
    normal.m_title.text = "添把柴";
    normal.m_list.show(settings.donateReward);
    normal.m_gives.text = gainWords(settings.donateTechExp);
    normal.m_cost.show(settings.normalDonateCost);
    normal.m_count.text = `今天 ${normalDonateCount}/${settings.normalDonateCount} 次`;
    diamond.m_title.text = "加块玉";
    diamond.m_list.show(settings.advanceDonateReward);
    diamond.m_gives.text = gainWords(settings.advanceDonateTechExp);
    diamond.m_cost.show(settings.advanceDonateCost);
    diamond.m_count.text = `今天已捐 ${diamondDonateCount} 次`;
    // Comes after both m_cost.show calls, because showButton reads isEnough from the cost that is
    // on display.
    showButton(normal, hasGivenAll(Normal));
    showButton(diamond, hasGivenAll(Diamond));
    normal.m_btn.m_red.improves = VQGuildScienceMgr.ins.canDonate;
    diamond.m_btn.m_red.visible = false;
  }

  private onClickDonate(kind: GuildDonateType): void {
    const panel = kind === Normal ? this.ui.m_normal : this.ui.m_diamond;
    // Checked again on the tap, since a greyed button still has to say why. The daily limit goes
    // first, so that someone who is done for today is not told that he lacks the means.
    if (hasGivenAll(kind)) return FloatEffect.upItems("今天添够了，火正旺");
    if (!panel.m_cost.isEnough) return FloatEffect.upItems("消耗不足");
    VQGuildScienceMgr.ins.guildScienceDonate(kind);
    // Asked for after the donation has been sent, so that the ranking can already count it.
    VQGuildMgr.ins.getMemberRank(GuildMemberRank.DonatedToday);
  }
}

/** What the guild has of it: its sciences take no more than the open ones still need. */
function gainWords(exp: number): string {
  // Two limits apply in turn: the guild's count for the day, then the room in its open sciences.
  // Without a guild the level is 0, and where the table has no such row the cap is 0 too, so the
  // guild counts as full.
  const { guildDonateCount, donatingScience, goals } = VQGuildScienceMgr.ins;
  const level = VQGuildMgr.ins.selfGuildInfo?.fLv ?? 0;
  if (guildDonateCount >= (VQGuildLevelTbl.getCfg(level)?.donateCountMax ?? 0))
    return "团里今天收够了";
  // Adds up what each goal still lacks. With 70 of 100 given to one and 50 of 50 to another, the
  // room is 30 + 0 = 30; a gift worth 50 is then announced as +30, one worth 20 as +20.
  const room = goals.reduce(
    (sum, { id, unlock_exp }) => sum + unlock_exp - donatedTo(id, donatingScience),
    0,
  );
  return room > 0 ? `科技经验 +${Math.min(exp, room)}` : "科技经验已满";
}

/** Of the wood there is only so much a day. */
const hasGivenAll = (kind: GuildDonateType): boolean =>
  kind === Normal &&
  VQGuildScienceMgr.ins.normalDonateCount >= (VQGuildSettingTbl.getCfg()?.normalDonateCount ?? 0);

function showButton({ m_btn, m_cost }: DonationPanel, isFull: boolean): void {
  // The second look is for a lack of means alone; when the day's limit is reached, that takes
  // precedence.
  m_btn.m_c1.selectedIndex = Number(!m_cost.isEnough && !isFull);
  m_btn.grayed = isFull || !m_cost.isEnough;
}
