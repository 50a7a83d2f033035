/*
 * Shows one of two pages: the day's goods while the player has no bargain, or his bargain with its
 * price, cuts and countdown. redraw picks the page from the state in VQGuildHelpMgr, and this view
 * keeps no copy of that state. Clicks only send requests through the manager, whose handlers store
 * the answers and fire the events listed in follows. The timer that counts down belongs to the
 * bargain page alone.
 */
import { timer } from "../../../../engine/core";
import { eUnionHelp, GuildHelpShopChoice } from "../../../message/enums";
import {
  type CutRow,
  UI_VQGuildHelpShopMainView,
  type VQGuildHelpShopItem,
} from "../../../res/ui/VQGuildYard";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { VQGuildHelpShopTbl, VQGuildLevelTbl } from "../../tbl";
import { MsgLock } from "../../tools/MsgLock";
import { DateUtil } from "../../utils/DateUitl";
import { ServerTime } from "../../utils/ServerTime";
import { FloatEffect } from "../floatText/FloatEffect";
import { ItemMgr } from "../item/ItemMgr";
import { askToConfirm } from "../Tips/askToConfirm";
import { closeWithoutGuild } from "../VQGuild/view/closeWithoutGuild";
import { VQGuildMgr } from "../VQGuild/VQGuildMgr";
import { VQCurrencyBar } from "../VQMain/VQCurrencyBar";
import { showPlayerHead } from "../VQOtherPlayer/playerHead";
import { BARGAIN_SECONDS, goodsOfDay } from "./rules";
import { VQGuildHelpMgr } from "./VQGuildHelpMgr";

/** The stall where the members cut prices: the day's goods, or the player's bargain. */
export class VQGuildHelpShopMainView extends FUIBase<UI_VQGuildHelpShopMainView> {
  static override ui = UI_VQGuildHelpShopMainView;
  override blockOther = true;
  protected override readonly follows = [
    EventName.VQ_GUILD_PDD_SHOP_DATA_REFRESH,
    EventName.VQ_GUILD_PDD_SHOP_CUT_REFRESH,
    EventName.VQ_GUILD_LVUP,
  ];

  private readonly lock = MsgLock.getOne();

  override onAwake(): void {
    const { ui } = this;
    ui.m_btn_back.onClick(this, this.onClosePanel);
    ui.m_btn_buy.onClick(this, this.onClickBuy);
    ui.m_btn_giveUp.onClick(this, this.onClickGiveUp);
    VQCurrencyBar.fill(ui.m_top, this.module);
  }

  override onEnable(): void {
    closeWithoutGuild(this);
    this.redraw();
  }

  override onDestroy(): void {
    this.lock.clear();
  }

  protected override redraw(): void {
    const { bargain } = VQGuildHelpMgr.ins;
    // Page 0 holds the goods, page 1 the bargain.
    this.ui.m_c1.selectedIndex = Number(bargain !== undefined);
    // Cleared before either page is drawn: the goods have no countdown, and refreshBargain starts
    // the timer anew.
    timer.clear(this, this.refreshTime);
    if (bargain) this.refreshBargain();
    else this.refreshGoods();
  }

  private refreshGoods(): void {
    const { ui } = this;
    const level = VQGuildMgr.ins.selfGuildInfo?.fLv ?? 1;
    const isOver = VQGuildHelpMgr.ins.selfPDDBuyCount > 0;
    ui.m_today.text = isOver ? "今天买过了，明天再来挑一样" : "挑一样，喊团友来砍价，一天能买一样";
    // The choice moves on by the server's day. If the step is 3, the day number 10 and the table
    // has 8 rows, it begins at 30 % 8 = 6, and three goods are rows 6, 7 and 0.
    const goods = goodsOfDay(level, ServerTime.serverTime);
    ui.m_list.setData(goods, (row, cell: VQGuildHelpShopItem) => {
      cell.m_name.text = ItemMgr.getItemName(row.itemid[0][0]);
      cell.m_list.show(row.itemid);
      const [[currency, price]] = row.cost;
      cell.m_icon.icon = ItemMgr.getItemIcon(currency);
      cell.m_price.text = `${price}`;
      cell.m_btn_cut.grayed = isOver;
      cell.m_btn_cut.setClick(() => this.onClickPDD(row.id));
    });
  }

