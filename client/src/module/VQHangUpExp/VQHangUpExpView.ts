/*
 * Shows the camp's first line: a bar of gathered experience that moves with the clock, a foldable
 * tree that explains the output, a collect button and a speed-up. onAwake wires the buttons and
 * skeletons, onEnable starts the clock, and redraw refills what depends on tables and counters.
 * Progress is asked from the cave controller under CAMP, while requests carry the line's own id.
 * The callback of a speed-up request plays an animation and then closes the window.
 */
import "../VQMain/view/VQButtonBonus";

import { type Skeleton, timer, TreeNode } from "../../../../engine";
import { eCmdType } from "../../../message/commands";
import { SoundEnum } from "../../../message/enums";
import {
  UI_VQHangUpExpView,
  VQHangUpExpItem1,
  VQHangUpExpItem2,
} from "../../../res/ui/VQHangUpExp";
import { ask } from "../../manager/ask";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { SoundUtils } from "../../manager/SoundUtils";
import { StringUtils } from "../../utils/StringUtils";
import { playSk, showSK } from "../../utils/VQViewUtils";
import { FloatEffect } from "../floatText/FloatEffect";
import { ItemMgr } from "../item/ItemMgr";
import { CAMP_MODULE, personURL, TOO_EARLY } from "../VQHangeUp/HangUpSource";
import { HOUR } from "../VQHangeUp/rules";
import { isGrown } from "../VQHangUpCave/rules";
import { CAMP, VQHangUpCaveCtr } from "../VQHangUpCave/VQHangUpCaveCtr";
import { VQHangUpCaveItemDetailData as Detail } from "../VQHangUpCave/VQHangUpCaveItemDetailData";
import { VQCurrencyBar } from "../VQMain/VQCurrencyBar";
import type { VQButtonBonus } from "../VQMain/view/VQButtonBonus";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";

const SPEED_UP = "dynamic/uieffect/campSite/dz_a_zhangpengjiasu";
const GROWN = "已满级，用不上更多阅历了";

/** The camp in which the companions train, and the experience that they have gathered. */
export class VQHangUpExpView extends FUIBase<UI_VQHangUpExpView> {
  static override ui = UI_VQHangUpExpView;
  protected override readonly follows = [
    EventName.VQ_HANGUP_CAVE_DATA_CHANGE,
    EventName.VQ_HANGUP_REWARD_MSG,
    EventName.VQ_ROLE_GRADE_CHANGED,
  ];

  private readonly ctr = VQHangUpCaveCtr.ins;
  /**
   * Taken once, from the first row of the experience table; the object reads live data, so it need
   * not be replaced.
   */
  readonly line = this.ctr.data.getArrIdle()[0];
  /**
   * Top entries only; their children hang on the nodes themselves. Empty means that the tree has
   * yet to be built.
   */
  treeNodeArr: TreeNode[] = [];
  spine: Skeleton | undefined = undefined;
  monthBtn0!: VQButtonBonus;
  monthBtn1!: VQButtonBonus;

  /**
   * Held at 0 should the count exceed the table's allowance: 3 allowed and 4 used gives 0.
   */
  private get speedUpsLeft(): number {
    return Math.max(0, (this.line.idelExpTbl?.fast ?? 0) - DC.selfVo.opData.campCount);
  }

  onAwardClick(): void {
    if (this.ctr.canIdleRewardTaken(CAMP)) this.ctr.IdleRewardTakenC2GS(this.line.id);
    else FloatEffect.upItems(TOO_EARLY);
  }

  onFastClick(): void {
    // Tested before the count, so a grown player hears that experience is of no use to him,
    // whatever tries are left.
    if (isGrown(DC.selfVo)) return FloatEffect.upItems(GROWN);
    if (this.speedUpsLeft === 0) return FloatEffect.upItems("今日次数已用完");
    if (this.ui.m_btn_fast.check())
      ask(this, eCmdType.campFast, { value: [this.line.id] }, () => this.playSpeed());
  }

  async playSpeed(): Promise<void> {
    this.ui.m_ctr_ani.selectedIndex = 1;
    // Loaded on the first use and kept for later ones.
    this.spine ??= await showSK(SPEED_UP, this.ui.m_spine, { ay: 0.5 });
    SoundUtils.ins.playSoundById(SoundEnum.VQ_Speed_Succ);
    await playSk(0, this.spine);
    // The window may have been destroyed during either await.
    if (!this.destroyed) this.close();
  }

