/*
 * Answers the players' auction requests and ties the auction room to the server's clock and to the
 * residents' bidding. Handlers find their lots through lotsFor, which first requires that the
 * auction function is open to the player. Requests that move goods or stakes are checked first and
 * change the room or the bag afterwards, so that a refusal leaves both as they were. Replies are
 * built last, from the lot as it then stands.
 */
import {
  termsOf,
  whyNoBid,
  whyNoSlot,
  whyNoTakingDown,
} from "../../../client/src/module/VQAuctionCompany/rules";
import { eCmdType, toJson } from "../../../client/message/commands";
import {
  AuctionAction,
  AuctionKind,
  AuctionList,
  FunctionOpenType,
} from "../../../client/message/enums";
import { CollectionItem } from "../../../client/message/game/CollectionMsg";
import { admitsTitle, launchCount } from "../../../client/src/manager/DataCenter/rules/trade";
import { idsOnShow } from "../../../client/src/module/VQCollection/rules";
import {
  VQAuctionCompanyFilterTbl,
  VQAuctionCompanySettingTbl as Settings,
} from "../../../client/src/tbl";
import { clamp } from "../../../engine/core";
import type { CommandHandler, GameServer } from "../../GameServer";
import type { Player } from "../../Player";
import { book, pay, requireFunction } from "../../players";
import { Refused, refuse, refuseIf } from "../../refuse";
import { distinctIn, objectIn, wholeNumber } from "../../requests";
import { roomOf } from "./AuctionRoom";
import { alertResidents } from "./bidders";
import type { Goods, Lot } from "./Lot";
import { requireRoom } from "./records";

const LOTS_A_PAGE = 10;

/** The requests of the auction house. */
export function auctionHouse(server: GameServer): void {
  server.onSecond(() => roomOf(server).closeDue());
  // A new lot has no bid that could call the residents, so its opening does; later bids call them
  // from the bid handler.
  roomOf(server).onOpened = (lot) => alertResidents(server, lot);

  server.onEnter((player) => {
    roomOf(server).sendList(player, AuctionList.Own);
    roomOf(server).sendList(player, AuctionList.Followed);
  });

  server.onCommand(eCmdType.ac_update, update);
  server.onCommand(eCmdType.ac_items, items);
  server.onCommand(eCmdType.ac_auction, bid);
  server.onCommand(eCmdType.ac_setHeart, setHeart);

  server.onCommand(eCmdType.ac_oneHistory, (player, _, [guid]) => ({
    texts: [guid, toJson(lotFor(player, guid).bids)],
  }));
}

function lotsFor(player: Player): Lot[] {
  const { server } = player;
  requireFunction(player, FunctionOpenType.AuctionCompany, server.now);
  return roomOf(server).running();
}

function lotFor(player: Player, guid: string): Lot {
  return lotsFor(player).find((lot) => lot.guid === guid) ?? refuse(Refused.OffSale);
}

/**
 * The goods leave the player only once terms, title, free slots and price have passed; then the
 * room takes them over.
 */
function putUp(player: Player, goods: Goods, price: number | undefined): void {
  const { server } = player;
  const { data } = player;
  const own = lotsFor(player).filter(({ seller }) => seller === data.username);
  const terms = termsOf(goods) ?? refuse("这件东西不能拍卖");
  if (!admitsTitle(terms, data.cLv)) refuse(Refused.TitleTooLow);
  refuseIf(whyNoSlot(own.length, launchCount(Settings, data, server.now)));
  const startPrice = wholeNumber(price, terms.firstprice, terms.final_price);
  if (goods instanceof CollectionItem) {
    // Found by identity, so goods must be the very object in the bag. For a copy indexOf gives -1,
    // and splice would take out the last piece instead.
    data.bagData.collectionArr.splice(data.bagData.collectionArr.indexOf(goods), 1);
  } else {
    // The reply to the request carries only the goods put up, so the loss from the bag is pushed
    // separately.
    player.push(eCmdType.ac_currencyChg, {
      texts: [toJson(pay(player, [[goods.id, goods.num]]))],
    });
  }
  roomOf(server).open(goods, data.username, startPrice);
}

