/*
 * Draws a partner's star page and sends the request for the next star. `show` has to run first,
 * since it sets both the id that `onUp` sends and the cost that `onUp` checks.
 */
import { LedgerAction } from "../../../message/enums";
import { UI_UpgradeComp } from "../../../res/ui/VQFriendship";
import { DC } from "../../manager/DataCenter";
import { VQFriendshipLedgerTbl, VQFriendshipStarTbl } from "../../tbl";
import { VQDogNet } from "../VQDogHouse/VQDogNet";
import { checkCanUpStar } from "./calls";
import { getPropStr, setStarList } from "./looks";

/** A partner's stars, and the way to the next. */
export class UpgradeComp extends UI_UpgradeComp.Base {
  private id = 0;

  override onConstruct(): void {
    this.m_btn_up.onClick(this, this.onUp);
  }

  show(id: number): void {
    this.id = id;
    const star = DC.selfVo.flData.dic[id]?.star ?? 0;
    // With 2 stars this reads the rows of 2 and 3. A missing next row means full stars, and a
    // partner outside the record counts as 0 stars.
    const [now, next] = [star, star + 1].map((at) =>
      VQFriendshipStarTbl.getCfgByIdAndStartLevel(id, at),
    );
    setStarList(this.m_stars, star, true);
    // The next row's text wins over the present one's. It splits at the full-width colon; without
    // one, the words stay empty.
    const [name = "", words = ""] = ((next ?? now)?.skill_desc ?? "").split("：");
    this.m_skill.text = star > 0 ? `${name} ${now?.skill_lv ?? star}级` : `${name}（一星学会）`;
    this.m_skillDesc.text = words;
    this.m_attr.text = `现在：${getPropStr(now?.attribute, false) || "还没有星"}`;
    this.m_nextAttr.text = next ? `下一星：${getPropStr(next.attribute, false)}` : "已经满星";
    this.m_isMax.selectedIndex = Number(!next);
    const tips = VQFriendshipLedgerTbl.getCfg(id)?.element_tips ?? "";
    this.m_tips.text = next ? tips : "会的都学全了";
    this.m_cost.show(next?.up_item ?? []);
    this.m_btn_up.m_red.improves = checkCanUpStar(id, star);
  }

  private onUp(): void {
    if (this.m_cost.check()) VQDogNet.reqFriendshipLedger(LedgerAction.Star, this.id);
  }
}
