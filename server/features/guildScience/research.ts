/** What a guild has unlocked, and what its members have given for the next. */
import { eCmdType, toJson } from "../../../client/message/commands";
import { GuildDonateType } from "../../../client/message/enums";
import { unionScienceItem } from "../../../client/message/vq/unionWorks";
import { GuildRight } from "../../../client/src/module/VQGuild/rules/rights";
import {
  donatedTo,
  goalsOf,
  isOpen,
  whyTooLittle,
} from "../../../client/src/module/VQGuildTechnology/rules";
import { WHOLE } from "../../../client/src/module/VQProp/attributes";
import { VQGuildLevelTbl, VQGuildScienceTbl, VQGuildSettingTbl } from "../../../client/src/tbl";
import type { GameServer } from "../../GameServer";
import { allGuilds, type Guild, guildOf, requireGuild } from "../../guilds";
import { buy } from "../../players";
import type { Player } from "../../Player";
import { Refused, refuse, refuseIf } from "../../refuse";
import { resetTime } from "../../resetTime";
import { playerState, stateOf } from "../../state";
import { requireRight } from "../guild/news";
import { gainFund, gainGuildExp, noteDonation, payFund, stockOf } from "../guild/treasury";

/** So many of its levels ago a residents' guild unlocked what it begins with. */
const RESIDENTS_BEHIND = 2;

/**
 * `unlocked` holds ids as text. `donating` has an entry only for sciences that were given to or
 * recommended, and loses it when the science is unlocked.
 */
export const researchOf = stateOf("guildScience", (guild: Guild) => ({
  unlocked: unlockedBefore(guild),
  donating: [] as unionScienceItem[],
  /** Of today; only so many count for the guild. */
  donations: 0,
}));
/**
 * The donor's own counts of the day, kept apart from the guild's `donations`: they limit him, the
 * other limits what the guild gains.
 */
const donorOf = playerState("guildScienceDonor", () => ({ normal: 0, diamond: 0 }));

export const donationCounts = (player: Player): [normal: number, diamond: number] => {
  const { normal, diamond } = donorOf(player);
  return [normal, diamond];
};

