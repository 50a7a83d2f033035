/** The main levels, and the tower of each land: one fight after another, each paid once. */
import type { MainTowerInfo } from "../../../client/message/commands";
import { eTeamtype, ServerCounter } from "../../../client/message/enums";
import { furthestExploreEvent, VQMainLevelTbl, VQMainTowerTbl } from "../../../client/src/tbl";
import type { GameServer } from "../../GameServer";
import { count, grant } from "../../player";
import { Refused, refuse } from "../../refuse";
import { playerState } from "../../state";
import { againstLevel } from "./lineups";
import { onServerFight } from "./serverFights";

/** By land; a tower that he has never won in has no entry. */
export const mainTowersOf = playerState("mainTowers", () => new Map<number, MainTowerInfo>());

export function ladders(server: GameServer): void {
  onServerFight(server, eTeamtype.mainLevel, (player, { row }) => {
    const { playerData, shipGrade } = player.data;
    const level = VQMainLevelTbl.getCfg(row);
    if (!level || row !== playerData.mainLevelId) refuse(Refused.Outdated);
    if (row === playerData.mainLevelOverId) refuse("已通关");
    if (shipGrade < level.need_grade) refuse(Refused.LevelTooLow);
    return {
      fight: againstLevel(player, level),
      settle({ isWin }) {
        if (!isWin) return;
        const progress = player.data.playerData;
        progress.mainLevelOverId = row;
        if (level.next_id > 0) {
          progress.mainLevelId = level.next_id;
          progress.censhu++;
        }
        return { reward: grant(player, level.reward) };
      },
    };
  });

  onServerFight(server, eTeamtype.mainTower, (player, { row }) => {
    const level = VQMainTowerTbl.getCfg(row) ?? refuse(Refused.BadRequest);
    const { landtype, landlayer } = level;
    const [{ unlockid }] = VQMainTowerTbl.getCfgByLand(landtype);
    const tower = mainTowersOf(player).get(landtype);
    if (furthestExploreEvent(player.data) < unlockid) refuse(Refused.NotOpen);
    if (landlayer !== (tower?.layer ?? 0) + 1) refuse(Refused.LayerLocked);
    if (player.data.shipGrade < level.need_grade) refuse(Refused.LevelTooLow);
    return {
      fight: againstLevel(player, level),
      settle({ isWin }) {
        if (!isWin) return;
        const towers = mainTowersOf(player);
        const extrareward = towers.get(landtype)?.extrareward ?? [];
        towers.set(landtype, { mapid: landtype, layer: landlayer, extrareward });
        count(player, ServerCounter.MainTower);
        return { reward: grant(player, level.reward) };
      },
    };
  });
}
