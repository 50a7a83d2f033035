/*
 * Lists the open ways to get stamina, each with a button that fits its kind: fetch what has
 * gathered, pay for more, eat food from the bag, or go to another window. redraw builds every row
 * anew from the stock, the player's data and the store of VQHangUpCtr, and runs on opening and
 * then every ten seconds. The buttons only start an action; the rows show its result when they are
 * next drawn.
 */
import { timer } from "../../../../engine";
import { OutPutKind } from "../../../message/enums";
import { type PowerWay, UI_VQTipsBuyPowerView } from "../../../res/ui/VQRecharge";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { UINameConst } from "../../manager/FGUI";
import { VQPowerGetTbl } from "../../tbl";
import { FloatEffect } from "../floatText/FloatEffect";
import { ItemMgr } from "../item/ItemMgr";
import { JumpView } from "../jump/JumpView";
import { PurchaseForm } from "../kit/VQPurchaseButton";
import type { TipsBuyPowerData } from "../Tips/records/general";
import { TipsBase } from "../Tips/TipsBase";
import { quickStaminaCost, STAMINA } from "../VQHangeUp/rules";
import { VQHangUpCtr } from "../VQHangeUp/VQHangUpCtr";
import { ItemUseMgr } from "../VQTips/ItemUseMgr";
import { StringUtils } from "../../utils/StringUtils";

/** `PowerGet.type` of the ways that need no other screen. */
enum Way {
  /**
   * These numbers must match the table. A type that is not listed here gets the button that jumps
   * to row.jump.
   */
  Gathered = 1,
  Jade = 3,
  Cake = 4,
}

/** The cake and the wine, the smaller first. */
const FOOD = [105, 104];

/** Every way to more stamina. What can be had here is had here. */
export class VQTipsBuyPowerView extends TipsBase<UI_VQTipsBuyPowerView, TipsBuyPowerData> {
  static override ui = UI_VQTipsBuyPowerView;
  protected override readonly follows = [EventName.VQ_HANGUP_TIME_CHANGED, EventName.STOCK_CHANGED];

  private readonly store = VQHangUpCtr.ins.bunData;

  override onAwake(): void {
    this.ui.m_btn_kitchen.onClick(this, () => {
      this.closePanel();
      JumpView.openNamed(UINameConst.VQHangUpBunView.uiName);
    });
  }

  override onEnable(record: TipsBuyPowerData): void {
    super.onEnable(record);
    // Stamina gathers by the hour, so the window is drawn again even when he does nothing in it.
    timer.loop(10_000, this, this.redraw);
    this.redraw();
  }

  protected override redraw(): void {
    const { ui, store } = this;
    ui.m_power.title = `体力 ${StringUtils.convertNum(DC.getItemCostNum(STAMINA))}`;
    ui.m_time.title = `每小时长${store.getSpeed()}点`;
    // Asked at each redraw, so a way can come or go while the window is open.
    const ways = VQPowerGetTbl.getAllCfg().filter((row) => row.isOpen());
    ui.m_list.setData(ways, (row, cell) => this.renderWay(row, cell));
    ui.m_note.text = "走得越远越费体力，歇够了再走也行";
  }

  private renderWay(row: VQPowerGetTbl, cell: PowerWay): void {
    const { store } = this;
    const { m_btn: button } = cell;
    cell.m_item.showTips = false;
    cell.m_item.setData(STAMINA);
    // Put on after setData has filled the item in as stamina, so that the picture of the way is
    // the one that stays.
    cell.m_item.m_icon.url = ItemMgr.getItemIcon(iconOf(row));
    cell.m_title.text = row.title;
    cell.m_note.text = row.desc;
    // Not every branch sets both: the jump sets neither, and jade and food leave the red dot
    // alone. Without this a cell would keep the look of an earlier drawing.
    button.set({ grayed: false });
    button.setRedVisible(false);
    if (row.type === Way.Gathered) {
      cell.m_note.text = `灶上攒了${store.count}点`;
      button.setType(PurchaseForm.Receive);
      button.grayed = store.count <= 0;
      button.setRedVisible(store.count > 0);
      button.setClick(() => this.takeGathered());
    } else if (row.type === Way.Jade) {
      const { powerCount } = DC.selfVo.opData;
      cell.m_note.text = `今天还能换${store.fastLeft}次`;
      // The price goes by how often he has bought already, so it is worked out anew with each
      // drawing.
      button.setType(PurchaseForm.Cost, quickStaminaCost(powerCount)[0]);
      button.grayed = store.fastLeft === 0;
      button.setClick(() => VQHangUpCtr.ins.buyStamina());
    } else if (row.type === Way.Cake) {
      // The first kind he has, in the order of FOOD: with none of 105 and two of 104 it is 104,
      // and the note counts two. With neither, the button is gray and a tap only tells him so.
      const food = FOOD.find((id) => DC.getItemCostNum(id) > 0);
      cell.m_note.text = food
        ? `包里还有${StringUtils.convertNum(DC.getItemCostNum(food))}份`
        : "包里一块也没有了";
      button.setType(PurchaseForm.Receive);
      button.m_title.text = "吃一份";
      button.grayed = !food;
      button.setClick(() =>
        food ? ItemUseMgr.ins.use(food, 1) : FloatEffect.upItems("包里一块也没有了"),
      );
    } else {
      button.setType(PurchaseForm.Goto);
      button.setClick(() => {
        this.closePanel();
        JumpView.jump(row.jump);
      });
    }
  }

  private takeGathered(): void {
    // Asked again at the tap: the gray look does not stand in for this check, and the row may have
    // been drawn some seconds ago.
    if (this.store.count <= 0) return FloatEffect.upItems("还没攒出来，歇一会儿");
    VQHangUpCtr.ins.getOutPutMsg(OutPutKind.Stamina, DC.selfVo.opData.t1);
  }
}

const iconOf = ({ type }: VQPowerGetTbl): string | number =>
  type === Way.Jade ? "GOLD" : type === Way.Cake ? FOOD[0] : STAMINA;