/** `tell` sends a member the whole state of the science. */
export function research(server: GameServer, tell: (member: Player) => void): void {
  // Two resets belong to a new day: the guild's count is cleared here by the schedule, each
  // member's counts below by `onNewDay`.
  server.schedule.daily("guildScienceDay", resetTime(), () => {
    for (const guild of allGuilds(server)) researchOf(guild).donations = 0;
  });
  server.onNewDay((player) => {
    Object.assign(donorOf(player), { normal: 0, diamond: 0 });
    // `tell` needs a guild, as the state it sends is read from one.
    if (player.connection && guildOf(player)) tell(player);
  });

  // The science must be open and its donations sufficient before the fund is touched. `payFund`
  // comes before the science is changed, so a refusal there leaves `unlocked` and `donating` as
  // they were.
  server.onCommand(eCmdType.unionScienceActive, (player, [id]) => {
    const guild = requireRight(player, GuildRight.Works);
    const { unlock_cost } = openRow(guild, id);
    const held = researchOf(guild);
    refuseIf(whyTooLittle(id, held.donating));
    payFund(guild, unlock_cost[0][1]);
    held.unlocked.push(`${id}`);
    // The recommendation goes with the entry, so after unlocking the recommended science none is
    // marked.
    held.donating = held.donating.filter((one) => one.id !== id);
    const numbers: [number, number] = [id, stockOf(guild).fund];
    // The member who acted is left out because he gets the same numbers as his answer.
    for (const member of guild.online)
      if (member !== player) member.push(eCmdType.unionScienceActive, { numbers });
    return { numbers };
  });

  server.onCommand(eCmdType.unionScienceRecommend, (player, [id]) => {
    const guild = requireRight(player, GuildRight.Works);
    openRow(guild, id);
    // Called for its effect: a science nobody has given to gets an entry here, without which the
    // loop below would have nothing to mark.
    entryOf(guild, id);
    // Sets the mark on one entry and clears it on the others, so at most one science is
    // recommended.
    for (const one of researchOf(guild).donating) one.recommend = one.id === id;
    for (const member of guild.online)
      if (member !== player) member.push(eCmdType.unionScienceRecommend, { numbers: [id] });
    return { numbers: [id] };
  });

  // A donation has two sides. The donor pays, is rewarded and has it counted in any case; the
  // guild gains only while its daily number is not used up.
  server.onCommand(eCmdType.unionScienceDonate, (player, [kind]) => {
    const guild = requireGuild(player);
    const settings = VQGuildSettingTbl.getCfg() ?? refuse(Refused.NotOpen);
    const donor = donorOf(player);
    const isNormal = kind === GuildDonateType.Normal;
    if (!isNormal && kind !== GuildDonateType.Diamond) refuse(Refused.BadRequest);
    // Only the normal kind has a daily limit for each member.
    if (isNormal && donor.normal >= settings.normalDonateCount) refuse(Refused.NoTimesLeft);
    // Stands before the count goes up, so a purchase that is refused uses up no donation.
    const inv = isNormal
      ? buy(player, settings.normalDonateCost, settings.donateReward)
      : buy(player, settings.advanceDonateCost, settings.advanceDonateReward);
    donor[isNormal ? "normal" : "diamond"]++;
    const level = VQGuildLevelTbl.getCfg(guild.data.level);
    // With a `donateCountMax` of 50, the donation that finds 49 counts and makes it 50; the next
    // one finds 50 and does not.
    const held = researchOf(guild);
    // Beyond the day's number the donor has his reward, and the guild nothing.
    const counts = held.donations < (level?.donateCountMax ?? 0);
    // The draw starts at 1, so a `Lucy` of 0 never doubles. A donation that does not count is not
    // drawn for at all.
    const isDouble = counts && player.chance.int(1, WHOLE) <= (level?.Lucy ?? 0);
    const times = isDouble ? 2 : 1;
    // Doubling applies to the science, the guild's experience and the fund alike, but not to the
    // donor's reward, which `buy` has already given.
    const exp = times * (isNormal ? settings.donateTechExp : settings.advanceDonateTechExp);
    if (counts) {
      held.donations++;
      give(guild, exp);
      gainGuildExp(guild, times * settings.donateExp);
      gainFund(guild, times * settings.donateFund);
      // Goes to all online members, since the guild's totals have changed for each of them.
      guild.online.forEach(tell);
    }
    // Outside the condition: the donor is credited with the experience even when the guild
    // received none.
    noteDonation(player, exp);
    return { numbers: [...donationCounts(player), Number(isDouble)], texts: [toJson(inv)] };
  });
}

/** To the recommended science, and what it does not need to the next open one. */
function give(guild: Guild, exp: number): void {
  // With 30 to give and a first goal at 90 of 100, that goal takes 10 and the next takes up to 20.
  // The loop stops once nothing can be given, before `entryOf` would create an empty entry. What
  // remains after the last goal is dropped.
  const { donating, unlocked } = researchOf(guild);
  for (const { id, unlock_exp } of goalsOf(guild.data.level, unlocked, donating)) {
    const given = Math.min(exp, unlock_exp - donatedTo(id, donating));
    if (given === 0) return;
    entryOf(guild, id).value += given;
    exp -= given;
  }
}

/**
 * Tells two failures apart: an id that is not in the table is a bad request, while a known science
 * that is not open to this guild is an unmet condition.
 */
function openRow(guild: Guild, id: number): VQGuildScienceTbl {
  const row = VQGuildScienceTbl.getCfg(id) ?? refuse(Refused.BadRequest);
  if (!isOpen(id, guild.data.level, researchOf(guild).unlocked)) refuse(Refused.ConditionUnmet);
  return row;
}

/**
 * Finds the entry or creates it. It returns the element as the list holds it, so that writing
 * `value` or `recommend` changes the guild's state.
 */
function entryOf(guild: Guild, id: number): unionScienceItem {
  const { donating } = researchOf(guild);
  const held = donating.find((one) => one.id === id);
  if (held) return held;
  donating.push(Object.assign(new unionScienceItem(), { id }));
  return donating[donating.length - 1];
}

/**
 * The starting value of `unlocked`. A guild of level 7 led by a resident begins with the sciences
 * of guild level 5 and below; one with any other leader begins with none.
 */
function unlockedBefore({ data, server }: Guild): string[] {
  if (!server.findPlayer(data.leader)?.isResident) return [];
  return VQGuildScienceTbl.getAllCfg()
    .filter(({ guild_level }) => guild_level <= data.level - RESIDENTS_BEHIND)
    .map(({ id }) => `${id}`);
}
