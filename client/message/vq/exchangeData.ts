/** An offer to sell or to buy. Counts are in groups. */
export class ExchangeOneSellBuyData {
  guid = "";
  cfgId = 0;
  num = 0; // still on offer
  allNum = 0;
  price = 0; // of one group
  eT = 0;
}

/** The market of one item. The offers come unsorted. */
export class ExchangeOneData {
  cfgId = 0;
  sellPriceList: ExchangeOneSellBuyData[] = [];
  askPriceList: ExchangeOneSellBuyData[] = [];
  priceHistoryList: { t: number; price: number }[] = [];
}

export interface ExchangePriceSummary {
  min: number;
  max: number;
  acerage: number; // the average
}

export interface ExchangePurchase {
  countsByPrice: Record<string, number>; // what `ex_buyone` sends
  total: number;
  average: number;
}

/** Buys from the offers in their order, as far as they reach. */
export function planPurchase(
  offers: readonly ExchangeOneSellBuyData[],
  groups: number,
  marketAverage: number,
): ExchangePurchase {
  const countsByPrice: Record<string, number> = {};
  let bought = 0;
  let total = 0;
  for (const { num, price } of offers) {
    const count = Math.min(num, groups - bought);
    if (count <= 0) continue;
    countsByPrice[price] = (countsByPrice[price] ?? 0) + count;
    bought += count;
    total += count * price;
  }
  return { countsByPrice, total, average: bought > 0 ? Math.ceil(total / bought) : marketAverage };
}
