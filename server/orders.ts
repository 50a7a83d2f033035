import { randomUUID } from "node:crypto";
import { OrderEndGS2C } from "../client/message/game/RechargeMsg";
import { mergePairs } from "../client/src/module/item/rules";
import { type ItemPair, VQRechargeTbl } from "../client/src/tbl";
import { sendMail } from "./features/mails";
import type { GameServer } from "./GameServer";
import type { Player } from "./Player";
import { grant, pay, type Rewards } from "./players";

import { Refused, refuse } from "./refuse";
import { playerState, stateOf, transientState } from "./state";

/** 玉币 for a yuan. */
export const JADE_PER_YUAN = 10;
const FEN_PER_YUAN = 100;
/** An order that was never paid is forgotten after so long, and so is the number of a delivered one. */
const KEPT_SECONDS = 30 * 24 * 3600;
/** Tells that what was paid for is gone, and the money has become jade. */
const MONEY_BACK_MAIL = 3505;
/** Whoever taps and cancels all day leaves no more open orders. By then the oldest is not being paid any more. */
const MOST_UNPAID = 200;

/** What one product is to one player, right now. */
export interface Sale {
  /** Why he cannot order it. Of an order that is made, only `Refused.SoldOut` can still be in the way. */
  refusal?: Refused | string;
  /** Notes the purchase in the feature's own state, sends that, and gives what he gets at once. */
  deliver(): Rewards;
  /** Whatever ends, or is counted anew, has one. */
  term?: Term;
}

/** Whoever orders within it and pays later still gets what he ordered, though the feature has moved on. */
export interface Term {
  endsAt: number;
  /** How many he may still have within it; one, if it is not told. */
  left?: number;
  /** All that a purchase now would bring him by its end. */
  worth(): ItemPair[];
}

export type Seller = (player: Player, product: VQRechargeTbl) => Sale | undefined;
export type RechargeHook = (player: Player, product: VQRechargeTbl) => void;

interface Order {
  username: string;
  cfgId: number;
  madeAt: number;
  isDelivered: boolean;
  /** What it brings from then on, while there is any left. */
  late?: { from: number; left: number; goods: ItemPair[] };
}

const ordersOf = stateOf("orders", (_: GameServer) => ({ byId: new Map<string, Order>() }));
/** The products whose delivery he may not have heard of: nothing has come from him since. */
const untoldOf = playerState("untoldOrders", () => ({ products: [] as number[] }));
const tradersOf = transientState((_: GameServer) => ({
  sellers: [] as Seller[],
  hooks: [] as RechargeHook[],
}));

/** Puts a feature's products up for sale. A seller knows its own, and gives nothing for any other. */
export function sell(server: GameServer, seller: Seller): void {
  tradersOf(server).sellers.push(seller);
}

/** Runs after each delivered order: for what counts the money, whatever it was spent on. */
export function onRecharge(server: GameServer, hook: RechargeHook): void {
  tradersOf(server).hooks.push(hook);
}

function saleOf(player: Player, product: VQRechargeTbl): Sale | undefined {
  for (const seller of tradersOf(player.server).sellers) {
    const sale = seller(player, product);
    if (sale) return sale;
  }
  return undefined;
}

/** The sale that an order was made for. Nothing if he has had all that there was meanwhile. */
function saleFor(player: Player, product: VQRechargeTbl, { late }: Order): Sale | undefined {
  const sale = saleOf(player, product);
  // Its term may be over, or what is sold by that product now may be something else.
  if (late && (player.server.now >= late.from || sale?.term?.endsAt !== late.from)) {
    const isThere = late.left > 0 && late.goods.length > 0;
    return isThere ? { deliver: () => late.goods } : undefined;
  }
  // What is off sale can no longer rise, and may have reached nothing.
  const isVain = sale?.refusal !== undefined && sale.term?.worth().length === 0;
  return sale?.refusal === Refused.SoldOut || isVain ? undefined : sale;
}

/** The number of a new order, for the platform. A voucher pays for it on the spot. */
export function openOrder(player: Player, cfgId: number, voucher = 0): string {
  const { server } = player;
  const product = VQRechargeTbl.getCfg(cfgId) ?? refuse(Refused.BadRequest);
  const sale = saleOf(player, product) ?? refuse(Refused.OffSale);
  if (sale.refusal) refuse(sale.refusal);
  if (voucher && voucher !== product.quan) refuse(Refused.BadRequest);
  if (voucher) player.send(pay(player, [[voucher, 1]]));

  const { byId } = ordersOf(server);
  const unpaid = [...byId].filter(
    ([, { username, isDelivered }]) => username === player.username && !isDelivered,
  );
  for (const [old] of unpaid.slice(0, Math.max(0, unpaid.length + 1 - MOST_UNPAID)))
    byId.delete(old);
  const id = randomUUID();
  const { username } = player;
  const { endsAt, left = 1, worth } = sale.term ?? {};
  const late = endsAt && worth ? { from: endsAt, left, goods: mergePairs(worth()) } : undefined;
  byId.set(id, { username, cfgId, madeAt: server.now, isDelivered: false, late });
  if (voucher) settleOrder(server, id, product.price * FEN_PER_YUAN);
  return id;
}

