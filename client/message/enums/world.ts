export enum FakeTricksTypeEm {
  None = 0,
  HangChook = 1,
  Rich = 2,
  Square = 3,
  GuildTinyWorld = 4,
  BigWorldTinyMap = 5,
  BigWorldBoom = 6,
  GuildChapter = 7,
}

/** Directions in map files, and `goExits` and `outExits` of `VQRoom`. */
export enum WorldObjectDirEm {
  None = 0,
  LeftUp = 1,
  LeftDown = 2,
  RightUp = 3,
  RightDown = 4,
}

export enum WorldObjectTypeEm {
  Hero = 1,
  Monster = 2,
  GouZi = 3, // the dog
}

export enum ProsheticsCmdTypeEm {
  GoGo = 1,
  GoGoBD = 2,
}

export enum WorldObjectProsheticsTypeEm {
  HeadGo = 1,
}

export enum TileMapTexAreaTypeEm {
  Alpha = 1,
  Block = 2,
}

/** `VQRogueTrap.type` */
export enum FakeTrapTypeEm {
  OneAction = 1,
  LotAction = 2,
}
