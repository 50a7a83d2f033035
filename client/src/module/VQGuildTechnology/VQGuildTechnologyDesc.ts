/*
 * Shows one line of the guild's science and lets the player unlock, recommend, learn, speed up or
 * donate. Each redraw first settles which level is meant, then reads the stage from it, and fills
 * the part of the window that belongs to that stage. The buttons act on the level settled by the
 * last redraw, and their requests go through VQGuildScienceMgr, whose events are among those
 * followed here. While something is being learned, a timer renews the bar each second.
 */
import { timer } from "../../../../engine";
import { GuildScienceUnLockType } from "../../../message/enums";
import { type Condition, UI_VQGuildTechnologyDesc } from "../../../res/ui/VQGuildTechnology";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, FUIBase, offer, UINameConst } from "../../manager/FGUI";
import { type ItemPair, VQGuildScienceTbl, VQGuildSettingTbl } from "../../tbl";
import { MsgLock } from "../../tools/MsgLock";
import { DateUtil } from "../../utils/DateUitl";
import { ServerTime } from "../../utils/ServerTime";
import { StringUtils } from "../../utils/StringUtils";
import { FloatEffect } from "../floatText/FloatEffect";
import { ItemMgr } from "../item/ItemMgr";
import { closeWithoutGuild } from "../VQGuild/view/closeWithoutGuild";
import { VQGuildMgr } from "../VQGuild/VQGuildMgr";
import { effectText } from "./effectText";
import {
  conditionsOf,
  donatedTo,
  levelOf,
  levelsIn,
  lineOf,
  lockedIdOf,
  type UnlockCondition,
  whyTooLittle,
} from "./rules";
import { scienceIcon } from "./scienceIcon";
import { VQGuildScienceMgr } from "./VQGuildScienceMgr";
import { whyNoScienceHelp } from "./whyNoScienceHelp";

/** What belongs to the guild has its picture in the kit. */
const GUILD_GOODS = ["TECHEXP", "GDFUND", "GDEXP"];

/**
 * Used both as the refusal to unlock and as the refusal to recommend.
 */
const CONDITION_UNMET = "研究条件还没满足";

/**
 * The numbers are page indexes of the controller m_c1, so the order must match the kit.
 */
enum Stage {
  Research,
  Learn,
  Learning,
  Done,
}

const STAGE_NAMES: Record<Stage, string> = {
  [Stage.Research]: "团里还没研究出来",
  [Stage.Learn]: "研究好了，可以学",
  [Stage.Learning]: "正在学",
  [Stage.Done]: "学会了",
};

/** One line of the guild's science, at the level that comes next. */
export class VQGuildTechnologyDesc extends FUIBase<UI_VQGuildTechnologyDesc> {
  static override ui = UI_VQGuildTechnologyDesc;
  protected override readonly follows = [
    EventName.VQ_GUILD_SCIENCE_ONE_DATA_REFRESH,
    EventName.VQ_GUILD_SCIENCE_ALL_DATA_REFRESH,
    EventName.VQ_GUILD_SCIENCE_DONATE_DATA_REFRESH,
    EventName.VQ_GUILD_INFO_CHANGE,
    EventName.VQ_GUILD_MEMBER_REFRESH, // his position may be another
  ];

  /**
   * Any level of the line on show; _realId is the level that the buttons act on, and 0 when
   * nothing is left to learn.
   */
  _id = 0;
  _realId = 0;
  _cfg: VQGuildScienceTbl | undefined = undefined;
  _settingCfg = VQGuildSettingTbl.getCfg();

  /**
   * One lock is shared by unlocking, learning, asking for help and donating, so a second tap on
   * any of these is dropped while it is held.
   */
  private readonly lock = MsgLock.getOne();
  private conditions: UnlockCondition[] = [];

  override onAwake(): void {
    const { ui } = this;
    ui.m_list_condition.itemRenderer = (at, cell) => this.renderCondition(at, cell);
    ui.m_btn_recommend.onClick(this, this.onRecommend);
    ui.m_btn_active.onClick(this, this.onActive);
    ui.m_btn_study.onClick(this, this.onStudy);
    // The reason is asked through a function, because _realId is still 0 while the window wakes
    // and changes with later redraws.
    offer(this, ui.m_btn_help, () => whyNoScienceHelp(this._realId), this.onHelp);
    ui.m_btn_normal.onClick(this, this.onNormalDonate);
    ui.m_btn_diamond.onClick(this, this.onDiamondDonate);
  }

  override onEnable(id: number): void {
    closeWithoutGuild(this);
    this._id = id;
    const { donateReward = [], TechExpIcon = "", donateTechExp = 0 } = this._settingCfg ?? {};
    // The science points stand apart in the settings; added as one more pair, they go through the
    // same renderer as the items.
    const gains: ItemPair[] = [...donateReward, [TechExpIcon, donateTechExp]];
    this.ui.m_list_donate.setData(gains, ([key, count], cell) => {
      cell.m_icon.icon = GUILD_GOODS.includes(`${key}`)
        ? `ui://VQCommon/${key}`
        : ItemMgr.getItemIcon(key);
      cell.m_title.text = `x${count}`;
    });
    this.redraw();
  }

