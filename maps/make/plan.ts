import type { MapObject, Properties } from "./objects";
import type { Room } from "./room";

/** A finished room, not yet written. */
export interface Plan {
  room: Room;
  objects: MapObject[];
  /** Whether another room can lie before it, at its last row. */
  isJoined: boolean;
  /** Of the map itself. */
  properties?: Properties;
}
