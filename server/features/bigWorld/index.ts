import { eRankType } from "../../../client/message/enums";
import { isLasting } from "../../../client/src/module/VQBigWorld/rules";
import { VQExploreSideEventTbl } from "../../../client/src/tbl";
import type { GameServer } from "../../GameServer";
import type { Player } from "../../Player";
import { onRanking } from "../rankings";
import { areas } from "./areas";
import { dungeons } from "./dungeons";
import { idols } from "./idols";
import { openEarned } from "./lands";
import { sideLines } from "./sideLines";

export { finishSideLine, requireOpenLine } from "./lands";

/** The share of his open side lines that a resident has finished. */
const RESIDENTS_ZEAL = 0.5;

export function bigWorld(server: GameServer): void {
  server.onWake((player) => void openEarned(player));
  server.onAnswered((player) => {
    for (const land of openEarned(player)) player.send(land.copyOne());
  });
  server.onResident("bigWorld", wander);
  onRanking(server, eRankType.sideLines, ({ data }) =>
    data.exploreMapUserData.exploreMapList.reduce(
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
  for (const land of openEarned(resident)) {
    land.subLineFinishArr = land.subLineArr
      .flatMap((line) => VQExploreSideEventTbl.getCfg(line.subLineId) ?? [])
      .filter((row) => !isLasting(row) && resident.chance.random() < RESIDENTS_ZEAL)
      .map((row) => row.id);
    land.subLineArr = land.subLineArr.filter(
      (line) => !land.subLineFinishArr.includes(line.subLineId),
    );
  }
}
