/*
 * Runs a weekly dig that the members of a guild share: they uncover cells of a layer, collect the
 * gems beneath, and go down once the layer is over. The guild's state holds the layers and who dug
 * each cell, while each player's state holds his digs, his luck, the layer rewards he has claimed
 * and his purchases. A dig checks everything first, then spends, uncovers, pays those who left,
 * and only then descends and tells the guild. Rewards are marked as paid when they are gathered,
 * so fetching them and getting them by mail can't pay twice.
 */
import { eCmdType, type TimedCount, toJson } from "../../client/message/commands";
import { eUnionLog, ServerCounter } from "../../client/message/enums";
import { caveData } from "../../client/message/vq/unionPlaces";
import { ScienceEffect } from "../../client/src/module/VQGuildTechnology/rules";
import { settled } from "../../client/src/module/VQGuildWorld/rules/counts";
import {
  type CaveGem,
  CaveLuck,
  cellKey,
  finderReward,
  FULL_PRICE,
  gemsOf,
  isLayerOver,
  isUncovered,
  mapOfLevel,
  priceOf,
  whyNoDig,
} from "../../client/src/module/VQGuildWorldCave/rules";
import {
  type ItemPair,
  VQGuildWorldCaveMapTbl,
  VQGuildWorldCavePalletTbl,
  VQGuildWorldCaveSettingTbl as Settings,
  VQGuildWorldCaveShopTbl,
} from "../../client/src/tbl";
import type { CommandHandler, GameServer } from "../GameServer";
import {
  allGuilds,
  type Guild,
  guildOf,
  onMemberEnter,
  onMemberLeave,
  requireGuild,
} from "../guilds";
import { buy, count, drawByPairs, grant, times } from "../players";
import type { Answer, Player } from "../Player";
import { Refused, refuse, refuseIf } from "../refuse";
import { wholeNumber } from "../requests";
import { onResidentHours } from "../residents/hours";
import { dayEnd, resetTime } from "../resetTime";
import { playerState, stateOf } from "../state";
import { writeLog } from "./guild/news";
import { gainFund, gainGuildExp } from "./guild/treasury";
import { scienceBonus } from "./guildScience";
import { sendMail } from "./mails";
import { hasEnded } from "./shops/periods";

const MONDAY = 1;
/**
 * A resident of the guild digs so often, in a week in which a player does: with twenty digs a day of his
 * they come down to the last goods of the stall.
 */
const RESIDENTS_DIG_EVERY = 900;
/**
 * Chances are reckoned in ten-thousandths: a rate of 500 is one in twenty.
 */
const WHOLE = 10_000;
/**
 * Sent in place of a gem's number when the reward of the layer itself is wanted.
 */
const NO_GEM = 0;
/** What bursts takes these cells along. */
const AROUND = [
  [0, 0],
  [1, 0],
  [-1, 0],
  [0, 1],
  [0, -1],
];

/**
 * Layers are kept by their level, counted from 1. Those already left behind stay until the week's
 * cave-in, because shares of their gems can still be fetched.
 */
export const caveOf = stateOf("guildCave", (_: Guild) => ({
  level: 1,
  layers: { 1: newLayer(1) } as Record<number, caveData>,
}));

/**
 * digs holds the number left and the time from which the regaining is reckoned; a new digger
 * begins with the full item_max. The luck is what his last dig turned up, and it waits for his
 * next one.
 */
const diggerOf = playerState("caveDigger", ({ server: { now } }) => ({
  digs: [Settings.item_max ?? 0, now] as TimedCount,
  luck: CaveLuck.None,
  /** The layers whose reward he has, from 0. */
  claimed: [] as number[],
  bought: {} as Record<string, number>,
  /** The last day on which limits were counted anew, 0 before the first. */
  day: 0,
  sale: FULL_PRICE,
  discounted: 0,
}));

