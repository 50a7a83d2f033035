import { PayVo } from "../channels/records";
import { SDKUtils } from "../src/utils/SDKUtils";
import { inGame, until } from "./scene";

/** What the local channel shows in place of a platform's payment. */
export const localPayment = inGame(async () => {
  SDKUtils.pay(Object.assign(new PayVo(), { itemName: "一袋玉币", amount: 600 }), () => {});
  await until("付款");
});
