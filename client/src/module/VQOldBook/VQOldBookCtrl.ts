import { PopupType } from "../../../message/enums";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { UINameConst } from "../../manager/FGUI";
import { single } from "../../single";
import { noteOwed, owedPopups } from "../popup/ledger";
import { PopupExecutor } from "../popup/PopupExecutor";
import { FakeBackgroundAutoTBMgr } from "../VQLevel/FakeBackgroundAutoTBMgr";
import { LevelMgr } from "../VQLevel/LevelMgr";
import { bookOf, GUILD_WONDER, ownsArtifact } from "./collectibles";

const FIRST_BOOK = 1;

/** An antique that has been found, the volume that it completes, or the guild's wonder. */
type Reveal = { itemId: number; bookId: number } | { itemId?: undefined; bookId: number };

/** Opens the old book when the player finds an antique of his chapter, or first sees the guild's wonders. */
export class VQOldBookCtrl extends PopupExecutor<Reveal> {
  static get ins(): VQOldBookCtrl {
    return single(VQOldBookCtrl);
  }

  private known = new Set<number>();

  constructor() {
    super(PopupType.VQOldBook);
    E.ins
      .on(EventName.INIT_SELFSETOVER, this, this.noteOwned)
      .on(EventName.VQ_NEW_ANTIQUE, this, this.onNewAntique);
  }

  revealWonder(): void {
    reveal({ bookId: GUILD_WONDER });
  }

  /** The guild's wonder is shown where it stands. */
  canWait({ bookId }: Reveal): boolean {
    return bookId !== GUILD_WONDER;
  }

  /** Page by page: what they tell stands nowhere else. */
  owes(what: Reveal): [string, Reveal] {
    return [`${what.bookId} ${what.itemId ?? ""}`, what];
  }

  protected show({ itemId, bookId }: Reveal): void {
    const { VQOldBookView, VQOldArtifactView } = UINameConst;
    const isFind = itemId !== undefined;
    // One that lay below his windows comes first, and the volume after it.
    if (!isFind && hasUnseenFind(bookId)) return this.finish();
    // That view shows the page of the chapter in which he is by now.
    const isInFirstBook = bookOf(LevelMgr.getCurExploreChapterId())?.id === FIRST_BOOK;
    const view =
      isFind && !(bookId === FIRST_BOOK && isInFirstBook) ? VQOldArtifactView : VQOldBookView;
    const completeCallback = () =>
      E.ins.on(EventName.UI_DESTROYED, this, this.onDestroyed, [view.uiName]);
    // A find may go by below his windows; the wonder is one of them.
    const options = { isActiveOpen: bookId === GUILD_WONDER, completeCallback };
    if (view === VQOldArtifactView) this.openView(VQOldArtifactView, { ...options, args: itemId });
    else this.openView(VQOldBookView, { ...options, args: isFind ? undefined : bookId });
  }

  private noteOwned(): void {
    this.known = new Set(Object.keys(DC.selfVo.vq_artifact.artifactArr).map(Number));
  }

  private onNewAntique(): void {
    const book = bookOf(LevelMgr.getCurExploreChapterId());
    const itemId = book?.cangpin.findLast((id) => ownsArtifact(id) && !this.known.has(id));
    this.noteOwned();
    if (!book || !itemId) return;
    // Behind a fight or the guild's world it waits until he is back.
    const { isAuto } = FakeBackgroundAutoTBMgr.ins;
    const tell = isAuto ? (what: Reveal) => this.keep(what) : reveal;
    tell({ itemId, bookId: book.id });
    if (book.cangpin.every(ownsArtifact)) tell({ bookId: book.id });
  }

  private keep(what: Reveal): void {
    noteOwed([PopupType.VQOldBook, ...this.owes(what)]);
  }

  private onDestroyed(shown: string, uiName: string): void {
    if (uiName !== shown) return;
    E.ins.off(EventName.UI_DESTROYED, this, this.onDestroyed);
    this.finish();
  }
}

function hasUnseenFind(bookId: number): boolean {
  const finds = owedPopups().filter(([type]) => type === PopupType.VQOldBook);
  return finds.some(([, , data]) => {
    const { itemId, bookId: id } = data as Reveal;
    return id === bookId && itemId !== undefined;
  });
}

const reveal = (what: Reveal): void =>
  void E.ins.event(EventName.START_POPUP, [PopupType.VQOldBook, what]);
