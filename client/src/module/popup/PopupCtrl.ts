import { clock, faults, inputElement, timer } from "../../../../engine";
import { PopupType } from "../../../message/enums";
import { MessageBase } from "../../../message/messageBase";
import { celebrated } from "../../../res/ui/VQCommon/celebrated";
import { game } from "../../game";
import { isEcho } from "../../manager/ask";
import { isBusy } from "../../manager/busy";
import { GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { single } from "../../single";
import { FlyIcon } from "../../tools/FlyIcon";
import { isPageWatched, noteWatched } from "./attention";
import { arePopupsHeld, holdPopups } from "./besidePopups";
import { nameOf, noteOwed, noteShown, type OwedPopup, owedPopups, type PopupKey } from "./ledger";
import { popupsOf, portionOf } from "./missed";
import type { IPopupData, IPopupExecutor } from "./PopupExecutor";
import { PopupWatch } from "./PopupWatch";

/** Long enough to look at it. Nobody may be there to tap it away, while the exploration's next step waits. */
const CELEBRATED_MS = 8000;
/** Whoever comes back to the main screen sees it before he is told what he has missed. */
const BACK_MS = 500;
/** He looks about, and takes what he has earned. */
const MOMENT_MS = 8000;
/** So much of it he has at least when he comes back from a page of his own. */
const RETURN_MS = 3000;
/** What comes so soon behind another comes together with it. */
const TOGETHER_MS = 1000;
/** Some steps of the way. */
const OWN_MS = 20_000;
const LATER_MS = 3000;

export interface Popup {
  readonly type: PopupType;
  readonly data: IPopupData;
  /** What is owed until the player has seen this. */
  readonly tells?: readonly OwedPopup[];
}

export interface PopupQueue {
  /** The popup of this type that is running. */
  executor: Popup | undefined;
  /** Those that wait, oldest first. */
  readonly executorArr: Popup[];
}

/** Shows what the player did not ask for, one popup at a time, the lowest priority number first. */
export class PopupCtrl {
  static get ins(): PopupCtrl {
    return single(PopupCtrl);
  }

  private readonly executors = new Map<PopupType, IPopupExecutor>();
  private readonly queues = new Map<PopupType, PopupQueue>();
  private readonly blockKeys = new Set<string>();
  private readonly watch = new PopupWatch(
    () => this.onAbandoned(),
    () => FGUIManager.ins.getActivePanel(this.shownName)?.onClosePanel(),
  );
  private running: PopupQueue | undefined = undefined;
  private isStarting = false;
  /** Somebody may be waiting for `POPUP_ALL_COMPLETE`. */
  private owesAllComplete = false;
  /** What is owed and has had its turn since the player has come to the main screen. */
  private readonly recalled = new Set<string>();
  /** He has been told a part of what he has missed. */
  private hasPaused = false;
  /** When something has last called for him unasked. */
  private calledAtMs = -Infinity;
  /** When the last popup that he has not asked for has ended. */
  private endedAtMs = -Infinity;
  private storyEndedAtMs = -Infinity;

  constructor() {
    FGUIManager.ins.isPopupDue = () => this.isDue;
    E.ins.on(EventName.REGISTER_POPUP_EXECUTOR, this, this.onRegister);
    E.ins.on(EventName.START_POPUP, this, this.onStart);
    E.ins.on(EventName.POPUP_EXECUTE_COMPLETE, this, this.onComplete);
    E.ins.on(EventName.UI_OPENED, this, () => this.isShowing && FlyIcon.hide());
    E.ins.on(EventName.OPEN_CLOSE_PANEL, this, this.onPanel);
    holdPopups(this, () => this.blockKeys.size > 0);
    // Nobody is interrupted in the middle of a word; his field would lie above the popup.
    holdPopups(inputElement, () => inputElement.owner !== undefined);
    timer.loop(BACK_MS, this, this.lookAround);
  }

  get isShowing(): boolean {
    return this.running !== undefined;
  }

  /** A popup shows, or waits for its turn. */
  get isBusy(): boolean {
    return this.isShowing || this.hasNext;
  }

  /** A popup waits for its turn. */
  get hasNext(): boolean {
    return this.nextType() !== undefined;
  }

  /** On the main screen he is about to be told a story that he has missed. */
  get isRecalling(): boolean {
    const isMain = FGUIManager.ins.topPageName === UINameConst.VQMainView.uiName;
    const isOwing = this.missed.some(([type]) => type === PopupType.VQDialog);
    return isMain && !arePopupsHeld() && isPageWatched() && isOwing;
  }

  /**
   * How long the world has been the player's own: no popup has shown since then, and no lesson. What can wait
   * comes together, and leaves him such a while before the next.
   */
  get ownMs(): number {
    return clock.elapsed - this.calledAtMs;
  }

  /** After what has called for him the main screen is his. What comes by itself, and can wait, does. */
  get isHisMoment(): boolean {
    return this.ownMs < MOMENT_MS;
  }

  /** For what can wait. Whoever goes step by step sets the pace himself. */
  private get isTimeForAll(): boolean {
    if (!game.VQAutoExploreMgr?.ins.isOpen) return true;
    const isMain = FGUIManager.ins.topPageName === UINameConst.VQMainView.uiName;
    const isBehindAnother = clock.elapsed - this.endedAtMs < TOGETHER_MS;
    const isTaught = game.VQNoviceGuideCtrl?.ins.isTeaching;
    return isMain && !isTaught && (isBehindAnother || !this.isHisMoment);
  }

  /** What he has missed and is to be told now. */
  private get missed(): OwedPopup[] {
    const isExploring = game.VQAutoExploreMgr?.ins.isOpen ?? false;
    const isOnHisWay = isExploring && clock.elapsed - this.storyEndedAtMs < OWN_MS;
    return this.hasPaused && (this.isHisMoment || isOnHisWay) ? [] : portionOf(this.due);
  }

  private get due(): OwedPopup[] {
    return owedPopups().filter(([type, key, data]) => {
      const executor = this.executors.get(type);
      const isDue = executor && (executor.mayCome?.(data) ?? true);
      return isDue && !this.recalled.has(nameOf(type, key)) && !this.isToTell(type, key);
    });
  }

  /** The next popup is on its way, and its window not there yet. */
  private get isDue(): boolean {
    if (this.running) return FGUIManager.ins.openingUIArr.length > 0;
    return this.hasNext && !arePopupsHeld();
  }

  /** The running popup's window. */
  private get shownName(): string {
    const type = this.running?.executor?.type;
    return (type === undefined ? undefined : this.executors.get(type)?.uiName) ?? "";
  }

  /** `holdPopups` for what has no owner: somebody must lift the key. */
  setCanPop(can: boolean, key: string): void {
    if (can) this.blockKeys.delete(key);
    else this.blockKeys.add(key);
  }

  /** Behind a page that has opened without the player's tap, the popup that shows would hold up all others. */
  bringForward(): void {
    if (this.shownName) FGUIManager.ins.bringForward(this.shownName);
  }

  /**
   * The player goes on to another page: from under it the popup that shows would hold up all others. A story
   * goes on to its end.
   */
  leave(): void {
    const { shownName } = this;
    if (this.isRunningPopOpen(PopupType.VQDialog) || !shownName) return;
    const way = {};
    E.ins.on(EventName.UI_TOP_PAGE_CHANGED, way, (top: string) => {
      if (top === shownName) return;
      E.ins.offAllCaller(way);
      FGUIManager.ins.getActivePanel(shownName)?.onClosePanel();
    });
  }

  /** He has missed something of the type, which comes before what is new. */
  hasMissed(type: PopupType): boolean {
    return this.due.some(([one]) => one === type);
  }

  /**
   * What the player has missed comes when he is back on the main screen, and nothing else calls for him. While a
   * popup shows, it comes next.
   */
  tellMissed(): void {
    if (owedPopups().length === 0 || GSMIns.isReconnecting) return;
    const { topPageName, openingUIArr } = FGUIManager.ins;
    if (!isPageWatched() || topPageName !== UINameConst.VQMainView.uiName)
      return this.recalled.clear();
    const isFree = !arePopupsHeld() && !this.hasNext && openingUIArr.length === 0;
    const isTaught = game.VQNoviceGuideCtrl?.ins.isTeaching;
    const isHeld = isBusy("guide", "story", "dungeon", "fight");
    if (!isFree || isTaught || isHeld) return;
    const { missed } = this;
    if (missed.length === 0) return;
    this.hasPaused = missed.length < this.due.length;
    for (const [type, key] of missed) this.recalled.add(nameOf(type, key));
    this.isStarting = true; // all of it stands in the queue before the first begins
    for (const popup of popupsOf(missed, this.executors)) this.queueOf(popup.type).push(popup);
    this.isStarting = false;
    this.begin();
  }

  getQueue(type: PopupType): PopupQueue | undefined {
    return this.queues.get(type);
  }

  /** Makes one popup of those of a type that wait. Its executor takes a list of their data, too. */
  joinWaiting(type: PopupType): void {
    const waiting = this.getQueue(type)?.executorArr;
    if (!waiting || waiting.length < 2) return;
    waiting.push({ type, data: waiting.splice(0).flatMap(({ data }) => data) });
  }

  isRunningPopOpen(type: PopupType): boolean {
    return this.getQueue(type)?.executor !== undefined;
  }

  /** A popup of the type shows, or waits for its turn. */
  isToCome(type: PopupType): boolean {
    return this.isRunningPopOpen(type) || Boolean(this.getQueue(type)?.executorArr.length);
  }

  /** Without an executor, a popup of the type would wait unseen. */
  canShow(type: PopupType): boolean {
    return this.executors.has(type);
  }

  private onRegister(type: PopupType, executor: IPopupExecutor): void {
    this.executors.set(type, executor);
    const waiting = this.getQueue(type)?.executorArr;
    if (!waiting?.length) return;
    // Not at once: the executor is still in its constructor.
    timer.callLater(this, () => {
      for (const { data } of waiting.splice(0)) this.enqueue(type, data);
      this.advance();
    });
  }

  /** What is celebrated beside the queue is seen alone: two at once would hide each other. */
  private onPanel(opens: boolean, uiName: string): void {
    const view = FGUIManager.ins.getPanel(uiName);
    // What the exploration celebrates may lie below his windows.
    if (!opens || this.isShowing || !view?.uiData?.isActiveOpen || !celebrated.has(view.ui)) return;
    const { ui } = view;
    const end = clock.elapsed + CELEBRATED_MS;
    holdPopups(ui, () => ui.onStage && clock.elapsed < end);
  }

  private onStart(type: PopupType, data: IPopupData): void {
    if (this.executors.get(type)?.isRepeated?.(type, data)) return;
    this.enqueue(type, ownCopy(data));
    if (this.executors.get(type)?.startsTogether) this.beginLater();
    else this.begin();
  }

  private enqueue(type: PopupType, data: IPopupData): void {
    const owed = this.executors.get(type)?.owes?.(data);
    if (!owed) return void this.queueOf(type).push({ type, data });
    const [key, plainData] = owed;
    noteOwed([type, key, plainData]);
    this.recalled.add(nameOf(type, key));
    if (this.isToTell(type, key)) return;
    this.queueOf(type).push({ type, data, tells: [[type, key, plainData]] });
  }

  /** A popup tells it, or waits for its turn, perhaps for a long time. */
  private isToTell(type: PopupType, key: PopupKey): boolean {
    return [...this.queues.values()]
      .flatMap(({ executor, executorArr }) => [executor, ...executorArr])
      .some((popup) => popup?.tells?.some((told) => told[0] === type && told[1] === key));
  }

  private queueOf(type: PopupType): Popup[] {
    const queue = this.getQueue(type) ?? { executor: undefined, executorArr: [] };
    this.queues.set(type, queue);
    return queue.executorArr;
  }

  private begin(): void {
    this.runWaiting();
    this.beginLater();
  }

  private beginLater(): void {
    this.owesAllComplete = true;
    // A popup that is over at once ends the burst, unless its starter adds more in this frame.
    timer.callLater(this, this.advance);
  }

  private lookAround(): void {
    if (FGUIManager.isFight() || this.isRunningPopOpen(PopupType.VQDialog)) noteWatched(BACK_MS);
    this.noteCalls();
    if (this.isShowing) return;
    // A step under way may bring up a screen of its own.
    if (game.WorldObjectMgr?.ins._isStepFinish !== false) this.tellMissed();
    if (this.hasNext) this.begin();
  }

  /** What he spends in pages of his own is no time on the main screen. */
  private noteCalls(): void {
    const now = clock.elapsed;
    const top = FGUIManager.ins.topPageName;
    const isCalled = FGUIManager.ins.getActivePanel(top)?.winShell?.isUnasked;
    if (this.isShowing || isCalled || game.VQNoviceGuideCtrl?.ins.isTeaching) this.calledAtMs = now;
    else if (top !== UINameConst.VQMainView.uiName && this.calledAtMs > 0)
      this.calledAtMs = Math.max(this.calledAtMs + BACK_MS, now - MOMENT_MS + RETURN_MS);
  }

  private onComplete(): void {
    if (this.running?.executor?.type !== PopupType.Settlement) this.endedAtMs = clock.elapsed;
    if (this.running?.executor?.type === PopupType.VQDialog) this.storyEndedAtMs = clock.elapsed;
    for (const [type, key] of this.running?.executor?.tells ?? []) {
      if (this.watch.wasShown) noteShown(type, key);
      const mayComeAgain = () => this.recalled.delete(nameOf(type, key));
      // What shows nothing now, since he is busy, would come again and again.
      if (this.watch.hasLasted) mayComeAgain();
      else timer.once(LATER_MS, {}, mayComeAgain);
    }
    if (this.running) this.running.executor = undefined;
    this.running = undefined;
    this.watch.stop();
    this.advance();
  }

  private onAbandoned(): void {
    console.warn(`popup ${this.running?.executor?.type} shows nothing and has not ended`);
    E.ins.event(EventName.POPUP_EXECUTE_COMPLETE);
  }

  private advance(): void {
    if (this.isStarting) return;
    this.runWaiting();
    if (!this.owesAllComplete || this.running || this.hasNext) return;
    this.owesAllComplete = false;
    E.ins.event(EventName.POPUP_ALL_COMPLETE);
  }

  /** A loop, for a popup may end, and start others, inside its own start. */
  private runWaiting(): void {
    if (this.isStarting || this.running || !this.hasNext) return;
    // The second half of a double tap, which may have ended the last one, opens no window. Nor does whoever lets go
    // of them tell it, and he may open a screen in the same frame, as a mode does after its fight: they come above.
    if (isEcho() || arePopupsHeld()) return timer.callLater(this, this.advance);
    this.isStarting = true;
    try {
      while (!this.running && !arePopupsHeld()) {
        const type = this.nextType();
        if (type === undefined) break;
        this.run(type);
      }
    } finally {
      this.isStarting = false;
    }
  }

  /** Entries without an executor wait for one, and hold nobody up. */
  private nextType(): PopupType | undefined {
    let next: { type: PopupType; priority: number } | undefined;
    for (const [type, executor] of this.executors) {
      const [first] = this.getQueue(type)?.executorArr ?? [];
      if (!first || (executor.canWait?.(first.data) && !this.isTimeForAll)) continue;
      const priority = executor.getPriority(type);
      if (!next || priority < next.priority) next = { type, priority };
    }
    return next?.type;
  }

  private run(type: PopupType): void {
    const queue = this.queues.get(type)!;
    const executor = this.executors.get(type)!;
    const popup = (queue.executor = takeNext(queue, executor));
    this.running = queue;
    const name = popup.tells?.map(([, key]) => nameOf(type, key)).join() ?? "";
    this.watch.start(name, executor.isGlanced === true);
    try {
      executor.executePopup(type, popup.data);
    } catch (error) {
      faults.report(error, `popup ${PopupType[type]}`);
      if (this.running) E.ins.event(EventName.POPUP_EXECUTE_COMPLETE);
    }
  }
}

/** All that is owed of a type that can be joined is one popup, whether it has been missed or is new. */
function takeNext({ executorArr }: PopupQueue, executor: IPopupExecutor): Popup {
  const next = executorArr.shift()!;
  const { type } = next;
  if (!next.tells || !executor.join) return next;
  executorArr.splice(0, Infinity, ...executorArr.filter(({ tells }) => !tells));
  const owed = owedPopups().filter(
    ([of, , data]) =>
      of === type && !executor.isPointless?.(data) && (executor.mayCome?.(data) ?? true),
  );
  const tells = owed.length > 0 ? owed : next.tells;
  return { type, tells, data: ownCopy(executor.join(tells.map(([, , data]) => data))) };
}

/** A message record is cleared after its handlers, and a tips record is the same for every caller. */
function ownCopy(data: IPopupData): IPopupData {
  if (data instanceof MessageBase) return data.copyOne();
  if (Array.isArray(data)) return data.map(ownCopy);
  if (typeof data !== "object" || data === null) return data;
  const copy: Record<string, unknown> = Object.create(Object.getPrototypeOf(data));
  for (const [key, value] of Object.entries(data))
    copy[key] = Array.isArray(value) ? [...value] : value;
  return copy;
}

declare module "../../manager/E" {
  interface Payloads {
    [EventName.REGISTER_POPUP_EXECUTOR]: [type: PopupType, executor: IPopupExecutor];
    [EventName.START_POPUP]: [type: PopupType, data?: IPopupData, desc?: string];
  }
}
