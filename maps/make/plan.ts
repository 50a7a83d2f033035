import type { MapObject, Properties } from "./objects";
import type { Room } from "./room";

/** A finished room, not yet written. */
export interface Plan {
  room: Room;
  objects: MapObject[];
  /** Of the map itself. */
  properties?: Properties;
}
