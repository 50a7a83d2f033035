/** The day's list of names: the first costs nothing, the second treats everybody to tea. */
import { eCmdType, toJson } from "../../../client/message/commands";
import { eUnionLog } from "../../../client/message/enums";
import { InventoryAddGS2C } from "../../../client/message/game/Inventory";
import { VQGuildChekinTbl } from "../../../client/src/tbl";
import type { GameServer } from "../../GameServer";
import { guildOf, onMemberEnter, requireGuild } from "../../guilds";
import { buy } from "../../players";
import type { Player } from "../../Player";
import { Refused, refuse } from "../../refuse";
import { playerState } from "../../state";
import { writeLog } from "./news";
import { gainGuildExp } from "./treasury";

/**
 * The count is that of today's signs and also picks the next row of the table; time is that of the
 * last sign, 0 before the first, and outlasts the new day.
 */
export const signsOf = playerState("guildSigns", () => ({ count: 0, time: 0 }));

export function signIn(server: GameServer): void {
  server.onNewDay((player) => {
    // Reset for players without a guild too, so that one who joins later in the day starts from
    // the right count.
    signsOf(player).count = 0;
    if (guildOf(player)) tell(player);
  });
  onMemberEnter(server, tell);

  server.onCommand(eCmdType.unionSign, (player, [isPaid]) => {
    const guild = requireGuild(player);
    const signs = signsOf(player);
    // With one sign made, row 2 is next; when the table has no further row, the day's signs are
    // used up.
    const { id, cost, reward, exp } =
      VQGuildChekinTbl.getCfg(signs.count + 1) ?? refuse(Refused.NoTimesLeft);
    // A null cost marks the free sign. If the client took it for the other kind, he is refused
    // before he pays.
    if (Boolean(isPaid) !== (cost !== null)) refuse(Refused.Outdated);
    // Comes before the count and the log: if it throws, the sign is not used up.
    const inv = buy(player, cost, reward);
    Object.assign(signs, { count: signs.count + 1, time: server.now });
    writeLog(guild, player, eUnionLog.sign, player.data.nickname, id);
    gainGuildExp(guild, exp);
    return { numbers: [signs.count, signs.time], texts: [toJson(inv)] };
  });
}

function tell(player: Player): void {
  const { count, time } = signsOf(player);
  player.push(eCmdType.unionSign, {
    numbers: [count, time],
    texts: [toJson(new InventoryAddGS2C())],
  });
}
