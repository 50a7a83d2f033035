import { FakeTricksTypeEm, PopupType } from "../../../../message/enums";
import { game } from "../../../game";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { FGUIManager, UINameConst } from "../../../manager/FGUI";
import { single } from "../../../single";
import { PopupCtrl } from "../../popup/PopupCtrl";
import { DialogCtrl } from "../../VQDialog/DialogCtrl";
import { tricks } from "../scope";
import type { Waits } from "./Waits";

const FINDS = [PopupType.VQGetPet, PopupType.VQGetArtifact, PopupType.CollectionGetNew];

/** What has been told in this run. A point that is played again does not tell its story again. */
export class Stories {
  static get ins(): Stories {
    return single(Stories);
  }

  private readonly told = new Set<number>();
  private readonly opened = new Set<number>();

  /** Like `tell`, for what follows a deed: the next scene tells it if this one goes before its end. */
  tellAfterDeed(waits: Waits, dialogGroupId: number): Promise<void> {
    this.owe(dialogGroupId);
    return this.tell(waits, dialogGroupId);
  }

  owe(dialogGroupId: number): void {
    if (!this.told.has(dialogGroupId)) DialogCtrl.ins.owe(dialogGroupId);
  }

  /** Ends with the story. Group 0 is none. */
  async tell(waits: Waits, dialogGroupId: number): Promise<void> {
    if (!dialogGroupId || this.told.has(dialogGroupId)) return;
    // A find speaks when it has been unearthed, also while auto exploration waits for nobody.
    const isUnearthed = () => !FINDS.some((type) => PopupCtrl.ins.isToCome(type));
    if (!isUnearthed()) await waits.condition(isUnearthed);
    await this.untilSceneIsSeen(waits);
    this.told.add(dialogGroupId);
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
  }

  /**
   * The player may look into a window while his hero walks, or the last popup has led him to one
   * that is still to come. Auto exploration waits for nobody.
   */
  async untilSceneIsSeen(waits: Waits): Promise<void> {
    const { HangChook, Square } = FakeTricksTypeEm;
    // Other modes have screens of their own before their scene.
    if (![HangChook, Square].some((mode) => tricks().checkType(mode))) return;
    const isSeen = () =>
      game.VQAutoExploreMgr?.ins.isOpen ||
      (FGUIManager.ins.topPageName === UINameConst.VQMainView.uiName &&
        FGUIManager.ins.openingUIArr.length === 0);
    if (!isSeen()) await waits.condition(isSeen);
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
