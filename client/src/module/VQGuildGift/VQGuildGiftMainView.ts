import { UI_VQGuildGiftMainView } from "../../../res/ui/VQGuildYard";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, type PageMainCtrl, UINameConst } from "../../manager/FGUI";
import { VQGuildGiftLvTbl } from "../../tbl";
import { VQGuildMgr } from "../VQGuild/VQGuildMgr";
import { CornerWindow } from "../VQGuildYard/CornerWindow";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { VQGuildGiftMainCtrl } from "./VQGuildGiftMainCtrl";
import { VQGuildGiftMgr } from "./VQGuildGiftMgr";

/** The tree, which grows with each bag that is opened. */
export class VQGuildGiftMainView extends CornerWindow<UI_VQGuildGiftMainView> {
  static override ui = UI_VQGuildGiftMainView;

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
    for (const event of [
      EventName.VQ_GUILD_GIFT_REFRESH,
      EventName.VQ_GUILD_ADD_GIFT,
      EventName.VQ_GUILD_INFO_CHANGE,
    ])
      E.ins.on(event, this, this.refreshLv);
    this.refreshLv();
    // Bags whose day is over are gone.
    VQGuildGiftMgr.ins.getGuildGiftList();
  }

  private refreshLv(): void {
    const { giftLv } = VQGuildGiftMgr.ins;
    const row = VQGuildGiftLvTbl.getCfg(giftLv) ?? VQGuildGiftLvTbl.getAlCfg().at(-1);
    const next = VQGuildGiftLvTbl.getCfg(giftLv + 1);
    const { m_chips: bar, m_level } = this.ui;
    m_level.title = `${giftLv}级`;
    bar.max = next?.level_up ?? row?.level_up ?? 0;
    bar.value = VQGuildMgr.ins.selfGuildInfo?.giftchip ?? 0;
  }
}

export function openLuckyBags(): void {
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQMyLuckyBagView, {
    showAni: enumWindowAniType.Scale,
  });
}
