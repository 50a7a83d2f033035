/*
 * Picks the class of event object for a row's kind; the caller must still fill it through
 * initData. Any kind but Battle and Investigation, even an unknown one, gives a None event, never
 * undefined.
 */
import { TravelEventKind } from "../../../message/enums";
import { TravelEventBattleData } from "./TravelEventBattleData";
import type { TravelEventData } from "./TravelEventData";
import { TravelEventInvestigationData } from "./TravelEventInvestigationData";
import { TravelEventNoneData } from "./TravelEventNoneData";

export class TravelEventDataFactory {
  /** An event object by the kind of its row. */
  static create(kind: number): TravelEventData {
    if (kind === TravelEventKind.Battle) return new TravelEventBattleData();
    if (kind === TravelEventKind.Investigation) return new TravelEventInvestigationData();
    return new TravelEventNoneData();
  }
}