const update: CommandHandler<eCmdType.ac_update> = (
  player,
  [list, wanted],
  [filterIds, search = ""],
) => {
  const { server } = player;
  const all = lotsFor(player);
  const shown = (lots: Lot[]) => toJson(lots.map((lot) => lot.shownTo(player)));
  // The other lists are not paged: they go out whole, as page 1 of 1, and ignore search and
  // filters.
  if (wholeNumber(list, AuctionList.Own, AuctionList.Page) !== AuctionList.Page)
    return { numbers: [list, 1, 1], texts: [shown(roomOf(server).listOf(player, list))] };
  const filters = (filterIds ? distinctIn(filterIds) : []).map(
    (id) => VQAuctionCompanyFilterTbl.getCfg(wholeNumber(id, 1)) ?? refuse(Refused.BadRequest),
  );
  const found = all.filter((lot) => lot.name.includes(search) && lot.passes(filters));
  // At least one page, so that the range for clamp holds when nothing is found. With 23 lots there
  // are 3 pages; a wish for page 7 becomes 3 and shows lots 21 to 23, and a wish for 0 becomes 1.
  const pages = Math.max(Math.ceil(found.length / LOTS_A_PAGE), 1);
  const page = clamp(wholeNumber(wanted, 0), 1, pages);
  const onPage = found.slice((page - 1) * LOTS_A_PAGE, page * LOTS_A_PAGE);
  return roomOf(server).showPage(player, page, pages, onPage);
};

const items: CommandHandler<eCmdType.ac_items> = (player, [action, kind, price], [subject]) => {
  if (action === AuctionAction.PutUp) {
    const goods = goodsOf(player, kind, subject);
    putUp(player, goods, price);
    return { numbers: [action], texts: [toJson(goods)] };
  }
  if (action !== AuctionAction.TakeDown) refuse(Refused.BadRequest);
  const lot = lotFor(player, subject);
  if (lot.seller !== player.data.username) refuse(Refused.NoRight);
  refuseIf(whyNoTakingDown(lot.leader));
  // Room is required before the lot is removed: if the goods do not fit, the lot stays up. They
  // are booked only after the removal.
  const goods = requireRoom(player, lot.delta());
  roomOf(player.server).remove(lot);
  return { numbers: [action], texts: [toJson(book(player, goods))] };
};

const bid: CommandHandler<eCmdType.ac_auction> = (player, [price], [guid]) => {
  const { server } = player;
  const lot = lotFor(player, guid);
  if (lot.seller === player.data.username) refuse(Refused.NoRight);
  refuseIf(whyNoBid(lot.leader, player.username));
  // Without terms the present price serves as the cap.
  const top = termsOf(lot.goods)?.final_price ?? lot.price;
  if (wholeNumber(price, 1) < lot.leastBid) refuse(Refused.PriceChanged);
  // An offer beyond the final price is cut to it: 500 for goods that end at 300 stakes 300.
  const stake = roomOf(server).bid(lot, player, Math.min(price, top));
  roomOf(server).addToPage(player, lot);
  // Must follow the bid, because the residents' waiting time depends on the newest bid and on who
  // leads.
  alertResidents(server, lot);
  return { texts: [toJson(stake), toJson(lot.shownTo(player))] };
};

const setHeart: CommandHandler<eCmdType.ac_setHeart> = (player, [price], [guid]) => {
  const lot = lotFor(player, guid);
  // Zero ends the watch by deleting the entry, so that isFollowedBy can go by its mere presence.
  if (wholeNumber(price, 0) > 0) lot.hearts.set(player.username, price);
  else lot.hearts.delete(player.username);
  roomOf(player.server).addToPage(player, lot);
  // The first text is where a bid returns its stake; a heart costs nothing, so it stays empty.
  return { texts: ["", toJson(lot.shownTo(player))] };
};

/** Of a collectible the request gives the id only: all else is taken from the player's own. */
function goodsOf({ data }: Player, kind: AuctionKind | undefined, text: string): Goods {
  const { id, num } = objectIn(text);
  // Only the form is checked here; the items themselves are taken by pay in putUp.
  if (kind === AuctionKind.Item) return { id: wholeNumber(id, 1), num: wholeNumber(num, 1) };
  if (kind !== AuctionKind.Collectible || typeof id !== "string") refuse(Refused.BadRequest);
  const piece = data.bagData.getCollection(id) ?? refuse(Refused.Outdated);
  if (!piece.isIdentify) refuse("先把它看清楚，再拿来拍");
  const isTied = piece.isLock || idsOnShow(data.collectionUserData).has(id);
  return isTied ? refuse("藏品已锁定或正在陈列") : piece;
}
