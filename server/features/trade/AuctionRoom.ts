import { feeShare, termsOf } from "../../../client/src/module/VQAuctionCompany/rules";
import { eCmdType, toJson } from "../../../client/message/commands";
import { AuctionList, FunctionOpenType } from "../../../client/message/enums";
import { CollectionItem } from "../../../client/message/game/CollectionMsg";
import type { InventoryAddGS2C } from "../../../client/message/game/Inventory";
import { WHOLE } from "../../../client/src/module/VQProp/attributes";
import {
  type ItemPair,
  VQAuctionCompanySettingTbl as Settings,
  VQAuctionCompanyTbl,
} from "../../../client/src/tbl";
import { SECONDS_PER_HOUR } from "../../../client/src/utils/calendar";
import type { GameServer } from "../../GameServer";
import { newLuck } from "../../luck";
import type { Answer, Player } from "../../Player";
import { countSpent, deltaOf, deposit, residentsFor } from "../../players";
import { stateOf, transientState } from "../../state";
import { broadcast } from "../chat/lines";
import { type Goods, Lot, sampleGoods } from "./Lot";
import { accountOf, handBack, tell } from "./records";

/** So many lots of the residents are to run: enough for a few pages. */
const SAMPLE_LOTS = 24;
/** They see so often what is missing: in the evening, too, there is something to bid for. */
const STOCK_SECONDS = SECONDS_PER_HOUR;
/** The mail "行里收下了", for which the settings have no column. */
const BOUGHT_BY_HOUSE_MAIL = 3405;
const WON_NOTICE = 3400;

const houseOf = stateOf("auctionHouse", (server: GameServer) => ({
  lots: [] as Lot[],
  opened: 0,
  stockedAt: 0,
  chance: newLuck(server),
  /** How often each collectible has gone unsold since it last changed hands. */
  failures: new Map<Goods["id"], number>(),
}));

/** What stands on each player's page: the client asks for it once, and bids by what it reads there. */
const pageOf = transientState((_: Player) => ({ page: 1, pages: 1, guids: [] as string[] }));

/** The running lots, and what becomes of goods and stakes. Requests are checked before they come here. */
export class AuctionRoom {
  /** Hears of each new lot. */
  onOpened: (lot: Lot) => void = () => {};

  constructor(private readonly server: GameServer) {}

  private get house(): ReturnType<typeof houseOf> {
    return houseOf(this.server);
  }

  /** The lots that run at this moment, the next to end first. */
  running(): Lot[] {
    this.closeDue();
    this.stock();
    return this.house.lots.toSorted((a, b) => a.endTime - b.endTime);
  }

  find(guid: string): Lot | undefined {
    return this.house.lots.find((lot) => lot.guid === guid);
  }

  listOf(player: Player, list: AuctionList): Lot[] {
    return this.house.lots.filter((lot) =>
      list === AuctionList.Own ? lot.seller === player.data.username : lot.isFollowedBy(player),
    );
  }

  sendList(player: Player | undefined, list: AuctionList): void {
    if (!player?.connection) return;
    const lots = this.listOf(player, list).map((lot) => lot.shownTo(player));
    player.push(eCmdType.ac_update, { numbers: [list, 1, 1], texts: [toJson(lots)] });
  }

  /** From here on the player hears of each change of these lots. */
  showPage(player: Player, page: number, pages: number, lots: Lot[]): Answer<eCmdType.ac_update> {
    Object.assign(pageOf(player), { page, pages, guids: lots.map(({ guid }) => guid) });
    return this.pageFor(player);
  }

  /** The client puts a lot of which he has an answer on his page, whatever that shows. */
  addToPage(player: Player, { guid }: Lot): void {
    const { guids } = pageOf(player);
    if (!guids.includes(guid)) guids.push(guid);
  }

  open(
    goods: Goods,
    seller: string,
    price: number,
    startTime = this.server.now,
    seconds = Settings.launch_time ?? 0,
  ): void {
    const guid = `lot${++this.house.opened}`;
    const terms = { guid, goods, seller, price, startTime, endTime: startTime + seconds };
    const lot = Object.assign(new Lot(), terms);
    this.house.lots.push(lot);
    this.onOpened(lot);
    this.sendList(this.server.findPlayer(seller), AuctionList.Own);
  }

  remove(lot: Lot): void {
    this.house.lots = this.house.lots.filter((one) => one !== lot);
    this.announce(lot);
  }

  /** Takes the stake or refuses. A bid of the top price ends the auction. */
  bid(lot: Lot, player: Player, price: number): InventoryAddGS2C {
    const { now } = this.server;
    const stake = deposit(player, money(price));
    const { guid, name, price: before } = lot;
    const leader = this.server.findPlayer(lot.leader);
    if (leader) {
      const reward = deltaOf(leader, money(before));
      const news = { template: Settings.bidding_surpass, values: [name], guid, reward };
      leader.push(eCmdType.ac_currencyChg, { texts: [handBack(leader, now, news)] });
    }
    // The first bid may be the starting price itself.
    const isNew = (heart: number) => (lot.leader ? before < heart : before <= heart);
    for (const [watcher, heart] of lot.hearts) {
      if (watcher !== player.username && isNew(heart) && heart <= price)
        tell(this.server.findPlayer(watcher), now, {
          template: Settings.heart_mail,
          values: [name, price],
          guid,
        });
    }
    lot.noteBid(player.username, price, now);
    lot.endTime =
      price === termsOf(lot.goods)?.final_price
        ? now
        : Math.max(lot.endTime, now + (Settings.reset_time ?? 0));
    this.announce(lot);
    return stake;
  }

