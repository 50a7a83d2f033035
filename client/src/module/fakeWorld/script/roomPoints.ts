import { ExploreEventType } from "../../../../message/enums";
import type { VQExploreRoomTbl } from "../../../tbl";
import { eventsOfRoom, keepsakeAt, lightsLamp } from "../../VQLevel/rules";

/** What a room's table holds for one of its points. */
export interface RoomPoint {
  /** The words by which map objects say at which points they exist. */
  kinds: string[];
  eventId: number;
  mainLevelId: number;
}

/** A point for each of the room's events. Without events: a fight a monster, then a level a main level. */
export function pointsOfRoom({ id, monsterSet, mainLevelSet }: VQExploreRoomTbl): RoomPoint[] {
  const events = eventsOfRoom(id);
  if (events.length === 0)
    return [
      ...(monsterSet ?? []).map(() => ({ kinds: ["fight"], eventId: 0, mainLevelId: 0 })),
      ...(mainLevelSet ?? []).map((mainLevelId) => ({ kinds: ["level"], eventId: 0, mainLevelId })),
    ];
  return events.map(({ id: eventId, type, mainLevel }) => {
    const kinds = [type === ExploreEventType.Dialogue ? "talk" : mainLevel ? "level" : "fight"];
    if (type === ExploreEventType.SpecialItem || type === ExploreEventType.Artifact)
      kinds.push("find");
    if (keepsakeAt(eventId)) kinds.push("keepsake");
    if (mainLevel && lightsLamp(eventId)) kinds.push("lamp");
    return { kinds, eventId, mainLevelId: mainLevel ?? 0 };
  });
}

/** The station, from 1, at which point `point` of `points` ends. */
export function lastStationOf(point: number, points: number, stations: number): number {
  return Math.ceil((point * stations) / points);
}

/** The point that walks through a station. The opening, station 0, is no point's. */
export function pointOfStation(station: number, points: number, stations: number): number {
  return station === 0 ? 0 : Math.floor(((station - 1) * points) / stations) + 1;
}
