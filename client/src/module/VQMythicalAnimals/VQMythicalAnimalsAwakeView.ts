/*
 * Shows the beast's skills with their energy and level, and asks the server to awaken them once or
 * up to ten times. A press checks the purse and sends the request; what chance has chosen is
 * learned only by comparing the fresh data with what was drawn last. That memory lives in `shown`,
 * which each redraw reads first and then overwrites.
 */
import { eCmdType } from "../../../message/commands";
import { offer } from "../../manager/FGUI";
import { enter, motions, signURL } from "../../../res/ui/VQCommon";
import { UI_VQMythicalAnimalsAwakeView } from "../../../res/ui/VQMythicalAnimals";
import { DataCenter, DC, GSMIns } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import {
  VQMythicalAnimalsAwakeAdvencedTbl,
  VQMythicalAnimalsAwakeTbl,
  VQMythicalAnimalsSettingTbl as Settings,
  VQPropTbl,
} from "../../tbl";
import { FloatEffect } from "../floatText/FloatEffect";
import { showWay } from "../kit/showWay";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { cheer, onLink, showPedestal } from "./beastLook";
import { awakenedSkill } from "./rules/abilities";
import { awakeningsLeft } from "./rules/awakeningsLeft";
import { ShrineView } from "./ShrineView";
import { VQMythicalAnimalsUtils } from "./VQMythicalAnimalsUtils";

const MANY = 10;
/** Of a skill that stands there already. */
const STIR = { ...motions.reward, from: { scale: 1.1 } };

/** Incense wakes one of the beast's skills a little further, by chance. */
export class VQMythicalAnimalsAwakeView extends ShrineView<UI_VQMythicalAnimalsAwakeView> {
  static override ui = UI_VQMythicalAnimalsAwakeView;

  protected override readonly follows = [EventName.VQ_DOGZDATA_UPDATE];

  /** As last drawn, by skill: the one that chance has chosen stirs. */
  private readonly shown = new Map<number, [energy: number, level: number]>();

  protected override redraw(): void {
    const { ui } = this;
    const rows = VQMythicalAnimalsAwakeTbl.getAllCfg();
    const sum = DataCenter.getDogzAwakeAllLevel();
    // Both searches rely on the ranks standing in rising order of level. With ranks at 5 and 10
    // and a sum of 7, the first is held and the second comes next.
    const ranks = VQMythicalAnimalsAwakeAdvencedTbl.getAllCfg();
    const [rank, nextRank] = [
      ranks.findLast(({ level }) => level <= sum),
      ranks.find(({ level }) => level > sum),
    ];
    showPedestal(ui);
    // The table has a row for each level of a skill, so the rows of level 1 give one cell per
    // skill.
    ui.m_list.setData(
      rows.filter(({ level }) => level === 1),
      (first, cell) => {
        const { skillid, name, icon } = first;
        const [energy, level] = DC.dogzData.awake[skillid] ?? [0, 0];
        const rowOf = (wanted: number) =>
          rows.find((row) => row.skillid === skillid && row.level === wanted);
        // No row above the present level means the skill is full, and the bar then gets no goal.
        const next = rowOf(level + 1);
        cell.m_title.text = name;
        cell.m_level.text = next ? `${level}级` : "满级";
        cell.m_icon.set({ icon: signURL(icon), grayed: level === 0 });
        showWay(cell.m_bar, energy, next?.exp, "");
        // A skill not yet awake has no row of its own level, so its first row is shown instead.
        cell.setClick(() => onLink(awakenedSkill(rowOf(level) ?? first)));
        // At the first drawing there is nothing to compare with, so the present values stand in
        // and no cell stirs.
        const [energyBefore, levelBefore] = this.shown.get(skillid) ?? [energy, level];
        if (energy !== energyBefore || level !== levelBefore) enter([cell], STIR);
        if (level > levelBefore) FloatEffect.upItems(`${name}醒到${level}级`);
        // Must come after the comparison, or no change would ever be seen.
        this.shown.set(skillid, [energy, level]);
      },
    );
    ui.m_sum.text = `觉醒${sum}级${rank ? ` · ${rank.name}` : ""}`;
    ui.m_saying.text = rank?.desc ?? "点一炷唤灵香，随机唤醒一项本领";
    ui.m_next.text = nextRank
      ? `${nextRank.level}级：${VQPropTbl.getDesc(nextRank.attribute)}`
      : VQPropTbl.getDesc(rank?.attribute ?? []);
    // Each row is one level to gain, so the number of rows is the highest sum, and at that point
    // there is nothing left to pay for.
    ui.m_cost.visible = sum < rows.length;
    ui.m_cost.show(Settings.awake_item);
  }

  override onAwake(): void {
    super.onAwake();
    const { ui } = this;
    // A function and not a value, so that the count is taken from the data of the moment it is
    // asked.
    const whyNot = () => (awakeningsLeft(DC.dogzData) > 0 ? "" : "已全部觉醒");
    offer(this, ui.m_btn_one, whyNot, () => this.awaken(1));
    // With four awakenings left, this asks and pays for four.
    offer(this, ui.m_btn_ten, whyNot, () =>
      this.awaken(Math.min(MANY, awakeningsLeft(DC.dogzData))),
    );
    VQReddotManager.ins.bindReddot(ui.m_btn_one.m_red, VQReddotConst.mythicalAnimalsAwake);
  }

  override onEnable(): void {
    GSMIns.onGranted(eCmdType.dogzAwake, this, () => cheer(this.ui));
    this.redraw();
  }

  /**
   * The purse must cover the whole batch; if it falls short, nothing is sent, not even a smaller
   * number.
   */
  private awaken(times: number): void {
    if (!VQMythicalAnimalsUtils.canPay(Settings.awake_item, times)) FloatEffect.upItems("道具不足");
    else DataCenter.reqMythicalAnimalsAwake(times);
  }
}
