/*
 * Puts a few stones up for auction at each opening of an auction day, lets players and
 * table-driven rivals outbid one another, and leaves a won stone in its buyer's records, to be cut
 * later. Bids of both kinds end in `place`, which repays the displaced player, moves the closing
 * time and sets the next alarms. The alarms carry a stone's id and look at its present state when
 * they ring, because a later bid may have made them out of date. The list in `yardOf` is shared by
 * the schedules, the alarms and the command handlers.
 */
import { alarm } from "../../alarm";
import { eCmdType, toJson } from "../../../client/message/commands";
import {
  FunctionOpenType,
  ServerCounter,
  StoneTalkAction,
  TradeRecordAction,
} from "../../../client/message/enums";
import {
  GambleAuctionBase,
  GambleAuctionChatData,
  type GambleStoneGuest,
} from "../../../client/message/vq/gambleStone";
import { auctionOn } from "../../../client/src/module/VQGambleStone/rules/openings";
import { STAKE } from "../../../client/src/module/VQGambleStoneAuction/rules";
import {
  leastBid,
  nextAuction,
  whyNoStoneBid,
  whySold,
} from "../../../client/src/module/VQGambleStoneAuction/rules/bids";
import {
  VQGambleAuctionFakeTbl,
  VQGambleAuctionTbl,
  VQGambleStoneAuctionTbl,
  VQGambleStoneSettingTbl,
} from "../../../client/src/tbl";
import { dayStart } from "../../../client/src/utils/calendar";
import type { CommandHandler, GameServer } from "../../GameServer";
import { newLuck } from "../../luck";
import type { Answer, Player } from "../../Player";
import { count, countSpent, deposit, requireFunction } from "../../players";
import { hasEarnedFunction } from "../../players/functions";
import { Refused, refuse, refuseIf } from "../../refuse";
import { distinctIn, wholeNumber } from "../../requests";
import { stateOf } from "../../state";
import { keepPace } from "../chat/pace";
import { checkTyped } from "../chat/typed";
import {
  auctionSettings,
  claim,
  clearAway,
  discard,
  handOver,
  knock,
  noteRead,
  recordsAnswer,
  returnStake,
  sendRecords,
  tell,
} from "./auctionRecords";
import { AuctionStone, rivalName } from "./AuctionStone";
import { boast } from "./boast";
import { guestsIn, visitors, welcome } from "./guests";
import { MAIN_SERVER } from "./hall";
import { cut, drawJade, guessedWorth } from "./stones";

/**
 * The tables give shares in ten-thousandths: a `bid_rate` of 2,500 is about one chance in four, a
 * `bid_max` of 8,000 is 80% of the guessed worth.
 */
const WHOLE = 10_000;
/** Seconds. The client takes an old record off the list to the second, and its dot waits for the server. */
const CLEAR_EVERY = 60;
/** So many of the table's bidders like a stone. */
const RIVALS = 3;
/**
 * Among themselves they take so many times what they need to answer a player. By the evening each has
 * gone as far as he will: a stone costs what it is worth, also for who comes just before the hammer.
 */
const PATIENCE = 5;
/**
 * Lines of talk kept for each stone; the oldest make room.
 */
const KEPT_LINES = 20;

/**
 * Sold stones stay in the list beside the open ones, so that everybody still sees how they went,
 * until midnight or the next opening.
 */
export const yardOf = stateOf("stoneAuction", (server: GameServer) => ({
  chance: newLuck(server, eCmdType.ga_auction),
  stones: [] as AuctionStone[],
}));

const hammer = alarm("stoneAuctionHammer", (server, stoneId: string) => {
  const stone = find(server, stoneId);
  // Late bids push `eT` back, so an alarm set for the old time rings too early and must do
  // nothing: `place` has set another for the new time. A bid at the highest price sells at once,
  // and then the alarm finds a stone that is sold already.
  if (!stone || stone.isSold || server.now < stone.whole.eT) return;
  sell(server, stone);
  showAll(server);
});

const look = alarm("stoneAuctionRival", (server, stoneId: string) => {
  const stone = find(server, stoneId);
  // `inspire` overwrites `looksAt` after a bid. An alarm set for second 100 does nothing if a bid
  // has meanwhile moved the look to second 160.
  if (!stone || server.now >= stone.whole.eT || server.now < stone.looksAt) return;
  // Returns without setting another alarm, so the rivals of this stone rest until the next bid
  // calls `inspire`.
  if (server.settings.idleResidents) return;
  const { chance } = yardOf(server);
  const keen = stillKeen(stone);
  if (keen.length === 0) return;
  const rival = chance.pick(keen);
  // He lets it pass this time. Another look has to be set here, or the rivals would fall silent
  // after one missed draw.
  if (chance.int(1, WHOLE) > rival.bid_rate) return inspire(server, stone);
  place(server, stone, rivalName(rival.id), leastBid(stone.whole, stone.row));
  showAll(server);
});

