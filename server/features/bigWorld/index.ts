/*
 * Wires the open world into the server: it keeps lands and side lines open as players earn them,
 * ranks players by finished lines, and registers the request handlers of the sibling modules.
 * Residents send no requests for this; their growth runs through wander, which moves lines
 * straight from the open list to the finished one. Players and residents share openEarned and the
 * same land data, so the ranking can count both alike.
 */
import { eRankType } from "../../../client/message/enums";
import type { ExploreSubLine } from "../../../client/message/game/ExploreMapMsg";
import { isLasting } from "../../../client/src/module/VQBigWorld/rules";
import { VQExploreSideEventTbl } from "../../../client/src/tbl";
import { SECONDS_PER_DAY } from "../../../client/src/utils/calendar";
import { lerp } from "../../../engine/core";
import type { GameServer } from "../../GameServer";
import type { Player } from "../../Player";
import { onGrowth } from "../../residents/growth";
import { bentOf, GOLDEN, moodOf } from "../../residents/zeal";
import { onRanking } from "../rankings";
import { areas } from "./areas";
import { dungeons } from "./dungeons";
import { idols } from "./idols";
import { openEarned } from "./lands";
import { sideLines } from "./sideLines";

export { finishSideLine, requireOpenLine } from "./lands";

/**
 * The share of their side lines that residents have finished when the world opens and so many days later, and
 * what the keenest have on top. Players finish nearly all of theirs.
 */
const RESIDENTS = { first: 0.55, later: 0.85, days: 200, keen: 0.12 };

export function bigWorld(server: GameServer): void {
  // Nothing is sent on waking; the lands that change after an answered request are sent below, as
  // copies.
  server.onWake((player) => void openEarned(player));
  server.onAnswered((player) => {
    for (const land of openEarned(player)) player.send(land.copyOne());
  });
  onGrowth(server, wander);
  onRanking(server, eRankType.sideLines, ({ seen }) =>
    seen.exploreMapUserData.exploreMapList.reduce(
      (sum, land) => sum + land.subLineFinishArr.length,
      0,
    ),
  );
  sideLines(server);
  dungeons(server);
  idols(server);
  areas(server);
}

function wander(resident: Player): void {
  const { now, openedAt } = resident.server;
  const { first, later, days, keen } = RESIDENTS;
  // Capped at 1, so the share stops growing after 200 days. At day 100 it is 0.5, which puts the
  // share halfway, at 0.7, before the mood is added.
  const passed = Math.min((now - openedAt) / SECONDS_PER_DAY / days, 1);
  const share = lerp(first, later, passed) + keen * moodOf(resident, eRankType.sideLines);
  const isDone = ({ subLineId }: ExploreSubLine) => {
    const row = VQExploreSideEventTbl.getCfg(subLineId);
    // The fractional part gives each line a fixed place between 0 and 1 for a given bent, with no
    // random draw. A rising share therefore adds lines to those already chosen instead of choosing
    // afresh.
    return row && !isLasting(row) && (subLineId * GOLDEN + bentOf(resident)) % 1 < share;
  };
  openEarned(resident);
  const { exploreMapList: lands } = resident.data.exploreMapUserData;
  const changed = lands.filter(({ subLineArr }) => subLineArr.some(isDone));
  for (const land of changed) {
    const finished = land.subLineArr.filter(isDone);
    land.subLineFinishArr.push(...finished.map(({ subLineId }) => subLineId));
    // The finished lines were gathered first, because isDone is needed on the full list before it
    // is replaced. Moving them out is also what lets the repeated call come to an end.
    land.subLineArr = land.subLineArr.filter((line) => !finished.includes(line));
  }
  // The end of one opens others.
  if (changed.length > 0) wander(resident);
}
