import { ServerCounter } from "../../../client/message/enums";
import type { Player } from "../../Player";

const SWORD_SLOT = 1;
const OLD_QIN = 3;
const MU_SHENG = 7;
const FOND = 5;
/** The boss of 听潮港, the third land. */
const HARBOUR_BOSS = 19_001;

const fondnessOf = ({ data }: Player, partner: number): number => data.flData.dic[partner]?.lv ?? 0;

/** Looks that nobody sells: the item of each, and the deed that brings it. */
export const DEEDS: readonly [item: number, isDone: (player: Player) => boolean][] = [
  [7003, (player) => fondnessOf(player, OLD_QIN) >= FOND],
  [7004, ({ data }) => data.vq_exploreChapterData.maxBossId >= HARBOUR_BOSS],
  [
    7102,
    ({ data }) =>
      data.equipData.equipPosArr.some(({ idx, equArr }) => idx === SWORD_SLOT && equArr.length > 0),
  ],
  [7103, ({ data }) => (data.achieveData.getType1One(ServerCounter.Digs, 0)?.[0].val ?? 0) > 0],
  [7104, (player) => fondnessOf(player, MU_SHENG) >= FOND],
];