/** On its days a few stones are under the hammer at once. Their buyers cut them when they like. */
export function auction(server: GameServer): void {
  // The schedule rings daily at each opening second; whether today is an auction day is asked only
  // when it rings. `to - from` is how long the stones stay open: from 36,000 to 39,600 makes an
  // hour.
  for (const [from, to] of auctionSettings().opentime)
    server.schedule.daily(`stoneAuction${from}`, from, () => {
      const { setId } = auctionOn(server.openedAt, server.now) ?? {};
      if (!setId) return;
      const state = yardOf(server);
      state.stones = putUp(server, setId, to - from);
      for (const stone of state.stones) {
        hammer(server, stone.whole.eT, stone.id);
        inspire(server, stone);
      }
      showAll(server);
    });

  // The stones of yesterday have been carried away.
  server.schedule.daily("stoneAuctionClosing", 0, () => {
    const state = yardOf(server);
    // Open stones stay, so an auction that runs past midnight goes on undisturbed.
    state.stones = state.stones.filter(({ isSold }) => !isSold);
    showAll(server);
  });

  server.schedule.every("stoneAuctionRecords", CLEAR_EVERY, () => {
    for (const player of server.online) clearAway(player);
  });
  server.onNewDay(clearAway);

  server.onEnter((player) => {
    if (!hasEarnedFunction(player, FunctionOpenType.GambleStone, server.now)) return;
    show(player);
    sendRecords(player);
  });

  server.onCommand(eCmdType.ga_update, update);
  server.onCommand(eCmdType.ga_auction, bid);
  server.onCommand(eCmdType.ga_setHeart, setHeart);
  server.onCommand(eCmdType.ga_history, history);
  server.onCommand(eCmdType.ga_chatList, chatList);
}

const find = (server: GameServer, stoneId: string) =>
  yardOf(server).stones.find(({ id }) => id === stoneId);

/**
 * Built anew for each player, because `shownTo` depends on who looks. An empty second text means
 * that no guest list was sent along, and an empty third one that `auctionOn` finds nothing for
 * today.
 */
function seenBy(player: Player, guests: GambleStoneGuest[] = []): Answer<eCmdType.ga_update> {
  const { server } = player;
  const day = auctionOn(server.openedAt, server.now);
  const stones = yardOf(server).stones.map((stone) => stone.shownTo(player));
  return {
    numbers: [nextAuction(server.openedAt, server.now)],
    texts: [toJson(stones), guests.length > 0 ? toJson(guests) : "", day ? toJson(day) : ""],
  };
}

function show(player: Player): void {
  if (hasEarnedFunction(player, FunctionOpenType.GambleStone, player.server.now))
    player.push(eCmdType.ga_update, seenBy(player));
}

const showAll = (server: GameServer) => server.online.forEach(show);

const requireHall = (player: Player) =>
  requireFunction(player, FunctionOpenType.GambleStone, player.server.now);

/**
 * There are three endings. Without a bid the name is empty and the stone stays closed; a name that
 * belongs to no player is a rival's, and the stone is opened at once; a player's stone stays
 * closed until he has knocked off its last sign.
 */
function sell(server: GameServer, stone: AuctionStone): void {
  const { whole } = stone;
  const buyer = server.findPlayer(whole.username);
  stone.isSold = true;
  // The table's bidders cut theirs on the spot.
  stone.isOpen = whole.username !== "" && !buyer;
  if (!buyer) return;
  // Counted at the sale and not at the bid: a stake that was outbid goes back and never gets here.
  countSpent(buyer, STAKE, whole.buyNum);
  handOver(buyer, whole);
}

function inspire(server: GameServer, stone: AuctionStone): void {
  const { chance } = yardOf(server);
  const keen = stillKeen(stone);
  if (keen.length === 0) return;
  // The rival picked here only lends his interval; `look` draws again when the time comes. With an
  // interval of 20 to 60 seconds a leading player is answered within that time, while a rival's
  // bid, or no bid at all, is left standing for 100 to 300 seconds.
  const [soonest, latest] = chance.pick(keen).interval;
  const isAnswer = server.findPlayer(stone.whole.username) !== undefined;
  stone.looksAt = server.now + chance.int(soonest, latest) * (isAnswer ? 1 : PATIENCE);
  look(server, stone.looksAt, stone.id);
}

