/*
 * Opens one window for the player's own goods and one for bidding, each handed three values by
 * position in `args`, so their order must match what the view reads.
 */
import { enumWindowAniType, FGUIManager, UINameConst } from "../../manager/FGUI";

const { Scale: showAni } = enumWindowAniType;

/** What the window of one's own goods is opened for. */
export enum OwnLotMode {
  Launch = 0,
  Withdraw = 1,
}

export const openOwn = (mode: OwnLotMode, cfgId: number, guid: string): void =>
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQAuctionCompanyLaunchView, {
    args: [mode, cfgId, guid],
    showAni,
    destroyOther: false,
  });

/**
 * `type` and `cfgId` are both plain numbers, so the compiler accepts them swapped.
 */
export const openBid = (type: number, cfgId: number, guid: string): void =>
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQAuctionCompanyBidView, {
    args: [type, cfgId, guid],
    showAni,
    destroyOther: false,
  });
