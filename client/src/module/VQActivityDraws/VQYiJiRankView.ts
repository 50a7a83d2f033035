import { VQCompeteRank2View } from "../VQActivity/view/rank/VQCompeteRank2View";

/** Who has made the most rubbings. It opens from the ruins. */
export class VQYiJiRankView extends VQCompeteRank2View {}
