/** The tree of a guild, on which gift bags hang for a day. Each member may open each bag once. */
import { eCmdType, toJson } from "../../client/message/commands";
import { enumInvZ7Z8Str, enumItemType } from "../../client/message/enums";
import type { ItemGS2C } from "../../client/message/game/ItemGS2C";
import { cUnionGiftBag, unionGiftBag } from "../../client/message/vq/unionData";
import {
  bagsLeft,
  chipsOf,
  FULL_TODAY,
  giftRow,
  isHanging,
  isSpoil,
  MOST_AT_ONCE,
} from "../../client/src/module/VQGuildGift/rules";
import { type ItemPair, VQGuildGiftLvTbl, VQItemTbl } from "../../client/src/tbl";
import { SECONDS_PER_HOUR } from "../../client/src/utils/calendar";
import { alarm } from "../alarm";
import type { GameServer } from "../GameServer";
import { allGuilds, findGuild, type Guild, guildOf, onMemberEnter, requireGuild } from "../guilds";
import { grant, pay } from "../players";
import type { Answer, Player } from "../Player";
import { Refused, refuse } from "../refuse";
import { distinctIn } from "../requests";
import { resetTime } from "../resetTime";
import { playerState, stateOf } from "../state";
import { broadcast } from "./chat/lines";
import { drawDrops } from "./explore/steps";
import { thoseAwake } from "./friends/presence";
import { shared } from "./friends/ties";
import { isAnonymous } from "./guild";
import { gainGiftChips, stockOf } from "./guild/treasury";
import { sendMail } from "./mails";

const TREE_GREW_MAIL = 3203;
const BAG_NOTICE = 3500;
const ANONYMOUS = "一位团友";
/** With somebody online, the residents hang up another one this often. */
const RESIDENTS_EVERY = 1200;
/** What the residents hang up between the beginning of a day and its noon, one after the other. */
const MORNING = { souvenirs: 3, spoils: 3, seconds: 7 * SECONDS_PER_HOUR };
const [BASKET, BROCADE, LUCKY_BAG, STRAY_BAG, BOSS_CHEST, MIRAGE_BAG] = [
  2605, 2606, 331, 2607, 2608, 2609,
];
/**
 * Repeats serve as weights for an even pick: three of five entries make the basket come up 60% of
 * the time, the other two 20% each.
 */
const SOUVENIRS = [BASKET, BASKET, BASKET, LUCKY_BAG, BROCADE];
const SPOILS = [STRAY_BAG, STRAY_BAG, STRAY_BAG, BOSS_CHEST, MIRAGE_BAG];

/**
 * `hung` only grows. It numbers the guids, so that no two bags of a guild share one, and at 0 it
 * shows that the guild never had a bag.
 */
const treeOf = stateOf("guildGifts", (_: Guild) => ({
  bags: [] as unionGiftBag[],
  level: 1,
  hung: 0,
}));
const takerOf = playerState("guildGiftTaker", () => ({ souvenirs: 0, spoils: 0, gold: 0 }));

/**
 * Carries the guild's id and looks it up when due, up to seven hours later; if the guild is not
 * found by then, nothing is hung.
 */
const hangSoon = alarm<[guild: string, areSpoils: boolean]>(
  "guildMorningGift",
  (server, [id, areSpoils]) => {
    const guild = findGuild(server, id);
    if (guild) hangOneOf(guild, areSpoils ? SPOILS : SOUVENIRS);
  },
);

/** For any feature of the guild: a bag for all its members, from whoever has earned it. */
export function hangGift(guild: Guild, item: number, giver: Player): void {
  const tree = treeOf(guild);
  const bag = Object.assign(new unionGiftBag(), {
    id: item,
    guid: `${guild.id}_gift${++tree.hung}`,
    username: giver.username,
    time: guild.server.now,
    type: String(VQItemTbl.getCfg(item)?.effect?.[0]?.[0] ?? ""),
    isAnonymity: isAnonymous(giver),
  });
  // Bags past their time are dropped here, whenever a new one is hung; until then they stay stored
  // and `hanging` filters them out of every reading.
  tree.bags = [...hanging(guild), bag];
  for (const member of guild.online) tellBag(member, bag);
  // Comes after the bag is announced, since the chips may make the tree grow and send the whole
  // list again.
  collectChips(guild, chipsOf(item));
}

