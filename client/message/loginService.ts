/**
 * The login, in two steps. The fields of `loginC2L2D` go to the login service as JSON in a POST; it
 * answers with a ticket. The same envelope then brings the ticket to the chosen game server.
 */
import type { ServerState } from "./enums/login";

export interface ServerInfo {
  id: number;
  /** Empty for a server that has not opened yet. */
  ip: string;
  port: number;
  /** The port for secure pages. */
  sport: number;
  S: ServerState;
}

export interface LoginResult {
  /** Stands for the account at the game servers: never log or store it. */
  ticket: string;
  servers: ServerInfo[];
  /** The account's role lines, of all servers. */
  roles: string[];
  /** Switches for the client, between commas. */
  clientStr: string;
  isnewcomer: boolean;
}

export type LoginServiceReply = LoginResult | { error: string };

/** `accName` of the login message to a game server, as JSON. */
export interface GameLogin {
  ticket: string;
  serverId: number;
  /** After a lost line: the number of the last message that has come. */
  heard?: number;
}

/** Why a login fails. Those up to 3099 have their texts in "config/errorcord.json". */
export enum LoginError {
  Network = "3000",
  NoAccount = "3001",
  Elsewhere = "3003",
  Expired = "3004",
  Banned = "3005",
  Maintenance = "3006",
  OldVersion = "3007",
  BadRequest = "3014",
  RegistrationClosed = "3098",
  ServerFull = "3099",
  /** A minor, outside the hours in which minors may play. */
  AgeLimit = "3100",
  /** The server list that the client holds is out of date. */
  NoSuchServer = "3101",
}

/** Behind the text of `errOrkey`: the account has yet to prove its real name. */
export const REAL_NAME_MARK = "[需要实名验证]";

/** What the local channel takes for a user name. */
export const USER_NAME = /^[\p{L}\p{N}_]{2,16}$/u;
