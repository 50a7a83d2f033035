import { UI_ButtonMonus } from "../../../../res/ui/VQMain/idleWindows";
import type { privilegeType } from "../../../../message/enums";
import { DC } from "../../../manager/DataCenter";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import type { FUIBase } from "../../../manager/FGUI";
import { VQMonthCardTbl, VQPrivilegeTbl } from "../../../tbl";
import { ServerTime } from "../../../utils/ServerTime";
import { ItemMgr } from "../../item/ItemMgr";
import { offerJump } from "../../jump/offerJump";
import { holdsCard, MONTH_CARDS } from "../../VQIdleReward/rules";

/** The row of `VQGamePanel` that sells the cards. */
const CARD_SHOP = 1341;
const NAMES = ["月卡", "终身卡"];

/** What a card adds where it stands, and whether the player holds it. A tap leads to where it is sold. */
export class VQButtonBonus extends UI_ButtonMonus.Base {
  private cardId = 0;

  /**
   * `index` counts in `MONTH_CARDS`. `gathersBy` is the privilege by which this window gathers. A card
   * that has another one names its daily jade, which is true everywhere.
   */
  setData(view: FUIBase, index: number, gathersBy?: privilegeType): this {
    this.cardId = MONTH_CARDS[index];
    const card = VQMonthCardTbl.getCfg(this.cardId);
    const privilege = VQPrivilegeTbl.getCfg(card?.privilegeid ?? 0);
    const [daily, count] = card?.bonus2[0] ?? ["GOLD", 0];
    this.title = NAMES[index];
    // Up to the first comma; the rest is a joke.
    this.m_desc.text =
      privilege?.privilegeType === gathersBy
        ? (privilege?.desc.split("，")[0] ?? "")
        : `每天${count}${ItemMgr.getItemName(daily)}`;
    offerJump(view, this, CARD_SHOP);
    E.ins.on(EventName.VQ_HANGUP_TIME_CHANGED, this, this.refresh);
    this.refresh();
    return this;
  }

  private refresh(): void {
    const page = Number(holdsCard(DC.selfVo, this.cardId, ServerTime.serverTime));
    if (page > this.m_c1.selectedIndex) this.m_t0.play();
    this.m_c1.selectedIndex = page;
  }
}

UI_ButtonMonus.bind(VQButtonBonus);
