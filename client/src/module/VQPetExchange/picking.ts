/** What the list for picking pets is opened with, and what it tells. */
import type { DeputyGS2C } from "../../../message/game/DeputyGS2C";
import { EventName } from "../../manager/EventName";

export enum SelectTypeEm {
  DeputyShipExchange = 310,
  /** The pets of a price. The list gives back as many as are asked for, or nothing. */
  PetCost = 311,
}

export interface PickSlot {
  /** For an exchange its requirement; for a price the kind of pet. */
  need: number;
  index: number;
  /** Those that are chosen already. */
  deputy?: readonly DeputyGS2C[];
  /** For a price: the pets that can pay it. */
  offered?: readonly DeputyGS2C[];
  /** Takes the choice, also an empty one. */
  onChosen?: (pets: DeputyGS2C[]) => unknown;
}

declare module "../../manager/E" {
  interface Payloads {
    [EventName.OPEN_SELECT_VIEW]: [type: SelectTypeEm, slot: PickSlot, slots: number, each: number];
    [EventName.ON_SELECT_CHANGE]: [
      type: SelectTypeEm,
      chosen: DeputyGS2C | DeputyGS2C[],
      slot: PickSlot,
    ];
    [EventName.SELECTVIEW_CLICK_ITEM]: [type: SelectTypeEm, index: number, pet: DeputyGS2C];
  }
}
