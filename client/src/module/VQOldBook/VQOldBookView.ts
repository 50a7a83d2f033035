/*
 * Draws a page of the old book for one of three cases, chosen by the argument of `onEnable`: the
 * current chapter's find, a volume by its row, or the guild's wonder. The chapter's page first
 * counts what the player owns, then draws from those counts and writes the item and its icon's
 * place into the shared `lastShown` record, which the static getters read. Whatever the case, the
 * page then unfolds and holds auto exploration.
 */
import type { Callback, UIImage } from "../../../../engine";
import { UI_VQOldBookView } from "../../../res/ui/VQOldBook";
import { VQExploreChapterTbl, VQOldBookTbl } from "../../tbl";
import { ItemMgr } from "../item/ItemMgr";
import { LevelMgr } from "../VQLevel/LevelMgr";
import { bookOf, GUILD_WONDER } from "./collectibles";
import { lastShown } from "./lastShown";
import { OldBookPage, Shown } from "./OldBookPage";

/** One page of the old book: the antique just found, a whole volume, or the guild's wonder. */
export class VQOldBookView extends OldBookPage<UI_VQOldBookView> {
  static override ui = UI_VQOldBookView;
  /** Runs once, when the view is destroyed. */
  static cb: Callback | null = null;
  /** The item shown last, and where on the stage its icon was. */
  static get lastCFGID(): number {
    return lastShown().itemId;
  }
  static get lastIconWorldX(): number {
    return lastShown().x;
  }
  static get lastIconWorldY(): number {
    return lastShown().y;
  }

  _antiqueIdFromEvt: number | undefined = undefined;
  /** The chapter's last collectible. */
  _antiqueId = 0;
  /** The last of them that the player owns. */
  _showItemId = 0;

  protected get nameParts(): UIImage[] {
    return [this.ui.m_showPart.img_artifactLongName, this.ui.m_showPart.img_nameBg];
  }

  private get nameImages() {
    const { img_artifactName1, img_artifactName2, img_artifactName3 } = this.ui.m_showPart;
    return [img_artifactName1, img_artifactName2, img_artifactName3];
  }

  checkCollectAllItem(chapterId: number): void {
    const pairs = VQExploreChapterTbl.getCfg(chapterId)?.chapterNavigation ?? [];
    const owned = pairs.filter(([, itemId]) => this.checkAntiqueOrArtifactHas(itemId));
    // The first number of a pair is its order, so the highest one gives the last collectible.
    // `toSorted` works on a copy and leaves the table's own row as it was.
    this._antiqueId = pairs.toSorted(([a], [b]) => a - b).at(-1)?.[1] ?? 0;
    this._showItemId = owned.at(-1)?.[1] ?? 0;
    this._collectNum = owned.length;
    this._isCollectAll = owned.length >= pairs.length;
  }

  /** Without an argument the current chapter's page; else a row of `VQOldbook`, or -1 for the wonder. */
  override onEnable(bookId?: number): void {
    // Hidden before the branch, because `showVolume` turns on just those images whose item is
    // owned and the other pages turn on none.
    for (const image of this.nameImages) image.visible = false;
    this._antiqueIdFromEvt = bookId;
    if (bookId === undefined) this.refreshUI();
    else if (bookId === GUILD_WONDER) this.showWonder();
    else this.showVolume(bookId);
    this.unfold();
    this.holdAutoExplore();
  }

  override onDestroy(): void {
    this.leave(VQOldBookView);
  }

  private refreshUI(): void {
    const { ui } = this;
    const chapterId = LevelMgr.getCurExploreChapterId();
    const book = bookOf(chapterId);
    this.checkCollectAllItem(chapterId);
    // The counts are already set here, but without a volume nothing is drawn and `lastShown` keeps
    // its former item.
    if (!book) return;
    // 0 stands for nothing owned; then the chapter's last collectible is shown instead.
    const itemId = this._showItemId || this._antiqueId;
    this.showBook(book);
    this.showArtifact(itemId);
    ui.m_showArtifactDesc.selectedIndex = 1;
    // What is said of the find itself was on the screens before this one.
    ui.m_desc.text = book.cangpin
      .map((id) => (this.checkAntiqueOrArtifactHas(id) ? ItemMgr.getItemName(id) : "？"))
      .join(" · ");
    // The total is the length of the volume's list, while `_isCollectAll` compares with the
    // chapter's navigation, so the two need not agree.
    ui.m_count.setVars({ found: this._collectNum, all: book.cangpin.length });
    const { m_icon } = ui.m_showPart;
    // The icon's centre, turned from its own coordinates into the stage's: an icon of 100 by 80
    // gives the local point (50, 40).
    const { x, y } = m_icon.localToGlobal(m_icon.width / 2, m_icon.height / 2);
    Object.assign(lastShown(), { itemId, x, y });
  }

  private showWonder(): void {
    const { ui, _imgPath } = this;
    this.showPicture("");
    ui.m_showArtifactDesc.selectedIndex = 0;
    for (const part of this.nameParts) part.visible = false;
    ui.btn_go.title = "知道了";
    ui.m_titleState.selectedIndex = 1;
    ui.m_showPart.img_artifactBg.url = `${_imgPath}wonder_pi.png`;
    ui.m_showPart.img_wonderName.url = `${_imgPath}name_wonder.png`;
    ui.img_title.url = `${_imgPath}wonder_title.png`;
  }

  private showVolume(bookId: number): void {
    const book = VQOldBookTbl.getCfg(bookId);
    if (!book) return console.error(`VQOldbook has no row ${bookId}`);
    this.showPicture(book.name);
    this.showBook(book);
    this.ui.m_showArtifactDesc.selectedIndex = 1;
    this.ui.m_desc.text = book.cangpin.map((id) => ItemMgr.getItemName(id)).join(" · ");
    // The position in the volume picks the image, so an item that is not owned leaves a gap. A
    // volume of two has `undefined` at the third place, and items after the third appear in the
    // text alone.
    this.nameImages.forEach((image, at) => {
      const itemId = book.cangpin.at(at);
      if (itemId && this.checkAntiqueOrArtifactHas(itemId))
        image.set({ url: ItemMgr.getItemIcon(itemId), visible: true });
    });
  }

  private showPicture(name: string): void {
    const { m_antiqueOrArtifact, m_pianpianAlpha, lab_artiName } = this.ui.m_showPart;
    m_antiqueOrArtifact.selectedIndex = Shown.Picture;
    m_pianpianAlpha.selectedIndex = 1;
    lab_artiName.text = name;
    this.ui.m_isInFirstChapter.selectedIndex = 1;
  }
}
