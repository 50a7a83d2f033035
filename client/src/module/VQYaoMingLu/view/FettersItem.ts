/*
 * Draws one bond of a name book and raises it by a star. Each refresh works out the next star and
 * whether the held badges pay for it, and the background, the button and the tap all go by that
 * one result. A tap sends the wanted star to the server, whose answer sets off the effects.
 */
import { UpgradeFetterC2GS, UpgradeFetterGS2C } from "../../../../message/game/FairyMsg";
import { onDark } from "../../../../res/ui/VQCommon";
import type { UI_FettersItem } from "../../../../res/ui/VQYaoMingLu";
import { askRecord } from "../../../manager/ask";
import { DC } from "../../../manager/DataCenter";
import { FUIBase } from "../../../manager/FGUI";
import { type VQFairyFettetesEffectTbl, type VQFairyFettetsTbl, VQQualityTbl } from "../../../tbl";
import { FloatEffect } from "../../floatText/FloatEffect";
import { ItemMgr } from "../../item/ItemMgr";
import { starsOf } from "../rules/book";
import { VQYaoMingLuMgr } from "../VQYaoMingLuMgr";

/** One bond: its stars, and what the next one costs and gives. */
export class FettersItem extends FUIBase<UI_FettersItem> {
  refresh(row: VQFairyFettetsTbl): void {
    const { ui } = this;
    const manager = VQYaoMingLuMgr.ins;
    const stars = starsOf(row.id);
    const starLv = manager.getFettersData(row.fairyNamebook_ID, row.id)?.starLv ?? 0;
    const next = manager.getNextStar(row);
    // A complete bond has no next star, so its last one is shown instead and the item still has
    // properties and badges to display.
    const shown = next ?? stars[stars.length - 1];
    const canRaise = next !== undefined && manager.checkFettersCosts(next.needBadge);

    ui.m_rowBg.state = canRaise ? "new" : "normal";
    ui.m_title.set({
      text: row.fettersName,
      color: ItemMgr.getQualityColor(VQQualityTbl.getRealQuality(row.qality) - 1),
    });
    ui.m_type.text = manager.getFettersTypeName(row.type);
    ui.m_stars.value = starLv;
    // With no star yet, the first star's story is shown; with three, it is the third's, at index
    // 2.
    ui.m_story.text = stars[Math.max(0, starLv - 1)].des;
    ui.m_props.text = manager
      .getProp(shown)
      .map(({ name, val, unit }) => `${name}+${val}${unit}`)
      .join("\n");
    ui.m_badges.setData(shown.needBadge, ([id, need], cell) => {
      const have = DC.getBagData().getBadge(id)?.num ?? 0;
      cell.setData(id);
      if (next)
        cell.m_count.text = `[color=${have < need ? onDark.lacking : onDark.gain}]${have}[/color]/${need}`;
    });
    ui.m_full.visible = !next;
    ui.m_btn_up.set({
      visible: next !== undefined,
      grayed: !canRaise,
      title: starLv === 0 ? "激活" : "升星",
    });
    ui.m_btn_up.m_red.improves = canRaise;
    // The gray button still takes taps, so that the player learns where badges come from. When
    // canRaise holds, shown is the next star and not the fallback.
    ui.m_btn_up.setClick(() =>
      canRaise
        ? this.raise(shown)
        : FloatEffect.upItems("名牌不足，去秘境里找找，或者拿登塔积分换"),
    );
  }

  /**
   * The request names the star to be reached, not a step upwards.
   */
  private raise({ fetterId, starLevel }: VQFairyFettetesEffectTbl): void {
    askRecord(
      this,
      UpgradeFetterC2GS.with({ fetterId, starLv: starLevel }),
      { answer: UpgradeFetterGS2C },
      ({ addSoul }) => {
        FloatEffect.upItems(`缚灵值 +${addSoul}`);
        this.ui.m_t0.play();
      },
    );
  }
}
