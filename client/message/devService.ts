/** The body of a POST to /api/dev/player. */
export interface PlayerSetup {
  account: string;
  /** "created" has just left the character creation; "seasoned" is the sample player of level 30. */
  sample?: "new" | "created" | "seasoned";
  shipGrade?: number;
  cLv?: number;
  /** The chapter of the line at whose start he stands: most functions open by it. */
  chapter?: number;
  /** So many points of that chapter lie behind him. */
  pointsCleared?: number;
  /** The storey of the pet tower that he has cleared today. */
  petTowerLayer?: number;
  /** The deepest layer of the ancient tomb that he has cleared. */
  tombMaxLayer?: number;
  /** The lingbao that he is to wear in the active slots: they bring his big skills. */
  lingbao?: number[];
  /** Makes him a member of the sample guild. */
  inGuild?: boolean;
  /** The amounts that he is to have, by item id or currency key. */
  stock?: Record<string, number>;
}
