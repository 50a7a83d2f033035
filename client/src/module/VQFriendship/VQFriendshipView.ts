/*
 * Lists the partners, joined or not, and leads on from them. A click on one who has joined opens
 * his screen, and on another it offers to invite him for the price on his cell. `redraw` takes the
 * order anew and fills the list, while a change of items just refreshes the cells. Inviting
 * changes nothing here: the answer is stored elsewhere and comes back as `VQ_FRIENDSHIP_DATA`.
 */
import { marked } from "../../../../engine";
import { colours, onDark } from "../../../res/ui/VQCommon";
import { type FriendItem, UI_VQFriendshipView } from "../../../res/ui/VQFriendship";
import { FunctionOpenType, LedgerAction } from "../../../message/enums";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, FUIBase, UINameConst } from "../../manager/FGUI";
import type { VQFriendshipLedgerTbl } from "../../tbl";
import { ItemMgr } from "../item/ItemMgr";
import { offerJump } from "../jump/offerJump";
import { askToConfirm } from "../Tips/askToConfirm";
import { VQDogNet } from "../VQDogHouse/VQDogNet";
import { VQFunctionOpenMgr } from "../VQFunctionOpen/VQFunctionOpenMgr";
import { VQCurrencyBar } from "../VQMain/VQCurrencyBar";
import { callingPage } from "../VQPartner/callingPage";
import { ErrandState } from "../VQPartnerDispatch/rules";
import { VQPartnerDispatchData } from "../VQPartnerDispatch/VQPartnerDispatchData";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { canImprove, owesReward } from "./calls";
import { figureURL, partnersInOrder } from "./looks";

const ERRANDS_PANEL = 1318;

/** The partners round their fire. Who has not come yet stands at the back. */
export class VQFriendshipView extends FUIBase<UI_VQFriendshipView> {
  static override ui = UI_VQFriendshipView;
  override blockOther = true;

  protected override readonly follows = [
    EventName.VQ_FRIENDSHIP_DATA,
    EventName.VQ_PRESENT_DATA_CHANGE,
    EventName.VQ_PARTNER_DISPATCH_LIST_REFRESH,
    EventName.VQ_PARTNER_DISPATCH_ONE_DATA_CHANGED,
  ];

  /**
   * The order last drawn. `onClickItem` finds its row here by index, so it must be the same array
   * the list was filled with.
   */
  private partners: VQFriendshipLedgerTbl[] = [];

  override onAwake(): void {
    const { ui } = this;
    ui.m_btn_back.onClick(this, this.onClosePanel);
    ui.m_list.onClickItem(this, (_, index) => this.onClickItem(index));
    offerJump(this, ui.m_btn_dispatch, ERRANDS_PANEL);
    ui.m_btn_hook.onClick(this, () =>
      E.ins.event(EventName.PARTNER_MAIN_OPEN_CLOSE, [true, callingPage(), enumWindowAniType.None]),
    );
    VQCurrencyBar.fill(ui.m_top, this.module);
    // Bound once on waking, as these two nodes do not depend on a partner.
    VQReddotManager.ins.bindReddot(ui.m_btn_dispatch.m_red, VQReddotConst.partnerDispatch);
    VQReddotManager.ins.bindReddot(ui.m_btn_hook.m_red, VQReddotConst.partnerPage);
  }

  override onEnable(): void {
    E.ins
      .on(EventName.CHANGEITEM_COUNT, this, this.onChangeItem)
      .on(EventName.UI_DESTROYED, this, this.onUIDestroyed);
    this.redraw();
  }

  onRenderItem(row: VQFriendshipLedgerTbl, cell: FriendItem): void {
    const partner = DC.selfVo.flData.dic[row.id];
    cell.m_icon.url = figureURL(row);
    cell.m_icon.tint = partner ? "#FFFFFF" : colours.inTheDark;
    // One running errand that includes him is enough; errands in another state do not count.
    cell.m_out.visible = VQPartnerDispatchData.dataArr.some(
      ({ state, one }) => state === ErrandState.Dispatching && one.fArr.includes(row.id),
    );
    cell.m_name.text = row.name;
    cell.m_state.selectedIndex = Number(!partner);
    cell.m_level.text = `${partner?.lv ?? 0}级`;
    // Without a record, or with 0 stars, the text is empty rather than "0星".
    cell.m_stars.text = partner?.star ? `${partner.star}星` : "";
    // Takes the first pair of the price list: [[5, 20]] shows coin 5 and price 20.
    const [[coin, price]] = row.item;
    cell.m_coin.url = ItemMgr.getItemIcon(coin);
    cell.m_price.text = String(price);
    // The check takes the whole price list, though the cell shows just its first pair.
    cell.m_price.color = DC.chkItemCostEnough(row.item, false) ? onDark.main : onDark.lacking;
    cell.m_red.callFor(owesReward(row), canImprove(row));
  }

  onClickItem(index: number): void {
    // An index past the end gives undefined, and the click is dropped.
    const row = this.partners.at(index);
    if (!row) return;
    // The record decides at the moment of the click, so a partner who has just joined is opened
    // and not invited again.
    if (!DC.selfVo.flData.dic[row.id]) return this.invite(row);
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQFriendshipInfoView, { args: row.id });
  }

  /** Presents and coins change what can be done for whom. */
  onChangeItem(): void {
    // The rows keep their order here; their cells read prices, stock and badges anew.
    this.ui.m_list.refreshVirtualList();
  }

  /** Back from a partner's own screen. */
  onUIDestroyed(uiName: string): void {
    // The event comes for other panels too, so the name is compared before anything is redrawn.
    if (uiName === UINameConst.VQFriendshipInfoView.uiName) this.redraw();
  }

  protected override redraw(): void {
    const { ui } = this;
    // Stored before the list is filled, so that cells and clicks use one order.
    this.partners = partnersInOrder();
    ui.m_list.setData(this.partners, (row, cell) => this.onRenderItem(row, cell));
    // Counts the partners in the record, not the rows of the list.
    ui.m_count.setVars({ count: Object.keys(DC.selfVo.flData.dic).length });
    ui.m_btn_dispatch.grayed = !VQFunctionOpenMgr.ins.isOpen(FunctionOpenType.PartnerDispatch);
  }

  private invite({ id, name, item }: VQFriendshipLedgerTbl): void {
    // Ends before the question if the price cannot be paid, so the player is not asked in vain.
    if (!DC.chkItemCostEnough(item)) return;
    const [[coin, price]] = item;
    // The request goes out just on a yes. The cell stays dark until the answer has put him in the
    // record and the list is redrawn.
    askToConfirm(marked`花${price}枚${ItemMgr.getItemName(coin)}，请${name}来火边坐？`, () =>
      VQDogNet.reqFriendshipLedger(LedgerAction.Unlock, id),
    );
  }
}
