import { UI_VQGuildSouvenirView } from "../../../res/ui/VQGuildYard";
import { DataCenter } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { VQGuildMgr } from "../VQGuild/VQGuildMgr";
import { GiftPage } from "./GiftPage";
import { openLuckyBags } from "./VQGuildGiftMainView";
import { VQGuildGiftMgr } from "./VQGuildGiftMgr";

/** What the members give each other. */
export class VQGuildSouvenirView extends GiftPage<UI_VQGuildSouvenirView> {
  static override ui = UI_VQGuildSouvenirView;

  protected readonly areSpoils = false;
  protected readonly logged = "点击伴手礼一键领取";

  protected get takenToday(): number {
    return VQGuildGiftMgr.ins.giftSouvenirReceiveCount;
  }

  override onAwake(): void {
    super.onAwake();
    this.ui.m_btn_anonymous.onClick(this, this.onClickAnonymous);
  }

  override onEnable(): void {
    super.onEnable();
    E.ins.on(EventName.VQ_GUILD_GIFT_ANONYMOUS_REFRESH, this, this.refreshAnonymous);
    this.refreshAnonymous();
  }

  protected onClickGo(): void {
    openLuckyBags();
  }

  private refreshAnonymous(): void {
    this.ui.m_btn_anonymous.selected = VQGuildMgr.ins.giftAnonymous === 1;
  }

  /** The tick stays as it is until the server agrees. */
  private onClickAnonymous(): void {
    const turnsOn = VQGuildMgr.ins.giftAnonymous === 0;
    this.refreshAnonymous();
    VQGuildGiftMgr.ins.sendGuildAnonymous(Number(turnsOn));
    if (turnsOn) DataCenter.ShuShuClient("探宝团", "探宝团礼物", "点击匿名发放", "");
  }
}
