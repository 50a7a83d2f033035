/** The occasion on which the role is reported to the channel's SDK. */
export enum RoleInfoCtrlType {
  selectServer = 1,
  createRole = 2,
  JoinGame = 3,
  lvUp = 4,
  logOut = 5,
}

/** `S` of a server record; only `Normal` is open for play. */
export enum ServerState {
  Normal = 1,
  Maintenance = 2,
  /** It takes no new role, and the account has none there. */
  Full = 3,
}

/** Which text `channelTextCheck` is asked about. */
export enum TextCheckKind {
  Nickname = 1,
  GuildName = 2,
  GuildNotice = 3,
  SameNamePrefix = 4,
}

/** What `changeTitle` changes. */
export enum LookKind {
  HeadFrame = 1,
  ChatFrame = 2,
  Head = 3,
}

/** Of a role, in every record that tells his looks, and in the tables' columns `sex` and `gender`. */
export enum Sex {
  Male = 1,
  Female = 2,
}
