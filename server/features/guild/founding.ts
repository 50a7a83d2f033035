/** How a guild comes to be, what it says of itself, and how others find it. */
import { eCmdType, type GuildFieldTexts, toJson } from "../../../client/message/commands";
import {
  BAD_WORDS,
  CLEARED,
  fits,
  isFlag,
  LONGEST,
  membersAt,
} from "../../../client/src/module/VQGuild/rules";
import { GuildRight } from "../../../client/src/module/VQGuild/rules/rights";
import { VQGuildSettingTbl } from "../../../client/src/tbl";
import type { CommandHandler, GameServer } from "../../GameServer";
import { allGuilds, findGuild, foundGuild, guildOf, requireGuild } from "../../guilds";
import { pay } from "../../players";
import type { Player } from "../../Player";
import { Refused, refuse } from "../../refuse";
import { wholeNumber } from "../../requests";
import { tellNewFace } from "../faces";
import { fitsInRoleName, isCleanName, isCleanText } from "../names";
import { tidied } from "../chat/typed";
import { admitWaiting, requireFree } from "./applications";
import { requireRight, tellGuild } from "./news";
import { refreshNameBuff } from "./sameName";
import { guildRecord, guildRow, powerOf, rankRow } from "./records";

/**
 * Applies to `allList` from page 1 on; page 0 is not cut.
 */
const ROWS_A_PAGE = 20;
const MOST_LISTED = 30;
/**
 * The bound of the power that a guild may ask for, the same at its founding and in a later change.
 */
const MOST_POWER = 1_000_000_000;
/** A name must not look like another's, nor break a line. */
const UNFIT_FOR_NAMES = /[\p{Z}[\]{}<>|/$]/u;

/** The order of the texts of `unionSet`, and the right that each needs. */
const FIELDS = [
  ["name", GuildRight.Identity],
  ["logo", GuildRight.Identity],
  ["declaration", GuildRight.Notice],
  ["notice", GuildRight.Notice],
  ["namePrefix", GuildRight.Identity],
  ["combatLimit", GuildRight.Conditions],
  ["needReview", GuildRight.Conditions],
] as const;

/**
 * Reading a guild by its id, the lists and the search ask for no membership. Founding asks that
 * the player be free, and `unionSet` that he have a guild and the rights for what he changes.
 */
export function founding(server: GameServer): void {
  server.onCommand(eCmdType.unionCreate, create);
  server.onCommand(eCmdType.unionSet, unionSet);

  server.onCommand(eCmdType.unionInfo, (_, __, [id]) => ({
    texts: [toJson(guildRecord(findGuild(server, id) ?? refuse(Refused.NoSuchGuild)))],
  }));

  server.onCommand(eCmdType.unionList, list);
  server.onCommand(eCmdType.unionAllList, allList);
  server.onCommand(eCmdType.unionFind, unionFind);
  server.onCommand(eCmdType.unionSLGRank, slgRank);
}

/**
 * The whole charter is checked before anything is paid, so a bad name or logo costs the founder
 * nothing.
 */
const create: CommandHandler<eCmdType.unionCreate> = (player, [combatLimit, needReview], texts) => {
  requireFree(player);
  const [name, logo, declaration, namePrefix] = texts;
  const charter = {
    name: checkName(player.server, name),
    logo: checkLogo(logo),
    declaration: checkWords(declaration, LONGEST.declaration),
    namePrefix: checkPrefix(namePrefix),
    combatLimit: wholeNumber(combatLimit, 0, MOST_POWER),
    needReview: Boolean(needReview),
  };
  // The price comes before the guild: if the payment is refused, none is founded.
  player.send(pay(player, VQGuildSettingTbl.createcost));
  foundGuild(player, charter.name, charter);
  return {};
};

/**
 * Rights first, then the values, and only then the guild's data: a refusal at the sixth text
 * leaves the first five unchanged too.
 */
const unionSet: CommandHandler<eCmdType.unionSet> = (player, _, texts) => {
  const guild = requireGuild(player);
  // Texts and rights are matched by position, so an empty text means that its field is not touched
  // and its right not asked for.
  const changed = FIELDS.filter((__, at) => texts[at]);
  if (changed.length === 0) refuse(Refused.BadRequest);
  for (const [, right] of changed) requireRight(player, right);
  const fields = readFields(player, texts);
  Object.assign(guild.data, fields);
  // From here on the guild has its new data. Moved ahead of the assignment, these calls would
  // still work with the old conditions, name and prefix.
  admitWaiting(guild);
  refreshNameBuff(guild);
  tellGuild(guild);
  for (const member of guild.members) tellNewFace(member);
  return { numbers: [0], texts: [toJson(guildRecord(guild))] };
};

// Those that he could join come first, then the strongest.
const list: CommandHandler<eCmdType.unionList> = (player) => {
  const { server, data } = player;
  const isOpen = ({ data: guild }: (typeof guilds)[number]) =>
    Number(
      guild.usernames.length < membersAt(guild.level) && guild.combatLimit <= data.combatPower,
    );
  const guilds = allGuilds(server);
  // `isOpen` gives 1 or 0 and outweighs the level: an open guild of level 3 stands before a full
  // one of level 9. Level decides only between two of the same kind.
  const sorted = guilds.sort((a, b) => isOpen(b) - isOpen(a) || b.data.level - a.data.level);
  const shown = sorted.slice(0, MOST_LISTED);
  return { texts: [toJson(shown.map((guild) => guildRow(guild, player)))] };
};

