import { single } from "../../single";

/** @standIn The first-recharge offer. There is nothing left to buy. */
export class VQFirstRechargeCtrl {
  static get ins(): VQFirstRechargeCtrl {
    return single(VQFirstRechargeCtrl);
  }

  /** The entrance has yet to show its bubble, and clears this when it does. */
  static playBubble = false;

  /** Every tier is bought and every reward claimed. */
  get allPurchased(): boolean {
    return true;
  }
}
