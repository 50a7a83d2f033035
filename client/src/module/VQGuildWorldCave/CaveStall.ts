import { type Owner, timer } from "../../../../engine";
import { CustomIndexEm, CustomKey } from "../../../message/enums";
import type { UI_VQGuildWorldCaveView } from "../../../res/ui/VQGuildWorldCave";
import { DC } from "../../manager/DataCenter";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { VQGuildWorldCaveShopTbl } from "../../tbl";
import { StringUtils } from "../../utils/StringUtils";
import { DialogCtrl } from "../VQDialog/DialogCtrl";
import { VQShopItem } from "../VQShop/VQShopItem";
import { FULL_PRICE, priceOf } from "./rules";
import { VQGuildCaveMgr } from "./VQGuildCaveMgr";

/** Its tab of the cave's screen. */
const SHOP = 2;
/** Its keeper on his prices. */
const SALE_TALK = 8008;
const TALKS = [CustomIndexEm.VQDialogGroupIds, CustomKey.VQDialogGroupIds] as const;
const TIP_MS = 5000;

enum ShopTip {
  None = 0,
  Locked = 1,
  Owned = 2,
}

/** The stall in the cave. Its prices are those of the day's draw. */
export class CaveStall {
  constructor(
    private readonly ui: UI_VQGuildWorldCaveView,
    /** Its timers end with it. */
    private readonly owner: Owner,
  ) {
    ui.m_btn_sale.onClick(owner, this.openSale);
    ui.m_tab.onChanged(owner, () => this.onTab());
  }

  show(): void {
    const { ui } = this;
    if (ui.m_tab.selectedIndex !== SHOP) return;
    const { caveData, caveShopData, caveShopSale, caveShopSaleBuyCount } = VQGuildCaveMgr.ins;
    const isPlain = caveShopSale === FULL_PRICE && caveShopSaleBuyCount === 0;
    ui.m_saleState.selectedIndex = Number(!isPlain);
    ui.m_lab_sale.setVars({ sale: caveShopSale / 1000, count: caveShopSaleBuyCount });
    ui.m_list_shop.setData(VQGuildWorldCaveShopTbl.getAllCfg(), (row, cell) => {
      const cost = priceOf(row.id, 1, caveShopSale);
      const left = row.purchase_limit - (caveShopData[row.id] ?? 0);
      const isLocked = (caveData?.level ?? 0) < row.limit;
      const standing = { left, lock: isLocked ? `第${row.limit}层解锁` : undefined };
      const item = new VQShopItem(cell);
      item.show(
        {
          ...{ id: row.id, goods: row.itemid, cost, period: row.limit_type },
          ...{ limit: row.purchase_limit, fullCost: caveShopSale < FULL_PRICE ? row.cost : null },
        },
        standing,
      );
      // Prices are whole: each is a little off what has been drawn for all.
      cell.m_cut.text = `${caveShopSale / 1000}折`;
      item.onBuy(standing, () => {
        // Nobody pays in full before he has drawn the day's price.
        if (caveShopSale === FULL_PRICE) this.openSale();
        else if (DC.chkItemCostEnough(cost)) VQGuildCaveMgr.ins.buy(row.id);
      });
      if (isLocked) cell.m_btn_buy.setClick(() => this.showTip(ShopTip.Locked));
    });
  }

  onBought(): void {
    this.show();
    this.showTip(ShopTip.Owned);
  }

  onTalked(group = SALE_TALK): void {
    if (group === SALE_TALK) this.openSale();
  }

  private onTab(): void {
    this.hideTip();
    if (this.ui.m_tab.selectedIndex !== SHOP) return;
    this.show();
    const hasTalked = (DC.getCustomData<number[]>(...TALKS) ?? []).includes(SALE_TALK);
    if (!hasTalked && VQGuildCaveMgr.ins.caveShopSale === FULL_PRICE)
      DialogCtrl.ins.showNow(SALE_TALK);
  }

  /** One price a day. */
  private openSale(): void {
    if (VQGuildCaveMgr.ins.caveShopSale !== FULL_PRICE) return;
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGuildWorldCaveSaleView, {
      isCloseOther: false,
    });
  }

  private showTip(state: ShopTip): void {
    const { ui } = this;
    ui.m_tip.selectedIndex = state;
    if (state === ShopTip.Owned)
      ui.m_lab_owned.setVars({ count: StringUtils.convertNum(DC.getItemCostNum("CAVEGOLD")) });
    timer.once(TIP_MS, this.owner, this.hideTip);
  }

  // One function, so that a newer tip takes the place of the timer too.
  private readonly hideTip = (): void => {
    this.ui.m_tip.selectedIndex = ShopTip.None;
  };
}
