/*
 * Row classes for auctions, an exchange and stone gambling, some of which add a lookup or a
 * calculation to the plain table. Each `getPrice` goes through `stepPrice` with the `base_price`
 * of its own settings, so a change there moves the prices of each market. Pictures go through
 * `gambleStoneUrl`: the static getters start from an id, those on a row from its own `pic`, and
 * `cuttingStep` derives a step's name from the same url. The index of auction filters is filled by
 * `onLoad` and is empty until then.
 */
import { settings, table } from "./accessor";
import { groups, type Groups } from "./groups";
import { VQItemTbl } from "./items";
import { gambleStoneUrl } from "./pictures";
import * as tbl from "./rows/shops";

/** The picture of a stone at one step of its cutting, as its skeleton names it. */
function cuttingStep(pic: string | undefined, index: number): string {
  // Only a final `.png` is replaced, so `a/b.png` with index 2 gives `a/b_2`.
  return gambleStoneUrl(pic).replace(/\.png$/, `_${index}`);
}

/** A price moves in steps of `share` ten-thousandths of itself, at least by 1 and never below 1. */
function stepPrice(price: number, steps: number, share = 0): number {
  // The step is worked out once from the starting price and then multiplied, so steps do not
  // compound: at price 1000 and share 500 a step is 50, two steps give 1100 and minus one gives
  // 950. At price 10 the same share is 0.5, which rounds down to 0 and is lifted to 1, so the
  // price still moves.
  return Math.max(1, price + steps * Math.max(1, Math.floor((price * share) / 10000)));
}

export class VQAuctionCompanyTbl extends table(tbl.VQAuctionCompany, "id") {}

export class VQAuctionCompanyFilterTbl extends table(tbl.VQAuctionCompanyFilter, "id") {
  /** The filters by kind of goods, then by type. */
  static readonly dataByType: Record<number, Groups<VQAuctionCompanyFilterTbl> | undefined> = {};

  override onLoad(): void {
    // Both levels are created when the first row needs them; readers must expect undefined for an
    // `ac_type` without rows.
    ((VQAuctionCompanyFilterTbl.dataByType[this.ac_type] ??= groups())[this.type] ??= []).push(
      this,
    );
  }
}

export class VQAuctionCompanyFuTbl extends table(tbl.VQAuctionCompanyFu, "id") {}

export class VQAuctionCompanyHandFeeTbl extends table(tbl.VQAuctionCompanyHandFee, "id") {}

export class VQAuctionCompanySettingTbl extends settings(tbl.VQAuctionCompanySetting) {
  /** With the price alone: the lowest bid above it. */
  static getPrice(price: number, steps = 1): number {
    // An undefined `base_price` falls back to share 0, which makes each step exactly 1.
    return stepPrice(price, steps, VQAuctionCompanySettingTbl.base_price);
  }
}

export class VQExchangeCompanyTbl extends table(
  tbl.VQExchangeCompany,
  "id",
).of<VQExchangeCompanyTbl>() {
  get quality(): number {
    // The quality is kept on the item row of the same id; without such a row it is 0.
    return VQItemTbl.getCfg(this.id)?.quality ?? 0;
  }

  /** Pieces in so many groups. */
  getNum(groupCount: number): number {
    return groupCount * this.first_number;
  }

  /** The lowest price allowed around a reference price. */
  getLimit(price: number): number {
    // Rounds up while `getMax` rounds down, so whole prices stay inside the exact range: around
    // 105, a limit of 9000 gives 94.5 and so 95, a maximum of 11000 gives 115.5 and so 115.
    return Math.max(1, Math.ceil((price * this.limit_price) / 10000));
  }

  getMax(price: number): number {
    return Math.floor((price * this.max_price) / 10000);
  }
}

export class VQExchangeCompanySettingTbl extends settings(tbl.VQExchangeCompanySetting) {
  static getPrice(price: number, steps = 1): number {
    return stepPrice(price, steps, VQExchangeCompanySettingTbl.base_price);
  }
}

export class VQGambleAuctionTbl extends table(tbl.VQGambleAuction, "id").of<VQGambleAuctionTbl>() {
  /**
   * For callers that hold only an id. An unknown id hands undefined to `gambleStoneUrl`, just as a
   * row without `pic` would.
   */
  static getIcon(id: number): string {
    return gambleStoneUrl(VQGambleAuctionTbl.getCfg(id)?.pic);
  }

