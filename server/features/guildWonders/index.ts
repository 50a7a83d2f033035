/*
 * Sets up the parts of the guild wonders on a server and settles their two rankings by the clock.
 * The daily and the weekly run share one closure, which brings outstanding work up to date before
 * it pays by score. Both read their mail and their least score from the settings when they run.
 */
import { eRankType } from "../../../client/message/enums";
import { rewardBands } from "../../../client/src/module/VQRanking/rules/rewardBands";
import { VQGuildWonderSettingTbl } from "../../../client/src/tbl";
import type { GameServer } from "../../GameServer";
import { guildOf } from "../../guilds";
import { resetTime } from "../../resetTime";
import { onRanking, scoreIn, settleRanking } from "../rankings";
import { builders } from "./builders";
import { countAllWork, effects } from "./building";
import { carts } from "./carts";
import { gifts } from "./gifts";

const MONDAY = 1;

/** Four wonders that a guild builds together, by gifts and by the members' carts. */
export function guildWonders(server: GameServer): void {
  effects(server);
  // Whoever comes in finds the residents' carts at work.
  const buildElsewhere = builders(server);
  carts(server);
  gifts(server);

  const { wonderDayA, wonderWeekA } = eRankType;
  const settle = (type: eRankType, mail = 0, least = 0): void => {
    buildElsewhere();
    // Members share a guild, so the set has its work counted once; players without one drop out.
    for (const guild of new Set(server.players.flatMap((player) => guildOf(player) ?? [])))
      countAllWork(guild);
    const bands = rewardBands(type);
    settleRanking(server, type, {
      mail,
      resets: true,
      // With a least score of 100, 99 gets no bands and 100 does. Without a settings row the least
      // is 0.
      bands: (player) => (scoreIn(player, type) >= least ? bands : []),
    });
  };
  onRanking(server, wonderDayA);
  onRanking(server, wonderWeekA);
  server.schedule.daily("guildWonderDay", resetTime(), () => {
    const row = VQGuildWonderSettingTbl.getCfg(1);
    settle(wonderDayA, row?.daily_mail, row?.daily_point);
  });
  server.schedule.weekly("guildWonderWeek", MONDAY, resetTime(), () => {
    const row = VQGuildWonderSettingTbl.getCfg(1);
    settle(wonderWeekA, row?.week_mail, row?.week_point);
  });
}
