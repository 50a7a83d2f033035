/*
 * Lets the player choose among the kinds of chests, open a number of them at once and claim the
 * reward for the score earned. The selected index ties everything together: chest id, cell and
 * draw pool are all looked up with it. Opening and claiming both go out through GachaMgr.drawCard;
 * the answer comes back to onGachaS2C, which opens the reward window. When that window closes,
 * onPanel lets the score fly to its button. Changes of stock or draw data lead to redraw, which
 * leaves the selection as it is.
 */
import { NodeEvent, type Pointer, type PointLike } from "../../../../engine";
import type { LotteryMsg } from "../../../message/game/TreasureHuntMsg";
import { type BoxItem, UI_VQOpenBoxView } from "../../../res/ui/VQPartner";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, FUIBase, offer, UINameConst } from "../../manager/FGUI";
import { ResManager } from "../../manager/ResManager";
import { VQGachaGeneralTbl, VQOpenBoxSettingTbl, VQOpenBoxTbl } from "../../tbl";
import { hideBeside } from "../../tools/hideBeside";
import { isClickUI } from "../../utils/VQViewUtils";
import { FloatEffect } from "../floatText/FloatEffect";
import { ItemMgr } from "../item/ItemMgr";
import { VQFlyMgr } from "../VQFly/VQFlyMgr";
import { GachaMgr } from "../VQGacha/GachaMgr";
import { playsDraws } from "../VQGacha/playsDraws";
import { ALL_DUE, BuyType, DrawKind, scoreTrackOf } from "../VQGacha/rules";
import { StringUtils } from "../../utils/StringUtils";
import { CHEST_POOLS, chestIds } from "./chests";
import { getOpenNum } from "./rules";

const SCORE_ITEM = 233;
const SCORES_IN_FLIGHT = 5;
const FLIGHT_RADIUS = 90;
/** A finger that has moved further has dragged. */
const TAP_REACH = 50;

/** Five kinds of boxes, and what opening them earns. */
export class VQOpenBoxView extends FUIBase<UI_VQOpenBoxView> {
  static override ui = UI_VQOpenBoxView;

  protected override readonly follows = [
    EventName.DISCOVER_TREASURE_DATA_CHANGE,
    EventName.STOCK_CHANGED,
  ];

  /**
   * In the order of the table and no longer than CHEST_POOLS, so that entry i here, pool i and
   * cell i belong to the same kind.
   */
  private readonly boxes = chestIds();
  private pressedAt: PointLike | undefined;
  /** The last draw has earned score, and its result is still to be seen. */
  private hasScore = false;

  override onAwake(): void {
    const { ui } = this;
    ui.m_select.onChanged(this, () => this.selectChange());
    ui.on(NodeEvent.DOWN, this, ({ stageX: x, stageY: y }: Pointer) => {
      this.pressedAt = { x, y };
    });
    ui.on(NodeEvent.UP, this, this.onRelease);
    ui.m_btn_left.onClick(this, () => this.onArrowClick(-1));
    ui.m_btn_right.onClick(this, () => this.onArrowClick(1));
    ui.m_btn_open.onClick(this, this.onOpenClick);
    // No reason means that the reward can be claimed; otherwise the text tells why not.
    const whyNoReward = () =>
      GachaMgr.getOneCanGet(this.pool) ? undefined : "积分不足，通过开启宝箱可以获得积分！";
    offer(this, ui.m_btn_score, whyNoReward, this.getScoreReward);
    ui.m_btn_rate.onClick(this, this.showChances);
    ui.m_btn_shop.onClick(this, () => FGUIManager.ins.show(UINameConst.VQBoxShopView));
    ui.m_btn_desc.onClick(this, () => (ui.m_descWin.visible = !ui.m_descWin.visible));
  }

  /** The best kind that is held. */
  override onEnable(): void {
    E.ins
      .on(EventName.GACHA_MSG_S2C, this, this.onGachaS2C)
      .on(EventName.OPEN_CLOSE_PANEL, this, this.onPanel);
    hideBeside(this, this.ui.m_descWin, this.ui.m_btn_desc);
    // Stocks of 3, 0, 2, 0, 0 give index 2. With nothing held the search gives -1, which becomes
    // the first kind. On the way back from another window the player's own choice stays.
    const held = this.boxes.findLastIndex((id) => DC.getItemCostNum(id) > 0);
    if (!this.isBack) this.ui.m_select.selectedIndex = Math.max(0, held);
    this.redraw();
  }

  protected override redraw(): void {
    this.ui.m_descText.text = VQOpenBoxSettingTbl.getCfg()?.desc ?? "";
    this.refreshScore();
    this.refreshList();
    // Without the effect, because new data and not the player brought this about.
    this.selectChange(false);
  }

  refreshList(): void {
    this.cells.forEach((cell, at) => {
      const held = DC.getItemCostNum(this.boxes[at]);
      cell.m_icon.url = ItemMgr.getItemIcon(this.boxes[at]);
      cell.m_title.text = `x${StringUtils.convertNum(held)}`;
      cell.m_red.visible = held > 0;
    });
  }

  /**
   * Fills the large display from the selected kind. The stock is read anew here, so this must also
   * run when only the amount has changed.
   */
  selectChange(withEffect = true): void {
    const { ui, box, openNum } = this;
    ui.m_boxIcon.url = ItemMgr.getItemIcon(box);
    ui.m_name.text = ItemMgr.getItemName(box);
    ui.m_count.text = `x${StringUtils.convertNum(DC.getItemCostNum(box))}`;
    ui.m_desc.text = VQOpenBoxTbl.getCfg(box)?.itemdesc ?? "";
    ui.m_btn_open.grayed = openNum === 0;
    ui.m_btn_open.title = openNum > 0 ? `打开${openNum}个宝箱` : "暂无宝箱";
    if (withEffect) ResManager.playGMoive(this.cells[ui.m_select.selectedIndex].m_effect);
  }

