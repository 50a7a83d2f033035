/*
 * Lists the friends in order, with buttons for gifts, dog and chat in each row, and shows one open
 * bond request at a time. Nearly all of it is read afresh from FriendMgr, VQTeamCtrl and
 * waitingGifts on each redraw; only `asking` is kept between them, so that the shown request does
 * not change under the player's finger. The view stands alone or sits inside VQFriendManagerView,
 * which wraps it and enables and disables it by hand.
 */
import { PartnerDataSource } from "../../../../message/enums";
import { type FriendRow, UI_VQFriendListView } from "../../../../res/ui/VQFriend";
import { ChatManager } from "../../../manager/ChatManager";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { enumWindowAniType, FGUIManager, FUIBase, UINameConst } from "../../../manager/FGUI";
import { StringUtils } from "../../../utils/StringUtils";
import { offerJump } from "../../jump/offerJump";
import { VQReddotConst } from "../../VQReddot/VQReddotConst";
import { VQReddotManager } from "../../VQReddot/VQReddotManager";
import { VQTeamCtrl } from "../../VQTeam/VQTeamCtrl";
import { type Friend, FriendMgr } from "../FriendMgr";
import { GiftPage, waitingGifts } from "../waitingGifts";
import { seenText, showBindApply, showWho } from "./showFriend";

const PERSONAL_TAB = 5;
/**
 * Has to equal FriendTab.Add of VQFriendManagerView. That file imports this one, so importing the
 * enum here would close a circle.
 */
const ADD_TAB = 0;
/** The row of `VQGamePanel` of those who sit round the fire. */
const PARTNERS = 1218;

/** The friends: those online first, then by closeness. Any window can have it as a page. */
export class VQFriendListView extends FUIBase<UI_VQFriendListView> {
  static override ui = UI_VQFriendListView;
  protected override readonly follows = [
    EventName.VQ_FRIEND_LIST_REFRESH,
    EventName.VQ_FRIEND_ONLINE_REFRESH,
    EventName.VQ_FRIEND_INTIMACY_REFRESH,
    EventName.VQ_FRIEND_GIFT_DATA_REFRESH,
    EventName.VQ_FRIEND_FEED_PARTNER_SUCCESS,
    EventName.VQ_TEAM_FIRENDSHIP_COIN_LIST_UPDATED,
    EventName.REFRESH_MAIL_RED,
    EventName.SERVER_TIME_UPDATE,
  ];

  /** Whose wish for a bond, or for its end, is shown. */
  private asking: string | undefined = undefined;

  override onAwake(): void {
    const { m_btn_manage, m_btn_friendship, m_btn_gifts, m_btn_coins } = this.ui;
    m_btn_manage.onClick(this, () => open(UINameConst.VQFriendManagerView, ADD_TAB));
    offerJump(this, m_btn_friendship, PARTNERS);
    // No friend is meant here, hence the empty name: the gift window then shows only what was
    // received.
    m_btn_gifts.onClick(this, () => open(UINameConst.VQFriendGiftView, ["", GiftPage.Got]));
    m_btn_coins.onClick(this, () => VQTeamCtrl.rTeamFriendshipCoinGet());
    VQReddotManager.ins.bindReddot(m_btn_manage.m_red, VQReddotConst.chatFriendApply);
    VQReddotManager.ins.bindReddot(m_btn_gifts.m_red, VQReddotConst.chatFriendGift);
    VQReddotManager.ins.bindReddot(m_btn_coins.m_red, VQReddotConst.chatFriendship);
  }

  private get friends(): Friend[] {
    // toSorted leaves the list of FriendMgr as it is. A later key counts only when all before it
    // are equal, so a friend online with no intimacy still stands above one offline with 500. Each
    // read sorts anew, which is why redraw reads it once and keeps the result.
    return FriendMgr.ins.friendList.toSorted(
      (a, b) =>
        b.online - a.online ||
        b.intimacy - a.intimacy ||
        b.degree - a.degree ||
        b.combatPower - a.combatPower,
    );
  }

