/*
 * Lets the player pick things of one kind and hands the picks to the chat. Opening copies the list
 * held by `ChatManager`, clicks change that copy and redraw, and only the share button writes it
 * back, sends the update event and closes. The copy may also hold entries of other kinds, so the
 * count and the limit span them all.
 */
import type { ChatShareTypeEm } from "../../../message/enums";
import { type ShareRow, UI_VQChatShareView } from "../../../res/ui/VQChatInput";
import { ChatManager, type ShareEntry } from "../../manager/ChatManager";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { shareKey } from "../chat/chatWords";
import { FloatEffect } from "../floatText/FloatEffect";
import { ItemMgr } from "../item/ItemMgr";
import { whyNoShares } from "./rules";
import { shareKinds } from "./shareKinds";

/** Chooses which of the player's things the next line shows. */
export class VQChatShareView extends FUIBase<UI_VQChatShareView> {
  static override ui = UI_VQChatShareView;

  private type!: ChatShareTypeEm;
  private shares: ShareEntry[] = [];

  override onAwake(): void {
    this.ui.m_btn_share.onClick(this, this.onClickShare);
  }

  override onEnable(type: ChatShareTypeEm): void {
    this.type = type;
    // Each entry is copied too, so leaving the view without the share button keeps the manager's
    // list as it was.
    this.shares = ChatManager.ins.shareData.map((entry) => ({ ...entry }));
    this.ui.m_ribbon.text = shareKinds[type].title;
    this.refreshView();
  }

  protected override redraw(): void {
    this.refreshView();
  }

  refreshView(): void {
    const { ui, type } = this;
    const things = shareKinds[type].owned().map((thing) => ({ type, ...thing }));
    ui.m_list.setData(things, (thing, cell) => this.onRenderItem(thing, cell));
    ui.m_empty.visible = things.length === 0;
    ui.m_count.setVars({ count: this.shares.length });
  }

  private onRenderItem(thing: ShareEntry, cell: ShareRow): void {
    const key = shareKey(thing.type, thing.data);
    cell.m_item.showTips = false;
    cell.m_item.setData(key);
    cell.m_name.text = ChatManager.ins.getShareName(thing.type, thing.data);
    cell.m_note.text = ItemMgr.ins.getItemCfgOrCurrcencyCfg(key)?.desc ?? "";
    cell.m_note.visible = cell.m_note.text !== "";
    cell.m_c1.selectedIndex = Number(this.chosenAt(thing) >= 0);
    cell.setClick(() => this.onClickItem(thing));
  }

  /**
   * The rows are built anew on every refresh, so a pick is recognised by type and uid, not by
   * reference. Gives -1 when it is not picked.
   */
  private chosenAt({ type, uid }: ShareEntry): number {
    return this.shares.findIndex((share) => share.type === type && share.uid === uid);
  }

  private onClickItem(thing: ShareEntry): void {
    const at = this.chosenAt(thing);
    // Asked only when adding, with the count as it would become: with three picked, 4 is refused,
    // yet a picked thing can still be taken off.
    const reason = at < 0 && whyNoShares(this.shares.length + 1);
    if (reason) return FloatEffect.upItems(reason);
    if (at >= 0) this.shares.splice(at, 1);
    else this.shares.push(thing);
    this.refreshView();
  }

  private onClickShare(): void {
    ChatManager.ins.shareData = this.shares;
    E.ins.event(EventName.VQ_CHAT_SHARE_UPDATE);
    this.close();
  }
}
