import { TeamBuff } from "../VQTeam/TeamRewards";

/** What each kind of luck does for a team. */
export const buffWords: Record<TeamBuff, string> = {
  [TeamBuff.Double]: "有人用了罗盘，全队每人多得一份：",
  [TeamBuff.LuckyStar]: "队里有今天的幸运星，更容易翻到稀罕的东西。",
  [TeamBuff.Assist]: "今天的次数用完了也能来，帮别人走一趟，攒友情币。",
  [TeamBuff.SameGuild]: "和探宝团的团友同走，每人多得一份心意。",
};