/** The members dig out the gems of a layer together, and go down to the next. It caves in with the week. */
export function guildCave(server: GameServer): void {
  const sendLayers = (player: Player, guild: Guild) =>
    player.push(eCmdType.unionCaveInfo, infoFor(player, caveOf(guild).layers));
  // The residents' digs are made up in a batch, and only in guilds where a real player has begun.
  // Online members get the layers once after the whole batch, not after each dig.
  const digs = onResidentHours(server, "guildCaveResidents", RESIDENTS_DIG_EVERY, (times) => {
    for (const guild of allGuilds(server).filter(isBegun)) {
      for (let left = times; left > 0; left--) digAsResident(guild, left === 1);
      for (const member of guild.online) sendLayers(member, guild);
    }
  });

  onMemberEnter(server, (player, guild) => {
    // The residents' digs come first, so that the newcomer is sent the layers as they stand after
    // them.
    digs();
    sendLayers(player, guild);
  });

  onMemberLeave(server, mailAll);

  server.onNewDay((player) => {
    const held = diggerOf(player);
    // The old day has to be read before it is overwritten below, since hasEnded needs it to tell
    // which limits have run out.
    for (const { id, limit_type } of VQGuildWorldCaveShopTbl.getAllCfg())
      if (hasEnded(limit_type, held.day, player)) delete held.bought[id];
    Object.assign(held, { sale: FULL_PRICE, discounted: 0, day: server.now });
    // No layers are sent, as a new day changes only his own numbers and purchases. The guild is
    // checked first because infoFor refuses a player who has none.
    if (player.connection && guildOf(player))
      player.push(eCmdType.unionCaveInfo, infoFor(player, {}));
  });

  server.schedule.weekly("guildCaveRewards", MONDAY, dayEnd(), () => {
    // What residents dig in these last hours may lay a gem open, and so has to count before the
    // rewards are gathered.
    digs();
    for (const guild of allGuilds(server))
      for (const member of guild.members) mailAll(member, guild);
  });

  server.schedule.weekly("guildCaveIn", MONDAY, resetTime(), () => {
    // Also of who stays away: the next week's layers are mailed to him too.
    for (const player of server.players) diggerOf(player).claimed = [];
    for (const guild of allGuilds(server)) {
      // Only shares of gems are mailed here. The claims were emptied just above, so mailAll would
      // pay for every layer reached a second time. The shares must go out before the layers are
      // replaced, for the cells that prove them vanish with these.
      for (const member of guild.members) mail(member, sharesOf(member, guild));
      Object.assign(caveOf(guild), { level: 1, layers: { 1: newLayer(1) } });
      tellGuild(guild, 1);
    }
  });

  server.onCommand(eCmdType.unionCaveInfo, (player) =>
    infoFor(player, caveOf(requireCave(player)).layers),
  );

  server.onCommand(eCmdType.unionCave, cave);
  server.onCommand(eCmdType.unionCaveReward, caveReward);
  server.onCommand(eCmdType.unionCaveShopBuy, caveShopBuy);
  server.onCommand(eCmdType.unionCaveDiscount, caveDiscount);
}

/** Whether a player has dug this week. */
function isBegun(guild: Guild): boolean {
  // Only cells dug by players who are still members count. Cells of residents, or of a player who
  // has left, do not begin the week for a guild.
  const players = guild.members.filter((one) => !one.isResident).map(({ username }) => username);
  return Object.values(caveOf(guild).layers).some(({ grids }) =>
    Object.values(grids).some(([username]) => players.includes(username)),
  );
}

/** Only the last of those who came while nobody looked is told of. */
function digAsResident(guild: Guild, isTold: boolean): void {
  const { chance } = guild.server;
  const { level, layers } = caveOf(guild);
  const layer = layers[level];
  // A resident digs one free cell of the current layer, chosen by chance. He has no luck and
  // spends no digs, and his cells never burst.
  const free = cellsOf(layer).filter(([x, y]) => !layer.grids[cellKey(x, y)]);
  const diggers = guild.members.filter(({ isResident }) => isResident);
  if (diggers.length === 0 || isLayerOver(layer)) return;
  const [[x, y], digger] = [chance.pick(free), chance.pick(diggers)];
  uncover(digger, layer, x, y, false);
  payLeavers(guild, layer);
  if (isTold) tellOfDig(guild, digger, layer, [x, y], CaveLuck.None);
  // This comes last: descend changes the current level, while the log above still has to name the
  // layer that was dug.
  if (isLayerOver(layer)) descend(guild);
}

function requireCave(player: Player): Guild {
  const guild = requireGuild(player);
  return guild.data.level < (Settings.level_limit ?? 0) ? refuse("探宝团等级不足") : guild;
}

