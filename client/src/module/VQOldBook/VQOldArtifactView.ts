/*
 * Shows one item of a book large, with up to three of the book's items in cells and the progress
 * of the collection. `onEnable` settles the book, then the item, then the count, since each step
 * needs the one before, and unfolds the page last. Exploration is held from `onAwake` until
 * `onDestroy`.
 */
import type { Callback, UIImage } from "../../../../engine";
import { UI_VQOldArtifactView } from "../../../res/ui/VQOldBook";
import { LevelMgr } from "../VQLevel/LevelMgr";
import { bookOf, bookWith } from "./collectibles";
import { OldBookPage } from "./OldBookPage";

/** The antiques of the current chapter's book, the newest of them large. */
export class VQOldArtifactView extends OldBookPage<UI_VQOldArtifactView> {
  static override ui = UI_VQOldArtifactView;
  /** Runs once, when the view is destroyed. */
  static cb: Callback | null = null;
  /** For testers: the count of the next check. */
  static testIndex = 0;

  protected get nameParts(): UIImage[] {
    return [this.ui.m_showPart.img_nameBg];
  }

  checkCollectAllItem(chapterId: number, items = bookOf(chapterId)?.cangpin ?? []): void {
    const owned = items.filter((id) => this.checkAntiqueOrArtifactHas(id));
    // A `testIndex` other than 0 replaces the real count, for one check only, as it is reset right
    // after.
    this._collectNum = VQOldArtifactView.testIndex || owned.length;
    VQOldArtifactView.testIndex = 0;
    // With three items, two owned give false and three true; an empty list counts as complete.
    this._isCollectAll = this._collectNum >= items.length;
  }

  override onAwake(): void {
    this.ui.makeFullScreen();
    this.holdAutoExplore();
  }

  override onEnable(foundId?: number): void {
    const { m_cell0, m_cell1, m_cell2, m_progress, m_state } = this.ui;
    const chapterId = LevelMgr.getCurExploreChapterId();
    // The book of the found item goes first, because the current chapter may belong to another
    // book by now.
    const book = bookWith(foundId ?? 0) ?? bookOf(chapterId);
    if (!book) return this.close();
    const items = book.cangpin;
    // Without a find, the last owned item in the book's order is shown, or the first item if none
    // is owned.
    const shownId =
      foundId ?? items.findLast((id) => this.checkAntiqueOrArtifactHas(id)) ?? items[0];
    this.checkCollectAllItem(chapterId, items);
    this.showBook(book);
    this.showArtifact(shownId);
    [m_cell0, m_cell1, m_cell2].forEach((cell, at) => {
      const itemId = items.at(at);
      // A book with fewer than three items leaves cells over; these are hidden and not filled.
      cell.visible = itemId !== undefined;
      if (itemId === undefined) return;
      cell.setData(itemId);
      cell.m_select.visible = itemId === shownId;
      cell.m_state.selectedPage = this.checkAntiqueOrArtifactHas(itemId) ? "normal" : "locked";
    });
    m_progress.set({ max: items.length, value: this._collectNum });
    m_state.selectedIndex = Number(this._isCollectAll);
    this.unfold();
  }

  override onDestroy(): void {
    this.leave(VQOldArtifactView);
  }
}
