/*
 * Draws the books as covers with grade, bond count and soul bar, and leads on to the book, the
 * badges, the towers and the abyss. Texts and dots belong to `redraw`, which may run again after
 * any change of a book. The figures and the entry motion belong to `onEnable`, as they depend on
 * the tables and not on progress. The list is filled from `BOOK_TYPES`, so a cell's index also
 * finds its type.
 */
import { enter, motions } from "../../../../res/ui/VQCommon";
import { UI_VQYaoMingLuMainView } from "../../../../res/ui/VQYaoMingLu";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { enumWindowAniType, FGUIManager, FUIBase, UINameConst } from "../../../manager/FGUI";
import { VQFairyFettetsTbl } from "../../../tbl";
import { showMonster } from "../../../utils/VQViewUtils";
import { showWay } from "../../kit/showWay";
import { VQCurrencyBar } from "../../VQMain/VQCurrencyBar";
import { VQReddotConst } from "../../VQReddot/VQReddotConst";
import { VQReddotManager } from "../../VQReddot/VQReddotManager";
import { BOOK_TYPES, YMLPlayPage } from "../VQYaoMimgLuData";
import { VQYaoMingLuMgr } from "../VQYaoMingLuMgr";
import { badgesOf, BOOK_CHANGES, bookName } from "./books";

/**
 * Multiplies the scale in the badge's row: 1.2 there becomes 1.14 on the cover.
 */
const COVER_SCALE = 0.95;

/** The four books, each with a fairy of its own on the cover. */
export class VQYaoMingLuMainView extends FUIBase<UI_VQYaoMingLuMainView> {
  static override ui = UI_VQYaoMingLuMainView;
  override blockOther = true;
  protected override readonly follows = BOOK_CHANGES;

  override onAwake(): void {
    const { ui } = this;
    const windows = FGUIManager.ins;
    // Gives back a handler and does not fire the event itself, so it can be called right inside
    // `onClick` with the page bound.
    const play = (page: YMLPlayPage) => () =>
      E.ins.event(EventName.VQ_OPEN_OR_CLOSE_YML_PLAY_MAIN_VIEW, [true, page]);
    VQCurrencyBar.fill(ui.m_top, this.module);
    // The index is turned into a type through the same array that filled the list; the two must
    // stay in the same order.
    ui.m_list.onClickItem(this, (_, at) =>
      windows.createOrOpenPanel2(UINameConst.VQYaoMingLuFettersView, { args: BOOK_TYPES[at] }),
    );
    ui.m_btn_badges.onClick(this, () =>
      windows.createOrOpenPanel2(UINameConst.VQYMLBadgeBagView, {
        showAni: enumWindowAniType.Scale,
      }),
    );
    ui.m_btn_tower.onClick(this, play(YMLPlayPage.Towers));
    ui.m_btn_abyss.onClick(this, play(YMLPlayPage.Abyss));
    ui.m_btn_back.onClick(this, this.onClosePanel);
    VQReddotManager.ins.bindReddot(ui.m_btn_tower.m_red, VQReddotConst.playJiJingZhiGu);
    VQReddotManager.ins.bindReddot(ui.m_btn_abyss.m_red, VQReddotConst.yaoMingLuAbyss);
  }

  override onEnable(): void {
    const { m_list } = this.ui;
    // The list has to be filled first, because the figures and the motion below work on its cells.
    this.redraw();
    m_list.cells.forEach((cell, at) => {
      // The cover takes the first badge of the book's first bond, so a book without bonds or
      // without a badge row would fail here.
      const [{ monsterID, monsterScale }] = badgesOf(BOOK_TYPES[at]);
      void showMonster(monsterID, cell.m_figure, monsterScale * COVER_SCALE);
    });
    enter(m_list.cells, motions.reward);
  }

  protected override redraw(): void {
    const manager = VQYaoMingLuMgr.ins;
    this.ui.m_list.setData(BOOK_TYPES, (type, cell) => {
      const [grade, value, max] = manager.getSoulByType(type);
      // A book without a record yet counts as having no bonds, so 0 of the table's number is
      // shown.
      const bonds = manager.getBook(type)?.effectArr.length ?? 0;
      cell.m_title.text = bookName(type);
      cell.m_grade.text = `${grade}阶  羁绊 ${bonds}/${VQFairyFettetsTbl.getFettersByType(type).length}`;
      showWay(cell.m_bar, value, value < max ? max : undefined, "已满阶");
      cell.m_red.improves = manager.hasRise(type);
    });
  }
}
