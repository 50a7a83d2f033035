/*
 * Hands the knocking code its pictures by calling `stone` inside both getters, so a `gaId` filled
 * in after creation still reaches the jade.
 */
import type { GambleAuctionBase } from "../../../message/vq/gambleStone";
import { VQGambleAuctionTbl, VQGambleStoneAuctionTbl } from "../../tbl";
import type { StonePictures } from "../VQGambleStoneCommon/stoneKnock";

/** Asked anew each time: the jade is known last. */
export const auctionPictures = (
  stone: () => Pick<GambleAuctionBase, "gsaId" | "gaId">,
): StonePictures => ({
  stone: (step) => VQGambleStoneAuctionTbl.getIcon2(stone().gsaId, step),
  jade: () => VQGambleAuctionTbl.getIcon(stone().gaId),
});