  override onDestroy(): void {
    this.lock.clear();
    this._id = this._realId = 0;
    this._cfg = this._settingCfg = undefined;
  }

  protected override redraw(): void {
    const { ui, _id } = this;
    const { ins } = VQGuildScienceMgr;
    const { activeScienceIds: unlocked, selfScienceIds: learned } = ins;
    // What he learns he may have begun in another guild, where more was unlocked.
    const learning = lineOf(_id).find((id) => ins.getLearning(id));
    // For what a leader can unlock the whole guild waits: that comes ahead of his own learning.
    this._realId = ins.mayUnlock(_id)
      ? lockedIdOf(_id, unlocked)
      : (learning ?? ins.getRealId(_id));
    // Of a line that is learned whole, the last level is shown.
    const shown = this._realId || (lineOf(_id).at(-1) ?? _id);
    // For a line learned whole _realId stays 0 though a row is shown, and by that 0 the stage
    // becomes Done.
    const cfg = (this._cfg = VQGuildScienceTbl.getCfg(shown));
    if (!cfg) return;
    const stage = this.stage;
    ui.m_c1.selectedIndex = stage;
    ui.m_icon.icon = scienceIcon(shown);
    ui.m_name.text = cfg.name;
    ui.m_stars.value = levelsIn(_id, learned);
    ui.m_lab_now.text = `第${levelOf(shown)}级  ${STAGE_NAMES[stage]}`;
    ui.m_lab_des.text = effectText(cfg);
    // Each redraw stops the old clock first. Otherwise it would run on after the learning has
    // ended, and refreshTime would report an error each second.
    timer.clear(this, this.refreshTime);
    if (stage === Stage.Research) this.showResearch(cfg, unlocked);
    if (stage === Stage.Learn) {
      ui.m_cost.show(cfg.learn_cost);
      ui.m_lab_duration.text = `学会要 ${DateUtil.getHMS_countdown(cfg.learn_time)}`;
    }
    if (stage !== Stage.Learning) return;
    timer.loop(1000, this, this.refreshTime);
    // Called at once, so that the bar doesn't wait a second for the first tick.
    this.refreshTime();
  }

  private get stage(): Stage {
    const { ins } = VQGuildScienceMgr;
    if (this._realId === 0) return Stage.Done;
    // Asked before the unlocked list: a level being learned is usually unlocked as well and would
    // pass for Learn.
    if (ins.getLearning(this._realId)) return Stage.Learning;
    return ins.activeScienceIds.includes(`${this._realId}`) ? Stage.Learn : Stage.Research;
  }

  private showResearch(cfg: VQGuildScienceTbl, unlocked: readonly string[]): void {
    const { ui } = this;
    const guild = VQGuildMgr.ins.selfGuildInfo;
    // Must be set before numItems, as renderCondition reads this array by index, and before the
    // buttons are greyed, as isUnmet reads it too.
    this.conditions = conditionsOf(cfg, guild?.fLv ?? 0, unlocked);
    ui.m_list_condition.numItems = this.conditions.length;
    ui.m_bar_donate.max = cfg.unlock_exp;
    ui.m_bar_donate.value = donatedTo(cfg.id, VQGuildScienceMgr.ins.donatingScience);
    // Both amounts are shortened for display only; researchRefusal compares the raw numbers.
    const [price, fund] = [cfg.unlock_cost[0][1], guild?.GDFUND ?? 0].map((amount) =>
      StringUtils.convertNum(amount),
    );
    ui.m_lab_fund.text = `研究要团资金 ${price}，现有 ${fund}`;
    const [goal] = VQGuildScienceMgr.ins.goals;
    // Shown just when the next donation would go to another science than this one. Rows are
    // compared as objects, so both must come from the same table.
    ui.m_lab_goal.visible = goal !== undefined && goal !== cfg;
    ui.m_lab_goal.setVars({ name: goal?.name ?? "", level: levelOf(goal?.id ?? 0) });
    // Grey is only the look: onActive asks for the refusal again and shows its text.
    ui.m_btn_active.grayed = this.researchRefusal(cfg) !== "";
    ui.m_btn_recommend.visible = VQGuildMgr.isPresident();
    ui.m_btn_recommend.title = this.isRecommended ? "已推荐" : "推荐";
    ui.m_btn_recommend.grayed = this.isUnmet;
    ui.m_btn_normal.grayed = this.hasGivenAll;
  }

  private get isUnmet(): boolean {
    return this.conditions.some(({ isMet }) => !isMet);
  }

  private get isRecommended(): boolean {
    const { donatingScience } = VQGuildScienceMgr.ins;
    return donatingScience.some(({ id, recommend }) => id === this._realId && recommend);
  }

  /** Of what a day takes beside jade. */
  private get hasGivenAll(): boolean {
    const { normalDonateCount = 0 } = this._settingCfg ?? {};
    // Without settings the limit is 0, so the day's donations count as used up.
    return VQGuildScienceMgr.ins.normalDonateCount >= normalDonateCount;
  }

