/** What belongs to a guild as a whole, and what each member has given. Every feature books here. */
import { eCmdType } from "../../../client/message/commands";
import { GuildMemberChange, ServerCounter } from "../../../client/message/enums";
import { LEVEL_UP_MAIL } from "../../../client/src/module/VQGuild/rules";
import { VQGuildLevelTbl } from "../../../client/src/tbl";
import { type Guild, guildOf } from "../../guilds";
import { count } from "../../players";
import type { Player } from "../../Player";
import { Refused, refuse } from "../../refuse";
import { remarkInGuild } from "../chat/smallTalk";
import { sendMail } from "../mails";
import { escortExpOf } from "../guildEscort/exp";
import { tellGuild, tellMember } from "./news";
import { donationsOf, stockOf } from "./stock";

export { donationsOf, stockOf } from "./stock";

/**
 * Experience beyond the day's most is lost. A new level brings every member a mail, which only the
 * guild's map shows: it waits there for as long as he stays away.
 */
export function gainGuildExp(guild: Guild, exp: number): void {
  const { data, server } = guild;
  const { level } = data;
  const held = stockOf(guild);
  const gained = Math.min(exp, Math.max((rowOf(guild)?.maxExp ?? 0) - held.dayExp, 0));
  held.exp += gained;
  held.dayExp += gained;
  held.dayExpTime = server.now;
  for (let need = rowOf(guild)?.upgrade; need && held.exp >= need; need = rowOf(guild)?.upgrade) {
    held.exp -= need;
    data.level++;
    for (const member of guild.members)
      sendMail(member, LEVEL_UP_MAIL, { reward: rowOf(guild)?.reward, isPaid: false });
  }
  if (data.level > level) remarkInGuild(guild, "level");
  tellProgress(guild);
}

/** The guild's experience, and that of its escorts. */
export function tellProgress(guild: Guild, members: readonly Player[] = guild.online): void {
  const { exp, dayExp, dayExpTime } = stockOf(guild);
  const { time, week } = escortExpOf(guild);
  for (const member of members)
    member.push(eCmdType.unionLvUp, {
      numbers: [guild.data.level, exp, dayExp, dayExpTime, time, week],
    });
}

export function gainFund(guild: Guild, amount: number): void {
  stockOf(guild).fund += amount;
  tellGuild(guild);
}

export function payFund(guild: Guild, amount: number): void {
  if (stockOf(guild).fund < amount) refuse(Refused.TooLittleFund);
  stockOf(guild).fund -= amount;
  tellGuild(guild);
}

/** A negative amount spends them; the caller has checked the stock. */
export function gainGiftChips(guild: Guild, amount: number): void {
  stockOf(guild).giftChips += amount;
  tellGuild(guild);
}

/** One donation, of whatever kind: it counts in the member ranks, tasks and achievements. */
export function noteDonation(player: Player, worth: number): void {
  const held = donationsOf(player);
  held.today += worth;
  held.week += worth;
  count(player, ServerCounter.GuildDonations);
  const guild = guildOf(player);
  if (guild) tellMember(guild, player, GuildMemberChange.Changed);
}

export function beginGuildDay(guild: Guild): void {
  stockOf(guild).dayExp = 0;
}

/** He takes nothing of it into his next guild. */
export function forgetDonations(player: Player): void {
  Object.assign(donationsOf(player), { today: 0, week: 0 });
}

const rowOf = ({ data }: Guild) => VQGuildLevelTbl.getCfg(data.level);
