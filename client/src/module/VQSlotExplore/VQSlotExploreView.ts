/*
 * Shows the pot's level with the rate of each grade now and at the next level, and lets the player
 * start an upgrade, hasten it, ask for help with it and claim the big reward. redraw lays out the
 * whole view from the manager's pot record, while refreshUpgrade and refreshOtherReward redo just
 * the parts that stock or fights touch. A level not yet presented plays a chain of timed
 * animations, and the award button stays hidden until that chain ends. Taps never change the
 * record here; they go to the manager as requests.
 */
import { timer } from "../../../../engine";
import { FunctionOpenType } from "../../../message/enums";
import { type ExtraItem, UI_VQSlotExploreView } from "../../../res/ui/VQSlotExplore";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, FUIBase, UINameConst } from "../../manager/FGUI";
import { ResManager } from "../../manager/ResManager";
import { SoundUtils } from "../../manager/SoundUtils";
import { VQExploreEventExtraTbl, VQTreasurepotTbl } from "../../tbl";
import { ServerTime } from "../../utils/ServerTime";
import { FloatEffect } from "../floatText/FloatEffect";
import { ItemMgr } from "../item/ItemMgr";
import { JumpView } from "../jump/JumpView";
import { VQFunctionOpenMgr } from "../VQFunctionOpen/VQFunctionOpenMgr";
import { VQGuildMgr } from "../VQGuild/VQGuildMgr";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { gradeName } from "../item/gradeName";
import { gradeColour, percentOf, WHOLE } from "./qualityWords";
import { isSmallestSpeedUp, speedStep, UpEnd } from "./rules";
import { VQSlotExploreMgr } from "./VQSlotExploreMgr";
import { StringUtils } from "../../utils/StringUtils";
import { askToConfirm } from "../Tips/askToConfirm";
import { showTutorial } from "../Tips/showRules";

/** `VQGameplayTutorial.type` */
const TUTORIAL = 54;
const RISE_SOUND = 10149;
/** The row of `VQGamePanel`. */
const GUILD = 1232;

/**
 * Delay from one grade's animation to the next, so the fourth grade starts after 240 ms.
 */
const RATE_GAP_MS = 80;
const REWARD_GAP_MS = 200;
/** Keeps the burst's bar short of full until the burst comes. */
const SHORT_OF_FULL = 0.1;

/** The pot, the qualities that it yields, and its upgrade. */
export class VQSlotExploreView extends FUIBase<UI_VQSlotExploreView> {
  static override ui = UI_VQSlotExploreView;
  protected override readonly follows = [EventName.VQ_TREASUREPOT_CHANGED];

  private readonly mgr = VQSlotExploreMgr.ins;
  /**
   * The level whose rise this view has already played. It keeps a redraw from playing it again
   * while the record's sE still lags behind.
   */
  private presentedLevel = 0;

  /**
   * Falls back to the first row when curId has none, so callers need no check for a missing row.
   */
  private get row(): VQTreasurepotTbl {
    return VQTreasurepotTbl.getCfg(this.mgr.pot.curId) ?? VQTreasurepotTbl.rows[0];
  }

  /**
   * The red mark is hidden by alpha because refreshUpgrade sets its visible flag; the two
   * conditions then cannot overwrite each other.
   */
  setOpenState(_id: number, open: boolean): void {
    this.ui.m_btn_help.visible = open;
    this.ui.m_btn_help_red.alpha = Number(open);
  }

  /** How many speed-ups would be used, and how many would end the upgrade. */
  getCanUseSpeedCount(): [usable: number, needed: number] {
    const { speedId, pot } = this.mgr;
    const step = speedStep(speedId);
    // A step of 0 means that the item is no speed-up, and the division below would give no usable
    // count.
    if (!step) {
      console.error(`the speed-up ${speedId} has no item row`);
      return [0, 0];
    }
    // Rounded up, since a started step still needs a whole item: 10 hours left at 8 hours each
    // need 2.
    const needed = Math.ceil((pot.eT - ServerTime.serverTime) / step);
    return [Math.min(DC.getItemCostNum(speedId), needed), needed];
  }

