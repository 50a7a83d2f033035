/*
 * Fills a page of the old book, plays its opening animation and keeps unattended exploration
 * waiting meanwhile. A view first puts in the book and the item, then calls `unfold`, which hides
 * the name and lets hooks in the animation `m_t0` wipe it in and play the sound. `holdAutoExplore`
 * and `leave` belong together: one may pause exploration under the view's name, the other lifts
 * that pause and runs the opener's callback. A view that holds must therefore leave when it is
 * destroyed.
 */
import { type Callback, runCallback, tweenSeconds, type UIImage } from "../../../../engine";
import type { UI_VQOldArtifactView, UI_VQOldBookView } from "../../../res/ui/VQOldBook";
import { FUIBase } from "../../manager/FGUI";
import { SoundUtils } from "../../manager/SoundUtils";
import type { VQOldBookTbl } from "../../tbl";
import { ItemMgr } from "../item/ItemMgr";
import { shownGrade } from "../item/rewardLook";
import { closeByItself } from "../VQAutoExplore/closeByItself";
import { VQAutoExploreMgr } from "../VQAutoExplore/VQAutoExploreMgr";
import { bookNumberText, ownsArtifact } from "./collectibles";

/** Unattended exploration goes on after this. */
const AUTO_CLOSE_MS = 3000;
const REVEAL_SECONDS = 0.5;
/**
 * The number is also part of the hook's name in the animation, so the two have to change together.
 */
const PAGE_SOUND = 30018;

/** Pages of `antiqueOrArtifact`. */
export enum Shown {
  Artifact = 1,
  Picture = 2,
}

/** What the two views of the old book share. */
export abstract class OldBookPage<
  UI extends UI_VQOldBookView | UI_VQOldArtifactView,
> extends FUIBase<UI> {
  _collectNum = 0;
  _isCollectAll = false;

  protected readonly _imgPath = "dynamic/oldbook/";

  /** What is wiped in with the name. */
  protected abstract get nameParts(): UIImage[];

  checkAntiqueOrArtifactHas(itemId: number): boolean {
    return ownsArtifact(itemId);
  }

  showWordShuaShua(index: number): void {
    // Only 1 starts the wipe, and `unfold` passes just that.
    if (index !== 1) return;
    const name = this.ui.m_showPart.lab_artiName;
    const show = (share: number) => {
      for (const part of this.nameParts) part.fillAmount = share;
      name.revealed = share;
    };
    tweenSeconds.value(0, 1, REVEAL_SECONDS, show, { owner: this });
  }

  onClickMaskHandler(): void {
    this.close();
  }

  protected showBook({ bg, bookNum }: VQOldBookTbl): void {
    this.ui.m_showPart.img_artifactBg.url = `${this._imgPath}${bg}.png`;
    this.ui.lab_bookTitle.lab_bookIndex.text = bookNumberText(bookNum);
  }

  protected showArtifact(itemId: number): void {
    const { m_antiqueOrArtifact, m_icon, m_light, lab_artiName } = this.ui.m_showPart;
    m_antiqueOrArtifact.selectedIndex = Shown.Artifact;
    m_icon.url = ItemMgr.getItemIcon(itemId);
    m_light.quality = shownGrade(ItemMgr.getQuality(itemId));
    lab_artiName.text = ItemMgr.getItemName(itemId);
  }

  /** The button answers at once; the mask only when the page lies open, so that no stray tap shuts it. */
  protected unfold(): void {
    const { m_t0, btn_go, m_showPart } = this.ui;
    // Name and background start at 0, otherwise they would stand there in full until the hook
    // starts the wipe.
    for (const part of this.nameParts) part.fillAmount = 0;
    m_showPart.lab_artiName.revealed = 0;
    btn_go.onClick(this, this.onClickMaskHandler);
    this.effectSoundHookSet();
    // Hooks are set before `play`, so that one near the start isn't missed.
    m_t0.setHook("name", () => this.showWordShuaShua(1));
    m_t0.play(() => this.addBtnClickEvt());
  }

  protected holdAutoExplore(): void {
    closeByItself(this, this.onClickMaskHandler, AUTO_CLOSE_MS, "autoBtnState");
    if (VQAutoExploreMgr.ins.autoBtnState) VQAutoExploreMgr.ins.setPause(true, this.ui.name);
  }

  /** `opener` is the view's class, with the callback of whoever opened it. */
  protected leave(opener: { cb: Callback | null }): void {
    const { cb } = opener;
    // Cleared before it runs: a callback that opens the view again may set a new `cb`, which
    // clearing afterwards would wipe out.
    opener.cb = null;
    VQAutoExploreMgr.ins.setPause(false, this.ui.name);
    runCallback(cb);
  }

  private effectSoundHookSet(): void {
    this.ui.m_t0.setHook(`sound_${PAGE_SOUND}`, () => SoundUtils.ins.playFor(this.ui, PAGE_SOUND));
  }

  private addBtnClickEvt(): void {
    this.ui.m_clickMask.onClick(this, this.onClickMaskHandler);
  }
}
