import { clock } from "../../../../../engine/core";
import { FakeTricksTypeEm, PopupType } from "../../../../message/enums";
import { game } from "../../../game";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { FGUIManager, UINameConst } from "../../../manager/FGUI";
import { single } from "../../../single";
import { isPlayerThere } from "../../popup/attention";
import { PopupCtrl } from "../../popup/PopupCtrl";
import { DialogCtrl } from "../../VQDialog/DialogCtrl";
import { storyAfter, storyBefore } from "../../VQLevel/rules";
import { isSceneSeen } from "../isSceneSeen";
import { tricks } from "../scope";
import type { Waits } from "./Waits";

const FINDS = [PopupType.VQGetPet, PopupType.VQGetArtifact, PopupType.CollectionGetNew];
/** Longer than he stays in any window. Who spends his evening in the guild's world is not kept from exploring. */
const LONGEST_WAIT_MS = 5 * 60_000;
const MAIN = UINameConst.VQMainView.uiName;

/** What has been told in this run. A point that is played again does not tell its story again. */
export class Stories {
  static get ins(): Stories {
    return single(Stories);
  }

  private readonly told = new Set<number>();
  private readonly opened = new Set<number>();
  /** Since when auto exploration waits for him to look at the scene again. */
  private waitsSinceMs: number | undefined = undefined;

  constructor() {
    E.ins
      .on(EventName.DIALOG_VIEW_SHOW_COMPLETED, this, (ended) => void this.told.add(ended))
      .on(EventName.UI_TOP_PAGE_CHANGED, this, (top) => {
        if (top === MAIN) this.waitsSinceMs = undefined;
      });
  }

  /** Like `tell`, for what follows a deed: the next scene tells it if this one goes before its end. */
  tellAfterDeed(waits: Waits, dialogGroupId: number): Promise<void> {
    this.owe(dialogGroupId);
    return this.tell(waits, dialogGroupId, true);
  }

  owe(dialogGroupId: number): void {
    if (!this.told.has(dialogGroupId)) DialogCtrl.ins.owe(dialogGroupId);
  }

  /** Ends with the story. Group 0 is none. */
  async tell(waits: Waits, dialogGroupId: number, isAtOnce = false): Promise<void> {
    if (!dialogGroupId || this.told.has(dialogGroupId)) return;
    // A find speaks when it has been unearthed, also while auto exploration waits for nobody.
    const isUnearthed = () => !FINDS.some((type) => PopupCtrl.ins.isToCome(type));
    if (!isUnearthed()) await waits.condition(isUnearthed);
    else if (!isAtOnce) await this.untilHisMomentIsOver(waits);
    await this.untilSceneIsSeen(waits);
    // Meanwhile he may have heard it as one that he had missed.
    if (this.told.has(dialogGroupId)) return;
    // He may go before its end.
    DialogCtrl.ins.owe(dialogGroupId);
    this.told.add(dialogGroupId);
    // Below a page of his own he would not hear it. A popup ends before it begins.
    if (isExploration() && !isSceneSeen() && !PopupCtrl.ins.isShowing)
      return DialogCtrl.ins.letGo(dialogGroupId);
    // Or he has gone on for a while before it.
    if (DialogCtrl.ins.comesInTurn(dialogGroupId))
      return waits.condition(() => !PopupCtrl.ins.isToCome(PopupType.VQDialog));
    await waits.listening((owner, done) => {
      E.ins.on(EventName.DIALOG_VIEW_SHOW_COMPLETED, owner, (ended) => {
        if (ended === dialogGroupId) done();
      });
      // A story that is swept away unfinished raises only this.
      E.ins.on(EventName.POPUP_ALL_COMPLETE, owner, () => done());
      // Auto exploration tells it below the windows that the player has opened.
      const data = [dialogGroupId, true, true, false];
      E.ins.event(EventName.START_POPUP, [PopupType.VQDialog, data]);
    });
    DialogCtrl.ins.letGo(dialogGroupId);
  }

  /**
   * The player may look into a window while his hero walks, or the last popup has led him to one
   * that is still to come. Auto exploration waits as well, but not for somebody who is away.
   */
  async untilSceneIsSeen(waits: Waits): Promise<void> {
    if (!isExploration()) return;
    const isOpen = () => game.VQAutoExploreMgr?.ins.isOpen ?? false;
    const mayGoOn = () => isSeen() || (isOpen() && !this.waitsForHim());
    if (!mayGoOn()) await waits.condition(mayGoOn);
  }

  /** After one thing that has called for him auto exploration leaves him the main screen for a moment. */
  async untilHisMomentIsOver(waits: Waits): Promise<void> {
    const isExploring = () => game.VQAutoExploreMgr?.ins.isOpen ?? false;
    const isHis = () =>
      isExploring() && FGUIManager.ins.topPageName === MAIN && PopupCtrl.ins.isHisMoment;
    if (isHis()) await waits.condition(() => !isHis());
  }

  /** He is there and looks elsewhere: auto exploration keeps for him what it has to tell. */
  waitsForHim(): boolean {
    const now = clock.elapsed;
    if (FGUIManager.ins.topPageName !== MAIN) this.waitsSinceMs ??= now;
    return isPlayerThere() && now - (this.waitsSinceMs ?? now) < LONGEST_WAIT_MS;
  }

  /** Something is told at this point that he has not heard. */
  hasNewsAt(eventId: number): boolean {
    return storiesAt(eventId).some((id) => !this.told.has(id));
  }

  /** The point has been passed without its scene. */
  oweThoseAt(eventId: number): void {
    for (const id of storiesAt(eventId)) this.owe(id);
  }

  /** What has been won is still to be shown, or somebody has still something to say. */
  get isTelling(): boolean {
    return [...FINDS, PopupType.VQDialog].some((type) => PopupCtrl.ins.isToCome(type));
  }

  /** True once for each chapter. */
  opens(chapterId: number): boolean {
    if (this.opened.has(chapterId)) return false;
    this.opened.add(chapterId);
    return true;
  }
}

const storiesAt = (eventId: number): number[] =>
  [storyBefore(eventId), storyAfter(eventId)].filter(Boolean);

/** Other modes have screens of their own before their scene. */
const isExploration = (): boolean =>
  [FakeTricksTypeEm.HangChook, FakeTricksTypeEm.Square].some((mode) => tricks().checkType(mode));

/** The exploration lies before him, and nothing is about to cover it. */
const isSeen = (): boolean =>
  FGUIManager.ins.topPageName === MAIN && FGUIManager.ins.openingUIArr.length === 0;