  onArrowClick(step: number): void {
    const { m_select } = this.ui;
    const kinds = CHEST_POOLS.length;
    // Adding the number of kinds keeps the sum from going below zero: from 0 one step left is (0 -
    // 1 + 5) % 5 = 4, and from 4 one step right is 0.
    m_select.selectedIndex = (m_select.selectedIndex + step + kinds) % kinds;
  }

  onOpenClick(): void {
    const { openNum } = this;
    if (openNum > 0) GachaMgr.drawCard(DrawKind.Boxes, this.pool, BuyType.Cost1, 1, 1, openNum);
    else FloatEffect.upItems("暂无宝箱，可通过领取挂机奖励获得宝箱！");
  }

  private showChances(): void {
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGachaAntiqueProbabilityView, {
      args: { pool: this.pool },
      showAni: enumWindowAniType.Scale,
      destroyOther: false,
    });
  }

  /**
   * Claims all rewards that are due in the selected pool with one request, not one by one.
   */
  getScoreReward(): void {
    this.ui.m_t0.play();
    GachaMgr.drawCard(DrawKind.ExtraReward, this.pool, ALL_DUE);
  }

  private get box(): number {
    return this.boxes[this.ui.m_select.selectedIndex];
  }

  private get pool(): number {
    return CHEST_POOLS[this.ui.m_select.selectedIndex];
  }

  /**
   * The number for a single press, taken from the row's openall pairs. With the pair 100 and 50, a
   * stock of 120 opens 50, while a stock of 30 reaches no pair and opens all 30. A kind without a
   * row gives 0.
   */
  private get openNum(): number {
    const row = VQOpenBoxTbl.getCfg(this.box);
    return row ? getOpenNum(DC.getItemCostNum(this.box), row) : 0;
  }

  private get cells(): BoxItem[] {
    const { m_box0, m_box1, m_box2, m_box3, m_box4 } = this.ui;
    return [m_box0, m_box1, m_box2, m_box3, m_box4];
  }

  /**
   * Without a record for this type, round and count are taken as 0. The red dot is set before the
   * track is looked at, so it is right even where there is no track and text and bar stay as they
   * were.
   */
  private refreshScore(): void {
    const { ui } = this;
    const type = VQGachaGeneralTbl.getCfg(this.pool)?.type ?? 0;
    const held = DC.selfVo.lotteryData.getOne(type)?.[0];
    const track = scoreTrackOf(type, held?.erLun ?? 0, held?.erCount ?? 0);
    ui.m_btn_score.m_red.visible = GachaMgr.getOneCanGet(this.pool) > 0;
    if (!track) return;
    // Not the 开箱积分 that he holds: what he spends of those does not set this back.
    ui.m_scoreText.text = `本轮积分 ${track.count}/${track.target}`;
    // The text may go past the target, the bar may not: 130 of 100 reads 130/100 and fills the bar
    // to 100.
    ui.m_scoreBar.set({ max: track.target, value: Math.min(track.count, track.target) });
  }

  /** What is drawn in a window above this one is shown there. */
  private onGachaS2C(result: LotteryMsg, take: () => void): void {
    // Results of other pools reach this listener too and are left alone, and take is called only
    // for those that this view shows itself.
    if (!CHEST_POOLS.includes(result.cfgId) || !playsDraws(this)) return;
    take();
    const isDraw = (result.type as DrawKind) === DrawKind.Boxes;
    // Claiming the extra reward comes through here as well and clears the flag, as does a pool
    // whose drawpoint is empty, so no score flies for either.
    this.hasScore = isDraw && !!VQGachaGeneralTbl.getCfg(result.cfgId)?.drawpoint?.[0];
    E.ins.event(EventName.OPEN_DISCOVER_TREASURE_REWARD_VIEW, [result]);
  }

  /** Before that, the score would fly across the prize. */
  private onPanel(opens: boolean, name: string): void {
    // The event tells of all panels, both opening and closing. Only the closing of the reward
    // window counts, and the flag is cleared first, so one draw sends the score once.
    if (!this.hasScore || opens || name !== UINameConst.VQGachaRewardView.uiName) return;
    this.hasScore = false;
    this.fly();
  }

  private fly(): void {
    const { m_boxIcon, m_btn_score } = this.ui;
    const url = ItemMgr.getItemIcon(SCORE_ITEM);
    const [from, to] = [m_boxIcon, m_btn_score].map((control) =>
      control.localToGlobal(control.width / 2, control.height / 2),
    );
    if (url) VQFlyMgr.inst.flyAny(url, from, to, SCORES_IN_FLIGHT, FLIGHT_RADIUS);
  }

  /** A tap beside the rules closes them. */
  private onRelease({ stageX: x, stageY: y }: Pointer): void {
    // The press is used up by the release, so a release that had no press here does nothing. A
    // finger that moved by 30 and 40 has gone exactly 50, which is still a tap.
    const { pressedAt, ui } = this;
    this.pressedAt = undefined;
    if (!pressedAt || Math.hypot(x - pressedAt.x, y - pressedAt.y) > TAP_REACH) return;
    // The button is left out because its own click switches the window; hiding it here as well
    // would get in the way of that.
    if (!isClickUI(x, y, ui.m_btn_desc) && !isClickUI(x, y, ui.m_descWin))
      ui.m_descWin.visible = false;
  }
}