/** A lucky bag of his own. Whatever else he uses is none of the tree's business. */
export function useLuckyBag(player: Player, { id, num }: ItemGS2C): boolean {
  // False tells the caller that the item is not handled here, and nothing has been paid by then.
  if (VQItemTbl.getCfg(id)?.type !== enumItemType.tp_7) return false;
  const guild = requireGuild(player);
  if (num !== 1) refuse(Refused.BadRequest);
  player.send(pay(player, [[id, num]]));
  hangGift(guild, id, player);
  broadcast(player.server, BAG_NOTICE, isAnonymous(player) ? ANONYMOUS : player.data.nickname);
  return true;
}

export function guildGifts(server: GameServer): void {
  server.onNewDay((player) => {
    // Cleared before the list is pushed, because that list carries these counters.
    Object.assign(takerOf(player), { souvenirs: 0, spoils: 0, gold: 0 });
    if (guildOf(player)) player.push(eCmdType.unionGiftBagList, listFor(player));
  });
  onMemberEnter(server, (player, guild) => {
    // A guild without any bag so far gets its gifts scheduled on a member's entry, without waiting
    // for the daily round.
    if (treeOf(guild).hung === 0) hangMorningGifts(guild);
    player.push(eCmdType.unionGiftBagList, listFor(player));
  });
  server.onCommand(eCmdType.unionGiftBagList, listFor);

  server.onCommand(eCmdType.unionSnatchGiftBag, (player, _, [guids, tag]) => {
    const guild = requireGuild(player);
    const wanted = distinctIn(guids).slice(0, MOST_AT_ONCE);
    // Bags that have expired or that he has opened before fall out silently; he is refused only if
    // none of the wanted ones remains.
    const bags = hanging(guild).filter(
      ({ guid, getList }) => wanted.includes(guid) && !getList.includes(player.username),
    );
    if (bags.length === 0) refuse(Refused.AlreadyClaimed);
    const taker = takerOf(player);
    // The filter also books what it lets through. With one souvenir left today, a request for two
    // souvenirs and a spoil opens the first souvenir and, if its own count allows, the spoil. The
    // bag is marked here, before its goods are drawn, so it can't be opened twice.
    const opened = bags.filter((bag) => {
      const kind = isSpoil(bag.id) ? "spoils" : "souvenirs";
      if (bagsLeft(taker[kind]) === 0) return false;
      taker[kind]++;
      bag.getList.push(player.username);
      return true;
    });
    if (opened.length === 0) refuse(FULL_TODAY);
    const goods = opened.flatMap((bag) => open(player, guild, bag));
    // Adds up only the gold among the goods, for the day's total shown beside the counters.
    taker.gold += goods.reduce((sum, [key, count]) => sum + (key === "GOLD" ? count : 0), 0);
    // The tag comes from the client, so it is passed on only if it is the one expected here.
    const isKnown = tag === enumInvZ7Z8Str.guildGiftBag;
    player.send(grant(player, goods, isKnown ? tag : ""));
    // Only the opener is told: the others are never shown who has opened a bag, so nothing changes
    // for them.
    for (const bag of opened) tellBag(player, bag);
  });

  server.schedule.daily("guildGiftsMorning", resetTime(), () => {
    for (const guild of allGuilds(server)) hangMorningGifts(guild);
  });
  server.schedule.every("guildGifts", RESIDENTS_EVERY, () => {
    // The set gives each guild one bag per round, no matter how many of its members are online.
    for (const guild of new Set(server.online.flatMap((player) => guildOf(player) ?? [])))
      hangOneOf(guild, server.chance.random() < 0.5 ? SOUVENIRS : SPOILS);
  });
}