  override onAwake(): void {
    const { ui } = this;
    ui.m_btn_up.onClick(this, this.clickUp);
    ui.m_btn_rules.onClick(this, () => showTutorial(TUTORIAL));
    ui.m_btn_speed.onClick(this, this.onClickSpeedEvent);
    ui.m_btn_help.onClick(this, this.clickHelp);
    ui.m_btn_award.onClick(this, this.clickAward);
    ui.m_btn_rate.onClick(this, () =>
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQSlotExploreRateView, {
        showAni: enumWindowAniType.Scale,
      }),
    );
    // Has to be in place before redraw sets numItems, which is what asks for the cells.
    ui.m_list_show.itemRenderer = (index, cell) => this.itemShowRender(index, cell);
    VQFunctionOpenMgr.ins.registerFunctionOpenNode(this, FunctionOpenType.Guild);
    VQReddotManager.ins.bindReddot(ui.m_btn_award.m_red, VQReddotConst.slotExploreAward);
    VQReddotManager.ins.bindReddot(ui.m_btn_rate.m_red, VQReddotConst.slotExploreQuality);
    VQReddotManager.ins.bindReddot(ui.m_btn_up.m_red, VQReddotConst.slotExploreUp);
  }

  override onEnable(): void {
    E.ins.on(EventName.STOCK_CHANGED, this, this.refreshUpgrade);
    // Fights and bursts come with the record, the bursts after the fights.
    E.ins.on(EventName.ExporeChapterDataMsg, this, this.refreshOtherReward);
    E.ins.on(EventName.ON_EVERY_DAY, this, this.refreshOtherReward);
    this.redraw();
  }

  override onDestroy(): void {
    // Pairs with the registration in onAwake, so both must name the same function type.
    VQFunctionOpenMgr.ins.unRegisterFunctionOpenNode(this, FunctionOpenType.Guild);
  }

  protected override redraw(): void {
    const { ui, row } = this;
    const { sE, curId, bigId } = this.mgr.pot;
    const next = VQTreasurepotTbl.getCfg(row.pot_lv + 1);
    ui.m_level.title = `${row.pot_lv}级`;
    ui.m_list.setData(row.quality_rate, (rate, cell, at) => {
      cell.m_title.set({ text: gradeName(at + 1), color: gradeColour(at + 1) });
      cell.m_bar.set({ max: WHOLE, value: rate });
      const now = percentOf(rate);
      // At the top level there is no next row; the present rate stands in, the two texts match and
      // no arrow is shown.
      const then = percentOf(next?.quality_rate[at] ?? rate);
      cell.m_now.text = now;
      cell.m_next.text = then === now ? "" : `> ${then}`;
    });
    ui.m_list_show.numItems = row.extra_reward_show.length;
    this.refreshUpgrade();
    this.refreshOtherReward();
    // With curId 3, sE 2 and nothing presented, 2 < 3 plays the rise. Afterwards presentedLevel is
    // 3 and the same record draws quietly.
    const isNewLevel = Math.max(sE, this.presentedLevel) < curId;
    // Hidden during the rise even if a reward is due; playReward brings it back at the end.
    ui.m_btn_award.visible = !isNewLevel && bigId < row.pot_lv;
    if (isNewLevel) this.playUpFinish();
  }

  private refreshUpgrade(): void {
    const { ui, mgr } = this;
    const { eT, uHid } = mgr.pot;
    const need = this.row.need.at(0);
    // A running upgrade comes first, whatever the row needs; a row without needs is the top level.
    ui.m_state.selectedPage = eT > 0 ? "upgrading" : need ? "idle" : "top";
    ui.m_btn_up.grayed = eT > 0;
    ui.m_btn_help_red.visible = uHid === "" && VQGuildMgr.ins.inGuild;
    // The level does not rise here when the time is over: the manager is told, and the view
    // follows the changed record.
    ui.m_time.until(eT, { onEnd: () => mgr.refreshUp() });
    ui.m_speedIcon.icon = ItemMgr.getItemIcon(mgr.speedId);
    ui.m_speedCount.text = `×${StringUtils.convertNum(DC.getItemCostNum(mgr.speedId))}`;
    ui.m_btn_speed.grayed = DC.getItemCostNum(mgr.speedId) === 0;
    // The top level has no material, so there is no pair to read below.
    if (!need) return;
    ui.m_material.icon = ItemMgr.getItemIcon(need[0]);
    ui.m_progress.set({ max: need[1], value: DC.getItemCostNum(need[0]) });
  }

  private refreshOtherReward(): void {
    const { m_txt_pro, m_pro } = this.ui;
    const { extra } = this.mgr.pot;
    const next = VQExploreEventExtraTbl.getCfg(extra + 1);
    const last = VQExploreEventExtraTbl.getCfg(extra)?.explore_val ?? 0;
    m_pro.visible = !!next;
    m_txt_pro.text = next ? "击杀怪物累计聚宝盆大爆进度" : "今日大爆次数已达上限";
    // Counts from the threshold of the last burst: if that was 10, then 10 fights show 0 and 15
    // show 5. With a next threshold of 10 and none before, the bar's maximum is 10.1, so 10 fights
    // leave it just short.
    const value = DC.selfVo.vq_exploreChapterData.battleTimes - last;
    if (next) m_pro.set({ max: next.explore_val - last + SHORT_OF_FULL, value });
  }

  private itemShowRender(index: number, cell: ExtraItem): void {
    const { extra_reward_show, extra_reward_unlock, pot_lv } = this.row;
    const level = extra_reward_unlock[index];
    cell.m_item.setData(...extra_reward_show[index]);
    const isLocked = level > pot_lv;
    cell.m_c1.selectedIndex = Number(isLocked);
    cell.m_item.m_state.selectedPage = isLocked ? "locked" : "normal";
    cell.title = isLocked ? `${level}级解锁` : "已解锁";
    // Cells are rendered again at each redraw; one that already has its effect keeps it.
    if (!cell.m_eff.url)
      ResManager.getResAndPlayGloader(cell.m_eff, "VQEffectLingxing", "lingxing");
  }

  private playUpFinish(): void {
    const { row, mgr } = this;
    // Set before tips(), so that a redraw which that call may bring about does not start the rise
    // a second time.
    this.presentedLevel = mgr.pot.curId;
    mgr.tips();
    this.ui.m_t0.play();
    SoundUtils.ins.playFor(this.ui, RISE_SOUND);
    row.quality_rate.forEach((_, at) =>
      timer.once(at * RATE_GAP_MS, this, () => this.playTiao(at)),
    );
    E.ins.event(EventName.VQ_TREASUREPOT_ANI_END);
    // Picks the rewards that exactly this level unlocks: unlock levels 1, 3, 3 at level 3 give the
    // indexes 1 and 2.
    this.playReward(
      row.extra_reward_unlock.flatMap((level, at) => (level === mgr.pot.curId ? at : [])),
    );
  }

  /**
   * Plays the first index and calls itself with the rest. For two rewards the cells start at 0 and
   * 200 ms, and at 400 ms the empty list ends the chain and may show the award button.
   */
  private playReward(indexes: number[]): void {
    const { m_list_show, m_btn_award } = this.ui;
    m_btn_award.visible = indexes.length === 0 && this.mgr.pot.bigId < this.row.pot_lv;
    if (indexes.length === 0) return;
    m_list_show.scrollToView(indexes[0], true);
    m_list_show.cellAt(indexes[0])?.m_t0.play();
    timer.once(REWARD_GAP_MS, this, () => this.playReward(indexes.slice(1)));
  }

  private playTiao(idx: number): void {
    this.ui.m_list.scrollToView(idx, true);
    this.ui.m_list.cellAt(idx)?.m_t0.play();
    this.ui.m_list.cellAt(idx)?.m_t1.play();
  }

  private clickUp(): void {
    // The button is only grayed during an upgrade, so a tap still arrives and gets its answer
    // here.
    if (this.mgr.pot.eT > 0) FloatEffect.upItems("升级中");
    else if (this.row.need.some(([key, count]) => DC.getItemCostNum(key) < count))
      FloatEffect.upItems("道具不足");
    else this.mgr.requestUp();
  }

  private onClickSpeedEvent(): void {
    const { mgr } = this;
    const left = mgr.pot.eT - ServerTime.serverTime;
    if (left < mgr.speedProtectTime) return FloatEffect.upItems("加速时间不足");
    const { speedId } = mgr;
    const step = speedStep(speedId);
    const [usable] = this.getCanUseSpeedCount();
    // Also covers an item without a step, before left is divided by it.
    if (usable === 0) return;
    // The last one may run over. Of a large kind it waits: the next tap asks about smaller ones.
    const whole = Math.max(1, Math.floor(left / step));
    // With 10 hours left and two items of 8 hours, usable is 2 but whole is 1, so one is offered
    // and 2 hours remain.
    const count = isSmallestSpeedUp(speedId) ? usable : Math.min(usable, whole);
    // An item that runs over saves no more than what is left.
    const saved = ServerTime.getTimeText(Math.min(left, count * step));
    // Time goes on while the question is open, so holds works out the remaining time anew instead
    // of using left.
    askToConfirm(
      `用${count}个${ItemMgr.getItemName(speedId)}，快${saved}？`,
      () => mgr.requestUpEnd(UpEnd.SpeedUp, speedId, count),
      { holds: () => mgr.pot.eT - ServerTime.serverTime >= mgr.speedProtectTime },
    );
  }

  private clickHelp(): void {
    if (VQGuildMgr.ins.inGuild)
      return this.mgr.pot.uHid ? FloatEffect.upItems("已经求助过了") : this.mgr.getHelp();
    JumpView.jump(GUILD);
  }

  private clickAward(): void {
    if (this.mgr.pot.bigId >= this.row.pot_lv) return;
    this.mgr.getBigReward();
    E.ins.event(EventName.VQ_CLICK_TREASUREPOT_REWARD_BTN);
    this.close();
  }
}
