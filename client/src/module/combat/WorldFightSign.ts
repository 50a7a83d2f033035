/** The kind of fight that a battle screen shows. */
export enum WorldFightSign {
  MainLevel = 1,
  Arena,
  EliteArena,
  Ladder,
  Treasure,
  /** A wanted boss. */
  Pet,
  Team,
  TeamBoss,
  NPCTeam,
  SquareBoss,
  WangWangMaze,
  // Replays.
  ArenaReplay,
  GVGView,
  GongFu,
  SanShan,
}
