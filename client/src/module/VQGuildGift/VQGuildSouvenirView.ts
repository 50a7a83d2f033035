/*
 * Fills in the souvenir side of `GiftPage` and adds the switch for giving anonymously. A tap sends
 * the wanted state through `VQGuildGiftMgr` to `VQGuildMgr`, and each redraw reads it back from
 * there.
 */
import { eCmdType } from "../../../message/commands";
import { UI_VQGuildSouvenirView } from "../../../res/ui/VQGuildYard";
import { isAsking } from "../../manager/ask";
import { DataCenter } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { VQGuildMgr } from "../VQGuild/VQGuildMgr";
import { GiftPage } from "./GiftPage";
import { openLuckyBags } from "./openLuckyBags";
import { VQGuildGiftMgr } from "./VQGuildGiftMgr";

/** What the members give each other. */
export class VQGuildSouvenirView extends GiftPage<UI_VQGuildSouvenirView> {
  static override ui = UI_VQGuildSouvenirView;

  /**
   * This replaces the list of `GiftPage`, so the event for a new bag has to be repeated.
   */
  protected override readonly follows = [
    EventName.VQ_GUILD_ADD_GIFT,
    EventName.VQ_GUILD_GIFT_ANONYMOUS_REFRESH,
  ];
  protected readonly areSpoils = false;
  protected readonly logged = "点击伴手礼一键领取";

  protected get takenToday(): number {
    return VQGuildGiftMgr.ins.giftSouvenirReceiveCount;
  }

  override onAwake(): void {
    super.onAwake();
    this.ui.m_btn_anonymous.onClick(this, this.onClickAnonymous);
  }

  protected override redraw(): void {
    super.redraw();
    this.refreshAnonymous();
  }

  protected onClickGo(): void {
    openLuckyBags();
  }

  /** The tick stands as he has tapped it until the last tap is answered. */
  private refreshAnonymous(): void {
    // Any redraw, such as for a new bag, would otherwise set the tick back to the old value while
    // the request is under way.
    if (isAsking(VQGuildMgr.ins, eCmdType.unionAnonymous)) return;
    this.ui.m_btn_anonymous.selected = VQGuildMgr.ins.giftAnonymous === 1;
  }

  private onClickAnonymous(): void {
    // The button's state is read as the one wanted after the tap, and sent as 1 or 0.
    const turnsOn = this.ui.m_btn_anonymous.selected;
    VQGuildGiftMgr.ins.sendGuildAnonymous(Number(turnsOn));
    if (turnsOn) DataCenter.ShuShuClient("探宝团", "探宝团礼物", "点击匿名发放", "");
  }
}