/**
 * Pages count from 1. With 45 guilds there are 3, and page 2 shows those at 20 to 39. Page 0 is a
 * case of its own: the whole list without the player's own guild. With no guilds there is still
 * one page.
 */
const allList: CommandHandler<eCmdType.unionAllList> = (player, [page]) => {
  const guilds = allGuilds(player.server);
  const pages = Math.max(Math.ceil(guilds.length / ROWS_A_PAGE), 1);
  wholeNumber(page, 0, pages);
  const from = (page - 1) * ROWS_A_PAGE;
  const shown =
    page === 0
      ? guilds.filter((guild) => guild !== guildOf(player))
      : guilds.slice(from, from + ROWS_A_PAGE);
  const rows = shown.map((guild) => guildRow(guild, player));
  return { numbers: [page, pages, guilds.length], texts: [toJson(rows)] };
};

// A player's card asks by the whole name, a search perhaps by a part of it.
const unionFind: CommandHandler<eCmdType.unionFind> = (player, __, [name = ""]) => {
  // Without a name nothing is searched. Otherwise the whole name wins over a part: with
  // "Lamplight" listed ahead of "Lamp", a search for "Lamp" still finds the second.
  const guilds = name ? allGuilds(player.server) : [];
  const found =
    guilds.find(({ data }) => data.name === name) ??
    guilds.find(({ data }) => data.name.includes(name));
  return { texts: [found ? toJson(guildRow(found, player)) : ""] };
};

const slgRank: CommandHandler<eCmdType.unionSLGRank> = (player, [onlyTop]) => {
  const { server } = player;
  // Every login looks at the first place: that alone must not make the residents.
  const hasResidents = server.everybodyKnown.length > server.players.length;
  // `onlyTop` matters only for this early answer. Once there are residents, the full ranking is
  // sent with it too.
  if (onlyTop && !hasResidents) return { numbers: [0], texts: [""] };
  const ranked = allGuilds(server).sort((a, b) => powerOf(b) - powerOf(a));
  const own = guildOf(player);
  // Places count from 1, and 0 tells that the player has no guild.
  return {
    numbers: [own ? ranked.indexOf(own) + 1 : 0],
    texts: [toJson(ranked.map((guild) => rankRow(guild, powerOf(guild))))],
  };
};

/**
 * The texts stand in the order of `FIELDS`; a change to one needs the same change to the other, or
 * a field would be checked against the wrong right. A key appears only for a text that was sent,
 * so the assignment in `unionSet` leaves the other fields alone.
 */
function readFields(player: Player, texts: Partial<GuildFieldTexts>): object {
  const [name, logo, declaration, notice, namePrefix, combatLimit, needReview] = texts;
  // An empty text already means "unchanged", so emptying a field needs this mark of its own.
  const cleared = (text: string) => (text === CLEARED ? "" : text);
  const numberIn = (text: string) => wholeNumber(Number(cleared(text)), 0, MOST_POWER);
  return {
    ...(name && { name: checkName(player.server, name) }),
    ...(logo && { logo: checkLogo(logo) }),
    ...(declaration && { declaration: checkWords(cleared(declaration), LONGEST.declaration) }),
    ...(notice && { notice: checkWords(cleared(notice), LONGEST.notice) }),
    ...(namePrefix && { namePrefix: checkPrefix(cleared(namePrefix)) }),
    ...(combatLimit && { combatLimit: numberIn(combatLimit) }),
    ...(needReview && { needReview: numberIn(needReview) > 0 }),
  };
}

/**
 * The search through the guilds comes last, after the checks that need only the name itself. Names
 * are compared exactly.
 */
function checkName(server: GameServer, name = ""): string {
  if (name === "") refuse(Refused.NameEmpty);
  if (!fits(name, LONGEST.name)) refuse(Refused.NameTooLong);
  if (UNFIT_FOR_NAMES.test(name) || !isCleanName(name)) refuse(Refused.NameForbidden);
  if (allGuilds(server).some(({ data }) => data.name === name)) refuse(Refused.GuildNameTaken);
  return name;
}

/**
 * Unlike a name, a prefix is not turned down for being empty or for being another guild's as well.
 */
function checkPrefix(prefix = ""): string {
  if (!fits(prefix, LONGEST.namePrefix)) refuse(Refused.NameTooLong);
  if (UNFIT_FOR_NAMES.test(prefix) || !fitsInRoleName(prefix)) refuse(Refused.NameForbidden);
  return prefix;
}

/** The lines as others get them, with one empty line between two at most. */
function checkWords(typed = "", longest: number): string {
  // Line ends are trimmed before the empty lines are counted, so that blanks cannot keep them
  // apart: four line breaks in a row become two. Length and wording are then judged on the result,
  // not on what was typed.
  const text = typed
    .split("\n")
    .map((line) => tidied(line).trimEnd())
    .join("\n")
    .replace(/\n{3,}/g, "\n\n")
    .trimEnd();
  if (!fits(text, longest)) refuse("写得太长了");
  if (!isCleanText(text)) refuse(BAD_WORDS);
  return text;
}

function checkLogo(text = ""): number {
  return isFlag(Number(text)) ? Number(text) : refuse(Refused.BadRequest);
}
