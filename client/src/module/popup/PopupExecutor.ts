import type { PopupType } from "../../../message/enums";
import type { InventoryAddGS2C } from "../../../message/game/Inventory";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, type FUIBase } from "../../manager/FGUI";
import type { OptionsByName, UIData } from "../../manager/FGUI/UIData";
import type { UIInfo } from "../../manager/FGUI/UIInfo";
import type { PopupKey } from "./ledger";

/** What the starter and the executor of a type have agreed on. */
export type IPopupData = unknown;

/** It, or its view, raises `POPUP_EXECUTE_COMPLETE` when the popup is over. */
export interface IPopupExecutor {
  /** The view that it has opened last. Without it, nothing brings that forward, or closes it for a player who is away. */
  readonly uiName?: string | undefined;
  /** Does nothing for a type that is not its own. */
  executePopup(type: PopupType, data: IPopupData): void;
  getPriority(type: PopupType): number;
  /** The same popup shows or waits already, and need not come again. */
  isRepeated?(type: PopupType, data: IPopupData): boolean;
  /**
   * For what the player is to be told once: the key and the plain data under which it is owed until he has seen
   * it. Whatever takes its window away before, it comes again when he is back on the main screen.
   */
  owes?(data: IPopupData): readonly [key: PopupKey, data?: unknown] | undefined;
  /** False while what is owed has its own moment still to come. */
  mayCome?(owed: unknown): boolean;
  /** What is owed need not be told any more: the activity is over, the pet given away. */
  isPointless?(owed: unknown): boolean;
  /** One popup for all of the type that is owed. Without it they come one by one, with what is owed as their data. */
  join?(owed: readonly unknown[]): IPopupData;
  /**
   * While he watches the exploration it need not come at once: it comes together with others, right behind
   * something else that has called for him, or when he has had the main screen to himself for a moment.
   */
  canWait?(data: IPopupData): boolean;
  /** A glance tells it: whoever puts it away at once has not missed it. */
  readonly isGlanced?: boolean;
  /** Several start in one frame, and the first of them waits for the others. */
  readonly startsTogether?: boolean;
  /** For a find: several that he has missed, of whatever type, are one list of rewards. */
  gainOf?(owed: unknown): Partial<InventoryAddGS2C>;
  /** Tells what is owed of the type in its own way, and crosses it out. */
  recall?(owed: readonly unknown[]): void;
}

/** The executor of one type. It registers when it is made, so `PopupCtrl` must be made before it. */
export abstract class PopupExecutor<Data> implements IPopupExecutor {
  uiName: string | undefined = undefined;

  constructor(private readonly type: PopupType) {
    E.ins.event(EventName.REGISTER_POPUP_EXECUTOR, [type, this]);
  }

  executePopup(type: PopupType, data: IPopupData): void {
    if (type === this.type) this.show(data as Data);
  }

  getPriority(type: PopupType): number {
    return type;
  }

  finish(): void {
    E.ins.event(EventName.POPUP_EXECUTE_COMPLETE);
  }

  protected abstract show(data: Data): void;

  /** Opens the popup's view; when that will not come, the popup is over. */
  protected openView<V extends FUIBase>(
    uiInfo: UIInfo<V>,
    ...[options]: OptionsByName<NoInfer<V>>
  ): void {
    this.uiName = uiInfo.uiName;
    const openErrorBack = () => this.finish();
    const ending = { openErrorBack, isAwaited: false, ...(options as Partial<UIData>) };
    FGUIManager.ins.createOrOpenPanel2<FUIBase>(uiInfo, ending);
  }
}
