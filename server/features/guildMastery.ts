/** What a member learns from the others: attributes of his own, which he keeps. */
import { GuildMasterLevel, GuildMasterUpgradeMsg } from "../../client/message/game/GuildMasterMsg";
import { masteryLevel, nextSkill, skillProps } from "../../client/src/module/VQGuildMaster/rules";
import { sumProps } from "../../client/src/module/VQProp/attributes";
import { VQGuildMasterTbl } from "../../client/src/tbl";
import type { GameServer } from "../GameServer";
import { requireGuild } from "../guilds";
import { pay } from "../player";
import type { Player } from "../Player";
import { Refused, refuse } from "../refuse";
import { setGuildProps } from "./guild/attributes";

export function guildMastery(server: GameServer): void {
  server.onRecord(GuildMasterUpgradeMsg, (player, { guildMasterId }) => {
    requireGuild(player);
    const { userGuildMasterData: held, shipGrade } = player.data;
    const row = VQGuildMasterTbl.getCfg(guildMasterId) ?? refuse(Refused.BadRequest);
    const level = masteryLevel(held, row.id) + 1;
    if (level > row.maxlevel) refuse(Refused.TopLevel);
    if (nextSkill(held, row.type) !== row) refuse(Refused.ConditionUnmet);
    if (shipGrade < row.firstlevel) refuse(Refused.LevelTooLow);
    player.send(pay(player, row.cost));
    const entry = held.guildMasterLevelList.find((one) => one.guildMasterId === row.id);
    if (entry) entry.level = level;
    else
      held.guildMasterLevelList.push(
        Object.assign(new GuildMasterLevel(), { guildMasterId: row.id, level }),
      );
    refreshProps(player);
    player.send(GuildMasterUpgradeMsg.with({ guildMasterId: row.id, level }));
  });
}

function refreshProps(player: Player): void {
  const learned = player.data.userGuildMasterData.guildMasterLevelList.map((one) => {
    const row = VQGuildMasterTbl.getCfg(one.guildMasterId);
    return row && skillProps(row, one.level);
  });
  setGuildProps(player, "mastery", sumProps(learned));
}
