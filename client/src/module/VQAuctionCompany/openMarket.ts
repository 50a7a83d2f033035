import type { ExchangeOneSellBuyData } from "../../../message/vq/exchangeData";
import { enumWindowAniType, FGUIManager, UINameConst } from "../../manager/FGUI";
import type { VQExchangeCompanyTbl } from "../../tbl";

export enum MarketMode {
  Sell = 0,
  Own = 1,
  Buy = 2,
}

/** So often an open market looks at what others have offered and bought. */
export const LOOK_MS = 5000;

/** One item's market, for selling, for the player's own order, or for buying. */
export function openMarket(
  mode: MarketMode,
  row: VQExchangeCompanyTbl,
  order?: ExchangeOneSellBuyData,
): void {
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQExchangeCompanyInfo, {
    args: [mode, row, order],
    showAni: enumWindowAniType.Scale,
    destroyOther: false,
  });
}