  private refreshBargain(): void {
    const { ui } = this;
    const { bargain } = VQGuildHelpMgr.ins;
    const row = bargain && VQGuildHelpShopTbl.getCfg(bargain.id);
    // Without a table row nothing more is drawn and no timer starts.
    if (!row) return;
    const [currency, before] = row.cost[0];
    const icon = ItemMgr.getItemIcon(currency);
    ui.m_rewards.show(row.itemid);
    ui.m_name.text = ItemMgr.getItemName(row.itemid[0][0]);
    ui.m_icon.icon = icon;
    ui.m_price.text = `${bargain.curPrice}`;
    ui.m_before.setVars({ price: before });
    ui.m_limit.setVars({ now: bargain.cutList.length, most: this._getLimit() ?? "" });
    // New cuts are pushed to the end of the list, so the reversed copy shows the latest on top and
    // leaves the manager's list in order.
    ui.m_hlist.setData(bargain.cutList.toReversed(), (cut, cell: CutRow) => {
      showPlayerHead(cell.m_head, cut, cell);
      cell.m_name.text = cut.nickname;
      cell.m_icon.icon = icon;
      cell.m_price.text = `${cut.cutPrice}`;
    });
    ui.m_empty.visible = bargain.cutList.length === 0;
    ui.m_btn_buy.show([currency, bargain.curPrice]);
    timer.loop(1000, this, this.refreshTime);
    // Shows the time at once instead of waiting for the first tick of the timer.
    this.refreshTime();
  }

  /** How many members may cut the price. */
  private _getLimit(): number | undefined {
    // The count in the guild's request goes first. Only if that is missing does the limit come
    // from the guild's level, and it stays undefined when that level has no row.
    const { ins } = VQGuildHelpMgr;
    const request = ins.getOne(eUnionHelp.kanyidao, ins.bargain?.guid ?? "");
    return (
      request?.count ?? VQGuildLevelTbl.getCfg(VQGuildMgr.ins.selfGuildInfo?.fLv ?? 0)?.bargain_num
    );
  }

  private refreshTime(): void {
    // A bargain begun at second 1,000 ends at 87,400, a day of 86,400 seconds later. At 87,000
    // there are 400 left. Past the end the rest is held at 0, and the timer then stops itself.
    const end = (VQGuildHelpMgr.ins.bargain?.time ?? 0) + BARGAIN_SECONDS;
    const left = Math.max(0, end - ServerTime.serverTime);
    if (left === 0) timer.clear(this, this.refreshTime);
    const time = DateUtil.getHMS_countdown(left);
    this.ui.m_time.text = left > 0 ? `剩余砍价时间 ${time}` : "砍价已结束";
  }

  private onClickPDD(id: number): void {
    // A greyed button still leads here after the day's purchase, so the tap gets a message and no
    // request is sent.
    if (VQGuildHelpMgr.ins.selfPDDBuyCount > 0)
      return FloatEffect.upItems("您今天砍价次数达到上限");
    if (this.lock.isLock) return;
    VQGuildHelpMgr.ins.guildPDDHelp(id);
    // Locks after sending, so that a quick second tap does not ask for another bargain.
    this.lock.addLock();
  }

  private onClickBuy(): void {
    if (this.ui.m_btn_buy.check()) VQGuildHelpMgr.ins.guildPDDBuy(GuildHelpShopChoice.Buy);
  }

  private onClickGiveUp(): void {
    // Giving up goes out by the same command as buying, only with another choice, and not before
    // the player has confirmed.
    askToConfirm("团友砍下来的价钱就不算数了，真的不要了吗？", () =>
      VQGuildHelpMgr.ins.guildPDDBuy(GuildHelpShopChoice.GiveUp),
    );
  }
}
