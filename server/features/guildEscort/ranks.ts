/** Players by the points of their cars and robberies, guilds by those of all their members. */
import { eRankType } from "../../../client/message/enums";
import { bandOf } from "../../../client/src/module/VQRanking/rules";
import {
  VQGuildEscortgoodsRankTbl,
  VQGuildEscortgoodsSettingTbl as Settings,
} from "../../../client/src/tbl";
import { weekStart } from "../../../client/src/utils/calendar";
import type { GameServer } from "../../GameServer";
import { allGuilds, type Guild } from "../../guilds";
import { resetTime } from "../../resetTime";
import { stateOf } from "../../state";
import { onGuildRanking } from "../guildRankings";
import { sendMail } from "../mails";
import { onRanking, scoreIn, settleRanking } from "../rankings";

const { carryCarRank, carryCarUnionRank } = eRankType;
const [PERSONAL, GUILD] = [1, 2];

const pointState = stateOf("escortPoints", (_: Guild) => ({ points: 0, week: 0 }));

function pointsOf(guild: Guild): { points: number; week: number } {
  const held = pointState(guild);
  const week = weekStart(guild.server.now, resetTime());
  if (held.week !== week) Object.assign(held, { points: 0, week });
  return held;
}

export function gainPoints(guild: Guild | undefined, points: number): void {
  if (guild) pointsOf(guild).points += points;
}

const bands = (type: number) =>
  VQGuildEscortgoodsRankTbl.getAllCfg()
    .filter((row) => row.type === type)
    .map(({ rank, rank_reward2 }) => ({ rank, reward: rank_reward2 }));

const standings = (server: GameServer): Guild[] =>
  allGuilds(server)
    .filter((guild) => pointState(guild).points > 0)
    .toSorted((a, b) => pointState(b).points - pointState(a).points);

export function escortRanks(server: GameServer): void {
  onRanking(server, carryCarRank);
  onGuildRanking(server, carryCarUnionRank, (guild) => pointsOf(guild).points);
}

/** At the end of an escort week. */
export function payEscortRanks(server: GameServer): void {
  standings(server).forEach((guild, at) => {
    const reward = bandOf(bands(GUILD), at + 1)?.reward;
    for (const member of guild.members)
      if (reward && scoreIn(member, carryCarRank) > 0)
        sendMail(member, Settings.guild_mail!, { values: [at + 1], reward, isPaid: false });
    pointState(guild).points = 0;
  });
  settleRanking(server, carryCarRank, {
    ...{ mail: Settings.personal_mail!, bands: bands(PERSONAL), resets: true },
  });
}
