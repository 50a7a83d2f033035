import { UI_ButtonMonus } from "../../../../res/ui/VQMain/idleWindows";
import { DC } from "../../../manager/DataCenter";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { VQMonthCardTbl, VQPrivilegeTbl } from "../../../tbl";
import { ServerTime } from "../../../utils/ServerTime";
import { JumpView } from "../../jump/JumpView";
import { holdsCard, MONTH_CARDS } from "../../VQIdleReward/rules";

/** The row of `VQGamePanel` that sells the cards. */
const CARD_SHOP = 1341;
const NAMES = ["月卡", "终身卡"];

/** What a card adds to idling, and whether the player holds it. A tap leads to where it is sold. */
export class VQButtonBonus extends UI_ButtonMonus.Base {
  private cardId = 0;

  /** `index` counts in `MONTH_CARDS`. */
  setData(index: number): this {
    this.cardId = MONTH_CARDS[index];
    const [privilege = 0] = [VQMonthCardTbl.getCfg(this.cardId)?.privilegeid ?? []].flat();
    this.title = NAMES[index];
    // Up to the first comma; the rest is a joke.
    this.m_desc.text = VQPrivilegeTbl.getCfg(privilege)?.desc.split("，")[0] ?? "";
    this.setClick(() => JumpView.jump(CARD_SHOP));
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