  getIcon(): string {
    return gambleStoneUrl(this.pic);
  }
}

export class VQGambleAuctionFakeTbl extends table(tbl.VQGambleAuctionFake, "id") {}

export class VQGambleAuctionSettingTbl extends settings(tbl.VQGambleAuctionSetting) {
  static getPrice(price: number, steps = 1): number {
    return stepPrice(price, steps, VQGambleAuctionSettingTbl.base_price);
  }
}

export class VQGambleAuctiondialogTbl extends table(tbl.VQGambleAuctiondialog, "id") {}

export class VQGambleAuctionrewardshowTbl extends table(tbl.VQGambleAuctionrewardshow, "id") {
  static getArrBySetId(setId: number): VQGambleAuctionrewardshowTbl[] {
    // Scans the table on each call and returns a new array in table order, empty when no row has
    // this set.
    return VQGambleAuctionrewardshowTbl.getAllCfg().filter((row) => row.setid === setId);
  }
}

export class VQGambleJadeTbl extends table(tbl.VQGambleJade, "id").of<VQGambleJadeTbl>() {
  static getIcon(id: number): string {
    return gambleStoneUrl(VQGambleJadeTbl.getCfg(id)?.pic);
  }

  getIcon(): string {
    return gambleStoneUrl(this.pic);
  }
}

export class VQGambleSettingTbl extends settings(tbl.VQGambleSetting) {}

export class VQGambleSmallJadeTbl extends table(tbl.VQGambleSmallJade, "id") {
  static getIcon(id: number): string {
    return gambleStoneUrl(VQGambleSmallJadeTbl.getCfg(id)?.pic);
  }
}

export class VQGambleSmallStoneTbl extends table(tbl.VQGambleSmallStone, "id") {
  static getIcon(id: number): string {
    return gambleStoneUrl(VQGambleSmallStoneTbl.getCfg(id)?.pic);
  }

  static getIcon2(id: number, index: number): string {
    // The index goes into the name as it is given; nothing here checks that a picture for that
    // step exists.
    return cuttingStep(VQGambleSmallStoneTbl.getCfg(id)?.pic, index);
  }
}

export class VQGambleStoneTbl extends table(tbl.VQGambleStone, "id").of<VQGambleStoneTbl>() {
  static getIcon(id: number): string {
    return gambleStoneUrl(VQGambleStoneTbl.getCfg(id)?.pic);
  }

  static getIcon2(id: number, index: number): string {
    return cuttingStep(VQGambleStoneTbl.getCfg(id)?.pic, index);
  }

  getIcon(): string {
    return gambleStoneUrl(this.pic);
  }
}

export class VQGambleStoneAuctionTbl extends table(
  tbl.VQGambleStoneAuction,
  "id",
).of<VQGambleStoneAuctionTbl>() {
  static getIcon(id: number): string {
    return gambleStoneUrl(VQGambleStoneAuctionTbl.getCfg(id)?.pic);
  }

  static getIcon2(id: number, index: number): string {
    return cuttingStep(VQGambleStoneAuctionTbl.getCfg(id)?.pic, index);
  }

  getIcon(): string {
    return gambleStoneUrl(this.pic);
  }
}

export class VQGambleStoneSettingTbl extends table(tbl.VQGambleStoneSetting, "id") {}

export class VQGambleStoneDialogTbl extends table(tbl.VQGambleStonedialog, "id") {}

export class VQGambleStoneRewardShowTbl extends table(tbl.VQGambleStonerewardshow, "id") {
  static getArrBySetId(setId: number): VQGambleStoneRewardShowTbl[] {
    return VQGambleStoneRewardShowTbl.getAllCfg().filter((row) => row.setid === setId);
  }
}

export class VQNTSettingTbl extends settings(tbl.VQNTSetting) {}

export class VQNTWarmUpTbl extends table(tbl.VQNTWarmUp, "id") {}

export class VQPlayingHouseTbl extends table(tbl.VQPlayinghouse, "id") {
  /** The chat quiz. */
  static getQuestionCfg(): VQPlayingHouseTbl | undefined {
    // The quiz is fixed to the row with id 1.
    return VQPlayingHouseTbl.getCfg(1);
  }
}

export class VQPlayinghouseRewardTbl extends table(tbl.VQPlayinghouseReward, "id") {}

export class VQRedEnvelopeTbl extends table(tbl.VQRedEnvelope, "id") {}
