/** Prices in money, as every screen writes them. */
export class PriceUtils {
  /** `price` is in whole yuan. */
  static getPrice(price: number): string {
    return `${price}元`;
  }
}
