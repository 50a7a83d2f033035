/*
 * Plays one spend from the tap to the settlement and then uncovers its events. onFastClick locks
 * and sends; onSpent keeps the award and opens the bowl; playFinish tells what was won and, after
 * a delay, settle raises the popup, whose closing calls playEnd. playEnd also serves a failed
 * spend and brings the screen back to Idle. The award and the visibility of m_spine together tell
 * how far the show has come, and both onCLickFast and onDisable rely on them.
 */
import { type Skeleton, timer } from "../../../../../../engine";
import { enumInvZ7Z8Str, PopupType } from "../../../../../message/enums";
import type { InventoryAddGS2C } from "../../../../../message/game/Inventory";
import { UI_VQFastBoomView } from "../../../../../res/ui/VQFastBoom";
import { DC } from "../../../../manager/DataCenter";
import { E } from "../../../../manager/E";
import { EventName } from "../../../../manager/EventName";
import { FGUIManager, UINameConst } from "../../../../manager/FGUI";
import { type ItemKey, VQBoomBoxTbl, VQBoomRateTbl, VQBoomSettingTbl } from "../../../../tbl";
import { playSk, showSK } from "../../../../utils/VQViewUtils";
import { FloatEffect } from "../../../floatText/FloatEffect";
import { ItemMgr } from "../../../item/ItemMgr";
import { ownedOfNeeded } from "../../../item/ownedOfNeeded";
import { VQFlyMgr } from "../../../VQFly/VQFlyMgr";
import { VQReddotConst } from "../../../VQReddot/VQReddotConst";
import { VQReddotManager } from "../../../VQReddot/VQReddotManager";
import { BoomEventType, SPEND_KIND } from "../rules";
import { BoomScreen } from "../VQFastBommCtr";
import { VQFastBoomEventSetting } from "../VQFastBoomEventSetting";
import { type BoomEventCell, EventState } from "./BoomEventCell";
import { BoomScreenBase, BOWL, STILL_LOADING } from "./BoomScreenBase";

/** The row whose price this screen shows; it costs the same as `SPEND_KIND`. */
const SHOWN_KIND = 1;
const SETTLEMENT_DELAY_MS = 800;
const PREVIEWED_BOXES = 3;
const RARE_QUALITY = 4;

/** Pages of `m_ctr_state`. */
enum Page {
  Idle = 0,
  Spending = 1,
}

/** One spend at the treasure bowl. */
export class VQFastBoomView extends BoomScreenBase<UI_VQFastBoomView> {
  static override ui = UI_VQFastBoomView;
  override closesOnMask = true;

  sk: Skeleton | undefined = undefined;
  award: InventoryAddGS2C | undefined = undefined;

  protected readonly screen = BoomScreen.Single;
  private hasAskedForSk = false;

  private get cost() {
    // Falls back to the price of the spend itself when the table gives none for this day's count.
    return VQBoomSettingTbl.getCost(this.spend.dayCount, SHOWN_KIND) ?? this.spend.getCost();
  }

  private get isIdle(): boolean {
    return this.ui.m_ctr_state.selectedIndex === Page.Idle;
  }

  async initSk(): Promise<void> {
    if (this.hasAskedForSk) return;
    // Set before the await, so that a second call during loading does not load the skeleton again.
    this.hasAskedForSk = true;
    this.sk = await showSK(`dynamic/uieffect/jubaopen/${BOWL}`, this.ui.m_spine, { aniMode: 1 });
  }

  override refresh(): void {
    super.refresh();
    const [key, needed] = this.cost;
    const { m_btn_opera } = this.ui;
    m_btn_opera.icon = m_btn_opera.m_cost.url = ItemMgr.getItemIcon(key);
    m_btn_opera.m_sub_title.text = ownedOfNeeded(DC.getItemCostNum(key), needed);
    m_btn_opera.grayed = this.leftToday <= 0;
  }

  onFastClick(): void {
    if (!this.sk) return FloatEffect.upItems(STILL_LOADING);
    if (!this.isIdle) return this.onCLickFast();
    if (this.isLocked || !this.checkLimit(1) || !DC.chkItemCostEnough([this.cost])) return;
    this.msglock.addLock();
    // Before the send, which may fail at once.
    this.ui.m_ctr_state.selectedIndex = Page.Spending;
    this.ctr.sendBoom(SPEND_KIND, this.spend.dayCount);
  }

  onCLickFast(): void {
    // Nothing happens before the award has come or after playFinish has hidden the spine: only the
    // opening in between can be stopped.
    if (this.award && this.ui.m_spine.visible) this.sk?.stop();
  }

