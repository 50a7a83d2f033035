/*
 * Asks for confirmation before a friend is deleted, and closes once FriendMgr no longer knows that
 * friend.
 */
import { marked } from "../../../../../engine";
import { UI_VQFriendDelView } from "../../../../res/ui/VQFriend";
import { EventName } from "../../../manager/EventName";
import { FUIBase } from "../../../manager/FGUI";
import { showPlayerHead } from "../../VQOtherPlayer/playerHead";
import { FriendMgr } from "../FriendMgr";

/** Asks once more before a friend goes. */
export class VQFriendDelView extends FUIBase<UI_VQFriendDelView> {
  static override ui = UI_VQFriendDelView;
  protected override readonly follows = [EventName.VQ_FRIEND_LIST_REFRESH];

  private username = "";

  override onAwake(): void {
    this.ui.m_btn_cancel.onClick(this, this.onClosePanel);
    // The click only sends the request. The window stays until redraw finds the friend gone.
    this.ui.m_btn_ok.onClick(this, () => FriendMgr.ins.sendDeleteFriend(this.username));
  }

  override onEnable(username: string): void {
    this.username = username;
    this.redraw();
  }

  protected override redraw(): void {
    const friend = FriendMgr.ins.getFriendData(this.username);
    // This ends the window after a deletion, whichever side it came from, and also when it is
    // opened for somebody who is no friend.
    if (!friend) return this.close();
    const { ui } = this;
    showPlayerHead(ui.m_head, friend);
    ui.m_name.text = friend.nickname;
    ui.m_question.text = marked`删了以后，${friend.nickname}的列表里也不再有你。友情和亲密都会清零。`;
  }
}
