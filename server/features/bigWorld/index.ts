import { eRankType } from "../../../client/message/enums";
import { isLasting } from "../../../client/src/module/VQBigWorld/rules";
import { VQExploreSideEventTbl } from "../../../client/src/tbl";
import { lerp } from "../../../engine/core";
import type { GameServer } from "../../GameServer";
import type { Player } from "../../Player";
import { onGrowth } from "../../residents/growth";
import { zealOf } from "../../residents/zeal";
import { onRanking } from "../rankings";
import { areas } from "./areas";
import { dungeons } from "./dungeons";
import { idols } from "./idols";
import { openEarned } from "./lands";
import { sideLines } from "./sideLines";

export { finishSideLine, requireOpenLine } from "./lands";

/**
 * The share of their side lines that residents finish as they come to them, and that of the others with each
 * new level. Players finish nearly all of theirs.
 */
const RESIDENTS = { least: 0.55, most: 0.85, later: 0.06 };

export function bigWorld(server: GameServer): void {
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
  const { least, most, later } = RESIDENTS;
  const share = lerp(least, most, zealOf(resident, eRankType.sideLines, 0));
  const { exploreMapList: lands } = resident.data.exploreMapUserData;
  const known = new Set(lands.flatMap(({ subLineArr }) => subLineArr));
  openEarned(resident);
  for (const land of lands) {
    const finished = land.subLineArr.filter((line) => {
      const row = VQExploreSideEventTbl.getCfg(line.subLineId);
      return row && !isLasting(row) && resident.chance.random() < (known.has(line) ? later : share);
    });
    land.subLineFinishArr.push(...finished.map(({ subLineId }) => subLineId));
    land.subLineArr = land.subLineArr.filter((line) => !finished.includes(line));
  }
}