  playFinish(): void {
    const { award } = this;
    if (!award) return;
    // From here on the award counts as told, and onDisable will not tell it a second time.
    this.ui.m_spine.visible = false;
    // Must precede the three calls below, which all get this same object; settle later overwrites
    // the mark for the popup.
    award.z7z8Str = enumInvZ7Z8Str.drop;
    FloatEffect.addInventoryToCFloats(award);
    E.ins.event(EventName.INVENTORY_ADD_GS2C, [award]);
    VQFlyMgr.inst.letItemFly(award);
    timer.once(SETTLEMENT_DELAY_MS, this, this.settle);
  }

  playEnd(): void {
    // While the comparison of equipment is open, the end is put off until VQ_EQUIP_CLOSED;
    // tryEndAgain then comes back here, and the listener is removed.
    if (FGUIManager.ins.getActivePanel(UINameConst.VQEquipCompareView.uiName))
      return void E.ins.on(EventName.VQ_EQUIP_CLOSED, this, this.tryEndAgain);
    E.ins.off(EventName.VQ_EQUIP_CLOSED, this, this.tryEndAgain);
    // Read before award is cleared. It is false after a failed spend, which brought no award, and
    // showEvents is skipped then.
    const hasSpent = this.award !== undefined;
    this.award = undefined;
    // Must come before showEvents, which does nothing unless the page is Idle.
    this.ui.m_ctr_state.selectedIndex = Page.Idle;
    this.ui.m_spine.visible = true;
    this.sk?.play(0, true);
    if (hasSpent) this.showEvents();
  }

  override onAwake(): void {
    super.onAwake();
    const { ui } = this;
    ui.m_btn_opera.onClick(this, this.onFastClick);
    ui.m_touch.onClick(this, this.onCLickFast);
    ui.m_list_item.setData(likelyFinds(), (key, cell) => {
      cell.m_item.setData(key);
      cell.m_img_new.visible = ItemMgr.getQuality(key) >= RARE_QUALITY;
    });
    VQFastBoomEventSetting.fly = ui.m_top;
    void this.initSk();
  }

  override onEnable(): void {
    super.onEnable();
    E.ins.on(EventName.VQ_FAST_BOOM_FAILED, this, this.playEnd);
  }

  /** Closed before the bowl has thrown: what was won is told all the same. */
  override onDestroy(): void {
    super.onDestroy();
    // Another instance may have set its own target since; that one must stay.
    if (VQFastBoomEventSetting.fly === this.ui.m_top) VQFastBoomEventSetting.fly = undefined;
  }

  override onDisable(): void {
    // His stamina is his own to spend: the dot only tells that there is a bowl.
    VQReddotManager.ins.setReddotCount(VQReddotConst.mainFastCost, 0, true);
    // An award with the spine still visible has not been told yet, so it is told here without the
    // show.
    if (!this.award || !this.ui.m_spine.visible) return;
    this.award.z7z8Str = enumInvZ7Z8Str.drop;
    DC.floatInv2(this.award);
    E.ins.event(EventName.INVENTORY_ADD_GS2C, [this.award]);
  }

  protected onSpent(award: InventoryAddGS2C): void {
    this.award = award;
    this.ui.m_ctr_state.selectedIndex = Page.Spending;
    void playSk("open", this.sk).then(() => this.destroyed || this.playFinish());
  }

  /** Those of a spend wait for the end of its show. */
  protected showEvents(): void {
    if (this.isIdle) for (const cell of this.child) cell.rewardShow();
  }

  protected onTapEvent(cell: BoomEventCell): void {
    if (cell.data.type !== BoomEventType.Item) return cell.onOpera();
    if (cell.state !== EventState.Pending) return;
    // Set first, so that a second tap on the same cell falls out at the test above.
    cell.state = EventState.Begun;
    VQFastBoomEventSetting.ins.onEndFly(cell);
  }

  protected onTaken({ data }: BoomEventCell): void {
    if (data.type === BoomEventType.Item) DC.floatInv2(data.inv);
  }

  private settle(): void {
    const { award } = this;
    if (!award) return;
    award.z7z8Str = enumInvZ7Z8Str.boomFast;
    // Listening starts before the popup is asked for, so that its closing is not missed.
    E.ins.once(EventName.SETTLEMENT_VIEW_CLOSED, this, this.playEnd);
    E.ins.event(EventName.START_POPUP, [PopupType.Settlement, award]);
  }

  /** The comparison is still on its way out when it tells of its end. */
  private tryEndAgain(): void {
    timer.callLater(this, this.playEnd);
  }
}

function likelyFinds(): ItemKey[] {
  const piles = VQBoomRateTbl.rows.flatMap((row) => (row.grade === 1 ? (row.reward ?? []) : []));
  // Boxes up to the player's shipGrade, in table order; if five qualify, the first three are
  // listed, after the grade 1 rewards.
  const boxes = VQBoomBoxTbl.rows.filter(({ playlevel }) => playlevel <= DC.selfVo.shipGrade);
  return [
    ...piles.map(([key]) => key),
    ...boxes.slice(0, PREVIEWED_BOXES).map((box) => box.item_id),
  ];
}
