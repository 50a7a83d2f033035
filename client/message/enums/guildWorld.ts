/** Kinds of events on the guild map. The monster that the radar's bell calls is 8 in the tables. */
export enum unionSLGType {
  monster = 0,
  shiqu = 1, // something to pick up
  jiemi = 2, // puzzle
  zandou = 3, // fight
  heishi = 4, // black market
  wabao = 5, // digging
  jijie = 6, // rally
  xiezhu = 7, // assistance
  mowu = 9, // mist
  ewaijiangli = 10, // extra reward
  yiji = 100, // ruins
}

/** What an army is doing. */
export enum unionSLGState {
  marching = 0,
  gohome = 1,
  goMass = 2, // waiting for its rally to set off
  fighting = 3,
  gathering = 4,
  yijicaiji = 5, // gathering in ruins
}

/** `VQGuildWorldMonster.type` */
export enum slgMonsterType {
  stray = 1,
  rally = 3,
  clerk = 4,
  goldenPig = 5,
  sandworm = 6,
  mowu = 7, // mist
}

/** What stands on a cell; from `Block` on also `VQGuildWorldres.type`. */
export enum FakeSLGGridTypeEm {
  None = 0,
  Camp = 1,
  Event = 2,
  Radar = 3,
  Block = 4,
  Castle = 5,
  SandWorm = 6,
  Wonder1 = 11,
  Wonder2 = 12,
  Wonder3 = 13,
  Wonder4 = 14,
  Mirage = 21,
  Cave = 22,
  ForbiddenLand = 23,
  Escort = 24,
}

/** `VQGuildWorldres.id`; the rows after these are scenery. */
export enum FakeSLGFixedGridCFGIdEm {
  Castle = 1,
  SandWorm = 2,
  Wonder1 = 3,
  Wonder2 = 4,
  Wonder3 = 5,
  Wonder4 = 6,
  Mirage = 7,
  Cave = 8,
  ForbiddenLand = 9,
  Escort = 10,
}

/** What has happened to a camp, an event, an army or a rally. */
export enum FakeSLGMsgHandleTypeEm {
  Change = 0, // it is new, or has changed
  Remove = 1,
  Move = 2,
}

/** `VQGuildWorldUnlockFog.unlock_system`: what lies under a fog. */
export enum FakePlaySLGSomeCloudOpenType {
  None = 0,
  Hole = 1,
  Mirage = 2,
  Worm = 3,
}

export enum GuildFightInfoActionCode {
  ReadAndGetReward = 1,
  Delete = 2,
}

/** Whose part `unionRuinReward` claims. */
export enum RuinClaim {
  Assistant = 0,
  Owner = 1,
}