  override onEnable(): void {
    this.redraw();
    // Whose dog waits may stand further down.
    const hungry = this.friends.findIndex(({ username }) => FriendMgr.ins.canFeed(username));
    // findIndex gives -1 if no dog waits and 0 if he is already at the top; neither needs a
    // scroll. The redraw above has to come first, as it fills the rows that are scrolled to.
    if (hungry > 0) this.ui.m_list.leadTo(hungry, this);
  }

  protected override redraw(): void {
    this.refreshCoins();
    const { ui, friends } = this;
    ui.m_btn_gifts.visible = waitingGifts().length > 0;
    ui.m_list.setData(friends, (friend, cell) => this.renderFriend(friend, cell));
    ui.m_empty.visible = friends.length === 0;
    const asks = friends.filter(({ username }) => FriendMgr.ins.checkBind(username));
    // Whoever comes online in the middle of it waits until this one has his answer.
    const asking = asks.find(({ username }) => username === this.asking) ?? asks.at(0);
    // Remembers who is shown for the next redraw. With no requests left it becomes undefined and
    // the panel hides.
    this.asking = asking?.username;
    ui.m_apply.visible = asking !== undefined;
    if (asking) showBindApply(this, ui.m_apply, asking);
  }

  /** What fighting beside others has brought. */
  private refreshCoins(): void {
    this.ui.m_btn_coins.visible = VQTeamCtrl.data.friendshipCoinList.length > 0;
  }

  private renderFriend(friend: Friend, cell: FriendRow): void {
    const { username, nickname, unionName, intimacy, degree, headIcon, cLv, sex, curTitle } =
      friend;
    showWho(cell, friend);
    const isBonded = FriendMgr.ins.isBonded(username);
    cell.m_state.text = seenText(friend);
    cell.m_intimacy.setVars({ intimacy: StringUtils.convertNum(intimacy, 0) });
    cell.m_intimacy.visible = intimacy > 0;
    // Gifts come first: only who is bonded feeds the other's dog.
    cell.m_degree.setVars({ degree });
    // The two numbers share the place: a degree of 40 shows while intimacy is 0, and gives way as
    // soon as intimacy is 1.
    cell.m_degree.visible = degree > 0 && intimacy === 0;
    cell.m_bond.visible = isBonded;
    cell.m_red.visible = FriendMgr.ins.canFeed(username);
    cell.m_online.selectedPage = friend.online ? "here" : "away";
    cell.m_btn_gift.setClick(() => open(UINameConst.VQFriendGiftView, [username]));
    cell.m_btn_dog.setClick(() => {
      // The feeding window closes itself where there is no bond, so for the others the dog's data
      // is requested with the source Home instead. isBonded dates from the drawing of the row and
      // changes with the next redraw.
      if (isBonded) open(UINameConst.VQFeedDogView, [username, PartnerDataSource.Friends]);
      else FriendMgr.ins.sendFriendPartnerData(username, PartnerDataSource.Home);
    });
    cell.m_btn_chat.setClick(() => {
      // Must be in place before the event goes out, because the event's arguments do not say whom
      // the chat is with.
      ChatManager.ins.tempPlayerData = {
        userName: username,
        nickName: nickname,
        guildName: unionName,
        face: { headIcon, cLv, sex, curTitle },
      };
      E.ins.event(EventName.VQ_OPEN_OR_CLOSE_CHAT_VIEW, [true, PERSONAL_TAB, 0]);
    });
  }
}

/**
 * These signatures tie each window to its own arguments. The body casts both away, so a wrong pair
 * is caught only here, and a further window needs a signature of its own.
 */
function open(view: typeof UINameConst.VQFriendGiftView, args: [string, GiftPage?]): void;
function open(view: typeof UINameConst.VQFeedDogView, args: [string, PartnerDataSource]): void;
function open(view: typeof UINameConst.VQFriendManagerView, args: number): void;
function open(view: unknown, args: unknown): void {
  FGUIManager.ins.createOrOpenPanel2(view as typeof UINameConst.VQFriendGiftView, {
    args: args as [string],
    showAni: enumWindowAniType.Scale,
  });
}