function hangMorningGifts({ id, server }: Guild): void {
  // With three of each kind, i from 0 to 2 hangs souvenirs and from 3 to 5 spoils, each at its own
  // random moment within the seven hours.
  for (let i = 0; i < MORNING.souvenirs + MORNING.spoils; i++)
    hangSoon(server, server.now + server.chance.int(0, MORNING.seconds), [
      id,
      i >= MORNING.souvenirs,
    ]);
}

/** By a resident who is about, if there is one. */
function hangOneOf(guild: Guild, items: number[]): void {
  const { chance } = guild.server;
  const residents = guild.members.filter(({ isResident }) => isResident);
  // Without residents among its members a guild gets no bags this way, just those that hangGift
  // receives from elsewhere.
  if (residents.length === 0) return;
  hangGift(guild, chance.pick(items), chance.pick(thoseAwake(residents)));
}

/**
 * The contents follow the tree's level at the time of opening, not of hanging. Without a matching
 * row the bag is empty, though it still counts as opened.
 */
function open(player: Player, guild: Guild, { id }: unionGiftBag): ItemPair[] {
  const row = giftRow(treeOf(guild).level, id);
  return row ? drawDrops(player.chance, row.drop) : [];
}

/** The tree takes what it needs for its next branch. Everybody gets a share. */
function collectChips(guild: Guild, chips: number): void {
  const tree = treeOf(guild);
  gainGiftChips(guild, chips);
  // One gift may pay for several branches. If 250 chips lie in stock and the next levels cost 100
  // and 120, the tree grows twice and keeps 30. It ends when the chips don't suffice or the table
  // has no further level.
  for (;;) {
    const next = VQGuildGiftLvTbl.getCfg(tree.level + 1);
    if (!next || stockOf(guild).giftChips < next.level_up) return;
    gainGiftChips(guild, -next.level_up);
    tree.level++;
    const mail = { values: [tree.level], reward: next.up_reward, isPaid: false };
    for (const member of guild.members) sendMail(member, TREE_GREW_MAIL, mail);
    for (const member of guild.online) member.push(eCmdType.unionGiftBagList, listFor(member));
  }
}

const hanging = (guild: Guild): unionGiftBag[] =>
  treeOf(guild).bags.filter((bag) => isHanging(bag, guild.server.now));

function numbersFor(player: Player): Answer<eCmdType.unionGiftBag>["numbers"] {
  const guild = requireGuild(player);
  const { souvenirs, spoils, gold } = takerOf(player);
  return [treeOf(guild).level, stockOf(guild).giftChips, souvenirs, spoils, gold];
}

function listFor(player: Player): Answer<eCmdType.unionGiftBagList> {
  const bags = hanging(requireGuild(player)).map((bag) => shownTo(player, bag));
  return { numbers: numbersFor(player), texts: [toJson(bags)] };
}

function tellBag(player: Player, bag: unionGiftBag): void {
  player.push(eCmdType.unionGiftBag, {
    numbers: numbersFor(player),
    texts: [toJson(shownTo(player, bag))],
  });
}

/** Who gives anonymously is known to nobody but himself. */
function shownTo(player: Player, bag: unionGiftBag): cUnionGiftBag {
  const shown = new cUnionGiftBag();
  const giver = player.server.findPlayer(bag.username);
  const isHidden = bag.isAnonymity && giver !== player;
  if (giver && !isHidden) shared(shown, giver.seen);
  // The others' names are nobody's business, and a list of them for each bag would be long.
  const getList = bag.getList.filter((username) => username === player.username);
  // The order matters: the bag's own fields bring the giver's real username, so the blank one has
  // to be assigned last. When nothing is hidden the last argument is false, which Object.assign
  // ignores.
  return Object.assign(shown, bag, { getList }, isHidden && { username: "", nickname: ANONYMOUS });
}
