/*
 * Shows lucky bags in three lists, of which the controller m_c1 picks one. The first comes from
 * the player's stock, the other two are filtered from the guild's gift list, so a bag that he hung
 * and also opened stands in both. Each redraw fills all three, whichever is on show, and then sets
 * the empty notice and the shop button for the chosen one. A change of the controller redoes only
 * that last part.
 */
import { type BagCell, UI_VQMyLuckyBagView } from "../../../res/ui/VQGuildYard";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, FUIBase, UINameConst } from "../../manager/FGUI";
import { ItemMgr } from "../item/ItemMgr";
import { openGuildShop } from "../VQGuild/entrances";
import { closeWithoutGuild } from "../VQGuild/view/closeWithoutGuild";
import { VQGuildMgr } from "../VQGuild/VQGuildMgr";
import { bagsSoldFrom, giftRow, isLuckyBag, worthOf } from "./rules";
import { type GiftBag, VQGuildGiftMgr } from "./VQGuildGiftMgr";

const MINE = 0;

/** The player's lucky bags: those he holds, has opened, and has given. */
export class VQMyLuckyBagView extends FUIBase<UI_VQMyLuckyBagView> {
  static override ui = UI_VQMyLuckyBagView;
  protected override readonly follows = [
    EventName.VQ_GUILD_ADD_GIFT,
    EventName.VQ_GUILD_GIFT_REFRESH,
    EventName.STOCK_CHANGED,
  ];

  override onAwake(): void {
    this.ui.m_c1.onChanged(this, this.refreshEmpty);
    this.ui.m_btn_shop.onClick(this, openGuildShop);
  }

  override onEnable(): void {
    // The tab is chosen before the drawing, since refreshEmpty reads it to know which list to
    // judge.
    this.ui.m_c1.selectedIndex = MINE;
    closeWithoutGuild(this);
    this.redraw();
  }

  protected override redraw(): void {
    this.refreshMineList();
    this.refreshOtherList();
  }

  /** One cell for each that he holds. */
  private refreshMineList(): void {
    // A stack of 3 turns into [id, id, id]; an item of another type gives an empty array, which
    // flatMap drops.
    const bags = DC.selfVo.bagData.itemArr.flatMap(({ id, num }) =>
      isLuckyBag(id) ? Array.from({ length: num }, () => id) : [],
    );
    this.ui.m_list_mine.setData(bags, (id, cell: BagCell) => {
      showWorth(cell, id, true);
      cell.m_name.text = ItemMgr.getItemName(id);
      cell.setClick(() => VQGuildGiftMgr.ins.sendLuckyBag(id));
    });
    this.refreshEmpty();
  }

  private refreshOtherList(): void {
    const { ins } = VQGuildGiftMgr;
    const got = ins.giftList.filter((bag) => ins.isReceived(bag));
    const sent = ins.giftList.filter(({ username }) => username === DC.selfVo.username);
    this.ui.m_list_got.setData(got, (bag, cell: BagCell) => {
      showWorth(cell, bag.id, false);
      cell.m_name.text = bag.nickname;
      cell.setClick(null);
    });
    this.ui.m_list_sent.setData(sent, (bag, cell: BagCell) => {
      showWorth(cell, bag.id, true);
      cell.m_name.text = ItemMgr.getItemName(bag.id);
      cell.setClick(() => showContent(bag));
    });
    this.refreshEmpty();
  }

  private refreshEmpty(): void {
    const { m_c1, m_list_mine, m_list_got, m_list_sent, m_empty, m_hint, m_btn_shop } = this.ui;
    // The order here must match the controller's pages: 0 for his own, 1 for opened, 2 for given.
    // The hints below go by the same index.
    const list = [m_list_mine, m_list_got, m_list_sent][m_c1.selectedIndex];
    m_empty.visible = list.numItems === 0;
    const soldFrom = bagsSoldFrom();
    // Without guild info the level counts as 0. With bags sold from level 3, a guild of level 2
    // gets the text that names 3 and no shop button.
    const isSold = (VQGuildMgr.ins.selfGuildInfo?.fLv ?? 0) >= soldFrom;
    const shop = isSold ? "探宝团的商店里有得卖" : `探宝团${soldFrom}级起，商店里有得卖`;
    m_empty.m_hint.text = [shop, "礼物树上挂着的，都能拆", "挂一只上树，全团都有份"][
      m_c1.selectedIndex
    ];
    m_hint.visible = m_c1.selectedIndex === MINE && list.numItems > 0;
    m_btn_shop.visible = m_c1.selectedIndex === MINE && list.numItems === 0 && isSold;
  }
}

/** What the bag is worth to each who opens it, in its place. */
function showWorth({ m_item }: BagCell, id: number, withAmount: boolean): void {
  const [key, most] = worthOf(VQGuildGiftMgr.ins.giftLv, id);
  m_item.setData(key, withAmount ? most : 0);
  m_item.levelText = withAmount ? "最多" : "";
  m_item.showTips = false;
}

function showContent({ id }: GiftBag): void {
  // A bag without a row at the present gift level opens nothing.
  const row = giftRow(VQGuildGiftMgr.ins.giftLv, id);
  if (!row) return;
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGuildGiftProbView, {
    args: row.id,
    showAni: enumWindowAniType.Scale,
  });
}
