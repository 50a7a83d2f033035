/** What a fight that the server computes is for. */
export enum eTeamtype {
  teamInstance = 1,
  unionBoss = 2,
  mainBoss = 3,
  squareBoss = 4,
  petMiJing = 5, // boss wanted
  BossTower = 6,
  petTower = 7,
  mainLevel = 8,
  mainTower = 9,
  dailyLevel = 10,
  worldBoss = 11,
  wa = 12, // earth-crack digging
  boom = 13, // quick exploration
  monsterReward = 14, // daily wanted
  biWuDaHui = 15, // ladder
  jiJingZhiTa = 16, // tower of silence
  wangWangMaze = 17,
  qinlingTrial = 18,
  sideLine = 28, // a side line of the big world
  tomb = 44, // an inhabitant of the ancient tomb
  expedition = 46, // who bars the way on the dice board
  sideMaze = 56, // a floor of a side tower
  forbiddenLand = 66, // the guild's boss behind the gate
  relics = 91, // who still lives by a treasure of the relics
  practice = 99, // the testers' fight, on a development server only
}

/** What a `teamFight` request asks for. */
export enum FightStep {
  Open = 0,
  Recompute = 1,
  /** Goes on with the fight that was last open: in the background, or back on the screen. */
  TakeOver = 2,
}

/** 0 in its place means that the fight is still running. */
export enum FightEndCode {
  Normal = 1,
  Skip = 2,
  Cancel = 3,
}

/** Which of the client's own fights a report tells the end of: one of each may be open. */
export enum ReportedFight {
  Duel = 0,
  /** For a treasure. */
  Contest = 1,
  /** A wanted one, or one of the boss tower. */
  Boss = 2,
  /** The duel has come to no blow: nobody has won or lost. */
  NoDuel = 3,
}

/** Whose replay a `fightRecord` reply carries; each listener drops the other kinds. */
export enum FightRecordType {
  TeamChallenge = 1,
  GuildGVG = 2,
  GongFu = 3,
  Arena = 4,
  ArenaPeak = 5,
  GuildWorld = 6,
}

/** The task for which a scene is joined; these start a fight. */
export enum enumTaskType {
  type_tianti = 7,
  type_arena = 18,
  type_jjc = 20,
  type_arena2 = 25,
}

/** `VQArenaCross.type` */
export enum enumArenaType {
  common = 1,
  advance = 2,
}

/** `VQArenaRank.rank_type`: when a place is paid. */
export enum ArenaPayday {
  Evening = 1,
  SeasonEnd = 2,
}

export enum enumPlayType {
  def = 0,
}

export enum enumSkillDamageType {
  common = 0,
}

/** `VQMonster.subType` */
export enum MonsterSubType {
  Normal = 1,
  Elite = 2,
  BOSS = 3,
}

export { MonsterSubType as FakeWorldMonsterSubTypeEm };

export enum SkillPos {
  def0 = 0,
  Skill1 = 1,
  Skill2 = 2,
  Skill3 = 3,
  Skill4 = 4,
  Skill11 = 11,
  Skill12 = 12,
  Skill13 = 13,
  Skill14 = 14,
  end = 15,
}
