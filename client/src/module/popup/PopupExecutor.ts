import type { PopupType } from "../../../message/enums";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, type FUIBase } from "../../manager/FGUI";
import type { OptionsByName, UIData } from "../../manager/FGUI/UIData";
import type { UIInfo } from "../../manager/FGUI/UIInfo";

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