/** The stake of a player is taken already. Whoever led before has his own back. */
function place(server: GameServer, stone: AuctionStone, username: string, price: number) {
  const { whole, row } = stone;
  // The old bid and the old leader must be read before `whole` is overwritten: the refund and the
  // marks below depend on both.
  const { buyNum: before } = whole;
  const settings = auctionSettings();
  const leader = server.findPlayer(whole.username);
  Object.assign(whole, { username, buyNum: price });
  // A late bid leaves the others time to answer. With a `reset_time` of 60, a bid 20 seconds
  // before the end moves the end to 60 seconds from now, while one 300 seconds before it changes
  // nothing.
  whole.eT = Math.max(whole.eT, server.now + settings.reset_time);
  // Nobody can go higher, so the stone is sold within this same call.
  if (price >= row.max_price) whole.eT = server.now;
  const values = [row.stone_name, price];
  if (leader) returnStake(leader, settings.bidding_surpass, values, before);
  for (const [watcher, heart] of stone.hearts) {
    const player = server.findPlayer(watcher);
    // A watcher is told once, by the bid that reaches or passes his mark. With a mark of 150, a
    // step from 100 to 160 tells him; the next step starts at 160 and does not. The bidder himself
    // needs no word.
    if (player && watcher !== username && before < heart && heart <= price)
      tell(player, settings.heart_mail, values);
  }
  if (server.now >= whole.eT) return sell(server, stone);
  hammer(server, whole.eT, stone.id);
  inspire(server, stone);
}

const update: CommandHandler<eCmdType.ga_update> = (player) => {
  const { server } = player;
  requireHall(player);
  // Must come before `guestsIn`, so that the newcomer is on the list which he and the others
  // receive.
  welcome(player);
  const { playernumber } = auctionSettings();
  // Without a settings row the range is empty, and no resident's title can lie within it.
  const { participate = [] } = VQGambleStoneSettingTbl.getAllCfg()[0] ?? {};
  const guests = guestsIn(server, { participate, playernumber });
  for (const other of visitors(server))
    if (other !== player) other.push(eCmdType.ga_update, seenBy(other, guests));
  return seenBy(player, guests);
};

/**
 * A player's bid. Each check stands before the deposit, so a refused bid costs nothing, and the
 * deposit stands before `place`, which takes the stake as paid.
 */
const bid: CommandHandler<eCmdType.ga_auction> = (player, [price], [stoneId]) => {
  const { server } = player;
  requireHall(player);
  const stone = find(server, stoneId) ?? refuse(Refused.Outdated);
  const { whole, row } = stone;
  const { username } = player;
  refuseIf(whySold(whole, server.now));
  const stones = yardOf(server).stones.map((one) => one.whole);
  refuseIf(whyNoStoneBid(whole.username, username, stones));
  wholeNumber(price, 1, row.max_price);
  // Somebody may have bid since the player last saw the stone; what he offers is then below the
  // next step.
  if (price < leastBid(whole, row)) refuse(Refused.PriceChanged);
  const inv = deposit(player, [[STAKE, price]]);
  // One entry for each player, however often he bids.
  if (!stone.bidders.includes(username)) stone.bidders.push(username);
  place(server, stone, username, price);
  count(player, ServerCounter.RawStones);
  showAll(server);
  return { texts: [toJson(inv), toJson(stone.shownTo(player))] };
};

/**
 * Sets the price at which `place` sends the player word; 0 takes the mark away. A mark at or below
 * the present bid brings no message, because only a step across it counts.
 */
const setHeart: CommandHandler<eCmdType.ga_setHeart> = (player, [price], [stoneId]) => {
  requireHall(player);
  const stone = find(player.server, stoneId) ?? refuse(Refused.Outdated);
  refuseIf(whySold(stone.whole, player.server.now));
  wholeNumber(price, 0, stone.row.max_price);
  if (price > 0) stone.hearts.set(player.username, price);
  else stone.hearts.delete(player.username);
  return { texts: ["", toJson(stone.shownTo(player))] };
};

const history: CommandHandler<eCmdType.ga_history> = (player, [action], [text = ""]) => {
  const { server } = player;
  requireHall(player);
  if (action === TradeRecordAction.Claim) {
    const inv = claim(player, distinctIn(text));
    return recordsAnswer(player, action, toJson(inv));
  }
  if (action === TradeRecordAction.Read) noteRead(player, distinctIn(text));
  else if (action === TradeRecordAction.Delete) discard(player, distinctIn(text));
  else if (action === TradeRecordAction.Knock) {
    // For a knock the text is the id of a single record, not a list. Only the last sign brings
    // back a stone; before that nothing is shown around.
    const opened = knock(player, text);
    if (opened) showAround(player, opened);
    // The buyer may cut long after the auction. If the stone has left the list by then, there is
    // nothing to mark as open.
    const stone = opened && find(server, opened.stoneId);
    if (stone) {
      stone.isOpen = true;
      showAll(server);
    }
  } else if (action !== TradeRecordAction.List) refuse(Refused.BadRequest);
  return recordsAnswer(player, action, "");
};

