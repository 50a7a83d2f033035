import { Base } from "../Base";
import type { Pair } from "../cells";

/** Texts of the server's error codes. */
export class Errorcord extends Base {
  id!: number;
  kind!: number;
  des!: string;
}

/** Game notices: title, body and group. */
export class VQGamenotice extends Base {
  id!: number;
  title!: string;
  test!: string;
  group!: number;
}

/** Server groups (regions): name, channel, server id range, visibility. */
export class VQServerGroup extends Base {
  groupID!: number;
  groupName!: string;
  channel!: number;
  range!: Pair;
  visibleState!: number;
}

/** Display names of each game server under fifteen naming variants. */
export class VQServerList extends Base {
  id!: number;
  name1!: string;
  name2!: string;
  name3!: string;
  name4!: string;
  name5!: string;
  name6!: string;
  name7!: string;
  name8!: string;
  name9!: string;
  name10!: string;
  name11!: string;
  name12!: string;
  name13!: string;
  name14!: string;
  name15!: string;
}

/** Sounds and music: file path, description, play count and volume. */
export class VQSound extends Base {
  id!: number;
  res!: string;
  common!: string;
  loops!: number;
  volume!: number;
}
