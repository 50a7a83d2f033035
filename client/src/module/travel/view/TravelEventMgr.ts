/*
 * Chooses the view for an event by the class of its data, with the plain view for whatever is
 * neither a battle nor an investigation. A new view is built on each call and not kept here, so
 * the caller has to hold on to it.
 */
import { TravelEventBattleData } from "../TravelEventBattleData";
import type { TravelEventData } from "../TravelEventData";
import { TravelEventInvestigationData } from "../TravelEventInvestigationData";
import type { TravelEventBase } from "./TravelEventBase";
import { TravelEventBattle } from "./TravelEventBattle";
import { TravelEventInvestigation } from "./TravelEventInvestigation";
import { TravelEventNone } from "./TravelEventNone";

export class TravelEventMgr {
  /** The view of an event, or none while no event is chosen. */
  static getEvent(event: TravelEventData | null | undefined): TravelEventBase | undefined {
    if (!event) return undefined;
    if (event instanceof TravelEventBattleData) return new TravelEventBattle(event);
    if (event instanceof TravelEventInvestigationData) return new TravelEventInvestigation(event);
    return new TravelEventNone(event);
  }
}
