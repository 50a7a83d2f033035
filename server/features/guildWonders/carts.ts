/** The members' carts: each stands at one wonder, works there, and brings its owner something home. */
import { alarm } from "../../alarm";
import { eCmdType, toJson } from "../../../client/message/commands";
import { eUnionWonderType } from "../../../client/message/enums";
import {
  cartReward,
  hungUp,
  rentOf,
  timesDue,
} from "../../../client/src/module/VQGuildWonder/rules/carts";
import { whyNoBerth, wonderKinds } from "../../../client/src/module/VQGuildWonder/rules/places";
import {
  type ItemPair,
  VQGuildWonderBuildTbl,
  VQGuildWonderCarTbl,
  VQGuildWonderSettingTbl,
} from "../../../client/src/tbl";
import type { CommandHandler, GameServer } from "../../GameServer";
import { type Guild, guildOf, onMemberEnter, onMemberJoin, onMemberLeave } from "../../guilds";
import { grant, pay, times } from "../../players";
import type { Answer, Player } from "../../Player";
import { Refused, refuse, refuseIf } from "../../refuse";
import { sendMail } from "../mails";
import { countWork, raise } from "./building";
import { requireWonders } from "./gate";
import { builderOf, donationCounts, entryOf, wondersOf } from "./state";

/** Residents have come by within so many seconds, not all at once. */
const VISITS_WITHIN = 600;
/** What the own cart brings; `car_item` is on top of it. */
const WHOLE = 100;

/** A rent that is over, and has not been prolonged, gives the own cart back. */
const endRent = alarm("guildWonderRent", (server, username: string) => {
  const player = server.findPlayer(username);
  const held = player && builderOf(player);
  // The alarm may find things changed: another cart chosen, or a rent prolonged past this moment.
  // Then nothing is to be done.
  if (!held || held.curCar === 0 || held.rents[held.curCar] > server.now) return;
  if (timesDue(held, server.now) > 0) return; // it stays until it has delivered: see `collect`
  const guild = guildOf(player);
  // Work is counted before `takeCart` shifts `startTime`, on which the count rests.
  if (guild) work(player, guild);
  takeCart(player, 0);
  if (guild) tellCart(player, guild);
});

/**
 * Ties the carts to guild membership and to the players' commands. Whatever changes a cart keeps
 * one order: `work` counts the bricks, `collect` takes the goods, and only then do `park` or
 * `takeCart` alter its place, kind and times. Turned round, bricks would go to the wrong wonder
 * and finished trips would go unpaid.
 */
export function carts(server: GameServer): void {
  onMemberEnter(server, tellCarts);

  onMemberJoin(server, (player, guild) => {
    for (const member of guild.online) if (member !== player) tellCarts(member);
  });

  onMemberLeave(server, (player, guild) => {
    // The bricks go to the guild that he is leaving, which is handed in here.
    work(player, guild);
    const reward = collect(player);
    if (reward.length > 0)
      sendMail(player, VQGuildWonderSettingTbl.getCfg(1)?.out_mail ?? 0, { reward, isPaid: true });
    // Comes after the goods are collected, since it starts the cart's time anew.
    park(player, eUnionWonderType.Null);
    guild.online.forEach(tellCarts);
  });

  server.onCommand(eCmdType.unionGetHangupInfo, getHangupInfo);
  server.onCommand(eCmdType.unionWonderBuild, wonderBuild);
  server.onCommand(eCmdType.unionGetHangupReward, getHangupReward);
  server.onCommand(eCmdType.unionBuyHangupCar, buyHangupCar);
  server.onCommand(eCmdType.unionSelectHangupCar, selectHangupCar);
}

const getHangupInfo: CommandHandler<eCmdType.unionGetHangupInfo> = (player) => {
  requireWonders(player);
  return stateFor(player);
};

const wonderBuild: CommandHandler<eCmdType.unionWonderBuild> = (player, [kind]) => {
  const guild = requireWonders(player);
  const isHome = kind === eUnionWonderType.Null;
  if (!isHome && !wonderKinds.some((one) => one === kind)) refuse(Refused.BadRequest);
  // Parking at the same wonder again would only throw away the unfinished trip.
  if (builderOf(player).type === kind) refuse(Refused.Outdated);
  // Going home needs no free berth. The player himself is not among those counted, as his present
  // wonder was ruled out above.
  if (!isHome) refuseIf(whyNoBerth(kind, buildersAt(guild, kind), wondersOf(guild)));
  work(player, guild);
  // Only whole trips are paid; the time of an unfinished one is lost when `park` resets the start.
  const inv = grant(player, collect(player));
  park(player, kind);
  tellCart(player, guild);
  return { texts: [toJson(inv)] };
};

const getHangupReward: CommandHandler<eCmdType.unionGetHangupReward> = (player) => {
  const guild = requireWonders(player);
  const goods = bringHome(player, guild);
  // An empty list means that no trip is finished yet, and the cart was left as it was.
  if (goods.length === 0) refuse("车上还空着，再推一会儿");
  return { texts: [toJson(grant(player, goods))] };
};

const buyHangupCar: CommandHandler<eCmdType.unionBuyHangupCar> = (player, [cart]) => {
  const { server } = player;
  requireWonders(player);
  const price = rentOf(cart);
  // Carts count from 0, the own one, while their table rows count from 1.
  if (!price || !VQGuildWonderCarTbl.getCfg(cart + 1)) refuse(Refused.BadRequest);
  player.send(pay(player, [price]));
  const { rents } = builderOf(player);
  const lasts = VQGuildWonderSettingTbl.getCfg(1)?.high_car_time ?? 0;
  // A running rent is prolonged from its end, a lapsed one from now: with 500 seconds left and a
  // term of 1000, it ends in 1500.
  rents[cart] = Math.max(rents[cart] ?? 0, server.now) + lasts;
  // An alarm for the former end does no harm: `endRent` sees the later end and returns.
  endRent(server, rents[cart], player.username);
  return { numbers: [cart, rents[cart] - server.now] };
};

