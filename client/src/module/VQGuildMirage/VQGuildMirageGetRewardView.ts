/*
 * Shows the entries handed over on opening, with a button that appears only if at least one of
 * them is an item of the lucky bag type. The button leads on to the guild's gift window by closing
 * this popup and the mirage's windows, then raising the event for it.
 */
import { ItemGS2C } from "../../../message/game/ItemGS2C";
import { UI_VQGuildMirageGetRewardView } from "../../../res/ui/VQGuildMirage";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { VQItemTbl } from "../../tbl";
import type { RewardEntry } from "../item/RewardEntry";
import { SpoilsPopup } from "../VQGuildWorld/view/SpoilsPopup";

/** `VQItem.type` */
const LUCKY_BAG = 7;
const SPOILS_PAGE = 1;

/** What a box of the mirage held. Lucky bags are shared out on the guild's page of spoils. */
export class VQGuildMirageGetRewardView extends SpoilsPopup<UI_VQGuildMirageGetRewardView> {
  static override ui = UI_VQGuildMirageGetRewardView;

  override onAwake(): void {
    super.onAwake();
    this.ui.m_btn_get.onClick(this, this.onGotoGet);
  }

  override onEnable(datas: readonly RewardEntry[] = []): void {
    // Entries whose data is no ItemGS2C, or whose id has no row in the table, don't count; an
    // empty list hides the button.
    this.ui.m_btn_get.visible = datas.some(
      ({ data }) => data instanceof ItemGS2C && VQItemTbl.getCfg(data.id)?.type === LUCKY_BAG,
    );
    this.showEntries(datas);
  }

  onGotoGet(): void {
    const { VQGuildMirageView, VQGuildMirageView2, VQGuildMirageBoxRewardView } = UINameConst;
    this.close();
    for (const { uiName } of [VQGuildMirageView, VQGuildMirageView2, VQGuildMirageBoxRewardView])
      FGUIManager.ins.closePanel(uiName);
    E.ins.event(EventName.VQ_OPEN_OR_CLOSE_GUILD_GIFT_MAIN_VIEW, [true, SPOILS_PAGE, 0]);
  }
}