const cave: CommandHandler<eCmdType.unionCave> = (player, [level, x, y]) => {
  const guild = requireCave(player);
  const cave = caveOf(guild);
  const layer = cave.layers[level];
  // digsOf first adds what has been regained, so the check below sees the true number.
  const [digs, time] = digsOf(player);
  refuseIf(whyNoDig(layer, digs));
  // A teammate may have finished the layer in the meantime. Everything that can be refused is
  // checked before a dig is spent.
  if (level !== cave.level) refuse(Refused.Outdated);
  if (!cellsOf(layer).some(([cx, cy]) => cx === x && cy === y)) refuse(Refused.BadRequest);
  if (layer.grids[cellKey(x, y)]) refuse("这里已经被挖开了");
  const held = diggerOf(player);
  // The time is kept as it was, so spending a dig does not set back the one being regained.
  held.digs = [digs - 1, time];
  // Luck works one dig late: what the last dig turned up decides the burst and the multiplier now,
  // and what this one turns up is stored for the next.
  const { luck: oldLuck } = held;
  const { chance } = player;
  held.luck = chance.int(1, WHOLE) > (Settings.boom_rate ?? 0) ? CaveLuck.None : drawLuck(player);

  const dug = uncover(player, layer, x, y, oldLuck === CaveLuck.Pig);
  payLeavers(guild, layer);
  const multiplier = multiplierFor(player, oldLuck);
  const inv = grant(player, times([chance.pick(Settings.reward ?? [])], multiplier));
  tellOfDig(guild, player, layer, [x, y], held.luck);
  if (isLayerOver(layer)) descend(guild);
  // level is still the layer that was dug. If the dig ended it, the guild gets that layer and the
  // new one together.
  tellGuild(guild, level);
  return {
    numbers: [level, ...held.digs, oldLuck, held.luck, multiplier],
    texts: [
      toJson(inv),
      toJson(dug),
      toJson({ [player.username]: player.data.nickname }),
      cellKey(x, y),
    ],
  };
};

const caveReward: CommandHandler<eCmdType.unionCaveReward> = (player, [level, gem]) => {
  const guild = requireCave(player);
  const { level: reached, layers } = caveOf(guild);
  const held = diggerOf(player);
  const row = VQGuildWorldCavePalletTbl.getCfg(level) ?? refuse(Refused.BadRequest);
  if (level > reached) refuse(Refused.ConditionUnmet);
  if (gem === NO_GEM) {
    // Claims count layers from 0 while requests count from 1, so the reward of layer 3 is stored
    // as 2.
    if (held.claimed.includes(level - 1)) refuse(Refused.AlreadyClaimed);
    held.claimed.push(level - 1);
    const inv = toJson(grant(player, row.reward));
    return { numbers: [level, gem], texts: [inv, toJson(held.claimed)] };
  }
  const layer = layers[level];
  const found = gemsIn(layer).find(({ index }) => index === gem) ?? refuse(Refused.BadRequest);
  if (!isUncovered(found, layer)) refuse(Refused.ConditionUnmet);
  // His cells are marked within takeShare. An empty reward means that they were paid before or
  // that he has none in this gem; both get the same refusal.
  const reward = takeShare(player, layer, found);
  if (reward.length === 0) refuse(Refused.AlreadyClaimed);
  const inv = toJson(grant(player, reward));
  tellGuild(guild, level);
  return { numbers: [level, gem], texts: [inv, toJson(held.claimed)] };
};

const caveShopBuy: CommandHandler<eCmdType.unionCaveShopBuy> = (player, [goods, wanted]) => {
  const guild = requireCave(player);
  const row = VQGuildWorldCaveShopTbl.getCfg(goods) ?? refuse(Refused.BadRequest);
  const amount = wholeNumber(wanted, 1, row.purchase_limit);
  const held = diggerOf(player);
  if (caveOf(guild).level < row.limit) refuse(Refused.LayerLocked);
  // The amount alone is within the limit already, but it has to fit together with earlier
  // purchases. With a limit of 5 and 3 bought, 2 more pass and 3 are refused.
  const bought = (held.bought[goods] ?? 0) + amount;
  if (bought > row.purchase_limit) refuse(Refused.PurchaseLimit);
  const inv = buy(player, priceOf(goods, amount, held.sale), times(row.itemid, amount));
  // Written only after buy has gone through, so a refusal there uses up nothing of the limit.
  held.bought[goods] = bought;
  if (held.sale < FULL_PRICE) held.discounted += amount;
  count(player, ServerCounter.ShopPurchases, amount);
  return { numbers: [goods, bought, held.discounted], texts: [toJson(inv)] };
};

