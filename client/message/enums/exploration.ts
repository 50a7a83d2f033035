/** `VQExploreChapter.chapterType` */
export enum ExploreType {
  explore = 1,
  boss = 2,
  campsite = 3,
}

/** Kind of a side line (`exploreSideType`) and of a chapter's special event. */
export enum ExploreEventType {
  SpecialItem = 1,
  Dialogue = 2,
  TeamChallenge = 3,
  Shop = 4,
  Dixue = 5, // earth crack
  MonsterReward = 6,
  Minigame = 7,
  Artifact = 8,
  Element = 9,
  Fight = 10,
  Notes = 11,
  Pet = 12,
  Power = 13,
  Room = 14,
  Roulette = 15,
  Merchant = 16,
}

/** `VQDifengEvent.type`; every number without a member is a fight too. */
export enum DifengEventType {
  Fight = 1,
  Reward = 2,
  TreasureBox = 3,
  ArtifactShow = 4,
  CDEvent = 6,
  GhostMarket = 7,
  GodStatue = 9,
}

/** `VQExploreProgress.roomType` */
export enum ProgressRoomType {
  Main = 1,
  Square = 2,
  Boss = 3,
}

/** `VQExploreRoom.exploreRoomType` */
export enum ExploreRoomType {
  Line = 1,
  Treasure = 2,
  Square = 3,
  Boss = 4,
  Dungeon = 5,
}

/** `VQExploreSideEventElePartner.element`: not the elements of units. */
export enum SideEventElement {
  Wind = 1,
  Water = 2,
  Fire = 3,
  Earth = 4,
}

export enum squareEventEnum {
  boos = 1,
}

/** `VQExplorePrivilege.type`; also the key of the square's privilege data. */
export enum ePlazaPrivilegeType {
  moveSpeed = 1,
  coins = 2,
  food = 3,
  exp = 4,
  chest = 5,
}

/** `VQExploreEventFuYuan.fuYuanType` */
export enum FakeImmortalModeTypeEm {
  Fox = 1,
  Snake = 2,
  Weasel = 3,
  Pig = 4,
}

export enum EnumVQHangUpSecretPlace {
  BossWanted = 3,
}

/** `VQPrivilege.privilegeType` */
export enum privilegeType {
  type2 = 2, // third battle speed
  type101 = 101, // idle coins
  type102 = 102, // stamina cap
  type103 = 103, // idle experience
  type104 = 104, // quick idling
  type105 = 105, // longer idle time, in seconds
}

/** Privileges that the player switches; values of `VQPrivilege.privilegeType`, not row ids. */
export enum PrivilegeEm {
  ExploreSpeed2 = 1102,
  ExploreSpeed3 = 1103,
}
