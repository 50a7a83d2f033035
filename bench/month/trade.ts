/** What he has no use for goes to whoever asks for it at the exchange. */
import { stockOf } from "../../client/message/applyInventory";
import { eCmdType, toJson } from "../../client/message/commands";
import { ExchangeSide, TradeRecordAction } from "../../client/message/enums";
import type { cEmail } from "../../client/message/vq/auctionData";
import type { ExchangeOneData } from "../../client/message/vq/exchangeData";
import { VQExchangeCompanyTbl } from "../../client/src/tbl";
import type { Phone } from "./Phone";

const MATERIALS = 1;
/** In groups, as they are traded. */
const KEPT = 20;

/**
 * Rewards waiting in the trade records are claimed first, in a single request, and then the spare
 * stock is sold into the buyers' offers.
 */
export function sellSpares(phone: Phone): void {
  const records = phone.told<cEmail[]>(eCmdType.ac_history) ?? [];
  // Only records that carry a reward and are still unread.
  const waiting = records.filter(({ rewardStr, isRead }) => rewardStr && !isRead);
  const guids = waiting.map(({ emailGuid }) => emailGuid);
  if (guids.length > 0) phone.ask(eCmdType.ac_history, [TradeRecordAction.Claim], [toJson(guids)]);

  const wares = VQExchangeCompanyTbl.getAllCfg().filter(({ ex_type }) => ex_type === MATERIALS);
  // Whole groups beyond the reserve: 2550 pieces in groups of 100 make 25 groups, of which 5 are
  // spare. Small stocks give a negative number.
  const spare = (row: VQExchangeCompanyTbl) =>
    Math.floor(stockOf(phone.data, row.id) / row.getNum(1)) - KEPT;
  // The filter above made a new array, so sorting leaves the table's own order alone.
  for (const row of wares.sort((a, b) => spare(b) - spare(a))) {
    if (spare(row) <= 0 || !phone.ask(eCmdType.ex_onedata, [0, row.id])) continue;
    const market = phone.told<ExchangeOneData>(eCmdType.ex_onedata);
    for (const { price, num } of market?.askPriceList ?? []) {
      // The stock is read again for each offer. With 5 spare, offers for 3 and then 4 groups get 3
      // and then 2, once the first sale has been taken off.
      const groups = Math.min(num, spare(row));
      if (groups > 0) phone.ask(eCmdType.ex_sellaskone, [ExchangeSide.Sell, row.id, price, groups]);
    }
  }
}
