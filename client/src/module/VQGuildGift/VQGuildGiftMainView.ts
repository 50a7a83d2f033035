import { UI_VQGuildGiftMainView } from "../../../res/ui/VQGuildYard";
import { EventName } from "../../manager/EventName";
import { type PageMainCtrl } from "../../manager/FGUI";
import { VQGuildGiftLvTbl } from "../../tbl";
import { VQGuildMgr } from "../VQGuild/VQGuildMgr";
import { CornerWindow } from "../VQGuildYard/CornerWindow";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { VQGuildGiftMainCtrl } from "./VQGuildGiftMainCtrl";
import { VQGuildGiftMgr } from "./VQGuildGiftMgr";
import { openLuckyBags } from "./openLuckyBags";

/** The tree, which grows with each bag that is hung on it. */
export class VQGuildGiftMainView extends CornerWindow<UI_VQGuildGiftMainView> {
  static override ui = UI_VQGuildGiftMainView;

  protected override readonly follows = [
    EventName.VQ_GUILD_GIFT_REFRESH,
    EventName.VQ_GUILD_ADD_GIFT,
    EventName.VQ_GUILD_INFO_CHANGE,
  ];
  protected readonly ctrl: PageMainCtrl = VQGuildGiftMainCtrl.ctrl;

  override onAwake(): void {
    super.onAwake();
    const { ui } = this;
    const dots = VQReddotManager.ins;
    dots.bindReddot(ui.m_red, VQReddotConst.guildGiftUp);
    dots.bindReddot(ui.m_tab_souvenirs.m_red, VQReddotConst.guildGiftSouvenir);
    dots.bindReddot(ui.m_tab_spoils.m_red, VQReddotConst.guildGiftSpoil);
    ui.m_btn_bag.onClick(this, openLuckyBags);
  }

  override onEnable(tab?: number): void {
    super.onEnable(tab);
    this.redraw();
    // Bags whose day is over are gone.
    VQGuildGiftMgr.ins.getGuildGiftList();
  }

  /** What has grown is marked while he looks. */
  override onDisable(): void {
    VQGuildGiftMgr.ins.noteSeen();
  }

  protected override redraw(): void {
    const { giftLv } = VQGuildGiftMgr.ins;
    // Gifts go on bringing chips to a tree that has its last level.
    const next = VQGuildGiftLvTbl.getCfg(giftLv + 1) ?? VQGuildGiftLvTbl.getAlCfg().at(-1);
    this.ui.m_level.title = `${giftLv}级`;
    this.ui.m_chips.set({
      max: next?.level_up ?? 0,
      value: VQGuildMgr.ins.selfGuildInfo?.giftchip ?? 0,
    });
  }
}