  /**
   * Runs by the timer as well as from redraw, because the gathered share grows with the clock and
   * not with events.
   */
  _refreshTime(): void {
    const { ui, line: data } = this;
    const { maxNum } = data.getIdleSpawnPerHourAndMaxNum();
    const share = this.ctr.getIdleProgress(CAMP);
    ui.m_comp_progress.m_img_pro.fillAmount = share;
    ui.m_comp_progress.icon = ItemMgr.getItemIcon(data.itemId);
    // A share of 0.25 and a limit of 480 give the texts for 120 and 480.
    ui.m_txt_time.text = [Math.floor(maxNum * share), maxNum]
      .map((count) => StringUtils.convertNum(count))
      .join("/");
    ui.m_btn_award.grayed = !this.ctr.canIdleRewardTaken(CAMP);
  }

  /** The nodes are made once, and keep what the player has folded. */
  refreshTree(): void {
    // Fixed before the loop, since creatNode fills treeNodeArr as it goes and the later test would
    // then fail.
    const isFirst = this.treeNodeArr.length === 0;
    for (const entry of isFirst ? this.line.getDetailExp() : []) {
      const node = this.creatNode(entry);
      for (const child of entry.child) node.addChild(this.creatNode(child, node));
    }
    const { rootNode } = this.ui.m_list_desc;
    // The kept nodes are detached and added again, so repeated redraws do not double them.
    rootNode.removeChildren();
    for (const node of this.treeNodeArr) {
      rootNode.addChild(node);
      if (isFirst) node.expanded = true;
    }
  }

  /** A separator is shown only under an entry. */
  creatNode(entry: Detail, parent?: TreeNode): TreeNode {
    const node = new TreeNode<unknown>(
      entry,
      true,
      entry.isline ? VQHangUpExpItem1 : VQHangUpExpItem2,
    );
    // Children pass their parent and stay out of the list, or refreshTree would add them again at
    // the top level.
    if (!parent && !entry.isline) this.treeNodeArr.push(node);
    return node;
  }

  override onAwake(): void {
    const { ui } = this;
    VQCurrencyBar.fill(ui.m_top, CAMP_MODULE);
    VQReddotManager.ins.bindReddot(ui.m_btn_award.m_red, VQReddotConst.campsiteExpAward);
    this.monthBtn0 = ui.m_btn_month0.setData(this, 0);
    this.monthBtn1 = ui.m_btn_month1.setData(this, 1);
    ui.m_btn_award.onClick(this, this.onAwardClick);
    ui.m_btn_fast.onClick(this, this.onFastClick);
    ui.m_list_desc.nodeRenderer = ({ data: entry, level, children, expanded }, cell) => {
      if (!("m_txt_name" in cell && entry instanceof Detail)) return;
      // Level 1 is a top entry; its children sit deeper and take the other page.
      cell.m_c1.selectedIndex = Number(level > 1);
      cell.m_txt_name.text = entry.detail[0];
      cell.m_txt_value.text = entry.valueText;
      cell.m_arrow.set({ visible: children.length > 0, rotation: expanded ? 90 : 0 });
    };
    void showSK(personURL("石敢"), ui.m_left, { aniName: "attack_1_a" });
    // The negative scale mirrors the figure; the skeleton may be missing, hence the optional call.
    void showSK(personURL("柳青"), ui.m_right, { aniName: "idle2_a" }).then((one) =>
      one?.setScale(-1, 1),
    );
  }

  override onEnable(): void {
    timer.loop(1000, this, this._refreshTime);
    this.redraw();
  }

  protected override redraw(): void {
    const row = this.line.idelExpTbl;
    if (isGrown(DC.selfVo)) this.ui.m_txt_fast.text = GROWN;
    else
      this.ui.m_txt_fast.setVars({
        hour: (row?.fastTime ?? 0) / HOUR,
        left: this.speedUpsLeft,
        total: row?.fast ?? 0,
      });
    this.ui.m_btn_fast.show(row?.fastCost[0]);
    // Graying repeats the two refusals of onFastClick, which tells the player the reason.
    this.ui.m_btn_fast.grayed = this.speedUpsLeft === 0 || isGrown(DC.selfVo);
    this.refreshTree();
    this._refreshTime();
  }
}