/** The platform's word that an order has been paid. It may come twice, and after the page was closed. */
export function settleOrder(server: GameServer, id: string, fen: number): void {
  const order = ordersOf(server).byId.get(id) ?? refuse(Refused.BadRequest);
  if (order.isDelivered) return;
  const product = VQRechargeTbl.getCfg(order.cfgId);
  const player = server.findPlayer(order.username);
  if (!product || !player) refuse(Refused.BadRequest);
  if (fen !== product.price * FEN_PER_YUAN) refuse(Refused.PriceChanged);
  order.isDelivered = true;
  deliver(player, product, id, order);
  // The platform's word is no request of his. One who is away catches up at his login.
  if (player.connection) server.settle(player);
}

/** An open order is worth what he reaches and buys meanwhile. */
export function appraiseOrders(player: Player): void {
  const { server, username } = player;
  for (const { username: buyer, cfgId, isDelivered, late } of ordersOf(server).byId.values()) {
    if (buyer !== username || isDelivered || !late || late.from <= server.now) continue;
    const product = VQRechargeTbl.getCfg(cfgId);
    const { term, refusal } = (product && saleOf(player, product)) ?? {};
    if (term?.endsAt !== late.from) continue;
    late.goods = mergePairs(term.worth());
    if (refusal === Refused.SoldOut) late.left = 0;
  }
}

export function forgetOldOrders(server: GameServer): void {
  const { byId } = ordersOf(server);
  for (const [id, { madeAt }] of byId) {
    if (server.now - madeAt > KEPT_SECONDS) byId.delete(id);
  }
}

/** Whoever has closed the page finds the goods in his mail. */
function deliver(player: Player, product: VQRechargeTbl, gameOrderID: string, order: Order): void {
  const { id: cfgId, price, DRAGON, name, mail_id } = product;
  const { vipData } = player.data;
  const sale = saleFor(player, product, order);
  // Two orders may be under way for what can be had once. The second one's money becomes jade.
  const isGone = !sale;
  const goods: Rewards = sale ? sale.deliver() : [["GOLD", price * JADE_PER_YUAN]];
  if (sale) countDown(player.server, order);
  appraiseOrders(player);
  const reward: ItemPair[] = (goods ?? []).map(([key, amount]) => [key, amount]);
  if (DRAGON) reward.push(["DRAGON", DRAGON]);
  if (!vipData.buyyedIdArr.includes(cfgId)) vipData.buyyedIdArr.push(cfgId);
  player.send(vipData);
  for (const hook of tradersOf(player.server).hooks) hook(player, product);
  const mail = isGone ? MONEY_BACK_MAIL : mail_id;
  if (!player.connection) return sendMail(player, mail, { values: [name], reward, isPaid: true });
  if (isGone) sendMail(player, mail, { values: [name], reward: [], isPaid: false });
  const invArr = reward.length > 0 ? [grant(player, reward)] : [];
  player.send(OrderEndGS2C.with({ gameOrderID, cfgId, price, invArr }));
  // The money for what is gone is in a mail already.
  if (!isGone) untoldOf(player).products.push(cfgId);
}

/** Whoever speaks has heard what he was told. */
export function noteHeard(player: Player): void {
  const untold = untoldOf(player);
  if (untold.products.length > 0) untold.products = [];
}

/** At a login: he has paid, and the page that was to tell him of the goods is gone. */
export function writeOfUnheard(player: Player): void {
  const { products } = untoldOf(player);
  if (player.outbox.hasRetold) return;
  for (const { name, mail_id } of products.flatMap((id) => VQRechargeTbl.getCfg(id) ?? []))
    sendMail(player, mail_id, { values: [name], reward: [], isPaid: false });
  noteHeard(player);
}

/** One fewer for the other orders of the same term. */
function countDown(server: GameServer, order: Order): void {
  for (const { username, cfgId, late } of ordersOf(server).byId.values())
    if (late && late.from === order.late?.from)
      if (username === order.username && cfgId === order.cfgId) late.left--;
}
