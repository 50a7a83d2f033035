/*
 * Builds picture paths for errands and partners from their table rows, without loading anything.
 */
import type { VQExplorationTaskTbl, VQFriendshipLedgerTbl } from "../../tbl";
import { EnumResUrl } from "../../VQDefines";

export const frameURL = (grade: number): string =>
  `${EnumResUrl.VQ_EQUIP_ITEM_BG_URL}item_quality_bg_${grade}.png`;

/**
 * No partner gives an empty path; head is used without adding an ending.
 */
export const headURL = (partner: VQFriendshipLedgerTbl | undefined): string =>
  partner ? `dynamic/icon/VQfriendship/${partner.head}` : "";

export const errandURL = ({ pic }: VQExplorationTaskTbl): string =>
  `dynamic/icon/VQerrand/${pic}.png`;