const caveDiscount: CommandHandler<eCmdType.unionCaveDiscount> = (player) => {
  requireCave(player);
  const held = diggerOf(player);
  // A sale below the full price shows that he has drawn already. The next new day puts the full
  // price back.
  if (held.sale < FULL_PRICE) refuse(Refused.AlreadyClaimed);
  held.sale = drawByPairs(player.chance, Settings.sale);
  return { numbers: [held.sale, held.discounted] };
};

function newLayer(level: number): caveData {
  return Object.assign(new caveData(), { cfgId: mapOfLevel(level)?.id ?? 0 });
}

const mapOf = ({ cfgId }: caveData) => VQGuildWorldCaveMapTbl.getCfg(cfgId);

function gemsIn(layer: caveData): CaveGem[] {
  const map = mapOf(layer);
  return map ? gemsOf(map) : [];
}

/**
 * Cells are counted from 1, row by row. With 5 columns, index 7 becomes column 3 of row 2. A layer
 * without a map has no cells, so no dig in it can pass.
 */
function cellsOf(layer: caveData): [x: number, y: number][] {
  const [columns, rows] = mapOf(layer)?.size ?? [0, 0];
  return Array.from({ length: columns * rows }, (_, i) => [
    (i % columns) + 1,
    Math.floor(i / columns) + 1,
  ]);
}

/**
 * Reading also writes: the digs regained up to now are stored with their new time. The guild's
 * science raises how many he can hold.
 */
function digsOf(player: Player): TimedCount {
  const held = diggerOf(player);
  const { item_max = 0, recovery_time = 1 } = Settings;
  const limit = item_max + scienceBonus(player, ScienceEffect.DigsKept);
  return (held.digs = settled(held.digs, limit, recovery_time, player.server.now));
}

const tellOfDig = (
  guild: Guild,
  digger: Player,
  { cfgId }: caveData,
  cell: [x: number, y: number],
  luck: CaveLuck,
) => writeLog(guild, digger, eUnionLog.cave, digger.data.nickname, cfgId, ...cell, luck);

const drawLuck = ({ chance }: Player): CaveLuck => chance.pick([CaveLuck.Cat, CaveLuck.Pig]);

/**
 * The cat gives the highest multiple of the table, and at least 1. Otherwise the rates are drawn
 * from, and what they leave of 10,000 is the plain single reward: with [2, 1000] and [5, 200],
 * that is 8,800.
 */
function multiplierFor({ chance }: Player, luck: CaveLuck): number {
  const rates = Settings.double_rate ?? [];
  if (luck === CaveLuck.Cat) return Math.max(1, ...rates.map(([multiple]) => multiple));
  const plain = WHOLE - rates.reduce((sum, [, rate]) => sum + rate, 0);
  return drawByPairs(chance, [[1, plain], ...rates]);
}

/** Gives the cells that are new. */
function uncover(
  { username }: Player,
  layer: caveData,
  x: number,
  y: number,
  bursts: boolean,
): caveData["grids"] {
  const dug: caveData["grids"] = {};
  // The neighbours of a burst may lie beyond the edge of the map, and are then left out.
  const isThere = (key: string) => cellsOf(layer).some(([cx, cy]) => cellKey(cx, cy) === key);
  for (const [right, down] of bursts ? AROUND : AROUND.slice(0, 1)) {
    const key = cellKey(x + right, y + down);
    if (layer.grids[key] || !isThere(key)) continue;
    const gem = gemsIn(layer).find(({ cells }) =>
      cells.some(([cx, cy]) => cellKey(cx, cy) === key),
    );
    // Has to be asked before the cell is written below, or no cell would ever be the first of its
    // gem.
    const isFirst = gem?.cells.every(([cx, cy]) => !layer.grids[cellKey(cx, cy)]) ?? false;
    // A cell holds who dug it, whether his share was paid, and whether it was the first of its
    // gem. The count of the gem's kind rises with the cell that lays it open.
    dug[key] = layer.grids[key] = [username, false, isFirst];
    if (gem && isUncovered(gem, layer)) layer.gems[gem.kind] = (layer.gems[gem.kind] ?? 0) + 1;
  }
  return dug;
}

