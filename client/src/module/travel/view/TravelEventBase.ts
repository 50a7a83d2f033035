import type { UIComponent } from "../../../../../engine";
import { TravelRequest } from "../../../../message/enums";
import { TravelCtr } from "../TravelCtr";
import type { TravelEventData } from "../TravelEventData";

/** What the game view puts into its event box. */
export interface TravelShow {
  ui: UIComponent;
  /** The event's next step, as if the player had chosen it. False while his own last one holds it back. */
  auto(): boolean;
}

/** An event while the player looks at it. */
export abstract class TravelEventBase<
  Data extends TravelEventData = TravelEventData,
  UI extends UIComponent = UIComponent,
> {
  private show: (TravelShow & { ui: UI }) | undefined;

  constructor(readonly data: Data) {}

  getShow(): TravelShow & { ui: UI } {
    return (this.show ??= { ui: this.creatUI(), auto: () => this.execute(this.data) });
  }

  abstract creatUI(): UI;

  /** Fills the show from the event. */
  abstract initShow(): void;

  /** Anew when the dog has become stronger or weaker. */
  showHint(): void {}

  /** `option` counts from 1. */
  execute(data: Data, option = 0): boolean {
    return TravelCtr.ins.TravelMsg(TravelRequest.Event, data.uuid, option);
  }
}
