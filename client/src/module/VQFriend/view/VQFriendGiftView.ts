/*
 * Runs a window with two pages, one to send gifts to a friend and one to take the gifts that came
 * by mail. On the first page the chosen row in `gift` and the amount field decide what is sent,
 * and both the daily limit and the stock bound that amount. On the second page the ids from
 * waitingGifts are sent off, and the mails that come back fill `got`. Without a friend of the
 * given name the second page still works, while the first one is hidden.
 */
import { eCmdType, fromJson, toJson } from "../../../../message/commands";
import { BondAction, FriendBondState } from "../../../../message/enums";
import { OneMailData } from "../../../../message/game/MailMsg";
import { type GiftRow, type GotRow, UI_VQFriendGiftView } from "../../../../res/ui/VQFriend";
import { ask } from "../../../manager/ask";
import { DC } from "../../../manager/DataCenter";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { FUIBase, offer } from "../../../manager/FGUI";
import { VQRelationshipFriendTbl, VQRelationshipGiftTbl } from "../../../tbl";
import { ItemMgr } from "../../item/ItemMgr";
import { askToConfirm } from "../../Tips/askToConfirm";
import { VQMailMgr } from "../../VQMail/VQMailMgr";
import { showPlayerHead } from "../../VQOtherPlayer/playerHead";
import { FriendMgr } from "../FriendMgr";
import { whyNoGift } from "../rules";
import { GiftPage, waitingGifts } from "../waitingGifts";

const { None, Bonded } = FriendBondState;
/**
 * Caps how many mails are requested and listed at once: of 25 waiting gifts, the first 20 are
 * shown.
 */
const MOST_SHOWN = 20;

/** Gifts for a friend, and those that friends have sent: what came stays his when the friend is none any more. */
export class VQFriendGiftView extends FUIBase<UI_VQFriendGiftView> {
  static override ui = UI_VQFriendGiftView;

  protected override readonly follows = [EventName.VQ_FRIEND_LIST_REFRESH, EventName.STOCK_CHANGED];
  private username = "";
  private gift = VQRelationshipGiftTbl.getAllCfg()[0];
  /** The gift that was sent last: of the next one he may have set the amount by the time that it is answered. */
  private sent: VQRelationshipGiftTbl | undefined;
  private got: OneMailData[] = [];

  override onAwake(): void {
    const { ui } = this;
    ui.m_c1.onChanged(this, this.redraw);
    // whyNoGift is asked for an amount of one, so the button refuses only when not even one more
    // may go today. With a daily_max of 5 and 5 sent, 5 + 1 is above 5.
    offer(
      this,
      ui.m_btn_send,
      () => whyNoGift(this.gift, this.sentOf(this.gift)),
      this.onClickSend,
      // The shop has what he lacks.
      (reason) => (ui.m_btn_send.grayed = Boolean(reason) || this.mostOf(this.gift) === 0),
    );
    offer(
      this,
      ui.m_btn_bond,
      () => FriendMgr.ins.whyNoBond(this.username),
      () => FriendMgr.ins.sendFriendBind(this.username, BondAction.Bond),
    );
  }

  override onEnable([username, page = GiftPage.Give]: [username: string, page?: GiftPage]): void {
    this.username = username;
    const rows = VQRelationshipGiftTbl.getAllCfg();
    // Prefers the first gift that can be sent at once and falls back to the first row. mostOf
    // counts what this friend got today, so `username` must be set before.
    this.gift = rows.find((row) => this.mostOf(row) > 0) ?? rows[0];
    this.ui.m_c1.selectedIndex = page;
    E.ins
      .on(EventName.VQ_FRIEND_GIFT_DATA_REFRESH, this, this.onSent)
      .on(EventName.REFRESH_MAILLIST, this, this.inquire)
      .on(EventName.VQ_MAIL_ANSWERED, this, this.inquire);
    this.ui.m_amount.value = 1;
    this.redraw();
    this.inquire();
  }

  /** What the friend does meanwhile leaves the amount that is set. */
  protected override redraw(): void {
    const { ui, username } = this;
    const friend = FriendMgr.ins.getFriendData(username);
    ui.m_tab_give.visible = friend !== null;
    // Whoever is no friend can get nothing, so the window turns to the received gifts. The friend
    // list relies on this when it opens the window with an empty name.
    if (!friend) ui.m_c1.selectedIndex = GiftPage.Got;
    ui.m_got.setData(this.got, (mail, cell) => this.renderGot(mail, cell));
    ui.m_empty.visible = ui.m_c1.selectedIndex === GiftPage.Got && this.got.length === 0;
    ui.m_tab_got.m_red.visible = this.got.length > 0;
    if (!friend) return;
    showPlayerHead(ui.m_head, friend);
    ui.m_name.text = friend.nickname;
    const need = VQRelationshipFriendTbl.feed_need ?? 0;
    const [own = None] = FriendMgr.ins.friendBindList[username] ?? [];
    const goal = own === Bonded ? "" : `，到 ${need} 就能结缔`;
    ui.m_degree.text = `友情 ${friend.degree}${goal}`;
    ui.m_btn_bond.title = own === Bonded ? "已结缔" : own === None ? "结缔" : "等回话";
    ui.m_list.setData(VQRelationshipGiftTbl.getAllCfg(), (row, cell) => this.renderGift(row, cell));
    // The upper bound stays at 1 even if nothing can be sent, so the amount of 1 that is set
    // elsewhere remains within range.
    ui.m_amount.max = Math.max(this.mostOf(this.gift), 1);
  }

