/*
 * Lets a player redeem gift codes and ask for the deletion of a role. A request for deletion only
 * stores a due time and sets an alarm; the alarm does the work a week later, if the stored time
 * still says so. That time is pushed to the client when a player enters and is also the answer to
 * the command.
 */
import { alarm } from "../alarm";
import { eCmdType } from "../../client/message/commands";
import { eUnionJob } from "../../client/message/enums";
import { ActivationCodeC2GS } from "../../client/message/game/RoleMsg";
import { GiftTbl } from "../../client/src/tbl";
import type { CommandHandler, GameServer } from "../GameServer";
import { guildOf, leaveGuild } from "../guilds";
import type { Player } from "../Player";
import { grant } from "../players";
import { Refused, refuse } from "../refuse";
import { playerState } from "../state";
import { tellNewFace } from "./faces";
import { announce } from "./guild/offices";
import { sendMail } from "./mails";

const DELETION_SECONDS = 7 * 86_400;

const accountOf = playerState("account", () => ({ usedCodes: [] as string[], deletesAt: 0 }));

/** When the role will be deleted; 0 unless its owner has asked for that. */
export const deletionTimeOf = (player: Player): number => accountOf(player).deletesAt;

const deleteAt = alarm("deleteAccount", (server, username: string) => {
  const player = server.findPlayer(username);
  const due = player ? deletionTimeOf(player) : 0;
  // An alarm cannot be called off, so the stored time decides. Asked on day 0, withdrawn, and
  // asked again on day 2: the first alarm rings on day 7, finds day 9 due and returns; the second
  // one deletes.
  if (!player || due === 0 || due > server.now) return;
  player.connection?.close();
  Object.assign(player.data, { nickname: `已注销${username}`, headUrl: "" });
  const guild = guildOf(player);
  // Must be read before `leaveGuild`, after which `guild.data.leader` names the successor for the
  // announcement.
  const hasHeir = guild?.data.leader === player.username && guild.members.length > 1;
  leaveGuild(player);
  const heir = hasHeir ? server.findPlayer(guild.data.leader) : undefined;
  if (guild && heir) announce(guild, heir, eUnionJob.president);
  tellNewFace(player);
  server.release(player);
});

/** Gift codes, and the deletion of a role, which its owner can call off for a week. */
export function account(server: GameServer): void {
  server.onRecord(ActivationCodeC2GS, activationCode);

  // Also when none is due: the answer that called it off may have been lost.
  server.onEnter((player) =>
    player.push(eCmdType.deleteAccount, { numbers: [deletionTimeOf(player)] }),
  );

  server.onCommand(eCmdType.deleteAccount, deleteAccount);
}

function activationCode(player: Player, request: ActivationCodeC2GS): void {
  const { server } = player;
  // Compared and stored in upper case, so that `abc` and `ABC` are one code and cannot both be
  // used.
  const code = request.code.toUpperCase();
  const gift = server.settings.giftCodes.find((one) => one.code.toUpperCase() === code);
  const { usedCodes } = accountOf(player);
  if (!gift) refuse(Refused.CodeUnknown);
  if (usedCodes.includes(code)) refuse(Refused.CodeUsed);
  // A code without `endsAt` never expires, and one that has it still works in that very second.
  if (server.now > (gift.endsAt ?? Infinity)) refuse(Refused.CodeExpired);
  usedCodes.push(code);
  if (gift.reward) player.send(grant(player, gift.reward));
  const row = GiftTbl.getCfg(gift.gift ?? 0);
  if (row?.mailid) sendMail(player, row.mailid, { reward: row.reward, isPaid: false });
  player.send(request);
}

const deleteAccount: CommandHandler<eCmdType.deleteAccount> = (player, [withdraws]) => {
  const { server } = player;
  const state = accountOf(player);
  if (withdraws) state.deletesAt = 0;
  else if (state.deletesAt === 0) {
    // Reached only while no time is set: asking twice neither prolongs the week nor sets a second
    // alarm.
    state.deletesAt = server.now + DELETION_SECONDS;
    deleteAt(server, state.deletesAt, player.username);
  }
  return { numbers: [state.deletesAt] };
};
