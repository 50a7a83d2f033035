import { enumWindowAniType, FGUIManager, UINameConst } from "../../manager/FGUI";

const { Scale: showAni } = enumWindowAniType;

/** Mode 0 puts the goods up, 1 takes the lot down. */
export const openOwn = (mode: 0 | 1, cfgId: number, guid: string): void =>
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQAuctionCompanyLaunchView, {
    args: [mode, cfgId, guid],
    showAni,
    destroyOther: false,
  });

export const openBid = (type: number, cfgId: number, guid: string): void =>
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQAuctionCompanyBidView, {
    args: [type, cfgId, guid],
    showAni,
    destroyOther: false,
  });
