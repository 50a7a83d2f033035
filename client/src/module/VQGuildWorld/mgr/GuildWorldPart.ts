import type { GuildMapCounters } from "../../../../message/commands";
import type { Reason } from "../../../../message/reason";
import type { unionSLGEvent } from "../../../../message/vq/unionWorld";

/** What came with the guild's map beside what stands on it. */
export interface MapInfo {
  counters: GuildMapCounters;
  /** The guild's automatic rallies. */
  rallyTimes: number[];
}

/** What an army is sent for. */
export type MapTarget = Readonly<Pick<unionSLGEvent, "type" | "cfgid" | "xiezhuName" | "isOver">>;

/** A part or a mode of the guild's world, entered by `VQGuildSLGDataMgr.ins.join(this)`. */
export interface GuildWorldPart {
  /** Asks for its own state, whenever the map is asked for. */
  request?(): void;
  /** The own guild's map has come. */
  take?(info: MapInfo): void;
  /** The game's day has turned: for what has to be asked for anew. The server tells the counts. */
  newDay?(): void;
  /** The player has left his guild. */
  clear?(): void;
  /** Why the player can send no army for that, alone or with others. */
  whyNoArmy?(target: MapTarget): Reason;
  /** Shows what is coming, if it has anything to show. */
  openPreview?(): void;
}
