import type { Plain } from "../../../message/commands";
import type { cQinlingTrialTeam, cQinlingTrialUser } from "../../../message/vq/teamData";

export { QinLingItemCode, QinLingRoomType } from "../../../message/enums";

/** What the vault's screen shows. */
export enum BaoKuViewState {
  Pre = 0,
  GetRewards,
  /** A room whose next level is no door. */
  Boss1,
  /** A room right before a door. */
  Boss2,
  Door,
}

/** In which role a player stands in a room. */
export enum QinLingPlayerType {
  Hoster = 0,
  Assist = 1,
}

export enum QLSessionType {
  None = 0,
  Hoster,
  Assist,
}

/** The player's room. */
export interface QLSession {
  type: QLSessionType;
  /** Of a host: the server has confirmed it. */
  created?: boolean;
  team?: Plain<cQinlingTrialTeam>;
}

/** What has happened since the vault's screen last came in. */
export enum QinLingEvents {
  GetRewards = 1,
  KillBoss = 2,
}

/** The animations of the vault's door. */
export enum QinLingAnim {
  Door = "door_a",
  KnockDoor = "knock_a",
  KnockDoorPower = "power_a",
  /** It gives in. */
  Break = "break_a",
  /** Open, with the light of what lies behind it. */
  Open = "open_a",
  /** Open, and somebody stands in it. */
  Boss = "boss_a",
  // Down the steps from the trial's court.
  EnterDoor = "enterDoor_a",
  EnterBoss = "enterBoss_a",
  EnterOpen = "enterOpen_a",
  // From the level before.
  NextDoor = "nextDoor_a",
  NextBoss = "nextBoss_a",
  NextOpen = "nextOpen_a",
}

export enum RoomDotType {
  BossDone = 0,
  Boss = 1,
  BaoKuDone = 2,
  BaoKu = 3,
}

export interface JoinTeamRequest {
  team: string;
  user: Plain<cQinlingTrialUser>;
}
