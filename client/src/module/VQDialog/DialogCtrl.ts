import { timer } from "../../../../engine/core";
import { CustomIndexEm, CustomKey, FakeTricksTypeEm, PopupType } from "../../../message/enums";
import { ExploreDialogueGroupCompleteC2GS } from "../../../message/game/ExploreMapMsg";
import { game } from "../../game";
import { DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { single } from "../../single";
import { furthestExploreEvent, VQDialogGroupTbl, VQDialogTbl } from "../../tbl";
import { hasCome, isOwed, noteCome, noteOwed, owedPopups } from "../popup/ledger";
import { PopupCtrl } from "../popup/PopupCtrl";
import { type IPopupData, PopupExecutor } from "../popup/PopupExecutor";
import { deedOf } from "../VQLevel/rules";
import type { VQDialogView } from "./VQDialogView";

type DialogPopup =
  | number
  | [groupId: number, showMask?: boolean, autoClose?: boolean, isActiveOpen?: boolean];

/** The way into story dialogs. Their starters wait for `DIALOG_VIEW_SHOW_COMPLETED`. */
export class DialogCtrl extends PopupExecutor<DialogPopup> {
  static get ins(): DialogCtrl {
    return single(DialogCtrl);
  }

  /** The story of the running popup has ended. */
  private isTold = false;
  /** The scene that they belong to tells them itself. */
  private readonly inHand = new Set<number>();

  constructor() {
    super(PopupType.VQDialog);
    E.ins.on(EventName.VQ_EXPLORELOADING_CLOSE, this, () => {
      this.inHand.clear();
      PopupCtrl.ins.tellMissed();
    });
    E.ins.on(EventName.DIALOG_VIEW_SHOW_COMPLETED, this, this.letGo);
  }

  /**
   * For a story that follows a deed, before it is told: nobody begins it again. If the player has not heard it
   * to its end when its scene or the page has gone, he is told it when he is back.
   */
  owe(groupId: number): void {
    if (!groupId) return;
    this.inHand.add(groupId);
    this.promise(groupId);
  }

  /** The same before the deed is reported: it is told from when that counts, whatever has gone meanwhile. */
  promise(groupId: number): void {
    if (!groupId) return;
    noteOwed([PopupType.VQDialog, groupId, groupId]);
    // It arrives ahead of the report.
    DC.delaySendCustomData();
  }

  /** Its scene goes on without it, told or swept away. */
  letGo(groupId: number): void {
    this.inHand.delete(groupId);
  }

  /** What he has missed comes first, and then this story in its turn. False where he has missed none. */
  comesInTurn(groupId: number): boolean {
    if (!PopupCtrl.ins.hasMissed(PopupType.VQDialog)) return false;
    this.letGo(groupId);
    PopupCtrl.ins.tellMissed();
    return true;
  }

  /** No other mode tells them. */
  mayCome(groupId: number): boolean {
    const { HangChook, Square } = FakeTricksTypeEm;
    const isExploring = [HangChook, Square].some((mode) => game.FakeTricksMgr?.ins.checkType(mode));
    const isTold = isDone(groupId) && !this.inHand.has(groupId);
    return isExploring && isTold && !!VQDialogGroupTbl.getCfg(groupId);
  }

  /** Somebody has still something to say about what he has done. */
  get isOwing(): boolean {
    const isLeft = (groupId: number) => isDone(groupId) && !!VQDialogGroupTbl.getCfg(groupId);
    return owedPopups().some(([type, key]) => type === PopupType.VQDialog && isLeft(Number(key)));
  }

  /** One by one, in their order. */
  recall(groupIds: readonly number[]): void {
    for (const groupId of groupIds)
      E.ins.event(EventName.START_POPUP, [PopupType.VQDialog, [groupId, true, true, false]]);
  }

  /**
   * It has gone on unheard, and now he is back: first he hears what he has missed before it, and then this from
   * its beginning. That once only, for he may have watched.
   */
  tellAnew(view: VQDialogView): void {
    const { dialogGroupId: groupId, showIndex } = view;
    const story = [PopupType.VQDialog, groupId] as const;
    if (showIndex > 0 ? hasCome(...story) : !PopupCtrl.ins.hasMissed(PopupType.VQDialog)) return;
    if (showIndex > 0) noteCome(...story);
    if (!isOwed(...story)) return view.beginAnew();
    view.close();
    this.letGo(groupId);
    PopupCtrl.ins.tellMissed();
  }

  /** A second tap while a story still loads does not tell it twice. Its end is told to every starter. */
  isRepeated(type: PopupType, data: IPopupData): boolean {
    const { executor, executorArr = [] } = PopupCtrl.ins.getQueue(type) ?? {};
    const toCome = executor && !this.isTold ? [executor, ...executorArr] : executorArr;
    return toCome.some((popup) => groupOf(popup.data) === groupOf(data));
  }

  /** Outside the popup queue, and in place of any group that is playing. */
  showNow(dialogGroupId: number, showMask = true, autoClose = true): void {
    // It may be telling the exploration's, below his windows.
    FGUIManager.ins.bringForward(UINameConst.VQDialogView.uiName);
    this.open(dialogGroupId, (view) =>
      view.showDialog(dialogGroupId, linesOf(dialogGroupId), showMask, autoClose),
    );
  }

  /** The server hears of every end of a recorded group; the stored list holds it once. */
  recordToServer(dialogGroupId: number): void {
    if (VQDialogGroupTbl.getCfg(dialogGroupId)?.record !== 1) return;
    const place = [CustomIndexEm.VQDialogGroupIds, CustomKey.VQDialogGroupIds] as const;
    const seen = DC.getCustomData<number[]>(...place) ?? [];
    if (!seen.includes(dialogGroupId)) DC.setCustomData(...place, [...seen, dialogGroupId]);
    GSMIns.sendServer(ExploreDialogueGroupCompleteC2GS.with({ dialogGroupId }));
  }

  protected show(data: DialogPopup): void {
    const [groupId, showMask = true, autoClose = true, isActiveOpen = true] = Array.isArray(data)
      ? data
      : [data];
    this.isTold = false;
    // At the end of the frame, so that the group's end is told before the next one begins.
    const afterClose = (step: () => void) =>
      E.ins.once(EventName.CLOSE_DIALOG_VIEW, this, () => timer.callLater(this, step));
    const play = (view: VQDialogView): void => {
      if (view.dialogGroupId !== 0) return void afterClose(() => this.show(data));
      afterClose(this.finish);
      E.ins.once(EventName.CLOSE_DIALOG_VIEW, this, () => (this.isTold = true));
      view.showDialog(groupId, linesOf(groupId), showMask, autoClose);
    };
    this.open(groupId, play, () => this.finish(), isActiveOpen);
  }

  /** A story that cannot be shown counts as told, so that its starter goes on. */
  private open(
    groupId: number,
    play: (view: VQDialogView) => void,
    onFailure?: () => void,
    isActiveOpen = true,
  ): void {
    const openErrorBack = (): void => {
      E.ins.event(EventName.DIALOG_VIEW_SHOW_COMPLETED, groupId);
      onFailure?.();
    };
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQDialogView, {
      completeCallback: play,
      openErrorBack,
      isActiveOpen,
      // By hand nobody taps it on below a page, and all other popups wait for its end.
      isAwaited: isActiveOpen,
    });
  }
}

const isDone = (groupId: number): boolean => deedOf(groupId) <= furthestExploreEvent(DC.selfVo);

const groupOf = (data: IPopupData): unknown => (Array.isArray(data) ? data[0] : data);

function linesOf(groupId: number): VQDialogTbl[] {
  const ids = VQDialogGroupTbl.getCfg(groupId)?.dialog_id ?? [];
  const lines = ids.flatMap((id) => VQDialogTbl.getCfg(id) ?? []);
  if (lines.length === 0 || lines.length < ids.length)
    console.error(`dialog group ${groupId} lacks lines`);
  return lines;
}

declare module "../../manager/E" {
  interface Payloads {
    [EventName.DIALOG_VIEW_SHOW_COMPLETED]: [groupId: number];
  }
}