const selectHangupCar: CommandHandler<eCmdType.unionSelectHangupCar> = (player, [cart]) => {
  const guild = requireWonders(player);
  const held = builderOf(player);
  if (!VQGuildWonderCarTbl.getCfg(cart + 1)) refuse(Refused.BadRequest);
  // Written as a negation so that a cart never rented is refused too: comparing `undefined` with a
  // number gives false.
  if (cart > 0 && !(held.rents[cart] > player.server.now)) refuse("这辆车还没租下来");
  work(player, guild);
  const inv = grant(player, collect(player));
  takeCart(player, cart);
  tellCart(player, guild);
  return {
    numbers: [cart, held.startTime],
    texts: [toJson(inv), toJson(rentsLeft(player))],
  };
};

/**
 * Residents and members who are offline take up places as well.
 */
export const buildersAt = (guild: Guild, kind: eUnionWonderType): number =>
  guild.members.filter((member) => builderOf(member).type === kind).length;

function stateFor(player: Player): Answer<eCmdType.unionGetHangupInfo> {
  const { built, cooldowns } = builderOf(player);
  return {
    numbers: [built],
    texts: [
      toJson((guildOf(player)?.members ?? []).map(entryOf)),
      toJson(rentsLeft(player)),
      toJson({ donations: donationCounts(player), cooldowns }),
    ],
  };
}

export const tellCarts = (player: Player): void =>
  player.push(eCmdType.unionGetHangupInfo, stateFor(player));

function tellCart(player: Player, guild: Guild): void {
  const entry = toJson(entryOf(player));
  for (const member of guild.online)
    member.push(eCmdType.unionWonderInfoNotify, { texts: [entry] });
}

/**
 * Gives seconds left, not end times, and leaves out rents that have lapsed.
 */
function rentsLeft(player: Player): Record<string, number> {
  const { now } = player.server;
  const running = Object.entries(builderOf(player).rents).filter(([, end]) => end > now);
  return Object.fromEntries(running.map(([cart, end]) => [cart, end - now]));
}

function work(player: Player, guild: Guild): void {
  const { type } = builderOf(player);
  const bricks = countWork(player);
  if (bricks > 0) raise(guild, type, [bricks]);
}

/** What his cart has gathered; nothing while that is too little to go home. */
export function bringHome(player: Player, guild: Guild): ItemPair[] {
  // Without a finished trip nothing is counted or told. The goods are only returned; granting them
  // is up to the caller.
  if (timesDue(builderOf(player), player.server.now) === 0) return [];
  work(player, guild);
  const goods = collect(player);
  tellCart(player, guild);
  return goods;
}

/** What the cart owes him. The time that it does not pay for stays. */
function collect(player: Player): ItemPair[] {
  const held = builderOf(player);
  const { now } = player.server;
  const due = timesDue(held, now);
  if (due === 0) return [];
  const trip = VQGuildWonderBuildTbl.getCfg(held.type)?.time ?? 0;
  // Worked out while the present cart is still in place, as a lapsed one is taken back further
  // down.
  const reward = times(cartReward(held), due);
  // Residents have looked in at every trip's end, also while nobody saw it.
  const since = player.isResident ? (now - held.startTime) % trip : hungUp(held, now) - due * trip;
  // The unfinished part of a trip is carried over. With trips of 600 seconds, 1500 hung up and 2
  // due, the new start lies 300 seconds back.
  held.startTime = now - since - sinceVisit(player);
  // Otherwise time before the new start, in which a full cart merely stood there, could be counted
  // as work.
  held.workedUntil = Math.max(held.workedUntil, held.startTime);
  // A lapsed cart was kept for this delivery and goes back now. The start must be set already,
  // because `takeCart` rescales the time since then.
  if (held.curCar > 0 && held.rents[held.curCar] <= now) takeCart(player, 0);
  return reward;
}

/** The goods gathered so far stay: they fill less of a better cart, and more of a plainer one. */
function takeCart(player: Player, cart: number): void {
  const held = builderOf(player);
  const loadOf = (one: number) => WHOLE + (VQGuildWonderCarTbl.getCfg(one + 1)?.car_item ?? 0);
  // Say the other cart has a `car_item` of 100, thus a load of 200 against 100. Changing up after
  // 900 seconds gives 0.5 and moves the start 450 later; changing back gives 2 and moves it 450
  // earlier.
  const filled = loadOf(held.curCar) / loadOf(cart);
  held.startTime += Math.ceil(hungUp(held, player.server.now) * (1 - filled));
  held.curCar = cart;
}

/** From one wonder to the next the way is long; from home it is none. */
export function park(player: Player, kind: eUnionWonderType): void {
  const held = builderOf(player);
  // Needs the old `type`, so it is read before that is overwritten. Either end being home makes
  // the way 0.
  const way = held.type && kind ? (VQGuildWonderSettingTbl.getCfg(1)?.transfer ?? 0) : 0;
  // Lies in the future while the cart is under way, so `countWork` finds nothing until it arrives.
  // Whatever was owed before is forgotten here; callers settle it first.
  held.workedUntil = player.server.now + way;
  held.startTime = held.workedUntil - sinceVisit(player);
  held.type = kind;
}

/**
 * Puts a resident's start back by 0 to 599 seconds, so that their carts do not all fall due
 * together; a real player's start stays exact.
 */
const sinceVisit = ({ isResident, chance }: Player): number =>
  isResident ? chance.int(0, VISITS_WITHIN - 1) : 0;
