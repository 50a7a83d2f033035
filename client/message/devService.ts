/** The body of a POST to /api/dev/player. */
export interface PlayerSetup {
  account: string;
  /** "created" has just left the character creation; "seasoned" is the sample player of level 30. */
  sample?: "new" | "created" | "seasoned";
  /** The sample still has his guides before him; without it none disturbs him. */
  guided?: boolean;
  shipGrade?: number;
  cLv?: number;
  /** The chapter of the line at whose start he stands: most functions open by it. */
  chapter?: number;
  /** So many points of that chapter lie behind him. */
  pointsCleared?: number;
  /** The storey of the pet tower that he has cleared today. */
  petTowerLayer?: number;
  /** The day of his server, from 1: the activities go by it. */
  serverDay?: number;
  /** The stage of his mythical beast, which is awake then. */
  beastStage?: number;
  /** The deepest layer of the ancient tomb that he has cleared. */
  tombMaxLayer?: number;
  /** The lingbao that he is to own. The first of each type lie in their slots: the active ones bring his big skills. */
  lingbao?: number[];
  /** The soul lamps that he is to own, each with its level. The first one fights. */
  soulLamps?: [lamp: number, level: number][];
  /** The magic weapons that he is to own beside his sample's. */
  weapons?: number[];
  /** Pets that he is to find in his bag, by their rows. */
  pets?: number[];
  /** The same for pet equipment. */
  petEquip?: number[];
  /** Mails that he is to find, by their rows and with what fills their gaps. */
  mails?: [template: number, ...values: (string | number)[]][];
  /** So many residents are his friends, the first one bonded; as many more have asked him. */
  friends?: number;
  /** Makes him a member of the sample guild. */
  inGuild?: boolean;
  /** Makes him the leader of a guild of his own, of that level. */
  guildLevel?: number;
  /** The amounts that he is to have, by item id or currency key. */
  stock?: Record<string, number>;
}