  private onSent(): void {
    // If he sends gift A and sets 3 of gift B before the answer comes, the 3 stays. Only the
    // amount of the gift that was answered goes back to 1.
    if (this.gift === this.sent) this.ui.m_amount.value = 1;
    this.redraw();
  }

  /** Today, to this friend. */
  private sentOf({ id }: VQRelationshipGiftTbl): number {
    return FriendMgr.ins.getFriendData(this.username)?.sendItem?.[id] ?? 0;
  }

  private leftOf(row: VQRelationshipGiftTbl): number {
    return row.daily_max - this.sentOf(row);
  }

  /** So many he can send now. */
  private mostOf(row: VQRelationshipGiftTbl): number {
    // With a daily_max of 10, 3 sent and 2 in stock, 7 are left for today but only 2 can go.
    return Math.min(this.leftOf(row), DC.getItemCostNum(row.item));
  }

  private renderGift(row: VQRelationshipGiftTbl, cell: GiftRow): void {
    // The first tap chooses. Of what he lacks, the next one tells where it is had.
    cell.m_item.showTips = row === this.gift && DC.getItemCostNum(row.item) === 0;
    cell.m_item.setData(row.item, DC.getItemCostNum(row.item));
    cell.m_name.text = ItemMgr.getItemName(row.item);
    // Shows what the gift really brings today: one worth 10 shows 4 if the friendship can grow by
    // only 4 more.
    const friendly = Math.min(row.friendly, FriendMgr.ins.friendlyLeft);
    cell.m_friendly.setVars({ friendly });
    cell.m_left.setVars({ left: this.leftOf(row) });
    cell.m_c1.selectedIndex = Number(row === this.gift);
    cell.m_rowBg.state = row === this.gift ? "selected" : "normal";
    cell.setClick(() => {
      this.gift = row;
      this.ui.m_amount.value = 1;
      this.redraw();
    });
  }

  private onClickSend(): void {
    const { gift, ui, username } = this;
    const amount = ui.m_amount.value;
    if (!DC.chkItemCostEnough([[gift.item, amount]], true)) return;
    // Gift, name and amount are taken at the click, so a confirmation given later sends just what
    // was asked about. `sent` is set here and not before, since he may still say no.
    const send = () => {
      this.sent = gift;
      FriendMgr.ins.sendFlower(username, gift.id, amount);
    };
    // The last one may grow by less than it is worth.
    const left = FriendMgr.ins.friendlyLeft;
    // Asks only if at least one whole gift would bring nothing. With a gift worth 10 and 25 left,
    // three go at once, as 20 is below 25 and the third still adds 5. With 20 left the third adds
    // nothing, so he is asked. With nothing left even a single gift asks.
    if (gift.friendly * (amount - 1) < left) return send();
    const told = left > 0 ? `今天的友情只能再长 ${left} 点。` : "今天的友情已经长满了。";
    askToConfirm(`${told}\n礼物照样送到，还送吗？`, send);
  }

  protected override inquire(): void {
    const ids = waitingGifts()
      .slice(0, MOST_SHOWN)
      .map(({ mailId }) => mailId);
    // Mails that are no longer waiting vanish at once, without the answer. The others stay in view
    // until it replaces the list.
    this.got = this.got.filter(({ mailId }) => ids.includes(mailId));
    this.redraw();
    if (ids.length === 0) return;
    const strvalue: [ReturnType<typeof toJson<string[]>>] = [toJson(ids)];
    ask(this, eCmdType.mailDatas, { strvalue, parallel: true }, ({ value1: [, , mails] }) => {
      this.got = (fromJson(mails) ?? []).map((mail) => new OneMailData().copydata(mail));
      this.redraw();
    });
  }

  private renderGot(mail: OneMailData, cell: GotRow): void {
    cell.m_title.text = mail.title;
    cell.m_text.text = mail.content;
    cell.m_rewards.show(ItemMgr.getItemArr(mail.bonus, true));
    // One tap takes them all, also those that are not shown yet.
    cell.m_btn_get.setClick(() => VQMailMgr.reqGetMailByMailDatas(waitingGifts()));
  }
}
