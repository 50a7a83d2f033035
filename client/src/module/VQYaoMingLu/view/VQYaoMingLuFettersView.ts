/*
 * Shows the book picked by the tab: its grade and soul value, its skills with their dots, and its
 * bonds. The tab's index is the one place where the current book is kept; `type` and `skills` are
 * derived from it on each reading. A redraw also notes in `mayRise` whether the first skill can go
 * up, and the large button acts on that note. Other windows are opened with the book's type, or
 * with what was worked out from it at the click.
 */
import type { UIObject } from "../../../../../engine";
import { UI_VQYaoMingLuFettersView } from "../../../../res/ui/VQYaoMingLu";
import { enumWindowAniType, FGUIManager, FUIBase, UINameConst } from "../../../manager/FGUI";
import { VQFairyFettetsTbl, VQSkillClientTbl } from "../../../tbl";
import { iconUrl } from "../../item/rewardLook";
import { showWay } from "../../kit/showWay";
import { VQCurrencyBar } from "../../VQMain/VQCurrencyBar";
import { type BookSkill, skillsOf } from "../rules/book";
import { BOOK_TYPES } from "../VQYaoMimgLuData";
import { VQYaoMingLuMgr } from "../VQYaoMingLuMgr";
import { BOOK_CHANGES, bookName } from "./books";
import { FettersItem } from "./FettersItem";

const showAni = enumWindowAniType.Scale;

/** One book at a time: its spirit, its skills and its bonds. */
export class VQYaoMingLuFettersView extends FUIBase<UI_VQYaoMingLuFettersView> {
  static override ui = UI_VQYaoMingLuFettersView;
  override blockOther = true;
  protected override readonly follows = BOOK_CHANGES;

  /**
   * Keeps one wrapper per list cell, so that a redraw refreshes the wrapper a cell already has and
   * does not wrap the cell a second time.
   */
  private readonly items = new Map<UIObject, FettersItem>();

  private get type(): number {
    return this.ui.m_tab.selectedIndex + 1;
  }

  private get skills(): BookSkill[] {
    return skillsOf(this.type, VQYaoMingLuMgr.ins.getBook(this.type));
  }

  /**
   * Set by `redraw` and read by the click, so the button does what its last drawn look promised.
   */
  private mayRise = false;

  override onAwake(): void {
    const { ui } = this;
    const windows = FGUIManager.ins;
    VQCurrencyBar.fill(ui.m_top, this.module);
    ui.m_tab.onChanged(this, this.redraw);
    ui.m_skills.onClickItem(this, (_, at) => this.openSkill(at));
    ui.m_btn_info.onClick(this, () =>
      windows.createOrOpenPanel2(UINameConst.VQYaoMingLuTotalPropView, {
        args: VQYaoMingLuMgr.ins.getPropByType(this.type, true),
        showAni,
      }),
    );
    ui.m_btn_reset.onClick(this, () =>
      windows.createOrOpenPanel2(UINameConst.VQYMLResetView, { args: [this.type], showAni }),
    );
    ui.m_btn_lvUp.onClick(this, this.onClickLvUp);
    ui.m_btn_back.onClick(this, this.onClosePanel);
  }

  override onEnable(type = 1): void {
    this.ui.m_tab.selectedIndex = type - 1;
    this.redraw();
  }

  protected override redraw(): void {
    const { ui, type, skills } = this;
    const manager = VQYaoMingLuMgr.ins;
    const [grade, value, max] = manager.getSoulByType(type);
    // The book's grade is tested here, next to what the manager checks for the skill. The large
    // button and the dots on the skills share this test and so cannot disagree.
    const canRise = ({ skillId, lv, unlockGrade }: BookSkill) =>
      grade >= unlockGrade && manager.canSkillLvUp(type, skillId, lv);
    // The dots go on the tabs of all books, not just the one shown, so a rise elsewhere can be
    // seen from here.
    for (const book of BOOK_TYPES) ui[`m_tab${book}`].m_red.improves = manager.hasRise(book);
    ui.m_name.text = `${bookName(type)}  ${grade}阶`;
    // The limit is passed on only while it is not reached: 30 of 100 passes 100, but 100 of 100
    // passes undefined along with the text for a full grade.
    showWay(ui.m_bar, value, value < max ? max : undefined, "已满阶");
    // The large button stands for the first skill, so a book must have at least one.
    this.mayRise = canRise(skills[0]);
    ui.m_btn_lvUp.grayed = !this.mayRise;
    ui.m_skills.setData(skills, (skill, { m_skill, m_level }) => {
      m_skill.icon = iconUrl(VQSkillClientTbl.getCfg(skill.skillId)?.icon);
      m_skill.grayed = grade < skill.unlockGrade;
      m_skill.m_red.improves = canRise(skill);
      m_level.text = grade < skill.unlockGrade ? `${skill.unlockGrade}阶解锁` : `${skill.lv}级`;
    });
    const bonds = VQFairyFettetsTbl.getFettersByType(type);
    ui.m_list.setData(bonds, (row, cell) => {
      const item = this.items.get(cell) ?? new FettersItem().wrap(cell);
      this.items.set(cell, item);
      item.refresh(row);
    });
    // Each book begins at a bond that can rise, else at its first.
    const next = bonds.findIndex((row) => manager.canRaiseBond(row));
    // With no bond to raise, `findIndex` gives -1, which is lifted to 0 and so means the first
    // row.
    ui.m_list.leadTo(Math.max(0, next), type);
  }

  private onClickLvUp(): void {
    const [{ skillId, lv }] = this.skills;
    if (this.mayRise) VQYaoMingLuMgr.sendSkillLvUpMsg(this.type, skillId, lv + 1);
    else this.openSkill(0); // there it says what is lacking
  }

  /**
   * `at` counts from 0, but the skill's window expects a place from 1 and takes the one off again.
   */
  private openSkill(at: number): void {
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQYMLSkillLvUpView, {
      args: [this.skills[at], at + 1, this.type],
      showAni,
    });
  }
}
