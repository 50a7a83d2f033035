/*
 * Sells jade and leads to the other shops. The buttons and their red dots are wired once in
 * onAwake, while redraw sets what can change with a purchase: the first-recharge button and the
 * jade cards. A card only asks for an order through RechargeMgr; that the goods have come shows in
 * vipData when the cards are next drawn.
 */
import { onPaper } from "../../../res/ui/VQCommon";
import { type JadeCard, purchaseURL, UI_VQRechargeView } from "../../../res/ui/VQRecharge";
import { AdvManager } from "../../manager/AdvManager";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, FUIBase, UINameConst } from "../../manager/FGUI";
import type { UIInfo } from "../../manager/FGUI/UIInfo";
import { RechargeMgr } from "../../manager/RechargeMgr";
import { VQRechargeTbl } from "../../tbl";
import { MsgLock } from "../../tools/MsgLock";
import { PurchaseForm } from "../kit/VQPurchaseButton";
import { VQFirstRechargeCtrl } from "../VQFirstRecharge/VQFirstRechargeCtrl";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { VQCurrencyBar } from "../VQMain/VQCurrencyBar";

/** The counter: jade for money, and the ways to all else that is bought. */
export class VQRechargeView extends FUIBase<UI_VQRechargeView> {
  static override ui = UI_VQRechargeView;
  protected override readonly follows = [
    EventName.ON_ORDER_END,
    EventName.VQ_REFRESH_RECHARGE_INFO,
    EventName.VQ_RECEIVE_FIRST_RECHARGE,
  ];

  /**
   * One lock for all the cards: a press on one of them holds the others back as well.
   */
  private readonly msgLock = new MsgLock();

  override onAwake(): void {
    const { ui } = this;
    VQCurrencyBar.fill(ui.m_top, this.module);
    ui.m_btn_adv.onClick(this, () => open(UINameConst.VQAdvertView));
    const { ins: reddots } = VQReddotManager;
    // Each row ties a button to the window it opens and the red dot it carries, so a further way
    // needs just one more row.
    const ways = [
      [ui.m_btn_first, UINameConst.VQFirstRechargeView, VQReddotConst.firstRecharge],
      [ui.m_btn_card, UINameConst.VQMonthCardView, VQReddotConst.monthCard],
      [ui.m_btn_week, UINameConst.VQWeekCardView, VQReddotConst.weekCard],
      [ui.m_btn_fund, UINameConst.VQGrowthFundView, VQReddotConst.growthFund],
      [ui.m_btn_pet, UINameConst.VQPetFundView, VQReddotConst.petFund],
      [ui.m_btn_endless, UINameConst.VQEndlessGiftView, VQReddotConst.endlessGift],
      [ui.m_btn_pass, UINameConst.VQBattlePassView, VQReddotConst.welfarePass],
    ] as const;
    for (const [button, view, reddot] of ways) {
      button.onClick(this, () => open(view));
      reddots.bindReddot(button.m_red, reddot);
    }
  }

  override onEnable(): void {
    // Set on opening only; redraw leaves it as it is.
    this.ui.m_btn_adv.visible = AdvManager.ins.isOpen();
    this.redraw();
  }

  protected override redraw(): void {
    this.ui.m_btn_first.visible = !VQFirstRechargeCtrl.allPurchased();
    const heaps = VQRechargeTbl.getAllCfg(VQRechargeTbl.TOP_UP);
    // The last row of the table goes to the great card and the rest to the list. Of six rows, five
    // are listed and the sixth is drawn with index 5, which gives it the picture jade6. The table
    // needs at least one top-up row.
    const small = heaps.slice(0, -1);
    this.renderJade(heaps[small.length], this.ui.m_great, small.length);
    this.ui.m_list.setData(small, (row, cell, index) => this.renderJade(row, cell, index));
  }

  /**
   * The great card and the listed cards are different components; the type names just the parts
   * that both have.
   */
  private renderJade(
    row: VQRechargeTbl,
    cell: Pick<JadeCard, "m_name" | "m_heap" | "m_double" | "m_dragon" | "m_jade" | "m_btn_buy">,
    index: number,
  ): void {
    const [jade, more] = row.doublegold ?? [0, 0];
    // The extra jade is for the first purchase of each product. With the pair [60, 60] the card
    // reads "60+60" and shows the double mark; once the id is in firstIdArr it reads "60" without
    // the mark.
    const isFirst = !DC.selfVo.vipData.firstIdArr.includes(row.id);
    cell.m_name.text = row.name;
    cell.m_heap.url = purchaseURL(`jade${index + 1}`);
    const twice = `${jade}[color=${onPaper.warning}]+${more}[/color]`;
    cell.m_jade.text = isFirst && more ? twice : String(jade);
    cell.m_double.visible = isFirst && more > 0;
    cell.m_dragon.set({ title: `送${row.DRAGON}龙币`, visible: Boolean(row.DRAGON) });
    cell.m_btn_buy.setType(PurchaseForm.Price, row.id);
    cell.m_btn_buy.setClick(() => {
      // Checked and locked before the request goes out, so that a quick second tap does not open a
      // second order.
      if (this.msgLock.isLock) return;
      this.msgLock.addLock();
      RechargeMgr.ApplyGameOrderIdMSG(row.id);
    });
  }
}

function open(view: UIInfo): void {
  FGUIManager.ins.createOrOpenPanel2(view, { showAni: enumWindowAniType.Scale });
}
