/** The chat's tabs; this is what travels in `ChatC2GS.type`. */
export enum enumChatType {
  def0 = 0, // the friend tab
  world = 1,
  family = 2,
  system = 3,
  allWorld = 6,
  privateChat = 7,
  gambleStone = 13,
  GuildNotice = 14,
  team = 15,
}

/** The server's own chat channels, numbered apart from `enumChatType`. */
export enum eChat {
  world = 0,
  gang = 1,
  private = 2,
  friend = 3,
  login = 4,
  laba = 5, // loudspeaker
  yuzhou = 6, // all servers
  system = 7,
  qizhen = 12, // rare treasure
  gambleStone = 13,
  GuildNotice = 14,
  team = 15,
}

/** Kind of a chat line, which chooses the component that draws it. */
export enum eChatType {
  Content = 0,
  EventGuildBoss = 1,
  FriendPrompt = 2,
  WorldGM = 3,
  TeamRecruit = 4,
  QinLingRecruit = 5,
  TeamChallengeRecruit = 6,
  GuildMassInvite = 7,
  GuildEscort = 8,
  GuildExtraEvent = 9,
  GuildRuinHuntShare = 10,
  PartnerShare = 11,
  FriendGift = 12,
  RestrictShare = 13,
  RestrictRequest = 14,
  RestrictAnswer = 15,
  Auction = 16,
  GambleStone = 17,
  /** Of the client alone: the line between what the login brought and what came after it. */
  History = 18,
}

/** Extras that a chat line can carry. */
export enum z7z8ChatType {
  Delete = 1,
  Comment = 2,
  Quote = 3,
  At = 4,
  GuildMassInvite = 5,
  /** Of the server alone: the line's `eChatType` and its data as JSON follow. */
  Card = 6,
  /** The line runs across every screen; it takes a horn. */
  Horn = 7,
}

/** The chat input offers every kind from `Start` up to, but without, `End`. */
export enum ChatShareTypeEm {
  Start = 1,
  Item = Start,
  Collection = 2,
  Pet = 3,
  Title = 4,
  Equip = 5,
  LingBao = 6,
  End = 7,
}

export enum eTournamentChatType {
  arena = 1,
}

export enum FriendBondState {
  None = 0,
  AskedToBond = 1,
  AskedToRelease = 2,
  Bonded = 3,
}

/** Of a bond: to ask for it (or agree), and to give it up (or agree). Refusals use the same numbers. */
export enum BondAction {
  Bond = 1,
  Release = 2,
}

/** To an application or an invitation. */
export enum LetterAnswer {
  Agree = 1,
  Refuse = 2,
}

/** Where a leader cries for members, whatever his team is for. */
export enum RecruitChannel {
  World = 0,
  Guild = 1,
  AllServers = 2,
}

/** `friendOrUnion` of whoever could be asked along: what he is to the leader. */
export enum CandidateTie {
  None = 0,
  Guildmate = 1,
  Friend = 2,
  Both = 3,
}

/** The chat quiz's present question, for the player who is told of it. */
export enum QuizState {
  Open = 1,
  Answered = 2,
}