  /** What the guild lacks to unlock it; the empty text if nothing. */
  private researchRefusal({ id, unlock_cost }: VQGuildScienceTbl): string {
    // The order decides which reason is shown when several hold: rank, conditions, donations, then
    // the fund.
    if (!VQGuildMgr.isPresident()) return "团长才能研究";
    if (this.isUnmet) return CONDITION_UNMET;
    const reason = whyTooLittle(id, VQGuildScienceMgr.ins.donatingScience);
    if (reason) return reason;
    const fund = VQGuildMgr.ins.selfGuildInfo?.GDFUND ?? 0;
    return fund < unlock_cost[0][1] ? "团资金不足" : "";
  }

  private renderCondition(at: number, cell: Condition): void {
    // For a level condition data is the guild level asked for, and 5 with an extraParam of 3 reads
    // "3/5". Otherwise data is the id of a science, from which icon, name and level are taken.
    const { type, data, extraParam, isMet } = this.conditions[at];
    const isLevel = type === GuildScienceUnLockType.Lv;
    cell.m_c1.selectedIndex = Number(isMet);
    cell.m_icon.icon = isLevel ? "dynamic/sign/guild.png" : scienceIcon(data);
    cell.m_title.text = isLevel
      ? `探宝团${data}级`
      : `${VQGuildScienceTbl.getCfg(data)?.name ?? ""} 等级${levelOf(data)}`;
    cell.m_value.text = isLevel ? `${extraParam}/${data}` : "";
    cell.m_btn_go.setClick(() => {
      // A science that is missing opens in this same window; for the guild's level the window
      // closes and the guild's main view is called.
      if (!isLevel) return void this.showOther(data);
      this.close();
      E.ins.event(EventName.VQ_OPEN_OR_CLOSE_GUILD_NEW_MAIN_VIEW, [true, 0]);
    });
  }

  private showOther(id: number): void {
    // The id is replaced for good, so later redraws stay with the science he went to.
    this._id = id;
    this.redraw();
  }

  private refreshTime(): void {
    const { ui, _cfg } = this;
    // Looked up at each tick, because an answer about help puts a new entry with another end in
    // place of the old one.
    const learning = VQGuildScienceMgr.ins.getLearning(this._realId);
    if (!learning || !_cfg) return console.error(`science ${this._realId} is not being learned`);
    // Held at 0 when the end has passed. With a learn_time of 3600 and 900 left, the bar stands at
    // 2700 of 3600.
    const left = Math.max(learning.time - ServerTime.serverTime, 0);
    ui.m_bar.max = _cfg.learn_time;
    ui.m_bar.value = _cfg.learn_time - left;
    ui.m_lab_time.text = DateUtil.getHMS_countdown(left);
    // Only the clock stops here. The stage changes when the manager hears that the learning is
    // over and moves the id to the learned ones.
    if (left === 0) timer.clear(this, this.refreshTime);
  }

  private onRecommend(): void {
    // Asked ahead of the conditions, so a science already recommended gets its own answer.
    if (this.isRecommended) return FloatEffect.upItems("此科技已经是推荐科技了");
    if (this.isUnmet) return FloatEffect.upItems(CONDITION_UNMET);
    VQGuildScienceMgr.ins.guildScienceRecommend(this._realId);
  }

  private onActive(): void {
    if (this.lock.isLock || !this._cfg) return;
    // Worked out again at the tap, as donations or the fund may have changed since the button was
    // drawn.
    const refusal = this.researchRefusal(this._cfg);
    if (refusal) return FloatEffect.upItems(refusal);
    VQGuildScienceMgr.ins.guildScienceActive(this._realId);
    this.lock.addLock();
  }

  private onStudy(): void {
    // The cost is checked before the lock is set, so a tap that he can't pay for doesn't block the
    // next one.
    if (this.lock.isLock || !DC.chkItemCostEnough(this._cfg?.learn_cost, true)) return;
    VQGuildScienceMgr.ins.guildScienceStudy(this._realId);
    this.lock.addLock();
  }

  private onHelp(): void {
    if (this.lock.isLock) return;
    VQGuildScienceMgr.ins.guildScienceHelp(this._realId);
    this.lock.addLock();
  }

  private onNormalDonate(): void {
    if (this.lock.isLock) return;
    // The daily limit holds for the normal kind; the jade button goes by the cost alone.
    if (this.hasGivenAll) return FloatEffect.upItems("次数已达到上限");
    this.toDonations(this._settingCfg?.normalDonateCost);
  }

  private onDiamondDonate(): void {
    if (!this.lock.isLock) this.toDonations(this._settingCfg?.advanceDonateCost);
  }

  /** One gives where the guild's chest stands. */
  private toDonations(cost: ItemPair[] | undefined): void {
    // Nothing is donated here: the cost is checked, and then the donation window opens.
    if (!DC.chkItemCostEnough(cost, true)) return;
    this.lock.addLock();
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGuildDonateView, {
      showAni: enumWindowAniType.Scale,
    });
  }
}
