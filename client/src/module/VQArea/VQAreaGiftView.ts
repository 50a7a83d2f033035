/*
 * Lists the gifts of the shown area and sells them, for money through RechargeMgr or for an
 * in-game cost through VQAreaCtr. Opening the view asks for the area's progress; the list stays
 * empty while none is held, and a progress change redraws it with the new counts.
 */
import { UI_VQAreaGiftView } from "../../../res/ui/VQArea";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { RechargeMgr } from "../../manager/RechargeMgr";
import { VQRechargeTbl } from "../../tbl";
import { MsgLock } from "../../tools/MsgLock";
import { PriceUtils } from "../../utils/PriceUtils";
import { FloatEffect } from "../floatText/FloatEffect";
import { AreaAction, giftsOf, WEEKLY } from "./rules";
import { isReached, NOT_REACHED, shownArea } from "./shownArea";
import { VQAreaCtr } from "./VQAreaCtr";

export class VQAreaGiftView extends FUIBase<UI_VQAreaGiftView> {
  static override ui = UI_VQAreaGiftView;
  protected override readonly follows = [EventName.VQ_AREA_PROGRESS_CHANGE];

  private readonly lock = new MsgLock();

  override onEnable(): void {
    VQAreaCtr.ins.getArea3(AreaAction.Select, shownArea().id);
    this.redraw();
  }

  protected override redraw(): void {
    const area = shownArea();
    const { progress } = VQAreaCtr.ins;
    this.ui.m_list.setData(progress ? giftsOf(area.id) : [], (gift, cell) => {
      // A gift missing from the progress counts as not bought. With a limit of 3 and 1 bought, 2
      // are left.
      const bought = progress?.gifts[gift.id] ?? 0;
      const left = gift.limit_num - bought;
      cell.m_title.text = gift.name;
      cell.m_limit.text = `${gift.limit_type === WEEKLY ? "每周" : ""}限购 ${bought}/${gift.limit_num}`;
      cell.m_rewards.show(gift.reward);
      cell.m_soldOut.visible = left <= 0;
      cell.m_btn_buy.visible = left > 0;
      cell.m_btn_buy.show(gift.cost?.at(0));
      const product = VQRechargeTbl.getCfg(gift.recharge_id ?? 0);
      // Comes after show, so that the money price replaces the one drawn from the cost.
      if (product) cell.m_btn_buy.m_price.text = PriceUtils.getPrice(product.price);
      // The order matters: an area not reached refuses first, a gift with a product goes to the
      // recharge order, and the others must take the lock for their id and pass the button's check
      // before the request goes out.
      cell.m_btn_buy.setClick(() => {
        if (!isReached(area)) FloatEffect.upItems(NOT_REACHED);
        else if (product) RechargeMgr.ApplyGameOrderIdMSG(product.id);
        else if (this.lock.take(gift.id) && cell.m_btn_buy.check())
          VQAreaCtr.ins.getArea3(AreaAction.BuyGift, gift.id);
      });
    });
  }
}
