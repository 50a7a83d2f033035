/*
 * Draws the days of the check-in cycle and turns taps into claims or make-ups. redraw fills
 * signArr from the current group, and both kinds of tap look up their row there, so it has to run
 * first. A make-up goes from onSupplement through the question, if it costs something, to
 * onSupplementSure, which checks the stock and sends it.
 */
import { type DayCell, UI_VQDailyCheckinView } from "../../../res/ui/VQDaily";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { VQDailyCheckinSetTbl, type VQDailyCheckinTbl } from "../../tbl";
import { SECONDS_PER_DAY } from "../../utils/calendar";
import { DateUtil } from "../../utils/DateUitl";
import { FloatEffect } from "../floatText/FloatEffect";
import { ItemMgr } from "../item/ItemMgr";
import { askToConfirm } from "../Tips/askToConfirm";
import { CYCLE_DAYS, missedDays, openDays, rowsOf } from "./rules";
import { VQCheckinMgr } from "./VQCheckinMgr";

/** Nobody is asked whether he would spend nothing. */
const isFree = (repairNum: number): boolean =>
  VQDailyCheckinSetTbl.getCfg(repairNum)?.cost.at(0)?.[1] === 0;

/** The seven days of the running cycle. */
export class VQDailyCheckinView extends FUIBase<UI_VQDailyCheckinView> {
  static override ui = UI_VQDailyCheckinView;
  protected override readonly follows = [EventName.VQ_CHECKIN_DATA_CHANGED];

  override closesOnMask = true;
  signArr: VQDailyCheckinTbl[] = [];

  override onAwake(): void {
    this.ui.m_btn_back.onClick(this, this.onClosePanel);
    this.ui.m_btn_get.onClick(this, this.onSign);
    this.ui.m_btn_repair.onClick(this, this.onSupplement);
  }

  override onEnable(): void {
    this.redraw();
  }

  /** It names the first day that is missed; the server makes up all of them. */
  onSupplement(): void {
    const { dailyData } = DC.selfVo;
    const day = openDays(dailyData).at(0);
    // The group is compared too: if a new cycle has begun since the last redraw, the old rows
    // match nothing and no request goes out.
    const row = this.signArr.find((one) => one.day === day && one.group === dailyData.group);
    if (row) this.showSupplementTip(row.id, dailyData.getRepairNum() + 1);
  }

  showSupplementTip(id: number, repairNum: number): void {
    if (isFree(repairNum)) return this.onSupplementSure(id, repairNum);
    const [key, count] = VQDailyCheckinSetTbl.getCfg(repairNum)?.cost.at(0) ?? ["GOLD", 0];
    askToConfirm("是否确认消耗玉币进行补签", () => this.onSupplementSure(id, repairNum), {
      next: `漏掉的天数一次补齐，花${count}${ItemMgr.getItemName(key)}`,
    });
  }

  onSupplementSure(id: number, repairNum: number): void {
    const setting = VQDailyCheckinSetTbl.getCfg(repairNum);
    if (!setting) return;
    const price = setting.cost.at(0);
    // The stock is checked here, after the answer to the question, since it may have changed
    // meanwhile. A free make-up has a price of 0 and passes.
    if (price && DC.getItemCostNum(price[0]) < price[1]) FloatEffect.upItems("消耗不足");
    else VQCheckinMgr.ins.DailySignMsgC2S(id, repairNum);
  }

  private onSign(): void {
    const { today, isDue } = VQCheckinMgr.ins;
    const row = this.signArr.find(({ day }) => day === today);
    if (!isDue) FloatEffect.upItems("今天签过了，明天再来");
    else if (row) VQCheckinMgr.ins.DailySignMsgC2S(row.id);
  }

  protected override redraw(): void {
    const { ui } = this;
    const { dailyData } = DC.selfVo;
    const { today, isDue, isMakeUpFree } = VQCheckinMgr.ins;
    this.signArr = rowsOf(dailyData.group);
    const cells = [ui.m_day1, ui.m_day2, ui.m_day3, ui.m_day4, ui.m_day5, ui.m_day6, ui.m_day7];
    for (const row of this.signArr) this.renderDay(row, cells[row.day - 1]);
    ui.m_count.setVars({ count: dailyData.rdArr.length });
    ui.m_btn_get.title = isDue ? "签到" : "已签到";
    ui.m_btn_get.grayed = !isDue;
    ui.m_btn_get.m_red.visible = isDue;
    const price = VQDailyCheckinSetTbl.getCfg(dailyData.getRepairNum() + 1)?.cost.at(0);
    // The pair itself is tested, not its amount, so a free make-up keeps its button; the next line
    // then shows no price on it.
    ui.m_btn_repair.visible = !!price && missedDays(dailyData, today).length > 0;
    ui.m_btn_repair.show(price?.[1] ? price : null);
    ui.m_btn_repair.m_red.visible = isMakeUpFree;
    const dayBegan = DateUtil.getZeroToday(undefined, DateUtil.resetHour);
    // Today counts as a full day: with seven days in a cycle, day 3 ends it 7 - 3 + 1 = 5 days
    // after this day's start at the reset hour.
    ui.m_time.until(dayBegan + (CYCLE_DAYS - today + 1) * SECONDS_PER_DAY);
  }

  private renderDay({ day, bonus }: VQDailyCheckinTbl, cell: DayCell): void {
    const { today } = VQCheckinMgr.ins;
    const claimed = DC.selfVo.dailyData.rdArr.includes(day);
    // Claimed comes first, so a signed today is not due. On day 4 with only day 1 signed, 1 is
    // claimed, 2 and 3 are missed, 4 is due and 5 is ahead.
    const page = claimed ? "claimed" : day === today ? "due" : day < today ? "missed" : "ahead";
    // Read before the page is overwritten, so that the animation plays only when an open cell
    // turns claimed, not at each redraw.
    const wasOpen = ["due", "missed"].includes(cell.m_state.selectedPage);
    cell.m_state.selectedPage = page;
    cell.m_day.text = `第${day}天`;
    cell.m_rewards.show(bonus, { claimed, tips: page !== "due" });
    if (claimed && wasOpen) cell.m_t0.play();
    cell.setClick(() => {
      // Whichever missed cell is tapped, onSupplement picks the day to name.
      if (page === "due") this.onSign();
      else if (page === "missed") this.onSupplement();
    });
  }
}