  /** Each at its own time, also those of a stop. */
  closeDue(): void {
    for (const lot of this.house.lots.filter(({ endTime }) => endTime <= this.server.now)) {
      this.remove(lot);
      const seller = this.server.findPlayer(lot.seller);
      const winner = this.server.findPlayer(lot.leader);
      const values = [lot.name, lot.price];
      tell(winner, lot.endTime, {
        template: Settings.bidding_win,
        values,
        guid: lot.guid,
        reward: lot.delta(),
      });
      if (winner) {
        countSpent(winner, Settings.auction_currency ?? "", lot.price);
        this.house.failures.delete(lot.goods.id);
        if (!winner.isResident) broadcast(this.server, WON_NOTICE, winner.data.nickname, lot.name);
      }
      if (!seller || seller.isResident) continue;
      if (winner) this.paySeller(lot, seller);
      else this.giveBack(lot, seller);
    }
  }

  private announce(lot: Lot): void {
    this.sendList(this.server.findPlayer(lot.seller), AuctionList.Own);
    for (const player of this.server.online) {
      if (lot.isFollowedBy(player)) this.sendList(player, AuctionList.Followed);
      if (pageOf(player).guids.includes(lot.guid))
        player.push(eCmdType.ac_update, this.pageFor(player));
    }
  }

  /** The same lots as before, though a bid prolongs an auction: none moves away under a finger. */
  private pageFor(player: Player): Answer<eCmdType.ac_update> {
    const { page, pages, guids } = pageOf(player);
    const lots = guids.flatMap((guid) => this.find(guid)?.shownTo(player) ?? []);
    return { numbers: [AuctionList.Page, page, pages], texts: [toJson(lots)] };
  }

  private paySeller({ guid, name, price, endTime }: Lot, seller: Player): void {
    const account = accountOf(seller, endTime);
    const share = feeShare(account.gNum, seller.data.vipData, endTime);
    const income = price - Math.ceil((price * share) / WHOLE);
    account.gNum += income;
    const reward = deltaOf(seller, money(income, Settings.harvest_currency));
    tell(seller, endTime, { template: Settings.success_mail, values: [name, price], guid, reward });
  }

  /** The house itself buys a collectible that has gone unsold too often. */
  private giveBack(lot: Lot, seller: Player): void {
    const { goods, guid, name, endTime } = lot;
    if (goods instanceof CollectionItem) {
      const failures = (this.house.failures.get(goods.id) ?? 0) + 1;
      this.house.failures.set(goods.id, failures);
      if (failures >= (Settings.recycle ?? Infinity)) {
        this.house.failures.delete(goods.id);
        const price = termsOf(goods)?.recycle ?? 0;
        const reward = deltaOf(seller, money(price, Settings.harvest_currency));
        return tell(seller, endTime, {
          template: BOUGHT_BY_HOUSE_MAIL,
          values: [name, price],
          guid,
          reward,
        });
      }
    }
    tell(seller, endTime, {
      template: Settings.fail_mail,
      values: [name],
      guid,
      reward: lot.delta(),
    });
  }

  /** The residents bring goods a few times a day, as long as somebody looks. */
  private stock(): void {
    const { chance, lots, stockedAt } = this.house;
    const { server } = this;
    const longest = Settings.launch_time ?? SECONDS_PER_HOUR;
    if (server.now < stockedAt + STOCK_SECONDS) return;
    this.house.stockedAt = server.now;
    const theirs = lots.filter(({ seller }) => server.findPlayer(seller)?.isResident).length;
    for (const row of chance
      .shuffle([...VQAuctionCompanyTbl.getAllCfg()])
      .slice(0, Math.max(0, SAMPLE_LOTS - theirs))) {
      // Whoever looks after a while finds what has come meanwhile, and not all of it a moment ago.
      const since = Math.min(server.now - stockedAt, longest - SECONDS_PER_HOUR);
      const age = chance.int(0, since);
      const seconds = chance.int(age + SECONDS_PER_HOUR, longest);
      const seller = chance.pick(residentsFor(server, FunctionOpenType.AuctionCompany));
      const price = chance.int(row.firstprice, 2 * row.firstprice);
      const goods = sampleGoods(row, seller, `house_${this.house.opened}`);
      this.open(goods, seller.username, price, server.now - age, seconds);
    }
  }
}

function money(amount: number, currency = Settings.auction_currency): ItemPair[] {
  return [[currency ?? "", amount]];
}

export const roomOf = transientState((server: GameServer) => new AuctionRoom(server));