/** What the layer is worth to the guild, and the next one. */
function descend(guild: Guild): void {
  // The guild is paid for the level it is leaving, so this comes before the level rises. If there
  // is no map further down, the guild stays where it is, with the reward already given.
  const cave = caveOf(guild);
  for (const [key, amount] of VQGuildWorldCavePalletTbl.getCfg(cave.level)?.guild_reward ?? [])
    if (key === "GDEXP") gainGuildExp(guild, amount);
    else if (key === "GDFUND") gainFund(guild, amount);
  if (!mapOfLevel(cave.level + 1)) return;
  cave.level++;
  cave.layers[cave.level] = newLayer(cave.level);
}

/** His cells of the gem are paid. Nothing if they were, or if he has none. */
function takeShare({ username }: Player, { grids }: caveData, gem: CaveGem): ItemPair[] {
  // Several cells of one gem bring a single finder's reward: whoever dug three of them has all
  // three marked and is paid once.
  const own = gem.cells
    .map(([x, y]) => grids[cellKey(x, y)])
    .filter((cell) => cell?.[0] === username && !cell[1]);
  for (const cell of own) cell[1] = true;
  return own.length > 0 ? finderReward(gem) : [];
}

/** Whoever has dug for a gem, and was gone when it lay open, has his share of it by mail. */
function payLeavers(guild: Guild, layer: caveData): void {
  // Whoever has dug in this layer and is no longer a member is looked for after every dig, since
  // that dig may have opened his gem. The marks on his cells keep him from being paid again next
  // time.
  const diggers = new Set(Object.values(layer.grids).map(([username]) => username));
  for (const username of guild.data.usernames) diggers.delete(username);
  for (const username of diggers) {
    const digger = guild.server.findPlayer(username);
    if (digger) mail(digger, sharesOf(digger, guild));
  }
}

/** What he has not fetched is not lost. */
function mailAll(player: Player, guild: Guild): void {
  // Both parts mark what they hand out. It can therefore run when he leaves and again at the
  // week's end without paying twice.
  mail(player, [...layerRewards(player, guild), ...sharesOf(player, guild)]);
}

function mail(player: Player, reward: ItemPair[]): void {
  if (reward.length > 0) sendMail(player, Settings.mail ?? 0, { reward, isPaid: false });
}

/** Of the layers that the guild has reached. */
function layerRewards(player: Player, guild: Guild): ItemPair[] {
  if (player.isResident || guild.data.level < (Settings.level_limit ?? 0)) return [];
  const { level: reached } = caveOf(guild);
  const { claimed } = diggerOf(player);
  const due = VQGuildWorldCavePalletTbl.getAllCfg().filter(
    ({ leve }) => leve <= reached && !claimed.includes(leve - 1),
  );
  // This adds to the stored list itself, so the layers count as claimed from here on. Whoever
  // calls must really send the reward.
  claimed.push(...due.map(({ leve }) => leve - 1));
  return due.flatMap(({ reward }) => reward);
}

/** Of the gems that lie open. */
function sharesOf(player: Player, guild: Guild): ItemPair[] {
  if (player.isResident) return [];
  return Object.values(caveOf(guild).layers).flatMap((layer) =>
    gemsIn(layer)
      .filter((gem) => isUncovered(gem, layer))
      .flatMap((gem) => takeShare(player, layer, gem)),
  );
}

function infoFor(player: Player, layers: Record<number, caveData>): Answer<eCmdType.unionCaveInfo> {
  const { level } = caveOf(requireGuild(player));
  const { luck, sale, discounted, bought, claimed } = diggerOf(player);
  return {
    numbers: [...digsOf(player), level, luck, sale, discounted],
    texts: [toJson(layers), toJson(bought), toJson(claimed)],
  };
}

/** Of the layer, and of the one that the guild is at now. */
function tellGuild(guild: Guild, changed: number): void {
  // When the changed layer is also the current one, both keys fall together and it is sent once.
  const { level, layers } = caveOf(guild);
  const told = { [changed]: layers[changed], [level]: layers[level] };
  for (const member of guild.online) member.push(eCmdType.unionCaveInfo, infoFor(member, told));
}
