/*
 * Shows what a reset would give back and sends it when confirmed. With a skill in the arguments it
 * is about that skill, otherwise about the whole book. The refund is worked out once on opening,
 * and it also decides the question, the visible parts and whether a click sends anything.
 */
import { FairyFetter, ResetFetterC2GS } from "../../../../message/game/FairyMsg";
import { UI_VQYMLResetView } from "../../../../res/ui/VQYaoMingLu";
import { askRecord } from "../../../manager/ask";
import { FUIBase } from "../../../manager/FGUI";
import { FloatEffect } from "../../floatText/FloatEffect";
import { mergePairs } from "../../item/rules";
import { bookRefund, type BookSkill, skillRefund, skillsOf } from "../rules/book";
import { VQYaoMingLuMgr } from "../VQYaoMingLuMgr";
import { bookName } from "./books";

const EMPTY = "这一册还是空的";

/** Gives back all that a book has cost, or one of its skills. */
export class VQYMLResetView extends FUIBase<UI_VQYMLResetView> {
  static override ui = UI_VQYMLResetView;
  override beginsAnew = true;

  override onEnable([fairyBookType, asked]: [bookType: number, skill?: BookSkill]): void {
    const { m_question, m_back, m_rewards, m_btn_reset } = this.ui;
    const book = VQYaoMingLuMgr.ins.getBook(fairyBookType);
    // Level and cost are taken from the book as it is now; the skill handed over serves only for
    // its id. Without one, nothing matches and the whole book is meant.
    const skill = skillsOf(fairyBookType, book).find(({ skillId }) => skillId === asked?.skillId);
    const refund = mergePairs(skill ? skillRefund(skill.skillId, skill.lv) : bookRefund(book));
    // A whole book goes out as `resetBadge` true with skill 0, a single skill as false with its
    // id.
    const request = { fairyBookType, resetBadge: !skill, skillId: skill?.skillId ?? 0 };
    const question = skill
      ? "忘掉这个技能，花掉的墨全数退回。"
      : `清空${bookName(fairyBookType)}的羁绊和技能，名牌和墨全数退回。`;
    m_question.text = refund.length > 0 ? question : EMPTY;
    m_back.visible = refund.length > 0;
    m_rewards.show(refund);
    m_btn_reset.grayed = refund.length === 0;
    m_btn_reset.setClick(() => {
      // A click on the grayed button gets the reason and sends nothing.
      if (refund.length === 0) FloatEffect.upItems(EMPTY);
      else
        askRecord(this, ResetFetterC2GS.with(request), { answer: FairyFetter }, () => this.close());
    });
  }
}