const chatList: CommandHandler<eCmdType.ga_chatList> = (
  player,
  [action],
  [stoneId, typed = ""],
) => {
  const { server } = player;
  requireHall(player);
  const stone = find(server, stoneId) ?? refuse(Refused.Outdated);
  // Reading gives all the kept lines, while saying something gives only the new one, to the
  // speaker and to the other visitors alike.
  if (action === StoneTalkAction.Read)
    return { numbers: [action], texts: [stoneId, toJson(stone.lines)] };
  if (action !== StoneTalkAction.Say) refuse(Refused.BadRequest);
  const str = checkTyped(typed);
  keepPace(player);
  const { username, nickname, headIcon, headUrl, cLv, curTitle } = player.data;
  const line = Object.assign(new GambleAuctionChatData(), {
    ...{ username, nickname, headIcon, headUrl, cLv, curTitle, str },
    sT: server.now,
  });
  // With 20 lines kept, the next one pushes out the first.
  stone.lines = [...stone.lines, line].slice(-KEPT_LINES);
  const answer = (): Answer<eCmdType.ga_chatList> => ({
    numbers: [action],
    texts: [stoneId, toJson([line])],
  });
  for (const other of visitors(server))
    if (other !== player) other.push(eCmdType.ga_chatList, answer());
  return answer();
};

function showAround(player: Player, { gsaId, gaId, jiazhi: price }: GambleAuctionBase): void {
  // The rows of a bought stone must stay in the tables until it is cut: neither lookup here
  // provides for a missing one.
  const { stone_name: stone } = VQGambleStoneAuctionTbl.getCfg(gsaId)!;
  const { pic: name } = VQGambleAuctionTbl.getCfg(gaId)!;
  boast(player, stone, { stone, name, price, icon: VQGambleAuctionTbl.getIcon(gaId) });
}

/** Those who may still go a step higher: each up to a share of what the stone is guessed to be worth. */
function stillKeen({ rivals, whole, row }: AuctionStone): VQGambleAuctionFakeTbl[] {
  const price = leastBid(whole, row);
  const guess = guessedWorth(row);
  // The leader is left out, so that no rival outbids himself. With a guess of 1,000 and a
  // `bid_max` of 8,000, a rival still takes a next step of 800 but not one of 810. An empty list
  // tells the callers that the rivals are done with this stone.
  return rivals
    .filter((id) => rivalName(id) !== whole.username)
    .flatMap((id) => VQGambleAuctionFakeTbl.getCfg(id) ?? [])
    .filter(({ bid_max }) => price <= (guess * bid_max) / WHOLE);
}

function putUp(server: GameServer, setId: number, seconds: number): AuctionStone[] {
  const { chance } = yardOf(server);
  const { dailyadventure, hitnumber } = auctionSettings();
  const rows = VQGambleStoneAuctionTbl.getAllCfg().filter(({ setid }) => setid === setId);
  const rivals = VQGambleAuctionFakeTbl.getAllCfg().map(({ id }) => id);
  // Draws different rows of the set, fewer than `dailyadventure` if the set is smaller. The
  // table's rows are copied before the shuffle.
  return chance
    .shuffle([...rows])
    .slice(0, dailyadventure)
    .map((row, at) => {
      const stone = new AuctionStone();
      const gaId = drawJade(chance, row);
      const inside = cut(chance, VQGambleAuctionTbl.getCfg(gaId)!, hitnumber);
      // The blank base comes first, so that the values after it win. `jiazhi` is the worth at the
      // last sign: 90 for 10, 40, 90, and 0 without signs.
      Object.assign(stone.whole, new GambleAuctionBase(), {
        stoneId: [MAIN_SERVER, dayStart(server.now), at].join("-"),
        gsaId: row.id,
        gaId,
        ...inside,
        jiazhi: inside.jiazhiArr.at(-1) ?? 0,
        sT: server.now,
        eT: server.now + seconds,
      });
      // Drawn for each stone apart, so the same rival may be after several.
      stone.rivals = chance.shuffle([...rivals]).slice(0, RIVALS);
      return stone;
    });
}
