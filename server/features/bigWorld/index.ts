import { eRankType } from "../../../client/message/enums";
import { isLasting } from "../../../client/src/module/VQBigWorld/rules";
import { VQExploreSideEventTbl } from "../../../client/src/tbl";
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

/** The share of their open side lines that residents have finished. Players finish nearly all of theirs. */
const RESIDENTS = { least: 0.3, most: 1.1 };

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
  const { least, most } = RESIDENTS;
  const share = least + (most - least) * zealOf(resident, eRankType.sideLines, 0);
  for (const land of openEarned(resident)) {
    const finished = land.subLineArr
      .flatMap((line) => VQExploreSideEventTbl.getCfg(line.subLineId) ?? [])
      .filter((row) => !isLasting(row) && resident.chance.random() < share)
      .map((row) => row.id);
    land.subLineFinishArr.push(...finished);
    land.subLineArr = land.subLineArr.filter(
      (line) => !land.subLineFinishArr.includes(line.subLineId),
    );
  }
}
